using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Has a say in the layout around it: whatever changes in it asks for a new one.</summary>
[NeedsRect]
public abstract class LayoutPart : Component
{
    private protected LayoutPart() { }

    /// <summary>After everything below has been measured. Heights come after widths are set.</summary>
    protected virtual void MeasureHorizontal() { }
    protected virtual void MeasureVertical() { }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Layout.NoteContentOf(this);
    }

    internal override void OnSwitched() => Layout.NoteContentOf(this);

    internal void Measure(int axis)
    {
        if (axis == 0) MeasureHorizontal();
        else MeasureVertical();
    }
}
