/*
 * Builds save records from short arguments, so that a case spells out just the fields it needs and
 * the others keep their type's defaults. Builders that take a map nest their entries in a
 * dictionary under that map's name, while a few write to "Base" themselves. With and Done differ
 * from the rest: they change the record they are given and hand it back, so they can be chained
 * after a builder. Nothing is shared between calls.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Tests.Data.Patches;

/// <summary>Records of a save with only what a case is about.</summary>
internal static class SmallRecords
{
    /// <summary>
    /// Active ids become progress entries with nothing but their QuestId set, while finished ones
    /// are stored as bare numbers.
    /// </summary>
    public static WispStoryQuestsData Quests(int[] active, int[] finished) =>
        new() { Quests = [.. active.Select(id => new WispStoryQuestProgressData { QuestId = id })], FinishedQuests = [.. finished] };

    /// <summary>
    /// Works in place and returns the same object, which holds for reference types; a struct would
    /// reach the action as a copy and come back unchanged.
    /// </summary>
    public static T With<T>(this T record, Action<T> change)
    {
        change(record);
        return record;
    }

    /// <summary>
    /// An amount left out gives an empty dictionary, not null, because Read finds no pairs in an
    /// empty string.
    /// </summary>
    public static WispInventoryData Inventory(string scores = "", string goods = "", string powerUps = "", string decorations = "") =>
        new() { Score = Read(scores), ResourceItem = Read(goods), PowerUp = Read(powerUps), DecorationItem = Read(decorations) };

    /// <summary>
    /// Reads pairs parted by blanks: "Bridge=3 Totem=1" gives Bridge 3 and Totem 1. Extra blanks
    /// are dropped, but a name given twice, a pair without "=" or an amount that is no whole number
    /// throws.
    /// </summary>
    private static Dictionary<string, int> Read(string amounts) =>
        amounts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(amount => amount.Split('='))
            .ToDictionary(parts => parts[0], parts => int.Parse(parts[1]));

    /// <summary>Each has its place in the row as its key; what has none is left out.</summary>
    public static WispTimeEntryData Timers(params (string? Owner, string? Key)[] timers)
    {
        // The index counts skipped timers too, so leaving one out does not move the others: with
        // the second of three ownerless, the keys are "0" and "2".
        var record = new WispTimeEntryData();
        for (var i = 0; i < timers.Length; i++)
            if (timers[i].Owner != null)
                record.TimeEntryList.Add($"{i}", new() { ClientName = timers[i].Owner, ClientObjectKey = timers[i].Key });
        return record;
    }

    /// <summary>
    /// The single timer sits under "0", the same key Timers gives its first one, and has no object
    /// key or begin date.
    /// </summary>
    public static WispTimeEntryData Waiting(string owner, int seconds) =>
        new() { TimeEntryList = { ["0"] = new() { ClientName = owner, DurationSeconds = seconds } } };

    /// <summary>
    /// Each key serves as both dictionary key and ClientObjectKey, so it must be unique. Begin is
    /// just the time of day, put behind a fixed date, and every timer lasts 60 seconds, so timers
    /// differ by key and clock time alone.
    /// </summary>
    public static WispTimeEntryData WorkTimers(params (string Key, string Begin)[] timers) =>
        new()
        {
            TimeEntryList = timers.ToDictionary(timer => timer.Key,
            timer =>
            new WispTimeEntryInfoData
            {
                ClientName = "ProductionManager-MapBase",
                ClientObjectKey = timer.Key,
                BeginDate = "03/04/2026 "
            + timer.Begin,
                DurationSeconds = 60
            })
        };

    /// <summary>
    /// Pairs the arrays by position: states {1, 0} with orders {5, 7} give slot 0 state 1 and order
    /// 5, slot 1 state 0 and order 7. Orders must be at least as long as states; surplus ones are
    /// ignored.
    /// </summary>
    public static WispProductionData Mill(int[] states, int[] orders) => new()
    {
        MapItemDefinitionId = "W",
        ProductionBuildingType = "Mill",
        Slots = [.. states.Select((state, i) => new WispProductionSlotData { SlotId = i, State = state, ProducingStartOrder = orders[i] })],
    };

    /// <summary>
    /// Ten by ten positions, row by row from the lower corner: Square(20, 30) covers X 20 to 29 and
    /// Y 30 to 39. The query is lazy, so enumerating it again makes new objects.
    /// </summary>
    public static IEnumerable<WispClearedPositionData> Square(int left, int bottom) =>
        from row in Enumerable.Range(bottom, 10)
        from column in Enumerable.Range(left, 10)
        select new WispClearedPositionData { X = column, Y = row };

    public static WispMapClearDictData Ground(string map, WispMapClearData ground) => new() { MapClears = new() { [map] = ground } };
    public static WispRestorationsByMapData Ruins(string map, params WispMapItemRestorationData[] ruins) =>
        new() { RestorationsOfMap = new() { [map] = new() { MapIndex = map, MapItemRestorations = [.. ruins] } } };
    public static WispMapItemRestorationData Ruin(string id, int stage, int whole) =>
        new() { MapItemDefinitionId = id, Stage = stage, IsRestored = whole };
    /// <summary>
    /// The map name is written twice, as the dictionary key and as MapIndex, and the two must agree
    /// for the record to be consistent.
    /// </summary>
    public static WispProductionsByMapData Workshops(string map, params WispProductionData[] workshops) =>
        new() { ProductionsOfMapDict = new() { [map] = new() { MapIndex = map, Productions = [.. workshops] } } };
    public static WispAnimalBuildingsByMapData Stables(string map, params WispAnimalBuildingData[] stables) =>
        new() { AnimalBuildingsOfMapDict = new() { [map] = new() { MapIndex = map, AnimalBuildings = [.. stables] } } };
    public static WispMerchantsByMapData Markets(string map, params WispMerchantData[] markets) =>
        new() { MerchantsOfMapDict = new() { [map] = new() { MapIndex = map, Merchants = [.. markets] } } };
    public static WispFurnacesByMapData Cabins(string map, params WispFurnaceData[] cabins) =>
        new() { FurnacesOfMapDict = new() { [map] = new() { MapIndex = map, Furnaces = [.. cabins] } } };
    public static WispFarmsByMapData Farms(string map, params WispFarmData[] farms) =>
        new() { FarmsOfMapDict = new() { [map] = new() { MapIndex = map, Farms = [.. farms] } } };
    public static WispTavernsByMapData Taverns(string map, params WispTavernData[] taverns) =>
        new() { TavernsOfMapDict = new() { [map] = new() { Taverns = [.. taverns] } } };
    /// <summary>
    /// Same record type as Cabins, but with one blank furnace and no MapIndex, for cases where it
    /// only matters that a furnace is there.
    /// </summary>
    public static WispFurnacesByMapData Furnaces(string map) =>
        new() { FurnacesOfMapDict = new() { [map] = new() { Furnaces = [new()] } } };
    public static WispCharacterLastStatesByMapData People(string map, params (int X, int Y)[] places) => new()
    {
        CharacterLastStatesOfMap = new()
        {
            [map] = new()
            {
                CharacterLastStates = [.. places.Select(place => new WispCharacterLastStateData { X = place.X, Y = place.Y })],
            },
        },
    };

    public static WispMapPlacementsDictData Beds(string map, params WispMapPlacementData[] beds) =>
        new() { MapPlacements = new() { [map] = new() { Placements = [.. beds] } } };
    /// <summary>
    /// The prefix names Base whatever map is later passed to Beds, so Placed("X", 1, 2) has the id
    /// "PlayerPlacedMapItem-Base-X".
    /// </summary>
    public static WispMapPlacementData Placed(string id, int x, int y) =>
        new() { MapItemDefinitionId = "PlayerPlacedMapItem-Base-" + id, X = x, Y = y };
    public static WispTreeFarmsByMapData Trees(string map, params string[] ids) =>
        new()
        {
            TreeFarmsOfMapDict = new(
        )
            { [map] = new() { TreeFarms = [.. ids.Select(id => new WispTreeFarmData { MapItemDefinitionId = id })] } }
        };
    public static WispEncountersByMapData Encounters(string map, string id) =>
        new() { EncountersOfMapDict = new() { [map] = new() { Encounters = [new() { MapItemDefinitionId = id }] } } };
    /// <summary>
    /// Ids must differ, since each is also the dictionary key; Buffs, by contrast, fills a list and
    /// keeps repeats.
    /// </summary>
    public static WispUnlockCollectionData Unlocks(params string[] ids) =>
        new() { UnlockMap = ids.ToDictionary(id => id, id => new WispUnlockData { DefinitionId = id, Amount = 1 }) };
    public static WispBuffsData Buffs(params string[] values) =>
        new() { BuffsList = [.. values.Select(value => new WispBuffData { BuffValue = value })] };

    /// <summary>
    /// Keyed by map name, so naming an island twice throws; Order is stored as given and need not
    /// follow the argument order.
    /// </summary>
    public static WispExpeditionsData Expeditions(params (string Map, int Order, int State)[] islands) =>
        new()
        {
            Expeditions = islands.ToDictionary(island => island.Map,
            island => new WispExpeditionData { MapIndex = island.Map, MapOrder = island.Order, State = island.State })
        };

    /// <summary>
    /// Task ids count from 1, as in the 0_56_3 patch table: (1, [5, 0]) gives quest 1 with task 1
    /// at 5 and task 2 at 0. An empty array gives a quest without tasks.
    /// </summary>
    public static WispSideQuestsByMapData SideQuests(params (int Id, int[] Progress)[] quests) => new()
    {
        SideQuestsOfMapDict = new()
        {
            ["Base"] =
                new()
                {
                    Quests = [
                .. quests.Select(quest =>
                new WispMapSideQuestProgressData { QuestId = quest.Id, Tasks = [.. quest.Progress.Select((progress, i) =>
                new WispMapSideQuestTaskProgressData { TaskId = i + 1, Progress = progress })] })]
                },
        },
    };

    /// <summary>
    /// Marks the named quests on the record itself and passes over ids it does not hold. It needs
    /// the "Base" entry that SideQuests makes.
    /// </summary>
    public static WispSideQuestsByMapData Done(this WispSideQuestsByMapData record, params int[] quests) =>
        record.With(record => record.SideQuestsOfMapDict["Base"].Quests.FindAll(quest => quests.Contains(quest.QuestId))
            .ForEach(quest => quest.IsCompleted = 1));

    /// <summary>
    /// All orders share one slot of one port, and each has a single requirement whose first
    /// argument is always 3; only goods and amount vary.
    /// </summary>
    public static WispCargoPortsByMapData Orders(params (string Id, int Goods, int Amount)[] orders) => new()
    {
        CargoPortsOfMapDict = new()
        {
            ["Base"] =
                new()
                {
                    CargoPorts = [
                new() { Slots = [
                new() { Orders = [.. orders.Select(order =>
                new WispCargoPortOrderData { OrderId = order.Id, Requirements = [new(3, order.Goods, order.Amount)] })] }] }]
                },
        },
    };

    public static WispRemoteConfigSyncListData Path(string value) =>
        new() { RemoteConfigSyncs = new() { ["base_tutorial_scenario"] = new() { ConfigValue = value } } };

    /// <summary>
    /// The order also goes into LastStartDate, so order 2 gives "day 2" and events of different
    /// order can be told apart by either field.
    /// </summary>
    public static WispMapEventData Event(string name, int order, params (int Id, int State)[] quests) => new()
    {
        EventTemplateName = name,
        CurrentMapOrder = order,
        LastStartDate = $"day {order}",
        Quests = [.. quests.Select(quest => new WispEventQuestProgressData { QuestId = quest.Id, State = quest.State })],
    };
}
