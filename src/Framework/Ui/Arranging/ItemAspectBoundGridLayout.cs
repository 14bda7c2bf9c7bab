namespace BrindleCove.Framework.Ui.Arranging;

/// <summary>
/// Rows of items that all keep the shape of the first one, as large as the room allows. Each row stands in the middle.
/// </summary>
public sealed class ItemAspectBoundGridLayout : LayoutGroup
{
    private Vector2 _cellSize;

    public int MinColumnCount = 1;
    public GridSortType SortType;
    public Vector2 Spacing;

    /// <summary>As of the last layout.</summary>
    public Vector2 GetCellSize() => _cellSize;

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        var (room, count) = (RectTransform.Rect.Size, LaidOutChildren.Count);
        if (count == 0 || !(room.X > 0) || !(room.Y > 0)) return;

        var aspect = LaidOutChildren[0].Object.Get<GridElementPreferredFitter>()?.AspectRatio ?? 1;
        var rows = CountRows(count, room, aspect);
        var columns = Math.Max((count + rows - 1) / rows, MinColumnCount);
        _cellSize = FitCell(room, columns, rows, aspect);
        PlaceRows(room, rows);
    }

    /// <summary>
    /// The fewest rows in which all items find a place when they fill the height. The last column may reach over the edge: then all get
    /// smaller.
    /// </summary>
    private int CountRows(int count, Vector2 room, float aspect)
    {
        var (rows, columns) = (1, CountColumns(1));
        while (columns * rows < count && rows < count) columns = CountColumns(++rows);
        return columns < MinColumnCount || count <= MinColumnCount ? (count + MinColumnCount - 1) / MinColumnCount : rows;

        int CountColumns(int rows)
        {
            var width = aspect * (room.Y - (Spacing.Y * (rows - 1))) / rows;
            return width >= room.X ? 1 : (int)MathF.Ceiling((room.X - width) / (width + Spacing.X)) + 1;
        }
    }

    private Vector2 FitCell(Vector2 room, int columns, int rows, float aspect)
    {
        var width = (room.X - (Spacing.X * (columns - 1))) / columns;
        var height = (room.Y - (Spacing.Y * (rows - 1))) / rows;
        return aspect * height < width ? new(aspect * height, height) : new(width, width / aspect);
    }

    private void PlaceRows(Vector2 room, int rows)
    {
        var step = _cellSize + Spacing;
        var top = (room.Y - (step.Y * rows) + Spacing.Y) / 2;
        var next = 0;
        for (var row = 0; row < rows; row++)
        {
            var length = (LaidOutChildren.Count / rows) + (row < LaidOutChildren.Count % rows ? 1 : 0);
            var left = (room.X - (step.X * length) + Spacing.X) / 2;
            var line = SortType == GridSortType.ReversePyramid ? rows - 1 - row : row;
            for (var i = 0; i < length; i++, next++)
            {
                PlaceChild(LaidOutChildren[next], 0, left + (step.X * i), _cellSize.X);
                PlaceChild(LaidOutChildren[next], 1, top + (step.Y * line), _cellSize.Y);
            }
        }
    }
}
