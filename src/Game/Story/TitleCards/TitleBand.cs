using SkiaSharp;

namespace BrindleCove.Game.Story.TitleCards;

/// <summary>
/// A breath of dusk behind a title, low in the middle of the screen, on which it can be read. All round it the island keeps its light, and
/// under it its colours.
/// </summary>
public sealed class TitleBand : Graphic
{
    private const float Strongest = 0.48f;

    /// <summary>As shares of the screen's width and height.</summary>
    private const float Middle = 0.88f;
    private const float Wide = 0.36f;
    private const float High = 0.22f;

    /// <summary>A share of the way from its middle to its rim.</summary>
    private const float FullUpTo = 0.3f;

    private static readonly Color Dusk = Color.FromHex("#6e6880");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var alpha = Color.A * info.Alpha;
        var shape = SKMatrix.CreateScaleTranslation(Wide * area.Width, High * area.Height, area.MidX, area.Top + (Middle * area.Height));
        using var shader = SKShader.CreateRadialGradient(
            default, 1, [Tint(Strongest), Tint(Strongest), Tint(Strongest * 0.4f), Tint(0)],
            [0, FullUpTo, 0.7f, 1], SKShaderTileMode.Clamp, shape);
        using var paint = new SKPaint { Shader = shader, IsDither = true, BlendMode = SKBlendMode.Multiply };
        canvas.DrawRect(area, paint);

        SKColor Tint(float share) => Dusk.WithAlpha(share * alpha).ToSkia();
    }
}
