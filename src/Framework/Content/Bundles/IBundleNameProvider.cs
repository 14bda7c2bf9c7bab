namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Knows which bundle holds a collection.</summary>
public interface IBundleNameProvider
{
    string GetBundleName(string assetName);
}

/// <summary>Each translation has a bundle of its own, all other collections share one.</summary>
public sealed class BundleNameProvider : IBundleNameProvider
{
    private const string TranslationPrefix = "Translation-";

    public string GetBundleName(string assetName) => assetName.StartsWith(TranslationPrefix, StringComparison.Ordinal)
        ? assetName.Replace(TranslationPrefix, "translation_", StringComparison.Ordinal)
        : "collections";
}
