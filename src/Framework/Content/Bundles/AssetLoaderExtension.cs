namespace BrindleCove.Framework.Content.Bundles;

public static class AssetLoaderExtension
{
    public static bool IsDownloadRequired(this IAssetLoader loader, IReadOnlyList<string> bundleNames, out List<string> missingBundles)
    {
        missingBundles = [.. bundleNames.Where(loader.IsDownloadRequired)];
        return missingBundles.Count > 0;
    }

    /// <summary>Calls back once, when all bundles have been answered: with those that came and those that failed.</summary>
    /// <param name="loader">Fetches them.</param>
    /// <param name="bundleNames">At least one: without any, nobody calls back.</param>
    /// <param name="callback">Gets the names.</param>
    public static void PrefetchAssetBundles(
        this IAssetLoader loader, IReadOnlyList<string> bundleNames, Action<List<string>, List<string>> callback)
    {
        var loaded = new List<string>(bundleNames.Count);
        var failed = new List<string>(bundleNames.Count);
        foreach (var name in bundleNames)
        {
            loader.PrefetchAssetBundle(name, success =>
            {
                (success ? loaded : failed).Add(name);
                if (loaded.Count + failed.Count == bundleNames.Count) callback(loaded, failed);
            });
        }
    }
}
