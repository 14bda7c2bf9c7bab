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
internal sealed class ClanChat
{
    public const string MessageType = "ClanChatMessage";

    private const long KeptSeconds = 2_592_000;

    /// <summary>Earlier versions didn't note whom a neighbour's line names: it may be anybody.</summary>
    private const int UnknownPlayer = 0;

    /// <summary>By this the game knows a line that it mustn't hide.</summary>
    private const string Comfort = "comfort";

    private readonly Database _database;
    private readonly MessageIds _ids;
    private readonly string _appId;

    /// <summary>
    /// Whoever sits at the computer can read the store. So messages about danger and their answers are never written down, and
    /// forgotten after about a day or when the backend ends.
    /// </summary>
    public ClanChat(Database database, MessageIds ids, string appId)
    {
        (_database, _ids, _appId) = (database, ids, appId);
        database.Run($"""
            PRAGMA temp_store=MEMORY;
            CREATE TEMP TABLE unwritten_messages(mid INTEGER NOT NULL, clan_id INTEGER NOT NULL, from_num INTEGER NOT NULL,
                body TEXT NOT NULL, expires INTEGER NOT NULL, about INTEGER) STRICT;
            CREATE TEMP VIEW all_messages AS SELECT mid, clan_id, from_num, body, expires FROM clan_messages
                UNION ALL SELECT mid, clan_id, from_num, body, expires FROM unwritten_messages;
            """);
    }

    public StoredMessage Add(int clan, ChatLine line, Moment when, bool isUnwritten = false)
    {
        var body = new JsonObject
        {
            ["m"] = line.Text,
            ["typ"] = (int)line.Kind,
            ["id"] = AppUserId.Format(line.About ?? line.From, _appId),
            ["name"] = line.Name,
            ["cd"] = line.IsComfort ? Comfort : "",
        };
        var message = new StoredMessage(DrawId(clan, when), line.From, MessageType, body.ToJsonString(), when.Seconds + KeptSeconds);
        var about = line.About ?? line.Addressee;
        _database.Run(isUnwritten
            ? (FormattableString)$"""
                INSERT INTO unwritten_messages(mid, clan_id, from_num, body, expires, about)
                VALUES({message.Id}, {clan}, {message.From}, {message.Body}, {message.Expires}, {about})
                """
            : $"""
                INSERT INTO clan_messages(mid, clan_id, from_num, body, expires, about)
                VALUES({message.Id}, {clan}, {message.From}, {message.Body}, {message.Expires}, {about})
                """);
        return message;
    }

    public List<StoredMessage> Read(int clan, MessagePage page, long now)
    {
        var (cursor, count) = page;
        if (count >= 0)
        {
            return Rows($"""
                SELECT mid, from_num, body, expires FROM all_messages
                WHERE clan_id={clan} AND mid>{cursor} AND expires>{now} ORDER BY mid LIMIT {count}
                """);
        }

        var newestFirst = Rows($"""
            SELECT mid, from_num, body, expires FROM all_messages
            WHERE clan_id={clan} AND mid<{cursor} AND expires>{now} ORDER BY mid DESC LIMIT {-count}
            """);
        newestFirst.Reverse();
        return newestFirst;
    }

    /// <summary>Who has said the last line that is written down; none where nobody has.</summary>
    public long? LastSpeaker(int clan) =>
        _database.Value<long?>($"SELECT from_num FROM clan_messages WHERE clan_id={clan} ORDER BY mid DESC LIMIT 1");

    /// <summary>
    /// When somebody has last said something; none if they haven't since then. The ids of messages don't tell: they run
    /// ahead after a clock did.
    /// </summary>
    public long? LastWordOf(long who, int clan, long since, long now) => _database.Value<long?>($"""
        SELECT max(expires) - {KeptSeconds} FROM clan_messages
        WHERE clan_id={clan} AND from_num={who} AND expires BETWEEN {since + KeptSeconds} AND {now + KeptSeconds}
        """);

    /// <summary>Who has left within the time that the chat is kept.</summary>
    public HashSet<long> Leavers(int clan, long now) => _database
        .Rows(
            $"SELECT from_num FROM clan_messages WHERE clan_id={clan} AND body->>'typ'={(int)ChatKind.Leave} AND expires>{now}",
            row => row.GetInt64(0))
        .ToHashSet();

    public bool Has(int clan, long id) =>
        _database.Value<long>($"SELECT count(*) FROM all_messages WHERE clan_id={clan} AND mid={id}") > 0;

    public void DropOf(int clan)
    {
        _database.Run($"DELETE FROM clan_messages WHERE clan_id={clan}");
        _database.Run($"DELETE FROM unwritten_messages WHERE clan_id={clan}");
    }

    /// <summary>With what they have said, and what others have said about them or to them.</summary>
    public void ForgetPlayer(long player)
    {
        _database.Run($"DELETE FROM clan_messages WHERE from_num={player} OR about IN({player}, {UnknownPlayer})");
        _database.Run($"DELETE FROM unwritten_messages WHERE from_num={player} OR about={player}");
    }

    /// <summary>After a clock was set back, what is never written down and was said in the future was said just now.</summary>
    public void TurnBack(long now) =>
        _database.Run($"UPDATE unwritten_messages SET expires=min(expires, {now + KeptSeconds})");

    public void Sweep(long until)
    {
        _database.Run($"DELETE FROM clan_messages WHERE expires<={until}");
        _database.Run($"DELETE FROM unwritten_messages WHERE expires<{until - Moment.Day + KeptSeconds}");
    }

    /// <summary>What is told of the time before a clan had players lies between ids that were drawn long ago.</summary>
    private long DrawId(int clan, Moment when)
    {
        var time = when.Seconds * 1000;
        var id = when.IsRetold ? Math.Max(time, LastOf(clan) + 1) : _ids.Next(time);
        while (IsTaken(id)) id = when.IsRetold ? id + 1 : _ids.Next(time);
        return id;
    }

    private long LastOf(int clan) => _database.Value<long>($"SELECT coalesce(max(mid), 0) FROM clan_messages WHERE clan_id={clan}");

    private bool IsTaken(long id) => _database.Value<long>($"SELECT count(*) FROM clan_messages WHERE mid={id}") > 0;

    private List<StoredMessage> Rows(FormattableString sql) => _database.Rows(sql, row => new StoredMessage(
        row.GetInt64(0), row.GetInt64(1), MessageType, row.GetString(2), row.GetInt64(3)));
}

/// <param name="Name">Of whom it is about.</param>
/// <param name="About">None: whoever says it.</param>
/// <param name="IsComfort">It answers somebody who is in need, and has to be seen whomever they have silenced.</param>
/// <param name="Addressee">Whom a neighbour speaks to, or of: the text may hold their name, or tell what has happened to them.</param>
internal sealed record ChatLine(long From, string Name, string Text, ChatKind Kind = ChatKind.Talk, long? About = null,
    bool IsComfort = false, long? Addressee = null);
