using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>There are no accounts elsewhere, and so no button to save the progress there.</summary>
public sealed class NoSocialAccounts : LastingStandIn<ISocialApiManager>, ISocialApiManager
{
    public event Action<VendorType> OnVendorLoggedIn
    {
        add { }
        remove { }
    }

    public override ServiceState ServiceState => ServiceState.Disabled;

    public bool IsAnyVendorConnected() => false;
    public bool IsApiInjected(VendorType vt) => false;
    public void StartVendorConnection(VendorType vt, bool isSwitch, Action? onComplete, bool showLoading) => onComplete?.Invoke();
}
