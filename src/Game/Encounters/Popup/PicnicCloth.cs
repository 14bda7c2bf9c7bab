/*
 * Draws a cloth in perspective: a trapezoid with round corners, narrower at its far edge. Draw
 * lays the shade, the ground, the stripes and the border over each other, all from the one path
 * that Outline makes. The columns run together towards the far edge, and the rows grow lower
 * there.
 */
using SkiaSharp;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>A checked cloth, laid out on the ground.</summary>
public sealed class PicnicCloth : Graphic
{
    /// <summary>
    /// Every second one is painted, beginning with the first: nine of the 18 columns and three of
    /// the 5 rows. An odd count gives both edges a stripe.
    /// </summary>
    private const int Columns = 18;
    private const int Rows = 5;

    /// <summary>Its far edge is so much shorter at each side.</summary>
    private const float Slant = 54;
    private const float Corner = 20;
    private const float LineWidth = 6;

    private static readonly Color Ground = Color.FromHex("#fff4da");
    private static readonly Color Stripe = Color.FromHex("#e86a5850");
    private static readonly Color Line = Color.FromHex("#8a4333");
    private static readonly Color Shade = Color.FromHex("#1d1a3a58");

    protected override void Draw(SKCanvas canvas, in GraphicInfo info)
    {
        var (area, alpha) = (info.Area, info.Alpha);
        // Makes room inside the area: the border reaches half its width, 3, beyond the path, and
        // the shade lies 6 lower.
        area.Inflate(-LineWidth, -LineWidth);
        using var outline = Outline(area);
        using var paint = new SKPaint { IsAntialias = true, Color = Shade.ToSkia(alpha) };
        canvas.Save();
        canvas.Translate(0, LineWidth);
        canvas.DrawPath(outline, paint);
        canvas.Restore();
        paint.Color = Ground.ToSkia(alpha);
        canvas.DrawPath(outline, paint);

        canvas.Save();
        // The rows are drawn as wide as the near edge, so without the clip they would stick out at
        // the slanted sides and the corners.
        canvas.ClipPath(outline, antialias: true);
        paint.Color = Stripe.ToSkia(alpha);
        for (var column = 0; column < Columns; column += 2) DrawColumn(canvas, area, column, paint);
        // With the power of 1.15 the farthest row takes about 16% of the height and the nearest
        // about 23%.
        for (var row = 0; row < Rows; row += 2)
            canvas.DrawRect(new(area.Left, HeightOf(area, row), area.Right, HeightOf(area, row + 1)), paint);
        // The clip has to end before the border is drawn, or its outer half would be cut off.
        canvas.Restore();

        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, LineWidth, Line.ToSkia(alpha));
        canvas.DrawPath(outline, paint);
    }

    private static SKPath Outline(SKRect area)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(
        [
            new(area.Left + Slant, area.Top), new(area.Right - Slant, area.Top),
            new(area.Right, area.Bottom), new(area.Left, area.Bottom),
        ]);
        using var corners = builder.Detach();
        using var round = SKPathEffect.CreateCorner(Corner);
        using var paint = new SKPaint { PathEffect = round };
        // Works the round corners into the path itself, so that filling, clipping and the border
        // all follow the same curve. The caller disposes of it.
        return paint.GetFillPath(corners)!;
    }

    /// <summary>
    /// Both edges are split into equal parts: with an area 968 wide, a column is about 54 wide at
    /// the near edge and 860 / 18, about 48, at the far one.
    /// </summary>
    private static void DrawColumn(SKCanvas canvas, SKRect area, int column, SKPaint paint)
    {
        float Far(int edge) => area.Left + Slant + ((area.Width - (2 * Slant)) * edge / Columns);
        float Near(int edge) => area.Left + (area.Width * edge / Columns);
        using var builder = new SKPathBuilder();
        builder.AddPoly(
        [
            new(Far(column), area.Top), new(Far(column + 1), area.Top),
            new(Near(column + 1), area.Bottom), new(Near(column), area.Bottom),
        ]);
        using var stripe = builder.Detach();
        canvas.DrawPath(stripe, paint);
    }

    /// <summary>What lies farther away looks lower.</summary>
    private static float HeightOf(SKRect area, int row) => area.Top + (area.Height * MathF.Pow(row / (float)Rows, 1.15f));
}
