using System.Text.Json;

namespace BrindleCove.Backend.Clans;

/// <summary>All clans: those of the neighbours, which follow from the content, and those that players have founded.</summary>
internal sealed class ClanStore
{
    private readonly Database _database;
    private readonly Neighbourhood _neighbours;
    private readonly Dictionary<int, ClanRow> _rows;

    public ClanStore(Database database, Neighbourhood neighbours, ClansFile file)
    {
        (_database, _neighbours) = (database, neighbours);
        _rows = file.Clans.ToDictionary(clan => clan.Number);
    }

    /// <param name="language">In which names of clans of neighbours are given.</param>
    public Clan? Find(int id, string? language, long now) =>
        _rows.TryGetValue(id, out var row) ? Describe(row, _neighbours.LinesIn(language), now) : Founded(id).FirstOrDefault();

    public IEnumerable<Clan> All(string? language, long now)
    {
        var lines = _neighbours.LinesIn(language);
        return _rows.Values.Select(row => Describe(row, lines, now))
            .Concat(Founded());
    }

    /// <summary>Neighbours lived there in an earlier version, and the content has it no longer.</summary>
    public bool IsGone(int id) => id < Clan.FirstFounded && !_rows.ContainsKey(id);

    public int Create(ClanForm form, long now) => (int)_database.Value<long>($"""
        INSERT INTO clans(name, about, emblem, how_to_join, country, language, level, created, last_activity, last_talk)
        VALUES({form.Name}, {form.About}, {form.Emblem}, {form.HowToJoin}, {form.Country}, {form.Language}, {form.Level}, {now}, {now},
            {now})
        RETURNING id
        """);

    public void Change(int id, ClanForm form) => _database.Run($"""
        UPDATE clans SET name={form.Name}, about={form.About}, emblem={form.Emblem}, how_to_join={form.HowToJoin}, country={form.Country},
            language={form.Language}, level={form.Level} WHERE id={id}
        """);

    public void MarkActive(int id, bool isTalk, long now) =>
        _database.Run($"UPDATE clans SET last_activity={now}, last_talk=CASE WHEN {isTalk} THEN {now} ELSE last_talk END WHERE id={id}");

    /// <summary>After a clock was set back, whatever happened there in the future did so just now.</summary>
    public void TurnBack(long now) => _database.Run($"""
        UPDATE clans SET created=min(created, {now}), last_activity=min(last_activity, {now}), last_talk=min(last_talk, {now})
        WHERE created>{now} OR last_activity>{now} OR last_talk>{now}
        """);

    /// <summary>Only one that a player has founded can go.</summary>
    public void Remove(int id) => _database.Run($"DELETE FROM clans WHERE id={id}");

    /// <summary>Neighbours were about not long ago, whenever one looks.</summary>
    private Clan Describe(ClanRow row, Lines lines, long now)
    {
        var talk = now - _neighbours.Chance.Draw($"soc|{row.Number}", Moment.Day);
        var activity = Math.Max(talk, now - _neighbours.Chance.Draw($"act|{row.Number}", Moment.Day));
        var country = row.Country.Length == 0 ? Account.Country : row.Country;
        return new(
            row.Number, lines.NameOf(row.Name), lines.AboutOf(row.Name), JsonSerializer.Serialize(row.Emblem), row.Join, country, "en",
            row.Level, _neighbours.Since - (row.Weeks * Moment.Week), activity, talk, IsFounded: false);
    }

    /// <summary>Also those that their players have left: neighbours look after them.</summary>
    /// <param name="id">Only this one.</param>
    private List<Clan> Founded(int? id = null) => _database.Rows(
        $"""
        SELECT id, name, about, emblem, how_to_join, country, language, level, created, max(last_activity, coalesce(
            (SELECT max(last_seen) FROM clan_members m WHERE m.clan_id=clans.id AND m.num>{_neighbours.Count}), 0)), last_talk FROM clans
        WHERE id=coalesce({id}, id)
        """,
        row => new Clan(
            row.GetInt32(0), row.GetString(1), row.GetString(2), row.GetString(3), row.GetString(4), row.GetString(5), row.GetString(6),
            row.GetInt32(7), row.GetInt64(8), row.GetInt64(9), row.GetInt64(10), IsFounded: true));
}

/// <summary>What an owner decides about their clan.</summary>
internal sealed record ClanForm(string Name, string About, string Emblem, string HowToJoin, string Country, string Language, int Level);
