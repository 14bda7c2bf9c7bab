using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Places the children of its object.</summary>
public abstract class LayoutGroup : Component
{
    public Insets Padding { get; set; }
    public Align ChildAlignment { get; set; }

    protected virtual void MeasureHorizontal() { }
    protected virtual void MeasureVertical() { }
    protected virtual void PlaceHorizontal() { }
    protected virtual void PlaceVertical() { }
}
