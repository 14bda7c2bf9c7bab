using System.Globalization;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is, as its row tells it: what the number says is what the bar shows, and both move with each deed. The figures of a
/// single task say it best. Boxes and logs don't add up to anything, so several tasks count in hundredths of the whole.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">The same in a few letters.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        var share = tasks.Sum(task => task.Done / (float)Math.Max(1, task.All)) / Math.Max(1, tasks.Count);
        return new(share, tasks is [var (done, all)]
            ? string.Create(CultureInfo.InvariantCulture, $"{done}/{all}")
            : string.Create(CultureInfo.InvariantCulture, $"{Round(share)} %"));
    }

    /// <summary>The first deed counts, and the last one is still to be done at 99.</summary>
    private static int Round(float share) =>
        share is <= 0 or >= 1 ? (int)Math.Clamp(share, 0, 1) * 100 : Math.Clamp((int)MathF.Round(share * 100), 1, 99);
}
