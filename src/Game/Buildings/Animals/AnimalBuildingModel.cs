/*
 * Keeps the animals of one building in memory and turns them into the saved record and back. A new
 * building takes its identity from the map definition and starts with empty slots; a saved one is
 * rebuilt from its record, slot by slot. ConvertToWisp writes the same fields that the second
 * constructor reads, so the two must change together.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>One building for animals while the game runs.</summary>
public sealed class AnimalBuildingModel
{
    public AnimalBuildingModel(MapItemDefinition building, int slotCount)
    {
        (MapItemDefinitionId, MainPosition, AnimalBuildingType) = (building.Id!, building.Rect.Position, building.ItemSubType);
        MakeRoomFor(slotCount);
    }

    public AnimalBuildingModel(WispAnimalBuildingData record)
    {
        (MapItemDefinitionId, AnimalBuildingType) = (record.MapItemDefinitionId ?? "", record.AnimalBuildingType ?? "");
        MainPosition = new(record.X, record.Y);
        Slots = [.. record.Slots.Select(slot => new AnimalSlotModel(slot))];
    }

    public string MapItemDefinitionId { get; }
    public Vector2I MainPosition { get; }
    public string AnimalBuildingType { get; }
    public List<AnimalSlotModel> Slots { get; } = [];

    /// <summary>
    /// Grows the list and leaves it alone if it is long enough. The count before adding becomes the
    /// id: with 2 slots and room for 4, the new ids are 2 and 3.
    /// </summary>
    public void MakeRoomFor(int animals)
    {
        while (Slots.Count < animals) Slots.Add(new(Slots.Count));
    }

    public WispAnimalBuildingData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        AnimalBuildingType = AnimalBuildingType,
        Slots = [.. Slots.Select(slot => slot.ConvertToWisp())],
    };
}
