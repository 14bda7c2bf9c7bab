/*
 * Checks winds that don't simply fill their weekend: one that comes late and pauses, some that
 * fall while the player is told of them, and some that are missing from a weekend already begun.
 * Each test starts its own game, goes to a weekend or hands out winds itself, and compares what
 * IBuffManager holds as active with what is expected.
 */
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Live.Winds.Popup;

namespace BrindleCove.Game.Tests.Live;

public sealed class WindPauseTests
{
    private const int Hour = 3600;

    /// <summary>It begins an hour late, blows for two and rests for three.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wind_may_come_late_and_rest_in_between(bool isClosedMeanwhile)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 20, content =>
            content.ChangeTable("BuffEvents", table =>
            {
                foreach (var weekend in table["BuffEvents"]!.AsArray())
                    weekend!["Buffs"] = JsonNode.Parse("""[{ "Id": 3001, "StartDelay": 60, "Lifetime": 120, "Cooldown": 180 }]""");
            })));
        var now = Timestamp.GetServerTimeInSeconds();
        // Takes the turn after the present one, so that the weekend is seen from its very start
        // even if one is running now.
        var next = LiveCalendar.Ours.TurnAt(LiveRows.LongWeekend, now).Number + 1;
        game.CloseFor(LiveCalendar.Ours.Turn(LiveRows.LongWeekend, next).Start - now);
        game.Seconds(60);
        var blowing = new List<int>();
        // Looks once an hour, a minute past the full one. Two hours of wind and three of rest
        // repeat every five, so it blows from hour 1 to 3, from 6 to 8 and again from 11. The
        // minute keeps the looks off these borders; the two seconds of each round add up to only
        // 24.
        for (var hour = 0; hour < 12; hour++)
        {
            if (game.Get<IBuffManager>().GetActiveEventBuffs().Count > 0) blowing.Add(hour);
            if (isClosedMeanwhile) game.CloseFor(Hour);
            else game.Loop.Clock.Skip(Hour);
            game.Seconds(2);
        }

        Assert.Equal([1, 2, 6, 7, 11], blowing);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Of_several_winds_only_those_that_still_blow_are_told()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var (popups, buffs) = (game.Get<PopupManager>(), game.Get<IBuffManager>());
        foreach (var wind in buffs.GetActiveEventBuffs()) buffs.RemoveBuff(wind);
        foreach (var wind in (int[])[3001, 3002, 3003])
            game.Get<ExchangeManagerWrapper>()
                .ProcessAtomic(new ExchangeData(ExchangeType.Buff, wind, Hour), LogConstants.EXCHANGE_BUFF_EARNED);
        game.Get<SignalBus>().Fire<BuffEventStartedSignal>();
        // Of the three winds one falls before the window opens and one while it is read. The
        // window has to list the two that were left and then close, although one still blows.
        FallFirst();
        Assert.True(popups.CallIn(nameof(BuffEventInfoPopup)));
        game.Seconds(1);
        var reading = popups.GetActivePopup<BuffEventInfoPopup>()!;
        Assert.Equal(buffs.GetActiveEventBuffs().Select(wind => wind.ToInfo()), reading.Data.Buffs);
        FallFirst();
        Assert.True(reading.IsClosing);

        void FallFirst() => buffs.RemoveBuff(buffs.GetActiveEventBuffs()[0]);
    }

    /// <summary>The weekend was noted, and then the power failed.</summary>
    [Fact]
    public void A_wind_that_was_lost_blows_again_at_the_next_start()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var now = Timestamp.GetServerTimeInSeconds();
        var turn = LiveCalendar.Ours.RunningOrNext(LiveRows.LongWeekend, now);
        if (!turn.IsRunning(now)) game.CloseFor(turn.Start - now + 60);
        // The names from before the removal are what the next start has to bring back, in the same
        // order.
        var winds = game.Get<IBuffManager>().GetActiveEventBuffs();
        foreach (var wind in winds) game.Get<IBuffManager>().RemoveBuff(wind);
        game.CloseFor(60);
        Assert.Equal(winds.Select(wind => wind.CleanName), game.Get<IBuffManager>().GetActiveEventBuffs().Select(wind => wind.CleanName));
    }
}
