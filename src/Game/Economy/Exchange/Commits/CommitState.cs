namespace BrindleCove.Game.Economy.Exchange.Commits;

/// <summary>The numbers stand in files.</summary>
public enum CommitState
{
    /// <summary>Committed in this run.</summary>
    New = 0,

    /// <summary>Left over from an earlier run.</summary>
    Old = 1,
    Error = 2,
    Invalid = 3,
    Fail = 4,
}
