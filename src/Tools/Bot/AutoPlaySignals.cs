namespace BrindleCove.Tools.Bot;

/// <summary>The machine player has begun to play.</summary>
public sealed record AutoPlayStartedSignal;

/// <summary>Something came in between. It goes on by itself.</summary>
public sealed record AutoPlayPausedSignal;

/// <summary>It has stopped, by itself or because somebody wanted it.</summary>
public sealed record AutoPlayStoppedSignal;

/// <summary>A task is over, done or not.</summary>
public sealed record AutoPlayTaskEndSignal;
