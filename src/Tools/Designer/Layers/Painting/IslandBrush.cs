using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>A cell that was painted and isn't in the files yet.</summary>
/// <param name="IsErased">What was there goes.</param>
public sealed record Stroke(PaletteTile Tile, Vector2I Cell, bool IsErased)
{
    /// <summary>What it covers. Whatever is erased is known by one of its cells.</summary>
    public RectI Place => Tile is MapDesignerTile { CellSizeOnWorld: var size } && !IsErased ? new(Cell.X, Cell.Y, size.X, size.Y) : new(Cell.X, Cell.Y, 1, 1);
}

/// <summary>What the designer has in his hand, and what he has painted since he last saved. It outlives an island that is loaded anew.</summary>
public sealed class IslandBrush
{
    private readonly List<Stroke> _strokes = [];

    /// <summary>None: the hand is free, and moves the island.</summary>
    public PaletteTile? Tile { get; set; }

    public bool IsErasing { get; set; }
    public IReadOnlyList<Stroke> Strokes => _strokes;

    /// <summary>Items only where there is open ground for them. The last stroke on a cell counts.</summary>
    /// <returns>False: nothing has changed.</returns>
    public bool Paint(MapDesignerMainRoot root, Vector2I cell)
    {
        if (Tile == null || !root.Definitions.MapRect.Contains(cell) || _strokes.Exists(stroke => stroke.Tile == Tile && stroke.Cell == cell && stroke.IsErased == IsErasing))
            return false;
        var next = new Stroke(Tile, cell, IsErasing);
        if (Tile is MapDesignerTile item)
        {
            if (IsErasing && _strokes.RemoveAll(stroke => stroke.Tile == Tile && !stroke.IsErased && stroke.Place.Contains(cell)) > 0) return true; // no file has it yet
            if (IsErasing ? FindItem(root, item, cell) == null : !HasRoom(root, next.Place)) return false;
        }

        _strokes.RemoveAll(stroke => stroke.Tile == Tile && stroke.Cell == cell);
        _strokes.Add(next);
        return true;
    }

    public void Forget() => _strokes.Clear();

    /// <summary>The item of this kind that stands on a cell.</summary>
    public static MapItemDefinition? FindItem(MapDesignerMainRoot root, MapDesignerTile tile, Vector2I cell) =>
        root.Definitions.MapItemDefinitions.Find(item => item.Rect.Contains(cell) && MapDesignerMainRoot.KindOf(item) == tile.Kind);

    private bool HasRoom(MapDesignerMainRoot root, RectI place)
    {
        foreach (var cell in place)
            if (!root.Zones.Any(zone => zone.Cells.Contains(cell)) || root.Definitions.MapItemDefinitions.Exists(item => item.Rect.Contains(cell))) return false;
        return !_strokes.Exists(stroke => stroke is { IsErased: false, Tile: MapDesignerTile } && stroke.Place.Overlaps(place));
    }
}
