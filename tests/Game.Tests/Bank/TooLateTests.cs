/*
 * Checks what happens to a purchase when the offer ends between the tap on the price and the
 * answer. Start brings up a game with gem offers, and Ask opens one kind of offer and taps its
 * price. The tests then end an offer by skipping the clock or finishing its timer, let the game
 * notice, and only then agree or pay. Purchases for gems must fall through once their own offer is
 * over, while those paid in a store must still be delivered, once.
 */
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>An offer ends while the player is asked whether they pay.</summary>
public sealed class TooLateTests
{
    /// <summary>
    /// Counted in seconds, like the clock that the tests skip.
    /// </summary>
    private const int Day = 86400;
    /// <summary>
    /// Ask gives the gangway and the basket this lifetime, and the tests skip the same span. Since
    /// Ask itself lets time pass, the end is then surely behind.
    /// </summary>
    private const int SecondsOfOffer = 20;

    /// <summary>
    /// Lunch and LunchInBank are the same basket, bought from its own window or from a card in the
    /// bank. Pass is handled by the default branch of Ask.
    /// </summary>
    public enum Kind { Gangway, Lunch, LunchInBank, Pass }

    [Theory]
    [InlineData(Kind.Gangway)]
    [InlineData(Kind.Lunch)]
    [InlineData(Kind.LunchInBank)]
    [InlineData(Kind.Pass)]
    public void Who_agrees_after_the_end_keeps_their_gems_and_plays_on(Kind kind)
    {
        using var game = Start();
        // A fixed sum, large enough to pay, so that the unchanged 500 at the end shows that
        // nothing was taken.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        Ask(game, kind);
        Assert.True(game.IsShown("GemSpendConfirmationPopup"));
        // The question is already open here. The pass isn't given a short life by Ask, so 28 days
        // are skipped for it instead of 20 seconds.
        game.Loop.Clock.Skip(kind == Kind.Pass ? 28 * Day : SecondsOfOffer);
        // The game gets time to notice the end before the player agrees, which makes the answer
        // late.
        game.Seconds(1.5f);
        game.AgreeToSpendGems();
        game.Seconds(2);
        Assert.False(game.IsShown("GemSpendConfirmationPopup"));
        // A loading panel left behind would block the player, so it must be gone although the
        // purchase did not happen.
        Assert.False(LoadingPanel.IsLoadingActive);
        Assert.Equal(500, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.False(game.Get<GoldPassManager>().IsGoldPassActivated);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_is_asked_about_a_basket_in_the_bank_still_gets_it_when_another_offer_has_ended()
    {
        using var game = Start();
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Gem, 500);
        Ask(game, Kind.LunchInBank);
        var offers = game.Get<SpecialOfferManager>();
        // Needs a second offer to be active, since First throws if there is none. The basket
        // itself must go on.
        var other = offers.GetActiveHudSpecialOffers().First(offer => offer.RefId != "basket_island");
        // The timer is finished by hand under the key of the other offer. The clock stays where it
        // is, so the basket doesn't end with it.
        offers.TimerFinished(new("SpecialOfferManager", "LifeTime*" + other.RefId), 1);
        game.Seconds(1);
        game.AgreeToSpendGems();
        game.Seconds(1);
        // The price is read from the package instead of written down here, so the check holds for
        // any price up to 500.
        var price = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == "basket_island").Package.InGamePrice!.Amount;
        Assert.Equal(500 - price, game.Count(ExchangeType.Score, ScoreType.Gem));
        Assert.False(offers.IsOfferActive("basket_island"));
        Assert.Empty(game.Errors);
    }

    /// <summary>No store can be called back: what was paid for there counts, whenever it comes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_lies_behind_a_step_that_was_paid_for_in_a_store_after_the_end_comes_all_the_same(bool isKilled)
    {
        // The chain is served as the package catalogue, so this must be in the options before the
        // start. Other requests get null.
        using var game = Start(options => options.Interceptor = request => request.Url.Contains("/packages", StringComparison.Ordinal)
            ? new(HttpEnd.Finished, 200, "OK", Encoding.UTF8.GetBytes(Steps.ToJsonString()),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" })
            : null);
        // The first step is paid for in the store, so the store has to be open before its price is
        // tapped.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        var (gems, potions) = (game.Count(ExchangeType.Score, ScoreType.Gem), Potions());
        // With steps 0 the chain stands at its first step, the one for money. The default of 2
        // would begin further on.
        Ask(game, Kind.Gangway, steps: 0);
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        game.Loop.Clock.Skip(SecondsOfOffer);
        // The chain's window closes at the end of the offer while the store's window is still
        // waiting for the answer.
        game.RunUntil(() => !game.IsShown(nameof(ChainOfferPopup)));
        game.Seconds(1);
        // Saving stops before the purchase, so the next run can't rely on a save that already
        // contains it. The goods have to come through the store again.
        if (isKilled) game.StopSaving();
        game.TapIn(nameof(ToyStorePopup), "BuyButton");
        game.Seconds(2);
        Assert.False(LoadingPanel.IsLoadingActive);
        if (isKilled) game.Kill();
        game.AnswerGreetings();
        // The paid step brings 7 gems, and the present behind it 5 potions, although the chain has
        // ended. The last step costs 4 gems and must not be taken, or only 3 more gems would be
        // left.
        Assert.Equal((gems + 7, potions + 5), (game.Count(ExchangeType.Score, ScoreType.Gem), Potions()));
        // Another restart must not deliver anything a second time.
        game.CloseFor(60);
        game.AnswerGreetings();
        Assert.Equal((gems + 7, potions + 5), (game.Count(ExchangeType.Score, ScoreType.Gem), Potions()));
        Assert.Empty(game.Errors);

        int Potions() => game.Count(ExchangeType.PowerUp, PowerUpType.EncounterPotion);
    }

    /// <summary>
    /// Parsed anew at each access. Order 0 is sold by the store for 0.99, order 1 has no price at
    /// all, and order 20 costs 4 in the game.
    /// </summary>
    private static JsonNode Steps => JsonNode.Parse("""
        [{"id":101,"type":"standard","category":"chainoffer","name":"paid","referenceId":"paid","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"2","code":"2"},"creditType":"add","amount":7}],
        "attributes":{"ChainOfferPackageOrderMap":[{"order":0,"eventId":1}]},"vendors":{"google":{"vendorItemId":"brindlecove.gems_50","prices":[{"amount":0.99,"currency":{"code":"USD","type":"fiat"}}]}}},
        {"id":902,"type":"standard","category":"chainoffer","name":"present","referenceId":"present","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"4","code":"2"},"creditType":"add","amount":5}],
        "attributes":{"ChainOfferPackageOrderMap":[{"order":1,"eventId":1}]},"vendors":{"self":{"prices":[]}}},
        {"id":903,"type":"standard","category":"chainoffer","name":"last","referenceId":"last","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"2","code":"3"},"creditType":"add","amount":5}],
        "attributes":{"ChainOfferPackageOrderMap":[{"order":20,"eventId":1}]},"vendors":{"self":{"prices":[{"amount":4,"currency":{"type":"2","code":"2"}}]}}}]
        """)!;

    /// <summary>Taps the price.</summary>
    /// <param name="steps">How many presents lie before it on the gangway.</param>
    private static void Ask(TestGame game, Kind kind, int steps = 2)
    {
        switch (kind)
        {
            case Kind.Gangway:
                // The interval of 100 days is far longer than the time that passes in the gangway
                // tests.
                game.Get<ChainOfferManager>().SetOffer(1, SecondsOfOffer, interval: 100 * Day);
                game.Get<ChainOfferManager>().UpdateLastStageIndex(steps);
                game.Seconds(1);
                // The game may have opened the window by itself in the second before, so it is
                // shown only if it isn't there yet.
                if (!game.IsShown(nameof(ChainOfferPopup))) game.Get<PopupManager>().Show<ChainOfferPopup>();
                game.Seconds(1);
                game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!.Primary.ClaimButton.OnSubmit();
                break;
            case Kind.Lunch or Kind.LunchInBank:
                var offers = game.Get<SpecialOfferManager>();
                var lunch = offers.AllSpecialOffersPackages().Single(offer => offer.RefId == "basket_island");
                // The package is replaced by a copy that began long ago and ends 20 seconds from
                // now on the server's clock. This has to come before ActivateSpecialOffer, so that
                // the offer is activated with the new end.
                lunch.Package =
                    lunch.Package with
                    {
                        StartTime = 1,
                        EndTime = Timestamp.GetServerTimeInSeconds()
                    + SecondsOfOffer,
                        Attributes = lunch.Package.Attributes
                    };
                offers.ActivateSpecialOffer(lunch);
                if (kind == Kind.LunchInBank)
                {
                    game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
                    game.Seconds(1);
                    // The bank holds several cards, so the basket is picked by its reference.
                    // Single throws if it is missing or there twice.
                    game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()
                        .Single(card => card.Package.AppReferenceId == lunch.RefId).OnBuyButtonClick();
                    break;
                }
                // For Lunch, the window is given just this one offer, so its BuyButton belongs to
                // the basket.
                game.Get<PopupManager>().Show(new MultipleOfferPopupData([lunch]));
                game.Seconds(1);
                game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
                break;
            default:
                game.Get<GoldPassManager>().ShowOffer(0);
                game.Seconds(1);
                game.Tap("BuyButton");
                break;
        }
        // Gives the question or the store's window time to open before the caller looks for it.
        game.Seconds(1);
    }

    /// <summary>
    /// The caller's settings are applied last, so they can add an interceptor or override the
    /// island and level set here. The three seconds afterwards let the game settle before offers
    /// are opened.
    /// </summary>
    private static TestGame Start(Action<TestGameOptions>? configure = null)
    {
        var game = TestGame.Start(options =>
        {
            options.WantsGemOffers = true;
            (options.Island, options.Level) = ("Base", 20);
            configure?.Invoke(options);
        });
        game.Seconds(3);
        return game;
    }
}
