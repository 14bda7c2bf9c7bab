/*
 * Binds a device that never vibrates, and the haptic manager as a single component created
 * eagerly.
 */
namespace BrindleCove.Framework.Ui.Haptics;

public sealed class HapticFeedbackModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IHapticDevice>().AsInstance(new NoHapticDevice());
        Container.BindSelfAndInterfaces<HapticFeedbackManager>().AsComponent().Single().Eager();
    }
}
