using System.Globalization;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Live.Season.Popup;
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
    /// <summary>They read what goes on without it.</summary>
    [Fact]
    public void Who_runs_out_of_energy_on_the_first_evening_is_not_sent_to_the_shop()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 1));
        game.TapTitleAway();
        game.Seconds(2);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());
        Assert.False(Scenes.First<RestPopup>()!.ShopButton.Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_runs_out_of_energy_is_told_what_they_have()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 2);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());

        var dynamite = Scenes.First<RestPopup>()!.Rows.First(row => row.Text.GetText().Contains('2', StringComparison.Ordinal));
        dynamite.Button.OnSubmit();
        game.RunUntil(() => game.IsShown("PowerUpPopup"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_runs_out_of_energy_finds_the_way_to_more_and_then_back()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.Get<SignalBus>().Fire(new MapItemEnergyInsufficientSignal("test"));
        game.Seconds(1);
        Scenes.First<RestPopup>()!.ShopButton.OnSubmit();
        game.Seconds(1);

        var pack = Scenes.All<BankPopupEnergyItem>().MinBy(item => item.Value)!;
        pack.PurchaseItem();
        game.Seconds(4);
        Assert.Equal((pack.Value, 30 - pack.PurchaseButton.Price),
            (game.Count(ExchangeType.Score, ScoreType.Energy), game.Count(ExchangeType.Score, ScoreType.Gem)));

        Scenes.All<BankPopupEnergyItem>().MaxBy(item => item.Value)!.PurchaseItem(); // too dear: the gems are shown
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.Object.ActiveInHierarchy);
        game.Press(Key.Escape);
        game.Seconds(1);
        game.Press(Key.Enter); // somebody has shared his sandwich meanwhile
        game.Seconds(2);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void The_shop_speaks_a_new_language_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Get<LocalizationManager>().ChangeLanguage("de");
        game.Seconds(1);
        game.Get<IPaymentManager>().BuyPackage(game.Get<IPaymentManager>().GetPackage("gems_50")!);
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        Assert.Equal("2 Kiesel", game.Get<PopupManager>().GetActivePopup<ToyStorePopup>()!.PriceText.Text);
    }

    [Fact]
    public void A_double_click_opens_the_shop_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        for (var i = 0; i < 2; i++) game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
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
        Assert.Equal((true, false), (bank.EnergyHudComponent.Object.ActiveSelf, bank.CoinHudComponent.Object.ActiveSelf));
        Assert.False(game.IsShown("Next"));

        bank.SetTab(ScoreType.Gem);
        game.Seconds(1);
        var arrow = game.PlaceOf("Next");
        for (var i = 0; i < 3; i++)
        {
            game.Loop.Finger.Tap(arrow);
            game.Seconds(1);
        }
        Assert.False(bank.IsClosing);
        Assert.Equal(1, bank.GemCoinArea.ScrollRect.NormalizedPosition.X, 2f);
    }

    [Theory]
    [InlineData(7, false, false)]
    [InlineData(8, true, false)]
    [InlineData(15, true, true)]
    public void Energy_for_nothing_is_there_once_it_can_be_had(int level, bool hasFilm, bool hasFriends)
    {
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.WantsGemOffers, options.WantsCompany) = ("Base", level, true, true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        Assert.Equal((hasFilm, hasFriends), (Scenes.First<BankPopupAdItem>() != null, Scenes.First<BankFriends>() != null));
        Assert.Empty(game.Errors);
    }

    /// <summary>Whatever somebody was given.</summary>
    [Fact]
    public void Nothing_is_sold_before_anybody_has_spoken_of_the_shop()
    {
        using var game = TestGame.Start();
        game.Seconds(2);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsOpen<BankPopup>());
        Assert.StartsWith("Energy comes back", game.Get<TooltipComponent>().Text.Text);
        Assert.Empty(game.Errors);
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
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.Equal(0, paid);

        var speeches = new List<string>();
        for (var film = 1; film <= 5; film++)
        {
            Assert.True(ads.IsAdActivateable(AdKeys.CHEST_AD));
            ads.ShowAd(AdKeys.CHEST_AD, () => paid++);
            game.Seconds(1); // nobody has to wait for a gift
            speeches.Add(Scenes.First<FilmPopup>()!.Speech.localizationKey);
            game.Press(Key.Enter);
            game.Seconds(1);
            Assert.Equal(film, paid);
        }

        Assert.Distinct(speeches);
        Assert.False(ads.IsAdActivateable(AdKeys.CHEST_AD)); // enough for today
        Assert.InRange(ads.GetSecondsToNextFilm(AdKeys.CHEST_AD), 80_000, 86_400);
        ads.InitCustomTimeRegister(AdKeys.HEIST_POPUP_AD);
        Assert.False(ads.IsAdActivateable(AdKeys.HEIST_POPUP_AD));
        game.Get<AdActivationManager>().SetCheatAds();
        Assert.True(ads.IsAdActivateable(AdKeys.HEIST_POPUP_AD));
        game.CloseFor(3700);
        game.Seconds(2);
        Assert.False(game.Get<IAdActivationManager>().IsTimerRunning(AdKeys.HEIST_POPUP_AD)); // it ended while nobody played
        game.CloseFor(86_400);
        game.Seconds(2);
        Assert.True(game.Get<IAdActivationManager>().IsAdActivateable(AdKeys.CHEST_AD));
    }

    [Fact]
    public void A_film_waits_in_the_dock_as_long_as_the_player_likes()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.TapTitleAway();
        var offer = game.Get<RewardedAdHudButtonWrapper>();
        game.RunUntil(() => offer.IsOn, 120);
        game.Seconds(120);
        Assert.Equal((true, false), (offer.IsOn, offer.IsShown()));

        game.OpenDock();
        game.Seconds(120);
        Assert.True(offer.IsOn); // and never presses
        Assert.Empty(game.Errors);
    }

    /// <summary>Letters of unknown kinds stand in nobody's way.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_letter_from_support_brings_its_goods_once(bool isKilled)
    {
        var letters = new JsonArray(
            Letter("1.001", "SomethingNew", new JsonObject()),
            Letter("2000000000.002", "SupportMessage", JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":2,"st":2,"v":40},{"t":3,"st":10,"v":2}]}""")!));
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            request.Method == "GET" && request.Url.Contains("/messages?_cursor=0&", StringComparison.Ordinal) ? Answer(letters) : null));
        game.RunUntil(() => game.IsShown("SupportPopup"));
        if (isKilled) game.Kill();
        game.Seconds(2);
        game.Press(Key.Enter);
        game.Seconds(4);
        Assert.Equal((70, 2), (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(10)));
        game.CloseFor(5);
        game.Seconds(4);
        Assert.False(game.IsShown("SupportPopup"));
        Assert.Equal((70, 2), (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(10)));
    }

    [Fact]
    public void A_letter_that_came_too_early_is_read_after_the_update()
    {
        var kind = "SomethingNew";
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request => AnswerPage(
            request,
            Letter("2000000000.001", kind, JsonNode.Parse("""{"smt":1,"mi":"","rwl":[{"t":2,"st":2,"v":40}]}""")!),
            Letter("2000000000.002", "GiftMessage", new JsonObject()))));
        var messages = game.Get<IMessageManager>();
        game.RunUntil(() => messages.GetMessages(WispMessageType.GiftMessage).Count == 1);
        kind = "SupportMessage";
        game.Seconds(70); // only a new start can be a newer game
        Assert.Empty(messages.GetMessages(WispMessageType.SupportMessage));
        game.CloseFor(5);
        game.RunUntil(() => game.IsShown("SupportPopup"));
        Assert.Single(game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage));
    }

    [Fact]
    public void A_full_letter_box_is_read_to_its_end_although_some_letters_are_too_old()
    {
        JsonObject[] letters =
        [
            Letter("1000000000.001", "GiftMessage", new JsonObject()),
            .. Enumerable.Range(1, 150).Select(number => Letter($"2000000000.{number:000}", "GiftMessage", new JsonObject())),
        ];
        using var game = TestGame.Start(options =>
            (options.Island, options.Interceptor) = ("Base", request => AnswerPage(request, letters)));
        game.RunUntil(() => game.Get<IMessageManager>().IsMessagesFetched);
        game.Seconds(10); // nobody looks again for a minute
        Assert.Equal(150, game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage).Count);
    }

    [Fact]
    public void Who_was_sent_for_goods_sees_the_bundles_that_hold_them()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var guide = game.Get<IGuideManager>();
        guide.SetPreSelectResourceItem(60);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.ResourceItemHint, ScoreType.Gem);
        game.Seconds(0.1f);
        var bank = game.Get<PopupManager>().GetActivePopup<BankPopup>()!;
        var offered = Offered();
        Assert.Contains("builders_crate", offered);
        game.Seconds(1);
        Assert.Equal(-1, guide.GetPreSelectResourceItem());
        bank.SetTab(ScoreType.Gem);
        Assert.Equal(offered, Offered()); // nothing moves away under the player's finger
        Assert.Empty(game.Errors);

        List<string?> Offered() => [.. bank.GemCoinArea.GetBankItems().Select(item => item.Package.AppReferenceId)];
    }

    [Fact]
    public void Who_was_led_to_goods_on_the_island_finds_the_shop_at_its_beginning()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IGuideManager>().SetPreSelectResourceItem(60);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(2);
        Assert.Equal(0, game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.ScrollRect.Content.AnchoredPosition.X, 1f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Dynamite_clears_as_much_as_the_shop_says()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsGemOffers) = ("Base", true));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        Assert.Equal(["7 x 7", "13 x 13", "17 x 17"], Scenes.All<BankPopupDynamiteItem>().Select(item => item.AreaText.Text)
            .OrderBy(text => text.Length).ThenBy(text => text));
    }

    /// <summary>The shop may have been opened over another window.</summary>
    [Fact]
    public void Dynamite_from_the_shop_is_in_hand_at_once()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<InventoryManager>().SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 1);
        game.Get<PopupManager>().Show(new InventoryPopupData(ResourceItemCategory.Raw));
        game.Seconds(1);
        OpenShelfOfDynamite(game).UseButton.OnSubmit();
        game.Seconds(2);
        Assert.True(game.IsShown("PowerUpPopup"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Some baskets hold dynamite.</summary>
    [Fact]
    public void Dynamite_that_has_just_come_is_used_before_more_is_sold()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        var shelf = OpenShelfOfDynamite(game);
        Assert.Equal((true, false), (shelf.PurchaseButton.Object.ActiveSelf, shelf.UseButton.Object.ActiveSelf));
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 2);
        Assert.Equal((false, true), (shelf.PurchaseButton.Object.ActiveSelf, shelf.UseButton.Object.ActiveSelf));
        Assert.Equal("x2", shelf.AmountText.Text);
    }

    [Fact]
    public void Who_is_asked_before_they_buy_dynamite_sees_which()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        var inventory = game.Get<InventoryManager>();
        inventory.SetValue(ExchangeType.PowerUp, PowerUpType.DynamiteSmall, 0);
        inventory.SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        OpenShelfOfDynamite(game).PurchaseButton.OnSubmit();
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().GetActivePopup<GemSpendConfirmationPopup>()!.Goods.Object.ActiveInHierarchy);
    }

    [Fact]
    public void At_the_merge_table_the_shop_has_nothing_that_blows_up()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.Seconds(2);
        game.Get<IMergeLaunchManager>().StartMerge();
        game.Seconds(5);
        Assert.False(OpenShelfOfDynamite(game).Object.ActiveInHierarchy);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_lacks_the_gems_for_the_pass_is_back_at_the_shelves_that_have_some()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true));
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 1);
        game.Seconds(3);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        game.Get<IGoldPassManager>().ShowOffer(0); // as its card does
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<GoldPassOfferPopup>()!.BuyButton.OnSubmit();
        game.Seconds(1);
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
        season.ShowOffer(0);
        game.Seconds(1);
        popups.GetActivePopup<GoldPassOfferPopup>()!.BuyButton.OnSubmit();
        game.Seconds(1);
        Assert.IsType<BankPopup>(popups.Uppermost);
        var gems = game.Get<IPaymentManager>().GetPackages("Gem")[0];
        game.Get<SignalBus>().Fire(new PaymentSuccessSignal(gems, IsSupport: false, TotalPayment: 1));
        game.Seconds(1);
        popups.Hide<PaymentSuccessPopup>();
        game.Seconds(1);
        season.ShowOffer(0); // the card of the pass in the bank
        game.Seconds(1);
        Assert.IsType<GoldPassOfferPopup>(popups.Uppermost);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_pack_for_gems_costs_what_stands_on_it()
    {
        var packs = JsonNode.Parse("""
            [{"id":900,"type":"standard","category":"Pack","referenceId":"planks","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"3","code":"60"},"creditType":"add","amount":4}],
            "vendors":{"self":{"prices":[{"amount":20,"currency":{"type":"2","code":"2"}}]}}}]
            """)!;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            request.Url.Contains("/packages", StringComparison.Ordinal) ? Answer(packs) : null));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        var (planks, gems) = (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem));
        Buy();
        Assert.True(game.IsShown("GemSpendConfirmationPopup"));
        game.AgreeToSpendGems();
        game.Seconds(1);
        Assert.Equal((planks + 4, gems - 20), (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.Equal("+4", game.Get<PopupManager>().GetActivePopup<PaymentSuccessPopup>()!.Amount.Text.Text);
        game.Press(Key.Enter);
        game.Seconds(1);
        Buy(); // too dear now
        Assert.Equal((planks + 4, gems - 20), (game.Count(60), game.Count(ExchangeType.Score, ScoreType.Gem)));
        Assert.False(game.IsShown("PaymentFailPopup"));
        Assert.Empty(game.Errors);

        void Buy()
        {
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
        var home = canvas.Children.First(child => child.Object.ActiveInHierarchy);
        item.Transform.SetParent(home);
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

        item.SetRewardsAsClaimed(refresh: true);
        game.Seconds(0.5f);
        item.ShowContainer();
        Assert.False(item.IsOpen);
    }

    [Fact]
    public void Packages_are_offered_to_whom_they_are_meant_for()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var rules = game.Get<RequirementsHandlersManager>();
        game.RunUntil(rules.IsReady);
        var done = game.Get<IStoryQuestManager>().GetFinishedQuestsIds().First();
        (string Type, string Code, string Value, bool IsMet, string? Field)[] cases =
        [
            ("Level", "gte", "25", true, null),
            ("Level", "gt", "25", false, null),
            ("Level", "gt", "abc", false, null),
            ("level", "gte", "1", false, null),
            ("TotalPayment", "eq", "0", true, null),
            ("LastPaymentTime", "gte", "86400", true, null),
            ("FinishQuests", "in", $"{done}, {done}", true, null),
            ("FinishQuests", "in", $"{done},999999", false, null),
            ("FinishQuests", "nin", $"{done},999999", true, null),
            ("FinishQuests", "contains", $"{done},999999", true, null),
            ("FinishQuests", "contains", $"{done},,2", false, null),
            ("GoldPassPurchasedBefore", "", "False", true, null),
            ("GoldPassRemainingTime", "gte", "3600", true, null),
            ("GoldPassRemainingTime", "gte", "2419201", false, null),
            ("ExchangeData", "gte", "30", true, """{"t":2,"st":2,"v":999}"""),
            ("ExchangeData", "gte", "31", false, """{"t":2,"st":2}"""),
            ("ExchangeData", "gte", "0", false, """{"t":99,"st":2}"""),
        ];
        Assert.All(cases, row => Assert.Equal(row.IsMet, rules.AreAllRequirementsMet(
            "test", [new(row.Field, PackageRequirementOperationTypeExtensions.ParseShortCode(row.Code), row.Value, row.Type)])));
    }

    private static HttpAnswer Answer(JsonNode body) =>
        new(HttpEnd.Finished, 200, "OK", System.Text.Encoding.UTF8.GetBytes(body.ToJsonString()),
            new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });

    /// <summary>At most a hundred of the letters after the last one that the game knows.</summary>
    private static HttpAnswer? AnswerPage(HttpRequest request, params JsonObject[] letters)
    {
        if (request.Method != "GET" || request.Url.Split("/messages?_cursor=") is not [_, var rest]) return null;
        var last = Number(rest.Split('&')[0]);
        return Answer(new JsonArray([.. letters.Where(letter => Number(letter["mid"]!.GetValue<string>()) > last).Take(100)
            .Select(letter => letter.DeepClone())]));

        static decimal Number(string id) => decimal.Parse(id, CultureInfo.InvariantCulture);
    }

    private static JsonObject Letter(string id, string type, JsonNode message) =>
        new() { ["mid"] = id, ["type"] = type, ["from"] = "1.brindlecove", ["message"] = message, ["exp"] = 2_100_000_000 };

    private static BankPopupDynamiteItem OpenShelfOfDynamite(TestGame game)
    {
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        var bank = game.Get<PopupManager>().GetActivePopup<BankPopup>()!;
        bank.SetTab(ScoreType.Energy);
        game.Seconds(1);
        return bank.EnergyArea.DynamiteItems[0];
    }
}
