using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Counts every single thing that a quest wants done or a building wants to have, so that each deed moves the number.</summary>
public sealed class QuestTally
{
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public (int Done, int All) Of(IQuestModel quest)
    {
        var parts = quest.GetTaskModels().SelectMany(PartsOf).ToList();
        return (parts.Sum(part => Math.Clamp(part.Done, 0, part.All)), parts.Sum(part => part.All));
    }

    private IEnumerable<(int Done, int All)> PartsOf(QuestTaskModel task) =>
        _requirementFinder.Find(task, task.IsProgressComplete()) is { HasTasks: false, Ingredients.Count: > 0 } requirement
            ? requirement.Ingredients.Select(part => (Math.Max(requirement.GetGiven(part), _inventoryManager.GetValue(part.Type, part.SubType)), part.Value))
            : [(task.Progress, task.TaskInfo.Target)];
}
