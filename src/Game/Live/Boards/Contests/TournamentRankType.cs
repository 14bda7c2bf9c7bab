namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>Places that bring the same.</summary>
public enum TournamentRankType
{
    Gold,
    Silver,
    Bronze,
    Fourth,
    Fifth,
    TopTen,
    Cheer,

    /// <summary>Content knows it by this name, though it brings a little, too.</summary>
    NoGift,
}

public static class TournamentRankTypeHelper
{
    /// <param name="rank">From 1.</param>
    public static TournamentRankType GetRank(int rank) => rank switch
    {
        1 => TournamentRankType.Gold,
        2 => TournamentRankType.Silver,
        3 => TournamentRankType.Bronze,
        4 => TournamentRankType.Fourth,
        5 => TournamentRankType.Fifth,
        <= 10 => TournamentRankType.TopTen,
        <= 20 => TournamentRankType.Cheer,
        _ => TournamentRankType.NoGift,
    };
}
