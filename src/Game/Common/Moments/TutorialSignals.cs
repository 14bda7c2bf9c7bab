namespace BrindleCove.Game.Common.Moments;

public sealed record TutorialStepStartedSignal(TutorialStep TutorialStep);

/// <summary>The player has done what it asked for.</summary>
public sealed record TutorialStepEndedSignal(TutorialStep TutorialStep);
