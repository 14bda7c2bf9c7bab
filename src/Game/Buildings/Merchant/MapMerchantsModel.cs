/*
 * Holds one map's markets by item id and converts them to and from their saved records.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>The markets of one map.</summary>
public sealed class MapMerchantsModel(string mapIndex) : MapItemModels<MerchantModel>(mapIndex)
{
    public MapMerchantsModel(string mapIndex, WispMerchantsOfMapData saved) : this(mapIndex)
    {
        // A missing id is stored under the empty key; of records sharing an id, the last one wins.
        foreach (var merchant in saved.Merchants) ModelDataById[merchant.MapItemDefinitionId ?? ""] = new(merchant);
    }

    public WispMerchantsOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Merchants = [.. ModelDataById.Values.Select(merchant => merchant.ConvertToWisp())],
    };
}
