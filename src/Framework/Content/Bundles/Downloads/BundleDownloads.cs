using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Connection;
using State = BrindleCove.Framework.Content.Bundles.Downloads.AssetBundleWithState.State;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>
/// Brings bundles onto this machine before they are read: those that ship with the game lie here already, newer ones come from
/// the content server, some at a time, and stay.
/// </summary>
internal sealed class BundleDownloads(
    AssetBundleManagerSettings settings, AssetBundleManager.StatusInfo status, AssetDownloaderCollection shipped,
    ConnectionManager connection, Func<IEnumerator, Routine> start, Action announce)
{
    private const float FirstByteReceivedTimeoutDuration = 60;
    private const float DownloadSeconds = 3600;
    private const int FramesBetweenTries = 3;

    private readonly Dictionary<string, AssetDownloader> _activeDownloaderVariants = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, AssetBundleWithState> _loadedAssetBundles = new(StringComparer.OrdinalIgnoreCase);
    private readonly Queue<AssetBundleWithState> _downloadQueue = [];
    private readonly List<HttpCall> _requests = [];
    private int _activeDownloadCount;
    private bool _isDisposed;

    public BundleCache Cache { get; } = new();

    /// <summary>What the index lists for this machine.</summary>
    public IReadOnlyCollection<AssetDownloader> Entries => _activeDownloaderVariants.Values;

    /// <summary>Their last try failed.</summary>
    public IEnumerable<string> Failed =>
        _loadedAssetBundles.Values.Where(bundle => bundle.BundleState == State.Error).Select(bundle => bundle.Name);

    /// <summary>From 0 to 1, of what is under way.</summary>
    public float GetOnGoingDownloadProgress() =>
        _requests.Count == 0 || status.ActiveFileSize == 0
            ? 0
            : Math.Clamp((float)_requests.Sum(request => request.Received) / status.ActiveFileSize, 0, 1);

    /// <summary>What an earlier start has fetched is read from now on, also by those who don't ask here.</summary>
    public void SetActiveVariants(IEnumerable<AssetDownloader> entries)
    {
        foreach (var entry in entries.Where(entry => settings.ActiveVariants.Contains(entry.Variant) && BundleCache.CanHold(entry)))
            _activeDownloaderVariants[entry.Name] = entry;
        foreach (var entry in _activeDownloaderVariants.Values) Place(entry);
    }

    /// <summary>The game came with this version. Another size or file name makes no other bundle: the hash tells.</summary>
    public bool IsShipped(AssetVersionInfo bundle) => shipped.GetAssetDownloader(bundle.Name, bundle.Variant)?.Hash128 == bundle.Hash128;

    /// <summary>It needn't be fetched.</summary>
    public bool IsHere(AssetVersionInfo bundle) => IsShipped(bundle) || Cache.Has(bundle);

    public bool IsDownloadRequired(string bundleName) =>
        !_activeDownloaderVariants.TryGetValue(bundleName, out var entry) || !IsHere(entry);

    /// <summary>What the index lists under that name, if it does.</summary>
    public AssetDownloader? Find(string bundleName) => _activeDownloaderVariants.GetValueOrDefault(bundleName);

    /// <summary>Why somebody has asked for those that aren't there yet.</summary>
    public Dictionary<string, LoadRequirementType> GetLoadingBundleRequirements() => _loadedAssetBundles.Values
        .Where(bundle => bundle.BundleState != State.Loaded).ToDictionary(bundle => bundle.Name, bundle => bundle.RequirementType);

    /// <summary>
    /// Calls back with whether the bundle can be read: at once if it is here or no index lists it, else in a later frame. One that
    /// failed is tried again, once the game runs.
    /// </summary>
    public void Get(string bundleName, Action<bool> callback, LoadRequirementType reason = LoadRequirementType.Requirement)
    {
        if (!_activeDownloaderVariants.TryGetValue(bundleName, out var entry))
        {
            var fault = bundleName == "" ? "Given bundleName is invalid" : "Bundle does not exist in active variants";
            LogManager.sendLogErrorEvent(
                fault + ". Check Details!", LogPriority.LOW, nameof(AssetBundleManager), "GetAssetBundle",
                new Dictionary<string, object?> { ["bundleName"] = bundleName });
            callback(false);
            return;
        }

        var (bundle, isPlaying) = (BundleOf(entry), status.State == AssetBundleManagerState.Ready);
        if (isPlaying) ResetErrorStates(bundle);
        if (bundle.BundleState == State.Init)
        {
            if (isPlaying && !IsHere(bundle)) Enqueue(bundle, reason);
            else start(GetBundleWithDependencies(bundle));
        }
        start(GetAssetBundleRoutine(bundle, callback));
    }

    /// <summary>Brings it here, and before it what it depends on. Others call it only for the index itself, which no index lists.</summary>
    public IEnumerator GetBundleWithDependencies(AssetBundleWithState bundle)
    {
        yield return UpdateDependencyState(bundle);
        if (!bundle.CanDownload) yield break;

        while (IsMaxConcurrentDownloadReached()) yield return null;
        var isHere = IsHere(bundle);
        var bytes = isHere ? 0 : bundle.FileSize;
        _activeDownloadCount++;
        status.IncreaseRequestedSize(bytes);
        bundle.BundleState = State.Downloading;
        if (!isHere) yield return Download(bundle);
        if (!_isDisposed && bundle.BundleState != State.Error)
        {
            Place(bundle);
            bundle.BundleState = State.Loaded;
        }
        status.IncreaseCompletedSize(bytes);
        _activeDownloadCount--;
    }

    /// <summary>It has left the memory.</summary>
    public void Forget(string bundleName)
    {
        if (_loadedAssetBundles.TryGetValue(bundleName, out var bundle) && bundle.CanUnload) _loadedAssetBundles.Remove(bundleName);
    }

    /// <summary>What was fetched of it. Until it is fetched anew, the shipped one has to do. False: another program holds it.</summary>
    public bool Delete(string bundleName)
    {
        var isGone = Cache.Delete(bundleName);
        Forget(bundleName);
        if (Find(bundleName) is { } entry) Place(entry);
        return isGone;
    }

    public void Dispose()
    {
        _isDisposed = true;
        foreach (var request in _requests) request.Abort();
    }

    /// <summary>Until a newer one is here, the shipped one has to do.</summary>
    private void Place(AssetVersionInfo bundle) =>
        BundleStore.Place(bundle.Name, !IsShipped(bundle) && Cache.Has(bundle) ? Cache.FolderOf(bundle) : null);

    private AssetBundleWithState BundleOf(AssetDownloader entry)
    {
        if (!_loadedAssetBundles.TryGetValue(entry.Name, out var bundle)) _loadedAssetBundles.Add(entry.Name, bundle = new(entry));
        return bundle;
    }

    private void ResetErrorStates(AssetBundleWithState bundle)
    {
        var dependencies = (bundle.Dependencies ?? []).Select(name => _loadedAssetBundles.GetValueOrDefault(name))
            .OfType<AssetBundleWithState>();
        foreach (var failed in dependencies.Append(bundle).Where(one => one.BundleState == State.Error).ToList())
            (failed.BundleState, failed.ErrorMessage) = (State.Init, "");
    }

    private void Enqueue(AssetBundleWithState bundle, LoadRequirementType reason)
    {
        (bundle.BundleState, bundle.RequirementType) = (State.Waiting, reason);
        _downloadQueue.Enqueue(bundle);
        status.IncreaseDownloadFileSize(bundle.FileSize);
        if (status.IsDownloadQueueRunning) return;
        status.IsDownloadQueueRunning = true;
        announce();
        start(ProcessDownloadQueue());
    }

    private IEnumerator ProcessDownloadQueue()
    {
        yield return null; // what is asked for in the same frame joins in
        var hasFailed = false;
        while (_downloadQueue.TryDequeue(out var bundle))
        {
            if (bundle.BundleState == State.Waiting) yield return GetBundleWithDependencies(bundle); // or one before it needed it
            hasFailed |= bundle.BundleState == State.Error;
        }
        status.EndQueue(hasFailed);
        announce();
    }

    private IEnumerator GetAssetBundleRoutine(AssetBundleWithState bundle, Action<bool> callback)
    {
        while (!bundle.IsCompleted) yield return null;
        if (!_isDisposed) callback(bundle.BundleState == State.Loaded);
    }

    private bool IsMaxConcurrentDownloadReached() => _activeDownloadCount >= settings.MaxConcurrentDownload;

    /// <summary>Lets it wait for what it depends on. Then it can be downloaded, or has failed like them.</summary>
    private IEnumerator UpdateDependencyState(AssetBundleWithState bundle)
    {
        bundle.BundleState = State.WaitingDependency;
        var dependencies = (bundle.Dependencies ?? []).Select(name => _activeDownloaderVariants.GetValueOrDefault(name)).ToList();
        foreach (var dependency in dependencies.OfType<AssetDownloader>().Select(BundleOf)
            .Where(dependency => dependency.BundleState is State.Init or State.Waiting)) // perhaps behind this one
            start(GetBundleWithDependencies(dependency));
        while (dependencies.Any(entry => entry != null && !BundleOf(entry).IsCompleted)) yield return null;
        if (dependencies.Any(entry => entry == null || BundleOf(entry).BundleState == State.Error))
            bundle.Fail("Dependent bundle failed to load");
        else bundle.BundleState = State.WaitingDownload;
    }

    private string GetServerBundleUrl(AssetVersionInfo bundle) =>
        $"{settings.Url}{AssetBundleManager.GetOperatingSystemKey()}/{bundle.FileName}";

    private IEnumerator Download(AssetBundleWithState bundle)
    {
        var address = GetServerBundleUrl(bundle);
        var (pauses, network, internet) = (status.PauseCount, connection.NetworkChangedTime, connection.InternetChangedTime);
        var (error, answer) = ("", 0);
        for (var tries = 0; tries <= settings.BundleRetryLimit && !_isDisposed; tries++)
        {
            for (var frame = 0; tries > 0 && frame < FramesBetweenTries; frame++) yield return null;
            AssetBundleManager.LogWarning($"Loading bundle uncached: [ {bundle.Name} ] from address: {address} - retryCount: {tries}");
            yield return TryDownload(bundle, address, (problem, code) => (error, answer) = (problem, code));
            if (error.Length == 0) yield break;
        }

        bundle.Fail(error);
        LogManager.sendLogErrorEvent(
            "Cannot load requested bundle", LogPriority.LOW, nameof(AssetBundleManager), "Internal_GetBundle",
            new Dictionary<string, object?>(connection.GetExtra())
            {
                ["address"] = address,
                ["bundleName"] = bundle.Name,
                ["bundleHash"] = bundle.Hash,
                ["bundleFileName"] = bundle.FileName,
                ["bundleCrc"] = bundle.Crc,
                ["responseCode"] = answer,
                ["errorMessage"] = error,
                ["isPaused"] = status.PauseCount != pauses,
                ["isNetworkStatusChanged"] = connection.NetworkChangedTime > network,
                ["isInternetStatusChanged"] = connection.InternetChangedTime > internet,
            });
    }

    /// <param name="bundle">Lies in the cache afterwards.</param>
    /// <param name="address">Of its file.</param>
    /// <param name="done">Gets what went wrong, or "", and what the server has answered.</param>
    private IEnumerator TryDownload(AssetBundleWithState bundle, string address, Action<string, int> done)
    {
        var request = Http.Send(new HttpRequest("GET", address) { TotalSeconds = DownloadSeconds }, _ => { });
        _requests.Add(request); // until it is unpacked, or the progress would fall back
        yield return SendWebRequestWithTimeout(request);
        status.IncreaseRealDownloadedSize((int)request.Received);
        var error = $"{request.End} -> {request.Status} {request.Reason}";
        if (request is { End: HttpEnd.Finished, Status: 200 })
        {
            var unpacking = Cache.Store(bundle, request.Body);
            while (!unpacking.IsCompleted) yield return null;
            error = unpacking.Exception?.GetBaseException().Message ?? "";
        }
        _requests.Remove(request);
        done(error, request.Status);
    }

    /// <summary>Until it has ended. One without an answer is given up.</summary>
    private static IEnumerator SendWebRequestWithTimeout(HttpCall request)
    {
        var asked = Timestamp.GetScreenOnTime();
        while (!request.IsDone)
        {
            if (request.Received == 0 && Timestamp.GetScreenOnTime() - asked > FirstByteReceivedTimeoutDuration) request.Abort();
            yield return null;
        }
    }
}
