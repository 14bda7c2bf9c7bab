/*
 * Clears an item in part, for whatever energy the player has at the start. The energy is read
 * once, and that one number sets the share of rewards, the payment, the tokens and the record of
 * progress. Only after the payment succeeds are rewards paid and progress stored, both before the
 * work begins. When the work completes, End frees the item and reports that it still stands.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>The player pays all the energy they have, gets that share of the rewards, and owes the rest.</summary>
public sealed class PartialMapItemRemoveSequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly PricePayment _price = null!;
    [Inject] private readonly NoActionMadeSequence _noAction = null!;
    [Inject] private readonly ClearingPrices _prices = null!;
    [Inject] private readonly ItemWork _work = null!;
    [Inject] private readonly ClearingQueue _queue = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _interactionHandler = null!;

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        var definition = mapItem.Definition;
        var info = _mapItemInfoManager.GetInfo(definition)!; // it has a price
        var energy = _energyManager.GetEnergy(ScoreType.Energy);
        // Worked out before the progress is stored below, because it depends on what was cleared
        // earlier. With 4 energy against a price of 10, the share is for 4, and 4 is what gets
        // paid and recorded.
        var baseRewards = info.GetPartialBaseRewards(_prices.GetRequiredEnergy(definition), energy,
            _mapClearDataManager.GetPartiallyClearedData(definition));

        if (!_price.TryPayEnergy(mapItem, info, energy, LogConstants.ENERGY_SPENT_ON_MAPITEM_PARTIAL))
        {
            // Nothing was taken, so nothing is given or recorded; onComplete is handed on and End
            // doesn't run.
            _noAction.StartSequence(mapItem, character, onComplete);
            return;
        }

        var earned = Rewards.Pay(
            mapItem, info, [.. baseRewards, .. Rewards.GetLeaderboardTokens(definition.ItemType, energy)], GetMapItemRewardLogConstant());
        // Leaderboard tokens were paid too, but only the base rewards are recorded here.
        _mapClearDataManager.PartiallyRemoveMapItem(definition, energy, baseRewards);

        Rewards.CreateRewardTweensOnMapItem(mapItem, earned);
        _work.PlayRemoveSound(definition);
        _work.Begin(mapItem, character!, onHalfway: () => { }, onComplete: () => End(mapItem, character, onComplete)); // they were sent
    }

    /// <summary>Its bubble comes back with what is still owed.</summary>
    private void End(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        _prices.Forget(mapItem.Definition); // the next order is at the price of today
        Removal.LetGo(mapItem, character, onFree: () =>
        {
            // The item may be gone by the time it is free, and then no bubble may be shown for it.
            if (!mapItem.IsThere) return;
            _queue.MakeInteractableAllQueuedItems();
            _interactionHandler.ShowFocusedBasicMapItemUI(mapItem);
        });
        _signalBus.Fire(new MapItemRemoveProcessEndedSignal(mapItem, character, IsCompletelyRemoved: false));
        onComplete();
    }
}
