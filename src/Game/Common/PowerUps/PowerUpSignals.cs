namespace BrindleCove.Game.Common.PowerUps;

/// <summary>The player looks for a place for their dynamite.</summary>
public sealed record PowerUpPopupShownSignal;

/// <summary>They light it where something will go.</summary>
public sealed record PowerUpConfirmedSignal;

/// <summary>The fuse has burnt down.</summary>
public sealed record PowerUpUseRemoveItemsSignal(bool SpendFromInventory);

/// <summary>The smoke has gone.</summary>
public sealed record PowerUpUseCompleteSignal;
public sealed record PowerUpPopupClosedSignal;
public sealed record PowerUpShopPopupClosedSignal;
