using BrindleCove.Support.LongPlay;
using BrindleCove.Tools.Bot.Hands.MergeTable;

namespace BrindleCove.Support;

/// <summary>Plays at the merge table in a game whose time the test moves.</summary>
public static class MergeWeeks
{
    private const int Days = 7;
    private const double DaySeconds = 24 * 60 * 60;
    private const double FirstVisit = 11 * 60 * 60;

    /// <inheritdoc cref="MergeLesson.PlayMergeLesson"/>
    public static void PlayMergeLesson(this TestGame game) => new TestHands(game).PlayMergeLesson().Now();

    /// <summary>Comes once, and uses all the energy.</summary>
    public static void PlayMergeVisit(this TestGame game) => new TablePlayer(new TestHands(game), isCareless: false).Sit(new()).Now();

    /// <summary>Comes once a day. Begins with the week, and ends with it.</summary>
    public static WeekRecord PlayMergeWeek(this TestGame game, bool isCareless)
    {
        var (week, start, player) = (new WeekRecord(), Time.RealNow, new TablePlayer(new TestHands(game), isCareless));
        for (var day = 0; day < Days; day++)
        {
            WaitUntil(start + (day * DaySeconds) + FirstVisit);
            week.Today = day + 1;
            player.Sit(week, isLast: day == Days - 1).Now();
        }

        WaitUntil(start + (Days * DaySeconds) + 1);
        return week;

        void WaitUntil(double time)
        {
            game.Minimize((float)Math.Max(0, time - Time.RealNow));
            game.Seconds(1);
        }
    }
}
