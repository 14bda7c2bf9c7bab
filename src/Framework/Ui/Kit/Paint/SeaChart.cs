using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>A ring round a picture, with a line outside and inside and a light at its upper left.</summary>
public sealed class PictureRing : Graphic
{
    private const float LineWidth = 4;
    private static readonly SKColor Shade = new(0x14, 0x38, 0x5c, 0x48);

    public Color Line { get; set { field = value; Invalidate(); } }
    public float Thickness { get; set { field = value; Invalidate(); } } = 9;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var radius = Math.Min(info.Area.Width, info.Area.Height) / 2;
        var middle = new SKPoint(info.Area.MidX, info.Area.MidY);
        using var paint = new SKPaint { IsAntialias = true };
        Disc(canvas, paint, middle + new SKPoint(3, 9), radius + LineWidth, Shade.WithAlpha((byte)(Shade.Alpha * info.Alpha)));
        Disc(canvas, paint, middle, radius + LineWidth, Line.ToSkia(info.Alpha));
        Disc(canvas, paint, middle, radius, Color.ToSkia(info.Alpha));
        Disc(canvas, paint, middle, radius - Thickness, Line.ToSkia(info.Alpha));

        (paint.Style, paint.StrokeWidth, paint.StrokeCap) = (SKPaintStyle.Stroke, 3, SKStrokeCap.Round);
        paint.Color = SKColors.White.WithAlpha((byte)(190 * info.Alpha));
        var lit =
            SKRect.Create(middle.X - radius + LineWidth, middle.Y - radius + LineWidth, (radius - LineWidth) * 2, (radius - LineWidth) * 2);
        canvas.DrawArc(lit, 195, 75, false, paint);
    }

    private static void Disc(SKCanvas canvas, SKPaint paint, SKPoint middle, float radius, SKColor color)
    {
        paint.Color = color;
        canvas.DrawCircle(middle, radius, paint);
    }
}

/// <summary>A dashed way over water or paper, as somebody would draw it on a chart.</summary>
public sealed class DashedWay : Graphic
{
    private const float Bend = 36;
    private const float Reach = 0.35f;

    /// <summary>The way that a ship has taken, or is about to take.</summary>
    public static readonly Color Open = Color.FromHex("#cf4840");

    /// <summary>The way that she hasn't taken.</summary>
    public static readonly Color Ahead = Ink.Hint;

    public DashedWay() => TakesTouches = false;

    /// <summary>Through which it leads, from the upper left corner, downwards.</summary>
    public IReadOnlyList<Vector2> Points { get; set { field = value; Invalidate(); } } = [];

    /// <summary>How much of it is drawn already.</summary>
    public float Share { get; set { field = value; Invalidate(); } } = 1;
    public float Thickness { get; set { field = value; Invalidate(); } } = 8;

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        if (Points.Count < 2 || Share <= 0) return;
        using var way = Trace(info.Area);
        using var measure = new SKPathMeasure(way);
        using var segment = new SKPathBuilder();
        measure.GetSegment(0, measure.Length * Share, segment, true);
        using var drawn = segment.Detach();
        var rim = new SKColor(0xff, 0xfa, 0xf0, (byte)(230 * info.Alpha));
        using var pen = Pens.Dashed(Thickness + 7, Thickness * 1.5f, Thickness * 2.6f, rim);
        canvas.DrawPath(drawn, pen);
        (pen.StrokeWidth, pen.Color) = (Thickness, Color.ToSkia(info.Alpha));
        canvas.DrawPath(drawn, pen);
    }

    private SKPath Trace(SKRect area)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(area.Left + Points[0].X, area.Top + Points[0].Y);
        for (var i = 1; i < Points.Count; i++)
        {
            var (from, to, bend) = (Points[i - 1], Points[i], i % 2 == 0 ? Bend : -Bend);
            var reach = (to.X - from.X) * Reach;
            path.CubicTo(
                area.Left + from.X + reach, area.Top + from.Y + bend,
                area.Left + to.X - reach, area.Top + to.Y - bend,
                area.Left + to.X, area.Top + to.Y);
        }

        return path.Detach();
    }
}

/// <summary>Dots from top to bottom, between two parts of a window.</summary>
public sealed class DottedLine : Graphic
{
    public DottedLine() => Color = Color.FromHex("#2a8a97").WithAlpha(0.5f);

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        using var pen = Pens.Dashed(5, 1, 15, Color.ToSkia(info.Alpha));
        canvas.DrawLine(info.Area.MidX, info.Area.Top + 4, info.Area.MidX, info.Area.Bottom, pen);
    }
}

public static class SeaChartBuilders
{
    /// <summary>Fills its parent, from whose upper left corner the points are counted.</summary>
    public static DashedWay Way(this Builder b, Component parent, Color color, float thickness, params IReadOnlyList<Vector2> points)
    {
        var way = b.New<DashedWay>("Way", parent.Transform).Filling();
        (way.Color, way.Thickness, way.Points) = (color, thickness, points);
        return way;
    }
}
