/*
 * Passes requests for content on to AssetBundleManager, which answers through the callbacks. On
 * top of that it reduces the manager's condition to ready or waiting, and turns its status signals
 * into BundleIndexReadySignal. That signal depends on Initialize having subscribed; loading and
 * prefetching don't.
 */
namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Reads content from bundles. A collection is the object of its own name.</summary>
public class AssetLoader : IAssetLoader, IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;
    [Inject] private protected readonly IBundleNameProvider _collectBundleNameProvider = null!;

    /// <summary>
    /// Whatever keeps the manager from being ready shows as WaitingDependencies, so a failure can't
    /// be told from waiting here.
    /// </summary>
    public ServiceState ServiceState => _assetBundleManager.IsReady() ? ServiceState.Ready : ServiceState.WaitingDependencies;

    public bool IsReady() => ServiceState == ServiceState.Ready;

    public virtual void Initialize() => _signalBus.Subscribe<AssetBundleManager.StatusInfo>(BundleStatusChanged);

    /// <summary>
    /// Either answer will do: a manager that is ready counts as having its index.
    /// </summary>
    public bool IsBundleIndexReady() => _assetBundleManager.IsBundleIndexReady() || _assetBundleManager.IsReady();

    /// <summary>
    /// The name serves twice: the provider turns it into a bundle name, and unchanged it names the
    /// object inside. The callback must be able to take null.
    /// </summary>
    public virtual void ReadCollection<T>(string collectionName, Action<T?> callback) where T : class =>
        LoadAsset(_collectBundleNameProvider.GetBundleName(collectionName), collectionName, callback);

    public bool IsDownloadRequired(string bundleName) => _assetBundleManager.IsDownloadRequired(bundleName);

    public bool IsDownloadRequired(Requirement requirement, out List<string> missingBundles) =>
        _assetBundleManager.IsDownloadRequired(requirement, out missingBundles);

    public void PrefetchAssetBundle(string bundleName, Action<bool> callback) =>
        _assetBundleManager.PrefetchAssetBundle(bundleName, callback);

    public void PrefetchAssetBundleInGame(string bundleName, Action<bool> callback) =>
        _assetBundleManager.PrefetchAssetBundleInGame(bundleName, callback);

    public void LoadAsset<T>(string bundleName, string assetName, Action<T?> callback) where T : class =>
        _assetBundleManager.LoadAsset(bundleName, assetName, callback);

    public void LoadAllAssets<T>(string bundleName, Action<T[]?> callback) where T : class =>
        _assetBundleManager.LoadAllAssets(bundleName, callback);

    public void LoadAssetWithSubAssets<T>(string bundleName, string assetName, Action<T[]?> callback) where T : class =>
        _assetBundleManager.LoadAssetWithSubAssets(bundleName, assetName, callback);

    private void BundleStatusChanged(AssetBundleManager.StatusInfo status)
    {
        // Looks at the state alone, not at whether it has changed: two statuses in CheckingAssets
        // fire the signal twice, while Ready fires none.
        if (status.State is AssetBundleManagerState.CheckingAssets or AssetBundleManagerState.OnlyStreaming)
            _signalBus.Fire<BundleIndexReadySignal>();
    }
}
