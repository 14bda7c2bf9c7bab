using BrindleCove.Engine.Disk;
using BrindleCove.Framework.Content.Bundles.Downloads;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Looks up which bundles ship with the game: the folders of the content that hold a table of contents.</summary>
internal static class ShippedBundles
{
    public static AssetDownloaderCollection ReadIndex(string variant)
    {
        var content = new DirectoryInfo(GameLoop.Current.Host.ContentFolder);
        var index = new AssetDownloaderCollection();
        if (content.Exists)
        {
            foreach (var folder in content.EnumerateDirectories().OrderBy(folder => folder.Name, StringComparer.Ordinal))
            {
                if (!File.Exists(Path.Combine(folder.FullName, BundleFile.Name))) continue;
                index.AssetDownloaders.Add(new AssetDownloader { Name = folder.Name, Variant = variant, FileName = folder.Name });
            }
        }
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
