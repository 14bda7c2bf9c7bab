/*
 * Registers the orchard's templates and binds its services in the container, where TreeWork,
 * TreeFarmPlacement and FirstBed are single objects shared by whoever has them injected.
 */
using BrindleCove.Game.Buildings.TreeFarms.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>The orchard.</summary>
public sealed class TreeFarmsInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        TreeTemplates.Register();
        TreeFarmPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainTreeFarmManager>();
        Container.BindSelf<TreeWork>().AsObject().Single();
        Container.BindSelf<TreeFarmPlacement>().AsObject().Single();
        Container.BindSelf<FirstBed>().AsObject().Single();
    }
}
