namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Where managers get their content from. A missing thing is answered with none, never with silence.</summary>
public interface IAssetLoader : IService
{
    /// <summary>It is known which bundles exist.</summary>
    bool IsBundleIndexReady();

    void ReadCollection<T>(string collectionName, Action<T?> callback) where T : class;

    /// <summary>The bundle isn't on this machine yet, or only an older one.</summary>
    bool IsDownloadRequired(string bundleName);

    bool IsDownloadRequired(Requirement requirement, out List<string> missingBundles);

    void PrefetchAssetBundle(string bundleName, Action<bool> callback);
    void PrefetchAssetBundleInGame(string bundleName, Action<bool> callback);

    void LoadAsset<T>(string bundleName, string assetName, Action<T?> callback) where T : class;
    void LoadAllAssets<T>(string bundleName, Action<T[]?> callback) where T : class;
    void LoadAssetWithSubAssets<T>(string bundleName, string assetName, Action<T[]?> callback) where T : class;
}
