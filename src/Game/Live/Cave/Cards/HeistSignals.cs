using BrindleCove.Framework.Data;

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

/// <summary>Three are alike. Their gift is booked.</summary>
public sealed record HeistCardsMatchedSignal(ExchangeData MatchedExchange, IReadOnlyList<HeistUICardItem> MatchedCardItems);

/// <summary>No more card can be turned.</summary>
public sealed record HeistFinishSignal(HeistType Type);
