using System.Numerics;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>
/// The flat picture of the world that all cameras of one direction see: x to the right, y upwards, both in units from
/// an origin near the camera. Sums are made in doubles, so that a scene far from the world's origin doesn't tremble.
/// </summary>
internal sealed class ViewPlane
{
    /// <summary>Farther from the origin than this, single precision begins to show.</summary>
    private const double Reach = 1024;

    private readonly Vector3 _right;
    private readonly Vector3 _up;
    private readonly Vector3 _forward;
    private readonly double _originX;
    private readonly double _originY;
    private readonly double _originDepth;

    public ViewPlane(Quaternion rotation, Vector3 near)
    {
        Rotation = rotation;
        _right = Vector3.Transform(Vector3.UnitX, rotation);
        _up = Vector3.Transform(Vector3.UnitY, rotation);
        _forward = Vector3.Transform(Vector3.UnitZ, rotation);
        (_originX, _originY, _originDepth) = (Dot(near, _right), Dot(near, _up), Dot(near, _forward));
    }

    public Quaternion Rotation { get; }

    public bool Serves(Quaternion rotation, Vector3 camera) => rotation == Rotation && Place(camera).Length() < Reach;

    public Vector2 Place(Vector3 point) => new((float)(Dot(point, _right) - _originX), (float)(Dot(point, _up) - _originY));

    /// <summary>A direction has no place, so the origin plays no part.</summary>
    public Vector2 Direction(Vector3 vector) => new(Vector3.Dot(vector, _right), Vector3.Dot(vector, _up));

    public float Depth(Vector3 point) => (float)(Dot(point, _forward) - _originDepth);

    private static double Dot(Vector3 a, Vector3 b) => ((double)a.X * b.X) + ((double)a.Y * b.Y) + ((double)a.Z * b.Z);
}
