/*
 * Plays through runs of the gangway, a row of offer cards that opens on a calendar and is claimed
 * card by card, with the free presents behind a paid card handed over once the run ends. Start
 * gives a ready game, SetOffer replaces the calendar, UpdateLastStageIndex puts the player at a
 * chosen card, and time passes with Seconds while the game runs or CloseFor while it is shut.
 * After that the tests ask the managers again what was kept and compare the player's goods before
 * and after. Claim presses the front card, so the window must be open by then.
 */
using System.Globalization;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Areas;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>
/// The last completed stage index counts the cards taken, while GetPackageForIndex counts from
/// zero, so after UpdateLastStageIndex(2) package 2 is in front. In the row used here packages 0
/// and 1 are free, 2 costs 4 gems and 3 is a free small dynamite.
/// </summary>
public class GangwayTests
{
    /// <summary>
    /// In seconds, the unit that CloseFor and SetOffer take.
    /// </summary>
    private const int Day = 86400;

    /// <summary>
    /// Zero stands for no run. Runs start at 1000, 1100 and so on and last 60, so 1150 lies in the
    /// run of 1100 to 1160, while 1170 falls into the pause before 1200. Before StartDate not even
    /// a next run is reported, and EndDate itself is already outside.
    /// </summary>
    [Theory]
    [InlineData(999, 0, 0)]
    [InlineData(1000, 1000, 1100)]
    [InlineData(1150, 1100, 1200)]
    [InlineData(1170, 0, 1200)]
    [InlineData(2000, 0, 0)]
    public void It_comes_round_again_and_again(int now, int runningSince, int next)
    {
        var data = new ChainOfferData { Id = 1, StartDate = 1000, EndDate = 2000, Interval = 100, Duration = 60 };
        Assert.Equal((runningSince, next),
            (ChainOfferTime.RunningAt(data, now)?.StartDate ?? 0, ChainOfferTime.NextAfter(data, now)?.StartDate ?? 0));
    }

    /// <summary>A whole turn: it comes with the calendar, is taken step by step, is left behind, and what lay there is brought.</summary>
    [Fact]
    public void Who_has_paid_gets_the_presents_that_they_left_behind()
    {
        using var game = Start();
        // Day 8 is too early for the gangway, which makes sure that the waiting below is what
        // brings it.
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        game.CloseFor(10 * Day); // the tests begin on the eighth day of a turn, and the gangway lies there from the 24th on
        game.AnswerGreetings();
        game.CloseFor(7 * Day); // after two weeks others would greet in its place
        game.AnswerGreetings(last: nameof(ChainOfferPopup));
        Assert.True(game.IsShown(nameof(ChainOfferPopup)));
        // Counted before the first claim, so that the difference after the loop is the price of
        // the third card alone.
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        for (var stage = 1; stage <= 3; stage++)
        {
            Claim(game);
            if (stage == 3) game.Press(Key.Enter); // thanks for what was paid for
            // The cards need this time to step up; the next Claim presses whichever card is in
            // front by then.
            game.Seconds(4);
            Assert.Equal(stage, game.Get<ChainOfferManager>().GetLastCompletedStageIndex());
        }
        Assert.Equal(gems - 4, game.Count(ExchangeType.Score, ScoreType.Gem));

        game.Kill(); // nothing of it is forgotten
        Assert.Equal(3, game.Get<ChainOfferManager>().GetLastCompletedStageIndex());
        // Three cards are taken and the third was paid for, so the free package 3 behind it is
        // owed when the run is over.
        var dynamite = game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall);
        game.CloseFor(4 * Day);
        game.AnswerGreetings();
        Assert.Equal(dynamite + 1, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall));
        // A further start must find the debt settled, or the dynamite would be handed over at each
        // greeting.
        game.CloseFor(60);
        game.AnswerGreetings();
        Assert.Equal(dynamite + 1, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall)); // once

        // With the 4 days above this makes 28, a whole turn, so the calendar is back at the day of
        // the first claim. The new run has to begin with no card taken.
        game.CloseFor(24 * Day);
        game.Seconds(3);
        Assert.Equal((true, 0), (game.Get<ChainOfferManager>().IsActive(20), game.Get<ChainOfferManager>().GetLastCompletedStageIndex()));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The run lasts 4000 seconds and only 60 pass, so it is the changed list of allowed events
    /// that ends it for this player, not its time.
    /// </summary>
    [Fact]
    public void What_they_left_is_brought_even_if_players_are_moved_on_to_other_gangways()
    {
        const string Allowed = "chain_offer_event_ids";
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 4000, interval: 10_000);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(3); // the last one cost gems
        var (pins, dynamite) = (game.Get<RemoteConfigSyncManager>(), game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall));
        // The pinned value has to go first and the new one be added before CloseFor, because the
        // next start is what reads the list without event 1.
        pins.RemoveConfigData(Allowed);
        pins.AddConfigData(Allowed, """{"eventIds":[2]}""", "chain_offer_event_id_index", "", "", 1, immutable: false);
        game.CloseFor(60);
        game.AnswerGreetings();
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        Assert.Equal(dynamite + 1, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// 10,060 seconds lead past the end at 4000 and 60 seconds into the next run. The present of
    /// the old run must be settled before its progress gives way to the new run's zero.
    /// </summary>
    [Fact]
    public void What_they_left_is_brought_even_if_the_next_run_has_come_meanwhile()
    {
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 4000, interval: 10_000);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(3); // the last one cost gems
        var dynamite = game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall);
        game.CloseFor(10_060);
        game.AnswerGreetings();
        Assert.Equal(dynamite + 1, game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall));
        Assert.Equal((true, 0), (game.Get<ChainOfferManager>().IsActive(20), game.Get<ChainOfferManager>().GetLastCompletedStageIndex()));
        Assert.Empty(game.Errors);
    }

    /// <summary>What they were owed at the end of the run was settled then, and this comes on top of it.</summary>
    [Fact]
    public void Whoever_has_paid_in_a_store_after_the_end_gets_what_lies_behind_that_too()
    {
        using var game = Start();
        var gangway = game.Get<ChainOfferManager>();
        gangway.SetOffer(1, duration: 20, interval: 10_000);
        // Looks for a paid card with a free one right behind it, among the stages 3 to 11.
        // UpdateLastStageIndex(paid) then leaves that card in front and still unpaid when the run
        // ends.
        var paid = Enumerable.Range(3, 9)
            .First(stage => !gangway.GetPackageForIndex(stage)!.IsFree && gangway.GetPackageForIndex(stage + 1)!.IsFree);
        gangway.UpdateLastStageIndex(paid);
        // Five seconds more than the run lasts, so the end is settled while the game is open.
        game.Seconds(25);
        Assert.True(gangway.HasStatus(ChainOfferStatus.CompensationClaimed));
        var present = game.Get<IPaymentHandler>().PackageToExchange(gangway.GetPackageForIndex(paid + 1)!)![0];
        // Counted after the settlement, so that only what the late payment brings makes a
        // difference.
        var before = game.Count(present.Type, present.SubType);
        // Stands for a store that reports the payment late. The signal alone must bring the free
        // package behind the paid one, though the run is no longer active.
        game.Get<SignalBus>().Fire(new PaymentSuccessSignal(gangway.GetPackageForIndex(paid)!, false, 0));
        game.AnswerGreetings();
        Assert.Equal(before + present.Value, game.Count(present.Type, present.SubType));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Three days on, the run of two days is over. Two days back, the clock again shows a time
    /// inside that run, which must stay closed, or its cards could be taken and its end settled a
    /// second time.
    /// </summary>
    [Fact]
    public void A_clock_that_was_ahead_brings_no_presents_twice()
    {
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 2 * Day, interval: 10 * Day);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(2);
        game.CloseFor(3 * Day);
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        game.CloseFor(-2 * Day);
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A day back, the clock stands before the start of the run, so it is inactive, but its
    /// progress must not be dropped. 60 seconds after the start it goes on with two cards taken,
    /// and only after the full 5 days is it finished.
    /// </summary>
    [Fact]
    public void A_clock_that_is_behind_for_one_start_takes_no_steps_and_brings_no_presents_twice()
    {
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 5 * Day, interval: 10 * Day);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(2);
        game.CloseFor(-Day);
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        game.CloseFor(Day + 60);
        Assert.Equal((true, 2), (game.Get<ChainOfferManager>().IsActive(20), game.Get<ChainOfferManager>().GetLastCompletedStageIndex()));
        game.CloseFor(5 * Day);
        Assert.True(game.Get<ChainOfferManager>().HasStatus(ChainOfferStatus.Finished));
        Assert.Empty(game.Errors);
    }

    /// <summary>Without a connection, the second start knows nothing that is sold.</summary>
    [Theory]
    [InlineData(60, true)]
    [InlineData(6 * Day, false)]
    public void Steps_and_what_is_owed_wait_for_a_shop_that_opens_after_the_island(int secondsAway, bool isRunning)
    {
        // The packages built in for an offline start are emptied here, and the cache is deleted
        // below. With either of them left, the second start would have something to sell.
        using var game = OfferGame.Start(content =>
            content.Add("resources", new() { ["OfflineStart/Packages_google_Development"] = "[]" }));
        game.Get<ChainOfferManager>().SetOffer(1, duration: 5 * Day, interval: 10 * Day);
        game.Get<ChainOfferManager>().UpdateLastStageIndex(3); // the last one cost gems
        var dynamite = game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall);
        game.IsOnline = false;
        // Deleted and flushed before CloseFor, since the next start reads what is stored.
        Preferences.Delete("LocalPackageCache");
        Preferences.Flush();
        game.CloseFor(secondsAway);
        // Asked for after the restart, so that it is the manager of the second start. It is
        // inactive while it has no packages, even if the run's time is not over.
        var gangway = game.Get<ChainOfferManager>();
        Assert.False(gangway.IsActive(20));
        game.IsOnline = true;
        // Once packages arrive, the waiting decision is made: after 60 seconds the run goes on
        // with its three cards, after 6 of its 5 days the dynamite is brought. The interval of 10
        // days keeps a next run out of the way.
        game.RunUntil(() => gangway.ChainOfferPackages is { IsEmpty: false }, 120);
        game.AnswerGreetings();
        Assert.Equal((isRunning, 3), (gangway.IsActive(20), gangway.GetLastCompletedStageIndex()));
        Assert.Equal(dynamite + (isRunning ? 0 : 1), game.Count(ExchangeType.PowerUp, PowerUpType.DynamiteSmall));
    }

    [Fact]
    public void The_end_of_the_row_goes_round_for_ever_and_the_end_of_its_time_closes_the_window()
    {
        using var game = Start();
        var gangway = game.Get<ChainOfferManager>();
        gangway.SetOffer(1, duration: 40, interval: 100);
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        // The row has the packages 0 to 11 and repeats from 9, so index 12 gives gangway_9 again.
        Assert.Equal(["gangway_8", "gangway_9", "gangway_10", "gangway_11", "gangway_9"], Enumerable.Range(8, 5)
            .Select(index => gangway.GetPackageForIndex(index)!.AppReferenceId!));
        // Nothing is taken yet, so the two free cards 0 and 1 lie before the first paid one.
        Assert.Equal(2, gangway.GetRemainingOfferCountUntilNextPaid());
        game.Seconds(42);
        Assert.False(game.IsShown(nameof(ChainOfferPopup)));
        Assert.False(gangway.IsActive(20));
        // Read inside the signal, because listeners must already find the new run's time there.
        // Were the signal missing, the zero would fall outside the range below.
        var told = 0f; // to whoever hears of its next turn
        game.Get<SignalBus>().Subscribe<ChainOfferStartSignal>(() => told = gangway.GetRemainingTime());
        // 42 and 62 seconds are more than the interval of 100, so the next run has begun, with at
        // most a few of its 40 seconds gone.
        game.Seconds(62);
        Assert.True(gangway.IsActive(20));
        Assert.InRange(told, 30, 40);
        Assert.True(gangway.IsActive(15)); // whoever has met it keeps it

        // The same index 12 now wraps to the very first package, as the repeated part begins at 0.
        gangway.SetOffer(1, duration: 40, interval: 100, beginRepeatStage: 0);
        Assert.Equal("gangway_0", gangway.GetPackageForIndex(12)!.AppReferenceId);
    }

    [Fact]
    public void What_is_taken_flies_to_a_counter_that_one_sees()
    {
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        game.Seconds(1);
        var (hud, energy) = (game.Get<HudController>(), game.Get<EnergyArea>());
        // An open window hides the hud by the veil's alpha of 0, and the energy counter still
        // hangs in the hud, where nobody could see anything fly to it.
        Assert.Equal((0, hud.Transform), (game.Get<HudVeil>().Layer.Alpha, energy.Transform.Parent));
        Claim(game);
        // The claim moves the counter into the layer in front of the windows. Closing the window
        // has to bring it back to its old parent, or it would stay behind above later windows.
        Assert.Equal((true, hud.InFrontOfPopupsLayer), (energy.IsShown(), energy.Transform.Parent));
        game.Press(Key.Escape);
        game.Seconds(3);
        Assert.Equal((1, hud.Transform), (game.Get<HudVeil>().Layer.Alpha, energy.Transform.Parent));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_click_while_the_cards_step_up_leaves_them_in_their_order()
    {
        using var game = Start();
        var gangway = game.Get<ChainOfferManager>();
        gangway.SetOffer(1, duration: 400, interval: 1000);
        gangway.UpdateLastStageIndex(2); // the first that costs gems
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        var popup = game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!;
        var letter = popup.Primary.Package;
        // These two signals are what a finished purchase sends: the payment, then the closing of
        // its thanks. The second sets the cards moving.
        game.Get<SignalBus>().Fire(new PaymentSuccessSignal(letter, true, 0));
        game.Get<SignalBus>().Fire(new PaymentSuccessPopupClosedSignal(letter));
        // Falls into that movement. If it counted, package 3 would be taken as well and the index
        // would end at 4 instead of 3.
        Claim(game);
        game.Seconds(4);
        Assert.Equal(gangway.GetPackageForIndex(3), popup.Primary.Package);
        Assert.Equal(3, gangway.GetLastCompletedStageIndex());
    }

    /// <summary>They have opened it on the packages of their last run.</summary>
    [Fact]
    public void Only_what_lies_there_today_can_be_bought()
    {
        using var game = Start();
        var (gangway, packages) = (game.Get<ChainOfferManager>(), game.Get<PackageCatalogue>());
        gangway.SetOffer(1, duration: 400, interval: 1000);
        gangway.UpdateLastStageIndex(2); // the first that costs gems
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        var popup = game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!;
        var (old, gems) = (popup.Primary.Package, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Equal("4", popup.Primary.ClaimButton.Face().Label.Text); // as much as it takes below
        // Swaps only the front package for a copy with another id, while the open window still
        // shows the old one.
        packages.UpdatePackages(
            [.. packages.Packages.Select(package => package == old ? package with { AppReferenceId = "today" } : package)]);
        game.Get<SignalBus>().Fire<OnlinePackagesReceivedSignal>();
        // A press on the outdated card must not buy: the gems stay as they are and the card turns
        // into the one of today.
        Claim(game);
        Assert.Equal(("today", gems), (popup.Primary.Package.AppReferenceId, game.Count(ExchangeType.Score, ScoreType.Gem)));

        // Concerns a package that is no longer in front, so it must not move the row on.
        game.Get<SignalBus>().Fire(new PaymentSuccessPopupClosedSignal(old)); // it came in a letter
        game.Seconds(4);
        Assert.Equal("today", popup.Primary.Package.AppReferenceId);

        // Now the card matches the catalogue, so the same press buys it for 4 gems and package 3
        // steps up.
        Claim(game);
        game.Press(Key.Enter);
        game.Seconds(4);
        Assert.Equal(
            (gangway.GetPackageForIndex(3), gems - 4), (popup.Primary.Package, game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_way_there_counts_the_presents_that_lie_there_today()
    {
        using var game = Start();
        var packages = game.Get<PackageCatalogue>();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        var way = Scenes.All<ChainOfferArea>(inactive: true).Single();
        // Counts the free cards up to the first paid one, here the packages 0 and 1. Once
        // gangway_1 has a price only package 0 is left, and the entry has to notice that by the
        // signal alone.
        Assert.Equal(2, way.Look?.Gifts);
        packages.UpdatePackages([.. packages.Packages.Select(package => package.AppReferenceId == "gangway_1"
            ? package with { IsFree = false, InGamePrice = new("2", "2", 4) }
            : package)]);
        game.Get<SignalBus>().Fire<OnlinePackagesReceivedSignal>();
        Assert.Equal(1, way.Look?.Gifts);
    }

    /// <summary>Its window waits until they rest, which may take long.</summary>
    [Fact]
    public void Who_switches_the_offers_off_before_it_has_introduced_itself_is_left_alone()
    {
        using var game = Start();
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        Assert.True(game.Get<PopupManager>().IsInQueue<ChainOfferPopup>());
        // Switching off must take the waiting window out of the queue, not merely keep new ones
        // from joining it.
        game.Get<GemOffers>().AreOn = false;
        Assert.False(game.Get<PopupManager>().IsInQueue<ChainOfferPopup>());
        game.Get<GemOffers>().AreOn = true;
        Assert.True(game.Get<ChainOfferAutoPopupShower>().CanShowPopup()); // with the next occasion
        game.Get<ChainOfferManager>().UpdateLastStageIndex(2); // the first that costs gems
        Assert.False(game.Get<ChainOfferAutoPopupShower>().CanShowPopup());
        Assert.Empty(game.Errors);
    }

    /// <summary>They switch the offers on while it lies there, and look into the bell.</summary>
    [Fact]
    public void Whoever_finds_it_by_themselves_needs_no_introduction()
    {
        using var game = Start();
        // Off while the run begins, so that no introduction is queued and the player opens the
        // window through the dock.
        game.Get<GemOffers>().AreOn = false;
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        game.Get<GemOffers>().AreOn = true;
        game.TapInDock<ChainOfferArea>();
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.IsShown(nameof(ChainOfferPopup)));
        // CanShowPopup still agrees, so what keeps the window from being queued is CheckShowPopup,
        // which must take account of the visit.
        Assert.True(game.Get<ChainOfferAutoPopupShower>().CanShowPopup());
        game.Get<ChainOfferAutoPopupShower>().CheckShowPopup();
        Assert.False(game.Get<PopupManager>().IsInQueue<ChainOfferPopup>());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// From day 8 the first jump leads to day 25 of the turn 14 turns later. The way back leaves 25
    /// days in all, day 5 of the next turn, when nothing lies there. 20 days more make 45, day 25
    /// of that turn, so a run far ahead must not block the earlier ones.
    /// </summary>
    [Fact]
    public void It_comes_again_after_a_clock_that_was_ahead()
    {
        using var game = Start();
        game.CloseFor((17 + (14 * 28)) * Day);
        Assert.True(game.Get<ChainOfferManager>().IsActive(20));
        game.CloseFor(-(20 + (13 * 28)) * Day);
        Assert.False(game.Get<ChainOfferManager>().IsActive(20));
        game.CloseFor(20 * Day);
        Assert.True(game.Get<ChainOfferManager>().IsActive(20));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_event_paints_its_own_gangway()
    {
        // Started without the helper, because the content has to be given before the game starts.
        // ThemeProperties is JSON inside a JSON string, hence the escaped quotes.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true);
            options.Content = content => content.Add("collections", new() { ["ChainOffers"] = """
                { "ChainOfferData": [{ "Id": 1, "StartDate": 1000, "EndDate": 2147483647, "Duration": 50, "Interval": 100, "BeginRepeatStage": 6, "ChainOfferName": "chain.offer.name", "ThemeProperties": "{\"primary_flare\":null,\"secondary_frame\":\"gold\",\"primary_frame\":\"#ffd412\"}" }] }
                """ });
        });
        game.Get<ChainOfferManager>().SetOffer(1, duration: 400, interval: 1000);
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        var cards = game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!.StageViews;
        // The first card takes the hex colour of primary_frame. The word in secondary_frame is no
        // hex colour, so the second card stays white and no error is reported.
        Assert.Equal((Color.FromHex("#ffd412"), Color.White), (cards[0].Ground.Color, cards[1].Ground.Color));
        Assert.Empty(game.Errors);
    }

    /// <summary>What holds more than can fly is opened in a window of its own, before the next card comes.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_chest_on_the_gangway_shows_all_that_was_in_it(bool isFree)
    {
        using var game = Start();
        var (gangway, packages) = (game.Get<ChainOfferManager>(), game.Get<PackageCatalogue>());
        gangway.SetOffer(1, duration: 400, interval: 1000);
        // Amounts of 2, 3, 4 and 5 tell the four goods apart in the check below.
        List<PackageItem> things = [.. ((string[])["1200", "1210", "60", "30"]).Select((good, i) =>
            new PackageItem("3", good, 2 + i, i, PackageItemOperationType.Add))];
        packages.UpdatePackages([.. packages.Packages.Select(package => package.AppReferenceId == "gangway_0"
            ? package with { Items = things, IsFree = isFree, InGamePrice = isFree ? null : new("2", "2", 4) }
            : package)]);
        game.Get<SignalBus>().Fire<OnlinePackagesReceivedSignal>();
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!;
        // The second card is still locked, so pressing it only shows the text that says so.
        popup.StageViews[1].Cover.OnSubmit();
        game.Seconds(0.5f);
        Assert.True(popup.LockedText.IsShowing); // one after the other
        // Taken before the claim, as the goods are already booked when the reward window appears.
        var before = things.ConvertAll(thing => game.Count(int.Parse(thing.SubType!, CultureInfo.InvariantCulture)));
        Claim(game);
        // Must neither book the chest twice nor take gangway_1 along with it.
        Claim(game); // a hasty click
        if (!isFree) game.Press(Key.Enter); // thanks for what was paid for
        game.RunUntil(() => game.IsShown(nameof(AnimatedRewardPopup)));
        Assert.Equal([2, 3, 4, 5], things.Select((thing, i) =>
            game.Count(int.Parse(thing.SubType!, CultureInfo.InvariantCulture)) - before[i]));
        // Each press shows more of the chest or closes it. The limit of five lets a window that
        // never closes fail the test below rather than hang it.
        for (var i = 0; i < 5 && game.IsShown(nameof(AnimatedRewardPopup)); i++)
        {
            game.Press(Key.Enter);
            game.Seconds(2);
        }
        Assert.Equal((true, "gangway_1"), (game.IsShown(nameof(ChainOfferPopup)), popup.Primary.Package.AppReferenceId));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Presses the button of the front card and gives the game a second to react. The window must
    /// be the active one, otherwise the null popup throws.
    /// </summary>
    private static void Claim(TestGame game)
    {
        game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!.Primary.ClaimButton.OnSubmit();
        game.Seconds(1);
    }

    /// <summary>
    /// Level 20 is the one the tests pass to IsActive. Without gem confirmation a claim pays at
    /// once, and 500 gems cover every price here. The caller disposes the game.
    /// </summary>
    private static TestGame Start()
    {
        var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Seconds(3);
        return game;
    }
}
