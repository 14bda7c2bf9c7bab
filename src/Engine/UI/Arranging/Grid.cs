/*
 * Puts children into equal cells from left to right, then row by row downwards. Measuring widths
 * collects the children and asks for room; measuring heights counts the rows from the width that
 * is set by then. Both placing passes go through PlaceAlong, which works out columns and rows
 * again and uses one axis of them.
 */
using System.Numerics;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Children in rows of equal cells.</summary>
public class Grid : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private int _columns;
    private bool _centersLastRow;

    public Vector2 CellSize { get => _cellSize; set => Change(ref _cellSize, value); }
    public Vector2 Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get => _columns; set => Change(ref _columns, value); }

    /// <summary>A last row that isn't full stands in the middle.</summary>
    public bool CentersLastRow { get => _centersLastRow; set => Change(ref _centersLastRow, value); }

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        // Without a fixed count, one column is the least and a near square is preferred: 10
        // children ask for 4 columns.
        var (min, preferred) = Columns > 0 ? (Columns, Columns) : (1, (int)MathF.Ceiling(MathF.Sqrt(LaidOutChildren.Count)));
        SetWanted(0, LengthOf(min, 0), LengthOf(preferred, 0));
    }

    protected override void MeasureVertical()
    {
        var rows = LengthOf(RowsFor(LaidOutChildren.Count, ColumnsThatFit()), 1);
        SetWanted(1, rows, rows);
    }

    protected override void PlaceHorizontal() => PlaceAlong(0);
    protected override void PlaceVertical() => PlaceAlong(1);

    private void PlaceAlong(int axis)
    {
        var count = LaidOutChildren.Count;
        if (count == 0) return;
        var columns = Math.Min(ColumnsThatFit(), count);
        var rows = RowsFor(count, columns);
        var start = StartOf(axis, LengthOf(axis == 0 ? columns : rows, axis) - Padding.On(axis));
        for (var i = 0; i < count; i++)
        {
            var (x, y) = ((float)(i % columns), i / columns);
            // Half of the empty cells go before the row: 7 children in 3 columns leave 2 empty, so
            // it moves by 1 cell.
            if (CentersLastRow && y == rows - 1) x += ((rows * columns) - count) / 2f;
            PlaceChild(LaidOutChildren[i], axis, start + ((axis == 0 ? x : y) * (CellSize[axis] + Spacing[axis])), CellSize[axis]);
        }
    }

    private int ColumnsThatFit()
    {
        if (Columns > 0) return Columns;
        // A row has one gap fewer than cells, so one spacing is added first: 320 wide, cells of
        // 100 and gaps of 10 give 330 / 110 = 3. The 0.001 keeps rounding from losing a column
        // that just fits.
        var room = RectTransform.Rect.Width - Padding.Horizontal + Spacing.X + 0.001f;
        return Math.Max(1, (int)(room / Math.Max(CellSize.X + Spacing.X, 0.001f)));
    }

    private float LengthOf(int cells, int axis) =>
        Padding.On(axis) + (cells * (CellSize[axis] + Spacing[axis])) - (cells > 0 ? Spacing[axis] : 0);

    private static int RowsFor(int count, int columns) => (count + columns - 1) / columns;
}
