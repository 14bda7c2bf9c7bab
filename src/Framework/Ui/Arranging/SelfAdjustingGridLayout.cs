namespace BrindleCove.Framework.Ui.Arranging;

public enum AlignmentType
{
    Horizontal = 0,
    Vertical = 1,
}

/// <summary>What a <see cref="SelfAdjustingGridLayout"/> finds out by itself.</summary>
public enum FitType
{
    /// <summary>Rows and columns, both nearly alike.</summary>
    Uniform = 0,

    /// <summary>The rows, for as many columns as a square would have.</summary>
    Width = 1,
    Height = 2,
    FixedRows = 3,
    FixedColumns = 4,
    FixedBoth = 5,
}

/// <summary>A grid that finds its rows, its columns and the size of its cells from the number of its children.</summary>
public sealed class SelfAdjustingGridLayout : LayoutGroup
{
    public AlignmentType Alignment;
    public FitType Fit;
    public int Columns = 1;
    public int Rows = 1;
    public Vector2 Spacing;
    public Vector2 CellSize;

    /// <summary>Whether the cells share the room of the group (always, if nothing is fixed) or keep <see cref="CellSize"/>.</summary>
    public bool FitX;
    public bool FitY;

    /// <summary>Moves a last row that isn't full towards the middle.</summary>
    public bool NudgeLastItemsOver;

    /// <summary>Whether children fill their cells; otherwise they take what they want and stand in the middle.</summary>
    public bool ChildExpandWidth = true;
    public bool ChildExpandHeight = true;

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        var count = Transform.Children.Count;
        if (count == 0) return;
        CountCells(count);
        if (FitCells()) PlaceChildren();
    }

    private void CountCells(int count)
    {
        if (Fit is FitType.FixedRows or FitType.FixedColumns or FitType.FixedBoth)
        {
            if (Fit == FitType.FixedRows) Columns = Share(count, Rows);
            if (Fit == FitType.FixedColumns) Rows = Share(count, Columns);
            return;
        }

        FitX = FitY = true;
        Rows = Columns = (int)MathF.Ceiling(MathF.Sqrt(count));
        if (Fit != FitType.Height) Rows = Share(count, Columns);
        if (Fit != FitType.Width) Columns = Share(count, Rows);
    }

    private bool FitCells()
    {
        var room = RectTransform.Rect.Size;
        var width = (room.X - (Spacing.X * (Columns - 1)) - Padding.Horizontal) / Columns;
        var height = (room.Y - (Spacing.Y * (Rows - 1)) - Padding.Vertical) / Rows;
        if (!(width > 0) || !(height > 0) || !float.IsFinite(width) || !float.IsFinite(height)) return false;

        var cell = Alignment == AlignmentType.Horizontal ? new Vector2(width, height) : new Vector2(height, width);
        CellSize = new(FitX ? cell.X : CellSize.X, FitY ? cell.Y : CellSize.Y);
        return true;
    }

    private void PlaceChildren()
    {
        var count = LaidOutChildren.Count;
        var lineLength = Alignment == AlignmentType.Vertical ? Rows : Columns;
        for (var i = 0; i < count; i++)
        {
            var (row, column) = (i / lineLength, i % lineLength);
            var nudge = NudgeLastItemsOver && row == count / lineLength ? (CellSize.X + Padding.Left) / 2 : 0;
            var place =
                new Vector2(nudge + (column * (CellSize.X + Spacing.X)) + Padding.Left, (row * (CellSize.Y + Spacing.Y)) + Padding.Top);
            PlaceInCell(LaidOutChildren[i], 0, Aligned(place, 0), ChildExpandWidth);
            PlaceInCell(LaidOutChildren[i], 1, Aligned(place, 1), ChildExpandHeight);
        }
    }

    private float Aligned(Vector2 place, int axis)
    {
        var (own, padding, cells) = (RectTransform.SizeDelta[axis], Padding.Before(axis), axis == 0 ? Columns : Rows);
        return ChildAlignment.ShareOn(axis) switch
        {
            0 => place[axis],
            1 => own - place[axis] - CellSize[axis],
            _ => place[axis] + ((own + Spacing[axis] + (2 * padding) - ((Spacing[axis] + CellSize[axis] + padding) * cells)) / 2),
        };
    }

    private void PlaceInCell(RectTransform child, int axis, float position, bool fills)
    {
        var size = fills ? CellSize[axis] : Math.Min(Layout.WantedBy(child, axis).Preferred, CellSize[axis]);
        PlaceChild(child, axis, position + ((CellSize[axis] - size) / 2), size);
    }

    private static int Share(int count, int by) => (int)MathF.Ceiling(count / (float)by);
}
