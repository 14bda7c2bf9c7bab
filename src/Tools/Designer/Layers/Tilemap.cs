namespace BrindleCove.Tools.Designer.Layers;

/// <summary>The painted cells of one layer.</summary>
public sealed class Tilemap
{
    private readonly HashSet<Vector2I> _painted = [];

    public bool HasTile(Vector2I cell) => _painted.Contains(cell);
    public void SetTile(Vector2I cell) => _painted.Add(cell);
    public void SetTiles(IEnumerable<Vector2I> cells) => _painted.UnionWith(cells);
    public void EraseTile(Vector2I cell) => _painted.Remove(cell);

    /// <summary>Row by row from the lowest.</summary>
    public IEnumerable<Vector2I> Cells => _painted.OrderBy(cell => cell.Y).ThenBy(cell => cell.X);
}
