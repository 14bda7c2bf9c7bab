/*
 * Picks the sequence that plays once a character has reached an item, and starts exactly one per
 * call. Items that need goods are decided by the inventory alone, all others by comparing their
 * energy price with what the player has. The caller's onComplete is handed to whichever sequence
 * starts, even the one that does nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Somebody stands before an item: what the player has now decides what they do.</summary>
public sealed class ClearingArrival
{
    [Inject] private readonly Container _container = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly IMapItemRequirementChecker _requirements = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly ClearingPrices _prices = null!;

    public void Begin(MapItem mapItem, CharacterController character, Action onComplete)
    {
        var definition = mapItem.Definition;
        if (_mapItemInfoManager.GetInfo(definition)?.NeededGoods != null)
        {
            // Missing goods end in the idle sequence without the signal for insufficient energy.
            if (!_requirements.IsInventoryItemRequirementReady(definition)) DoNothing(mapItem, character, onComplete);
            else if (definition.ItemType == MapItemType.SpecialChest) Start<SpecialChestRemoveSequence>(mapItem, character, onComplete);
            else Start<FullMapItemRemoveWithResourceSequence>(mapItem, character, onComplete);
            return;
        }

        // Read once, before a sequence starts, so the checks below all use the amount held on
        // arrival.
        var (price, energy) = (_prices.GetRequiredEnergy(definition), _energyManager.GetEnergy(ScoreType.Energy));
        // For a price of 10, an energy of 10 clears it fully, 4 clears a destroyable item partly,
        // and 0 does nothing. A price of 0 always passes while energy isn't negative.
        if (energy >= price) Start<FullMapItemRemoveWithEnergySequence>(mapItem, character, onComplete);
        else if (energy > 0 && definition.IsDestroyable) Start<PartialMapItemRemoveSequence>(mapItem, character, onComplete);
        else
        {
            DoNothing(mapItem, character, onComplete);
            _signalBus.Fire(new MapItemEnergyInsufficientSignal("MapInteraction.Remove.Queue"));
        }

        // Also logged when the energy matches the price exactly: 10 for 10 counts, 11 for 10
        // doesn't. Free items are left out.
        if (price > 0 && energy <= price) LogManager.LogAction(LogConstants.ENERGY_FINISHED);
    }

    private void Start<T>(MapItem mapItem, CharacterController character, Action onComplete) where T : BaseMapItemRemoveSequence =>
        _container.New<T>().StartSequence(mapItem, character, onComplete);

    private void DoNothing(MapItem mapItem, CharacterController character, Action onComplete) =>
        _container.New<NoActionMadeSequence>().StartSequence(mapItem, character, onComplete);
}
