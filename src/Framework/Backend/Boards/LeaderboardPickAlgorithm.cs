namespace BrindleCove.Framework.Backend.Boards;

/// <summary>Which members of a board are given. The names travel as they stand.</summary>
public enum LeaderboardPickAlgorithm
{
    scoreRange = 0,
    rankRange = 1,
    random = 2,
    range = 3,
    rankRangeByMe = 4,

    /// <summary>From the top, and the player wherever they are.</summary>
    rangeWithMe = 5,
}
