/*
 * Checks which reminders a player gets, when, and in what words. Some tests let time pass, by
 * StayAway or by skipping the clock, and look at the ids of the reminders that arrived. Others use
 * PlanAll, which takes the focus from the window for a frame and reads the texts planned with the
 * desktop; PlanOften repeats that because the wording varies. StartWithCatch prepares a game with
 * much to be reminded of, for the tests that compare whole plans.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Shop.Payments.Catalogue;

namespace BrindleCove.Game.Tests.Start;

public sealed class ReminderTests
{
    /// <summary>
    /// In seconds, the unit of StayAway and of the clock's Skip.
    /// </summary>
    private const double Day = 24 * 3600;

    /// <summary>
    /// The three stays bracket both calls: the first comes after day 6 and by day 8, the second
    /// after day 8 and by day 15.
    /// </summary>
    [Theory]
    [InlineData(6, false, false)]
    [InlineData(8, true, false)]
    [InlineData(15, true, true)]
    public void Who_stays_away_for_a_week_is_asked_back(int days, bool isAsked, bool isAskedAgain)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        var reminded = game.StayAway(days * Day);
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_DAY_5_REMINDER, reminded);
        Assert.Equal(isAsked, reminded.Contains(NotificationConstants.NOTIFICATION_ID_COMEBACK));
        Assert.Equal(isAskedAgain, reminded.Contains(NotificationConstants.NOTIFICATION_ID_COMEBACK_SECOND));
    }

    [Fact]
    public void Who_leaves_the_game_open_behind_others_is_asked_back_until_they_look_at_it()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        var reminded = new List<int>();
        game.Get<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        // Eight days pass without focus and eight more with it. The 16 days together exceed the 15
        // after which the second call comes in the test above, so its absence shows that looking
        // at the game ended the series.
        foreach (var looksAgain in (bool[])[false, true])
        {
            game.Loop.Window.Report(new PlatformEvent.Focused(looksAgain));
            // Gives the game a frame to take in the change of focus before the clock jumps.
            game.Frames(1);
            game.Loop.Clock.Skip(8 * Day);
            game.Seconds(1);
        }

        Assert.Contains(NotificationConstants.NOTIFICATION_ID_COMEBACK, reminded);
        Assert.DoesNotContain(NotificationConstants.NOTIFICATION_ID_COMEBACK_SECOND, reminded);
    }

    [Theory]
    [InlineData(null, false)]
    [InlineData("Base", true)]
    public void Who_knows_no_boards_islands_and_seasons_yet_hears_nothing_of_them(string? island, bool knows)
    {
        int[] news =
        [
            NotificationConstants.NOTIFICATION_ID_EVENT_START, NotificationConstants.NOTIFICATION_ID_GOLD_PASS_START,
            NotificationConstants.NOTIFICATION_ID_NEXT_TOURNAMENT,
        ];
        using var game = TestGame.Start(options =>
            (options.Island, options.WantsCompany, options.Settings["TournamentEnabled"]) = (island, true, "true"));
        game.Seconds(5);
        // Intersect yields the ids in the order of the array, so the comparison does not depend on
        // which reminder came first.
        Assert.Equal(knows ? news : [], news.Intersect(game.StayAway(30 * Day)));
    }

    [Fact]
    public void Nobody_hears_of_a_season_that_wont_come_since_its_pass_is_no_longer_sold()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 12));
        game.Seconds(5);
        var (packages, texts) = (game.Get<PackageCatalogue>(), game.Get<LocalizationManager>());
        var news = texts.GetLocalizedString("localnotification.ingame.goldpassstart.message");
        Assert.Contains(news, PlanAll(game));
        // The catalogue is replaced by itself without the season pass. Island, level and game stay
        // the same, so the missing text can be put down to the pass.
        packages.UpdatePackages([.. packages.Packages.Where(package => package.AppReferenceId != "season_pass")]);
        Assert.DoesNotContain(news, PlanAll(game));
    }

    [Fact]
    public void Who_has_just_grown_old_enough_for_islands_and_boards_hears_of_the_next_ones()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.WantsCompany, options.Settings["TournamentEnabled"]) = ("Base", 12, true, "true"));
        game.Seconds(5);
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        // The game started at level 12, and the change comes while it runs: the reminders must
        // follow it without a restart.
        game.Get<LevelManager>().SetLevel(28);
        game.Seconds(1);
        var reminded = game.StayAway(30 * Day);
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_EVENT_START, reminded);
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_NEXT_TOURNAMENT, reminded);
    }

    /// <summary>
    /// The stay ends 60 seconds before or after the moment one day ahead of the end. With 10 days
    /// left, or 864000 seconds, that makes 777540 or 777660.
    /// </summary>
    [Theory]
    [InlineData(-60, false)]
    [InlineData(60, true)]
    public void Who_is_away_hears_of_the_last_day_of_an_island_and_of_a_season(int secondsIntoLastDay, bool isReminded)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Later) = ("Base", 28, IslandTime.SecondsTo(1)));
        game.Seconds(5);
        foreach (var (reminder, end) in new[]
        {
            (NotificationConstants.NOTIFICATION_ID_EVENT_END, game.Get<MapEventManager>().GetInitialEvent()!.EndDate),
            (NotificationConstants.NOTIFICATION_ID_GOLD_PASS_END, game.Get<GoldPassManager>().CurrentGoldPassEventData!.EndDate),
        })
        {
            // The time is read anew in each round, because the stay for the island has already
            // moved the clock when the season's turn comes. Both end dates were read before the
            // first stay.
            var reminded = game.StayAway(end - Day - Timestamp.GetServerTimeInSeconds() + secondsIntoLastDay);
            Assert.Equal(isReminded, reminded.Contains(reminder));
        }
    }

    [Fact]
    public void Who_has_made_room_for_more_energy_hears_when_it_has_grown()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        // Energy is filled to the old maximum first, so what is left to grow is the room that the
        // upgrade adds.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, game.Count(ExchangeType.Score, ScoreType.MaxEnergy));
        game.Get<IEnergyCapacityManager>().UpgradeEnergyCapacity();
        Assert.Contains(NotificationConstants.NOTIFICATION_ID_ENERGY_FULL, game.StayAway(2 * Day));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(99, true)]
    public void The_fishing_cabin_calls_only_whoever_can_fill_it(int food, bool calls)
    {
        using var game = StartWithCatch();
        // Replaces the 99 that StartWithCatch gave, so the call must go by the food in stock when
        // the player leaves.
        GiveFood(game, food);
        Assert.Equal(calls, game.StayAway(Day).Contains(NotificationConstants.NOTIFICATION_ID_FISH_FURNACE));
    }

    [Fact]
    public void A_quest_is_called_as_in_the_list()
    {
        const int ClayAndOrders = 2009;
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Reopen(ClayAndOrders);
        game.Seconds(1);
        var texts = PlanOften(game);
        // Searches inside the texts, as the quest's title is only a part of the message.
        Assert.Contains(texts, text => text.Contains("The cove wakes up", StringComparison.Ordinal));
    }

    /// <summary>The story may have opened islands for which the player is still too young.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(-1, false)]
    public void The_newest_island_calls_only_whoever_has_its_level(int levelsMore, bool calls)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        var islands = game.Get<IExpeditionManager>();
        // These must be two different islands, or the paired check below could not hold: the
        // newest one opened, and the last one that the player has unlocked.
        var (newest, reached) = (islands.GetLastActivatedMap()!, islands.GetLastUnlockedMap()!);
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        // With 0 the player just has the newest island's level, with -1 they are one short of it.
        game.Get<LevelManager>().SetLevel(islands.GetExpeditionMapLevel(newest) + levelsMore);
        var texts = PlanOften(game);
        // One of the two islands is named and the other is not. At one level too few, the call
        // must fall back to the island already reached rather than fall silent.
        Assert.Equal((calls, !calls), (texts.Contains(CallOf(newest)), texts.Contains(CallOf(reached))));

        string CallOf(MapInfo island)
        {
            // Builds the whole expected text from one of the message's wordings, which is why the
            // plans are collected many times before it is looked for.
            var language = game.Get<LocalizationManager>();
            return language.GetLocalizedString("localnotification.periodic.hour4.expedition.message1",
                "currentExpeditionName", language.GetLocalizedString(island.TranslationKey));
        }
    }

    [Fact]
    public void Whoever_changes_the_language_is_reminded_of_everything_in_the_new_one()
    {
        using var game = StartWithCatch();
        var inEnglish = PlanAll(game);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        var inGerman = PlanAll(game);
        // Equal counts show that no reminder was lost or doubled, and the empty intersection that
        // none kept its old wording.
        Assert.Equal(inEnglish.Count, inGerman.Count);
        Assert.Empty(inEnglish.Intersect(inGerman));
    }

    [Fact]
    public void Whoever_changes_the_language_and_leaves_is_reminded_in_the_new_one()
    {
        using var game = StartWithCatch();
        var inEnglish = PlanAll(game);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        // Taken before the game closes, to read afterwards what was left with this window. The
        // focus is not lost between the change of language and the closing, so leaving must itself
        // bring the plans up to date.
        var desktop = game.Loop.Window;
        game.CloseFor(60, enters: false);
        Assert.NotEmpty(desktop.PlannedReminders);
        Assert.Empty(inEnglish.Intersect(desktop.PlannedReminders.Select(reminder => reminder.Text)));
    }

    [Fact]
    public void Whoever_switches_reminders_on_is_reminded_of_all_that_was_planned_before()
    {
        using var game = StartWithCatch();
        // Counts are compared instead of texts, since the same reminder may be worded differently
        // the next time.
        var all = PlanAll(game).Count;
        var reminders = game.Get<NotificationManager>();
        reminders.NotificationEnabled = false;
        Assert.Empty(PlanAll(game));
        reminders.NotificationEnabled = true;
        Assert.Equal(all, PlanAll(game).Count);
    }

    [Fact]
    public void Whoever_switches_reminders_on_is_called_back_to_what_they_had_sown_before()
    {
        using var farm = new FarmGame();
        var (game, reminders, bed) = (farm.Whole, farm.Get<NotificationManager>(), farm.ItemOf(0).Definition);
        // Empties the bed, so that the count below has no reminder for it and the bed can be sown
        // again.
        farm.Farms.ClaimCompletedFarm(bed);
        game.Seconds(2);
        var others = PlanAll(game).Count;
        farm.Farms.StartFarm(bed, farm.Get<IBuildingInfoManager>().GetFarmBuildingInfo(bed.ItemSubType).Recipes[^1]);
        game.Seconds(2);
        reminders.NotificationEnabled = false;
        Assert.Empty(PlanAll(game));
        reminders.NotificationEnabled = true;
        // Exactly one more than with the bed empty: the crop sown before the switch went off and
        // on again, and nothing twice.
        Assert.Equal(others + 1, PlanAll(game).Count);
    }

    [Fact]
    public void Who_is_back_is_not_asked_back()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(1);
        game.CloseFor(3600);
        var reminded = new List<int>();
        game.Get<SignalBus>().Subscribe<NotificationReceivedSignal>(signal => reminded.Add(signal.NotificationId));
        game.Seconds(1);
        // Five hours after leaving but four after the return. A 4-hour reminder still planned from
        // the time of leaving would have come due three hours after the return, so its absence
        // shows that coming back withdrew it.
        game.Loop.Clock.Skip(4 * 3600);
        game.Seconds(1);
        Assert.DoesNotContain(NotificationConstants.NOTIFICATION_ID_HOUR_4_REMINDER, reminded);
    }

    /// <summary>The fishing cabin rests after it, energy grows, and there are seasons, islands and contests.</summary>
    private static TestGame StartWithCatch()
    {
        // The caller owns the game returned and has to dispose of it.
        var game = TestGame.Start(options =>
            (options.Island, options.Level, options.WantsCompany, options.Settings["TournamentEnabled"]) = ("Base", 28, true, "true"));
        game.Seconds(5);
        var furnaces = game.Get<IFurnaceManager>();
        var cabin = furnaces.GetFishingFurnaceMapItemDefinition()!;
        furnaces.CheckInitial(cabin);
        // The food comes before the progress, so the cabin has its ingredients when it is moved
        // on.
        GiveFood(game, 99);
        furnaces.AddProgress(cabin, 9999);
        // Leaves energy far from full, so there is something to wait for and to be reminded of.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.Seconds(2);
        return game;
    }

    /// <summary>
    /// Sets the stock of each ingredient of the fishing cabin instead of adding to it, so 0 takes
    /// away what was there.
    /// </summary>
    private static void GiveFood(TestGame game, int amount)
    {
        var furnaces = game.Get<IFurnaceManager>();
        foreach (var food in furnaces.GetIngredients(furnaces.GetFishingFurnaceMapItemDefinition()!))
            game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, food.Type, amount);
    }

    /// <summary>Each time they may say something else.</summary>
    private static HashSet<string> PlanOften(TestGame game)
    {
        var texts = new HashSet<string>();
        // A hundred rounds make a missed wording unlikely: one chosen one time in ten would be
        // absent in about 3 of 100,000 runs.
        for (var i = 0; i < 100; i++) texts.UnionWith(PlanAll(game));
        return texts;
    }

    /// <summary>The player looks at another window for a moment.</summary>
    private static List<string> PlanAll(TestGame game)
    {
        // Losing the focus is what makes the game plan its reminders, and the frame after it lets
        // that happen.
        game.Loop.Window.Report(new PlatformEvent.Focused(false));
        game.Frames(1);
        // Copied at once, so the result stays as it was whatever the game does to its plans when
        // the focus returns.
        var texts = game.Loop.Window.PlannedReminders.Select(reminder => reminder.Text).ToList();
        // Gives the focus back, so that callers go on with a game that is being looked at and can
        // plan again.
        game.Loop.Window.Report(new PlatformEvent.Focused(true));
        game.Frames(1);
        return texts;
    }
}
