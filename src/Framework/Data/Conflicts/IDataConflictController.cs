namespace BrindleCove.Framework.Data.Conflicts;

public interface IDataConflictController
{
    /// <summary>The player got further in the cloud copy.</summary>
    bool HasConflict(IReadOnlyDictionary<string, SerializableData> current, IReadOnlyDictionary<string, SerializableData> cloud);
}
