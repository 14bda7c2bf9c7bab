/*
 * Gathers the installers of the framework's common modules into one container, and adds the few
 * bindings that belong to none of them. The modules lean on each other through it:
 * DiskFullListener from FileModuleInstaller, for one, is given the QuitHelper that
 * StateModuleInstaller binds.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Objectives;
using BrindleCove.Framework.Program.Consent;
using BrindleCove.Framework.Program.Device;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Program.State;
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Program;

/// <summary>What every feature stands on, beside the backend, the save, the log and the content.</summary>
public sealed class VelInstaller : Installer
{
    public override void InstallBindings()
    {
        Install<StateModuleInstaller>(Container);
        Install<BadgeModuleInstaller>(Container);
        Install<SoundModuleInstaller>(Container);
        Install<HapticFeedbackModuleInstaller>(Container);
        Install<NotificationModuleInstaller>(Container);
        Install<ConsentModuleInstaller>(Container);
        Install<LocalizationModuleInstaller>(Container);
        Container.BindSelfAndInterfaces<LocalizationDownloadChecker>().AsComponent();
        // A bare bool says nothing about its meaning, so the id tells it apart from others such as
        // "IsRestarted", and OnlyInto keeps it to LocalizationManager.
        Container.Bind<bool>().AsInstance(true).Id("DeferInitialDownload").OnlyInto<LocalizationManager>();
        Install<FileModuleInstaller>(Container);
        Install<DeviceModuleInstaller>(Container);
        Install<ObjectivesInstaller>(Container);
        Container.BindSelfAndInterfaces<ConfigurationManager>().AsComponent().Eager();
    }
}
