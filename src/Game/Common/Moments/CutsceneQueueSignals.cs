namespace BrindleCove.Game.Common.Moments;

public sealed record CutsceneQueuePlayStartedSignal;

/// <summary>The player has the island again, unless the next scene begins at once. Others may still wait for a calm moment there.</summary>
public sealed record CutsceneQueuePlayFinishedSignal;
