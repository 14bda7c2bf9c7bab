using System.Globalization;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The bar with a line for each pot and a gift at each goal.</summary>
public sealed class TavernRewardTrackItem : Component
{
    private const string WAITING_REWARD_SCREEN_LOCK_NAME = "WAITING_REWARD_SCREEN";

    [Inject] private readonly ITavernManager _tavernManager = null!;

    private TavernPopup _popup = null!; // both are set by Init
    private MapItemDefinition _definition = null!;
    private int _end = 1;

    // Set by the template.
    public RewardBar Bar { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;

    public void Init(TavernPopup popup, MapItemDefinition definition, TavernOrdersArea ordersArea)
    {
        (_popup, _definition, Bar.Claimed) = (popup, definition, popup.Follow);

        // As long as a gift keeps the window open, nobody cooks.
        popup.CloseLockBin.AddLockChangedListener(isLocked =>
        {
            if (isLocked) ordersArea.OrderInteractionLockBin.Add(WAITING_REWARD_SCREEN_LOCK_NAME);
            else ordersArea.OrderInteractionLockBin.Remove(WAITING_REWARD_SCREEN_LOCK_NAME);
        });
        Listen<TavernRewardTrackProgressionSignal>(signal =>
        {
            if (signal.MapItemDefinitionId != _definition.Id) return;
            ShowText(signal.TrackProgress);
            Bar.OnProgress(signal.TrackProgress);
        });
    }

    public void Activate()
    {
        if (_tavernManager.GetTavernModel(_definition.MapIndex, _definition.Id!) is not { } tavern) return;
        _end = Math.Max(1, tavern.RewardTrackMilestones.LastOrDefault()?.Target ?? 1);
        ShowText(tavern.RewardTrackProgress);
        Bar.Activate(
            _popup.CloseLockBin, tavern.RewardTrackMilestones, tavern.RewardTrackProgress, "tavern.popup.reward.header", tavern.Gifts);
    }

    /// <summary>For a lesson: a short way with one gift.</summary>
    public void InitTutorial()
    {
        _tavernManager.ShortenWayToGift(_definition);
        Activate();
    }

    private void ShowText(int progress) => ProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{_end}");
}
