using BrindleCove.Framework.Core.Analytics;
using BrindleCove.Framework.Core.Notifications;

namespace BrindleCove.Game.Reminders;

/// <summary>Notes which reminders reached the player.</summary>
public sealed class NotificationListener : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override void OnStart()
    {
        _signalBus.Subscribe<NotificationReceivedSignal>(signal => LogManager.LogAction(LogConstants.NOTIFICATION_RECIEVED, signal.NotificationId));
        _signalBus.Subscribe<NotificationClickedSignal>(signal => LogManager.LogAction(LogConstants.NOTIFICATION_OPENED, signal.Notification.Id));
    }
}
