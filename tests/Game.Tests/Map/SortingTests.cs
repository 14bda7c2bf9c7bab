/*
 * Checks the drawing order that IsometricSorter writes into a dictionary from cell to number,
 * where a higher number is drawn later. Item builds a shape from cells and a picture, Sort numbers
 * the shapes from 12 upwards, and the tests compare the numbers of cells.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Tests.Map;

public class SortingTests
{
    /// <summary>Wider than its cell, so that neighbours meet on the screen.</summary>
    private static readonly Rect Crown = new(-1, 0, 2, 3);
    /// <summary>
    /// Far narrower than a cell, so that pictures on distant cells cannot overlap.
    /// </summary>
    private static readonly Rect Pebble = new(-0.1f, 0, 0.2f, 0.2f);

    [Fact]
    public void What_covers_another_is_drawn_later()
    {
        var order = Sort(Item(5, 5), Item(5, 6), Item(6, 5), Item(4, 5));

        Assert.True(order[new(5, 6)] < order[new(5, 5)]);
        Assert.True(order[new(6, 5)] < order[new(5, 5)]);
        Assert.True(order[new(5, 5)] < order[new(4, 5)]);
    }

    [Fact]
    public void Things_that_never_meet_keep_the_order_in_which_they_came()
    {
        var order = Sort(Item(0, 0, Pebble), Item(20, 0, Pebble), Item(0, 20, Pebble));

        // Nothing overlaps, so the numbers simply follow the input from the first value on: 12,
        // 13, 14.
        Assert.Equal([12, 13, 14], [order[new(0, 0)], order[new(20, 0)], order[new(0, 20)]]);
    }

    [Fact]
    public void A_large_thing_gives_all_its_cells_the_same_value()
    {
        var order = Sort(Item(4, 4, Crown, 2, 2), Item(3, 4));

        // One distinct value among four cells means that the 2 by 2 thing is sorted as a whole.
        Assert.Single(new[] { order[new(4, 4)], order[new(5, 4)], order[new(4, 5)], order[new(5, 5)] }.Distinct());
        Assert.True(order[new(4, 4)] < order[new(3, 4)]);
    }

    [Fact]
    public void Things_that_cover_each_other_in_a_circle_all_get_a_place()
    {
        // The crown of the first reaches over the second, which stands before the long one, and that before the first.
        var wide = new Rect(-4, -4, 8, 12);
        // No order can satisfy a circle, so the sorter has to break it somewhere without dropping
        // or repeating an item.
        var items = new[] { Item(0, 3, wide), Item(2, 1, wide), Item(0, 2, wide, 3, 1), Item(5, 8, wide) };

        var order = Sort(items);

        // Cells are counted here, not items: 1 + 1 + 3 + 1 = 6 entries, but four distinct values,
        // as the long one shares its value among three cells.
        Assert.Equal(items.Sum(item => item.Cells.Width * item.Cells.Height), order.Count);
        Assert.Equal(items.Length, order.Values.Distinct().Count());
        Assert.True(order[new(5, 8)] < order[new(0, 3)]); // what stands behind all of them
        Assert.True(order[new(0, 3)] < order[new(0, 2)] && order[new(0, 2)] < order[new(2, 1)]); // as one sees where they stand
    }

    [Fact]
    public void Empty_cells_have_a_place_for_whoever_walks_there()
    {
        var order = new Dictionary<Vector2I, int>();
        // The empty cells are passed apart from the shapes and get their numbers in the same
        // dictionary. The start value is negative here, so the order must hold below zero as well.
        new IsometricSorter().CalculateSorting([Item(5, 5)], [new(5, 6), new(4, 5)], order, null, -32768);

        Assert.True(order[new(5, 6)] < order[new(5, 5)]);
        Assert.True(order[new(5, 5)] < order[new(4, 5)]);
    }

    private static Dictionary<Vector2I, int> Sort(params SortingShape[] items)
    {
        var order = new Dictionary<Vector2I, int>();
        new IsometricSorter().CalculateSorting(items, null, order, null, 12);
        return order;
    }

    private static SortingShape Item(int x, int y, Rect? picture = null, int width = 1, int height = 1) =>
        SortingShape.Of(new MapItemDefinition("Base", MapItemType.Tree, "Pine", new(x, y, width, height)), picture ?? Crown);
}
