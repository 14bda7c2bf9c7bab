using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Build;

/// <summary>Reads what people write. A mistake is told with file and line.</summary>
public static class ContentJson
{
    private static readonly JsonDocumentOptions Strict = new()
    {
        AllowDuplicateProperties = false,
        AllowTrailingCommas = true,
        CommentHandling = JsonCommentHandling.Skip,
    };

    private static readonly JsonSerializerOptions Readable = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static JsonObject ReadObject(string file) => Read(file, text => JsonNode.Parse(text, documentOptions: Strict) as JsonObject
        ?? throw new ContentException($"{file}: an object in braces is expected."));

    /// <param name="file">Named in whatever goes wrong.</param>
    /// <param name="parse">May throw a <see cref="JsonException"/>.</param>
    public static T Read<T>(string file, Func<string, T> parse)
    {
        try
        {
            return parse(File.ReadAllText(file));
        }
        catch (JsonException mistake)
        {
            throw new ContentException($"{file}({mistake.LineNumber + 1}): {mistake.Message}");
        }
    }

    /// <summary>The file with the first line in which this name stands, for messages.</summary>
    public static string PlaceOf(string file, string name)
    {
        var line = Array.FindIndex(File.ReadAllLines(file), text => text.Contains($"\"{name}\"", StringComparison.Ordinal));
        return line < 0 ? file : $"{file}({line + 1})";
    }

    public static void Write(string file, JsonNode content) => File.WriteAllText(file, content.ToJsonString(Readable));

    /// <summary>As people write a record: on one line, with a space after each comma.</summary>
    public static string OneLine(JsonNode? node) => node switch
    {
        JsonObject { Count: > 0 } record =>
            $"{{ {string.Join(", ", record.Select(field => $"{JsonSerializer.Serialize(field.Key, Readable)}: {OneLine(field.Value)}"))} }}",
        JsonArray list => $"[{string.Join(", ", list.Select(OneLine))}]",
        _ => node?.ToJsonString(Readable) ?? "null",
    };

    /// <summary>Joins flat objects that are split over several files. A key that stands twice is a mistake.</summary>
    public static IReadOnlyDictionary<string, JsonNode?> JoinFlat(IEnumerable<string> files)
    {
        var all = new Dictionary<string, JsonNode?>();
        var origin = new Dictionary<string, string>();
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            foreach (var (key, value) in ReadObject(file))
            {
                if (!all.TryAdd(key, value))
                {
                    throw new ContentException($"{file}: \"{key}\" already stands in {origin[key]}.");
                }

                origin[key] = file;
            }
        }

        return all;
    }
}
