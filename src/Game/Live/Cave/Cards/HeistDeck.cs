using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>So that amounts look like gifts and not like sums.</summary>
/// <param name="Ten">The step for amounts above 10.</param>
public sealed record HeistRounding(int Ten, int Hundred, int Thousand)
{
    public int Round(int value)
    {
        var step = value switch { > 1000 => Thousand, > 100 => Hundred, > 10 => Ten, _ => 1 };
        return value - (value % Math.Max(1, step));
    }
}

/// <summary>One game: which gifts lie there, and how much of each.</summary>
public sealed class HeistDeck
{
    /// <summary>So many alike win.</summary>
    public const int MATCH_AMOUNT_TO_FINISH = 3;

    private readonly List<(int Priority, ExchangeData Reward)> _selectedRewards = [];

    /// <param name="game">The cards.</param>
    /// <param name="pool">What may lie there.</param>
    /// <param name="multiplier">Of the amounts.</param>
    /// <param name="rounding">Of the amounts.</param>
    public HeistDeck(HeistInfo game, HeistRewardPoolInfo pool, int multiplier, HeistRounding rounding)
    {
        // With fewer than three cards of a kind nobody could win it.
        var most = Math.Min(game.CardCount / MATCH_AMOUNT_TO_FINISH, pool.RewardInfos.Count(info => info.Weight > 0));
        var rest = pool.RewardInfos.ToList();
        for (var i = Math.Clamp(pool.NumberOfRewardsNeeded, Math.Min(1, most), most); i > 0 && rest.GetWeightedRandom() is { } info; i--)
        {
            rest.Remove(info);
            var value = rounding.Round(multiplier * Chance.Play.Next(info.MinValue, Math.Max(info.MinValue + 1, info.MaxValue)));
            _selectedRewards.Add((info.Priority, new ExchangeData(info.Reward.Type, info.Reward.SubType, value)));
        }

        Cards = GetShuffledRewardList(game.CardCount);
    }

    /// <summary>What lies under each card, from the upper left. Cards of a kind share their object.</summary>
    public IReadOnlyList<ExchangeData> Cards { get; }

    /// <summary>The kinds, as they are listed beside the cards.</summary>
    public List<ExchangeData> GetOrderedRewardTypes() => [.. _selectedRewards.OrderBy(kind => kind.Priority).Select(kind => kind.Reward)];

    private List<ExchangeData> GetShuffledRewardList(int count)
    {
        var cards = _selectedRewards.SelectMany(kind => Enumerable.Repeat(kind.Reward, count / _selectedRewards.Count)).ToList();
        Chance.Play.Shuffle(cards);
        return cards;
    }
}
