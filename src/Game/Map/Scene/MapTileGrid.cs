namespace BrindleCove.Game.Map.Scene;

/// <summary>The cells of the map on the ground of the world.</summary>
public sealed class MapTileGrid
{
    /// <summary>The lowest corner of the cell.</summary>
    public Vector3 CellToWorld(Vector2I cell) => new(cell.X, 0, cell.Y);
    public Vector2I WorldToCell(Vector3 point) => new((int)MathF.Floor(point.X), (int)MathF.Floor(point.Z));
}
