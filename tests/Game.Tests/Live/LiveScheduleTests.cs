/*
 * Checks which turns LiveSchedule reports as the clock moves, and where TrackScale places progress
 * on a track. The callback from NewSchedule writes each report to _told, with "nothing" for a time
 * without a turn. Later moves the clock by seconds, also backwards, and Begin takes the start of
 * the turn that a save remembers, or 0 if there is none.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Economy.Rewards.Track;
using BrindleCove.Game.Live.Frame;

namespace BrindleCove.Game.Tests.Live;

public sealed class LiveScheduleTests : IDisposable
{
    private const int Day = 86400;

    private readonly TestLoop _loop = TestLoop.Start();
    private readonly List<string> _told = [];
    /// <summary>
    /// Fields are set in the order they are written, so this reads the time only after the loop has
    /// started.
    /// </summary>
    private readonly long _start = Timestamp.GetServerTimeInSeconds();
    private readonly List<Row> _rows;

    /// <summary>Three days in a row, a day without anything, and another one.</summary>
    public LiveScheduleTests() =>
        _rows = [.. new[] { 0, 1, 2, 4 }.Select(day => new Row("day " + day, _start + (day * Day), _start + ((day + 1) * Day)))];

    public void Dispose() => _loop.Dispose();

    [Fact]
    public void A_feature_hears_of_each_turn_once_at_its_first_second()
    {
        var schedule = NewSchedule();
        schedule.Begin(0);
        Later(Day - 2);
        schedule.Look();
        Assert.Equal(["day 0"], _told);
        Assert.Equal(2, schedule.SecondsLeft);
        // Two seconds lead to the first second of day 1, and each further day to the next turn or
        // the gap. The second Look must add nothing.
        foreach (var seconds in (int[])[2, Day, Day, Day])
        {
            Later(seconds);
            schedule.Look();
            schedule.Look();
        }
        Assert.Equal(["day 0", "day 1", "day 2", "nothing", "day 4"], _told);
    }

    [Theory]
    [InlineData(0, 0)] // the same turn goes on
    [InlineData(2, 1, "day 2")]
    [InlineData(3, 1, "nothing")] // what the save holds is over all the same
    [InlineData(4, 1, "day 4")]
    public void What_changed_while_the_game_was_closed_is_told_at_its_start(int daysAway, int changes, params string[] told)
    {
        Later(daysAway * Day);
        NewSchedule().Begin(_start);
        Assert.Equal(changes, _told.Count);
        Assert.Equal(told, _told);
    }

    [Fact]
    public void A_clock_set_back_brings_no_turn_back_unless_it_was_wrong()
    {
        var schedule = NewSchedule();
        Later(2 * Day);
        schedule.Begin(0);
        // Day 2 goes on with a full day left, not the three that the clock would now suggest.
        Later(-2 * Day);
        schedule.Look();
        Assert.Equal(("day 2", Day), (schedule.Running?.Name, schedule.SecondsLeft));

        // The same in the next start, which knows only the save.
        NewSchedule().Begin(_start + (2 * Day));
        Assert.Equal(["day 2"], _told);

        // Years ahead: nobody waits for that.
        NewSchedule().Begin(_start + (1000 * Day));
        Assert.Equal(["day 2", "day 0"], _told);
    }

    [Fact]
    public void A_clock_that_was_wrong_may_be_put_right_while_the_game_runs()
    {
        Later(4 * Day);
        var schedule = NewSchedule();
        schedule.Begin(0);
        // Each MoveNext takes one look. Four days back is far enough for the clock to count as
        // wrong, unlike the two days above.
        var looks = schedule.Follow();
        looks.MoveNext();
        Later(-4 * Day);
        looks.MoveNext();
        Assert.Equal(["day 4", "day 0"], _told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_turn_that_only_a_wrong_clock_has_seen_begins_no_earlier_than_others(bool isClosedMeanwhile)
    {
        _rows.Add(new("day 7", _start + (7 * Day), _start + (8 * Day)));
        Later(7 * Day);
        var schedule = NewSchedule();
        schedule.Begin(0);
        // This is day 3. On day 6 there must still be nothing, and only on day 7 is the turn told
        // again.
        Later(-4 * Day); // nothing runs then
        if (isClosedMeanwhile) (schedule = NewSchedule()).Begin(_start + (7 * Day));
        else schedule.Look();
        Assert.Equal(["day 7", "nothing"], _told);
        Later(3 * Day);
        schedule.Look();
        Assert.Equal(["day 7", "nothing"], _told);
        Later(Day);
        schedule.Look();
        Assert.Equal(["day 7", "nothing", "day 7"], _told);
    }

    /// <summary>
    /// An even track gives each of the three steps a third: 30 lies halfway between 20 and 40, so
    /// 2/3 + 1/6 = 0.8333. Otherwise the value counts, 10 / 40 = 0.25. Beyond the last step it
    /// stays at 1.
    /// </summary>
    [Theory]
    [InlineData(true, 5, 0.1667f)]
    [InlineData(true, 10, 0.3333f)]
    [InlineData(true, 30, 0.8333f)]
    [InlineData(true, 99, 1)]
    [InlineData(false, 10, 0.25f)]
    [InlineData(false, 40, 1)]
    public void A_track_stands_where_the_progress_is(bool isEven, int progress, float place) =>
        Assert.Equal(place, new TrackScale([10, 20, 40], isEven).PlaceOf(progress), 0.001f);

    private LiveSchedule<Row> NewSchedule() => new(() => _rows, row => _told.Add(row?.Name ?? "nothing"));

    private void Later(int seconds) => _loop.Clock.Skip(seconds);

    private sealed record Row(string Name, long Start, long End) : ILiveRow;
}
