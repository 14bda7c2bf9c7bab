namespace BrindleCove.Game.Buildings.Furnaces;

public sealed class FurnacesInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<FurnaceManager>().AsComponent().Single().Eager();
        Container.BindSelf<FurnacePrizes>().AsObject().Single();
        Container.BindSelfAndInterfaces<FurnaceTimers>().AsObject().Single();
        Container.BindSelf<FurnaceReminder>().AsObject().Single();
    }
}
