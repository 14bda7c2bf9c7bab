/*
 * Puts the shop into states where it can't sell or can't deliver: contents the game doesn't know,
 * a shut catalogue or store, a connection in doubt, orders that are lost or unreadable. Tests
 * compare the purse before and after, and check that no loading panel or window stays in the way.
 * Some launch the game through StartAtBank, others set their own interceptor to hold back the
 * backend's answers. Purchases begin with a click through BuyFirstPack, or come straight from the
 * store through StoreSales.ProcessPurchase, as they do when it delivers late or twice.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Chain;
using BrindleCove.Game.Shop.Offers.Chain.Popup;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Catalogue;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>The shop says no, or the game does. Nobody pays for nothing, and nobody is left before a window that can't be closed.</summary>
public sealed class RefusedPurchaseTests
{
    /// <summary>What a newer version of the game would know.</summary>
    private static readonly PackageItem Unknown = new("99", "1", 1, 2, PackageItemOperationType.Add);

    [Fact]
    public void Gems_come_back_for_what_cannot_be_given()
    {
        using var game = OfferGame.Start();
        // Costs 20 gems and contains one item that can be given, followed by one that can't. The
        // good one stands first, so a shop that hands out as it goes would be caught with half the
        // offer given.
        var offer = new Offer(new Package
        {
            Id = 1,
            AppReferenceId = "unknown",
            Category = SpecialOfferChoice.SpecialOffers,
            Items = [new("2", "1", 50, 1, PackageItemOperationType.Add), Unknown],
            IsInGame = true,
            InGamePrice = new("2", "2", 20),
            Attributes = new() { Title = "Unknown", PopupName = OfferTemplates.Basket },
        });
        game.Get<SpecialOfferManager>().ActivateSpecialOffer(offer);
        game.Get<PopupManager>().Show(new MultipleOfferPopupData([offer]));
        game.Seconds(1);
        var before = Purse(game);
        game.TapIn(nameof(MultipleOfferPopup), "BuyButton");
        game.RunUntil(() => game.IsShown(nameof(PaymentFailPopup)));
        game.Seconds(1);
        // The whole purse is as before: the price is back and the known item wasn't given either.
        Assert.Equal((before, false), (Purse(game), LoadingPanel.IsLoadingActive));
        game.Press(Key.Enter);
        game.Seconds(1);
        // One press of Enter has to leave nothing open, the offer's own window included.
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void A_refused_step_of_the_gangway_can_be_tried_again()
    {
        using var game = OfferGame.Start();
        var (gangway, packages) = (game.Get<ChainOfferManager>(), game.Get<PackageCatalogue>());
        gangway.SetOffer(1, duration: 400, interval: 1000);
        gangway.UpdateLastStageIndex(2); // the first that costs gems
        // Gives the step gangway_2 contents that the game doesn't know. The other packages go back
        // into the catalogue unchanged.
        packages.UpdatePackages([.. packages.Packages.Select(package => package.AppReferenceId == "gangway_2"
            ? package with { Items = [Unknown] } : package)]);
        // Tells the game that the catalogue has changed, as when packages arrive from the backend.
        // Then the gangway's window comes up.
        game.Get<SignalBus>().Fire<OnlinePackagesReceivedSignal>();
        game.RunUntil(() => game.IsShown(nameof(ChainOfferPopup)));
        game.Seconds(1);
        var (popup, before) = (game.Get<PopupManager>().GetActivePopup<ChainOfferPopup>()!, Purse(game));
        // The second round shows that the first refusal left the button usable. The purse and the
        // last completed step, 2, stay the same after both.
        for (var click = 0; click < 2; click++)
        {
            popup.Primary.ClaimButton.OnSubmit();
            game.RunUntil(() => game.IsShown(nameof(PaymentFailPopup)));
            game.Seconds(1);
            game.Press(Key.Enter);
            game.Seconds(1);
            Assert.Equal((before, 2), (Purse(game), gangway.GetLastCompletedStageIndex()));
        }
    }

    /// <summary>They click the price while the shop still waits for the backend.</summary>
    [Fact]
    public void A_shop_that_isnt_open_yet_says_so_and_sells_later()
    {
        // The interceptor reads this variable at each request, so a change further down reaches
        // the game while it runs.
        var isShut = true;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isShut && request.Url.Contains("/packages", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null));
        game.Seconds(2);
        Assert.Equal(IAPAvailability.InitializingStore, game.Get<IPaymentManager>().GetIAPAvailability());
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        BuyFirstPack(game);
        game.Seconds(1);
        // The click is answered with a message instead of a loading panel that waits for a shop
        // which may not come.
        Assert.True(game.IsShown("ErrorPopup"));
        Assert.False(LoadingPanel.IsLoadingActive);
        game.Press(Key.Escape);
        game.Seconds(1);
        isShut = false;
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available, 60);
        // Escape has closed the message but not the bank, so the same pack can be clicked again,
        // and this time the shop's window opens.
        BuyFirstPack(game);
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
    }

    /// <summary>They have just come back to the window, and nobody knows yet whether the network is still there.</summary>
    [Theory]
    [InlineData(true, nameof(ToyStorePopup))]
    [InlineData(false, "NoConnectionPopup")]
    public void Who_buys_while_the_connection_is_looked_for_waits_for_the_answer(bool isOnline, string answer)
    {
        using var game = StartAtBank();
        game.IsOnline = isOnline;
        // Starts a check whose answer is still out. The next line makes sure that the click really
        // falls into that gap.
        game.Get<ConnectionManager>().CheckNetworkStatus(forceInternetCheck: true);
        Assert.Equal(IAPAvailability.CheckingConnection, game.Get<IPaymentManager>().GetIAPAvailability());
        BuyFirstPack(game);
        // The click is neither refused nor served yet: the panel stays up until the check is
        // answered, and goes away with either answer.
        Assert.True(LoadingPanel.IsLoadingActive);
        game.RunUntil(() => game.IsShown(answer), 40);
        Assert.False(LoadingPanel.IsLoadingActive);
        game.Seconds(1);
        game.Press(Key.Escape);
        game.Seconds(1);
        // The first Escape closes the answer and leaves the bank on top, the second closes the
        // bank. A panel left behind would show here.
        Assert.Equal((true, false), (game.Get<PopupManager>().Uppermost is BankPopup, LoadingPanel.IsLoadingActive));
        game.Press(Key.Escape);
        game.Seconds(1);
        Assert.False(game.Get<PopupManager>().IsAnyPopupOpen());
    }

    [Fact]
    public void A_store_that_stays_shut_sells_nothing_and_keeps_nobody()
    {
        // The failure is reported once the shop was available, but before the bank opens.
        // StoreSales is taken from the scene's context because game has no value yet while
        // StartAtBank is running.
        using var game = StartAtBank(() => Contexts.Of(SceneNames.Main).Resolve<StoreSales>()
            .OnInitializeFailed(StoreInitializationFailureReason.PurchasingUnavailable, "shut"));
        BuyFirstPack(game);
        game.Seconds(1);
        Assert.True(game.IsShown("ErrorPopup"));
        // One Escape for the message and one for the bank, and nothing may be left after them.
        for (var i = 0; i < 2; i++)
        {
            game.Press(Key.Escape);
            game.Seconds(1);
        }
        Assert.Equal((false, false), (game.Get<PopupManager>().IsAnyPopupOpen(), LoadingPanel.IsLoadingActive));
    }

    /// <summary>The save that knew its order was lost, or left on another computer.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_paid_for_comes_once_though_nobody_knows_its_order(bool isRefusedAtFirst)
    {
        var (isRefusing, settled) = (isRefusedAtFirst, 0);
        using var game = TestGame.Start(options =>
        {
            options.Island = "Base";
            options.Interceptor = request =>
            {
                if (!request.Url.Contains("/orders", StringComparison.Ordinal)) return null;
                // Lost requests return before the count below, so settled holds only reports that
                // were let through to the backend.
                if (isRefusing) return OrderlyHttp.Unreachable;
                if (request.Method == "PUT" && JsonNode.Parse(request.Body!)!["status"]!.GetValue<string>() == "Settled") settled++;
                return null;
            };
        });
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Seconds(2);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        // Made by hand with a number that no order in the record belongs to, as if the save had
        // been lost.
        var purchase = new StorePurchase("2001", "brindlecove.gems_50");
        if (isRefusedAtFirst)
        {
            game.Get<StoreSales>().ProcessPurchase(purchase);
            game.Seconds(30);
            // While the backend can't be reached, nothing is given and no failure is shown. The
            // purchase waits until the store names it again.
            Assert.Equal((gems, false), (game.Count(ExchangeType.Score, ScoreType.Gem), game.IsShown(nameof(PaymentFailPopup))));
            isRefusing = false;
        }

        for (var i = 0; i < 2; i++) game.Get<StoreSales>().ProcessPurchase(purchase); // the store may say it twice
        game.Seconds(20);
        Assert.Equal(gems + 50, game.Count(ExchangeType.Score, ScoreType.Gem));
        // The gems must come exactly once, but the backend may be told twice that the purchase is
        // settled.
        Assert.InRange(settled, 1, 2);
        game.Kill();
        game.Seconds(5);
        Assert.Equal(gems + 50, game.Count(ExchangeType.Score, ScoreType.Gem));
    }

    /// <summary>The store knows what was bought, and today's shop what that is.</summary>
    [Theory]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("""{"Id":1,"RawAttributes":"{"}""")]
    public void An_order_that_nobody_can_read_any_more_keeps_no_purchase_back(string package)
    {
        using var game = StartAtBank();
        var record = game.Get<DataManager>().GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)!;
        // Written straight into the record under the product that the store is about to deliver.
        // Its package text is cut short, or is a list instead of an object, or has attributes that
        // can't be parsed.
        record.PaymentWaitingOrders["7000"] =
            new() { OrderId = 7000, PackageRefId = "brindlecove.gems_50", OrderStatus = 1, Package = package };
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        game.Get<StoreSales>().ProcessPurchase(new("2002", "brindlecove.gems_50"));
        game.Seconds(3);
        // The contents come from today's catalogue, so the unreadable order neither stops the
        // delivery nor changes the amount.
        Assert.Equal(gems + 50, game.Count(ExchangeType.Score, ScoreType.Gem));
    }

    /// <summary>Only a newer version of the game knows what is in it. Meanwhile they buy a pack that has the same name in the store.</summary>
    [Fact]
    public void What_was_paid_for_and_cannot_be_given_yet_waits_with_its_order()
    {
        var isShut = false; // a game that starts with errors fails the test
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isShut && request.Url.Contains("/packages", StringComparison.Ordinal) ? OrderlyHttp.Unreachable : null));
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Seconds(2);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        var gems = game.Count(ExchangeType.Score, ScoreType.Gem);
        BuyFirstPack(game);
        game.RunUntil(() => game.IsShown(nameof(ToyStorePopup)));
        var order = Orders(game).Values.Single();
        var promised = order.Package!;
        // Changes the type of the item in the saved order to 99, which this game doesn't know. The
        // right text is kept in promised, to be put back later.
        order.Package = promised.Replace("\"Type\":\"2\"", "\"Type\":\"99\"", StringComparison.Ordinal);
        Pay(nameof(PaymentFailPopup));
        // The first purchase is paid but not delivered. The second, of the same product, must go
        // by its own order and give its 50 gems, without taking over or closing the first.
        BuyFirstPack(game);
        Pay(nameof(PaymentSuccessPopup));
        Assert.Equal(gems + 50, game.Count(ExchangeType.Score, ScoreType.Gem));

        isShut = true;
        game.Kill();
        isShut = false;
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available, 60);
        game.Seconds(20);
        // The order in hand comes from the run before the kill, so just its number is used to find
        // the entry in the new record. With the right text back, the game can read what is in it.
        Orders(game)[$"{order.OrderId}"].Package = promised;
        // Single also checks that one purchase is still pending: the undelivered one, since the
        // other was finished. Delivering it brings the gain to 100 and leaves no order open.
        game.Get<StoreSales>().ProcessPurchase(game.Get<IStore>().GetPending().Single());
        game.Seconds(20);
        Assert.Equal((gems + 100, 0), (game.Count(ExchangeType.Score, ScoreType.Gem), Orders(game).Count));

        // Pays in the shop's window and closes whatever answer is expected. It leaves the bank
        // open, so that the next pack can be clicked.
        void Pay(string answer)
        {
            game.Seconds(1);
            game.TapIn(nameof(ToyStorePopup), "BuyButton");
            game.RunUntil(() => game.IsShown(answer));
            game.Seconds(1);
            game.Press(Key.Enter);
            game.Seconds(1);
        }
    }

    private static Dictionary<string, WispPaymentWaitingOrderData> Orders(TestGame game) =>
        game.Get<DataManager>().GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)!.PaymentWaitingOrders;

    /// <summary>
    /// Waits until the shop sells before it opens the bank, so a click isn't turned away for being
    /// early. The optional step runs between the two, to change the shop before the bank shows it.
    /// </summary>
    private static TestGame StartAtBank(Action? before = null)
    {
        var game = TestGame.Start(options => options.Island = "Base");
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Seconds(2);
        before?.Invoke();
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        return game;
    }

    /// <summary>
    /// Lets no time pass, so a test can look at the state right after the click. The caller runs
    /// the game on when it needs an answer, and must have the bank open.
    /// </summary>
    private static void BuyFirstPack(TestGame game) =>
        game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()[0].OnBuyButtonClick();

    /// <summary>
    /// Gives both amounts as one value, so a single comparison notices a change in either.
    /// </summary>
    private static (int Gems, int Coins) Purse(TestGame game) =>
        (game.Count(ExchangeType.Score, ScoreType.Gem), game.Count(ExchangeType.Score, ScoreType.Coin));
}
