namespace BrindleCove.Game.Buildings.Farming.Popup;

public sealed record FarmPopupShownSignal;

public sealed record FarmPopupClosedSignal;

/// <summary>Seeds are on their way to the beds.</summary>
public sealed record FarmRecipeDragStartedSignal;

public sealed record FarmRecipeDragEndedSignal;

/// <summary>The basket is on its way to the beds.</summary>
public sealed record FarmCollectDragStartedSignal;

public sealed record FarmCollectDragEndedSignal;
