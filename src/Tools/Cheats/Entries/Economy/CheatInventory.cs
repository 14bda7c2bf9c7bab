using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Tools.Cheats.Entries.Economy;

/// <summary>How much the storage holds.</summary>
public sealed class CheatInventory : BaseCheat
{
    private const string INVENTORY_CAPACITY = "Inventory Capacity";
    private const string INVENTORY_STAGE = "Inventory Stage";

    [Inject] private readonly MainInventoryCapacityController _inventoryCapacityController = null!;
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;

    public override string Icon => "inventory";

    public override void Prepare()
    {
        this.SetIntArgument(INVENTORY_CAPACITY, _inventoryCapacityController.Capacity);
        this.SetIntArgument(INVENTORY_STAGE, _inventoryStageManager.CurrentStage);
        this.SetButtonArgument("Apply Stage", ApplyInventoryStage);
    }

    public override void ApplyCheat()
    {
        if (this.GetIntArgument(INVENTORY_CAPACITY) is { } capacity) _inventoryCapacityController.SetCapacity(capacity);
    }

    private void ApplyInventoryStage()
    {
        // Below the first one nothing fits in
        if (this.GetIntArgument(INVENTORY_STAGE) is { } stage) _inventoryStageManager.SetStage(Math.Max(1, stage));
        Prepare(); // or "Apply" would bring back the capacity of the old stage
        this.RefreshView();
    }
}
