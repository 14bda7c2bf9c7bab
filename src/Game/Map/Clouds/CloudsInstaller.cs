/*
 * Registers the fog's manager and controller as eager single components and its helpers as plain
 * single objects, so that everything that injects ItemUncovering, for one, works on the same lists
 * of found items.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>The fog over what nobody has seen yet.</summary>
public sealed class CloudsInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MainCloudManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<CloudsController>().AsComponent().Single().Eager();
        Container.BindSelf<ItemUncovering>().AsObject().Single();
        Container.BindSelf<FogGlimpses>().AsObject().Single();
        Container.BindSelf<RevealReports>().AsObject().Single();
    }
}
