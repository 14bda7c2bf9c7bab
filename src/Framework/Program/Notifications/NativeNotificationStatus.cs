namespace BrindleCove.Framework.Program.Notifications;

/// <summary>Whether the system lets the game post notifications.</summary>
public sealed class NativeNotificationStatus
{
    public void CheckSystemStatus(Action<bool> callback) => callback(App.CanRemind);
}
