using System.Text.Json;
using System.Text.Json.Serialization;

namespace BrindleCove.Engine.Assets;

/// <summary>
/// The rows of kind "data": a JSON file that becomes whatever class is asked for, or its plain text. The game gives its
/// own way of reading JSON.
/// </summary>
public class DataReader(JsonSerializerOptions options) : AssetReader
{
    private static readonly JsonSerializerOptions Plain = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        Converters = { new JsonStringEnumConverter() },
    };

    public DataReader() : this(Plain) { }

    public override string Kind => "data";
    public override bool MindsType => true;

    public override object Decode(AssetRow row) => File.ReadAllText(row.Path);

    public override object? Decode(AssetRow row, Type wanted)
    {
        if (wanted == typeof(string)) return File.ReadAllText(row.Path);
        if (wanted == typeof(byte[])) return File.ReadAllBytes(row.Path);
        using var file = File.OpenRead(row.Path);
        var data = JsonSerializer.Deserialize(file, wanted, options);
        (data as ISerializationHooks)?.OnAfterDeserialize();
        return data;
    }
}

/// <summary>The rows of kind "text".</summary>
internal sealed class TextReader : AssetReader
{
    public override string Kind => "text";
    public override object Decode(AssetRow row) => File.ReadAllText(row.Path);
}
