using BrindleCove.Game.Common.Company;
namespace BrindleCove.Game.Company.Letters;

public interface IMessageExpireHandler
{
    /// <summary>Seconds that a letter of this type counts.</summary>
    int GetExpireTime(WispMessageType type);
}

public sealed class MessageExpireHandler : IMessageExpireHandler
{
    private const int Day = 86_400;

    public int GetExpireTime(WispMessageType type) => type switch
    {
        WispMessageType.ClanRewardableActionMessage => 7 * Day,
        WispMessageType.GiftMessage or WispMessageType.GiftRequestMessage or WispMessageType.CounterServiceMessage => 14 * Day,
        WispMessageType.ClanSystemMessage or WispMessageType.ClanChatMessage => 30 * Day,
        _ => 180 * Day,
    };
}
