using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Live.Season;

/// <summary>A note on the first and on the last day of a season, for whoever wants notes.</summary>
public sealed class SeasonReminders
{
    private const int Hour = 3600;

    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    /// <param name="secondsToEnd">Below 1 if none runs.</param>
    /// <param name="secondsToStart">Below 1 if no other one is known.</param>
    public void Plan(float secondsToEnd, long secondsToStart)
    {
        if (!_notificationManager.IsReady()) return;
        SetEndNotification(secondsToEnd);
        SetStartNotification(secondsToStart);
    }

    private void SetEndNotification(float secondsToEnd)
    {
        var lastDay = (int)secondsToEnd - (_configurationManager.GetIntConfiguration("notification.goldpassend.offsethours", 24) * Hour);
        if (lastDay > 0) _notificationManager.AddNotification(new NotificationDataGoldPassEnd(lastDay));
        else _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_GOLD_PASS_END);
    }

    private void SetStartNotification(long secondsToStart)
    {
        if (secondsToStart > 0) _notificationManager.AddNotification(new NotificationDataGoldPassStart((int)secondsToStart));
        else _notificationManager.EndNotification(NotificationConstants.NOTIFICATION_ID_GOLD_PASS_START);
    }
}
