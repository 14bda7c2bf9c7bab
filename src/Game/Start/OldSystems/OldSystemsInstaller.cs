/*
 * Registers the template of the device warning popup and binds the manager that queues it.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Start.OldSystems;

public sealed class OldSystemsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => UnsupportedDeviceWarningPopup.Register();

    public override void InstallBindings() => BindService<UnsupportedDeviceManager>();
}
