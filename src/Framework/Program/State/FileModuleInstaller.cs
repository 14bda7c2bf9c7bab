/*
 * Binds two eager listeners, of which DiskFullListener must be a component because it starts
 * routines.
 */
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Program.State;

public sealed class FileModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<JsonErrorListener>().Eager();
        Container.BindSelfAndInterfaces<DiskFullListener>().AsComponent().Eager();
    }
}
