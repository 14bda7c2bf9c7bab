/*
 * Follows the season's pass from its offer and payment through kills, restarts and the turn of
 * seasons, and checks what it gives and when it ends. A pass is given directly as an exchange,
 * bought, or left owed with Commit, and IsGoldPassActivated then tells whether it counts. Many
 * tests end a season with GoToNextSeason to show that one pass opens one season. The order of
 * steps matters: content is changed before a start, and ids, prices and logs are taken before the
 * event that would change them.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Start.MainScene;
using static BrindleCove.Game.Tests.Live.SeasonGame;

namespace BrindleCove.Game.Tests.Live;

public class SeasonPassTests
{
    /// <summary>
    /// Has to match the price in the game's content, since it is both handed to the player and
    /// expected to be missing after the purchase.
    /// </summary>
    private const int PassPrice = 40;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(30)]
    public void The_pass_is_paid_if_and_only_if_the_player_has_it(float secondsToKill)
    {
        using var game = SeasonGame.Start();
        Give(game, new(ExchangeType.Score, ScoreType.Gem, PassPrice));
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        // Time for the gems to be saved before the purchase, so that the kill can lose the
        // purchase but not them.
        game.Seconds(30);
        var gems = Gems(game);
        game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1);
        game.Tap("BuyButton");
        Assert.True(Season(game).IsGoldPassActivated);
        game.Seconds(secondsToKill);
        game.Kill();
        // Shortly after the tap the purchase may or may not have been saved. Either is right as
        // long as pass and price agree: both there or neither.
        Assert.Equal(Season(game).IsGoldPassActivated ? gems - PassPrice : gems, Gems(game));

        // After thirty seconds there is no doubt left, so the rest may insist on the pass.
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
        using var game = SeasonGame.Start();
        // No time passes between the two calls, so the second comes before the first window has
        // settled.
        for (var i = 0; i < 2; i++) game.Get<GoldPassManager>().ShowOffer(0);
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>Its gifts come with the steps, and there isn't time for all of them.</summary>
    [Theory]
    [InlineData(20, 0, null, "Gems will do. I've never seen money.")]
    [InlineData(10, 0, null, "Honestly? I'd wait for the next season.")]
    [InlineData(3, 0, "Gifts at once: 0\nSteps: 0 of 20", "Honestly? I'd wait for the next season.")]
    [InlineData(3, 100, "Gifts at once: 17\nSteps: 17 of 20", "Gems will do. I've never seen money.")]
    public void Late_in_the_season_the_pass_says_what_it_still_brings(int daysLeft, int points, string? said, string advice)
    {
        using var game = SeasonGame.Start();
        GoToNextSeason(game);
        // Leaves the given number of days and one hour. Starting from a fresh season makes sure
        // there is that much left to skip: for 20 days, what remains less 20 days and 3600
        // seconds.
        game.Loop.Clock.Skip(SecondsToNextSeason() - (daysLeft * Day) - 3600);
        game.Seconds(3);
        // The jump may have opened windows, which would lie in the way of the offer.
        CloseWindows(game);
        Give(game, new(ExchangeType.Score, ScoreType.GoldPassEventScore, points));
        Season(game).ShowOffer(0);
        game.Seconds(1);
        var offer = game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!;
        // A hidden remark counts as null, so the first two rows demand that nothing is said about
        // lateness.
        Assert.Equal(said, offer.LateRemark.Object.ActiveSelf ? offer.LateRemark.Object.Get<Label>()!.Text : null);
        Assert.Equal(advice, offer.Remark.Object.Get<Label>()!.Text);

        var help = game.Get<PopupManager>().Show<GoldPassInfoPopup>()!;
        game.Seconds(1);
        var promisesPrice = help.PriceLine.Object.Get<Label>()!.Text.Contains("gives them back", StringComparison.Ordinal);
        // Help and offer must not contradict each other: where the offer advises to wait, the help
        // may not promise that the gems come back.
        Assert.Equal(!advice.StartsWith("Honestly", StringComparison.Ordinal), promisesPrice);
    }

    [Theory]
    [InlineData("gems", true)]
    [InlineData("coins", false)]
    [InlineData("money", false)]
    public void Only_of_a_pass_for_gems_anybody_says_that_it_costs_some(string price, bool isSaid)
    {
        using var game = SeasonGame.Start();
        var (sold, pass) = (game.Get<PackageCatalogue>().Packages.ToList(), Season(game).GetPassOnSale()!);
        var forMoney = sold.Find(package => package is { IsInGame: false, IsFree: false, PelkoVendorInfo: not null })!;
        // For coins the pass keeps everything but its price. For money another package lends its
        // way of paying and takes the pass's id, category and items, so the season still finds its
        // pass. For gems the list stays as it was.
        game.Get<PackageCatalogue>().UpdatePackages(sold.ConvertAll(package => package != pass || price == "gems" ? package
            : price == "coins" ? pass with { InGamePrice = new($"{ExchangeType.Score}", $"{ScoreType.Coin}", 500) }
            : forMoney with { AppReferenceId = pass.AppReferenceId, Category = pass.Category, Items = pass.Items }));
        Season(game).ShowOffer(0);
        game.Seconds(1);
        Assert.Equal(isSaid, game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!.Remark.IsAlive());
        var help = game.Get<PopupManager>().Show<GoldPassInfoPopup>()!;
        game.Seconds(1);
        Assert.Equal(isSaid, help.PriceLine.Object.ActiveInHierarchy);
        // The other lines about the pass stay, so it is the price line that was hidden and not the
        // whole part.
        Assert.True(help.LinesOfPass[0].Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Nobody_loses_the_way_to_a_season_that_moves_to_a_later_level()
    {
        TestContent? content = null;
        // Keeps hold of the content, so that it can still be changed after the game has started.
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Content) = ("Base", 7, all => content = all));
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        game.Get<LevelManager>().SetLevel(27);
        Assert.True(game.Get<GoldPassArea>().IsOn);
        // Forty is above the player's 27, so a newcomer at this level would not get the icon. The
        // change is tested over a restart.
        content!.SetConfiguration("GoldPassArea.MinLevelToShowIcon", "40");
        game.CloseFor(60);
        game.Seconds(2);
        Assert.True(Season(game).IsEventActive());
        Assert.True(game.Get<GoldPassArea>().IsOn);
    }

    /// <summary>Makers jump back in the story, and other levels have other things.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(27)]
    public void A_game_that_begins_anew_knows_nothing_of_the_season(int level)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 27, true));
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        // The free gift of the first step is claimed so that there is something to forget besides
        // the pass.
        Assert.True(game.Get<GoldPassGifts>().TryClaimGift(Season(game).CurrentGoldPassEventData!.Stages[0], false, default));
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        game.Get<LevelManager>().SetLevel(level);
        Routine.Start(Season(game).ResetData());
        // Checked right after the reset, before any time passes in which a season could begin
        // again.
        Assert.Equal((false, false), (Season(game).IsEventActive(), Season(game).IsGoldPassActivated));
        Assert.False(game.Get<GoldPassGifts>().IsGiftClaimed(0, false));
        game.CloseFor(60);
        // After the start just the pass and the gift are checked, since whether a season runs then
        // depends on the level.
        Assert.False(Season(game).IsGoldPassActivated);
        Assert.False(game.Get<GoldPassGifts>().IsGiftClaimed(0, false));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_offer_names_all_winds_and_a_second_click_on_its_cross_does_nothing()
    {
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            var buffs = table["GoldPassEventData"]![0]!["GoldPassActivatedBuffs"]!.AsArray();
            // The copy makes a second wind of the same kind; a node that already belongs to the
            // array could not be added again.
            buffs.Add(buffs[0]!.DeepClone());
        }));
        Season(game).ShowOffer(0);
        game.Seconds(1);
        var offer = game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!;
        Assert.Equal(3, offer.Buffs.Transform.Children.Count);
        offer.Frame().CloseButton.OnSubmit();
        // Comes before any time has passed, while the window is still closing from the first.
        offer.Frame().CloseButton.OnSubmit();
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(GoldPassOfferPopup)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_offer_stays_while_gems_for_it_are_bought()
    {
        using var game = SeasonGame.Start();
        Season(game).ShowOffer(0);
        game.Seconds(1);
        var pass = Season(game).GetPassOnSale()!;
        // The signals are fired by hand and nothing is paid. Gems must leave the offer open, and
        // the pass itself must close it.
        foreach (var (bought, isOpen) in new[] { (new Package { AppReferenceId = "Gems" }, true), (pass, false) })
        {
            game.Get<SignalBus>().Fire(new PaymentSuccessSignal(bought, false, 1));
            game.Seconds(1);
            Assert.Equal(isOpen, game.IsShown(nameof(GoldPassOfferPopup)));
        }
    }

    /// <summary>The offer and the help would name things twice, with a part of what there is.</summary>
    [Fact]
    public void A_season_counts_up_what_its_steps_hold_of_each_kind()
    {
        using var game = SeasonGame.Start();
        var season = Season(game).CurrentGoldPassEventData!;
        // Adds up free and pass rewards by type and subtype apart from the game's own sum. Five
        // gems in one step and three in another have to come out as one entry of eight.
        var expected = season.Stages.SelectMany(stage => stage.FreeRewards.Concat(stage.GoldPassRewards))
            .GroupBy(reward => (reward.Type, reward.SubType)).ToDictionary(kind => kind.Key, kind => kind.Sum(reward => reward.Value));
        Assert.Equal(expected, season.AllRewards.ToDictionary(sum => (sum.Key.Type, sum.Key.SubType), sum => sum.Value));
    }

    [Theory]
    [InlineData(null)] // it comes with the pass itself
    [InlineData("FreeBuffs")]
    [InlineData("GoldPassBuffs")]
    public void What_a_season_makes_easier_outlives_a_start_but_not_the_season(string? giftOfFirstStep)
    {
        using var game = SeasonGame.Start(content => content.ChangeTable("GoldPassEvents", table =>
        {
            if (giftOfFirstStep == null) return;
            var season = table["GoldPassEventData"]![0]!;
            // The wind is copied to the first step before the pass loses it; in the other order
            // there would be nothing left to copy.
            season["Stages"]![0]![giftOfFirstStep] = season["GoldPassActivatedBuffs"]!.DeepClone();
            season["GoldPassActivatedBuffs"]!.AsArray().Clear();
        }));
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        // Both gifts of the step are tried in each case, the free one first. The results aren't
        // checked, because the wind that must follow shows that the right one was claimed.
        foreach (var isGiftOfPass in (bool[])[false, true])
            game.Get<GoldPassGifts>().TryClaimGift(Season(game).CurrentGoldPassEventData!.Stages[0], isGiftOfPass, default);
        Assert.True(AreWorkshopsFaster());
        game.CloseFor(60);
        Assert.True(AreWorkshopsFaster());
        // The id is read before the turn, when it is still that of the season whose wind will end.
        // The log also starts here, so earlier entries don't count.
        var (log, season) = (RecordingLogger.Add(isMain: false), Season(game).CurrentGoldPassId);
        GoToNextSeason(game);
        Assert.False(AreWorkshopsFaster());
        // Single demands that the end is noted exactly once.
        var note = Assert.Single(log.Records, record => record.Id == LogConstants.GOLD_PASS_BUFF_FINISH);
        Assert.Equal(season, note.Extra!["goldpassId"]);
        // The ended wind must not come back from the save either.
        game.CloseFor(60);
        Assert.False(AreWorkshopsFaster());

        bool AreWorkshopsFaster() => game.Get<IBuffManager>().IsBuffExists("SpeedUpProductions");
    }

    [Fact]
    public void A_gift_of_the_pass_comes_at_once_and_the_next_lets_the_player_arrive_first()
    {
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers) = ("Base", 12, true);
            // Twenty seconds of peace after a start. The check at 15 seconds must find nothing,
            // and the window has to come within the 30 after that.
            options.Settings[UnaskedWindows.SecondsAloneKey] = "20";
            options.Content = content => content.ChangeTable("GoldPassEvents", table =>
                table["GoldPassEventData"]![0]!["GoldPassActivatedBuffs"] = JsonNode.Parse("""
                    [{"BuffName":"GiveRewardPackWithTimeout","Value":3600,
                      "BuffParameters":{"KeyList":["RewardPackName"],"ValueList":["DailyGift-1"]}}]
                    """));
        });
        game.TapTitleAway();
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        // Well below the twenty seconds, so the gift that comes with the pass doesn't wait for
        // them.
        game.RunUntil(IsGiven, maxSeconds: 3);
        CloseWindows(game);
        // The wind gives a pack every 3600 seconds, so after 3700 the next is already due when the
        // game opens.
        game.CloseFor(3700);
        game.Seconds(15);
        Assert.False(IsGiven());
        game.RunUntil(IsGiven, maxSeconds: 30);
        Assert.Empty(game.Errors);

        bool IsGiven() => game.IsShown(nameof(RewardPopup));
    }

    [Fact]
    public void A_season_goes_on_when_its_pass_is_no_longer_sold_but_no_other_begins()
    {
        using var game = SeasonGame.Start();
        var (id, pass) = (Season(game).CurrentGoldPassId, Season(game).CurrentGoldPassEventData!.PackageAppRefId);
        var sold = game.Get<PackageCatalogue>().Packages.ToList();
        Sell([.. sold.Where(package => package.AppReferenceId != pass)]);
        // The running season must keep its id although its pass is gone from the catalogue.
        Assert.Equal(id, Season(game).CurrentGoldPassId);
        GoToNextSeason(game);
        Assert.False(Season(game).IsEventActive());
        Sell(sold);
        // Once the pass is sold again the waiting season begins without a restart, and no id is
        // skipped.
        Assert.Equal(id + 1, Season(game).CurrentGoldPassId);

        void Sell(List<Package> packages)
        {
            // The catalogue is changed before the signal, so whoever listens finds the new
            // packages.
            game.Get<PackageCatalogue>().UpdatePackages(packages);
            game.Get<SignalBus>().Fire<OnlinePackagesReceivedSignal>();
        }
    }

    /// <summary>Somebody who helps players may send one at any time.</summary>
    [Fact]
    public void A_pass_that_comes_before_there_is_a_season_waits_for_it()
    {
        // Level 7 has no season yet, so the pass has nothing to open.
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 7));
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        Assert.False(Season(game).IsEventActive());
        game.CloseFor(60);
        game.Get<LevelChangeListener>().AddLock("test"); // its windows
        game.Get<LevelManager>().SetLevel(27);
        Assert.True(Season(game).IsEventActive());
        // The pass has lasted through a restart and is used by the first season that begins, and
        // the turn below shows that it is used up with it.
        Assert.True(Season(game).IsGoldPassActivated);
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_second_pass_in_a_season_opens_the_next(bool isBought)
    {
        using var game = SeasonGame.Start();
        // Has to be fetched now, because nothing is on sale once the player has the pass.
        var pass = Season(game).GetPassOnSale()!;
        Give(game, new(ExchangeType.Score, ScoreType.Gem, PassPrice));
        Give(game, new(ExchangeType.GoldPass, 0, 1));
        // Buys straight from the payment manager, as the offer would no longer hold the pass.
        if (isBought) game.Get<IPaymentManager>().BuyPackage(pass);
        else Give(game, new(ExchangeType.GoldPass, 0, 1));
        Assert.True(Season(game).IsGoldPassActivated);
        game.CloseFor(60);
        GoToNextSeason(game);
        // The first pass served the season before and the second serves this one; after the next
        // turn none is left.
        Assert.True(Season(game).IsGoldPassActivated);
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
        Assert.Empty(game.Errors);
    }

    /// <summary>What a letter brings is only promised as long as its window is open.</summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void Passes_still_owed_when_the_game_is_killed_open_a_season_each(bool hasPass, int owed)
    {
        using var game = SeasonGame.Start();
        var pass = new ExchangeData(ExchangeType.GoldPass, 0, 1);
        if (hasPass) Give(game, pass);
        // Commit notes what is owed without handing it over. One pass in hand and one owed, or two
        // owed, both make two seasons.
        for (var i = 0; i < owed; i++) game.Get<ExchangeManagerWrapper>().Commit(pass, LogConstants.CHEAT_APPLY);
        game.SaveAndKill();
        game.Seconds(3);
        Assert.True(Season(game).IsGoldPassActivated);
        // A second start right away would show a debt that was not struck off, as it would open a
        // third season.
        game.SaveAndKill(); // nothing is paid twice
        GoToNextSeason(game);
        Assert.True(Season(game).IsGoldPassActivated);
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
        Assert.Empty(game.Errors);
    }

    /// <inheritdoc cref="Passes_still_owed_when_the_game_is_killed_open_a_season_each"/>
    [Theory]
    [InlineData(60)]
    [InlineData(Day)] // the next season begins with the start that pays it
    public void A_pass_still_owed_between_two_seasons_opens_the_next(int secondsAway)
    {
        // An earlier end leaves a gap before the calendar's next turn, in which no season runs.
        using var game = SeasonGame.Start(content => content.ChangeTable(
            "GoldPassEvents", table => table["GoldPassEventData"]![0]!["EndDate"] = 27 * Day));
        // Stops half a day before the turn; the status below confirms that this lies in the gap.
        game.Loop.Clock.Skip(SecondsToNextSeason() - (Day / 2));
        game.Seconds(2);
        Assert.True(Season(game).HasStatus(EventStatus.Finished));
        game.Get<ExchangeManagerWrapper>().Commit(new ExchangeData(ExchangeType.GoldPass, 0, 1), LogConstants.CHEAT_APPLY);
        game.CloseFor(secondsAway);
        // Both parts together make one day, which ends half a day after the turn. With 60 seconds
        // away the game starts in the gap and meets the turn while open; with a whole day away it
        // starts in the new season and nothing is skipped here.
        game.Loop.Clock.Skip(Day - secondsAway);
        game.Seconds(2);
        Assert.True(Season(game).IsEventActive());
        Assert.True(Season(game).IsGoldPassActivated);
        GoToNextSeason(game);
        Assert.False(Season(game).IsGoldPassActivated);
    }
}
