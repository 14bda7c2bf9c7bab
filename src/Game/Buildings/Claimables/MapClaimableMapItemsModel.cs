/*
 * Holds the claim models of one map by building id and turns them into the saved record and back.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>The givers of one map.</summary>
public sealed class MapClaimableMapItemsModel(string mapIndex) : MapItemModels<ClaimableMapItemModel>(mapIndex)
{
    public MapClaimableMapItemsModel(string mapIndex, WispClaimableMapItemsOfMapData saved) : this(mapIndex)
    {
        // A missing id is read as an empty one. If an id comes twice, the later entry wins.
        foreach (var item in saved.ClaimableMapItems) ModelDataById[item.MapItemDefinitionId ?? ""] = new(item);
    }

    public WispClaimableMapItemsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        ClaimableMapItems = [.. ModelDataById.Values.Select(item => item.ConvertToWisp())],
    };
}
