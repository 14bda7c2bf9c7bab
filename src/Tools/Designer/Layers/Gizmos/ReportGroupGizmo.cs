using BrindleCove.Tools.Designer.Island.Report;

namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>How much there is to clear in each zone, the energy that it takes, and where nothing grows.</summary>
internal static class ReportGroupGizmo
{
    private static readonly Color Kept = Color.FromHex("#3c8a2e");

    public static IEnumerable<GizmoToDraw> Of(MapDesignerMainRoot root, ItemPrices prices) =>
        ZoneReport.Of(root, prices).Zip(root.Zones).Select((zone, place) => new GizmoToDraw(
            zone.Second.Cells, GroupColors.Of(place),
            $"{zone.First.Zone}: {zone.First.Items} items, {zone.First.Sums.TotalEnergyRequirement} energy"))
        .Concat(root.Zones.SelectMany(zone => zone.Keep).Select(area => new GizmoToDraw(area, Kept, IsFrame: true)));
}
