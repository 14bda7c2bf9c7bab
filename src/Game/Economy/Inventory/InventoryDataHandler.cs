/*
 * Picks the save record's dictionary for a type; for other types InventoryManager's GetValue and
 * SetValue turn the null into an exception, while GetInventoryOfType passes it on.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Inventory;

public sealed class InventoryDataHandler : IInventoryDataMapper
{
    public Dictionary<string, int>? GetInventory(WispInventoryData record, int type) => type switch
    {
        ExchangeType.Score => record.Score,
        ExchangeType.ResourceItem => record.ResourceItem,
        ExchangeType.PowerUp => record.PowerUp,
        ExchangeType.DecorationItem => record.DecorationItem,
        ExchangeType.Avatar => record.Avatars,
        _ => null,
    };
}
