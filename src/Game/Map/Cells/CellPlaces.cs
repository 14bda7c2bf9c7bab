using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cells;

/// <summary>Where cells lie in the world.</summary>
public static class CellPlaces
{
    public static Vector3 CenterOf(Vector2I cell) => new Vector3(cell.X, 0, cell.Y) + MapConstants.TileCenterMargin;

    /// <summary>The corner that lies lowest on the screen, nearest to the player.</summary>
    public static Vector3 FootOf(RectI cells) => new(cells.X, 0, cells.Y);

    /// <summary>The one across from it.</summary>
    public static Vector3 TopOf(RectI cells) => new(cells.XMax, 0, cells.YMax);
}
