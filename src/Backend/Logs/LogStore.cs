using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace BrindleCove.Backend.Logs;

/// <summary>
/// Keeps log records for two weeks, or as many as fit, a file for each kind and day, a line for each record. It lies under the day on which
/// the game wrote it: it may have waited there. Who played stays out of them, and whatever could open an account.
/// </summary>
/// <param name="folder">Null: nothing is kept.</param>
/// <param name="appId">Ends every player's id.</param>
internal sealed class LogStore(string? folder, string appId, TimeProvider clock)
{
    private const int DaysKept = 14;
    private const int MostBytes = 20 * 1024 * 1024;
    private const string DayFormat = "yyyy-MM-dd";

    private static readonly string[] Personal = ["playerId", "clientIp", "name", "userName", "mail", "address", "lastDevice"];
    private static readonly string[] Secret = ["uid", "userId", "token", "secret", "password", "credential", "authorization", "signature"];

    /// <summary>Paths in messages bear the name of whoever uses this machine.</summary>
    private static readonly string Home =
        JsonEncodedText.Encode(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile),
            JavaScriptEncoder.UnsafeRelaxedJsonEscaping).ToString();

    /// <summary>Addresses in messages name players, and so do their boards.</summary>
    private readonly string _player = $@"\d+\.{Regex.Escape(appId)}|{BoardId.Pattern}";

    /// <exception cref="JsonException">It is no record.</exception>
    public LogLine Clean(byte[] record)
    {
        var fields = StrictJson.Parse(record) as JsonObject ?? throw new JsonException("No record");
        var day = FirstDayOf(fields);
        Strip(fields);
        var text = Regex.Replace(fields.ToJsonString(WireText.Compact), _player, "~");
        return new(day, Home.Length > 1 ? text.Replace(Home, "~", StringComparison.Ordinal) : text);
    }

    public void Keep(string stream, IReadOnlyList<LogLine> lines)
    {
        if (folder == null || lines.Count == 0) return;
        PrivateFiles.CreateFolder(folder);
        var oldest = OldestDay;
        foreach (var day in lines.Where(line => string.CompareOrdinal(line.Day, oldest) >= 0).GroupBy(line => line.Day))
        {
            var path = Path.Combine(folder, $"{stream}-{day.Key}.jsonl");
            PrivateFiles.Create(path);
            File.AppendAllText(
                path, string.Join('\n', day.Select(line => line.Text)) + "\n", new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
        }
    }

    /// <summary>Newer files come first. One that doesn't fit goes whole, and older ones may take its room.</summary>
    public void Sweep()
    {
        if (folder == null || !Directory.Exists(folder)) return;
        var (oldest, bytes) = (OldestDay, 0L);
        foreach (var file in new DirectoryInfo(folder).GetFiles("*-????-??-??.jsonl") // others are somebody's own notes
            .OrderByDescending(DayOf, StringComparer.Ordinal).ThenBy(file => file.Length))
        {
            if (string.CompareOrdinal(DayOf(file), oldest) < 0 || bytes + file.Length > MostBytes) file.Delete();
            else bytes += file.Length;
        }

        static string DayOf(FileInfo file) => Path.GetFileNameWithoutExtension(file.Name)[^DayFormat.Length..];
    }

    /// <summary>The first record of a day may have been written right at its beginning.</summary>
    private string OldestDay => NameOf(clock.GetUtcNow().AddDays(1 - DaysKept));

    /// <summary>Today for one that tells no time, or whose clock runs ahead: it would stay too long.</summary>
    private string FirstDayOf(JsonObject record)
    {
        var now = clock.GetUtcNow();
        return NameOf(record["logTime"] is JsonValue value && value.TryGetValue(out long seconds) && seconds >= 0
            && seconds < now.ToUnixTimeSeconds() ? DateTimeOffset.FromUnixTimeSeconds(seconds) : now);
    }

    private static string NameOf(DateTimeOffset day) => day.ToString(DayFormat, CultureInfo.InvariantCulture);

    private static void Strip(JsonNode? node)
    {
        switch (node)
        {
            case JsonObject fields:
                foreach (var name in fields.Where(IsPrivate).Select(field => field.Key).ToList()) fields.Remove(name);
                foreach (var (_, value) in fields) Strip(value);
                break;
            case JsonArray list:
                foreach (var entry in list) Strip(entry);
                break;
        }
    }

    /// <summary>Yes or no names nobody.</summary>
    private static bool IsPrivate(KeyValuePair<string, JsonNode?> field) =>
        field.Value?.GetValueKind() is not (JsonValueKind.True or JsonValueKind.False)
            && (Personal.Contains(field.Key, StringComparer.OrdinalIgnoreCase)
                || Secret.Any(part => field.Key.Contains(part, StringComparison.OrdinalIgnoreCase)));
}
