/*
 * Fills the caller's set with the cells of the map's rectangle that have number 0 in the item grid
 * and no navigation block. No path is searched, so a free cell counts even if blocked ones
 * surround it, and neither group of items is read.
 */
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Navigation.Groups;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>In the makers' editor of scenes people can stand on every cell that is neither taken nor closed by designers.</summary>
public sealed class CutsceneReachableNavGroupCalculator : Framework.Core.Lifecycle.Service, INavigationGroupCalculator
{
    public NavigationGroupType GetNavGroup() => NavigationGroupType.Reachable;

    public void Calculate(
        CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems)
    {
        var mapRect = mapModel.MapDefinitionsRawData.MapRect;
        // The loop only adds, so cells of an earlier calculation have to go first.
        navGroupToCalculate.Clear(mapRect);
        foreach (var cell in mapRect)
        {
            if (mapModel.ItemGrid.NumberAt(cell) == 0 && !mapModel.CellsWith(MetaType.NavigationBlock).Contains(cell))
                navGroupToCalculate.Add(cell);
        }
    }

    public Task CalculateAsync(
        CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems,
        CancellationToken cancellationToken)
    {
        // All is done before the task is returned, so the set is complete at once.
        Calculate(navGroupToCalculate, mapModel, cachedEligibleItems, cachedUneligibleItems);
        return Task.CompletedTask;
    }
}
