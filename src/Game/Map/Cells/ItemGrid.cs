using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Cells;

/// <summary>
/// Which item covers each cell of a map, for those who ask for all of them again and again. Every item has a small number, from
/// 1 on, under which they can keep notes of it.
/// </summary>
public sealed class ItemGrid(RectI area)
{
    private readonly CellLayout _layout = new(area);
    private readonly int[] _numbers = new int[new CellLayout(area).Length];
    private readonly List<MapItemDefinition?> _items = [null];
    private readonly Stack<int> _freeNumbers = [];

    /// <summary>All numbers are below it.</summary>
    public int NumberLimit => _items.Count;

    /// <summary>Of every cell, in the layout of the area.</summary>
    internal int[] Numbers => _numbers;

    /// <summary>Takes the cells that are still free.</summary>
    public void Add(MapItemDefinition item)
    {
        var number = 0;
        foreach (var cell in item.Rect)
        {
            if (!area.Contains(cell) || NumberAt(cell) != 0) continue;
            if (number == 0) number = NewNumber(item);
            _numbers[_layout.IndexOf(cell)] = number;
        }
    }

    /// <summary>Frees the cells, whoever covers them.</summary>
    public void Clear(RectI rect)
    {
        foreach (var cell in rect)
        {
            var number = NumberAt(cell);
            if (number == 0) continue;
            _numbers[_layout.IndexOf(cell)] = 0;
            if (_items[number] is { } item && !Covers(item, number)) Free(number);
        }
    }

    /// <summary>0 where no item stands, and beyond the map.</summary>
    public int NumberAt(Vector2I cell) => area.Contains(cell) ? _numbers[_layout.IndexOf(cell)] : 0;

    /// <summary>None for a number that is free.</summary>
    public MapItemDefinition? ItemOf(int number) => _items[number];

    private int NewNumber(MapItemDefinition item)
    {
        if (_freeNumbers.TryPop(out var number))
        {
            _items[number] = item;
            return number;
        }

        _items.Add(item);
        return _items.Count - 1;
    }

    private bool Covers(MapItemDefinition item, int number)
    {
        foreach (var cell in item.Rect)
        {
            if (NumberAt(cell) == number) return true;
        }

        return false;
    }

    private void Free(int number)
    {
        _items[number] = null;
        _freeNumbers.Push(number);
    }
}
