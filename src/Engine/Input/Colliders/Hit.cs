using System.Numerics;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>Where a ray met a collider; the point lies on its surface.</summary>
public readonly record struct Hit(Collider Collider, Vector3 Point, float Distance);
