/*
 * Paints a gradient over its whole area, then a rim over that along the edge that faces the map,
 * so the order of the draws matters. IsOnTop decides which edge that is, and of the inherited
 * Color only the alpha counts.
 */
using SkiaSharp;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>A bar in the blue of late evening, with a wooden rim towards the map.</summary>
public sealed class DuskBar : Graphic
{
    private const float Rim = 6;
    private const float Gap = 3;

    private static readonly Color Night = Color.FromHex("#101c42");
    private static readonly Color Dusk = Color.FromHex("#24497c");
    private static readonly Color Wood = Color.FromHex("#e8b36d");
    private static readonly Color WoodLine = Color.FromHex("#4b2a2c");

    /// <summary>The map lies below it.</summary>
    public bool IsOnTop { get; set; }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var (area, alpha) = (info.Area, Color.A * info.Alpha);
        var (outer, inner) = IsOnTop ? (area.Top, area.Bottom) : (area.Bottom, area.Top);
        using var shader = SKShader.CreateLinearGradient(
            new(area.MidX, outer), new(area.MidX, inner), [Tint(Night), Tint(Dusk)], [0, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(area, paint);

        var inwards = IsOnTop ? -1 : 1;
        using var line = new SKPaint { Color = Tint(WoodLine) };
        // The wood is laid over the middle of this stripe and leaves 3 dark on either side: on a
        // top bar that ends at 100, dark covers 88 to 100 and wood 91 to 97.
        canvas.DrawRect(Stripe(inner, inner + (inwards * (Rim + (2 * Gap)))), line);
        line.Color = Tint(Wood);
        canvas.DrawRect(Stripe(inner + (inwards * Gap), inner + (inwards * (Rim + Gap))), line);

        // On a top bar inwards means a smaller y, so the ends are sorted.
        SKRect Stripe(float from, float to) => new(area.Left, Math.Min(from, to), area.Right, Math.Max(from, to));
        SKColor Tint(Color color) => color.WithAlpha(alpha).ToSkia();
    }
}
