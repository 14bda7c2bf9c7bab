/*
 * Binds a single, eagerly created BadgeManager to its own type and its interfaces.
 */
namespace BrindleCove.Framework.Ui.Badges;

public sealed class BadgeModuleInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<BadgeManager>().AsComponent().Single().Eager();
}
