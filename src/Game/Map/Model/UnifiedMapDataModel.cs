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
    public UnifiedMapDataModel(MapDefinitions definitions)
    {
        MapDefinitionsRawData = definitions;
        ItemGrid = new(definitions.MapRect);
        MapItemDefinitionsByDefinitionId.EnsureCapacity(definitions.MapItemDefinitions.Count);
        MapItemDefinitionsByMainPosition.EnsureCapacity(definitions.MapItemDefinitions.Count);
        MapItemDefinitionsByRectPositions.EnsureCapacity(definitions.MapItemDefinitions.Sum(item => item.Rect.Width * item.Rect.Height));
        foreach (var item in definitions.MapItemDefinitions) AddItem(item);
    }

    public MapDefinitions MapDefinitionsRawData { get; }
    public Dictionary<Vector2I, MapItemDefinition> MapItemDefinitionsByMainPosition { get; } = [];
    public Dictionary<Vector2I, MapItemDefinition> MultipleStateMapItemDefinitionsByMainPosition { get; } = [];
    public Dictionary<string, MapItemDefinition> MapItemDefinitionsByDefinitionId { get; } = new(StringComparer.Ordinal);
    public Dictionary<string, MapItemDefinition> MultipleStateMapItemDefinitionsByDefinitionId { get; } = new(StringComparer.Ordinal);
    public Dictionary<Vector2I, MapItemDefinition> MapItemDefinitionsByRectPositions { get; } = [];
    public Dictionary<Vector2I, MapItemDefinition> MultipleStateMapItemDefinitionsByRectPositions { get; } = [];
    public Dictionary<Vector2I, MetaDefinitionItem> MetaDefinitionItemsByPosition => MapDefinitionsRawData.Remarks.ByCell;

    /// <summary>What <see cref="MapItemDefinitionsByRectPositions"/> holds, for those who look at every cell.</summary>
    public ItemGrid ItemGrid { get; }

    /// <summary>Made when it is first calculated where one can walk, or how far the fog reaches.</summary>
    public CloudsModel? CloudsModel { get; set; }

    /// <inheritdoc cref="MapRemarks.CellsWith"/>
    public CellSet CellsWith(MetaType type) => MapDefinitionsRawData.Remarks.CellsWith(type);

    /// <inheritdoc cref="MapRemarks.QuestCells"/>
    public CellSet QuestCells => MapDefinitionsRawData.Remarks.QuestCells;

    /// <summary>Else the item was cleared, or content has it no more.</summary>
    public bool Has(string definitionId) => MapItemDefinitionsByDefinitionId.ContainsKey(definitionId)
        || MultipleStateMapItemDefinitionsByDefinitionId.ContainsKey(definitionId);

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
