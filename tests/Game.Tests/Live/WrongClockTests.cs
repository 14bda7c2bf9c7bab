/*
 * Moves the clock out and back under a played game and checks what becomes of season, island
 * event, quests, tides and merge table once it is right again. A test brings about a state, notes
 * it, shifts the clock and compares. CloseFor does so across a restart, while Loop.Clock.Start
 * shifts it under the running game. The way back has to be as long as the way out, or the result
 * would belong to another day. FormerTurns holds turns that were broken off, and two tests work on
 * it directly.
 */
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Frame;
using BrindleCove.Game.Live.Islands;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Tests.Live;

/// <summary>One start with a wrong clock costs nothing that the player has had, and brings nothing twice.</summary>
public sealed class WrongClockTests
{
    private const int Day = LiveCalendar.Day;

    /// <summary>
    /// The calendar's first day is compared in seconds, so the game's date is converted first. If
    /// they differed, the same number of seconds would mean another day to each.
    /// </summary>
    [Fact]
    public void Game_and_calendar_count_from_the_same_day() =>
        Assert.Equal(LiveCalendar.Ours.FirstDay, TimeUtils.DateTimeToSeconds(Timestamp.FirstDay));

    [Theory]
    [InlineData(-30 * 365)] // an empty battery
    [InlineData(-400)]
    [InlineData(-20)]
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(400)]
    [InlineData(15 * 365)]
    [InlineData(110 * 365)] // later than all seasons
    public void Whatever_the_clock_said_at_one_start_everything_goes_on_when_it_is_right(int days)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Later, options.Content) =
                ("Base", 20, IslandTime.SecondsTo(1) + Day, SeasonTests.PayWithPotions));
        game.CloseWindows();
        var potions = game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, 45));
        var season = game.Get<GoldPassManager>();
        foreach (var stage in season.CurrentGoldPassEventData!.Stages.Take(4))
            game.Get<GoldPassGifts>().TryClaimGift(stage, isGiftGoldPass: false, default);
        // Three quests are completed but two are claimed below, which leaves one finished and
        // unpaid when the clock goes wrong.
        foreach (var quest in game.Get<EventQuests>().GetPopupQuests().Take(3)) quest.CompleteTasks();
        game.Get<EventQuests>().CheckAlreadyFinished();
        foreach (var quest in game.Get<EventQuests>().GetPopupQuests().Take(2).ToList())
            game.Get<EventQuests>().ClaimQuest(quest, submitRewards: true);
        // The list is asked for anew on each pass, and its first quest gets the whole target of
        // its first task at once. The loop ends only if that progress takes quests out of the
        // list.
        while (Tides(game).GetActiveUnfinishedQuests() is [var open, ..])
            game.Get<TaskNotifyService>().NotifyProgress(
                open.TaskModels[0].TaskInfo.Type, open.TaskModels[0].TaskInfo.TaskParameters, open.TaskModels[0].TaskInfo.Target,
                QuestNotifyStrategy.Adding);
        game.CloseWindows();
        var (id, island, stageReached, tides) = (
            season.CurrentGoldPassId, game.Get<MapEventManager>()
                .GetCurrentEventInfo()!.Id, season.GetStage(), Tides(game).EventModel.CurrentQuestGroupId);
        var winds = Winds(game);

        // The cast keeps the product out of int. 110 * 365 days of 86,400 seconds are
        // 3,468,960,000, above the int limit of 2,147,483,647, and would wrap to a negative number
        // that sends the clock back instead of ahead.
        game.CloseFor(days * (double)Day);
        game.CloseWindows();
        game.CloseFor(-days * (double)Day);
        game.CloseWindows();

        // Asked for again, so that the checks read the game as it runs now and not a manager held
        // since before the two restarts.
        season = game.Get<GoldPassManager>();
        Assert.Equal(winds, Winds(game));
        Assert.Equal((id, true, stageReached), (season.CurrentGoldPassId, season.IsGoldPassActivated, season.GetStage()));
        Assert.Equal(island, game.Get<MapEventManager>().GetCurrentEventInfo()?.Id);
        Assert.All(game.Get<EventQuests>().GetPopupQuests().Take(2), quest => Assert.Equal(QuestState.Claimed, quest.State));
        Assert.DoesNotContain(Tides(game).GetActiveUnfinishedQuests(), quest => quest.GroupId == tides);

        // Of each of the ten steps one. The season of the wrong clock has one, too, and perhaps the island.
        foreach (var stage in season.CurrentGoldPassEventData!.Stages)
            game.Get<GoldPassGifts>().TryClaimGift(stage, isGiftGoldPass: false, default);
        game.Seconds(5);
        // Four gifts were claimed before and the other six now, which makes 10, and the two extra
        // ones make 12. If the first four were paid again, there would be at least 14.
        Assert.InRange(game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion) - potions, 10, 12);
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.EventToken), 22, 36);
        Assert.Empty(game.Errors);
    }

    /// <summary>Saves from before former turns were kept don't know which of its gifts were paid.</summary>
    [Fact]
    public void A_season_that_ended_too_early_and_left_no_trace_doesnt_pay_again()
    {
        const double beyondAllSeasons = 110.0 * 365 * Day;
        using var game = SeasonGame.Start();
        game.CloseFor(beyondAllSeasons);
        // The trace has to go while the clock is still ahead, since the start after the way back
        // would otherwise find the season and take it up again.
        new FormerTurns<WispGoldPassEventData>(game.Get<DataManager>(), "season").Forget();
        game.CloseFor(-beyondAllSeasons);
        Assert.False(game.Get<GoldPassManager>().IsEventActive());
        SeasonGame.GoToNextSeason(game);
        Assert.True(game.Get<GoldPassManager>().IsEventActive());
    }

    [Fact]
    public void The_merge_table_is_laid_as_it_was()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.CloseWindows();
        game.PlayMergeVisit();
        game.CloseFor(60);
        var things = ThingsOnTable(game);
        Assert.NotEmpty(things);
        game.CloseFor(8 * Day);
        game.CloseWindows();
        // The wrong clock has to lay another table, or the equality below would hold without
        // anything having been brought back.
        Assert.NotEqual(things, ThingsOnTable(game));
        game.CloseFor(-8 * Day);
        game.CloseWindows();
        Assert.Equal(things, ThingsOnTable(game));
        game.PlayMergeVisit();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Crown_and_golden_ring_come_back_with_the_season()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 20));
        game.CloseWindows();
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        game.CloseWindows();
        Assert.Equal((true, true), SignsOfPass());
        game.Loop.Clock.Start += TimeSpan.FromDays(60);
        game.CloseWindows();
        Assert.Equal((false, false), SignsOfPass());
        game.Loop.Clock.Start -= TimeSpan.FromDays(60);
        game.CloseWindows();
        Assert.Equal((true, true), SignsOfPass());
        Assert.Empty(game.Errors);

        // Both signs are looked up in the scene on each call, so one that was built anew is found.
        // A missing one throws and doesn't pass for a hidden one.
        static (bool Crown, bool Ring) SignsOfPass() =>
            (Scenes.First<SeasonPassSign>()!.Crown.ActiveSelf, Scenes.All<Avatar>().First(face => face.Self).GoldPassFrame.ActiveSelf);
    }

    [Fact]
    public void The_merge_table_is_laid_as_it_was_also_while_the_game_runs()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.CloseWindows();
        game.PlayMergeVisit();
        game.CloseFor(60);
        game.CloseWindows();
        var things = ThingsOnTable(game);
        game.Loop.Clock.Start += TimeSpan.FromDays(8);
        game.CloseWindows();
        Assert.NotEqual(things, ThingsOnTable(game));
        game.Loop.Clock.Start -= TimeSpan.FromDays(8);
        game.CloseWindows();
        // An end still to come with the clock eight days ahead is more than eight days off now, so
        // this range rules out a timer kept from there.
        Assert.InRange(LeftOfMergeWeek(game), 0, 8 * Day); // they began it a day early
        Assert.Equal(things, ThingsOnTable(game));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The first number is the turn wanted, the others are those kept, in that order. In the first
    /// case 13 has to outlast 50, 51 and 52 though it is the oldest. In the last one 50 is kept
    /// twice and has to outlast 13 to 16.
    /// </summary>
    [Theory]
    [InlineData(13, 50, 51, 52, 13)]
    [InlineData(13, 50, 51, 13, 52)] // that of the wrong clock ends before the right one is taken up
    [InlineData(13, 50, 51, 13, 11, 12)] // somebody sat down at the merge table when its week was nearly over
    [InlineData(50, 50, 13, 14, 15, 16)] // it comes at last
    public void Turns_of_a_wrong_clock_dont_push_out_the_right_ones(int wanted, params int[] left)
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var turns = new FormerTurns<WispGoldPassEventData>(game.Get<DataManager>(), "any");
        // The number serves as the score, too, so the score that comes back tells which turn it
        // was.
        foreach (var number in left) turns.Keep(number, new(), score: number);
        Assert.Equal(wanted, turns.TakeUp(wanted)?.Score);
    }

    /// <summary>The timer of a week that never was ends on one of the next days.</summary>
    [Theory]
    [InlineData(-3)]
    [InlineData(8)]
    [InlineData(10)]
    public void The_merge_table_stays_as_it_was_for_the_rest_of_the_week(int days)
    {
        using var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", Day)); // the week is an hour old
        game.CloseWindows();
        game.PlayMergeVisit();
        game.CloseFor(60);
        var things = ThingsOnTable(game);
        game.CloseFor(days * Day);
        game.CloseWindows();
        game.CloseFor(-days * Day);
        game.CloseWindows();
        // The week has 7 days less an hour left, so the first pass finds between 6 and 7 days and
        // the sixth, after five skips, between 1 and 2. The loop stops there, before the week
        // itself is over.
        for (var day = 0; day < 6; day++)
        {
            Assert.Equal(things, ThingsOnTable(game));
            Assert.InRange(LeftOfMergeWeek(game), (6 - day) * Day, (7 - day) * Day);
            game.Loop.Clock.Skip(Day);
            game.Seconds(2);
        }

        Assert.Empty(game.Errors);
    }

    /// <summary>Who sits down when a week is nearly over begins the next one. By a wrong clock that was one far off.</summary>
    [Fact]
    public void No_week_of_the_merge_table_ends_early_because_of_a_clock_that_was_ahead()
    {
        const int ahead = 12 * Day;
        using var game = TestGame.Start(options => (options.Island, options.Later) = ("Base", Day)); // the week is an hour old
        game.CloseWindows();
        // Twelve days on, the next week is 5 days and an hour old and has 1 day and 23 hours left.
        // With the 7 days of the one after, that makes the 8 days and 23 hours expected below.
        game.CloseFor(ahead);
        game.CloseWindows();
        game.PlayMergeVisit();
        Assert.InRange(LeftOfMergeWeek(game), 8 * Day, 9 * Day); // this one and all of the next
        game.CloseFor(-ahead);
        game.CloseWindows();
        game.PlayMergeVisit();
        game.CloseFor(ahead);
        game.CloseWindows();
        // The same moment as before, but without a visit at it: just the 1 day and 23 hours
        // remain, and nothing of the longer week begun there by the wrong clock.
        Assert.InRange(LeftOfMergeWeek(game), Day, 2 * Day);
        Assert.Empty(game.Errors);
    }

    /// <summary>It ends the right season at the start, and its own one when it is put right, both before the player is greeted.</summary>
    [Fact]
    public void What_was_left_of_two_seasons_comes_with_the_greeting()
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content) = ("Base", 20, SeasonTests.PayWithPotions));
        game.CloseWindows();
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, 45));
        // Stages count from zero, so the steps reached are one more. None is claimed here, which
        // leaves them all to be paid at the greeting.
        var steps = game.Get<GoldPassManager>().GetStage() + 1;
        var potions = game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
        // The game starts by the wrong clock but isn't entered, so the clock can be put right
        // while it waits at the play button.
        game.CloseFor(30 * Day, enters: false);
        game.RunUntil(() => game.IsShown("PlayButton"), 60);
        game.Loop.Clock.Start -= TimeSpan.FromDays(30);
        game.Seconds(3);
        game.Enter();
        game.CloseWindows();
        game.Seconds(5);
        // One potion for each step reached and one for the season of the wrong clock. The count is
        // exact, so a lost gift fails as well as one paid twice.
        Assert.Equal(potions + steps + 1, game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Gives seconds. Without a running merge week the model is null and reading its ids throws, so
    /// a test can ask only while there is one.
    /// </summary>
    private static int LeftOfMergeWeek(TestGame game)
    {
        var cascades = game.Get<CascadeManager>();
        var week = cascades.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_MERGE_FEATURE)!;
        return cascades.GetRemainingTimeForCascadeTrack(week.CascadeId, week.TrackId);
    }

    /// <summary>
    /// ConvertAll copies ids and places into a new list, so what a test has noted doesn't change
    /// with the table. The lists are compared item by item, order included.
    /// </summary>
    private static List<(int, int, int)> ThingsOnTable(TestGame game) =>
        game.Get<DataManager>().GetData<WispMergeGameData>(WispDataConstants.WISPDATA_KEYWORD_MERGEGAME)!.MergeTileElements
            .ConvertAll(thing => (thing.DefinitionId, thing.PositionX, thing.PositionY));

    /// <summary>That of the pass, and perhaps one of a weekend.</summary>
    private static int Winds(TestGame game) =>
        game.Get<IBuffManager>().GetActiveBuffsOfType(MapItemType.ProductionBuilding, "", BuffType.TimeMultiplier).Count;

    private static PeriodicQuestManager Tides(TestGame game) => game.Get<PeriodicQuestManager>();
    private static void Give(TestGame game, ExchangeData thing) => game.Get<ExchangeManagerWrapper>().ProcessAtomic(thing, 0);
}
