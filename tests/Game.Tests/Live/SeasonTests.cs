using System.Text.Json.Nodes;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Side;

namespace BrindleCove.Game.Tests.Live;

public class SeasonTests
{
    private const int Day = LiveCalendar.Day;
    private const int DaysOfSeason = 28;
    private const int DecorationStep = 10;
    private const int PassPrice = 40;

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
        game.Get<LevelManager>().SetLevel(26);
        game.Seconds(2);
        Assert.Equal(isKept, Season(game).IsEventActive());
        game.Get<LevelManager>().SetLevel(27);
        game.RunUntil(Season(game).IsEventActive);
    }

    /// <summary>How far people come who spend so much energy a day, on so many days a week, as the year was planned.</summary>
    [Theory]
    [InlineData(160, 5, 11, 28)]
    [InlineData(280, 7, 5, 12)]
    [InlineData(500, 7, 3, 7)]
    public void Two_years_of_seasons_keep_the_pace_that_was_planned(int energy, int daysAWeek, int decorationDay, int lastDay)
    {
        using var game = Start();
        // These gems are of no season
        foreach (var day in (int[])[4, 7]) game.Get<IRewardPackManager>().Get($"DailyGift-{day}").Rewards.Clear();
        var (decorations, lasts, gems) = (new List<int>(), new List<int>(), new List<int>());
        GoToNextSeason(game);
        for (var season = 0; season < 26; season++)
        {
            var (id, before) = (Season(game).CurrentGoldPassId, Gems(game));
            var hasPass = season >= 13;
            if (hasPass) Give(game, new(ExchangeType.GoldPass, 0, 1));
            for (var day = 1; day <= DaysOfSeason; day++)
            {
                if ((day - 1) % 7 < daysAWeek) Clear(game, energy);
                if (Season(game).GetStage() >= DecorationStep && decorations.Count == season) decorations.Add(day);
                if (Season(game).IsGoldPassStagesCompleted() && lasts.Count == season) lasts.Add(day);
                game.Loop.Clock.Skip(Day);
                game.Frames(3);
            }

            game.RunUntil(() => Season(game).CurrentGoldPassId == id + 1);
            CloseWindows(game);
            gems.Add(Gems(game) - before);
        }

        Assert.InRange(decorations.Average(), decorationDay * 0.8, decorationDay * 1.2);
        Assert.InRange(lasts.Average(), lastDay * 0.8, lastDay * 1.2);
        Assert.Equal((26, 26), (decorations.Count, lasts.Count));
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
        using var game = Start(PayWithPotions);
        var (held, id) = (Potions(game), Season(game).CurrentGoldPassId);
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, 45));
        Take(game, 0);
        game.Seconds(30); // until the save is written
        Take(game, 4);
        if (moment != Moment.GiftFlying) game.Seconds(3);

        Change(game, moment);
        CloseWindows(game);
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
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(30)]
    public void The_pass_is_paid_if_and_only_if_the_player_has_it(float secondsToKill)
    {
        using var game = Start();
        Give(game, new(ExchangeType.Score, ScoreType.Gem, PassPrice));
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Seconds(30);
        var gems = Gems(game);
        game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1);
        game.Tap("BuyButton");
        Assert.True(Season(game).IsGoldPassActivated);
        game.Seconds(secondsToKill);
        game.Kill();
        Assert.Equal(Season(game).IsGoldPassActivated ? gems - PassPrice : gems, Gems(game));

        if (secondsToKill < 30) return;
        Assert.True(Season(game).IsGoldPassActivated);
        Assert.Null(Season(game).GetPassOnSale());
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Quick_fingers_open_the_offer_of_the_pass_once()
    {
        using var game = Start();
        for (var i = 0; i < 2; i++) game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(26, false)]
    [InlineData(27, true)]
    public void The_chest_of_an_islands_wishes_holds_points_while_a_season_runs(int level, bool hasPoints)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 7));
        game.Get<LevelManager>().SetLevel(level);
        game.Seconds(2);
        var wishes = game.Get<IMapSideQuestManager>();
        wishes.InitMapQuests("GardensOfGold");
        var chest = wishes.GetChest(wishes.GetMapSideQuestsModel("GardensOfGold")!.MapSideQuestsInfo);
        Assert.Equal(hasPoints, chest.Any(gift => gift is { Type: ExchangeType.Score, SubType: ScoreType.GoldPassEventScore }));
    }

    [Fact]
    public void The_help_of_the_season_names_all_that_moves_it_on()
    {
        using var game = Start();
        var help = game.Get<PopupManager>().Show<GoldPassInfoPopup>()!;
        game.Seconds(1);
        var said = help.Lines.Where(line => line.Object.ActiveInHierarchy).Select(line => line.Object.Get<Label>()!.Text).ToList();
        Assert.Contains(said, line => line.Contains("25 energy", StringComparison.Ordinal));
        Assert.Contains(said, line => line.Contains("wish", StringComparison.Ordinal));
        Assert.Contains(said, line => line.Contains("40 gems", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    /// <summary>Its gifts come with the steps, and there isn't time for all of them.</summary>
    [Theory]
    [InlineData(20, 0, null, "Gems will do. I've never seen money.")]
    [InlineData(3, 0, "Gifts at once: 0\nSteps: 0 of 20", "Honestly? I'd wait for the next season.")]
    [InlineData(3, 100, "Gifts at once: 17\nSteps: 17 of 20", "Gems will do. I've never seen money.")]
    public void Late_in_the_season_the_pass_says_what_it_still_brings(int daysLeft, int points, string? said, string advice)
    {
        using var game = Start();
        GoToNextSeason(game);
        game.Loop.Clock.Skip(SecondsToNextSeason() - (daysLeft * Day) - 3600);
        game.Seconds(3);
        CloseWindows(game);
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, points));
        Season(game).ShowOffer(0);
        game.Seconds(1);
        var offer = game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!;
        Assert.Equal(said, offer.LateRemark.Object.ActiveSelf ? offer.LateRemark.Object.Get<Label>()!.Text : null);
        Assert.Equal(advice, offer.Remark.Object.Get<Label>()!.Text);
    }

    [Fact]
    public void Whoever_opens_a_new_season_hears_first_that_the_old_one_is_over()
    {
        using var game = Start();
        game.TapTitleAway();
        Clear(game, 200);
        Season(game).UpdateLastShownStage(); // they have looked at it
        GoToNextSeason(game);
        game.Seconds(1);
        game.Press(Key.Escape); // they have just been greeted with something else
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.True(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>());
        game.Loop.Finger.BeforePress = null; // before it comes by itself
        game.TapInDock<GoldPassArea>();
        game.RunUntil(() => game.IsShown(nameof(GoldPassFinishPopup)));
        Assert.False(game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(2);
        game.Press(Key.Escape);
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_button_tells_of_a_gift_but_doesnt_call_and_a_step_can_be_skipped_for_gems()
    {
        using var game = Start();
        game.TapTitleAway();
        var energy = game.Count(ExchangeType.Score, ScoreType.Energy);
        game.TapInDock<GoldPassArea>();
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(("a gift for you", 0), (game.Get<GoldPassArea>().Look!.Text, game.Get<GoldPassArea>().Look!.Gifts));
        game.TapInDock<GoldPassArea>();
        game.Seconds(1);
        game.Press(Key.Enter);
        game.Seconds(3);
        Assert.InRange(game.Count(ExchangeType.Score, ScoreType.Energy), energy + 20, energy + 21);
        Assert.False(game.IsShown("TakeButton"));

        var gems = Gems(game);
        game.Get<PopupManager>().Show<GoldPassSkipTierPopup>()!.SkipTierButton.AsksFirst = false;
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<GoldPassSkipTierPopup>()!.SkipTierButton.OnSubmit();
        game.Seconds(6);
        Assert.Equal((gems - 10, 1), (Gems(game), Season(game).GetStage()));
        Assert.True(game.IsShown("TakeButton"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Steps_that_are_skipped_one_after_the_other_all_become_stars()
    {
        using var game = Start();
        game.TapTitleAway();
        Season(game).ShowEventPopup();
        game.RunUntil(() => game.IsShown(nameof(GoldPassPopup)));
        game.Seconds(2);
        for (var i = 0; i < 2; i++)
        {
            Season(game).SkipTier();
            game.Seconds(0.3f);
        }

        game.Seconds(5);
        var way = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!.Track.List;
        Assert.All([1, 2], step => Assert.True(((GoldPassStageView)way.CellOf(step)!).Number.Star.Object.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void New_points_are_added_to_those_that_the_player_has_seen()
    {
        using var game = Start();
        game.TapTitleAway();
        var target = Season(game).CurrentGoldPassEventData!.GetTargetForStage(0);
        Look(target - 2);
        var (shown, bar) = (target - 2, Look(target - 1));
        for (var frame = 0; frame < 240; frame++)
        {
            game.Frames(1);
            Assert.True(bar.Value >= shown / (float)target, $"{bar.Value} of {target} after {frame} frames");
        }

        Assert.Equal($"{target - 1}/{target}", bar.Text.Text);
        Assert.Empty(game.Errors);

        GoalBar Look(int points)
        {
            game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
            game.Get<GoldPassScoreController>().SetScore(points);
            Season(game).ShowEventPopup();
            game.Frames(8);
            var window = game.Get<PopupManager>().GetActivePopup<GoldPassPopup>()!;
            if (points < target - 1) game.Get<PopupManager>().Hide(window);
            return window.ScoreBar.ScoreSlider;
        }
    }

    [Fact]
    public void The_offer_names_all_winds_and_a_second_click_on_its_cross_does_nothing()
    {
        using var game = Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            var buffs = table["GoldPassEventData"]![0]!["GoldPassActivatedBuffs"]!.AsArray();
            buffs.Add(buffs[0]!.DeepClone());
        }));
        Season(game).ShowOffer(0);
        game.Seconds(1);
        var offer = game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!;
        Assert.Equal(3, offer.Buffs.Transform.Children.Count);
        offer.Frame().CloseButton.OnSubmit();
        offer.Frame().CloseButton.OnSubmit();
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>Makers try the next one before it comes, and as often as they like.</summary>
    [Fact]
    public void Seasons_on_trial_take_the_place_of_the_usual_ones_until_they_are_taken_away()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.IsStaff) = ("Base", 12, true));
        var usual = Season(game).CurrentGoldPassId;
        var trial = Season(game).GetGoldPassEvenFromCollectionDataForCheat().GoldPassEventData.Find(season => season.Id == usual)!;
        trial.Id = 9001;
        Try();
        Assert.Equal(20, Season(game).CurrentGoldPassEventData!.LastStage);

        Season(game).SkipTier();
        Season(game).ActivateGoldPassTicket();
        Assert.Equal((1, true), (Season(game).GetStage(), Season(game).IsGoldPassActivated));
        game.Seconds(3600);
        Assert.False(Season(game).IsEventActive());
        Season(game).CheatResetData();
        Try();
        Assert.Equal((0, false), (Season(game).GetStage(), Season(game).IsGoldPassActivated));

        GoldPassManager.SetCheatGoldPassCollection(null);
        Season(game).CheatResetData();
        game.CloseFor(60);
        Assert.Equal(usual, Season(game).CurrentGoldPassId);

        void Try()
        {
            trial.StartDate = (int)Timestamp.GetServerTimeInSeconds();
            trial.EndDate = trial.StartDate + 3600;
            GoldPassManager.SetCheatGoldPassCollection(new() { GoldPassEventData = [trial] });
            game.CloseFor(60);
            Assert.Equal(9001, Season(game).CurrentGoldPassId);
        }
    }

    /// <summary>Somebody who helps players may send one at any time.</summary>
    [Fact]
    public void A_pass_that_comes_before_there_is_a_season_waits_for_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 7));
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        Assert.False(Season(game).IsEventActive());
        game.CloseFor(60);
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        game.Get<LevelManager>().SetLevel(27);
        Assert.True(Season(game).IsEventActive());
        Assert.True(Season(game).IsGoldPassActivated);
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
    }

    [Fact]
    public void Nobody_hears_of_the_end_of_a_season_that_they_never_looked_at_and_its_gifts_are_theirs()
    {
        using var game = Start(PayWithPotions);
        game.TapTitleAway();
        Clear(game, 200);
        var (gifts, before) = (Season(game).GetStage() + 1, Potions(game));
        GoToNextSeason(game);
        game.Seconds(3);
        Assert.False(game.Get<PopupManager>().IsInQueue<GoldPassFinishPopup>() || game.IsShown(nameof(GoldPassFinishPopup)));
        Assert.Equal(before + gifts, Potions(game));
        Assert.Empty(game.Errors);
    }

    private static TestGame Start(Action<TestContent>? content = null) =>
        TestGame.Start(options => (options.Island, options.Level, options.Content, options.WantsGemOffers) = ("Base", 12, content, true));

    private static GoldPassManager Season(TestGame game) => game.Get<GoldPassManager>();
    private static int Gems(TestGame game) => game.Count(ExchangeType.Score, ScoreType.Gem);
    private static int Potions(TestGame game) => game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
    private static void Give(TestGame game, ExchangeData thing) => game.Get<ExchangeManagerWrapper>().ProcessAtomic(thing, 0);

    /// <summary>Nothing else gives them by itself.</summary>
    internal static void PayWithPotions(TestContent content) => content.ChangeTable("GoldPassEvents", table =>
    {
        foreach (var stage in table["GoldPassEventData"]![0]!["Stages"]!.AsArray())
            stage!["FreeRewards"] =
                new JsonArray(new JsonObject { ["t"] = ExchangeType.PowerUp, ["st"] = PowerUpType.EncounterPotion, ["v"] = 1 });
    });

    /// <summary>As if the player had cleared for so much energy.</summary>
    private static void Clear(TestGame game, int energy)
    {
        var item = game.Get<MapLoadManager>().GetActiveMap()!.MapItemsController.GetAllMapItems()
            .Find(item => item.Definition.ItemType.IsBasicMapItem());
        Give(game, new(ExchangeType.Score, ScoreType.Energy, energy));
        game.Get<ExchangeManagerWrapper>().ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Energy, -energy), 0,
            exchangeTransactionInfo: new Dictionary<string, object?> { [SpendGainInfoConstants.MAP_ITEM] = item });
    }

    private static void Take(TestGame game, int stage) =>
        Assert.True(game.Get<GoldPassGifts>().TryClaimGift(Season(game).CurrentGoldPassEventData!.Stages[stage], false, default));

    private static int SecondsToNextSeason()
    {
        var now = Timestamp.GetServerTimeInSeconds();
        return (int)(LiveCalendar.Ours.TurnAt(LiveRows.Season, now).End - now);
    }

    private static void GoToNextSeason(TestGame game)
    {
        game.Loop.Clock.Skip(SecondsToNextSeason() + 60);
        game.Seconds(2);
    }

    private static void Change(TestGame game, Moment moment)
    {
        switch (moment)
        {
            case Moment.WindowOpen:
                Season(game).ShowEventPopup();
                game.Seconds(1);
                GoToNextSeason(game);
                break;
            case Moment.Offline:
                game.IsOnline = false;
                GoToNextSeason(game);
                game.CloseFor(60);
                break;
            case Moment.Killed or Moment.KilledLater:
                game.Loop.Clock.Skip(SecondsToNextSeason() + 60);
                game.RunUntil(() => Season(game).GetStage() == 0);
                game.Seconds(moment == Moment.Killed ? 0 : 1);
                game.Kill();
                break;
            case Moment.Closed:
                game.CloseFor(SecondsToNextSeason() + 60);
                break;
            case Moment.ClosedForTenSeasons:
                game.CloseFor(SecondsToNextSeason() + 60 + (9 * DaysOfSeason * Day));
                break;
            case Moment.ClockSetBack:
                GoToNextSeason(game);
                var right = game.Loop.Clock.Start;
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

    private static void CloseWindows(TestGame game)
    {
        for (var i = 0; i < 20 && game.Get<PopupManager>().IsAnyPopupOpen(); i++)
        {
            game.Press(Key.Escape);
            game.Seconds(2);
        }
        game.Seconds(3); // what they gave has flown to its counter
    }
}
