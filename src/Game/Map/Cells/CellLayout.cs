namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// Puts the cells of an area in a line, so that the next one to the right is one place further and the one above a stride. Each
/// row ends with a place that belongs to no cell, and there is such a row below and above: a step out of the area ends there.
/// </summary>
internal readonly record struct CellLayout(RectI Area)
{
    public int Stride { get; } = Math.Max(0, Area.Width) + 1;
    public int Length => ((Math.Max(0, Area.Height) + 2) * Stride) + 1;

    public int IndexOf(Vector2I cell) => ((cell.Y - Area.Y + 1) * Stride) + cell.X - Area.X;
    public Vector2I CellAt(int index) => new(Area.X + (index % Stride), Area.Y + (index / Stride) - 1);
}
