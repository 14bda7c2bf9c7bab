/*
 * Runs whole games through the start, the course and the change of seasons, and checks that
 * points, gems and gifts come in the planned amounts and only once. A test starts its own game,
 * notes what the player holds, brings points in through Give or Clear, moves the clock and then
 * compares the counts. SeasonGame lends the shared steps such as GoToNextSeason and CloseWindows,
 * while Take and Change are the steps of this class. The order counts: holdings are noted before
 * the change, and windows are closed after it before anything is counted. The test of SeasonYears
 * alone needs no game, as it computes end dates directly.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Quests.Side;
using static BrindleCove.Game.Tests.Live.SeasonGame;

namespace BrindleCove.Game.Tests.Live;

public class SeasonTests
{
    /// <summary>
    /// The test of two years skips this many days and then waits for the id to rise by exactly one,
    /// so a season of another length would put its loop out of step.
    /// </summary>
    private const int DaysOfSeason = 28;
    private const int DecorationStep = 10;

    /// <summary>
    /// The circumstances that Change can put around the end of a season. GiftFlying has no case of
    /// its own there: it differs only in that the test doesn't wait after the second claim.
    /// </summary>
    public enum Moment
    {
        WindowOpen,
        GiftFlying,
        Offline,
        Killed,
        KilledLater,
        Closed,
        ClosedForTenSeasons,
        ClockSetBack,
    }

    /// <summary>It once began at level 8.</summary>
    [Theory]
    [InlineData(7, false)]
    [InlineData(8, true)]
    public void Whoever_had_seasons_before_they_moved_to_a_later_level_keeps_them(int level, bool isKept)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", level));
        Assert.Equal(isKept, Season(game).IsEventActive());
        // 26 is the last level without a season for newcomers, so a player from level 7 still has
        // none here while one from level 8 keeps theirs. At 27 both must have one.
        game.Get<LevelManager>().SetLevel(26);
        game.Seconds(2);
        Assert.Equal(isKept, Season(game).IsEventActive());
        game.Get<LevelManager>().SetLevel(27);
        game.RunUntil(Season(game).IsEventActive);
    }

    /// <summary>
    /// Both numbers are days: how far the given end lies from the usual one, and how far the result
    /// may follow. An end two days early is taken over as -2, one two days late leaves the usual
    /// end, so 0.
    /// </summary>
    [Theory]
    [InlineData(-2, -2)]
    [InlineData(2, 0)] // it gives way to the next one
    public void The_backend_may_end_a_season_earlier_but_no_later(int wanted, int moved)
    {
        var content = new GoldPassEventCollection();
        content.GoldPassEventData.Add(new() { EndDate = DaysOfSeason * Day });
        // The id -1 doesn't match the season that is asked for, so this gives the undisturbed end
        // of season 5. The next line hands in an end for id 5 itself and is measured against it.
        var end = new SeasonYears(content, (Id: -1, End: 0)).Make(5)!.EndDate;
        Assert.Equal(end + (moved * Day), new SeasonYears(content, (Id: 5, End: end + (wanted * Day))).Make(5)!.EndDate);
    }

    /// <summary>How far people come who spend so much energy a day, on so many days a week, as the year was planned.</summary>
    [Theory]
    [InlineData(160, 5, 11, 28)]
    [InlineData(280, 7, 5, 12)]
    [InlineData(500, 7, 3, 7)]
    public void Two_years_of_seasons_keep_the_pace_that_was_planned(int energy, int daysAWeek, int decorationDay, int lastDay)
    {
        using var game = SeasonGame.Start();
        // These gems are of no season
        foreach (var day in (int[])[4, 7]) game.Get<IRewardPackManager>().Get($"DailyGift-{day}").Rewards.Clear();
        // One entry for each season: the day on which the decoration was reached, the day on which
        // all steps were done, and the gems gained.
        var (decorations, lasts, gems) = (new List<int>(), new List<int>(), new List<int>());
        // Starting at a fresh season lets the 28 days of the loop cover it from its beginning.
        GoToNextSeason(game);
        // 26 seasons of 28 days are 728 days, or about two years. The first 13 are played without
        // the pass and the other 13 with it.
        for (var season = 0; season < 26; season++)
        {
            var (id, before) = (Season(game).CurrentGoldPassId, Gems(game));
            var hasPass = season >= 13;
            if (hasPass) Give(game, new(ExchangeType.GoldPass, 0, 1));
            for (var day = 1; day <= DaysOfSeason; day++)
            {
                // The active days lie at the start of each week: with 5 days a week, days 1 to 5
                // spend energy, 6 and 7 don't, and day 8 does again.
                if ((day - 1) % 7 < daysAWeek) Clear(game, energy);
                // The count equals the index of the season only until its day is noted, so just
                // the first day is kept. A season that never gets there leaves the list one short,
                // and no later one is noted either, which the check for 26 entries reveals.
                if (Season(game).GetStage() >= DecorationStep && decorations.Count == season) decorations.Add(day);
                if (Season(game).IsGoldPassStagesCompleted() && lasts.Count == season) lasts.Add(day);
                game.Loop.Clock.Skip(Day);
                game.Frames(3);
            }

            game.RunUntil(() => Season(game).CurrentGoldPassId == id + 1);
            CloseWindows(game);
            // The loop claims nothing itself, so these gems include the gifts handed over at the
            // change. That is why they are counted only after the new season has come and the
            // windows are closed.
            gems.Add(Gems(game) - before);
        }

        // The average may stray by a fifth: a planned day 11 allows 8.8 to 13.2.
        Assert.InRange(decorations.Average(), decorationDay * 0.8, decorationDay * 1.2);
        Assert.InRange(lasts.Average(), lastDay * 0.8, lastDay * 1.2);
        Assert.Equal((26, 26), (decorations.Count, lasts.Count));
        // The 13 in the range counts seasons, the 13 that is compared counts gems. With the pass a
        // season brings 13 + 66 = 79.
        Assert.All(gems[..13], found => Assert.Equal(13, found));
        Assert.All(gems[13..], found => Assert.Equal(13 + 66, found));
        Assert.Empty(game.Errors);
    }

    /// <summary>Ten gifts have been reached and two of them taken when the season changes.</summary>
    [Theory]
    [InlineData(Moment.WindowOpen)]
    [InlineData(Moment.GiftFlying)]
    [InlineData(Moment.Offline)]
    [InlineData(Moment.Killed)]
    [InlineData(Moment.KilledLater)]
    [InlineData(Moment.Closed)]
    [InlineData(Moment.ClosedForTenSeasons)]
    [InlineData(Moment.ClockSetBack)]
    public void Every_gift_comes_once_however_the_season_changes(Moment moment)
    {
        using var game = SeasonGame.Start(PayWithPotions);
        // Every free gift is one potion here, so the potions gained since this moment count the
        // gifts directly.
        var (held, id) = (Potions(game), Season(game).CurrentGoldPassId);
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, 45));
        Take(game, 0);
        game.Seconds(30); // until the save is written
        // This claim follows the save, so the state that was written may know of one taken gift
        // less than the running game.
        Take(game, 4);
        if (moment != Moment.GiftFlying) game.Seconds(3);

        Change(game, moment);
        CloseWindows(game);
        // Two were claimed by hand and the other eight must come with the change. Fewer would mean
        // a lost gift, more a doubled one.
        Assert.Equal(10, Potions(game) - held);
        Assert.Equal(id + (moment == Moment.ClosedForTenSeasons ? 10 : 1), Season(game).CurrentGoldPassId);
        Assert.Equal((0, false), (Season(game).GetStage(), game.IsShown(nameof(GoldPassPopup))));

        // Nothing comes again, neither with the next start nor with the next season.
        game.CloseFor(60);
        GoToNextSeason(game);
        CloseWindows(game);
        Assert.Equal(11, Potions(game) - held); // the first step of a season is reached from the start
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(26, false)]
    [InlineData(27, true)]
    public void The_chest_of_an_islands_wishes_holds_points_while_a_season_runs(int level, bool hasPoints)
    {
        // Level 7 lies below the 8 that keeps an early season, so only the level set next decides
        // whether one runs.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 7));
        game.Get<LevelManager>().SetLevel(level);
        game.Seconds(2);
        var wishes = game.Get<IMapSideQuestManager>();
        wishes.InitMapQuests("GardensOfGold");
        var chest = wishes.GetChest(wishes.GetMapSideQuestsModel("GardensOfGold")!.MapSideQuestsInfo);
        Assert.Equal(hasPoints, chest.Any(gift => gift is { Type: ExchangeType.Score, SubType: ScoreType.GoldPassEventScore }));
    }

    [Fact]
    public void Only_energy_that_is_spent_on_clearing_brings_points()
    {
        using var game = SeasonGame.Start();
        // The price of a point is read from the listener, so the test holds whatever it is set to.
        var perPoint = game.Get<GoldPassSpendGainListener>().EnergyForPoint;
        Give(game, new(ExchangeType.Score, ScoreType.Energy, 2 * perPoint));
        // The same energy is given and taken away without clearing. The count of points must stay
        // at 0, though two points' worth was spent.
        Give(game, new(ExchangeType.Score, ScoreType.Energy, -2 * perPoint)); // somewhere else
        Assert.Equal(0, game.Count(ExchangeType.Score, ScoreType.GoldPassEventScore));
        Clear(game, perPoint);
        Assert.Equal(1, game.Count(ExchangeType.Score, ScoreType.GoldPassEventScore));
    }

    /// <summary>Makers try the next one before it comes, and as often as they like.</summary>
    [Fact]
    public void Seasons_on_trial_take_the_place_of_the_usual_ones_until_they_are_taken_away()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.IsStaff) = ("Base", 12, true));
        var usual = Season(game).CurrentGoldPassId;
        // The usual id is read beforehand because the entry found here gets a new one. 9001 then
        // tells the trial apart from the usual season.
        var trial = Season(game).GetGoldPassEvenFromCollectionDataForCheat().GoldPassEventData.Find(season => season.Id == usual)!;
        trial.Id = 9001;
        Try();
        Assert.Equal(20, Season(game).CurrentGoldPassEventData!.LastStage);

        // Leaves a step and a pass behind, so that the second trial can show that it starts with
        // neither.
        Season(game).SkipTier();
        Season(game).CompensationActivateGoldPass();
        Assert.Equal((1, true), (Season(game).GetStage(), Season(game).IsGoldPassActivated));
        // The trial lasts 3600 seconds and the restart has already used some, so it is over now.
        // The usual season doesn't step in by itself while the trial collection is set.
        game.Seconds(3600);
        Assert.False(Season(game).IsEventActive());
        // The second trial has the same id as the first, so the reset is what must separate their
        // progress.
        Season(game).CheatResetData();
        Try();
        Assert.Equal((0, false), (Season(game).GetStage(), Season(game).IsGoldPassActivated));

        GoldPassManager.SetCheatGoldPassCollection(null);
        Season(game).CheatResetData();
        game.CloseFor(60);
        Assert.Equal(usual, Season(game).CurrentGoldPassId);

        // Sets the dates anew at each call, since the first trial has run out by the second. The
        // restart comes after the collection is handed over, and the id shows that it was picked
        // up.
        void Try()
        {
            trial.StartDate = Timestamp.GetServerTimeInSeconds();
            trial.EndDate = trial.StartDate + 3600;
            GoldPassManager.SetCheatGoldPassCollection(new() { GoldPassEventData = [trial] });
            game.CloseFor(60);
            Assert.Equal(9001, Season(game).CurrentGoldPassId);
        }
    }

    /// <summary>The usual ones come much later.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(8, true)]
    public void A_season_on_trial_lies_in_the_bell_whatever_the_level_of_its_maker(int asked, bool isLocked)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.IsStaff) = ("Base", 5, true));
        Assert.False(game.Get<GoldPassArea>().IsOn);
        var trial = Season(game).GetGoldPassEvenFromCollectionDataForCheat().GoldPassEventData[0];
        (trial.LevelRequirement, trial.StartDate) = (asked, Timestamp.GetServerTimeInSeconds());
        trial.EndDate = trial.StartDate + 3600;
        GoldPassManager.SetCheatGoldPassCollection(new() { GoldPassEventData = [trial] });
        game.CloseFor(60);
        game.Seconds(1);
        // The player is at level 5, so a requirement of 0 leaves the season open and one of 8
        // locks it. Without a look in the bell the value is null, which fails both rows.
        Assert.Equal(isLocked, game.Get<GoldPassArea>().Look?.IsLocked);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_hears_of_the_end_of_a_season_that_they_never_looked_at_and_its_gifts_are_theirs()
    {
        using var game = SeasonGame.Start(PayWithPotions);
        game.TapTitleAway();
        Clear(game, 200);
        // The first step is open without any points, so stage 3, for example, means four gifts.
        var (gifts, before) = (Season(game).GetStage() + 1, Potions(game));
        GoToNextSeason(game);
        game.Seconds(3);
        // A window may be waiting or already on the screen, so both have to be ruled out.
        Assert.False(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>() || game.IsShown(nameof(GoldPassFinishPopup)));
        Assert.Equal(before + gifts, Potions(game));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_is_called_to_a_season_that_has_left_them_nothing()
    {
        using var game = SeasonGame.Start();
        game.TapTitleAway();
        // The only gift reached so far is taken and the season is marked as seen. The silence can
        // then come only from nothing being left, not from the player never having looked.
        Take(game, 0);
        Season(game).UpdateLastShownStage(); // they have looked at it
        GoToNextSeason(game);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>() || game.IsShown(nameof(GoldPassFinishPopup)));
    }

    [Fact]
    public void Whoever_has_come_back_after_long_hears_of_a_season_that_ends_while_they_play()
    {
        using var game = SeasonGame.Start();
        game.CloseFor(15 * Day);
        game.Seconds(3);
        CloseWindows(game);
        Clear(game, 200);
        // Unclaimed gifts and a season that was looked at are both needed for the news of its end,
        // and the long absence before mustn't suppress it.
        Season(game).UpdateLastShownStage(); // they have looked at it
        GoToNextSeason(game);
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>() || game.IsShown(nameof(GoldPassFinishPopup)));
        Assert.Empty(game.Errors);
    }

    private static int Potions(TestGame game) => game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);

    /// <summary>Nothing else gives them by itself.</summary>
    internal static void PayWithPotions(TestContent content) => content.ChangeTable("GoldPassEvents", table =>
    {
        // Replaces the free gifts of the first season entry as a whole, while the gifts of the
        // pass stay as they are.
        foreach (var stage in table["GoldPassEventData"]![0]!["Stages"]!.AsArray())
            stage!["FreeRewards"] =
                new JsonArray(new JsonObject { ["t"] = ExchangeType.PowerUp, ["st"] = PowerUpType.EncounterPotion, ["v"] = 1 });
    });

    /// <summary>
    /// Steps count from 0, so 4 is the fifth gift. A refused claim fails right here and not later
    /// as a wrong count.
    /// </summary>
    private static void Take(TestGame game, int stage) =>
        Assert.True(game.Get<GoldPassGifts>().TryClaimGift(Season(game).CurrentGoldPassEventData!.Stages[stage], false, default));

    private static void Change(TestGame game, Moment moment)
    {
        switch (moment)
        {
            case Moment.WindowOpen:
                // The window has to stand open before the season ends, so it gets a second to
                // appear.
                Season(game).ShowEventPopup();
                game.Seconds(1);
                GoToNextSeason(game);
                break;
            case Moment.Offline:
                // The connection is cut before the change and stays cut over the restart, so the
                // gifts must come without it.
                game.IsOnline = false;
                GoToNextSeason(game);
                game.CloseFor(60);
                break;
            case Moment.Killed or Moment.KilledLater:
                game.Loop.Clock.Skip(SecondsToNextSeason() + 60);
                // The stage was above 0 before, so 0 is the first sign of the new season. The game
                // is killed at that very moment or one second later, to hit the handing over of
                // gifts before and after it had time to go on.
                game.RunUntil(() => Season(game).GetStage() == 0);
                game.Seconds(moment == Moment.Killed ? 0 : 1);
                game.Kill();
                break;
            case Moment.Closed:
                game.CloseFor(SecondsToNextSeason() + 60);
                break;
            case Moment.ClosedForTenSeasons:
                // The first part leads a minute into the next season and nine more of 28 days, 252
                // in all, lead into the tenth. Hence the id rises by 10.
                game.CloseFor(SecondsToNextSeason() + 60 + (9 * DaysOfSeason * Day));
                break;
            case Moment.ClockSetBack:
                GoToNextSeason(game);
                var right = game.Loop.Clock.Start;
                // Two days back lies before the change that has just happened, so the old season
                // seems to run again for three seconds. The right time returns before the test
                // counts anything.
                game.Loop.Clock.Start = right.AddDays(-2);
                game.Seconds(3);
                game.Loop.Clock.Start = right;
                break;
            default:
                GoToNextSeason(game);
                break;
        }
        game.Seconds(3);
    }
}
