namespace BrindleCove.Framework.Content.Bundles;

/// <summary>An entry of the bundle index: a version, and when the game needs it. A missing requirement is met.</summary>
public class AssetInfo : AssetVersionInfo
{
    /// <summary>Must be there before the game starts.</summary>
    public Requirement? Requirement;

    /// <summary>Is fetched ahead while the game starts, if the internet is there.</summary>
    public Requirement? PrefetchRequirement;

    /// <summary>Is fetched ahead during play, where there is an <see cref="Downloads.InGameAssetBundleChecker"/>.</summary>
    public Requirement? InGamePrefetchRequirement;
}

/// <inheritdoc/>
public class AssetDownloader : AssetInfo;
