namespace BrindleCove.Tools.Designer.Layers;

/// <summary>Cells of which designers want to know together what they cost and give: the zones of the island.</summary>
public sealed class ReportGroupLayer : GroupLayer
{
    public SortedDictionary<int, List<Vector2I>> GetReportTilesByGroup() =>
        new(Groups.ToDictionary(group => group.Group, group => group.Cells));
}
