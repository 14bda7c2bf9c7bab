/*
 * Fills the records of a save with made-up progress of fixed size, the same on each run. Fill
 * first writes what belongs to the player as a whole, then gives each map its own entries through
 * the helper methods, and at last reports the records to the caller. It changes the objects it is
 * given and expects one record of each type it asks for.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Support.Saves;

/// <summary>A player who has seen most islands: a save of some 400 KB.</summary>
public static class AdvancedPlayer
{
    /// <summary>
    /// Twelve maps: three by name, then Island1 to Island9. Each one added makes the save larger by
    /// a full set of entries.
    /// </summary>
    private static readonly string[] Maps = ["Base", "Tutorial", "TreasureIsland", .. Enumerable.Range(1, 9).Select(i => $"Island{i}")];

    /// <summary>Changes every record that grows while playing, and hands it to <paramref name="changed"/>.</summary>
    public static void Fill(IReadOnlyDictionary<string, SerializableData> records, Action<string, SerializableData> changed)
    {
        // Single throws if a type is missing or there twice, so a save of another shape fails here
        // instead of staying half empty.
        T Of<T>() where T : SerializableData => records.Values.OfType<T>().Single();

        var inventory = Of<WispInventoryData>();
        // Keys run from 1001 to 1150, amounts from 40 to 189.
        for (var i = 0; i < 150; i++) inventory.ResourceItem[Text(1001 + i)] = 40 + i;
        for (var i = 1; i <= 900; i++) Of<WispStoryQuestsData>().FinishedQuestsDict[Text(i)] = i;
        for (var i = 0; i < 900; i++) Of<WispGeneralUnlocksData>().UnlockIds.Add($"MapItem_Base/Base_Building_{i}");
        for (var i = 0; i < 150; i++)
        {
            // Keys are 32 characters long: 7 becomes 31 times a and then 7. The digits at the end
            // keep them distinct.
            Of<WispTimeEntryData>().TimeEntryList[Text(i).PadLeft(32, 'a')] = new()
            {
                ClientName = "ProductionManager",
                ClientObjectKey = $"Base_Production_{i}",
                DurationSeconds = 3600,
                BeginDate = "03/01/2027 09:00:00",
            };
        }

        foreach (var map in Maps)
        {
            Of<WispExpeditionsData>().Expeditions[map] = new() { MapIndex = map, State = 3 };
            Of<WispMapClearDictData>().MapClears[map] = ClearedMap(map);
            Of<WispMapPlacementsDictData>().MapPlacements[map] = PlacedItems(map);
            Of<WispProductionsByMapData>().ProductionsOfMapDict[map] = Productions(map);
            Of<WispFarmsByMapData>().FarmsOfMapDict[map] = Farms(map);
            Of<WispRestorationsByMapData>().RestorationsOfMap[map] = Restorations(map);
        }
        // Reports all records, also those not touched above, and only once they are complete. The
        // copy lets the callback change the dictionary meanwhile.
        foreach (var (keyword, record) in records.ToList()) changed(keyword, record);
    }

    /// <summary>
    /// Positions fill rows of 90: the 500 make five full rows and 50 in a sixth, the last at X 49,
    /// Y 5.
    /// </summary>
    private static WispMapClearData ClearedMap(string map) => new()
    {
        MapIndex = map,
        ClearedChunks = Many(150, i => new WispClearedChunkData { X = i, Y = i * 2, Width = 4, Height = 4 }),
        ClearedPositions = Many(500, i => new WispClearedPositionData { X = i % 90, Y = i / 90 }),
    };

    /// <summary>
    /// The ids are the same as in Farms, so each farm has its place on the map. Change number and
    /// pattern in both.
    /// </summary>
    private static WispMapPlacementsData PlacedItems(string map) => new()
    {
        MapIndex = map,
        Placements = Many(25, i => new WispMapPlacementData
        {
            MapItemDefinitionId = $"{map}_FarmBuilding_{i}",
            X = i,
            Y = i,
            Width = 2,
            Height = 2,
            MapItemType = "FarmBuilding",
            MapItemSubType = "Farmbed",
        }),
    };

    /// <summary>
    /// Over twelve maps this makes 120 productions with 480 slots and 960 counts.
    /// </summary>
    private static WispProductionsOfMapData Productions(string map) => new()
    {
        MapIndex = map,
        Productions = Many(10, i => new WispProductionData
        {
            MapItemDefinitionId = $"{map}_Production_{i}",
            ProductionBuildingType = "Watermill",
            Slots = Many(4,
                slot => new WispProductionSlotData { SlotId = slot, ResourceItemType = 1001, ProductionAmount = 1, State = 10 }),
            ProductionCounts = Many(8, product => new WispProductionCountData { ProductionType = 1001 + product, ProducedCount = 90 }),
        }),
    };

    private static WispFarmsOfMapData Farms(string map) => new()
    {
        MapIndex = map,
        Farms = Many(25, i => new WispFarmData
        {
            MapItemDefinitionId = $"{map}_FarmBuilding_{i}",
            FarmBuildingType = "Farmbed",
            ResourceItemType = 1030,
            State = 10
        }),
    };

    private static WispRestorationsOfMapData Restorations(string map) => new()
    {
        MapIndex = map,
        MapItemRestorations =
            Many(25, i => new WispMapItemRestorationData { MapItemDefinitionId = $"{map}_Restorable_{i}", Stage = 3, IsRestored = 1 }),
    };

    /// <summary>
    /// Calls make once per index from 0, so each entry is an object of its own.
    /// </summary>
    private static List<T> Many<T>(int count, Func<int, T> make) => [.. Enumerable.Range(0, count).Select(make)];

    /// <summary>
    /// Independent of the machine's culture, as the results serve as keys.
    /// </summary>
    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
