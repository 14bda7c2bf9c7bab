using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// A breath of dusk over the sea in the lowest quarter of the screen, on which a title can be read. The island keeps its light.
/// </summary>
public sealed class TitleBand : Graphic
{
    private const float Strongest = 0.35f;
    private const float Begins = 0.72f;
    private const float IsFull = 0.88f;

    private static readonly Color Dusk = Color.FromHex("#17305e");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var alpha = Color.A * info.Alpha;
        SKColor[] colors = [Tint(0), Tint(Strongest), Tint(Strongest)];
        using var shader = SKShader.CreateLinearGradient(
            new(area.MidX, area.Top), new(area.MidX, area.Bottom), colors, [Begins, IsFull, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);

        SKColor Tint(float share) => Dusk.WithAlpha(share * alpha).ToSkia();
    }
}
