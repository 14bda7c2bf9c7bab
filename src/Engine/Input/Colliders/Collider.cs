using System.Numerics;
using BrindleCove.Engine.Graphics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A surface in the world that pointers and rays meet.</summary>
public abstract class Collider : Component
{
    private Renderer? _drawnBy;
    private bool _isTrigger;
    private bool _isPlaced;
    private Bounds _bounds;
    private Matrix4x4 _toLocal;

    /// <summary>The smallest box of the world's axes around it.</summary>
    public Bounds Bounds
    {
        get
        {
            Place();
            return _bounds;
        }
    }

    /// <summary>
    /// The picture this collider belongs to: what is drawn in front is hit first. By itself it is that of the object or
    /// the nearest one above.
    /// </summary>
    public Renderer? DrawnBy
    {
        get => _drawnBy.Alive() ?? (_drawnBy = Object.GetAbove<Renderer>());
        set => _drawnBy = value;
    }

    /// <summary>Whether overlaps with other triggers are reported to the <see cref="IOverlap"/> components on both objects.</summary>
    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            _isTrigger = value;
            Colliders.Note(this);
        }
    }

    /// <summary>Its place in the list of all colliders, -1 while it is off.</summary>
    internal int Slot { get; set; } = -1;

    /// <summary>It moved since overlaps were last looked at.</summary>
    internal bool HasMoved { get; set; } = true;

    private static ColliderWorld Colliders => GameLoop.Current.Get<ColliderWorld>();

    /// <summary>Whether a ray meets it, whatever else lies before it.</summary>
    public bool IsSeenAlong(Vector3 origin, Vector3 direction) => Meets(origin, direction, out _);

    internal bool Meets(Vector3 origin, Vector3 direction, out Hit hit)
    {
        Place();
        hit = default;
        var (from, way) = (Vector3.Transform(origin, _toLocal), Vector3.TransformNormal(direction, _toLocal));
        if (!MeetsLocally(from, way, out var distance) || distance < 0) return false;
        hit = new(this, origin + (direction * distance), distance);
        return true;
    }

    internal override void OnMoved() => Reshape();
    internal override void OnSwitched() => Colliders.Note(this);

    /// <summary>The same question in the object's own space. The distance counts in lengths of the direction.</summary>
    private protected abstract bool MeetsLocally(Vector3 origin, Vector3 direction, out float distance);

    /// <summary>Corners whose box holds the whole shape.</summary>
    private protected abstract void AddCorners(List<Vector3> corners);

    private protected void Reshape()
    {
        _isPlaced = false;
        HasMoved = true;
    }

    private void Place()
    {
        if (_isPlaced) return;
        _isPlaced = true;
        ref readonly var world = ref Transform.WorldMatrix;
        Matrix4x4.Invert(world, out _toLocal);

        var corners = Colliders.Corners;
        corners.Clear();
        AddCorners(corners);
        if (corners.Count == 0) corners.Add(Vector3.Zero);
        var first = Vector3.Transform(corners[0], world);
        _bounds = new Bounds(first, first);
        foreach (var corner in corners) _bounds = _bounds.With(Vector3.Transform(corner, world));
    }
}
