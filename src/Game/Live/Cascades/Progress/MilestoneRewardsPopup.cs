/*
 * Fills itself once, on start: it looks up the running progress model of the feature in Data and
 * the matching track info, then sets the bar and creates one card per stage. If either is missing,
 * or the track has no stages, it hides at once. From then on signals drive it: the removal of its
 * model closes it, and the peek signals lock and release the row.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Rewards.Peek;

namespace BrindleCove.Game.Live.Cascades.Progress;

/// <summary>All stages of a track in a row: done, current, later.</summary>
public sealed class MilestoneRewardsPopup : GamePopup<MilestoneRewardsPopupData>
{
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;

    private int _lockCount;

    public LocalizedLabelUI TitleText { get; set; } = null!; // all of these are set by the template
    public MilestoneProgressBar ProgressBar { get; set; } = null!;
    public ScrollView RewardItems { get; set; } = null!;
    public RectTransform FocusedRoot { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        TitleText.SetLocalizationTextKey(Data.Title);
        if (_cascadeManager.GetActiveCascadeProgressModelByFeature(Data.CascadeFeature) is not { } model
            || _cascadeInfoManager.GetCascadeTrackInfo(model.CascadeId, model.TrackId) is not { StageInfos.Count: > 0 } track)
        {
            PopupManager.Hide(this);
            return;
        }

        InitializeProgressBar(model, track);
        InitializeRewards(model, track);
        Listen<CascadeProgressModelRemovedSignal>(signal => // its time is up: it counts no more
        {
            // Both ids are compared, so the end of another cascade or track leaves this popup
            // open.
            if (model.IsOf(signal.CascadeId, signal.TrackId)) CloseIfOpen();
        });
        Listen<PeekableRewardShowSignal>(() => LockScrolling(1));
        Listen<PeekableRewardHideSignal>(() => LockScrolling(-1));
    }

    private void InitializeProgressBar(CascadeProgressModel model, CascadeEventTrackInfo track)
    {
        var isCompleted = model.TrackStage >= track.StageInfos.Count;
        // TrackStage is the index of the current stage and reaches the count once all are done.
        // With 8 of 8 finished the cap picks index 7, so the last rewards stay beside the full
        // bar. OnStart has ruled out an empty list, which would make this index -1.
        var stage = track.StageInfos[Math.Min(model.TrackStage, track.StageInfos.Count - 1)];
        if (isCompleted) ProgressBar.SetProgressComplete();
        else ProgressBar.SetProgress(model.StageProgress, stage.TargetProgress);
        ProgressBar.SetTokenIcon(track.TokenType);
        ProgressBar.RewardArea.Init(stage.Rewards, Data.Chest, FocusedRoot, isCompleted);
    }

    private void InitializeRewards(CascadeProgressModel model, CascadeEventTrackInfo track)
    {
        foreach (var (i, stage) in track.StageInfos.Index())
        {
            // A target of 50 with 20 collected leaves 30. Other stages get 0, which hides their
            // missing text.
            var missing = model.TrackStage == i ? Math.Max(0, stage.TargetProgress - model.StageProgress) : 0;
            MilestoneTemplates.Card.Create(RewardItems.Content)
                .Init(stage.Rewards, Data.Chest, i, missing, isCompleted: i < model.TrackStage, FocusedRoot);
        }

        Layout.RebuildNow(RewardItems.Content);
        // A finished track has no current card, so the row begins at the first.
        SetInitialPosition(model.TrackStage < track.StageInfos.Count ? model.TrackStage : 0, track.StageInfos.Count);
    }

    /// <summary>The current card stands second, as far as the row can scroll.</summary>
    private void SetInitialPosition(int lastActiveIndex, int total)
    {
        // With 8 cards and 5 in sight, 3 are hidden: current index 2 gives (2 - 1) / 3, one card
        // scrolled away. Index 0 is clamped to 0 and index 6 to 1. Without hidden cards the
        // division is skipped.
        var hidden = total - MilestoneTemplates.CardsInSight;
        RewardItems.CanDrag = hidden > 0;
        RewardItems.NormalizedPosition = new(hidden > 0 ? Math.Clamp((lastActiveIndex - 1) / (float)hidden, 0, 1) : 0, 1);
    }

    /// <summary>While the player looks into a gift, the row stands still.</summary>
    private void LockScrolling(int change)
    {
        // A count, not a flag, so that overlapping looks release the row only with the last hide.
        // It stops at 0, since a negative count would lock the row too.
        _lockCount = Math.Max(0, _lockCount + change);
        RewardItems.Stop();
        RewardItems.Enabled = _lockCount == 0;
    }
}

/// <param name="cascadeFeature">Whose running track is shown: one of <see cref="CascadeFeatureConstants"/>.</param>
/// <param name="title">A text key.</param>
/// <param name="chest">Stands for several gifts, as on the bar.</param>
public sealed class MilestoneRewardsPopupData(string cascadeFeature, string title, Sprite chest)
    : PopupData(nameof(MilestoneRewardsPopup))
{
    public string CascadeFeature => cascadeFeature;
    public string Title => title;
    public Sprite Chest => chest;
}
