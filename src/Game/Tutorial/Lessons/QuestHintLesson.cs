using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Story;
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
    private const string Texts = "tutorial.step.questhint.";

    /// <summary>The player has asked for the way, and has cleared nothing since.</summary>
    private bool _isLed;

    protected override bool IsUnderstood => !isExplained;

    protected override void Begin()
    {
        base.Begin();
        Listen<TaskHintStartedSignal>(() => _isLed = true);
        Listen<StoryQuestDetailShowEndedSignal>(signal => _isLed |= ButtonOf(signal.StoryQuestDetailUI) == null); // nothing to press there
        Listen<MapItemRemoveProcessEndedSignal>(signal => _isLed &= IsDetour(signal.MapItem));
    }

    protected override void OnEnded()
    {
        base.OnEnded();
        _isLed = false;
    }

    protected override Prompt? Next()
    {
        if (Quest == null) return null;
        if (_isLed) return ClearGoal();
        if (StoryQuestsArea.GetQuestAreaItem(quest) is not { IsVisible: true } row || !CanBeLed) return null;
        if (!isExplained && FindGoal() is { } goal) return Clear(goal);
        StoryQuestsArea.Rows.BringIntoView(row);
        var panel = StoryQuestsArea.Details.Panel;
        return panel.GetShownQuest()?.GetQuestInfo().QuestId == quest && ButtonOf(panel) is { } button
            ? Explain(Prompt.Press(button).Lit(panel), "taptohint")
            : Explain(Prompt.Press(row.Button).Lit(row), "taptoquest");
    }

    /// <summary>The hint will find something that can be cleared.</summary>
    protected virtual bool CanBeLed => Goal is { } item && CanClear(item);

    /// <summary>What the hint has led to.</summary>
    protected virtual MapItem? FindGoal() => Goal;

    private Prompt? ClearGoal() => FindGoal() is { } item ? Explain(Clear(item), "clearitem") : null;

    /// <summary>None where the game knows no way.</summary>
    private static Component? ButtonOf(StoryQuestDetailUI panel) =>
        panel.Parts.TaskItemsArea.TaskItems.FirstOrDefault(task => task.Object.ActiveInHierarchy
            && task.GuideButton.Object.ActiveInHierarchy)?.GuideButton;

    private Prompt? Explain(Prompt? prompt, string text) => isExplained ? prompt?.Says(BubbleCharacter.Arlen, Texts + text) : prompt;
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
