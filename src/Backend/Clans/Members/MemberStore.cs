using System.Globalization;
using System.Text.Json;

namespace BrindleCove.Backend.Clans.Members;

/// <summary>Who is in which clan. Nobody is in two.</summary>
internal sealed class MemberStore(Database database, Neighbourhood neighbours)
{
    /// <summary>In the place of whoever has had their account deleted, where something of them has to stay.</summary>
    public const int Gone = 0;

    private const long Forever = long.MaxValue;
    private const string AwaitedPrefix = "owner away from ";

    /// <summary>So long the game of whoever sent somebody away may tell of it.</summary>
    private const int NotedSeconds = 900;

    public Member? Find(long number) =>
        Rows($"SELECT num, clan_id, rank, joined, last_seen, helps FROM clan_members WHERE num={number}").FirstOrDefault();

    /// <summary>Who came first stands first.</summary>
    public List<Member> Of(int clan) =>
        Rows($"SELECT num, clan_id, rank, joined, last_seen, helps FROM clan_members WHERE clan_id={clan} ORDER BY joined, num");

    public int Count(int clan) => (int)database.Value<long>($"SELECT count(*) FROM clan_members WHERE clan_id={clan}");

    public Dictionary<int, int> CountAll() => database
        .Rows($"SELECT clan_id, count(*) FROM clan_members GROUP BY clan_id", row => (Clan: row.GetInt32(0), Count: row.GetInt32(1)))
        .ToDictionary(clan => clan.Clan, clan => clan.Count);

    /// <summary>Of all clans, the first of a clan first.</summary>
    public List<Member> Players() => Rows($"""
        SELECT num, clan_id, rank, joined, last_seen, helps FROM clan_members WHERE num>{neighbours.Count} ORDER BY clan_id, joined, num
        """);

    public List<Member> PlayersOf(int clan) => [.. Of(clan).Where(member => !neighbours.Has(member.Number))];

    public bool IsOwnedByNeighbour(int clan) => Of(clan).Exists(member => member.Rank == Rank.Owner && neighbours.Has(member.Number));

    /// <summary>Whom a clan awaits that others look after; none if nobody.</summary>
    public long? AwaitedOwner(int clan) => database.ReadNumber(AwaitedKey(clan));

    /// <summary>Whoever is awaited already stays the one: others have only looked after the clan.</summary>
    public void Await(int clan, long owner) => database.WriteFirst(AwaitedKey(clan), WireText.Of(owner));

    public void AwaitNobody(int clan) => database.Remove(AwaitedKey(clan));

    /// <summary>No clan awaits them any more.</summary>
    /// <returns>Those that did.</returns>
    public List<int> AwaitNoMore(long owner) => database.Rows(
        $"DELETE FROM meta WHERE key LIKE {AwaitedPrefix + "%"} AND value={WireText.Of(owner)} RETURNING key",
        row => int.Parse(row.GetString(0)[AwaitedPrefix.Length..], CultureInfo.InvariantCulture));

    public void Add(int clan, long number, Rank rank, long now) => database.Run($"""
        INSERT INTO clan_members(num, clan_id, rank, joined, last_seen) VALUES({number}, {clan}, {(int)rank}, {now}, {now})
        """);

    public void Remove(long number) => database.Run($"DELETE FROM clan_members WHERE num={number}");

    /// <summary>The clan is closed, so it doesn't matter either whom it has sent away.</summary>
    public void DropOf(int clan)
    {
        database.Run($"DELETE FROM clan_members WHERE clan_id={clan}");
        database.Run($"DELETE FROM clan_kicks WHERE clan_id={clan}");
    }

    public void SetRank(long number, Rank rank) => database.Run($"UPDATE clan_members SET rank={(int)rank} WHERE num={number}");

    public void MarkSeen(long number, long now) => database.Run($"UPDATE clan_members SET last_seen={now} WHERE num={number}");

    /// <summary>After a clock was set back, whoever came or was seen in the future did so just now.</summary>
    public void TurnBack(long now) => database.Run($"""
        UPDATE clan_members SET joined=min(joined, {now}), last_seen=min(last_seen, {now}) WHERE joined>{now} OR last_seen>{now}
        """);

    public void CountHelp(long number) => database.Run($"UPDATE clan_members SET helps=helps+1 WHERE num={number}");

    /// <summary>Whom somebody sent away. A neighbour never comes back after that.</summary>
    public void NoteSentAway(int clan, long number, long by, long now)
    {
        var until = neighbours.Has(number) ? Forever : now + NotedSeconds;
        database.Run($"INSERT OR REPLACE INTO clan_kicks(clan_id, num, by_num, at, until) VALUES({clan}, {number}, {by}, {now}, {until})");
    }

    public bool WasSentAway(int clan, int neighbour) =>
        database.Value<long>($"SELECT count(*) FROM clan_kicks WHERE clan_id={clan} AND num={neighbour}") > 0;

    public bool WasJustSentAway(long clan, long number, long by, long now) => database.Value<long>($"""
        SELECT count(*) FROM clan_kicks WHERE clan_id={clan} AND num={number} AND by_num={by} AND at>={now - NotedSeconds}
        """) > 0;

    /// <summary>Whom they have sent away stays away, but nothing tells any more by whom.</summary>
    public void ForgetPlayer(long player)
    {
        database.Run($"DELETE FROM clan_kicks WHERE num={player}");
        database.Run($"UPDATE clan_kicks SET by_num={Gone} WHERE by_num={player}");
    }

    public void Sweep(long until) => database.Run($"DELETE FROM clan_kicks WHERE until<={until}");

    /// <summary>Neighbours who are in no clan.</summary>
    public List<int> Free()
    {
        var taken = database.Rows($"SELECT num FROM clan_members WHERE num<={neighbours.Count}", row => row.GetInt32(0)).ToHashSet();
        return [.. Enumerable.Range(1, neighbours.Count).Where(number => !taken.Contains(number))];
    }

    /// <summary>Lets neighbours move into clans that the content has and the store hasn't.</summary>
    public void Settle(ClansFile file)
    {
        var (settled, free) = (CountAll(), Free().ToHashSet());
        var people = file.Clans.Where(clan => !settled.ContainsKey(clan.Number)).SelectMany(clan => PeopleOf(clan, free)).ToList();
        if (people.Count == 0) return;
        database.Run($"""
            INSERT OR IGNORE INTO clan_members(num, clan_id, rank, joined, last_seen)
            SELECT value->>0, value->>1, value->>2, value->>3, value->>3 FROM json_each({JsonSerializer.Serialize(people)})
            """);
    }

    /// <summary>For each of a clan: their number, the clan's, their rank, and when they came.</summary>
    /// <param name="clan">As the content has it.</param>
    /// <param name="free">The others live elsewhere by now, and whoever comes in the place of an owner is one.</param>
    private IEnumerable<long[]> PeopleOf(ClanRow clan, HashSet<int> free)
    {
        var founded = neighbours.Since - clan.Weeks * Moment.Week;
        return clan.People.Where(free.Contains).Select((number, place) => new[]
        {
            number,
            clan.Number,
            (long)(place == 0 ? Rank.Owner : place <= Member.MostModerators ? Rank.Moderator : Rank.User),
            founded + place * (neighbours.Since - founded) / (clan.Members + 1),
        });
    }

    private static string AwaitedKey(int clan) => AwaitedPrefix + WireText.Of(clan);

    private List<Member> Rows(FormattableString sql) => database.Rows(sql, row => new Member(
        row.GetInt64(0), row.GetInt32(1), (Rank)row.GetInt32(2), row.GetInt64(3), row.GetInt64(4), row.GetInt32(5)));
}
