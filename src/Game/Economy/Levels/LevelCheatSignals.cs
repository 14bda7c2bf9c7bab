namespace BrindleCove.Game.Economy.Levels;

/// <summary>The staff sets the level by hand; nobody celebrates that.</summary>
public sealed record LevelCheatStartedSignal;

/// <summary>Levels count again.</summary>
public sealed record LevelCheatFinishedSignal;
