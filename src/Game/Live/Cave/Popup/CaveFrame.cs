/*
 * Draws the frame of a cave window by code, without a picture: four rows of uneven stones, then a
 * glowing mouth over their inner ends. Draw lays out the rows, DrawRow spreads stones along a
 * line, and DrawStone shapes, shades and outlines one of them. Sizes and places come from one
 * seeded Chance that is handed down through these methods, so the order of the calls is part of
 * the look.
 */
using SkiaSharp;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>Stones round a warm mouth: what windows in the cave have in the place of paper and wood.</summary>
public sealed class CaveFrame : Graphic
{
    /// <summary>So far the mouth lies within the stones.</summary>
    private const float Rim = 94;

    /// <summary>
    /// Usual size along the row and across it; each stone varies round it.
    /// </summary>
    private const float StoneLength = 128;
    private const float StoneDepth = 128;
    private const float MouthRadius = 46;
    private const int StoneCorners = 12;
    /// <summary>
    /// Each corner becomes this many points of the outline, so a stone has 12 * 4 = 48.
    /// </summary>
    private const int PointsOfCorner = 4;
    private const float LineWidth = 5;

    private static readonly Color StoneLine = Color.FromHex("#474463");
    private static readonly Color StoneLight = Color.FromHex("#cfc9cb");
    private static readonly Color StoneShade = Color.FromHex("#868298");
    private static readonly Color MouthLine = Color.FromHex("#2a2450");
    /// <summary>
    /// From the middle of the mouth outwards.
    /// </summary>
    private static readonly Color[] MouthColors =
        [Color.FromHex("#c2704c"), Color.FromHex("#a05554"), Color.FromHex("#744160"), Color.FromHex("#4b3466")];

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        // One more or one fewer chance.Next, or another order of rows, changes each stone that is
        // drawn after it.
        var chance = new Chance(36); // the same stones each time
        var shapes = new SmoothShapes(canvas, 1 / info.PixelsPerUnit);
        var stones = info.Area;
        // SKRect is a struct, so this shrinks a copy. The rectangle now runs through the middles
        // of the stones, 64 inside the edge.
        stones.Inflate(-StoneDepth / 2, -StoneDepth / 2);
        // The foot comes first and the top last, so at the corners the upper stones lie over the
        // sides, and the sides over the foot.
        DrawRow(shapes, chance, new(stones.Left, stones.Bottom), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Left, stones.Top), new(stones.Left, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Right, stones.Top), new(stones.Right, stones.Bottom), info.Alpha);
        DrawRow(shapes, chance, new(stones.Left, stones.Top), new(stones.Right, stones.Top), info.Alpha);

        var mouth = info.Area;
        // The mouth begins 94 inside the edge, while the stones have their middles at 64 and reach
        // further in. It must be drawn after them to cut their inner ends off evenly.
        mouth.Inflate(-Rim, -Rim);
        DrawMouth(canvas, mouth, info.Alpha);
    }

    private static void DrawRow(SmoothShapes shapes, Chance chance, SKPoint from, SKPoint to, float alpha)
    {
        // Rows run to the right or downwards, so one of the two is 0 and their sum is the length
        // of the row.
        var (x, y) = (to.X - from.X, to.Y - from.Y);
        var isLevel = x > y;
        // Steps are about 107.5 long, less than the shortest stone (128 * 0.92, about 118), so
        // neighbours overlap. A row of 860 gives 8 steps and, as both ends count, 9 stones; a very
        // short one still gets 3.
        var count = Math.Max(2, (int)MathF.Round((x + y) / (StoneLength * 0.84f)));
        for (var i = 0; i <= count; i++)
        {
            var (length, depth) = (StoneLength * chance.Next(0.92f, 1.3f), StoneDepth * chance.Next(0.82f, 1.14f));
            var place = new SKPoint(from.X + (x * i / count) + chance.Next(-12f, 12f), from.Y + (y * i / count) + chance.Next(-12f, 12f));
            // The long side follows the row, so in upright rows width and height change places.
            DrawStone(shapes, chance, place, isLevel ? new(length, depth) : new(depth, length), alpha);
        }
    }

    private static void DrawStone(SmoothShapes shapes, Chance chance, SKPoint place, SKSize size, float alpha)
    {
        // The stone is made round zero, so it must be turned first and moved afterwards; the other
        // way round it would swing about the corner of the canvas.
        var turned = SKMatrix.CreateRotationDegrees(chance.Next(-9f, 9f)).PostConcat(SKMatrix.CreateTranslation(place.X, place.Y));
        var stone = turned.MapPoints(MakeStone(chance, size));
        var (x, y) = (size.Width / 2, size.Height / 2);
        // Light falls from the upper left. Both corners turn with the stone, and so does its
        // shading.
        var (bright, dark) = (turned.MapPoint(-x, -y), turned.MapPoint(x, y));
        shapes.Fill(stone, place, point => Color.Lerp(StoneLight, StoneShade, ShareOfWay(bright, dark, point)).ToSkia(alpha));
        shapes.Line(stone, LineWidth, StoneLine.ToSkia(alpha));
        // A short gleam below the upper edge, left of the middle, measured in halves of the
        // stone's size.
        shapes.Stroke(turned.MapPoint(-x * 0.5f, -y * 0.74f), turned.MapPoint(-x * 0.08f, -y * 0.78f), LineWidth,
            Color.White.ToSkia(alpha * 0.55f));
        shapes.Draw();
    }

    /// <summary>A worn block: nearly square, with no two corners alike.</summary>
    private static SKPoint[] MakeStone(Chance chance, SKSize size)
    {
        var corners = new SKPoint[StoneCorners];
        for (var i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners.Length);
            // Distance to a rounded square, |x|^3.4 + |y|^3.4 = 1, made a little uneven by chance.
            // Straight to the side it is 1, at 30 degrees about 1.107. An exponent of 2 would give
            // an ellipse, a higher one sharper corners.
            var reach = chance.Next(0.95f, 1.08f) / MathF.Pow(MathF.Pow(MathF.Abs(cos), 3.4f) + MathF.Pow(MathF.Abs(sin), 3.4f), 1 / 3.4f);
            corners[i] = new(cos * reach * size.Width / 2, sin * reach * size.Height / 2);
        }

        var outline = new SKPoint[StoneCorners * PointsOfCorner];
        for (var i = 0; i < outline.Length; i++)
        {
            // Point 7, for example, belongs to corner 1 and lies 3/4 of the way round it.
            var (corner, share) = (i / PointsOfCorner, (float)(i % PointsOfCorner) / PointsOfCorner);
            var (before, at, after) =
                (corners[(corner + StoneCorners - 1) % StoneCorners], corners[corner], corners[(corner + 1) % StoneCorners]);
            // A quadratic curve from the middle of one side to the middle of the next, with the
            // corner pulling it outwards. Share 1 is left out because it is the next corner's
            // share 0; the modulo above closes the ring.
            outline[i] = Between(Between(Between(before, at, 0.5f), at, share), Between(at, Between(at, after, 0.5f), share), share);
        }

        return outline;
    }

    private static SKPoint Between(SKPoint one, SKPoint other, float share) =>
        new(one.X + ((other.X - one.X) * share), one.Y + ((other.Y - one.Y) * share));

    /// <summary>
    /// Projects the point on the line between the two ends: 0 at from, 1 at to, and not clamped.
    /// From (0,0) to (10,0), the point (5,7) gives 50 / 100 = 0.5. The ends must differ, or it
    /// divides by zero.
    /// </summary>
    private static float ShareOfWay(SKPoint from, SKPoint to, SKPoint point)
    {
        var (way, gone) = (to - from, point - from);
        return ((way.X * gone.X) + (way.Y * gone.Y)) / way.LengthSquared;
    }

    private static void DrawMouth(SKCanvas canvas, SKRect mouth, float alpha)
    {
        // The radius reaches past the sides, which are only 0.5 of the width away; whatever lies
        // further out, as in the corners of a tall window, keeps the last colour.
        using var light = SKShader.CreateRadialGradient(new(mouth.MidX, mouth.MidY), mouth.Width * 0.62f,
            Array.ConvertAll(MouthColors, color => color.ToSkia(alpha)), SKShaderTileMode.Clamp);
        using var fill = new SKPaint { IsAntialias = true, Shader = light, IsDither = true };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = MouthLine.ToSkia(alpha) };
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, fill);
        canvas.DrawRoundRect(mouth, MouthRadius, MouthRadius, line);
    }
}
