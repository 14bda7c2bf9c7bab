/*
 * Decides by type and subtype together whether a source may skip the question for room. The listed
 * sources, which collect goods or buy an animal recipe, may not.
 */
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Who must ask for room before handing out goods. Everybody else may overfill the storage.</summary>
public static class InventoryCapacityBypasserDetails
{
    private static readonly Dictionary<ExchangeSource, bool> IsBypasserBySource = new()
    {
        [new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT)] = false,
        [new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.COLLECT_PRODUCT)] = false,
        [new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.BUY_RECIPE)] = false,
        [new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_PRODUCT)] = false,
        [new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_THEN_START_PRODUCTION)] = false,
        [new(ExchangeSourceTypes.MINE, ExchangeSourceSubTypes.COLLECT_MINE)] = false,
        [new(ExchangeSourceTypes.TREEFARM, ExchangeSourceSubTypes.COLLECT_PRODUCT)] = false,
    };

    /// <summary>
    /// A source missing from the table counts as a bypasser: MINE with COLLECT_MINE gives false,
    /// MINE with another subtype gives true. A new source that should respect the capacity
    /// therefore needs its own entry.
    /// </summary>
    public static bool IsBypasser(ExchangeSource source) => IsBypasserBySource.GetValueOrDefault(source, true);
}
