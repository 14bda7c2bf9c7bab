/*
 * Plays through the shop in a whole running game: opening the bank, buying with gems, watching
 * films for rewards, and the rules that decide who is offered a package. Each test starts its own
 * TestGame, mostly on the "Base" island, resolves the game's services from it, and lets time pass
 * with Seconds or RunUntil so that popups can open and close. Results are read from the visible
 * scene, the inventory and the popup manager. Many tests end by checking that game.Errors is
 * empty, which catches failures that left nothing on the screen.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Ads.Popup;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tests.Bank;

public class BankTests
{
    [Fact]
    public void The_shop_speaks_a_new_language_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The store needs a while to become available, and only then can the package be looked up
        // and bought.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        game.Get<IPaymentManager>().BuyPackage(game.Get<IPaymentManager>().GetPackage("gems_50")!);
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        // The popup is built after the change of language, yet its price comes from the store,
        // which was ready before it. A price kept from then would still be in the old language.
        Assert.Equal("2 Kiesel", game.Get<PopupManager>().GetActivePopup<ToyStorePopup>()!.PriceText.Text);
    }

    [Fact]
    public void A_double_click_opens_the_shop_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // Both calls come in the same frame, before the first popup can have appeared, so the
        // second must notice a popup that is still on its way.
        for (var i = 0; i < 2; i++) game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        // Waits for the goods and not just for the popup, so that a second bank would have had
        // time to show up as well.
        game.RunUntil(() => Scenes.All<BankPackageItem>().Any());
        Assert.Single(Scenes.All<BankPopup>());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_purse_shows_what_the_tab_sells_and_a_tap_after_the_last_page_closes_nothing()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        var bank = game.Get<PopupManager>().GetActivePopup<BankPopup>()!;
        // The energy tab shows the energy purse and hides the one for coins.
        Assert.Equal((true, false), (bank.EnergyHudComponent.Object.ActiveSelf, bank.CoinHudComponent.Object.ActiveSelf));
        // The energy tab has no further pages, so there is no arrow. The gem tab below has one,
        // and that is why its place is looked up only after SetTab.
        Assert.False(game.IsShown("Next"));

        bank.SetTab(ScoreType.Gem);
        game.Seconds(1);
        var arrow = game.PlaceOf("Next");
        // The place is remembered because the arrow may be gone after the last page, and then the
        // tap lands on whatever lies behind it. That must neither close the bank nor move it from
        // the end, where the normalized position is 1.
        for (var i = 0; i < 3; i++)
        {
            game.Loop.Finger.Tap(arrow);
            game.Seconds(1);
        }
        Assert.False(bank.IsClosing);
        Assert.Equal(1, bank.GemCoinArea.ScrollRect.NormalizedPosition.X, 0.02f);
    }

    /// <summary>Whatever somebody was given.</summary>
    [Fact]
    public void Nothing_is_sold_before_anybody_has_spoken_of_the_shop()
    {
        using var game = TestGame.Start();
        game.Seconds(2);
        // Owning dynamite mustn't count as having been introduced to the shop. The player gets a
        // tooltip in place of the bank.
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());
        Assert.StartsWith("Energy comes back", game.Get<TooltipComponent>().Text.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>The first rocks need some long before anybody speaks of the shop.</summary>
    [Fact]
    public void Before_the_shop_only_the_shelf_with_the_dynamite_is_open()
    {
        using var game = TestGame.Start(options => (options.IsStaff, options.WantsGemOffers) = (true, true));
        // Jumps to a point in the story where the dynamite has been needed but the shop hasn't
        // been introduced.
        game.JumpTo(2104); // the rocks are gone
        game.Seconds(2);
        // Gems and coins come first, so that neither finds a bank left open by the energy shelf,
        // the only one of the three that may open.
        foreach (var shelf in (int[])[ScoreType.Gem, ScoreType.Coin, ScoreType.Energy])
        {
            game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, shelf);
            game.Seconds(1);
            Assert.Equal(shelf == ScoreType.Energy, game.Get<PopupManager>().IsOpen<BankPopup>());
        }
    }

    [Fact]
    public void A_film_pays_at_once_and_in_the_end_closes_its_place()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var ads = game.Get<IAdActivationManager>();
        var paid = 0;
        ads.ShowAd(AdKeys.CHEST_AD, () => paid++);
        game.Seconds(2);
        // Breaks the film off. The reward must not be paid, and the films in the loop below must
        // still be available.
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(0, paid);

        var speeches = new List<string>();
        for (var film = 1; film <= 5; film++)
        {
            Assert.True(ads.IsAdActivateable(AdKeys.CHEST_AD));
            ads.ShowAd(AdKeys.CHEST_AD, () => paid++);
            game.Seconds(1); // nobody has to wait for a gift
            // Noted while the film is open, to check afterwards that the five films of one day all
            // speak a different text.
            speeches.Add(Scenes.First<FilmPopup>()!.Speech.localizationKey);
            game.Press(Key.Enter);
            game.Seconds(1);
            Assert.Equal(film, paid);
        }

        Assert.Distinct(speeches);
        Assert.False(ads.IsAdActivateable(AdKeys.CHEST_AD)); // enough for today
        // The wait reaches to the next day, at most 86,400 seconds. The lower bound leaves room
        // for the time the test itself has taken.
        Assert.InRange(ads.GetSecondsToNextFilm(AdKeys.CHEST_AD), 80_000, 86_400);
        // This place waits on a timer of its own, so it is closed from the beginning though nobody
        // has watched a film there. SetCheatAds opens it in spite of the timer.
        ads.InitCustomTimeRegister(AdKeys.HEIST_POPUP_AD);
        Assert.False(ads.IsAdActivateable(AdKeys.HEIST_POPUP_AD));
        game.Get<AdActivationManager>().SetCheatAds();
        Assert.True(ads.IsAdActivateable(AdKeys.HEIST_POPUP_AD));
        // Time away counts: the timer has to be over after 3700 seconds without play. From here on
        // the manager is resolved again after each restart, as the one in ads belongs to the game
        // that was closed.
        game.CloseFor(3700);
        game.Seconds(2);
        Assert.False(game.Get<IAdActivationManager>().IsTimerRunning(AdKeys.HEIST_POPUP_AD)); // it ended while nobody played
        // A full day away frees the chest's place again after its films were used up.
        game.CloseFor(86_400);
        game.Seconds(2);
        Assert.True(game.Get<IAdActivationManager>().IsAdActivateable(AdKeys.CHEST_AD));
    }

    [Fact]
    public void The_question_before_a_chest_names_all_that_is_in_it()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        game.TapTitleAway();
        // Takes the first chest of this kind that the map defines and reveals it, since it can't
        // be opened while it is hidden.
        var chest = game.Reveal(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.RewardedAdChest).Id!);
        // Removing the chest is how a player opens it. For this kind the attempt brings up the
        // question first.
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(chest, isApplicationQuiting: false, partialRemovable: true);
        game.Seconds(1);
        var area = Scenes.First<RewardedAdConfirmationPopup>()!.RewardArea;
        // Compares whole lists, so a reward that is missing, shown twice or out of order fails as
        // well as a wrong amount.
        Assert.Equal(game.Get<MapItemInfoManager>().GetItemFilteredRewards(chest.Definition).Select(reward => $"{reward.Value}"),
            Scenes.All<Label>().Where(label => label.Transform.IsWithin(area)).Select(label => label.Text));
    }

    /// <summary>It leaves the island only with the next visit.</summary>
    [Fact]
    public void A_chest_for_which_there_is_no_film_left_today_says_so_and_stays()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 15));
        game.TapTitleAway();
        var chest = game.Reveal(game.Get<IMapPlacementDataManager>().GetActiveMapDataModel()!.MapItemDefinitionsByDefinitionId.Values
            .First(item => item.ItemType == MapItemType.RewardedAdChest).Id!);
        // Uses up the day's films in the model directly, which is quicker than watching them, and
        // 20 are enough to reach the limit.
        for (var film = 0; film < 20; film++) game.Get<RewardedAdsModel>().Add(AdKeys.CHEST_AD);
        game.Get<IMapItemRemoveManager>().TryRemoveMapItem(chest, isApplicationQuiting: false, partialRemovable: true);
        game.Seconds(1);
        Assert.Null(Scenes.First<RewardedAdConfirmationPopup>());
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        // A brace would be a placeholder that nobody filled in, and "tooltip." the key of a text
        // that wasn't found.
        Assert.DoesNotContain(Scenes.All<Label>(), label => label.Text.Contains("{", StringComparison.Ordinal)
            || label.Text.Contains("tooltip.", StringComparison.Ordinal));
        Assert.True(chest.IsThere);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_double_click_asks_for_one_more_story()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IAdActivationManager>().ShowAd(AdKeys.CHEST_AD, () => { });
        game.Seconds(1);
        var film = Scenes.First<FilmPopup>()!;
        // The first film of a new game begins with text 1, and the loop relies on that when it
        // expects 2 and then 3.
        Assert.Equal("film.pella.text.1", film.Speech.localizationKey);
        foreach (var next in new[] { "film.pella.text.2", "film.pella.text.3" })
        {
            film.MoreButton.OnSubmit();
            // Ten frames lie between the two clicks, too few for the second to count. If it did,
            // the first round would already stand at text 3.
            game.Frames(10);
            film.MoreButton.OnSubmit();
            Assert.Equal(next, film.Speech.localizationKey);
            // Lets the button accept a click again before the next round.
            game.Seconds(1);
        }
    }

    [Fact]
    public void A_film_waits_in_the_dock_as_long_as_the_player_likes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var offer = game.Get<RewardedAdHudButtonWrapper>();
        // The offer comes some time after the start, so the test waits up to 120 seconds for it.
        game.RunUntil(() => offer.IsOn, 120);
        game.Seconds(120);
        // On, but not to be seen: the button lies in the dock, which is still closed.
        Assert.Equal((true, false), (offer.IsOn, offer.IsShown()));

        game.OpenDock();
        // Two more minutes with the dock open show that being seen doesn't start a countdown that
        // takes the offer away.
        game.Seconds(120);
        Assert.True(offer.IsOn); // and never presses
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_was_sent_for_goods_sees_the_bundles_that_hold_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var guide = game.Get<IGuideManager>();
        // Marks item 60 as what the player is looking for. The bank reads the mark when it opens
        // and clears it soon after, back to -1.
        guide.SetPreSelectResourceItem(60);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.ResourceItemHint, ScoreType.Gem);
        // Short on purpose, so the list is read soon after opening and can be compared with a
        // later one.
        game.Seconds(0.1f);
        var bank = game.Get<PopupManager>().GetActivePopup<BankPopup>()!;
        var offered = Offered();
        Assert.Contains("builders_crate", offered);
        game.Seconds(1);
        Assert.Equal(-1, guide.GetPreSelectResourceItem());
        bank.SetTab(ScoreType.Gem);
        // The tab is filled again after the mark was cleared. The bank has to remember what it was
        // opened for, or the bundles would change while the player is looking at them.
        Assert.Equal(offered, Offered()); // nothing moves away under the player's finger
        Assert.Empty(game.Errors);

        // Reads the goods in the order in which they stand, so a mere change of order fails the
        // comparison too.
        List<string?> Offered() => [.. bank.GemCoinArea.GetBankItems().Select(item => item.Package.AppReferenceId)];
    }

    [Fact]
    public void Who_was_led_to_goods_on_the_island_finds_the_shop_at_its_beginning()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        // A mark for item 60 is left behind, but the hint then asks for coins. The bank it opens
        // mustn't scroll to the bundles for item 60.
        game.Get<IGuideManager>().SetPreSelectResourceItem(60);
        game.Get<ITaskHintHelper>().ShowScoreItem(ScoreType.Coin);
        game.Seconds(2);
        Assert.Equal(0, game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.ScrollRect.Content.AnchoredPosition.X, 1f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_lacks_the_gems_for_the_pass_is_back_at_the_shelves_that_have_some()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        // One gem is too little for the pass, so the buy button has to lead to the bank and not to
        // a purchase.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1);
        game.Seconds(3);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        // The card is recognized by its template's name, two levels above the button. Single fails
        // if there is no such card or more than one.
        Scenes.All<VelButton>().Single(button => button.Transform.Parent!.Parent!.Object.Name == BankTemplates.Pass.Name).OnSubmit();
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!.BuyButton.OnSubmit();
        game.Seconds(1);
        // The bank was open beneath the offer all along, so it must come to the top again and not
        // merely count as open.
        Assert.IsType<BankPopup>(game.Get<PopupManager>().Uppermost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_offer_of_the_pass_waits_while_gems_for_it_are_bought()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1);
        game.Seconds(3);
        var (popups, season) = (game.Get<PopupManager>(), game.Get<IGoldPassManager>());
        // Here the offer is opened first and the bank comes on top of it, the reverse of the test
        // before.
        season.ShowOffer(0);
        game.Seconds(1);
        popups.GetActivePopup<GoldPassOfferPopup>()!.BuyButton.OnSubmit();
        game.Seconds(1);
        Assert.IsType<BankPopup>(popups.Uppermost);
        var gems = game.Get<IPaymentManager>().GetPackages("Gem")[0];
        // Fired by hand, so no money changes hands and no gems are added. The test is only about
        // the order of the popups.
        game.Get<SignalBus>().Fire(new PaymentSuccessSignal(gems, IsSupport: false, TotalPayment: 1));
        game.Seconds(1);
        popups.Hide<PaymentSuccessPopup>();
        game.Seconds(1);
        // The offer is still waiting beneath the bank, so this call has to bring it to the top,
        // although it is already open.
        season.ShowOffer(0); // the card of the pass in the bank
        game.Seconds(1);
        Assert.IsType<GoldPassOfferPopup>(popups.Uppermost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pack_for_gems_costs_what_stands_on_it()
    {
        // One pack of four pieces of item 60 for 20 gems. The currency with type 2 and code 2 is
        // the gem, as the count below shows.
        var packs = JsonNode.Parse("""
            [{"id":900,"type":"standard","category":"Pack","referenceId":"planks","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"3","code":"60"},"creditType":"add","amount":4}],
            "vendors":{"self":{"prices":[{"amount":20,"currency":{"type":"2","code":"2"}}]}}}]
            """)!;
        // Only the request for packages gets this answer. For others the interceptor returns null,
        // which leaves them to the usual backend.
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            request.Url.Contains("/packages", StringComparison.Ordinal) ? GatewayAnswer.With(packs) : null));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        // Taken before buying, so the test doesn't depend on how much a new game starts with.
        var (planks, gems) = (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem));
        Buy();
        // Spending gems asks first, and nothing is paid until AgreeToSpendGems.
        Assert.True(game.IsShown("GemSpendConfirmationPopup"));
        game.AgreeToSpendGems();
        game.Seconds(1);
        Assert.Equal((planks + 4, gems - 20), (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.Equal("+4", game.Get<PopupManager>().GetActivePopup<PaymentSuccessPopup>()!.Amount.Text.Text);
        // Closes the popup of the successful purchase, which would otherwise lie over the bank
        // when Buy looks for it.
        game.Press(Key.Enter);
        game.Seconds(1);
        // What is left after the first purchase is less than 20 gems. The second try must change
        // neither count, and explains itself with a tooltip, not with the popup for failed
        // payments.
        Buy(); // too dear now
        Assert.StartsWith("You don't have enough gems.", game.Get<TooltipComponent>().Text.Text);
        Assert.Equal((planks + 4, gems - 20), (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.False(game.IsShown("PaymentFailPopup"));
        Assert.Empty(game.Errors);

        void Buy()
        {
            // Single holds because the intercepted answer contains just this one pack.
            game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems().Single().OnBuyButtonClick();
            game.Seconds(1);
        }
    }

    [Fact]
    public void A_gift_can_be_looked_into_until_it_was_taken()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var canvas = Scenes.Find("MainCanvas")!.Get<RectTransform>()!;
        var item = new Template<PeekableRewardContainerItem>("Peek", b => b.PeekableReward(canvas)).Create(canvas);
        item.At(Align.MiddleCenter);
        // An active child of the canvas serves as the bar in which the item normally sits.
        var home = canvas.Children.First(child => child.Object.ActiveInHierarchy);
        item.Transform.SetParent(home);
        // The second round calls Init on an item that is still open. Init has to put it back under
        // its parent and close it, because otherwise ToggleContainer would shut it and IsOpen
        // would be false.
        for (var i = 0; i < 2; i++)
        {
            // Its bar may have moved on while it was open.
            item.Init(null, [new(ExchangeType.Score, ScoreType.Gem, 5), new(ExchangeType.Score, ScoreType.Coin, 50)], canvas,
                isRewardsClaimed: false);
            Assert.Same(home, item.Transform.Parent);
            item.ToggleContainer();
            game.Seconds(0.5f);
            Assert.True(item.IsOpen);
        }

        // Once the gift is taken, the open container closes, and a later ShowContainer must leave
        // it closed.
        item.SetRewardsAsClaimed(refresh: true);
        game.Seconds(0.5f);
        item.ShowContainer();
        Assert.False(item.IsOpen);
    }

    /// <summary>
    /// Each row gives type, operator, value, expected result and field. For quests, "in" needs all
    /// the listed ones finished, "nin" holds if one is missing, and "contains" is content with a
    /// single one, but an empty entry as in ",,2" fails it. Type names are case-sensitive, an
    /// unknown operator such as "like" lets the requirement pass, and a value that can't be read
    /// fails it. The Level rows need a player at exactly 25, the default here.
    /// </summary>
    [Fact]
    public void Packages_are_offered_to_whom_they_are_meant_for()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var rules = game.Get<RequirementsHandlersManager>();
        // The handlers need some time after the start, and asking them earlier would test the wait
        // and not the rules.
        game.RunUntil(rules.IsReady);
        // Any finished quest will do, so the rows don't depend on a certain one; 999999 serves as
        // one that isn't finished.
        var done = game.Get<IStoryQuestManager>().GetFinishedQuestsIds().First();
        (string Type, string Code, string Value, bool IsMet, string? Field)[] cases =
        [
            ("Level", "gte", "25", true, null),
            ("Level", "gt", "25", false, null),
            ("Level", "lte", "25", true, null),
            ("Level", "lt", "25", false, null),
            ("Level", "gt", "abc", false, null),
            ("level", "gte", "1", false, null),
            ("TotalPayment", "eq", "0", true, null),
            ("LastPaymentTime", "gte", "86400", true, null),
            ("FinishQuests", "in", $"{done}, {done}", true, null),
            ("FinishQuests", "in", $"{done},999999", false, null),
            ("FinishQuests", "nin", $"{done},999999", true, null),
            ("FinishQuests", "contains", $"{done},999999", true, null),
            ("FinishQuests", "contains", $"{done},,2", false, null),
            ("FinishQuests", "neq", $"{done}", true, null),
            ("FinishQuests", "gte", $"{done}", false, null),
            ("Level", "like", "99", true, null),
            ("GoldPassPurchasedBefore", "", "False", true, null),
            ("GoldPassRemainingTime", "gte", "3600", true, null),
            ("GoldPassRemainingTime", "gte", "2419201", false, null),
            ("ExchangeData", "gte", "30", true, """{"t":2,"st":2,"v":999}"""),
            ("ExchangeData", "gte", "31", false, """{"t":2,"st":2}"""),
            ("ExchangeData", "gte", "0", false, """{"t":99,"st":2}"""),
        ];
        // Each row is tested alone, as a list with one requirement. Assert.All goes through all of
        // them and reports each that fails, not only the first.
        Assert.All(cases, row => Assert.Equal(row.IsMet, rules.AreAllRequirementsMet(
            "test", [new(row.Field, PackageRequirementOperationTypeExtensions.ParseShortCode(row.Code), row.Value, row.Type)])));

        // Added only now, so that the warnings caused by the rows above aren't in it.
        var log = RecordingLogger.Add(isMain: false);
        foreach (var (type, value) in ((string?, string)[])[(null, "1"), ("ExchangeData", "many"), ("Level", "many")])
            Assert.False(rules.IsRequirementMet("basket", new("""{"t":2,"st":2}""", PackageRequirementOperationType.Equal, value, type)));
        // One message for each refused requirement, in the order of the calls. The name given to
        // IsRequirementMet, here "basket", appears in the first and the third, which helps to find
        // the package at fault.
        Assert.Equal(
            [
                "Package basket of Requirement or type is null! Returns false!",
                "Package requirement exchange data value should be integer!",
                """basket requirement {"t":2,"st":2} is not integer! Returns false for package requirement!""",
            ],
            log.Records.Select(record => record.Text));
    }
}
