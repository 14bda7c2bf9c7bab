namespace BrindleCove.Framework.Data;

/// <summary>Where records are read and changed: the running game, or the copy that a version patch works on.</summary>
public interface IDataStorageModifier
{
    T? GetData<T>(string keyword) where T : SerializableData;
    void SetData(string keyword, SerializableData record);
}
