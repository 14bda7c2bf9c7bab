using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Arranging;
using SkiaSharp;

namespace BrindleCove.Engine.UI;

/// <summary>Something drawn in the rectangle of its object.</summary>
[NeedsRect]
public abstract class Graphic : Component
{
    private Color _color = Color.White;
    private Material? _material;

    public Color Color { get => _color; set => Change(ref _color, value); }
    public Material? Material { get => _material; set => Change(ref _material, value); }
    public bool TakesTouches { get; set; } = true;

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>Whether a touch at a point of its rectangle is meant for it.</summary>
    protected internal virtual bool Covers(Vector2 point) => true;

    /// <summary>
    /// Draws in the space of the rectangle, its pivot being the origin and y leading downwards. What is drawn is kept
    /// until something changes: call <see cref="Invalidate"/> then.
    /// </summary>
    protected internal abstract void Draw(SKCanvas canvas, in GraphicInfo info);

    protected void Invalidate()
    {
        if (HasObject) RectTransform.NoteContent();
    }

    private protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        Invalidate();
        return true;
    }

    internal override void OnSwitched()
    {
        Invalidate();
        Layout.NoteContentOf(this); // while it is off, it wants no room
    }
}
