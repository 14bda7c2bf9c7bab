using BrindleCove.Calendar;

namespace BrindleCove.Support;

/// <summary>When the islands of the calendar come, counted from the usual beginning of a test.</summary>
public static class IslandTime
{
    private const int Islands = 4;
    private const int Visits = 3;

    /// <summary>When tests usually begin, in server seconds.</summary>
    public static readonly long Begin = new DateTimeOffset(2027, 3, 1, 9, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();

    /// <summary>An hour after it has come.</summary>
    /// <param name="island">Its id, from 1 on.</param>
    /// <param name="visit">From 0 on. Each time there are other jobs and gifts.</param>
    public static double SecondsTo(int island, int visit = 0)
    {
        var first = LiveCalendar.Ours.TurnAt(LiveRows.Island, Begin).Number + 1;
        var turn = Enumerable.Range(first, Islands * Visits)
            .First(number => number % Islands == island - 1 && number / Islands % Visits == visit);
        return LiveCalendar.Ours.Turn(LiveRows.Island, turn).Start + 3600 - Begin;
    }
}
