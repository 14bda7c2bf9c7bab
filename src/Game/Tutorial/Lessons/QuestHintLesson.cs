using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// Tap a quest, tap the button that shows the way, and clear what it leads to. Whoever has learned the two taps is spared them wherever
/// the goal can be cleared at once.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quest">What it is about.</param>
/// <param name="isExplained">Arlen says what each tap is good for.</param>
public abstract class QuestHintLesson(string lockName, int quest, bool isExplained = false) : GuidedLesson(lockName, quest)
{
    private const string TRANSLATION_KEY_TAPTOQUEST = "tutorial.step.questhint.taptoquest";
    private const string TRANSLATION_KEY_TAPTOHINT = "tutorial.step.questhint.taptohint";
    private const string TRANSLATION_KEY_CLEARITEM = "tutorial.step.questhint.clearitem";

    /// <summary>The player has asked for the way, and has cleared nothing since.</summary>
    private bool _isHintActive;

    protected override bool IsUnderstood => !isExplained;

    protected override void Begin()
    {
        base.Begin();
        Listen<TaskHintStartedSignal>(OnTaskHintStarted);
        Listen<StoryQuestDetailShowEndedSignal>(OnStoryQuestDetailShowEnded);
        Listen<MapItemRemoveProcessEndedSignal>(OnMapItemRemoveEnded);
    }

    protected override void OnEnded()
    {
        base.OnEnded();
        _isHintActive = false;
    }

    protected override Prompt? Next()
    {
        if (Quest == null) return null;
        if (_isHintActive) return ClearGoal();
        if (StoryQuestsArea.GetQuestAreaItem(quest) is not { IsVisible: true } row || !CanBeLed) return null;
        if (!isExplained && FindGoal() is { } goal) return Clear(goal);
        StoryQuestsArea.Rows.BringIntoView(row);
        var panel = StoryQuestsArea.Details.Panel;
        return panel.GetShownQuest()?.GetQuestInfo().QuestId == quest && ButtonOf(panel) is { } button
            ? Explain(Prompt.Press(button).Lit(panel), TRANSLATION_KEY_TAPTOHINT)
            : Explain(Prompt.Press(row.Button).Lit(row), TRANSLATION_KEY_TAPTOQUEST);
    }

    /// <summary>The hint will find something that can be cleared.</summary>
    protected virtual bool CanBeLed => Goal is { } item && CanClear(item);

    /// <summary>What the hint has led to.</summary>
    protected virtual MapItem? FindGoal() => Goal;

    private void OnTaskHintStarted() => _isHintActive = true;

    /// <summary>Where there is nothing to press, the player needn't ask.</summary>
    private void OnStoryQuestDetailShowEnded(StoryQuestDetailShowEndedSignal signal) =>
        _isHintActive |= ButtonOf(signal.StoryQuestDetailUI) == null;

    private void OnMapItemRemoveEnded(MapItemRemoveProcessEndedSignal signal) => _isHintActive &= IsDetour(signal.MapItem);

    private Prompt? ClearGoal() => FindGoal() is { } item ? Explain(Clear(item), TRANSLATION_KEY_CLEARITEM) : null;

    /// <summary>None where the game knows no way.</summary>
    private static Component? ButtonOf(StoryQuestDetailUI panel) =>
        panel.Parts.TaskItemsArea.TaskItems.FirstOrDefault(task => task.Object.ActiveInHierarchy
            && task.GuideButton.Object.ActiveInHierarchy)?.GuideButton;

    private Prompt? Explain(Prompt? prompt, string text) => isExplained ? prompt?.Says(BubbleCharacter.Arlen, text) : prompt;
}

/// <summary>
/// Something far off, maybe in the fog. The way there is shown, as the button of the quest would, and cleared again and again.
/// </summary>
public abstract class FarWayLesson(string lockName, int quest) : QuestHintLesson(lockName, quest)
{
    [Inject] private readonly GuidePath _guidePath = null!;
    [Inject] private readonly GoalView _goalView = null!;

    protected override void Begin()
    {
        base.Begin();
        if (Quest?.GetFirstUnfinishedTaskModel() is { } task) _goalView.ShowUnasked(() => Story.ShowHint(task));
    }

    protected override bool CanBeLed => true;
    protected override MapItem? FindGoal() => Goal is { } item && CanClear(item) ? item : _guidePath.GetPathFirstItem();
}
