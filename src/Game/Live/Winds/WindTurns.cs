using BrindleCove.Calendar;

namespace BrindleCove.Game.Live.Winds;

/// <summary>Lets the winds of the content come round on the long weekends of the calendar, one row after the other.</summary>
public static class WindTurns
{
    private const int TurnsAhead = 2;

    /// <summary>The weekend that runs or ran last, and the next ones.</summary>
    public static IReadOnlyList<BuffEventData> Make(BuffEventCollection content, long time)
    {
        var winds = content.BuffEvents;
        if (winds.Count == 0) return [];
        var number = LiveCalendar.Ours.TurnAt(LiveRows.LongWeekend, time).Number;
        return [.. Enumerable.Range(number, TurnsAhead + 1)
            .Select(i => Date(winds[LiveCalendar.PlaceInRound(i, winds.Count)], LiveCalendar.Ours.Turn(LiveRows.LongWeekend, i)))];
    }

    private static BuffEventData Date(BuffEventData wind, Turn turn) => new()
    {
        EventID = turn.Number + 1,
        StartDate = turn.Start + wind.StartDate,
        EndDate = turn.Start + wind.EndDate,
        Buffs = wind.Buffs,
    };
}
