/*
 * Keeps two reminders scheduled while the player is away and withdraws them on return. Schedule
 * runs when the notification queue starts and when the component is disposed; Cancel runs once the
 * manager is ready and whenever the game regains focus. Both do nothing while NotificationManager
 * isn't ready.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Reminders;

/// <summary>Asks players back who have been away for a week, and once more a week later.</summary>
public sealed class ComebackNotificationSetter : Component, IDisposable
{
    public const string FIRST_INTERVAL_KEY = "Notification.Comeback.FirstInterval";
    public const string SECOND_INTERVAL_KEY = "Notification.Comeback.SecondInterval";
    /// <summary>
    /// Seven days in seconds: 7 * 24 * 3600 = 604800. The second interval is twice that, 14 days,
    /// so with these values the reminders lie a week apart.
    /// </summary>
    public const int FIRST_INTERVAL_DURATION = 604800;
    public const int SECOND_INTERVAL_DURATION = 1209600;

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    public void Dispose() => Schedule();

    /// <summary>The last session has left some, and they would come while the game lies behind other windows.</summary>
    protected override void OnStart()
    {
        // Cancel is passed as a callback because a direct call at the start could come before the
        // manager is ready and would then do nothing.
        StartRoutine(_notificationManager.WaitForReady(Cancel));
        Listen<NotificationQueueStartSignal>(Schedule);
    }

    protected override void OnApplicationFocus(bool focus)
    {
        // Losing focus schedules nothing here; that is left to the queue signal and Dispose.
        if (focus) Cancel();
    }

    private void Cancel()
    {
        if (!_notificationManager.IsReady()) return;
        // The two reminders have separate ids, so both must be ended; otherwise the second could
        // still come after the player has returned.
        _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_COMEBACK);
        _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_COMEBACK_SECOND);
    }

    private void Schedule()
    {
        if (!_notificationManager.IsReady()) return;
        _notificationManager.AddNotification(new NotificationDataComeback(
            _configurationManager.GetIntConfiguration(FIRST_INTERVAL_KEY, FIRST_INTERVAL_DURATION)));
        _notificationManager.AddNotification(new NotificationDataComeback(
            _configurationManager.GetIntConfiguration(SECOND_INTERVAL_KEY, SECOND_INTERVAL_DURATION), isSecond: true));
    }
}
