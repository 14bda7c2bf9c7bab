using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Detail;

/// <summary>What open quests still need of the storage, so that nobody gives it away unaware.</summary>
public sealed class QuestGoods
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly QuestRequirementFinder _requirementFinder = null!;

    /// <summary>The quest that would have too little left. None: there is enough for all.</summary>
    /// <param name="given">What the player may give away.</param>
    public StoryQuestModel? FindThatMisses(IReadOnlyList<ExchangeData> given) => _storyQuestManager.GetActiveQuests()
        .Find(quest => given.Any(goods => goods.Type == ExchangeType.ResourceItem && IsMissed(quest, goods)));

    private bool IsMissed(StoryQuestModel quest, ExchangeData goods)
    {
        var held = _inventoryManager.GetValue(goods.Type, goods.SubType);
        var needed = CountKept(quest, goods.SubType, held) + CountFed(quest, goods.SubType) + CountBuiltIn(quest, goods);
        return needed > 0 && held - goods.Value < needed;
    }

    /// <summary>A task may be done though there is less: the ship holds it already.</summary>
    private static int CountKept(StoryQuestModel quest, int goods, int held) => quest.TaskModels
        .Where(task => IsAbout(task, TaskType.HaveResourceItem, goods)
            && (held >= task.TaskInfo.Target || !task.IsProgressComplete()))
        .Sum(task => task.TaskInfo.Target);

    /// <summary>What the animals have eaten already is no longer needed.</summary>
    private static int CountFed(StoryQuestModel quest, int goods) => quest.TaskModels
        .Where(task => IsAbout(task, TaskType.FeedAnimal, goods))
        .Sum(task => Math.Max(0, task.TaskInfo.Target - task.Progress));

    private static bool IsAbout(QuestTaskModel task, TaskType type, int goods) => task.TaskInfo.Type == type.ToString()
        && task.TaskInfo.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE) == goods;

    private int CountBuiltIn(StoryQuestModel quest, ExchangeData goods) =>
        _requirementFinder.Find(quest, isCompleted: false) is { } building
        ? building.Ingredients.Where(part => (part.Type, part.SubType) == (goods.Type, goods.SubType))
            .Sum(part => part.Value - building.GetGiven(part))
        : 0;
}
