namespace BrindleCove.Game.Buildings.Taverns.Popup;

public sealed record TavernPopupShownSignal;
public sealed record TavernPopupClosedSignal;

/// <summary>The player sees that the tavern is closed.</summary>
public sealed record TavernClosedStateActivatedSignal;

/// <summary>A card was chosen, by a touch or by itself, also if it was chosen before.</summary>
public sealed record TavernOrderItemSelectedSignal(TavernOrderItem TavernOrderItem);

/// <summary>Another order is shown, or none.</summary>
public sealed record TavernSelectedOrderItemChangedSignal;
