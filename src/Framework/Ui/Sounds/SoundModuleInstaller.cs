namespace BrindleCove.Framework.Ui.Sounds;

public sealed class SoundModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.DeclareSignal<SoundToggleSignal>();
        Container.DeclareSignal<MusicToggleSignal>();
        Container.BindSelfAndInterfaces<SoundManager>().AsComponent().Single().Eager();
    }
}
