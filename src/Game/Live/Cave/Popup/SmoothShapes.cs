using SkiaSharp;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// Uneven shapes as coloured triangles whose edges fade along a pixel. The graphics card draws hundreds of them at once; for a path it
/// would first fill a mask with many samples for each pixel, and anew whenever the window moves.
/// </summary>
/// <param name="canvas">Takes them.</param>
/// <param name="pixel">The size of one.</param>
internal sealed class SmoothShapes(SKCanvas canvas, float pixel)
{
    private const int PointsOfEnd = 6;

    private readonly List<SKPoint> _corners = [];
    private readonly List<SKColor> _colors = [];
    private readonly List<ushort> _triangles = [];

    /// <param name="outline">Clockwise.</param>
    /// <param name="middle">All of the outline is in sight from there.</param>
    /// <param name="colorAt">Of the middle and of each point of the outline.</param>
    public void Fill(SKPoint[] outline, SKPoint middle, Func<SKPoint, SKColor> colorAt)
    {
        var (outwards, colors) = (OutwardsFrom(outline), Array.ConvertAll(outline, point => colorAt(point)));
        var edge = AddRing(outline, outwards, -pixel / 2, colors);
        Join(edge, AddRing(outline, outwards, pixel / 2, Array.ConvertAll(colors, color => color.WithAlpha(0))));
        _corners.Add(middle);
        _colors.Add(colorAt(middle));
        for (var i = 0; i < outline.Length; i++) AddTriangle(_corners.Count - 1, edge + i, edge + ((i + 1) % outline.Length));
    }

    /// <param name="outline">Clockwise; half of the line lies within.</param>
    /// <param name="width">Of the line.</param>
    /// <param name="color">Of the line.</param>
    public void Line(SKPoint[] outline, float width, SKColor color)
    {
        var outwards = OutwardsFrom(outline);
        var (colors, clear) = (new SKColor[outline.Length], new SKColor[outline.Length]);
        Array.Fill(colors, color);
        Array.Fill(clear, color.WithAlpha(0));
        var inside = AddRing(outline, outwards, (-width - pixel) / 2, clear);
        var inner = AddRing(outline, outwards, (-width + pixel) / 2, colors);
        Join(inside, inner);
        var outer = AddRing(outline, outwards, (width - pixel) / 2, colors);
        Join(inner, outer);
        Join(outer, AddRing(outline, outwards, (width + pixel) / 2, clear));
    }

    /// <summary>A straight line with round ends.</summary>
    public void Stroke(SKPoint from, SKPoint to, float width, SKColor color)
    {
        var outline = new SKPoint[2 * PointsOfEnd];
        var direction = MathF.Atan2(to.Y - from.Y, to.X - from.X);
        for (var i = 0; i < PointsOfEnd; i++)
        {
            var (sin, cos) = MathF.SinCos(direction + (MathF.PI * ((i / (PointsOfEnd - 1f)) - 0.5f)));
            var aside = new SKPoint(cos * width / 2, sin * width / 2);
            (outline[i], outline[i + PointsOfEnd]) = (to + aside, from - aside);
        }

        Fill(outline, from, _ => color);
    }

    /// <summary>Draws what was added, and forgets it.</summary>
    public void Draw()
    {
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, [.. _corners], null, [.. _colors], [.. _triangles]);
        using var paint = new SKPaint();
        canvas.DrawVertices(vertices, SKBlendMode.Dst, paint);
        _corners.Clear();
        _colors.Clear();
        _triangles.Clear();
    }

    /// <summary>For each point, the way that leads out of the shape there.</summary>
    private static SKPoint[] OutwardsFrom(SKPoint[] outline)
    {
        var outwards = new SKPoint[outline.Length];
        var before = outline[^1];
        for (var i = 0; i < outline.Length; i++)
        {
            var along = SKPoint.Normalize(outline[(i + 1) % outline.Length] - before);
            outwards[i] = new(along.Y, -along.X);
            before = outline[i];
        }

        return outwards;
    }

    /// <returns>Its first corner.</returns>
    private int AddRing(SKPoint[] outline, SKPoint[] outwards, float distance, SKColor[] colors)
    {
        for (var i = 0; i < outline.Length; i++)
            _corners.Add(new(outline[i].X + (outwards[i].X * distance), outline[i].Y + (outwards[i].Y * distance)));
        _colors.AddRange(colors);
        return _corners.Count - outline.Length;
    }

    /// <summary>Fills the space between two rings, of which the second is the last one.</summary>
    private void Join(int ring, int last)
    {
        var count = _corners.Count - last;
        for (var i = 0; i < count; i++)
        {
            var next = i + 1 < count ? i + 1 : 0;
            AddTriangle(ring + i, last + i, last + next);
            AddTriangle(ring + i, last + next, ring + next);
        }
    }

    private void AddTriangle(int a, int b, int c)
    {
        _triangles.Add((ushort)a);
        _triangles.Add((ushort)b);
        _triangles.Add((ushort)c);
    }
}
