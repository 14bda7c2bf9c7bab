using BrindleCove.Framework.Program.Notifications;

namespace BrindleCove.Game.Reminders;

/// <summary>Notes which reminders fell due, seen or not, and which were clicked.</summary>
public sealed class NotificationListener : Component
{
    protected override void OnStart()
    {
        Listen<NotificationReceivedSignal>(signal => LogManager.LogAction(LogConstants.NOTIFICATION_RECIEVED, signal.NotificationId));
        Listen<NotificationClickedSignal>(signal => LogManager.LogAction(LogConstants.NOTIFICATION_OPENED, signal.Notification.Id));
    }
}
