namespace BrindleCove.Framework.Data.Patches.Versions.V0;

using Places = Dictionary<string, Dictionary<Vector2I, string>>;

/// <summary>Where designers had placed things on the islands of that time. Of what isn't listed no map was kept.</summary>
internal static class PlacesOf0_13
{
    public static Places Productions => new()
    {
        ["Base"] = new()
        {
            [new(11, 84)] = "ProductionBuilding_FarmPost_1_1",
            [new(38, 54)] = "ProductionBuilding_Watermill_1_1",
            [new(55, 67)] = "ProductionBuilding_Sawmill_1_1",
            [new(63, 87)] = "ProductionBuilding_Quarry_1_1",
            [new(86, 86)] = "ProductionBuilding_Pottery_1_1",
            [new(87, 73)] = "ProductionBuilding_Forge_1_1",
            [new(74, 86)] = "ProductionBuilding_Spinnery_1_1",
        },
        ["TreasureIsland"] = new() { [new(23, 30)] = "ProductionBuilding_Anvil_2_1" },
        ["GardensOfGold"] = new()
        {
            [new(15, 29)] = "ProductionBuilding_Kitchen_3_1",
            [new(39, 33)] = "ProductionBuilding_AlchemyTable_3_1",
            [new(44, 25)] = "ProductionBuilding_Cauldron_3_1",
        },
        ["BramsDen"] = new() { [new(41, 30)] = "ProductionBuilding_BramsDen_4_1" },
        ["GlimmerLake"] = new() { [new(40, 41)] = "ProductionBuilding_FairyHouse_5_1" },
        ["HiddenLibrary"] = new() { [new(45, 52)] = "ProductionBuilding_FuelMachine_6_1" },
        ["FarfarIsland"] = new() { [new(34, 46)] = "ProductionBuilding_TeaCounter_8_1" },
        ["Dreamland"] = new() { [new(36, 2)] = "ProductionBuilding_FairyTree_9_1" },
    };

    public static Places Animals => new()
    {
        ["Base"] = new() { [new(24, 52)] = "AnimalBuilding_Poultry_1_1", [new(31, 74)] = "AnimalBuilding_Cowshed_1_1" },
    };

    public static Places Merchants => new() { ["Base"] = new() { [new(35, 87)] = "MerchantBuilding_Merchant_1_1" } };

    public static Places Furnaces => new() { ["Base"] = new() { [new(-2, 55)] = "FurnaceBuilding_FishingCabin_1_1" } };

    public static Places Encounters => new()
    {
        ["TreasureIsland"] = new() { [new(41, 31)] = "Encounter_Fox_2_1" },
        ["Dreamland"] = new()
        {
            [new(46, 19)] = "Encounter_Dummy_9_1",
            [new(32, 2)] = "Encounter_Dummy_9_2",
            [new(29, 10)] = "Encounter_Dummy_9_3",
            [new(35, 20)] = "Encounter_Dummy_9_4",
        },
    };

    public static Places CustomStates => new(Encounters) { ["GlimmerLake"] = new() { [new(26, 41)] = "Other_PortalTree_5_1" } };

    public static Places Farms => new()
    {
        ["VolcanoIsland"] = new()
        {
            [new(48, 20)] = "FarmBuilding_IslandFarmBed_7_1",
            [new(48, 22)] = "FarmBuilding_IslandFarmBed_7_2",
            [new(35, 26)] = "FarmBuilding_IslandFarmBed_7_3",
            [new(37, 26)] = "FarmBuilding_IslandFarmBed_7_4",
        },
    };

    public static Places Restorations => new()
    {
        ["Tutorial"] = new() { [new(44, 31)] = "RestorableBuilding_FisherBoat_0_1" },
        ["Base"] = new()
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
        ["HiddenLibrary"] = new() { [new(45, 52)] = "ProductionBuilding_FuelMachine_6_1" },
        ["Dreamland"] = new() { [new(19, 0)] = "RestorableBuilding_DreamGoat_9_5" },
    };

    /// <summary>Ruins stood there whose cells aren't listed.</summary>
    public static string[] IslandsWithOtherRuins =>
        ["TreasureIsland", "GardensOfGold", "BramsDen", "GlimmerLake", "HiddenLibrary", "VolcanoIsland", "FarfarIsland", "Dreamland"];

    /// <summary>What quests need, until it is cleared.</summary>
    public static Places Essentials => new()
    {
        ["Tutorial"] = new() { [new(8, 21)] = "Other_Wreck_Debris_Arlen_0_1" },
        ["Base"] = new() { [new(27, 89)] = "Other_Wreck_Debris_03_1_1", [new(78, 80)] = "Rock_FallenLog_1_2" },
        ["TreasureIsland"] = new() { [new(41, 31)] = "Encounter_Fox_2_1" },
        ["HiddenLibrary"] = new() { [new(49, 29)] = "Other_IronDoor_6_5" },
        ["Dreamland"] = new() { [new(61, 0)] = "Chest_DreamTreasure_9_1" },
    };
}
