/*
 * Binds TestGroupManager under its own type and interfaces, single and eager.
 */
namespace BrindleCove.Framework.Backend.TestGroups;

public sealed class TestGroupModuleInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<TestGroupManager>().AsComponent().Single().Eager();
}
