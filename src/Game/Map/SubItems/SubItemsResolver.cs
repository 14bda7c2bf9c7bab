/*
 * Walks the ordered kinds of a multiple item and sorts each into cleared, uncleared or active by
 * the root's clear data. Subclasses choose among these with PickMode, then accept or reject a kind
 * with the two applicability tests. The result keeps the order of the kinds.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.SubItems;

/// <inheritdoc cref="ISubItemsResolver"/>
public abstract class SubItemsResolver(IMapPlacementDataManager mapPlacementDataManager, MapClearDataManager mapClearDataManager)
    : ISubItemsResolver
{
    protected abstract SubItemPickMode PickMode { get; }

    public List<MapItemTypeTuple> Resolve(MapItemDefinition rootItem)
    {
        if (mapPlacementDataManager.GetMapDataModel(rootItem.MapIndex) is not { } map) return [];
        var kinds = map.MapDefinitionsRawData.MultipleItemDefinitionById[rootItem.Id!].SubItemTypeTuples;
        var isRootCleared = mapClearDataManager.IsPositionCleared(rootItem.MapIndex, rootItem.Rect.Position);
        // Null without partial data. Comparisons with null are false, so nothing is active then,
        // and clearance depends on the root alone.
        var clearCount = mapClearDataManager.GetPartiallyClearedData(rootItem)?.ClearCount;

        var found = new List<MapItemTypeTuple>();
        for (var i = 0; i < kinds.Count; i++)
        {
            // With three kinds and a ClearCount of 1, index 0 is cleared, 1 is uncleared and
            // active, 2 is uncleared. A cleared root makes all three cleared.
            var isActive = !isRootCleared && i == clearCount;
            var isCleared = isRootCleared || i < clearCount;
            var condition =
                (isCleared ? SubItemPickMode.ClearedItems : SubItemPickMode.UnclearedItems) | (isActive ? SubItemPickMode.ActiveItem : 0);
            // One shared flag is enough.
            if ((PickMode & condition) == 0) continue;
            if (isActive ? IsApplicableActiveItem(rootItem, kinds[i]) : IsApplicableInactiveItem(kinds[i])) found.Add(kinds[i]);
        }

        return found;
    }

    protected abstract bool IsApplicableInactiveItem(MapItemTypeTuple kind);
    protected abstract bool IsApplicableActiveItem(MapItemDefinition rootItem, MapItemTypeTuple kind);

    /// <summary>What stands there now: the whole bears its id, so that is where its progress is kept.</summary>
    protected static MapItemDefinition StandingThere(MapItemDefinition rootItem, MapItemTypeTuple kind)
    {
        var item = rootItem.Clone();
        (item.ItemType, item.ItemSubType) = (kind.Type, kind.Subtype);
        return item;
    }
}
