/*
 * Draws three small shapes with Skia, each fitted to the area it is handed. Every class picks its
 * Color in the constructor and reads it again with the alpha of each draw, so no pen, path or
 * shader outlives a call.
 */
using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>A dashed line round a place that waits for something.</summary>
public sealed class DashedFrame : Graphic
{
    private const float Thickness = 5;
    private const float Radius = 24;

    public DashedFrame() => Color = Ink.Faint;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        // Skia centres a stroke on its outline, so half the thickness, 2.5, falls outside the
        // area.
        using var pen = Pens.Dashed(Thickness, 16, 14, Color.ToSkia(info.Alpha));
        canvas.DrawRoundRect(info.Area, Radius, Radius, pen);
    }
}

/// <summary>A small triangle that points down: there is more below.</summary>
public sealed class DownMark : Graphic
{
    public DownMark() => Color = Ink.Hint;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(info.Area.Left, info.Area.Top);
        builder.LineTo(info.Area.Right, info.Area.Top);
        builder.LineTo(info.Area.MidX, info.Area.Bottom);
        builder.Close();
        using var path = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Color.ToSkia(info.Alpha) };
        canvas.DrawPath(path, paint);
    }
}

/// <summary>A round light that fades towards its rim.</summary>
public sealed class Glow : Graphic
{
    private static readonly Color Warm = Color.FromHex("#ffe48a");

    public Glow() => Color = Warm.WithAlpha(0.95f);

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        // The shorter side decides, so the light stays round and inside: 200 by 120 gives a radius
        // of 60.
        var radius = Math.Min(info.Area.Width, info.Area.Height) / 2;
        var middle = new SKPoint(info.Area.MidX, info.Area.MidY);
        // The rim repeats the colour at alpha 0, so only the opacity fades and not the hue.
        SKColor[] colors = [Color.ToSkia(info.Alpha), Color.ToSkia(0)];
        using var shader = SKShader.CreateRadialGradient(middle, radius, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawCircle(middle, radius, paint);
    }
}
