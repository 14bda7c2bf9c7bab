namespace BrindleCove.Game.Merge.Orders;

/// <summary>The open orders are known: those of the save, or the first of the week.</summary>
public sealed record MergeOrderLoadedSignal;

/// <summary>Orders have opened, or one is put on its line.</summary>
public sealed record MergeOrderGeneratedSignal;

/// <summary>The board or the orders have changed.</summary>
/// <param name="RequiredItems">Every thing that an open order asks for.</param>
public sealed record MergeRefreshOrdersSignal(IReadOnlyList<int> RequiredItems);

/// <summary>
/// The info area shows Odda again: what it told of may be gone, or she has something to say. The board keeps its mark.
/// </summary>
public sealed record MergeInfoAreaClearSignal;

/// <summary>The gifts of all complete stages have been taken, and no window is open: crates may open.</summary>
public sealed record MergeCascadeRefreshSignal;
