namespace BrindleCove.Game.Economy.Levels;

/// <summary>The player's level was set, one level at a time in play.</summary>
public sealed record LevelChangedSignal(int PreviousLevel, int CurrentLevel);

/// <summary>The staff sets the level by hand; nobody celebrates that.</summary>
public sealed record LevelCheatStartedSignal;

/// <summary>New levels are celebrated again.</summary>
public sealed record LevelCheatFinishedSignal;
