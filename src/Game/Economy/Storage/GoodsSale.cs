using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Turns goods of the storage into coins.</summary>
public sealed class GoodsSale
{
    private const string COINCOEFFICIENT = "CoinValue.SellPriceCoefficient";

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;

    /// <summary>What one piece brings, in coins.</summary>
    public int GetPrice(ResourceItemInfo info)
    {
        if (GetHardcodedValueIfExists(info.Type) is >= 0 and var value) return value;
        if (info.CoinValue != 0) return info.CoinValue;
        var worth = _buildingInfoManager.GetCumulativeCoinValue(info.Type);
        return (int)MathF.Ceiling(_configurationManager.GetFloatConfiguration(COINCOEFFICIENT, 0) * worth);
    }

    /// <summary>Takes the goods and promises the coins.</summary>
    /// <returns>The coins; none, and nothing has changed, if the player hasn't so many of it.</returns>
    public PromisedReward? Sell(ResourceItemInfo info, int amount)
    {
        var goods = new ExchangeData(ExchangeType.ResourceItem, info.Type, -amount);
        if (amount < 1 || !_exchangeManagerWrapper.ProcessAtomic(goods, LogConstants.INVENTORY_SELL_ITEM, info.Type)) return null;
        LogManager.LogAction(LogConstants.INVENTORY_SELL_ITEM, info.Type);
        return _exchangeManagerWrapper.Commit(
            new ExchangeData(ExchangeType.Score, ScoreType.Coin, GetPrice(info) * amount), LogConstants.INVENTORY_SELL_ITEM, info.Type);
    }

    /// <summary>Wheat has its price whatever the content says. -1 for everything else.</summary>
    public static int GetHardcodedValueIfExists(int type) => type == GoodsIds.Wheat ? 2 : -1;
}
