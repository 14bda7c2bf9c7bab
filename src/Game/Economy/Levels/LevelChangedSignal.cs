namespace BrindleCove.Game.Economy.Levels;

/// <summary>The player's level was set, one level at a time in play.</summary>
public sealed record LevelChangedSignal(int PreviousLevel, int CurrentLevel);
