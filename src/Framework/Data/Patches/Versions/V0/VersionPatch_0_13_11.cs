/*
 * Gives the things of a save the definition ids that PlacesOf0_13 lists for their map and cell,
 * and carries their timers over to those ids. NamedSave holds the records, and NameAll runs the
 * steps in a fixed order, because later ones read ids that earlier ones wrote. Kinds with a table
 * go through the generic Name, which sets ids, renames or removes timers and then drops things
 * without an id. Beds at home are numbered instead and lend their ids to the farms there. Last,
 * unlocks and items that are no longer essential are derived from the named records, the timers
 * and the cleared cells.
 */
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

    /// <summary>
    /// Returns a reference, so one lambda for each kind lets Name both read the id and write it; a
    /// Func can't return by ref.
    /// </summary>
    private delegate ref string? IdOf<TThing>(TThing thing);

    protected override void Change(IDataStorageModifier save) => new NamedSave(save).NameAll();

    /// <summary>The records of one save, while their things get their ids.</summary>
    private sealed class NamedSave(IDataStorageModifier save)
    {
        private readonly WispTimeEntryData _wispTimeEntryData = save.Get<WispTimeEntryData>();
        private readonly WispProductionsByMapData _wispProductionsByMap = save.Get<WispProductionsByMapData>();
        private readonly WispAnimalBuildingsByMapData _wispAnimalBuildingsByMap = save.Get<WispAnimalBuildingsByMapData>();
        private readonly WispMerchantsByMapData _wispMerchantsByMapData = save.Get<WispMerchantsByMapData>();
        private readonly WispEncountersByMapData _wispEncountersByMapData = save.Get<WispEncountersByMapData>();
        private readonly WispFurnacesByMapData _wispFurnacesByMapData = save.Get<WispFurnacesByMapData>();
        private readonly WispCustomStatesByMapData _wispCustomStatesByMap = save.Get<WispCustomStatesByMapData>();
        private readonly WispRestorationsByMapData _wispRestorationsByMap = save.Get<WispRestorationsByMapData>();
        private readonly WispMapPlacementsDictData _wispMapPlacementsDict = save.Get<WispMapPlacementsDictData>();
        private readonly WispFarmsByMapData _wispFarmsByMap = save.Get<WispFarmsByMapData>();
        private readonly WispUnlockCollectionData _wispUnlockCollection = save.Get<WispUnlockCollectionData>();
        private readonly WispNoLongerEssentialMapItemsData _wispNoLongerEssentialMapItems = save.Get<WispNoLongerEssentialMapItemsData>();
        private readonly WispMapClearDictData _wispMapClearDictData = save.Get<WispMapClearDictData>();

        public void NameAll()
        {
            // Placements must come before farms, which take their ids from the beds. Unlocks must
            // come after workshops and restorations: before that, timer keys still begin with a
            // cell and ruins may have no id.
            FixProductionBuildingsData();
            FixAnimalBuildingsData();
            FixMerchantData();
            FixEncountersData();
            FixFurnaceData();
            FixCustomStatesData();
            FixRestorationsData();
            FixPlacementsData();
            FixFarmsData();
            AddUnlocksData();
            AddNoLongerEssentialsData();
        }

        private void FixProductionBuildingsData() => Name(_wispProductionsByMap.ProductionsOfMapDict, map => map.Productions,
            PlacesOf0_13.Productions, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId,
            map => OldTimers.Productions + map);

        private void FixAnimalBuildingsData() => Name(_wispAnimalBuildingsByMap.AnimalBuildingsOfMapDict, map => map.AnimalBuildings,
            PlacesOf0_13.Animals, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId,
            map => OldTimers.Animals + map);

        /// <summary>
        /// The owner name of merchant timers holds no map index, so the function ignores its
        /// argument.
        /// </summary>
        private void FixMerchantData() => Name(_wispMerchantsByMapData.MerchantsOfMapDict, map => map.Merchants,
            PlacesOf0_13.Merchants, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId,
            _ => "MerchantManagerSending");

        /// <summary>
        /// No timer owner is passed, so Name leaves the timers alone for this kind.
        /// </summary>
        private void FixEncountersData() => Name(_wispEncountersByMapData.EncountersOfMapDict, map => map.Encounters,
            PlacesOf0_13.Encounters, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);

        private void FixFurnaceData() => Name(_wispFurnacesByMapData.FurnacesOfMapDict, map => map.Furnaces,
            PlacesOf0_13.Furnaces, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId,
            map => OldTimers.Furnaces + map);

        private void FixCustomStatesData() => Name(_wispCustomStatesByMap.CustomStatesOfMapDict, map => map.CustomStates,
            PlacesOf0_13.CustomStates, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);

        private void FixRestorationsData()
        {
            // This has to run first: Name removes ruins without an id, and the id made from the
            // cell keeps these in the save. Where the table does know the cell, Name still
            // overwrites that id.
            NameByCell(_wispRestorationsByMap.RestorationsOfMap);
            Name(_wispRestorationsByMap.RestorationsOfMap, map => map.MapItemRestorations,
                PlacesOf0_13.Restorations, thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId);
        }

        /// <summary>What the player has placed themselves has no designer, so it is counted.</summary>
        private void FixPlacementsData()
        {
            var beds = BedsAtHome;
            // The number is the place in the saved list, counted from 0, so the third bed ends in
            // -2. The order of the list must not change before this.
            for (var i = 0; i < beds.Count; i++)
                beds[i].MapItemDefinitionId =
                    string.Create(CultureInfo.InvariantCulture, $"PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-{i}");
        }

        private void FixFarmsData() => Name(_wispFarmsByMap.FarmsOfMapDict, map => map.Farms,
            WithBeds(PlacesOf0_13.Farms, BedsAtHome), thing => new(thing.X, thing.Y), thing => ref thing.MapItemDefinitionId,
            map => OldTimers.Farms + map, isFarm: true);

        /// <summary>
        /// Gives an empty list if the home map has no placements. Then no farm there gets an id
        /// from a bed, and those without one are removed.
        /// </summary>
        private List<WispMapPlacementData> BedsAtHome =>
            _wispMapPlacementsDict.MapPlacements.GetValueOrDefault(PlacesOf0_13.BASE_MAP_INDEX)?.Placements ?? [];

        private void AddUnlocksData()
        {
            // Both queries are lazy and run only in the loop below, which writes to neither of
            // their sources. The id can't be null here, since Name has removed the ruins without
            // one.
            var begun = _wispRestorationsByMap.RestorationsOfMap.Values
                .SelectMany(map => map.MapItemRestorations).Where(ruin => ruin.Stage >= 1).Select(ruin => ruin.MapItemDefinitionId!);
            // A renamed key has the id as its first piece before the semicolon, so a workshop with
            // a running timer counts as unlocked.
            var working = _wispTimeEntryData.TimeEntryList.Values
                .Where(timer => timer.ClientName?.StartsWith(OldTimers.Productions, StringComparison.Ordinal) == true)
                .Select(timer => timer.ClientObjectKey!.Split(';')[0])
                .Where(id => !int.TryParse(id, CultureInfo.InvariantCulture, out _)); // a cell: that workshop isn't in the save
            // Assigning by key keeps one entry with amount 1, even if several slots of a workshop
            // yield the same id; an entry already there is replaced.
            foreach (var id in begun.Concat(working)) _wispUnlockCollection.UnlockMap[id] = new() { DefinitionId = id, Amount = 1 };
        }

        private void AddNoLongerEssentialsData()
        {
            foreach (var (map, things) in PlacesOf0_13.Essentials)
                _wispNoLongerEssentialMapItems.NoLongerEssentialMapItemDefinitionIds.AddRange(
                    things.Where(thing => IsPositionCleared(map, thing.Key)).Select(thing => thing.Value));
        }

        /// <summary>
        /// A map without clear data gives null, which counts as not cleared.
        /// </summary>
        private bool IsPositionCleared(string mapIndex, Vector2I cell) =>
            _wispMapClearDictData.MapClears.GetValueOrDefault(mapIndex)?.IsCleared(cell.X, cell.Y) == true;

        /// <param name="isFarm">The keys of their timers have lost a number at the end.</param>
        private void Name<TMap, TThing>(
            Dictionary<string, TMap> maps, Func<TMap, List<TThing>> thingsOf, Dictionary<string, Dictionary<Vector2I, string>> places,
            Func<TThing, Vector2I> cellOf, IdOf<TThing> idOf, Func<string, string>? timersOf = null, bool isFarm = false)
        {
            foreach (var (index, map) in maps)
            {
                // A map that the tables don't list gets an empty lookup, so only things that
                // already carry an id survive there.
                var (things, known) = (thingsOf(map), places.GetValueOrDefault(index) ?? []);
                foreach (var thing in things)
                    if (known.TryGetValue(cellOf(thing), out var id)) idOf(thing) = id;
                // Timers are handled between naming and removal: they need the new ids, but also
                // the things without one, whose timers must be deleted while their cells are still
                // known.
                if (timersOf != null)
                    NameTimers(_wispTimeEntryData, timersOf(index), [.. things.Select(thing => (cellOf(thing), idOf(thing)))], isFarm);
                things.RemoveAll(thing => string.IsNullOrEmpty(idOf(thing)));
            }
        }
    }

    /// <summary>
    /// We have lost their map, so these ruins get an id that tells their cell. No building finds its record by that, but whoever knows the
    /// old map can still give it the right one.
    /// </summary>
    private static void NameByCell(Dictionary<string, WispRestorationsOfMapData> maps)
    {
        // Ids that are already set stay. A ruin at 4, 9 on an island X would become
        // RestorableBuilding_X_4_9.
        foreach (var index in PlacesOf0_13.IslandsWithOtherRuins)
            foreach (var ruin in maps.GetValueOrDefault(index)?.MapItemRestorations ?? [])
                if (string.IsNullOrEmpty(ruin.MapItemDefinitionId))
                    ruin.MapItemDefinitionId = string.Create(CultureInfo.InvariantCulture, $"RestorableBuilding_{index}_{ruin.X}_{ruin.Y}");
    }

    private static void NameTimers(WispTimeEntryData timers, string owner, List<(Vector2I Cell, string? Id)> things, bool isFarm)
    {
        foreach (var (key, timer) in timers.TimeEntryList)
        {
            if (timer.ClientName != owner) continue;
            foreach (var (cell, id) in things)
            {
                // Null means that the key doesn't belong to this cell, so the next thing is tried;
                // otherwise rest is what follows the cell and is kept behind the new id.
                if (OldTimers.AfterCell(timer.ClientObjectKey, OldTimers.Cell(cell.X, cell.Y)) is not { } rest) continue;
                // A thing without an id takes its timer with it. For farms the last character of
                // rest is cut, and the length check keeps an empty rest from throwing.
                if (string.IsNullOrEmpty(id)) timers.TimeEntryList.Remove(key);
                else timer.ClientObjectKey = id + (isFarm && rest.Length > 0 ? rest[..^1] : rest);
                // A timer belongs to one thing, and its key has just been replaced or removed, so
                // no other cell may be tried on it.
                break;
            }
        }
    }

    private static Dictionary<string, Dictionary<Vector2I, string>> WithBeds(
        Dictionary<string, Dictionary<Vector2I, string>> farms, List<WispMapPlacementData> beds)
    {
        var home = new Dictionary<Vector2I, string>();
        // The beds must have their ids by now. If two share a cell, the later one wins.
        foreach (var bed in beds) home[new(bed.X, bed.Y)] = bed.MapItemDefinitionId!;
        // Copies the outer dictionary, so the shared table keeps its own entry for the home map
        // while the result has the beds there.
        return new(farms) { [PlacesOf0_13.BASE_MAP_INDEX] = home };
    }
}
