/*
 * Builds and runs the popup that warns of an unsupported system and lets the player connect an
 * account. Register stores a template that creates the widgets and assigns them to the popup's
 * properties; OnStart relies on them when it shows or hides each vendor's button, attaches the
 * clicks and fills in the text. From then until OnClose the popup listens for logins, and one of
 * them hides it.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Start.OldSystems;

public sealed class UnsupportedDeviceWarningPopupData() : PopupData(nameof(UnsupportedDeviceWarningPopup));

/// <summary>Offers the accounts that keep the player's progress, and goes once they have signed in to one.</summary>
public sealed class UnsupportedDeviceWarningPopup : GamePopup<UnsupportedDeviceWarningPopupData>
{
    [Inject] private readonly ISocialApiManager _socialApiManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public VelButton ApsButton { get; set; } = null!; // all of these are set by the template
    public VelButton FbButton { get; set; } = null!;
    public VelButton GgsButton { get; set; } = null!;
    public Label InfoText { get; set; } = null!;
    public Button CloseButton => this.Frame().CloseButton;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(UnsupportedDeviceWarningPopup), b =>
    {
        var popup = b.Popup<UnsupportedDeviceWarningPopup>(760, 0, "device.version.title", RibbonColor.Gold);
        popup.InfoText = b.Label(popup.Body, TextStyle.Body);
        popup.ApsButton = b.Button(popup.Footer, ButtonColor.Wood, "VendorType.aps");
        popup.FbButton = b.Button(popup.Footer, ButtonColor.Wood, "VendorType.fb");
        popup.GgsButton = b.Button(popup.Footer, ButtonColor.Green, "harbourbook.open");
        return popup;
    });

    public override void OnClose()
    {
        base.OnClose();
        // Pairs with the subscription in OnStart. Left in place, it would keep the closed popup
        // referenced and have a later login hide it again.
        _socialApiManager.OnVendorLoggedIn -= OnLoggedIn;
    }

    protected override void OnStart()
    {
        Offer(ApsButton, VendorType.aps);
        Offer(FbButton, VendorType.fb);
        Offer(GgsButton, VendorType.ggs);
        _socialApiManager.OnVendorLoggedIn += OnLoggedIn;
        InfoText.Text = _localizationManager.GetLocalizedString("device.version.notsupported");
    }

    /// <summary>
    /// A vendor without an injected API has its button hidden; the click handler is attached either
    /// way, so visibility alone decides what is offered.
    /// </summary>
    private void Offer(VelButton button, VendorType vendor)
    {
        button.Object.SetActive(_socialApiManager.IsApiInjected(vendor));
        button.Clicked.Add(() => _socialApiManager.StartVendorConnection(vendor, isSwitch: false, onComplete: null, showLoading: true));
    }

    /// <summary>
    /// The vendor isn't looked at, so a login that was started elsewhere closes the popup too.
    /// </summary>
    private void OnLoggedIn(VendorType vendor) => PopupManager.Hide(this);
}
