/*
 * Turns the type that a letter carries as text into the class that its JSON is read into. The
 * constructor of WispMessageInfo passes the text to GetWispMessageType and keeps the value;
 * WispMessageFactory then asks GetMessageClassType for the class. ToCachedString goes the other
 * way, from value to name.
 */
namespace BrindleCove.Game.Common.Company;

/// <summary>What a letter is about. The names travel, and the numbers are saved.</summary>
public enum WispMessageType
{
    /// <summary>
    /// Has no class, like RequestAcceptedMessage, InboxMessage, Session and StatusMessage: making a
    /// letter of it ends in NotImplementedException.
    /// </summary>
    FriendRequestMessage = 0,
    GiftMessage = 1,
    RequestAcceptedMessage = 2,
    InboxMessage = 3,
    /// <summary>
    /// Read from "Payment" as well as from its own name, but ToCachedString gives only the latter.
    /// </summary>
    PaymentMessage = 4,
    Session = 5,
    OrderUpdateMessage = 6,
    SupportMessage = 7,
    StatusMessage = 8,
    ClanSystemMessage = 9,
    ClanChatMessage = 10,
    ClanRewardableActionMessage = 11,
    CounterServiceMessage = 12,
    ClanHelpNotificationMessage = 13,
    /// <summary>
    /// Its class derives from that of GiftMessage, so a test for WispGiftMessage matches both; tell
    /// them apart by this type.
    /// </summary>
    GiftRequestMessage = 14,
    NewspaperMessage = 15,
    PaymentSupportMessage = 16,
    ClanMessageBlock = 17,
    /// <summary>
    /// Enum.Parse minds upper and lower case, so this name must stay spelled exactly as it arrives.
    /// </summary>
    clan_member_ban_message = 18,
}

/// <summary>
/// Counts from 1, so a default value of 0 is none of these; WispMessageInfo therefore sets New
/// itself.
/// </summary>
public enum MessageState
{
    New = 1,
    Unread = 2,
    Read = 3,
    Deleted = 4,
    Processed = 5,
    Inactive = 6,
}

/// <summary>
/// A new type whose text equals its name needs no case in GetWispMessageType, but it does need one
/// in GetMessageClassType.
/// </summary>
public static class WispMessageTypeHelper
{
    /// <exception cref="ArgumentException">There is no such type.</exception>
    public static WispMessageType GetWispMessageType(string text) => text switch
    {
        "order_update" => WispMessageType.OrderUpdateMessage,
        "Payment" => WispMessageType.PaymentMessage,
        _ => Enum.Parse<WispMessageType>(text),
    };

    /// <summary>As it is sent.</summary>
    /// <exception cref="ArgumentOutOfRangeException">It is none of the types.</exception>
    public static string ToCachedString(this WispMessageType mType) =>
        Enum.GetName(mType) ?? throw new ArgumentOutOfRangeException(nameof(mType), mType, null);

    /// <summary>The class of what such a letter says.</summary>
    /// <exception cref="NotImplementedException">This game doesn't understand such letters.</exception>
    /// <exception cref="ArgumentOutOfRangeException">It is none of the types.</exception>
    public static Type GetMessageClassType(this WispMessageType mType) => mType switch
    {
        WispMessageType.GiftMessage => typeof(WispGiftMessage),
        WispMessageType.PaymentMessage => typeof(WispPaymentMessage),
        WispMessageType.OrderUpdateMessage => typeof(WispOrderUpdateMessage),
        WispMessageType.SupportMessage => typeof(WispSupportMessage),
        WispMessageType.ClanSystemMessage => typeof(WispClanSystemMessage),
        WispMessageType.ClanChatMessage => typeof(WispClanChatMessage),
        WispMessageType.ClanRewardableActionMessage => typeof(WispClanRewardableActionMessage),
        WispMessageType.CounterServiceMessage => typeof(WispCounterServiceMessage),
        WispMessageType.ClanHelpNotificationMessage => typeof(WispClanHelpNotificationMessage),
        WispMessageType.GiftRequestMessage => typeof(WispGiftRequestMessage),
        WispMessageType.NewspaperMessage => typeof(WispNewspaperMessage),
        WispMessageType.PaymentSupportMessage => typeof(WispPaymentSupportMessage),
        WispMessageType.ClanMessageBlock => typeof(WispClanMessageBlock),
        WispMessageType.clan_member_ban_message => typeof(WispClanMessageBanned),
        _ when Enum.IsDefined(mType) => throw new NotImplementedException($"Message type is not implemented -> {mType}"),
        _ => throw new ArgumentOutOfRangeException(nameof(mType), mType, null),
    };
}
