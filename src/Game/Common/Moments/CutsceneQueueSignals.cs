namespace BrindleCove.Game.Common.Moments;

public sealed record CutsceneQueuePlayStartedSignal;

/// <summary>No scene of the active map is left.</summary>
public sealed record CutsceneQueuePlayFinishedSignal;
