namespace BrindleCove.Game.Common.Moments;

public sealed record CutsceneQueuePlayStartedSignal;

/// <summary>The player has the island again. Other scenes may still wait for a calm moment there.</summary>
public sealed record CutsceneQueuePlayFinishedSignal;
