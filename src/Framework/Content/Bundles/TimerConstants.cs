namespace BrindleCove.Framework.Content.Bundles;

/// <summary>What the report of a start calls the time until the content is ready, and its phases.</summary>
public static class TimerConstants
{
    public const string KEY_ASSETBUNDLE_INIT = "AssetBundleInit";
    public const string SUBKEY_WAIT_DEPENDENCIES = "WaitDependencies";
    public const string SUBKEY_WAIT_STREAMING_INDEX = "WaitStreamingIndex";
    public const string SUBKEY_WAIT_CONNECTION_CHECK = "WaitConnectionCheck";
    public const string SUBKEY_WAIT_PELKO_CHECK = "WaitPelkoCheck";
    public const string SUBKEY_GET_DOWNLOADER_HASH = "GetDownloaderHash";
    public const string SUBKEY_GET_DOWNLOADER_BUNDLE = "GetDownloaderBundle";
    public const string SUBKEY_CHECK_ASSET_UPDATES = "CheckAssetUpdates";
    public const string SUBKEY_CONFIRM_DOWNLOAD = "ConfirmDownload";
    public const string SUBKEY_ASSET_UPDATE = "AssetUpdate";
}
