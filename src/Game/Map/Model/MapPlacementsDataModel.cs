/*
 * Keeps the items placed on one map and turns them into a save record and back. One constructor
 * starts from the map's index alone, the other rebuilds the items from saved placements; both go
 * through Add, which lets one item stand per position. ToWispData writes the fields that the
 * second constructor reads, so ids, rectangles and subtypes survive the round trip.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>What the player has put on one map. The home island begins with four beds.</summary>
public sealed class MapPlacementsDataModel
{
    public static readonly Vector2I FARM_1_POSITION = new(10, 81);
    public static readonly Vector2I FARM_2_POSITION = new(10, 79);
    public static readonly Vector2I FARM_3_POSITION = new(12, 81);
    public static readonly Vector2I FARM_4_POSITION = new(12, 79);

    public MapPlacementsDataModel(string mapIndex)
    {
        MapIndex = mapIndex;
        if (!MapTypeHelper.IsBaseMap(mapIndex)) return;
        // The place in this array becomes the number in the bed's id: (10, 81) gets 0 and (12, 79)
        // gets 3. Another order would tie the ids to other cells.
        Vector2I[] beds = [FARM_1_POSITION, FARM_2_POSITION, FARM_3_POSITION, FARM_4_POSITION];
        for (var i = 0; i < beds.Length; i++) Add(StartBed(i, beds[i]));
    }

    /// <summary>
    /// Adds no starting beds, so a home island saved without placements stays empty.
    /// </summary>
    public MapPlacementsDataModel(string mapIndex, WispMapPlacementsData saved)
    {
        MapIndex = mapIndex;
        foreach (var placement in saved.Placements)
        {
            // A kind that this version doesn't know keeps its place as "None", also in the save.
            Enum.TryParse<MapItemType>(placement.MapItemType, out var type);
            Add(new(MapIndex, type, placement.MapItemSubType ?? "", new(placement.X, placement.Y, placement.Width, placement.Height))
            {
                Id = placement.MapItemDefinitionId ?? "",
            });
        }
    }

    public string MapIndex { get; }
    /// <summary>
    /// The key is the position of the item's rectangle alone: a bed of 2 by 2 at (10, 79) has one
    /// entry, and (11, 80) finds nothing.
    /// </summary>
    public Dictionary<Vector2I, MapItemDefinition> PlacementModelsByMainPosition { get; } = [];
    public bool IsEmpty => PlacementModelsByMainPosition.Count == 0;

    public WispMapPlacementsData ToWispData() => new()
    {
        MapIndex = MapIndex,
        Placements = [.. PlacementModelsByMainPosition.Values.Select(item => new WispMapPlacementData
        {
            MapItemDefinitionId = item.Id,
            X = item.Rect.X,
            Y = item.Rect.Y,
            Width = item.Rect.Width,
            Height = item.Rect.Height,
            MapItemType = item.ItemType.ToString(),
            MapItemSubType = item.ItemSubType,
        })],
    };

    /// <summary>A damaged save may hold two things on one place. The first one stays.</summary>
    private void Add(MapItemDefinition item)
    {
        // TryAdd leaves the earlier entry untouched. The later item is only logged, so the next
        // ToWispData no longer contains it.
        if (PlacementModelsByMainPosition.TryAdd(item.Rect.Position, item)) return;
        LogManager.sendLogErrorEvent(
            "Two placements on one cell", LogPriority.HIGH, nameof(MapPlacementsDataModel), nameof(Add),
            new Dictionary<string, object?> { ["Item"] = item.Id, ["MapIndex"] = MapIndex });
    }

    /// <summary>
    /// At 2 by 2 cells each, the four beds fill x 10 to 13 and y 79 to 82 without overlapping.
    /// </summary>
    private static MapItemDefinition StartBed(int number, Vector2I cell) =>
        new(MapTypeHelper.BaseMapIndex, MapItemType.FarmBuilding, BuildingTypeConstants.FARMBED, new(cell.X, cell.Y, 2, 2))
        {
            Id = MapPlacementConstants.IdOf(MapTypeHelper.BaseMapIndex, MapItemType.FarmBuilding, BuildingTypeConstants.FARMBED, number),
        };
}

public static class MapPlacementConstants
{
    /// <summary>
    /// Saved ids are read back as they stand, so a changed prefix would reach only beds created
    /// afterwards.
    /// </summary>
    public const string MAP_ITEM_ID_PREFIX = "PlayerPlacedMapItem";

    /// <summary>Saves know the bed and its plants by it.</summary>
    public static string IdOf(string mapIndex, MapItemType type, string bedType, int number) =>
        string.Create(CultureInfo.InvariantCulture, $"{MAP_ITEM_ID_PREFIX}-{mapIndex}-{type}-{bedType}-{number}");
}
