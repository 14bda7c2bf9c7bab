using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Finds what on the islands gives a thing. What could be reached only with the wanted thing itself doesn't count as reachable.
/// </summary>
public abstract class RewardSearcher
{
    [Inject] protected readonly MapItemInfoManager MapItemInfoManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly MainResourceIgnoredAccessibleNavGroupCalculator _calculator = null!;

    /// <summary>Where the player gets without what is looked for now.</summary>
    private readonly CellSet _resourceIgnoredAccessiblePositions = new(default);

    /// <summary>Nothing is found on an island that isn't open.</summary>
    public MapItemSearchResult FindAllMapItemsInMap(string mapIndex, int subType)
    {
        var result = new MapItemSearchResult(mapIndex);
        if (!_expeditionManager.GetExpeditionState(mapIndex).IsOpen()
            || _mapPlacementDataManager.GetMapDataModel(mapIndex) is not { } map) return result;
        _resourceIgnoredAccessiblePositions.Clear(map.MapDefinitionsRawData.MapRect);
        _calculator.SetIgnoredResourceItem(subType);
        _calculator.Calculate(_resourceIgnoredAccessiblePositions, map, new(), new());
        foreach (var item in Candidates(map, subType))
        {
            if (IsBed(item, subType)) (item.ItemType == MapItemType.FarmBuilding ? result.FarmModels : result.TreeFarmModels).Add(item);
            else if (Gives(item, subType) && !Choose(item, subType, result)) CheckVisibilityAndAppendResult(map, item, result);
        }

        if (result.Found) return result;
        foreach (var place in map.MultipleStateMapItemDefinitionsByMainPosition.Values)
            if (IsWithin(place, subType)) CheckVisibilityAndAppendResult(map, place, result);
        return result;
    }

    /// <summary>On the active map, or else on the first other one where it can be reached; failing that, wherever it is.</summary>
    public virtual MapItemSearchResult FindMapItem(int subType)
    {
        var active = _mapLoadManager.GetActiveMapIndex() ?? "";
        var here = FindAllMapItemsInMap(active, subType);
        if (here.OpenItems.Any()) return here;
        var loaded = _mapPlacementDataManager.GetLoadedMaps().ToHashSet();
        var elsewhere = new List<MapItemSearchResult>();
        foreach (var map in _mapInfoManager.GetAllMapInfos().OrderBy(info => MapTypeHelper.IsEventMap(info.TemplateName))
            .ThenBy(info => info.Order).Select(info => info.TemplateName))
        {
            if (MapTypeHelper.IsTutorialMap(map) || map == active || !loaded.Contains(map)) continue;
            if (!_expeditionManager.GetExpeditionState(map).IsStillToPlay()) continue;
            elsewhere.Add(FindAllMapItemsInMap(map, subType));
            if (elsewhere[^1].OpenItems.Any()) return elsewhere[^1];
        }

        return here.Found ? here : elsewhere.Find(result => result.Found) ?? here;
    }

    protected abstract int ExchangeKind { get; }
    protected abstract bool Gives(MapItemDefinition item, int subType);
    protected virtual bool IsBed(MapItemDefinition item, int subType) => false;

    /// <summary>It comes later on a place where one thing follows the other.</summary>
    protected virtual bool IsWithin(MapItemDefinition place, int subType) => false;

    /// <summary>Something in the item is meant, not the item as a whole.</summary>
    protected virtual bool Choose(MapItemDefinition item, int subType, MapItemSearchResult result) => false;

    protected bool IsClearedFor(MapItemDefinition item, int subType) => MapItemInfoManager.GetInfo(item) is { } info
        && _levelManager.GetLevel() >= info.LevelRequirement && info.HasRewardInBaseRewards(ExchangeKind, subType);

    /// <summary>
    /// What can be cleared for it goes before all buildings: while any of that is left on the island, they aren't looked at.
    /// </summary>
    private List<MapItemDefinition> Candidates(UnifiedMapDataModel map, int subType)
    {
        var known = map.MapDefinitionsRawData.AllMapItemRewardDictsOfRewardType.GetValueOrDefault(ExchangeKind)?.GetValueOrDefault(subType)
            ?.Where(item => map.MapItemDefinitionsByDefinitionId.ContainsKey(item.Id!)).ToList();
        return known is { Count: > 0 } ? known : [.. map.MapItemDefinitionsByMainPosition.Values];
    }

    private void CheckVisibilityAndAppendResult(UnifiedMapDataModel map, MapItemDefinition item, MapItemSearchResult result)
    {
        if (_metaManager.HasMetaType(item, MetaType.NotInteractable)) return;
        var isInReach = _resourceIgnoredAccessiblePositions.Reaches(item.Rect);
        if (isInReach && _metaManager.IsHeldByQuests(item)) result.QuestBoundedItems.Add(item);
        else if (!_metaManager.IsMapItemQuestHideSatisfied(item)) result.Add(item, map, _navigationManager, isInReach);
    }
}
