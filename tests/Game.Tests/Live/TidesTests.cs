/*
 * Plays days of tides in a started game and checks which quests are open, what they pay and what
 * the windows show. Each test starts a game of its own, often with a table of quests rewritten for
 * it, and shares no state with the others. Finish ends a quest by reporting its deed to
 * TaskNotifyService, and Open reads from the manager what is left. Time moves by Seconds, which
 * plays it, by Pass, which leaps the clock of the running game, or by CloseFor. After a leap the
 * game needs some seconds of play before its state is checked.
 */
using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Tides.Popup;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Live;

public sealed class TidesTests
{
    private const int Day = LiveCalendar.Day;
    /// <summary>
    /// Holds for the full list of level 20; at level 11 the first day opens only four.
    /// </summary>
    private const int QuestsADay = 5;

    /// <summary>8:00 is an hour before the clock of the tests begins.</summary>
    private const int SecondsIntoTheDay = 3600;

    /// <summary>
    /// The potions of all days are counted together, so a quest that is paid twice or not at all is
    /// found by the next check. Of each seven days five are played, 0, 1, 2, 3 and 6, which makes
    /// the 20 days expected at the end.
    /// </summary>
    [Fact]
    public void Four_weeks_of_tides_pay_every_quest_once_whatever_happens_to_game_and_clock()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 20, PayWithPotions));
        var (days, held) = (new HashSet<int>(), Potions(game));
        for (var day = 0; day < 28; day++)
        {
            // Add gives false for a group that was there before, so a repeated day fails here,
            // before its quests are done.
            Assert.True(days.Add(Tides(game).EventModel.CurrentQuestGroupId), $"day {day} came twice");
            // The id of a group is one more than the calendar's number of the day.
            Assert.Equal(Today + 1, Tides(game).EventModel.CurrentQuestGroupId);
            // Days 2, 8, 14, 17, 20 and 23 have a kill after their second quest. On the even ones
            // it comes at once, on 17 and 23 a second later.
            FinishAll(game, killsAfter: day % 3 == 2 ? 2 : 0, secondsToKill: day % 2);
            Assert.Equal(days.Count * QuestsADay, Potions(game) - held);

            // Among the days played this is true of 17 and 23. Two days before them lie 15 and 21,
            // whose quests are done as well, so the list has to stay empty there too.
            if (day % 6 == 5) AssertThatNothingComesBackWithTheClock(game);
            if (day % 7 == 3)
            {
                // Adding 2 here and 1 by the loop keeps the count in step with the calendar: after
                // day 3 comes day 6, after 10 comes 13.
                game.CloseFor(3 * Day); // two days pass without the player
                day += 2;
            }
            else if (day % 7 == 6) KillAtTheChangeOfTheDay(game);
            else Pass(game, Day);
        }
        Assert.Equal(20, days.Count);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Two quests are done before the game closes and the rest afterwards. If the two were open
    /// again, FinishAll would do them once more and the potions would exceed five.
    /// </summary>
    [Fact]
    public void What_is_done_of_a_day_stays_done_when_the_game_is_closed()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 20, PayWithPotions));
        var held = Potions(game);
        for (var done = 0; done < 2; done++) FinishFirst(game);
        game.CloseFor(60);
        FinishAll(game, killsAfter: 0, secondsToKill: 0);
        Assert.Equal(QuestsADay, Potions(game) - held);
    }

    /// <summary>What happens thousands of times is reported only then.</summary>
    [Fact]
    public void Tides_ask_for_deeds_as_long_as_a_quest_counts_them()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        // The deed is taken from a quest that is open now, so the test does not depend on which
        // quest the day begins with.
        var deed = Enum.Parse<TaskType>(Tides(game).GetActiveUnfinishedQuests()[0].TaskModels[0].TaskInfo.Type);
        Assert.True(game.Get<PeriodicQuestHandler>().IsCounting(deed));
        FinishAll(game, killsAfter: 0, secondsToKill: 0);
        Assert.False(game.Get<PeriodicQuestHandler>().IsCounting(deed));
    }

    /// <summary>
    /// The clock goes 70 days ahead and then 140 back, which ends 70 days before the beginning. The
    /// game is not started anew, so the running manager has to find the group of the day in both
    /// directions.
    /// </summary>
    [Fact]
    public void A_game_that_runs_for_months_has_the_tides_of_the_day_also_when_its_clock_is_put_right()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        foreach (var days in (int[])[70, -140])
        {
            game.Loop.Clock.Start += TimeSpan.FromDays(days);
            game.Seconds(3);
            Assert.Equal(Today + 1, Tides(game).EventModel.CurrentQuestGroupId);
            Assert.NotEmpty(Open(game));
        }
    }

    [Fact]
    public void Whoever_comes_after_the_last_day_of_a_week_finds_no_tides()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) =
            ("Base", 20, content => content.ChangeTable("PeriodicQuestEvents", table =>
            {
                // Only the days are cut to the range from 0 to 1, while the dates of the week stay
                // as they are. So it is the lack of a day for the present that has to make the
                // tides inactive.
                foreach (var day in table["Events"]![0]!["QuestGroups"]!.AsArray()) (day!["StartDate"], day["EndDate"]) = (0, 1);
            })));
        Assert.False(Tides(game).EventActive);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The same exchange is drawn in both cases, so the sprite can differ only through the
    /// TokenName in the table. It is read with no time in between and has to be there at once.
    /// </summary>
    [Theory]
    [InlineData("", "PeriodicQuestEventToken")]
    [InlineData("Coin", "Coin")]
    public void The_token_looks_as_the_week_says(string written, string seen)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) =
            ("Base", 20, content => content.ChangeTable("PeriodicQuestEvents", table => table["Events"]![0]!["TokenName"] = written)));
        var image = new SceneObject("Picture").Add<Image>();
        game.Get<InventoryInfoProvider>().SetIcon(image, new ExchangeData(ExchangeType.Score, ScoreType.PeriodicQuestEventToken, 1));
        Assert.Equal(seen, image.Sprite?.Name);
    }

    /// <summary>
    /// No time is played between a change of level and its check, so the tides have to follow the
    /// level at once: one below the border they are off, on it they are on.
    /// </summary>
    [Fact]
    public void Tides_begin_with_their_level()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 2));
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        game.Get<LevelManager>().SetLevel(TideWeeks.Level - 1);
        Assert.False(Tides(game).EventActive);
        game.Get<LevelManager>().IncreaseLevel();
        Assert.True(Tides(game).EventActive);
    }

    /// <summary>
    /// The comparison fixes the order of the ids as well. 21001 is open on the first day and has to
    /// be open two days later too, so one id can serve on several days.
    /// </summary>
    [Fact]
    public void Whoever_has_had_tides_from_early_on_keeps_them_and_gets_what_suits_their_level()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 11));
        Assert.Equal([21001, 21005, 21007, 21009], Open(game));

        // The tavern comes later: on Wednesday trees stand in for its pots.
        Pass(game, 2 * Day);
        FinishFirst(game);
        Assert.Contains(21001, Open(game));
    }

    /// <summary>
    /// The manager drops a finished quest at once, but its row takes time to go. Rows and quests
    /// may therefore be compared only after some seconds of play.
    /// </summary>
    [Fact]
    public void The_list_shows_only_what_is_left_to_do_however_fast_it_is_done()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
        game.Seconds(1.5f);
        FinishFirst(game);
        Finish(game, Tides(game).GetActiveUnfinishedQuests()[^1]); // its row still waits for the first one to leave
        game.Seconds(3);
        Assert.Equal(Open(game).Count(), Scenes.All<PeriodicQuestUIItem>().Count());

        var list = Scenes.First<PeriodicQuestsPopup>()!;
        // AllDone is checked before each finish, so it has to stay hidden down to the last open
        // quest.
        while (Tides(game).GetActiveUnfinishedQuests().Count > 0)
        {
            Assert.False(list.AllDone.ActiveSelf);
            FinishFirst(game);
            game.Seconds(3);
        }
        Assert.True(list.AllDone.ActiveSelf);
    }

    /// <summary>
    /// A list left open would go on showing the quests of the day before. Opened again, it needs
    /// one row for each open quest of the new day.
    /// </summary>
    [Fact]
    public void The_list_closes_when_its_day_is_over()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        var popups = game.Get<PopupManager>();
        popups.Show<PeriodicQuestsPopup>();
        Pass(game, Day);
        Assert.False(popups.IsOpen<PeriodicQuestsPopup>());

        popups.Show<PeriodicQuestsPopup>();
        game.Seconds(1.5f);
        Assert.Equal(Open(game).Count(), Scenes.All<PeriodicQuestUIItem>().Count());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// No time passes between the finishes, so the rows have to cope with all of them together. The
    /// loop ends only because a finished quest leaves the manager's list at once.
    /// </summary>
    [Fact]
    public void Whoever_does_all_at_once_may_rest_at_once()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
        game.Seconds(1.5f);
        while (Tides(game).GetActiveUnfinishedQuests().Count > 0) FinishFirst(game);
        game.Seconds(3);
        Assert.True(Scenes.First<PeriodicQuestsPopup>()!.AllDone.ActiveSelf);
    }

    [Fact]
    public void All_that_a_quest_pays_can_be_read()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) =
            ("Base", 20, content => content.ChangeTable("PeriodicQuestEvents", table =>
            {
                // Each quest of the first day gets its first reward a second time. DeepClone is
                // needed because a JsonNode has only one parent; adding the node itself would
                // throw.
                foreach (var set in table["Events"]![0]!["QuestGroups"]![0]!["QuestSetList"]!.AsArray())
                    foreach (var quest in set!["QuestList"]!.AsArray())
                        quest!["Rewards"]!.AsArray().Add(quest["Rewards"]![0]!.DeepClone());
            })));
        game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
        game.Seconds(1.5f);
        // The first two rewards found are taken as a pair from one quest, which works because each
        // quest now pays at least two.
        var rewards = Scenes.All<PeriodicQuestRewardItem>().Take(2).Select(reward => reward.Rect()).ToList();
        // Each Rect counts from its own picture, so the right edge of the first and the left edge
        // of the second are turned into world coordinates before they are compared. Edges that
        // touch fail too.
        var (end, start) = (rewards[0].ToWorld(new(rewards[0].Rect.XMax, 0, 0)).X, rewards[1].ToWorld(new(rewards[1].Rect.X, 0, 0)).X);
        Assert.True(end < start, $"The first one ends at {end}, the second begins at {start}");
    }

    /// <summary>
    /// The merge table, the settings window or the opened dock has three seconds to appear before
    /// the quest is done. The text of the tooltip is read right after that, so it has to be set at
    /// once.
    /// </summary>
    [Theory]
    [InlineData("table")]
    [InlineData("window")]
    [InlineData("bell")]
    public void Whoever_finishes_one_while_they_look_at_something_else_hears_what_the_coins_are_for(string seen)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        if (seen == "table") game.Get<IMergeLaunchManager>().StartMerge();
        else if (seen == "window") game.Get<PopupManager>().Show(new SettingsPopupData());
        else
        {
            SeasonGame.CloseWindows(game);
            game.OpenDock();
        }

        game.Seconds(3);
        FinishFirst(game);
        Assert.StartsWith("Today's tide", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
    }

    /// <summary>
    /// Card and tooltip are compared as a pair 0.7 seconds after the finish: the farm's window
    /// leaves the card in sight, and the tooltip has to keep silent.
    /// </summary>
    [Fact]
    public void Beside_a_small_window_the_card_alone_tells_what_is_done()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        SeasonGame.CloseWindows(game);
        game.Seconds(3);
        game.Get<PopupManager>().Show(new FarmPopupData(game.Reveal(FarmGame.Bed(0))));
        game.Seconds(0.5f);
        FinishFirst(game);
        game.Seconds(0.7f);
        Assert.Equal((true, false),
            (game.Get<PeriodicQuestArea>().NotificationItem.Content.ActiveInHierarchy, game.Get<TooltipComponent>().IsShowing));
    }

    /// <summary>New ones come each day, so nobody knew what should end on Monday.</summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(6, true)]
    public void The_list_says_till_when_there_are_tides_only_before_a_pause(int days, bool isSaid)
    {
        // With 7 days the tides last to the end of the week and no end is told; with 6 they stop a
        // day earlier and the timer has to be seen. Only the first event of the table is changed.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 20,
            content => content.ChangeTable("PeriodicQuestEvents", table => table["Events"]![0]!["EndDate"] = days * Day)));
        game.Get<PopupManager>().Show<PeriodicQuestsPopup>();
        game.Seconds(1);
        Assert.Equal(isSaid, Scenes.First<PeriodicQuestsPopup>()!.EventTimer.Root.Object.ActiveInHierarchy);
    }

    /// <summary>
    /// The card has to be gone at the moment the dock opens, as no time is played in between. A
    /// quest done while the dock is open must not bring it back, not even after three seconds.
    /// </summary>
    [Fact]
    public void The_card_beside_the_bell_makes_room_for_its_buttons()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        SeasonGame.CloseWindows(game);
        game.Seconds(3);
        var card = game.Get<PeriodicQuestArea>().NotificationItem.Content;
        FinishFirst(game);
        game.Seconds(0.7f);
        Assert.True(card.ActiveInHierarchy);
        game.OpenDock();
        Assert.False(card.ActiveInHierarchy);
        FinishFirst(game);
        game.Seconds(3);
        Assert.False(card.ActiveInHierarchy);
    }

    /// <summary>
    /// The same quest model is handed in twice, as a second click would still hold it, and only one
    /// potion may come of it.
    /// </summary>
    [Fact]
    public void A_double_click_of_staff_pays_once()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content, options.IsStaff) = ("Base", 20, PayWithPotions, true));
        var (held, quest) = (Potions(game), Tides(game).GetActiveUnfinishedQuests()[0]);
        for (var i = 0; i < 2; i++) game.Get<PeriodicQuestHandler>().CheatFinishQuest(quest, checkNew: true);
        Assert.Equal(held + 1, Potions(game));
    }

    [Fact]
    public void Staff_who_begin_the_tides_anew_have_the_quests_of_the_day()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.IsStaff) = ("Base", 20, true));
        // ToList fixes the ids now. Open is lazy and would otherwise be walked only at the
        // comparison, when the quests have been finished and reset.
        var quests = Open(game).ToList();
        FinishFirst(game);
        // The quests are compared right after Start, so the routine has to have brought them back
        // by then.
        Routine.Start(Tides(game).ResetData());
        Assert.Equal(quests, Open(game));
    }

    /// <summary>
    /// Opening the list makes its quests count as seen. The badge therefore shows only at the first
    /// opening, for row 0, and IsNew has to stay false after a restart. Each hint has to close the
    /// list and then bring up a guide, a tooltip or another popup.
    /// </summary>
    [Fact]
    public void Whoever_asks_what_to_do_for_a_tide_is_shown_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        SeasonGame.CloseWindows(game);
        Assert.All(Tides(game).GetActiveUnfinishedQuests(), quest => Assert.True(quest.IsNew));
        // Nothing is finished in this loop, so the list keeps its length and row walks down it,
        // one opening for each quest.
        for (var row = 0; row < Open(game).Count(); row++)
        {
            game.TapInDock<PeriodicQuestArea>();
            game.Seconds(1);
            var quest = Scenes.All<PeriodicQuestUIItem>()[row];
            Assert.Equal(row == 0, quest.Parts.NewBadge.ActiveSelf);
            game.Loop.Finger.Tap(UIUtils.GetWorldRectCenter(quest.Parts.HintButton.RectTransform));
            game.Seconds(2);
            Assert.False(game.Get<PopupManager>().IsOpen<PeriodicQuestsPopup>());
            Assert.True(game.Get<IGuideManager>().IsAnyGuideActive() || game.Get<TooltipComponent>().IsShowing
                || game.Get<PopupManager>().IsAnyPopupOpen(), $"Nothing is shown for row {row}");
            // Clears away what the hint has opened, so that the next round can tap the dock again.
            SeasonGame.CloseWindows(game);
        }

        game.CloseFor(60);
        Assert.All(Tides(game).GetActiveUnfinishedQuests(), quest => Assert.False(quest.IsNew));
        Assert.Empty(game.Errors);
    }

    private static PeriodicQuestManager Tides(TestGame game) => game.Get<PeriodicQuestManager>();
    private static IEnumerable<int> Open(TestGame game) => Tides(game).GetActiveUnfinishedQuests().Select(quest => quest.QuestData.QuestId);
    /// <summary>
    /// Reckoned anew at each use, because the tests move the clock.
    /// </summary>
    private static int Today => LiveCalendar.Ours.DayAt(Timestamp.GetServerTimeInSeconds());

    /// <summary>Nothing else gives them by itself.</summary>
    private static int Potions(TestGame game)
    {
        game.Seconds(3); // they fly
        return game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
    }

    /// <summary>
    /// One potion for each quest makes the potions gained equal to the quests paid. Each quest gets
    /// an array of its own, since a JsonNode cannot hang in two places. Only the first event of the
    /// table is rewritten.
    /// </summary>
    private static void PayWithPotions(TestContent content) => content.ChangeTable("PeriodicQuestEvents", table =>
    {
        foreach (var day in table["Events"]![0]!["QuestGroups"]!.AsArray())
            foreach (var set in day!["QuestSetList"]!.AsArray())
                foreach (var quest in set!["QuestList"]!.AsArray())
                    quest!["Rewards"] =
                        new JsonArray(new JsonObject { ["t"] = ExchangeType.PowerUp, ["st"] = PowerUpType.EncounterPotion, ["v"] = 1 });
    });

    /// <param name="secondsToKill">0: nothing of the last quest is on the disk, neither that it is done nor what it paid.</param>
    private static void FinishAll(TestGame game, int killsAfter, int secondsToKill)
    {
        // The count starts at 1, so killsAfter 0 never matches and nothing is killed. It only
        // rises, so there is one kill at most. If the kill made the game forget its last quest,
        // that quest is open again and the loop, which goes by what is open and not by a number,
        // does it once more: six finishes for five payments.
        for (var done = 1; Tides(game).GetActiveUnfinishedQuests().Count > 0; done++)
        {
            FinishFirst(game);
            if (done != killsAfter) continue;
            game.Seconds(secondsToKill);
            game.Kill();
        }
    }

    /// <summary>As if the player had done it all at once.</summary>
    private static void FinishFirst(TestGame game) => Finish(game, Tides(game).GetActiveUnfinishedQuests()[0]);

    /// <summary>
    /// Reports the whole target in one step, so the quest is done whatever was counted before. It
    /// looks at the first task alone and thus suits quests that have just one.
    /// </summary>
    private static void Finish(TestGame game, PeriodicQuestModel quest)
    {
        var task = quest.TaskModels[0].TaskInfo;
        game.Get<TaskNotifyService>().NotifyProgress(task.Type, task.TaskParameters, task.Target, QuestNotifyStrategy.Adding);
    }

    /// <summary>
    /// Moves the start of the clock while the game runs, two days back and then forward again, and
    /// expects no open quest either time. It has to be called when the day is done, and it puts the
    /// old start back because the following days are counted from it.
    /// </summary>
    private static void AssertThatNothingComesBackWithTheClock(TestGame game)
    {
        var right = game.Loop.Clock.Start;
        game.Loop.Clock.Start = right.AddDays(-2);
        game.Seconds(3);
        Assert.Empty(Open(game));
        game.Loop.Clock.Start = right;
        game.Seconds(3);
        Assert.Empty(Open(game));
    }

    /// <summary>
    /// Kills the game as soon as the new day has its quests, then goes an hour on, so that the next
    /// day is played at the usual time.
    /// </summary>
    private static void KillAtTheChangeOfTheDay(TestGame game)
    {
        // Coming from an hour after the turn, the leap leaves out that hour and the seconds beyond
        // the full minute. At 9:04:25 it is a day less 3625 seconds and ends at 8:04:00; the two
        // seconds of Pass follow.
        Pass(game, Day - SecondsIntoTheDay - (int)(Timestamp.GetServerTimeInSeconds() % 60));
        game.RunUntil(() => Tides(game).EventModel.CurrentQuestGroupId == Today + 1 && Open(game).Any(), maxSeconds: 200);
        game.Kill();
        Pass(game, SecondsIntoTheDay);
    }

    /// <summary>
    /// Leaps over the seconds without playing them. The two played afterwards let the running game
    /// notice the new time.
    /// </summary>
    private static void Pass(TestGame game, int seconds)
    {
        game.Loop.Clock.Skip(seconds);
        game.Seconds(2);
    }
}
