using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Rows;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Maps;

/// <summary>What kinds of items look like: their rows in the bundle "generated-map-items", and the pictures that these name.</summary>
public sealed class ItemLooks
{
    public const string Bundle = MapItemTemplateManager.GENERATED_TEMPLATES_BUNDLE_NAME;

    private readonly string[] _rowFiles;
    private readonly IReadOnlyDictionary<string, JsonNode?> _rows;
    private readonly ContentFolders _folders;
    private readonly ConcurrentDictionary<string, SvgPicture> _pictures = new();
    private readonly ConcurrentDictionary<SvgPicture, string> _files = new();
    private readonly ConcurrentDictionary<string, Rect> _extents = new();
    private readonly Lazy<PaintedAreas> _areas;

    public ItemLooks(ContentFolders folders)
    {
        _folders = folders;
        _rowFiles = [.. FilesIn(folders)];
        _rows = ContentJson.JoinFlat(_rowFiles);
        _areas = new(() => new(folders));
    }

    public static IEnumerable<string> FilesIn(ContentFolders folders) => folders.FilesByName(AuthoredRows.Folder)[Bundle];

    /// <summary>Whoever writes an island misspells a kind more often than they forget its row.</summary>
    /// <exception cref="ContentException">Nobody knows it.</exception>
    public void Check(string kind, string file)
    {
        if (!_rows.ContainsKey(kind))
            throw new ContentException(
                $"{ContentJson.PlaceOf(file, kind)}: \"{kind}\" is unknown. Either it is misspelt, or its row is missing in content/bundles/{Bundle}.json.");
    }

    /// <summary>The pictures of a kind: one for each stage, or several of which each place takes one.</summary>
    public IReadOnlyList<SvgPicture> PicturesOf(string kind, out bool areStages)
    {
        var (row, atlas) = (RowOf(kind), AtlasOf(kind));
        areStages = row.ContainsKey("stages");
        var names = (row["stages"] ?? row["picture"]) switch
        {
            JsonArray list => list.Select(name => (string)name!),
            { } name => [(string)name!],
            null => throw new ContentException(
                $"{ContentJson.PlaceOf(_rowFiles, kind)}: \"{kind}\" has neither a \"picture\" nor \"stages\"."),
        };
        return [.. names.Select(name => PictureOf(kind, atlas, name))];
    }

    /// <summary>The atlas in which the game finds these pictures.</summary>
    public string AtlasOf(string kind) => (string?)RowOf(kind)["atlas"] ?? MapItemBuilder.WorldAtlas;

    /// <summary>The kinds that a kind consists of, in the order in which they are cleared.</summary>
    public IReadOnlyList<string> LayersOf(string kind) =>
        RowOf(kind)["layers"] is JsonArray layers ? [.. layers.Select(layer => (string)layer!)] : [];

    /// <summary>The kind that changes this one from afar.</summary>
    public string? KeyOf(string kind) => (string?)RowOf(kind)["key"];

    /// <summary>So many of them come and go together.</summary>
    public int GroupSizeOf(string kind) => (int?)RowOf(kind)["groupOf"] ?? 1;

    /// <summary>The cells that the picture was drawn for.</summary>
    public Vector2I SizeOf(string kind) => PicturesOf(kind, out _)[0].Cells is { } cells ? new((int)cells.X, (int)cells.Y) : new(1, 1);

    /// <summary>The room that all pictures of the kind take, in units of the world from their anchor, y upwards.</summary>
    public Rect ExtentOf(string kind) => _extents.GetOrAdd(kind, _ =>
    {
        var all = PicturesOf(kind, out var _).Concat(TreesOf(kind)).Select(AreaOf).Aggregate(SKRect.Union);
        var unit = WorldSprites.PixelsPerUnit;
        return new(all.Left / unit, -all.Bottom / unit, all.Width / unit, all.Height / unit);
    });

    /// <summary>The room that one of these pictures takes, in its own units from its anchor.</summary>
    public SKRect AreaOf(SvgPicture picture) => _areas.Value.Of(picture, _files[picture]);

    /// <summary>Nobody has to measure the same pictures again.</summary>
    public void KeepExtents()
    {
        if (_areas.IsValueCreated) _areas.Value.Save();
    }

    /// <summary>What grows high above the picture of a kind.</summary>
    private IEnumerable<SvgPicture> TreesOf(string kind)
    {
        var row = RowOf(kind);
        if ((string?)row["use"] != TreeTemplates.Bed || row["plants"] is not JsonObject trees) return [];
        return trees.Select(tree => PictureOf(kind, AtlasOf(kind), tree.Value + TreeTemplates.RipeEnding));
    }

    private JsonObject RowOf(string kind) => _rows.GetValueOrDefault(kind) as JsonObject
        ?? throw new ContentException($"content/bundles/{Bundle}.json: a row \"{kind}\" is missing. It tells what the item looks like.");

    private SvgPicture PictureOf(string kind, string atlas, string name) =>
        _pictures.GetOrAdd($"{atlas}/{name}", _ => Load(kind, atlas, name));

    private SvgPicture Load(string kind, string atlas, string name)
    {
        var file = _folders.FindPicture(atlas, name) ?? throw new ContentException(
            $"{ContentJson.PlaceOf(_rowFiles, kind)}: \"{kind}\" names the picture \"{name}\", which isn't in content/art/{atlas}.");
        var picture = SvgPicture.Load(file);
        _files[picture] = file;
        return picture;
    }
}
