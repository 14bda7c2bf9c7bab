namespace BrindleCove.Game.Map.State;

/// <summary>An essential item has been removed for good.</summary>
public sealed record EssentialMapItemInvalidatedSignal(string InvalidatedMapItemDefinitionId);
