namespace BrindleCove.Game.Map.State;

public sealed record CustomStateAddedSignal(string MapIndex, string MapItemDefinitionId, string CustomStateKey, string CustomStateValue);

/// <summary>An essential item has been cleared: for good, or one layer of a place that has more.</summary>
public sealed record EssentialMapItemInvalidatedSignal(string InvalidatedMapItemDefinitionId);
