using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data.Patches;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// The copy of the save on the backend, one document for each record. A record counts as changed until the backend has
/// confirmed it, whatever happens to the batch it travelled in.
/// </summary>
public sealed class CloudDataStorage : IDataStorage
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly VersionUpdater _versionUpdater = null!;

    private readonly Dictionary<string, SerializableData> _records = [];
    private readonly ChangedKeywords _changed = new();
    private Dictionary<string, DataSyncer> _dataSyncers = [];
    private LoadDataHandler? _postponedCallback;
    private CancellationTokenSource _interruption = new();
    private bool _isSyncing;
    private bool _hasSavedMeanwhile;
    private bool _mustLearnAgain;

    [Inject(Id = IDataStorage.EnableLoadId)] public bool EnableLoad { get; private set; }
    [Inject(Id = IDataStorage.EnableSyncId)] public bool EnableSync { get; private set; }
    public bool IsReady { get; private set; }

    public void Clear(ResultHandler callback) => throw new NotSupportedException();
    public void InitEmpty(ResultHandler callback) => throw new NotSupportedException();
    public void InitWithData(string data, ResultHandler callback) => throw new NotSupportedException();
    public void ResetDataSource() => throw new NotSupportedException();

    /// <summary>Offline, the answer waits for the first connection.</summary>
    public void LoadData(LoadDataHandler callback)
    {
        if (!EnableLoad)
        {
            callback(DataStorageLoadResult.Disabled);
            return;
        }
        if (_userManager.PelkoStatus != PelkoStatus.Online)
        {
            _postponedCallback = callback;
            _userManager.OnWispConnect += PostponedLoad;
            return;
        }

        Fetch(
            (response, syncers) => Accept(response, syncers, callback),
            () => callback(DataStorageLoadResult.Failed));
    }

    public void Compare() => LearnAgain();
    public void Interrupt() => _interruption.Cancel();

    public void SyncData(ResultHandler? callback)
    {
        if (!EnableSync || _isSyncing)
        {
            callback?.Invoke(false);
            return;
        }

        _isSyncing = true;
        _interruption = new();
        var client = _userManager.client!;
        var unconfirmed = new HashSet<string>(_changed.TakeAll());
        client.startBatch();
        foreach (var keyword in unconfirmed.ToList())
            _dataSyncers[keyword].PersistAsync(_records[keyword], _ => unconfirmed.Remove(keyword), _ => { });
        client.sendBatchAsync(() => Conclude(unconfirmed, callback), error =>
        {
            LogUnlessOffline(error, "Sync batch failed.", nameof(SyncData));
            Conclude(unconfirmed, callback);
        }, _interruption.Token);
    }

    /// <summary>The game can't wait for the network; what is unconfirmed goes out after the next start.</summary>
    public bool SyncDataNow() => false;

    public T? GetData<T>(string keyword) where T : SerializableData => GetData(keyword) as T;

    public SerializableData? GetData(string keyword) => _records.GetValueOrDefault(keyword);

    public bool SetData(string keyword, SerializableData record)
    {
        if (!_records.ContainsKey(keyword)) return false;
        _records[keyword] = record;
        _changed.Add(keyword);
        return true;
    }

    public void CopyAllData(IDictionary<string, SerializableData> into)
    {
        foreach (var (keyword, record) in _records) into[keyword] = record;
    }

    private void PostponedLoad()
    {
        _userManager.OnWispConnect -= PostponedLoad;
        var callback = _postponedCallback!;
        _postponedCallback = null;
        LoadData(callback);
    }

    private void ClientConnected()
    {
        IsReady = true;
        LearnAgain();
    }

    /// <summary>
    /// Learns again what the backend holds. The records here stay, with their marks, and so do the
    /// old syncers until the answer is there, so that no change is lost.
    /// </summary>
    private void LearnAgain()
    {
        _mustLearnAgain = _hasSavedMeanwhile = false;
        Fetch(
            (response, syncers) =>
            {
                // The answer may be older than what a save has brought there, which the old syncers know.
                if (_isSyncing) _mustLearnAgain = true;
                else if (_hasSavedMeanwhile) LearnAgain();
                else Learn(response, syncers);
            },
            () => _mustLearnAgain = true);
    }

    /// <summary>
    /// A backend that has lost its store, or went back to a copy of it, gets again what it once had. So does one to which another game has
    /// written: if that one counts now, this one saves no more.
    /// </summary>
    private void Learn(JsonObject response, Dictionary<string, DataSyncer> syncers)
    {
        var held = WispDataConstants.dataSyncKeywords.ToDictionary(keyword => keyword, keyword => ReadRecord(syncers[keyword], response));

        // Somebody has mended the save there, and the next start takes it. The new syncers would find that it differs from the one here,
        // and write that one over it.
        if (InfoOf(held).IsMended) return;
        foreach (var keyword in WispDataConstants.dataSyncKeywords.Where(keyword => !_dataSyncers[keyword].Agrees(syncers[keyword])))
            _changed.Add(keyword);
        _dataSyncers = syncers;
    }

    internal static WispAppInfoData InfoOf(Dictionary<string, SerializableData> records) =>
        (WispAppInfoData)records[WispDataConstants.WISPDATA_KEYWORD_APPINFO];

    private void ClientDisconnected() => IsReady = false;

    private void Fetch(Action<JsonObject, Dictionary<string, DataSyncer>> done, Action failed)
    {
        var syncers =
            WispDataConstants.dataSyncKeywords.ToDictionary(keyword => keyword, keyword => new DataSyncer(keyword, _userManager.client!));
        _userManager.DataProvider!.getDataAsync(response => done(response, syncers), error =>
        {
            LogUnlessOffline(error, "Could not load user's cloud data", "LoadDataFromServer");
            failed();
        });
    }

    private void Accept(JsonObject response, Dictionary<string, DataSyncer> syncers, LoadDataHandler callback)
    {
        _dataSyncers = syncers;
        _changed.Clear();
        foreach (var keyword in WispDataConstants.dataSyncKeywords) _records[keyword] = ReadRecord(syncers[keyword], response);
        _versionUpdater.StartVersionControl(
            VersionUpdater.CloudDataSource, _records,
            patched =>
            {
                // The backend still holds the records as they were, so the next save sends what the patches changed.
                foreach (var (keyword, record) in patched ?? new Dictionary<string, SerializableData>()) SetData(keyword, record);
                IsReady = true;
                _userManager.OnWispConnect += ClientConnected;
                _userManager.OnWispDisconnect += ClientDisconnected;
                callback(DataStorageLoadResult.Success);
            },
            () => callback(DataStorageLoadResult.UpdaterFailed));
    }

    /// <summary>An empty one in the place of a document that can't be read: it mustn't cost all the others.</summary>
    internal static SerializableData ReadRecord(DataSyncer syncer, JsonObject response)
    {
        var type = WispDataConstants.typeDict[syncer.Keyword];
        try
        {
            return syncer.LoadDataFrom(response, type);
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Could not load user pelko data ", LogPriority.HIGH, nameof(CloudDataStorage), "FillDataDictionary",
                new Dictionary<string, object?> { ["keyword"] = syncer.Keyword }.AppendExceptionExtra(e));
            var record = SerializableData.Create(type);
            syncer.UpdateServerLastKnownData(record);
            return record;
        }
    }

    private void Conclude(HashSet<string> unconfirmed, ResultHandler? callback)
    {
        _isSyncing = false;
        _hasSavedMeanwhile = true;
        foreach (var keyword in unconfirmed) _changed.Add(keyword);
        callback?.Invoke(unconfirmed.Count == 0);
        if (_mustLearnAgain) LearnAgain();
    }

    private static void LogUnlessOffline(ApiException error, string message, string method)
    {
        if (error.IsUnanswered()) return;
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(CloudDataStorage), method, error.GetExtra());
    }
}
