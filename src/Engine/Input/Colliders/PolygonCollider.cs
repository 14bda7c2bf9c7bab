/*
 * Tests rays against one outline at z = 0 of the object's own space, by counting the edges beside
 * the point where the ray meets that plane.
 */
using System.Numerics;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A flat outline in the object's own x-y plane.</summary>
public class PolygonCollider : Collider
{
    private Vector2[] _vertices = [];

    public Vector2[] Vertices
    {
        get => _vertices;
        set
        {
            _vertices = value;
            Reshape();
        }
    }

    private protected override bool MeetsLocally(Vector3 origin, Vector3 direction, out float distance)
    {
        distance = -origin.Z / direction.Z;
        return float.IsFinite(distance) && Contains(new Vector2(origin.X, origin.Y) + (new Vector2(direction.X, direction.Y) * distance));
    }

    private protected override void AddCorners(List<Vector3> corners)
    {
        foreach (var vertex in _vertices) corners.Add(new Vector3(vertex, 0));
    }

    /// <summary>Inside if a line to the right crosses the outline an odd number of times.</summary>
    private bool Contains(Vector2 point)
    {
        var isInside = false;
        // The edge from the final vertex back to the first comes first, which closes the outline.
        // Without vertices nothing is inside.
        for (int i = 0, last = _vertices.Length - 1; i < _vertices.Length; last = i++)
        {
            var (a, b) = (_vertices[i], _vertices[last]);
            // A vertex exactly at the point's height counts as below, so level edges are skipped
            // and b.Y - a.Y is never zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < ((b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y)) + a.X) isInside = !isInside;
        }

        return isInside;
    }
}
