using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>A place for one animal.</summary>
public sealed class AnimalSlotModel(int id)
{
    public AnimalSlotModel(WispAnimalSlotData record) : this(record.SlotId) =>
        (AnimalType, CompletedAmount, State) = (record.AnimalType, record.CompletedAmount, (AnimalState)record.State);

    /// <summary>Its place in the building, from 0 on.</summary>
    public int Id => id;

    /// <summary>None: nobody lives there.</summary>
    public string? AnimalType { get; set; }

    /// <summary>What this animal has given so far.</summary>
    public int CompletedAmount { get; set; }
    public AnimalState State { get; set; }

    public void Clear() => (AnimalType, CompletedAmount, State) = (null, 0, AnimalState.Empty);

    public WispAnimalSlotData ConvertToWisp() =>
        new() { SlotId = Id, AnimalType = AnimalType, CompletedAmount = CompletedAmount, State = (int)State };
}
