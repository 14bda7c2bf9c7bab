using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration.Popup;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Help;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Goods and gems exactly once, and nothing that has a price opens by itself.</summary>
public class OfferTests
{
    private const int Day = 86400;

    [Fact]
    public void A_basket_waits_until_it_is_looked_for_and_comes_back_a_week_after_it_was_bought()
    {
        using var game = Start();
        var offers = game.Get<SpecialOfferManager>();
        Assert.Single(offers.GetActiveHudSpecialOffers()); // one at a time
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        var baskets = offers.GetActiveHudSpecialOffers().FindAll(offer => offer.Package.Category == SpecialOfferChoice.SpecialOffers)
            .ConvertAll(offer => offer.RefId);
        Assert.Equal(3, baskets.Count);
        foreach (var basket in baskets) LeaveAndBuy(game, basket);

        game.Kill();
        Assert.DoesNotContain(baskets, game.Get<SpecialOfferManager>().IsOfferActive);
        game.CloseFor(6 * Day);
        Assert.DoesNotContain(baskets, IsBack);
        game.CloseFor(Day + 60);
        Assert.Contains(baskets, IsBack);
        Assert.Empty(game.Errors);

        bool IsBack(string basket) => game.Get<SpecialOfferManager>() is var now
            && (now.IsOfferActive(basket) || now.IsOfferReady(now.AllSpecialOffersPackages().Single(offer => offer.RefId == basket)));
    }

    [Fact]
    public void No_basket_stays_away_for_a_year_because_the_clock_was_ahead_once()
    {
        using var game = Start();
        game.CloseFor(400 * Day);
        game.Seconds(3);
        var offers = game.Get<SpecialOfferManager>();
        var baskets = Baskets();
        foreach (var basket in baskets)
        {
            offers.IgnoreRequirementsAndActivateOffer(basket, show: false);
            offers.DeactivateOffer(basket, reject: false);
        }

        game.CloseFor(-390 * Day);
        offers = game.Get<SpecialOfferManager>();
        Assert.NotEmpty(baskets);
        Assert.All(Baskets(), basket => Assert.True(offers.IsOfferActive(basket) || offers.IsOfferReady(Find(basket)), basket));
        Assert.Empty(game.Errors);

        Offer Find(string basket) => offers.AllSpecialOffersPackages().Single(offer => offer.RefId == basket);
        List<string> Baskets() =>
            [.. offers.AllSpecialOffersPackages().Where(offer => offer.Package.Category == SpecialOfferChoice.SpecialOffers)
                .Select(offer => offer.RefId)];
    }

    /// <summary>Home's calendar opens an island a day after the test's usual time.</summary>
    [Fact]
    public void The_island_lunch_comes_and_goes_with_the_island()
    {
        using var game = Start();
        const string lunch = "basket_island";
        Assert.False(game.Get<SpecialOfferManager>().IsOfferActive(lunch));
        game.CloseFor(2 * Day);
        game.Seconds(3);
        game.CloseFor(5); // what the backend sells today is known from the beginning
        game.Seconds(3);
        var offers = game.Get<SpecialOfferManager>();
        Assert.True(offers.IsOfferActive(lunch));
        Assert.InRange(offers.GetActiveOfferSecondsLeft(lunch), 12 * Day, 14 * Day);
        game.CloseFor(14 * Day);
        Assert.False(game.Get<SpecialOfferManager>().IsOfferActive(lunch));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_offer_that_ends_closes_its_window_and_is_paid_for_no_more()
    {
        using var game = Start();
        var offers = game.Get<SpecialOfferManager>();
        var lunch = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == "basket_island");
        lunch.Package =
            lunch.Package with
            {
                StartTime = 1,
                EndTime = (int)Timestamp.GetServerTimeInSeconds() + 6,
                Attributes = lunch.Package.Attributes
            };
        offers.ActivateSpecialOffer(lunch);
        game.TapInDock<OfferArea>();
        game.Seconds(2);
        Assert.True(game.IsShown(nameof(MultipleOfferPopup)));
        game.Seconds(8);
        Assert.False(game.IsShown(nameof(MultipleOfferPopup)));
        Assert.False(offers.IsOfferActive("basket_island"));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_ends_on_another_tab_can_no_longer_be_chosen(bool isWithdrawn)
    {
        using var game = Start();
        var offers = game.Get<SpecialOfferManager>();
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        var ending = offers.GetActiveHudSpecialOffers().Find(offer => SpecialOfferChoice.IsTimeLimited(offer) != isWithdrawn)!;
        var lasting = offers.GetActiveHudSpecialOffers().First(offer => offer != ending);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([lasting, ending]));
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<MultipleOfferPopup>()!;
        Assert.True(window.RightButton.Object.ActiveSelf);
        if (isWithdrawn)
        {
            offers.DeactivateOffer(ending.RefId, reject: false);
            game.Get<SignalBus>().Fire(new SpecialOfferWithdrawnSignal());
        }
        else offers.TimerFinished(new("SpecialOfferManager", "LifeTime*" + ending.RefId), 1);
        game.Seconds(1);
        Assert.Equal((true, false), (game.IsShown(nameof(MultipleOfferPopup)), window.RightButton.Object.ActiveSelf));
        Assert.Empty(game.Errors);
    }

    /// <summary>It ends while the shop asks whether they pay, and the game is killed before it could save.</summary>
    [Fact]
    public void What_was_paid_for_comes_though_the_offer_has_ended()
    {
        var end = new DateTimeOffset(new FakeClock().Start).ToUnixTimeSeconds() + 60;
        var offer = JsonNode.Parse("""
            [{"id":101,"type":"standard","category":"EventOffer","referenceId":"storm_sale","startTime":1,"endTime":0,"testGroups":["A","B","C","D"],
            "attributes":{"PopupName":"BasketPopup","Title":"bank.offer.basket_picnic","IsHudOffer":true},"items":[{"asset":{"type":"2","code":"2"},"creditType":"add","amount":7}],
            "vendors":{"google":{"vendorItemId":"brindlecove.gems_50","prices":[{"amount":1.99,"currency":{"code":"USD","type":"fiat"}}]}}}]
            """)!;
        offer[0]!["endTime"] = end;
        using var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Interceptor, options.WantsGemOffers) = ("Base", 20, Sell, true));
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        if (!game.Get<SpecialOfferManager>().IsOfferActive("storm_sale")) game.Get<SpecialOfferManager>().RequestNewSpecialOffer();
        game.TapInDock<OfferArea>();
        game.Seconds(1);
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        game.RunUntil(() => !game.Get<SpecialOfferManager>().IsOfferActive("storm_sale"), 90);
        game.Seconds(1); // its window goes, the shop's question stays
        offer = new JsonArray();
        game.Get<DataManager>().ForceDisableLocalSync.Add("DiskIsFull");
        game.TapIn(nameof(ToyStorePopup), "BuyButton");
        game.Seconds(2);
        game.Kill();
        game.Seconds(5);
        Assert.Equal(gems + 7, game.Count(ExchangeType.Score, ScoreType.Gem));
        game.CloseFor(60);
        Assert.Equal(gems + 7, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);

        HttpAnswer? Sell(HttpRequest request) => request.Url.Contains("/packages", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes(offer.ToJsonString()),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null;
    }

    [Fact]
    public void Baskets_stand_in_the_bank_too()
    {
        using var game = Start();
        var basket = game.Get<SpecialOfferManager>().GetActiveBankSpecialOffers().Single();
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems().Single(item => item.Package == basket)
            .OnBuyButtonClick();
        game.Seconds(1);
        Assert.True(game.IsShown(nameof(PaymentSuccessPopup)));
        Assert.DoesNotContain(basket, game.Get<SpecialOfferManager>().GetActiveBankSpecialOffers());
        Assert.Empty(game.Errors);
    }

    /// <summary>An invented old price is a lie.</summary>
    [Fact]
    public void A_basket_costs_as_much_less_as_its_ribbon_says()
    {
        using var game = Start();
        Assert.All(game.Get<SpecialOfferManager>().AllSpecialOffersPackages().Select(offer => offer.Package), package =>
            Assert.InRange(package.InGamePrice!.Amount, 1, UsualPrice(game, package) * (100 - package.Attributes.Discount) / 100));
    }

    /// <summary>It goes round for days: whatever it gave away there would be the end of all other prices.</summary>
    [Fact]
    public void Behind_its_presents_the_gangway_asks_what_the_shop_asks()
    {
        using var game = Start();
        var gangway = game.Get<ChainOfferManager>();
        gangway.SetOffer(1, duration: 400, interval: 1000);
        var row = Enumerable.Range(0, 60).Select(index => gangway.GetPackageForIndex(index)!).ToList();
        var again = row.GroupBy(package => package.AppReferenceId).Where(package => package.Count() > 1).Select(package => package.First())
            .ToList();
        Assert.NotEmpty(again);
        Assert.All(again,
            package => Assert.InRange(package.InGamePrice?.Amount ?? 0, UsualPrice(game, package) * 0.8f, UsualPrice(game, package)));
    }

    /// <summary>Of the same things one by one.</summary>
    private static float UsualPrice(TestGame game, Package package)
    {
        var (items, settings) = (game.Get<ResourceItemManager>(), game.Get<ConfigurationManager>());
        return game.Get<IPaymentHandler>().PackageToExchange(package)!.Sum(thing => thing.Value * PriceOfOne(thing));

        float PriceOfOne(ExchangeData thing) => thing switch
        {
            { Type: ExchangeType.Score, SubType: ScoreType.Energy } => InShop("EnergyShopPopup.Pack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.EncounterPotion } => InShop("EncounterShopPopup.Pack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.DynamiteSmall } => InShop("EnergyShopPopup.DynamitePack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.DynamiteMedium } => InShop("EnergyShopPopup.DynamitePack2"),
            _ => items.GetGemValue(thing.Type, thing.SubType),
        };

        float InShop(string pack) =>
            settings.GetIntConfiguration(pack + ".Price", 0) / (float)settings.GetIntConfiguration(pack + ".Value", 1);
    }

    [Fact]
    public void Only_presents_open_by_themselves()
    {
        using var game = Start();
        var payments = game.Get<IPaymentManager>();
        Assert.All(payments.GetPackages(SpecialOfferChoice.SpecialOffers)
            .Concat(payments.GetPackages(SpecialOfferChoice.EventOffers)), package => Assert.Equal(0, package.Attributes.ShowLifeTime));
        Assert.All(payments.GetPackages(PopOfferManager.Category)
            .Concat(payments.GetPackages(ComplementaryOfferManager.IapCategoryComplementaryOffer)), package => Assert.True(package.IsFree));
    }

    /// <summary>A month of visits, with everything due and the player always tired. Whatever opens by itself wants nothing.</summary>
    [Fact]
    public void A_month_brings_presents_and_no_window_asks_for_gems()
    {
        using var game = Start();
        var (presents, windows) = (new List<string>(), 0);
        for (var day = 0; day < 30; day++)
        {
            windows += Answer(game);
            Tire(game);
            Assert.InRange(Answer(game), 0, 1);
            TakeCards(game, presents);
            game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, 30, game.Count(30) + 10)], "Mill");
            game.Seconds(1);
            Assert.InRange(Answer(game), 0, 1); // never two in a row
            TakeCards(game, presents);
            game.CloseFor(Day + 60);
        }
        Assert.Contains(OfferTemplates.GiftCard, presents);
        Assert.Contains(OfferTemplates.HelpingHand, presents);
        Assert.InRange(windows, 1, 15); // each thing introduces itself once, and what was earned comes
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Tobo_shares_his_sandwich_once_a_day_and_it_is_asked_before_it_is_left()
    {
        using var game = Start();
        Tire(game);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        game.TapPresent(OfferTemplates.GiftCard, "CloseButton");
        game.Seconds(1);
        Assert.True(game.IsShown(ConfirmationPopupData.PopupName));
        game.Press(Key.Escape); // back to it
        game.Seconds(1);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(3);
        Assert.Equal((false, false), (game.IsShown(OfferTemplates.GiftCard), game.Get<PopupManager>().IsAnyPopupOpen()));
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
        Tire(game);
        Assert.False(game.IsShown(OfferTemplates.GiftCard));
        game.CloseFor(Day + 60);
        game.AnswerGreetings();
        Tire(game);
        Assert.True(game.IsShown(OfferTemplates.GiftCard));
        Assert.Empty(game.Errors);
    }

    /// <summary>The next day makes the player tired again before they had a moment for it.</summary>
    [Fact]
    public void A_present_that_waits_to_be_answered_is_not_brought_twice()
    {
        using var game = Start();
        Tire(game);
        var presents = game.Get<PopOfferManager>();
        foreach (var package in presents.GetAllPopOffers())
            game.Get<TimerManager>().DeleteTimer(presents.GetEnergyPackageCooldownIdentifier(package));
        Tire(game);
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(5);
        Assert.False(game.IsShown(OfferTemplates.GiftCard));
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
        Assert.Empty(game.Errors);
    }

    /// <summary>Without a connection, the second start knows nothing that is sold.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_present_that_was_left_open_comes_again_even_if_the_shop_opens_after_the_island(bool isOnline)
    {
        using var game = Start(content => content.Add("resources", new() { ["OfflineStart/Packages_google_Development"] = "[]" }));
        Tire(game);
        game.Get<DataManager>().SyncData(false);
        game.Seconds(1);
        if (!isOnline)
        {
            game.IsOnline = false;
            Preferences.Delete("LocalPackageCache");
            Preferences.Flush();
        }

        game.Kill();
        game.Seconds(2);
        Assert.Equal(isOnline, game.IsShown(OfferTemplates.GiftCard));
        game.IsOnline = true;
        game.RunUntil(() => game.IsShown(OfferTemplates.GiftCard), 120);
        game.Seconds(1);
        game.TapPresent(OfferTemplates.GiftCard);
        game.Seconds(3);
        Assert.Equal(15, game.Count(ExchangeType.Score, ScoreType.Energy));
    }

    /// <summary>Requirement 30 wood, 18 held; the best help is what closes the gap.</summary>
    [Theory]
    [InlineData(6, 100)]
    [InlineData(3, 92.5)]
    [InlineData(20, 86)]
    public void Help_is_the_better_the_closer_it_comes(int wood, float score)
    {
        using var game = Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 30, 4);
        var needed = new Dictionary<ExchangeTypeTuple, int> { [new(ExchangeType.ResourceItem, 30)] = 10 };
        var handler = game.Get<ComplementaryOfferHandler>();
        Assert.Equal(
            score, handler.GetMatchingScore(new(ExchangeType.ResourceItem, 30, wood), PackageItemOperationType.Add, needed), 0.01f);
        Assert.Equal(
            -7.5f, handler.GetMatchingScore(new(ExchangeType.ResourceItem, 10, wood), PackageItemOperationType.Add, needed), 0.01f);
    }

    [Fact]
    public void Nobody_helps_whom_nobody_knows_yet()
    {
        using var game = TestGame.Start();
        game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, 30, 30)], "Mill");
        game.Seconds(1);
        Assert.False(game.IsShown(OfferTemplates.HelpingHand));
    }

    [Fact]
    public void A_neighbour_closes_the_gap_once_a_day()
    {
        using var game = Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 30, 18);
        var helpers = game.Get<IComplementaryOfferManager>();
        helpers.RequestOffer([new(ExchangeType.ResourceItem, 30, 30)], "Mill");
        game.Seconds(1);
        game.TapPresent(OfferTemplates.HelpingHand);
        game.Seconds(2);
        Assert.Equal(30, game.Count(30));
        helpers.RequestOffer([new(ExchangeType.ResourceItem, 10, 8)], "Mill");
        game.Seconds(1);
        Assert.False(game.IsShown(OfferTemplates.HelpingHand));
        Assert.Empty(game.Errors);
    }

    /// <summary>Nobody brings clay to whoever has just asked where it lies: they are shown that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_neighbour_helps_whoever_leaves_a_ruin_and_not_whoever_asks_for_the_way(bool asks)
    {
        using var game = Start();
        const int Clay = 20;
        const string Kitchen = "TavernBuilding_BaseTavern_1_1";
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Clay, 4);
        game.Get<PopupManager>().Show(new RestorationPopupData(game.Reveal(Kitchen)));
        game.Seconds(1);
        if (asks) Scenes.All<PartialProgressRequiredItem>().Single(row => row.GetExchangeData().SubType == Clay).OnHintClick();
        else game.Press(Key.Escape);
        game.Seconds(2);
        Assert.Equal(!asks, game.IsShown(OfferTemplates.HelpingHand));
        Assert.False(game.IsShown(nameof(RestorationPopup)));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Wood, stone, fibre, clay and a plank: for each there is somebody who has some over, and they come again when they have rested.
    /// </summary>
    [Theory]
    [InlineData(30, 12)]
    [InlineData(10, 8)]
    [InlineData(1100, 10)]
    [InlineData(20, 6)]
    [InlineData(60, 1)]
    public void Everybody_helps_with_what_they_have(int good, int amount)
    {
        using var game = Start();
        for (var visit = 0; visit < 2; visit++)
        {
            var held = game.Count(good);
            game.Get<IComplementaryOfferManager>().RequestOffer([new(ExchangeType.ResourceItem, good, held + amount)], "Mill");
            game.Seconds(1);
            game.TapPresent(OfferTemplates.HelpingHand);
            game.Seconds(2);
            Assert.Equal(held + amount, game.Count(good));
            game.CloseFor((3 * Day) + 60);
            game.AnswerGreetings();
        }
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(true, "2:3", OfferArrangement.Single)]
    [InlineData(true, "2:2 2:3", OfferArrangement.GemsAndEnergy)]
    [InlineData(true, "2:2 2:3 3:60", OfferArrangement.GemsAndMore)]
    [InlineData(true, "2:2 2:3 3:60 3:61 3:62 3:63", OfferArrangement.Row)]
    [InlineData(true, "2:3 3:60", OfferArrangement.Row)]
    [InlineData(false, "2:2 2:3", OfferArrangement.Row)]
    public void Rewards_find_their_places(bool isStatic, string rewards, OfferArrangement expected) =>
        Assert.Equal(expected, RewardItemsUILayout.Choose(isStatic, [.. rewards.Split(' ').Select(Parse)], isSpecial: false));

    /// <summary>What stands large on the card isn't counted a second time below.</summary>
    [Theory]
    [InlineData("2:2 2:3 3:60 2:1 3:61", "2:3 3:60 2:1 3:61")]
    [InlineData("2:2 3:60 2:1 4:1", "3:60 4:1 2:1")]
    [InlineData("3:60 3:61", "3:61")]
    [InlineData("2:3 4:1", "4:1")]
    public void A_bundle_in_the_bank_shows_each_thing_once(string contents, string extras) =>
        Assert.Equal(extras, string.Join(' ', BundleContents.ChooseExtras([.. contents.Split(' ').Select(Parse)])
            .Select(extra => $"{extra.Type}:{extra.SubType}")));

    private static ExchangeData Parse(string text)
    {
        var parts = text.Split(':');
        return new(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture), 1);
    }

    private static TestGame Start(Action<TestContent>? change = null)
    {
        var game = TestGame.Start(options =>
            (options.Island, options.Level, options.Content, options.WantsGemOffers) = ("Base", 20, change, true));
        game.Get<GemButtonManager>().GemConfirmationEnabled = false;
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        game.Seconds(3);
        return game;
    }

    /// <summary>Closes what opens by itself, and tells how many windows that were.</summary>
    private static int Answer(TestGame game)
    {
        var (popups, windows, last) = (game.Get<PopupManager>(), 0, "");
        for (var quiet = 0; quiet < 4; quiet++)
        {
            game.Seconds(1);
            if (popups.CurrentPopup.Alive() is not { IsClosing: false } popup) continue;
            quiet = 0;
            var name = popup.Object.Name;
            if (name != last) windows++;
            last = name;
            Assert.DoesNotContain(Scenes.All<ButtonFace>(), face => face is { Color: ButtonColor.Blue } && face.Object.ActiveInHierarchy
                && IsIn(face, popup));
            game.Press(popup.AcceptButton.IsAlive() ? Key.Enter : Key.Escape);
        }
        return windows;
    }

    private static void TakeCards(TestGame game, List<string> seen)
    {
        foreach (var card in (string[])[OfferTemplates.GiftCard, OfferTemplates.HelpingHand])
        {
            if (!game.IsShown(card)) continue;
            seen.Add(card);
            game.TapPresent(card);
            game.Seconds(2);
        }
    }

    private static bool IsIn(Component part, Component whole)
    {
        for (var place = part.Transform; place != null; place = place.Parent) if (place == whole.Transform) return true;
        return false;
    }

    private static void Tire(TestGame game)
    {
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 1);
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, 0);
        game.Seconds(1);
    }

    private static void LeaveAndBuy(TestGame game, string basket)
    {
        var offers = game.Get<SpecialOfferManager>();
        var offer = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == basket);
        var contents = game.Get<IPaymentHandler>().PackageToExchange(offer.Package)!;
        var before = contents.ConvertAll(thing => game.Count(thing.Type, thing.SubType));
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        for (var visit = 0; visit < 2; visit++)
        {
            game.Get<PopupManager>().Show(new MultipleOfferPopupData(offers.GetActiveHudSpecialOffers(), offer));
            game.Seconds(1);
            Assert.Equal(gems, game.Count(ExchangeType.Score, ScoreType.Gem));
            if (visit > 0) break;
            game.Press(Key.Enter); // buys nothing
            game.Press(Key.Escape);
            game.Seconds(1);
        }
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.Seconds(1);
        game.Press(Key.Enter); // thanks
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        Assert.Equal(gems - offer.Package.InGamePrice!.Amount, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Equal(contents.Select((thing, i) => before[i] + thing.Value),
            contents.Select(thing => game.Count(thing.Type, thing.SubType)));
        Assert.False(offers.IsOfferActive(basket));
    }
}
