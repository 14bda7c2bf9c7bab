using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Ground;

/// <summary>The ground of a map cut into squares, counted from the upper left.</summary>
public sealed class GroundPieces
{
    public const int Size = 1024;

    /// <summary>Sea around the island, so that the camera never meets an edge.</summary>
    private const int SeaMargin = 400;

    /// <summary>How far one sees past the cells that can be walked on, over coasts and bays; fog covers the rest.</summary>
    private const int SeenAround = 900;

    private readonly SKRectI[] _seen;

    public GroundPieces(GroundPlan plan)
    {
        Area = plan.Pixels(2 * Size, SeaMargin);
        _seen = [.. plan.Of("clear").Select(BoundsOf)];
    }

    /// <summary>In pixels at full zoom, seen from the lowest corner of cell (0, 0).</summary>
    public SKRectI Area { get; }

    public IEnumerable<SKRectI> Squares(int size)
    {
        for (var y = Area.Top; y < Area.Bottom; y += size)
        {
            for (var x = Area.Left; x < Area.Right; x += size)
            {
                yield return SKRectI.Create(x, y, size, size);
            }
        }
    }

    public bool IsSeen(SKRectI square) => _seen.Any(square.IntersectsWith);

    private static SKRectI BoundsOf(GroundShape shape)
    {
        using var path = shape.Path(closed: true);
        return SKRectI.Inflate(SKRectI.Ceiling(path.Bounds), SeenAround, SeenAround);
    }
}
