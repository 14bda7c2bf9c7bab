/*
 * Holds the cells of fillers by zone, kind and number, between reading them from JSON and writing
 * them back. Read fills the nested dictionaries, Of hands out the one for a zone and kind, and
 * Save writes whatever they hold by then. Changes reach the file only through Save.
 */
using System.Text;
using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.ContentTools.Maps;

/// <summary>
/// Where the trees, bushes and stones of an island stand: "content/maps/NAME/fillers.json". They are scattered once and kept,
/// because saves know each one by its number.
/// </summary>
public sealed class KeptFillers
{
    public const string FileName = "fillers.json";

    private readonly Dictionary<string, Dictionary<string, SortedDictionary<int, Vector2I>>> _zones = [];

    private KeptFillers(string file) => File = file;

    public string File { get; }

    /// <summary>
    /// Evaluated anew at each enumeration. Adding fillers, or calling Of for a new zone or kind,
    /// while a loop runs over it breaks that loop.
    /// </summary>
    public IEnumerable<(string Zone, string Kind, int Number, Vector2I Cell)> All =>
        from zone in _zones
        from kind in zone.Value
        from item in kind.Value
        select (zone.Key, kind.Key, item.Key, item.Value);

    public static KeptFillers Read(ContentFolders folders, string map)
    {
        var kept = new KeptFillers(Path.Combine(folders.Maps, map, FileName));
        // Without a file the island starts empty. The full name is needed because the property
        // File hides the class.
        if (!System.IO.File.Exists(kept.File)) return kept;
        foreach (var (zone, kinds) in ContentJson.ReadObject(kept.File))
        {
            try
            {
                // Zones are read one by one, so that a mistake can be reported with the name of
                // its zone.
                kept._zones.Add(zone, kinds.Deserialize<Dictionary<string, SortedDictionary<int, Vector2I>>>(ContentFormat.Options)!);
            }
            catch (JsonException mistake)
            {
                throw new ContentException($"{kept.File}: \"{zone}\": {AuthorMistakes.Explain(mistake)}");
            }
        }

        return kept;
    }

    /// <summary>
    /// Returns the stored dictionary itself, so what a caller adds is kept. Merely asking creates
    /// missing entries, which Save then writes as empty ones.
    /// </summary>
    public SortedDictionary<int, Vector2I> Of(string zone, string kind)
    {
        if (!_zones.TryGetValue(zone, out var kinds)) _zones.Add(zone, kinds = []);
        if (!kinds.TryGetValue(kind, out var items)) kinds.Add(kind, items = []);
        return items;
    }

    /// <summary>A line for each kind, so that changes can be read.</summary>
    public void Save()
    {
        var text = new StringBuilder("{\n");
        text.AppendJoin(",\n", _zones.Select(zone =>
            $"  {Quoted(zone.Key)}: {{\n{string.Join(",\n", zone.Value.Select(kind => $"    {Quoted(kind.Key)}: {{ {string.Join(", ", kind.Value.Select(Line))} }}"))}\n  }}"));
        AtomicFile.Write(File, text.Append("\n}\n").ToString());
    }

    /// <summary>
    /// Gives "12": [4, 7] for number 12 at cell (4, 7). The number is quoted because JSON allows
    /// only strings as keys.
    /// </summary>
    private static string Line(KeyValuePair<int, Vector2I> item) => $"\"{item.Key}\": [{item.Value.X}, {item.Value.Y}]";
    private static string Quoted(string text) => JsonSerializer.Serialize(text, JsonSupport.Options);
}
