namespace BrindleCove.Engine.Assets;

/// <summary>Something read from JSON that keeps lookups beside its fields.</summary>
public interface ISerializationHooks
{
    /// <summary>Nobody calls it for content, which is only read. Whoever writes such fields calls it themselves.</summary>
    void OnBeforeSerialize() { }

    /// <summary>
    /// Right after the fields have been read. For content that is on a worker, without engine statics and the log: throw what can't be put
    /// in order, and name the rest in <see cref="Mistakes"/>. A new object that stands in for a missing one doesn't always get the call, so
    /// lookups begin empty.
    /// </summary>
    void OnAfterDeserialize();

    /// <summary>What was wrong with content that could be put in order all the same. The log tells it when the content arrives.</summary>
    IReadOnlyList<string> Mistakes => [];
}
