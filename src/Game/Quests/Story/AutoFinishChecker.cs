/*
 * Decides by the quest's map whether it may end unplayed: on a tutorial map never, on other maps
 * away from the base always, and on the base map only if no task waits for a building that is
 * still broken.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>Whether a quest that the player has passed may end by itself.</summary>
public sealed class AutoFinishChecker
{
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly List<IItemRestorationRequiredTaskHandler> _itemRestorationRequiredTaskHandlers = [];

    public bool IsQuestAutoFinishable(StoryQuestInfo quest) =>
        !MapTypeHelper.IsTutorialMap(quest.MapIndex)
            && (!MapTypeHelper.IsBaseMap(quest.MapIndex) || quest.Tasks.TrueForAll(DoesBuildingStand));

    private bool DoesBuildingStand(TaskInfo task)
    {
        // Besides restoring itself, any task type with an injected restoration handler counts, so
        // a new handler widens this check by itself.
        var needsBuilding = task.IsOf(TaskType.RestoreMapItem)
            || _itemRestorationRequiredTaskHandlers.Exists(handler => task.IsOf(handler.TaskType));
        if (!needsBuilding || !task.TaskParameters.HasParam(TaskParameterConstants.MAP_ITEM_TYPE)) return true;
        var pivot = _mapPlacementDataManager.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapDefinitionsRawData.GridPivot ?? default;
        var found = _mapItemSearcher.FindAllMapItemsInMap(MapTypeHelper.BaseMapIndex, task.ItemType(), task.SubType());
        // Only the first guidable item, searched from the map's pivot, is looked at. If there is
        // none, the task doesn't hold the quest back.
        return found.GetGuidableDefinitions(new(pivot.X, 0, pivot.Y)).FirstOrDefault() is not { } building
            || _restorationManager.IsWhole(building);
    }
}
