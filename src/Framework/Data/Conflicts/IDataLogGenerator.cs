namespace BrindleCove.Framework.Data.Conflicts;

public interface IDataLogGenerator
{
    /// <summary>How the two copies of a record differ, none for records that say nothing about it.</summary>
    Dictionary<string, object?>? GetLogExtra(string keyword, SerializableData? currentData, SerializableData? cloudData);
}
