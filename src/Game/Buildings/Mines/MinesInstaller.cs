namespace BrindleCove.Game.Buildings.Mines;

public sealed class MinesInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<MineManager>().AsComponent().Single().Eager();
}
