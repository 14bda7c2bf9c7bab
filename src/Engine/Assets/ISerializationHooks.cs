namespace BrindleCove.Engine.Assets;

/// <summary>Content that keeps lookups beside its fields.</summary>
public interface ISerializationHooks
{
    /// <summary>Nobody calls it for content, which is only read. Whoever writes such fields calls it themselves.</summary>
    void OnBeforeSerialize() { }

    /// <summary>Right after the fields have been read, and on a new object that stands in for missing data.</summary>
    void OnAfterDeserialize();
}
