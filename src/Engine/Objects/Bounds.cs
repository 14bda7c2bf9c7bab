/*
 * Keeps two opposite corners and computes centre and size from them at each read.
 */
using System.Numerics;

namespace BrindleCove.Engine.Objects;

/// <summary>A box along the axes of the world.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    /// <summary>
    /// Size is the full extent: 2 around 0 runs from -1 to 1.
    /// </summary>
    public static Bounds Around(Vector3 center, Vector3 size) => new(center - (size / 2), center + (size / 2));
    /// <summary>
    /// Only grows: a point inside changes neither corner.
    /// </summary>
    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));
}
