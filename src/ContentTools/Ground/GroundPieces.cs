using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Ground;

/// <summary>The ground of a map cut into squares, counted from the upper left.</summary>
public sealed class GroundPieces
{
    public const int Size = 1024;

    /// <summary>What a wide window shows around the camera at its farthest, in pixels at full zoom.</summary>
    private static readonly SKSizeI View = new(3200, 1400);

    /// <summary>How far one sees past the cells that can be walked on; fog covers the rest of the land.</summary>
    private const int SeenAround = 320;

    private readonly SKRectI[] _seen;
    private readonly SKPath[] _land;

    public GroundPieces(GroundPlan plan)
    {
        Area = plan.Pixels(2 * Size, View.Width, View.Height);
        _seen = [.. plan.Of("clear").Select(BoundsOf)];
        _land = [.. plan.Of("land").Select(land => land.Path(closed: true))];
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

    /// <summary>One can look there: no fog lies over the open sea, and in the end none over the zones.</summary>
    public bool IsSeen(SKRectI square) => _seen.Any(square.IntersectsWith) || !IsInland(square);

    private bool IsInland(SKRectI square) => _land.Any(land =>
        land.Contains(square.Left, square.Top) && land.Contains(square.Right, square.Top)
        && land.Contains(square.Left, square.Bottom) && land.Contains(square.Right, square.Bottom));

    private static SKRectI BoundsOf(GroundShape shape)
    {
        using var path = shape.Path(closed: true);
        return SKRectI.Inflate(SKRectI.Ceiling(path.Bounds), SeenAround, SeenAround);
    }
}
