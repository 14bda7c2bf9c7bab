namespace BrindleCove.Backend.Clans;

/// <summary>What a player may do only so often. It is kept by their account, so another clan gives nothing back.</summary>
internal sealed class Allowances(Database database)
{
    /// <summary>A game's clock may be so far from this one.</summary>
    public const int ClockGapSeconds = 60;

    private const int AskEverySeconds = 6 * Moment.Hour;

    /// <summary>More than anybody achieves: each of them brings the others a gift.</summary>
    private const int NewsADay = 12;

    /// <returns>False: they have asked for energy not long ago.</returns>
    public bool TakeAsk(long player, long now) =>
        database.Run($"UPDATE users SET last_ask={now} WHERE num={player} AND last_ask<={now - AskEverySeconds + ClockGapSeconds}") > 0;

    public void GiveAskBack(long player) => database.Run($"UPDATE users SET last_ask=0 WHERE num={player}");

    /// <returns>False: they have told enough for today.</returns>
    public bool TakeNews(long player, long now)
    {
        var day = now / Moment.Day;
        return database.Run($"""
            UPDATE users SET news=CASE WHEN news_day={day} THEN news+1 ELSE 1 END, news_day={day}
            WHERE num={player} AND (news_day<>{day} OR news<{NewsADay})
            """) > 0;
    }

    /// <summary>After a clock was set back nobody waits until it is there again.</summary>
    public void TurnBack(long now) => database.Run($"UPDATE users SET last_ask={now} WHERE last_ask>{now}");
}
