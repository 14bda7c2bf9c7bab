namespace BrindleCove.Framework.Program.Notifications;

/// <summary>A kind of reminder. No desktop treats one unlike the others.</summary>
/// <param name="Name">A text key until the channel is registered, as is the description.</param>
public sealed record GameNotificationChannel(string Id, string Name, string Description);
