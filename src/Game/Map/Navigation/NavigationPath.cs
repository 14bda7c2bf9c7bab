namespace BrindleCove.Game.Map.Navigation;

/// <summary>The cells from the first to the last; none where there is no way.</summary>
public sealed class NavigationPath(List<Vector2I> cells)
{
    public List<Vector2I> Cells { get; } = cells;

    public int GetLength() => Cells.Count;
    public Vector2I GetFirstCell() => Cells[0];
    public Vector2I GetLastCell() => Cells[^1];
    public Vector2I Get(int index) => Cells[index];
    public NavigationPath GetSubPath(int index, int count) => new(Cells.GetRange(index, count));
}
