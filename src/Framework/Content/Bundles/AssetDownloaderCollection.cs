/*
 * Keeps the index twice: as a flat list, and as a dictionary by name that OnAfterDeserialize
 * builds from it. Lookups read only the dictionary, so an entry added to the list isn't found
 * until that method has run again.
 */
namespace BrindleCove.Framework.Content.Bundles;

/// <summary>The bundle index: which bundles there are, in which variants.</summary>
public sealed class AssetDownloaderCollection : ISerializationHooks
{
    public List<AssetDownloader> AssetDownloaders = [];

    private readonly Dictionary<string, List<AssetDownloader>> _downloaderDict = new(StringComparer.OrdinalIgnoreCase);

    public void OnAfterDeserialize()
    {
        _downloaderDict.Clear();
        foreach (var downloader in AssetDownloaders) _downloaderDict.GetOrCreate(downloader.Name).Add(downloader);
    }

    public IReadOnlyList<AssetDownloader>? GetAssetDownloaderVariants(string? name) =>
        string.IsNullOrEmpty(name) ? null : _downloaderDict.GetValueOrDefault(name);

    /// <summary>
    /// The name matches in any case, the variant only exactly; of two equal entries the first
    /// listed wins.
    /// </summary>
    public AssetDownloader? GetAssetDownloader(string? name, string variant) =>
        GetAssetDownloaderVariants(name)?.FirstOrDefault(downloader => downloader.Variant == variant);

    /// <summary>
    /// True even if none of the listed variants is one this machine uses.
    /// </summary>
    public bool DoesAssetDownloaderExists(string? name) => GetAssetDownloaderVariants(name) != null;

    /// <summary>The index lists exactly this version.</summary>
    public bool IsDownloaderUpToDate(AssetVersionInfo reference) =>
        GetAssetDownloader(reference.Name, reference.Variant)?.Equals(reference) ?? false;

    public void ClearAssetDownloaderList()
    {
        AssetDownloaders.Clear();
        _downloaderDict.Clear();
    }
}
