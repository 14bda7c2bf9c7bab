using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>Tells why it is good to have an account, and leads there.</summary>
public sealed class SaveProgressPopup : BrcBasePopup
{
    [Inject] private readonly ISocialApiManager _socialApiManager = null!;

    public Button CloseButton { get; set; } = null!; // these are set by the template
    public LocalizedLabelUI InfoText { get; set; } = null!;

    public override void OnOutsideClick() => Close();

    protected override void OnStart()
    {
        base.OnStart();
        var vendor = _socialApiManager.IsApiInjected(VendorType.aps) ? VendorType.aps : VendorType.ggs;
        InfoText.SetLocalizationTextKey("harbourbook.save");
        CloseButton.Clicked.Replace(Close);
        AcceptButton!.Clicked.Add(() =>
        {
            Close();
            _socialApiManager.StartVendorConnection(vendor, isSwitch: false, onComplete: null, showLoading: true);
        });
    }

    private void Close() => PopupManager.Hide(this);
}
