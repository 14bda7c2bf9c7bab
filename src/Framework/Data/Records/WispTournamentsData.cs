/*
 * Holds the event, group and score of tournaments, beside the ids of contests already paid out.
 * The tournaments are saved as text and held typed in memory, paired by MirroredIn, while the paid
 * ids are ordinary JSON numbers.
 */
using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Records;

public sealed class WispTournamentsData : SerializableData
{
    // By kind of tournament.
    [JsonPropertyName("trns")] public Dictionary<string, string> TournamentsWithString = [];
    [JsonIgnore, MirroredIn(nameof(TournamentsWithString))] public Dictionary<string, WispTournamentData> Tournaments = [];

    // Contests whose prize the player has had, the latest ones.
    [JsonPropertyName("pd")] public List<int> PaidEventIds = [];
}

public sealed class WispTournamentData : SerializableData
{
    [JsonPropertyName("tei")] public int TournamentEventId;
    [JsonPropertyName("tli")] public string? TournamentLeaderboardId;
    /// <summary>
    /// A long, unlike the ids and scores: as an int, a saved value above 2147483647 would fail to
    /// read.
    /// </summary>
    [JsonPropertyName("ted")] public long TournamentEventEndTime;
    [JsonPropertyName("tj")] public int Joined;
    [JsonPropertyName("tgt")] public string? GroupType;
    [JsonPropertyName("tgi")] public int GroupId;
    [JsonPropertyName("s")] public int Score;

    // Earned and not yet reported.
    [JsonPropertyName("ss")] public int UnSyncScore;
}
