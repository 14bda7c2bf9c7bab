using System.Buffers;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Assets;

/// <summary>
/// The rows of kind "data": a JSON file that becomes whatever class is asked for, or its plain text. The game gives its
/// own way of reading JSON.
/// </summary>
public sealed class DataReader(JsonSerializerOptions options) : AssetReader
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
        if (wanted == typeof(string)) return Decode(row);
        var data = Parse(row.Path, wanted);
        (data as ISerializationHooks)?.OnAfterDeserialize();
        return data;
    }

    public override object? Finish(AssetRow row, object? decoded)
    {
        foreach (var mistake in (decoded as ISerializationHooks)?.Mistakes ?? []) App.Log(LogKind.Error, mistake);
        return decoded;
    }

    /// <summary>
    /// In one piece, which is faster than from a stream. Maps are large, and each new array of their size would call the collector.
    /// </summary>
    private object? Parse(string path, Type wanted)
    {
        using var file = File.OpenRead(path);
        var bytes = ArrayPool<byte>.Shared.Rent((int)file.Length);
        try
        {
            ReadOnlySpan<byte> text = bytes.AsSpan(0, file.ReadAtLeast(bytes, (int)file.Length));
            if (text.StartsWith(Encoding.UTF8.Preamble)) text = text[Encoding.UTF8.Preamble.Length..]; // some editors begin a file with it
            return JsonSerializer.Deserialize(text, wanted, options);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(bytes);
        }
    }
}

/// <summary>The rows of kind "text".</summary>
internal sealed class TextReader : AssetReader
{
    public override string Kind => "text";
    public override object Decode(AssetRow row) => File.ReadAllText(row.Path);
}
