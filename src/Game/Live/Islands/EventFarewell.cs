using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Live.Islands;

/// <summary>The end of an event: brings the player home with everything that they have earned.</summary>
public sealed class EventFarewell
{
    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly EventTravel _travel = null!;
    [Inject] private readonly EventTokens _tokens = null!;
    [Inject] private readonly EventNotices _notices = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>Whoever is on their way there arrives first, and whoever is spoken to hears the end of it.</summary>
    /// <param name="isOver">They read at home that it is. Otherwise another event follows, and speaks for itself.</param>
    public IEnumerator LeaveIsland(bool isOver)
    {
        while (_expeditionManager.IsChangingExpedition() || (_travel.IsEventMapLoaded() && IsSpokenTo)) yield return null;
        if (!_travel.IsEventMapLoaded()) yield break;
        _popupManager.HideActivePopups();
        yield return new WaitForCallback(done => _travel.GoBackToBase(_ => done()));
        if (isOver) _notices.ShowEventEndPopup(_progress.Current!);
    }

    /// <summary>Forgets its islands, turns the goods of the event into coins and pays what is owed.</summary>
    public void EndCurrentEvent()
    {
        if (_progress.Model is not { } model) return;
        LogManager.sendLogEvent("Ending current event: " + model.EventTemplateName, LogPriority.NORMAL, "EventManager",
            nameof(EndCurrentEvent));
        if (_eventInfoManager.GetEventInfo(model.EventTemplateName, model.Start) is { } island)
        {
            foreach (var map in island.MapEventInfo) _travel.RemoveMapData(map); // first: its ruins give back goods of the event, too
            _tokens.RemoveEventSpecificItems(island);
            _tokens.AutoClaimFinishedQuests(island);
        }
        else LogManager.sendLogWarningEvent("Event info is deleted from CMS: " + model.EventTemplateName, LogPriority.NORMAL,
            nameof(MapEventManager), "TrySetEventInfo");

        _progress.Close();
        _tokens.Reset();
        _progress.Save();
        _signalBus.Fire<EventEndSignal>();
    }

    /// <summary>The calendar has another turn now in the place of the one that the player began. That one is over.</summary>
    public bool IsWispGroupPeriodChanged(EventInfo initial)
    {
        if (initial.StartDate == _progress.Start) return false;
        OnRegisteredEventGroupPeriodChanged(initial);
        return true;
    }

    private void OnRegisteredEventGroupPeriodChanged(EventInfo initial) => LogManager.sendLogWarningEvent(
        $"{initial.TemplateName} event start date is changed from {_progress.Start} to {initial.StartDate}", LogPriority.NORMAL,
        nameof(MapEventManager), nameof(OnRegisteredEventGroupPeriodChanged));

    private bool IsSpokenTo => !_cutscenePlayQueue.IsIdle || _popupManager.GetActivePopup<EventPopup>() is { CanClose: false };
}
