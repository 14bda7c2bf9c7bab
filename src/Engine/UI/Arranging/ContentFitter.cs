using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI.Arranging;

/// <summary>Makes the rectangle as large as its contents want.</summary>
[NeedsRect]
public class ContentFitter : Component
{
    private bool _horizontal;
    private bool _vertical;

    public bool Horizontal { get => _horizontal; set => Change(ref _horizontal, value); }
    public bool Vertical { get => _vertical; set => Change(ref _vertical, value); }

    internal override void OnSwitched() => Layout.NoteContentOf(this);

    internal void Fit(int axis)
    {
        if (!(axis == 0 ? Horizontal : Vertical)) return;
        var rect = (RectTransform)Transform;
        var size = rect.Rect.Size;
        size[axis] = Layout.WantedBy(rect, axis).Preferred;
        rect.SetSize(size);
    }

    private void Change(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        Layout.NoteContentOf(this);
    }
}
