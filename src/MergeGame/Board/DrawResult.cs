namespace BrindleCove.MergeGame.Board;

/// <summary>What has come of it when the player wants something from a generator.</summary>
public enum DrawResult { NothingToGive, NoRoom, Drawn }
