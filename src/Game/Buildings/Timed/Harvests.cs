using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>Gives what has grown or was laid.</summary>
public sealed class Harvests
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryCapacityCheckerManager _inventoryCapacityCheckerManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly GoodsFlights _flights = null!;
    [Inject] private readonly TouchSounds _touchSounds = null!;

    /// <summary>
    /// Goods, experience and what else was found, all in this call, so that no save knows the one without the other. False, and the
    /// player knows why, if there is no room.
    /// </summary>
    /// <param name="product">The goods.</param>
    /// <param name="experience">For gathering them.</param>
    /// <param name="source">What they are gathered from.</param>
    /// <param name="reason">Stands in the logs.</param>
    /// <param name="place">Where they fly off.</param>
    /// <param name="rewardPackId">What may lie beside them.</param>
    public bool TryGive(ExchangeData product, int experience, ExchangeSource source, int reason, Vector3 place, int? rewardPackId = null)
    {
        if (!_inventoryCapacityCheckerManager.CanCommit(product, source, notifyFails: true)) return false;
        var star = new ExchangeData(ExchangeType.Score, ScoreType.Experience, experience);
        if (!_exchangeManagerWrapper.ProcessAtomic([product, star], reason, product.SubType)) return false;

        var finds = rewardPackId is { } pack ? _rewardPackManager.GetCappedRewards(pack).WithoutNothing() : [];
        if (finds.Count > 0 && !_exchangeManagerWrapper.ProcessAtomic(finds, reason, product.SubType)) finds = [];
        LogManager.LogAction(reason, product.SubType);
        _flights.Gain([product, star, .. finds], place);
        _touchSounds.Play("harvest");
        return true;
    }
}
