using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>Turns between rotations and degrees about the three axes, applied in the order z, x, y.</summary>
internal static class Angles
{
    private const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Vector3 FromRotation(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var right = Vector3.Transform(Vector3.UnitX, rotation);
        var up = Vector3.Transform(Vector3.UnitY, rotation);
        var x = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));

        // Looking straight up or down, only the sum of the other two turns is known.
        var looksAlongY = MathF.Abs(forward.Y) > 0.99999f;
        var y = looksAlongY ? MathF.Atan2(-right.Z, right.X) : MathF.Atan2(forward.X, forward.Z);
        var z = looksAlongY ? 0 : MathF.Atan2(right.Y, up.Y);
        return new(Turn(x), Turn(y), Turn(z));
    }

    private static float Turn(float radians)
    {
        var degrees = radians / Degree;
        return degrees < 0 ? degrees + 360 : degrees;
    }
}
