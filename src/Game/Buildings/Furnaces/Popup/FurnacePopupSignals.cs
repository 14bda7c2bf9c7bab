namespace BrindleCove.Game.Buildings.Furnaces.Popup;

// All but the last are for lessons that follow each step of the player. The present one looks at the window itself.

public sealed record FurnacePopupShownSignal;
public sealed record FurnacePopupClosedSignal;

/// <summary>The player sees their prize.</summary>
public sealed record FurnaceRewardStateShownSignal;

/// <summary>The player has taken the prize.</summary>
public sealed record FurnaceRewardStateHideSignal;

/// <summary>The player sees that the furnace rests.</summary>
public sealed record FurnaceCooldownStateShownSignal;
public sealed record FurnaceCooldownStateHiddenSignal;

/// <summary>Something to feed it with is under the finger.</summary>
public sealed record FurnaceIngredientDragStartedSignal;
public sealed record FurnaceIngredientDragFailedSignal;
public sealed record FurnaceIngredientDragSuccessfulSignal;

/// <summary>What feeds the furnace has arrived inside: the bar moves.</summary>
public sealed record FurnaceIngredientTweenEndedSignal;
