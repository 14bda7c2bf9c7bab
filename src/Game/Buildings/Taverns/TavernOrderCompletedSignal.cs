using BrindleCove.Game.Buildings.Taverns.Popup;

namespace BrindleCove.Game.Buildings.Taverns;

/// <summary>A pot was served.</summary>
/// <param name="CompletedOrderItem">Its card, if the window is open.</param>
public sealed record TavernOrderCompletedSignal(TavernOrderItem? CompletedOrderItem);
