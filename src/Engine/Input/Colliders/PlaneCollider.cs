using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>Flat areas of the ground: x and z of the object's own space, at its height.</summary>
public class PlaneCollider : Collider
{
    public Rect[] Areas { get; set; } = [];

    public override Bounds Bounds => default;

    internal override bool Meets(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        return false;
    }
}
