/*
 * Makes chat lines that tests put straight into the message box. The time serves as the id, so
 * lines of one moment share it. Words go into the JSON as they are and must need no escaping.
 */
using System.Globalization;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What others say, without waiting for them.</summary>
internal static class ClanTalk
{
    /// <summary>
    /// Spoken by the first cached member, so the members must be loaded.
    /// </summary>
    public static WispMessageInfo Line(TestGame game, double time, string words) =>
        Line(game.Get<ClanManager>().CachedMyClanMembers[0].UserId, time, words);

    /// <param name="who">Says it, or has come or gone.</param>
    public static WispMessageInfo Line(string who, double time, string words, ClanChatMessageTypes type = default) => new()
    {
        MessageId = time.ToString(CultureInfo.InvariantCulture),
        senderId = who,
        MessageType = WispMessageType.ClanChatMessage,
        MessageContext = $$"""{"m":"{{words}}","typ":{{(int)type}},"id":"{{who}}","name":"Wick","cd":""}""",
    };
}
