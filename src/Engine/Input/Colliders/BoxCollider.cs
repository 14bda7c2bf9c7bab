using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A box along the object's own axes.</summary>
public class BoxCollider : Collider
{
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => default;

    internal override bool Meets(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = 0;
        return false;
    }
}
