using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Reminds the player of the two furnaces of the home island when they have rested.</summary>
internal sealed class FurnaceReminder
{
    [Inject] private readonly NotificationManager _notificationManager = null!;

    public void Schedule(string buildingType, int seconds)
    {
        if (DataOf(buildingType, seconds) is { } reminder) _notificationManager.AddNotification(reminder);
    }

    public void Cancel(string buildingType)
    {
        if (DataOf(buildingType, 0) is { } reminder) _notificationManager.EndNotification(reminder.Id);
    }

    private static Reminder? DataOf(string buildingType, int seconds) => buildingType switch
    {
        FurnaceManager.FISHING_CABIN_KEY => new NotificationFishFurnaceReady(seconds),
        FurnaceManager.NUT_FURNACE_KEY => new NotificationNutFurnaceReady(seconds),
        _ => null,
    };
}
