namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>
/// The chances of a call: the weights of the content for the player's level, and one factor each for the second and the third of a kind.
/// Nothing else counts, neither what earlier calls have brought nor who calls.
/// </summary>
/// <param name="SecondPickChanceMultiplier">Multiplies the weight of the first echo's symbol on the second one.</param>
/// <param name="ThirdPickChanceMultiplier">Multiplies it once more on the third, if the first two are alike.</param>
public sealed record SlotDraw(float SecondPickChanceMultiplier, float ThirdPickChanceMultiplier)
{
    public const int Echoes = 3;

    /// <summary>One symbol for each echo, in the order in which they were drawn. None if nothing can be drawn.</summary>
    public SlotRewardInfo[]? Draw(IReadOnlyList<SlotRewardInfo> pool)
    {
        var picks = new SlotRewardInfo[Echoes];
        for (var echo = 0; echo < Echoes; echo++)
        {
            if (PoolFor(echo, picks, pool).GetWeightedRandom() is not { } pick) return null;
            picks[echo] = pick;
        }

        return picks;
    }

    /// <summary>Every possible answer with its chance.</summary>
    public IEnumerable<(SlotRewardInfo[] Picks, double Chance)> All(IReadOnlyList<SlotRewardInfo> pool) =>
        From(0, new SlotRewardInfo[Echoes], 1, pool);

    /// <summary>The same list, in which this symbol weighs more.</summary>
    public static IReadOnlyList<SlotRewardInfo> IncreaseWeightOfExchangeData(
        SlotRewardInfo symbol, IReadOnlyList<SlotRewardInfo> slotRewardInfos, float factor)
    {
        var increased = new List<SlotRewardInfo>(slotRewardInfos.Count);
        foreach (var info in slotRewardInfos)
        {
            var copy = info;
            if (info.Equals(symbol))
            {
                copy = info.Clone();
                copy.Weight = (int)MathF.Floor(info.Weight * factor);
            }

            increased.Add(copy);
        }

        return increased;
    }

    private IEnumerable<(SlotRewardInfo[] Picks, double Chance)> From(int echo, SlotRewardInfo[] picks, double chance,
        IReadOnlyList<SlotRewardInfo> pool)
    {
        if (echo == Echoes)
        {
            yield return ([.. picks], chance);
            yield break;
        }

        var symbols = PoolFor(echo, picks, pool);
        var total = symbols.Sum(symbol => symbol.Weight);
        foreach (var symbol in symbols.Where(symbol => symbol.Weight > 0))
        {
            picks[echo] = symbol;
            foreach (var answer in From(echo + 1, picks, chance * symbol.Weight / total, pool)) yield return answer;
        }
    }

    private IReadOnlyList<SlotRewardInfo> PoolFor(int echo, SlotRewardInfo[] picks, IReadOnlyList<SlotRewardInfo> pool)
    {
        if (echo == 0) return pool;
        var second = IncreaseWeightOfExchangeData(picks[0], pool, SecondPickChanceMultiplier);
        if (echo == 1) return second;
        return picks[1].Equals(picks[0]) ? IncreaseWeightOfExchangeData(picks[0], second, ThirdPickChanceMultiplier) : pool;
    }
}
