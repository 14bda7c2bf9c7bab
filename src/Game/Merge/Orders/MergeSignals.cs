using BrindleCove.Game.Live.Cascades;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>The open orders are those of the save.</summary>
public sealed record MergeOrderLoadedSignal;

/// <summary>Orders have opened, or one is put on its line.</summary>
public sealed record MergeOrderGeneratedSignal;

/// <summary>The board or the orders have changed.</summary>
/// <param name="RequiredItems">Every thing that an open order asks for.</param>
public sealed record MergeRefreshOrdersSignal(IReadOnlyList<int> RequiredItems);

/// <summary>Nothing is chosen any more: it may be gone, or Odda has something to say in its place.</summary>
public sealed record MergeInfoAreaClearSignal;

/// <summary>Stages are complete, and the player has seen their gifts.</summary>
public sealed record MergeCascadeRefreshSignal(CascadeMultipleProgressEndedSignal Signal);
