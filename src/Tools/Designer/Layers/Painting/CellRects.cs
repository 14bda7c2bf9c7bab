/*
 * Splits a set of cells into rectangles that don't overlap and together cover each cell once.
 */
namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>Cells as the authors of islands write them.</summary>
public static class CellRects
{
    /// <summary>As few rectangles as one finds by looking along the rows.</summary>
    public static List<RectI> Of(IEnumerable<Vector2I> cells)
    {
        // Sorted by row, then column, so that Min is the first cell of the lowest row left;
        // duplicates fall away.
        var left = new SortedSet<Vector2I>(cells, Comparer<Vector2I>.Create((one, other) => (one.Y, one.X).CompareTo((other.Y, other.X))));
        var rects = new List<RectI>();
        while (left.Count > 0)
        {
            var corner = left.Min;
            // Width grows first, then height by full rows: (0,0), (1,0), (0,1) give a 2x1 and a
            // 1x1.
            var (width, height) = (1, 1);
            while (left.Contains(corner + new Vector2I(width, 0))) width++;
            while (Row(corner + new Vector2I(0, height), width).All(left.Contains)) height++;
            for (var y = 0; y < height; y++) left.ExceptWith(Row(corner + new Vector2I(0, y), width));
            rects.Add(new(corner.X, corner.Y, width, height));
        }

        return rects;
    }

    private static IEnumerable<Vector2I> Row(Vector2I start, int width) =>
        Enumerable.Range(0, width).Select(x => start + new Vector2I(x, 0));
}
