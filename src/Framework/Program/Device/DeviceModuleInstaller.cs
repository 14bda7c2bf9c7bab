/*
 * Binds the device services eagerly; the frame limit and the loading recorder are also bound as
 * components, the quality manager is not.
 */
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Framework.Program.Device;

public sealed class DeviceModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<DeviceQualityManager>().Eager();
        Container.BindSelfAndInterfaces<FPSLimitManager>().AsComponent().Eager();
        Container.BindSelfAndInterfaces<APTunerManager>().AsComponent().Eager();
    }
}
