/*
 * Asks the player whether to pay for one package and reports the answer through a callback.
 * ToyStore shows the window with a ToyStorePopupData that carries both; OnStart fills the parts
 * from it and wires the buttons. A button leaves its answer in _answer and hides the popup, and
 * OnClose hands that answer on. No pebbles are taken here: ToyStore takes them once it has heard a
 * null answer.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <param name="package">What is sold.</param>
/// <param name="onAnswer">Told once; none means that the player pays.</param>
public sealed class ToyStorePopupData(Package package, Action<PurchaseFailureReason?> onAnswer) : PopupData(nameof(ToyStorePopup))
{
    public Package Package => package;
    public Action<PurchaseFailureReason?> OnAnswer => onAnswer;
}

/// <summary>Where a store would ask for money, this window says that none flows.</summary>
public sealed class ToyStorePopup : GamePopup<ToyStorePopupData>
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly PebblePocket _pocket = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// Starts as a cancellation, so a window that closes without any button pressed counts as a
    /// refusal and not as a payment, which null would mean.
    /// </summary>
    private PurchaseFailureReason? _answer = PurchaseFailureReason.UserCancelled;

    public RectTransform PackageIconContainer { get; set; } = null!; // all of these are set by the template
    public AmountParts Amount { get; set; } = null!;
    public Label PriceText { get; set; } = null!;
    public LocalizedLabelUI InfoText { get; set; } = null!;
    public VelButton BuyButton { get; set; } = null!;
    public VelButton CancelButton { get; set; } = null!;

    /// <summary>For those who work on the game.</summary>
    public VelButton DeclineButton { get; set; } = null!;

    /// <summary>
    /// The template's key ends in the same nameof that ToyStorePopupData passes to its base, so the
    /// two names stay equal if the class is renamed.
    /// </summary>
    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(ToyStorePopup), b =>
    {
        var popup = b.Popup<ToyStorePopup>(760, 0, "toystore.title", RibbonColor.Teal);
        popup.PackageIconContainer = b.Group(popup.Body, "Package").Sized(300, 180);
        popup.Amount = b.PackageAmount(popup.Body);
        popup.PriceText = b.Label(popup.Body, TextStyle.Number.Sized(64).OneLine, "", 400, 80);
        popup.InfoText = b.Text(popup.Body, TextStyle.Body, "");
        popup.DeclineButton = b.Button(popup.Footer, ButtonColor.Red, "toystore.decline", 210).Named("DeclineButton");
        popup.CancelButton = b.Button(popup.Footer, ButtonColor.Grey, "toystore.cancel", 210).Named("CancelButton");
        popup.BuyButton = b.Button(popup.Footer, ButtonColor.Green, "toystore.buy", 210).Named("BuyButton");
        return popup;
    });

    public override void OnClose()
    {
        base.OnClose();
        if (!IsDestroying) Data.OnAnswer(_answer); // the game ends: a store would say nothing either
    }

    protected override void OnStart()
    {
        PackagePictures.Fill(PackageIconContainer, Data.Package);
        Amount.ShowMainOf(_paymentHandler.PackageToExchange(Data.Package), _inventoryInfoProvider, _localizationManager);
        PriceText.Text = Data.Package.GetLocalizedPriceString(_localizationManager);
        // Placeholder names and values alternate: "count" gets the pebbles held now, "more" those
        // of a day. The count is read once, when the window starts.
        InfoText.SetLocalizationTextKey(
            "toystore.info", "count", PebblePocket.Digits(_pocket.Count), "more", PebblePocket.Digits(PebblePocket.PebblesADay));
        // Null only says that the player agrees. ToyStore.End can still turn it into a failure,
        // through PurchaseFailure or when the pocket cannot pay.
        BuyButton.Clicked.Add(() => Answer(null));
        CancelButton.Clicked.Add(() => Answer(PurchaseFailureReason.UserCancelled));
        // Ordinary players don't see this button; every other user type can use it to try out a
        // declined payment.
        DeclineButton.Object.SetActive(_userManager.GetUserType() != UserType.Player);
        DeclineButton.Clicked.Add(() => Answer(PurchaseFailureReason.PaymentDeclined));
    }

    private void Answer(PurchaseFailureReason? answer)
    {
        // Must be set before Hide, because OnClose reads it when the popup goes.
        _answer = answer;
        PopupManager.Hide(this);
    }
}
