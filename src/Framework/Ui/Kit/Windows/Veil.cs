using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>Dims the game behind a window: less near the middle, more towards the rim.</summary>
public sealed class Veil : Image
{
    private const float MiddleShare = 0.6f;
    private const float RimShare = 1.13f;

    internal static readonly Color Middle = Color.FromHex("#262c5c");
    internal static readonly Color Rim = Color.FromHex("#18163e");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var alpha = Color.A * info.Alpha;
        SKColor[] colors = [Tinted(Middle, alpha * MiddleShare), Tinted(Rim, Math.Min(1, alpha * RimShare))];
        using var shader =
            SKShader.CreateRadialGradient(new SKPoint(area.MidX, area.MidY), area.Width * 0.65f, colors, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);
    }

    /// <summary>White leaves the usual blue; a popup may ask for another colour.</summary>
    private SKColor Tinted(Color usual, float alpha)
    {
        var color = Color with { A = 1 } == Color.White ? usual : Color;
        return color.WithAlpha(alpha).ToSkia();
    }
}
