using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// For whoever holds all that a ruin needs and does nothing: clears what is asked for, and mends it. Somebody who sets about it themselves
/// never meets this lesson.
/// </summary>
/// <param name="lockName">Under this name it holds its locks.</param>
/// <param name="quest">It belongs to this lesson. Our story hasn't come to it yet.</param>
/// <param name="questAlike">
/// One of the first levels that asks for the same, if there is any. It has its card and its celebration, as if there were no lesson.
/// </param>
/// <param name="buildingWords">Said in the window of the ruin.</param>
public abstract class RuinLesson(string lockName, int quest, int? questAlike = null, string? buildingWords = null)
    : ErrandLesson(lockName, quest, buildingWords: buildingWords)
{
    public override bool ComesWhenQuiet => true;

    /// <summary>The quest's card can build, too, so it gets its chance.</summary>
    protected override float SecondsOfQuiet => 8;

    /// <summary>They have mended others.</summary>
    protected override bool IsUnderstood => true;

    protected override IReadOnlyList<int> Quests { get; } = questAlike is { } alike ? [quest, alike] : [quest];

    protected override Prompt? Next() => GetRestorableMapItem() is { } ruin && IsRuin(ruin) && HasAllFor(ruin) ? base.Next() : null;

    private MapItem? GetRestorableMapItem() =>
        GoalOf(Quest?.TaskModels.FirstOrDefault(task => !task.IsProgressComplete()
        && task.TaskInfo.Type == nameof(TaskType.RestoreMapItem)));
}
