using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>A call that is paid and booked. What follows is only shown.</summary>
/// <param name="Picks">The symbols of the echoes, in the order in which they were drawn.</param>
/// <param name="Gifts">What it brought, without the token of the song. If it opens the cards: their token, only for show.</param>
/// <param name="Multiplier">How loud it was.</param>
/// <param name="IsHeist">It opens the cards instead of bringing anything.</param>
public sealed record SlotCall(IReadOnlyList<SlotRewardInfo> Picks, IReadOnlyList<PromisedReward> Gifts, int Multiplier, bool IsHeist)
{
    public IReadOnlyList<ExchangeData> Rewards { get; } = Gifts.Rewards();

    public bool IsTriple => Picks.All(Picks[0].Equals);
}
