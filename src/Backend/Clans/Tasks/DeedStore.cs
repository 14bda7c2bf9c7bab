namespace BrindleCove.Backend.Clans.Tasks;

/// <summary>What a player has done for the shared task of one week. It goes along when they change clans.</summary>
internal sealed record Deeds(long Player, int Turn, int Count, long Last);

internal sealed class DeedStore(Database database)
{
    public Deeds Of(long player, int turn) =>
        Rows($"SELECT num, turn, deeds, last FROM clan_deeds WHERE num={player} AND turn={turn}").FirstOrDefault()
        ?? new Deeds(player, turn, 0, 0);

    public List<Deeds> UnpaidOf(long player) =>
        Rows($"SELECT num, turn, deeds, last FROM clan_deeds WHERE num={player} AND paid=0");

    public bool IsAnyUnpaid() => database.Value<long>($"SELECT EXISTS(SELECT 1 FROM clan_deeds WHERE paid=0)") > 0;

    /// <summary>Of all players who are in the clan now.</summary>
    public int SumOf(int clan, int turn) => (int)database.Value<long>($"""
        SELECT coalesce(sum(deeds), 0) FROM clan_deeds JOIN clan_members m USING(num) WHERE m.clan_id={clan} AND turn={turn}
        """);

    /// <param name="report">
    /// The last one's number: a game that got no answer says the same again. 0 for games that don't number them.
    /// </param>
    public void Add(long player, int turn, int count, long report, long now) => database.Run($"""
        INSERT INTO clan_deeds(num, turn, deeds, last, report) VALUES({player}, {turn}, {count}, {now}, {report})
        ON CONFLICT DO UPDATE SET deeds=deeds+excluded.deeds, last=excluded.last, report=excluded.report
        WHERE excluded.report=0 OR excluded.report<>clan_deeds.report
        """);

    /// <returns>In how many tasks they have had a share by now.</returns>
    public int Pay(Deeds deeds, int? clan)
    {
        database.Run($"UPDATE clan_deeds SET paid=1, clan_id={clan} WHERE num={deeds.Player} AND turn={deeds.Turn}");
        return (int)database.Value<long>($"SELECT count(*) FROM clan_deeds WHERE num={deeds.Player} AND paid=1");
    }

    /// <summary>How many tasks a clan has done whose shares players have been given.</summary>
    public int DoneBy(int clan) =>
        (int)database.Value<long>($"SELECT count(DISTINCT turn) FROM clan_deeds WHERE clan_id={clan} AND paid=1");

    public void ForgetPlayer(long player) => database.Run($"DELETE FROM clan_deeds WHERE num={player}");

    private List<Deeds> Rows(FormattableString sql) =>
        database.Rows(sql, row => new Deeds(row.GetInt64(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3)));
}
