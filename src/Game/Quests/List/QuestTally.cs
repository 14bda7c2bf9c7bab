using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is. Each deed moves it, and none of its tasks weighs more than another: three boxes as much as twelve logs.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">The same in a few letters.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        var share = tasks.Count == 0 ? 0 : tasks.Average(task => task.Done / (float)Math.Max(1, task.All));

        if (tasks.Count == 1 || tasks.TrueForAll(task => task.All == 1))
            return new(share, Count(tasks.Sum(task => task.Done), tasks.Sum(task => task.All)));

        // Boxes and logs don't add up to anything, so each of them says what it still lacks.
        var open = tasks.FindAll(task => task.Done < task.All);
        return new(share, open.Count == 0
            ? Count(tasks.Count, tasks.Count) : string.Join(" · ", open.Select(task => Count(task.Done, task.All))));

        static string Count(int done, int all) => string.Create(CultureInfo.InvariantCulture, $"{done}/{all}");
    }
}
