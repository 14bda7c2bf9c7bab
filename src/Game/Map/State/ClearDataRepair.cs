using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.State;

/// <summary>Brings together what the player cleared and what the map holds now: maps change with new versions.</summary>
internal static class ClearDataRepair
{
    /// <summary>
    /// What can't be destroyed or is still essential comes back, whatever was saved. Essential items that are gone for good
    /// count as cleared, wherever the designers have moved them.
    /// </summary>
    public static void FixCrucialItems(MapClearDataModel clears, UnifiedMapDataModel map, IReadOnlySet<string> noLongerEssential)
    {
        for (var i = 0; i < clears.ClearedChunks.Count;)
        {
            if (HoldsCrucialItem(clears.ClearedChunks[i])) clears.SplitAndRemoveChunk(clears.ClearedChunks[i]);
            else i++;
        }

        clears.ClearedPositions.RemoveAll(IsCrucial);
        var gone = map.MapItemDefinitionsByDefinitionId.Values.Where(item => noLongerEssential.Contains(item.Id!))
            .Select(item => item.Rect.Position);
        clears.ClearedPositions.AddRange(gone.Where(cell => !clears.IsCleared(cell)).ToList());

        bool IsCrucial(Vector2I cell) =>
            map.MapItemDefinitionsByMainPosition.TryGetValue(cell, out var item)
            && (!item.IsDestroyable || (item.IsEssential && !noLongerEssential.Contains(item.Id!)));

        bool HoldsCrucialItem(RectI chunk)
        {
            foreach (var cell in chunk)
            {
                if (IsCrucial(cell)) return true;
            }

            return false;
        }
    }

    /// <summary>Takes everything off the map that was cleared, and forgets payments for items that are no more.</summary>
    public static void RemoveClearedItems(MapClearDataModel clears, UnifiedMapDataModel map)
    {
        foreach (var chunk in clears.ClearedChunks)
            foreach (var cell in chunk) RemoveAt(cell);
        foreach (var cell in clears.ClearedPositions) RemoveAt(cell);
        clears.PartiallyClearedPositions.RemoveAll(item => !map.MapItemDefinitionsByDefinitionId.ContainsKey(item.MapItemDefinitionId));

        void RemoveAt(Vector2I cell)
        {
            if (map.MapItemDefinitionsByMainPosition.TryGetValue(cell, out var item)) map.RemoveItem(item);
        }
    }
}
