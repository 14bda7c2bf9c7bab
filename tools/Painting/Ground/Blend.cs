using System.Numerics;
using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The sums that colours of the ground are made with. A colour counts from 0 to 255.</summary>
internal static class Blend
{
    public static readonly Vector3 White = new(255);

    public static Vector3 C(string hex)
    {
        var c = SKColor.Parse(hex);
        return new(c.Red, c.Green, c.Blue);
    }

    public static Vector3 Mix(Vector3 a, Vector3 b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    /// <summary>From 0 to 1 while v goes from a to b, with soft ends.</summary>
    public static float Rise(float a, float b, float v)
    {
        float t = Math.Clamp((v - a) / (b - a), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>A clean edge: 0 outside, 1 inside, one pixel between.</summary>
    public static float Edge(float distance) => Math.Clamp(distance + .5f, 0, 1);
}
