using SkiaSharp;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>A line that somebody draws by hand, from the left to the right of its place.</summary>
public sealed class PencilStroke : Graphic
{
    private const float Step = 6;
    private const float Thickness = 6;

    private static readonly Color Lead = Color.FromHex("#4b3f56");

    /// <summary>How much of it is drawn, from 0 to 1.</summary>
    public float Progress
    {
        get;
        set
        {
            field = value;
            Invalidate();
        }
    }

    /// <summary>Where the pencil is, from the middle.</summary>
    public Vector2 Tip => (PointAt(Progress * RectTransform.SizeDelta.X) - (RectTransform.SizeDelta / 2)) * new Vector2(1, -1);

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        if (Progress <= 0) return;
        using var line = new SKPathBuilder();
        var length = Progress * info.Area.Width;
        line.MoveTo(ToPoint(PointAt(0), info.Area));
        for (var x = Step; x < length; x += Step) line.LineTo(ToPoint(PointAt(x), info.Area));
        line.LineTo(ToPoint(PointAt(length), info.Area));
        using var path = line.Detach();
        using var paint = new SKPaint
        {
            Color = Lead.WithAlpha(0.85f * info.Alpha).ToSkia(),
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeWidth = Thickness,
            StrokeCap = SKStrokeCap.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>No hand is quite steady, and no two lines are alike.</summary>
    private Vector2 PointAt(float x)
    {
        var (width, height) = (RectTransform.SizeDelta.X, RectTransform.SizeDelta.Y);
        return new(x, (height / 2) + (MathF.Sin((x * 0.021f) + width) * 4) + (MathF.Sin((x * 0.067f) + (width * 0.3f)) * 1.6f));
    }

    private static SKPoint ToPoint(Vector2 point, SKRect area) => new(area.Left + point.X, area.Top + point.Y);
}
