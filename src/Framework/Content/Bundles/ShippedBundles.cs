using BrindleCove.Framework.Content.Bundles.Downloads;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Looks up which bundles ship with the game: all of the content.</summary>
internal static class ShippedBundles
{
    public static AssetDownloaderCollection LoadStreamingDownloader(string variant)
    {
        var index = new AssetDownloaderCollection();
        foreach (var name in BundleStore.Shipped.Keys.Order(StringComparer.Ordinal))
            index.AssetDownloaders.Add(new AssetDownloader { Name = name, Variant = variant, FileName = name });

        index.OnAfterDeserialize();
        return index;
    }

    /// <summary>Only whoever compares them with others needs to know their hashes: that reads all files.</summary>
    public static Task AddHashes(AssetDownloaderCollection index)
    {
        var content = GameLoop.Current.Host.ContentFolder;
        return DiskQueue.Current.Run(() =>
        {
            foreach (var bundle in index.AssetDownloaders) bundle.Hash128 = BundleFolder.HashOf(Path.Combine(content, bundle.FileName));
        });
    }
}
