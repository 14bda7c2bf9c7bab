/*
 * Fills a card with one package and keeps its buy button in step with the store and the
 * connection. BankGemCoinArea creates the card and calls Init at once; that turns the package into
 * its contents, shows the first as the headline, lets BundleContents choose what stands beside it
 * and listens for connection changes. A click goes to Checkout with callbacks that lead back to
 * the BankPopup. A refresh of the gem shelves destroys the cards and makes new ones, so no state
 * here outlasts it.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>A package on its card, with its price.</summary>
public sealed class BankPackageItem : Component
{
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly Checkout _checkout = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private BankPopup _bankPopup = null!; // set by Init, as the package
    private List<ExchangeData> _extras = [];
    /// <summary>
    /// Once true it stays true. A connection lost later is caught in CheckDisconnected, which reads
    /// the current status itself.
    /// </summary>
    private bool _isIAPAvailable;

    public VelButton BuyButton { get; set; } = null!; // all of these are set by the template

    /// <summary>Stands in the place of the price while nothing can be bought.</summary>
    public Image OfflineImage { get; set; } = null!;
    public RectTransform IconContainer { get; set; } = null!;
    public Image ContentIcon { get; set; } = null!;
    public Label ContentAmountText { get; set; } = null!;
    public BankBadge Badge { get; set; } = null!;

    /// <summary>Bundles have a name and show what else is in them.</summary>
    public Label? TitleText { get; set; }
    public IReadOnlyList<AmountParts> Extras { get; set; } = [];

    public Package Package { get; private set; } = null!;

    public void Init(Package package, BankPopup bankPopup, bool isIAPAvailable)
    {
        (Package, _bankPopup, _isIAPAvailable) = (package, bankPopup, isIAPAvailable);
        // A package without contents leaves a hidden card with no listener and no click handler,
        // though the area still keeps it in its list.
        if (_paymentHandler.PackageToExchange(package) is not { Count: > 0 } contents)
        {
            Object.SetActive(false);
            return;
        }

        package.NoteMissingInfo(_connectionManager, nameof(BankPackageItem), nameof(Init));
        _inventoryInfoProvider.SetIcon(ContentIcon, contents[0]);
        ContentAmountText.Text = _localizationManager.GetLocalizedNumber(contents[0].Value);
        PackagePictures.Fill(IconContainer, package);
        Badge.Show(package.Attributes);
        if (TitleText != null) TitleText.Text = package.GetTitle(_localizationManager);
        if (Extras.Count > 0) _extras = BundleContents.ChooseExtras(contents);
        ShowExtras();
        ShowPrice();
        Listen<InternetStatusChangedSignal>(() =>
        {
            _isIAPAvailable |= _bankPopup.GemCoinArea.IsIAPAvailable(); // nobody knew while the connection was looked for
            ShowPrice();
        });
        BuyButton.Clicked.Add(OnBuyButtonClick);
    }

    /// <summary>It has what the player looks for, and shows where.</summary>
    /// <param name="hinted">Which good that is.</param>
    public void HighlightItem(int hinted)
    {
        Beat(Transform, 1.05f, 0.3f, times: 3);
        // A good that is the headline or was cut from the extras isn't found, and only the card
        // beats. The index counts for both lists, so the template needs a slot for each extra that
        // can be chosen.
        if (_extras.FindIndex(extra => extra.Type is ExchangeType.ResourceItem or ExchangeType.DecorationItem
            && extra.SubType == hinted) is >= 0 and var place)
            Beat(Extras[place].Root.Transform, 1.1f, 1, times: 5);

        static void Beat(Transform transform, float scale, float seconds, int times)
        {
            // A beat still running is finished first, or the new one would start from a half-grown
            // size and return to it. Each beat is a pass out and a pass back, so three beats take
            // six passes.
            Tween.Kill(transform, complete: true);
            transform.ScaleTo(scale, seconds).Eased(Ease.InOutSine).Repeat(2 * times, LoopKind.Yoyo);
        }
    }

    /// <summary>
    /// BankPopup lifts the block when a payment signal arrives. The last callback goes by the
    /// reference id, so it still holds when a refresh has put another card in this one's place.
    /// </summary>
    public void OnBuyButtonClick() => _checkout.Buy(
        Package, _bankPopup.BlockButtons, TellWhatLacks, () => !_bankPopup.IsClosing && _bankPopup.GemCoinArea.Sells(Package));

    private void TellWhatLacks(ExchangeData price)
    {
        _tooltip.AnimateShow("ui.bank.popup.tooltip." + (price.SubType == ScoreType.Coin ? "notenoughcoin" : "notenoughgem"));
        // If the gem tab is already chosen, this rebuilds the cards, this one included. Nothing
        // that needs the card should follow.
        _bankPopup.SetTab(ScoreType.Gem);
    }

    private void ShowPrice()
    {
        // The order matters: CheckDisconnected can turn the face grey but never gives it another
        // colour, so it isn't enough to call it alone when the connection returns.
        _checkout.ShowPrice(BuyButton, Package);
        CheckDisconnected();
    }

    private void CheckDisconnected()
    {
        // IsInGame is enough by itself, even offline. Other packages need both the store and a
        // connection.
        var canBeBought = Package.IsInGame || (_isIAPAvailable && _connectionManager.InternetStatus != InternetReachability.NoInternet);
        var face = BuyButton.Face();
        if (!canBeBought) face.Color = ButtonColor.Grey;
        face.Content.Object.SetActive(canBeBought);
        OfflineImage.Object.SetActive(!canBeBought);
    }

    private void ShowExtras()
    {
        for (var i = 0; i < Extras.Count; i++)
        {
            Extras[i].Root.Object.SetActive(i < _extras.Count);
            if (i >= _extras.Count) continue;
            _inventoryInfoProvider.SetIcon(Extras[i].Icon, _extras[i]);
            Extras[i].Text.Text = BundleContents.Describe(_extras[i], _localizationManager);
        }
    }
}

/// <summary>What a bundle shows beside its first thing, which stands above all others.</summary>
public static class BundleContents
{
    public const int MostShown = 4;
    /// <summary>
    /// Follows coin sums that divide by 100, because the format has one decimal: 2500 becomes 2.5
    /// with this text, while 1250 stays x1250.
    /// </summary>
    private const string Thousands = "exchange.amount.thousand.shortening";

    /// <summary>Energy first, a power-up second, coins third. The last two are left out where too little stands before them.</summary>
    public static List<ExchangeData> ChooseExtras(IReadOnlyList<ExchangeData> contents)
    {
        var energy = contents.FirstOrDefault(exchange => exchange is { Type: ExchangeType.Score, SubType: ScoreType.Energy });
        var coins = contents.FirstOrDefault(exchange => exchange is { Type: ExchangeType.Score, SubType: ScoreType.Coin });
        // An encounter potion isn't given the second place, but it stays among the rest in the
        // order of the package.
        var powerUp =
            contents.FirstOrDefault(exchange => exchange.Type == ExchangeType.PowerUp && exchange.SubType != PowerUpType.EncounterPotion);
        var shown = contents.Where(exchange =>
            exchange is not { Type: ExchangeType.Score, SubType: ScoreType.Gem } && exchange != energy && exchange != coins
                && exchange != powerUp).ToList();
        // Inserting beyond the end of a list would throw, hence the counts. From gems, energy,
        // dynamite, coins, A and B, the list A, B grows to energy, dynamite, coins, A, B, and the
        // cut below drops B. From gems, energy and coins alone, only energy is left, as coins need
        // two entries before them.
        if (energy != null) shown.Insert(0, energy);
        if (powerUp != null && shown.Count > 0) shown.Insert(1, powerUp);
        if (coins != null && shown.Count > 1) shown.Insert(2, coins);
        // The headline leaves only now, so it still counts as an entry before the others, yet
        // takes none of the places shown.
        return [.. shown.Where(exchange => exchange != contents[0]).Take(MostShown)];
    }

    /// <summary>Coins by the thousand where that is the exact sum, everything else by the piece.</summary>
    public static string Describe(ExchangeData exchange, LocalizationManager texts) =>
        exchange is { Type: ExchangeType.Score, SubType: ScoreType.Coin } && exchange.Value % 100 == 0
        ? texts.GetLocalizedNumber(exchange.Value / 1000f, "0.#") + texts.GetLocalizedString(Thousands)
        : string.Create(CultureInfo.InvariantCulture, $"x{exchange.Value}");
}
