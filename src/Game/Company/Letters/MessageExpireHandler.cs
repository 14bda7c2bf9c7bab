using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Letters;

public interface IMessageExpireHandler
{
    /// <summary>Seconds that a letter of this type counts.</summary>
    int GetExpireTime(WispMessageType type);

    /// <summary>
    /// It counts no more. To be asked only of what the backend has sent: a letter that a patch of the save has put into the box bears no
    /// date, and always seems too old.
    /// </summary>
    bool IsTooOld(WispMessageInfo letter);
}

public sealed class MessageExpireHandler : IMessageExpireHandler
{
    public int GetExpireTime(WispMessageType type) => type switch
    {
        WispMessageType.ClanRewardableActionMessage => 7 * LiveCalendar.Day,
        WispMessageType.GiftMessage or WispMessageType.GiftRequestMessage or WispMessageType.CounterServiceMessage => 14 * LiveCalendar.Day,
        WispMessageType.ClanSystemMessage or WispMessageType.ClanChatMessage => 30 * LiveCalendar.Day,
        _ => 180 * LiveCalendar.Day,
    };

    public bool IsTooOld(WispMessageInfo letter) =>
        letter.Timestamp + GetExpireTime(letter.MessageType) < Timestamp.GetServerTimeInSeconds();
}
