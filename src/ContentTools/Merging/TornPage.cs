/*
 * Tears a page into sprites: the whole page, all cut lines on their own, and each piece with its
 * knobs. Sprites records the lines and calls Piece for each place; both draw along the path from
 * Outline, so lines and pieces match. Outline walks the four sides and has AddSide bend each one
 * that has a neighbour. Way decides by place alone which of two neighbours gets the knob, so
 * pieces fit though each is drawn by itself.
 */
using BrindleCove.ContentTools.Atlases;
using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Merging;

/// <summary>A page of the album that is torn into columns and rows of pieces with knobs.</summary>
internal sealed class TornPage(SvgPicture page, int columns, int rows)
{
    private const float Scale = InterfaceAtlases.Sharp;
    /// <summary>
    /// Units of the page to which the fractions in AddSide are scaled. A knob reaches 0.27 * 160 =
    /// 43.2 beyond its side, whatever the size of the piece.
    /// </summary>
    private const float Knob = 160;
    private const float EdgeWidth = 2.4f;
    private const float LightWidth = 9;

    private static readonly SKColor Edge = SKColor.Parse("#5a3428");
    private static readonly SKColor Light = SKColor.Parse("#fff6dc").WithAlpha(150);

    private readonly SKPicture _body = page.Body();
    private readonly float _width = page.Box.Width / columns;
    private readonly float _height = page.Box.Height / rows;

    public List<BakedSprite> Sprites()
    {
        var places =
            (from row in Enumerable.Range(0, rows) from column in Enumerable.Range(0, columns) select (Column: column, Row: row)).ToList();
        using var recorder = new SKPictureRecorder();
        var lines = recorder.BeginRecording(page.Box);
        foreach (var (column, row) in places) DrawEdge(lines, column, row);
        return
        [
            BakedSprite.Whole(page, Scale),
            BakedSprite.Trimmed($"{page.Name}-cuts", recorder.EndRecording(), page.Box, new(page.Box.MidX, page.Box.MidY), Scale, Scale),
            .. places.Select(place => Piece(place.Column, place.Row)),
        ];
    }

    private BakedSprite Piece(int column, int row)
    {
        var middle = new SKPoint((column + 0.5f) * _width, (row + 0.5f) * _height);
        // Grown by 80 on each side, which leaves room for knobs of 43.2 and the line around them.
        // The pivot stays the middle of the bare place.
        var box = SKRect.Inflate(SKRect.Create(column * _width, row * _height, _width, _height), Knob / 2, Knob / 2);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(box.Size));
        // Everything is drawn in the coordinates of the page; this brings the corner of the box to
        // the origin of the recording.
        canvas.Translate(-box.Left, -box.Top);
        DrawPaper(canvas, column, row);
        DrawEdge(canvas, column, row);
        return BakedSprite.Trimmed($"{page.Name}-{column}-{row}", recorder.EndRecording(), box, middle, Scale, Scale);
    }

    /// <summary>
    /// Clipped to the outline, the shifted light shows wider along the left and top than along the
    /// right and bottom. Restore lifts clip and shift, so that DrawEdge can afterwards draw its
    /// line in full width and in place.
    /// </summary>
    private void DrawPaper(SKCanvas canvas, int column, int row)
    {
        using var outline = Outline(column, row);
        using var light = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = LightWidth, IsAntialias = true, Color = Light };
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        canvas.DrawPicture(_body);
        canvas.Translate(2, 2.5f);
        canvas.DrawPath(outline, light);
        canvas.Restore();
    }

    private void DrawEdge(SKCanvas canvas, int column, int row)
    {
        using var outline = Outline(column, row);
        using var line = new SKPaint
        {
            Style = SKPaintStyle.Stroke,
            StrokeWidth = EdgeWidth,
            IsAntialias = true,
            StrokeJoin = SKStrokeJoin.Round,
            Color = Edge,
        };
        canvas.DrawPath(outline, line);
    }

    /// <summary>
    /// Clockwise from the upper left corner. A shared side takes its Way from the piece to its
    /// right or below, and the two neighbours use opposite signs: Way(1, 0, false) is -1, so piece
    /// 0-0 has a hollow on its right and piece 1-0 a knob on its left. The caller disposes of the
    /// path.
    /// </summary>
    private SKPath Outline(int column, int row)
    {
        using var path = new SKPathBuilder();
        var (x, y) = (column * _width, row * _height);
        path.MoveTo(x, y);
        AddSide(path, x, y, _width, 0, row == 0 ? 0 : -Way(column, row, isLevel: true));
        AddSide(path, x + _width, y, 0, _height, column == columns - 1 ? 0 : Way(column + 1, row, isLevel: false));
        AddSide(path, x + _width, y + _height, -_width, 0, row == rows - 1 ? 0 : Way(column, row + 1, isLevel: true));
        AddSide(path, x, y + _height, 0, -_height, column == 0 ? 0 : -Way(column, row, isLevel: false));
        path.Close();
        return path.Detach();
    }

    /// <summary>Knobs point one way or the other, always the same.</summary>
    private static int Way(int column, int row, bool isLevel) => ((column * 3) + (row * 5) + (isLevel ? 1 : 0)) % 2 == 0 ? 1 : -1;

    /// <param name="knob">1 out of a piece that is walked clockwise, -1 into it, 0 for the edge of the page.</param>
    private static void AddSide(SKPathBuilder path, float x, float y, float dx, float dy, int knob)
    {
        if (knob != 0)
        {
            // Dividing by the length leaves only the direction, so knobs keep their size on long
            // and short sides. The neck takes 0.1 * 160 = 16 units either way from the middle of
            // the side.
            var length = MathF.Abs(dx + dy); // one of them is 0
            var (alongX, alongY) = (dx / length * Knob, dy / length * Knob);
            path.LineTo(At(-0.1f, 0));
            path.CubicTo(At(-0.05f, 0.02f), At(-0.07f, 0.07f), At(-0.1f, 0.11f));
            path.CubicTo(At(-0.17f, 0.2f), At(-0.08f, 0.27f), At(0, 0.27f));
            path.CubicTo(At(0.08f, 0.27f), At(0.17f, 0.2f), At(0.1f, 0.11f));
            path.CubicTo(At(0.07f, 0.07f), At(0.05f, 0.02f), At(0.1f, 0));

            // Outwards is to the left of the walk: on the top side, walked to the right, a knob of
            // 1 goes up, towards smaller y.
            SKPoint At(float along, float outwards) => new(
                x + (dx / 2) + (alongX * along) + (alongY * knob * outwards), y + (dy / 2) + (alongY * along) - (alongX * knob * outwards));
        }

        path.LineTo(x + dx, y + dy);
    }
}
