using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The bar with a line for each pot and a gift at each goal.</summary>
public sealed class TavernRewardTrackItem : Component
{
    private const string WAITING_REWARD_SCREEN_LOCK_NAME = "WAITING_REWARD_SCREEN";
    private const float SlideTweenDuration = 0.3f;

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly List<Component> _marks = [];
    private TavernPopup _popup = null!; // these three are set by Init
    private MapItemDefinition _definition = null!;
    private TavernOrdersArea _ordersArea = null!;
    private int _end = 1;
    private IReadOnlyList<TavernRewardTrackMilestoneModel> _milestones = [];

    // Set by the template.
    public GoalBar ProgressSlider { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;

    public void Init(TavernPopup popup, MapItemDefinition definition, TavernOrdersArea ordersArea)
    {
        (_popup, _definition, _ordersArea) = (popup, definition, ordersArea);
        Listen<TavernRewardTrackProgressionSignal>(signal =>
        {
            if (signal.MapItemDefinitionId == _definition.Id) OnProgress(signal.TrackProgress);
        });
    }

    public void Activate()
    {
        if (_tavernManager.GetTavernModel(_definition.MapIndex, _definition.Id!) is not { } tavern) return;
        _milestones = tavern.RewardTrackMilestones;
        _end = Math.Max(1, _milestones.LastOrDefault()?.Target ?? 1);
        ProgressSlider.Set((float)tavern.RewardTrackProgress / _end);
        ShowText(tavern.RewardTrackProgress);
        DrawMarks(tavern.RewardTrackProgress);
    }

    /// <summary>For a lesson: a short way with one gift.</summary>
    public void InitTutorial()
    {
        if (_tavernManager.GetTavernModel(_definition.MapIndex, _definition.Id!) is not { } tavern) return;
        var gift = tavern.RewardTrackMilestones.FirstOrDefault()?.Rewards ?? [new ExchangeData(ExchangeType.ResourceItem, 40, 5)];
        tavern.RewardTrackMilestones = [new(new TavernRewardTrackMilestoneInfo { Id = 0, Target = 2 }, gift)];
        Activate();
    }

    /// <summary>The window waits until the gift has been shown.</summary>
    private void OnProgress(int progress)
    {
        var reached = _milestones.FirstOrDefault(milestone => milestone.Target == progress);
        if (reached != null) Lock(true);
        ShowText(progress);
        ProgressSlider.MoveTo((float)progress / _end, SlideTweenDuration, () =>
        {
            if (reached == null) return;
            DrawMarks(progress);
            ShowGift(reached);
            Lock(false);
        });
    }

    private void ShowGift(TavernRewardTrackMilestoneModel reached) => _popupManager.Show(new RewardPopupData
    {
        TranslationKey = "tavern.popup.reward.header",
        ExchangeLogConstants = [LogConstants.TAVERN_GET_MILESTONE_REWARDS],
        ExchangeReasonItemIds = [reached.Id],
        Rewards = reached.Rewards,
        OnCompleteCallback = _popup.Refresh,
    });

    private void Lock(bool on)
    {
        foreach (var bin in (StringLockBin[])[_popup.CloseLockBin, _ordersArea.OrderInteractionLockBin])
        {
            if (on) bin.Add(WAITING_REWARD_SCREEN_LOCK_NAME);
            else bin.Remove(WAITING_REWARD_SCREEN_LOCK_NAME);
        }
    }

    private void ShowText(int progress) => ProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{_end}");

    private void DrawMarks(int progress)
    {
        foreach (var mark in _marks) mark.Object.Destroy();
        _marks.Clear();
        for (var pot = 1; pot < _end; pot++) Place(TavernTemplates.Divider.Create(ProgressSlider.Transform), pot);
        foreach (var milestone in _milestones)
        {
            var gift = TavernTemplates.Gift.Create(ProgressSlider.Transform);
            gift.Init(milestone, progress >= milestone.Target, _inventoryInfoProvider);
            Place(gift, milestone.Target);
        }
    }

    private void Place(Component mark, int pots)
    {
        mark.CenteredAt(Align.MiddleLeft, ProgressSlider.Rect().Rect.Width * pots / _end, 0);
        _marks.Add(mark);
    }
}

/// <summary>A gift on the bar.</summary>
public sealed class TavernMilestoneRewardItem : Component
{
    // Set by the template.
    public Image Icon { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public Image CheckMark { get; set; } = null!;

    public void Init(TavernRewardTrackMilestoneModel milestone, bool isReached, InventoryInfoProvider looks)
    {
        CheckMark.Object.SetActive(isReached);
        var count = milestone.Rewards.FirstOrDefault()?.Value ?? 0;
        if (milestone.Rewards.Count == 1) looks.SetIcon(Icon, milestone.Rewards[0]);
        AmountText.Object.SetActive(milestone.Rewards.Count == 1 && count > 1);
        AmountText.Text = string.Create(CultureInfo.InvariantCulture, $"x{count}");
    }
}
