/*
 * Pins down the rules for cells and names of the map: the order of neighbour walks, what a CellSet
 * finds in and beside a rectangle, when an ItemGrid gives a number out again, and how a map's name
 * leads to its kind and bundle. Expected values are written out by hand, except for the edge of a
 * set, which is worked out cell by cell and compared with BecomeEdgeOf.
 */
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Tests.Map;

public class CellTests
{
    /// <summary>Many callers stop at the first cell that suits them, so the order counts.</summary>
    public static TheoryData<string, IEnumerable<Vector2I>, string> Walks => new()
    {
        { "round a cell", Neighbours(new(3, 3), false), "(3, 2) (2, 3) (4, 3) (3, 4)" },
        { "round a cell with its corners", Neighbours(new(0, 0), true), "(0, -1) (-1, 0) (1, 0) (0, 1) (-1, -1) (1, -1) (-1, 1) (1, 1)" },
        { "round a rectangle", new RectIntNeighbourIterator(new(0, 0, 2, 1), false), "(-1, 0) (2, 0) (0, 1) (1, 1) (0, -1) (1, -1)" },
        { "its corners last", new RectIntNeighbourIterator(new(5, 5, 1, 1), true),
            "(4, 5) (6, 5) (5, 6) (5, 4) (4, 4) (6, 4) (4, 6) (6, 6)" },
        { "tiles beside a tile", new SnappedNeighbourIterator(new(4, 4, 2, 2), true),
            "(2, 4) (6, 4) (4, 6) (4, 2) (2, 2) (6, 2) (2, 6) (6, 6)" },
        { "a ring", new DistancedRegionIterator(new(10, 10), 2, 2, new(0, 0, 50, 50)), "(10, 8) (8, 10) (12, 10) (10, 12)" },
        { "a ring at the edge of the map", new DistancedRegionIterator(new(0, 0), 2, 2, new(0, 0, 50, 50)), "(2, 0) (0, 2)" },
    };

    /// <summary>
    /// The walk runs twice, once for the comparison and once for the message. The ring about (0, 0)
    /// lacks (0, -2) and (-2, 0), which lie off the map, and the other two keep their order.
    /// </summary>
    [Theory]
    [MemberData(nameof(Walks))]
    public void Cells_are_visited_in_a_fixed_order(string what, IEnumerable<Vector2I> walk, string cells) =>
        Assert.True(string.Join(' ', walk) == cells, $"{what}: {string.Join(' ', walk)}");

    /// <summary>Only (5, 5) is in the set. Who stands on a cell that touches a thing has got to it.</summary>
    [Theory]
    [InlineData(5, 5, 1, 1, true, false)]
    [InlineData(4, 3, 2, 4, true, false)]
    [InlineData(0, 5, 90, 1, true, false)] // more cells than a word has bits
    [InlineData(6, 4, 2, 2, false, true)]
    [InlineData(3, 4, 2, 2, false, true)]
    [InlineData(4, 6, 2, 2, false, true)]
    [InlineData(4, 3, 2, 2, false, true)]
    [InlineData(6, 6, 2, 2, false, false)] // a corner
    [InlineData(8, 5, 2, 1, false, false)]
    public void A_set_knows_what_lies_in_a_rectangle_and_what_touches_it(int x, int y, int width, int height, bool overlaps, bool touches)
    {
        // The rectangle (6, 4, 2, 2) covers x 6 to 7 and y 4 to 5, so (5, 5) lies right beside it
        // and they touch. (6, 6, 2, 2) meets that cell only at a corner, which counts as neither.
        var (set, rect) = (new CellSet(new(0, 0, 90, 12)) { new Vector2I(5, 5) }, new RectI(x, y, width, height));
        Assert.Equal((overlaps, touches), (set.Overlaps(rect), set.Touches(rect)));
    }

    /// <summary>The fog begins there. The set looks for it many cells at a time.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    [InlineData(63)] // each row begins a word
    [InlineData(90)]
    public void The_edge_of_a_set_lies_beside_it_and_within_its_limits(int width)
    {
        // The limits cut off the first and last row of the area. The edge set starts with other
        // bounds and a cell of its own, (1, 1), and BecomeEdgeOf has to replace both.
        var (area, limits) = (new RectI(-3, 2, width, 12), new RectI(-3, 3, width + 2, 10));
        var (clear, edge) = (new CellSet(area), new CellSet(new(0, 0, 5, 5)) { new Vector2I(1, 1) });
        foreach (var cell in area)
            if (CellSeed.Of(cell) * 2654435761 >> 30 == 0) clear.Add(cell);
        edge.BecomeEdgeOf(clear, limits);
        // The same edge found one cell at a time, by its four sides. Only cells of the area are
        // asked, so nothing may turn up in the two columns by which the limits reach further. The
        // order has to agree, too.
        var expected = area.ToIEnumerable().Where(cell => limits.Contains(cell) && !clear.Contains(cell)
            && MapConstants.NeighbourOffsetstFour.Any(side => clear.Contains(cell + side))).ToList();
        Assert.NotEmpty(expected);
        Assert.Equal(expected, edge.ToList());
        Assert.Equal(expected.Count, edge.Count);
    }

    /// <summary>Fog or a scene may take a single cell from under something large.</summary>
    [Fact]
    public void A_thing_keeps_its_number_until_its_last_cell_is_free()
    {
        var grid = new ItemGrid(new(0, 0, 9, 9));
        var (bed, tree) = (ItemOn(new(2, 2, 2, 1)), ItemOn(new(5, 5, 1, 1)));
        grid.Add(bed);
        // The bed still has (3, 2). If its number were free already, the tree could take it, and
        // (3, 2) would lead to the tree.
        grid.Clear(new(2, 2, 1, 1));
        grid.Add(tree);
        Assert.Equal((bed, tree), (grid.ItemOf(grid.NumberAt(new(3, 2))), grid.ItemOf(grid.NumberAt(new(5, 5)))));
        grid.Clear(new(3, 2, 1, 1));
        grid.Add(ItemOn(new(7, 7, 1, 1)));
        Assert.Equal(3, grid.NumberLimit); // the bed's number was free again

        static MapItemDefinition ItemOn(RectI rect) => new("Base", MapItemType.Tree, "Pine", rect);
    }

    /// <summary>
    /// "Base" has to match exactly and "Event_" with its capital. A space too many or a small
    /// letter makes the name an expedition.
    /// </summary>
    [Theory]
    [InlineData(null, MapType.None)]
    [InlineData("", MapType.None)]
    [InlineData("Base", MapType.Base)]
    [InlineData("Base ", MapType.Expedition)]
    [InlineData("Event_", MapType.Event)]
    [InlineData("event_Summer", MapType.Expedition)]
    public void The_name_of_a_map_tells_its_kind(string? index, MapType kind) => Assert.Equal(kind, MapTypeHelper.GetMapType(index));

    [Fact]
    public void The_bundle_of_a_map_is_named_after_it()
    {
        Assert.Equal("processed_map_event_spring2", BundleHelper.GetMapBundleName("Event_Spring2"));
        // The way back gives small letters, not the name that went in.
        Assert.Equal("event_spring2", BundleHelper.GetMapIndex("processed_map_event_spring2"));
    }

    private static List<Vector2I> Neighbours(Vector2I cell, bool includeDiagonal)
    {
        // The iterator takes a step at another cell first. SetMainPosition has to begin the walk
        // anew, or the first neighbour would be missing.
        var walk = new PositionNeighbourIterator(new(77, 7), includeDiagonal);
        walk.MoveNext();
        walk.SetMainPosition(cell);
        var cells = new List<Vector2I>();
        foreach (var neighbour in walk) cells.Add(neighbour);
        return cells;
    }
}
