using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Game.Merge.Table;

/// <summary>The stages of the week. What is paid for an order moves it when it has flown here.</summary>
public sealed class MergeProgressBar : CascadeProgressBar
{
    public const int Stages = 8;

    private const float StudSize = 38;
    private const float KeepsakeSize = 52;

    private int _flights;

    public Label Plate { get; set; } = null!; // both are set by the scene
    public IReadOnlyList<Image> Studs { get; set; } = [];

    protected override bool IsTimerEnabled => true;
    protected override float FillDuration => 0.6f;
    protected override string REWARD_POPUP_TITLE_TRANSLATION => "merge.reward.title";
    protected override string MilestonesTitle => "merge.help.title";
    protected override Sprite Chest => Pictures.Ui("reward-chest-closed");

    /// <summary>The same number stands on the crates that open with it.</summary>
    protected override string? ChestText => NumberOf(Stage - 1);

    private int Stage => CascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE)?.TrackStage ?? 0;

    /// <summary>Something is on its way here: the bar waits for it.</summary>
    public void Expect()
    {
        _flights++;
        IsHeld = true;
    }

    public void Receive()
    {
        if (--_flights == 0) IsHeld = false;
    }

    protected override void OnStart()
    {
        Init(CascadeFeatureConstants.CASCADE_MERGE_FEATURE);
        ShowStages(Stage);
        Listen<CascadeStageEndTweenSignal>(signal => ShowStages(signal.CurrentTrack));
        Listen<CascadeStatusSignal>(() => ShowStages(Stage));
    }

    protected override int GetCascadeRewardEarnedLogConstant() => LogConstants.MERGE_CASCADE_REWARD_EARNED;

    protected override void OnMilestoneRewardButtonClicked()
    {
        if (!MergeGameTutorialManager.IsLessonOn) base.OnMilestoneRewardButtonClicked();
    }

    /// <param name="stage">How many are complete.</param>
    private static string NumberOf(int stage) => (stage + 2).ToString(CultureInfo.InvariantCulture);

    private void ShowStages(int complete)
    {
        Plate.Text = NumberOf(complete);
        Plate.Transform.Parent!.Object.SetActive(complete < Stages);
        for (var i = 0; i < Studs.Count; i++)
        {
            var keepsake = i < complete ? null : FindKeepsake(i);
            Studs[i].Sized(keepsake == null ? StudSize : KeepsakeSize, keepsake == null ? StudSize : KeepsakeSize);
            if (keepsake != null) InventoryInfoProvider.SetIcon(Studs[i], keepsake);
            else Studs[i].Sprite = i < complete ? Pictures.Ui("stage-star") : MergeBoardLooks.Picture(i == complete ? "stud-now" : "stud");
        }
    }

    /// <summary>What one keeps for good.</summary>
    private ExchangeData? FindKeepsake(int stage) =>
        CascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE) is { } track
            ? CascadeManager.GetStageRewards(track.CascadeId, track.TrackId, stage)?.FirstOrDefault(gift => gift.Type is ExchangeType.DecorationItem or ExchangeType.Avatar)
            : null;
}
