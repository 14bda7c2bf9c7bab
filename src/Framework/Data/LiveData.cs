using BrindleCove.Framework.Data.Storage;

namespace BrindleCove.Framework.Data;

/// <summary>The records that the game works on, which of them changed since they were last written, and who forbids writing.</summary>
internal sealed class LiveData(IDataStorage local, IDataStorage cloud)
{
    private readonly ChangedKeywords _localChanges = new();
    private readonly ChangedKeywords _cloudChanges = new();

    public LockTracker ForceDisableLocalSync { get; } = new();
    public LockTracker ForceDisableCloudSync { get; } = new();

    /// <summary>It is settled which copy counts. Before that, nothing goes to the cloud.</summary>
    public bool IsCloudSettled { get; set; }

    public static SerializableData? Get(string keyword) => WispDataConstants.dataDict.GetValueOrDefault(keyword);

    public void Set(string keyword, SerializableData record)
    {
        WispDataConstants.dataDict[keyword] = record;
        MarkLocal(keyword);
        MarkCloud(keyword);
    }

    /// <summary>Takes the record of a store, which knows it already.</summary>
    public static void Adopt(string keyword, SerializableData record) => WispDataConstants.dataDict[keyword] = record;

    public void MarkLocal(string keyword) => _localChanges.Add(keyword);
    public void MarkCloud(string keyword) => _cloudChanges.Add(keyword);

    public void Sync(bool toCloud, ResultHandler? localSaveCallback = null, ResultHandler? cloudSaveCallback = null)
    {
        if (HandOverToLocal()) local.SyncData(localSaveCallback);
        else localSaveCallback?.Invoke(false);

        if (toCloud && HandOverToCloud()) cloud.SyncData(cloudSaveCallback);
        else cloudSaveCallback?.Invoke(false);
    }

    /// <summary>Writes to this device, and returns when it is done.</summary>
    public void SyncNow()
    {
        if (HandOverToLocal()) local.SyncDataNow();
    }

    // From here on the stores remember what they haven't written yet.
    private bool HandOverToLocal()
    {
        if (ForceDisableLocalSync.IsLocked() || !local.IsReady) return false;
        HandOver(_localChanges, local);
        return true;
    }

    private bool HandOverToCloud()
    {
        if (ForceDisableCloudSync.IsLocked() || !cloud.IsReady || !IsCloudSettled) return false;
        HandOver(_cloudChanges, cloud);
        return true;
    }

    private static void HandOver(ChangedKeywords changes, IDataStorage store)
    {
        foreach (var keyword in changes.TakeAll())
            if (!store.SetData(keyword, Get(keyword)!)) changes.Add(keyword);
    }
}
