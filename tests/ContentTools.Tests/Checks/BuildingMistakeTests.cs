/*
 * Puts mistakes into a copy of the content and expects the check to name them. The rows of the
 * theory go straight to content.Expect, which takes a file, a text in it, what to write instead
 * and words that the report must hold. The two facts first prepare the content with content.Change
 * and then call Expect in the same way. Edits are plain replacements of text, so a row has to
 * quote a file just as it is written, spaces included. The tests share one copy, so an edit must
 * be gone before the next test begins.
 */
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// xUnit makes one ContentCopy for the class, hands it to the constructor for each test and
/// disposes of it after the last one. So the content isn't copied anew for a row, but the rows
/// depend on each other's tidiness: two of them look for "Energy.Add.Duration": 6 and write 0 and
/// [6, 0], and whichever came second would find nothing if the first edit had stayed. Tests of one
/// class don't run at the same time, so they can't meet in the files. A test that calls
/// content.Change here has to hold the result in a using.
/// </summary>
public sealed class BuildingMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// It has to be a const, as attributes take nothing but constants. It stands for the main file
    /// of the table. Tables may be split, and an edit is made in the file that is named, so the row
    /// about the TideChest gives the path of MapItems.den.json instead.
    /// </summary>
    private const string Items = "collections/MapItems.json";

    /// <summary>
    /// A row can try both sides of a right value: with "SlotCount": 5 for the animals, 4 is too
    /// little room and 6 is more than the 5 places. An empty replacement takes a text out, as with
    /// "minVer". The place in the message is where the cure belongs, which needn't be the edited
    /// file: a merchant who asks for 1130 is reported under CoinValues*.json, because customers
    /// would pay nothing for it. Rows quote real content, so whoever changes a quoted price or
    /// level there has to change the row, too.
    /// </summary>
    [Theory]
    [InlineData(Items, "\"st\": 1130", "\"st\": 1131", "Type Other, SubType NestBox")]
    [InlineData(Items, "\"st\": 1130, \"v\": 1", "\"st\": 1130, \"v\": 0", "above 0")]
    [InlineData(Items, "\"SubType\": \"Rockfall\", \"EnergyRequirement\": 8", "\"SubType\": \"Rockfall\", \"EnergyRequirement\": 11",
        "Type Rock, SubType Rockfall: 11 energy")]
    [InlineData(Items, "{ \"t\": 2, \"st\": 2, \"v\": 1 }", "{ \"t\": 2, \"st\": 5, \"v\": 1 }", "items pay no experience")]
    [InlineData("collections/MapItems.den.json", "\"TideChest\", \"BaseRewards\": [{ \"t\": 2, \"st\": 3, \"v\": 15 }]", "\"TideChest\"",
        "MapItems.den.json: error: Type TimerMapItem, SubType TideChest: nobody can open it")]
    [InlineData("collections/InventoryStageInfos.json", "\"UpgradeRequirements\": [] }",
        "\"UpgradeRequirements\": [] }, { \"Id\": 8, \"Stage\": 8, \"Capacity\": 420 }", "Id 7: the next stage would be free")]
    [InlineData("collections/InventoryStageInfos.json", "\"Stage\": 3", "\"Stage\": 5", "no stage 3")]
    [InlineData("collections/InventoryStageInfos.json", "\"UpgradeRequirements\": [] }",
        "\"UpgradeRequirements\": [] }, { \"Id\": 8, \"Stage\": 7, \"Capacity\": 420 }", "Id 8: another row has the \"Stage\" 7")]
    [InlineData("collections/RestorableBuildings.json", "\"Type\": \"Jetty\"", "\"Type\": \"Merchant\"",
        "MerchantBuildings has a \"Merchant\", too")]
    [InlineData("collections/FurnaceBuildings.json", "[{ \"t\": 3, \"st\": 1100, \"v\": 8 }]", "[{ \"t\": 2, \"st\": 1, \"v\": 20 }]",
        "Campfire: coins alone")]
    [InlineData("collections/ProductionBuildings.pothill.json", "\"RestorationRequirements\": [",
        "\"RestorationRequirements\": [{ \"Ingredients\": [{ \"t\": 2, \"st\": 1, \"v\": 5 }] },",
        "ProductionBuildings.pothill.json: error: Id 4, Pottery: coins alone only buy a plan, and that comes first. Ask for goods in stage 2")]
    [InlineData("collections/FurnaceBuildings.json", "\"Theme\": \"Fishing\"", "\"Theme\": \"Zoomed\"",
        "FurnaceBuilding-Campfire: its \"Theme\"")]
    [InlineData("collections/FurnaceBuildings.json", "\"Probability\": 100", "\"Probability\": 99", "must be 100 --> Campfire")]
    [InlineData("collections/AnimalBuildings.json", "\"SlotCount\": 5", "\"SlotCount\": 4", "Poultry: there is room for 4")]
    [InlineData("collections/AnimalBuildings.json", "\"SlotCount\": 5", "\"SlotCount\": 6", "it has 5 \"places\" for 6 animals")]
    [InlineData("collections/CargoPortBuildings.json", "\"Price\": 600, \"VehicleType\": \"Cutter\"",
        "\"Price\": 600, \"VehicleType\": \"Galleon\"", "PortBuilding: every \"VehicleType\" must be \"Cutter\"")]
    [InlineData("collections/CargoPortBuildings.json", "\"SlotId\": 2", "\"SlotId\": 3", "PortBuilding: there are berths for 3 ships")]
    [InlineData("collections/FarmPosts.json", "\"Limit\": 8", "\"Limit\": 9", "Main: 9 beds need 36 cells")]
    [InlineData("collections/TreeFarmPosts.json", "\"Limit\": 5", "\"Limit\": 6", "Main: there is room for 5 beds, not for 6")]
    [InlineData("collections/FarmPosts.json", "\"Level\": 5, \"Limit\": 6", "\"Level\": 5, \"Limit\": 4",
        "Id 1: \"Limits[1].Limit\" must be above those of lower levels")]
    [InlineData("collections/ResourceItemRewardConvertInfos.json", "[]", "[{ \"SubType\": 80, \"Rewards\": [] }]",
        "SubType 80: there is no product \"80\"")]
    [InlineData("collections/ResourceItemRewardConvertInfos.json", "[]", "[{ \"SubType\": 1100 }]", "SubType 1100: \"Rewards\" is missing")]
    [InlineData("collections/TreeFarmBeds.json", "601, 602", "601, 602, 603", "Main: nobody may ever plant the tree 603")]
    [InlineData("collections/TreeFarmPosts.json", "{ \"Level\": 20, \"Limit\": 3 }, { \"Level\": 22, \"Limit\": 4 }",
        "{ \"Level\": 22, \"Limit\": 4 }", "Main: at level 20 there may be 3 beds, but only 2 trees")]
    [InlineData("collections/MerchantBuildings.json", "\"ResourceItems\": [", "\"ResourceItems\": [1130, ",
        "CoinValues*.json: error: SubType 1130: customers ask for it and would pay nothing")]
    [InlineData("collections/MerchantBuildings.json", "\"Count\": 3", "\"Count\": 11", "Merchant: at level 1 there are too few goods")]
    [InlineData("settings/orders.json", "\"Merchant.Level.MaxLimit\": 100", "\"Merchant.Level.MaxLimit\": 101",
        "Merchant: at level 101 there are too few goods")]
    [InlineData("settings/orders.json", "\"Merchant.Level.MaxLimit\": 100", "\"Merchant.Level.MaxLimit\": \"all\"",
        "Merchant.Level.MaxLimit: a whole number from 1")]
    [InlineData("collections/CargoPortBuildings.json", "[80, 100, 40, 50, 70, 140, 150, 160, 170, 60, 4520, 1850, 2030]", "[2090]",
        "PortBuilding: nobody orders anything at level 15")] // water comes from the wishing well, later
    [InlineData("collections/CargoPortBuildings.json", "\"t\": 3, \"st\": 1680", "\"t\": 2, \"st\": 1",
        "PortBuilding: no \"RewardItem\" of \"default\" can have \"t\": 2")]
    [InlineData("collections/CargoPortBuildings.json", "\"MaxLevel\": 18", "\"MaxLevel\": 17",
        "PortBuilding: ships bring nothing meant for level 18")]
    [InlineData("collections/SailBuildings.json", "\"RequiredMapIndex\": \"GardensOfGold\"", "\"RequiredMapIndex\": \"Base\"",
        "TreasureIsland, GardensOfGold")]
    [InlineData("collections/Encounters.json", "\"Probability\": 30", "\"Probability\": 31", "probability sum must be 100")]
    [InlineData("collections/Encounters.json", "\"BonusReward\": { \"t\": 2, \"st\": 1", "\"BonusReward\": { \"t\": 2, \"st\": 2",
        "can only be COIN or EXPERIENCE")]
    [InlineData("settings/economy.json", "\"Energy.Add.Duration\": 6", "\"Energy.Add.Duration\": 0", "Energy.Add.Duration")]
    [InlineData("settings/economy.json", "\"Energy.Add.Duration\": 6", "\"Energy.Add.Duration\": [6, 0]", "Energy.Add.Duration")]
    [InlineData("settings/economy.json", "\"Fertilizer.Time.Reduction\": 3600", "\"Fertilizer.Time.Reduction\": \"1h\"",
        "Fertilizer.Time.Reduction: a whole number from 1")]
    [InlineData("settings/economy.json", "\"EnergyShopPopup.Pack1.Price\": 5", "\"EnergyShopPopup.Pack1.Price\": 0",
        "EnergyShopPopup.Pack1.Price: a number above 0")]
    [InlineData("settings/orders.json", "\"CargoPort.OrderCount.Min\": 3", "\"CargoPort.OrderCount.Min\": 5",
        "CargoPort.OrderCount.Min: it must not be above")]
    [InlineData("settings/orders.json", "\"CargoPort.OrderCount.Max\": 4", "\"CargoPort.OrderCount.Max\": 7",
        "CargoPort.OrderCount.Max: a whole number from 1 to 6")]
    [InlineData("settings/live.json", "\"SpendGain.Slot.Limit\": 10", "\"SpendGain.Slot.Limit\": 0",
        "SpendGain.Slot.Limit: a number above 0")]
    [InlineData("settings/map.json", "\"decoration.enable.condition\": 798", "\"decoration.enable.condition\": 2041",
        "decoration.enable.condition: it must be a quest before 992")]
    [InlineData("settings/map.json", "\"decoration.enable.condition\": 798", "\"decoration.enable.condition\": \"798x\"",
        "decoration.enable.condition: it must be a quest before 992")]
    [InlineData("settings/guides.json", "\"DailyGift.TimeInterval\": 86400", "\"DailyGift.TimeInterval\": 0",
        "DailyGift.TimeInterval: a number above 0")]
    [InlineData("settings/economy.json", "\"Farm.Requirement.Fertilizer.Type\": 1200", "\"Farm.Requirement.Fertilizer.Type\": 12000",
        "Farm.Requirement.Fertilizer.Type: it must be the number of an item")]
    [InlineData("settings/map.json", "\"MysteriousCave.UnlockLevel\": 22", "\"MysteriousCave.UnlockLevel\": 22.5",
        "\"MysteriousCave.UnlockLevel\" must be a whole number, not \"22.5\"")]
    [InlineData("server/settings.json", "\"minVer\": \"0.0.1\", ", "", "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("server/settings.json", "\"minVer\": \"0.0.1\"", "\"minVer\": \"2\"", "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("server/settings.json", "\"minVer\": \"0.0.1\"", "\"minVer\": 2", "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("server/settings.json", "\"forbiddenVer\": []", "\"forbiddenVer\": [\"1.0b\"]",
        "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("server/settings.json", "\"forbiddenVer\": []", "\"forbiddenVer\": [\"1.34\"]",
        "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("server/settings.json", "\"minVer\": \"0.0.1\"", "\"minVer\": \"0.0.1.0\"",
        "versionCheckGgl: \"minVer\" and all other versions")]
    [InlineData("collections/InventoryStageInfos.json", "\"InventoryStageInfos\": [",
        "\"InventoryStageInfos\": [{ \"Id\": 9, \"Stage\": 3 },",
        "Id 3: another row has the \"Stage\" 3")]
    [InlineData("settings/live.json", "1;3;5", "1, 3, 5", "Slot.Token.Multipliers: it must name whole numbers above 0")]
    [InlineData("settings/guides.json", "2108;2041", "2108;2", "Store.Review.StoryQuestIDs: it must name quests of the story")]
    [InlineData("server/remote.json", "\"merchant_popup_show_hide\": 1", "\"merchant_popup_show_hide\": 0", "merchant_popup_show_hide")]
    [InlineData("server/remote.json", "\"base_tutorial_scenario\": \"default\"", "\"base_tutorial_scenario\": \"second\"",
        "it must be one of default, alternative")]
    [InlineData("collections/MerchantBuildings.json", ", 2060]", "]", "Type 2060: nothing asks for it")]
    [InlineData("collections/TavernFoods.json", "\"st\": 1040", "\"st\": 30", "TavernFoods.json: error: Type CornSoup: exactly one line")]
    [InlineData("collections/TavernFoods.json", "{ \"t\": 3, \"st\": 40, \"v\": 3 }", "{ \"t\": 2, \"st\": 1, \"v\": 20 }",
        "CornSoup: its \"BaseRecipe\" takes only goods")]
    [InlineData("collections/TavernFoods.json", "{ \"t\": 3, \"st\": 40, \"v\": 3 }",
        "{ \"t\": 3, \"st\": 40, \"v\": 3 }, { \"t\": 3, \"st\": 50, \"v\": 3 }", "CornSoup: its \"BaseRecipe\" takes only goods")]
    [InlineData("collections/SailBuildings.json", "{ \"t\": 3, \"st\": 60, \"v\": 3 }",
        "{ \"t\": 3, \"st\": 60, \"v\": 3 }, { \"t\": 3, \"st\": 30, \"v\": 3 }", "Sail: every stage is paid in goods, of one to 3 kinds")]
    [InlineData("collections/TavernBuildings.json", "\"Target\": 6", "\"Target\": 3", "BaseTavern: each gift of its \"RewardTrack\"")]
    [InlineData("collections/TavernBuildings.json", "\"SlotCount\": 3", "\"SlotCount\": 4", "BaseTavern: there is room for 3 guests")]
    // Apples and plums come later than the kitchen
    [InlineData("collections/TavernBuildings.json", "\"SlotCount\": 3", "\"SlotCount\": 9", "BaseTavern: 9 foods can be cooked")]
    [InlineData("collections/ProductionBuildings.json", "{ \"t\": 3, \"st\": 80, \"v\": 3 }",
        "{ \"t\": 3, \"st\": 80, \"v\": 3 }, { \"t\": 3, \"st\": 80, \"v\": 2 }", "Ingredients[1].st\" is the same as one before it")]
    [InlineData("collections/ProductionBuildings.json", "\"BuffName\": \"UnlockSuperProduct\"", "\"BuffName\": \"SuperProduct\"",
        "Id 1: nobody knows the buff \"SuperProduct\"")]
    [InlineData("collections/ProductionBuildings.json", "\"ResourceItem\"", "\"ResourceItemType\"",
        "its \"UnlockSuperProduct\" needs a \"ResourceItem\"")]
    [InlineData("collections/ProductionBuildings.json", "\"Watermill\", \"2060\"", "\"Watermill\", \"170\"",
        "Watermill: nobody can ever make its 2060")]
    [InlineData("collections/ProductionBuildings.json", "\"Watermill\", \"170\"", "\"Watermill\", \"1040\"",
        "Watermill: the \"MultiplyRecipe\" of one of its steps is for 1040")]
    [InlineData("collections/GoldPassEvents.json",
        "\"SpeedUpProductions\", \"BuffParameters\": { \"KeyList\": [\"MapItemType\"], \"ValueList\": [\"ProductionBuilding\"] }",
        "\"GiveRewardPackWithTimeout\", \"BuffParameters\": { \"KeyList\": [\"RewardPackName\"], \"ValueList\": [\"DailyGift-1\"] }",
        "Id 1: the \"Value\" of its \"GiveRewardPackWithTimeout\" is in seconds")]
    [InlineData("collections/GoldPassEvents.json",
        "\"SpeedUpProductions\", \"BuffParameters\": { \"KeyList\": [\"MapItemType\"], \"ValueList\": [\"ProductionBuilding\"] }, "
            + "\"Value\": 0.2",
        "\"GiveRewardPackWithTimeout\", \"BuffParameters\": { \"KeyList\": [\"RewardPackName\"], \"ValueList\": [\"DailyGift-1\"] }, "
            + "\"Value\": 5400", "Id 1: the \"Value\" of its \"GiveRewardPackWithTimeout\" is in seconds")]
    [InlineData("collections/GoldPassEvents.json", "\"SpeedUpProductions\"", "\"SpeedUpProduction\"",
        "Id 1: its \"SpeedUpProduction\" needs a \"MapItemSubType\"")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"ProductionBuildng\", \"Sawmill\"]",
        "its \"AddProductionSlot\" is for the MapItemType \"ProductionBuildng\", which doesn't exist")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"ProductionBuilding\", \"Sawmil\"]",
        "its \"AddProductionSlot\" is for the MapItemSubType \"Sawmil\", which doesn't exist")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"FarmBuilding\", \"Sawmill\"]",
        "its \"AddProductionSlot\" is for the MapItemSubType \"Sawmill\", which doesn't exist")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"ProductionBuilding\", \"Saw_mill\"]",
        "no name in \"BuffParameters\" may hold")]
    [InlineData("collections/GoldPassEvents.json", "\"Value\": 0.2", "\"Value\": 20",
        "Id 1: the \"Value\" of its \"SpeedUpProductions\" is a share")]
    [InlineData("collections/GoldPassEvents.json", "\"SpeedUpProductions\"", "\"TravelTimeReduction\"",
        "Id 1: \"buff-thumbnails\" has no picture \"TravelTimeReduction_Thumbnail\"")]
    [InlineData("collections/ProductionBuildings.json", "\"BuffName\": \"AddProductionSlot\"", "\"BuffName\": \"MultiplyProductions\"",
        "its \"MultiplyProductions\" changes nothing")]
    [InlineData("collections/BuffEvents.json", "\"StartDelay\": 0", "\"StartDelay\": 86400", "EventID 1: wind 3001 would outlive it")]
    [InlineData("collections/BuffEvents.json", "\"Id\": 3002", "\"Id\": 3004", "EventID 2: BuffExchangeInfos has no wind 3004")]
    [InlineData("collections/BuffExchangeInfos.json", "DecreaseGemRequirement", "GiveRewardPackWithTimeout",
        "EventID 2: the \"BuffName\" of wind 3002 must be one of ")]
    [InlineData("collections/BuffExchangeInfos.json", "DecreaseGemRequirement", "GiveRewardPackWithTimeout",
        "BuffKey 3002: \"GiveRewardPackWithTimeout\" would never end")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"ProductionBuilding\", \"Watermill\"]",
        "ProductionBuildings.json: error: Id 2, Sawmill: the \"AddProductionSlot\"")]
    [InlineData("collections/ClaimableBuildings.visits.json", "\"RequiredQuests\": [2109]", "\"Reusable\": true",
        "ClaimableBuildings.visits.json: error: Id 11, FoxGarden: \"Reusable\" makes it a ruin again")]
    [InlineData("collections/ClaimableBuildings.json", "\"BoosterInfos\": [", "\"BoosterInfos\": [{ \"Id\": -1 }, ",
        "the \"Id\" -1 of its booster means that there is none")]
    [InlineData("collections/RemoteMapItems.json", "\"MaxStage\": 1", "\"MaxStage\": 2", "DryHedge: \"MaxStage\" must be 1")]
    [InlineData("bundles/generated-map-items.gardens.json", "[\"dry-hedge-0\", \"dry-hedge\"]", "[\"dry-hedge\"]",
        "RemoteAltered-DryHedge: it needs two \"stages\"")]
    [InlineData("collections/ProductionBuildings.json", "{ \"t\": 2, \"st\": 1, \"v\": 200 }, { \"t\": 3, \"st\": 30, \"v\": 6 }",
        "{ \"t\": 2, \"st\": 1, \"v\": 200 }, { \"t\": 2, \"st\": 2, \"v\": 6 }",
        "a step takes at most 3 kinds of goods and one price")]
    [InlineData("server/settings.json", "\"storeUrlGgl\": \"\"", "\"storeUrlGgl\": null",
        "storeUrlGgl: without a value the backend doesn't start")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected) =>
        content.Expect(file, text, wrong, expected);

    /// <summary>
    /// A row of the theory takes 2060 from the goods of the merchant and hears that nothing asks
    /// for it. Here 2060 is also put into another list of the same file, the one with 30, 1100 and
    /// 1200, and the mistake has to come all the same. What a chest hands out is a way to get a
    /// thing, not a demand for it, so the check mustn't count that list as a use.
    /// </summary>
    [Fact]
    public void What_only_lies_in_the_chest_of_the_market_is_of_no_use()
    {
        // Both edits of this test go to this file, so the second one finds it as the first has
        // left it.
        const string markets = "collections/MerchantBuildings.json";
        // The underscore is an ordinary local here and no discard, since a using declaration needs
        // a variable. It keeps the edit until the method ends, which is after the check below has
        // run. Without the using, 2060 would stay in the list for whichever test comes next. The
        // using also ends the edit when an assertion throws, so one failing test doesn't make
        // others fail.
        using var _ = content.Change(markets, "[30, 1100, 1200]", "[30, 1100, 1200, 2060]");

        // The same text, replacement and message as in the row of the theory, so the list changed
        // above is the one difference between the two. With two edits in one file, the later one
        // has to be taken back first; Expect is done before the using lets go of the other.
        content.Expect(markets, ", 2060]", "]", "Type 2060: nothing asks for it");
    }

    /// <summary>
    /// A good gets its worth from its price or, without one, from what it is made of. The edits
    /// close a ring: 140 is made with 160, and 160 now with 140. One price in the ring is enough to
    /// reckon from, and the test shows it by keeping that of 140 at first. Once both are gone, the
    /// way from 140 leads through 160 back to 140, and no number is ever reached. That has to be
    /// reported as a mistake in the content.
    /// </summary>
    [Fact]
    public void Feed_of_eggs_needs_a_price_or_the_eggs_do()
    {
        // Holds the prices of both goods of the ring. It is edited twice, by Change for 160 and by
        // Expect for 140.
        const string prices = "collections/CoinValues.json";
        // Three of 80 become three of 140, which closes the ring. The amount stays the same and is
        // quoted to tell this ingredient from others of the same kind. The edit has to last to the
        // end of the method, because both checks below need the ring.
        using var recipe = content.Change("collections/ProductionBuildings.json", "\"st\": 80, \"v\": 3", "\"st\": 140, \"v\": 3");
        // Without its price, 160 has to be reckoned from its recipe, and so from 140. The comma
        // goes with the entry, as one left over would spoil the JSON. Locals are disposed of in
        // reverse order, so this price comes back before the recipe does; they are in different
        // files, so neither disturbs the other.
        using var feed = content.Change(prices, "{ \"SubType\": 160, \"CoinValue\": 8 },", "");

        // This has to come while 140 still has its price of 20, from which 160 can be reckoned. It
        // looks for one phrase and not for an empty list, so other mistakes that the two edits may
        // cause don't matter. The phrase is part of the message expected below; if the wording
        // changes, both have to change together, or this check would look for something that is no
        // longer said.
        Assert.DoesNotContain(ContentCheck.Run(content.Folders), mistake => mistake.Cure.Contains("made of itself"));
        // Takes away the last price in the ring, on top of the two edits above. The report names
        // 140, whose own price is missing now, and giving it one again would be a cure, as the
        // check before this has shown. The text includes the value and the comma, so it has to
        // follow the file when the price of 140 changes.
        content.Expect(prices, "{ \"SubType\": 140, \"CoinValue\": 20 },", "", "SubType 140: it is made of itself");
    }
}
