using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Work whose timer was lost would never end: it is done. What was half cleared begins anew.</summary>
public sealed class VersionPatch_0_12_5 : SavePatch
{
    private const int ProducingAnimal = 20;
    private const int ReadyAnimal = 30;

    public override Version PatchVersion { get; } = new(0, 12, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var timers = save.Get<WispTimeEntryData>();
        foreach (var map in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
                foreach (var slot in building.Slots)
                    if (slot.State == ProductionOrder.PRODUCING_SLOT
                        && !timers.Has(OldTimers.Productions + map.MapIndex, (0, building.X), (1, building.Y), (4, slot.SlotId)))
                        slot.State = ProductionOrder.COMPLETED_SLOT;

        foreach (var map in save.Get<WispFarmsByMapData>().FarmsOfMapDict.Values)
            foreach (var farm in map.Farms)
                if (farm.State == ProductionOrder.PRODUCING_SLOT
                    && !timers.Has(OldTimers.Farms + map.MapIndex, (0, farm.X), (1, farm.Y)))
                    farm.State = ProductionOrder.COMPLETED_SLOT;

        foreach (var map in save.Get<WispAnimalBuildingsByMapData>().AnimalBuildingsOfMapDict.Values)
            foreach (var building in map.AnimalBuildings)
                foreach (var slot in building.Slots)
                    if (slot.State == ProducingAnimal
                        && !timers.Has(OldTimers.Animals + map.MapIndex, (0, building.X), (1, building.Y), (4, slot.SlotId)))
                        slot.State = ReadyAnimal;

        foreach (var map in save.Get<WispMapClearDictData>().MapClears.Values) map.PartiallyClearedPositions.Clear();
    }
}
