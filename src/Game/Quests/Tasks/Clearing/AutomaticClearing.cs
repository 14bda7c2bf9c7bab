using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Tasks.Clearing;

/// <summary>Takes map items away as if the player had cleared them, for tasks that end by themselves.</summary>
public sealed class AutomaticClearing
{
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly OwedRewards _owedRewards = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public IEnumerable<IService> Needs =>
    [
        _expeditionManager, _mapPlacementDataManager, _essentialMapItemsManager, _mapClearDataManager, _mapItemInfoManager,
        _exchangeManagerWrapper,
    ];

    /// <summary>Its rewards are paid once at most.</summary>
    public void Clear(string mapIndex, MapItemDefinition item)
    {
        App.Log(LogKind.Info, "Clearing " + item.Id);
        TakeAway(item, pays: _expeditionManager.IsPaidWithoutPlaying(mapIndex));
    }

    /// <summary>For what stands in the way: nobody asked for it, so only what can't be done without pays.</summary>
    public void ClearObstacle(MapItemDefinition item) => TakeAway(item, pays: item.IsEssential);

    private void TakeAway(MapItemDefinition item, bool pays)
    {
        if (pays && !_mapClearDataManager.IsPositionCleared(item.MapIndex, item.Rect.Position)) GiveRewards(item);
        _essentialMapItemsManager.MakeNoLongerEssential(item);

        // What was cleared long ago may have made room for a bed, which stays.
        if (_mapPlacementDataManager.GetMapDataModel(item.MapIndex) is { } map && map.MapItemDefinitionsByDefinitionId.ContainsKey(item.Id!))
            map.RemoveItem(item);
        _mapClearDataManager.ClearItem(item);
    }

    private void GiveRewards(MapItemDefinition item)
    {
        if (_mapItemInfoManager.GetInfo(item) is not { } info
            || _owedRewards.Of(item, info) is not { Count: > 0 } rewards) return;
        _exchangeManagerWrapper.ProcessAtomic(rewards, LogConstants.EARNED_RESOURCES_FROM_MAPITEM, (int)info.Type);
    }
}
