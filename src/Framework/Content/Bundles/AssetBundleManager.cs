using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>
/// Owns the content bundles: knows which there are, hands out what is in them, and frees those that nobody uses. All
/// of them ship with the game.
/// </summary>
// TODO Bundles from a content server. Until then new islands reach players only with a new version of the game.
public sealed class AssetBundleManager : Service
{
    private const string InitTimerKey = "AssetBundleInit";
    private const string WaitDependenciesTimerKey = "WaitDependencies";

    [Inject] private readonly AssetBundleManagerSettings _settings = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly RequestKeys _requestKeys = new();
    private AssetDownloaderCollection _assetDownloaderCollection = new();
    private bool _isDisposed;

    /// <summary>How far the start is. Each status signal carries this same object.</summary>
    public StatusInfo Status { get; } = new();

    /// <summary>The index of a content server has been read. There is none.</summary>
    public bool IsBundleIndexReady() => false;

    public bool IsStreamingAssetReady() => _assetDownloaderCollection.AssetDownloaders.Count > 0;

    /// <summary>The bundle isn't on this machine.</summary>
    public bool IsDownloadRequired(string bundleName) => !_assetDownloaderCollection.DoesAssetDownloaderExists(bundleName);

    /// <summary>Whether bundles with such a requirement have yet to be fetched, and which.</summary>
    public bool IsDownloadRequired(Requirement requirement, out List<string> missingBundles)
    {
        missingBundles = [];
        return false;
    }

    public void LoadAsset<T>(string bundleName, string assetName, Action<T?> callback) where T : class
    {
        _requestKeys.Hold(bundleName, assetName);
        Assets.Load<T>(bundleName, assetName, asset => HandOver(bundleName, assetName, callback, asset));
    }

    public void LoadAllAssets<T>(string bundleName, Action<T[]?> callback) where T : class
    {
        var requestKey = typeof(T).FullName!;
        _requestKeys.Hold(bundleName, requestKey);
        Assets.LoadAll<T>(bundleName, assets => HandOver(bundleName, requestKey, callback, IsDownloadRequired(bundleName) ? null : [.. assets]));
    }

    /// <summary>Objects of a bundle have no parts here: it is the object alone.</summary>
    public void LoadAssetWithSubAssets<T>(string bundleName, string assetName, Action<T[]?> callback) where T : class =>
        LoadAsset<T>(bundleName, assetName, asset => callback(asset == null ? null : [asset]));

    /// <summary>Calls back with whether the bundle is on this machine.</summary>
    public void PrefetchAssetBundle(string bundleName, Action<bool> callback) =>
        StartRoutine(AnswerNextFrame(() => callback(!IsDownloadRequired(bundleName))));

    /// <inheritdoc cref="PrefetchAssetBundle"/>
    public void PrefetchAssetBundleInGame(string bundleName, Action<bool> callback) => PrefetchAssetBundle(bundleName, callback);

    /// <summary>Frees the bundles that nobody waits for. What was loaded from them lives on where it is used.</summary>
    public void UnloadUnusedAssetBundles()
    {
        foreach (var bundleName in _requestKeys.TakeUnused()) BundleStore.Unload(bundleName, withObjects: false);
    }

    public override void Dispose() => _isDisposed = true;

    protected override IEnumerator InitializeManager()
    {
        TimerHelper.StartTimer(InitTimerKey, WaitDependenciesTimerKey);
        while (!CanInit()) yield return null;
        TimerHelper.EndTimer(InitTimerKey, WaitDependenciesTimerKey);

        _assetDownloaderCollection = ShippedBundles.ReadIndex(_settings.DefaultVariant);
        if (!IsStreamingAssetReady())
        {
            LogManager.sendLogErrorEvent("Streaming asset downloader is null");
            ChangeDownloadState(AssetBundleManagerState.Error);
            SetState(ServiceState.Failed);
            yield break;
        }
        ChangeDownloadState(AssetBundleManagerState.OnlyStreaming);
        SetManagerReady();
    }

    // Which bundles a player needs depends on who plays and how far he has come.
    private bool CanInit() => _userManager.IsReady() && _connectionManager.IsReady() && _dataManager.IsReady();

    private void ChangeDownloadState(AssetBundleManagerState state)
    {
        if (Status.State == state) return;
        Status.State = state;
        _signalBus.Fire(Status);
    }

    private void HandOver<T>(string bundleName, string requestKey, Action<T?> callback, T? asset) where T : class
    {
        if (_isDisposed) return;
        callback(asset);
        _requestKeys.Release(bundleName, requestKey);
    }

    private static IEnumerator AnswerNextFrame(Action answer)
    {
        yield return null;
        answer();
    }

    /// <summary>How far the content is. Sizes are in bytes.</summary>
    public sealed class StatusInfo
    {
        public AssetBundleManagerState State { get; internal set; } = AssetBundleManagerState.WaitingDependencies;

        /// <summary>Names the version of the content, where it came from a server.</summary>
        public string DownloaderHash { get; internal set; } = "";

        /// <summary>What has to be fetched before the game can start.</summary>
        public int InitDownloadFileSize { get; internal set; }
        public int RealDownloadedFileSize { get; internal set; }
        public bool IsDownloadQueueRunning { get; internal set; }

        /// <summary>From 0 to 1.</summary>
        public float GetProgress() => State < AssetBundleManagerState.UpdatingAssets ? 0.5f : 1;
    }
}
