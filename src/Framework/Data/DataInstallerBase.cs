using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data;

/// <summary>Installs the save, and tells its homes which of them are in use.</summary>
/// <typeparam name="TInstaller">Binds the save and its homes.</typeparam>
/// <typeparam name="TSettings">The switches.</typeparam>
public abstract class DataInstallerBase<TInstaller, TSettings> : Installer
    where TInstaller : Installer, new()
    where TSettings : DataSettingsBase, new()
{
    public TSettings Settings { get; init; } = new();

    public override void InstallBindings()
    {
        Install<TInstaller>(Container);
        BindSwitches<LocalDataStorage>(Settings.EnableLocalLoad, Settings.EnableLocalSync);
        BindSwitches<CloudDataStorage>(Settings.EnableCloudLoad, Settings.EnableCloudSync);
    }

    // Both storages ask for the same ids.
    private void BindSwitches<TStorage>(bool enableLoad, bool enableSync)
    {
        Container.Bind<bool>().AsInstance(enableLoad).Id(IDataStorage.EnableLoadId).OnlyInto<TStorage>();
        Container.Bind<bool>().AsInstance(enableSync).Id(IDataStorage.EnableSyncId).OnlyInto<TStorage>();
    }
}
