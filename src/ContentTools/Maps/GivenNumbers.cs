using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// The highest number that a thing of each kind ever had on an island: "content/maps/NAME/numbers.json". Saves know things by their
/// numbers, so what was cleared under one must not come back as something else. Each build notes what has been added by then.
/// </summary>
public sealed class GivenNumbers
{
    public const string FileName = "numbers.json";

    /// <summary>Of two lines about one kind, as a merge may leave them, the lower number could count.</summary>
    private static readonly JsonSerializerOptions Strict = new(ContentFormat.Options) { AllowDuplicateProperties = false };

    private readonly string _file;
    private readonly SortedDictionary<string, int> _noted;
    private readonly SortedDictionary<string, int> _latest;

    private GivenNumbers(string file, SortedDictionary<string, int> noted) =>
        (_file, _noted, _latest) = (file, noted, new(noted, StringComparer.Ordinal));

    /// <summary>Together with all that stands there now.</summary>
    public static GivenNumbers Of(ContentFolders folders, MapSource source, KeptFillers kept)
    {
        var numbers = Read(FileOf(folders, source.Name));
        foreach (var (kind, number) in source.Items.Select(piece => (piece.Item, piece.Number))
            .Concat(kept.All.Select(item => (item.Kind, item.Number))))
            numbers._latest[kind] = Math.Max(numbers._latest.GetValueOrDefault(kind), number);
        return numbers;
    }

    /// <summary>As if nothing had ever stood there: only for an island that nobody has played yet.</summary>
    public static void Forget(ContentFolders folders, string map) => File.Delete(FileOf(folders, map));

    /// <summary>Gives the next one to a new thing.</summary>
    public int Next(string kind) => _latest[kind] = _latest.GetValueOrDefault(kind) + 1;

    public void Save()
    {
        if (_latest.SequenceEqual(_noted)) return;
        AtomicFile.Write(_file, // the game may be reading it, to plant something
            $"{{\n{string.Join(",\n", _latest.Select(kind => $"  {JsonSerializer.Serialize(kind.Key, JsonSupport.Options)}: {kind.Value}"))}\n}}\n");
    }

    private static string FileOf(ContentFolders folders, string map) => Path.Combine(folders.Maps, map, FileName);

    private static GivenNumbers Read(string file)
    {
        var noted = File.Exists(file)
            ? ContentJson.Read(file, text => JsonSerializer.Deserialize<Dictionary<string, int>>(text, Strict))
            : null;
        return new(file, new(noted ?? [], StringComparer.Ordinal));
    }
}
