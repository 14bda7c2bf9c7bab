/*
 * Sets up the backend client in the game's container. InstallBindings binds the config, installs
 * the connection, user and test group modules, and gives UserManager its platform and flags from
 * Settings and the stored Preferences. If the config asks for logs to be sent, InstallLogUploader
 * adds the uploader as the last step.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Logs;
using BrindleCove.Framework.Backend.TestGroups;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Framework.Backend;

/// <summary>The backend's address and secrets come from whoever starts the game.</summary>
public sealed class PelkoInstaller(WispConfig config) : Installer
{
    public const string AccountProtectionKey = "CheatEnableAccountProtection";

    public PelkoSettings Settings { get; init; } = new();

    public override void InstallBindings()
    {
        Container.BindSelf<WispConfig>().AsInstance(config);
        Install<ConnectionModuleInstaller>(Container);
        Install<UserModuleInstaller>(Container);
        Container.Bind<DevelopmentPlatform>().AsInstance(Settings.Platform).OnlyInto<UserManager>();
        // This flag, the next one and account protection are all plain bools for UserManager, so
        // the id is what tells them apart.
        Container.Bind<bool>().AsInstance(Settings.EnableOfflineMode).Id(UserManager.OfflineModeId).OnlyInto<UserManager>();
        Container.Bind<bool>().AsInstance(Settings.EnableOfflineStart).Id(UserManager.OfflineStartId).OnlyInto<UserManager>();
        // Three outcomes: without a stored key this installer binds nothing for account
        // protection, a stored 1 binds true, and another number, such as 0, binds false.
        if (Preferences.Has(AccountProtectionKey))
        {
            var isProtected = Preferences.GetInt(AccountProtectionKey) == 1;
            Container.Bind<bool>().AsInstance(isProtected).Id(UserManager.AccountProtectionId).OnlyInto<UserManager>();
        }
        Install<TestGroupModuleInstaller>(Container);
        if (config.SendsLogs) InstallLogUploader();
    }

    // Until it is ready, records wait for it; the local log isn't the one that counts then.
    private void InstallLogUploader()
    {
        Container.BindSelfAndInterfaces<FirehoseLogger>().AsComponent().Single().Eager().DisposeOrder(LogInstaller.LoggerGroup);
        Container.Bind<bool>().AsInstance(false).Id(FileLogger.IsMainId).OnlyInto<FileLogger>();
    }
}
