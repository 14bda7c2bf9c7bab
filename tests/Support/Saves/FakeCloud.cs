/*
 * Stands in for cloud storage with two sets of documents: Records, which is the cloud, and the
 * open copies that the game works with. LoadData clones the first into the second, SetData changes
 * only the open ones and remembers the keyword, and SyncData clones what changed back into
 * Records. A test can therefore see what really arrived.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Support.Saves;

/// <summary>The cloud's copy of a save, in memory. Without records it is switched off.</summary>
public sealed class FakeCloud : IDataStorage
{
    /// <summary>
    /// Each keyword is held once, however often it was set since the last successful sync.
    /// </summary>
    private readonly HashSet<string> _changed = [];
    private Dictionary<string, SerializableData> _open = [];

    /// <summary>The documents by keyword, as they arrived. The game works with copies.</summary>
    public Dictionary<string, SerializableData>? Records { get; set; }

    /// <summary>Keywords in the order in which they were stored.</summary>
    public List<string> Stored { get; } = [];
    /// <summary>
    /// While this is set, a sync reports failure and keeps its changes waiting for the next one.
    /// </summary>
    public bool IsBroken { get; set; }

    public bool EnableLoad => Records != null;
    public bool EnableSync => Records != null;
    public bool IsReady { get; private set; }

    /// <summary>
    /// Starts afresh from Records: changes not yet synced are lost. Without records nothing is open
    /// and the result is Disabled.
    /// </summary>
    public void LoadData(LoadDataHandler callback)
    {
        IsReady = EnableLoad;
        _changed.Clear();
        _open = (Records ?? []).ToDictionary(entry => entry.Key, entry => entry.Value.Clone());
        callback(EnableLoad ? DataStorageLoadResult.Success : DataStorageLoadResult.Disabled);
    }

    public void SyncData(ResultHandler? callback)
    {
        if (!IsBroken)
        {
            Stored.AddRange(_changed);
            // Cloned, so that what the game does to its document later doesn't reach the cloud
            // before another sync.
            foreach (var keyword in _changed) Records![keyword] = _open[keyword].Clone();
            _changed.Clear();
        }
        callback?.Invoke(!IsBroken);
    }

    /// <summary>Nothing more gets there on this start.</summary>
    public void Disconnect() => IsReady = false;

    public bool SyncDataNow() => false;
    /// <summary>
    /// Null if the keyword is unknown or its document has another type.
    /// </summary>
    public T? GetData<T>(string keyword) where T : SerializableData => GetData(keyword) as T;
    public SerializableData? GetData(string keyword) => _open.GetValueOrDefault(keyword);

    public bool SetData(string keyword, SerializableData record)
    {
        // Keeps the object itself; changes made to it before the sync are stored too.
        _open[keyword] = record;
        _changed.Add(keyword);
        return true;
    }

    /// <summary>
    /// Hands out the open documents themselves, and leaves other keywords in the target alone.
    /// </summary>
    public void CopyAllData(IDictionary<string, SerializableData> into)
    {
        foreach (var (keyword, record) in _open) into[keyword] = record;
    }

    public void Clear(ResultHandler callback) => throw new NotSupportedException();
    public void InitEmpty(ResultHandler callback) => throw new NotSupportedException();
    public void InitWithData(string data, ResultHandler callback) => throw new NotSupportedException();
    public void ResetDataSource() => throw new NotSupportedException();

    /// <summary>Holds a new player.</summary>
    public void BeginEmpty() =>
        Records = WispDataConstants.typeDict.ToDictionary(entry => entry.Key, entry => SerializableData.Create(entry.Value));
}
