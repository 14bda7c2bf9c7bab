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
    private const int PointsOfCorner = 4;
    private const float LineWidth = 5;

    private static readonly SKColor StoneLine = new(0x47, 0x44, 0x63);
    private static readonly SKColor StoneLight = new(0xcf, 0xc9, 0xcb);
    private static readonly SKColor StoneShade = new(0x86, 0x82, 0x98);
    private static readonly SKColor MouthLine = new(0x2a, 0x24, 0x50);
    private static readonly SKColor[] MouthColors =
        [new(0xc2, 0x70, 0x4c), new(0xa0, 0x55, 0x54), new(0x74, 0x41, 0x60), new(0x4b, 0x34, 0x66)];

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var chance = new Chance(36); // the same stones each time
        var shapes = new SmoothShapes(canvas, 1 / info.PixelsPerUnit);
        var stones = info.Area;
        stones.Inflate(-StoneDepth / 2, -StoneDepth / 2);
        DrawRow(shapes, chance, new(stones.Left, stones.Bottom), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Left, stones.Top), new(stones.Left, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Right, stones.Top), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Left, stones.Top), new(stones.Right, stones.Top), info.Alpha);

        var mouth = info.Area;
        mouth.Inflate(-Rim, -Rim);
        DrawMouth(canvas, mouth, info.Alpha);
    }

    private static void DrawRow(SmoothShapes shapes, Chance chance, SKPoint from, SKPoint to, float alpha)
    {
        var (x, y) = (to.X - from.X, to.Y - from.Y);
        var isLevel = x > y;
        var count = Math.Max(2, (int)MathF.Round((x + y) / (StoneLength * 0.84f)));
        for (var i = 0; i <= count; i++)
        {
            var (length, depth) = (StoneLength * chance.Next(0.92f, 1.3f), StoneDepth * chance.Next(0.82f, 1.14f));
            var place = new SKPoint(from.X + (x * i / count) + chance.Next(-12f, 12f), from.Y + (y * i / count) + chance.Next(-12f, 12f));
            DrawStone(shapes, chance, place, isLevel ? new(length, depth) : new(depth, length), alpha);
        }
    }

    private static void DrawStone(SmoothShapes shapes, Chance chance, SKPoint place, SKSize size, float alpha)
    {
        var turned = SKMatrix.CreateRotationDegrees(chance.Next(-9f, 9f)).PostConcat(SKMatrix.CreateTranslation(place.X, place.Y));
        var stone = turned.MapPoints(MakeStone(chance, size));
        var (x, y) = (size.Width / 2, size.Height / 2);
        var (bright, dark) = (turned.MapPoint(-x, -y), turned.MapPoint(x, y));
        shapes.Fill(stone, place, point => Faded(Mixed(StoneLight, StoneShade, ShareOfWay(bright, dark, point)), alpha));
        shapes.Line(stone, LineWidth, Faded(StoneLine, alpha));
        shapes.Stroke(turned.MapPoint(-x * 0.5f, -y * 0.74f), turned.MapPoint(-x * 0.08f, -y * 0.78f), LineWidth,
            Faded(SKColors.White, alpha * 0.55f));
        shapes.Draw();
    }

    /// <summary>A worn block: nearly square, with no two corners alike.</summary>
    private static SKPoint[] MakeStone(Chance chance, SKSize size)
    {
        var corners = new SKPoint[StoneCorners];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners.Length);
            var reach = chance.Next(0.95f, 1.08f) / MathF.Pow(MathF.Pow(MathF.Abs(cos), 3.4f) + MathF.Pow(MathF.Abs(sin), 3.4f), 1 / 3.4f);
            corners[i] = new(cos * reach * size.Width / 2, sin * reach * size.Height / 2);
        }

        var outline = new SKPoint[StoneCorners * PointsOfCorner];
        for (var i = 0; i < outline.Length; i++)
        {
            var (corner, share) = (i / PointsOfCorner, (float)(i % PointsOfCorner) / PointsOfCorner);
            var (before, at, after) =
                (corners[(corner + StoneCorners - 1) % StoneCorners], corners[corner], corners[(corner + 1) % StoneCorners]);
            outline[i] = Between(Between(Between(before, at, 0.5f), at, share), Between(at, Between(at, after, 0.5f), share), share);
        }

        return outline;
    }

    private static SKPoint Between(SKPoint one, SKPoint other, float share) =>
        new(one.X + ((other.X - one.X) * share), one.Y + ((other.Y - one.Y) * share));

    private static float ShareOfWay(SKPoint from, SKPoint to, SKPoint point)
    {
        var (way, gone) = (to - from, point - from);
        return ((way.X * gone.X) + (way.Y * gone.Y)) / way.LengthSquared;
    }

    private static SKColor Mixed(SKColor one, SKColor other, float share) =>
        new(Mixed(one.Red, other.Red, share), Mixed(one.Green, other.Green, share), Mixed(one.Blue, other.Blue, share));

    private static byte Mixed(byte one, byte other, float share) => (byte)(one + ((other - one) * share));

    private static void DrawMouth(SKCanvas canvas, SKRect mouth, float alpha)
    {
        using var light = SKShader.CreateRadialGradient(new(mouth.MidX, mouth.MidY), mouth.Width * 0.62f, Faded(MouthColors, alpha),
            SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light, IsDither = true };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = Faded(MouthLine, alpha) };
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, fill);
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, line);
    }

    private static SKColor[] Faded(SKColor[] colors, float alpha) => Array.ConvertAll(colors, color => Faded(color, alpha));
    private static SKColor Faded(SKColor color, float alpha) => color.WithAlpha((byte)(color.Alpha * alpha));
}
