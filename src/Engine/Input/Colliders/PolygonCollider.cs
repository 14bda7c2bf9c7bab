using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A flat outline in the object's own x-y plane.</summary>
public class PolygonCollider : Collider
{
    public Vector2[] Vertices { get; set; } = [];

    public override Bounds Bounds => default;

    internal override bool Meets(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        return false;
    }
}
