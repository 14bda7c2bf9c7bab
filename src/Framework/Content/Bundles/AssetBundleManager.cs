using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Bundles.Downloads;
using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Data;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>
/// Owns the content bundles: knows which there are, hands out what is in them, and frees those that nobody uses. All of them ship
/// with the game; a content server may have newer ones.
/// </summary>
public sealed class AssetBundleManager : Service
{
    private const float StatusPeriodSeconds = 0.2f;

    [Inject] private readonly AssetBundleManagerSettings _settings = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly Container _container = null!;
    [Inject(Optional = true)] private readonly IRequirementController? _requirementController = null;

    private readonly PendingLoads _pendingLoads = new();
    private AssetDownloaderCollection _streamingDownloaderCollection = new();
    private BundleDownloads? _downloads;
    private bool _isBundleIndexReady;
    private bool _isDisposed;

    /// <summary>Which bundles a player needs depends on who plays and how far they have come.</summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_userManager, _connectionManager, _dataManager];

    /// <summary>How far the start is. Each status signal carries this same object.</summary>
    public StatusInfo Status { get; } = new();

    /// <summary>What the content server calls the files for this game.</summary>
    public static string GetOperatingSystemKey() => "Android";

    /// <summary>The index of a content server has been read.</summary>
    public bool IsBundleIndexReady() => _isBundleIndexReady;

    public bool IsStreamingAssetReady() => _streamingDownloaderCollection.AssetDownloaders.Count > 0;

    /// <summary>The bundle isn't on this machine, or only an older one.</summary>
    public bool IsDownloadRequired(string bundleName) =>
        _downloads?.IsDownloadRequired(bundleName) ?? !_streamingDownloaderCollection.DoesAssetDownloaderExists(bundleName);

    /// <summary>Whether bundles with such a requirement have yet to be fetched, and which.</summary>
    public bool IsDownloadRequired(Requirement requirement, out List<string> missingBundles)
    {
        missingBundles =
            FindMissing(entry => entry.Requirement is { } own && own.IsSameType(requirement) && own.Value <= requirement.Value);
        return missingBundles.Count > 0;
    }

    /// <summary>It was fetched from the content server, in the version that the index lists.</summary>
    public bool IsBundleCached(string bundleName) => _downloads?.Find(bundleName) is { } entry && _downloads.Cache.Has(entry);

    /// <summary>The game came with it, in the version that counts.</summary>
    public bool IsStreamingHaveBundle(string bundleName) => _downloads == null
        ? _streamingDownloaderCollection.DoesAssetDownloaderExists(bundleName)
        : _downloads.Find(bundleName) is { } entry && _downloads.IsShipped(entry);

    /// <summary>The fetched bundles, each with its version.</summary>
    public Dictionary<string, string> GetAssetBundleNamesWithHash() => GetHashes(areCached: true);

    /// <summary>All others that the index lists, also those that ship with the game.</summary>
    public Dictionary<string, string> GetNonCachedAssetBundleNamesWithHash() => GetHashes(areCached: false);

    /// <summary>Why bundles are under way, or have failed.</summary>
    public Dictionary<string, LoadRequirementType> GetLoadingBundleRequirements() => _downloads?.GetLoadingBundleRequirements() ?? [];

    /// <summary>What the index wants to be here soon, and isn't.</summary>
    public List<string> GetInGameRequiredBundles() =>
        FindMissing(entry => _requirementController.IsMet(entry.InGamePrefetchRequirement));

    public void LoadAsset<T>(string bundleName, string assetName, Action<T?> callback) where T : class
    {
        _pendingLoads.Begin(bundleName);
        WhenHere(bundleName, isHere =>
        {
            if (isHere) Assets.Load<T>(bundleName, assetName, asset => HandOver(bundleName, callback, asset));
            else HandOver(bundleName, callback, null);
        });
    }

    public void LoadAllAssets<T>(string bundleName, Action<T[]?> callback) where T : class
    {
        _pendingLoads.Begin(bundleName);
        WhenHere(bundleName, _ => Assets.LoadAll<T>(
            bundleName, assets => HandOver(bundleName, callback, IsDownloadRequired(bundleName) ? null : [.. assets])));
    }

    /// <summary>Objects of a bundle have no parts here: it is the object alone.</summary>
    public void LoadAssetWithSubAssets<T>(string bundleName, string assetName, Action<T[]?> callback) where T : class =>
        LoadAsset<T>(bundleName, assetName, asset => callback(asset == null ? null : [asset]));

    /// <summary>Fetches it if need be, and calls back with whether the bundle is on this machine.</summary>
    public void PrefetchAssetBundle(string bundleName, Action<bool> callback) =>
        Prefetch(bundleName, callback, LoadRequirementType.PrefetchRequirement);

    /// <inheritdoc cref="PrefetchAssetBundle"/>
    public void PrefetchAssetBundleInGame(string bundleName, Action<bool> callback) =>
        Prefetch(bundleName, callback, LoadRequirementType.InGameRequirement);

    /// <summary>Frees the bundles that nobody waits for. What was loaded from them lives on where it is used.</summary>
    public void UnloadUnusedAssetBundles()
    {
        foreach (var bundleName in _pendingLoads.TakeUnused()) UnloadAssetBundle(bundleName);
    }

    /// <summary>Deletes what was fetched of a bundle. False: another program holds it.</summary>
    public bool DeleteAssetBundle(string bundleName) => _downloads?.Delete(bundleName) != false;

    internal static void LogWarning(string text) => App.Log(LogKind.Warning, $"{nameof(AssetBundleManager)} - {text}");

    public override void Dispose()
    {
        _isDisposed = true;
        _downloads?.Dispose();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) Status.PauseCount++;
    }

    protected override void PreInitialize() =>
        TimerHelper.StartTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, TimerConstants.SUBKEY_WAIT_DEPENDENCIES);

    protected override IEnumerator InitializeManager()
    {
        TimerHelper.EndTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, TimerConstants.SUBKEY_WAIT_DEPENDENCIES);

        _streamingDownloaderCollection = ShippedBundles.LoadStreamingDownloader(_settings.DefaultVariant);
        if (!IsStreamingAssetReady())
        {
            LogManager.sendLogErrorEvent("Streaming asset downloader is null", methodName: "InitOnlyStreamingMode");
            ChangeDownloadState(AssetBundleManagerState.Error);
            SetState(ServiceState.Failed);
        }
        else if (_settings.UseOnlyStreamingAsset)
        {
            ChangeDownloadState(AssetBundleManagerState.OnlyStreaming);
            SetManagerReady();
        }
        else yield return StartWithServer();
    }

    private IEnumerator StartWithServer()
    {
        TimerHelper.StartTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, TimerConstants.SUBKEY_WAIT_STREAMING_INDEX);
        var comparing = ShippedBundles.AddHashes(_streamingDownloaderCollection);
        while (!comparing.IsCompleted) yield return null;
        TimerHelper.EndTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, TimerConstants.SUBKEY_WAIT_STREAMING_INDEX);
        if (comparing.Exception?.GetBaseException() is { } error)
            LogManager.sendLogErrorEvent("Shipped bundles can't be compared, so they are fetched anew", extra: error.GetExtra());
        _downloads = new BundleDownloads(
            _settings, Status, _streamingDownloaderCollection, _connectionManager, StartRoutine, () => StartRoutine(LoadingProgress()));
        Status.GetOnGoingDownloadProgress = _downloads.GetOnGoingDownloadProgress;
        StartRoutine(LoadingProgress());
        yield return _container.New<ContentUpdate>().Run(_downloads, Status, ChangeDownloadState, () => _isBundleIndexReady = true);
        if (Status.State == AssetBundleManagerState.Error)
        {
            SetState(ServiceState.Failed); // the preloader tells the player
            yield break;
        }

        SetManagerReady();
        ChangeDownloadState(AssetBundleManagerState.Ready);
    }

    private void UnloadAssetBundle(string bundleName)
    {
        BundleStore.Unload(bundleName, withObjects: false);
        _downloads?.Forget(bundleName);
    }

    private void ChangeDownloadState(AssetBundleManagerState state)
    {
        if (Status.State == state) return;
        Status.State = state;
        _signalBus.Fire(Status);
    }

    /// <summary>Tells how far it is, until everything has arrived.</summary>
    private IEnumerator LoadingProgress()
    {
        do
        {
            _signalBus.Fire(Status);
            yield return Wait.Seconds(StatusPeriodSeconds);
        }
        while (Status.IsDownloadQueueRunning || Status.State < AssetBundleManagerState.Ready);
    }

    private Dictionary<string, string> GetHashes(bool areCached) => (_downloads?.Entries ?? [])
        .Where(entry => _downloads!.Cache.Has(entry) == areCached)
        .ToDictionary(entry => entry.Name, entry => entry.Hash, StringComparer.OrdinalIgnoreCase);

    private List<string> FindMissing(Func<AssetDownloader, bool> isWanted) =>
        _downloads == null
            ? []
            : [.. _downloads.Entries.Where(entry => isWanted(entry) && !_downloads.IsHere(entry)).Select(entry => entry.Name)];

    private void WhenHere(string bundleName, Action<bool> go)
    {
        if (_downloads == null) go(true);
        else _downloads.Get(bundleName, go);
    }

    private void Prefetch(string bundleName, Action<bool> callback, LoadRequirementType reason)
    {
        if (_downloads == null) this.CallAfterNFrame(1, () => callback(!IsDownloadRequired(bundleName)));
        else _downloads.Get(bundleName, callback, reason);
    }

    private void HandOver<T>(string bundleName, Action<T?> callback, T? asset) where T : class
    {
        _pendingLoads.End(bundleName);
        if (!_isDisposed) callback(asset);
    }

    /// <summary>How far the content is. Sizes are in bytes: those of the start, and those of what is fetched during play.</summary>
    public sealed class StatusInfo
    {
        private Amounts _start;
        private Amounts _queue;
        private bool _isQueueRunning;

        public AssetBundleManagerState State { get; internal set; } = AssetBundleManagerState.WaitingDependencies;

        /// <summary>Names the version of the content, where it came from a server.</summary>
        public string DownloaderHash { get; internal set; } = "";

        /// <summary>As much of it as people read.</summary>
        public string ShownHash => DownloaderHash[..Math.Min(8, DownloaderHash.Length)];

        /// <summary>What is fetched before play: all that the game needs, and what comes ahead.</summary>
        public int InitDownloadFileSize => _start.Wanted;
        public int RequestedFileSize => _start.Requested;
        public int CompletedFileSize => _start.Completed;

        /// <summary>What is fetched during play, until nothing more waits.</summary>
        public int QueueDownloadFileSize => _queue.Wanted;
        public int QueueRequestedFileSize => _queue.Requested;
        public int QueueCompletedFileSize => _queue.Completed;

        /// <summary>All that has come over the network, also in vain.</summary>
        public int RealDownloadedFileSize { get; private set; }

        /// <summary>Something that was asked for during play hasn't come.</summary>
        public bool IsDownloadQueueFailed { get; private set; }

        public bool IsDownloadQueueRunning
        {
            get => _isQueueRunning;
            internal set
            {
                _isQueueRunning = value;
                if (value) (IsDownloadQueueFailed, _queue.Requested, _queue.Completed) = (false, 0, 0);
            }
        }

        /// <summary>So often the game was out of sight.</summary>
        internal int PauseCount { get; set; }

        internal int ActiveFileSize => Present.Requested - Present.Completed;

        /// <summary>Of what is under way, from 0 to 1.</summary>
        internal Func<float> GetOnGoingDownloadProgress { get; set; } = () => 0;

        private float ProgressUpdatingAssets => ShareOf(_start, none: 1);
        private float ProgressDownloadQueue => ShareOf(_queue, none: 0);

        private ref Amounts Present => ref State == AssetBundleManagerState.Ready ? ref _queue : ref _start;

        /// <summary>From 0 to 1.</summary>
        public float GetProgress() => State switch
        {
            < AssetBundleManagerState.UpdatingAssets => 0.5f,
            AssetBundleManagerState.UpdatingAssets => ProgressUpdatingAssets,
            AssetBundleManagerState.Ready when IsDownloadQueueRunning => ProgressDownloadQueue,
            _ => 1,
        };

        internal void IncreaseDownloadFileSize(int bytes) => Present.Wanted += bytes;
        internal void IncreaseRequestedSize(int bytes) => Present.Requested += bytes;
        internal void IncreaseCompletedSize(int bytes) => Present.Completed += bytes;
        internal void IncreaseRealDownloadedSize(int bytes) => RealDownloadedFileSize += bytes;

        internal void EndQueue(bool hasFailed)
        {
            (IsDownloadQueueFailed, IsDownloadQueueRunning) = (hasFailed, false);
            _queue.Wanted = 0;
        }

        private float ShareOf(Amounts amounts, float none) => amounts.Wanted < 1
            ? none
            : Math.Clamp(
                ((GetOnGoingDownloadProgress() * (amounts.Requested - amounts.Completed)) + amounts.Completed) / amounts.Wanted, 0, 1);

        private struct Amounts
        {
            public int Wanted;
            public int Requested;
            public int Completed;
        }
    }
}
