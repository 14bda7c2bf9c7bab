/*
 * Adds, subtracts and scales whole-number pairs part by part, each time returning a new value.
 */
using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>A whole-numbered point or size: map cells, pixels of a picture.</summary>
public readonly record struct Vector2I(int X, int Y)
{
    public static Vector2I Zero => default;
    public static Vector2I One => new(1, 1);

    public static Vector2I operator +(Vector2I a, Vector2I b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2I operator -(Vector2I a, Vector2I b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2I operator *(Vector2I a, int factor) => new(a.X * factor, a.Y * factor);

    /// <summary>
    /// A float holds every whole number only up to 16,777,216 either way; larger ones may be
    /// rounded.
    /// </summary>
    public Vector2 ToVector2() => new(X, Y);
    public override string ToString() => FormattableString.Invariant($"({X}, {Y})");
}
