namespace BrindleCove.Game.Map.Sorting;

/// <summary>Finds things that are each in front of the next one, round in a circle.</summary>
internal sealed class CycleSearch
{
    private readonly Dictionary<SortItem, SortItem?> _reachedFrom = [];
    private readonly HashSet<SortItem> onPath = [];
    private readonly Stack<(SortItem Item, int Next)> _path = new();

    /// <summary>The main cells of everything on a circle, one circle for each start at most.</summary>
    public IEnumerable<Vector2I> FindCyclicPositions(IEnumerable<SortItem> unsorted)
    {
        foreach (var start in unsorted)
        {
            if (!_reachedFrom.TryAdd(start, null)) continue;
            foreach (var item in CycleDfs(start)) yield return item.TileRectInt.Position;
        }
    }

    // By hand instead of by recursion: on a large map the way through all things is long.
    private List<SortItem> CycleDfs(SortItem start)
    {
        Enter(start);
        while (_path.TryPop(out var step))
        {
            var (current, next) = step;
            if (next == current.FrontRectInts.Count)
            {
                onPath.Remove(current);
                continue;
            }

            _path.Push((current, next + 1));
            var front = current.FrontRectInts[next];
            if (front.IsSorted) continue;
            if (_reachedFrom.TryAdd(front, current)) Enter(front);
            else if (onPath.Contains(front))
            {
                _path.Clear();
                onPath.Clear();
                return CircleFrom(current, front);
            }
        }

        return [];
    }

    private void Enter(SortItem item)
    {
        onPath.Add(item);
        _path.Push((item, 0));
    }

    private List<SortItem> CircleFrom(SortItem last, SortItem first)
    {
        var circle = new List<SortItem>();
        for (var item = last; item != null && item != first; item = _reachedFrom[item]) circle.Add(item);
        circle.Add(first);
        return circle;
    }
}
