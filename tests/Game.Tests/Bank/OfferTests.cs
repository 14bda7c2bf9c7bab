/*
 * Plays offers through from their coming to their payment, then checks which offers are active,
 * what is shown, and how many gems and goods the player holds. Most tests take a running game from
 * OfferGame.Start, fetch its managers with Get and let time pass with Seconds, RunUntil or
 * CloseFor. After Kill or CloseFor a test fetches the manager again, because the one from before
 * belongs to the game that was closed. LeaveAndBuy does the whole purchase of one basket,
 * UsualPrice is the measure for the price tests, and Parse builds rewards for the layout tests,
 * which need no running game.
 */
using System.Globalization;
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Bank.OfferGame;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Whoever buys has the goods exactly once and pays as much as was said.</summary>
public class OfferTests
{
    [Fact]
    public void A_basket_waits_until_it_is_looked_for_and_comes_back_a_week_after_it_was_bought()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        Assert.Single(offers.GetActiveHudSpecialOffers()); // one at a time
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
        // Activation past the requirements puts all baskets up at once, so that one run can buy
        // them all. ToList copies the sequence first, so the loop doesn't depend on whether
        // activation changes it.
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        // Only the ids are kept, since they still name the baskets after the restart, when there
        // are new Offer objects.
        var baskets = offers.GetActiveHudSpecialOffers().FindAll(offer => offer.Package.Category == SpecialOfferChoice.SpecialOffers)
            .ConvertAll(offer => offer.RefId);
        Assert.Equal(3, baskets.Count);
        foreach (var basket in baskets) LeaveAndBuy(game, basket);

        // The kill follows the last purchase directly, so whatever keeps a bought basket away must
        // already be in the save by now.
        game.Kill();
        Assert.DoesNotContain(baskets, game.Get<SpecialOfferManager>().IsOfferActive);
        game.CloseFor(6 * Day);
        Assert.DoesNotContain(baskets, IsBack);
        // Six days and then one day and 60 seconds make a week and a minute since the purchases.
        // Contains is content with one basket that is back.
        game.CloseFor(Day + 60);
        Assert.Contains(baskets, IsBack);
        Assert.Empty(game.Errors);

        // A basket can be due again without being on show, so being ready counts as much as being
        // active.
        bool IsBack(string basket) => game.Get<SpecialOfferManager>() is var now
            && (now.IsOfferActive(basket) || now.IsOfferReady(now.AllSpecialOffersPackages().Single(offer => offer.RefId == basket)));
    }

    [Fact]
    public void No_basket_stays_away_for_a_year_because_the_clock_was_ahead_once()
    {
        using var game = OfferGame.Start();
        // The baskets are activated and put away 400 days ahead. Going back 390 days leaves the
        // clock 10 days after the start, and whatever time was noted for them then lies 390 days
        // in the future.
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
        // Assert.All passes on an empty list, so this makes sure that there were baskets to put
        // away at all.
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
        using var game = OfferGame.Start();
        const string lunch = "basket_island";
        Assert.False(game.Get<SpecialOfferManager>().IsOfferActive(lunch));
        game.CloseFor(2 * Day);
        game.Seconds(3);
        game.CloseFor(5); // what the backend sells today is known from the beginning
        game.Seconds(3);
        var offers = game.Get<SpecialOfferManager>();
        Assert.True(offers.IsOfferActive(lunch));
        // At most 14 days are left here, so closing the game for another 14 reaches the end,
        // whatever the exact rest is.
        Assert.InRange(offers.GetActiveOfferSecondsLeft(lunch), 12 * Day, 14 * Day);
        game.CloseFor(14 * Day);
        Assert.False(game.Get<SpecialOfferManager>().IsOfferActive(lunch));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void An_offer_that_ends_closes_its_window_and_is_paid_for_no_more()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        var lunch = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == "basket_island");
        // The copy of the package began long ago and ends six seconds from now. The window is
        // looked for after about 2 seconds and again after about 10, so the end falls between the
        // two checks, while the window is open.
        lunch.Package =
            lunch.Package with
            {
                StartTime = 1,
                EndTime = Timestamp.GetServerTimeInSeconds() + 6,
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

    /// <summary>
    /// The ways in which an offer can go while another tab is in front: its clock runs out, it is
    /// taken back, or it is bought.
    /// </summary>
    public enum End { Time, Withdrawn, Bought }

    [Theory]
    [InlineData(End.Time)]
    [InlineData(End.Withdrawn)]
    [InlineData(End.Bought)]
    public void What_ends_on_another_tab_can_no_longer_be_chosen(End end)
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        // For Time this finds an offer with a clock, for the other two cases one without, because
        // the offer's time limit is compared with whether the case is Time.
        var ending = offers.GetActiveHudSpecialOffers().Find(offer => SpecialOfferChoice.IsTimeLimited(offer) == (end == End.Time))!;
        var lasting = offers.GetActiveHudSpecialOffers().First(offer => offer != ending);
        // The lasting offer is passed first and so stands in front. The ending one lies to its
        // right, which is why the right arrow must be active before anything ends.
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([lasting, ending]));
        game.Seconds(1);
        var window = game.Get<PopupManager>().GetActivePopup<MultipleOfferPopup>()!;
        Assert.True(window.RightButton.Object.ActiveSelf);
        if (end == End.Withdrawn)
        {
            offers.DeactivateOffer(ending.RefId, reject: false);
            game.Get<SignalBus>().Fire(new SpecialOfferWithdrawnSignal());
        }
        else if (end == End.Time) offers.TimerFinished(new("SpecialOfferManager", "LifeTime*" + ending.RefId), 1);
        else
        {
            game.Get<IPaymentManager>().BuyPackage(ending.Package); // as the bank does above this window
            game.Seconds(1);
            game.Press(Key.Enter); // thanks
        }
        game.Seconds(1);
        // The window stays for the lasting offer, but with the arrow off and a single tab left
        // nothing leads to the one that has gone.
        Assert.Equal((true, false), (game.IsShown(nameof(MultipleOfferPopup)), window.RightButton.Object.ActiveSelf));
        Assert.Single(window.TabRoot.Children);
        Assert.Empty(game.Errors);
    }

    /// <summary>The arrow to the last one is gone by then.</summary>
    [Fact]
    public void A_double_click_leads_from_one_offer_to_the_other_and_leaves_both_open()
    {
        using var game = OfferGame.Start();
        var offers = game.Get<SpecialOfferManager>();
        foreach (var offer in offers.AllSpecialOffersPackages().ToList())
            offers.IgnoreRequirementsAndActivateOffer(offer.RefId, show: false);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([.. offers.GetActiveHudSpecialOffers().Take(2)]));
        game.Seconds(1);
        // The place is looked up once, as there may be no arrow left to look up after the first
        // tap. The second tap hits the same spot and must not close the window.
        var arrow = game.PlaceOf("Next");
        game.Loop.Finger.Tap(arrow);
        game.Loop.Finger.Tap(arrow);
        game.Seconds(1);
        Assert.Equal((true, true, false), (game.IsShown(nameof(MultipleOfferPopup)), game.IsShown("Previous"), game.IsShown("Next")));
    }

    /// <summary>It ends while the shop asks whether they pay, and the game is killed before it could save.</summary>
    [Fact]
    public void What_was_paid_for_comes_though_the_offer_has_ended()
    {
        // No game runs yet that could be asked for the time, so the end is reckoned from the start
        // of the fake clock. It replaces the 0 in the text below before the backend is first
        // asked.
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
        // The sale may have come by itself by now, and a new offer is requested only if it hasn't.
        if (!game.Get<SpecialOfferManager>().IsOfferActive("storm_sale")) game.Get<SpecialOfferManager>().RequestNewSpecialOffer();
        game.TapInDock<OfferArea>();
        game.Seconds(1);
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        // The sale ends 60 seconds after the clock's start, so 90 seconds are enough to see it go.
        game.RunUntil(() => !game.Get<SpecialOfferManager>().IsOfferActive("storm_sale"), 90);
        game.Seconds(1); // its window goes, the shop's question stays
        // Sell reads this variable anew at each request, so from here on the backend answers with
        // an empty list and the restarted game finds the sale in no catalogue.
        offer = new JsonArray();
        // With saving stopped before the payment, the gems counted after the kill can't come from
        // the save. They must be credited after the restart.
        game.StopSaving();
        game.TapIn(nameof(ToyStorePopup), "BuyButton");
        game.Seconds(2);
        game.Kill();
        game.Seconds(5);
        Assert.Equal(gems + 7, game.Count(ExchangeType.Score, ScoreType.Gem));
        // One more closing shows that the payment is settled for good: delivered again at the next
        // start, it would make 14 gems instead of 7.
        game.CloseFor(60);
        Assert.Equal(gems + 7, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.Empty(game.Errors);

        // Answers requests for packages with whatever offer holds at that moment, and gives null
        // for all others.
        HttpAnswer? Sell(HttpRequest request) => request.Url.Contains("/packages", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes(offer.ToJsonString()),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null;
    }

    [Fact]
    public void Baskets_stand_in_the_bank_too()
    {
        using var game = OfferGame.Start();
        var basket = game.Get<SpecialOfferManager>().GetActiveBankSpecialOffers().Single();
        // The switch goes off first and on last, because the rest of the test needs it on to find
        // the basket among the bank's items.
        foreach (var wantsOffers in (bool[])[false, true])
        {
            game.Get<GemOffers>().AreOn = wantsOffers;
            Assert.Equal(wantsOffers, game.Get<BankOffers>().OfferedBundles().Contains(basket));
        }

        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        // OfferGame has turned the question about gems off, so this click pays at once and the
        // next window is the thanks.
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
        using var game = OfferGame.Start();
        // Goods usually worth 200 gems under a ribbon of 25 may cost at most 200 * 75 / 100 = 150.
        // Costing less is allowed, costing nothing is not.
        Assert.All(game.Get<SpecialOfferManager>().AllSpecialOffersPackages().Select(offer => offer.Package), package =>
            Assert.InRange(package.InGamePrice!.Amount, 1, UsualPrice(game, package) * (100 - package.Attributes.Discount) / 100));
    }

    /// <summary>It goes round for days: whatever it gave away there would be the end of all other prices.</summary>
    [Fact]
    public void Behind_its_presents_the_gangway_asks_what_the_shop_asks()
    {
        using var game = OfferGame.Start();
        var gangway = game.Get<ChainOfferManager>();
        gangway.SetOffer(1, duration: 400, interval: 1000);
        var row = Enumerable.Range(0, 60).Select(index => gangway.GetPackageForIndex(index)!).ToList();
        // Ids that occur more than once among the first 60 steps belong to the part that goes
        // round. One package of each is enough to check.
        var again = row.GroupBy(package => package.AppReferenceId).Where(package => package.Count() > 1).Select(package => package.First())
            .ToList();
        Assert.NotEmpty(again);
        // Goods worth 100 gems must cost from 80 to 100. A package without a price counts as 0 and
        // so fails, unless its goods are worth nothing.
        Assert.All(again,
            package => Assert.InRange(package.InGamePrice?.Amount ?? 0, UsualPrice(game, package) * 0.8f, UsualPrice(game, package)));
    }

    /// <summary>Of the same things one by one.</summary>
    private static float UsualPrice(TestGame game, Package package)
    {
        var (items, settings) = (game.Get<ResourceItemManager>(), game.Get<ConfigurationManager>());
        // Adds up amount times price of one for all goods in the package, so ten things at 2.5
        // gems count 25.
        return game.Get<IPaymentHandler>().PackageToExchange(package)!.Sum(thing => thing.Value * PriceOfOne(thing));

        // Goods with a pack of their own in the shop are measured by that pack, all others by
        // their gem value.
        float PriceOfOne(ExchangeData thing) => thing switch
        {
            { Type: ExchangeType.Score, SubType: ScoreType.Energy } => InShop("EnergyShopPopup.Pack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.EncounterPotion } => InShop("EncounterShopPopup.Pack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.DynamiteSmall } => InShop("EnergyShopPopup.DynamitePack1"),
            { Type: ExchangeType.PowerUp, SubType: PowerUpType.DynamiteMedium } => InShop("EnergyShopPopup.DynamitePack2"),
            _ => items.GetGemValue(thing.Type, thing.SubType),
        };

        // The cast keeps the fraction: 30 gems for 20 pieces are 1.5 each, where whole numbers
        // would give 1.
        float InShop(string pack) =>
            settings.GetIntConfiguration(pack + ".Price", 0) / (float)settings.GetIntConfiguration(pack + ".Value", 1);
    }

    /// <summary>
    /// With the static layout one reward stands alone, 2:2 and 2:3 form a pair, and one more makes
    /// GemsAndMore. Six rewards, or two without 2:2, fall back to a row, and the dynamic layout
    /// makes a row even of the pair.
    /// </summary>
    [Theory]
    [InlineData(OfferItemsLayoutType.Static, "2:3", OfferArrangement.Single)]
    [InlineData(OfferItemsLayoutType.Static, "2:2 2:3", OfferArrangement.GemsAndEnergy)]
    [InlineData(OfferItemsLayoutType.Static, "2:2 2:3 3:60", OfferArrangement.GemsAndMore)]
    [InlineData(OfferItemsLayoutType.Static, "2:2 2:3 3:60 3:61 3:62 3:63", OfferArrangement.Row)]
    [InlineData(OfferItemsLayoutType.Static, "2:3 3:60", OfferArrangement.Row)]
    [InlineData(OfferItemsLayoutType.Dynamic, "2:2 2:3", OfferArrangement.Row)]
    public void Rewards_find_their_places(OfferItemsLayoutType layoutType, string rewards, OfferArrangement expected) =>
        Assert.Equal(expected, RewardItemsUILayout.Choose(layoutType, [.. rewards.Split(' ').Select(Parse)], isSpecial: false));

    /// <summary>What stands large on the card isn't counted a second time below.</summary>
    [Theory]
    [InlineData("2:2 2:3 3:60 2:1 3:61", "2:3 3:60 2:1 3:61")]
    [InlineData("2:2 3:60 2:1 4:1", "3:60 4:1 2:1")]
    [InlineData("3:60 3:61", "3:61")]
    [InlineData("2:3 4:1", "4:1")]
    public void A_bundle_in_the_bank_shows_each_thing_once(string contents, string extras) =>
        Assert.Equal(extras, string.Join(' ', BundleContents.ChooseExtras([.. contents.Split(' ').Select(Parse)])
            .Select(extra => $"{extra.Type}:{extra.SubType}")));

    /// <summary>
    /// A sum is shortened only where one decimal holds it exactly: 500 becomes 0.5K and 2500
    /// becomes 2.5K, but 1280 is written out, as 1.3K would promise too much.
    /// </summary>
    [Fact]
    public void A_bundle_in_the_bank_names_the_very_sum_of_coins_that_it_holds()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        Assert.Equal(["x40", "0.5K", "x1280", "2.5K", "5K"], new[] { 40, 500, 1280, 2500, 5000 }.Select(coins =>
            BundleContents.Describe(new(ExchangeType.Score, ScoreType.Coin, coins), game.Get<LocalizationManager>())));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Reads "2:3" as type 2 and subtype 3 with an amount of 1. Text without a colon or with
    /// anything but whole numbers throws.
    /// </summary>
    private static ExchangeData Parse(string text)
    {
        var parts = text.Split(':');
        return new(int.Parse(parts[0], CultureInfo.InvariantCulture), int.Parse(parts[1], CultureInfo.InvariantCulture), 1);
    }

    /// <summary>
    /// Looks at one active basket, leaves it unbought, then comes back and buys it. Only the second
    /// visit may change the gems, by exactly the price.
    /// </summary>
    private static void LeaveAndBuy(TestGame game, string basket)
    {
        var offers = game.Get<SpecialOfferManager>();
        var offer = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == basket);
        var contents = game.Get<IPaymentHandler>().PackageToExchange(offer.Package)!;
        var before = contents.ConvertAll(thing => game.Count(thing.Type, thing.SubType));
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        // The first round closes the window again with Escape. The second breaks off after the
        // check on the gems and so leaves the window open for the tap on the buy button.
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
        // Three held and five bought must give eight. The sum works only while a package names no
        // thing twice, and the check on the gems above only while it contains none.
        Assert.Equal(contents.Select((thing, i) => before[i] + thing.Value),
            contents.Select(thing => game.Count(thing.Type, thing.SubType)));
        Assert.False(offers.IsOfferActive(basket));
    }
}
