using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>There are no accounts elsewhere, and so no button to save the progress there.</summary>
public sealed class NoSocialAccounts : LastingStandIn<ISocialApiManager>, ISocialApiManager
{
    public override ServiceState ServiceState => ServiceState.Disabled;

    public bool IsAnyVendorConnected() => false;
}
