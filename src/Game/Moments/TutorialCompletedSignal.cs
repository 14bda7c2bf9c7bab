namespace BrindleCove.Game.Moments;

/// <summary>The player has left the first level, and with it the opening tutorial.</summary>
public sealed record TutorialCompletedSignal;
