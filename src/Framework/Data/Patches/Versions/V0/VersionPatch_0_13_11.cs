using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>
/// Until then a save knew things by their cell, since then by the id that designers gave them. What stands in no table of
/// that time can't be told any more and goes, with its timers; only ruins stay where the table itself has gaps.
/// </summary>
public sealed class VersionPatch_0_13_11 : SavePatch
{
    public override Version PatchVersion { get; } = new(0, 13, 11);

    private delegate ref string? IdOf<TThing>(TThing thing);

    protected override void Change(IDataStorageModifier save)
    {
        var timers = save.Get<WispTimeEntryData>();
        NameAll(save.Get<WispProductionsByMapData>().ProductionsOfMapDict, map => map.Productions, PlacesOf0_13.Productions,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId, timers, map => OldTimers.Productions + map);
        NameAll(save.Get<WispAnimalBuildingsByMapData>().AnimalBuildingsOfMapDict, map => map.AnimalBuildings, PlacesOf0_13.Animals,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId, timers, map => OldTimers.Animals + map);
        NameAll(save.Get<WispMerchantsByMapData>().MerchantsOfMapDict, map => map.Merchants, PlacesOf0_13.Merchants,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId, timers, _ => "MerchantManagerSending");
        NameAll(save.Get<WispEncountersByMapData>().EncountersOfMapDict, map => map.Encounters, PlacesOf0_13.Encounters,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);
        NameAll(save.Get<WispFurnacesByMapData>().FurnacesOfMapDict, map => map.Furnaces, PlacesOf0_13.Furnaces,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId, timers, map => OldTimers.Furnaces + map);
        NameAll(save.Get<WispCustomStatesByMapData>().CustomStatesOfMapDict, map => map.CustomStates, PlacesOf0_13.CustomStates,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);
        NameByCell(save.Get<WispRestorationsByMapData>().RestorationsOfMap);
        NameAll(save.Get<WispRestorationsByMapData>().RestorationsOfMap, map => map.MapItemRestorations, PlacesOf0_13.Restorations,
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);
        NameAll(save.Get<WispFarmsByMapData>().FarmsOfMapDict, map => map.Farms, WithBeds(PlacesOf0_13.Farms, NumberBeds(save)),
            thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId, timers, map => OldTimers.Farms + map, isFarm: true);
        AddUnlocksData(save, timers);
        AddNoLongerEssentialsData(save);
    }

    /// <summary>
    /// We have lost their map, so these ruins get an id that tells their cell. No building finds its record by that, but whoever knows the
    /// old map can still give it the right one.
    /// </summary>
    private static void NameByCell(Dictionary<string, WispRestorationsOfMapData> maps)
    {
        foreach (var index in PlacesOf0_13.IslandsWithOtherRuins)
            foreach (var ruin in maps.GetValueOrDefault(index)?.MapItemRestorations ?? [])
                if (string.IsNullOrEmpty(ruin.MapItemDefinitionId))
                    ruin.MapItemDefinitionId = string.Create(CultureInfo.InvariantCulture, $"RestorableBuilding_{index}_{ruin.X}_{ruin.Y}");
    }

    /// <param name="isFarm">The keys of their timers have lost a number at the end.</param>
    private static void NameAll<TMap, TThing>(
        Dictionary<string, TMap> maps, Func<TMap, List<TThing>> thingsOf, Dictionary<string, Dictionary<Vector2I, string>> places,
        Func<TThing, Vector2I> cellOf, IdOf<TThing> idOf, WispTimeEntryData? timers = null, Func<string, string>? timersOf = null,
        bool isFarm = false)
    {
        foreach (var (index, map) in maps)
        {
            var (things, known) = (thingsOf(map), places.GetValueOrDefault(index) ?? []);
            foreach (var thing in things)
                if (known.TryGetValue(cellOf(thing), out var id)) idOf(thing) = id;
            if (timers != null) NameTimers(timers, timersOf!(index), [.. things.Select(thing => (cellOf(thing), idOf(thing)))], isFarm);
            things.RemoveAll(thing => string.IsNullOrEmpty(idOf(thing)));
        }
    }

    private static void NameTimers(WispTimeEntryData timers, string owner, List<(Vector2I Cell, string? Id)> things, bool isFarm)
    {
        foreach (var (key, timer) in timers.TimeEntryList)
        {
            if (timer.ClientName != owner) continue;
            foreach (var (cell, id) in things)
            {
                if (OldTimers.AfterCell(timer.ClientObjectKey, cell.X, cell.Y) is not { } rest) continue;
                if (string.IsNullOrEmpty(id)) timers.TimeEntryList.Remove(key);
                else timer.ClientObjectKey = id + (isFarm && rest.Length > 0 ? rest[..^1] : rest);
                break;
            }
        }
    }

    /// <summary>What the player has placed themselves has no designer, so it is counted.</summary>
    private static List<WispMapPlacementData> NumberBeds(IDataStorageModifier save)
    {
        var beds = save.Get<WispMapPlacementsDictData>().MapPlacements.GetValueOrDefault("Base")?.Placements ?? [];
        for (var i = 0; i < beds.Count; i++)
            beds[i].MapItemDefinitionId = string.Create(CultureInfo.InvariantCulture, $"PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-{i}");
        return beds;
    }

    private static Dictionary<string, Dictionary<Vector2I, string>> WithBeds(
        Dictionary<string, Dictionary<Vector2I, string>> farms, List<WispMapPlacementData> beds)
    {
        var home = new Dictionary<Vector2I, string>();
        foreach (var bed in beds) home[new(bed.X, bed.Y)] = bed.MapItemDefinitionId!;
        return new(farms) { ["Base"] = home };
    }

    private static void AddUnlocksData(IDataStorageModifier save, WispTimeEntryData timers)
    {
        var unlocks = save.Get<WispUnlockCollectionData>().UnlockMap;
        var begun = save.Get<WispRestorationsByMapData>().RestorationsOfMap.Values
            .SelectMany(map => map.MapItemRestorations).Where(ruin => ruin.Stage >= 1).Select(ruin => ruin.MapItemDefinitionId!);
        var working = timers.TimeEntryList.Values
            .Where(timer => timer.ClientName?.StartsWith(OldTimers.Productions, StringComparison.Ordinal) == true)
            .Select(timer => timer.ClientObjectKey!.Split(';')[0])
            .Where(id => !int.TryParse(id, CultureInfo.InvariantCulture, out _)); // a cell: that workshop isn't in the save
        foreach (var id in begun.Concat(working)) unlocks[id] = new() { DefinitionId = id, Amount = 1 };
    }

    private static void AddNoLongerEssentialsData(IDataStorageModifier save)
    {
        var ground = save.Get<WispMapClearDictData>().MapClears;
        var ids = save.Get<WispNoLongerEssentialMapItemsData>().NoLongerEssentialMapItemDefinitionIds;
        foreach (var (map, things) in PlacesOf0_13.Essentials)
            if (ground.TryGetValue(map, out var cleared))
                ids.AddRange(things.Where(thing => cleared.IsCleared(thing.Key.X, thing.Key.Y)).Select(thing => thing.Value));
    }
}
