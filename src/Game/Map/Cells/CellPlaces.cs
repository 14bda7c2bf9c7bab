using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Cells;

/// <summary>Where cells lie in the world, and what tells them apart.</summary>
public static class CellPlaces
{
    public static Vector3 CenterOf(Vector2I cell) => new Vector3(cell.X, 0, cell.Y) + MapConstants.TileCenterMargin;

    /// <summary>The same in every run, and another one for each cell nearby. Mix it before use: neighbours have some bits alike.</summary>
    public static uint SeedOf(Vector2I cell) => ((uint)cell.X * 73856093) ^ ((uint)cell.Y * 19349663);
}
