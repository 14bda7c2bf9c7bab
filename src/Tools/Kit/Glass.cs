/*
 * Paints a rounded pane in the colour of the graphic, with a pale rim over its edge; both fade
 * with the alpha that Draw is given.
 */
using SkiaSharp;

namespace BrindleCove.Tools.Kit;

/// <summary>Dark glass for what lies over the running game.</summary>
public sealed class Glass : Graphic
{
    private const float Radius = 18;

    public static readonly Color Dark = new(0.2f, 0.2f, 0.2f, 0.7f);
    private static readonly Color Rim = Color.White.WithAlpha(0.18f);

    public Glass() => Color = Dark;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Color.ToSkia(info.Alpha) };
        canvas.DrawRoundRect(info.Area, Radius, Radius, paint);
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 2, Rim.ToSkia(info.Alpha));
        // The stroke is centred on the edge, so half its width lies outside the area.
        canvas.DrawRoundRect(info.Area, Radius, Radius, paint);
    }
}
