/*
 * While it is measured, sets the rectangle to its preferred size on the switched-on axes, so a
 * group above reads the fitted size.
 */
namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Makes the rectangle as large as its contents want.</summary>
public class ContentFitter : LayoutPart
{
    private bool _horizontal;
    private bool _vertical;

    public bool Horizontal { get => _horizontal; set => Change(ref _horizontal, value); }
    public bool Vertical { get => _vertical; set => Change(ref _vertical, value); }

    protected override void MeasureHorizontal()
    {
        if (Horizontal) Fit(0);
    }

    protected override void MeasureVertical()
    {
        if (Vertical) Fit(1);
    }

    private void Fit(int axis)
    {
        var rect = (RectTransform)Transform;
        var size = rect.Rect.Size;
        // The other axis keeps its size. A group on this object was measured just before, so its
        // wish is current.
        size[axis] = Layout.WantedBy(rect, axis).Preferred;
        rect.SetSize(size);
    }
}
