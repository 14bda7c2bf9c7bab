using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data;

/// <summary>
/// The save and its two homes. Whoever installs it binds the switches of each home, the settings of the version updater and what decides
/// between two copies.
/// </summary>
public sealed class DataModuleInstaller : Installer
{
    /// <summary>Everybody else saves while being disposed, so the save itself goes later.</summary>
    private const int AfterFeatures = 100;

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<VersionUpdater>().AsComponent().Single().Eager();
        Container.BindSelf<Losses>().AsObject().Single();
        Container.BindSelf<PlayerChoices>().AsObject().Single();
        Container.Bind<IDataStorage>().To<LocalDataStorage>().AsObject().Single().Eager().Id(IDataStorage.LocalId);
        Container.Bind<IDataStorage>().To<CloudDataStorage>().AsObject().Single().Eager().Id(IDataStorage.CloudId);
        Container.BindSelfAndInterfaces<DataManager>().AsComponent().Single().Eager().DisposeOrder(AfterFeatures);
    }
}
