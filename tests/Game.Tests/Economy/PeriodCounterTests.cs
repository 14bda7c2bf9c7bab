/*
 * Checks a counter whose stored value ends at fixed moments of server time, here at each multiple
 * of 20 seconds, and which calls back when that happens. Tests store a value, carry the clock up
 * to or over such a moment by playing, sleeping or minimizing, and then count the callbacks or
 * read the value again. Each counter is set up with the same key, so a value stored through one
 * can be read through another.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Tests.Economy;

/// <summary>Values that begin anew for everybody at the same moment.</summary>
public class PeriodCounterTests
{
    private const int Period = 20;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_value_holds_until_its_period_ends(bool isOnline)
    {
        using var game = TestGame.Start(options => options.IsOnline = isOnline);
        // Offline the condition holds at once. Online the wait makes sure that the connection
        // stands before a value is stored.
        game.RunUntil(() => !isOnline || game.Get<UserManager>().PelkoStatus == PelkoStatus.Online);
        var resets = 0;
        using var counter = New(game, () => resets++);
        counter.SetData(new List<int> { 3, 5 });
        game.Seconds(1);

        Assert.Equal("3 5", Read(game));
        // Plays until 2 seconds past the next limit. At server time 47 that is 20 - 7 + 2 = 15
        // seconds, up to 62.
        game.Seconds(Period - (Timestamp.GetServerTimeInSeconds() % Period) + 2);
        Assert.Equal((1, "none"), (resets, Read(game)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_period_also_ends_while_nobody_plays(bool isAsleep)
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
        var resets = 0;
        using var counter = New(game, () => resets++);
        counter.SetData(new List<int> { 3, 5 });
        // A full period spent away crosses a limit wherever in the period it began.
        if (isAsleep) game.Loop.Sleep(Period);
        else game.Minimize(Period);
        game.Seconds(1.5f);
        Assert.Equal(1, resets);
    }

    [Fact]
    public void A_value_that_comes_as_the_next_period_begins_ends_the_old_one_and_holds()
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
        var resets = 0;
        using var counter = New(game, () => resets++);
        counter.SetData(new List<int> { 3, 5 });
        // Sleeps exactly up to the limit, from 47 to 60 for instance. The new value is then stored
        // before any frame has run, so the old one must be ended once without taking the new one
        // with it.
        game.Loop.Sleep(Period - (Timestamp.GetServerTimeInSeconds() % Period));
        counter.SetData(new List<int> { 7 });
        game.Seconds(2);
        Assert.Equal((1, "7"), (resets, Read(game)));
    }

    [Fact]
    public void Whoever_comes_back_as_the_next_period_begins_finds_no_value()
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
        // The counter is gone before the period ends, so no living counter can clear the value.
        // Whoever loads it later has to see that its time is over.
        using (var counter = New(game, () => { })) counter.SetData(new List<int> { 3, 5 });
        game.Loop.Sleep(Period - (Timestamp.GetServerTimeInSeconds() % Period));
        Assert.Equal((0, "none"), (Timestamp.GetServerTimeInSeconds() % Period, Read(game)));
    }

    [Fact]
    public void A_value_that_the_backend_never_heard_of_ends_with_its_period_too()
    {
        using var game = TestGame.Start();
        game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online);
        var resets = 0;
        using var counter = New(game, () => resets++);
        game.IsOnline = false; // and nobody has noticed yet
        counter.SetData(new List<int> { 3, 5 });
        game.Seconds(Period + 2);
        Assert.Equal(1, resets);
    }

    [Fact]
    public void A_value_that_the_backend_keeps_only_as_the_next_period_begins_ends_there_too()
    {
        using var game = TestGame.Start();
        game.RunUntil(() => game.Get<UserManager>().PelkoStatus == PelkoStatus.Online);
        var resets = 0;
        using var counter = New(game, () => resets++);
        var sinceEpoch = (Timestamp.GetServerDateTime() - DateTime.UnixEpoch).TotalSeconds;
        // Stops just under half a second before the limit. From 47.2 the sleep is 20 - 7.701 =
        // 12.299 seconds, up to 59.499, which still rounds to 59. The value is thus stored in the
        // old period, and the next one begins a moment later.
        game.Loop.Clock.Sleep(Period - ((sinceEpoch + 0.501) % Period)); // whole seconds are rounded
        counter.SetData(new List<int> { 3, 5 });
        game.Seconds(2);
        Assert.Equal(1, resets);
    }

    [Fact]
    public void Who_has_gone_hears_of_no_value_that_comes_later()
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
        var resets = 0;
        var counter = New(game, () => resets++);
        counter.Dispose();
        counter.SetData(new List<int> { 3, 5 });
        game.Seconds(Period + 2);
        Assert.Equal(0, resets);
    }

    [Fact]
    public void A_copy_that_nobody_can_read_is_as_good_as_none()
    {
        using var game = TestGame.Start(options => options.IsOnline = false);
        using var counter = New(game, () => { });
        // A text is stored where a list of numbers will be read, so loading has to fail and give
        // the answer for no value.
        counter.SetData("three and five");
        game.Seconds(1);
        Assert.Equal("none", Read(game));
    }

    /// <summary>
    /// Reads the value by loading it and by asking for the current one, and insists that both
    /// agree. The answers come through callbacks, so an empty string stands for no answer yet, and
    /// an empty list would never end the wait.
    /// </summary>
    private static string Read(TestGame game)
    {
        var (answer, current) = ("", "");
        using var counter = New(game, () => { });
        counter.Load<List<int>>(value => answer = string.Join(' ', value), _ => answer = "none");
        game.RunUntil(() => answer.Length > 0);
        counter.GetCurrent<List<int>>(value => current = value == null ? "none" : string.Join(' ', value));
        game.RunUntil(() => current.Length > 0);
        Assert.Equal(answer, current);
        return answer;
    }

    private static TmpCounterHelper New(TestGame game, Action reset)
    {
        var counter = game.Get<TmpCounterHelper>();
        counter.Initialize(Period, "walks", reset);
        return counter;
    }
}
