using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Map.SubItems;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds map items of a kind that the player can do something about, here or on another island.</summary>
public sealed class MapItemSearcher
{
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ISubItemResolverGenerator _subItemResolverGenerator = null!;

    public bool IsReady() => Array.TrueForAll<IService>(
        [
            _mapPlacementDataManager, _expeditionManager, _mapLoadManager, _restorationManager, _buildingInfoManager, _navigationManager,
            _metaManager, _mapInfoManager, _mapItemInfoManager, _levelManager,
        ], service => service.IsReady());

    /// <param name="mapIndex">Nothing is found on a map that isn't open.</param>
    /// <param name="type">The kind.</param>
    /// <param name="subType">None: any.</param>
    /// <param name="filter">What else must hold. Where it is only still to come, nobody asks for that.</param>
    public MapItemSearchResult FindAllMapItemsInMap(
        string mapIndex, MapItemType type, string? subType = null, Func<MapItemDefinition, bool>? filter = null)
    {
        var result = new MapItemSearchResult(mapIndex);
        if (OpenMap(mapIndex) is not { } map) return result;
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values)
            if (IsOfKind(item, type, subType) && (filter?.Invoke(item) ?? true)) CheckMapItemDefinition(map, item, result);
        if (result.Found) return result;

        foreach (var item in map.MultipleStateMapItemDefinitionsByMainPosition.Values)
            if (IsOfKind(item, type, subType) || HasWithin(item, type, subType)) CheckMapItemDefinition(map, item, result);
        return result;
    }

    public MapItemSearchResult FindAllMapItemsInMap(string mapIndex, IReadOnlyList<MapItemTypeTuple> kinds)
    {
        var result = new MapItemSearchResult(mapIndex);
        if (OpenMap(mapIndex) is not { } map) return result;
        foreach (var item in map.MapItemDefinitionsByMainPosition.Values)
            if (kinds.Contains(item.GetTypeTuple())) CheckMapItemDefinition(map, item, result);
        return result;
    }

    /// <summary>For decorations. All of them are at home.</summary>
    public MapItemSearchResult FindStands(Func<MapItemDefinition, bool> filter) =>
        FindAllMapItemsInMap(MapTypeHelper.BaseMapIndex, MapItemType.DecorationSlot, filter: filter);

    /// <summary>The stand of that name or, if nothing can be put there now, the nearest free one: any will do.</summary>
    public MapItemSearchResult FindStand(string definitionId, Func<MapItemDefinition, bool> isFree)
    {
        var wanted = FindStands(stand => stand.Id == definitionId);
        return wanted.OpenItems.FirstOrDefault() is { } taken && !isFree(taken)
            && FindStands(isFree).DirectlyInteractableItems.MinBy(stand => DistanceBetween(stand, taken)) is { } free
                ? FindStands(stand => stand == free)
                : wanted;
    }

    /// <summary>A building in which nothing is left to be done, for whoever only has to touch it.</summary>
    public MapItemDefinition? FindMended(string mapIndex, MapItemType type, string subType) =>
        OpenMap(mapIndex)?.MapItemDefinitionsByMainPosition.Values.FirstOrDefault(item => IsOfKind(item, type, subType)
            && _buildingInfoManager.IsOnlyRestorableBuilding(item.ItemSubType) && _restorationManager.IsRestorationFinished(item));

    public MapItemSearchResult FindMapItem(string mapIndex, string definitionId)
    {
        var result = new MapItemSearchResult(mapIndex);
        if (OpenMap(mapIndex) is { } map && map.MapItemDefinitionsByDefinitionId.TryGetValue(definitionId, out var item))
            CheckMapItemDefinition(map, item, result);
        return result;
    }

    /// <summary>On the active map, or else on the first other one that has any to which the player can get; failing that, on any.</summary>
    public MapItemSearchResult FindMapItem(MapItemType type, string? subType, Func<MapItemDefinition, bool>? filter = null) =>
        FindOnAnyMap(ActiveMapIndex, mapIndex => FindAllMapItemsInMap(mapIndex, type, subType, filter));

    /// <param name="kinds">Any of them will do.</param>
    /// <param name="mapIndex">Where to look first, then anywhere but on the active map. None: the active map comes first.</param>
    public MapItemSearchResult FindMapItem(IReadOnlyList<MapItemTypeTuple> kinds, string? mapIndex) =>
        FindOnAnyMap(mapIndex ?? ActiveMapIndex, map => FindAllMapItemsInMap(map, kinds));

    private string ActiveMapIndex => _mapLoadManager.GetActiveMapIndex() ?? "";

    private MapItemSearchResult FindOnAnyMap(string firstMap, Func<string, MapItemSearchResult> find)
    {
        var best = find(firstMap);
        foreach (var mapIndex in _mapPlacementDataManager.GetLoadedMaps())
        {
            if (best.OpenItems.Any()) break;
            if (MapTypeHelper.IsTutorialMap(mapIndex) || mapIndex == ActiveMapIndex || !IsOpen(mapIndex)) continue;
            var result = find(mapIndex);
            if (!best.Found || result.OpenItems.Any()) best = result;
        }
        return best;
    }

    private static float DistanceBetween(MapItemDefinition one, MapItemDefinition other) =>
        Vector3.Distance(one.GetRectCenterWorldPosition(), other.GetRectCenterWorldPosition());

    private UnifiedMapDataModel? OpenMap(string mapIndex) => IsOpen(mapIndex) ? _mapPlacementDataManager.GetMapDataModel(mapIndex) : null;

    private bool IsOpen(string mapIndex) => _expeditionManager.GetExpeditionState(mapIndex).IsOpen();

    private static bool IsOfKind(MapItemDefinition item, MapItemType type, string? subType) =>
        item.ItemType == type && (subType == null || item.ItemSubType == subType);

    /// <summary>It is still to come in an item that becomes one thing after the other.</summary>
    private bool HasWithin(MapItemDefinition item, MapItemType type, string? subType) => _subItemResolverGenerator
        .GetUnclearedSubItemsResolver(within => within.Type == type && (subType == null || within.Subtype == subType))
            .Resolve(item).Count > 0;

    /// <summary>Adds it to the result, unless it is of no use.</summary>
    private void CheckMapItemDefinition(UnifiedMapDataModel map, MapItemDefinition item, MapItemSearchResult result)
    {
        if (_metaManager.HasMetaType(item, MetaType.NotInteractable)) return;
        if (_metaManager.IsHeldByQuests(item)) result.QuestBoundedItems.Add(item);
        else if (IsOfUse(item)) result.Add(item, map, _navigationManager);
    }

    private bool IsOfUse(MapItemDefinition item) =>
        !_metaManager.IsMapItemQuestHideSatisfied(item)
        && (_mapItemInfoManager.GetInfo(item) is not { } info || _levelManager.GetLevel() >= info.LevelRequirement)
        && (BuildingTypeConstants.IsVisitedWhenMended(item.ItemSubType)
            || !_buildingInfoManager.IsOnlyRestorableBuilding(item.ItemSubType) || !_restorationManager.IsRestorationFinished(item));
}
