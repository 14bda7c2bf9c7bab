using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>
/// One map as it is now: the designers' items and the player's, less what was cleared, found by id, by main cell and by
/// every cell they cover.
/// </summary>
public sealed class UnifiedMapDataModel
{
    private Dictionary<MetaType, CellSet>? _cellsByMeta;
    private CellSet? _questCells;

    public UnifiedMapDataModel(MapDefinitions definitions)
    {
        MapDefinitionsRawData = definitions;
        ItemGrid = new(definitions.MapRect);
        MapItemDefinitionsByDefinitionId.EnsureCapacity(definitions.MapItemDefinitions.Count);
        MapItemDefinitionsByMainPosition.EnsureCapacity(definitions.MapItemDefinitions.Count);
        MapItemDefinitionsByRectPositions.EnsureCapacity(definitions.MapItemDefinitions.Sum(item => item.Rect.Width * item.Rect.Height));
        foreach (var item in definitions.MapItemDefinitions) AddItem(item);
        MetaDefinitionItemsByPosition.EnsureCapacity(definitions.MetaDefinitionItems.Count);
        foreach (var meta in definitions.MetaDefinitionItems) MetaDefinitionItemsByPosition.Add(meta.CellPosition, meta);
    }

    public MapDefinitions MapDefinitionsRawData { get; }
    public Dictionary<Vector2I, MapItemDefinition> MapItemDefinitionsByMainPosition { get; } = [];
    public Dictionary<Vector2I, MapItemDefinition> MultipleStateMapItemDefinitionsByMainPosition { get; } = [];
    public Dictionary<string, MapItemDefinition> MapItemDefinitionsByDefinitionId { get; } = new(StringComparer.Ordinal);
    public Dictionary<string, MapItemDefinition> MultipleStateMapItemDefinitionsByDefinitionId { get; } = new(StringComparer.Ordinal);
    public Dictionary<Vector2I, MapItemDefinition> MapItemDefinitionsByRectPositions { get; } = [];
    public Dictionary<Vector2I, MapItemDefinition> MultipleStateMapItemDefinitionsByRectPositions { get; } = [];
    public Dictionary<Vector2I, MetaDefinitionItem> MetaDefinitionItemsByPosition { get; } = [];

    /// <summary>What <see cref="MapItemDefinitionsByRectPositions"/> holds, for those who look at every cell.</summary>
    public ItemGrid ItemGrid { get; }

    /// <summary>Made by the first build of the fog.</summary>
    public CloudsModel? CloudsModel { get; set; }

    /// <summary>All cells of the map that designers marked so. Remarks never change while the game runs.</summary>
    public CellSet CellsWith(MetaType type)
    {
        _cellsByMeta ??= SortRemarks();
        if (!_cellsByMeta.TryGetValue(type, out var cells)) _cellsByMeta.Add(type, cells = new(MapDefinitionsRawData.MapRect));
        return cells;
    }

    /// <summary>Only what stands here can be held back by a quest.</summary>
    public CellSet QuestCells => _questCells ??= CollectQuestCells();

    /// <summary>Where a place or an id is taken, the older item keeps it.</summary>
    public void AddItem(MapItemDefinition item)
    {
        AddUnder(MapItemDefinitionsByDefinitionId, item.Id!, item, nameof(MapItemDefinitionsByDefinitionId));
        AddUnder(MapItemDefinitionsByMainPosition, item.Rect.Position, item, nameof(MapItemDefinitionsByMainPosition));
        foreach (var cell in item.Rect) AddUnder(MapItemDefinitionsByRectPositions, cell, item, nameof(MapItemDefinitionsByRectPositions));
        ItemGrid.Add(item);
        if (!item.ItemType.IsMultiStateMapItem()) return;

        AddUnder(
            MultipleStateMapItemDefinitionsByDefinitionId, item.Id!, item, nameof(MultipleStateMapItemDefinitionsByDefinitionId));
        AddUnder(
            MultipleStateMapItemDefinitionsByMainPosition, item.Rect.Position, item, nameof(MultipleStateMapItemDefinitionsByMainPosition));
        foreach (var cell in item.Rect)
            AddUnder(MultipleStateMapItemDefinitionsByRectPositions, cell, item, nameof(MultipleStateMapItemDefinitionsByRectPositions));
    }

    /// <summary>Clears the item's id and places, whoever holds them.</summary>
    public void RemoveItem(MapItemDefinition item)
    {
        Remove(item, MapItemDefinitionsByRectPositions, MapItemDefinitionsByMainPosition, MapItemDefinitionsByDefinitionId);
        ItemGrid.Clear(item.Rect);
    }

    public void RemoveMultiStateMapItem(MapItemDefinition item) =>
        Remove(
            item, MultipleStateMapItemDefinitionsByRectPositions, MultipleStateMapItemDefinitionsByMainPosition,
            MultipleStateMapItemDefinitionsByDefinitionId);

    private CellSet CollectQuestCells()
    {
        var cells = new CellSet(MapDefinitionsRawData.MapRect);
        cells.AddInside(CellsWith(MetaType.QuestRequirement));
        cells.AddInside(CellsWith(MetaType.QuestVisibility));
        cells.AddInside(CellsWith(MetaType.QuestHide));
        return cells;
    }

    private Dictionary<MetaType, CellSet> SortRemarks()
    {
        var sorted = new Dictionary<MetaType, CellSet>();
        foreach (var (cell, remarks) in MetaDefinitionItemsByPosition)
        {
            foreach (var remark in remarks.MetaList)
            {
                if (!sorted.TryGetValue(remark.Type, out var cells)) sorted.Add(remark.Type, cells = new(MapDefinitionsRawData.MapRect));
                cells.AddInside(cell);
            }
        }

        return sorted;
    }

    private static void Remove(
        MapItemDefinition item, Dictionary<Vector2I, MapItemDefinition> byCell, Dictionary<Vector2I, MapItemDefinition> byMainCell,
        Dictionary<string, MapItemDefinition> byId)
    {
        foreach (var cell in item.Rect) byCell.Remove(cell);
        byMainCell.Remove(item.Rect.Position);
        byId.Remove(item.Id!);
    }

    private static void AddUnder<TKey>(
        Dictionary<TKey, MapItemDefinition> items, TKey key, MapItemDefinition item, string dictionary) where TKey : notnull
    {
        if (items.TryAdd(key, item)) return;
        LogManager.sendLogEvent(
            "Try add with same key to unified map data model!", LogPriority.LOW, nameof(UnifiedMapDataModel), nameof(AddItem),
            new Dictionary<string, object?> { ["Dictionary"] = dictionary, ["Item"] = item.Id });
    }
}
