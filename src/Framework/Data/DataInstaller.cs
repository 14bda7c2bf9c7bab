using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.DataSelection;

namespace BrindleCove.Framework.Data;

/// <summary>Both homes of the save are in use unless told otherwise.</summary>
public sealed class DataSettings : DataSettingsBase
{
    public DataSettings() => EnableLocalLoad = EnableLocalSync = EnableCloudLoad = EnableCloudSync = true;
}

public sealed class DataInstaller : Installer
{
    public DataSettings Settings { get; init; } = new();

    public override void InstallBindings()
    {
        Install<DataModuleInstaller>(Container);
        BindSwitches<LocalDataStorage>(Settings.EnableLocalLoad, Settings.EnableLocalSync);
        BindSwitches<CloudDataStorage>(Settings.EnableCloudLoad, Settings.EnableCloudSync);
        Container.BindSelfAndInterfaces<DataLogGenerator>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<DataConflictController>().AsObject().Single().Eager();
        Container.BindSelf<FreshStart>().AsObject().Single();
        Container.BindSelfAndInterfaces<DataSelectionController>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<DataSyncChecker>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<PlayerChangeListener>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<VersionUpdaterSettings>().AsObject().PerUse().OnlyInto<VersionUpdater>();
        Install<VersionPatchesInstaller>(Container);
    }

    // Both storages ask for the same ids.
    private void BindSwitches<TStorage>(bool enableLoad, bool enableSync)
    {
        Container.Bind<bool>().AsInstance(enableLoad).Id("EnableLoad").OnlyInto<TStorage>();
        Container.Bind<bool>().AsInstance(enableSync).Id("EnableSync").OnlyInto<TStorage>();
    }
}
