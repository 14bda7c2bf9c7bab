/*
 * Registers the reader for content data, the signal for a ready index, and the bundle manager with
 * its name provider, loader and settings.
 */
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Content.Bundles;

public sealed class AssetBundleInstaller : Installer
{
    public AssetBundleManagerSettings Settings { get; init; } = new();

    public override void InstallBindings()
    {
        Assets.AddReader(new DataReader(ContentFormat.Options));
        Container.DeclareSignal<BundleIndexReadySignal>(NoSubscriber.Warn);
        Container.BindSelfAndInterfaces<AssetBundleManager>().AsComponent().Single().Eager();
        Container.Bind<IBundleNameProvider>().To<BundleNameProvider>().AsObject().Single();
        BindLoader();
        Container.BindSelf<AssetBundleManagerSettings>().AsInstance(Settings);
    }

    private void BindLoader()
    {
        // Asked once, while bindings are installed: switching the flag later leaves the bound
        // loader as it is. Either way, users of IAssetLoader share one object.
        if (DynamicCollectionAssetLoader.IsDynamicLoadEnabled)
            Container.Bind<IAssetLoader>().To<DynamicCollectionAssetLoader>().AsObject().Single();
        else Container.Bind<IAssetLoader>().To<AssetLoader>().AsObject().Single();
    }
}
