using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>
/// How far the next step of a quest is, as its row tells it: the picture and whatever points at the island speak of that step, too. Once
/// nothing is left, the bar is full.
/// </summary>
/// <param name="Share">From 0 to 1.</param>
/// <param name="Text">May be empty.</param>
public readonly record struct QuestTally(float Share, string Text)
{
    public static QuestTally Of(IQuestModel quest) =>
        (quest.GetFirstUnfinishedTaskModel() ?? (quest.GetTaskModels() is [var only] ? only : null)) is { } task ? Of(task) : new(1, "");

    public static QuestTally Of(QuestTaskModel task)
    {
        var (done, all) = Count(task);
        return new(done / (float)Math.Max(1, all), string.Create(CultureInfo.InvariantCulture, $"{done}/{all}"));
    }

    /// <summary>
    /// As players see it. Tasks for the ship and the storage count all stages; those before belonged to nobody or to other quests, and a
    /// new one would look nearly done.
    /// </summary>
    public static (int Done, int All) Count(QuestTaskModel task) =>
        task.TaskInfo.IsOf(TaskType.UpgradeSail) || task.TaskInfo.IsOf(TaskType.InventoryUpgrade)
            ? (task.IsProgressComplete() ? 1 : 0, 1)
            : (task.Done, task.TaskInfo.Target);
}
