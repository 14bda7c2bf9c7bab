using System.Numerics;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>Where a ray met a collider; the point lies on its surface.</summary>
/// <param name="Distance">In lengths of the ray's direction.</param>
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance);
