namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// Scatters things over the cells of a map: the same in every run, and another number for each cell nearby. Mix it before use, since
/// neighbours have some bits alike.
/// </summary>
public static class CellSeed
{
    public static uint Of(Vector2I cell) => ((uint)cell.X * 73856093) ^ ((uint)cell.Y * 19349663);
}
