/*
 * Binds one SoundManager as a component, created eagerly.
 */
namespace BrindleCove.Framework.Ui.Sounds;

public sealed class SoundModuleInstaller : Installer
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<SoundManager>().AsComponent().Single().Eager();
}
