using System.Globalization;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Counts what is done for a quest. Its bar also moves with everything that a building still waits for.</summary>
public sealed class QuestTally
{
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public string CountOf(IQuestModel quest)
    {
        var (done, all) = Sum(quest.GetTaskModels().Select(PartOf));
        return string.Create(CultureInfo.InvariantCulture, $"{done}/{all}");
    }

    /// <summary>From 0 to 1.</summary>
    public float ShareOf(IQuestModel quest)
    {
        // A building that stands asks for nothing any more.
        if (quest.AreAllProgressesComplete()) return 1;
        var (done, all) = Sum(quest.GetTaskModels().SelectMany(task => NeedsOf(task).Append(PartOf(task))));
        return done / (float)Math.Max(1, all);
    }

    private IEnumerable<(int Done, int All)> NeedsOf(QuestTaskModel task) =>
        _requirementFinder.Find(task, task.IsProgressComplete()) is { HasTasks: false } requirement
            ? requirement.Ingredients.Select(part => (Math.Max(requirement.GetGiven(part), _inventoryManager.GetValue(part.Type, part.SubType)), part.Value))
            : [];

    private static (int Done, int All) PartOf(QuestTaskModel task) => (task.Progress, task.TaskInfo.Target);

    private static (int Done, int All) Sum(IEnumerable<(int Done, int All)> parts) =>
        parts.Aggregate((Done: 0, All: 0), (sum, part) => (sum.Done + Math.Clamp(part.Done, 0, part.All), sum.All + part.All));
}
