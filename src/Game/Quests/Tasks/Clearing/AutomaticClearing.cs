using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Items.Definitions;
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
    [Inject] private readonly OwedRewards _owedRewards = null!;

    public IEnumerable<IService> Needs =>
        [_expeditionManager, _mapPlacementDataManager, _essentialMapItemsManager, _mapClearDataManager, .. _owedRewards.Needs];

    /// <summary>Its rewards are paid once at most.</summary>
    public void Clear(string mapIndex, MapItemDefinition item)
    {
        App.Log(LogKind.Info, "Clearing " + item.Id);
        if (_expeditionManager.IsPaidWithoutPlaying(mapIndex)) _owedRewards.Give(item);
        TakeAway(item);
    }

    /// <summary>The same without any rewards.</summary>
    public void TakeAway(MapItemDefinition item)
    {
        _essentialMapItemsManager.MakeNoLongerEssential(item);

        // What was cleared long ago may have made room for a bed, which stays.
        if (_mapPlacementDataManager.GetMapDataModel(item.MapIndex) is { } map
            && map.MapItemDefinitionsByDefinitionId.ContainsKey(item.Id!))
            map.RemoveItem(item);
        _mapClearDataManager.ClearItem(item);
    }
}
