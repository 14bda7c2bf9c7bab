using System.Numerics;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>How values of one type mix, so that one tween serves them all without boxing.</summary>
internal interface IBlend<T>
{
    static abstract T Mix(T from, T to, float share);

    /// <summary>The start from which the way to the end is shortest; only angles have a choice.</summary>
    static virtual T Nearest(T from, T to) => from;
}

internal struct FloatBlend : IBlend<float>
{
    public static float Mix(float from, float to, float share) => from + ((to - from) * share);
}

internal struct IntBlend : IBlend<int>
{
    public static int Mix(int from, int to, float share) => (int)Math.Round(from + (((double)to - from) * share));
}

internal struct Vector2Blend : IBlend<Vector2>
{
    public static Vector2 Mix(Vector2 from, Vector2 to, float share) => from + ((to - from) * share);
}

internal struct Vector3Blend : IBlend<Vector3>
{
    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => from + ((to - from) * share);
}

internal struct Vector4Blend : IBlend<Vector4>
{
    public static Vector4 Mix(Vector4 from, Vector4 to, float share) => from + ((to - from) * share);
}

internal struct ColorBlend : IBlend<Color>
{
    public static Color Mix(Color from, Color to, float share) =>
        Color.FromVector(from.ToVector() + ((to.ToVector() - from.ToVector()) * share));
}

/// <summary>Euler angles in degrees. A turn takes the short way round.</summary>
internal struct AngleBlend : IBlend<Vector3>
{
    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3Blend.Mix(from, to, share);

    public static Vector3 Nearest(Vector3 from, Vector3 to) =>
        new(Near(from.X, to.X), Near(from.Y, to.Y), Near(from.Z, to.Z));

    private static float Near(float from, float to) => to + MathF.IEEERemainder(from - to, 360);
}
