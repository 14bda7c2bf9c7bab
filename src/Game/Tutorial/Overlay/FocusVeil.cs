/*
 * Paints a glowing ring round a hole and, if it is dark, a shade over the rest of its area. A
 * focus component moves the hole and fades the colour, and each new hole asks for a redraw.
 * Drawing turns the hole's shares into canvas units, lays the shade first and the ring over it.
 */
using SkiaSharp;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>A bright ring round something. If it is dark, the rest lies in the shade.</summary>
public sealed class FocusVeil : Graphic
{
    private const float Corner = 36;

    /// <summary>The line shines up when the hole has all but closed.</summary>
    private const float LateLine = 6;
    private static readonly SKColor Dark = new(0x18, 0x16, 0x3e);
    private static readonly SKColor Shine = new(0xff, 0xf5, 0xb5);

    /// <summary>Like the arrow: in full light white alone would be lost on paper and sand.</summary>
    private static readonly SKColor Gold = new(0xff, 0xc2, 0x2e);
    private static readonly SKColor Outline = new(0x6b, 0x35, 0x18);

    private Rect _hole;

    public FocusVeil() => TakesTouches = false;

    public bool IsRound { get; set; }
    public bool IsDark { get; set; }

    /// <summary>As shares of the screen, from its lower left corner.</summary>
    public Rect Hole
    {
        get => _hole;
        set
        {
            _hole = value;
            Invalidate();
        }
    }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var (area, alpha) = (info.Area, Color.A * info.Alpha);
        // Shares count upwards, the canvas downwards, so the hole's upper edge gives the top. In
        // an area from 0 to 1000, Y 0.2 and height 0.3 reach from 500 to 800.
        var hole = SKRect.Create(
            area.Left + (Hole.X * area.Width), area.Bottom - (Hole.YMax * area.Height), Hole.Width * area.Width, Hole.Height * area.Height);
        // Half the width makes a circle of a square hole. Otherwise a low hole limits the corner:
        // 50 high gives 25, not 36.
        using var shape = new SKRoundRect(hole, IsRound ? hole.Width / 2 : Math.Min(Corner, hole.Height / 2));
        if (IsDark)
        {
            canvas.Save();
            // Keeps the shade out of the hole. The clip must be undone before the ring is drawn,
            // or its inner half would be cut off.
            canvas.ClipRoundRect(shape, SKClipOperation.Difference, antialias: true);
            using var dark = new SKPaint { Color = Dark.WithAlpha((byte)(255 * alpha)) };
            canvas.DrawRect(area, dark);
            canvas.Restore();
        }

        // At an alpha of 0.33 the line has about 0.015 of its light, at 0.66 about 0.94.
        DrawRing(canvas, shape, info.Alpha * MathF.Pow(Math.Min(1, Color.A * 1.5f), LateLine));
    }

    private void DrawRing(SKCanvas canvas, SKRoundRect shape, float light)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 8);
        using var glow =
            new SKPaint
            {
                Color = Shine.WithAlpha((byte)(140 * light)),
                Style = SKPaintStyle.Stroke,
                StrokeWidth = 16,
                MaskFilter = blur,
                IsAntialias = true
            };
        canvas.DrawRoundRect(shape, glow);
        // Goes beneath the gold line: 11 against 6 leaves a rim of 2.5 on either side.
        if (!IsDark) DrawLine(canvas, shape, Outline.WithAlpha((byte)(255 * light)), 11);
        DrawLine(canvas, shape, (IsDark ? SKColors.White : Gold).WithAlpha((byte)(255 * light)), IsDark ? 5 : 6);
    }

    private static void DrawLine(SKCanvas canvas, SKRoundRect shape, SKColor color, float width)
    {
        using var paint = new SKPaint { Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = width, IsAntialias = true };
        canvas.DrawRoundRect(shape, paint);
    }
}
