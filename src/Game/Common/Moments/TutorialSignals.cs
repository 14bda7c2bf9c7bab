namespace BrindleCove.Game.Common.Moments;

public sealed record TutorialStepStartedSignal(TutorialStep TutorialStep);

/// <summary>It is over: the player has done what it asked for, or it was broken off or couldn't begin.</summary>
public sealed record TutorialStepEndedSignal(TutorialStep TutorialStep);

/// <summary>The player has left the first level, and with it the opening tutorial.</summary>
public sealed record TutorialCompletedSignal;
