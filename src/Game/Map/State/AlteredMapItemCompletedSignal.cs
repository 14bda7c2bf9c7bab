namespace BrindleCove.Game.Map.State;

/// <summary>An item has reached its last stage; told again at every check.</summary>
public sealed record AlteredMapItemCompletedSignal(string MapIndex);
