using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Backend.Clans.Life;

/// <summary>
/// What neighbours have set out to do, each at its time. Nobody waits for them: whatever is due is done before a player's next
/// request is answered, as if it had happened at its time.
/// </summary>
internal sealed class Errands(Database database)
{
    public const int LongestDays = 3;

    private long _next = long.MinValue;

    /// <summary>Nothing is due before; it may be later.</summary>
    public long Next => _next == long.MinValue ? _next = ReadNext() : _next;

    public void Add(int clan, long due, Errand errand)
    {
        database.Run($"INSERT INTO clan_errands(clan_id, due, errand) VALUES({clan}, {due}, {JsonSerializer.Serialize(errand)})");
        if (_next != long.MinValue) _next = Math.Min(_next, due);
    }

    /// <summary>The first one that is due, and off the list with it.</summary>
    public DueErrand? Take(long now)
    {
        while (Next <= now)
        {
            var first = database.Rows(
                $"SELECT id, clan_id, due, errand FROM clan_errands WHERE due<={now} ORDER BY due, id LIMIT 1",
                row => (Id: row.GetInt64(0), Clan: row.GetInt32(1), Due: row.GetInt64(2), Errand: Read(row.GetString(3)))).FirstOrDefault();
            database.Run($"DELETE FROM clan_errands WHERE id={first.Id}");
            _next = ReadNext();
            if (first.Errand != null) return new(first.Clan, first.Due, first.Errand);
        }

        return null;
    }

    /// <summary>After something was undone.</summary>
    public void LookAgain() => _next = long.MinValue;

    /// <summary>
    /// Whoever is on their way to somebody who has asked in the future sets out just now. To be called while that date is still known.
    /// Nobody plans for longer than some days: whatever else lies farther ahead was planned before a clock was set back, too.
    /// </summary>
    public void TurnBack(long now)
    {
        database.Run($"""
            UPDATE clan_errands SET due=due-asked.created+{now}
            FROM (SELECT 'Help' kind, id, created FROM clan_helps UNION ALL SELECT 'Request', id, created FROM clan_requests) asked
            WHERE asked.created>{now} AND errand->>asked.kind=asked.id
            """);
        database.Run($"UPDATE clan_errands SET due={now} WHERE due>{now + (LongestDays * Moment.Day)}");
        LookAgain();
    }

    /// <summary>Whether somebody has set out for such a thing in that clan.</summary>
    public bool Has<T>(int clan) where T : Errand => database
        .Rows($"SELECT errand FROM clan_errands WHERE clan_id={clan}", row => Read(row.GetString(0)))
        .Any(errand => errand is T);

    /// <summary>Nobody speaks to them any more. What was planned may hold words of theirs.</summary>
    public void ForgetPlayer(long player)
    {
        database.Run($"DELETE FROM clan_errands WHERE {player} IN(errand->>'To', errand->>'About')");
        LookAgain();
    }

    public void DropOf(int clan) => database.Run($"DELETE FROM clan_errands WHERE clan_id={clan}");

    /// <summary>None if only another version of the game knows what it was: then nobody does it.</summary>
    private static Errand? Read(string errand)
    {
        try
        {
            return JsonSerializer.Deserialize<Errand>(errand);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private long ReadNext() => database.Value<long?>($"SELECT min(due) FROM clan_errands") ?? long.MaxValue;
}

internal sealed record DueErrand(int Clan, long Due, Errand Errand);

/// <summary>The names of the kinds are stored.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "do")]
[JsonDerivedType(typeof(SayErrand), "say")]
[JsonDerivedType(typeof(QuoteErrand), "quote")]
[JsonDerivedType(typeof(AdviseErrand), "advise")]
[JsonDerivedType(typeof(AidErrand), "aid")]
[JsonDerivedType(typeof(OpenErrand), "open")]
[JsonDerivedType(typeof(ArriveErrand), "arrive")]
[JsonDerivedType(typeof(FollowErrand), "follow")]
[JsonDerivedType(typeof(ApplyErrand), "apply")]
internal abstract record Errand;

/// <param name="Who">None: whoever is awake then.</param>
/// <param name="To">The player it is said to.</param>
/// <param name="About">Whose name it mentions.</param>
/// <param name="Thing">What the player has asked about, in their own word.</param>
internal sealed record SayErrand(Occasion Occasion, int? Who = null, long? To = null, long? About = null, string? Thing = null) : Errand;

/// <summary>Says their part of a talk between two.</summary>
internal sealed record QuoteErrand(int Who, string Line) : Errand;

/// <summary>Says what they know to somebody who has asked.</summary>
/// <param name="To">The player who has asked. Old errands don't know.</param>
internal sealed record AdviseErrand(int Who, string Line, long? To = null) : Errand;

/// <summary>Gives energy to a player who has asked for it.</summary>
internal sealed record AidErrand(long Help, int Who) : Errand;

/// <summary>Lets somebody in who has asked.</summary>
internal sealed record OpenErrand(long Request) : Errand;

/// <summary>Comes to a clan that a player has founded.</summary>
internal sealed record ArriveErrand(int Turn) : Errand;

/// <summary>Takes the place of somebody who has left.</summary>
internal sealed record FollowErrand : Errand;

/// <summary>Asks a moderator to be let in.</summary>
internal sealed record ApplyErrand : Errand;
