using SkiaSharp;

namespace BrindleCove.Engine.UI.Drawing;

/// <summary>Cuts out the part of a rectangle that a filled image shows.</summary>
internal static class FillClip
{
    public static void Apply(SKCanvas canvas, SKRect area, FillDirection direction, float amount)
    {
        if (amount >= 1) return;
        if (direction is FillDirection.Clockwise or FillDirection.CounterClockwise) ClipWedge(canvas, area, direction, amount);
        else canvas.ClipRect(Part(area, direction, amount));
    }

    private static SKRect Part(SKRect area, FillDirection direction, float amount) => direction switch
    {
        FillDirection.Right => area with { Right = area.Left + (area.Width * amount) },
        FillDirection.Left => area with { Left = area.Right - (area.Width * amount) },
        FillDirection.Up => area with { Top = area.Bottom - (area.Height * amount) },
        _ => area with { Bottom = area.Top + (area.Height * amount) },
    };

    private static void ClipWedge(SKCanvas canvas, SKRect area, FillDirection direction, float amount)
    {
        var radius = area.Width + area.Height;
        var circle = SKRect.Create(area.MidX - radius, area.MidY - radius, radius * 2, radius * 2);
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.MidX, area.MidY);
        builder.ArcTo(circle, -90, amount * (direction == FillDirection.Clockwise ? 360 : -360), false);
        builder.Close();
        using var path = builder.Detach();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
    }
}
