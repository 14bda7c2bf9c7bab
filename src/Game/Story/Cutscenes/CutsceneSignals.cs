namespace BrindleCove.Game.Story.Cutscenes;

public sealed record CutscenePlayStartedSignal(CutsceneInfo CutsceneInfo);
public sealed record CutsceneCommandExecutorStartedSignal(CutsceneCommandInfo CutsceneCommandInfo);

/// <summary>Not fired for what still ran when the scene ended.</summary>
public sealed record CutsceneCommandExecutorFinishedSignal(CutsceneCommandInfo CutsceneCommandInfo);
public sealed record CutsceneSkipStartedSignal(CutsceneInfo CutsceneInfo);

/// <summary>Something comes that must be seen.</summary>
public sealed record CutsceneSkipStoppedSignal(CutsceneInfo CutsceneInfo);

/// <summary>The scene is over.</summary>
/// <param name="CutsceneInfo">The scene.</param>
/// <param name="IsSkippedFinish">The player was skipping it at its end.</param>
public sealed record CutscenePlayFinishedSignal(CutsceneInfo CutsceneInfo, bool IsSkippedFinish);

/// <summary>The scene has told everything. Its last picture stays until the player touches it.</summary>
public sealed record LastWordsToldSignal;

/// <summary>The dark bars stand.</summary>
public sealed record CutsceneBlackBarsShownSignal;
public sealed record CutsceneChoiceSelectedSignal;
