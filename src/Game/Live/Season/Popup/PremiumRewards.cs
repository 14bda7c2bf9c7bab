/*
 * Adds up the pass gifts of every stage in a season, merges equal kinds through
 * ExchangeDataCombiner, leaves out decorations and sorts the rest by the rank that PlaceOf gives
 * them.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Live.Season.Popup;

/// <summary>All that the pass brings in a season, added up, the dearest kinds first.</summary>
public sealed class PremiumRewards
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    public List<ExchangeData> GetOrderedPremiumRewards(GoldPassEventData season) => [.. KindsIn(season).OrderBy(PlaceOf)];

    /// <summary>Without decorations: they have a picture of their own.</summary>
    internal static IEnumerable<ExchangeData> KindsIn(GoldPassEventData season) => ExchangeDataCombiner
        .GetCombinedListForSameExchanges(season.Stages.SelectMany(stage => stage.GoldPassRewards))
        .Where(reward => reward.Type != ExchangeType.DecorationItem);

    /// <summary>
    /// A lower rank comes first: gems get 0, a power-up 4, a raw item 6. OrderBy is stable, so
    /// kinds of equal rank keep the combiner's order. Arms are tried from the top, so the general
    /// Score arm must stay below the three with a subtype.
    /// </summary>
    private int PlaceOf(ExchangeData reward) => reward switch
    {
        { Type: ExchangeType.Score, SubType: ScoreType.Gem } => 0,
        { Type: ExchangeType.Score, SubType: ScoreType.Energy } => 1,
        { Type: ExchangeType.Score, SubType: ScoreType.Coin } => 2,
        { Type: ExchangeType.Score } => 3,
        { Type: ExchangeType.PowerUp } => 4,
        { Type: ExchangeType.ResourceItem } => _resourceItemManager.GetResourceItemInfo(reward.SubType).Category switch
        {
            ResourceItemCategory.Special => 5,
            ResourceItemCategory.Raw => 6,
            ResourceItemCategory.Crafted => 7,
            _ => 8,
        },
        _ => 9,
    };
}
