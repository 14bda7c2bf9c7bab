/*
 * Puts together the save: the base class installs the data module and hands each storage its load
 * and sync switches, then conflict handling, the player's choice between copies, the sync checker
 * and the version patches are bound here.
 */
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Ui.DataSelection;

namespace BrindleCove.Framework.Data;

/// <summary>Both homes of the save are in use unless told otherwise.</summary>
public sealed class DataSettings : DataSettingsBase
{
    /// <summary>
    /// Runs before an object initializer, so a switch set there wins.
    /// </summary>
    public DataSettings() => EnableLocalLoad = EnableLocalSync = EnableCloudLoad = EnableCloudSync = true;
}

public sealed class DataInstaller : DataInstallerBase<DataModuleInstaller, DataSettings>
{
    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.BindSelfAndInterfaces<DataLogGenerator>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<DataConflictController>().AsObject().Single().Eager();
        Container.BindSelf<FreshStart>().AsObject().Single();
        Container.BindSelfAndInterfaces<DataSelectionController>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<DataSyncChecker>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<PlayerChangeListener>().AsObject().Single().Eager();
        // Bound for VersionUpdater alone; other classes can't get these settings through this
        // binding.
        Container.BindSelfAndInterfaces<VersionUpdaterSettings>().AsObject().PerUse().OnlyInto<VersionUpdater>();
        Install<VersionPatchesInstaller>(Container);
    }
}
