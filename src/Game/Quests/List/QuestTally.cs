using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is, as its row tells it. The figures of a single task say it best. Boxes and logs don't add up to anything, so of
/// several tasks it counts those that are done: the goal never changes, and the bar grows with each box all the same.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">The same in a few letters.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        var (done, all) = tasks.Count == 1 ? tasks[0] : (tasks.Count(task => task.Done >= task.All), tasks.Count);
        return new(
            tasks.Sum(task => task.Done / (float)Math.Max(1, task.All)) / Math.Max(1, tasks.Count),
            string.Create(CultureInfo.InvariantCulture, $"{done}/{all}"));
    }
}
