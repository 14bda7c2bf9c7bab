using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Tools.Designer.Making;

namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>
/// What the author of an island has written, and what was painted, where they would have written it: remarks in "map.json", trees and
/// stones in "fillers.json".
/// </summary>
/// <param name="folder">Of the island.</param>
public sealed class PaintedFiles(string folder)
{
    private const string MapFile = "map.json";
    private const string FillersFile = "fillers.json";
    private const string NumbersFile = "numbers.json";

    // Each begins a sentence about a file.
    private const string InMapFile = MapFile + MistakeList.BetweenFileAndMistake;
    private const string InFillersFile = FillersFile + MistakeList.BetweenFileAndMistake;

    private static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private readonly List<FileChange> _changes = [];

    /// <summary>What has been written so far.</summary>
    public IReadOnlyList<FileChange> Changes => _changes;

    /// <summary>None beside a published program.</summary>
    public static PaintedFiles? Of(string island) =>
        ContentFolder.FindSources() is { } sources ? new(Path.Combine(sources, "maps", island)) : null;

    /// <summary>A file can't be read or written, somebody is in the middle of it, or has misspelt something there.</summary>
    public static bool IsOfFile(Exception error) =>
        error is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException or ArgumentException
            or FormatException;

    /// <returns>False: somebody has written there since, and nothing changes.</returns>
    /// <exception cref="Exception">A file can't be read or written: <see cref="IsOfFile"/> holds for it.</exception>
    public static bool TakeBack(IReadOnlyList<FileChange> changes)
    {
        // An attempt may have broken off after the first file.
        if (changes.Any(change => File.ReadAllText(change.File) is var now && now != change.After && now != change.Before)) return false;
        foreach (var change in changes) AtomicFile.Write(change.File, change.Before);
        return true;
    }

    /// <returns>
    /// A sentence for each thing that stays, since the author has put it there by hand: a quest may need it. One for each kind of remark
    /// that stays, since it follows from something else, or that finds another one in its place. And one for each thing whose ground has
    /// changed since it was painted.
    /// </returns>
    /// <exception cref="Exception">A file can't be read or written: <see cref="IsOfFile"/> holds for it.</exception>
    public IReadOnlyList<string> Save(MapDesignerMainRoot root, IReadOnlyList<Stroke> strokes)
    {
        var told = new List<string>();
        var items = FindItemsToWrite(root, strokes, told);
        var remarks = FindRemarksToWrite(strokes, told);
        var changes = new List<FileChange>();
        var given = items.Exists(stroke => !stroke.IsErased) ? Understand(NumbersFile, ReadNumbers) : [];
        if (items.Count > 0) changes.Add(Change(FillersFile, text => ChangeItems(text, root, items, given)));
        // Last: if only the first can be written and all is saved once more, erased remarks mustn't seem to come from elsewhere
        if (remarks.Count > 0) changes.Add(Change(MapFile, text => ChangeRemarks(text, remarks)));
        foreach (var change in changes.Where(change => change.After != change.Before)) // none, if one of them can't be read
        {
            AtomicFile.Write(change.File, change.After);
            _changes.Add(change);
        }

        return told;
    }

    /// <summary>The game doesn't know the zones of an island, only what was made of them. They come in the order of the file.</summary>
    public IReadOnlyList<Zone> ReadZones() =>
        Read(MapFile, text => (Parse(text)["zones"]?.AsObject() ?? []).Select(zone => new Zone(
            zone.Key, RectOf(Part(zone.Value, "cells")), [.. (zone.Value!["keep"]?.AsArray() ?? []).Select(RectOf)])));

    /// <summary>The remarks that the island's author has used so far.</summary>
    public IReadOnlyList<MetaTile> ReadRemarks() => Read(MapFile, text => ReadRows(text).Select(row => row.Tile));

    /// <summary>The kinds of trees, stones and the like that were strewn over the island.</summary>
    public IReadOnlyList<string> ReadKinds() =>
        Read(FillersFile, text => Parse(text).AsObject()
            .SelectMany(zone => zone.Value!.AsObject().Select(kind => kind.Key)).Distinct());

    /// <summary>The highest number that a thing of each kind ever had; the content tools note it.</summary>
    public Dictionary<string, int> ReadNumbers() => Read(NumbersFile, ReadNumbers).ToDictionary();

    /// <summary>Nothing where a file is missing, or broken: then the content tools tell what is wrong.</summary>
    private IReadOnlyList<T> Read<T>(string name, Func<string, IEnumerable<T>> find)
    {
        try
        {
            return [.. find(File.ReadAllText(Path.Combine(folder, name)))];
        }
        catch (Exception error) when (IsOfFile(error))
        {
            return [];
        }
    }

    private FileChange Change(string name, Func<string, string> change) =>
        Understand(name, former => new FileChange(Path.Combine(folder, name), former, change(former)));

    /// <summary>Whoever hears what is wrong also hears in which file.</summary>
    private T Understand<T>(string name, Func<string, T> read)
    {
        var text = TextOf(name);
        try
        {
            return read(text);
        }
        catch (Exception error) when (IsOfFile(error))
        {
            throw new JsonException($"{name}{MistakeList.BetweenFileAndMistake}{error.Message}", error);
        }
    }

    private string TextOf(string name) => Path.Combine(folder, name) is var file && File.Exists(file) ? File.ReadAllText(file) : "{\n}\n";

    private IEnumerable<(string Name, Vector2I Place)> FindPlacedByHand(MapDesignerMainRoot root, IEnumerable<Stroke> erased)
    {
        var placed = Read(MapFile, text => (Parse(text)["items"]?.AsArray() ?? [])
            .Select(row => (Part(row, "item").GetValue<string>(), CellOf(Part(row, "at")))));
        return erased.Select(stroke => (stroke.Tile.Name, PlaceOf(root, stroke))).Where(placed.Contains).Distinct();
    }

    /// <summary>Without those that stand there already, since only half of what was painted could be saved before.</summary>
    private List<Stroke> FindItemsToWrite(MapDesignerMainRoot root, IReadOnlyList<Stroke> strokes, List<string> told)
    {
        var items = strokes.Where(stroke => stroke.Tile is MapDesignerTile).ToList();
        // The island may be older than what was last saved
        var saved = items.Exists(stroke => !stroke.IsErased) ? Understand(FillersFile, text => ReadItems(text, root)) : [];
        items.RemoveAll(stroke => IsPlanted(root, stroke, saved));
        TakeOut(items, told, stroke => WhyNotPlant(root, stroke, saved) is { } reason
            ? string.Create(CultureInfo.InvariantCulture,
                $"{InFillersFile}{stroke.Tile.Name} isn't planted at [{stroke.Cell.X}, {stroke.Cell.Y}]: {reason}.")
            : null);
        told.AddRange(FindPlacedByHand(root, items.Where(stroke => stroke.IsErased)).Select(thing => string.Create(
            CultureInfo.InvariantCulture,
            $"{InMapFile}{thing.Name} at [{thing.Place.X}, {thing.Place.Y}] stands in \"items\": take it out there.")));
        return items;
    }

    private static bool IsPlanted(MapDesignerMainRoot root, Stroke stroke, List<(string Kind, RectI Place)> saved) =>
        stroke is { IsErased: false, Tile: MapDesignerTile thing }
        && (IslandBrush.FindItem(root, thing, stroke.Cell)?.Rect.Position == stroke.Cell
            || saved.Exists(other => other.Kind == thing.Kind && other.Place.Position == stroke.Cell));

    /// <summary>Strokes outlive an island that is made anew, and its author may have given their ground to something else.</summary>
    private static string? WhyNotPlant(MapDesignerMainRoot root, Stroke stroke, List<(string Kind, RectI Place)> saved) =>
        stroke.IsErased ? null : IslandBrush.WhyNotPlant(root, stroke.Place, []) ?? IslandBrush.WhyNotAmong(saved, stroke.Place);

    private ILookup<MetaTile, Stroke> FindRemarksToWrite(IReadOnlyList<Stroke> strokes, List<string> told)
    {
        var remarks = strokes.Where(stroke => stroke.Tile is MetaTile).ToList();
        var rows = remarks.Count > 0 ? Understand(MapFile, ReadRows) : [];
        TakeOut(remarks, told, stroke => WhyNotWrite(rows, stroke, strokes));
        return remarks.ToLookup(stroke => (MetaTile)stroke.Tile);
    }

    /// <summary>The game knows of more remarks than the author has written. Of each type a cell has one at most.</summary>
    private static string? WhyNotWrite(List<RemarkRow> rows, Stroke stroke, IReadOnlyList<Stroke> strokes)
    {
        var remark = (MetaTile)stroke.Tile;
        var written = rows.FindAll(row => row.AllCells.Contains(stroke.Cell)).ConvertAll(row => row.Tile);
        if (stroke.IsErased)
            return written.Contains(remark) ? null : $"{InMapFile}{remark.Name} stays where it comes from the ground or from a quest.";
        return written.Find(other => other != remark && other.Type == remark.Type
            && !strokes.Contains(new(other, stroke.Cell, IsErased: true))) is { } taken
            ? $"{InMapFile}{remark.Name} isn't painted where {taken.Name} is."
            : null;
    }

    private static void TakeOut(List<Stroke> strokes, List<string> told, Func<Stroke, string?> whyNot)
    {
        foreach (var stroke in strokes.ToList())
        {
            if (whyNot(stroke) is not { } reason) continue;
            strokes.Remove(stroke);
            if (!told.Contains(reason)) told.Add(reason);
        }
    }

    /// <summary>Rows of which nobody has painted anything stay as their author wrote them.</summary>
    private static string ChangeRemarks(string text, ILookup<MetaTile, Stroke> strokes)
    {
        var rows = ReadRows(text);
        foreach (var group in strokes)
        {
            if (!rows.Exists(row => row.Tile == group.Key)) rows.Add(new(group.Key, []));
            var same = rows.FindAll(row => row.Tile == group.Key); // authors write some in several rows
            var erased = group.Where(stroke => stroke.IsErased).Select(stroke => stroke.Cell).ToList();
            var painted = group.Where(stroke => !stroke.IsErased).Select(stroke => stroke.Cell)
                .Except(same.SelectMany(row => row.AllCells)).ToList();
            foreach (var row in same.Where(row => row.AllCells.Any(erased.Contains))) row.Set(row.AllCells.Except(erased));
            if (painted.Count > 0) same[0].Set(same[0].AllCells.Concat(painted));
        }

        var place = 0;
        foreach (var row in rows)
        {
            var isGone = row is { IsChanged: true, Cells.Count: 0 };
            if (row.IsChanged) text = JsonPatch.SetRow(text, isGone ? null : Write(row), "metas", place);
            if (!isGone) place++;
        }

        return text;
    }

    private static List<RemarkRow> ReadRows(string text) =>
    [
        .. (Parse(text)["metas"]?.AsArray() ?? []).Select(row => new RemarkRow(
            MetaTile.Of(Enum.Parse<MetaType>(Part(row, "type").GetValue<string>()), row!["data"]?.AsArray()
                .Select(word => word!.GetValue<string>()) ?? []),
            [.. Part(row, "cells").AsArray().Select(RectOf)])),
    ];

    /// <exception cref="ArgumentException">A kind stands there twice, as after a merge: the lower number could count.</exception>
    private static Dictionary<string, int> ReadNumbers(string text) =>
        Parse(text).AsObject().ToDictionary(kind => kind.Key, kind => kind.Value!.GetValue<int>(), StringComparer.Ordinal);

    /// <summary>Numbers are never given anew: saves know each thing by its own.</summary>
    /// <param name="given">The highest of each kind, as the island's files say now.</param>
    private static string ChangeItems(string text, MapDesignerMainRoot root, List<Stroke> strokes, Dictionary<string, int> given)
    {
        var fillers = Parse(text).AsObject();
        var latest = new Dictionary<string, int>(root.LatestDefinitionIdIndexMap, StringComparer.Ordinal);
        // Saved since the island was made
        foreach (var (kind, number) in ThingsOf(fillers).Select(thing => (thing.Kind, thing.Number))
            .Concat(given.Select(kind => (kind.Key, kind.Value))))
            latest[kind] = Math.Max(latest.GetValueOrDefault(kind), number);
        foreach (var stroke in strokes)
        {
            var (thing, cell) = ((MapDesignerTile)stroke.Tile, stroke.Cell);
            if (stroke.IsErased) text = Erase(text, fillers, thing.Kind, PlaceOf(root, stroke));
            else
            {
                var home = root.Zones.First(zone => zone.Cells.Contains(cell));
                var row = (JsonObject)(fillers[home.Name] ??= new JsonObject());
                var things = (JsonObject)(row[thing.Kind] ??= new JsonObject());
                latest[thing.Kind] = latest.GetValueOrDefault(thing.Kind) + 1;
                things[$"{latest[thing.Kind]}"] = new JsonArray(cell.X, cell.Y);
                text = JsonPatch.Set(text, Write(things), home.Name, thing.Kind);
            }
        }

        return text;
    }

    private static List<(string Kind, RectI Place)> ReadItems(string text, MapDesignerMainRoot root)
    {
        var sizes = root.Definitions.MapItemDefinitions.ToLookup(MapDesignerMainRoot.KindOf, item => item.Rect.Size);
        return
        [
            .. from thing in ThingsOf(Parse(text).AsObject())
               let size = sizes[thing.Kind].FirstOrDefault(Vector2I.One)
               select (thing.Kind, new RectI(thing.Cell.X, thing.Cell.Y, size.X, size.Y)),
        ];
    }

    private static string Erase(string text, JsonObject fillers, string kind, Vector2I place)
    {
        foreach (var (zone, kinds) in fillers)
        {
            if (kinds![kind]?.AsObject() is not { } things
                || things.FirstOrDefault(other => CellOf(other.Value!) == place) is not { Key: { } number }) continue;
            things.Remove(number);
            return JsonPatch.Set(text, Write(things), zone, kind);
        }

        return text;
    }

    /// <summary>A large thing may be erased on any of its cells.</summary>
    private static Vector2I PlaceOf(MapDesignerMainRoot root, Stroke stroke) =>
        IslandBrush.FindItem(root, (MapDesignerTile)stroke.Tile, stroke.Cell)?.Rect.Position ?? stroke.Cell;

    private static IEnumerable<(string Kind, int Number, Vector2I Cell)> ThingsOf(JsonObject fillers) =>
        from zone in fillers
        from kind in zone.Value!.AsObject()
        from thing in kind.Value!.AsObject()
        select (kind.Key, int.Parse(thing.Key, CultureInfo.InvariantCulture), CellOf(thing.Value!));

    /// <summary>A file that was written, as it was before and after that.</summary>
    public sealed record FileChange(string File, string Before, string After);

    private sealed class RemarkRow(MetaTile tile, IReadOnlyList<RectI> cells)
    {
        public MetaTile Tile => tile;
        public IReadOnlyList<RectI> Cells { get; private set; } = cells;
        public IEnumerable<Vector2I> AllCells => Cells.SelectMany(rect => rect.ToIEnumerable());
        public bool IsChanged { get; private set; }

        public void Set(IEnumerable<Vector2I> all) => (Cells, IsChanged) = (CellRects.Of(all), true);
    }

    private static string Write(JsonObject items) =>
        $"{{ {string.Join(", ", items.Select(item => $"\"{item.Key}\": [{CellOf(item.Value!).X}, {CellOf(item.Value!).Y}]"))} }}";

    private static JsonNode Parse(string text) => JsonNode.Parse(text, documentOptions: Lenient)!;

    /// <exception cref="JsonException">It isn't there: somebody is in the middle of writing it.</exception>
    private static JsonNode Part(JsonNode? row, string name) => row?[name] ?? throw new JsonException($"\"{name}\" is missing.");

    private static string Write(RemarkRow row) =>
        $"{{ {row.Tile.Write()}, \"cells\": [{string.Join(", ", row.Cells.Select(Write))}] }}";

    private static string Write(RectI cells) => $"[{cells.X}, {cells.Y}, {cells.Width}, {cells.Height}]";
    private static Vector2I CellOf(JsonNode pair) => new(pair[0]!.GetValue<int>(), pair[1]!.GetValue<int>());
    private static RectI RectOf(JsonNode? numbers) =>
        new(numbers![0]!.GetValue<int>(), numbers[1]!.GetValue<int>(), numbers[2]!.GetValue<int>(), numbers[3]!.GetValue<int>());
}
