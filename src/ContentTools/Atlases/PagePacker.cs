using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>
/// Finds room for rectangles on one page: each lies as high as it can, below all that has been placed in its columns so far.
/// </summary>
public sealed class PagePacker(int width, int height)
{
    private readonly List<(int X, int Y, int Width)> _skyline = [(0, 0, width)];

    public int UsedWidth { get; private set; }
    public int UsedHeight { get; private set; }

    /// <returns>The upper left corner, or null when the page is full.</returns>
    public SKPointI? Place(int wide, int high)
    {
        var best = -1;
        var bestY = int.MaxValue;
        for (var i = 0; i < _skyline.Count; i++)
        {
            if (LevelFor(i, wide) is { } y && y + high <= height && y < bestY)
            {
                best = i;
                bestY = y;
            }
        }

        if (best < 0)
        {
            return null;
        }

        var x = _skyline[best].X;
        Cover(best, x, bestY + high, wide);
        UsedWidth = Math.Max(UsedWidth, x + wide);
        UsedHeight = Math.Max(UsedHeight, bestY + high);
        return new SKPointI(x, bestY);
    }

    /// <summary>How deep a rectangle must lie that begins at this step of the skyline.</summary>
    private int? LevelFor(int step, int wide)
    {
        if (_skyline[step].X + wide > width)
        {
            return null;
        }

        var y = 0;
        for (var left = wide; left > 0; step++)
        {
            y = Math.Max(y, _skyline[step].Y);
            left -= _skyline[step].Width;
        }

        return y;
    }

    private void Cover(int step, int x, int y, int wide)
    {
        _skyline.Insert(step, (x, y, wide));
        var end = x + wide;
        var next = step + 1;
        while (next < _skyline.Count && _skyline[next].X < end)
        {
            var (oldX, oldY, oldWidth) = _skyline[next];
            _skyline.RemoveAt(next);
            if (oldX + oldWidth > end)
            {
                _skyline.Insert(next, (end, oldY, oldX + oldWidth - end));
                break;
            }
        }
    }
}
