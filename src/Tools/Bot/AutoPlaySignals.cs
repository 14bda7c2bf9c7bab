using BrindleCove.Tools.Bot.Remarks;

namespace BrindleCove.Tools.Bot;

/// <summary>The machine player has begun to play.</summary>
public sealed record AutoPlayStartedSignal;

/// <summary>A scene or a window stands in the way, and somebody sees to it. The player pauses.</summary>
public sealed record AutoPlayHinderedSignal;

/// <summary>It is gone, and the player begins again.</summary>
/// <param name="Window">Null: it was a scene.</param>
public sealed record AutoPlayUnhinderedSignal(string? Window);

/// <summary>A part of the player can't go on, or has nothing left to do.</summary>
/// <param name="Reason">Why.</param>
/// <param name="Details">More about the reason.</param>
public sealed record AutoPlayAtEndSignal(AutoPlayToolTipReason Reason, string Details);

/// <summary>Something came in between, or it was stuck. It goes on by itself.</summary>
public sealed record AutoPlayPausedSignal;

/// <summary>It has stopped, by itself or because somebody wanted it.</summary>
public sealed record AutoPlayStoppedSignal;

/// <summary>A task is over, done or not.</summary>
public sealed record AutoPlayTaskEndSignal;
