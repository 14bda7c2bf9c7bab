using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>Letters to players.</summary>
internal sealed class MessageStore(Database database, TimeProvider clock)
{
    public const long HalfYearSeconds = 15_552_000;

    private const string LastId = "last_mid";

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Gives the letter's id. Where there are too many the oldest go, but never what was paid for or makes up for a fault.</summary>
    /// <param name="from">Who writes; none for the backend itself.</param>
    public long Send(long to, long? from, string type, JsonObject body, long lifetimeSeconds)
    {
        var id = DrawId();
        database.Run($"""
            INSERT INTO messages(mid, owner, from_num, type, body, expires) VALUES({id}, {to}, {from}, {type}, {body.ToJsonString()}, {Now + lifetimeSeconds})
            """);
        database.Run($"""
            DELETE FROM messages WHERE mid IN(
                SELECT mid FROM messages WHERE owner={to} AND from_num IS NOT NULL ORDER BY mid
                LIMIT max(0, (SELECT count(*) FROM messages WHERE owner={to}) - {Limits.LettersKept}))
            """);
        return id;
    }

    /// <param name="cursor">In milliseconds, as all ids here.</param>
    /// <param name="count">The oldest after the cursor; below 0 the newest before it. The oldest comes first either way.</param>
    public List<StoredMessage> Read(long owner, long cursor, int count)
    {
        if (count >= 0) return Rows($"SELECT mid, from_num, type, body, expires FROM messages WHERE owner={owner} AND mid>{cursor} AND expires>{Now} ORDER BY mid LIMIT {count}");
        var newest = Rows($"SELECT mid, from_num, type, body, expires FROM messages WHERE owner={owner} AND mid<{cursor} AND expires>{Now} ORDER BY mid DESC LIMIT {-count}");
        newest.Reverse();
        return newest;
    }

    public void Delete(long owner, long id) => database.Run($"DELETE FROM messages WHERE owner={owner} AND mid={id}");

    public void Sweep() => database.Run($"DELETE FROM messages WHERE expires<={Now}");

    /// <summary>
    /// A game asks for what came after the last id it has seen: a lower one would never be read. So they rise for ever, also when
    /// the clock is set back.
    /// </summary>
    public long DrawId()
    {
        var last = long.Parse(database.Value<string>($"SELECT value FROM meta WHERE key={LastId}") ?? "0", CultureInfo.InvariantCulture);
        var id = Math.Max(clock.GetUtcNow().ToUnixTimeMilliseconds(), last + 1);
        database.Run($"INSERT OR REPLACE INTO meta(key, value) VALUES({LastId}, {id.ToString(CultureInfo.InvariantCulture)})");
        return id;
    }

    private List<StoredMessage> Rows(FormattableString sql) => database.Rows(sql, row => new StoredMessage(
        row.GetInt64(0), row.IsDBNull(1) ? null : row.GetInt64(1), row.GetString(2), row.GetString(3), row.GetInt64(4)));
}

internal sealed record StoredMessage(long Id, long? From, string Type, string Body, long Expires);
