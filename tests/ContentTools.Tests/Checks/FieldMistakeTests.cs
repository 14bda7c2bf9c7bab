/*
 * Proves that the content checker finds single mistakes in the game's tables: wrong names, missing
 * values, too many entries and duplicates. Each row of the theory goes through ContentCopy.Expect,
 * which swaps one piece of text in the copied content, runs ContentCheck over the whole copy,
 * looks for a mistake holding the expected words, and then puts the file back. All rows share one
 * copy, so each must leave it as it was. The fact at the end goes the other way and shows a change
 * that the checker has to accept.
 */
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// xUnit makes one ContentCopy for this class, hands the same one to each test and disposes it
/// after the last. One copy is enough because the tests of a class run one after another, and each
/// change is undone before the next begins.
/// </summary>
public sealed class FieldMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// A row holds the file without its ".json", the text to look for, its replacement and a part
    /// of the message. Only the first match is changed, so a row must carry enough neighbouring
    /// text to hit its entry, as "MapSideQuestsId": 1 before "MapIndex". If the text is gone from
    /// the content, the row fails with "no longer holds" before the checker runs. Indices in the
    /// messages count from zero: turning quest 8002 into 8001 is reported at MapSideQuestInfos[1],
    /// the second of the pair. Renaming Fish_Clown in FurnacePrizes is reported under the old name,
    /// which the lesson still needs.
    /// </summary>
    [Theory]
    // What names something that isn't there
    [InlineData("collections/AnimalBuildings", "\"Ingredient\": 160", "\"Ingredient\": 1600",
        "Id 1: there is no item \"1600\" in ResourceItems. Correct \"Recipes[0].Ingredient\"")]
    [InlineData("collections/GoldPassEvents", "\"season_pass\"", "\"seasonpass\"",
        "there is no package \"seasonpass\" in server/packages.json")]
    [InlineData("collections/GoldPassThemes", "\"season-spring-tide\"", "\"season-spring\"",
        "there is no picture \"season-spring\" in content/art/scenes")]
    [InlineData("collections/FurnaceBuildings", "\"Fish_Silver\"", "\"Fish_Silber\"", "there is no prize \"Fish_Silber\" in FurnacePrizes")]
    [InlineData("collections/EventInfoCollection", "\"RequiredQuestIds\": [20101]", "\"RequiredQuestIds\": [20100]",
        "there is no quest \"20100\" in EventInfoCollection")]
    [InlineData("collections/FarmPosts", "\"FarmBuildingType\": \"Farmbed\"", "\"FarmBuildingType\": \"Farmbeet\"",
        "there is no bed \"Farmbeet\"")]
    [InlineData("collections/MapSideQuests", "\"MapSideQuestsId\": 1, \"MapIndex\": \"GardensOfGold\"",
        "\"MapSideQuestsId\": 1, \"MapIndex\": \"Event_KiteHill\"", "there is no island \"Event_KiteHill\"")]
    [InlineData("collections/FoundLetters", "\"MapIndex\": \"HiddenLibrary\"", "\"MapIndex\": \"Event_KiteHill\"",
        "there is no island \"Event_KiteHill\"")]
    [InlineData("collections/FurnacePrizes", "\"Type\": \"Fish_Clown\"", "\"Type\": \"Fish_Jester\"",
        "Type Fish_Clown: the lesson gives this prize")]
    [InlineData("collections/RewardedAds", "\"MerchantOrderAd\"", "\"MerchantAd\"",
        "there is no place for films \"MerchantAd\" in the game. Correct \"AdType\"")]
    [InlineData("collections/MapItems.gardens", "\"golden-pear-picked\"", "\"golden-pear-pickd\"",
        "there is no picture \"golden-pear-pickd\" in content/art/world")]
    [InlineData("collections/IdleSpeechBubbles.firsthour", "\"PointsAtSubType\": \"Plinth\"", "\"PointsAtSubType\": \"Plint\"",
        "MarenPlinth: there is no thing \"Plint\" in any map")]
    [InlineData("collections/IdleSpeechBubbles.firsthour", "\"ReasonId\": 4", "\"ReasonId\": 8", "\"ReasonId\" must be one of 0, 1, 2")]
    [InlineData("collections/EventInfoCollection", "\"#7cc4ee\"", "\"#7cc4e\"", "nobody can read the colour \"#7cc4e\"")]
    // What would be free, endless or lost
    [InlineData("collections/MineBuildings", "\"Probability\": 100", "\"Probability\": 0", ".Probability\" is missing or nothing")]
    [InlineData("collections/CascadeEvents.song", "\"Rewards\": [{ \"t\": 2, \"st\": 3, \"v\": 15 }]", "\"Rewards\": []",
        "StageInfos[0].Rewards\" is missing or nothing")]
    [InlineData("collections/FurnacePrizes", "\"TargetProgress\": 60, ", "", "Type Fish_Silver: \"TargetProgress\" is missing or nothing")]
    [InlineData("collections/AnimalBuildings", "\"Requirement\": { \"t\": 2, \"st\": 1, \"v\": 20 },", "",
        "Id 1: \"Recipes[0].Requirement\" is missing or nothing")]
    [InlineData("collections/ClaimableBuildings", "\"BoostAmount\": 5,", "", "\"BoosterInfos[0].BoostAmount\" is missing or nothing")]
    [InlineData("collections/CargoPortBuildings", "\"MaxLevel\": 9999", "\"MaxLevel\": 14",
        "PortBuilding: nobody orders anything at level 15")]
    [InlineData("collections/AnimalBuildings", "\"Requirement\": { \"t\": 2, \"st\": 1, \"v\": 20 }",
        "\"Requirement\": { \"t\": 3, \"st\": 30, \"v\": 20 }", "\"Recipes[0].Requirement\" needs \"t\": 2 and \"st\": 1 or 2")]
    // What has no room where it is shown
    [InlineData("collections/StoryQuests", "{ \"TaskId\": 5,", "{ \"TaskId\": 6 }, { \"TaskId\": 7 }, { \"TaskId\": 5,",
        "there is room for 4 in \"Tasks\"")]
    [InlineData("collections/HeistInfos", "\"GridWidth\": 3", "\"GridWidth\": 6", "Type Default: there is room for 3 × 3 cards")]
    [InlineData("collections/SailBuildings", "{ \"t\": 2, \"st\": 1, \"v\": 150 }",
        "{ \"t\": 2, \"st\": 1, \"v\": 150 }, { \"t\": 2, \"st\": 2, \"v\": 10 }", "Sail: every stage is paid in goods")]
    [InlineData("collections/RewardedAds", "\"AdRewards\": [{ \"t\": 2, \"st\": 10, \"v\": 10 }]", "\"AdRewards\": []",
        "AdType SlotShopPopupAd: its card promises 2/10")]
    [InlineData("collections/ProductionBuildings", "\"Value\": 2", "\"Value\": 3", "the \"Value\" of \"MultiplyRecipe\" must be 2")]
    [InlineData("merge/orders", "\"2B2\"", "\"A1 B1 C1 D1\"", "a wish asks for at most 3 different things")]
    [InlineData("collections/FurnaceBuildings", "{ \"Type\": 80, \"ProgressAmount\": 2 }",
        "{ \"Type\": 50, \"ProgressAmount\": 2 }, { \"Type\": 60, \"ProgressAmount\": 2 }, { \"Type\": 80, \"ProgressAmount\": 2 }",
        "there is room for 6 in \"Ingredients\"")]
    [InlineData("collections/MerchantBuildings", "\"Count\": 3", "\"Count\": 4",
        "there is room for 3 in \"OrderCountInfos[0].Probabilities[2].Count\"")]
    [InlineData("collections/RewardPacks.live", "{ \"t\": 2, \"st\": 3, \"v\": 15 }",
        "{ \"t\": 2, \"st\": 3, \"v\": 15 }, { \"t\": 2, \"st\": 1, \"v\": 5 }", "Name DailyGift-2: the card of the day can show 1")]
    // What stands twice
    [InlineData("collections/SailBuildings", "{ \"t\": 3, \"st\": 1120, \"v\": 2 }", "{ \"t\": 3, \"st\": 1110, \"v\": 2 }",
        ".Ingredients[1].st\" is the same as one before it")]
    [InlineData("collections/MapSideQuests", "\"QuestId\": 8002", "\"QuestId\": 8001",
        "\"MapSideQuestInfos[1].QuestId\" is the same as one before it")]
    [InlineData("collections/PeriodicQuestEvents", "{ \"Id\": 2, \"Priority\"", "{ \"Id\": 1, \"Priority\"",
        "\"QuestGroups[0].QuestSetList[1].Id\" is the same as one before it")]
    public void A_mistake_is_named_with_its_place(string file, string text, string wrong, string expected) =>
        content.Expect($"{file}.json", text, wrong, expected);

    [Fact]
    public void The_price_of_a_ship_may_stand_before_her_goods()
    {
        // Raw strings keep the quotes of the JSON as they are. Spaces, order and amounts must
        // match SailBuildings.json exactly, because Change compares character by character;
        // whoever alters these goods there has to alter them here too.
        const string goods =
            """{ "t": 3, "st": 1120, "v": 3 }, { "t": 3, "st": 60, "v": 3 }, { "t": 3, "st": 1100, "v": 8 }""";
        const string price = """{ "t": 2, "st": 1, "v": 150 }""";
        // The variable holds the restorer until the method ends, so the check below still sees the
        // changed file. Without disposing it, the swapped order would stay in the shared copy.
        using var _ = content.Change("collections/SailBuildings.json", $"{goods}, {price}", $"{price}, {goods}");

        // Expect asks for just one matching mistake; here the whole list must be empty, so a
        // complaint about any other table fails this test as well.
        Assert.Empty(ContentCheck.Run(content.Folders));
    }
}
