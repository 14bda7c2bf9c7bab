using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace BrindleCove.Framework.Core.Files;

/// <summary>Changes one value in a file that people write, and leaves every other character as it is.</summary>
public static partial class JsonPatch
{
    private const string Comment = @"(?>//[^\r\n]*|/\*[\s\S]*?\*/)";

    private static readonly JsonReaderOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>What isn't there yet comes last, on a line of its own.</summary>
    /// <param name="text">An object.</param>
    /// <param name="value">As it shall stand there.</param>
    /// <param name="path">From the outermost name to that of the value.</param>
    /// <exception cref="JsonException">
    /// The text is no object, breaks off before the value, or something else stands on the way. Nobody looks at what follows the value.
    /// </exception>
    public static string Set(string text, string value, params IReadOnlyList<string> path)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(bytes, Lenient);
        reader.Read();
        for (var depth = 0; ; depth++)
        {
            if (reader.TokenType != JsonTokenType.StartObject) throw new JsonException($"An object is expected before \"{path[depth]}\".");
            var end = (int)reader.BytesConsumed;
            var isFound = false;
            while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
            {
                isFound = reader.ValueTextEquals(path[depth]);
                reader.Read();
                if (isFound) break;
                reader.Skip();
                end = (int)reader.BytesConsumed;
            }

            if (!isFound) return Insert(bytes, end, isFirst: bytes[end - 1] == '{', depth + 1, value, [.. path.Skip(depth)]);
            if (depth < path.Count - 1) continue;
            var start = (int)reader.TokenStartIndex;
            reader.Skip();
            return Cut(bytes, start, (int)reader.BytesConsumed, value);
        }
    }

    /// <summary>Changes one row of a list, or adds one as the last.</summary>
    /// <param name="text">An object.</param>
    /// <param name="value">None: the row goes, with the comments above it and those at the end of its line.</param>
    /// <param name="list">Its name in the object. It needn't be there yet.</param>
    /// <param name="row">Counted from 0.</param>
    /// <exception cref="JsonException">The text breaks off before the end of the list.</exception>
    public static string SetRow(string text, string? value, string list, int row)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        var (start, rows, end) = RowsOf(bytes, list);
        if (value == null)
            return rows.Count == 1
                ? Set(text, "[]", list)
                : TakeOut(bytes, row > 0 ? rows[row - 1].End : start, rows[row].End, isLast: row == rows.Count - 1);
        if (rows.Count == 0) return Set(text, $"[\n    {value}\n  ]", list);
        if (row < rows.Count) return Cut(bytes, rows[row].Start, rows[row].End, value);
        var rest = Encoding.UTF8.GetString(bytes, rows[^1].End, end - rows[^1].End).TrimEnd(); // a comment, or a comma
        var hasComma = RestOfRow().Match(Encoding.Latin1.GetString(bytes), rows[^1].End).Groups["comma"].Success;
        return Cut(bytes, rows[^1].End, end, $"{(hasComma ? "" : ",")}{rest}\n    {value}\n  ");
    }

    /// <param name="before">Where the row before ends, or the list begins. What is said there at the end of the line stays.</param>
    private static string TakeOut(byte[] bytes, int before, int end, bool isLast)
    {
        var text = Encoding.Latin1.GetString(bytes); // a character for each byte
        var (former, own) = (RestOfRow().Match(text, before), RestOfRow().Match(text, end));
        var left = Cut(bytes, former.Index + former.Length, own.Index + own.Length, "");
        var comma = former.Groups["comma"].Index;
        return isLast ? Cut(Encoding.UTF8.GetBytes(left), comma, comma + 1, "") : left;
    }

    /// <summary>The comma behind a row or a value, if there is one, and the comments that begin on the same line.</summary>
    [GeneratedRegex($@"\G((\s|{Comment})*(?<comma>,))?([^\S\n]*{Comment})*", RegexOptions.ExplicitCapture)]
    private static partial Regex RestOfRow();

    /// <summary>Where the rows of a list stand, and what lies between its brackets.</summary>
    private static (int Start, List<(int Start, int End)> Rows, int End) RowsOf(byte[] bytes, string list)
    {
        var rows = new List<(int Start, int End)>();
        var reader = new Utf8JsonReader(bytes, Lenient);
        while (reader.Read()
            && !(reader.TokenType == JsonTokenType.PropertyName && reader.CurrentDepth == 1 && reader.ValueTextEquals(list))) { }
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray) return (0, rows, 0);
        var start = (int)reader.BytesConsumed;
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var from = (int)reader.TokenStartIndex;
            reader.Skip();
            rows.Add((from, (int)reader.BytesConsumed));
        }

        return (start, rows, (int)reader.TokenStartIndex);
    }

    /// <param name="before">Where the value before ends, or the object begins. What is said there at the end of the line stays.</param>
    private static string Insert(byte[] bytes, int before, bool isFirst, int depth, string value, IReadOnlyList<string> path)
    {
        var former = RestOfRow().Match(Encoding.Latin1.GetString(bytes), before);
        var text = new StringBuilder(isFirst || former.Groups["comma"].Success ? "" : ",")
            .Append(Encoding.UTF8.GetString(bytes, before, former.Length));
        for (var i = 0; i < path.Count; i++)
            text.Append('\n').Append(' ', 2 * (depth + i)).Append(JsonSerializer.Serialize(path[i], JsonSupport.Options))
                .Append(i < path.Count - 1 ? ": {" : ": ");
        text.Append(value);
        for (var i = path.Count - 2; i >= 0; i--) text.Append('\n').Append(' ', 2 * (depth + i)).Append('}');
        return Cut(bytes, before, before + former.Length, text.ToString());
    }

    private static string Cut(byte[] bytes, int start, int end, string value) =>
        Encoding.UTF8.GetString(bytes, 0, start) + value + Encoding.UTF8.GetString(bytes, end, bytes.Length - end);
}
