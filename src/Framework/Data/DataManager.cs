using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Conflicts;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data;

/// <summary>
/// The player's save. A feature reads its record when it starts, works on it, and hands it over with
/// <see cref="SetData(string, SerializableData)"/> in the same call in which it pays or is paid, so that every written
/// save holds both the deed and its price.
/// </summary>
public sealed class DataManager : Service, IManager, IDataManager, IDataStorageModifier
{
    private const double LongestSaveSeconds = 10;
    private const float SecondsToNextSave = 0.5f;
    private const float SecondsToNextLoad = 60;

    private static readonly PerGame<Action<DataErrorType>?> DataErrorListeners = new();
    private static readonly PerGame<Action?> LocalReadyListeners = new();

    [Inject] private readonly IUserManager _userManager = null!;
    [Inject(Id = IDataStorage.LocalId)] private readonly IDataStorage _localStorage = null!;
    [Inject(Id = IDataStorage.CloudId)] private readonly IDataStorage _cloudStorage = null!;
    [Inject] private readonly IDataConflictController _conflictController = null!;
    [Inject] private readonly IDataLogGenerator _logGenerator = null!;
    [Inject] private readonly IDataSelectionController _selectionController = null!;
    [Inject] private readonly Losses _losses = null!;

    private LiveData _live = null!; // these two are made in OnCreate, of what was injected
    private DataReconciler _reconciler = null!;
    private bool _isReadyForCloud;
    private bool _isWaitingToSync;
    private bool _isSaveLost; // this device had one, and no copy of it can be used

    /// <summary>This device's save waits for a mended patch. An empty cloud mustn't take its place.</summary>
    private bool _isSaveUnpatched;

    /// <summary>The save, or its cloud copy, can't be used.</summary>
    public static event Action<DataErrorType> OnDataError
    {
        add => DataErrorListeners.Value += value;
        remove => DataErrorListeners.Value -= value;
    }

    /// <summary>The game begins with this device's save. The cloud hasn't answered yet.</summary>
    public static event Action OnLocalReady { add => LocalReadyListeners.Value += value; remove => LocalReadyListeners.Value -= value; }

    /// <summary>While any name is held, nothing is written to this device.</summary>
    public LockTracker ForceDisableLocalSync => _live.ForceDisableLocalSync;

    /// <summary>While any name is held, nothing is written to the cloud.</summary>
    public LockTracker ForceDisableCloudSync => _live.ForceDisableCloudSync;

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    /// <summary>The live record itself; none if the keyword has another type of record.</summary>
    /// <exception cref="InvalidOperationException">The save isn't loaded yet.</exception>
    public T? GetData<T>(string keyword) where T : SerializableData
    {
        ThrowUnlessReady();
        return LiveData.Get(keyword) as T;
    }

    /// <summary>Makes the record the live one, and sees to it that it is written. Keywords that don't exist are ignored.</summary>
    /// <exception cref="InvalidOperationException">The save isn't loaded yet.</exception>
    public void SetData(string keyword, SerializableData record)
    {
        ThrowUnlessReady();
        if (!string.IsNullOrEmpty(keyword) && WispDataConstants.typeDict.ContainsKey(keyword)) _live.Set(keyword, record);
    }

    public void SetData(string keyword, SerializableData record, bool sync)
    {
        SetData(keyword, record);
        if (sync && !_isWaitingToSync) StartRoutine(SyncDataDelayed());
    }

    public void SyncData(bool syncToCloud, ResultHandler? localSaveCallback = null, ResultHandler? cloudSaveCallback = null)
    {
        ThrowUnlessReady();
        _live.SyncDataInternal(syncToCloud, localSaveCallback, cloudSaveCallback);
    }

    /// <summary>To this device only.</summary>
    public void Save() => SyncData(false);

    /// <summary>Brings this very moment to this device and to the cloud, before somebody else goes on here.</summary>
    /// <param name="callback">Told whether both have it.</param>
    public void SaveEverywhere(ResultHandler callback) => StartRoutine(SaveEverywhereInTime(callback));

    /// <summary>
    /// Brings the records as they are now to this device and to the cloud, for a game that is about to begin again with them. Nothing that
    /// its services still hold or change follows.
    /// </summary>
    /// <param name="callback">Told whether both have it.</param>
    public void SaveAndClose(ResultHandler callback) => StartRoutine(SaveLast(callback));

    /// <summary>Another game may have written to the cloud. The next save brings it in line with this one.</summary>
    public void CompareWithCloud()
    {
        if (_cloudStorage.IsReady) _cloudStorage.Compare();
    }

    /// <summary>This game has once read the save in the cloud, or never will.</summary>
    public bool HasReadCloud =>
        !_cloudStorage.EnableLoad || _cloudStorage.GetData(WispDataConstants.WISPDATA_KEYWORD_APPINFO) != null;

    /// <summary>Another game has taken over the save in the cloud since this one read it there.</summary>
    /// <param name="there">As it is now.</param>
    public bool IsTakenOver(WispAppInfoData there) =>
        _cloudStorage.GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO) is { } known
            && there.LastUpdateTime > known.LastUpdateTime;

    /// <summary>What is on its way to the cloud may be older than what another game has brought there since.</summary>
    public void InterruptCloudSave() => _cloudStorage.Interrupt();

    public override void Dispose()
    {
        if (IsReady()) _live.SyncNow();
    }

    protected override void OnCreate()
    {
        _live = new(_localStorage, _cloudStorage);
        _reconciler = new(_live, _localStorage, _cloudStorage, _userManager, _conflictController, _logGenerator, _selectionController);
    }

    protected override IEnumerator InitializeManager()
    {
        Listen<PlayerChangedSignal>(OnPlayerChanged);
        Listen<AppUserIdConflictSignal>(OnPlayerChanged);
        Listen<RealUserCreatedSignal>(OnRealUserCreated);

        if (!DiskUtils.AllocateBufferFile())
        {
            SetState(ServiceState.Failed);
            yield break;
        }
        if (!_localStorage.EnableLoad && !_cloudStorage.EnableLoad)
        {
            SetManagerReady();
            yield break;
        }

        if (_userManager.BrandNewUser)
        {
            while (_userManager.PelkoStatus == PelkoStatus.Connecting) yield return null;
            if (_userManager.PelkoStatus == PelkoStatus.Offline) _localStorage.InitWithData(DefaultDocument(), OnNewOfflineDocument);
            else _localStorage.InitEmpty(isSuccess => _isReadyForCloud = isSuccess);
        }
        else _localStorage.LoadData(OnLocalLoaded);
        _cloudStorage.LoadData(OnCloudLoaded);
    }

    protected override void SetManagerReady()
    {
        var wasReady = IsReady();
        base.SetManagerReady();
        if (!wasReady) LogManager.LogAccess();
    }

    /// <summary>
    /// The other managers save themselves when the game is paused, in an order that nobody knows, and perhaps no frame
    /// follows. So they hand their records over here, before the one write that counts.
    /// </summary>
    protected override void OnApplicationPause(bool paused)
    {
        if (!paused || !IsReady()) return;
        HandOverAll();
        _live.SyncNow();
    }

    private IEnumerator SaveEverywhereInTime(ResultHandler callback)
    {
        HandOverAll();
        var (isHere, isThere) = (false, false);
        for (var end = Time.RealNow + LongestSaveSeconds; !(isHere && isThere) && Time.RealNow < end;)
        {
            // Also after one that was under way: it may have begun before the last changes.
            var isAnswered = false;
            SyncData(true, isStored => isHere = isStored, isStored => (isThere, isAnswered) = (isStored, true));
            while (!isAnswered && Time.RealNow < end) yield return null;

            // Whoever refuses it isn't asked again in every frame.
            yield return isHere && isThere ? null : Wait.RealSeconds(SecondsToNextSave);
        }
        callback(isHere && isThere);
    }

    private IEnumerator SaveLast(ResultHandler callback)
    {
        var (isHere, isThere, isAnswered) = (false, false, false);
        SyncData(true, isStored => isHere = isStored, isStored => (isThere, isAnswered) = (isStored, true));
        _live.Close();
        for (var end = Time.RealNow + LongestSaveSeconds; !isThere && Time.RealNow < end;)
        {
            while (!isAnswered && Time.RealNow < end) yield return null;
            if (isThere || !_live.IsCloudOpen) break;

            // Another save was under way, or the cloud has refused this one. Its store holds it meanwhile.
            yield return Wait.RealSeconds(SecondsToNextSave);
            isAnswered = false;
            _cloudStorage.SyncData(isStored => (isThere, isAnswered) = (isStored, true));
        }

        callback(isHere && isThere);
    }

    private static void HandOverAll()
    {
        foreach (var manager in Scenes.All<Manager>()) HandOver(manager);
    }

    // One that can't mustn't cost all the others.
    private static void HandOver(Manager manager)
    {
        try
        {
            manager.Save();
        }
        catch (Exception e)
        {
            var extra = e.GetExtra();
            extra["manager"] = manager.GetType().Name;
            LogManager.sendLogErrorEvent("A manager cannot save", LogPriority.HIGH, nameof(DataManager), nameof(HandOver), extra);
        }
    }

    /// <summary>
    /// The backend has never heard of the player, so nothing of theirs is worth waiting for. Mostly the game was killed after they had got
    /// their id, but before their first save.
    /// </summary>
    private bool IsUnknownToCloud => _userManager is { IsOfflineStart: true, PelkoStatus: PelkoStatus.Offline };

    private string DefaultDocument() => Assets.Resource<string>(OfflineStartNames.NewPlayer(_userManager.DevelopmentPlatform)) ?? "";

    private void OnNewOfflineDocument(bool isSuccess)
    {
        if (!isSuccess) return;
        AdoptLocalRecords();
        LiveData.AppInfo.LastDevice = _userManager.GetUserDeviceID();
        _live.MarkLocal(WispDataConstants.WISPDATA_KEYWORD_APPINFO);
        StartInPlay();
        _isReadyForCloud = true;
    }

    private void OnLocalLoaded(DataStorageLoadResult loadResult)
    {
        switch (loadResult)
        {
            case DataStorageLoadResult.Disabled:
                _isReadyForCloud = true;
                break;
            case DataStorageLoadResult.Success:
                AdoptLocalRecords();
                StartInPlay();
                _isReadyForCloud = true;
                break;
            case DataStorageLoadResult.Failed:
                _isSaveLost = SaveCopies.IsExpected;
                if (SaveCopies.IsAnyKnown)
                    LogManager.sendLogErrorEvent("Local Data is not OK", LogPriority.HIGH, nameof(DataManager), "Start");
                StartRoutine(BeginAnew(DataErrorType.Local));
                break;
            case DataStorageLoadResult.UpdaterFailed when _userManager.IsOfflineStart:
                // No copy in the cloud could take its place. The store goes on holding it: if they get an account now, it moves there.
                InvokeDataError(DataErrorType.LocalUpdaterFailed);
                break;
            case DataStorageLoadResult.UpdaterFailed:
                _isSaveUnpatched = _isSaveLost = true;
                StartRoutine(BeginAnew(DataErrorType.LocalUpdaterFailed));
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(loadResult), loadResult, null);
        }
    }

    private void AdoptLocalRecords()
    {
        _localStorage.CopyAllData(WispDataConstants.dataDict);

        // Patches may have changed some.
        _localStorage.SyncData(null);
    }

    /// <summary>Where the game may be played offline, it begins before the cloud has answered.</summary>
    private void StartInPlay()
    {
        if (!_userManager.IsOfflineModeEnabled()) return;
        _reconciler.IsInPlay = true;
        SetManagerReady();
        LocalReadyListeners.Value?.Invoke();
    }

    /// <summary>
    /// This device has nothing that can be used. Online, the cloud's copy will take its place. Whom no cloud knows begins a new game.
    /// </summary>
    private IEnumerator BeginAnew(DataErrorType error)
    {
        while (_userManager.PelkoStatus == PelkoStatus.Connecting) yield return null;
        if (IsUnknownToCloud)
        {
            _localStorage.InitWithData(DefaultDocument(), OnNewOfflineDocument);
            yield break;
        }

        _localStorage.InitEmpty(isSuccess => _isReadyForCloud = isSuccess);
        if (_userManager.PelkoStatus == PelkoStatus.Offline) InvokeDataError(error);
    }

    private void OnCloudLoaded(DataStorageLoadResult loadResult)
    {
        switch (loadResult)
        {
            case DataStorageLoadResult.Disabled:
                break;
            case DataStorageLoadResult.Success:
                StartRoutine(CheckDataConflict());
                break;
            case DataStorageLoadResult.Failed:
                LogManager.sendLogErrorEvent("Cloud Data is not OK", LogPriority.HIGH, nameof(DataManager), "Start");
                if (_reconciler.IsInPlay) StartRoutine(LoadCloudAgain());
                else InvokeDataError(DataErrorType.Server);
                break;
            case DataStorageLoadResult.UpdaterFailed:
                InvokeDataError(DataErrorType.ServerUpdaterFailed);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(loadResult), loadResult, null);
        }
    }

    /// <summary>
    /// Whoever plays already has all they need here. Their save goes to the cloud as soon as that can tell what it holds.
    /// </summary>
    private IEnumerator LoadCloudAgain()
    {
        yield return Wait.RealSeconds(SecondsToNextLoad);
        _cloudStorage.LoadData(OnCloudLoaded);
    }

    private bool HasCloudSave() =>
        _cloudStorage.GetData<WispAppInfoData>(WispDataConstants.WISPDATA_KEYWORD_APPINFO) is { IsOfSave: true };

    private IEnumerator CheckDataConflict()
    {
        while (!_isReadyForCloud) yield return null;
        var hasCloudSave = HasCloudSave(); // afterwards it holds what is played here
        if (_isSaveUnpatched && !hasCloudSave) InvokeDataError(DataErrorType.LocalUpdaterFailed);
        else _reconciler.CheckDataConflict(OnCloudSyncReady);
        if (_isSaveLost && hasCloudSave) _losses.Note(Loss.Save); // the older copy has just taken its place
    }

    private void OnCloudSyncReady()
    {
        // The start may have ended in an error while the player was still choosing.
        if (ServiceState.IsTerminalState() && !IsReady()) return;
        _reconciler.IsInPlay = false;
        SetManagerReady();
        SyncData(true);
    }

    private IEnumerator SyncDataDelayed()
    {
        _isWaitingToSync = true;
        yield return null;
        _isWaitingToSync = false;
        SyncData(true);
    }

    private void InvokeDataError(DataErrorType type)
    {
        if (!IsReady()) SetState(ServiceState.Failed);
        DataErrorListeners.Value?.Invoke(type);
    }

    // Their save stays where it is: they may come back.
    private void OnPlayerChanged()
    {
        ForceDisableLocalSync.Add("PlayerChanged");
        ForceDisableCloudSync.Add("PlayerChanged");
        SaveCopies.BeginForOther();
    }

    private void OnRealUserCreated(RealUserCreatedSignal signal)
    {
        _localStorage.ResetDataSource();

        // Only now, or the save that was just written would already delete the old files.
        new SaveCopies(signal.NewUserId).NoteFormer(signal.OldUserId);
    }

    private void ThrowUnlessReady()
    {
        if (!IsReady()) throw new InvalidOperationException("DataManager is not ready!");
    }
}
