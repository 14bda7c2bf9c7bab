using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Buildings.Timed;
using BrindleCove.Game.Buildings.Upgrade;

namespace BrindleCove.Game.Buildings;

/// <summary>What all buildings share, and the mending of ruins.</summary>
public sealed class BuildingsInstaller : Installer
{
    public override void InstallBindings()
    {
        BindService<BuildingInfoManager>();
        BindService<ConfigurationWrapper>();
        Container.DeclareSignal<BuildingUpgradedSignal>();
        Install<RestorationInstaller>(Container);
        Install<TimedInstaller>(Container);
        Install<FarmingInstaller>(Container);
    }

    private void BindService<T>() => Container.BindSelfAndInterfaces<T>().AsComponent().Single().Eager();
}
