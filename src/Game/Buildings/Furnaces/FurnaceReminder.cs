using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Game.Common.Reminders;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>Reminds the player of the two furnaces of the home island when they have rested.</summary>
internal sealed class FurnaceReminder
{
    private const int None = -1;

    [Inject] private readonly NotificationManager _notificationManager = null!;

    public void Schedule(string buildingType, int seconds)
    {
        if (DataOf(buildingType, seconds) is { } reminder) _notificationManager.AddNotification(reminder);
    }

    public void Cancel(string buildingType)
    {
        if (IdOf(buildingType) is not None and var id) _notificationManager.EndNotification(id);
    }

    private static int IdOf(string buildingType) => buildingType switch
    {
        FurnaceManager.FISHING_CABIN_KEY => NotificationConstants.NOTIFICATION_ID_FISH_FURNACE,
        FurnaceManager.NUT_FURNACE_KEY => NotificationConstants.NOTIFICATION_ID_NUT_FURNACE,
        _ => None,
    };

    private static Reminder? DataOf(string buildingType, int seconds) => buildingType switch
    {
        FurnaceManager.FISHING_CABIN_KEY => new NotificationFishFurnaceReady(seconds),
        FurnaceManager.NUT_FURNACE_KEY => new NotificationNutFurnaceReady(seconds),
        _ => null,
    };
}
