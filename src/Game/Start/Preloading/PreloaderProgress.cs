using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Ui.Loading;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>The steps of a start and how much of the bar each of them is worth.</summary>
public static class PreloaderProgress
{
    public const string User = "wisp";
    public const string Data = "data";
    public const string Injection = "injection";
    public const string Bundles = "bundles";
    public const string MainSceneLoad = "mainscene_load";
    public const string MainSceneWait = "mainscene_wait";

    public static void AddSteps(ProgressTracker tracker)
    {
        tracker.AddProgress("area_loading", 17); // nobody reports it: the bar is full only when the main scene says so
        tracker.AddProgress(User, 44);
        tracker.AddProgress(Data, 1);
        tracker.AddProgress(Injection, 6);
        tracker.AddProgress(Bundles, 2);
        tracker.AddProgress(MainSceneLoad, 100);
        tracker.AddProgress(MainSceneWait, 35);
    }

    public static float GetBundleTotalProgress(AssetBundleManagerState state) => state switch
    {
        AssetBundleManagerState.DeterminingMainDownloader => 0.25f,
        AssetBundleManagerState.LoadingMainDownloader => 0.5f,
        AssetBundleManagerState.CheckingAssets => 0.75f,
        AssetBundleManagerState.WaitingDownloadConfirmation => 0.99f,
        AssetBundleManagerState.UpdatingAssets or AssetBundleManagerState.Ready or AssetBundleManagerState.OnlyStreaming => 1,
        _ => 0,
    };

    /// <summary>Whole megabytes, rounded up.</summary>
    public static string PrettyBytes(float bytes) =>
        ((int)MathF.Ceiling(bytes / 1024 / 1024)).ToString(System.Globalization.CultureInfo.InvariantCulture);
}
