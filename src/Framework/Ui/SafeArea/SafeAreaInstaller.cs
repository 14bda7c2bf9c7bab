/*
 * Binds one SafeAreaController, created eagerly, under its own type and interfaces.
 */
namespace BrindleCove.Framework.Ui.SafeArea;

public sealed class SafeAreaInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<SafeAreaController>().AsObject().Single().Eager();
}
