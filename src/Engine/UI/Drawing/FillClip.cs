/*
 * Narrows the clip to a wedge around the middle of the area, which holds until the canvas is
 * restored.
 */
using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Cuts out the part of a rectangle that a filled image shows.</summary>
internal static class FillClip
{
    public static void Apply(SKCanvas canvas, SKRect area, float amount)
    {
        if (amount >= 1) return;
        // Longer than half the diagonal, so the arc never cuts the corners.
        var radius = area.Width + area.Height;
        var circle = SKRect.Create(area.MidX - radius, area.MidY - radius, radius * 2, radius * 2);
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.MidY);
        // Starts at the top and runs clockwise: 0.25 leaves the upper right quarter.
        builder.ArcTo(circle, -90, amount * 360, false);
        builder.Close();
        using var path = builder.Detach();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
    }
}
