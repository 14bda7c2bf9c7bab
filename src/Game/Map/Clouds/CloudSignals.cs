namespace BrindleCove.Game.Map.Clouds;

/// <summary>A place that the designers kept under fog has opened or closed.</summary>
public sealed record AreaForceRevealedSignal(string MapIndex);

/// <summary>All items look as the fog wants them.</summary>
public sealed record CloudRefreshMapItemsEndSignal;

/// <summary>The fog has drawn back as far as it will.</summary>
public sealed record CloudRefreshTransitionEndSignal;

/// <summary>The fog has given back a whole piece of an island.</summary>
public sealed record NewLandSignal;
