using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Painting;

/// <summary>A rectangle on the plane that answers quickly whether it meets another one.</summary>
internal readonly struct PlaneBox
{
    private readonly Vector128<float> _sides; // lowest x and y, then the highest ones with their signs turned

    public PlaneBox(Vector2 min, Vector2 max) => _sides = Vector128.Create(min.X, min.Y, -max.X, -max.Y);

    private PlaneBox(Vector128<float> sides) => _sides = sides;

    public static PlaneBox Empty { get; } = new(new(float.PositiveInfinity), new(float.NegativeInfinity));

    public Vector2 Min => new(_sides[0], _sides[1]);
    public Vector2 Max => new(-_sides[2], -_sides[3]);

    public PlaneBox With(PlaneBox other) => new(Vector128.Min(_sides, other._sides));

    /// <summary>From the upper left to the lower right corner, as the canvas of the plane counts.</summary>
    public SKRect ToCanvas() => new(Min.X, Max.Y, Max.X, Min.Y);

    /// <summary>Turns a view into the form that <see cref="Meets"/> compares with.</summary>
    public Vector128<float> AsView() => Vector128.Create(-_sides[2], -_sides[3], -_sides[0], -_sides[1]);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Meets(Vector128<float> view) => Vector128.LessThanOrEqualAll(_sides, view);
}
