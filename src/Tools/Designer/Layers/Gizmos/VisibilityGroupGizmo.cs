using System.Globalization;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Layers.Gizmos;

/// <summary>
/// The groups that come out of the fog together, and the ground from which each one opens. Whoever stands beside its sights opens nothing.
/// </summary>
internal static class VisibilityGroupGizmo
{
    public static IEnumerable<GizmoToDraw> Of(MapDesignerMainRoot root)
    {
        foreach (var group in root.Definitions.VisibilityGroups)
        {
            var color = GroupColors.Of(group.Group);
            var middle = group.GroupedCells[group.GroupedCells.Count / 2];
            foreach (var cell in group.GroupedCells)
                yield return GizmoToDraw.On(cell, color, cell == middle ? group.Group.ToString(CultureInfo.InvariantCulture) : "");
            foreach (var cell in group.BoundaryPositions.Where(cell => !IsBlocked(root, cell)))
                yield return new(new(cell.X, cell.Y, 1, 1), color, IsFrame: true);
        }
    }

    private static bool IsBlocked(MapDesignerMainRoot root, Vector2I cell) =>
        !root.Definitions.MapRect.Contains(cell)
            || root.MetaLayers.Any(layer => layer.GetMetaType() == MetaType.NavigationBlock && layer.HasTile(cell));
}
