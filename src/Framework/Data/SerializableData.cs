namespace BrindleCove.Framework.Data;

/// <summary>
/// Base of every save record and of the records inside them. A record only declares its fields; copies and stored texts
/// follow from their types and attributes. A field without <c>JsonPropertyName</c> or <c>JsonIgnore</c> doesn't belong here.
/// </summary>
public abstract class SerializableData
{
    /// <summary>
    /// Brings the stored texts up to date with the collections the game works on. Whoever writes a record calls it first.
    /// </summary>
    public void Serialize() => RecordSchema.Of(GetType()).WriteMirrors(this);

    /// <summary>The reverse, for whoever has read a record.</summary>
    /// <exception cref="System.Text.Json.JsonException">A text can't be read; what came before it is in place.</exception>
    public void Parse() => RecordSchema.Of(GetType()).ReadMirrors(this);

    /// <summary>A copy that shares nothing with this record.</summary>
    public SerializableData Clone()
    {
        var copy = (SerializableData)MemberwiseClone();
        RecordSchema.Of(GetType()).SeparateContents(copy);
        return copy;
    }

    public static SerializableData Create(Type type) => (SerializableData)Activator.CreateInstance(type)!;
}

public static class SerializableDataExtensions
{
    /// <summary><see cref="SerializableData.Clone"/> with the record's own type.</summary>
    public static T Copy<T>(this T record) where T : SerializableData => (T)record.Clone();
}
