using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data;

/// <summary>The records that the game works on, which of them changed since they were last written, and who forbids writing.</summary>
internal sealed class LiveData(IDataStorage local, IDataStorage cloud)
{
    private readonly ChangedKeywords _lastChangesLocal = new();
    private readonly ChangedKeywords _lastChangesCloud = new();
    private readonly Dictionary<string, int> _newestForCloud = []; // by keyword: the number of the sync that brought its store the record
    private int _syncCount;
    private bool _isCloudReadyForSync;
    private bool _isClosed;

    public LockTracker ForceDisableLocalSync { get; } = new();
    public LockTracker ForceDisableCloudSync { get; } = new();

    /// <summary>What is written now gets there.</summary>
    public bool IsCloudOpen => ForceDisableCloudSync.IsUnlocked() && cloud.IsReady && _isCloudReadyForSync;

    /// <summary>This device takes records now.</summary>
    private bool IsLocalOpen => !_isClosed && ForceDisableLocalSync.IsUnlocked() && local.IsReady;

    /// <summary>Which device wrote the save last, and when.</summary>
    public static WispAppInfoData AppInfo => (WispAppInfoData)Get(WispDataConstants.WISPDATA_KEYWORD_APPINFO)!;

    public static SerializableData? Get(string keyword) => WispDataConstants.dataDict.GetValueOrDefault(keyword);

    public void Set(string keyword, SerializableData record)
    {
        WispDataConstants.dataDict[keyword] = record;
        MarkLocal(keyword);
        MarkCloud(keyword);

        // A write that had to wait takes all records as they are when it begins, also if writing was forbidden since. It mustn't find the
        // one that this one replaces.
        if (!_isClosed && local.IsReady && local.GetData(keyword) != record) local.SetData(keyword, record);
    }

    /// <summary>Takes the record of a store, which knows it already.</summary>
    public static void Adopt(string keyword, SerializableData record) => WispDataConstants.dataDict[keyword] = record;

    /// <summary>It is settled which copy counts. Before that, nothing goes to the cloud.</summary>
    public void OpenCloud() => _isCloudReadyForSync = true;

    public void MarkLocal(string keyword) => _lastChangesLocal.Add(keyword);
    public void MarkCloud(string keyword) => _lastChangesCloud.Add(keyword);

    /// <summary>
    /// The cloud is told after this device: if it were ahead after a crash, the player would be asked which of two saves is theirs.
    /// Where this device can't store anything, the cloud's copy is the only one. Its callback comes last, also if nothing goes there:
    /// whoever waits for it may end the game then.
    /// </summary>
    public void SyncDataInternal(bool toCloud, ResultHandler? localSaveCallback = null, ResultHandler? cloudSaveCallback = null)
    {
        // Copies, as the game goes on before they are sent.
        var forCloud = toCloud && !_isClosed && IsCloudOpen
            ? _lastChangesCloud.TakeAll().Select(keyword => (keyword, Get(keyword)!.Clone())).ToList()
            : null;
        var number = ++_syncCount;
        if (HandOverToLocal()) local.SyncData(OnLocalAnswer);
        else OnLocalAnswer(false);

        void OnLocalAnswer(bool isStored)
        {
            Tell(localSaveCallback, isStored);
            if (forCloud != null && IsCloudOpen)
            {
                if (!isStored && !JsonSupport.EnableWrite && forCloud.Count > 0) StampAsAhead(forCloud);
                HandOverToCloud(forCloud, number);
                cloud.SyncData(isThere => Tell(cloudSaveCallback, isThere));
                return;
            }

            // The connection may have ended, or another game taken over, while this one was writing.
            foreach (var (keyword, _) in forCloud ?? []) _lastChangesCloud.Add(keyword);
            Tell(cloudSaveCallback, false);
        }
    }

    /// <summary>
    /// This run of the game is about to end, and what its services still hold belongs to no save any more. What
    /// <see cref="SyncDataInternal"/> has begun to write arrives in both homes; nothing that comes later does.
    /// </summary>
    public void Close()
    {
        SyncNow(); // a write that has to wait would hold what they do until it begins
        _isClosed = true;
    }

    /// <summary>Writes to this device, and returns when it is done.</summary>
    public void SyncNow()
    {
        if (HandOverToLocal()) local.SyncDataNow();
    }

    /// <summary>Whoever fails at hearing of it keeps neither the others from their answer nor the cloud from its copy.</summary>
    private static void Tell(ResultHandler? callback, bool isStored)
    {
        try
        {
            callback?.Invoke(isStored);
        }
        catch (Exception e)
        {
            App.Log(e, "hearing of a save");
        }
    }

    private bool HandOverToLocal()
    {
        if (!IsLocalOpen) return false;
        HandOver(_lastChangesLocal.TakeAll().Select(keyword => (keyword, Get(keyword)!)), _lastChangesLocal, local);
        return true;
    }

    /// <summary>
    /// What a full disk couldn't take lies only in the cloud. By the later time there, the next start asks the player which copy counts:
    /// else the older one from here would take its place. If this device can store it after all, it has the same time.
    /// </summary>
    private void StampAsAhead(List<(string Keyword, SerializableData Record)> copies)
    {
        const string keyword = WispDataConstants.WISPDATA_KEYWORD_APPINFO;
        AppInfo.LastUpdateTime++;
        MarkLocal(keyword);
        copies.RemoveAll(copy => copy.Keyword == keyword);
        copies.Add((keyword, AppInfo.Clone()));
    }

    /// <summary>A sync that had no disk to wait for may have overtaken this one. What it has brought is newer.</summary>
    private void HandOverToCloud(List<(string Keyword, SerializableData Record)> copies, int number)
    {
        copies.RemoveAll(copy => _newestForCloud.GetValueOrDefault(copy.Keyword) > number);
        foreach (var (keyword, _) in copies) _newestForCloud[keyword] = number;
        HandOver(copies, _lastChangesCloud, cloud);
    }

    // From here on the store remembers what it hasn't written yet.
    private static void HandOver(IEnumerable<(string Keyword, SerializableData Record)> records, ChangedKeywords changes,
        IDataStorage store)
    {
        foreach (var (keyword, record) in records)
            if (!store.SetData(keyword, record)) changes.Add(keyword);
    }
}
