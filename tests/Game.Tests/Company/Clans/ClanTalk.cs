using System.Globalization;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>What others say, without waiting for them.</summary>
internal static class ClanTalk
{
    public static WispMessageInfo Line(TestGame game, double time, string words)
    {
        var who = game.Get<ClanManager>().CachedMyClanMembers[0].UserId;
        return new()
        {
            MessageId = time.ToString(CultureInfo.InvariantCulture),
            senderId = who,
            MessageType = WispMessageType.ClanChatMessage,
            MessageContext = $$"""{"m":"{{words}}","typ":0,"id":"{{who}}","name":"Wick","cd":""}""",
        };
    }
}
