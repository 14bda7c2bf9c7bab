namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// One home of the save: this device or the backend. The data manager drives both through this interface; what a home
/// can't do, it refuses with a <see cref="NotSupportedException"/>, unless the member says otherwise.
/// </summary>
public interface IDataStorage
{
    /// <summary>Under this id the home on this device is bound.</summary>
    const string LocalId = "Local";

    /// <summary>Under this id the home on the backend is bound.</summary>
    const string CloudId = "Cloud";

    /// <summary>Under this id <see cref="EnableLoad"/> is bound, for each home by itself.</summary>
    const string EnableLoadId = "EnableLoad";

    /// <summary>Under this id <see cref="EnableSync"/> is bound, for each home by itself.</summary>
    const string EnableSyncId = "EnableSync";

    /// <summary>It may load at the start.</summary>
    bool EnableLoad { get; }

    /// <summary>It may write.</summary>
    bool EnableSync { get; }

    /// <summary>It holds records that may be read and written.</summary>
    bool IsReady { get; }

    /// <summary>Forgets all that it stored of the player.</summary>
    void Clear(ResultHandler callback);

    /// <summary>Begins with empty records.</summary>
    void InitEmpty(ResultHandler callback);

    /// <summary>Begins with the records of a document.</summary>
    void InitWithData(string data, ResultHandler callback);

    /// <summary>
    /// Loads and brings the records up to this version. Answers once, or never if the game itself has to be updated first.
    /// </summary>
    void LoadData(LoadDataHandler callback);

    /// <summary>
    /// Looks what is really stored, and marks changed whatever differs from the records here. Only where others may write, too.
    /// </summary>
    void Compare() { }

    /// <summary>A write that is under way ends, and what it was to bring stays marked. Only where others may have written since.</summary>
    void Interrupt() { }

    /// <summary>Writes what has changed. True only when it is really stored.</summary>
    void SyncData(ResultHandler? callback);

    /// <summary>
    /// As <see cref="SyncData"/>, but the game waits for it: before it is paused or ends, and when the player has got another id. A home
    /// that needs the network does nothing.
    /// </summary>
    bool SyncDataNow();

    /// <summary>
    /// The record itself, not a copy; null if it is of another type. Before anything was loaded, the home on this device has empty records
    /// and the one on the backend has none: <see cref="IsReady"/> tells.
    /// </summary>
    T? GetData<T>(string keyword) where T : SerializableData;
    SerializableData? GetData(string keyword);

    /// <summary>Takes the record as it is and marks it changed. False, and nothing taken, where there is none to replace.</summary>
    bool SetData(string keyword, SerializableData record);

    void CopyAllData(IDictionary<string, SerializableData> into);

    /// <summary>The player goes on under another id: moves the save there.</summary>
    void ResetDataSource();
}

public delegate void ResultHandler(bool isSuccess);

public delegate void LoadDataHandler(DataStorageLoadResult loadResult);

public enum DataStorageLoadResult
{
    Disabled = 0,
    Failed = 1,
    Success = 2,
    UpdaterFailed = 3,
}
