using SkiaSharp;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Lets the map fade into dusk towards the lower rim, so that people and words stand out.</summary>
public sealed class BottomShade : Graphic
{
    private const float Strongest = 0.82f;

    private static readonly Color Dusk = Color.FromHex("#1c2452");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var area = info.Area;
        var alpha = Color.A * info.Alpha;
        SKColor[] colors = [Tint(0.12f), Tint(0.3f), Tint(Strongest)];
        using var shader = SKShader.CreateLinearGradient(
            new(area.MidX, area.Top), new(area.MidX, area.Bottom), colors, [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);

        SKColor Tint(float share) => Dusk.WithAlpha(share * alpha).ToSkia();
    }
}
