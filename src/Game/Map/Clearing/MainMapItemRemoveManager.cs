/*
 * Takes requests to clear map items and decides which way each one goes. TryRemoveMapItem turns
 * away items the queue has already sent or holds, then offers the rest to the instant clearings,
 * and only what those leave undecided is checked against the player's energy and queued. Nothing
 * is paid here: the energy check only decides whether the item may wait in the queue. Most other
 * methods pass straight on to the queue, the prices or the power-up clearing. Initialize has to
 * run before popups can affect the queue.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Clearing;

/// <inheritdoc cref="IMapItemRemoveManager"/>
public sealed class MainMapItemRemoveManager : IMapItemRemoveManager, IInitializable, IInterruptible
{
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly ClearingPrices _prices = null!;
    [Inject] private readonly ClearingQueue _queue = null!;
    [Inject] private readonly InstantClearings _instantClearings = null!;
    [Inject] private readonly PowerUpClearing _powerUpClearing = null!;

    public int GetRequiredEnergy(MapItemDefinition mapItemDefinition) => _prices.GetRequiredEnergy(mapItemDefinition);
    public int GetRequiredEnergyNonBuffed(MapItemDefinition mapItemDefinition) => _prices.GetRequiredEnergyNonBuffed(mapItemDefinition);

    /// <summary>
    /// True means the request was taken up, not that the item is gone. A repeated request for a
    /// waiting item returns false, though it does remind the queue.
    /// </summary>
    public bool TryRemoveMapItem(MapItem mapItem, bool isApplicationQuiting, bool partialRemovable)
    {
        if (_queue.HasSent(mapItem)) return false;
        if (_queue.Contains(mapItem))
        {
            _queue.Remind(mapItem);
            return false;
        }

        // TryBegin has three answers: true or false is final, and only null lets the item go on to
        // TryQueue.
        return _instantClearings.TryBegin(mapItem, isApplicationQuiting) ?? TryQueue(mapItem, partialRemovable);
    }

    /// <summary>
    /// Nobody is sent, so the sequence gets no character and a callback that does nothing.
    /// </summary>
    public void RemoveMapItemWithNoAction(MapItem mapItem) => _container.New<TimerRemoveSequence>().StartSequence(mapItem, null, () => { });
    public void MakeInteractableAllQueuedItems() => _queue.MakeInteractableAllQueuedItems();
    public void RemoveMapItemsWithPowerUp(List<MapItem> mapItems) => _powerUpClearing.Remove(mapItems);
    public bool IsQueueEmpty() => _queue.IsEmpty;
    public bool IsBusy(CharacterController character) => _queue.IsBusy(character);
    public bool IsMapItemInQueue(MapItem mapItem) => _queue.Contains(mapItem);

    public void Initialize() => _signalBus.Subscribe<PopupStateChangeSignal>(signal =>
    {
        if (signal.PopupData != null) MakeInteractableAllQueuedItems();
    });

    /// <summary>Nobody calls it, for this is no component: people go on with what waits while the player is at the merge table.</summary>
    public void LockInterrupt() => _queue.Clear();
    public void UnlockInterrupt() { }

    private bool TryQueue(MapItem mapItem, bool partialRemovable)
    {
        var (energy, price) = (_energyManager.GetEnergy(ScoreType.Energy), _prices.GetRequiredEnergy(mapItem.Definition));
        // With 3 energy and a price of 10, a request that allows partial clearing passes here,
        // while one that doesn't fires the signal and ends.
        if (energy < price && !partialRemovable)
        {
            _signalBus.Fire(new MapItemEnergyInsufficientSignal("MapItem.NonPartial.Remove"));
            return false;
        }

        // Partial clearing needs at least something to pay with: 0 energy against a price of 10 is
        // refused without a signal, but a price of 0 still gets through.
        if (energy == 0 && price != 0) return false;
        _queue.Add(mapItem);
        return true;
    }
}
