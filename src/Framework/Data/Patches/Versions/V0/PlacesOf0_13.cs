/*
 * Holds fixed tables that lead from an island's index and a cell to the name of the thing that
 * stood there, one table for each kind of thing. A lookup takes two steps, first the island and
 * then the exact cell, and either may be absent, so a caller has to allow for a miss. Each
 * property builds its table anew at every access: a caller may change what it gets without harm to
 * others, but should keep it in a variable when it looks up many cells. The same building can
 * stand in several tables, and its cell and name must then agree in all of them.
 */
namespace BrindleCove.Framework.Data.Patches.Versions.V0;

using Places = Dictionary<string, Dictionary<Vector2I, string>>;

/// <summary>Where designers had placed things on the islands of that time. Of what isn't listed no map was kept.</summary>
internal static class PlacesOf0_13
{
    /// <summary>
    /// These texts are the outer keys of the tables and are compared exactly, case included. The
    /// first number in a thing's name goes with its island: 0 here, 1 for `Base`, and so on up to 9
    /// for `Dreamland`.
    /// </summary>
    private const string TUTORIAL_MAP_INDEX = "Tutorial";
    /// <summary>
    /// The one index that code outside this class can use to pick an island's entry.
    /// </summary>
    public const string BASE_MAP_INDEX = "Base";
    private const string TREASURE_ISLAND_MAP_INDEX = "TreasureIsland";
    private const string GARDENS_OF_GOLD_MAP_INDEX = "GardensOfGold";
    private const string BRAMS_DEN_MAP_INDEX = "BramsDen";
    private const string GLIMMER_LAKE_MAP_INDEX = "GlimmerLake";
    private const string HIDDEN_LIBRARY_MAP_INDEX = "HiddenLibrary";
    private const string VOLCANO_ISLAND_MAP_INDEX = "VolcanoIsland";
    private const string FARFAR_ISLAND_MAP_INDEX = "FarfarIsland";
    private const string DREAMLAND_MAP_INDEX = "Dreamland";

    /// <summary>
    /// Setting entries by index means that a cell written twice raises no error: the later name
    /// replaces the earlier one.
    /// </summary>
    public static Places Productions => new()
    {
        [BASE_MAP_INDEX] = new()
        {
            [new(11, 84)] = "ProductionBuilding_FarmPost_1_1",
            [new(38, 54)] = "ProductionBuilding_Watermill_1_1",
            [new(55, 67)] = "ProductionBuilding_Sawmill_1_1",
            [new(63, 87)] = "ProductionBuilding_Quarry_1_1",
            [new(86, 86)] = "ProductionBuilding_Pottery_1_1",
            [new(87, 73)] = "ProductionBuilding_Forge_1_1",
            [new(74, 86)] = "ProductionBuilding_Spinnery_1_1",
        },
        [TREASURE_ISLAND_MAP_INDEX] = new() { [new(23, 30)] = "ProductionBuilding_Anvil_2_1" },
        [GARDENS_OF_GOLD_MAP_INDEX] = new()
        {
            [new(15, 29)] = "ProductionBuilding_Kitchen_3_1",
            [new(39, 33)] = "ProductionBuilding_AlchemyTable_3_1",
            [new(44, 25)] = "ProductionBuilding_Cauldron_3_1",
        },
        [BRAMS_DEN_MAP_INDEX] = new() { [new(41, 30)] = "ProductionBuilding_BramsDen_4_1" },
        [GLIMMER_LAKE_MAP_INDEX] = new() { [new(40, 41)] = "ProductionBuilding_FairyHouse_5_1" },
        [HIDDEN_LIBRARY_MAP_INDEX] = new() { [new(45, 52)] = "ProductionBuilding_FuelMachine_6_1" },
        [FARFAR_ISLAND_MAP_INDEX] = new() { [new(34, 46)] = "ProductionBuilding_TeaCounter_8_1" },
        [DREAMLAND_MAP_INDEX] = new() { [new(36, 2)] = "ProductionBuilding_FairyTree_9_1" },
    };

    /// <summary>
    /// Both buildings are also in `Restorations`, at the same cells.
    /// </summary>
    public static Places Animals => new()
    {
        [BASE_MAP_INDEX] = new() { [new(24, 52)] = "AnimalBuilding_Poultry_1_1", [new(31, 74)] = "AnimalBuilding_Cowshed_1_1" },
    };

    public static Places Merchants => new() { [BASE_MAP_INDEX] = new() { [new(35, 87)] = "MerchantBuilding_Merchant_1_1" } };

    /// <summary>
    /// Cells can have negative coordinates, as here with x at -2, so a lookup mustn't take zero as
    /// the lower bound.
    /// </summary>
    public static Places Furnaces => new() { [BASE_MAP_INDEX] = new() { [new(-2, 55)] = "FurnaceBuilding_FishingCabin_1_1" } };

    /// <summary>
    /// The fox at (41, 31) is in `Essentials` too; a change to its cell or name has to be made in
    /// both.
    /// </summary>
    public static Places Encounters => new()
    {
        [TREASURE_ISLAND_MAP_INDEX] = new() { [new(41, 31)] = "Encounter_Fox_2_1" },
        [DREAMLAND_MAP_INDEX] = new()
        {
            [new(46, 19)] = "Encounter_Dummy_9_1",
            [new(32, 2)] = "Encounter_Dummy_9_2",
            [new(29, 10)] = "Encounter_Dummy_9_3",
            [new(35, 20)] = "Encounter_Dummy_9_4",
        },
    };

    /// <summary>
    /// Starts from a copy of the encounters, so those of Treasure Island and Dreamland are in here
    /// as well, and adds the tree of Glimmer Lake. An entry set here takes the place of an island's
    /// whole set of cells and isn't merged with it: if `Encounters` ever got one for Glimmer Lake,
    /// it would be lost from this table.
    /// </summary>
    public static Places CustomStates => new(Encounters) { [GLIMMER_LAKE_MAP_INDEX] = new() { [new(26, 41)] = "Other_PortalTree_5_1" } };

    /// <summary>
    /// Beds of one island only; a lookup for any other, the home island included, finds no entry.
    /// </summary>
    public static Places Farms => new()
    {
        [VOLCANO_ISLAND_MAP_INDEX] = new()
        {
            [new(48, 20)] = "FarmBuilding_IslandFarmBed_7_1",
            [new(48, 22)] = "FarmBuilding_IslandFarmBed_7_2",
            [new(35, 26)] = "FarmBuilding_IslandFarmBed_7_3",
            [new(37, 26)] = "FarmBuilding_IslandFarmBed_7_4",
        },
    };

    /// <summary>
    /// Repeats buildings from the tables for productions, animals, merchants and furnaces, but not
    /// all of them: the farm post at (11, 84) is missing here, while the bridge and the stone
    /// stairs are only here. Hidden Library and Dreamland are also among `IslandsWithOtherRuins`,
    /// so for these two a cell that isn't found doesn't prove that no ruin stood there.
    /// </summary>
    public static Places Restorations => new()
    {
        [TUTORIAL_MAP_INDEX] = new() { [new(44, 31)] = "RestorableBuilding_FisherBoat_0_1" },
        [BASE_MAP_INDEX] = new()
        {
            [new(24, 52)] = "AnimalBuilding_Poultry_1_1",
            [new(-2, 55)] = "FurnaceBuilding_FishingCabin_1_1",
            [new(38, 54)] = "ProductionBuilding_Watermill_1_1",
            [new(31, 74)] = "AnimalBuilding_Cowshed_1_1",
            [new(39, 71)] = "RestorableBuilding_Bridge_1_1",
            [new(35, 87)] = "MerchantBuilding_Merchant_1_1",
            [new(55, 67)] = "ProductionBuilding_Sawmill_1_1",
            [new(63, 87)] = "ProductionBuilding_Quarry_1_1",
            [new(86, 86)] = "ProductionBuilding_Pottery_1_1",
            [new(87, 73)] = "ProductionBuilding_Forge_1_1",
            [new(31, 48)] = "RestorableBuilding_StoneStairs_1_1",
            [new(74, 86)] = "ProductionBuilding_Spinnery_1_1",
        },
        [HIDDEN_LIBRARY_MAP_INDEX] = new() { [new(45, 52)] = "ProductionBuilding_FuelMachine_6_1" },
        [DREAMLAND_MAP_INDEX] = new() { [new(19, 0)] = "RestorableBuilding_DreamGoat_9_5" },
    };

    /// <summary>Ruins stood there whose cells aren't listed.</summary>
    public static string[] IslandsWithOtherRuins =>
    [
        TREASURE_ISLAND_MAP_INDEX, GARDENS_OF_GOLD_MAP_INDEX, BRAMS_DEN_MAP_INDEX, GLIMMER_LAKE_MAP_INDEX, HIDDEN_LIBRARY_MAP_INDEX,
        VOLCANO_ISLAND_MAP_INDEX, FARFAR_ISLAND_MAP_INDEX, DREAMLAND_MAP_INDEX,
    ];

    /// <summary>What quests need, until it is cleared.</summary>
    public static Places Essentials => new()
    {
        [TUTORIAL_MAP_INDEX] = new() { [new(8, 21)] = "Other_Wreck_Debris_Arlen_0_1" },
        [BASE_MAP_INDEX] = new() { [new(27, 89)] = "Other_Wreck_Debris_03_1_1", [new(78, 80)] = "Rock_FallenLog_1_2" },
        [TREASURE_ISLAND_MAP_INDEX] = new() { [new(41, 31)] = "Encounter_Fox_2_1" },
        [HIDDEN_LIBRARY_MAP_INDEX] = new() { [new(49, 29)] = "Other_IronDoor_6_5" },
        [DREAMLAND_MAP_INDEX] = new() { [new(61, 0)] = "Chest_DreamTreasure_9_1" },
    };
}
