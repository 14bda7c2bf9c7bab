using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Takes what an item costs. False: the player doesn't have it any more, and nothing was taken.</summary>
public sealed class PricePayment
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    /// <param name="mapItem">What it is paid for.</param>
    /// <param name="info">Its kind.</param>
    /// <param name="energy">How much.</param>
    /// <param name="reason">Under which number the log knows it.</param>
    public bool TryPayEnergy(MapItem mapItem, MapItemInfo info, int energy, int reason)
    {
        if (!_exchangeManagerWrapper.ProcessAtomic(
            new ExchangeData(ExchangeType.Score, ScoreType.Energy, -energy), reason, (int)info.Type,
            exchangeTransactionInfo: new Dictionary<string, object?> { [SpendGainInfoConstants.MAP_ITEM] = mapItem })) return false;
        LogManager.LogAction(reason, (int)info.Type, ClearingRewards.ExtraOf(mapItem, info));
        return true;
    }

    /// <summary>Out of the storage; true if nothing is asked for.</summary>
    public bool TryPayGoods(MapItem mapItem, MapItemInfo info)
    {
        if (info.NeededGoods is not { } needed) return true;
        var price = needed.Negative();
        if (!_exchangeManagerWrapper.ProcessAtomic(
            price, LogConstants.RESOURCEITEM_SPENT_ON_MAPITEM, extra: ClearingRewards.ExtraOf(mapItem, info))) return false;

        LogManager.LogAction(LogConstants.RESOURCEITEM_SPENT_ON_MAPITEM);
        _tweenManager.CreateSpendTweenFromWorldPosition<FloatingExchangeTween>(
            mapItem.GetUIAnchorPosition(), new BaseExchangeTweenData(price, price.Value.ToString(CultureInfo.InvariantCulture)));
        return true;
    }
}
