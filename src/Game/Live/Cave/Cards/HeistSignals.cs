using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>Which cards lie there. Content knows them by these names.</summary>
public enum HeistType
{
    Default = 0,
}

/// <summary>Opens the cards.</summary>
/// <param name="RewardMultiplier">How loud the call was that opened them.</param>
public sealed record HeistStartSignal(HeistType Type, int RewardMultiplier);

/// <summary>The player has turned a card.</summary>
public sealed record HeistCardOpenedSignal(HeistUICardItem Card);

/// <summary>Three are alike, and their gift is promised.</summary>
public sealed record HeistCardsMatchedSignal(PromisedReward Gift, IReadOnlyList<HeistUICardItem> MatchedCardItems)
{
    public ExchangeData MatchedExchange => Gift.ExchangeData;
}

/// <summary>No more card can be turned.</summary>
public sealed record HeistFinishSignal(HeistType Type);
