using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is, as its row tells it. The figures of a single task say it best. Boxes and logs don't add up to anything: for several
/// tasks the bar alone speaks, which moves with each deed.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">May be empty.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        var share = tasks.Sum(task => task.Done / (float)Math.Max(1, task.All)) / Math.Max(1, tasks.Count);
        return new(share, tasks is [var (done, all)] ? string.Create(CultureInfo.InvariantCulture, $"{done}/{all}") : "");
    }
}
