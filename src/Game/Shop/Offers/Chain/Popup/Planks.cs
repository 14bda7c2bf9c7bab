/*
 * Paints a row of wooden planks across the area of the graphic, from left to right. For each
 * plank, Draw lays shadow, outline and wood over one another, and DrawNails then adds four nails.
 * One paint object serves for all of it, so each step sets its own colour first.
 */
using SkiaSharp;

namespace BrindleCove.Game.Shop.Offers.Chain.Popup;

/// <summary>A gangway from edge to edge: planks side by side, none in line with its neighbour.</summary>
public sealed class Planks : Graphic
{
    private const float PlankWidth = 118;
    private const float Gap = 6;
    private const float Line = 4;
    private const float Unevenness = 12;

    private static readonly SKColor Outline = SKColor.Parse("#5a3426");
    private static readonly SKColor[] Wood = [SKColor.Parse("#eac08c"), SKColor.Parse("#d59f68"), SKColor.Parse("#c68d58")];
    private static readonly SKColor Shadow = new(0x14, 0x38, 0x5c, 0x50);

    public Planks() => TakesTouches = false;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var shader = SKShader.CreateLinearGradient(new(0, info.Area.Top), new(0, info.Area.Bottom), Wood, SKShaderTileMode.Clamp);
        var alpha = (byte)(255 * info.Alpha);
        // Starts 40 outside the left edge, so the first plank looks cut off there, and moves on by
        // 124.
        for (var (x, number) = (info.Area.Left - 40, 0); x < info.Area.Right; x += PlankWidth + Gap, number++)
        {
            // Uneven, but the same each time it is drawn.
            var (above, below) = (number * 7 % 5 / 4f * Unevenness, number * 3 % 5 / 4f * Unevenness);
            // The offsets run 0, 6, 12, 3, 9 above and 0, 9, 3, 12, 6 below, and repeat after five
            // planks.
            var plank = new SKRect(x, info.Area.Top + above, x + PlankWidth, info.Area.Bottom - below);
            paint.Color = Shadow.WithAlpha((byte)(Shadow.Alpha * info.Alpha));
            canvas.DrawRoundRect(new SKRect(plank.Left, plank.Top + 10, plank.Right, plank.Bottom + 14), 12, 12, paint);
            paint.Color = Outline.WithAlpha(alpha);
            canvas.DrawRoundRect(plank, 12, 12, paint);
            plank.Inflate(-Line, -Line);
            (paint.Shader, paint.Color) = (shader, SKColors.White.WithAlpha(alpha));
            canvas.DrawRoundRect(plank, 9, 9, paint);
            // A shader takes the place of the paint's colour: left on, the nails and the next
            // shadow would be drawn in wood.
            paint.Shader = null;
            DrawNails(canvas, paint, plank, alpha);
        }
    }

    private static void DrawNails(SKCanvas canvas, SKPaint paint, SKRect plank, byte alpha)
    {
        paint.Color = Outline.WithAlpha((byte)(alpha * 0.8f));
        foreach (var y in (ReadOnlySpan<float>)[plank.Top + 26, plank.Bottom - 26])
        {
            canvas.DrawCircle(plank.Left + 24, y, 5, paint);
            canvas.DrawCircle(plank.Right - 24, y, 5, paint);
        }
    }
}
