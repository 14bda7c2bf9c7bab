namespace BrindleCove.Game.Economy.Energy;

/// <summary>The player wanted to clear something and lacks the energy.</summary>
/// <param name="Reason">Where it happened, such as "MapInteraction.Remove".</param>
public sealed record MapItemEnergyInsufficientSignal(string Reason);
