/*
 * Sets and ends the notification that a furnace is ready again. Both public methods find the
 * reminder through `GetNotificationData`, which knows two building types; for others they do
 * nothing.
 */
using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Reminds the player of the two furnaces of the home island when they have rested.</summary>
internal sealed class FurnaceReminder
{
    [Inject] private readonly NotificationManager _notificationManager = null!;

    public void Schedule(string buildingType, int seconds)
    {
        if (GetNotificationData(buildingType, seconds) is not { } reminder) return;
        _notificationManager.AddNotification(reminder);
        App.Log(LogKind.Info, "Furnace notif set : " + buildingType);
    }

    public void TryResetFurnaceNotifications(string buildingType)
    {
        // The reminder is built anew only for its id, so the 0 seconds don't matter here. Ending
        // works only while the id doesn't depend on the seconds.
        if (GetNotificationData(buildingType, 0) is not { } reminder) return;
        App.Log(LogKind.Info, "Furnace notif DELETED : " + buildingType);
        _notificationManager.EndNotification(reminder.Id);
    }

    private static Reminder? GetNotificationData(string buildingType, int seconds) => buildingType switch
    {
        FurnaceManager.FISHING_CABIN_KEY => new NotificationFishFurnaceReady(seconds),
        FurnaceManager.NUT_FURNACE_KEY => new NotificationNutFurnaceReady(seconds),
        _ => null,
    };
}
