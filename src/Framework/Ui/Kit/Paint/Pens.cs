using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Paint;

internal static class Pens
{
    /// <summary>Draws a line of dashes with round ends; very short ones are dots.</summary>
    public static SKPaint Dashed(float width, float dash, float gap, SKColor color)
    {
        using var dashes = SKPathEffect.CreateDash([dash, gap], 0); // the pen keeps what it needs of it
        return new()
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = width,
            StrokeCap = SKStrokeCap.Round,
            PathEffect = dashes,
            Color = color,
        };
    }
}
