/*
 * Declares BadgeSignal and binds BadgeManager, itself and its interfaces, as one eager component.
 */
namespace BrindleCove.Framework.Core.Badges;

public sealed class BadgeModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.DeclareSignal<BadgeSignal>();
        Container.BindSelfAndInterfaces<BadgeManager>().AsComponent().Single().Eager();
    }
}
