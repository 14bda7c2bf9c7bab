using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>One workshop while the game runs.</summary>
public sealed class ProductionModel
{
    public const int AnySlot = -1;

    public ProductionModel(
        string mapIndex, string mapItemDefinitionId, Vector2I mainPosition, string productionBuildingType, int slotCount, int stage)
    {
        (MapIndex, MapItemDefinitionId, MainPosition) = (mapIndex, mapItemDefinitionId, mainPosition);
        (ProductionBuildingType, Stage) = (productionBuildingType, stage);
        for (var id = 0; id < slotCount; id++) Slots.Add(new(id));
    }

    public ProductionModel(WispProductionData record, string mapIndex)
        : this(mapIndex, record.MapItemDefinitionId ?? "", new(record.X, record.Y), record.ProductionBuildingType ?? "", 0, record.Stage)
    {
        Slots.AddRange(record.Slots.Select(slot => new ProductionSlotModel(slot)));
        foreach (var count in record.ProductionCounts) ProductionAmounts[count.ProductionType] = count.ProducedCount;
        PartialProgressModel = new(record.PartialProgress);
    }

    public string MapIndex { get; }
    public string MapItemDefinitionId { get; }
    public Vector2I MainPosition { get; }

    /// <summary>The subtype of the building.</summary>
    public string ProductionBuildingType { get; }

    /// <summary>By their ids. There are never fewer.</summary>
    public List<ProductionSlotModel> Slots { get; } = [];

    /// <summary>How many of each product were ever begun here, without what was called off.</summary>
    public Dictionary<int, int> ProductionAmounts { get; } = [];

    /// <summary>How often it was improved.</summary>
    public int Stage { get; set; }

    /// <summary>What was handed over for the next improvement.</summary>
    public PartialProgressModel? PartialProgressModel { get; private set; }

    public void IncreaseProductionCount(int product, int amount) =>
        ProductionAmounts[product] = ProductionAmounts.GetValueOrDefault(product) + amount;

    public void SetPartialProgressData(PartialProgressModel partialProgressModel) => PartialProgressModel = partialProgressModel;

    public ProductionSlotModel? FindEmptySlot() => Slots.FindLast(slot => !slot.IsOccupied);

    /// <summary>Of the finished ones the one that was begun first, or the one with this id.</summary>
    public ProductionSlotModel? FindClaimableSlot(int slotId = AnySlot) =>
        SlotsOf(ProductionSlotState.Complete).Find(slot => slotId == AnySlot || slot.Id == slotId);

    /// <summary>In the order in which they were begun.</summary>
    public List<ProductionSlotModel> SlotsOf(ProductionSlotState state) =>
        [.. Slots.Where(slot => slot.State == state).OrderBy(slot => slot.ProducingStartOrder)];

    /// <summary>What is being made now. The others that were begun wait for their turn.</summary>
    /// <param name="extraSlots">How many are made beside the first one.</param>
    public List<ProductionSlotModel> SlotsAtWork(int extraSlots) => [.. SlotsOf(ProductionSlotState.Producing).Take(extraSlots + 1)];

    /// <summary>Nothing lies in this place any more: what was begun later moves up.</summary>
    public void Empty(ProductionSlotModel slot)
    {
        foreach (var later in Slots.Where(later => later.IsOccupied && later.ProducingStartOrder > slot.ProducingStartOrder))
            later.ProducingStartOrder--;
        slot.Reset();
    }

    public WispProductionData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        ProductionBuildingType = ProductionBuildingType,
        Stage = Stage,
        Slots = Slots.ConvertAll(slot => slot.ConvertToWisp()),
        ProductionCounts =
            [.. ProductionAmounts.Select(count => new WispProductionCountData { ProductionType = count.Key, ProducedCount = count.Value })],
        PartialProgress = PartialProgressModel?.ConvertToWisp(),
    };
}
