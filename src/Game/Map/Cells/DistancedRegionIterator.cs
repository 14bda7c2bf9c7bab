using System.Collections;

namespace BrindleCove.Game.Map.Cells;

/// <summary>The cells of the map whose distance from a cell lies between two limits, both included; row by row from the lowest.</summary>
public sealed class DistancedRegionIterator(Vector2I mainPosition, int minDistance, int maxDistance, RectI mapRect) : IEnumerable<Vector2I>
{
    public IEnumerator<Vector2I> GetEnumerator()
    {
        for (var y = mainPosition.Y - maxDistance; y <= mainPosition.Y + maxDistance; y++)
        {
            for (var x = mainPosition.X - maxDistance; x <= mainPosition.X + maxDistance; x++)
            {
                var cell = new Vector2I(x, y);
                if (!mapRect.Contains(cell)) continue;
                var distance = Vector2.Distance(mainPosition.ToVector2(), cell.ToVector2());
                if (distance >= minDistance && distance <= maxDistance) yield return cell;
            }
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
