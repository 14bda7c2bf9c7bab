using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>Letters to players.</summary>
internal sealed class MessageStore(Database database, MessageIds ids, TimeProvider clock)
{
    public const long HalfYearSeconds = 15_552_000;

    /// <summary>Where a notice of help names the request.</summary>
    private const string HelpInNotice = "$.mi." + Helping.CounterId;

    private long Now => clock.Seconds();

    /// <summary>
    /// Gives the letter's id. Where there are too many the oldest go, mere notices first, but never what was paid for or makes up for a
    /// fault.
    /// </summary>
    /// <param name="from">Who writes; none for the backend itself.</param>
    /// <param name="time">In seconds, for what happened while nobody looked; none is now.</param>
    public long Send(long to, long? from, string type, JsonObject body, long lifetimeSeconds, long? time = null)
    {
        var id = time is { } past ? ids.Next(past * 1000) : DrawId();
        database.Run($"""
            INSERT INTO messages(mid, owner, from_num, type, body, expires)
            VALUES({id}, {to}, {from}, {type}, {body.ToJsonString()}, {(time ?? Now) + lifetimeSeconds})
            """);
        database.Run($"""
            DELETE FROM messages WHERE mid IN(
                SELECT mid FROM messages WHERE owner={to} AND from_num IS NOT NULL
                ORDER BY type NOT IN({Helping.Notice}, {Comings.Notice}), mid
                LIMIT max(0, (SELECT count(*) FROM messages WHERE owner={to}) - {Limits.LettersKept}))
            """);
        return id;
    }

    public List<StoredMessage> Read(long owner, MessagePage page)
    {
        if (page.Count >= 0)
        {
            return Rows($"""
                SELECT mid, from_num, type, body, expires FROM messages
                WHERE owner={owner} AND mid>{page.Cursor} AND expires>{Now} ORDER BY mid LIMIT {page.Count}
                """);
        }

        var newest = Rows($"""
            SELECT mid, from_num, type, body, expires FROM messages
            WHERE owner={owner} AND mid<{page.Cursor} AND expires>{Now} ORDER BY mid DESC LIMIT {-page.Count}
            """);
        newest.Reverse();
        return newest;
    }

    /// <summary>They have told the receiver already.</summary>
    public bool HasNoticeOf(string help, Letter letter) => database.Value<long>($"""
        SELECT count(*) FROM messages
        WHERE owner={letter.To} AND from_num={letter.From} AND type={Helping.Notice} AND json_extract(body, {HelpInNotice})={help}
        """) > 0;

    public void Delete(long owner, long id) => database.Run($"DELETE FROM messages WHERE owner={owner} AND mid={id}");

    public void DeleteOf(long owner, string type) => database.Run($"DELETE FROM messages WHERE owner={owner} AND type={type}");

    /// <summary>In all boxes.</summary>
    public void DeleteFrom(long sender, string type) => database.Run($"DELETE FROM messages WHERE from_num={sender} AND type={type}");

    public void Sweep(long until) => database.Run($"DELETE FROM messages WHERE expires<={until}");

    public long DrawId() => ids.Next(clock.GetUtcNow().ToUnixTimeMilliseconds());

    private List<StoredMessage> Rows(FormattableString sql) => database.Rows(sql, row => new StoredMessage(
        row.GetInt64(0), row.IsDBNull(1) ? null : row.GetInt64(1), row.GetString(2), row.GetString(3), row.GetInt64(4)));
}
