namespace BrindleCove.Framework.Program.Notifications;

/// <summary>The player has opened the game with it.</summary>
public sealed record NotificationClickedSignal(NotificationData Notification);

public sealed record NotificationReceivedSignal(int NotificationId);

/// <summary>The last moment to schedule something before the game loses the player's attention.</summary>
public sealed class NotificationQueueStartSignal;
