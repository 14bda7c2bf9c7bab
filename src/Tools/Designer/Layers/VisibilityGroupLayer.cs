using BrindleCove.Game.Map.Model;

namespace BrindleCove.Tools.Designer.Layers;

/// <summary>Cells that come out of the fog together.</summary>
public sealed class VisibilityGroupLayer : GroupLayer
{
    /// <summary>Each group with all cells beside it. It needn't open from each of them: the island itself knows.</summary>
    public List<VisibilityGroupData> GetVisibilityGroups() => [.. Groups.Select(group =>
    {
        var own = group.Cells.ToHashSet();
        var boundary = group.Cells.SelectMany(cell => MapConstants.NeighbourOffsetstFour.Select(offset => cell + offset))
            .Where(cell => !own.Contains(cell)).Distinct();
        return new VisibilityGroupData(group.Group, group.Cells, [.. boundary]);
    })];
}
