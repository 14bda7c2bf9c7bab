/*
 * Chooses one vendor when it opens, names it in the text, and starts a visible connection to it
 * when the player accepts.
 */
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>Tells why it is good to have an account, and leads there.</summary>
public sealed class SaveProgressPopup : BrcBasePopup
{
    [Inject] private readonly ISocialApiManager _socialApiManager = null!;

    public LocalizedLabelUI InfoText { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        // ggs is taken without a check; if it isn't injected either, StartVendorConnection ends
        // with Fail.
        var vendor = _socialApiManager.IsApiInjected(VendorType.aps) ? VendorType.aps : VendorType.ggs;
        InfoText.SetLocalizationTextKey("harbourbook.save", vendor.GetNameReplacement());
        AcceptButton!.Clicked.Add(() =>
        {
            PopupManager.Hide(this);
            _socialApiManager.StartVendorConnection(vendor, isSwitch: false, onComplete: null, showLoading: true);
        });
    }
}
