using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A surface in the world that pointers and rays meet.</summary>
public abstract class Collider : Component
{
    public abstract Bounds Bounds { get; }

    /// <summary>Reports overlaps to <see cref="IOverlap"/> components beside it.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Where the ray meets the surface, as a distance along the direction.</summary>
    internal abstract bool Meets(Vector3 origin, Vector3 direction, out float distance);
}
