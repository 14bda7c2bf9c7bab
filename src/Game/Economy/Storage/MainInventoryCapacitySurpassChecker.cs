/*
 * Decides whether a group of exchanges may be committed, going by the fill and capacity that the
 * capacity controller keeps. Held locks and bypassing sources pass first, and after them only
 * goods that take room are weighed.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Economy.Storage;

/// <summary>Refuses goods for which there is no room. Until the storage is full, a claim passes as a whole.</summary>
public sealed class MainInventoryCapacitySurpassChecker : ExchangeCommitChecker, IInventoryCapacitySurpassChecker
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IInventoryCapacityBoundChecker _boundChecker = null!;
    [Inject] private readonly IInventoryCapacityController _capacityController = null!;

    private readonly StringLockBin _alwaysSurpassLockBin = new();

    public override IReadOnlyList<IService?> GetDependencies() => [_boundChecker, _capacityController];

    public void AddAlwaysSurpassLock(string key) => _alwaysSurpassLockBin.Add(key);
    public void RemoveAlwaysSurpassLock(string key) => _alwaysSurpassLockBin.Remove(key);

    protected override bool CanCommitExchangesInternal(IReadOnlyList<ExchangeData> exchanges, ExchangeSource source)
    {
        if (_alwaysSurpassLockBin.IsLocked() || InventoryCapacityBypasserDetails.IsBypasser(source)) return true;
        var bound = exchanges.Where(exchange => _boundChecker.IsCapacityBoundExchange(exchange.Type, exchange.SubType)).ToList();
        // Coins or goods that need no room pass even when the storage is full.
        if (bound.Count == 0) return true;
        var sum = bound.Sum(exchange => exchange.Value);
        // While IsFull is false the size of the claim isn't looked at, so a gain may carry the
        // fill past the capacity. Once it is true a gain is refused, but a swap that sums to 0
        // passes at 50 of 50.
        return !_capacityController.IsFull
            || (sum <= 0 && _capacityController.FilledCapacity + sum <= _capacityController.Capacity);
    }

    protected override void NotifyCommitFailedListeners() => _signalBus.Fire<InventoryCapacitySurpassForbiddenSignal>();
}
