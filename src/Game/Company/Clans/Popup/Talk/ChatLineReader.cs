/*
 * Turns an entry of the chat into a line of one kind, or into null if the player isn't to see it.
 * Read relies on KindOf, which tries requests, bans and rewards before it looks at the type of the
 * message, so the first match decides. Age is judged by the server's clock.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Company.Clans.News;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>Knows which entries of the chat the player sees, and as what.</summary>
public sealed class ChatLineReader
{
    /// <summary>
    /// In seconds, 60 days; for talk.
    /// </summary>
    private const double CHAT_MESSAGE_LOCAL_TIMEOUT_DURATION = 5_184_000;
    /// <summary>
    /// In seconds, 7 days; for notices of who came or went.
    /// </summary>
    private const double CHAT_INFO_MESSAGE_LOCAL_TIMEOUT_DURATION = 604_800;

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly ClanRewardableActionManager _clanRewardableActionManager = null!;

    private string Me => _userManager.GetWispAppUID();

    /// <summary>None for what isn't shown.</summary>
    public ChatLine? Read(ClanChatItemData entry) => KindOf(entry) is { } kind ? new(entry, kind) : null;

    private ChatLineKind? KindOf(ClanChatItemData entry)
    {
        // The player's own request stays when it is full, because they collect from its row.
        // Somebody else's is shown only until then.
        if (entry.ActiveClanCounter is { } request)
            return request.CreatorId == Me || !_clanHelpManager.IsFull(request) ? ChatLineKind.Request : null;
        if (entry.IsBanMessage) return ChatLineKind.Ban;
        if (entry.IsRewardMessage)
            return !_clanRewardableActionManager.BringsGift(entry) ? null : entry.WispId == Me ? ChatLineKind.OwnNews : ChatLineKind.News;
        // What comes here must have a message. Chat is matched before the general case, which
        // treats the other types as notices. Without member info the join time is 0, so only age
        // limits them.
        return entry.WispMessageInfo!.Message switch
        {
            WispClanHelpNotificationMessage help => _clanHelpManager.IsValidHelpNotification(help) ? ChatLineKind.Helped : null,
            WispClanChatMessage { chatMessageType: ClanChatMessageTypes.Chat } =>
                IsOlderThan(entry, CHAT_MESSAGE_LOCAL_TIMEOUT_DURATION) ? null
                : entry.WispId == Me ? ChatLineKind.OwnTalk : ChatLineKind.Talk,
            WispClanChatMessage =>
                !IsOlderThan(entry, CHAT_INFO_MESSAGE_LOCAL_TIMEOUT_DURATION) && entry.Timestamp >= JoinTime ? ChatLineKind.Notice : null,
            _ => null,
        };
    }

    /// <summary>Who came or went before them needn't interest them.</summary>
    private long JoinTime => _clanManager.GetActiveClanMemberInfo()?.JoinTime ?? 0;

    /// <summary>
    /// An entry exactly at the limit is still shown.
    /// </summary>
    private static bool IsOlderThan(ClanChatItemData entry, double seconds) =>
        entry.Timestamp + seconds < Timestamp.GetServerTimeInSeconds();
}
