/*
 * Runs the timer manager inside a simulated game and checks when a timer tells its subscriber, and
 * for how many periods, while the game is closed, killed, minimised, asleep or has its clock
 * moved. A test starts a timer for an Owner, lets time pass or shifts the clock, and then reads
 * what the Owner noted. After a restart the timers have no subscriber, so a new Owner must be
 * bound before it can be told of a finish.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Economy;

public sealed class TimerTests
{
    private static readonly TimerIdentifier Oven = new("Bakery", "Oven");

    /// <summary>
    /// In the first case 1,000 seconds hold three whole periods of 300 and 100 seconds of the
    /// fourth, so one call reports 3 and 200 seconds are left. A timer that doesn't repeat reports
    /// 1 and is over. A clock that went backwards leaves 300 seconds, not 300 and a day.
    /// </summary>
    [Theory]
    [InlineData(true, 1_000, "3", 200)]
    [InlineData(true, 100, "", 200)]
    [InlineData(false, 1_000, "1", 0)]
    [InlineData(false, 100, "", 200)]
    [InlineData(true, -86_400, "", 300)] // the clock was a day ahead, and somebody has set it right
    [InlineData(false, -86_400, "", 300)]
    public void Timers_run_on_while_the_game_is_closed(bool isRepeating, int secondsAway, string told, int secondsLeft)
    {
        using var game = new EconomyGame().Start();
        game.Get<TimerManager>().StartTimer(new Owner(), Oven, 300, isRepeating);
        game.Close(secondsAway).Start();

        var owner = new Owner();
        var timers = game.Get<TimerManager>();
        // What ended meanwhile is told as soon as the group is bound, before more game time
        // passes.
        timers.BindAllUnboundedTimers(owner, "Bakery");
        Assert.Equal(told, owner.Told);
        Assert.Equal(secondsLeft, timers.GetSecondsToFinish(Oven), 2f);
        game.Game.Seconds(secondsLeft + 2);
        Assert.Equal(secondsLeft == 0 ? told : told + "1", owner.Told);
    }

    [Fact]
    public void An_owner_may_end_or_restart_a_timer_that_calls()
    {
        using var game = new EconomyGame().Start();
        var timers = game.Get<TimerManager>();
        // The timer is deleted from within its own call. In 35 seconds it would have finished
        // three times, but the first call is the last.
        var owner = new Owner { OnFinish = () => timers.DeleteTimer(Oven) };
        timers.StartTimer(owner, Oven, 10, isRepeating: true);
        game.Game.Seconds(35);
        Assert.Equal("1", owner.Told);

        // The timer starts its successor under the same identifier while it is being told: it ends
        // at 10 seconds, the next at 15, and the one after that is due at 20, past the 16 played.
        // Two calls join the earlier one.
        owner.OnFinish = () => timers.StartTimer(owner, Oven, 5, isRepeating: false);
        timers.StartTimer(owner, Oven, 10, isRepeating: false);
        game.Game.Seconds(16);
        Assert.Equal("111", owner.Told);
    }

    [Fact]
    public void A_timer_has_one_owner()
    {
        using var game = new EconomyGame().Start();
        var timers = game.Get<TimerManager>();
        timers.StartTimer(new Owner(), Oven, 10, isRepeating: false);
        var refused = Assert.Throws<InvalidOperationException>(() => timers.BindTimer(new Owner(), Oven));
        Assert.Equal("Timer already bounded to another subscriber -> Bakery_Oven", refused.Message);
        // Unbinding frees the timer without deleting it, and DeleteGroup then passes over it: the
        // next BindTimer still finds it.
        timers.UnbindTimer(Oven);
        timers.DeleteGroup("Bakery"); // only of those that have one
        Assert.True(timers.BindTimer(new Owner(), Oven));
        timers.DeleteGroup("Bakery");
        Assert.False(timers.IsTimerExist(Oven));
    }

    [Fact]
    public void Nothing_repeats_without_a_period()
    {
        using var game = new EconomyGame().Start();
        var (timers, owner) = (game.Get<TimerManager>(), new Owner());
        // A repeating timer of zero seconds would be due again at once without end, so it is
        // neither kept nor told.
        timers.StartTimer(owner, Oven, 0, isRepeating: true);
        Assert.Equal((false, ""), (timers.IsTimerExist(Oven), owner.Told));
    }

    [Fact]
    public void Timers_outlive_a_game_that_is_killed_but_not_an_owner_who_ends_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        TimerIdentifier[] all = [Oven, new("Bakery", "Mill"), new("Bakery", "Bell")];
        foreach (var timer in all) game.Get<TimerManager>().StartTimer(new Owner(), timer, 300, isRepeating: timer == all[2]);
        game.Get<DataManager>().Save();
        game.Seconds(1);
        game.Kill();

        var timers = game.Get<TimerManager>();
        // Oven and Mill are due at the same moment. The baker deletes Mill when told of Oven, so
        // the miller must hear nothing although that timer was due too.
        var (baker, miller) = (new Owner { OnFinish = () => timers.DeleteTimer(all[1]) }, new Owner());
        var ringer = new Owner { OnFinish = () => timers.DeleteTimer(all[2]) };
        Assert.True(timers.BindTimer(baker, all[0]) && timers.BindTimer(miller, all[1]) && timers.BindTimer(ringer, all[2]));
        game.Minimize(700);
        game.Seconds(310);
        // Lengths count calls, not periods: Bell may report both periods of the 700 seconds in one
        // call, but once deleted it must stay silent for the 310 that follow.
        Assert.Equal((1, 0, 1), (baker.Told.Length, miller.Told.Length, ringer.Told.Length));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Minimised_or_asleep_a_timer_is_up_to_date_on_return()
    {
        using var game = new EconomyGame().Start();
        var owner = new Owner();
        game.Get<TimerManager>().StartTimer(owner, Oven, 100, isRepeating: true);
        // 250 seconds hold two periods, told in one call, and 50 seconds carry over. With the 200
        // asleep that makes 250 again, hence another 2.
        game.Game.Minimize(250);
        Assert.Equal("2", owner.Told);
        game.Game.Sleep(200);
        Assert.Equal("22", owner.Told);
    }

    /// <summary>Everybody waits for the whole time once more at most, and nobody gains the days that are gone.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_clock_may_be_set_back_while_the_game_is_open(bool isMinimized)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        var (timers, owner) = (game.Get<TimerManager>(), new Owner());
        TimerIdentifier[] all =
            [Oven, new("Bakery", "Mill"), game.Get<EnergyManager>().GetEnergyHandler(ScoreType.Energy).GetTimerIdentifier()];
        timers.StartTimer(owner, all[0], 300, isRepeating: false);
        timers.StartTimer(owner, all[1], 300, isRepeating: true);
        game.Seconds(30);

        if (isMinimized) game.Loop.Window.Minimize();
        game.Frames(1);
        game.Loop.Clock.Start -= TimeSpan.FromDays(7);
        game.Loop.Window.Restore();
        game.Seconds(15); // the backend has told its time
        // A plain difference to the old end would now show a week too much; no timer may show more
        // than its own duration.
        Assert.All(all, timer => Assert.InRange(timers.GetSecondsToFinish(timer), 1, timers.GetTimer(timer)!.DurationSeconds));

        game.Minimize(1);
        game.Seconds(1);
        Assert.Equal(("", 1), (owner.Told, game.Count(ExchangeType.Score, ScoreType.Energy)));
        game.Seconds(300);
        // One call from each of the two bakery timers: neither waited longer than a whole period
        // after the change, and the repeating one hasn't reached its second.
        Assert.Equal("11", owner.Told);
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Energy), 2, 10);
    }

    [Fact]
    public void What_ends_at_a_moment_ends_then_also_after_the_clock_was_set_back()
    {
        using var game = new EconomyGame().Start();
        var (timers, owner) = (game.Get<TimerManager>(), new Owner());
        // Given an end moment instead of a duration, the timer follows the clock: after 30 seconds
        // 270 are left, and setting back by 100 makes that 370. At 360 it is silent, by 375 it has
        // been told.
        timers.StartTimer(owner, Oven, Timestamp.GetServerDateTime().AddSeconds(300));
        game.Game.Seconds(30);
        game.Game.Clock.Start -= TimeSpan.FromSeconds(100);
        game.Game.Seconds(360);
        Assert.Equal("", owner.Told);
        game.Game.Seconds(15);
        Assert.Equal("1", owner.Told);
    }

    /// <summary>As when a machine hears the right time only after its start. What shows no time left is done.</summary>
    [Theory]
    [InlineData(30, 12)]
    [InlineData(299.95f, 13)] // it was about to end anyway
    public void A_clock_may_be_set_ahead_while_the_game_is_open(float secondsBefore, int periods)
    {
        using var game = new EconomyGame().Start();
        var (timers, once, again) = (game.Get<TimerManager>(), new Owner(), new Owner());
        timers.StartTimer(once, Oven, 300, isRepeating: false);
        timers.StartTimer(again, new("Bakery", "Mill"), 300, isRepeating: true);
        game.Game.Seconds(secondsBefore);
        // 30 seconds, an hour and 5 seconds make 3,635, which holds 12 periods of 300; with 299.95
        // it is 3,904.95, which holds 13.
        game.Game.Clock.Start += TimeSpan.FromHours(1);
        game.Game.Seconds(5);
        Assert.Equal((1, periods), (once.Periods, again.Periods));
    }

    /// <summary>
    /// Told strings the numbers together, so "3" is one call for three periods and "111" three
    /// calls for one each; Periods holds the sum, however the calls were split. OnFinish runs after
    /// both are noted but still within the manager's call, which lets a test delete or restart
    /// timers from there.
    /// </summary>
    private sealed class Owner : ITimerSubscriber
    {
        /// <summary>The periods of each call.</summary>
        public string Told { get; private set; } = "";
        public int Periods { get; private set; }
        public Action? OnFinish { get; set; }

        public void TimerFinished(TimerIdentifier identifier, int callTimes)
        {
            Told += callTimes;
            Periods += callTimes;
            OnFinish?.Invoke();
        }
    }
}
