namespace BrindleCove.Framework.Program.Notifications;

/// <summary>Whether the system lets the game post notifications. A desktop asks nobody.</summary>
public sealed class NativeNotificationStatus
{
    public void CheckSystemStatus(Action<bool> callback) => callback(true);
}
