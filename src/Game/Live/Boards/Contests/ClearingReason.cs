namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Why nothing is kept of a contest any more. Saves hold these numbers.</summary>
public static class ClearingReason
{
    public const int TimeIsUp = -1;
    public const int NeverJoined = -2;

    /// <summary>The player was away for long, and had won nothing.</summary>
    public const int LongAgo = -3;
    public const int ResultPaid = -4;
    public const int NotOnBoard = -5;
}
