/*
 * Decides when the player hears that an island is completed, and keeps an arrow on its building.
 * The notice needs both a restored building and a story whose quests are all claimed; since either
 * can come last, the signals of both try to open it. A finished story step sets a flag that holds
 * the notice back, until the rewarded signal starts a routine that waits for the quest area's
 * animations and tries again.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The great building of an event's island. When the island's story is told, it says so and leads to the next one.</summary>
public sealed class EventChangeItemBehaviour : MapItemBehaviour
{
    [Inject] private readonly MapEventManager _mapEventManager = null!;
    [Inject] private readonly EventNotices _notices = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly EventQuestsArea _questsArea = null!;

    /// <summary>A step of the story is done, and its rewards are still on their way: nothing covers them.</summary>
    private bool _isStoryCelebrated;

    public ITemplate? EventChangeMapGuideTemplate { get; set; } // set by the template

    public override void Init()
    {
        SubscribeSignals();
        // Must come before RefreshArrow, which does nothing until this is set.
        IsInitialized = true;
        RefreshArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override void SubscribeSignals()
    {
        Listen<RestorationFinishedSignal>(OnRestorationFinished);
        Listen<MapItemTouchSuccessSignal>(OnMapItemTouchSuccess);
        Listen<EventQuestFinishedSignal>(OnEventQuestFinished);
        Listen<EventQuestClaimedSignal>(OnEventQuestClaimed);
        Listen<EventQuestRewardedSignal>(OnEventQuestRewarded);
        Listen<PopupStateChangeSignal>(RefreshArrow);
    }

    private bool IsRestorationLocked => !_restorationManager.IsRestorationFinished(MapItem.Definition);
    private bool IsStoryTold => _mapEventManager.AreAllStoryQuestOfMapClaimed(MapItem.Definition.MapIndex);

    /// <summary>It would point at nothing where no other island follows.</summary>
    private void RefreshArrow()
    {
        // Called again after claims, restorations and popup changes, since each may be the moment
        // at which the conditions hold. It only adds the arrow; Dispose takes it away.
        if (IsInitialized && !IsRestorationLocked && !_mapEventManager.IsLoadedMapLastMap())
            _stationaryGuideManager.AddStationaryGuide(MapItem, EventChangeMapGuideTemplate);
    }

    private void OnMapItemTouchSuccess(MapItemTouchSuccessSignal signal)
    {
        // A touch on another item, or on this building before it is restored, is left without an
        // answer here.
        if (signal.MapItem != MapItem || IsRestorationLocked) return;
        if (IsStoryTold)
        {
            OpenEventMapCompletedPopup(isAskedFor: true);
            return;
        }

        _tooltip.AnimateShow("tooltip.event.gotonextmap.questsrequired");
        // Leads to the first active step of the story. If none is active, for instance when the
        // steps left are only waiting to be claimed, the event's popup opens instead.
        if (_mapEventManager.GetEventStoryQuestsInState(QuestState.Activated) is [var next, ..])
            _guideManager.AddEventQuestGuide(next.QuestInfo.QuestId);
        else _mapEventManager.ShowEventPopup();
    }

    private bool IsStepOfStory(EventQuestModel quest) => quest.IsEventStoryQuest && quest.QuestInfo.MapIndex == MapItem.Definition.MapIndex;

    /// <summary>
    /// With |= a later quest that doesn't count can't clear the flag; only TellAfterCelebration
    /// does. Steps that are popup quests never set it, so their claim can bring the notice at once.
    /// </summary>
    private void OnEventQuestFinished(EventQuestFinishedSignal signal) =>
        _isStoryCelebrated |= IsStepOfStory(signal.EventQuestModel) && !signal.EventQuestModel.QuestInfo.IsEventPopupQuest;

    private void OnEventQuestClaimed(EventQuestClaimedSignal signal)
    {
        // While the flag is set this call is refused, and the notice comes from
        // TellAfterCelebration instead.
        if (IsStepOfStory(signal.EventQuestModel)) OpenEventMapCompletedPopup();
        RefreshArrow();
    }

    private void OnRestorationFinished(RestorationFinishedSignal signal)
    {
        if (signal.MapItemDefinition == MapItem.Definition) OpenEventMapCompletedPopup();
        RefreshArrow();
    }

    private void OnEventQuestRewarded(EventQuestRewardedSignal signal)
    {
        // Without the flag there is nothing held back: the claim has already made its own attempt.
        if (_isStoryCelebrated && IsStepOfStory(signal.EventQuestModel)) StartRoutine(TellAfterCelebration());
    }

    private IEnumerator TellAfterCelebration()
    {
        // Has to be cleared before the call below, which would otherwise refuse to open the
        // notice.
        _isStoryCelebrated = false;
        while (_questsArea.IsAnyAnimationPlaying()) yield return null;
        OpenEventMapCompletedPopup();
    }

    private void OpenEventMapCompletedPopup(bool isAskedFor = false)
    {
        // All callers pass through these checks, so they may call too early or for a step that
        // isn't the last. A touch is held back by the flag, too; isAskedFor is only passed on.
        if (IsInitialized && !_isStoryCelebrated && !IsRestorationLocked && IsStoryTold) _notices.ShowEventMapCompletedPopup(isAskedFor);
    }
}
