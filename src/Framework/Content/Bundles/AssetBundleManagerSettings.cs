namespace BrindleCove.Framework.Content.Bundles;

/// <summary>Where the game's content comes from.</summary>
public sealed record AssetBundleManagerSettings
{
    /// <summary>The variant of everything that is made for all machines.</summary>
    public const string StandardVariant = "standard";

    public int MaxConcurrentDownload { get; init; } = 10;
    public byte BundleRetryLimit { get; init; } = 3;

    /// <summary>The content server. Ends in a slash.</summary>
    public string Url { get; init; } = "";

    /// <summary>Only what ships with the game; nothing is ever fetched.</summary>
    public bool UseOnlyStreamingAsset { get; init; } = true;

    /// <summary>The variant of the indexes themselves.</summary>
    public string DefaultVariant { get; init; } = StandardVariant;

    /// <summary>The variants that this machine uses.</summary>
    public List<string> ActiveVariants { get; init; } = ["etc1", StandardVariant];

    /// <summary>Whoever comes from an older version of the game fetches everything anew; empty: nobody does.</summary>
    public string ClearCacheVersionLimit { get; init; } = "";

    /// <summary>Bytes to fetch at the start above which the player is asked; below 0 never.</summary>
    public int DownloadWarningLimit { get; init; } = -1;
}
