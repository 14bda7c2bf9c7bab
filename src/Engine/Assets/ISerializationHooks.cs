namespace BrindleCove.Engine.Assets;

/// <summary>Content that keeps lookups beside its fields. Whoever reads or writes the fields as JSON calls these.</summary>
public interface ISerializationHooks
{
    void OnBeforeSerialize() { }

    /// <summary>Right after the fields have been read, and on a new object that stands in for missing data.</summary>
    void OnAfterDeserialize();
}
