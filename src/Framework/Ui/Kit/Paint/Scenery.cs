using SkiaSharp;

namespace BrindleCove.Framework.Ui.Kit.Paint;

/// <summary>A painted sky over three hills, with or without snow. Things that stand there are pictures on top of it.</summary>
public sealed class Scenery : Graphic
{
    private const float Rounding = 18;
    private const int Flakes = 34;

    /// <summary>Shares of the height, from below: at the left, towards which the left half bends, and at the right.</summary>
    private static readonly (float Left, float Bend, float Right)[] Outlines =
        [(0.5f, 0.62f, 0.44f), (0.34f, 0.44f, 0.54f), (0.3f, 0.2f, 0.32f)];

    private IReadOnlyList<Color> _sky = [];
    private IReadOnlyList<Color> _hills = [];
    private bool _isSnowing;

    /// <param name="sky">Above and at the horizon.</param>
    /// <param name="hills">The farthest first.</param>
    /// <param name="isSnowing">Flakes are in the air.</param>
    public void Show(IEnumerable<string> sky, IEnumerable<string> hills, bool isSnowing)
    {
        (_sky, _hills, _isSnowing) = ([.. sky.Select(Color.FromHex)], [.. hills.Select(Color.FromHex)], isSnowing);
        Invalidate();
    }

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        if (_sky.Count < 2) return;
        var (area, alpha) = (info.Area, info.Alpha);
        using var frame = new SKRoundRect(area, Rounding);
        canvas.Save();
        canvas.ClipRoundRect(frame, antialias: true);
        using (var shader = SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Left, area.Bottom),
            [_sky[0].ToSkia(alpha), _sky[1].ToSkia(alpha)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = shader }) canvas.DrawRect(area, paint);
        for (var i = 0; i < Math.Min(_hills.Count, Outlines.Length); i++) DrawHill(canvas, area, Outlines[i], _hills[i].ToSkia(alpha));
        if (_isSnowing) DrawSnow(canvas, area, alpha);
        canvas.Restore();
    }

    private static void DrawHill(SKCanvas canvas, SKRect area, (float Left, float Bend, float Right) outline, SKColor color)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(area.Left, Y(outline.Left));
        builder.QuadTo(area.Left + (area.Width * 0.25f), Y(outline.Bend), area.MidX, Y((outline.Left + outline.Bend) / 2));
        builder.QuadTo(area.Left + (area.Width * 0.75f), Y(outline.Left), area.Right, Y(outline.Right));
        builder.LineTo(area.Right, area.Bottom);
        builder.LineTo(area.Left, area.Bottom);
        builder.Close();
        using var path = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = color };
        canvas.DrawPath(path, paint);

        float Y(float share) => area.Bottom - (area.Height * share);
    }

    /// <summary>Always the same flakes, strewn evenly.</summary>
    private static void DrawSnow(SKCanvas canvas, SKRect area, float alpha)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Color.White.WithAlpha(0.9f).ToSkia(alpha) };
        for (var i = 0; i < Flakes; i++)
        {
            var (x, y) = (i * 0.618f % 1, i * 0.755f % 1);
            canvas.DrawCircle(area.Left + (x * area.Width), area.Top + (y * area.Height * 0.9f), 2.5f + (i % 3 * 1.2f), paint);
        }
    }
}
