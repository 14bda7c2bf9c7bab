using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Who must ask for room before handing out goods. Everybody else may overfill the storage.</summary>
public static class InventoryCapacityBypasserDetails
{
    private static readonly HashSet<ExchangeSource> Guarded =
    [
        new(ExchangeSourceTypes.FARM, ExchangeSourceSubTypes.COLLECT_PRODUCT),
        new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.COLLECT_PRODUCT),
        new(ExchangeSourceTypes.ANIMAL, ExchangeSourceSubTypes.BUY_RECIPE),
        new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_PRODUCT),
        new(ExchangeSourceTypes.PRODUCTION, ExchangeSourceSubTypes.COLLECT_THEN_START_PRODUCTION),
        new(ExchangeSourceTypes.MINE, ExchangeSourceSubTypes.COLLECT_MINE),
        new(ExchangeSourceTypes.TREEFARM, ExchangeSourceSubTypes.COLLECT_PRODUCT),
    ];

    public static bool IsBypasser(ExchangeSource source) => !Guarded.Contains(source);
}
