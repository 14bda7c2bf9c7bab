/*
 * Stores nothing itself: each query goes to the message manager and filters its help letters. A
 * letter carries the clan's id in message and the request's id in messageInfo, and the reading
 * side matches on these two. GetAfter and GetBefore keep to the clan the player has now, while
 * GetFor and the removals also reach letters that name other clans.
 */
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans.Help;

/// <summary>Letters that say who has helped the player.</summary>
internal sealed class HelpNotices(IMessageManager messageManager, ClanManager clanManager)
{
    /// <summary>
    /// Send writes under this key and RequestOf reads by it; letters sent under a different one
    /// would yield no request id, and GetFor would miss them.
    /// </summary>
    private const string HELP_NOTIF_COUNTER_ID_KEY = "CounterId";

    private IEnumerable<WispMessageInfo> All => messageManager.GetMessages(WispMessageType.ClanHelpNotificationMessage);

    private IEnumerable<WispMessageInfo> OfThisClan
    {
        get
        {
            var clan = ClanHome.ToText(clanManager.ActiveClanID);
            return All.Where(letter => ReadNotice(letter)?.message == clan);
        }
    }

    /// <summary>
    /// With letters stamped 10, 20, 30, 40 in that order and a limit of 2, GetAfter(10) gives 20
    /// and 30, GetBefore(40) gives 30 and 20. The bound itself is left out.
    /// </summary>
    public IEnumerable<WispMessageInfo> GetAfter(double time, int limit) => OfThisClan.Where(letter => letter.Timestamp > time).Take(limit);

    /// <summary>The newest first.</summary>
    public IEnumerable<WispMessageInfo> GetBefore(double time, int limit) =>
        OfThisClan.Reverse().Where(letter => letter.Timestamp < time).Take(limit);

    public IReadOnlyList<WispMessageInfo> GetFor(string requestId) => [.. All.Where(letter => RequestOf(ReadNotice(letter)) == requestId)];

    /// <summary>The id of the request that it is about.</summary>
    public static string? RequestOf(WispClanHelpNotificationMessage? notice) =>
        notice?.messageInfo?.GetValueOrDefault(HELP_NOTIF_COUNTER_ID_KEY);

    /// <summary>Tells somebody that the player has helped them.</summary>
    public void Send(string clanId, string memberId, string requestId, string name) =>
        messageManager.Send(new WispClanHelpNotificationMessage
        {
            message = clanId,
            name = name,
            customData = "",
            messageInfo = new() { [HELP_NOTIF_COUNTER_ID_KEY] = requestId },
        }, memberId, WispMessageType.ClanHelpNotificationMessage, _ => { }, _ => { });

    public void RemoveAll() => Remove(All);
    public void RemoveFor(string requestId) => Remove(GetFor(requestId));

    /// <summary>
    /// A letter whose content isn't a help notice reaches isValid as null, so the caller decides
    /// whether it stays.
    /// </summary>
    public void RemoveUnless(Func<WispClanHelpNotificationMessage?, bool> isValid) =>
        Remove(All.Where(letter => !isValid(ReadNotice(letter))));

    private void Remove(IEnumerable<WispMessageInfo> letters)
    {
        foreach (var letter in letters) messageManager.RemoveMessage(letter, immediateCheck: false);
    }

    private static WispClanHelpNotificationMessage? ReadNotice(WispMessageInfo letter) => letter.Message as WispClanHelpNotificationMessage;
}
