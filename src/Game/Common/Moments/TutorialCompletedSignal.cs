namespace BrindleCove.Game.Common.Moments;

/// <summary>The player has left the first level, and with it the opening tutorial.</summary>
public sealed record TutorialCompletedSignal;
