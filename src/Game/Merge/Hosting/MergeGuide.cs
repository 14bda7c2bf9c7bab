/*
 * Guides the player to the merge table and picks the tooltip that fits the situation. Init stores
 * the wanted goods and returns the same object, so StartGuide works with the type that was set
 * last. StartGuide checks for an active event and remaining orders, shows the table if there is
 * something to do there, chooses the tooltip and completes at once. For a closed event, the
 * waiting time arrives through a signal caught while the cascades recalculate.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Leads to the merge table, and says what one gets there.</summary>
public sealed class MergeGuide : IMergeGuide
{
    private const int NoItem = -1;

    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeArea _mergeArea = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ITaskHintHelper _taskHintHelper = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    private int _resourceItemType = NoItem;

    public IMergeGuide Init(int resourceItemType)
    {
        _resourceItemType = resourceItemType;
        return this;
    }

    public void StartGuide(Action cancelCallback, Action completeCallback)
    {
        var isOpen = _mergeEventManager.GetActiveEvent() != null;
        // Orders are looked at only during an active event, so a closed table never counts as
        // served.
        var isServed = isOpen && !_mergeOrderManager.IsAnyOrderLeft; // nobody there waits for anything or pays any more
        if (isOpen && !isServed) ShowTable();
        // The order of the cases matters: a served table beats the goods hint, and the level is
        // compared only when goods are wanted and the event is closed. With level 12 required, a
        // player at 9 reads the locked hint with 12, while one at 12 goes on to TellWhenItOpens.
        if (isServed) TellWait(_mergeEventManager.SecondsLeft);
        else if (!ResourceGuide()) _topTooltip.AnimateShow(_mergeArea.IsOn ? "guide.hint.play.merge.bell" : "guide.hint.play.merge");
        else if (isOpen) _topTooltip.AnimateShow("guide.hint.play.merge.resource", ["resourceItem", _goodsNames.Of(_resourceItemType)]);
        else if (_cascadeInfoManager.GetLevelRequirement(CascadeFeatureConstants.CASCADE_MERGE_FEATURE) is var level
            && _levelManager.GetLevel() < level)
            _topTooltip.AnimateShow("event.hint.resource.locked.by.level", ["level", level.ToString(CultureInfo.InvariantCulture)]);
        else TellWhenItOpens();
        completeCallback();
    }

    /// <summary>
    /// StartGuide completes before it returns, so no running step is left to stop.
    /// </summary>
    public void StopGuide() { }

    /// <summary>On islands that come and go it lies in the bell. Everywhere else one takes the door.</summary>
    private void ShowTable()
    {
        if (_mergeArea.IsOn) _mergeArea.Dock.Unfold();
        else _taskHintHelper.ShowMapItem(MapItemType.RestorableBuilding, BuildingTypeConstants.NET_LOFT);
    }

    /// <summary>The player wants some goods in particular.</summary>
    private bool ResourceGuide() => _resourceItemType != NoItem;

    /// <summary>The cascades tell their status whenever they look at the clock.</summary>
    private void TellWhenItOpens()
    {
        // Subscribed just for this call, so later status signals don't bring up the tooltip. This
        // relies on the signal being fired before CalculateActiveTracks returns.
        _signalBus.Subscribe<CascadeStatusSignal>(Tell);
        _cascadeInfoManager.CalculateActiveTracks();
        _signalBus.Unsubscribe<CascadeStatusSignal>(Tell);
    }

    private void Tell(CascadeStatusSignal signal)
    {
        // Signals of other features, or of a track that isn't asleep, are skipped; without a match
        // no tooltip appears.
        if (signal.IsSleep && signal.FeatureType == CascadeFeatureConstants.CASCADE_MERGE_FEATURE) TellWait(signal.Duration);
    }

    private void TellWait(int seconds) => _topTooltip.AnimateShow(
        "guide.hint.wait.for.merge", ["duration", LocalizedTimeHelper.DescribeWait(seconds, _localizationManager)]);
}
