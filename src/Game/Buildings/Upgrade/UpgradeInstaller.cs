namespace BrindleCove.Game.Buildings.Upgrade;

public sealed class UpgradeInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<BuildingUpgradeManager>().AsComponent().Single().Eager();
}
