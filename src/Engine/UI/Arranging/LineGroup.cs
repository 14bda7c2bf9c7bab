/*
 * Lines up children along one axis and aligns each by itself on the other. Measuring adds up their
 * wishes along the line and takes the largest across it, then stores the total with SetWanted.
 * Placing reads that total back to decide how far children shrink between preferred and minimum
 * size, so an axis must be measured before it is placed.
 */
namespace BrindleCove.Engine.UI.Arranging;

/// <summary>What a row and a column have in common: children one after the other along one axis.</summary>
public abstract class LineGroup : LayoutGroup
{
    private float _spacing;
    private bool _sizesWidth;
    private bool _sizesHeight;

    private protected LineGroup() { }

    public float Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Children get the width they want, as far as there is room. Off: they keep the one they have.</summary>
    public bool SizesWidth { get => _sizesWidth; set => Change(ref _sizesWidth, value); }
    public bool SizesHeight { get => _sizesHeight; set => Change(ref _sizesHeight, value); }

    /// <summary>The axis along which the children follow each other.</summary>
    private protected abstract int Along { get; }

    protected override void MeasureHorizontal()
    {
        base.MeasureHorizontal();
        MeasureAxis(0);
    }

    protected override void MeasureVertical() => MeasureAxis(1);
    protected override void PlaceHorizontal() => PlaceAxis(0);
    protected override void PlaceVertical() => PlaceAxis(1);

    private void MeasureAxis(int axis)
    {
        var (min, preferred) = (0f, 0f);
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            if (axis == Along)
            {
                min += wanted.Min + Spacing;
                preferred += wanted.Preferred + Spacing;
            }
            else
            {
                min = Math.Max(min, wanted.Min);
                preferred = Math.Max(preferred, wanted.Preferred);
            }
        }

        // The loop adds a gap after every child, and the last one is taken off here: widths 50 and
        // 70 with spacing 10 give 140 - 10 = 130, plus padding.
        var extra = Padding.On(axis) - (axis == Along && LaidOutChildren.Count > 0 ? Spacing : 0);
        SetWanted(axis, min + extra, preferred + extra);
    }

    private RoomWanted WantedOn(RectTransform child, int axis)
    {
        if (axis == 0 ? SizesWidth : SizesHeight) return Layout.WantedBy(child, axis);
        var size = child.Rect.Size[axis];
        // Equal bounds leave nothing to squeeze, so the child keeps its size in both ways of
        // placing.
        return new(size, size);
    }

    private void PlaceAxis(int axis)
    {
        if (axis == Along) PlaceAlong(axis);
        else PlaceAcross(axis);
    }

    private void PlaceAcross(int axis)
    {
        var room = RectTransform.Rect.Size[axis] - Padding.On(axis);
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            // Fills the room up to the preferred size, but never goes below the minimum, even if
            // the child then sticks out.
            var size = Math.Clamp(room, wanted.Min, wanted.Preferred);
            PlaceChild(child, axis, StartOf(axis, size), size);
        }
    }

    private void PlaceAlong(int axis)
    {
        var wantedByAll = ((ILayoutSource)this).Wants(axis);
        var room = RectTransform.Rect.Size[axis];
        var slack = wantedByAll.Preferred - wantedByAll.Min;
        // The share of the way from minimum to preferred that fits: totals of 100 and 300 in a
        // room of 200 give 0.5, so a child wanting 20 to 60 gets 40. Without slack, 1 avoids
        // dividing by zero.
        var squeeze = slack > 0 ? Math.Clamp((room - wantedByAll.Min) / slack, 0, 1) : 1;

        var isShort = room < wantedByAll.Preferred && (axis == 0 ? SizesWidth : SizesHeight);
        // Squeezed children fill the room from the padding on. Aligning by the preferred length
        // would give negative free room and pull a centred line out over the edge, as still
        // happens to children that keep their size.
        var position = isShort ? Padding.Before(axis) : StartOf(axis, wantedByAll.Preferred - Padding.On(axis));
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            var size = wanted.Min + ((wanted.Preferred - wanted.Min) * squeeze);
            PlaceChild(child, axis, position, size);
            position += size + Spacing;
        }
    }
}
