namespace BrindleCove.Game.Map.Navigation.Reachability;

/// <summary>What is in use on the map can be reached, as far as that is possible.</summary>
public sealed record ItemReachabilityCalculationFinishedSignal(string CalculatedMapIndex);
public sealed record PathOpenedSignal(Vector2I DestinationCell);
public sealed record CannotOpenPathSignal(Vector2I DestinationCell);
