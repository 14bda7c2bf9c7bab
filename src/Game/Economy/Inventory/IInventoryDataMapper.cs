using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Inventory;

/// <summary>Finds the counts of a type in the save.</summary>
public interface IInventoryDataMapper
{
    /// <summary>None for types that aren't counted.</summary>
    Dictionary<string, int>? GetInventory(WispInventoryData record, int type);
}
