using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>
/// Finds the way that the player has to clear: from where people can stand already to a cell in the fog. What the story holds back
/// lies in the way; heirs see that less strictly.
/// </summary>
public class RevealPathSearcher : IRevealPathSearcher
{
    /// <summary>The way goes round an ornament if that makes it longer by no more than so many cells.</summary>
    private const int LongestDetour = 6;

    private static readonly PathSearchResult None = new([]);

    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;

    public PathSearchResult FindPath(Vector2I targetPos)
    {
        if (_mapLoadManager.GetActiveMap()?.MapDefinitions is not { } map) return None;
        var reachable = _navigationManager.GetNavigationPositions(map.Index, NavigationGroupType.Reachable, allowDirtiedMap: false);
        return FindPath(map.Index, reachable, map.MapRect, targetPos);
    }

    public PathSearchResult FindPath(string mapIndex, IReadOnlySet<Vector2I> reachable, RectI mapRect, Vector2I targetPos)
    {
        if (_mapPlacementDataManager.GetMapDataModel(mapIndex)?.MapItemDefinitionsByRectPositions is not { } items) return None;
        if (FindStart() is not { } start) return None;
        var target = items.GetValueOrDefault(targetPos);
        var open = new HashSet<Vector2I>();
        foreach (var cell in mapRect)
            if (IsOpen(cell)) open.Add(cell);
        var path = Find();
        if (path.Any(IsOrnament) && open.RemoveWhere(IsOrnament) > 0 && Find() is { Count: > 0 } round
            && round.Count <= path.Count + LongestDetour) path = round;
        return path.Count <= 2 ? None : new([.. path.Skip(1).SkipLast(1)]);

        IReadOnlyList<Vector2I> Find() => new Pathfinder(open, allowDiagonalMove: false).Find(start, targetPos).Cells;

        bool IsOrnament(Vector2I cell) => items.GetValueOrDefault(cell) is { } item && item != target && _ornaments.MayBeOne(item);

        // The nearest place to begin; of equal ones the first.
        Vector2I? FindStart() => reachable
            .Where(cell => !_metaManager.HasMetaType(mapIndex, cell, MetaType.RevealPathBlock)
                && items.GetValueOrDefault(cell) is not { IsNavigatable: false })
            .Select(cell => (Vector2I?)cell).MinBy(cell => Vector2.DistanceSquared(cell!.Value.ToVector2(), targetPos.ToVector2()));

        bool IsOpen(Vector2I cell)
        {
            var item = items.GetValueOrDefault(cell);
            if (item is { IsNavigatable: false } && item != target) return false;
            if (IsQuestRestrictionsEnabled() && item != null && !IsQuestRestrictionsPassed(item, target)) return false;
            if (_metaManager.HasMetaType(mapIndex, cell, MetaType.NavigationBlock)) return false;
            return cell == targetPos || (target != null && item == target)
                || !_metaManager.HasMetaType(mapIndex, cell, MetaType.RevealPathBlock);
        }
    }

    /// <summary>The story lets the way lead over this item.</summary>
    public bool IsQuestRestrictionsPassed(MapItemDefinition item, MapItemDefinition? target) =>
        (!IsQuestRestrictionsEnabledForTarget() && item == target) || !_metaManager.IsMapItemInteractionLockedByQuests(item);

    protected virtual bool IsQuestRestrictionsEnabled() => true;
    protected virtual bool IsQuestRestrictionsEnabledForTarget() => true;
}

/// <summary>Finds the way also through what the story holds back.</summary>
public sealed class QuestRestrictionsDisabledPathSearcher : RevealPathSearcher
{
    protected override bool IsQuestRestrictionsEnabled() => false;
}

/// <summary>The goal itself may be held back by the story.</summary>
public sealed class QuestRestrictionsDisabledForTargetPathSearcher : RevealPathSearcher
{
    protected override bool IsQuestRestrictionsEnabledForTarget() => false;
}
