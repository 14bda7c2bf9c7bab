using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data;

/// <summary>The player's save, as features ask for it to be written.</summary>
public interface IDataManager
{
    /// <summary>Hands a changed record over. With <paramref name="sync"/> it is written in the next frame, here and to the cloud.</summary>
    void SetData(string keyword, SerializableData record, bool sync);

    /// <summary>Writes what has changed. Each callback hears whether its side stored everything.</summary>
    void SyncData(bool syncToCloud, ResultHandler? localSaveCallback = null, ResultHandler? cloudSaveCallback = null);
}
