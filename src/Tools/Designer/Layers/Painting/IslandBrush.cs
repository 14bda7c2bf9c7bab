using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>A cell that was painted and isn't in the files yet.</summary>
/// <param name="IsErased">What was there goes.</param>
public sealed record Stroke(PaletteTile Tile, Vector2I Cell, bool IsErased)
{
    /// <summary>What it covers. Whatever is erased is known by one of its cells.</summary>
    public RectI Place => Tile is MapDesignerTile { CellSizeOnWorld: var size } && !IsErased
        ? new(Cell.X, Cell.Y, size.X, size.Y)
        : new(Cell.X, Cell.Y, 1, 1);
}

/// <summary>
/// What the designer has in their hand, and what they have painted since they last saved. It outlives an island that is loaded anew.
/// </summary>
public sealed class IslandBrush
{
    private readonly List<Stroke> _strokes = [];
    private readonly Stack<List<Stroke>> _formerStrokes = new();

    /// <summary>None: the hand is free, and moves the island.</summary>
    public PaletteTile? Tile { get; set; }

    public bool IsErasing { get; set; }
    public IReadOnlyList<Stroke> Strokes => _strokes;

    /// <summary>How far the palette is scrolled. None: it is closed.</summary>
    public float? PalettePlace { get; set; }

    /// <summary>What "Save" has written, the last time on top.</summary>
    public Stack<IReadOnlyList<PaintedFiles.FileChange>> Saved { get; } = new();

    /// <summary>The hand comes down: <see cref="Undo"/> takes back as a whole what it paints until the next time.</summary>
    public void Begin() => _formerStrokes.Push([.. _strokes]);

    /// <returns>False: no change is left that was made since the last time it was saved.</returns>
    public bool Undo()
    {
        while (_formerStrokes.TryPop(out var former))
        {
            if (former.SequenceEqual(_strokes)) continue; // that time nothing could be painted
            _strokes.Clear();
            _strokes.AddRange(former);
            return true;
        }

        return false;
    }

    /// <summary>Items only where there is open ground for them. The last stroke on a cell counts.</summary>
    /// <returns>False: nothing has changed.</returns>
    public bool Paint(MapDesignerMainRoot root, Vector2I cell)
    {
        if (Tile == null || IsPainted(cell)) return false;
        if (IsErasing && _strokes.RemoveAll(stroke => stroke.Tile == Tile && !stroke.IsErased && stroke.Place.Contains(cell)) > 0)
            return true; // no file has it yet
        if (WhyNot(root, cell) != null) return false;
        _strokes.RemoveAll(stroke => stroke.Tile == Tile && stroke.Cell == cell);
        if (IsErasing || !RemarksOn(root, cell).Contains(Tile)) _strokes.Add(new(Tile, cell, IsErasing)); // else it was only erased
        return true;
    }

    /// <returns>What keeps the cell as it is, in a few words. None: it can be painted, or has been.</returns>
    public string? WhyNot(MapDesignerMainRoot root, Vector2I cell)
    {
        if (Tile == null || IsPainted(cell)) return null;
        if (!root.Definitions.MapRect.Contains(cell)) return "Off the map";
        if (IsErasing) return IsThere(root, cell) ? null : $"No {Tile.Name} here";
        if (Tile is MetaTile remark) return HasRemark(root, remark.Type, cell) ? $"{remark.Type} is here" : null;
        var place = new Stroke(Tile, cell, IsErased: false).Place;
        return WhyNotPlant(root, place, _strokes) ?? WhyNotAmong(Planted, place);
    }

    /// <returns>What keeps trees and stones away from there, in a few words. None: it is open ground.</returns>
    internal static string? WhyNotPlant(MapDesignerMainRoot root, RectI place, IReadOnlyList<Stroke> strokes) =>
        place.ToIEnumerable().Select(part => WhyNotOn(root, part, strokes)).FirstOrDefault(reason => reason != null);

    /// <returns>Which of these trees and stones is in the way, in a few words. None: there is room.</returns>
    internal static string? WhyNotAmong(IEnumerable<(string Kind, RectI Place)> things, RectI place) =>
        things.FirstOrDefault(thing => thing.Place.Overlaps(place)) is { Kind: { } kind } ? Stands(kind) : null;

    public void Forget()
    {
        _strokes.Clear();
        _formerStrokes.Clear();
    }

    /// <summary>The item of this kind that stands on a cell.</summary>
    public static MapItemDefinition? FindItem(MapDesignerMainRoot root, MapDesignerTile tile, Vector2I cell) =>
        root.Definitions.MapItemDefinitions.Find(item => item.Rect.Contains(cell) && MapDesignerMainRoot.KindOf(item) == tile.Kind);

    private IEnumerable<(string Kind, RectI Place)> Planted =>
        from stroke in _strokes
        where stroke is { IsErased: false, Tile: MapDesignerTile }
        select (stroke.Tile.Name, stroke.Place);

    private bool IsThere(MapDesignerMainRoot root, Vector2I cell) =>
        Tile is MapDesignerTile item ? FindItem(root, item, cell) != null : RemarksOn(root, cell).Contains(Tile);

    /// <summary>Of each type a cell has one at most. Some have got theirs from the sea or from a quest, and no file names them.</summary>
    private bool HasRemark(MapDesignerMainRoot root, MetaType type, Vector2I cell) =>
        RemarksOn(root, cell).Where(remark => !_strokes.Contains(new(remark, cell, IsErased: true)))
            .Concat(_strokes.Where(stroke => stroke.Cell == cell && !stroke.IsErased).Select(stroke => stroke.Tile).OfType<MetaTile>())
            .Any(remark => remark.Type == type);

    private static IEnumerable<MetaTile> RemarksOn(MapDesignerMainRoot root, Vector2I cell) =>
        root.Definitions.Remarks.ByCell.GetValueOrDefault(cell)?.MetaList.Select(meta => MetaTile.Of(meta.Type, meta.Data)) ?? [];

    private bool IsPainted(Vector2I cell) =>
        _strokes.Exists(stroke => stroke.Tile == Tile && stroke.Cell == cell && stroke.IsErased == IsErasing);

    private static string? WhyNotOn(MapDesignerMainRoot root, Vector2I cell, IReadOnlyList<Stroke> strokes)
    {
        if (root.Definitions.MapItemDefinitions.Find(item => item.Rect.Contains(cell)) is { } item)
        {
            var isGone = strokes.Any(stroke => stroke is { IsErased: true, Tile: MapDesignerTile } && item.Rect.Contains(stroke.Cell));
            return Stands(MapDesignerMainRoot.KindOf(item)) + (isGone ? " until you save" : "");
        }

        if (root.Zones.FirstOrDefault(zone => zone.Cells.Contains(cell)) is not { } home) return "In no zone";
        if (home.Keep.Any(area => area.Contains(cell))) return $"Kept free in {home.Name}";
        return BedGround.Of(root.Definitions.Remarks.CellsWith).Contains(cell) ? "Players lay beds here" : null;
    }

    private static string Stands(string kind) => $"{kind} stands here";
}
