namespace BrindleCove.Backend.Clans.Life;

/// <summary>How far the life of a clan has been told, and its mood.</summary>
internal sealed class LifeStore(Database database, Rhythm rhythm)
{
    /// <summary>
    /// Until when clans are quiet because somebody may be in danger. The store only says that they are quiet, as if somebody were sad:
    /// nobody who can read it shall learn more.
    /// </summary>
    private readonly Dictionary<int, long> _gentleUntil = [];

    /// <summary>The last minute, counted since 1970, of which something is known. None for a clan that never had a player.</summary>
    public long? LastMinute(int clan) => database.Value<long?>($"SELECT minute FROM clan_life WHERE clan_id={clan}");

    public void SetLastMinute(int clan, long minute) => database.Run($"""
        INSERT INTO clan_life(clan_id, minute) VALUES({clan}, {minute}) ON CONFLICT DO UPDATE SET minute=excluded.minute
        """);

    /// <summary>
    /// Somebody wrote something heavy, so nobody jokes or asks for anything for a while. That is written down even if they may be in
    /// danger: whoever quits and comes back within the hour mustn't find a merry clan.
    /// </summary>
    public void BeQuiet(int clan, long now, bool isDanger)
    {
        var until = EndOfQuiet(now);
        if (isDanger || MoodOf(clan, now) == Mood.Gentle) _gentleUntil[clan] = until;
        database.Run($"""
            INSERT INTO clan_life(clan_id, minute, quiet_until) VALUES({clan}, 0, {until})
            ON CONFLICT DO UPDATE SET quiet_until=excluded.quiet_until
            """);
    }

    /// <summary>Once it is over, the store no longer tells that there was a quiet hour.</summary>
    /// <param name="now">Until then the life of all clans has been told. What happened in that hour must still be told quietly.</param>
    public void ForgetQuiet(long now) => database.Run($"UPDATE clan_life SET quiet_until=0 WHERE quiet_until BETWEEN 1 AND {now}");

    /// <summary>After a clock was set back nobody is quiet until it is there again, or has told all there is to tell until then.</summary>
    /// <param name="newsToCome">So high is only what was said of tasks that are still to come.</param>
    public void TurnBack(long now, long newsToCome)
    {
        var latest = EndOfQuiet(now);
        foreach (var (clan, until) in _gentleUntil.ToList()) _gentleUntil[clan] = Math.Min(until, latest);
        database.Run($"UPDATE clan_life SET quiet_until=0 WHERE quiet_until>{latest}");
        database.Run($"UPDATE clan_life SET minute={now / Moment.Minute} WHERE minute>{now / Moment.Minute}");
        database.Run($"UPDATE clan_life SET news=0 WHERE news>={newsToCome}");
    }

    public bool IsQuiet(int clan, long now) => MoodOf(clan, now) != Mood.Merry;

    public Mood MoodOf(int clan, long now)
    {
        if (_gentleUntil.GetValueOrDefault(clan) > now) return Mood.Gentle;
        return database.Value<long>($"SELECT quiet_until FROM clan_life WHERE clan_id={clan}") > now ? Mood.Calm : Mood.Merry;
    }

    /// <summary>What was last said about the shared task, or left unsaid, as a number that rises with every turn and stage.</summary>
    public long LastNews(int clan) => database.Value<long>($"SELECT news FROM clan_life WHERE clan_id={clan}");

    public void SetLastNews(int clan, long news) => database.Run($"UPDATE clan_life SET news={news} WHERE clan_id={clan}");

    public void DropOf(int clan)
    {
        database.Run($"DELETE FROM clan_life WHERE clan_id={clan}");
        _gentleUntil.Remove(clan);
    }

    private long EndOfQuiet(long now) => now + (rhythm.SoftMinutes * Moment.Minute);
}

/// <summary>How neighbours speak.</summary>
internal enum Mood
{
    Merry,

    /// <summary>
    /// Somebody is sad: no jokes, but who says something friendly or asks for help with their beds gets an answer to that.
    /// </summary>
    Calm,

    /// <summary>Somebody may be in danger: nothing but kind words.</summary>
    Gentle,
}
