using BrindleCove.Game.Buildings.Furnaces;
using BrindleCove.Game.Buildings.Mines;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Upgrade;

namespace BrindleCove.Game.Buildings;

/// <summary>What all buildings share, and the mending of ruins.</summary>
public sealed class BuildingsInstaller : Installer
{
    public override void InstallBindings()
    {
        BindService<BuildingInfoManager>();
        BindService<ConfigurationWrapper>();
        Install<RestorationInstaller>(Container);
        Install<ProductionInstaller>(Container);
        Install<FurnacesInstaller>(Container);
        Install<MinesInstaller>(Container);
        Install<UpgradeInstaller>(Container);
    }

    private void BindService<T>() => Container.BindSelfAndInterfaces<T>().AsComponent().Single().Eager();
}
