using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Build;

/// <summary>Reads what people write. A mistake is told with its file, and with the line if it stands on one.</summary>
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
        var text = File.ReadAllText(file);
        try
        {
            return parse(text);
        }
        catch (JsonException mistake)
        {
            throw MistakeIn(file, mistake, text);
        }
    }

    /// <param name="file">Where the mistake is.</param>
    /// <param name="mistake">As the parser tells it.</param>
    /// <param name="text">What stands in the file.</param>
    public static ContentException MistakeIn(string file, JsonException mistake, string text) =>
        new($"{file}({(mistake.LineNumber ?? LineOfRepeatedKey(text)) + 1}): {AuthorMistakes.Explain(mistake)}");

    /// <summary>The file with the first line in which this name stands, for messages.</summary>
    public static string PlaceOf(string file, string name)
    {
        var line = Array.FindIndex(File.ReadAllLines(file), text => text.Contains($"\"{name}\"", StringComparison.Ordinal));
        return line < 0 ? file : $"{file}({line + 1})";
    }

    /// <summary>The same for a key that <see cref="JoinFlat"/> has found in one of these files.</summary>
    public static string PlaceOf(IEnumerable<string> files, string key) =>
        PlaceOf(files.First(file => ReadObject(file).ContainsKey(key)), key);

    public static void Write(string file, JsonNode content) => File.WriteAllText(file, content.ToJsonString(Readable));

    /// <summary>0 where no whole number stands.</summary>
    public static int Number(this JsonObject row, string field) =>
        row[field] is JsonValue value && value.TryGetValue(out int number) ? number : 0;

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
                    throw new ContentException($"{PlaceOf(file, key)}: \"{key}\" already stands in {origin[key]}.");
                }

                origin[key] = file;
            }
        }

        return all;
    }

    /// <summary>The parser refuses a key that stands twice in an object, but doesn't say where.</summary>
    private static long LineOfRepeatedKey(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes, new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        var keys = new Stack<HashSet<string>>();
        while (reader.Read())
        {
            if (reader.TokenType == JsonTokenType.StartObject) keys.Push([]);
            else if (reader.TokenType == JsonTokenType.EndObject) keys.Pop();
            else if (reader.TokenType == JsonTokenType.PropertyName && !keys.Peek().Add(reader.GetString()!))
                return bytes.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n');
        }

        return 0;
    }
}
