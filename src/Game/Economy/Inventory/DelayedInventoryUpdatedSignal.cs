/*
 * Gathers single inventory changes into one entry per type and sub-type, so that listeners get a
 * summary instead of a burst. SetOrAdd merges each incoming signal into the list, and Fire sends
 * this same object over the bus and then empties it. Listeners therefore have to query it during
 * delivery and copy what they want to keep.
 */
using BrindleCove.Framework.Core.Signals;

namespace BrindleCove.Game.Economy.Inventory;

/// <summary>
/// What changed in the inventory lately, one entry per item with its amounts before and after. Ask it while it is
/// delivered; afterwards it is empty.
/// </summary>
public sealed class DelayedInventoryUpdatedSignal : DelayedSignalBase<InventoryUpdatedSignal>
{
    private static readonly PerGame<DelayedInventoryUpdatedSignal> _instance = new(() => new());

    private readonly List<InventoryUpdatedSignal> _inventoryUpdatedSignals = [];

    private DelayedInventoryUpdatedSignal() { }

    protected override float DelaySeconds => 1.8f;

    public static DelayedInventoryUpdatedSignal GetInstance() => _instance.Value;

    public bool HasType(int type) => _inventoryUpdatedSignals.Exists(signal => signal.Type == type);

    /// <summary>Of any type.</summary>
    public bool HasSubType(int subType) => _inventoryUpdatedSignals.Exists(signal => signal.SubType == subType);

    public bool HasItem(int type, int subType) => IndexOf(type, subType) >= 0;

    /// <summary>All zero if the item hasn't changed.</summary>
    public InventoryUpdatedSignal GetSignal(int type, int subType) =>
        IndexOf(type, subType) is >= 0 and var index ? _inventoryUpdatedSignals[index] : default;

    /// <inheritdoc cref="GetSignal"/>
    public int GetOldValue(int type, int subType) => GetSignal(type, subType).Old;

    /// <inheritdoc cref="GetSignal"/>
    public int GetCurrentValue(int type, int subType) => GetSignal(type, subType).Current;

    public override void SetOrAdd(InventoryUpdatedSignal signal)
    {
        var index = IndexOf(signal.Type, signal.SubType);
        if (index < 0)
        {
            _inventoryUpdatedSignals.Add(signal);
            return;
        }
        var existing = _inventoryUpdatedSignals[index];
        // Adds the new difference and keeps the first Old: 10 to 7, then 7 to 9, gives Old 10 and
        // Current 7 + 9 - 7 = 9. An item that returns to its old amount keeps its entry, so
        // HasItem stays true.
        _inventoryUpdatedSignals[index] = existing with { Current = existing.Current + signal.Current - signal.Old };
    }

    public override void Fire(SignalBus signalBus)
    {
        try
        {
            signalBus.Fire(this);
        }
        finally
        {
            // Cleared even if a listener throws; otherwise these changes would be reported again
            // with the next batch.
            _inventoryUpdatedSignals.Clear();
        }
    }

    private int IndexOf(int type, int subType) =>
        _inventoryUpdatedSignals.FindIndex(signal => signal.Type == type && signal.SubType == subType);
}
