/*
 * Works out the cells one by one from the bounds, side after side, without asking whether they lie
 * on a map; Init sets another rectangle for later walks.
 */
using System.Collections;

namespace BrindleCove.Game.Map.Cells;

/// <summary>The cells that touch a rectangle from outside: left, right, top, bottom, then the corners.</summary>
public sealed class RectIntNeighbourIterator(RectI mapItemRect, bool includeDiagonal) : IEnumerable<Vector2I>
{
    private RectI _mapItemRect = mapItemRect;
    private bool _includeDiagonal = includeDiagonal;

    public void Init(RectI mapItemRect, bool includeDiagonal) => (_mapItemRect, _includeDiagonal) = (mapItemRect, includeDiagonal);

    public IEnumerator<Vector2I> GetEnumerator()
    {
        // Copied at the first step, so Init during a walk doesn't move the sides.
        var rect = _mapItemRect;
        // A rectangle at (2, 3), 2 wide and 1 high, gives (1, 3), (4, 3), (2, 4), (3, 4), (2, 2)
        // and (3, 2).
        for (var i = 0; i < rect.Height; i++) yield return new(rect.X - 1, rect.Y + i);
        for (var i = 0; i < rect.Height; i++) yield return new(rect.XMax, rect.Y + i);
        for (var i = 0; i < rect.Width; i++) yield return new(rect.X + i, rect.YMax);
        for (var i = 0; i < rect.Width; i++) yield return new(rect.X + i, rect.Y - 1);
        if (!_includeDiagonal) yield break;

        yield return new(rect.X - 1, rect.Y - 1);
        yield return new(rect.XMax, rect.Y - 1);
        yield return new(rect.X - 1, rect.YMax);
        yield return new(rect.XMax, rect.YMax);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
