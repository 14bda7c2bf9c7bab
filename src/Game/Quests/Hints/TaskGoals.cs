using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Interaction.Pointing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>What quests and wishes ask for here. A touch near a quest's next goal means that, not the palm that leans over it.</summary>
public sealed class TaskGoals : IItemMarker, IOpenTasks
{
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly Stories _stories = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly TaskHandlersManager _taskHandlersManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    public bool IsSeen => false;

    /// <summary>None if it lies elsewhere, or if the task isn't about a place.</summary>
    public MapItem? Find(QuestTaskModel task)
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return null;
        return _taskHandlersManager.FindGoal(task) is { } goal && goal.MapIndex == map.MapDefinitions.Index
            ? map.MapItemsController.GetMapItemAtCell(goal.CellPos)
            : null;
    }

    public bool AskFor(MapItem item) => _storyQuestManager.IsReady() && _stories.OpenHere
        .SelectMany(quest => quest.GetTaskModels()).Concat(OpenWishes)
        .Any(task => !task.IsProgressComplete() && IsAbout(task, item));

    /// <summary>The task leads to the item, or wants any of its kind cleared.</summary>
    public bool IsAbout(QuestTaskModel task, MapItem item) => task.TaskInfo.WantsCleared(item.Definition) || Find(task) == item;

    private IEnumerable<QuestTaskModel> OpenWishes => _mapSideQuestManager.GetCurrentMapSideQuestsModel() is { IsCompleted: false } map
        ? map.MapSideQuestModels.Where(wish => !wish.IsCompleted).SelectMany(wish => wish.TaskModels)
        : [];

    public void AddMarkedItems(List<MapItem> into)
    {
        if (!_storyQuestManager.IsReady()) return;
        foreach (var quest in _stories.OpenHere)
            if (quest.GetFirstUnfinishedTaskModel() is { } task && Find(task) is { } item) into.Add(item);
    }
}
