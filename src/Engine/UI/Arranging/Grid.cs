using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Where the first child of a grid stands.</summary>
public enum GridCorner
{
    UpperLeft,
    UpperRight,
    LowerLeft,
    LowerRight,
}

/// <summary>Children in rows of equal cells.</summary>
public class Grid : LayoutGroup
{
    private Vector2 _cellSize = new(100);
    private Vector2 _spacing;
    private GridCorner _startCorner;
    private bool _fillsColumnsFirst;
    private int _columns;
    private int _rows;
    private bool _centersLastRow;

    public Vector2 CellSize { get => _cellSize; set => Change(ref _cellSize, value); }
    public Vector2 Spacing { get => _spacing; set => Change(ref _spacing, value); }
    public GridCorner StartCorner { get => _startCorner; set => Change(ref _startCorner, value); }
    public bool FillsColumnsFirst { get => _fillsColumnsFirst; set => Change(ref _fillsColumnsFirst, value); }

    /// <summary>0: as many as fit.</summary>
    public int Columns { get => _columns; set => Change(ref _columns, value); }

    /// <summary>0: as many as are needed.</summary>
    public int Rows { get => _rows; set => Change(ref _rows, value); }

    /// <summary>A last row that isn't full stands in the middle.</summary>
    public bool CentersLastRow { get => _centersLastRow; set => Change(ref _centersLastRow, value); }

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        var count = LaidOutChildren.Count;
        var (min, preferred) = (1, (int)MathF.Ceiling(MathF.Sqrt(count)));
        if (Columns > 0) min = preferred = Columns;
        else if (Rows > 0) min = preferred = Ceiling(count, Rows);
        SetWanted(0, LengthOf(min, 0), LengthOf(preferred, 0));
    }

    protected override void MeasureVertical()
    {
        var rows = LengthOf(Rows > 0 ? Rows : Ceiling(LaidOutChildren.Count, ColumnsThatFit()), 1);
        SetWanted(1, rows, rows);
    }

    protected override void PlaceHorizontal()
    {
        // Both axes are needed to know the cells, so everything happens with the heights.
    }

    protected override void PlaceVertical()
    {
        var count = LaidOutChildren.Count;
        if (count == 0) return;
        var columns = ColumnsThatFit();
        var rows = Rows > 0 ? Rows : Ceiling(count, columns);
        var used = FillsColumnsFirst
            ? new Vector2I(Math.Min(columns, Ceiling(count, rows)), Math.Min(rows, count))
            : new Vector2I(Math.Min(columns, count), Math.Min(rows, Ceiling(count, columns)));
        var start = new Vector2(StartOf(0, LengthOf(used.X, 0) - Padding.Horizontal), StartOf(1, LengthOf(used.Y, 1) - Padding.Vertical));
        for (var i = 0; i < count; i++)
        {
            var (x, y) = FillsColumnsFirst ? (i / rows, i % rows) : (i % columns, i / columns);
            if (StartCorner is GridCorner.UpperRight or GridCorner.LowerRight) x = used.X - 1 - x;
            if (StartCorner is GridCorner.LowerLeft or GridCorner.LowerRight) y = used.Y - 1 - y;
            var free = CentersLastRow && !FillsColumnsFirst && y == rows - 1 ? used.X - (count - ((rows - 1) * columns)) : 0;
            PlaceChild(LaidOutChildren[i], 0, start.X + ((x + (free / 2f)) * (CellSize.X + Spacing.X)), CellSize.X);
            PlaceChild(LaidOutChildren[i], 1, start.Y + (y * (CellSize.Y + Spacing.Y)), CellSize.Y);
        }
    }

    private int ColumnsThatFit()
    {
        if (Columns > 0) return Columns;
        if (Rows > 0) return Math.Max(1, Ceiling(LaidOutChildren.Count, Rows));
        var room = RectTransform.Rect.Width - Padding.Horizontal + Spacing.X + 0.001f;
        return Math.Max(1, (int)(room / Math.Max(CellSize.X + Spacing.X, 0.001f)));
    }

    private float LengthOf(int cells, int axis) =>
        (axis == 0 ? Padding.Horizontal : Padding.Vertical) + (cells * (CellSize[axis] + Spacing[axis])) - (cells > 0 ? Spacing[axis] : 0);

    private static int Ceiling(int count, int by) => (count + by - 1) / by;
}
