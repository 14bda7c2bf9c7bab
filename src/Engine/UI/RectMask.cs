using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.UI;

/// <summary>Cuts off what lies outside its rectangle, for the eye and for touches.</summary>
[NeedsRect]
public class RectMask : Component
{
    private Insets _padding;
    private float _cornerRadius;

    /// <summary>Draws the edges inwards, in units of the outermost canvas; negative values let things stand out.</summary>
    public Insets Padding
    {
        get => _padding;
        set
        {
            if (_padding == value) return;
            _padding = value;
            Redraw();
        }
    }

    /// <summary>Rounds the corners.</summary>
    public float CornerRadius
    {
        get => _cornerRadius;
        set
        {
            if (_cornerRadius == value) return;
            _cornerRadius = value;
            Redraw();
        }
    }

    /// <summary>What can be seen, in the object's own space.</summary>
    /// <param name="scale">How large a unit of this object is in units of the outermost canvas.</param>
    internal Rect AreaAt(float scale)
    {
        var rect = ((RectTransform)Transform).Rect;
        var unit = scale > 0 ? 1 / scale : 0;
        var (width, height) = (rect.Width - (Padding.Horizontal * unit), rect.Height - (Padding.Vertical * unit));
        return new Rect(rect.X + (Padding.Left * unit), rect.Y + (Padding.Bottom * unit), Math.Max(0, width), Math.Max(0, height));
    }

    internal override void OnSwitched() => Redraw();

    private void Redraw() => ((RectTransform)Transform).NoteContent();
}
