/*
 * Compares the saved work of workshops, farms and animal buildings with the timers of the same
 * save, and marks as done what claims to be in progress but has no timer. Change fetches the
 * timers once and hands them to three methods, which walk map by map and ask a lookup made for
 * their kind. Timers are only read here, while states are changed in place. The last step needs no
 * timers and empties the lists of partly cleared cells.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Work whose timer was lost would never end: it is done. What was half cleared begins anew.</summary>
public sealed class VersionPatch_0_12_5 : SavePatch
{
    /// <summary>
    /// Animal slots are checked against these two numbers, not the ProductionOrder states of
    /// workshops and farms: a slot at 20 without a timer goes to 30.
    /// </summary>
    private const int ProducingAnimal = 20;
    private const int ReadyAnimal = 30;

    public override Version PatchVersion { get; } = new(0, 12, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var timers = save.Get<WispTimeEntryData>();
        FixProductionBuildingSlotsData(save.Get<WispProductionsByMapData>(), timers);
        FixFarmsData(save.Get<WispFarmsByMapData>(), timers);
        FixAnimalBuildingsData(save.Get<WispAnimalBuildingsByMapData>(), timers);
        ClearPartiallyClearedPositionsData(save.Get<WispMapClearDictData>());
    }

    private static void FixProductionBuildingSlotsData(WispProductionsByMapData productions, WispTimeEntryData timers)
    {
        // The state is tested first, so a timer is looked up only for a slot that is producing; a
        // slot that still has one is left as it is.
        foreach (var map in productions.ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
                foreach (var slot in building.Slots)
                    if (slot.State == ProductionOrder.PRODUCING_SLOT
                        && !IsProductionSlotTimerAvailable(timers, map.MapIndex, building.X, building.Y, slot.SlotId))
                        slot.State = ProductionOrder.COMPLETED_SLOT;
    }

    private static void FixFarmsData(WispFarmsByMapData farms, WispTimeEntryData timers)
    {
        foreach (var map in farms.FarmsOfMapDict.Values)
            foreach (var farm in map.Farms)
                if (farm.State == ProductionOrder.PRODUCING_SLOT && !IsFarmTimerAvailable(timers, map.MapIndex, farm.X, farm.Y))
                    farm.State = ProductionOrder.COMPLETED_SLOT;
    }

    private static void FixAnimalBuildingsData(WispAnimalBuildingsByMapData animalBuildings, WispTimeEntryData timers)
    {
        foreach (var map in animalBuildings.AnimalBuildingsOfMapDict.Values)
            foreach (var building in map.AnimalBuildings)
                foreach (var slot in building.Slots)
                    if (slot.State == ProducingAnimal
                        && !IsAnimalSlotTimerAvailable(timers, map.MapIndex, building.X, building.Y, slot.SlotId))
                        slot.State = ReadyAnimal;
    }

    private static void ClearPartiallyClearedPositionsData(WispMapClearDictData ground)
    {
        foreach (var map in ground.MapClears.Values) map.PartiallyClearedPositions.Clear();
    }

    /// <summary>
    /// The owner name ends with the map index, so equal cells on two maps stay apart; the slot id
    /// tells apart the places of one building.
    /// </summary>
    private static bool IsProductionSlotTimerAvailable(WispTimeEntryData timers, string? mapIndex, int x, int y, int slotId) =>
        timers.Has(OldTimers.Productions + mapIndex, (0, x), (1, y), (4, slotId));

    /// <summary>
    /// A farm holds its state itself and has no slots, so map and cell are enough.
    /// </summary>
    private static bool IsFarmTimerAvailable(WispTimeEntryData timers, string? mapIndex, int x, int y) =>
        timers.Has(OldTimers.Farms + mapIndex, (0, x), (1, y));

    private static bool IsAnimalSlotTimerAvailable(WispTimeEntryData timers, string? mapIndex, int x, int y, int slotId) =>
        timers.Has(OldTimers.Animals + mapIndex, (0, x), (1, y), (4, slotId));
}
