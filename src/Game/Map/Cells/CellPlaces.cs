using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cells;

/// <summary>Where cells lie in the world.</summary>
public static class CellPlaces
{
    public static Vector3 CenterOf(Vector2I cell) => new Vector3(cell.X, 0, cell.Y) + MapConstants.TileCenterMargin;
}
