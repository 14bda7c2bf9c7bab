using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>A soft band of dusk across the lower half of the screen, on which a title can be read.</summary>
public sealed class TitleBand : Graphic
{
    private const float Strongest = 0.72f;

    private static readonly Color Dusk = Color.FromHex("#17305e");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var alpha = Color.A * info.Alpha;
        SKColor[] colors = [Tint(0.08f), Tint(Strongest), Tint(Strongest), Tint(0.08f)];
        using var shader = SKShader.CreateLinearGradient(
            new(area.MidX, area.Top), new(area.MidX, area.Bottom), colors, [0.36f, 0.6f, 0.8f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);

        SKColor Tint(float share) => new(Dusk.WithAlpha(share * alpha).ToArgb());
    }
}
