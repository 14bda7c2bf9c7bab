/*
 * Holds the state of furnaces while a map runs and turns it into save records and back. A
 * `FurnaceModel` is built from plain values for a new furnace or from a `WispFurnaceData` when
 * loading. `MapFurnacesModel` does the same for a map, keeping its furnaces by map item definition
 * id and handing each conversion to the furnace itself.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>One furnace while the game runs.</summary>
public sealed class FurnaceModel(string mapItemDefinitionId, Vector2I mainPosition, string furnaceBuildingType, string prizeType)
{
    /// <summary>
    /// Missing texts become empty strings. The record keeps the flag as a number, and only 1 counts
    /// as true: 0 or 2 both load as false.
    /// </summary>
    public FurnaceModel(WispFurnaceData record)
        : this(record.MapItemDefinitionId ?? "", new(record.X, record.Y), record.FurnaceBuildingType ?? "", record.PrizeType ?? "") =>
        (Progress, ProductCounter, IsRestFree) = (record.Progress, record.ProductCounter, record.IsRestFree == 1);

    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public Vector2I MainPosition { get; } = mainPosition;
    public string FurnaceBuildingType { get; } = furnaceBuildingType;

    /// <summary>What it is working on.</summary>
    public string PrizeType { get; set; } = prizeType;
    public int Progress { get; set; }

    /// <summary>How many prizes it has given.</summary>
    public int ProductCounter { get; set; }

    /// <summary>Waking it from its present rest costs nothing: a lesson has promised that.</summary>
    public bool IsRestFree { get; init; }

    /// <summary>
    /// Must mirror the constructor that takes a record: a value left out of either one is lost
    /// between saving and loading.
    /// </summary>
    public WispFurnaceData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        FurnaceBuildingType = FurnaceBuildingType,
        PrizeType = PrizeType,
        Progress = Progress,
        ProductCounter = ProductCounter,
        IsRestFree = IsRestFree ? 1 : 0,
    };
}

/// <summary>The furnaces of one map.</summary>
public sealed class MapFurnacesModel(string mapIndex) : MapItemModels<FurnaceModel>(mapIndex)
{
    public MapFurnacesModel(string mapIndex, WispFurnacesOfMapData record) : this(mapIndex)
    {
        // Assigning through the indexer lets a later record with the same id replace the earlier
        // one instead of throwing; records without an id share the empty key.
        foreach (var saved in record.Furnaces) ModelDataById[saved.MapItemDefinitionId ?? ""] = new(saved);
    }

    public WispFurnacesOfMapData ConvertToWisp() => new()
    {
        MapIndex = MapIndex,
        Furnaces = [.. ModelDataById.Values.Select(furnace => furnace.ConvertToWisp())],
    };
}
