using System.Collections;

namespace BrindleCove.Game.Map.Cells;

/// <summary>The main cells of the tiles of the same size that lie next to a tile: left, right, above, below, then the corners.</summary>
public sealed class SnappedNeighbourIterator(RectI tileRect, bool includeDiagonal) : IEnumerable<Vector2I>
{
    public IEnumerator<Vector2I> GetEnumerator()
    {
        var (x, y, width, height) = (tileRect.X, tileRect.Y, tileRect.Width, tileRect.Height);
        yield return new(x - width, y);
        yield return new(x + width, y);
        yield return new(x, y + height);
        yield return new(x, y - height);
        if (!includeDiagonal) yield break;

        yield return new(x - width, y - height);
        yield return new(x + width, y - height);
        yield return new(x - width, y + height);
        yield return new(x + width, y + height);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
