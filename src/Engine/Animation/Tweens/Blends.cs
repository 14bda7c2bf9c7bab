using System.Numerics;
using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.Animation.Tweens;

/// <summary>How values of one type mix, so that one tween serves them all without boxing.</summary>
internal interface IBlend<T>
{
    static abstract T Mix(T from, T to, float share);
    static abstract T Add(T value, T change);
    static abstract T Subtract(T value, T other);
    static abstract float Distance(T from, T to);
    static abstract T Round(T value);

    /// <summary>The start from which the way to the end is shortest; only angles have a choice.</summary>
    static virtual T Nearest(T from, T to) => from;
}

internal struct FloatBlend : IBlend<float>
{
    public static float Mix(float from, float to, float share) => from + ((to - from) * share);
    public static float Add(float value, float change) => value + change;
    public static float Subtract(float value, float other) => value - other;
    public static float Distance(float from, float to) => Math.Abs(to - from);
    public static float Round(float value) => MathF.Round(value);
}

internal struct IntBlend : IBlend<int>
{
    public static int Mix(int from, int to, float share) => (int)Math.Round(from + (((double)to - from) * share));
    public static int Add(int value, int change) => value + change;
    public static int Subtract(int value, int other) => value - other;
    public static float Distance(int from, int to) => Math.Abs((float)to - from);
    public static int Round(int value) => value;
}

internal struct Vector2Blend : IBlend<Vector2>
{
    public static Vector2 Mix(Vector2 from, Vector2 to, float share) => from + ((to - from) * share);
    public static Vector2 Add(Vector2 value, Vector2 change) => value + change;
    public static Vector2 Subtract(Vector2 value, Vector2 other) => value - other;
    public static float Distance(Vector2 from, Vector2 to) => Vector2.Distance(from, to);
    public static Vector2 Round(Vector2 value) => Vector2.Round(value);
}

internal struct Vector3Blend : IBlend<Vector3>
{
    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => from + ((to - from) * share);
    public static Vector3 Add(Vector3 value, Vector3 change) => value + change;
    public static Vector3 Subtract(Vector3 value, Vector3 other) => value - other;
    public static float Distance(Vector3 from, Vector3 to) => Vector3.Distance(from, to);
    public static Vector3 Round(Vector3 value) => Vector3.Round(value);
}

internal struct Vector4Blend : IBlend<Vector4>
{
    public static Vector4 Mix(Vector4 from, Vector4 to, float share) => from + ((to - from) * share);
    public static Vector4 Add(Vector4 value, Vector4 change) => value + change;
    public static Vector4 Subtract(Vector4 value, Vector4 other) => value - other;
    public static float Distance(Vector4 from, Vector4 to) => Vector4.Distance(from, to);
    public static Vector4 Round(Vector4 value) => Vector4.Round(value);
}

internal struct ColorBlend : IBlend<Color>
{
    public static Color Mix(Color from, Color to, float share) =>
        Color.FromVector(from.ToVector() + ((to.ToVector() - from.ToVector()) * share));

    public static Color Add(Color value, Color change) => Color.FromVector(value.ToVector() + change.ToVector());
    public static Color Subtract(Color value, Color other) => Color.FromVector(value.ToVector() - other.ToVector());
    public static float Distance(Color from, Color to) => Vector4.Distance(from.ToVector(), to.ToVector());
    public static Color Round(Color value) => value;
}

/// <summary>Euler angles in degrees. An absolute turn takes the short way round, a relative one goes as far as it says.</summary>
internal struct AngleBlend : IBlend<Vector3>
{
    public static Vector3 Mix(Vector3 from, Vector3 to, float share) => Vector3Blend.Mix(from, to, share);
    public static Vector3 Add(Vector3 value, Vector3 change) => value + change;
    public static Vector3 Subtract(Vector3 value, Vector3 other) => value - other;
    public static float Distance(Vector3 from, Vector3 to) => Vector3.Distance(from, to);
    public static Vector3 Round(Vector3 value) => Vector3.Round(value);

    public static Vector3 Nearest(Vector3 from, Vector3 to) =>
        new(Near(from.X, to.X), Near(from.Y, to.Y), Near(from.Z, to.Z));

    private static float Near(float from, float to) => to + MathF.IEEERemainder(from - to, 360);
}
