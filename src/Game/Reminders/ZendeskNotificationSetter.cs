using BrindleCove.Calendar;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Reminders;

/// <summary>Reminds the player a day later of answers that they left unread.</summary>
public sealed class ZendeskNotificationSetter : Component, IDisposable
{
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ISupportDesk _supportDesk = null!;

    public void Dispose() => Schedule();

    protected override void OnStart()
    {
        Listen<NotificationQueueStartSignal>(Schedule);
        Listen<ZendeskCommentUpdatedSignal>(signal =>
        {
            if (signal.CommentCount == 0) Schedule(); // whoever has read them all isn't reminded, whenever that was planned
        });
    }

    private void Schedule()
    {
        if (!_notificationManager.IsReady() || !_supportDesk.IsReady()) return;
        if (_supportDesk.UpdateCount == 0) _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_ZENDESK_MESSAGE);
        else _notificationManager.AddNotification(new NotificationDataZendeskMessage(LiveCalendar.Day));
    }
}
