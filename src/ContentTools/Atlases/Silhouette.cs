using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>
/// How far a picture reaches to the left and right at several heights: enough to tell whether a finger touches it or what shows beside it.
/// </summary>
internal static class Silhouette
{
    private const int MostBands = 16;
    private const int LeastBandHeight = 12;

    /// <summary>So many pixels beside it still mean it: a tip or a stalk is thinner than a finger.</summary>
    private const int Margin = 6;

    /// <summary>Less can hardly be seen.</summary>
    private const byte Painted = 90;

    /// <returns>
    /// x and y of each corner in turn, in units of the world from the pivot, y upwards. None if hardly anything is painted.
    /// </returns>
    public static float[]? Of(SKBitmap pixels, SKPoint pivot, float pixelsPerUnit)
    {
        var alpha = new Coverage(pixels);
        var bands = Math.Clamp(alpha.Height / LeastBandHeight, 1, MostBands);
        var band = alpha.Height / (float)bands;
        var heights = Enumerable.Range(0, bands).Select(i => (At: (i + 0.5f) * band, From: i * band, To: (i + 1) * band))
            .Prepend((0, 0, band / 4)).Append((alpha.Height, alpha.Height - (band / 4), alpha.Height));
        var (left, right) = (new List<SKPoint>(), new List<SKPoint>());
        foreach (var (at, from, to) in heights)
        {
            if (Reach(alpha, (int)from, (int)MathF.Ceiling(to)) is not var (low, high)) continue;
            left.Add(new(low - Margin, at));
            right.Add(new(high + Margin, at));
        }

        right.Reverse();
        return left.Count < 2 ? null : [.. left.Concat(right).SelectMany(corner => new[]
        {
            MathF.Round((corner.X - pivot.X) / pixelsPerUnit, 3), MathF.Round((pivot.Y - corner.Y) / pixelsPerUnit, 3),
        })];
    }

    /// <returns>Where there is paint, for <see cref="PaintedSquares"/>.</returns>
    public static string SquaresOf(SKBitmap pixels)
    {
        var alpha = new Coverage(pixels);
        var isPainted = new bool[alpha.Width * alpha.Height];
        for (var i = 0; i < isPainted.Length; i++) isPainted[i] = alpha[i % alpha.Width, i / alpha.Width] >= Painted;
        return PaintedSquares.Write(alpha.Width, alpha.Height, isPainted);
    }

    private static (int Low, int High)? Reach(Coverage alpha, int from, int to)
    {
        var (low, high) = (alpha.Width, 0);
        for (var y = from; y < to; y++)
        {
            for (var x = 0; x < alpha.Width; x++)
            {
                if (alpha[x, y] < Painted) continue;
                (low, high) = (Math.Min(low, x), Math.Max(high, x + 1));
            }
        }

        return low < high ? (low, high) : null;
    }
}
