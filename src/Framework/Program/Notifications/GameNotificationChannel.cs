namespace BrindleCove.Framework.Program.Notifications;

public enum NotificationStyle
{
    None,
    NoSound,
    Default,

    /// <summary>Comes up over whatever is on the screen.</summary>
    Popup,
}

public enum PrivacyMode
{
    Secret = -1,
    Private = 0,

    /// <summary>A locked screen shows the whole text.</summary>
    Public = 1,
}

/// <summary>How a kind of notification appears; players can switch each channel off in the system.</summary>
/// <param name="Name">A text key until the channel is registered, as is the description.</param>
public sealed record GameNotificationChannel(
    string Id,
    string Name,
    string Description,
    NotificationStyle Style = NotificationStyle.Popup,
    bool ShowsBadge = true,
    bool ShowLights = false,
    bool Vibrates = true,
    bool HighPriority = false,
    PrivacyMode Privacy = PrivacyMode.Public,
    int[]? VibrationPattern = null);
