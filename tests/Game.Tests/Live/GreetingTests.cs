/*
 * Checks which windows open by themselves when a player arrives, stays or returns, and that they
 * neither pile up nor get in the way. The tests start a game of their own, bring it into a certain
 * state, let time pass and then look at PopupManager. Seconds and RunUntil let the game run on,
 * while CloseFor ends it and starts it again later, after which services are fetched anew.
 * Greetings closes and collects what opens, and Join enters a contest for the test of returning
 * players.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Start.MainScene;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Tests.Live;

public class GreetingTests
{
    private const int Day = LiveCalendar.Day;
    /// <summary>
    /// Eight hours in seconds, as text because settings hold strings. Absences of Day or Day / 2 go
    /// beyond it, pauses of 60 or 600 seconds stay within it.
    /// </summary>
    private const string Evening = "28800";
    private const string Title = "ui.popup.goldpass.rewardpopup.autoclaim.header";

    /// <summary>What the gifts of a board come in. Its own window leads there.</summary>
    private const string GiftsOfBoard = "BoardRewardPopup";

    /// <summary>Meanwhile a season has ended with gifts left, as have the contests that the player had joined.</summary>
    /// <param name="daysAway">Since the last visit.</param>
    /// <param name="lastVisit">So many days before the season ended.</param>
    /// <param name="expected">In their order.</param>
    [Theory]
    [InlineData(1, 0.5, "GoldPassFinishPopup")]
    [InlineData(7, 3, "GoldPassFinishPopup EnergyLeaderboardPopup TradeRaceLeaderboardPopup")]
    [InlineData(30, 3, "ComebackPopup")]
    public void Whoever_comes_back_is_greeted_briefly_though_everything_is_due(int daysAway, double lastVisit, string expected)
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsCompany) = ("Base", 14, true);
            options.Settings["TournamentEnabled"] = "true";
        });
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        game.Get<DailyGiftManager>().SetGiftDay(1);
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.GoldPassEventScore, 40), 0);
        game.Get<GoldPassManager>().UpdateLastShownStage(); // they have looked at it
        var now = Timestamp.GetServerTimeInSeconds();
        // CloseFor takes a length, so the current time is taken off the wanted moment. With
        // lastVisit 0.5 the visit begins ten minutes later than twelve hours before the season's
        // end, and one day away leads about half a day past it. With 3 and 7 days it is about four
        // days past the end, with 3 and 30 about 27.
        game.CloseFor(LiveCalendar.Ours.TurnAt(LiveRows.Season, now).End - (lastVisit * Day) + 600 - now);
        // The result is dropped: what is due at this visit is closed here, so that the list
        // compared below holds what the absence has brought.
        Greetings(game);
        Join(game, EventType.Default);
        Join(game, EventType.TradeRace);

        game.CloseFor((daysAway * Day) + 60);
        Assert.Equal(expected.Split(' '), Greetings(game).Except([GiftsOfBoard]));
        Assert.Empty(game.Errors);
    }

    /// <summary>Four weeks in which all that the calendar knows comes and goes.</summary>
    [Fact]
    public void Whoever_comes_every_day_meets_two_windows_at_most()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsCompany) = ("Base", 22, true);
            options.Settings["TournamentEnabled"] = "true";
        });
        game.Get<IProfileManager>().ChangeUsername("Pebble");
        var visits = new List<string>();
        // Makes 29 visits. Day 0 isn't judged, as a first visit may show more. Busy days are
        // gathered instead of asserted at once, so one failure names them together.
        for (var day = 0; day <= 28; day++)
        {
            var windows = Greetings(game).Except([GiftsOfBoard]).ToList();
            if (day > 0 && windows.Count > 2) visits.Add($"day {day}: {string.Join(", ", windows)}");
            game.CloseFor(Day + 60);
        }
        Assert.Empty(visits);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The three waits are far enough apart to be told from one another: 10 seconds alone on the
    /// island, 60 between two windows, 200 after the greeting. A check just below a limit and a
    /// RunUntil just beyond it hold the wait from both sides.
    /// </summary>
    [Fact]
    public void Whoever_arrives_sees_the_island_first_and_then_two_windows_at_most()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[UnaskedWindows.SecondsAloneKey] = "10";
            options.Settings[UnaskedWindows.SecondsBetweenKey] = "60";
            options.Settings[UnaskedWindows.SecondsAfterGreetingKey] = "200";
        });
        var (popups, card) = (game.Get<PopupManager>(), game.Get<MapDescriptorCinematic>());
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        popups.Queue(new PopupData("ClanGeneralInfoPopup") { ComesUnasked = true });
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        game.RunUntil(() => card.IsWaitingForTouch);
        // Twenty seconds are twice the time alone, yet nothing may open: that wait doesn't begin
        // before the title card is tapped away.
        game.Seconds(20);
        Assert.False(popups.IsAnyPopupOpen());

        game.TapTitleAway();
        game.Seconds(8);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => popups.IsAnyPopupOpen());
        ReadAndClose(game);
        game.Seconds(50);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => popups.IsAnyPopupOpen(), maxSeconds: 15);
        ReadAndClose(game);
        // Two windows make up the greeting, so the third is held to the longer wait: nothing after
        // 190 seconds, but something by 205.
        game.Seconds(190);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => popups.IsAnyPopupOpen(), maxSeconds: 15);
        ReadAndClose(game);
        game.Seconds(1);

        // Nobody is greeted again because they have ended the game for a moment, but everybody is after a day.
        game.CloseFor(60);
        Queue(game);
        game.TapTitleAway();
        // The pause counts towards the 200 seconds. About 61 have gone by since the third window
        // was closed, these 120 make it some 181, and the mark is passed within the 40 that
        // follow.
        game.Seconds(120);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        game.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen(), maxSeconds: 40);
        ReadAndClose(game);
        game.Seconds(1);
        game.CloseFor(Day);
        Queue(game);
        game.TapTitleAway();
        game.RunUntil(() => game.Get<PopupManager>().IsAnyPopupOpen(), maxSeconds: 20);
        Assert.Empty(game.Errors);

        // Asks the game for its PopupManager at each call, because the one fetched at the top
        // belongs to the start before CloseFor.
        static void Queue(TestGame game) => game.Get<PopupManager>().Queue(new PopupData("TipsPopup") { ComesUnasked = true });

        static void ReadAndClose(TestGame game)
        {
            game.Seconds(1);
            game.Press(Key.Escape);
        }
    }

    /// <summary>
    /// Five rounds last 30 seconds, well beyond the 8 of rest, but a tap every 6 seconds starts the
    /// rest anew. Once the tapping stops the window has 10 seconds to come, which shows that it was
    /// put off and not lost.
    /// </summary>
    [Fact]
    public void Nothing_covers_what_the_player_has_just_touched()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[UnaskedWindows.SecondsOfRestKey] = "8";
        });
        game.TapTitleAway();
        var popups = game.Get<PopupManager>();
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        for (var i = 0; i < 5; i++)
        {
            game.Seconds(6);
            game.Loop.Finger.Tap(new(3, 3));
            Assert.False(popups.IsAnyPopupOpen());
        }
        game.RunUntil(() => popups.IsAnyPopupOpen(), maxSeconds: 10);
    }

    /// <summary>Neither is a click on the island.</summary>
    [Fact]
    public void Nothing_comes_while_the_mouse_moves_or_right_after_a_window_that_a_key_has_closed()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[UnaskedWindows.SecondsOfRestKey] = "8";
        });
        game.TapTitleAway();
        game.Loop.Finger.Tap(new(3, 3)); // they have begun
        var popups = game.Get<PopupManager>();
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        // Each round reports a position one unit further to the right, so the mouse really moves,
        // and the 6 seconds after it are too few for a rest of 8.
        for (var i = 0; i < 5; i++)
        {
            game.Loop.Window.Report(new PlatformEvent.MouseMoved(new(30 + i, 30)));
            game.Seconds(6);
            Assert.False(popups.IsAnyPopupOpen());
        }

        // Time spent in a window that the player has opened is no rest. After Escape 6 seconds are
        // still too few, and the queued window comes within the next 10.
        popups.Show(new SettingsPopupData());
        game.Seconds(10);
        game.Press(Key.Escape);
        game.Seconds(6);
        Assert.False(popups.IsAnyPopupOpen());
        game.RunUntil(() => popups.IsAnyPopupOpen(), maxSeconds: 10);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Clicks_that_were_meant_for_the_island_close_no_window_that_has_just_come()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var popups = game.Get<PopupManager>();
        popups.Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        game.RunUntil(() => popups.IsAnyPopupOpen());
        var window = popups.CurrentPopup;
        // Ten taps at 0.4 seconds go on for four seconds and must leave the window open, since
        // they continue what was meant for the island. After a break of 1.5 seconds a tap is meant
        // for the window and closes it.
        for (var i = 0; i < 10; i++)
        {
            game.Seconds(0.4f);
            game.Loop.Finger.Tap(new(3, 3));
        }
        Assert.Same(window, popups.Uppermost);
        game.Seconds(1.5f);
        game.Loop.Finger.Tap(new(3, 3));
        game.RunUntil(() => popups.Uppermost != window);
    }

    /// <summary>There is enough to discover. Gifts wait until the next day, also for whoever comes home or comes again.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void On_the_first_evening_nothing_interrupts(bool sails)
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[ArrivalEvening.SecondsKey] = Evening;
        });
        game.TapTitleAway();
        game.Seconds(40);
        // Makes the daily gift due during the evening, so that there is something to hold back in
        // the checks that follow.
        game.Get<DailyGiftManager>().SetGiftDay(1);
        game.Get<DailyGiftManager>().ResetWaitTime();
        game.Seconds(120);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());

        if (sails)
        {
            Sail("TreasureIsland");
            game.Seconds(20);
            Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
            Sail("Base");
        }
        else game.CloseFor(60);
        game.Seconds(60);
        Assert.False(game.IsShown("DailyGiftPopup"));

        // Twelve hours exceed the eight of the evening, so the gift that was held back has to
        // appear now.
        game.CloseFor(Day / 2);
        game.TapTitleAway();
        game.RunUntil(() => game.IsShown("DailyGiftPopup"), maxSeconds: 60);
        Assert.Empty(game.Errors);

        void Sail(string island)
        {
            game.Get<IExpeditionManager>().StartChangeExpeditionPromise(island);
            game.RunUntil(() => game.Get<MapLoadManager>().GetActiveMapIndex() == island
                && !game.Get<IExpeditionManager>().IsChangingExpedition(), 60);
            game.Seconds(2);
        }
    }

    /// <summary>Also after a pause: they have come back to go on with something.</summary>
    [Theory]
    [InlineData("Base", true, false)]
    [InlineData("Base", false, true)]
    [InlineData("TreasureIsland", false, false)] // they haven't come home
    public void On_the_first_evening_a_greeting_reaches_only_who_has_not_begun_yet(string island, bool begins, bool isGreeted)
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = island;
            options.Settings[UnaskedWindows.SecondsAloneKey] = "4";
            options.Settings[ArrivalEvening.SecondsKey] = Evening;
            options.Settings[UnaskedWindows.SecondsOfRestKey] = "25";
        });
        game.Get<RewardGiver>()
            .Give([new(ExchangeType.Score, ScoreType.Gem, 2)], LogConstants.GOLD_PASS_AUTO_CLAIM, Title, 42, comesUnasked: true);
        game.CloseFor(600);
        // The card must be seen to start before its end is awaited. Waiting for the end alone
        // would succeed at once if it hadn't begun to play.
        game.RunUntil(() => game.Get<MapDescriptorCinematic>().IsPlaying);
        game.RunUntil(() => !game.Get<MapDescriptorCinematic>().IsPlaying); // they know the place, so it goes by itself
        if (begins) game.Loop.Finger.Tap(new(3, 3));
        game.Seconds(120);
        Assert.Equal(isGreeted, game.IsShown(nameof(RewardPopup)));
    }

    /// <summary>They have looked whether it starts, and play it later.</summary>
    [Fact]
    public void The_first_evening_begins_with_the_first_look_at_the_island()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.Enters) = ("Base", 1, false);
            options.Settings[ArrivalEvening.SecondsKey] = Evening;
        });
        // The player gets as far as the play button and not onto the island. If the evening ran
        // from here, its eight hours would be over after the day away, and the window would open.
        game.RunUntil(() => game.IsShown("PlayButton"), maxSeconds: 60);
        game.CloseFor(Day);
        game.TapTitleAway();
        game.Get<PopupManager>().Queue(new PopupData("TipsPopup") { ComesUnasked = true, IsTreat = true });
        game.Seconds(60);
        Assert.False(game.IsShown("TipsPopup"));
    }

    /// <summary>Their computer's clock was two months ahead when they began, and has been put right since.</summary>
    [Fact]
    public void A_wrong_clock_makes_no_first_evening_of_months()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[ArrivalEvening.SecondsKey] = Evening;
        });
        // A negative length sets the clock back, so the beginning that was noted lies sixty days
        // in the future. The evening must not last until then: the window has to open during this
        // visit.
        game.CloseFor(-60 * Day);
        game.TapTitleAway();
        game.Seconds(20);
        game.Get<PopupManager>().Queue(new PopupData("TipsPopup") { ComesUnasked = true });
        game.RunUntil(() => game.IsShown("TipsPopup"));
    }

    /// <summary>Once they left before its window came, and once the game was killed while it was open.</summary>
    [Fact]
    public void Nothing_comes_into_the_counters_that_no_window_has_shown()
    {
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Settings[UnaskedWindows.SecondsAloneKey] = "20";
        });
        var before = Held();
        game.Get<RewardGiver>().Give(
            [new(ExchangeType.Score, ScoreType.Gem, 2), new(ExchangeType.ResourceItem, 1200, 1)], LogConstants.GOLD_PASS_AUTO_CLAIM, Title,
            42, comesUnasked: true);
        // Ten seconds on either side of the pause: neither visit reaches the 20 that the window
        // needs, so the counters must be as before.
        game.Seconds(10);
        game.CloseFor(60);
        game.Seconds(10);
        Assert.Equal(before, Held());

        game.RunUntil(() => game.IsShown(nameof(RewardPopup)), 20);
        // Killed with the window open and unread. It has to come again with the same title, and
        // its 2 gems and 1 hoe are counted after it has been closed, not before.
        game.Kill();
        game.RunUntil(() => game.IsShown(nameof(RewardPopup)), 40);
        Assert.Equal(Title, game.Get<PopupManager>().GetActivePopup<RewardPopup>()!.GetPopUpData().TranslationKey);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(5);
        Assert.Equal((before.Gems + 2, before.Hoes + 1), Held());

        game.CloseFor(60);
        game.Seconds(40);
        Assert.Equal((before.Gems + 2, before.Hoes + 1, false), (Held().Gems, Held().Hoes, game.IsShown(nameof(RewardPopup))));
        Assert.Empty(game.Errors);

        (int Gems, int Hoes) Held() => (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(1200));
    }

    /// <summary>As far as it runs.</summary>
    private static void Join(TestGame game, EventType contest)
    {
        // Score and joining come one after the other, and ten seconds let the game run on before
        // the caller takes the next contest or closes it.
        game.Get<TournamentManager>().AddScore(contest, 8);
        game.Get<TournamentManager>().JoinTournament(contest);
        game.Seconds(10);
    }

    /// <summary>The windows that open by themselves. The player closes each of them.</summary>
    private static List<string> Greetings(TestGame game)
    {
        var (popups, seen) = (game.Get<PopupManager>(), new List<string>());
        // Ends after eight seconds without a window, or after seven that follow one: finding a
        // window sets quiet to 0 and the loop raises it to 1 at once. Windows with a longer wait
        // than that aren't seen.
        for (var quiet = 0; quiet < 8; quiet++)
        {
            game.Seconds(1);
            if (!popups.IsAnyPopupOpen()) continue;
            quiet = 0;
            var window = popups.CurrentPopup!;
            // A window can be met in several rounds while it closes, so its name is noted once. A
            // later return under the same name isn't counted either.
            if (!seen.Contains(window.Object.Name)) seen.Add(window.Object.Name);
            if (!window.IsClosing) game.Press(Key.Escape);
        }
        return seen;
    }
}
