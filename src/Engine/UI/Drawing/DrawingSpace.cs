using System.Numerics;
using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>
/// The interface counts y upwards, the drawing layer downwards. Turning every rectangle over about its own pivot keeps
/// pictures and letters upright.
/// </summary>
internal static class DrawingSpace
{
    public static SKMatrix ToDrawing(this Matrix3x2 m) => new(m.M11, -m.M21, m.M31, -m.M12, m.M22, -m.M32, 0, 0, 1);

    public static SKRect ToDrawing(this Rect rect) => SKRect.Create(rect.X, -rect.YMax, rect.Width, rect.Height);

    /// <summary>From a space whose pixels count from the lower left to a window of that size.</summary>
    public static SKMatrix ToWindow(this Matrix3x2 place, Vector2I window)
    {
        var matrix = place.ToDrawing();
        matrix.TransY += window.Y;
        return matrix;
    }

    /// <summary>Pixels stay as they are.</summary>
    public static SKRect ToDrawing(this RectI pixels) => SKRect.Create(pixels.X, pixels.Y, pixels.Width, pixels.Height);
}
