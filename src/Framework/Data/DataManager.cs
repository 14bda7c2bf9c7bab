using System.Collections;
using BrindleCove.Framework.Core.Lifecycle;
using BrindleCove.Framework.Data.Storage;

namespace BrindleCove.Framework.Data;

/// <summary>Holds the player's save for the life of the process.</summary>
public sealed class DataManager : Service, IManager, IDataManager, IDataStorageModifier
{
    public T? GetData<T>(string keyword) where T : SerializableData => throw new NotImplementedException();
    public void SetData(string keyword, SerializableData record) => throw new NotImplementedException();
    public void SetData(string keyword, SerializableData record, bool sync) => throw new NotImplementedException();

    public void SyncData(bool syncToCloud, ResultHandler? localSaveCallback = null, ResultHandler? cloudSaveCallback = null) =>
        throw new NotImplementedException();

    public void Save() => throw new NotImplementedException();

    protected override IEnumerator InitializeManager() => throw new NotImplementedException();
}
