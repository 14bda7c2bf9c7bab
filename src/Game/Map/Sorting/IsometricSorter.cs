using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Sorting;

/// <summary>
/// Finds an order of drawing in which nothing covers what stands before it. Only things that meet on the screen are
/// compared. Where three or more cover each other in a circle, their pictures are narrowed to the cells they stand on.
/// </summary>
public sealed class IsometricSorter
{
    private const int INCREMENT = 1;
    private const int MaxSupportedSortingOrder = short.MaxValue;

    private readonly List<SortItem> _sortItemList = [];

    /// <param name="mapItems">What is to be sorted. No two of them share a cell.</param>
    /// <param name="fillPositions">Empty cells that get a place in the order, too: characters walk there.</param>
    /// <param name="sortingMap">Receives a value for each cell. What it holds already stays.</param>
    /// <param name="knownCyclicPositions">Main cells of items that are known to cover each other in a circle.</param>
    /// <param name="minSortIndex">The lowest value, for the thing farthest behind.</param>
    /// <exception cref="IsometricSorterException">An item has no shape.</exception>
    public void CalculateSorting(
        IEnumerable<MapItem> mapItems, IEnumerable<Vector2I>? fillPositions, IDictionary<Vector2I, int> sortingMap,
        IReadOnlySet<Vector2I>? knownCyclicPositions, int minSortIndex) =>
        CalculateSorting(mapItems.Select(SortingShapes.Of).ToList(), fillPositions, sortingMap, knownCyclicPositions, minSortIndex);

    /// <inheritdoc cref="CalculateSorting(IEnumerable{MapItem}, IEnumerable{Vector2I}?, IDictionary{Vector2I, int},
    /// IReadOnlySet{Vector2I}?, int)"/>
    public void CalculateSorting(
        IReadOnlyCollection<SortingShape> items, IEnumerable<Vector2I>? fillPositions, IDictionary<Vector2I, int> sortingMap,
        IReadOnlySet<Vector2I>? knownCyclicPositions, int minSortIndex)
    {
        var cyclicPositions = new HashSet<Vector2I>(knownCyclicPositions ?? new HashSet<Vector2I>());
        var value = minSortIndex;
        var cells = (fillPositions ?? []).ToList();
        while (true)
        {
            Prepare(items, cells, cyclicPositions);
            SortWhatIsFree(sortingMap, ref value);
            var left = _sortItemList.FindAll(item => !item.IsSorted);
            if (!left.Exists(item => item.Shape != null)) break;

            var known = cyclicPositions.Count;
            cyclicPositions.UnionWith(new CycleSearch().FindCyclicPositions(left));
            if (cyclicPositions.Count == known && left.Count == _sortItemList.Count)
            {
                SortByDistance(left, sortingMap, ref value);
                break;
            }

            items = [.. left.Where(item => item.Shape != null).Select(item => item.Shape!.Value)];
            cells = [.. left.Where(item => item.Shape == null).Select(item => item.TileRectInt.Position)];
        }

        _sortItemList.Clear();
        if (value <= MaxSupportedSortingOrder) return;
        App.Log(
            LogKind.Error,
            "sorting index is exceeded maximum supported order layer! "
            + $"sortingIndex:{value} - maxSupportedSortingOrder:{MaxSupportedSortingOrder}");
    }

    private void Prepare(IEnumerable<SortingShape> items, IEnumerable<Vector2I> cells, HashSet<Vector2I> cyclicPositions)
    {
        _sortItemList.Clear();
        foreach (var shape in items)
            _sortItemList.Add(new(shape.Cells, shape.GetSortingRect(clampX: cyclicPositions.Contains(shape.Cells.Position)), shape));
        foreach (var cell in cells) _sortItemList.Add(new(new(cell.X, cell.Y, 1, 1), SortingShape.GetEmptySortingRect(cell), null));

        for (var i = 0; i < _sortItemList.Count; i++)
        {
            for (var j = i + 1; j < _sortItemList.Count; j++) Relate(_sortItemList[i], _sortItemList[j]);
        }
    }

    private static void Relate(SortItem a, SortItem b)
    {
        if (SortItem.GetFront(a, b) is not { } front) return;
        var behind = front == a ? b : a;
        behind.FrontRectInts.Add(front);
        front.UnsortedBehind++;
    }

    private void SortWhatIsFree(IDictionary<Vector2I, int> sortingMap, ref int value)
    {
        var ready = new Queue<SortItem>(_sortItemList.Where(item => item.UnsortedBehind == 0));
        while (ready.TryDequeue(out var item))
        {
            Give(item, sortingMap, ref value);
            foreach (var front in item.FrontRectInts)
            {
                if (--front.UnsortedBehind == 0) ready.Enqueue(front);
            }
        }
    }

    /// <summary>The last resort for circles that stay circles: far things first, whatever they cover.</summary>
    private static void SortByDistance(List<SortItem> items, IDictionary<Vector2I, int> sortingMap, ref int value)
    {
        foreach (var item in items.OrderByDescending(item => item.TileRectInt.X + item.TileRectInt.Y)) Give(item, sortingMap, ref value);
    }

    private static void Give(SortItem item, IDictionary<Vector2I, int> sortingMap, ref int value)
    {
        item.IsSorted = true;
        foreach (var cell in item.TileRectInt) sortingMap.TryAdd(cell, value);
        value += INCREMENT;
    }
}
