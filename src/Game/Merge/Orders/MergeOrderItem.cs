using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>
/// A slip of paper: who asks, for what, and what it pays. Things and payment change hands at the tap; what flies afterwards only shows it.
/// </summary>
public sealed class MergeOrderItem : Component
{
    private const float Step = 296;
    private const float AppearSeconds = 0.5f;
    private const float LeaveSeconds = 0.5f;
    private const float CloseUpSeconds = 0.35f;
    private const float DropFrom = 40;
    private const float RewardWidth = 226;
    private const int MostTokens = 10;
    private static readonly Vector2 FirstPlace = new(223, -142);

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private IReadOnlyList<MergeOrderRequirement> _requirements = [];
    private MergeOrderArea _area = null!; // both are set by Init
    private MergeOrderInfo _info = null!;
    private bool _lockRefresh;
    private bool _lockComplete;

    public RectTransform LayoutRoot { get; set; } = null!; // all of these are set by the template
    public RectTransform RewardRoot { get; set; } = null!;
    public TableButton CompleteButton { get; set; } = null!;

    /// <summary>Ends the order without its things; see <see cref="MergeOrderCheat"/>.</summary>
    public Button CheatButton { get; set; } = null!;
    public Image Paper { get; set; } = null!;

    /// <summary>Shows what is still to be done.</summary>
    public TableButton PaperButton { get; set; } = null!;
    public Image CharacterIcon { get; set; } = null!;
    public SceneObject Light { get; set; } = null!;

    /// <summary>What it pays, below <see cref="RewardRoot"/>.</summary>
    public List<MergeOrderReward> MergeOrderRewards { get; } = [];

    /// <summary>Its place in the row of all orders; it says who asks, too.</summary>
    public int OrderIndex { get; private set; }

    /// <summary>All that it asks for lies on the board, and nobody has handed it over yet.</summary>
    public bool IsReady { get; private set; }

    public void Init(
        MergeOrderInfo orderInfo, IReadOnlyList<MergeOrderRequirement> requirements, MergeOrderArea mergeOrderArea, int orderIndex)
    {
        (_info, _requirements, _area, OrderIndex) = (orderInfo, requirements, mergeOrderArea, orderIndex);
        for (var i = 0; i < requirements.Count; i++)
        {
            var step = requirements[i].Rect().Rect.Width + requirements[i].Gap;
            requirements[i].CenteredAt(Align.MiddleCenter, (i - ((requirements.Count - 1) / 2f)) * step, 0);
        }

        foreach (var reward in orderInfo.Rewards)
        {
            var view = MergeOrderTemplates.Reward.Create(RewardRoot);
            view.Init(reward);
            _inventoryInfoProvider.SetIcon(view.Icon, reward);
            MergeOrderRewards.Add(view);
        }

        ArrangeRewards();
        CompleteButton.Clicked.Add(OnCompleteButtonClicked);
        PaperButton.Clicked.Add(ShowWhatToDo);
        CheatButton.Object.SetActive(MergeOrderCheat.OrderCheatEnabled);
        CheatButton.Clicked.Add(CheatCallback);
        ShowReady(false);
    }

    public void PutAt(int place) => this.Rect().AnchoredPosition = PlaceOf(place);

    /// <summary>Another order has gone, so this one closes up.</summary>
    public void MoveTo(int place)
    {
        Tween.Kill(this);
        this.Rect().AnchorTo(PlaceOf(place), CloseUpSeconds).Eased(Ease.OutBack).On(this);
    }

    public void Refresh()
    {
        if (_lockRefresh) return;
        foreach (var requirement in _requirements) requirement.Refresh();
        var isReady = _mergeOrderManager.IsReadyToHandIn(_info);
        if (isReady != IsReady) ShowReady(isReady);
    }

    public void OnCompleteButtonClicked()
    {
        if (_lockRefresh) return;
        LockRefresh(true);
        _area.ProgressBar.Expect();
        if (_mergeOrderManager.TryHandIn(_info) is not { } things)
        {
            LockRefresh(false);
            _area.ProgressBar.Receive();
            return;
        }

        IsReady = false;
        CompleteButton.Object.SetActive(false);
        _soundManager.PlaySoundIfExists(MomentSounds.DeliverySound);
        foreach (var counter in FindCounters()) counter.AwaitTweens(); // the pay is booked, but still to be seen

        // The pay sets out when the first thing is here. But gifts that come late surprise somebody who already does something else.
        var owesGifts = _area.ProgressBar.OwesGifts;
        FlyThings(things, bringsPay: !owesGifts);
        if (owesGifts) FlyRewards();
    }

    /// <summary>Drops in from a little above and swings.</summary>
    public void PlayAppearTween()
    {
        var (rect, place) = (this.Rect(), this.Rect().AnchoredPosition);
        rect.AnchoredPosition = place + new Vector2(0, DropFrom);
        rect.LocalScale = new(0.2f);
        rect.ScaleTo(1, AppearSeconds).Eased(Ease.OutBack);
        rect.AnchorTo(place, AppearSeconds).Eased(Ease.OutBack).On(this).OnComplete(() => _soundManager.PlaySoundIfExists("paperPin"));
        rect.PunchRotation(new(0, 0, 5), AppearSeconds * 2, 3).After(AppearSeconds / 2);
    }

    /// <summary>Goes up its rope.</summary>
    public void PlayDisappearTween()
    {
        Tween.Kill(this);
        var rect = this.Rect();
        rect.AnchorTo(rect.AnchoredPosition + new Vector2(0, Step / 2), LeaveSeconds).Eased(Ease.InBack).On(this);
        rect.ScaleTo(0, LeaveSeconds).Eased(Ease.InBack).OnComplete(() => Object.Destroy());
    }

    /// <summary>Swings, and what is missing steps forward, or the button if nothing is.</summary>
    private void ShowWhatToDo()
    {
        this.Rect().PunchRotation(new(0, 0, 2.5f), 0.6f, 4);
        if (IsReady) CompleteButton.Transform.Punch(new(0.12f, 0.12f, 0), 0.4f, 3);
        else foreach (var requirement in _requirements) requirement.StepForward();
    }

    private static Vector2 PlaceOf(int place) => FirstPlace - new Vector2(0, place * Step);

    private void LockRefresh(bool isLocked)
    {
        _lockRefresh = isLocked;
        foreach (var requirement in _requirements) requirement.LockRefresh(isLocked);
    }

    private void CheatCallback()
    {
        if (_lockRefresh) return;
        LockRefresh(true);
        _mergeOrderManager.CompleteOrderAndTryFillNextOne(_info);
        _area.CompleteOrder(this);
    }

    private void ShowReady(bool isReady)
    {
        IsReady = isReady;
        CompleteButton.Object.SetActive(isReady);
        Light.SetActive(isReady);
        Paper.Sprite = MergeBoardLooks.Picture(isReady ? "order-card-ready" : "order-card");
        CharacterIcon.Sprite = Pictures.FindPortrait(
            MergeOrderTemplates.Customers[OrderIndex % MergeOrderTemplates.Customers.Count] + (isReady ? "-happy" : "-talk"));
    }

    private void ArrangeRewards()
    {
        var wide = MergeOrderRewards.Sum(reward => reward.Width);
        var between = Math.Min(22, (RewardWidth - wide) / Math.Max(1, MergeOrderRewards.Count - 1));
        var at = -(wide + (between * (MergeOrderRewards.Count - 1))) / 2;
        foreach (var reward in MergeOrderRewards)
        {
            reward.At(Align.MiddleCenter).Rect().Pivot = new(0, 0.5f);
            reward.Rect().AnchoredPosition = new(at, 0);
            at += reward.Width + between;
        }
    }

    /// <param name="things">In the order of the asks.</param>
    /// <param name="bringsPay">The first of them does.</param>
    private void FlyThings(IReadOnlyList<TileRemoveResult> things, bool bringsPay)
    {
        var asks = _requirements.SelectMany(ask => Enumerable.Repeat(ask, ask.RequiredAmount));
        foreach (var (ask, thing) in asks.Zip(things))
        {
            Fly(thing, ask, bringsPay);
            bringsPay = false;
        }
    }

    private void Fly(TileRemoveResult thing, MergeOrderRequirement ask, bool bringsPay)
    {
        var data = new MergeTweenData { TweenImg = thing.Sprite, EndSizeDelta = ask.ItemIcon.RectTransform.Rect.Size };
        _tweenManager.CreateScreenTweenFromWorldPosition<MergeTween>(
            thing.WorldPosition, ask.ItemIcon.Transform.Position, 1, data, allComplete: () =>
            {
                if (this.IsAlive()) ask.Receive();
                if (!bringsPay) return;
                if (this.IsAlive()) FlyRewards();
                else CountAtOnce();
            });
    }

    /// <summary>Knack goes to the week's bar, everything else to its counter.</summary>
    private void FlyRewards()
    {
        var token = _mergeEventManager.GetRewardTypeForActiveEvent();
        var bar = _area.ProgressBar;
        var isAwaited = true;
        foreach (var reward in MergeOrderRewards)
        {
            var (exchange, from) = (reward.ExchangeData, reward.Icon.Transform.Position);
            if (token != null && exchange.Type == token.Type && exchange.SubType == token.SubType)
            {
                var isFirst = isAwaited; // the bar waits for one flight of each order
                isAwaited = false;
                var data = new ScalableRewardTweenData(exchange, reward.Icon.RectTransform.Rect.Size, _area.CascadeIconRoot.Rect.Size);
                _tweenManager.CreateRewardTweenBetweenPositions<MergeRewardTween>(from, _area.CascadeIconRoot.Position, data, () =>
                {
                    if (isFirst && bar.IsAlive()) bar.Receive();
                    OnArrived();
                }, maxTweenCount: MostTokens);
            }
            else _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(from, new RewardTweenData(exchange), OnArrived);
        }

        RewardRoot.Object.SetActive(false);
        if (isAwaited) bar.Receive();
    }

    /// <summary>The table has closed, so nothing sets out for the counters any more.</summary>
    private void CountAtOnce()
    {
        foreach (var counter in FindCounters()) counter.RefreshWithAnimate();
    }

    private IEnumerable<CounterArea> FindCounters() =>
        _info.Rewards.Select(_tweenManager.GetTargetBaseComponent).OfType<CounterArea>();

    private void OnArrived()
    {
        if (_lockComplete || !this.IsAlive()) return;
        _lockComplete = true;
        _area.CompleteOrder(this);
    }
}
