/*
 * Answers a touch on an unreachable item with the most useful hint it can find. Answer searches a
 * path to the item's cell and looks on it for something the player can clear now; PointAt then
 * shows that item's price bubble with a remark, or a signpost if the bubble can't be seen. Without
 * such an item it falls back on hints about crossings and quests.
 */
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Whoever taps something that nobody gets to yet, or the picture of it, is shown what to clear first, or hears which quest opens the way.
/// </summary>
public sealed class ThicketAnswers : Component
{
    /// <summary>The bubble with the price has found its place by then, and the remark hangs over it.</summary>
    private const float SecondsToOpen = 0.3f;
    private const string ClearFirst = "tooltip.thicket.first";

    [Inject] private readonly RevealPathSearcher _revealPathSearcher = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly GuidePath _guidePath = null!;
    [Inject] private readonly GuidePictures _pictures = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    protected override void OnEnable() => Listen<UnreachableItemTouchedSignal>(signal => Answer(signal.Item));

    private void Answer(MapItemDefinition item)
    {
        var cell = item.Rect.Position;
        var path = _revealPathSearcher.FindPath(cell).Path;
        // The order is the priority: each further hint is tried only if the one before returned
        // false, and SayNotYet is the last resort.
        if (FindFirstInTheWay(path) is { } first) PointAt(first);
        else if (!_guidePath.TryShowShutCrossing(path) && !_guidePath.TryShowQuestHintInPath(cell, item))
            _questRequirementSearcher.SayNotYet(item, IQuestRequirementSearcher.KeepExploring);
    }

    private void PointAt(MapItem first)
    {
        var price = _priceBubbles.ShowFocusedBasicMapItemUI(first);
        if (price != null && _goalView.IsInSight(first.GetRectCenterWorldPosition()))
        {
            Tween.Delay(SecondsToOpen, () =>
            {
                // The bubble may have gone during the delay, and then the remark is dropped.
                // ShowAt is given the translated text, AnimateShow below the key.
                if (price.IsAlive()) _tooltip.ShowAt(price.Face, _localizationManager.GetLocalizedString(ClearFirst));
            }).On(this);
            return;
        }

        _tooltip.AnimateShow(ClearFirst);
        _pictures.PlacePassingSignpost(first.Definition);
    }

    /// <summary>
    /// Takes the last match, so the result depends on the order in which the searcher lists the
    /// path. With a clearable item, an empty cell and a locked item in turn, the empty cell drops
    /// out, the locked one fails, and the first is returned.
    /// </summary>
    private MapItem? FindFirstInTheWay(IReadOnlyList<Vector2I> path) =>
        path.Select(_mapLoadManager.ItemAt).OfType<MapItem>()
            .LastOrDefault(item => _guidePath.CanBeCleared(item) && !_mapInteractionManager.IsMapItemLocked(item));
}
