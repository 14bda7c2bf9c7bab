/*
 * Gives the slots of each workshop in a save a new start order, worked out from their states and
 * timers. `Renumber` goes through the maps and buildings and hands one counter from step to step,
 * so completed slots get the lowest numbers and producing ones go on from there. Slots in a state
 * other than these three keep the number they have.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>In which order the places of a workshop began: first those that are done, then those that end first.</summary>
internal static class ProductionOrder
{
    /// <summary>What the places of workshops do. The beds of farms count in the same way.</summary>
    public const int PRODUCING_SLOT = 10;

    /// <inheritdoc cref="PRODUCING_SLOT"/>
    public const int COMPLETED_SLOT = 20;

    private const int EMPTY_SLOT = 0;

    public static void Renumber(IDataStorageModifier save)
    {
        var timers = save.Get<WispTimeEntryData>();
        foreach (var map in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
            {
                // Begins anew for each building. Two completed slots get 1 and 2; of two producing
                // ones that end at 10:05 and 10:02, the latter gets 3 and the former 4.
                var nextProducingOrder = 1;
                SetEmptySlotsProducingOrder(building);
                SetCompletedSlotsProducingOrder(building, ref nextProducingOrder);
                SetProducingSlotsProducingOrder(timers, map.MapIndex, building, ref nextProducingOrder);
            }
    }

    private static void SetEmptySlotsProducingOrder(WispProductionData building)
    {
        // Lies below the counter's first number, so an empty slot can't be taken for one in the
        // queue.
        foreach (var slot in building.Slots.Where(slot => slot.State == EMPTY_SLOT)) slot.ProducingStartOrder = -1;
    }

    private static void SetCompletedSlotsProducingOrder(WispProductionData building, ref int nextProducingOrder)
    {
        foreach (var slot in building.Slots.Where(slot => slot.State == COMPLETED_SLOT)) slot.ProducingStartOrder = nextProducingOrder++;
    }

    /// <summary>Those without a timer, or with one that nobody can read, come first.</summary>
    private static void SetProducingSlotsProducingOrder(
        WispTimeEntryData timers, string? mapIndex, WispProductionData building, ref int nextProducingOrder)
    {
        // The sort is stable: slots with equal ends, or with none, stay in the order of the list.
        foreach (var slot in building.Slots.Where(slot => slot.State == PRODUCING_SLOT)
            .OrderBy(slot => EndOf(timers, mapIndex, building, slot)))
            slot.ProducingStartOrder = nextProducingOrder++;
    }

    private static DateTime? EndOf(WispTimeEntryData timers, string? map, WispProductionData building, WispProductionSlotData slot)
    {
        // If several timers bear this key, the last one counts.
        var key = GenerateClientObjectKey(building, slot);
        var timer = timers.TimeEntryList.Values.LastOrDefault(timer => timer.ClientName == OldTimers.Productions + map
            && timer.ClientObjectKey == key);
        // Null sorts before any date. A begin of 10:00 with 300 seconds ends at 10:05.
        return DateTime.TryParse(timer?.BeginDate, CultureInfo.InvariantCulture, out var begin)
            ? begin.AddSeconds(timer!.DurationSeconds)
            : null;
    }

    /// <summary>
    /// Must equal the stored key character by character, or the slot counts as one without a timer
    /// and moves to the front.
    /// </summary>
    private static string GenerateClientObjectKey(WispProductionData building, WispProductionSlotData slot) =>
        string.Create(CultureInfo.InvariantCulture,
            $"{building.MapItemDefinitionId};ProductionBuilding;{building.ProductionBuildingType};{slot.SlotId}");
}
