/*
 * Binds PlayerRescue, which brings back one player, and StoreRescue, the service that runs it for
 * each in turn.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Company.Rescue;

public sealed class RescueInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<PlayerRescue>().AsObject().Single();
        BindService<StoreRescue>();
    }
}
