using System.Text.Json.Serialization;

namespace BrindleCove.Game.Map.Model;

/// <summary>Cells that come out of the fog together, as soon as one cell of their boundary can be reached.</summary>
public sealed class VisibilityGroupData
{
    public VisibilityGroupData() { }

    public VisibilityGroupData(int group, List<Vector2I> groupedCells, List<Vector2I> boundaryPositions)
    {
        Group = group;
        GroupedCells = groupedCells;
        BoundaryPositions = boundaryPositions;
    }

    public int Group { get; set; }
    public List<Vector2I> GroupedCells { get; set; } = [];
    public List<Vector2I> BoundaryPositions { get; set; } = [];

    [JsonIgnore] public IReadOnlySet<Vector2I> BoundaryPositionsSet => field ??= BoundaryPositions.ToHashSet();
}
