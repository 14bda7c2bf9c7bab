namespace BrindleCove.Tools.Designer.Layers;

/// <summary>A cell of a numbered group.</summary>
public sealed record GroupTileData(Vector2I CellPosition, int Group);

/// <summary>Cells painted with the numbers of groups. Groups may share cells.</summary>
public abstract class GroupLayer
{
    public List<GroupTileData> TileDataCollection { get; } = [];

    public void Paint(int group, IEnumerable<Vector2I> cells) =>
        TileDataCollection.AddRange(cells.Select(cell => new GroupTileData(cell, group)));

    /// <summary>Groups and cells in the order in which they were painted.</summary>
    protected IEnumerable<(int Group, List<Vector2I> Cells)> Groups =>
        TileDataCollection.GroupBy(tile => tile.Group, tile => tile.CellPosition).Select(group => (group.Key, group.ToList()));
}
