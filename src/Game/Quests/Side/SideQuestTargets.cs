using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Side;

/// <summary>
/// Lets something come back when all that a wish asks for has been cleared away: nobody should be left with one that can't come true.
/// </summary>
public sealed class SideQuestTargets
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly IHintRespawnHandler _hintRespawnHandler = null!;

    public void Ensure(MapSideQuestModel quest)
    {
        if (_mapLoadManager.GetActiveMapIndex() is not { } map) return;
        foreach (var task in quest.TaskModels.Where(task => !task.IsProgressComplete()))
            if (TryEnsure(map, task.TaskInfo)) return;
    }

    /// <summary>
    /// Nothing on the island gives what it asks for, and nothing that does will come back. Whoever came before there were wishes may have
    /// fetched it all. What they are to have, make or sow may come from elsewhere.
    /// </summary>
    public bool IsGoneForGood(string map, TaskInfo task) => task.IsOf(TaskType.CollectResourceItem) && task.Goods() is not 0 and var goods
        && _mapPlacementDataManager.GetMapDataModel(map)?.MapDefinitionsRawData is { } island
        && island.RespawnableMapItemRewardDictsOfRewardType.GetValueOrDefault(ExchangeType.ResourceItem)?.ContainsKey(goods) != true
        && !_resourceItemSearcher.FindAllMapItemsInMap(map, goods).Found;

    /// <summary>False: the task asks for nothing that lies on a map.</summary>
    private bool TryEnsure(string map, TaskInfo task)
    {
        if (task.Goods() is not 0 and var goods)
        {
            if (!_resourceItemSearcher.FindAllMapItemsInMap(map, goods).Found)
                _hintRespawnHandler.RespawnMapItemOfResourceItem(map, goods);
            return true;
        }

        if (!task.NamesKind()) return false;
        var (type, subType) = (task.ItemType(), task.SubType());
        if (type == MapItemType.None || subType == "") return false;
        if (!_mapItemSearcher.FindAllMapItemsInMap(map, type, subType).Found)
            _hintRespawnHandler.RespawnMapItem(map, type, subType, ignoreForbiddenItems: true);
        return true;
    }
}
