using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// Places that stay under fog until all of their trigger cells are cleared, however near one can walk. "cave_trigger" marks the
/// triggers of the cells marked "cave_clear".
/// </summary>
internal sealed class RevealAreas
{
    internal const string TriggerEnding = "_trigger";
    internal const string AreaEnding = "_clear";
    private const string Trigger = "trigger";

    private readonly List<(List<Vector2I> Triggers, List<Vector2I> Cells)> _areas = [];

    public RevealAreas(UnifiedMapDataModel map)
    {
        var cellsByKey = new Dictionary<string, List<Vector2I>>(StringComparer.Ordinal);
        foreach (var cell in map.CellsWith(MetaType.MapRevealArea))
        {
            if (map.MetaDefinitionItemsByPosition[cell].GetMetaDataByType(MetaType.MapRevealArea)!.Data is not [var key, ..]) continue;
            if (cellsByKey.TryGetValue(key, out var cells)) cells.Add(cell);
            else cellsByKey.Add(key, [cell]);
        }

        foreach (var (key, triggers) in cellsByKey)
        {
            if (!key.Contains(Trigger, StringComparison.Ordinal)) continue;
            var area = key.Replace(TriggerEnding, AreaEnding, StringComparison.Ordinal);
            if (cellsByKey.TryGetValue(area, out var cells)) _areas.Add((triggers, cells));
        }
    }

    /// <summary>Opens the areas whose triggers are cleared and hides all others.</summary>
    public void Apply(CloudsModel clouds, Func<Vector2I, bool> isCleared)
    {
        clouds.forceHidePositions.Clear();
        foreach (var (triggers, cells) in _areas)
        {
            var isOpen = triggers.TrueForAll(cell => isCleared(cell));
            foreach (var cell in cells)
            {
                if (isOpen) clouds.clearPositions.Add(cell);
                else clouds.forceHidePositions.Add(cell);
            }
        }

        foreach (var cell in clouds.forceHidePositions) clouds.clearPositions.Remove(cell);
    }
}
