namespace BrindleCove.Game.Economy.Inventory;

/// <summary>The player holds another amount of something.</summary>
public readonly record struct InventoryUpdatedSignal(int Type, int SubType, int Old, int Current);
