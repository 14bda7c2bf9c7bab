using SkiaSharp;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Stones round a warm mouth: what windows in the cave have in the place of paper and wood.</summary>
public sealed class CaveFrame : Graphic
{
    /// <summary>So far the mouth lies within the stones.</summary>
    public const float Rim = 94;

    private const float StoneLength = 128;
    private const float StoneDepth = 128;
    private const float MouthRadius = 46;
    private const int StoneCorners = 12;

    private static readonly SKColor StoneLine = new(0x47, 0x44, 0x63);
    private static readonly SKColor[] StoneColors = [new(0xcf, 0xc9, 0xcb), new(0xaa, 0xa4, 0xae), new(0x86, 0x82, 0x98)];
    private static readonly SKColor MouthLine = new(0x2a, 0x24, 0x50);
    private static readonly SKColor[] MouthColors = [new(0xc2, 0x70, 0x4c), new(0xa0, 0x55, 0x54), new(0x74, 0x41, 0x60), new(0x4b, 0x34, 0x66)];

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var chance = new Chance(36); // the same stones each time
        var stones = info.Area;
        stones.Inflate(-StoneDepth / 2, -StoneDepth / 2);
        DrawRow(canvas, chance, new(stones.Left, stones.Bottom), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(canvas, chance, new(stones.Left, stones.Top), new(stones.Left, stones.Bottom), info.Alpha);
        DrawRow(canvas, chance, new(stones.Right, stones.Top), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(canvas, chance, new(stones.Left, stones.Top), new(stones.Right, stones.Top), info.Alpha);

        var mouth = info.Area;
        mouth.Inflate(-Rim, -Rim);
        DrawMouth(canvas, mouth, info.Alpha);
    }

    private static void DrawRow(SKCanvas canvas, Chance chance, SKPoint from, SKPoint to, float alpha)
    {
        var (x, y) = (to.X - from.X, to.Y - from.Y);
        var isLevel = x > y;
        var count = Math.Max(2, (int)MathF.Round((x + y) / (StoneLength * 0.84f)));
        for (var i = 0; i <= count; i++)
        {
            var (length, depth) = (StoneLength * chance.Next(0.92f, 1.3f), StoneDepth * chance.Next(0.82f, 1.14f));
            var place = new SKPoint(from.X + (x * i / count) + chance.Next(-12f, 12f), from.Y + (y * i / count) + chance.Next(-12f, 12f));
            DrawStone(canvas, chance, place, isLevel ? new(length, depth) : new(depth, length), alpha);
        }
    }

    private static void DrawStone(SKCanvas canvas, Chance chance, SKPoint place, SKSize size, float alpha)
    {
        canvas.Save();
        canvas.Translate(place);
        canvas.RotateDegrees(chance.Next(-9f, 9f));
        using var stone = MakeStone(chance, size);
        var area = SKRect.Create(-size.Width / 2, -size.Height / 2, size.Width, size.Height);
        using var light = SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Right, area.Bottom), Faded(StoneColors, alpha), SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, Color = Faded(StoneLine, alpha) };
        using var gleam = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 5, StrokeCap = SKStrokeCap.Round, Color = Faded(SKColors.White, alpha * 0.55f) };
        canvas.DrawPath(stone, fill);
        canvas.DrawPath(stone, line);
        canvas.DrawLine(area.Left * 0.5f, area.Top * 0.74f, area.Left * 0.08f, area.Top * 0.78f, gleam);
        canvas.Restore();
    }

    /// <summary>A worn block: nearly square, with no two corners alike.</summary>
    private static SKPath MakeStone(Chance chance, SKSize size)
    {
        var points = new SKPoint[StoneCorners];
        for (var i = 0; i < points.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / points.Length);
            var reach = chance.Next(0.95f, 1.08f) / MathF.Pow(MathF.Pow(MathF.Abs(cos), 3.4f) + MathF.Pow(MathF.Abs(sin), 3.4f), 1 / 3.4f);
            points[i] = new(cos * reach * size.Width / 2, sin * reach * size.Height / 2);
        }

        using var outline = new SKPathBuilder();
        outline.MoveTo(Middle(points[^1], points[0]));
        for (var i = 0; i < points.Length; i++) outline.QuadTo(points[i], Middle(points[i], points[(i + 1) % points.Length]));
        outline.Close();
        return outline.Detach();
    }

    private static SKPoint Middle(SKPoint one, SKPoint other) => new((one.X + other.X) / 2, (one.Y + other.Y) / 2);

    private static void DrawMouth(SKCanvas canvas, SKRect mouth, float alpha)
    {
        using var light = SKShader.CreateRadialGradient(new(mouth.MidX, mouth.MidY), mouth.Width * 0.62f, Faded(MouthColors, alpha), SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light, IsDither = true };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = Faded(MouthLine, alpha) };
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, fill);
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, line);
    }

    private static SKColor[] Faded(SKColor[] colors, float alpha) => Array.ConvertAll(colors, color => Faded(color, alpha));
    private static SKColor Faded(SKColor color, float alpha) => color.WithAlpha((byte)(color.Alpha * alpha));
}
