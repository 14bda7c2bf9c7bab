using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Cells;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Chain.Popup;

public enum ChainOfferStageType
{
    /// <summary>It can be taken now.</summary>
    Primary = 0,
    Secondary = 1,
}

/// <summary>A card on the gangway: open, or behind a lock until the one before it is taken.</summary>
public sealed class ChainOfferStageView : Component
{
    /// <summary>
    /// What holds more is opened in a window of its own. The rest flies from the card, even where it is drawn as a chest.
    /// </summary>
    private const int MostThatFly = 3;
    private const string FreeTranslationKey = "ui.popup.chain.offer.claim";
    private const float BurstSeconds = 0.25f;
    private const float ScaleOfTwo = 0.82f;

    [Inject] private readonly Checkout _checkout = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;

    private IReadOnlyList<ExchangeData> _rewards = [];
    private ChainOfferTheme _theme = null!; // set by Init

    public Image Ground { get; set; } = null!; // all of these are set by the template
    public Glow FlarePrimary { get; set; } = null!;
    public Image Lock { get; set; } = null!;
    public VelButton ClaimButton { get; set; } = null!;

    /// <summary>A tap anywhere on a locked card says why.</summary>
    public VelButton Cover { get; set; } = null!;
    public IReadOnlyList<RewardsAreaItemMultiple> RewardAreas { get; set; } = [];

    public Package Package { get; private set; } = null!; // set by Init

    /// <summary>It holds so much that it is opened like a chest.</summary>
    public bool IsChest => _rewards.Count > MostThatFly;
    public IReadOnlyList<ExchangeData> GetAllExchangeData() => _rewards;

    /// <param name="stageType">Whether it is open.</param>
    /// <param name="package">What lies on it.</param>
    /// <param name="peekRoot">Where a chest stands while the player looks into it.</param>
    /// <param name="theme">The colours of the event.</param>
    public void Init(ChainOfferStageType stageType, Package package, RectTransform peekRoot, ChainOfferTheme theme)
    {
        (Package, _theme) = (package, theme);
        _rewards = _paymentHandler.PackageToExchange(package) ?? [];
        ShowRewards(peekRoot);
        ShowPrice();
        if (stageType == ChainOfferStageType.Primary) SetAsPrimary();
        else SetAsSecondary();
    }

    /// <summary>The lock bursts.</summary>
    public void TransitionToPrimary()
    {
        ShowPrice();
        PlayBoomAnimation(SetAsPrimary);
    }

    /// <summary>What the player has been given already flies to where it is kept.</summary>
    public void LetFly()
    {
        foreach (var area in RewardAreas.Where(area => area.Object.ActiveSelf))
            _flyingRewards.OnlyShow(area.GetExchangeData(), area.Transform.Position);
    }

    private void ShowPrice() => _checkout.ShowPrice(ClaimButton, Package, FreeTranslationKey);

    private void PlayBoomAnimation(Action onEnd)
    {
        Lock.Transform.ScaleTo(1.8f, BurstSeconds).On(Lock);
        Lock.FadeTo(0, BurstSeconds).OnComplete(onEnd);
    }

    private void SetAsPrimary() => Show("card-chosen", ChainOfferTheme.OpenCard, isLocked: false);

    private void SetAsSecondary()
    {
        Show("card", ChainOfferTheme.LockedCard, isLocked: true);
        ClaimButton.Face().Color = ButtonColor.Grey;
        ClaimButton.Face().Verb.Alive()?.Object.SetActive(false); // there is only room for the price
    }

    private void Show(string card, string color, bool isLocked)
    {
        (Ground.Sprite, Ground.Color) = (Pictures.Ui(card), _theme.GetThemePropertiesColor(color, Color.White));
        FlarePrimary.Color = _theme.GetThemePropertiesColor(ChainOfferTheme.Light, FlarePrimary.Color);
        FlarePrimary.Object.SetActive(!isLocked);
        Lock.Object.SetActive(isLocked);
        (Lock.Transform.LocalScale, Lock.Color) = (Vector3.One, Color.White);
        Cover.Object.SetActive(isLocked);
    }

    private void ShowRewards(RectTransform peekRoot)
    {
        var isOneChest = _rewards.Count > RewardAreas.Count;
        RewardAreas[0].Transform.Parent!.LocalScale = new(_rewards.Count == RewardAreas.Count ? ScaleOfTwo : 1);
        for (var i = 0; i < RewardAreas.Count; i++)
        {
            var isShown = i < (isOneChest ? 1 : _rewards.Count);
            RewardAreas[i].Object.SetActive(isShown);
            if (isShown) RewardAreas[i].Init(isOneChest ? _rewards : [_rewards[i]], peekRoot);
        }
    }
}
