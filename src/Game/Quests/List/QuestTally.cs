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

        // Boxes and logs don't add up to anything.
        return new(share, tasks.Count == 1 || tasks.TrueForAll(task => task.All == 1)
            ? string.Create(CultureInfo.InvariantCulture, $"{tasks.Sum(task => task.Done)}/{tasks.Sum(task => task.All)}")
            : string.Create(CultureInfo.InvariantCulture, $"{(int)((share * 100) + 0.01f)} %"));
    }
}
