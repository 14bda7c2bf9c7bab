using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>Part of the save.</summary>
public enum ProductionSlotState
{
    Empty = 0,

    /// <summary>Being made, or waiting for its turn.</summary>
    Producing = 10,

    /// <summary>Waits to be fetched.</summary>
    Complete = 20,
}

/// <summary>One place in a workshop: for a recipe, and then for what came of it.</summary>
public sealed class ProductionSlotModel(int id)
{
    private const int OutOfOrder = -1;

    public ProductionSlotModel(WispProductionSlotData record) : this(record.SlotId)
    {
        ProducingStartOrder = record.ProducingStartOrder;
        ResourceItemType = record.ResourceItemType;
        ProductAmount = record.ProductionAmount;
        State = (ProductionSlotState)record.State;
        IsProductionMultiplierActivated = record.IsProductionMultiplierActivated != 0;
    }

    /// <summary>Its number in the building; never changes.</summary>
    public int Id { get; } = id;

    /// <summary>Those that were begun earlier have smaller numbers; -1 while it is empty.</summary>
    public int ProducingStartOrder { get; set; } = OutOfOrder;
    public int ResourceItemType { get; private set; }
    public int ProductAmount { get; private set; }
    public ProductionSlotState State { get; set; }

    /// <summary>A recipe for several at once.</summary>
    public bool IsProductionMultiplierActivated { get; private set; }

    public bool IsOccupied => State != ProductionSlotState.Empty;

    public void Begin(int resourceItemType, int amount, int order, bool isMultiplied)
    {
        (ResourceItemType, ProductAmount, ProducingStartOrder) = (resourceItemType, amount, order);
        (IsProductionMultiplierActivated, State) = (isMultiplied, ProductionSlotState.Producing);
    }

    public void Reset()
    {
        (ResourceItemType, ProductAmount, ProducingStartOrder) = (0, 0, OutOfOrder);
        (IsProductionMultiplierActivated, State) = (false, ProductionSlotState.Empty);
    }

    /// <summary>As it is now, for those who hear of it later. How it was made no longer counts.</summary>
    public ProductionSlotModel Clone() => new(ConvertToWisp()) { IsProductionMultiplierActivated = false };

    public WispProductionSlotData ConvertToWisp() => new()
    {
        SlotId = Id,
        ProducingStartOrder = ProducingStartOrder,
        ResourceItemType = ResourceItemType,
        ProductionAmount = ProductAmount,
        State = (int)State,
        IsProductionMultiplierActivated = IsProductionMultiplierActivated ? 1 : 0,
    };
}
