namespace BrindleCove.Game.Economy.Storage;

/// <summary>The storage holds more or less than before, by an upgrade or a buff.</summary>
public sealed record InventoryCapacityUpdatedSignal(int OldCapacity, int NewCapacity);

/// <summary>Some of the goods that take room came or went, even if others made up for it.</summary>
public sealed record InventoryFilledCapacityUpdatedSignal(int OldFilledCapacity, int NewFilledCapacity);

/// <summary>The player wanted to collect something, and there was no room.</summary>
public sealed record InventoryCapacitySurpassForbiddenSignal;
