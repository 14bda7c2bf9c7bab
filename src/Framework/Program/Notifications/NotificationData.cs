namespace BrindleCove.Framework.Program.Notifications;

/// <summary>A reminder to schedule. Each kind derives from it and fills it in.</summary>
public class NotificationData
{
    /// <summary>Scheduling an id replaces what is scheduled under it.</summary>
    public int Id = 1;

    /// <summary>Text keys.</summary>
    public string TitleText = "Title Text";
    public string BodyText = "Body Text";

    /// <summary>Seconds from now.</summary>
    public int Delay;

    /// <summary>The number on the icon; -1 for none.</summary>
    public int BadgeNumber = -1;

    /// <summary>The channel.</summary>
    public string Profile = NotificationConstants.NOTIFICATION_PROFILE_DEFAULT;
    public string SmallIcon = "icon_small";
    public string LargeIcon = "icon_large";

    /// <summary>Comes back with the <see cref="NotificationClickedSignal"/>.</summary>
    public string? UserData;

    /// <summary>Name, value, name, value for both texts.</summary>
    public string[]? ReplacementList;
}
