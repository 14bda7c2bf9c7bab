using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far a quest is, as its row tells it. The bar moves with each deed. The figures of a single task say it best; boxes and logs don't add
/// up to anything, so of several tasks those that are done are counted.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Done">Deeds of the single task, or whole tasks.</param>
/// <param name="All">So many there are.</param>
/// <param name="CountsTasks">There are several.</param>
public readonly record struct QuestTally(float Share, int Done, int All, bool CountsTasks)
{
    public static QuestTally Of(IQuestModel quest)
    {
        var tasks = quest.GetTaskModels()
            .Select(task => (Done: Math.Clamp(task.Progress, 0, task.TaskInfo.Target), All: task.TaskInfo.Target)).ToList();
        var share = tasks.Sum(task => task.Done / (float)Math.Max(1, task.All)) / Math.Max(1, tasks.Count);
        return tasks is [var (done, all)]
            ? new(share, done, all, CountsTasks: false)
            : new(share, tasks.Count(task => task.Done == task.All), tasks.Count, CountsTasks: true);
    }

    /// <summary>In a few letters.</summary>
    public string Describe(LocalizationManager texts)
    {
        var (done, all) = (Done.ToString(CultureInfo.InvariantCulture), All.ToString(CultureInfo.InvariantCulture));
        return CountsTasks ? texts.GetLocalizedString("hud.quest.tasksdone", "done", done, "all", all) : $"{done}/{all}";
    }
}
