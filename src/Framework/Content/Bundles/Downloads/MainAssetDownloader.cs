namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>The bundle index of the content server: a bundle like all others, found by its hash.</summary>
public sealed class MainAssetDownloader : AssetDownloader
{
    public const string IndexName = "android-assetdownloader";

    public MainAssetDownloader(string variant, string hash)
    {
        (Name, Variant, Hash) = (IndexName, variant, hash);
        GenerateFileName();
    }

    public void GenerateFileName() => FileName = FileNameOf(Name, Hash, Variant);

    internal static string FileNameOf(string name, string hash, string variant) => $"{name}_{hash}.{variant}";
}
