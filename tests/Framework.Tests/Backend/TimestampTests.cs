/*
 * Checks how the game's idea of the backend's time follows its answers, the device's clock, pauses
 * and restarts. The device folder outlives the loop, so a test plays a restart by ending one loop
 * and starting another on the same folder. Tell plays an answer of the backend, AheadOfDevice
 * reads the offset in use, and _story collects the events in their order. Only the Start without a
 * date listens to those events.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Support.Saves;

namespace BrindleCove.Tests.Framework.Backend;

public sealed class TimestampTests : IDisposable
{
    private readonly DeviceFolder _device = new();
    private readonly List<string> _story = [];
    private TestLoop _loop;

    public TimestampTests() => _loop = Start();

    public void Dispose()
    {
        _loop.Dispose();
        _device.Dispose();
    }

    [Fact]
    public void The_backends_time_counts_and_is_remembered()
    {
        Assert.Equal(0, AheadOfDevice());
        Tell(30);
        Assert.Equal(30, AheadOfDevice());
        Tell(149); // 119 more: an answer that was slow
        Assert.Equal(30, AheadOfDevice());
        // From 30 to 150 is 120 seconds, which is enough to be taken over, while the 119 before
        // were not. The jump is told as old minus new, 30 - 150 = -120. The very first offset of
        // 30 was told without a jump.
        Tell(150);
        Assert.Equal(150, AheadOfDevice());
        Assert.Equal(["offset 30", "offset 150", "jump -120, number 1"], _story);

        _loop.Dispose();
        _loop = Start();
        Assert.Equal(150, AheadOfDevice());
        _story.Clear();
        // Only 10 seconds from the remembered 150, yet it is taken: the first answer after a start
        // isn't held to the 120 seconds.
        Tell(160);
        Assert.Equal(["offset 160"], _story);
    }

    [Fact]
    public void Turning_the_devices_clock_while_the_game_is_away_changes_nothing()
    {
        _loop.Clock.Start -= TimeSpan.FromDays(7); // while it runs, that counts, and it isn't taken back later
        var before = Timestamp.GetServerTimeInSeconds();
        _loop.Window.Minimize();
        // The frame lets the game notice that it is away before the clock is turned.
        _loop.Frames(1);
        _loop.Clock.Start += TimeSpan.FromHours(1);
        _loop.Clock.Skip(60);
        _loop.Window.Restore();
        _loop.Frames(1);
        // Of the hour and the 60 seconds that the device's clock moved, only the 60 that really
        // passed may count. None of them is time with the screen on.
        Assert.InRange(Timestamp.GetServerTimeInSeconds() - before, 60, 61);
        Assert.InRange(Timestamp.GetScreenOnTime(), 0, 1);
    }

    /// <summary>Further than an offset reaches: what is missing must not come out on the other side.</summary>
    [Fact]
    public void A_clock_that_is_a_lifetime_ahead_is_put_right_while_the_game_is_away()
    {
        var right = _loop.Clock.Start;
        // 73 years are about 2.3 billion seconds, more than an int holds. The offset has to stop
        // at int.MinValue and not wrap round to a positive number.
        _loop.Clock.Start = right.AddYears(73);
        Timestamp.UpdateServerTime(new DateTimeOffset(right).ToUnixTimeSeconds());
        Assert.Equal(int.MinValue, AheadOfDevice());

        _loop.Window.Minimize();
        _loop.Frames(1);
        _loop.Clock.Start = right;
        _loop.Window.Restore();
        _loop.Frames(1);
        Assert.True(Timestamp.IsServerTimeOffsetUnconfirmed);
        Tell(0);
        Assert.Equal(0, AheadOfDevice());
        Assert.Empty(_loop.Errors);
    }

    [Fact]
    public void A_game_that_first_asks_for_the_time_as_it_is_put_away_finds_the_same_day_again()
    {
        _loop.Dispose();
        // Started without the helper, because subscribing to the events would already touch
        // Timestamp. LateRiser has to be the first to ask, in the midst of the pause.
        _loop = TestLoop.Start(new() { DataFolder = _device.Path });
        _loop.Frames(1);
        new SceneObject("late").Add<LateRiser>();
        _loop.Minimize(60);
        Assert.Equal(0, AheadOfDevice());
    }

    [Fact]
    public void Who_never_closes_the_game_is_still_counted_as_there_after_weeks()
    {
        // About 23 days. Floats of this size lie 0.125 apart, so a sum kept in one would swallow a
        // sixtieth of a second and stand still.
        _loop.Clock.Skip(2_000_000);
        _loop.Frames(1);
        var before = Timestamp.GetScreenOnTime();
        _loop.Seconds(10);
        Assert.InRange(Timestamp.GetScreenOnTime() - before, 9, 11);
    }

    [Fact]
    public void Time_goes_on_while_the_machine_sleeps()
    {
        var before = Timestamp.GetServerTimeInSeconds();
        _loop.Sleep(600);
        Assert.InRange(Timestamp.GetServerTimeInSeconds() - before, 600, 601);
    }

    /// <summary>A battery is empty: the device begins again with its first day. A backend on it goes on from the last save.</summary>
    [Fact]
    public void A_date_that_nobody_can_believe_stops_no_clock_and_moves_none()
    {
        var right = _loop.Clock.Start;
        _loop.Seconds(30);
        var before = Timestamp.GetServerTimeInSeconds();
        _loop.Dispose();
        for (var start = 0; start < 2; start++)
        {
            _loop = Start(DateTime.UnixEpoch);
            // Both starts have the date of 1970, and the backend tells 0 and then 600 seconds
            // after before. With the 600 skipped, the game must stand at 600 and then at 1200.
            Timestamp.UpdateServerTime(before + (600 * start));
            _loop.Clock.Skip(600);
            Assert.InRange(Timestamp.GetServerTimeInSeconds() - before, 600 * (start + 1), (600 * (start + 1)) + 2);
            _loop.Dispose();
        }

        _loop = Start(right.AddDays(3));
        // The huge offset that belonged to the 1970 date must not be added to a date that can be
        // believed again.
        Assert.Equal(0, AheadOfDevice());
        Assert.Equal(right.AddDays(3), Timestamp.GetServerDateTime(), TimeSpan.FromSeconds(1));
        _loop.Clock.Start = DateTime.UnixEpoch; // while it runs
        _loop.Clock.Skip(600);
        Assert.Equal(right.AddDays(3).AddSeconds(600), Timestamp.GetServerDateTime(), TimeSpan.FromSeconds(1));
    }

    [Fact]
    public void After_a_power_cut_that_has_emptied_the_battery_at_most_a_minute_is_missing()
    {
        _loop.Seconds(150);
        Preferences.Flush();
        var before = Timestamp.GetServerTimeInSeconds();
        _loop.Kill();
        _loop = Start(DateTime.UnixEpoch);
        // 60 seconds may be lost since the time was last stored, and one more by rounding to whole
        // seconds. Below zero the game would have run ahead.
        Assert.InRange(before - Timestamp.GetServerTimeInSeconds(), 0, 61);
    }

    private TestLoop Start(DateTime date)
    {
        var loop = TestLoop.Start(new() { DataFolder = _device.Path });
        // Set before the first frame, so that the game's first frame already sees this date.
        loop.Clock.Start = date;
        loop.Frames(1);
        return loop;
    }

    private TestLoop Start()
    {
        var loop = TestLoop.Start(new() { DataFolder = _device.Path });
        loop.Frames(1);
        Timestamp.OnServerTimeOffsetChanged += offset => _story.Add($"offset {offset}");
        Timestamp.OnTimeJump += (seconds, number) => _story.Add($"jump {seconds}, number {number}");
        return loop;
    }

    private static long AheadOfDevice() => Timestamp.GetServerTimeInSeconds() - Timestamp.GetSystemLocalTime();
    private static void Tell(int secondsAhead) => Timestamp.UpdateServerTime(Timestamp.GetSystemLocalTime() + secondsAhead);

    private sealed class LateRiser : Component
    {
        protected override void OnApplicationPause(bool paused) => Timestamp.GetServerTimeInSeconds();
    }
}
