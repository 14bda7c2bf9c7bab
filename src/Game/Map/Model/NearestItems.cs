/*
 * Collects items round a cell that pass a filter, until count of them are found or the cells run
 * out. Around yields its cells lazily and Find looks each one up in the model, so no further cells
 * are produced once the list is full.
 */
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Model;

/// <summary>Looks for items round a cell, as <see cref="IMapPlacementDataManager"/> promises.</summary>
internal static class NearestItems
{
    public static List<MapItemDefinition> Find(
        UnifiedMapDataModel model, Vector2I center, int radius, int count, Func<MapItemDefinition, bool> filter)
    {
        var found = new List<MapItemDefinition>();
        foreach (var cell in Around(center, radius))
        {
            if (!model.MapItemDefinitionsByRectPositions.TryGetValue(cell, out var item) || !filter(item)) continue;
            found.Add(item);
            // Compared only after an item was added, so a count of 0 or less sets no limit.
            if (found.Count == count) break;
        }

        return found;
    }

    private static IEnumerable<Vector2I> Around(Vector2I center, int radius)
    {
        // With a radius of 0 or less this is the only cell.
        yield return center;
        for (var distance = 1; distance <= radius; distance++)
        {
            for (var side = -3; side <= 3; side++)
            {
                yield return center + new Vector2I(side, distance);
                yield return center + new Vector2I(side, -distance);
            }

            for (var side = -2; side <= 2; side++)
            {
                yield return center + new Vector2I(distance, side);
                yield return center + new Vector2I(-distance, side);
            }
        }
    }
}
