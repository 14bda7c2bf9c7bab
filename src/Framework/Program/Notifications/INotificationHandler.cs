namespace BrindleCove.Framework.Program.Notifications;

public interface INotificationHandler : IService
{
    /// <summary>The ids of all kinds the game knows.</summary>
    IReadOnlyList<int> GetNotificationIdList();
}

/// <summary>Holds the notification service back until it is Ready itself.</summary>
public interface INotificationDelayer : IService;

/// <summary>Lists the ids of <see cref="NotificationConstants"/>.</summary>
public sealed class NotificationHandler : Service, INotificationHandler
{
    private static readonly int[] Ids =
    [
        .. typeof(NotificationConstants).GetFields().Where(field => field.IsLiteral)
            .Select(field => field.GetRawConstantValue()).OfType<int>(),
    ];

    public IReadOnlyList<int> GetNotificationIdList() => Ids;
}
