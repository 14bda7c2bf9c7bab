/*
 * Plans six reminders, from four hours to five days ahead, when the notification queue starts or
 * the component is disposed, and withdraws them when the player is back. Schedule adds the six;
 * Cancel ends them by their ids, at start and whenever the application regains focus. Both wait
 * until the five services are ready, which _isReady records for the callbacks that can come
 * earlier. The texts for the first reminder are looked up at the time of planning.
 */
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Reminders;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Reminders;

/// <summary>Whenever the player looks away, plans what to say if they stay away for hours or days.</summary>
public sealed class PeriodicReminderNotificationSetter : Component, IDisposable
{
    /// <summary>
    /// In seconds: 4 * 3600 = 14400, and a day is 24 * 3600 = 86400.
    /// </summary>
    private const int intervalHour4 = 14400;
    private const int intervalDay1 = 86400;
    private const int intervalDay2 = 172800;
    private const int intervalDay3 = 259200;
    private const int intervalDay4 = 345600;
    private const int intervalDay5 = 432000;

    /// <summary>
    /// Cancel ends just these, so a reminder that is added to Schedule needs its id here too.
    /// </summary>
    private static readonly int[] Ids =
    [
        NotificationConstants.NOTIFICATION_ID_HOUR_4_REMINDER, NotificationConstants.NOTIFICATION_ID_DAY_1_REMINDER,
        NotificationConstants.NOTIFICATION_ID_DAY_2_REMINDER, NotificationConstants.NOTIFICATION_ID_DAY_3_REMINDER,
        NotificationConstants.NOTIFICATION_ID_DAY_4_REMINDER, NotificationConstants.NOTIFICATION_ID_DAY_5_REMINDER,
    ];

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// Stays false if the services don't become ready; Dispose and OnApplicationFocus then leave
    /// the reminders alone.
    /// </summary>
    private bool _isReady;

    public void Dispose()
    {
        if (_isReady) Schedule();
    }

    protected override void OnStart()
    {
        IService[] needed = [_notificationManager, _storyQuestManager, _expeditionManager, _levelManager, _localizationManager];
        StartRoutine(needed.WaitTerminalStates(state =>
        {
            if (state != ServiceState.Ready) return;
            // Reminders from an earlier run may still be pending, though the player is here now.
            Cancel();
            Listen<NotificationQueueStartSignal>(Schedule);
            _isReady = true;
        }));
    }

    protected override void OnApplicationFocus(bool focus)
    {
        if (focus && _isReady) Cancel();
    }

    /// <summary>Nobody has to be asked back who is here.</summary>
    private void Cancel()
    {
        foreach (var id in Ids) _notificationManager.EndNotification(id);
    }

    private void Schedule()
    {
        _notificationManager.AddNotification(new NotificationDataHour4Reminder(intervalHour4, GetQuestName(), GetExpeditionName()));
        _notificationManager.AddNotification(new NotificationDataDay1Reminder(intervalDay1));
        _notificationManager.AddNotification(new NotificationDataDay2Reminder(intervalDay2));
        _notificationManager.AddNotification(new NotificationDataDay3Reminder(intervalDay3));
        _notificationManager.AddNotification(new NotificationDataDay4Reminder(intervalDay4));
        _notificationManager.AddNotification(new NotificationDataDay5Reminder(intervalDay5));
    }

    /// <summary>
    /// Picks among the active quests anew at each planning; without a pick the reminder gets null
    /// for the name.
    /// </summary>
    private string? GetQuestName() => _storyQuestManager.GetActiveQuests().GetRandomElement() is { } quest
        ? _localizationManager.GetLocalizedString(quest.QuestInfo.TranslationKey)
        : null;

    /// <summary>Of the island that was opened last, or if the level is too low for it, of the one that they reached last.</summary>
    private string? GetExpeditionName()
    {
        var map = _expeditionManager.GetLastActivatedMap();
        // At level 10, a last activated map of level 12 gives way to the last unlocked one, while
        // a map of level 10 stays. If no map was activated, the result is null without a look at
        // the unlocked ones.
        if (map != null && _expeditionManager.GetExpeditionMapLevel(map) > _levelManager.GetLevel())
            map = _expeditionManager.GetLastUnlockedMap();
        return map == null ? null : _localizationManager.GetLocalizedString(map.TranslationKey);
    }
}
