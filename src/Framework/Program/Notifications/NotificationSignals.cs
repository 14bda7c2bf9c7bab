namespace BrindleCove.Framework.Program.Notifications;

/// <summary>The player has opened the game with it.</summary>
public sealed record NotificationClickedSignal(NotificationData Notification);

public sealed record NotificationReceivedSignal(int NotificationId);

/// <summary>The player looks away. What is scheduled now is handed over with all that waits.</summary>
public sealed class NotificationQueueStartSignal;
