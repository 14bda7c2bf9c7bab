using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.News;

namespace BrindleCove.Game.Company.Clans.Chat;

/// <summary>An entry of the chat: something that somebody says, a letter to the player, or a request for energy.</summary>
public sealed class ClanChatItemData : IComparable<ClanChatItemData>
{
    public ClanChatItemData(WispMessageInfo message) =>
        (WispId, Timestamp, WispMessageInfo) = (message.senderId ?? "", message.Timestamp, message);

    public ClanChatItemData(ActiveClanCounter request) =>
        (WispId, Timestamp, ActiveClanCounter) = (request.CreatorId, request.StartDate, request);

    /// <summary>Of the message or the request.</summary>
    public string Id => WispMessageInfo?.MessageId ?? ActiveClanCounter!.Id;

    /// <summary>Who is behind it: an app user id.</summary>
    public string WispId { get; }

    /// <summary>Seconds of the server.</summary>
    public double Timestamp { get; }

    /// <summary>Either this or the other is there.</summary>
    public WispMessageInfo? WispMessageInfo { get; }
    public ActiveClanCounter? ActiveClanCounter { get; }

    /// <summary>Somebody asks for energy.</summary>
    public bool IsCounter => ActiveClanCounter != null;

    /// <summary>Somebody has helped the player.</summary>
    public bool IsInboxMessage => WispMessageInfo?.MessageType == WispMessageType.ClanHelpNotificationMessage;

    /// <summary>Somebody has achieved something.</summary>
    public bool IsRewardMessage => WispMessageInfo?.MessageType == WispMessageType.ClanRewardableActionMessage;

    /// <summary>Somebody may not play any more.</summary>
    public bool IsBanMessage => WispMessageInfo?.MessageType == WispMessageType.clan_member_ban_message;

    /// <summary>It is news that this game understands and that pass the check.</summary>
    public bool IsDefinedRewardMessage(Func<ClanRewardableActionType, bool> check) =>
        IsRewardMessage && WispMessageInfo!.Message is WispClanRewardableActionMessage { clanRewardableActionType: var type }
        && Enum.IsDefined((ClanRewardableActionType)type) && check((ClanRewardableActionType)type);

    /// <summary>Somebody says it whom the player doesn't want to hear, and it answers nobody in need.</summary>
    public bool IsSilenced(UserBlockManager userBlockManager) =>
        WispMessageInfo?.Message is WispClanChatMessage { chatMessageType: ClanChatMessageTypes.Chat, IsComfort: false }
        && userBlockManager.IsBlocked(WispId);

    public int CompareTo(ClanChatItemData? other) => other == null ? 1 : Timestamp.CompareTo(other.Timestamp);
}
