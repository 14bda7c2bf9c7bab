using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>
/// Places the children of its object. Widths are measured and set before heights, because a text's height follows
/// from its width.
/// </summary>
public abstract class LayoutGroup : LayoutPart, ILayoutSource
{
    private readonly List<RectTransform> _children = [];
    private readonly RoomWanted[] _wanted = new RoomWanted[2];
    private Insets _padding;
    private Align _childAlignment;

    public Insets Padding { get => _padding; set => Change(ref _padding, value); }
    public Align ChildAlignment { get => _childAlignment; set => Change(ref _childAlignment, value); }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The active children that don't ask to be left alone, as of the last measuring.</summary>
    protected IReadOnlyList<RectTransform> LaidOutChildren => _children;

    RoomWanted ILayoutSource.Wants(int axis) => _wanted[axis];

    /// <summary>Collects the children. Whoever overrides this calls it first.</summary>
    protected override void MeasureHorizontal()
    {
        _children.Clear();
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            if (Transform.Children[i] is not RectTransform { Object: { ActiveSelf: true, IsMarked: false } } child) continue;
            if (child.Object.Get<LayoutElement>() is not { Enabled: true, Ignore: true }) _children.Add(child);
        }
    }

    protected virtual void PlaceHorizontal() { }
    protected virtual void PlaceVertical() { }

    /// <summary>Tells the groups above how much room this one wants, its padding included.</summary>
    protected void SetWanted(int axis, float min, float preferred) => _wanted[axis] = new(min, preferred);

    /// <summary>Sets place and size of a child along one axis.</summary>
    /// <param name="position">From the left or upper edge.</param>
    protected internal static void PlaceChild(RectTransform child, int axis, float position, float size)
    {
        var corner = new Vector2(0, 1);
        if (child.AnchorMin != corner) child.AnchorMin = corner;
        if (child.AnchorMax != corner) child.AnchorMax = corner;
        var (delta, place) = (child.SizeDelta, child.AnchoredPosition);
        delta[axis] = size;
        place[axis] = axis == 0 ? position + (size * child.Pivot.X) : -position - (size * (1 - child.Pivot.Y));
        child.SizeDelta = delta;
        child.AnchoredPosition = place;
    }

    /// <summary>Where contents of that length begin, by padding and alignment.</summary>
    protected float StartOf(int axis, float length)
    {
        var room = RectTransform.Rect.Size[axis] - Padding.On(axis);
        return Padding.Before(axis) + ((room - length) * ChildAlignment.ShareOn(axis));
    }

    internal void Place(int axis)
    {
        if (axis == 0) PlaceHorizontal();
        else PlaceVertical();
    }
}
