/*
 * Tests rays against rectangles that lie at y = 0 of the object's own space.
 */
using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>Flat areas of the ground: x and z of the object's own space, at its height.</summary>
public class PlaneCollider : Collider
{
    private Rect[] _areas = [];

    public Rect[] Areas
    {
        get => _areas;
        set
        {
            // The array is kept, not copied: changing one of its elements afterwards does not call
            // Reshape, only assigning Areas does.
            _areas = value;
            Reshape();
        }
    }

    private protected override bool MeetsLocally(Vector3 origin, Vector3 direction, out float distance)
    {
        // From height 10 with direction.Y = -2 the ray reaches the plane after 5 lengths. A level
        // ray divides by zero; the infinity or NaN is turned away next.
        distance = -origin.Y / direction.Y;
        if (!float.IsFinite(distance)) return false;
        var point = new Vector2(origin.X, origin.Z) + (new Vector2(direction.X, direction.Z) * distance);
        foreach (var area in _areas)
        {
            if (area.Contains(point)) return true;
        }

        return false;
    }

    private protected override void AddCorners(List<Vector3> corners)
    {
        foreach (var area in _areas)
        {
            corners.Add(new Vector3(area.X, 0, area.Y));
            corners.Add(new Vector3(area.XMax, 0, area.YMax));
            corners.Add(new Vector3(area.X, 0, area.YMax));
            corners.Add(new Vector3(area.XMax, 0, area.Y));
        }
    }
}
