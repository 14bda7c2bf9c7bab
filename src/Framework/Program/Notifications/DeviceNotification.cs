namespace BrindleCove.Framework.Program.Notifications;

/// <summary>A notification as the system holds it, in the player's language.</summary>
public sealed class DeviceNotification
{
    public int Id;

    /// <summary>By the device's clock, UTC.</summary>
    public DateTime DeliveryTime;
    public string Title = "";
    public string Body = "";
    public string Group = "";
    public string? Data;
    public string? SmallIcon;
    public string? LargeIcon;
    public int BadgeNumber;
}
