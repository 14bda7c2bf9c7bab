using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Talk;

/// <summary>The numbers are those of the game.</summary>
internal enum ChatKind
{
    Talk = 0,
    Join = 1,
    Leave = 2,
    Kick = 3,
}

/// <summary>What is said in clans, and who came and went.</summary>
internal sealed class ClanChat(Database database, MessageIds ids, string appId)
{
    public const string MessageType = "ClanChatMessage";

    private const long KeptSeconds = 2_592_000;

    /// <summary>Earlier versions didn't note whom a neighbour's line names: it may be anybody.</summary>
    private const int UnknownPlayer = 0;

    /// <summary>By this the game knows a line that it mustn't hide.</summary>
    private const string Comfort = "comfort";

    /// <summary>
    /// Whoever sits at the computer can read the store. So messages about danger and their answers are never written down, and
    /// forgotten after about a day or when the backend ends.
    /// </summary>
    private readonly List<(int Clan, StoredMessage Message, long? About)> _unwritten = [];

    public StoredMessage Add(int clan, ChatLine line, Moment when, bool isUnwritten = false)
    {
        var body = new JsonObject
        {
            ["m"] = line.Text,
            ["typ"] = (int)line.Kind,
            ["id"] = AppUserId.Format(line.About ?? line.From, appId),
            ["name"] = line.Name,
            ["cd"] = line.IsComfort ? Comfort : "",
        };
        var message = new StoredMessage(DrawId(clan, when), line.From, MessageType, body.ToJsonString(), when.Seconds + KeptSeconds);
        var about = line.About ?? line.Addressee;
        if (isUnwritten) _unwritten.Add((clan, message, about));
        else Store(clan, message, about);
        return message;
    }

    public List<StoredMessage> Read(int clan, MessagePage page, long now)
    {
        var (cursor, count) = page;
        var written = count >= 0
            ? Rows($"""
                SELECT mid, from_num, body, expires FROM clan_messages
                WHERE clan_id={clan} AND mid>{cursor} AND expires>{now} ORDER BY mid LIMIT {count}
                """)
            : Rows($"""
                SELECT mid, from_num, body, expires FROM clan_messages
                WHERE clan_id={clan} AND mid<{cursor} AND expires>{now} ORDER BY mid DESC LIMIT {-count}
                """);
        var unwritten = UnwrittenOf(clan).Where(message => count >= 0 ? message.Id > cursor : message.Id < cursor);
        var all = written.Concat(unwritten).OrderBy(message => message.Id);
        return count >= 0 ? [.. all.Take(count)] : [.. all.TakeLast(-count)];
    }

    /// <summary>Who has said the last line that is written down; none where nobody has.</summary>
    public long? LastSpeaker(int clan) =>
        database.Value<long?>($"SELECT from_num FROM clan_messages WHERE clan_id={clan} ORDER BY mid DESC LIMIT 1");

    /// <summary>
    /// When somebody has last said something; none if they haven't since then. The ids of messages don't tell: they run
    /// ahead after a clock did.
    /// </summary>
    public long? LastWordOf(long who, int clan, long since, long now) => database.Value<long?>($"""
        SELECT max(expires) - {KeptSeconds} FROM clan_messages
        WHERE clan_id={clan} AND from_num={who} AND expires BETWEEN {since + KeptSeconds} AND {now + KeptSeconds}
        """);

    /// <summary>Who has left within the time that the chat is kept.</summary>
    public HashSet<long> Leavers(int clan, long now) => database
        .Rows(
            $"SELECT from_num FROM clan_messages WHERE clan_id={clan} AND body->>'typ'={(int)ChatKind.Leave} AND expires>{now}",
            row => row.GetInt64(0))
        .ToHashSet();

    public bool Has(int clan, long id) =>
        UnwrittenOf(clan).Any(message => message.Id == id)
        || database.Value<long>($"SELECT count(*) FROM clan_messages WHERE clan_id={clan} AND mid={id}") > 0;

    public void DropOf(int clan)
    {
        database.Run($"DELETE FROM clan_messages WHERE clan_id={clan}");
        _unwritten.RemoveAll(entry => entry.Clan == clan);
    }

    /// <summary>With what they have said, and what others have said about them or to them.</summary>
    public void ForgetPlayer(long player)
    {
        database.Run($"DELETE FROM clan_messages WHERE from_num={player} OR about IN({player}, {UnknownPlayer})");
        _unwritten.RemoveAll(entry => entry.Message.From == player || entry.About == player);
    }

    /// <summary>After a clock was set back, what is never written down and was said in the future was said just now.</summary>
    public void TurnBack(long now)
    {
        for (var i = 0; i < _unwritten.Count; i++)
        {
            var message = _unwritten[i].Message;
            _unwritten[i] = _unwritten[i] with { Message = message with { Expires = Math.Min(message.Expires, now + KeptSeconds) } };
        }
    }

    public void Sweep(long until)
    {
        database.Run($"DELETE FROM clan_messages WHERE expires<={until}");
        _unwritten.RemoveAll(entry => entry.Message.Expires - KeptSeconds < until - Moment.Day);
    }

    /// <summary>What is told of the time before a clan had players lies between ids that were drawn long ago.</summary>
    private long DrawId(int clan, Moment when)
    {
        var time = when.Seconds * 1000;
        var id = when.IsRetold ? Math.Max(time, LastOf(clan) + 1) : ids.Next(time);
        while (IsTaken(id)) id = when.IsRetold ? id + 1 : ids.Next(time);
        return id;
    }

    private long LastOf(int clan) => database.Value<long>($"SELECT coalesce(max(mid), 0) FROM clan_messages WHERE clan_id={clan}");

    private bool IsTaken(long id) => database.Value<long>($"SELECT count(*) FROM clan_messages WHERE mid={id}") > 0;

    private IEnumerable<StoredMessage> UnwrittenOf(int clan) =>
        _unwritten.Where(entry => entry.Clan == clan).Select(entry => entry.Message);

    private void Store(int clan, StoredMessage message, long? about) => database.Run($"""
        INSERT INTO clan_messages(mid, clan_id, from_num, body, expires, about)
        VALUES({message.Id}, {clan}, {message.From}, {message.Body}, {message.Expires}, {about})
        """);

    private List<StoredMessage> Rows(FormattableString sql) => database.Rows(sql, row => new StoredMessage(
        row.GetInt64(0), row.GetInt64(1), MessageType, row.GetString(2), row.GetInt64(3)));
}

/// <param name="Name">Of whom it is about.</param>
/// <param name="About">None: whoever says it.</param>
/// <param name="IsComfort">It answers somebody who is in need, and has to be seen whomever they have silenced.</param>
/// <param name="Addressee">Whom a neighbour speaks to, or of: the text may hold their name, or tell what has happened to them.</param>
internal sealed record ChatLine(long From, string Name, string Text, ChatKind Kind = ChatKind.Talk, long? About = null,
    bool IsComfort = false, long? Addressee = null);
