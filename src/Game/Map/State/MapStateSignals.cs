namespace BrindleCove.Game.Map.State;

public sealed record CustomStateAddedSignal(string MapIndex, string MapItemDefinitionId, string CustomStateKey, string CustomStateValue);

/// <summary>An essential item has been removed for good.</summary>
public sealed record EssentialMapItemInvalidatedSignal(string InvalidatedMapItemDefinitionId);
