/*
 * Gives the pair of type and subtype under which templates are cached, and orders definitions by
 * their distance from a point.
 */
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items;

public static class MapItemExtensions
{
    public static MapItemTypeTuple GetTypeTuple(this MapItem item) => item.Definition.GetTypeTuple();
    public static MapItemTypeTuple GetTypeTuple(this MapItemDefinition definition) => new(definition.ItemType, definition.ItemSubType);

    /// <summary>Sorts the list itself: the nearest comes first.</summary>
    public static List<MapItemDefinition> SortByDistance(this List<MapItemDefinition> definitions, Vector3 position)
    {
        // The sort isn't stable: definitions equally far away may change places.
        definitions.Sort((a, b) => Distance(a).CompareTo(Distance(b)));
        return definitions;

        // Squares keep the order and spare the root: 3 and 4 compare as 9 and 16.
        float Distance(MapItemDefinition definition) => Vector3.DistanceSquared(definition.GetRectCenterWorldPosition(), position);
    }
}
