using System.Collections;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// Finds out how far one can see on a map: wherever one can walk, over everything that stands beside that, and over what the
/// designers open with it.
/// </summary>
internal sealed class CloudBuild(UnifiedMapDataModel map, CloudsModel clouds, Func<MapItemDefinition, bool> isNearReachableArea)
{
    /// <summary>So many items are done between two looks at the clock.</summary>
    private const int ItemsBetweenLooks = 64;

    /// <summary>Waits for the next frame whenever the slice is over.</summary>
    /// <param name="reachable">Where one can walk.</param>
    /// <param name="refreshHidden">Settles the places that designers hide.</param>
    /// <param name="slice">How long it may take in a frame.</param>
    public IEnumerator Run(CellSet reachable, Action refreshHidden, TimeSlice slice)
    {
        var (clear, mapRect) = (clouds.clearPositions, map.MapDefinitionsRawData.MapRect);
        clear.Clear(mapRect);
        clear.UnionWith(reachable);
        for (var number = 1; number < map.ItemGrid.NumberLimit; number++)
        {
            if (map.ItemGrid.ItemOf(number) is { } item) ClearItem(item, reachable);
            if (number % ItemsBetweenLooks != 0 || !slice.IsOver) continue;
            yield return null;
            slice.Restart();
        }

        foreach (var item in map.MultipleStateMapItemDefinitionsByMainPosition.Values) ClearItem(item, reachable);
        clear.UnionWith(map.CellsWith(MetaType.AlwaysVisible));
        foreach (var group in map.MapDefinitionsRawData.VisibilityGroups) ClearGroup(group, reachable);
        refreshHidden();
        clouds.boundaryPositions.BecomeEdgeOf(clear, mapRect);
    }

    private void ClearItem(MapItemDefinition item, CellSet reachable)
    {
        if (reachable.Touches(item.Rect) || (item.ItemType == MapItemType.Wall && isNearReachableArea(item))
            || map.CellsWith(MetaType.AlwaysVisible).Overlaps(item.Rect))
            clouds.clearPositions.Add(item.Rect);
    }

    private void ClearGroup(VisibilityGroupData group, CellSet reachable)
    {
        foreach (var cell in group.BoundaryPositions)
        {
            if (!reachable.Contains(cell)) continue;
            foreach (var member in group.GroupedCells) clouds.clearPositions.Add(member);
            return;
        }
    }
}
