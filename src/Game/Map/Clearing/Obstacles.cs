using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Encounters;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>What becomes of a thing in the way when the game opens the way by itself.</summary>
public sealed class Obstacles
{
    [Inject] private readonly IEncounterProgress _encounters = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly OwedRewards _owedRewards = null!;

    public IEnumerable<IService> Needs => [_encounters, _restorationManager, .. _owedRewards.Needs];

    /// <summary>
    /// An encounter ends, a ruin is made whole. Nobody asked for the rest to go, so only what can't be done without pays; the caller
    /// takes it away.
    /// </summary>
    public void AutoCompleteItemIfNeeded(MapItemDefinition itemToBeCleared)
    {
        if (itemToBeCleared.ItemType.IsEncounter()) _encounters.AutoCompleteEncounter(itemToBeCleared.MapIndex, itemToBeCleared);
        else if (itemToBeCleared.ItemType.IsRestorableBuilding())
            _restorationManager.AutoCompleteRestoration(itemToBeCleared.MapIndex, itemToBeCleared);
        else if (itemToBeCleared.ItemType.IsBasicMapItem() && itemToBeCleared.IsEssential) _owedRewards.Give(itemToBeCleared);
    }
}
