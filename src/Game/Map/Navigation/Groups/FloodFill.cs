using System.Runtime.CompilerServices;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Spreads from the pivot of a map over side neighbours. It can stop after any cell and go on later.</summary>
internal sealed class FloodFill
{
    private readonly CellSet _visited = new(default);
    private int[] _stack = []; // places in the layout of the map; every cell there was found to belong to the group
    private int _count;
    private Vector2I _pivot;

    public bool IsDone => _count == 0;

    /// <summary>The pivot belongs to the group, whatever stands there.</summary>
    /// <param name="group">Becomes empty. The pivot, too, comes with <see cref="Spread"/>.</param>
    /// <param name="map">Where to begin, and where nobody may go.</param>
    /// <param name="rule">Says which items can be crossed.</param>
    public void Begin(CellSet group, UnifiedMapDataModel map, CrossingRule rule)
    {
        var (area, pivot) = (map.MapDefinitionsRawData.MapRect, map.MapDefinitionsRawData.GridPivot);
        group.Clear(area);
        _visited.Clear(area);
        _visited.AddInside(map.CellsWith(MetaType.NavigationBlock));
        if (map.CloudsModel != null) _visited.AddInside(map.CloudsModel.forceHidePositions);
        CloseBorder();
        if (_stack.Length < _visited.Layout.Length) _stack = new int[_visited.Layout.Length];
        _count = 0;
        if (area.Contains(pivot))
        {
            _visited.AddInside(pivot);
            _stack[_count++] = _visited.Layout.IndexOf(pivot);
        }
        else BeginOutside(map.ItemGrid, pivot, rule);
        _pivot = pivot;
    }

    /// <summary>Goes on for at most so many cells.</summary>
    public void Spread(CellSet group, ItemGrid items, CrossingRule rule, int steps)
    {
        var (visited, found, numbers, stride) = (_visited.Words, group.Words, items.Numbers, _visited.Layout.Stride);
        var (stack, count) = (_stack, _count); // all of this runs for every cell, so nothing is read from the object
        while (count > 0 && steps-- > 0)
        {
            var cell = stack[--count];
            found[cell >> 6] |= 1UL << cell;
            Enter(cell - stride);
            Enter(cell - 1);
            Enter(cell + 1);
            Enter(cell + stride);
        }

        _count = count;
        group.CountAnew();
        if (IsDone) group.Add(_pivot); // it may lie beside the map

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        void Enter(int next)
        {
            ref var word = ref visited[next >> 6];
            var bit = 1UL << next;
            if ((word & bit) != 0) return;
            word |= bit;
            if (numbers[next] == 0 || rule.MayCross(numbers[next])) stack[count++] = next;
        }
    }

    /// <summary>The places beside the map count as visited, so no step has to ask whether it leaves it.</summary>
    private void CloseBorder()
    {
        var (layout, words) = (_visited.Layout, _visited.Words);
        for (var i = 0; i < layout.Stride; i++) Close(i);
        for (var i = layout.Length - layout.Stride - 1; i < layout.Length; i++) Close(i);
        for (var i = layout.Stride - 1; i < layout.Length; i += layout.Stride) Close(i);

        void Close(int index) => words[index >> 6] |= 1UL << index;
    }

    private void BeginOutside(ItemGrid items, Vector2I pivot, CrossingRule rule)
    {
        foreach (var cell in MapConstants.NeighbourOffsetstFour.Select(offset => pivot + offset))
        {
            if (!_visited.AddInside(cell)) continue;
            var item = items.NumberAt(cell);
            if (item == 0 || rule.MayCross(item)) _stack[_count++] = _visited.Layout.IndexOf(cell);
        }
    }
}
