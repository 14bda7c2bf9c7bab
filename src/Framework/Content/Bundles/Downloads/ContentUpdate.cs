/*
 * Brings the cached bundles up to date in one coroutine: Run picks an index by its hash, loads it,
 * compares its entries with what is here, and downloads what is missing. A helper that can't find
 * or load the index enters Error itself and gives back nothing, so Run only has to stop. State
 * changes go through Enter, which moves the timers along with them. The helpers share the fields
 * that Run sets first, so they can't be used before it. The version and hash stored after a good
 * start are what a later start without the backend falls back on.
 */
using System.Collections;
using System.Text.Json;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Content.Bundles.Downloads;

/// <summary>
/// At the start: finds out which content belongs to this version of the game, asks the player if that is much, and fetches what
/// they need now.
/// </summary>
internal sealed class ContentUpdate
{
    /// <summary>
    /// Written together, and only in Keep: the hash counts only while the version beside it is that
    /// of the running game.
    /// </summary>
    private const string PrefLastOpenedVersion = "Bundle_LastOpenedVersion";
    private const string PrefLastOpenedHash = "Bundle_LastOpenedHash";
    private const string EmbeddedHash = "EmbeddedBundleConfig";

    /// <summary>What the report of a start calls the time in each state.</summary>
    private static readonly Dictionary<AssetBundleManagerState, string> Phases = new()
    {
        [AssetBundleManagerState.DeterminingMainDownloader] = TimerConstants.SUBKEY_GET_DOWNLOADER_HASH,
        [AssetBundleManagerState.LoadingMainDownloader] = TimerConstants.SUBKEY_GET_DOWNLOADER_BUNDLE,
        [AssetBundleManagerState.CheckingAssets] = TimerConstants.SUBKEY_CHECK_ASSET_UPDATES,
        [AssetBundleManagerState.WaitingDownloadConfirmation] = TimerConstants.SUBKEY_CONFIRM_DOWNLOAD,
        [AssetBundleManagerState.UpdatingAssets] = TimerConstants.SUBKEY_ASSET_UPDATE,
    };

    [Inject] private readonly AssetBundleManagerSettings _settings = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;
    [Inject(Optional = true)] private readonly IRequirementController? _requirements = null;
    [Inject(Optional = true)] private readonly DownloadConfirmFactory? _downloadConfirmFactory = null;

    private BundleDownloads _downloads = null!; // these three by Run
    private AssetBundleManager.StatusInfo _status = null!;
    private Action<AssetBundleManagerState> _change = null!;
    /// <summary>
    /// The timer that is running now, or null if none is.
    /// </summary>
    private string? _phase;

    private bool IsOnline => _connectionManager.InternetStatus == InternetReachability.Internet;

    /// <summary>Ends in the state UpdatingAssets with all that is needed, or in Error.</summary>
    /// <param name="indexRead">From now on bundles can be asked for.</param>
    public IEnumerator Run(
        BundleDownloads downloads, AssetBundleManager.StatusInfo status, Action<AssetBundleManagerState> change, Action indexRead)
    {
        (_downloads, _status, _change) = (downloads, status, change);
        // Must come before any look into the cache, or bundles that are about to be deleted would
        // count as here.
        yield return ClearIfTooOld();
        Measure(TimerConstants.SUBKEY_WAIT_CONNECTION_CHECK);
        yield return _connectionManager.WaitForInternetCheck();
        Measure(TimerConstants.SUBKEY_WAIT_PELKO_CHECK);
        if (IsOnline) yield return _userManager.WaitForConnecting();
        Enter(AssetBundleManagerState.DeterminingMainDownloader);
        // FindIndex has already reported the failure and entered Error, so there is nothing left
        // to do but stop.
        if (FindIndex() is not { } index) yield break;

        status.DownloaderHash = index.Hash;
        Enter(AssetBundleManagerState.LoadingMainDownloader);
        AssetDownloaderCollection? collection = null;
        yield return LoadAssetDownloader(index, read => collection = read);
        if (collection == null) yield break;

        // Has to precede indexRead: from that call on others may ask for bundles, and the entries
        // must be known by then.
        downloads.SetActiveVariants(collection.AssetDownloaders);
        indexRead();
        Enter(AssetBundleManagerState.CheckingAssets);
        var (required, ahead) = CheckBundleUpdates();
        yield return AskIfMuch();
        // The answer to the question may have taken long, so the connection is looked at again.
        // Bundles that are only fetched ahead are no reason to wait or to fail.
        if (required.Count > 0) yield return _connectionManager.WaitForInternetCheck();
        if (required.Count > 0 && !IsOnline)
        {
            Fail("Bundle download required. No internet connection", ("requiredBundles", required));
            yield break;
        }

        yield return UpdateBundles([.. required, .. ahead]);
        // A bundle fetched ahead may fail without stopping the start. With "a" required and "b"
        // ahead, a failed "B" is taken out whatever its case, and Keep runs; a failed "a" remains
        // and leads to Error, so the stored index and the older bundles stay as they were.
        if (downloads.Failed.Except(ahead, StringComparer.OrdinalIgnoreCase).Any()) Enter(AssetBundleManagerState.Error);
        else Keep(index, collection);
    }

    /// <summary>Until each has come or failed.</summary>
    private IEnumerator UpdateBundles(List<string> names)
    {
        Enter(AssetBundleManagerState.UpdatingAssets);
        // Set to the full count before the first request, so an answer that comes within Get is
        // counted too. It relies on one callback for each name; with no names the wait is over at
        // once.
        var waitCount = names.Count;
        foreach (var name in names) _downloads.Get(name, _ => waitCount--);
        while (waitCount > 0) yield return null;
        // No further state follows a good end, so the last timer has to be stopped here.
        Measure(null);
    }

    private void Enter(AssetBundleManagerState state)
    {
        // A state without a phase, such as Error, gives null: the running timer ends and no other
        // starts. This happens before the change is announced, so work done in answer to it counts
        // for the new phase.
        Measure(Phases.GetValueOrDefault(state));
        _change(state);
    }

    /// <summary>The phase before it ends.</summary>
    private void Measure(string? phase)
    {
        if (_phase != null) TimerHelper.EndTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, _phase);
        if (phase != null) TimerHelper.StartTimer(TimerConstants.KEY_ASSETBUNDLE_INIT, phase);
        _phase = phase;
    }

    private IEnumerator ClearIfTooOld()
    {
        // Without a stored version the running one is compared instead. A version equal to the
        // limit keeps its cache, and an empty limit turns the clearing off.
        var last = Preferences.GetText(PrefLastOpenedVersion, App.Version);
        if (_settings.ClearCacheVersionLimit == ""
            || VersionHelper.getVersion(last) >= VersionHelper.getVersion(_settings.ClearCacheVersionLimit)) yield break;
        // The task is polled because a coroutine can't await it. A failure isn't thrown here: it
        // only changes the line in the log, and the start goes on.
        var clearing = _downloads.Cache.Clear();
        while (!clearing.IsCompleted) yield return null;
        App.Log(LogKind.Warning, clearing.Exception == null ? "Bundle cache is cleared" : "Bundle cache cannot be cleared");
    }

    /// <summary>The newest while the backend answers; else the one of the last start, if it is still here.</summary>
    private MainAssetDownloader? FindIndex()
    {
        var useLatestDownloader = IsOnline && _userManager.PelkoStatus == PelkoStatus.Online;
        var last = useLatestDownloader ? null : LastIndex();
        // When the backend can't be relied on, the last index is taken only if its bundle is
        // cached. Otherwise LatestIndex decides, and its result must be cached or the internet
        // reachable, or the start fails.
        var index = last != null && _downloads.Cache.Has(last) ? last : LatestIndex();
        if (index == null) return Fail(last == null ? "Cannot found main downloader hash" : "Cannot found latest main downloader hash");
        if (_downloads.Cache.Has(index) || IsOnline) return index;
        return Fail(
            "Asset downloader cannot be downloaded. No internet connection", ("downloaderHash", index.Hash),
            ("lastOpenedVersion", Preferences.GetText(PrefLastOpenedVersion)), ("lastOpenedHash", Preferences.GetText(PrefLastOpenedHash)));
    }

    private static bool IsLastOpenedWithSameVersion() => Preferences.GetText(PrefLastOpenedVersion) == App.Version;

    /// <summary>
    /// After a change of version the stored hash belongs to the content of another game version, so
    /// the embedded one is used, as it is when no hash is stored.
    /// </summary>
    private MainAssetDownloader? LastIndex()
    {
        var hash = IsLastOpenedWithSameVersion() ? Preferences.GetText(PrefLastOpenedHash) : "";
        return IndexOf(hash != "" ? hash : Assets.Resource<string>(EmbeddedHash));
    }

    /// <summary>
    /// The server settings name it for each version of the game; makers may have one of their own. Where they don't, it is the one with
    /// which the game was built, if that is known.
    /// </summary>
    private MainAssetDownloader? LatestIndex()
    {
        // Only major and minor count: 1.4.2 and 1.4.7 both read the setting "1.4", and staff try
        // "1.4-staff" first.
        var key = Version.Parse(App.Version).ToString(2);
        var setting = _userManager.GetUserType() == UserType.Staff ? _userManager.getSettings(key + "-staff") : null;
        if (string.IsNullOrEmpty(setting)) setting = _userManager.getSettings(key);
        // The embedded hash replaces only a setting that is missing or empty. One that can't be
        // read, or doesn't name this operating system, gives null and so no index.
        return IndexOf(string.IsNullOrEmpty(setting) ? Assets.Resource<string>(EmbeddedHash) : ReadHash(setting));
    }

    /// <summary>
    /// Takes whatever was read, null and malformed text included, and answers null for it, so
    /// callers needn't check first.
    /// </summary>
    private MainAssetDownloader? IndexOf(string? hash) =>
        hash != null && Hash128.IsHash(hash) ? new(_settings.DefaultVariant, hash) : null;

    /// <summary>None, with a line in the log, from a setting that can't be read.</summary>
    private static string? ReadHash(string setting)
    {
        try
        {
            // The setting is a JSON object with one hash for each operating system, and a system
            // it doesn't list gives null.
            return JsonSupport.LoadFromString<Dictionary<string, string>>(setting)
                .GetValueOrDefault(AssetBundleManager.GetOperatingSystemKey());
        }
        catch (JsonException e)
        {
            LogManager.sendLogErrorEvent("Cannot read which content belongs to this version", extra: e.GetExtra());
            return null;
        }
    }

    /// <summary>
    /// Calls done only with an index that has at least one entry. In the other cases it enters
    /// Error and leaves done uncalled, which Run notices by its collection still being null.
    /// </summary>
    private IEnumerator LoadAssetDownloader(MainAssetDownloader index, Action<AssetDownloaderCollection> done)
    {
        var bundle = new AssetBundleWithState(index);
        yield return _downloads.GetBundleWithDependencies(bundle);
        if (bundle.BundleState != AssetBundleWithState.State.Loaded)
        {
            Enter(AssetBundleManagerState.Error); // why it hasn't come is in the log
            yield break;
        }

        AssetDownloaderCollection? read = null;
        // The index has the same name as the bundle it lies in, hence the name twice.
        yield return Assets.Load<AssetDownloaderCollection>(index.Name, index.Name, collection => read = collection);
        if (read is { AssetDownloaders.Count: > 0 }) done(read);
        else Fail("Asset downloader is null or empty");
    }

    /// <summary>What must be there before play, and what is only fetched ahead.</summary>
    private (List<string> Required, List<string> Ahead) CheckBundleUpdates()
    {
        var (required, ahead) = (new List<string>(), new List<string>());
        foreach (var entry in _downloads.Entries.Where(entry => !_downloads.IsHere(entry)))
        {
            // Required is tested first, so an entry never lands in both lists. A text bundle whose
            // language requirement isn't met, with AlwaysFalse for fetching ahead, lands in
            // neither, and its size isn't added.
            if (_requirements.IsMet(entry.Requirement)) required.Add(entry.Name);
            else if (IsOnline && _requirements.IsMet(entry.PrefetchRequirement)) ahead.Add(entry.Name);
            else continue;
            _status.IncreaseDownloadFileSize(entry.FileSize);
        }
        return (required, ahead);
    }

    /// <summary>
    /// A negative limit never asks. The size must exceed the limit: with 1000, a download of 1000
    /// bytes starts unasked and one of 1001 doesn't.
    /// </summary>
    private bool ShouldGiveDownloadWarningBySize(int bytes) =>
        _settings.DownloadWarningLimit >= 0 && _settings.DownloadWarningLimit < bytes;

    private IEnumerator AskIfMuch()
    {
        if (!ShouldGiveDownloadWarningBySize(_status.InitDownloadFileSize)) yield break;
        Enter(AssetBundleManagerState.WaitingDownloadConfirmation);
        var info = new DownloadInfo(_status.InitDownloadFileSize);
        var question = _downloadConfirmFactory?.Invoke(info) ?? new DownloadConfirmAlways();
        while (!question.IsConfirmed()) yield return null;
    }

    /// <summary>The next start may rely on it; what came before can go.</summary>
    private void Keep(MainAssetDownloader index, AssetDownloaderCollection collection)
    {
        Preferences.Set(PrefLastOpenedVersion, App.Version);
        Preferences.Set(PrefLastOpenedHash, index.Hash);
        // The index is a cached bundle too but not among its own entries, so its hash is added;
        // without it the next offline start would find its index deleted. Nobody waits for the
        // deletion, so it doesn't hold up the start.
        DeleteOldAssetBundles([.. collection.AssetDownloaders.Select(entry => entry.Hash), index.Hash]).Forget();
    }

    private async Task DeleteOldAssetBundles(HashSet<string> hashes)
    {
        var freed = 0L;
        try
        {
            // The callback hands over the number of bytes freed, which the event below reports
            // only if the deletion went through.
            await _downloads.Cache.DeleteOthers(hashes, bytes => freed = bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            App.Log(LogKind.Warning, "Old bundles can't be deleted: " + e.Message); // the next start tries again
            return;
        }
        LogManager.sendLogEvent("Asset Bundle cache clear completed", extra: new Dictionary<string, object?> { ["spaceFreed"] = freed });
    }

    /// <summary>
    /// Always returns null, so that FindIndex can report and give up in one statement. A detail
    /// replaces an entry of the same name in the connection's extra data.
    /// </summary>
    private MainAssetDownloader? Fail(string message, params (string Name, object? Value)[] details)
    {
        var extra = _connectionManager.GetExtra();
        foreach (var (name, value) in details) extra[name] = value;
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(AssetBundleManager), "InitNormalMode", extra);
        Enter(AssetBundleManagerState.Error);
        return null;
    }
}
