using BrindleCove.Game.Social;

namespace BrindleCove.Game.StandIns;

/// <summary>There is nowhere to sign in.</summary>
public sealed class NoAutoLogin : StandIn, IVendorAutoLoginHelper
{
    public override ServiceState ServiceState => ServiceState.Disabled;

    public void TryLogin() { }
}
