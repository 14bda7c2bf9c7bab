using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Something drawn in the world. What is drawn over what follows from the layer, then the order, then the distance to
/// the camera, then the age: a later layer, a higher order, a nearer and a younger one lie in front.
/// </summary>
public abstract class Renderer : Component
{
    private string _sortingLayer = SortingLayers.Default;
    private int _order;
    private Material? _material;
    private Color _tint = Color.White;

    public string SortingLayer { get => _sortingLayer; set => Change(ref _sortingLayer, value); }
    public int Order { get => _order; set => Change(ref _order, value); }

    /// <summary>None draws plainly.</summary>
    public Material? Material { get => _material; set => Change(ref _material, value); }

    /// <summary>Multiplied into the colours of this renderer only; materials stay as they are.</summary>
    public Color Tint { get => _tint; set => Change(ref _tint, value); }

    /// <summary>The box in the world that holds what is drawn.</summary>
    public abstract Bounds Bounds { get; }

    internal override void OnMoved() => Invalidate();

    /// <summary>What is drawn has changed.</summary>
    protected void Invalidate() { }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Invalidate();
    }
}
