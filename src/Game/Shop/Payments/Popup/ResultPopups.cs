using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Shop.Payments.Popup;

public sealed class PaymentSuccessPopupData(Package package, bool isSupport) : PopupData(nameof(PaymentSuccessPopup))
{
    public Package Package => package;
    public bool IsSupport => isSupport;
}

/// <summary>The player has closed the thanks for a purchase.</summary>
public sealed record PaymentSuccessPopupClosedSignal(Package Package);

/// <summary>Thanks for a purchase, and shows it. Everything in it has been given already.</summary>
public sealed class PaymentSuccessPopup : GamePopup<PaymentSuccessPopupData>
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public VelButton OkButton { get; set; } = null!; // all of these are set by the template
    public RectTransform PackageIconContainer { get; set; } = null!;

    /// <summary>For a package with one thing in it.</summary>
    public AmountParts Amount { get; set; } = null!;
    public RectTransform ContentsRoot { get; set; } = null!;
    public IReadOnlyList<AmountParts> Contents { get; set; } = [];
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void PlayPopupOpenSound()
    {
        SoundManager.PlaySoundIfExists(TweenSounds.PurchaseSound);
    }

    public override void OnClose()
    {
        base.OnClose();
        _signalBus.Fire(new PaymentSuccessPopupClosedSignal(Data.Package));
    }

    protected override void OnStart()
    {
        OkButton.Clicked.Add(() => PopupManager.Hide(this));
        PackagePictures.Fill(PackageIconContainer, Data.Package, 1.5f);
        ShowContents(_paymentHandler.PackageToExchange(Data.Package) ?? []);
        Confetti.Play();
    }

    private void ShowContents(IReadOnlyList<ExchangeData> contents)
    {
        Amount.ShowMainOf(contents, _inventoryInfoProvider, _localizationManager, "+");
        Amount.Root.Object.SetActive(contents.Count == 1);
        ContentsRoot.Object.SetActive(contents.Count > 1);
        for (var i = 0; i < Contents.Count; i++)
        {
            Contents[i].Root.Object.SetActive(i < contents.Count);
            if (i < contents.Count) Contents[i].ShowMainOf([contents[i]], _inventoryInfoProvider, _localizationManager, "+");
        }
    }
}

public sealed class PaymentFailPopupData(Package? package, bool isSupport) : PopupData(nameof(PaymentFailPopup))
{
    public Package? Package => package;
    public bool IsSupport => isSupport;
}

/// <summary>A purchase went wrong. Any tap closes it.</summary>
public sealed class PaymentFailPopup : GamePopup<PaymentFailPopupData>
{
    public LocalizedLabelUI Message { get; set; } = null!; // both are set by the template
    public Button Anywhere { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // The names of the keys say the reverse; players read that they have lost nothing.
        Message.SetLocalizationTextKey(Data.IsSupport ? "ui.popup.paymentfail.text" : "ui.popup.supportpaymentfail.text");
        Anywhere.Clicked.Add(() => PopupManager.Hide(this));
    }
}

/// <summary>The player has changed their mind.</summary>
public sealed class PaymentCanceledPopup : BrcBasePopup
{
    public VelButton OkButton { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart() => OkButton.Clicked.Add(() => PopupManager.Hide(this));
}
