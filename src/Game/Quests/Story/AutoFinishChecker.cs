using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Story;

/// <summary>Whether a quest that the player has passed may end by itself.</summary>
/// <param name="searcher">Finds the buildings.</param>
/// <param name="restorationManager">Knows which of them stand.</param>
/// <param name="maps">For the middle of the home island.</param>
/// <param name="taskTypesToCheckForRestoration">Tasks that nobody can do at a ruin.</param>
public sealed class AutoFinishChecker(
    MapItemSearcher searcher, IRestorationManager restorationManager, IMapPlacementDataManager maps,
    IReadOnlySet<string> taskTypesToCheckForRestoration)
{
    public bool IsQuestAutoFinishable(StoryQuestInfo quest) =>
        !MapTypeHelper.IsTutorialMap(quest.MapIndex)
            && (!MapTypeHelper.IsBaseMap(quest.MapIndex) || quest.Tasks.TrueForAll(DoesBuildingStand));

    private bool DoesBuildingStand(TaskInfo task)
    {
        var needsBuilding = task.IsOf(TaskType.RestoreMapItem) || taskTypesToCheckForRestoration.Contains(task.Type);
        if (!needsBuilding || !task.TaskParameters.HasParam(TaskParameterConstants.MAP_ITEM_TYPE)) return true;
        var pivot = maps.GetMapDataModel(MapTypeHelper.BaseMapIndex)?.MapDefinitionsRawData.GridPivot ?? default;
        var found = searcher.FindAllMapItemsInMap(MapTypeHelper.BaseMapIndex, task.ItemType(), task.SubType());
        return found.GetGuidableDefinitions(new(pivot.X, 0, pivot.Y)).FirstOrDefault() is not { } building
            || restorationManager.IsWhole(building);
    }
}
