using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>The player's part in the contest of one kind.</summary>
public sealed class TournamentModel
{
    public TournamentModel() { }

    public TournamentModel(WispTournamentData saved) =>
        (EventId, LeaderboardId, EndTime, Joined, GroupType, GroupId, Score, UnSyncScore) =
        (saved.TournamentEventId, saved.TournamentLeaderboardId ?? "", saved.TournamentEventEndTime, saved.Joined == 1,
            saved.GroupType ?? "", saved.GroupId, saved.Score, saved.UnSyncScore);

    /// <summary>Above 0 while one is known.</summary>
    public int EventId { get; set; }
    public string LeaderboardId { get; set; } = "";
    public string GroupType { get; set; } = "";
    public int GroupId { get; set; }

    /// <summary>Server seconds.</summary>
    public long EndTime { get; set; }
    public bool Joined { get; set; }

    /// <summary>All their points, as far as is known here.</summary>
    public int Score { get; set; }

    /// <summary>Those of them that the board doesn't know yet.</summary>
    public int UnSyncScore { get; set; }

    public bool IsKnown => EventId > 0;
    public bool IsRunning(long now) => IsKnown && now < EndTime;

    /// <summary>The board has closed, and its prize isn't paid yet.</summary>
    public bool IsResultOwed(long now) => IsKnown && Joined && now >= EndTime;

    /// <param name="reason">Negative. The save tells it until the game has started again.</param>
    public void Clear(int reason)
    {
        var text = reason.ToString(CultureInfo.InvariantCulture);
        (EventId, EndTime, GroupId, LeaderboardId, GroupType) = (reason, reason, reason, text, text);
        (Joined, Score, UnSyncScore) = (false, 0, 0);
    }

    public WispTournamentData ConvertToWisp() => new()
    {
        TournamentEventId = EventId,
        TournamentLeaderboardId = LeaderboardId,
        TournamentEventEndTime = EndTime,
        Joined = Joined ? 1 : 0,
        GroupType = GroupType,
        GroupId = GroupId,
        Score = Score,
        UnSyncScore = UnSyncScore,
    };
}
