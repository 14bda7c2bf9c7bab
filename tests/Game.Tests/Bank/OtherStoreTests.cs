/*
 * Puts a store that the test steers by hand in the place of the game's IStore and buys through the
 * bank window. Start runs the game with Tool, for which OtherStoreInstaller binds Store, and
 * returns both. A click on the buy button ends in Store.Buy, which only notes the product, and
 * nothing more comes from the store until the test calls Answer. Answer tells the listener of
 * success or failure, and the test checks the window, the gems and the purchases still pending.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Loading;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;
using BrindleCove.Game.Shop.Payments.Store;

namespace BrindleCove.Game.Tests.Bank;

/// <summary>A store that takes money, and knows no pebbles.</summary>
public sealed class OtherStoreTests
{
    /// <summary>
    /// Start and the attribute on OtherStoreInstaller must both use this text. If they differ, the
    /// game gets another IStore and the cast in Start fails.
    /// </summary>
    public const string Tool = "a store that takes money";

    /// <summary>
    /// A null answer means that the purchase succeeded. Two rounds then bring 50 and 100 gems in
    /// all, while either failure leaves the gain at 0 both times.
    /// </summary>
    [Theory]
    [InlineData(null, 50, nameof(PaymentSuccessPopup))]
    [InlineData(PurchaseFailureReason.UserCancelled, 0, nameof(PaymentCanceledPopup))]
    [InlineData(PurchaseFailureReason.ProductUnavailable, 0, nameof(PaymentFailPopup))]
    public void Whatever_the_store_answers_the_player_knows_it_and_can_buy_again(PurchaseFailureReason? answer, int gain, string window)
    {
        var (game, store) = Start();
        using (game)
        {
            var (gems, pack) = (game.Count(ExchangeType.Score, ScoreType.Gem), OpenBank(game));
            // The label is the store's own LocalizedPriceString, and the icon beside it is off.
            Assert.Equal(("$ 3", false), (pack.BuyButton.Face().Label.Text, pack.BuyButton.Face().Icon!.Object.ActiveSelf));
            Assert.Empty(Scenes.All<PebblePurse>());
            for (var purchase = 1; purchase <= 2; purchase++)
            {
                pack.OnBuyButtonClick();
                game.Seconds(1);
                Assert.True(LoadingPanel.IsLoadingActive); // the store lies over the game
                store.Answer(answer);
                game.RunUntil(() => game.IsShown(window));
                game.Seconds(1);
                // Nothing may be pending in any of the cases: after a success the game must have
                // called Confirm, and a failure never adds a purchase.
                Assert.Equal((gems + (purchase * gain), false, 0),
                    (game.Count(ExchangeType.Score, ScoreType.Gem), LoadingPanel.IsLoadingActive, store.GetPending().Count));
                game.Press(Key.Enter);
                game.Seconds(2);
                Assert.False(game.IsShown(window));
                pack = OpenBank(game);
            }
        }
    }

    [Fact]
    public void What_the_store_no_longer_has_is_sold_to_nobody()
    {
        var (game, store) = Start();
        using (game)
        {
            var pack = OpenBank(game);
            // Changed only once the bank is open, so the pack is still on show when Find begins to
            // say that it can't be bought. Answer isn't called here, so the game must find out by
            // itself and free the button again.
            store.HasGoods = false;
            pack.OnBuyButtonClick();
            game.RunUntil(() => game.IsShown(nameof(PaymentFailPopup)));
            Assert.Equal((false, true), (LoadingPanel.IsLoadingActive, pack.BuyButton.Interactable));
        }
    }

    /// <summary>
    /// Opens the bank only if it isn't shown yet, so it serves for the first purchase and for those
    /// after it. It throws if no pack has the id gems_50.
    /// </summary>
    private static BankPackageItem OpenBank(TestGame game)
    {
        if (!game.IsShown(nameof(BankPopup))) game.Get<IBankPopupOpener>().Open(BankPopupShowSource.GemHud, ScoreType.Gem);
        game.Seconds(1);
        return game.Get<PopupManager>().GetActivePopup<BankPopup>()!.GemCoinArea.GetBankItems()
            .First(item => item.Package.AppReferenceId == "gems_50");
    }

    private static (TestGame Game, Store Store) Start()
    {
        var game = TestGame.Start(options =>
            (options.Island, options.Parts) = ("Base", new GameParts(typeof(OtherStoreTests).Assembly) { Tool = Tool }));
        // The store reports that it is ready a moment after its Start, so the test must wait
        // before it can buy.
        game.RunUntil(() => game.Get<IPaymentManager>().GetIAPAvailability() == IAPAvailability.Available);
        game.Seconds(2);
        return (game, (Store)game.Get<IStore>());
    }

    public sealed class Store : IStore
    {
        /// <summary>
        /// Purchases that are paid for but not yet confirmed. Answer adds them and Confirm takes
        /// them out.
        /// </summary>
        private readonly List<StorePurchase> _pending = [];
        private IStoreListener _listener = null!; // set by Start
        /// <summary>
        /// The product of the last Buy. It isn't cleared, so Answer must follow the Buy it is meant
        /// for.
        /// </summary>
        private string _wanted = "";

        public bool HasGoods { get; set; } = true;

        public void Start(IReadOnlyList<Package> packages, IStoreListener listener)
        {
            _listener = listener;
            // The listener is called after a delay, so the caller of Start has returned before it
            // hears that the store is ready.
            Tween.Delay(0.1f, listener.OnInitialized);
        }

        /// <summary>
        /// Gives the same answer for any product, and reads HasGoods at each call, so a change
        /// counts from the next look.
        /// </summary>
        public VendorInfo? Find(string productId) =>
            new() { AvailableToPurchase = HasGoods, IsoCurrencyCode = "USD", LocalizedPrice = 3, LocalizedPriceString = "$ 3" };

        public void Buy(string productId) => _wanted = productId;
        public IReadOnlyList<StorePurchase> GetPending() => _pending;
        public void Confirm(StorePurchase purchase) => _pending.Remove(purchase);

        public void Answer(PurchaseFailureReason? answer)
        {
            if (answer is { } reason)
            {
                _listener.OnPurchaseFailed(_wanted, reason, "");
                return;
            }
            // The purchase must be in the list before the listener hears of it, because the game
            // may call Confirm from within ProcessPurchase. Each gets a new id, so two purchases
            // of one product stay apart.
            _pending.Add(new(Guid.NewGuid().ToString("N"), _wanted));
            _listener.ProcessPurchase(_pending[^1]);
        }
    }
}

[OnlyInTool(OtherStoreTests.Tool)]
public sealed class OtherStoreInstaller : FeatureInstaller
{
    public override void InstallBindings() => Container.BindInstead<IStore, OtherStoreTests.Store>().AsObject().Single();
}
