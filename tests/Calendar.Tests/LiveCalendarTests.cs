/*
 * Checks the live calendar against fixed dates and by walking through it hour by hour from 2024 to
 * 2060. The tests ask for turns by row name and compare their number, start and end. Times are
 * Unix seconds, and the helper Time gives eight o'clock UTC on a date, the hour at which days and
 * turns change.
 */
namespace BrindleCove.Calendar.Tests;

public class LiveCalendarTests
{
    private static readonly LiveCalendar Ours = LiveCalendar.Ours;

    /// <summary>Also after January 2038, when dates outgrow 32 bits.</summary>
    [Fact]
    public void For_decades_something_is_on_in_every_hour_and_nothing_overlaps_itself()
    {
        string[] worthComing = [LiveRows.EchoDays, LiveRows.Island, LiveRows.Fair];
        var last = Ours.Rows.ToDictionary(row => row.Name, row => Ours.TurnAt(row.Name, Time(2024, 1, 1)));
        var faults = new List<string>();
        for (var time = Time(2024, 1, 9); time < Time(2060, 1, 1); time += 3600)
        {
            if (!worthComing.Any(row => Ours.TurnAt(row, time).IsRunning(time))) faults.Add($"{time}: neither cave, island nor fair");
            foreach (var row in Ours.Rows)
            {
                // A new turn has to carry the next number, start no earlier than the old one
                // ended, and have begun by now. Faults are gathered, so one run shows them
                // together.
                var (turn, before) = (Ours.TurnAt(row.Name, time), last[row.Name]);
                if (turn == before) continue;
                if (turn.Number != before.Number + 1 || turn.Start < before.End || turn.Start > time)
                    faults.Add($"{time}: {row.Name} {before} is followed by {turn}");
                last[row.Name] = turn;
            }
        }

        Assert.Empty(faults);
    }

    [Fact]
    public void Turns_begin_at_eight_o_clock_on_their_weekday()
    {
        Assert.Equal(new Turn(0, Time(2024, 1, 1), Time(2024, 1, 29)), Ours.TurnAt(LiveRows.Season, Time(2024, 1, 28)));
        Assert.Equal(new Turn(0, Time(2024, 1, 4), Time(2024, 1, 7)), Ours.TurnAt(LiveRows.TradeRace, Time(2024, 1, 10)));
        // The end no longer belongs to a turn: at the very second turn 0 ends, the next one is
        // already turn 1. TurnAt, in contrast, still gives the finished turn 0 on the 10th.
        Assert.Equal(new Turn(1, Time(2024, 1, 11), Time(2024, 1, 14)), Ours.RunningOrNext(LiveRows.TradeRace, Time(2024, 1, 7)));
        Assert.Equal(-1, Ours.TurnAt(LiveRows.Season, Time(2024, 1, 1) - 1).Number);
        Assert.Equal((0, 1), (Ours.DayAt(Time(2024, 1, 2) - 1), Ours.DayAt(Time(2024, 1, 2))));
        Assert.Throws<ArgumentException>(() => Ours.Row("Christmas"));
    }

    /// <summary>
    /// The remainder in C# keeps the sign: -4 % 3 is -1, yet the place in the round has to be 2.
    /// </summary>
    [Theory]
    [InlineData(-4, 2)]
    [InlineData(-1, 2)]
    [InlineData(0, 0)]
    [InlineData(5, 2)]
    public void Rows_take_turns_before_the_first_day_too(int number, int row) => Assert.Equal(row, LiveCalendar.PlaceInRound(number, 3));

    private static long Time(int year, int month, int day) =>
        new DateTimeOffset(year, month, day, 8, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds();
}
