/*
 * Steps of the bundle start-up; AssetLoader announces the index at CheckingAssets or
 * OnlyStreaming, BundleDownloads queues downloads only in Ready.
 */
namespace BrindleCove.Framework.Content.Bundles;

public enum AssetBundleManagerState
{
    WaitingDependencies = 0,
    DeterminingMainDownloader = 1,
    LoadingMainDownloader = 2,
    CheckingAssets = 3,
    WaitingDownloadConfirmation = 4,
    UpdatingAssets = 5,
    Ready = 6,

    /// <summary>Ready, with what ships with the game.</summary>
    OnlyStreaming = 7,
    Error = 8,
}
