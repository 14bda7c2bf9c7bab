using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is, as its row tells it: of several tasks the first that isn't done, as if it were the only one.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">The same in a few letters.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        if (tasks.TrueForAll(task => task.All == 1)) return Tell(tasks.Sum(task => task.Done), tasks.Count);

        // Boxes and logs don't add up to anything, so they take turns.
        var next = tasks.Count == 1 ? 0 : tasks.FindIndex(task => task.Done < task.All);
        return next < 0 ? Tell(tasks.Count, tasks.Count) : Tell(tasks[next].Done, tasks[next].All);

        static QuestTally Tell(int done, int all) =>
            new(done / (float)Math.Max(1, all), string.Create(CultureInfo.InvariantCulture, $"{done}/{all}"));
    }
}
