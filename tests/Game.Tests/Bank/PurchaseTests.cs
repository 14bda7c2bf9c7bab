/*
 * Follows purchases in the bank from the click to the end of the order, through refusals, lost
 * answers, kills and power cuts. Start launches the game with Watch between it and the backend and
 * keeps the gem count in _before, against which gains are measured. The flags tell Watch what to
 * spoil: those for the catalogue are set before Start if the first request matters, those for
 * orders just before the step that should go wrong. Watch also notes in _orderStates how the
 * backend heard that an order ended. Record shows which orders the game still believes to be open.
 */
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Services.PaymentService;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Offers.Special;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>Goods and gems exactly once, no order open for ever, no screen left under a loading panel.</summary>
public sealed class PurchaseTests : IDisposable
{
    /// <summary>
    /// The gems in the pack gems_50, which the tests expect as first in the bank.
    /// </summary>
    private const int Pack = 50;

    /// <summary>
    /// The statuses that reached the backend by PUT, in their order. A report that Watch refuses or
    /// loses is not in it, so a test can tell what was sent from what was heard.
    /// </summary>
    private readonly List<string> _orderStates = [];
    private TestGame _game = null!; // set by Start, which each test calls
    /// <summary>
    /// The gems just after the start. It stays the same through a Kill, so a gain is counted across
    /// restarts.
    /// </summary>
    private int _before;
    /// <summary>
    /// Makes Watch answer requests about orders with a 404, new orders as well as reports.
    /// </summary>
    private bool _isRefusing;
    /// <summary>
    /// Makes Watch lose the PUT reports alone: an order can still be opened, but its end isn't
    /// heard.
    /// </summary>
    private bool _isDeaf;
    /// <summary>
    /// Makes the list of packages unreachable. It goes before _soldToday in Watch, so a test may
    /// set both and open the catalogue later.
    /// </summary>
    private bool _isCatalogueShut;
    /// <summary>
    /// Sent in place of the backend's list of packages. With null the request goes on as usual.
    /// </summary>
    private JsonNode? _soldToday;

    private void Start()
    {
        // Staff can let a payment fail
        _game = TestGame.Start(options => (options.Island, options.IsStaff, options.Interceptor) = ("Base", true, Watch));
        _game.Seconds(2);
        _before = Gems;
    }

    private int Gems => _game.Count(ExchangeType.Score, ScoreType.Gem);
    /// <summary>
    /// Looked up at each use, so that after a Kill no test goes on reading a record from the run
    /// before.
    /// </summary>
    private WispPaymentData Record => _game.Get<DataManager>().GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT)!;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("BuyButton", Pack, nameof(PaymentSuccessPopup), OrderStatus.Settled, "Payment Settled")]
    [InlineData("CancelButton", 0, nameof(BankPopup), OrderStatus.Cancelled, // whoever has said no knows it
        "Payment cancelled by user. Store Message: ")]
    [InlineData("DeclineButton", 0, nameof(PaymentFailPopup), OrderStatus.Failed,
        "Payment failed from store. reason: PaymentDeclined, Store message: ")]
    public void The_player_gets_what_they_pay_for(string answer, int gain, string result, OrderStatus status, string logged)
    {
        Start();
        // The recorder is added after the start, so Assert.Single below counts what the purchase
        // itself logs.
        var log = RecordingLogger.Add(isMain: false);
        TapPrice();
        _game.TapIn(nameof(ToyStorePopup), answer);
        _game.RunUntil(() => _game.IsShown(result));
        _game.Seconds(1);

        Assert.Equal(result, _game.Get<PopupManager>().CurrentPopup!.GetType().Name);
        Assert.Equal(gain, Gems - _before);
        Assert.Equal([status.ToString()], _orderStates);
        var extra = Assert.Single(log.Dev(logged)).Extra!;
        // An order has a number in all three cases, but a transaction exists only where something
        // was paid.
        Assert.Equal((true, gain > 0), (extra["orderId"] is > 0, extra.ContainsKey("transactionId")));
        AssertBankIsFree();
        _game.Seconds(20); // the letter comes that says that the order is over
        Assert.Empty(Record.PaymentWaitingOrders);
        // A declined payment may be logged as an error, so an error with the expected text is let
        // through. Any other one fails the test.
        Assert.DoesNotContain(_game.Errors, error => !error.Contains(logged, StringComparison.Ordinal));
    }

    /// <summary>Who has paid sees the large packs first, but not before they come again.</summary>
    [Fact]
    public void The_packs_change_places_only_while_nobody_looks()
    {
        Start();
        TapPrice();
        // The order is taken while the bank lies open under the shop's window. It must be the same
        // right after the payment, when the bank is still in view.
        var order = Places();
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
        _game.Seconds(1);
        Assert.Equal(order, Places());

        _game.Press(Key.Enter);
        _game.Seconds(1);
        _game.Press(Key.Escape);
        _game.Seconds(1);
        OpenBank();
        Assert.NotEqual(order, Places());

        _game.Press(Key.Escape);
        // Seen from 30 days earlier the payment lies in the future. It must then not count, and
        // the packs return to their first order.
        _game.Loop.Clock.Start = _game.Loop.Clock.Start.AddDays(-30); // the clock was wrong when they paid
        _game.Seconds(1);
        OpenBank();
        Assert.Equal(order, Places());

        // Gives the ids in the order in which the bank shows them. The lists are compared item by
        // item, so one swap is enough to tell them apart.
        List<int> Places() =>
            [.. _game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems().Select(item => item.Package.Id)];
    }

    [Fact]
    public void A_backend_that_refuses_costs_the_player_nothing()
    {
        Start();
        // Set after the start, so that the first thing refused is the order for this purchase. The
        // shop's window is never answered here, and no order may stay in the record.
        _isRefusing = true;
        TapPrice();
        _game.RunUntil(() => _game.IsShown(nameof(PaymentFailPopup)));
        // The message may be broken into lines to fit its window, so line ends count as spaces
        // here.
        Assert.Contains("You haven't lost anything", Scenes.First<PaymentFailPopup>()!.Message.GetText().ReplaceLineEndings(" "),
            StringComparison.Ordinal);
        AssertBankIsFree();
        Assert.Equal((0, 0), (Gems - _before, Record.PaymentWaitingOrders.Count));
    }

    [Fact]
    public void Without_a_connection_nothing_begins()
    {
        Start();
        _game.IsOnline = false;
        // Gives the game time to notice that the connection is gone, so that the click meets a
        // known state and not a check in progress.
        _game.Seconds(30);
        TapPrice();
        Assert.True(_game.IsShown("NoConnectionPopup"));
        AssertBankIsFree();
        Assert.Empty(Record.PaymentWaitingOrders);
    }

    [Fact]
    public void Packs_show_their_price_again_once_the_connection_is_back()
    {
        Start();
        _game.IsOnline = false;
        _game.Seconds(30);
        _game.Press(Key.Escape);
        _game.Seconds(1);
        OpenBank();
        var packs = _game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems();
        Assert.Contains(packs, pack => pack.OfflineImage.Object.ActiveSelf);
        _game.IsOnline = true;
        // These are the packs of the bank that is already open. They have to change where they
        // stand, without the bank being opened again.
        _game.RunUntil(() => packs.All(pack => !pack.OfflineImage.Object.ActiveSelf), maxSeconds: 60);
    }

    /// <param name="isKnown">False: the backend has lost its store, and can't be told how an order has ended.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_purchase_that_is_killed_while_the_player_decides_leaves_no_order(bool isKnown)
    {
        Start();
        TapPrice();
        // The order is in the record before the player has decided. That is what lets the next
        // start find it and end it.
        Assert.Single(Record.PaymentWaitingOrders);
        _game.Seconds(2);
        // Set before the kill, so that the next start already meets a backend that doesn't know
        // the order. The game must then drop it and not ask for ever.
        _isRefusing = !isKnown;
        _game.Kill();
        _game.Seconds(5);
        Assert.Equal((0, 0), (Gems - _before, Record.PaymentWaitingOrders.Count));
        // Watch answers a refused request before it notes the status, so the list stays empty in
        // that case. Otherwise the order is reported as cancelled exactly once.
        Assert.Equal(isKnown ? [nameof(OrderStatus.Cancelled)] : [], _orderStates);
    }

    [Fact]
    public void Nobody_begins_a_second_purchase_before_the_first_has_ended()
    {
        Start();
        _game.RunUntil(() => _game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        var refused = 0;
        _game.Get<SignalBus>().Subscribe<PaymentFailSignal>(() => refused++);
        var package = _game.Get<IPaymentManager>().GetPackage("gems_50")!;
        // Both calls come without a frame between them. The first keeps its order, and the second
        // must fail with a signal and open none.
        for (var click = 0; click < 2; click++) _game.Get<IPaymentManager>().BuyPackage(package);
        _game.Seconds(2);
        Assert.Equal((1, 1), (refused, Record.PaymentWaitingOrders.Count));
    }

    [Theory]
    [InlineData("BuyButton", Pack, OrderStatus.Settled)]
    [InlineData("DeclineButton", 0, OrderStatus.Cancelled)]
    public void What_the_backend_did_not_hear_is_told_at_the_next_start(string answer, int gain, OrderStatus status)
    {
        Start();
        TapPrice();
        // The order already exists, so what gets lost from here on is the report of how it ended.
        _isDeaf = true;
        _game.TapIn(nameof(ToyStorePopup), answer);
        _game.Seconds(3);
        // An order whose end the backend hasn't confirmed stays in the record, even though the
        // player has had their answer.
        Assert.Single(Record.PaymentWaitingOrders);
        _game.Kill();
        _isDeaf = false;
        _game.CloseFor(5);
        _game.Seconds(20);
        Assert.Equal((gain, 0), (Gems - _before, Record.PaymentWaitingOrders.Count));
        // One report arrives, after the restart. A declined payment is then told as Cancelled, and
        // not as Failed as when the backend hears it at once.
        Assert.Equal([status.ToString()], _orderStates);
    }

    /// <summary>The bank was opened before the backend had told what is sold today.</summary>
    [Fact]
    public void A_bank_that_opened_early_sells_as_often_as_any_other()
    {
        // Has to be set before Start, since the game asks for the packages as it starts.
        _isCatalogueShut = true;
        Start();
        OpenBank();
        _isCatalogueShut = false;
        _game.RunUntil(() => _game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available, 60);
        for (var purchase = 1; purchase <= 2; purchase++)
        {
            // The same bank stays open through both purchases, so packs that were shown too early
            // have to become saleable where they are. The gain is 50 after the first and 100 after
            // the second.
            TapFirstPack();
            _game.TapIn(nameof(ToyStorePopup), "BuyButton");
            _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
            Assert.Equal(Pack * purchase, Gems - _before);
            _game.Press(Key.Enter);
            _game.Seconds(1);
        }
    }

    /// <summary>The money is gone, and nothing of it stands in the save yet. The next day the shop may sell other things.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_paid_for_comes_after_a_power_cut(bool isStillSold)
    {
        Start();
        TapPrice();
        _game.Seconds(2);
        // Saving stops before the payment, so the gems that come are in memory alone and are gone
        // with the kill.
        _game.StopSaving();
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => Gems != _before, maxSeconds: 5);
        _game.Seconds(2);
        // As long as the gems aren't saved, the store must still hold the purchase as pending.
        // Otherwise nothing would bring it back after the cut.
        Assert.Single(_game.Get<IStore>().GetPending());
        // The new catalogue holds only pearls. What the purchase contained must then come from the
        // saved order, since today's shop can't tell.
        if (!isStillSold) _soldToday = OtherPackages;
        _game.Kill();
        _game.Seconds(5);
        Assert.Equal(Pack, Gems - _before);
        Assert.Empty(_game.Get<IStore>().GetPending());

        // The second kill shows that the delivered gems were saved this time: there are still 50,
        // neither 0 nor 100, and the order is closed.
        _game.Kill();
        _game.Seconds(20);
        Assert.Equal((Pack, 0), (Gems - _before, Record.PaymentWaitingOrders.Count));
    }

    /// <summary>Their first click is for the island, and nothing else says that it has come.</summary>
    [Fact]
    public void Whoever_begins_to_play_reads_what_the_store_has_brought_meanwhile()
    {
        Start();
        TapPrice();
        _game.StopSaving();
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => Gems != _before);
        _game.Kill();
        _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
        _game.Press(Key.Enter);
        _game.Seconds(1);
        // The first key press after the start must not close the thanks, or the player would never
        // have read them. The second press does.
        Assert.True(_game.IsShown(nameof(PaymentSuccessPopup)));
        _game.Press(Key.Enter);
        _game.Seconds(1);
        Assert.False(_game.IsShown(nameof(PaymentSuccessPopup)));
    }

    /// <summary>The store delivers it at the next start, before anybody has looked at the offers.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(1)]
    public void An_offer_that_comes_after_a_power_cut_has_been_bought(int? limit)
    {
        _soldToday = OtherPackages;
        _soldToday[0]!["id"] = 101; // the backend takes orders only for what it knows
        _soldToday[0]!["category"] = SpecialOfferChoice.SpecialOffers;
        (_soldToday[0]!["attributes"], _soldToday[0]!["maxOrdersUser"]) = (new JsonObject { ["ActivateCycleTime"] = 86400 }, limit);
        Start();
        _game.RunUntil(() => _game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        // The offer must be active before it is bought, or the last check would say nothing. It
        // isn't shown, because the purchase goes straight to the payment manager.
        _game.Get<SpecialOfferManager>().IgnoreRequirementsAndActivateOffer("pearls", show: false);
        _game.Get<IPaymentManager>().BuyPackage(_game.Get<IPaymentManager>().GetPackage("pearls")!);
        _game.RunUntil(() => _game.IsShown(nameof(ToyStorePopup)));
        _game.Seconds(1);
        _game.StopSaving();
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => Gems != _before);
        _game.Kill();
        _game.Seconds(5);
        // Asked for again after the kill, so the answer is that of the new run. The purchase must
        // give its 7 gems, count once in the history and end the offer, with a limit or without.
        var offers = _game.Get<SpecialOfferManager>();
        var bought = offers.GetSpecialOffersModel().HistoryOf("pearls").BuyCount;
        Assert.Equal((7, 1, false), (Gems - _before, bought, offers.IsOfferActive("pearls")));
    }

    [Fact]
    public void Nobody_pays_for_an_order_that_cannot_be_saved()
    {
        Start();
        // Saving stops before the order is made. The shop's window must then not open, since a
        // payment without a saved order could not be matched after a crash.
        _game.StopSaving();
        TapPrice();
        _game.RunUntil(() => _game.IsShown(nameof(PaymentFailPopup)));
        Assert.False(_game.IsShown(nameof(ToyStorePopup)));
        Assert.Equal([nameof(OrderStatus.Failed)], _orderStates);
        AssertBankIsFree();
    }

    [Fact]
    public void A_purchase_that_the_store_delivers_twice_counts_once()
    {
        Start();
        TapPrice();
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.Frames(1);
        // One frame after the click the store may still hold the purchase or may have finished
        // with it. If it has, an equal one is built below from the last delivered number in the
        // record.
        var purchase = _game.Get<IStore>().GetPending().FirstOrDefault();
        _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
        purchase ??= new StorePurchase(Record.DeliveredPurchases[^1], "brindlecove.gems_50");
        // The repeats come at two moments: right after the thanks, and 20 seconds later, when the
        // order may no longer be in the record. Neither may add gems.
        _game.Get<StoreSales>().ProcessPurchase(purchase);
        _game.Seconds(20);
        _game.Get<StoreSales>().ProcessPurchase(purchase);
        _game.Seconds(2);
        Assert.Equal(Pack, Gems - _before);
    }

    /// <summary>The store may remember more than the shop.</summary>
    [Fact]
    public void What_nobody_knows_any_more_leaves_the_purchase_on_the_counter_alone()
    {
        Start();
        TapPrice();
        // This purchase belongs to no order and no known pack, and arrives while another waits for
        // its answer. It must not end that one or show a failure in its place.
        _game.Get<StoreSales>().ProcessPurchase(new("1999", "brindlecove.forgotten"));
        _game.Seconds(1);
        Assert.False(_game.IsShown(nameof(PaymentFailPopup)));
        _game.TapIn(nameof(ToyStorePopup), "BuyButton");
        _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)));
        Assert.Equal(Pack, Gems - _before);
        AssertBankIsFree();
    }

    [Fact]
    public void Who_gets_two_purchases_at_once_is_thanked_for_both()
    {
        Start();
        OpenBank();
        var package = _game.Get<IPaymentManager>().GetPackage("gems_50")!;
        // The signals are fired directly, without a payment, so that two thanks are due in the
        // same moment.
        for (var i = 0; i < 2; i++) _game.Get<SignalBus>().Fire(new PaymentSuccessSignal(package, false, 4));
        for (var i = 0; i < 2; i++)
        {
            _game.RunUntil(() => _game.IsShown(nameof(PaymentSuccessPopup)), 5);
            _game.Seconds(1);
            // Hides the first thanks together with the bank. The second must still come in the
            // next round, so hiding may not empty the queue.
            _game.Get<PopupManager>().HideActivePopups();
            _game.RunUntil(() => !_game.IsShown(nameof(BankPopup)), 5);
        }
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_package_that_cannot_be_read_keeps_no_other_from_being_sold()
    {
        var packages = OtherPackages.AsArray();
        foreach (var flaw in (string[])["items", "price"])
        {
            var broken = OtherPackages[0]!.DeepClone();
            broken["referenceId"] = flaw;
            // One package has an empty entry among its items, the other a price of 1e30, which is
            // more than a decimal can hold (about 7.9e28). Both are well-formed JSON and go wrong
            // only when they are turned into a package.
            if (flaw == "items") broken["items"] = new JsonArray((JsonNode?)null);
            else broken["vendors"]!["google"]!["prices"]![0]!["amount"] = 1e30;
            // The broken packages stand before pearls, so reading has to go on past both of them
            // to reach it.
            packages.Insert(0, broken);
        }
        (_soldToday, _isCatalogueShut) = (packages, true); // a game that starts with errors fails the test
        Start();
        _isCatalogueShut = false;
        _game.RunUntil(() => _game.Get<IPaymentManager>().GetPackage("pearls") != null, 60);
        Assert.Null(_game.Get<IPaymentManager>().GetPackage("items"));
        Assert.Null(_game.Get<IPaymentManager>().RefreshPackage(new())); // nobody has given it a name
    }

    private void TapPrice()
    {
        OpenBank();
        TapFirstPack();
    }

    private void OpenBank()
    {
        _game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        _game.Seconds(1);
    }

    /// <summary>
    /// Calls the click handler of the first pack and lets a second pass. The bank has to be open
    /// already.
    /// </summary>
    private void TapFirstPack()
    {
        _game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()[0].OnBuyButtonClick();
        _game.Seconds(1);
    }

    /// <summary>
    /// The bank has to be open for this. No loading panel may cover it, and each pack must be ready
    /// for another click, which it isn't if a purchase ended without being tidied up.
    /// </summary>
    private void AssertBankIsFree()
    {
        Assert.False(LoadingPanel.IsLoadingActive);
        Assert.All(_game.Get<PopupManager>()
            .GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems(), item => Assert.True(item.BuyButton.Interactable));
    }

    /// <summary>
    /// Sees each request of the game first. A returned answer takes the backend's place, and null
    /// lets the request go on. The order of the checks matters: a status is noted last, so only if
    /// the report is neither refused nor lost.
    /// </summary>
    private HttpAnswer? Watch(HttpRequest request)
    {
        if (_isCatalogueShut && request.Url.Contains("/packages", StringComparison.Ordinal)) return OrderlyHttp.Unreachable;
        if (_soldToday != null && request.Url.Contains("/packages", StringComparison.Ordinal)) return GatewayAnswer.With(_soldToday);
        if (!request.Url.Contains("/orders", StringComparison.Ordinal)) return null;
        // A finished answer with a 404 says no, unlike Unreachable, where no answer comes at all.
        if (_isRefusing)
            return new(HttpEnd.Finished, 404, "Not Found", "{}"u8.ToArray(),
                new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
        if (request.Method == "PUT" && _isDeaf) return OrderlyHttp.Unreachable;
        if (request.Method == "PUT") _orderStates.Add(JsonNode.Parse(request.Body!)!["status"]!.GetValue<string>());
        return null;
    }

    /// <summary>
    /// Parsed anew at each use, so a test can change its copy without touching another's. It holds
    /// one package, pearls, with 7 gems for 2.99.
    /// </summary>
    private static JsonNode OtherPackages => JsonNode.Parse("""
        [{"id":999,"type":"standard","category":"Gem","referenceId":"pearls","testGroups":["A","B","C","D"],"items":[{"asset":{"type":"2","code":"2"},"creditType":"add","amount":7}],
        "vendors":{"google":{"vendorItemId":"brindlecove.pearls","prices":[{"amount":2.99,"currency":{"code":"USD","type":"fiat"}}]}}}]
        """)!;
}
