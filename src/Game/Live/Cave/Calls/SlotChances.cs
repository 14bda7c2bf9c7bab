namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>How often exactly one, two or three echoes show a symbol, as shares of 1.</summary>
public sealed record SymbolChance(SlotRewardInfo Symbol, double One, double Two, double Three);

/// <summary>What the player may read of the chances, worked out from what is drawn with.</summary>
public static class SlotChances
{
    /// <summary>For each symbol, in the order of the content.</summary>
    public static IReadOnlyList<SymbolChance> Of(SlotDraw draw, IReadOnlyList<SlotRewardInfo> pool)
    {
        var answers = draw.All(pool).ToList();
        return [.. pool.Select(symbol => new SymbolChance(symbol, With(symbol, 1), With(symbol, 2), With(symbol, 3)))];

        double With(SlotRewardInfo symbol, int echoes) =>
            answers.Where(answer => answer.Picks.Count(symbol.Equals) == echoes).Sum(answer => answer.Chance);
    }

    /// <summary>None of the three pays anything.</summary>
    public static double OfNothing(SlotDraw draw, IReadOnlyList<SlotRewardInfo> pool) => draw.All(pool)
        .Where(answer => answer.Picks.GroupBy(pick => pick).All(alike => alike.Key.GetAmount(alike.Count()) == 0))
            .Sum(answer => answer.Chance);
}
