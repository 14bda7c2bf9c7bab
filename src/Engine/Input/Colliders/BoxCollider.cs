/*
 * Intersects a ray with the box by narrowing the stretch of the ray that lies between each pair of
 * opposite faces, and supplies the corners from which the base class builds its world bounds.
 */
using System.Numerics;

namespace BrindleCove.Engine.Input.Colliders;

/// <summary>A box along the object's own axes. A flat one has no depth.</summary>
public class BoxCollider : Collider
{
    private Vector3 _center;
    private Vector3 _size = Vector3.One;

    public Vector3 Center
    {
        get => _center;
        set
        {
            _center = value;
            // Drops the cached placement, so bounds are rebuilt when next asked for.
            Reshape();
        }
    }

    public Vector3 Size
    {
        get => _size;
        set
        {
            _size = value;
            Reshape();
        }
    }

    private protected override bool MeetsLocally(Vector3 origin, Vector3 direction, out float distance)
    {
        var (enter, leave) = (float.NegativeInfinity, float.PositiveInfinity);
        for (var axis = 0; axis < 3; axis++)
        {
            var (low, high) = (_center[axis] - (_size[axis] / 2) - origin[axis], _center[axis] + (_size[axis] / 2) - origin[axis]);
            if (MathF.Abs(direction[axis]) < 1e-7f)
            {
                // Parallel and outside this pair of faces: no finite leave can reach such an
                // enter.
                if (low > 0 || high < 0) enter = float.PositiveInfinity;
                continue;
            }

            var (a, b) = (low / direction[axis], high / direction[axis]);
            // A negative direction swaps near and far, hence Min and Max.
            enter = Math.Max(enter, Math.Min(a, b));
            leave = Math.Min(leave, Math.Max(a, b));
        }

        // From inside, enter is negative and the hit counts at 0.
        distance = enter >= 0 ? enter : 0;
        // Equality admits flat boxes, where both meet.
        return enter <= leave && leave >= 0;
    }

    private protected override void AddCorners(List<Vector3> corners)
    {
        for (var i = 0; i < 8; i++)
        {
            // The bits of i choose the sides: 5 gives (0.5, -0.5, 0.5).
            var side = new Vector3((i & 1) - 0.5f, ((i >> 1) & 1) - 0.5f, ((i >> 2) & 1) - 0.5f);
            corners.Add(_center + (_size * side));
        }
    }
}
