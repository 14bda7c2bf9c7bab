/*
 * Binds the listeners for JSON errors and a full disk, both eagerly, the latter as a component.
 */
namespace BrindleCove.Framework.Core.Files;

public sealed class FileModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<JsonErrorListener>().Eager();
        Container.BindSelfAndInterfaces<DiskFullListener>().AsComponent().Eager();
    }
}
