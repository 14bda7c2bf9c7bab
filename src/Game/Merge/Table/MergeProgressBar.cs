/*
 * Shows how far the merge event has come: a slider, a row of studs for the stages and a numbered
 * plate by the chest. OnStart binds the bar to its cascade, draws studs and plate from the active
 * stage and then listens for signals. A stage's end moves the studs at once, but the plate stays
 * one behind until the reward popup is claimed. Payments in flight are counted by Expect and
 * Receive, and the bar is held while the count is above zero.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Gateways;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Game.Merge.Table;

/// <summary>The stages of the week. What is paid for an order moves it when it has flown here.</summary>
public sealed class MergeProgressBar : CascadeProgressBar
{
    /// <summary>
    /// MergeScreenBuilder makes this many studs, and ShowPlate hides the plate once this many
    /// chests are open.
    /// </summary>
    public const int Stages = 8;

    private const float StudSize = 38;
    private const float KeepsakeSize = 52;

    /// <summary>Whoever has let go of a thing may be on their way to the next.</summary>
    private const float RestSeconds = 0.35f;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeCascadeSignalManager _mergeCascadeSignalManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    /// <summary>
    /// The number on the plate. It lags one behind Stage between the end of a stage and the claim
    /// of its chest.
    /// </summary>
    private int _openedChests;
    /// <summary>
    /// A count, not a flag: with two payments on their way, the first to land leaves 1 and the bar
    /// stays held.
    /// </summary>
    private int _flights;
    private double _lastTouch;

    public Label Plate { get; set; } = null!; // both are set by the scene
    public IReadOnlyList<Image> Studs { get; set; } = [];

    protected override bool IsTimerEnabled => true;
    protected override float FillDuration => 0.6f;
    protected override float IconTweenUpScaleRatio => 1.45f;
    protected override float IconTweenUpScaleDuration => 0.11f;
    protected override float IconTweenDownScaleDuration => 0.04f;
    /// <summary>
    /// A touch at 10.0 s keeps the player busy until 10.35 s; a finger held down moves that end
    /// along with every update.
    /// </summary>
    protected override bool IsPlayerBusy => Time.RealNow < _lastTouch + RestSeconds;
    protected override string REWARD_POPUP_TITLE_TRANSLATION => "merge.reward.title";
    protected override string MilestonesTitle => "merge.help.title";
    protected override Sprite Chest => Pictures.Ui("reward-chest-closed");

    /// <summary>Crates open with it, but not with the last ones.</summary>
    protected override string? ChestText => OpensCrates(Stage)
        ? _localizationManager.GetLocalizedString("merge.reward.crates", "stage", LockedMergeItemGateway.NumberOf(Stage))
        : null;

    private int Stage => _mergeEventManager.GetActiveStage();

    /// <summary>Something is on its way here: the bar waits for it.</summary>
    public void Expect()
    {
        _flights++;
        IsHeld = true;
    }

    public void Receive()
    {
        // Every call needs an Expect before it, since the hold ends when the count comes to
        // exactly zero.
        if (--_flights == 0) IsHeld = false;
    }

    protected override void OnStart()
    {
        Init(CascadeFeatureConstants.CASCADE_MERGE_FEATURE);
        ShowStages(Stage);
        ShowPlate(Stage);
        Listen<PeekableRewardShowSignal>(TellCrates);
        Listen<CascadeStageEndTweenSignal>(signal =>
        {
            // With CurrentTrack at 3, three studs turn to stars and the fourth becomes the current
            // one, while the plate still reads 2.
            ShowStages(signal.CurrentTrack);
            ShowPlate(signal.CurrentTrack - 1); // the chest keeps its number until it has been opened
        });
    }

    protected override void OnUpdate()
    {
        if (Input.TouchCount > 0 || Input.KeyHeld(Key.Space)) _lastTouch = Time.RealNow;
    }

    protected override void RewardPopupClaimCallback()
    {
        // Here the plate catches up with the stage.
        ShowPlate(Stage);
        _mergeCascadeSignalManager.OnGiftsTaken();
    }

    protected override void OnMilestoneRewardButtonClicked()
    {
        if (!MergeGameTutorialManager.IsLessonOn) base.OnMilestoneRewardButtonClicked();
    }

    /// <summary>Whoever looks into the chest hears which crates open with it.</summary>
    private void TellCrates()
    {
        // With two chests opened this asks for stage 3, even if Stage has already moved on to 3
        // itself.
        var next = _openedChests + 1; // the stage may be complete before its chest has been opened
        if (Gift.Peek.IsOpen && OpensCrates(next))
            _topTooltip.ShowAt(Gift.Peek.Container,
                _localizationManager.GetLocalizedString("merge.chest.crates", "stage", LockedMergeItemGateway.NumberOf(next)));
    }

    /// <summary>
    /// False when no event is active, so neither the chest text nor the tooltip speaks of crates
    /// then.
    /// </summary>
    private bool OpensCrates(int stage) => _mergeEventManager.GetActiveEvent()?.BoardId is { } board
        && _mergeInfoManager.TileSpecialLockCollection.SpecialLockDatas
            .Exists(entry => entry.BoardId == board && entry.UnlockValue == stage);

    private void ShowPlate(int opened)
    {
        _openedChests = opened;
        Plate.Text = LockedMergeItemGateway.NumberOf(opened);
        // Switches off the card round the label, not just the label: 7 still shows, 8 hides it.
        Plate.Transform.Parent!.Object.SetActive(opened < Stages);
    }

    private void ShowStages(int complete)
    {
        for (var i = 0; i < Studs.Count; i++)
        {
            // Null for a finished stage, without an active track, or when the stage's rewards hold
            // neither decoration nor avatar. A keepsake thus gives way to a star once its stage is
            // done.
            var keepsake = i < complete ? null : FindKeepsake(i);
            // Set on every pass, because a stud that showed a keepsake at 52 has to shrink to 38
            // for its star.
            Studs[i].Sized(keepsake == null ? StudSize : KeepsakeSize, keepsake == null ? StudSize : KeepsakeSize);
            if (keepsake != null) InventoryInfoProvider.SetIcon(Studs[i], keepsake);
            else Studs[i].Sprite = i < complete ? Pictures.Ui("stage-star") : MergeBoardLooks.Picture(i == complete ? "stud-now" : "stud");
        }
    }

    /// <summary>What one keeps for good.</summary>
    private ExchangeData? FindKeepsake(int stage) =>
        CascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE) is { } track
            ? CascadeManager.GetStageRewards(track.CascadeId, track.TrackId, stage)
                ?.FirstOrDefault(gift => gift.Type is ExchangeType.DecorationItem or ExchangeType.Avatar)
            : null;
}
