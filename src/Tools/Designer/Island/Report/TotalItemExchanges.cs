/*
 * Sums rewards and requirements in two dictionaries sorted by type and then by subtype, with the
 * energy as a plain total beside them. ItemPrices adds the amounts item by item, and
 * MapDesignerReportManager reads the finished sums.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Tools.Designer.Island.Report;

/// <summary>What it takes and gives to clear many things, by the type and subtype of the goods.</summary>
public sealed class TotalItemExchanges
{
    private readonly SortedDictionary<int, SortedDictionary<int, int>> _totalRewards = [];
    private readonly SortedDictionary<int, SortedDictionary<int, int>> _totalRequirements = [];

    public int TotalEnergyRequirement { get; private set; }
    public IReadOnlyDictionary<int, SortedDictionary<int, int>> TotalRewards => _totalRewards;
    public IReadOnlyDictionary<int, SortedDictionary<int, int>> TotalRequirements => _totalRequirements;

    public void AddEnergyRequirement(int amount) => TotalEnergyRequirement += amount;
    public void AddReward(ExchangeData exchange) => Add(_totalRewards, exchange);
    public void AddRequirement(ExchangeData exchange) => Add(_totalRequirements, exchange);

    public int GetReward(int type, int subType) => AmountIn(_totalRewards, type, subType);
    public int GetRequirement(int type, int subType) => AmountIn(_totalRequirements, type, subType);

    /// <summary>
    /// An unknown type or subtype gives 0 and adds no entry, so asking doesn't change what is
    /// listed later.
    /// </summary>
    private static int AmountIn(SortedDictionary<int, SortedDictionary<int, int>> totals, int type, int subType) =>
        totals.GetValueOrDefault(type)?.GetValueOrDefault(subType) ?? 0;

    private static void Add(SortedDictionary<int, SortedDictionary<int, int>> totals, ExchangeData exchange)
    {
        var kinds = totals.GetOrCreate(exchange.Type);
        // A subtype not met before counts as 0: adding 3 and then 4 of one kind leaves a single
        // entry of 7.
        kinds[exchange.SubType] = kinds.GetValueOrDefault(exchange.SubType) + exchange.Value;
    }
}
