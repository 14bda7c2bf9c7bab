/*
 * Compiles real maps from the content folders and checks which cells are uncovered at the start.
 * The first zone is made up of the visibility groups whose boundary contains the grid pivot, while
 * cells marked AlwaysVisible are collected separately.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.ContentTools.Tests.Art;

public class FogPlanTests
{
    [Theory]
    [InlineData("Tutorial", 9, 16, 40, 40)] // the beach below the first zone; grass far from it
    [InlineData("Base", 0, 76, 60, 60)]
    public void The_first_zone_is_seen_with_its_coast_and_the_open_sea(string island, int coastX, int coastY, int landX, int landY)
    {
        var map = MapBundles.Compile(ContentFolders.Find(), island);
        var first = map.VisibilityGroups.Where(group => group.BoundaryPositionsSet.Contains(map.GridPivot))
            .SelectMany(group => group.GroupedCells).ToHashSet();
        var alwaysSeen = map.MetaDefinitionItems.Where(cell => cell.MetaList.Exists(meta => meta.Type == MetaType.AlwaysVisible))
            .Select(cell => cell.CellPosition).ToHashSet();

        // The coast has to come with the first zone, while the far land may be in neither set.
        Assert.Contains(new(coastX, coastY), first);
        Assert.DoesNotContain(new(landX, landY), first);
        Assert.DoesNotContain(new(landX, landY), alwaysSeen);
        // The cell in the last column of the first row stands for the open sea; XMax itself is
        // already outside.
        Assert.Contains(new(map.MapRect.XMax - 1, map.MapRect.Y), alwaysSeen);
    }
}
