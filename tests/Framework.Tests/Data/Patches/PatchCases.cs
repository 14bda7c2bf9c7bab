/*
 * Lists small examples of what each save patch must do, as pairs of records before and after it. A
 * row names a version, says in a few words what is special about it, and builds its records with
 * the helpers below the list, which fill in just the fields that the patches look at. Several rows
 * may share a version, and some are made from a table of numbers or from two versions with the
 * same expectation. VersionOf ties a patch class to its version by the class name. The rows are
 * data and run nothing themselves, so a patch is tested when a reader of the list applies it to
 * the first set and compares the result with the second.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Tests.Data.Patches;

/// <summary>A small save for each patch, before and after it. Records that a row doesn't name are empty.</summary>
internal static class PatchCases
{
    /// <summary>
    /// The 1.6.7 rows use it whole and without its first id. With all 19 finished, the row expects
    /// decoration 310 and one more of goods 4740, from 1 to 2; without 47 the quests stay as they
    /// are and the inventory is empty. Dropping or adding an id here changes both rows.
    /// </summary>
    private static readonly int[] OldTreasureIsland = [47, 49, 50, 51, 52, 53, 54, 55, 56, 58, 59, 60, 61, 62, 64, 67, 84, 154, 798];
    /// <summary>
    /// There is no 10 in it. Finished together with 1140, these ids make the 1.31.1 row expect nine
    /// more, 1137 to 1146, where 1140 is not added a second time. Without the last one, 11, nothing
    /// is added.
    /// </summary>
    private static readonly int[] OldOpening = [1, 2, 3, 4, 5, 6, 7, 8, 9, 11];

    /// <summary>
    /// Cuts off the prefix by its length and turns underscores into dots, so VersionPatch_0_4_13
    /// becomes 0.4.13. The prefix itself is not compared: a shorter class name throws at the cut,
    /// and a rest that is no version throws in Parse. A patch class therefore has to keep this form
    /// of name, or the tests that walk through the patch list fail.
    /// </summary>
    public static Version VersionOf(Type patch) => Version.Parse(patch.Name["VersionPatch_".Length..].Replace('_', '.'));

    /// <summary>
    /// Built once, when the class is first used. Static initializers run from top to bottom, so the
    /// two arrays above must stay above: further down they would still be null when the rows spread
    /// them. The records can be changed and are not rebuilt, so a reader that lets a patch work on
    /// them directly changes the row for later readers as well. Rows made with Select carry the
    /// varying number in their name, such as "energy at level 3", so that a failure shows which one
    /// it was.
    /// </summary>
    public static IReadOnlyList<PatchCase> All { get; } =
    [
        new("0.1.15", "everybody begins anew", [new WispCommonData { Level = 9 }],
            [new WispCommonData { Level = 1, Name = "default.name", AvatarId = -1 }]),
        new("0.4.13", "the end of the first story", [new WispCommonData { Level = 9 }, Quests([], [65])], [Quests([], [])]),
        new("0.4.13", "the middle of the first story", [Quests([], [64])], [Quests([], [64])]),

        new("0.7.21", "the spinnery moves with its timer",
            [
                Timers(("ProductionManager-MapBase", "77;88;1;2;0"), ("ProductionManager-MapBase", "77;880;1"),
                    ("FarmManager-MapBase", "77;88")),
                Ruins("Base", new WispMapItemRestorationData { X = 77, Y = 88, Stage = 1 }),
                Workshops("Base", new WispProductionData { X = 77, Y = 88 }, new() { X = 77, Y = 80 }),
                Ground("Base", new() { ClearedPositions = [new() { X = 74, Y = 86 }, new() { X = 1, Y = 1 }] }),
            ],
            [
                Timers(("ProductionManager-MapBase", "74;86;1;2;0"), ("ProductionManager-MapBase", "77;880;1"),
                    ("FarmManager-MapBase", "77;88")),
                Ruins("Base", new WispMapItemRestorationData { X = 74, Y = 86, Stage = 1 }),
                Workshops("Base", new WispProductionData { X = 74, Y = 86 }, new() { X = 77, Y = 80 }),
                Ground("Base", new() { ClearedPositions = [new() { X = 1, Y = 1 }, new() { X = 70, Y = 78 }] }),
            ]),
        new("0.9.10", "one potion", [Inventory(powerUps: "2=5 1=4")], [Inventory(powerUps: "2=1 1=4")]),
        new("0.10.15", "the well in a cleared square",
            [Ground("Base", new() { ClearedChunks = [new() { X = 10, Y = 50, Width = 10, Height = 10 }] })],
            [Ground("Base", new() { ClearedPositions = [.. Square(10, 50).Where(cell => (cell.X, cell.Y) != (18, 58))] })]),
        new("0.12.5", "work without a timer is done",
            [
                Timers(("ProductionManager-MapBase", "1;2;a;b;0"), ("FarmManager-MapBase", "3;4;x"),
                    ("ProductionManager-MapDesert", "1;2;a;b;1")),
                Workshops("Base", new WispProductionData {
                    X = 1, Y = 2, Slots = [new() { State = 10 }, new() { SlotId = 1, State = 10 }, new() { SlotId = 2 }] }),
                Farms("Base", new WispFarmData { X = 3, Y = 4, State = 10 }, new() { X = 5, Y = 4, State = 10 }, new()),
                Ground("Base", new() { PartiallyClearedPositions = [new() { SpentEnergy = 3 }] }),
            ],
            [
                Workshops("Base", new WispProductionData {
                    X = 1, Y = 2, Slots = [new() { State = 10 }, new() { SlotId = 1, State = 20 }, new() { SlotId = 2 }] }),
                Farms("Base", new WispFarmData { X = 3, Y = 4, State = 10 }, new() { X = 5, Y = 4, State = 20 }, new()),
                Ground("Base", new()),
            ]),
        new("0.13.11", "cells become ids",
            [
                Timers(("ProductionManager-MapBase", "74;86;x;y;0"), ("ProductionManager-MapBase", "5;5;x;y;0"),
                    ("FarmManager-MapBase", "12;34;7"), ("FarmManager-MapBase", "12;345;7"), ("ProductionManager-MapBase", "11;84;x;y;0")),
                Workshops("Base", new WispProductionData { X = 74, Y = 86 }, new() { X = 5, Y = 5 }),
                Beds("Base", new WispMapPlacementData { X = 1, Y = 1 }, new() { X = 12, Y = 34 }),
                Farms("Base", new WispFarmData { X = 12, Y = 34 }, new() { X = 99, Y = 34 }),
                Ruins("Base", new WispMapItemRestorationData { X = 39, Y = 71, Stage = 1 }, new() { X = 31, Y = 48 }),
                Ground("Base", new() { ClearedChunks = [new() { X = 70, Y = 80, Width = 10, Height = 10 }] }),
            ],
            [
                Timers(("ProductionManager-MapBase", "ProductionBuilding_Spinnery_1_1;x;y;0"), default,
                    ("FarmManager-MapBase", "PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-1;"), ("FarmManager-MapBase", "12;345;7"),
                    ("ProductionManager-MapBase", "11;84;x;y;0")),
                Workshops("Base", new WispProductionData { MapItemDefinitionId = "ProductionBuilding_Spinnery_1_1", X = 74, Y = 86 }),
                Farms("Base", new WispFarmData { MapItemDefinitionId = "PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-1", X = 12, Y = 34 }),
                Unlocks("RestorableBuilding_Bridge_1_1", "ProductionBuilding_Spinnery_1_1"),
                new WispNoLongerEssentialMapItemsData { NoLongerEssentialMapItemDefinitionIds = ["Rock_FallenLog_1_2"] },
            ]),
        new("0.13.11", "mended where no map was kept",
            [Ruins("Dreamland", new WispMapItemRestorationData { X = 19, Y = 0 }, new() { X = 20, Y = 5, Stage = 2, IsRestored = 1 })],
            [
                Ruins("Dreamland", new WispMapItemRestorationData { MapItemDefinitionId = "RestorableBuilding_DreamGoat_9_5", X = 19 },
                    new() { MapItemDefinitionId = "RestorableBuilding_Dreamland_20_5", X = 20, Y = 5, Stage = 2, IsRestored = 1 }),
                Unlocks("RestorableBuilding_Dreamland_20_5"),
            ]),
        new("0.13.11", "nothing stood there", [Ruins("Base", new WispMapItemRestorationData { X = 5, Y = 5, Stage = 1 })],
            [Ruins("Base"), Unlocks()]),
        new("0.13.17", "beds without a farm",
            [Beds("Base", new WispMapPlacementData { MapItemDefinitionId = "a", X = 1, Y = 2, MapItemSubType = "Farmbed" })],
            [Farms("Base", new WispFarmData {
                MapItemDefinitionId = "a", X = 1, Y = 2, FarmBuildingType = "Farmbed", ResourceItemType = 80, State = 20 })]),
        .. new[] { (1, 50, 5000), (3, 350, 0), (14, 105580, 10000), (15, 120580, 5000), (4, 100, 0), (0, 100, 0) }.Select(
            row => new PatchCase(
            "0.14.20", $"the bar of level {row.Item1}", [new WispCommonData { Level = row.Item1 }, Inventory(scores: $"5={row.Item2}")],
            [new WispCommonData { Level = row.Item1, LevelProgressRatio = row.Item3 }])),
        new("0.16.11", "who was far away rises",
            [new WispAppInfoData { FirstVersion = "0.14.3" }, new WispCommonData { Level = 9 },
                Expeditions(("Dreamland", 3, 2), ("VolcanoIsland", 1, 1), ("Desert", 4, 3))],
            [new WispCommonData { Level = 15 }, Inventory(scores: "4=57")]),
        new("0.16.11", "who came later stays",
            [new WispAppInfoData { FirstVersion = "0.15.0" }, new WispCommonData { Level = 8 }, Expeditions(("Dreamland", 3, 2))],
            [new WispCommonData { Level = 8 }, Inventory(scores: "4=54")]),
        new("0.19.21", "furnaces begin anew",
            [Timers(("FurnaceManager-MapBase", "a"), ("FarmManager-MapBase", "b")), Furnaces("Desert")],
            [Timers(default, ("FarmManager-MapBase", "b")), new WispFurnacesByMapData()]),
        new("0.20.2", "pieces at once",
            [Workshops("Base", new WispProductionData {
                Slots = [new() { ResourceItemType = 170, ProductionAmount = 9 }, new() { ResourceItemType = 160 }, new()] })],
            [Workshops("Base",
                new WispProductionData { Slots = [new() { ResourceItemType = 170, ProductionAmount = 2 },
                new() { ResourceItemType = 160, ProductionAmount = 3 }, new() { ProductionAmount = 1 }] })]),
        new("0.24.13", "the last islands", [Expeditions(("A", 1, 2), ("B", 3, 1), ("C", 2, 4))],
            [Expeditions(("A", 1, 2), ("B", 3, 1), ("C", 2, 4)).With(e => (e.LastActivatedMapIndex, e.LastUnlockedMapIndex) = ("B", "A"))]),
        new("0.27.5", "the tavern's gifts",
            [Taverns("Base",
                new WispTavernData { RewardTrackMilestones = [new() { Target = 3 }, new() { Target = 7 }, new() { Target = 10 },
                new() { Id = 8, Target = 5 }] }, new() { RewardTrackMilestones = [new() { Target = 3 }] })],
            [Taverns("Base",
                new WispTavernData { RewardTrackMilestones = [new() { Id = 3, Target = 3 }, new() { Id = 2, Target = 7 },
                new() { Id = 1, Target = 10 }, new() { Target = 5 }] }, new() { RewardTrackMilestones = [new() { Target = 3 }] })]),
        new("0.28.10", "packages with new names",
            [new WispPaymentData { PackageBuyCounts = new() { ["Welcome Pack v4"] = 2, ["welcome_v4"] = 5 } }],
            [new WispPaymentData { PackageBuyCounts = new() { ["Welcome Pack v4"] = 2, ["welcome_v4"] = 2 } }]),
        .. new[] { "0.28.14", "0.29.6" }.Select(version => new PatchCase(version, "the order of the places",
            [
                WorkTimers(("W;ProductionBuilding;Mill;1", "10:00"), ("W;ProductionBuilding;Mill;5", "09:00")),
                Workshops("Base", Mill([20, 10, 0, 10, 20, 10], [0, 0, 0, 0, 0, 0])),
            ],
            [Workshops("Base", Mill([20, 10, 0, 10, 20, 10], [1, 5, -1, 3, 2, 4]))])),
        new("0.28.14", "a timer that nobody can read",
            [WorkTimers(("W;ProductionBuilding;Mill;0", "soon")), Workshops("Base", Mill([10], [0]))],
            [Workshops("Base", Mill([10], [1]))]),
        new("0.29.2", "half cleared", [Ground("Base", new() { PartiallyClearedPositions = [new()] })], [Ground("Base", new())]),
        new("0.30.9", "above level 6", [new WispCommonData { Level = 7 }, new WispInventoryData { Stage = 6 }],
            [new WispInventoryData { Stage = 4 }]),
        new("0.30.9", "level 6", [new WispCommonData { Level = 6 }, new WispInventoryData { Stage = 6 }],
            [new WispInventoryData { Stage = 6 }]),
        new("0.34.30", "a quest that lies behind", [Quests([], [132])], [Quests([], [132, 551])]),
        new("0.34.30", "a quest that lies ahead", [Quests([], [105])], [Quests([], [105])]),
        .. new[] { (1, 20), (3, 51), (4, 53), (6, 55), (7, 56), (25, 60) }.Select(row => new PatchCase(
            "0.40.14", $"energy at level {row.Item1}", [new WispCommonData { Level = row.Item1 }, Inventory(scores: "4=20")],
            [Inventory(scores: $"4={row.Item2}")])),
        new("0.40.21", "back to the ghost ship",
            [Quests([547, 624, 7], [547, 8]), Expeditions(("GhostShip", 1, 4), ("InsideShip", 2, 1))],
            [Quests([7], [8]), Expeditions(("GhostShip", 1, 2))]),
        new("0.41.7", "whole by other steps",
            [Ruins("Base", Ruin("RestorableBuilding_Bridge_1_1", 3, 0), Ruin("RestorableBuilding_Bridge_1_2", 2, 1), Ruin(
                "RestorableBuilding_MirrorStone_01_9_1", 2, 0), Ruin("Bridge_1_1", 9, 0), Ruin("RestorableBuilding_Base_Totem_1_1", 1, 0))],
            [Ruins("Base", Ruin("RestorableBuilding_Bridge_1_1", 3, 1), Ruin("RestorableBuilding_Bridge_1_2", 2, 0),
                Ruin("RestorableBuilding_MirrorStone_01_9_1", 2, 1), Ruin("Bridge_1_1", 9, 0),
                Ruin("RestorableBuilding_Base_Totem_1_1", 1, 1))]),
        new("0.43.13", "buffs of nothing", [Buffs("0", "0.0", "", "2")], [Buffs("0.0", "", "2")]),
        new("0.44.9", "ids of the stone age",
            [Expeditions(("StoneAge", 1, 1)), Farms("StoneAge", new WispFarmData { MapItemDefinitionId = "Farm_Bed_-1_4" }),
                Timers(("FarmManager", "Farm_Bed_-1_5;3")), Unlocks("Farm_Bed_-1_4", "b")],
            [Farms("StoneAge", new WispFarmData { MapItemDefinitionId = "Farm_Bed_20_4" }), Timers(("FarmManager", "Farm_Bed_20_5;3")),
                Unlocks("b", "Farm_Bed_20_4")]),
        new("0.44.9", "who wasn't there", [Farms("StoneAge", new WispFarmData { MapItemDefinitionId = "Farm_Bed_-1_4" })],
            [Farms("StoneAge", new WispFarmData { MapItemDefinitionId = "Farm_Bed_-1_4" })]),
        new("0.45.10", "nothing in the save", [Quests([1], [2])], [Quests([1], [2])]),
        new("0.45.16", "energy of level and lighthouse",
            [new WispCommonData { Level = 1 }, Inventory(scores: "4=20"), new WispEnergyCapacityData { Stage = 2 }, Buffs("3")],
            [Inventory(scores: "4=56"), new WispBuffsData()]),
        new("0.48.4", "by island",
            [new WispNoLongerEssentialMapItemsData {
            // The next to last number chooses the island here: 1 leads to Base and 20 to StoneAge,
            // although Tree_B_20_1 ends in 1. An id that begins with Event_003 goes to that event
            // without such numbers. One id stands twice on purpose.
            NoLongerEssentialMapItemDefinitionIds = ["Rock_A_1_2", "Tree_B_20_1", "Event_003_Rock", "Rock_A_1_2"] }],
            [new WispNoLongerEssentialMapItemsData {
                // Four ids in, four ids out: the double one stays double under Base, and the old
                // list is expected to be empty. The next row shows the other side, where ids that
                // fit no island, such as Rock_A_99_1, stay in the old list in their old order.
                NoLongerEssentialByMapDict =
                new() { ["Base"] = new() { DefinitionIdList = ["Rock_A_1_2", "Rock_A_1_2"] }, ["StoneAge"] = new(
                ) { DefinitionIdList = ["Tree_B_20_1"] }, ["Event_003"] = new() { DefinitionIdList = ["Event_003_Rock"] } } }]),
        new("0.48.4", "ids of no island",
            [new WispNoLongerEssentialMapItemsData { NoLongerEssentialMapItemDefinitionIds = ["Odd", "Rock_A_99_1", "Event"] }],
            [new WispNoLongerEssentialMapItemsData { NoLongerEssentialMapItemDefinitionIds = ["Odd", "Rock_A_99_1", "Event"] }]),
        new("0.51.20", "a decoration for a quest", [Quests([], [82])], [Inventory(decorations: "60=1")]),
        new("0.51.20", "one that is there", [Quests([], [82]), Inventory(decorations: "60=4")], [Inventory(decorations: "60=4")]),
        new("0.55.14", "other gifts", [Taverns("Base", new WispTavernData { RewardTrackProgress = 4, RewardTrackMilestones = [new()] })],
            [Taverns("Base", new WispTavernData())]),
        new("0.56.3", "all side quests done", [SideQuests((1, [5, 1]), (2, [3]))],
            [SideQuests((1, [5, 1]), (2, [3])).Done(1, 2).With(save => save.SideQuestsOfMapDict["Base"].IsCompleted = 1)]),
        new("0.56.3", "one that nobody knows", [SideQuests((1, [5, 1]), (3, [3]), (2, [2]))],
            [SideQuests((1, [5, 1]), (3, [3]), (2, [2])).Done(1)]),
        new("0.58.6", "the first orders",
            [Orders(("TutorialOrder1", 90, 5), ("TutorialOrder2", 12, 2), ("Other", 90, 1)), Inventory(goods: "4520=1")],
            [Orders(("TutorialOrder1", 4520, 5), ("TutorialOrder2", 12, 2), ("Other", 90, 1)), Inventory(goods: "4520=6 12=2")]),
        new("0.58.7", "swapped workshops",
            [
                Unlocks("ProductionBuilding_Herbalist_1_1", "ProductionBuilding_Herbalist_1_2", "ProductionBuilding_WitchWagon_1_2"),
                Workshops("Base", new WispProductionData { MapItemDefinitionId = "ProductionBuilding_Herbalist_1_1" },
                    new() { MapItemDefinitionId = "ProductionBuilding_Herbalist_1_2" },
                    new() { MapItemDefinitionId = "ProductionBuilding_WitchWagon_1_2" }),
                Timers(("P", "ProductionBuilding_WitchWagon_1_2;1")),
            ],
            [
                Unlocks("ProductionBuilding_Herbalist_1_2", "ProductionBuilding_WitchWagon_1_1"),
                Workshops("Base", new WispProductionData { MapItemDefinitionId = "ProductionBuilding_Herbalist_1_2" },
                    new() { MapItemDefinitionId = "ProductionBuilding_WitchWagon_1_1" }),
                Timers(("P", "ProductionBuilding_WitchWagon_1_1;1")),
            ]),
        new("0.59.4", "a lost quest", [Quests([899], [1])], [Quests([], [])]),

        new("1.3.14", "the old opening", [Quests([4], [1])], [Quests([], [])]),
        .. new[] { (7, 20), (8, 20), (2, 2), (1, 1) }.Select(row => new PatchCase(
            "1.4.5", $"workshops of level {row.Item1}", [new WispCommonData { Level = row.Item1 }],
            [new WispCommonData { Level = row.Item2 }])),
        new("1.6.7", "on the old treasure island",
            [Quests([50], [47, 49, 5]), Ground("TreasureIsland", new()), Ruins("TreasureIsland")],
            [Quests([50], [5]), new WispMapClearDictData(), new WispRestorationsByMapData(), Inventory()]),
        new("1.6.7", "the old treasure island is done",
            [Quests([], OldTreasureIsland), Ground("TreasureIsland", new()), Inventory(goods: "4740=1")],
            [Quests([], OldTreasureIsland), Ground("TreasureIsland", new()), Inventory(goods: "4740=2", decorations: "310=1")]),
        new("1.6.7", "nearly done", [Quests([], OldTreasureIsland[1..])], [Quests([], OldTreasureIsland[1..]), Inventory()]),
        new("1.8.1", "one list of unlocks",
            [Unlocks("x", "y"), new WispGeneralUnlocksData { UnlockIds = ["a", "b"] }],
            [new WispUnlockCollectionData(), new WispGeneralUnlocksData { UnlockIds = ["Clan_a", "Clan_b", "MapItem_x", "MapItem_y"] }]),
        new("1.9.5", "the new home island",
            [
                Ground("Base", new()),
                People("Base", (9, 9), (70, 3)),
                new WispCameraLastStatesByMapData { CameraLastStatesOfMap = new() { ["Base"] = new() { X = 5 } } },
                Trees("Base", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-1"),
                Beds("Base", Placed("FarmBuilding-Flowerbed-1", 10, 20), Placed("TreeFarmBed-TreeFarmBed-1", 90, 40)),
                Farms("Base", new WispFarmData { MapItemDefinitionId = "PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-1", X = 3, Y = 4 }),
                new WispDecorationData { DecorationItemSlots = [new() { State = 1, DecorationItemDefinitionId = "d" }],
                    DecorationItems = [new() { Count = 2, PlacedCount = 1 }] },
            ],
            [
                new WispMapClearDictData(),
                People("Base", (2, 77), (2, 77)),
                new WispCameraLastStatesByMapData(),
                Trees("Base", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-1")
                    .With(trees => (trees.TreeFarmsOfMapDict["Base"].TreeFarms[0].X, trees.TreeFarmsOfMapDict["Base"].TreeFarms[0].Y) = (10, -31)),
                Beds("Base", Placed("FarmBuilding-Flowerbed-1", 51, 19), Placed("TreeFarmBed-TreeFarmBed-1", 100, 9)),
                Farms("Base", new WispFarmData { MapItemDefinitionId = "PlayerPlacedMapItem-Base-FarmBuilding-Farmbed-1", X = 3, Y = 10 }),
                new WispDecorationData { DecorationItemSlots = [new()], DecorationItems = [new() { Count = 2 }] },
            ]),
        .. new[] { "1.10.21", "1.11.13" }.Select(version => new PatchCase(version, "tree beds are paid for",
            [
                Ground("Base",
                    new() { ClearedChunks = [new() { X = 90, Y = 10, Width = 6 },
                    new() { X = 90, Y = 10, Width = 5 }], ClearedPositions = [new() { X = 111, Y = 10 }, new() { X = 96, Y = 4 }] }),
                Beds("Base", Placed("TreeFarmBed-TreeFarmBed-1", 0, 0), Placed("FarmBuilding-Flowerbed-1", 1, 1)),
                Trees("Base", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-1", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-2",
                    "Own"),
                Timers(("TreeFarmManager-MapBase", "a"), ("b", "b")), Inventory(scores: "1=1000"),
                new WispGeneralUnlocksData { UnlockIds = ["MapItem_PlayerPlacedMapItem-Base-TreeFarmBed-3", "b"] },
            ],
            [
                Ground("Base",
                    new() { ClearedChunks = [new() { X = 90, Y = 10, Width = 5 }], ClearedPositions = [new() { X = 111, Y = 10 }] }),
                Beds("Base", Placed("FarmBuilding-Flowerbed-1", 1, 1)), Trees("Base", "Own"), Timers(default, ("b", "b")),
                Inventory(scores: "1=1800"), new WispGeneralUnlocksData { UnlockIds = ["b"] },
            ])),
        new("1.11.13", "nobody was there again", [Trees("Base", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-1")],
            [Trees("Base", "PlayerPlacedMapItem-Base-TreeFarmBed-TreeFarmBed-1"), Inventory()]),
        new("1.12.3", "nothing in the save", [Quests([1], [2])], [Quests([1], [2])]),
        new("1.12.7", "the bear is fought",
            [Expeditions(("PiratesIsland", 1, 2)), Quests([306], []), Encounters("PiratesIsland", "Encounter_E11_Bear_12_2")],
            [Encounters("PiratesIsland", "MultipleItems_E11_Bear_12_1"),
                Ground("PiratesIsland",
                new() { MapIndex = "PiratesIsland",
                PartiallyClearedPositions = [new() { MapItemDefinitionId = "MultipleItems_E11_Bear_12_1" }] })]),
        new("1.12.7", "the bear is mended",
            [Expeditions(("PiratesIsland", 1, 2)), Quests([], [309]),
                Ruins("PiratesIsland", Ruin("RestorableBuilding_E11_Bear_12_2", 1, 1))],
            [Ruins("PiratesIsland", Ruin("MultipleItems_E11_Bear_12_1", 1, 1)),
                Ground("PiratesIsland",
                new() { MapIndex = "PiratesIsland",
                PartiallyClearedPositions = [new() { MapItemDefinitionId = "MultipleItems_E11_Bear_12_1", ClearCount = 1 }] })]),
        new("1.12.7", "the island is done", [Expeditions(("PiratesIsland", 1, 4)), Quests([306], [])], [new WispMapClearDictData()]),
        new("1.12.10", "old workshops", [Timers(("ProductionManager-MapTreasureIsland", "a"), ("ProductionManager-MapBase", "b"))],
            [Timers(default, ("ProductionManager-MapBase", "b"))]),
        new("1.14.5", "between two quests", [Quests([], [965])], [Inventory(goods: "4740=1")]),
        new("1.14.5", "after both", [Quests([], [965, 997])], [Inventory()]),
        new("1.22.9", "another merge table", [new WispMergeGameData { CompletedOrderCount = 4, DiscoveredItems = [3] }],
            [new WispMergeGameData()]),
        new("1.28.1", "an event among several",
            [new WispEventData { EventTemplateName = "Song", CurrentMapOrder = 2, TotalEventTokens = 9, LastStartDate = "d",
                Quests = [new() { QuestId = 1, State = 2, Tasks = [new() { TaskId = 1, Progress = 3 }] }] }],
            [
                new WispEventData(),
                new WispEventGroupData {
                    StarterEventName =
                    "Song", CurrentEventName =
                    "Song", Events =
                    [new() { EventTemplateName = "Song", CurrentMapOrder = 2, LastStartDate = "d",
                    Quests = [new() { QuestId = 1, State = 2, Tasks = [new() { TaskId = 1, Progress = 3 }] }] }] },
            ]),
        new("1.31.0", "the old opening", [Quests([11], [1])], [Quests([], [])]),
        new("1.31.1", "the old opening is done", [Quests([], [.. OldOpening, 1140])],
            [Quests([], [.. OldOpening, 1140, 1137, 1138, 1139, 1141, 1142, 1143, 1144, 1145, 1146])]),
        new("1.31.1", "nearly done", [Quests([], OldOpening[..^1])], [Quests([], OldOpening[..^1])]),
        new("1.31.3", "a thing for a quest", [Quests([89], []), Inventory()], [Inventory(goods: "810=1")]),
        new("1.31.3", "more of them stay", [Quests([89], []), Inventory(goods: "810=3")], [Inventory(goods: "810=3")]),
        new("1.31.15", "a decoration stands", [Quests([992, 5], []),
            new WispDecorationData { DecorationItemSlots = [new() { DecorationItemDefinitionId = "d" }] }], [Quests([5], [992])]),
        new("1.31.15", "none stands", [Quests([992], []), new WispDecorationData { DecorationItemSlots = [new()] }], [Quests([992], [])]),
        new("1.32.0", "level 3", [new WispCommonData { Level = 3 }, Quests([], [5])], [Quests([], [])]),
        new("1.32.0", "level 4", [new WispCommonData { Level = 4 }, Quests([], [5])], [Quests([], [5])]),
        new("1.32.1", "the fountain is still to come",
            [Quests([], [965]), Ruins("Base", Ruin("FurnaceBuilding_Campfire_1_4", 1, 1),
            Ruin("ClaimableBuilding_AngelFountain_1_3", 0, 0))], [Inventory(goods: "4740=1")]),
        new("1.32.1", "the fountain is whole", [Quests([], [965]),
            Ruins("Base", Ruin("FurnaceBuilding_Campfire_1_4", 1, 1), Ruin("ClaimableBuilding_AngelFountain_1_3", 1, 1))], [Inventory()]),
        new("1.32.26", "on the other path",
            [new WispAppInfoData { FirstVersion = "1.31.20" }, Path("b"), Quests([1125, 1200], [1123])],
            [Path("default"),
                Quests([1200], [1123, 1124, 1125, 1126, 1127, 1128, 1129, 1130, 1131, 1132, 1147, 1148, 1150, 1151, 1136, 1152])]),
        new("1.32.26", "who chose it later", [new WispAppInfoData { FirstVersion = "1.32.0" }, Path("b"), Quests([1125], [])],
            [Path("b"), Quests([1125], [])]),
        new("1.33.5", "finished quests by id",
            [Quests([], [5, 7]).With(quests => quests.FinishedQuestsDict["5"] = 9)],
            [Quests([], [5, 7]).With(quests => quests.FinishedQuestsDict = new() { ["5"] = 9, ["7"] = 7 })]),
        new("1.33.8", "events by name",
            [new WispEventGroupData { CurrentEventName = "A",
                Events = [Event("A", 1, (1, 0), (2, 2)), Event("B", 2, (3, 3)), Event("A", 9, (1, 1)), Event("", 5, (8, 0))] }],
            [
                new WispEventGroupData
                {
                    // Event A comes twice, with orders 1 and 9, and the first one gives the map
                    // order and the date. Quest 1 has state 0 in the first A and 1 in the second,
                    // so it is expected among the active and the completed ones. Quest 2 with
                    // state 2 is completed, and quest 3 with state 3 appears in neither. The event
                    // without a name is dropped together with its quest 8.
                    CurrentEventName = "A",
                    ActiveQuestDict = new() { ["1"] = new() { QuestId = 1 } },
                    CompletedQuestStateDict = new() { ["2"] = 2, ["1"] = 1 },
                    CurrentMapOrderDict = new() { ["A"] = 1, ["B"] = 2 },
                    LastStartDateDict = new() { ["A"] = "day 1", ["B"] = "day 2" },
                },
            ]),
    ];

    /// <summary>
    /// Takes the active ids first and the finished ones second. Quests([992, 5], []) turning into
    /// Quests([5], [992]) thus means that 992 was finished. The finished ids are copied, so rows
    /// that share an array such as OldOpening do not share a list. FinishedQuestsDict is left as
    /// the record creates it; the 1.33.5 row sets it through With.
    /// </summary>
    public static WispStoryQuestsData Quests(int[] active, int[] finished) =>
        new() { Quests = [.. active.Select(id => new WispStoryQuestProgressData { QuestId = id })], FinishedQuests = [.. finished] };

    /// <summary>
    /// Changes the record in place and returns the same one, not a copy, so that a row can adjust a
    /// field the helpers don't cover and still be a single expression. Use it on a record that was
    /// just built. T should be a class, since a struct would be changed in a copy and come back as
    /// it was. In the 1.33.5 row it puts 9 under "5" beforehand, and the expectation keeps that 9
    /// while 7 is filled in from the list.
    /// </summary>
    private static T With<T>(this T record, Action<T> change)
    {
        change(record);
        return record;
    }

    /// <summary>
    /// Name the arguments: the four texts have the same form, so amounts in the wrong place would
    /// still compile and be read. What is left out becomes an empty dictionary, so Inventory() in
    /// an expectation says that there are no scores, goods, power-ups or decorations.
    /// </summary>
    private static WispInventoryData Inventory(string scores = "", string goods = "", string powerUps = "", string decorations = "") =>
        new() { Score = Read(scores), ResourceItem = Read(goods), PowerUp = Read(powerUps), DecorationItem = Read(decorations) };

    /// <summary>
    /// "2=5 1=4" becomes two entries, 5 under "2" and 4 under "1", with the keys kept as text.
    /// Removing empty entries is what lets an empty text give an empty dictionary; otherwise it
    /// would yield one part without an amount and fail at parts[1]. A key that is named twice or an
    /// amount that is no number throws.
    /// </summary>
    private static Dictionary<string, int> Read(string amounts) =>
        amounts.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(amount => amount.Split('='))
            .ToDictionary(parts => parts[0], parts => int.Parse(parts[1]));

    /// <summary>Each has its place in the row as its key; what has none is left out.</summary>
    private static WispTimeEntryData Timers(params (string? Owner, string? Key)[] timers)
    {
        // Timers(default, ("b", "b")) holds a single entry under the key "1". An expectation can
        // so show that the first timer is gone while the second has kept its key.
        var record = new WispTimeEntryData();
        // The index also counts the gaps, which is why a removed timer is written as default and
        // not just left out. The texts are chosen to catch loose matching: in the 0.7.21 row
        // 77;88;1;2;0 becomes 74;86;1;2;0, but 77;880;1, which begins with the same characters,
        // must stay, and so must the FarmManager's 77;88.
        for (var i = 0; i < timers.Length; i++)
            if (timers[i].Owner != null)
                record.TimeEntryList.Add($"{i}", new() { ClientName = timers[i].Owner, ClientObjectKey = timers[i].Key });
        return record;
    }

    /// <summary>
    /// Keyed by the object key and not by position as in Timers, so the same key twice throws. The
    /// day and the length are the same throughout, which leaves the time of day to decide which
    /// work began first. With "soon" as the time the begin cannot be read as a date, and the
    /// 0.28.14 row still expects the slot to get place 1.
    /// </summary>
    private static WispTimeEntryData WorkTimers(params (string Key, string Begin)[] timers) =>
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
    /// The id and type match timer keys such as W;ProductionBuilding;Mill;5, whose last number is
    /// the slot. Both arrays need the same length, as a shorter second one throws. In the rows
    /// about the order of the places, slots 0 and 4 with state 20 get places 1 and 2, slot 3 with
    /// state 10 and no timer gets 3, slot 5 from 09:00 gets 4, slot 1 from 10:00 gets 5, and slot 2
    /// with state 0 gets -1.
    /// </summary>
    private static WispProductionData Mill(int[] states, int[] orders) => new()
    {
        MapItemDefinitionId = "W",
        ProductionBuildingType = "Mill",
        Slots = [.. states.Select((state, i) => new WispProductionSlotData { SlotId = i, State = state, ProducingStartOrder = orders[i] })],
    };

    /// <summary>
    /// Gives 100 cells, row by row, with left and bottom included: Square(10, 50) runs from 10, 50
    /// to 19, 59. The 0.10.15 row spells out a cleared chunk of 10 by 10 this way and leaves out
    /// 18, 58, so it expects 99 single cells and no chunk.
    /// </summary>
    private static IEnumerable<WispClearedPositionData> Square(int left, int bottom) =>
        from row in Enumerable.Range(bottom, 10)
        from column in Enumerable.Range(left, 10)
        select new WispClearedPositionData { X = column, Y = row };

    /// <summary>
    /// Ground("Base", new()) has an entry for the map with nothing in it, while a new
    /// WispMapClearDictData has no entry at all; the 1.9.5 row expects the second. MapIndex is not
    /// filled in here, so rows that need it set it themselves. The tree bed rows test an edge: a
    /// chunk from X 90 with width 6 reaches 95 and goes, one with width 5 reaches 94 and stays.
    /// </summary>
    private static WispMapClearDictData Ground(string map, WispMapClearData ground) => new() { MapClears = new() { [map] = ground } };
    /// <summary>
    /// Writes the map's name both as the key and into MapIndex. Without ruins the entry remains
    /// with an empty list, as the row "nothing stood there" expects after the unknown ruin at 5, 5
    /// is dropped. In 1.6.7 the island's entry itself must go.
    /// </summary>
    private static WispRestorationsByMapData Ruins(string map, params WispMapItemRestorationData[] ruins) =>
        new() { RestorationsOfMap = new() { [map] = new() { MapIndex = map, MapItemRestorations = [.. ruins] } } };
    /// <summary>
    /// Takes the stage before the restored flag, which is a number. The 0.41.7 row needs both
    /// directions: Bridge_1_1 at stage 3 goes from 0 to 1, and Bridge_1_2 at stage 2 from 1 back to
    /// 0. The id without the RestorableBuilding_ prefix stays at 0 even with stage 9.
    /// </summary>
    private static WispMapItemRestorationData Ruin(string id, int stage, int whole) =>
        new() { MapItemDefinitionId = id, Stage = stage, IsRestored = whole };
    /// <summary>
    /// The order given is the order in the list. In the 0.20.2 row the amount depends on the slot's
    /// resource type: 170 goes from 9 to 2, 160 gets 3 and a slot without a type gets 1. In 0.58.7
    /// three workshops become two, and the unlocks and the timer must follow the same new id.
    /// </summary>
    private static WispProductionsByMapData Workshops(string map, params WispProductionData[] workshops) =>
        new() { ProductionsOfMapDict = new() { [map] = new() { MapIndex = map, Productions = [.. workshops] } } };
    /// <summary>
    /// In the 0.12.5 row the farm at 3, 4 keeps state 10 because the timer 3;4;x belongs to it. The
    /// farm at 5, 4 has none and goes to 20, and the blank one with state 0 stays as it is.
    /// </summary>
    private static WispFarmsByMapData Farms(string map, params WispFarmData[] farms) =>
        new() { FarmsOfMapDict = new() { [map] = new() { MapIndex = map, Farms = [.. farms] } } };
    /// <summary>
    /// In the 0.27.5 row the milestones with targets 3, 7, 10 and 5 get the ids 3, 2, 1 and 0, so
    /// the 8 that was there is replaced as well. The second tavern has a single milestone and must
    /// keep its id.
    /// </summary>
    private static WispTavernsByMapData Taverns(string map, params WispTavernData[] taverns) =>
        new() { TavernsOfMapDict = new() { [map] = new() { Taverns = [.. taverns] } } };
    /// <summary>
    /// Puts one blank furnace on the map, just so that there is something to lose: the 0.19.21 row
    /// expects a record without maps.
    /// </summary>
    private static WispFurnacesByMapData Furnaces(string map) =>
        new() { FurnacesOfMapDict = new() { [map] = new() { Furnaces = [new()] } } };
    /// <summary>
    /// Stores the positions in the order given. The 1.9.5 row sends both people to 2, 77, whether
    /// they stood at 9, 9 or at 70, 3.
    /// </summary>
    private static WispCharacterLastStatesByMapData People(string map, params (int X, int Y)[] places) => new()
    {
        CharacterLastStatesOfMap = new()
        {
            [map] = new() { CharacterLastStates = [.. places.Select(place => new WispCharacterLastStateData { X = place.X, Y = place.Y })] },
        },
    };

    /// <summary>
    /// Holds what the player has placed, not what grows there; Farms and Trees have records of
    /// their own. A patch that moves or removes a bed must therefore keep two records in step, and
    /// the rows name both.
    /// </summary>
    private static WispMapPlacementsDictData Beds(string map, params WispMapPlacementData[] beds) =>
        new() { MapPlacements = new() { [map] = new() { Placements = [.. beds] } } };
    /// <summary>
    /// Puts the prefix for Base in front, so it fits Beds("Base") and no other map.
    /// Placed("TreeFarmBed-TreeFarmBed-1", 90, 40) gets the id that the same row writes out in full
    /// for Trees, and the two must agree for the bed and its tree to belong together.
    /// </summary>
    private static WispMapPlacementData Placed(string id, int x, int y) =>
        new() { MapItemDefinitionId = "PlayerPlacedMapItem-Base-" + id, X = x, Y = y };
    /// <summary>
    /// Takes full ids and sets no position. In the 1.9.5 row the tree bed moves from 90, 40 to 100,
    /// 9, which is 10 and -31, and the tree that starts at 0, 0 is expected at 10, -31. When tree
    /// beds are paid for, the two player-placed trees go, "Own" stays and score 1 rises from 1000
    /// to 1800. In the 1.11.13 row without a Ground record the tree stays.
    /// </summary>
    private static WispTreeFarmsByMapData Trees(string map, params string[] ids) =>
        new()
        {
            TreeFarmsOfMapDict = new(
        )
            { [map] = new() { TreeFarms = [.. ids.Select(id => new WispTreeFarmData { MapItemDefinitionId = id })] } }
        };
    /// <summary>
    /// Holds a single encounter with nothing but its id, since the bear rows of 1.12.7 look at its
    /// change from Encounter_E11_Bear_12_2 to MultipleItems_E11_Bear_12_1.
    /// </summary>
    private static WispEncountersByMapData Encounters(string map, string id) =>
        new() { EncountersOfMapDict = new() { [map] = new() { Encounters = [new() { MapItemDefinitionId = id }] } } };
    /// <summary>
    /// Writes the id as the key and again into the entry, so a patch that renames it has to change
    /// both: Farm_Bed_-1_4 must become Farm_Bed_20_4 in the two places. The amount is 1, the same
    /// id twice throws, and Unlocks() gives an empty map.
    /// </summary>
    private static WispUnlockCollectionData Unlocks(params string[] ids) =>
        new() { UnlockMap = ids.ToDictionary(id => id, id => new WispUnlockData { DefinitionId = id, Amount = 1 }) };
    /// <summary>
    /// The values are texts and keep their order. The 0.43.13 row expects "0" to go while "0.0" and
    /// the empty text stay, so the comparison is one of text and not of numbers.
    /// </summary>
    private static WispBuffsData Buffs(params string[] values) =>
        new() { BuffsList = [.. values.Select(value => new WispBuffData { BuffValue = value })] };

    /// <summary>
    /// The name is the key and the MapIndex, so an island can stand here once. In the 0.24.13 row
    /// B, with the highest order 3, becomes the last activated one. The last unlocked one is A with
    /// state 2, although C with state 4 has a higher order.
    /// </summary>
    private static WispExpeditionsData Expeditions(params (string Map, int Order, int State)[] islands) =>
        new()
        {
            Expeditions = islands.ToDictionary(island => island.Map,
            island => new WispExpeditionData { MapIndex = island.Map, MapOrder = island.Order, State = island.State })
        };

    /// <summary>
    /// Works for Base alone. Task ids count from 1, unlike the slot ids in Mill: (1, [5, 1]) is
    /// quest 1 with progress 5 in task 1 and progress 1 in task 2. Completion is left unset; Done
    /// adds it for quests, and With for the map as a whole.
    /// </summary>
    private static WispSideQuestsByMapData SideQuests(params (int Id, int[] Progress)[] quests) => new()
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
    /// Marks the named quests in place and returns the same record; an id that isn't in it is
    /// passed over silently. The map's own flag is separate, so the row "one that nobody knows"
    /// expects quest 1 as done while quests 2 and 3 and the map stay open.
    /// </summary>
    private static WispSideQuestsByMapData Done(this WispSideQuestsByMapData record, params int[] quests) =>
        record.With(record => record.SideQuestsOfMapDict["Base"].Quests.FindAll(quest => quests.Contains(quest.QuestId))
            .ForEach(quest => quest.IsCompleted = 1));

    /// <summary>
    /// All the orders lie in one slot of one port. In the 0.58.6 row TutorialOrder1 changes its
    /// goods from 90 to 4520, and the inventory gets what the two tutorial orders ask for: 1 + 5 =
    /// 6 of 4520, and 2 of 12. "Other" also asks for 90 but keeps it, so the order's id must decide
    /// and not the goods.
    /// </summary>
    private static WispCargoPortsByMapData Orders(params (string Id, int Goods, int Amount)[] orders) => new()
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

    /// <summary>
    /// Sets the single setting that the 1.32.26 rows are about. A save whose first version is
    /// 1.31.20 goes from "b" to "default", while one that began with 1.32.0 keeps "b"; the first
    /// version decides, not the value.
    /// </summary>
    private static WispRemoteConfigSyncListData Path(string value) =>
        new() { RemoteConfigSyncs = new() { ["base_tutorial_scenario"] = new() { ConfigValue = value } } };

    /// <summary>
    /// Makes the date text from the order, so that the expected record shows which of two events
    /// with one name it came from: "day 1" belongs to the A with order 1, and "day 9" would be the
    /// later one.
    /// </summary>
    private static WispMapEventData Event(string name, int order, params (int Id, int State)[] quests) => new()
    {
        EventTemplateName = name,
        CurrentMapOrder = order,
        LastStartDate = $"day {order}",
        Quests = [.. quests.Select(quest => new WispEventQuestProgressData { QuestId = quest.Id, State = quest.State })],
    };
}

/// <summary>
/// Compares its two arrays by reference, as records do with array members, so two cases with the
/// same content are not equal. A test has to compare the records inside them.
/// </summary>
internal sealed record PatchCase(Version Version, string Name, SerializableData[] Before, SerializableData[] After)
{
    /// <summary>
    /// Lets the rows write the version as text, and throws while the list is being built if it
    /// can't be parsed. The version goes in front of the name because the words alone may repeat:
    /// "tree beds are paid for" exists for 1.10.21 and for 1.11.13.
    /// </summary>
    public PatchCase(string version, string what, SerializableData[] before, SerializableData[] after)
        : this(Version.Parse(version), $"{version}: {what}", before, after) { }
}
