using System.Numerics;
using BrindleCove.Engine.Graphics.Painting;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// Something drawn in the world. What is drawn over what follows from the layer, then the order, then the distance to
/// the camera, then the age: a later layer, a higher order, a nearer and a younger one lie in front.
/// </summary>
public abstract class Renderer : Component
{
    private readonly WorldPainter _painter = GameLoop.Current.Get<WorldPainter>();
    private readonly uint _age;
    private string _sortingLayer = SortingLayers.Default;
    private int _layer;
    private int _order;
    private Material? _material;
    private Color _tint = Color.White;

    private protected Renderer() => _age = _painter.NextAge();

    /// <summary>Another number for each, by the order in which they were made.</summary>
    private protected int Seed => (int)_age;

    public string SortingLayer
    {
        get => _sortingLayer;
        set
        {
            _layer = SortingLayers.IndexOf(value);
            Change(ref _sortingLayer, value);
        }
    }

    public int Order { get => _order; set => Change(ref _order, value); }

    /// <summary>None draws plainly.</summary>
    public Material? Material { get => _material; set => Change(ref _material, value); }

    /// <summary>Multiplied into the colours of this renderer only; materials stay as they are.</summary>
    public Color Tint { get => _tint; set => Change(ref _tint, value); }

    /// <summary>Roughly the place that it takes up in the world: what moves may reach farther.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Its place in the painter's lists, -1 while it isn't shown.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>The painter has noted that it must look at this again.</summary>
    internal bool IsNoted { get; set; }

    /// <summary>It isn't just one quad.</summary>
    internal virtual bool DrawsItself => false;

    /// <summary>Above 0 when this one is drawn over the other by a camera that looks in this direction.</summary>
    internal int CompareInFront(Renderer other, Vector3 forward)
    {
        var between = Vector3.Dot(Transform.Position - other.Transform.Position, forward);
        return KeyAt(between).CompareTo(other.KeyAt(0));
    }

    internal bool IsInLayerOf(Renderer other) => _layer == other._layer;

    /// <summary>False where one looks through it.</summary>
    /// <param name="point">In its plane.</param>
    internal virtual bool ShowsAt(Vector3 point) => true;

    internal SortKey KeyAt(float depth) => new(_layer, _order, depth, _age);

    /// <summary>
    /// Answers where on the plane it is to be seen, and fills the quad if one is all there is. What draws itself keeps only what it was
    /// last placed as, so two cameras with different planes can't show the same thing in one frame.
    /// </summary>
    internal abstract PlaneBox PlaceOn(ViewPlane plane, ref PaintedQuad quad);

    internal virtual void Draw(Brush brush) { }

    internal override void OnMoved() => Invalidate();

    protected override void OnEnable() => _painter.Add(this);
    protected override void OnDisable() => _painter.Remove(this);

    /// <summary>What is drawn has changed.</summary>
    protected void Invalidate()
    {
        if (Slot >= 0 && !IsNoted) _painter.Note(this);
    }

    private protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return false;
        field = value;
        Invalidate();
        return true;
    }
}
