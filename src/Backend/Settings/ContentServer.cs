using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace BrindleCove.Backend.Settings;

/// <summary>Hands out newer content: the files of one folder, and nothing beside it. Anybody may have them, as the game itself.</summary>
/// <param name="folder">Null: there is none.</param>
internal sealed partial class ContentServer(string? folder)
{
    private const string Platform = "Android";
    private const string Road = "/content/" + Platform + "/";
    private const string Index = "android-assetdownloader_";

    /// <summary>The newest. None: nothing was published there.</summary>
    public static FileInfo? FindIndex(string folder) =>
        Directory.Exists(folder) ? new DirectoryInfo(folder).GetFiles(Index + "*").MaxBy(file => file.LastWriteTimeUtc) : null;

    /// <summary>Tells games of this version which content belongs to them.</summary>
    public IEnumerable<KeyValuePair<string, string>> Settings()
    {
        if (folder == null) yield break;
        var newest = FindIndex(folder) ?? throw new FileNotFoundException($"No content index in {folder}");
        var hash = Path.GetFileNameWithoutExtension(newest.Name)[Index.Length..];
        var version = typeof(ContentServer).Assembly.GetName().Version!.ToString(2);
        yield return KeyValuePair.Create(version, new JsonObject { [Platform] = hash }.ToJsonString());
    }

    /// <summary>Null: it was asked for something else.</summary>
    public Reply? Answer(ApiRequest request)
    {
        if (folder == null || request.Method != "GET" || !request.Target.StartsWith(Road, StringComparison.Ordinal)) return null;
        var name = request.Target[Road.Length..];
        var path = Path.Combine(folder, name);
        return PlainName().IsMatch(name) && File.Exists(path)
            ? new Reply(200, File.ReadAllBytes(path))
            : new Reply(404, Encoding.UTF8.GetBytes("{}"));
    }

    [GeneratedRegex(@"^[\w-][\w.-]*\z")]
    private static partial Regex PlainName();
}
