using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Tools.Bot.Tasks;

/// <summary>Plays tasks of one kind: shows where, as the game's own hint would, and gives the jobs that it takes.</summary>
public abstract class AutoPlayTaskHandler : AutoPlayTaskPlayer
{
    [Inject] protected readonly AutoPlayUtils _autoPlayUtils = null!;
    [Inject] protected readonly TaskHintHelper Hints = null!;
    [Inject] protected readonly MapItemSearcher Searcher = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;

    public abstract TaskType TaskType { get; }

    protected string ActiveMap => _mapLoadManager.GetActiveMapIndex() ?? "";

    /// <summary>The cells of what stands on other islands would mean something else here.</summary>
    protected MapItemSearchResult FindHere(MapItemType type, string subType) => Searcher.FindAllMapItemsInMap(ActiveMap, type, subType);

    /// <summary>The game's own knowledge of such tasks.</summary>
    protected ITaskHandler GameHandlerOf(QuestTaskModel task) => _storyQuestManager.GetTaskHandler(task.TaskInfo.Type)!;

    /// <summary>As the game stands now, whatever has been counted.</summary>
    protected int TrueProgressOf(QuestTaskModel task) => GameHandlerOf(task).GetTrueProgress(task);

    /// <summary>So many beside those that are in the storage already.</summary>
    protected ExchangeData More(int goods, int amount) =>
        new(ExchangeType.ResourceItem, goods, _inventoryManager.GetValue(ExchangeType.ResourceItem, goods) + amount);
}
