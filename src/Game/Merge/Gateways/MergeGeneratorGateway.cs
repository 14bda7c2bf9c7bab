using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>
/// What comes out of the trunk, and what hens lay: by the tables of the present stage, and more often what open orders ask for.
/// </summary>
public sealed class MergeGeneratorGateway : IMergeGeneratorGateway
{
    private const int NoOverride = -1;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;

    public bool IsGeneratorAbleToGenerate(int generatorId) => _mergeEnergyManager.Energy > 0;

    public void GeneratorUsed(int generatorId) => _exchangeManagerWrapper.ProcessAtomic(
        new ExchangeData(ExchangeType.Score, ScoreType.MergeEnergy, -1), LogConstants.MERGE_ITEM_CREATED);

    public int TryGetGeneratedItemKey(int generatorId) => PickRandomItemByLevel(_mergeEventManager.GetActiveStage());

    /// <param name="level">A stage of the week.</param>
    public int PickRandomItemByLevel(int level)
    {
        if (_mergeEventManager.GetActiveEvent() is not { } week) return NoOverride;
        var rows = RowsOf(level);
        if (rows.Sum(row => row.Weight) <= 0) return NoOverride;
        var row = Chance.Play.Pick(rows, row => row.Weight);
        return TileDefinitionManager.Instance.GetTileDefinition(week.Recipes[row.Chain], SelectWeightedIndex(row.Tiers));
    }

    /// <summary>The chains of a stage with their present weights. Beyond the last stage, those of the last.</summary>
    private List<DropRow> RowsOf(int stage)
    {
        var rows = new List<DropRow>();
        var chains = _mergeInfoManager.MergeGeneratorInfoCollection.Generators;
        for (var chain = 0; chain < chains.Count; chain++)
        {
            var table = chains[chain].LevelDropTable;
            if (table.Count > 0 && table[Math.Min(stage, table.Count - 1)] is { MergeItemTierProbabilities.Count: > 0 } row)
                rows.Add(new(chain, row.RowWeight, row.MergeItemTierProbabilities));
        }

        return TryAddOrderBonusWeightToGeneration(rows);
    }

    /// <summary>A chain that open orders ask for comes more often, and then more often with its first thing.</summary>
    private List<DropRow> TryAddOrderBonusWeightToGeneration(List<DropRow> rows)
    {
        var bonus = _configurationManager.GetIntConfiguration("Merge.Bonus.Weight.Order.Item.Generation", 50);
        var asked = _mergeOrderManager.GetActiveOrders()
            .SelectMany(order => _mergeOrderManager.GetMergeOrderInfo(order).MergeOrderItemInfos)
            .CountBy(ask => ask.RecipeIndex).ToDictionary();
        return rows.ConvertAll(row =>
        {
            var extra = asked.GetValueOrDefault(row.Chain) * bonus;
            return row with { Weight = row.Weight + extra, Tiers = [row.Tiers[0] + extra, .. row.Tiers.Skip(1)] };
        });
    }

    private static int SelectWeightedIndex(List<float> weights) =>
        Chance.Play.Pick([.. Enumerable.Range(0, weights.Count)], index => weights[index]);

    /// <param name="Chain">Its place in the recipes of the week.</param>
    /// <param name="Weight">How often it comes.</param>
    /// <param name="Tiers">How often each of its things comes.</param>
    private sealed record DropRow(int Chain, int Weight, List<float> Tiers);
}
