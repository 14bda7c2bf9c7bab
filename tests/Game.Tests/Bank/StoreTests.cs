/*
 * Checks when the shop counts as open, what the bank window shows in each case, and how purchases
 * are announced and remembered. A test starts its own headless game, steers it through settings,
 * an HTTP interceptor or a direct call, and lets game time pass. It then reads the availability
 * from IPaymentManager or the cards of the open BankPopup. No state is shared between tests, but
 * the order within one matters: options must be set before the start, and the game needs time
 * between a change and the check.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Game.Start.Preloading;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Bank;

public class StoreTests
{
    [Fact]
    public void Whoever_shows_a_purchase_cannot_break_it_off()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var log = RecordingLogger.Add(isMain: false);
        // The subscriber throws while the purchase is being announced. BuyPackage has to return
        // normally all the same, since an exception that escaped it would end the test before the
        // log is read.
        game.Get<SignalBus>().Subscribe<PaymentSuccessSignal>(() => throw new InvalidOperationException("The window is broken"));
        game.Get<IPaymentManager>().BuyPackage(game.Get<PackageCatalogue>().Packages.First(package => package.IsFree));
        Assert.Single(log.Dev("PaymentSuccessEvent got exception."));
    }

    [Theory]
    [InlineData(0, "In App Purchases is not currently available. Message: shut", IAPAvailability.StoreFailPurchasingUnavailable)]
    [InlineData(1, "No products available for purchase. Message: shut", IAPAvailability.StoreFailNoProductsAvailable)]
    [InlineData(2, "Application not defined in the store. Message: shut", IAPAvailability.StoreFailAppNotKnown)]
    [InlineData(7, null, IAPAvailability.StoreFailUnknown)]
    public void A_store_that_stays_shut_says_why(int reason, string? logged, IAPAvailability availability)
    {
        // The reason comes in as a number and is cast, so the rows need not name enum members. Row
        // 7 expects no log entry and the unknown state.
        using var game = TestGame.Start(options => options.Island = "Base");
        var log = RecordingLogger.Add(isMain: false);
        game.Get<StoreSales>().OnInitializeFailed((StoreInitializationFailureReason)reason, "shut");
        // SingleOrDefault gives null for an empty log, which matches the null of row 7. It throws
        // if there is more than one record, so a second message for the same failure would also be
        // noticed.
        Assert.Equal(logged, log.Records.SingleOrDefault()?.Text);
        Assert.Equal(availability, game.Get<IPaymentManager>().GetIAPAvailability());
    }

    [Fact]
    public void Whoever_runs_the_backend_can_shut_the_shop()
    {
        // The switch reaches the game as a JSON setting and has to be in place before the start.
        // The result is the same state that failure reason 0 leads to in the test above.
        using var game = TestGame.Start(options =>
            (options.Island, options.Settings["PaymentSettings"]) = ("Base", """{"PaymentEnabledAndroid":false}"""));
        game.Seconds(2);
        Assert.Equal(IAPAvailability.StoreFailPurchasingUnavailable, game.Get<IPaymentManager>().GetIAPAvailability());
    }

    /// <summary>The baskets cost gems, which the player has at hand.</summary>
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void Only_what_costs_money_hides_its_price_while_the_store_sells_nothing(bool isOnline, bool isStoreOpen, bool isSold)
    {
        // The level and WantsGemOffers are set so that the bank holds baskets for gems beside
        // packs for money. The check on IsInGame further down depends on both kinds being there.
        using var game = TestGame.Start(options =>
        {
            (options.Island, options.Level, options.WantsGemOffers) = ("Base", 20, true);
            if (!isStoreOpen) options.Settings["PaymentSettings"] = """{"PaymentEnabledAndroid":false}""";
        });
        game.Seconds(3);
        // The connection goes only after three seconds of play, so the game has started online.
        // The thirty seconds after it give the game time to notice.
        game.IsOnline = isOnline;
        game.Seconds(30);
        game.Get<PopupManager>().HideActivePopups();
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        var cards = game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems();
        // Distinct and Order reduce the cards to false and true only if both kinds are present.
        // Without this, the next check could pass although one kind was missing.
        Assert.Equal([false, true], cards.Select(card => card.Package.IsInGame).Distinct().Order());
        // With isSold false, a card with IsInGame must still have its offline image hidden, while
        // a card for money must show it. With isSold true, both kinds must hide it.
        Assert.All(cards, card => Assert.Equal(card.Package.IsInGame || isSold, !card.OfflineImage.Object.ActiveSelf));
    }

    /// <summary>The player comes back to the game and looks for gems at once.</summary>
    [Fact]
    public void Packs_have_prices_as_soon_as_the_connection_is_found_again()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // The store has to be open once before the break, so that the later CheckingConnection
        // comes from the return and not from the first start.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        // Slow answers keep the check of the connection under way when the bank opens two frames
        // after the return.
        game.Loop.Http.FramesUnderWay = 30;
        game.Minimize(60);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Frames(2);
        // Proves that the bank was opened while the answer was still pending. Otherwise the last
        // check would say nothing about cards that are updated in an open window.
        Assert.Equal(IAPAvailability.CheckingConnection, game.Get<IPaymentManager>().GetIAPAvailability());
        game.Seconds(3);
        Assert.All(game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems(),
            card => Assert.False(card.OfflineImage.Object.ActiveSelf));
    }

    /// <summary>They would pay what the store says, and get what the card says.</summary>
    [Fact]
    public void A_bank_that_opened_early_learns_what_is_sold_today()
    {
        // The interceptor reads this variable at each request, so changing it later changes the
        // answers of the running game.
        var isShut = true;
        // The catalogue of today gives 70 gems for 2.99 under the reference gems_50. Both numbers
        // are looked for on the card at the end.
        var sold = JsonNode.Parse("""
            [{"id":101,"type":"standard","category":"Gem","referenceId":"gems_50","testGroups":["A","B","C","D"],
            "items":[{"asset":{"type":"2","code":"2"},"creditType":"add","amount":70}],
            "vendors":{"google":{"vendorItemId":"brindlecove.gems_50","prices":[{"amount":2.99,"currency":{"code":"USD","type":"fiat"}}]}}}]
            """)!;
        using var game = TestGame.Start(options => (options.Island, options.Level, options.Interceptor) = ("Base", 12, request =>
            !request.Url.Contains("/packages", StringComparison.Ordinal) ? null
            : isShut ? OrderlyHttp.Unreachable : GatewayAnswer.With(sold)));
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        // The bank stays open from here to the end, so its card has to take over the new catalogue
        // in place.
        isShut = false;
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available, 60);
        game.Seconds(1);
        var card = game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()[0];
        // The 70 is the amount from the catalogue above, and the button is expected to read 3
        // where the catalogue lists 2.99.
        Assert.Equal(("70", "3"), (card.ContentAmountText.Text, card.BuyButton.Face().Label.Text));
    }

    /// <summary>The connection lasts meanwhile, so that no new one brings the game to ask again.</summary>
    [Fact]
    public void The_store_opens_also_when_the_backend_couldnt_tell_for_minutes_what_is_sold()
    {
        var isBroken = true;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBroken && request.Url.Contains("/packages", StringComparison.Ordinal) ? GatewayAnswer.Broken : null));
        game.Seconds(120);
        // After two minutes of broken answers the state must still be InitializingStore and not
        // one of the failures, so the game has not given up.
        Assert.Equal(IAPAvailability.InitializingStore, game.Get<IPaymentManager>().GetIAPAvailability());
        isBroken = false;
        // Nothing but the answer has changed, so the game must ask again by itself within the 120
        // seconds.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available, 120);
    }

    /// <summary>The store may say it once more, and it would be given twice.</summary>
    [Fact]
    public void The_last_purchase_is_known_however_many_there_were_before()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var records = game.Get<PaymentRecords>();
        // Each delivery is looked up right after it was noted, so a limit on the records may drop
        // old ones but not the newest. Older purchases are not asked for again.
        for (var purchase = 1; purchase <= 150; purchase++)
        {
            records.NoteDelivery($"{purchase}");
            Assert.True(records.IsDelivered($"{purchase}"));
        }
    }

    /// <summary>Such as which save counts. The store may deliver meanwhile what was paid for before the game ended.</summary>
    [Fact]
    public void What_comes_during_a_question_of_the_start_is_told_on_the_island()
    {
        // With Enters false the game waits in the preloader until Enter is called below, which
        // leaves room for a question before the island.
        using var game = TestGame.Start(options => (options.Island, options.Enters) = ("Base", false));
        game.RunUntil(() => Scenes.All<PreloaderSceneLoader>().Any());
        var question = game.Get<PopupManager>().Show(new ConfirmationPopupData("Which save?", "", [], "This one", () => { }));
        game.Seconds(0.5f);
        // The signal is fired directly, without a store. The success window must stay away while
        // the question is open, yet the signal must not be lost: it is shown after Enter.
        game.Get<SignalBus>().Fire(new PaymentSuccessSignal(new Package(), IsSupport: false, TotalPayment: 1));
        Assert.False(game.IsShown(nameof(PaymentSuccessPopup)));
        game.Get<PopupManager>().Hide(question);
        game.Enter();
        game.RunUntil(() => game.IsShown(nameof(PaymentSuccessPopup)), maxSeconds: 30);
    }
}
