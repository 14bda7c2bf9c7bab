using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Spreads from the pivot of a map over side neighbours. It can stop after any cell and go on later.</summary>
internal sealed class FloodFill
{
    private readonly CellSet _visited = new(default);
    private Vector2I[] _stack = [];
    private int _count;

    /// <summary>Every cell in the stack was found to belong to the group.</summary>
    public bool IsDone => _count == 0;

    /// <summary>The pivot belongs to the group, whatever stands there.</summary>
    public void Begin(UnifiedMapDataModel map)
    {
        var definitions = map.MapDefinitionsRawData;
        _visited.Clear(definitions.MapRect);
        _visited.AddInside(map.CellsWith(MetaType.NavigationBlock));
        if (map.CloudsModel != null) _visited.AddInside(map.CloudsModel.ForceHidePositions);
        _visited.AddInside(definitions.GridPivot);
        var cells = (definitions.MapRect.Width * definitions.MapRect.Height) + 1;
        if (_stack.Length < cells) _stack = new Vector2I[cells];
        _stack[0] = definitions.GridPivot;
        _count = 1;
    }

    /// <param name="group">Receives the cells.</param>
    /// <param name="items">What stands on the map.</param>
    /// <param name="rule">Says which items can be crossed.</param>
    /// <param name="steps">At most so many cells.</param>
    public void Spread(CellSet group, ItemGrid items, CrossingRule rule, int steps)
    {
        while (_count > 0 && steps-- > 0)
        {
            var cell = _stack[--_count];
            group.Add(cell);
            Enter(new(cell.X, cell.Y - 1), items, rule);
            Enter(new(cell.X - 1, cell.Y), items, rule);
            Enter(new(cell.X + 1, cell.Y), items, rule);
            Enter(new(cell.X, cell.Y + 1), items, rule);
        }
    }

    private void Enter(Vector2I cell, ItemGrid items, CrossingRule rule)
    {
        if (!_visited.AddInside(cell)) return;
        var item = items.NumberAt(cell);
        if (item == 0 || rule.MayCross(item)) _stack[_count++] = cell;
    }
}
