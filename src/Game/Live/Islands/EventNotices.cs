using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Islands.Popup;

namespace BrindleCove.Game.Live.Islands;

/// <summary>What the player is told of an event: its windows, and reminders while the game is closed.</summary>
public sealed class EventNotices : IInitializable
{
    private const string NameReplacement = "activeEventName";
    private const string EndOffsetKey = "notification.eventend.offsethours";
    private const int DefaultEndOffsetHours = 24;

    [Inject] private readonly EventProgress _progress = null!;
    [Inject] private readonly EventQuests _quests = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly PopupTemplateManager _popupTemplateManager = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly EventInfoManager _eventInfoManager = null!;
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize()
    {
        _signalBus.Subscribe<LanguageChangedSignal>(() =>
        {
            if (_progress.Current is { } island) SetGlobalTranslations(island);
        });

        // The island may leave before the player had a moment for its introduction.
        _signalBus.Subscribe<EventEndSignal>(() => _popupManager.RemoveAllPopupTypeFromQueue<EventStartPopup>());
    }

    public bool IsEventPopupOpen => _popupManager.IsOpen<EventPopup>();

    /// <summary>Texts speak of it by its name.</summary>
    public void SetGlobalTranslations(EventInfo island) =>
        _localizationManager.AddOrUpdateGlobalReplacement(NameReplacement, _localizationManager.GetLocalizedString(island.TranslationKey));

    public void ShowEventPopup()
    {
        if (_quests.GetAllQuests().Any()) _popupManager.QueueOnce(InOwnLook(new EventPopupData()));
    }

    /// <param name="queue">In its turn, and not twice: who knows the island finds it in the bell.</param>
    /// <param name="showPlayButton">It leads to the island.</param>
    public void ShowEventStartPopup(bool queue, bool showPlayButton)
    {
        var window = InOwnLook(new EventStartPopupData(showPlayButton));
        if (!queue) _popupManager.Show(window);
        else _introductions.Queue(window, $"Island{_progress.Current?.TemplateName}");
    }

    /// <param name="isAskedFor">The player has touched the great building. Otherwise they may be about to click something else.</param>
    public void ShowEventMapCompletedPopup(bool isAskedFor = false)
    {
        if (_progress.Map is { } map)
            _popupManager.QueueOnce(new EventMapCompletedPopupData(map.TemplateName) { ComesByItself = !isAskedFor });
    }

    /// <summary>
    /// Whoever was brought home wants to know why, and when they can sail again. If their machine has slept for weeks, the next island may
    /// be there already.
    /// </summary>
    public void ShowEventEndPopup(EventInfo completedEvent, bool comesUnasked = false)
    {
        var text = _localizationManager.GetLocalizedString("event.end.text");
        if (_eventInfoManager.GetOngoingStarterEvent() == null && _eventInfoManager.GetNextStarterEvent() is { } next)
        {
            var days = Math.Max(1, (next.StartDate - _eventInfoManager.Now() + (LiveCalendar.Day / 2)) / LiveCalendar.Day);
            text += "\n" + _localizationManager.GetLocalizedString(
                "event.end.next", "days", days.ToString(CultureInfo.InvariantCulture), "island",
                _localizationManager.GetLocalizedString(next.TranslationKey));
        }

        _popupManager.Queue(new EventEndPopupData(text, completedEvent.ThumbnailName)
        {
            ComesUnasked = comesUnasked,
            QueuePriority = comesUnasked ? PopupQueueOrders.BroughtHome : PopupQueueOrders.Default,
        });
    }

    /// <summary>Of the next event, and of the last day of the one that is played.</summary>
    public void Remind(EventInfo? next, EventInfo? running)
    {
        if (!_notificationManager.IsReady()) return;
        SetStartNotification(next);
        SetEndNotification(running);
    }

    /// <summary>Where somebody has made a template for this event alone, that is taken.</summary>
    private T InOwnLook<T>(T window) where T : PopupData
    {
        var own = $"{window.Name}_{_progress.Current?.TemplateName}";
        if (_popupTemplateManager.GetTemplate(own) != null) window.TemplateName = own;
        return window;
    }

    private void SetStartNotification(EventInfo? next)
    {
        if (next == null) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_EVENT_START);
        else _notificationManager.AddNotification(
            new NotificationDataEventStart((int)(next.StartDate - _eventInfoManager.Now()), next.TranslationKey));
    }

    private void SetEndNotification(EventInfo? running)
    {
        var hoursBefore = _configurationManager.GetIntConfiguration(EndOffsetKey, DefaultEndOffsetHours);
        var delay = running == null ? 0 : running.EndDate - _eventInfoManager.Now() - (hoursBefore * 3600);
        if (running == null || delay <= 0) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_EVENT_END);
        else _notificationManager.AddNotification(new NotificationDataEventEnd((int)delay, running.TranslationKey));
    }
}
