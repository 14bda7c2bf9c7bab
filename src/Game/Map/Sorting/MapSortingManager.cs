using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Sorting;

/// <summary>
/// Where in the order of drawing each cell of the active map stands. Designers' items have their values from the map; what
/// the player places is sorted here.
/// </summary>
public sealed class MapSortingManager : Component
{
    /// <summary>A roof hides whoever stands so many cells behind a wall.</summary>
    private const int CellsBehindHouse = 5;

    /// <summary>So many cells behind them somebody covers.</summary>
    private const int CellsBehindPerson = 3;

    private static readonly Vector2I[] BeforeStand = [new(1, 0), new(0, 1), new(1, 1)];

    [Inject] private readonly MapInPlay _inPlay = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly IsometricSorter _isometricSorter = new();
    private Dictionary<Vector2I, int> _sortingCache = [];

    /// <summary>What was outlined last. By now it may be gone.</summary>
    public MapItem? LastMarked { get; set; }

    /// <summary>
    /// Beds and their walls have the values of their main cells, too, so that they lie behind and before the same things as those. The map
    /// knows nothing of them, so each is lifted over those near it that lie behind. Tree beds need no lift: the map has counted on a tree
    /// there. Begins with the values of the map, for a bed may have been moved.
    /// </summary>
    public void CacheFarmSortings()
    {
        CacheSortings();
        var items = _inPlay.Active.MapItemsController.GetAllMapItems();
        foreach (var bed in items.Where(item => item.Definition.ItemType.IsTreeFarmBed()))
        {
            if (_sortingCache.TryGetValue(bed.Definition.Rect.Position, out var value)) bed.Definition.BaseSortingValue = value;
        }

        var farms = items.FindAll(IsFarmItem);
        var order = new Dictionary<Vector2I, int>();
        _isometricSorter.CalculateSorting(farms, null, order, null, 0);
        var behind = new List<MapItemDefinition>();
        foreach (var bed in farms.Select(item => item.Definition).OrderBy(bed => order[bed.Rect.Position]))
        {
            bed.BaseSortingValue = behind.Where(other => IsNear(other, bed)).Select(other => other.BaseSortingValue + 1)
                .Append(_sortingCache.GetValueOrDefault(bed.Rect.Position)).Max();
            foreach (var cell in bed.Rect) _sortingCache[cell] = bed.BaseSortingValue;
            behind.Add(bed);
        }

        foreach (var stand in items.Where(IsStand)) LiftOverCrops(stand.Definition);
    }

    /// <summary>Puts all renderers of the map in their order.</summary>
    public void RefreshSortings()
    {
        foreach (var item in _inPlay.Active.MapItemsController.GetAllMapItems()) item.RefreshSortings();
        _signalBus.Fire(new MapItemSortingsRefreshedSignal());
    }

    /// <summary>
    /// For a character on that cell. The map knows nothing of the beds that the player lays, nor of what they lift, and would draw their
    /// wheat over the head of somebody before them.
    /// </summary>
    public bool TryGetValueOfPerson(Vector2I cell, out int value)
    {
        if (!_sortingCache.TryGetValue(cell, out value)) return false;
        if (_inPlay.Map is not { } map) return true;
        for (var x = 0; x <= CellsBehindPerson; x++)
        {
            for (var y = Math.Max(0, x - FarmPlacement.BedSize); y <= Math.Min(CellsBehindPerson, x + FarmPlacement.BedSize); y++)
            {
                if (map.MapItemsController.GetMapItemAtCell(cell + new Vector2I(x, y)) is { } thing && MayBeLifted(thing))
                    value = Math.Max(value, thing.Definition.BaseSortingValue + 1);
            }
        }

        return true;
    }

    /// <summary>For whatever stands on a cell.</summary>
    public bool TryGetSortingValue(Vector2I cell, out int value) => _sortingCache.TryGetValue(cell, out value);

    /// <summary>A house stands before that cell, and hides whoever is there.</summary>
    public bool IsBehindHouse(Vector2I cell)
    {
        var items = _inPlay.Active.MapItemsController;
        for (var step = 1; step <= CellsBehindHouse; step++)
        {
            if (items.GetMapItemAtCell(cell - new Vector2I(step, step)) is { Renderers.Count: > 0 } item
                && item.Definition.IsHouse()) return true;
        }

        return false;
    }

    /// <summary>A stand for decorations is so flat that whatever grows just before it would hide all of it.</summary>
    private void LiftOverCrops(MapItemDefinition stand)
    {
        if (!_sortingCache.TryGetValue(stand.Rect.Position, out var value)) return;
        foreach (var step in BeforeStand)
        {
            if (_inPlay.Active.MapItemsController.GetMapItemAtCell(stand.Rect.Position - step) is { } bed && IsFarmItem(bed))
                value = Math.Max(value, bed.Definition.BaseSortingValue + 1);
        }

        stand.BaseSortingValue = value;
    }

    private void CacheSortings() => _sortingCache = new(_inPlay.Active.MapDefinitions.MapCellSortDataMap);

    /// <summary>The crops of one may cover the other.</summary>
    private static bool IsNear(MapItemDefinition bed, MapItemDefinition other) =>
        (bed.Rect.Position - other.Rect.Position) is var way && Math.Max(Math.Abs(way.X), Math.Abs(way.Y)) <= 2 * FarmPlacement.BedSize;

    private static bool MayBeLifted(MapItem item) => IsFarmItem(item) || IsStand(item);

    private static bool IsStand(MapItem item) => item.Definition.ItemType.IsDecorationSlot();

    private static bool IsFarmItem(MapItem item) =>
        item.Definition.ItemType.IsFarmBuilding()
        || (item.Definition.ItemType == MapItemType.Other && item.Definition.ItemSubType.Contains("FarmWall", StringComparison.Ordinal));
}
