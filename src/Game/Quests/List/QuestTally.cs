using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Every single thing that a quest wants done, so that each deed moves the number.</summary>
/// <param name="Done">So many are.</param>
/// <param name="All">So many there are.</param>
public readonly record struct QuestTally(int Done, int All)
{
    /// <summary>From 0 to 1.</summary>
    public float Share => Done / (float)Math.Max(1, All);

    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels();
        return new(tasks.Sum(task => Math.Clamp(task.Progress, 0, task.TaskInfo.Target)), tasks.Sum(task => task.TaskInfo.Target));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Done}/{All}");
}
