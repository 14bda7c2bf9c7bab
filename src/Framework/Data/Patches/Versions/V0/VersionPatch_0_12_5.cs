using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>Work whose timer was lost would never end: it is done. What was half cleared begins anew.</summary>
public sealed class VersionPatch_0_12_5 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 12, 5);

    protected override void Change(IDataStorageModifier save)
    {
        var timers = save.Get<WispTimeEntryData>();
        foreach (var map in save.Get<WispProductionsByMapData>().ProductionsOfMapDict.Values)
            foreach (var building in map.Productions)
                foreach (var slot in building.Slots)
                    if (slot.State == 10
                        && !timers.Has(OldTimers.Productions + map.MapIndex, (0, building.X), (1, building.Y), (4, slot.SlotId)))
                        slot.State = 20;

        foreach (var map in save.Get<WispFarmsByMapData>().FarmsOfMapDict.Values)
            foreach (var farm in map.Farms)
                if (farm.State == 10 && !timers.Has("FarmManager-Map" + map.MapIndex, (0, farm.X), (1, farm.Y))) farm.State = 20;

        foreach (var map in save.Get<WispAnimalBuildingsByMapData>().AnimalBuildingsOfMapDict.Values)
            foreach (var building in map.AnimalBuildings)
                foreach (var slot in building.Slots)
                    if (slot.State == 20
                        && !timers.Has("AnimalBuildingManager-Map" + map.MapIndex, (0, building.X), (1, building.Y),
                        (4, slot.SlotId))) slot.State = 30;

        foreach (var map in save.Get<WispMapClearDictData>().MapClears.Values) map.PartiallyClearedPositions.Clear();
    }
}
