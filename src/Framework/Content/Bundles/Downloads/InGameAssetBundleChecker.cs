using BrindleCove.Framework.Backend.Connection;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>
/// Fetches ahead, during play, what the index wants to be there soon. The game has none: what it lacks after its start are other
/// languages, which come when the player chooses them.
/// </summary>
public class InGameAssetBundleChecker : IDisposable
{
    [Inject] private readonly IAssetLoader _assetLoader = null!;
    [Inject] private readonly AssetBundleManager _assetBundleManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;

    public void CheckAndLoadAssets()
    {
        if (_connectionManager.InternetStatus != InternetReachability.Internet) return;
        var bundles = _assetBundleManager.GetInGameRequiredBundles();
        FilterBundles(bundles);
        foreach (var bundle in bundles) _assetLoader.PrefetchAssetBundleInGame(bundle, isHere => OnPrefetchFinished(bundle, isHere));
    }

    public virtual void Dispose() => GC.SuppressFinalize(this);

    protected virtual void OnPrefetchFinished(string bundleName, bool success) { }

    /// <summary>Takes out what shall not come.</summary>
    protected virtual void FilterBundles(List<string> bundles) { }
}
