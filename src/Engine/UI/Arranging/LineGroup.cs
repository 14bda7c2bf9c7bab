namespace BrindleCove.Engine.UI.Arranging;

/// <summary>What a row and a column have in common: children one after the other along one axis.</summary>
public abstract class LineGroup : LayoutGroup
{
    private float _spacing;
    private bool _sizesWidth;
    private bool _sizesHeight;
    private bool _sharesWidth;
    private bool _sharesHeight;

    private protected LineGroup() { }

    public float Spacing { get => _spacing; set => Change(ref _spacing, value); }

    /// <summary>Children get the width they want. Off: they keep the one they have.</summary>
    public bool SizesWidth { get => _sizesWidth; set => Change(ref _sizesWidth, value); }
    public bool SizesHeight { get => _sizesHeight; set => Change(ref _sizesHeight, value); }

    /// <summary>What is left over is shared by all children alike, not only by flexible ones.</summary>
    public bool SharesWidth { get => _sharesWidth; set => Change(ref _sharesWidth, value); }
    public bool SharesHeight { get => _sharesHeight; set => Change(ref _sharesHeight, value); }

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
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            if (axis == Along)
            {
                min += wanted.Min + Spacing;
                preferred += wanted.Preferred + Spacing;
                flexible += wanted.Flexible;
            }
            else
            {
                min = Math.Max(min, wanted.Min);
                preferred = Math.Max(preferred, wanted.Preferred);
                flexible = Math.Max(flexible, wanted.Flexible);
            }
        }

        var extra = (axis == 0 ? Padding.Horizontal : Padding.Vertical) - (axis == Along && LaidOutChildren.Count > 0 ? Spacing : 0);
        SetWanted(axis, min + extra, preferred + extra, flexible);
    }

    private RoomWanted WantedOn(RectTransform child, int axis)
    {
        var shares = axis == 0 ? SharesWidth : SharesHeight;
        if (!(axis == 0 ? SizesWidth : SizesHeight))
        {
            var size = child.Rect.Size[axis];
            return new RoomWanted(size, size, shares ? 1 : 0);
        }

        var wanted = Layout.WantedBy(child, axis);
        return shares ? wanted with { Flexible = Math.Max(wanted.Flexible, 1) } : wanted;
    }

    private void PlaceAxis(int axis)
    {
        if (axis == Along) PlaceAlong(axis);
        else PlaceAcross(axis);
    }

    private void PlaceAcross(int axis)
    {
        var room = RectTransform.Rect.Size[axis] - (axis == 0 ? Padding.Horizontal : Padding.Vertical);
        var sizes = axis == 0 ? SizesWidth : SizesHeight;
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            var most = Math.Max(wanted.Min, wanted.Flexible > 0 ? room : wanted.Preferred);
            var size = Math.Clamp(room, wanted.Min, most);
            if (sizes) PlaceChild(child, axis, StartOf(axis, size), size);
            else PlaceChild(child, axis, StartOf(axis, child.Rect.Size[axis]));
        }
    }

    private void PlaceAlong(int axis)
    {
        var sizes = axis == 0 ? SizesWidth : SizesHeight;
        var wantedByAll = ((ILayoutSource)this).Wants(axis);
        var padding = axis == 0 ? Padding.Horizontal : Padding.Vertical;
        var room = RectTransform.Rect.Size[axis];
        var spare = room - wantedByAll.Preferred;
        var slack = wantedByAll.Preferred - wantedByAll.Min;
        var squeeze = slack > 0 ? Math.Clamp((room - wantedByAll.Min) / slack, 0, 1) : 1;
        var share = spare > 0 && wantedByAll.Flexible > 0 ? spare / wantedByAll.Flexible : 0;

        var position = StartOf(axis, share > 0 ? room - padding : wantedByAll.Preferred - padding);
        if (spare < 0 && sizes) position = axis == 0 ? Padding.Left : Padding.Top;
        foreach (var child in LaidOutChildren)
        {
            var wanted = WantedOn(child, axis);
            var cell = wanted.Min + ((wanted.Preferred - wanted.Min) * squeeze) + (wanted.Flexible * share);
            if (sizes) PlaceChild(child, axis, position, cell);
            else PlaceChild(child, axis, position + ((cell - child.Rect.Size[axis]) * AlignmentOn(axis)));
            position += cell + Spacing;
        }
    }
}
