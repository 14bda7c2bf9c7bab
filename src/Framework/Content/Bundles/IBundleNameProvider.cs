namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Knows which bundle holds a collection.</summary>
public interface IBundleNameProvider
{
    string GetBundleName(string assetName);
}

/// <summary>Each translation has a bundle of its own, all other collections share one.</summary>
public sealed class BundleNameProvider : IBundleNameProvider
{
    /// <summary>The one with all tables but the texts.</summary>
    public const string Tables = "collections";

    /// <summary>Begins the name of each bundle of texts. The code of their language follows.</summary>
    public const string Texts = "translation_";

    /// <summary>The same for the table in it.</summary>
    public const string TextTable = "Translation-";

    /// <summary>A copy of that table among the resources, for what is shown before the bundle is read.</summary>
    public const string ResourceTextTable = "PartialTranslations/PartialTranslation-";

    public string GetBundleName(string assetName) => assetName.StartsWith(TextTable, StringComparison.Ordinal)
        ? assetName.Replace(TextTable, Texts, StringComparison.Ordinal)
        : Tables;
}
