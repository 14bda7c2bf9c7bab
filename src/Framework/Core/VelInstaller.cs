/*
 * Binds the framework's core into one container: each module brings its own installer, which gets
 * this same container, and the localization download checker and the configuration manager are
 * bound directly. It only registers; the classes that use these bindings get them by injection.
 */
using BrindleCove.Framework.Core.Badges;
using BrindleCove.Framework.Core.Bundles;
using BrindleCove.Framework.Core.Configuration;
using BrindleCove.Framework.Core.Consent;
using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Core.Notifications;
using BrindleCove.Framework.Core.State;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Core;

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
        // A bool says nothing by its type, so the id tells which switch this is, and OnlyInto
        // limits it to LocalizationManager.
        Container.Bind<bool>().AsInstance(true).Id("DeferInitialDownload").OnlyInto<LocalizationManager>();
        Install<FileModuleInstaller>(Container);
        Install<DeviceModuleInstaller>(Container);
        Container.BindSelfAndInterfaces<ConfigurationManager>().AsComponent().Eager();
    }
}
