namespace BrindleCove.Backend.Clans.Help;

/// <summary>Somebody's wish for energy, which the others fill together.</summary>
/// <param name="Form">What the asker's game wrote, as <see cref="HelpForm"/> reads it; none for neighbours.</param>
/// <param name="IsCollected">The asker has taken the energy.</param>
internal sealed record Help(long Id, int Clan, long Asker, int Goal, long Created, long Expires, bool IsCollected, string? Form);

internal readonly record struct Aid(long Helper, int Amount, long Time);

/// <summary>Requests for energy, and who has helped.</summary>
internal sealed class HelpStore(Database database)
{
    public Help? Find(long id) =>
        Rows($"SELECT id, clan_id, num, goal, created, expires, collected, form FROM clan_helps WHERE id={id}").FirstOrDefault();

    /// <param name="after">Only those with higher ids.</param>
    public List<Help> Of(int clan, long now, long after = 0, int count = int.MaxValue) => Rows($"""
        SELECT id, clan_id, num, goal, created, expires, collected, form FROM clan_helps
        WHERE clan_id={clan} AND expires>{now} AND id>{after} ORDER BY id LIMIT {count}
        """);

    public Help Add(int clan, long asker, int goal, long now, long expires, string? form) => Find(database.Value<long>($"""
        INSERT INTO clan_helps(clan_id, num, goal, created, expires, form)
        VALUES({clan}, {asker}, {goal}, {now}, {expires}, {form}) RETURNING id
        """))!;

    public List<Aid> AidsTo(long help) => database.Rows(
        $"SELECT num, value, at FROM clan_aids WHERE help_id={help} ORDER BY at, num", row =>
            new Aid(row.GetInt64(0), row.GetInt32(1), row.GetInt64(2)));

    /// <summary>Whoever helps again adds to what they have given.</summary>
    public void AddAid(long help, Aid aid) => database.Run($"""
        INSERT INTO clan_aids(help_id, num, value, at) VALUES({help}, {aid.Helper}, {aid.Amount}, {aid.Time})
        ON CONFLICT DO UPDATE SET value=value+excluded.value, at=excluded.at
        """);

    public void Collect(long help) => database.Run($"UPDATE clan_helps SET collected=1 WHERE id={help}");

    public void Remove(long help) => database.Run($"DELETE FROM clan_helps WHERE id={help}");

    public void RemoveOf(long asker) => database.Run($"DELETE FROM clan_helps WHERE num={asker}");

    /// <summary>What they have asked for goes. What they have given stays with the others, but nothing tells any more by whom.</summary>
    public void ForgetPlayer(long player)
    {
        RemoveOf(player);
        var aids = database.Rows($"DELETE FROM clan_aids WHERE num={player} RETURNING help_id, value, at", row =>
            (Help: row.GetInt64(0), Aid: new Aid(MemberStore.Gone, row.GetInt32(1), row.GetInt64(2))));
        foreach (var (help, aid) in aids) AddAid(help, aid);
    }

    public void DropOf(int clan) => database.Run($"DELETE FROM clan_helps WHERE clan_id={clan}");

    /// <summary>After a clock was set back, requests from the future count as new ones, and help from there as given just now.</summary>
    public void TurnBack(long now)
    {
        database.Run($"UPDATE clan_helps SET created={now}, expires=expires-created+{now} WHERE created>{now}");
        database.Run($"UPDATE clan_aids SET at={now} WHERE at>{now}");
    }

    public void Sweep(long until) => database.Run($"DELETE FROM clan_helps WHERE expires<={until}");

    private List<Help> Rows(FormattableString sql) => database.Rows(sql, row => new Help(
        row.GetInt64(0), row.GetInt32(1), row.GetInt64(2), row.GetInt32(3), row.GetInt64(4), row.GetInt64(5), row.GetInt64(6) != 0,
        row.IsDBNull(7) ? null : row.GetString(7)));
}
