namespace BrindleCove.Backend.Clans.Members;

/// <summary>The numbers are those of the game.</summary>
internal enum RequestStatus
{
    Cancelled = 0,
    Pending = 1,
    Accepted = 2,
    Rejected = 3,
}

internal sealed record JoinRequest(long Id, int Clan, long Number, RequestStatus Status, long Created);

/// <summary>Who has asked to be let into a clan.</summary>
internal sealed class RequestStore(Database database)
{
    private const long ClosedKeptSeconds = Moment.Week;

    public JoinRequest? Find(long id) =>
        Rows($"SELECT id, clan_id, num, status, created FROM clan_requests WHERE id={id}").FirstOrDefault();

    public JoinRequest? FindOpen(int clan, long number) =>
        Rows($"SELECT id, clan_id, num, status, created FROM clan_requests WHERE clan_id={clan} AND num={number} AND status=1")
            .FirstOrDefault();

    /// <summary>They wait for an answer, or were turned down and had asked in the last week, or have given up in it.</summary>
    public bool HasAsked(int clan, long number, long now) => database.Value<long>(
        $"""
        SELECT count(*) FROM clan_requests
        WHERE clan_id={clan} AND num={number} AND (status=1 OR (status=3 AND created>{now - ClosedKeptSeconds}))
        """) > 0;

    public List<JoinRequest> OpenTo(int clan) =>
        Rows($"SELECT id, clan_id, num, status, created FROM clan_requests WHERE clan_id={clan} AND status=1 ORDER BY id");

    public List<JoinRequest> OpenOf(long number) =>
        Rows($"SELECT id, clan_id, num, status, created FROM clan_requests WHERE num={number} AND status=1 ORDER BY id");

    public JoinRequest Add(int clan, long number, long now) => Find(database.Value<long>(
        $"INSERT INTO clan_requests(clan_id, num, status, created) VALUES({clan}, {number}, 1, {now}) RETURNING id"))!;

    public JoinRequest Close(JoinRequest request, RequestStatus status)
    {
        database.Run($"UPDATE clan_requests SET status={(int)status} WHERE id={request.Id}");
        return request with { Status = status };
    }

    /// <summary>Neighbours don't wait for ever. It is as if they were turned down now.</summary>
    public void GiveUp(int lastNeighbour, long askedBefore, long now) => database.Run(
        $"UPDATE clan_requests SET status=3, created={now} WHERE status=1 AND num<={lastNeighbour} AND created<={askedBefore}");

    /// <summary>After a clock was set back, whoever has asked in the future did so just now.</summary>
    public void TurnBack(long now) => database.Run($"UPDATE clan_requests SET created={now} WHERE created>{now}");

    public void ForgetPlayer(long player) => database.Run($"DELETE FROM clan_requests WHERE num={player}");

    public void Sweep(long until) => database.Run($"DELETE FROM clan_requests WHERE status<>1 AND created<={until - ClosedKeptSeconds}");

    private List<JoinRequest> Rows(FormattableString sql) => database.Rows(sql, row => new JoinRequest(
        row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), (RequestStatus)row.GetInt32(3), row.GetInt64(4)));
}
