/*
 * Proves that the checker notices what would go wrong on the islands: things placed where they
 * can't stand, quests that don't exist, animals without a path, and prices or levels that don't
 * suit the course of the game. Expect makes one change in the shared ContentCopy, runs the whole
 * check, searches the messages for the expected words and restores the file. The checks combine
 * several files, so an edit in one can be reported in another. The last test makes a harmless
 * change and expects no mistake.
 */
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// The fixture is one copy of the content on disk, shared by the tests of this class, while xUnit
/// builds a new instance of the class for each row. A change that wasn't undone would therefore
/// reach the later rows, whose texts and expected numbers count on the untouched content.
/// </summary>
public sealed class IslandMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// These paths are relative to the folder of the copied sources, where Change looks for them.
    /// They have to be const, because the arguments of an attribute must be known when the code is
    /// compiled.
    /// </summary>
    private const string Story = "collections/StoryQuests.json";
    /// <summary>
    /// Holds only the main table of map items. MapItems.gardens.json, MapItems.fair.json and
    /// MapItems.quarters.json are files of their own, so a row that breaks an item kept there must
    /// name that file, or Change won't find its text.
    /// </summary>
    private const string Items = "collections/MapItems.json";
    /// <summary>
    /// The plan of the island "Base" alone; its fillers stand in maps/Base/fillers.json and are
    /// changed by separate rows. A mistake made here may be named elsewhere: without
    /// FarmPost-Flower the message points at FarmPosts.json, Id 2, whose beds could no longer be
    /// bought.
    /// </summary>
    private const string Base = "maps/Base/map.json";
    /// <summary>
    /// Three rows work on AnimalId 19, a Hedgehogs entry with the single way point [103, 0, 50.2].
    /// With an empty list it has too few. Renamed to DragonShadow, it needs a second place. Renamed
    /// to Giraffe, it must leave its way points out. So the kind of animal decides how many are
    /// right: one is enough for Hedgehogs, too few for DragonShadow and too many for Giraffe.
    /// </summary>
    private const string Animals = "collections/WildLifeInfos.json";

    /// <summary>
    /// The number in brackets after a file name, as in map.json(25), is a place in the real file,
    /// so adding a line above it in that map means changing the row. Two rows end right after that
    /// number and leave the wording open. Many rows sit close to a limit: 9 beds need 36 cells, 4
    /// for each; a thing that costs 20 energy fails when the maximum is 20, because it must cost
    /// less; asking for 4 of item 1110 instead of 3 is reported as 1 too many. The camera may not
    /// begin at -14 when the map begins at -12.
    /// </summary>
    [Theory]
    // Islands
    [InlineData("maps/TreasureIsland/map.json", "\"Other-CampStone\", \"at\"", "\"Other-CampStoen\", \"at\"",
        "maps/TreasureIsland/map.json(25): \"Other-CampStoen\" is unknown. Either it is misspelt")]
    [InlineData("maps/TreasureIsland/map.json", "\"Fox wood\"", "\"Fern dell\"", "maps/TreasureIsland/map.json(11): ")]
    [InlineData("maps/TreasureIsland/map.json", "\"Tree-Banyan\": 6", "\"Tree-Banyan\": 6, \"Rock-Granite\": 12",
        "maps/TreasureIsland/map.json(10): ")]
    [InlineData("maps/TreasureIsland/map.json", "\"items\": [", "\"items\": [{ \"item\": \"DecorationSlot-Sill\", \"at\": [27, 21] },",
        "DecorationSlot-Sill at (27, 21): what stands here would be back in the store")]
    [InlineData("collections/TreeFarmPosts.json", "\"TreeFarmBedType\": \"TreeFarmBed\"", "\"TreeFarmBedType\": \"HillBed\"",
        "no tree could be planted here")]
    [InlineData("collections/MapItems.gardens.json", "\"GiftBasket\"", "\"GiftBasket\", \"EnergyRequirement\": 5",
        "MapItems.gardens.json: error: Type SelectableRewardItem, SubType GiftBasket: it is opened, not cleared")]
    [InlineData("collections/MapItems.fair.json", "\"PeepBox\"", "\"PeepBox\", \"EnergyRequirement\": 5",
        "Type RewardedAdChest, SubType PeepBox: it is opened, not cleared")]
    [InlineData("collections/MapItems.quarters.json", "\"BottlePost\"", "\"BottlePost\", \"EnergyRequirement\": 5",
        "Type SpecialChest, SubType BottlePost: it is opened, not cleared")]
    [InlineData(Base, "\"item\": \"Other-WashedCrate\", \"at\": [7, 79], \"quest\": 1135",
        "\"item\": \"Other-WashedCrate\", \"at\": [7, 79], \"quest\": 12", "write \"quest\": 1135")]
    [InlineData(Base, "\"at\": [35, 65], \"quest\": 1125", "\"at\": [35, 65], \"quest\": 1123", "write \"quest\": 1125")]
    [InlineData(Base, "\"at\": [31, 89], \"quest\": 2003", "\"at\": [31, 89]", "close it")]
    [InlineData(Base, "[27, 59, 1, 3], ", "", "Other-NestBox at")]
    [InlineData(Base, "\"at\": [45, 48]", "\"at\": [49, 48]", "Other-MillGear at")]
    [InlineData(Base, "\"at\": [7, 79], \"quest\": 1135", "\"at\": [7, 79], \"quest\": 1135, \"otherPathQuest\": 1136",
        "nobody gets there when the quest 1123 begins")]
    [InlineData("maps/TreasureIsland/map.json", "\"cells\": [22, 14, 16, 14]", "\"cells\": [19, 14, 19, 14]", // it begins under its gate
        "zone \"Fox wood\": it comes out of the fog with the quest 2101")]
    [InlineData("maps/TreasureIsland/fillers.json", "\"1\": [4, 10]", "\"1\": [-4, 10]",
        "TreasureIsland/fillers.json: error: Tree-Palm at (-4, 10)")]
    [InlineData("maps/Base/fillers.json", "\"1\": [5, 83]", "\"1\": [12, 80]", "Bush-Fern at (12, 80): players lay beds there")]
    [InlineData("maps/Base/fillers.json", "\"1\": [5, 83]", "\"1\": [95, 88]", "Bush-Fern at (95, 88): players lay beds there")]
    [InlineData(Base, "\"Other-PawPrints\", \"at\": [9, 83]", "\"Other-PawPrints\", \"at\": [4, 83]", "nothing lies on [9, 83")]
    [InlineData("maps/BramsDen/map.json", "[[10, 25, 1, 1]]", "[[1, 1, 1, 1]]",
        "MapRevealArea lamp1_trigger: one of the \"items\" that can be cleared must have its lowest corner on")]
    [InlineData("maps/BramsDen/map.json", "[[10, 25, 1, 1]]", "[[11, 25, 1, 1]]", // the foot of the lamp, which stays
        "MapRevealArea lamp1_trigger: one of the \"items\"")]
    [InlineData("maps/BramsDen/map.json", "\"lamp1_trigger\"", "\"lamp1_triger\"",
        "MapRevealArea lamp1_clear: it does nothing without both")]
    [InlineData(Base, "\"map\": [-12, 0, 132, 104]", "\"map\": [-12, 0, 131, 104]", "map: all four numbers must be even")]
    [InlineData(Base, "\"camera\": [-10,", "\"camera\": [-14,", "camera: it must lie inside \"map\"")]
    [InlineData(Base, "\"at\": [27, 83], \"quest\": 15", "\"at\": [27, 83], \"quest\": 99999",
        "it waits for the quest 99999, which doesn't exist")]
    [InlineData(Base, "[\"Main\"], \"cells\": [[10, 77, 4, 8]]", "[\"Main\"], \"cells\": [[12, 77, 4, 8]]",
        "must be marked, for the first beds stand there")]
    [InlineData(Base, "{ \"item\": \"FarmPost-Flower\", \"at\": [86, 92], \"quest\": 2035 },", "",
        "FarmPosts.json: error: Id 2, Flower: players buy its beds at this post, and it doesn't stand on \"Base\"")]
    [InlineData(Base, "{ \"item\": \"TreeFarmPost-Main\", \"at\": [94, 83], \"quest\": 2034 },", "",
        "TreeFarmPosts.json: error: Id 1, Main: players buy its beds at this post, and it doesn't stand on \"Base\"")]
    [InlineData("collections/FarmPosts.json", "\"Level\": 8, \"Limit\": 8", "\"Level\": 8, \"Limit\": 9", "9 beds need 36 cells")]
    [InlineData("collections/CharacterInfos.json", "\"X\": 4, \"Y\": 81", "\"X\": 27, \"Y\": 83", "that is where this character turns up")]
    [InlineData("collections/MapItems.quarters.json", "\"EnergyRequirement\": 20", "\"EnergyRequirement\": 21",
        "21 energy is too much at once")]
    [InlineData("settings/economy.json", "\"Energy.Base.Max.Value\": 50", "\"Energy.Base.Max.Value\": 20",
        "SubType SleepingStone: it costs 20 energy, and must cost less than \"Energy.Base.Max.Value\"")]
    [InlineData(Base, "\"pivot\": [4, 78]", "\"pivot\": [1, 78]", "pivot: it must be a free cell")]
    [InlineData(Base, "[\"TavernBuilding-BaseTavern\"]", "[\"TavernBuilding-Tavern\"]",
        "\"TavernBuilding-Tavern\" is among the \"sights\"")]
    [InlineData(Items, "\"SubType\": \"Compass\"", "\"SubType\": \"Kompass\"", "Other-Compass: nothing happens when it is tapped")]
    [InlineData("collections/Encounters.json", "\"Type\": \"Seal\"", "\"Type\": \"Seel\"", "Seal: nothing happens when it is tapped")]
    [InlineData("collections/MapItems.fair.json", "[{ \"t\": 2, \"st\": 3, \"v\": 12 }, { \"t\": 2, \"st\": 1, \"v\": 20 }]", "[]",
        "Type RewardedAdChest, SubType PeepBox: people would watch a film for nothing")]
    [InlineData("collections/MapInfos.json", "\"Order\": 6", "\"Order\": 10", "HiddenLibrary: its \"Order\" must be 6")]
    [InlineData("maps/HiddenLibrary/map.json", "\"order\": 6", "\"order\": 9", "order: it must be 6")]
    [InlineData("maps/Event_KiteHill/map.json", "\"order\": 103", "\"order\": 9", "order: it must be 103")]
    [InlineData(Base, "\"pivot\": [4, 78]", "\"pivot\": [4, 78], \"zoom\": [15, 6]", "zoom: the nearest view comes first")]
    [InlineData("maps/TreasureIsland/map.json", "\"map\": [0, 0, 56, 44]", "\"map\": [0, 0, 50, 44]", "zone \"Sun terrace\": ")]
    [InlineData(Base, "\"data\": [\"2014\"]", "\"data\": [\"99999\"]", "QuestVisibility: its \"data\" is the number of one quest")]
    [InlineData(Items, "\"Flotsam\", \"BaseRewards\": [", "\"Flotsam\", \"BaseRewards\": [{ \"t\": 3, \"st\": 2080, \"v\": 1 }, ",
        "item 2080: only 1 things yield it here")]
    // Animals
    [InlineData(Animals, "\"GardensOfGold\"", "\"GardenOfGold\"", "WildLifeInfos.json: error: AnimalId 1: there is no island")]
    [InlineData(Animals, "\"Butterfly\"", "\"Buterfly\"", "AnimalId 1: there is no animal \"Buterfly\", only Butterfly, ")]
    [InlineData(Animals, "\"Goat\", \"MapIndex\": \"Base\"", "\"Goat\", \"MapIndex\": \"TreasureIsland\"",
        "AnimalId 16: \"Goat\" is only ever seen on \"Base\"")]
    [InlineData(Animals, "\"Speed\": 1.2", "\"Speed\": 0", "AnimalId 1: its \"Speed\"")]
    [InlineData(Animals, "[[103, 0, 50.2]]", "[]", "AnimalId 19: its \"WayPoints\"")]
    [InlineData(Animals, "\"Hedgehogs\"", "\"DragonShadow\"", "AnimalId 19: its \"WayPoints\" need a second place")]
    [InlineData(Animals, "\"Hedgehogs\"", "\"Giraffe\"", "AnimalId 19: leave out its \"WayPoints\"")]
    // What a quest wants has to wait for it
    [InlineData("collections/StoryQuests.json", "[\"Other\", \"NestBox\"]", "[\"Tree\", \"Pine\"]",
        "fillers.json: error: Tree-Pine at (14, 81): the quest 2001 needs it, and nothing here can wait for one")]
    // Goods that nobody can have yet, and buildings that open too late
    [InlineData("collections/RestorableBuildings.json", "{ \"t\": 3, \"st\": 1110, \"v\": 3 }", "{ \"t\": 3, \"st\": 1110, \"v\": 4 }",
        "QuestId 1143: 1 × item 1110")]
    [InlineData("collections/AnimalBuildings.json", "\"UnlockLevel\": 7", "\"UnlockLevel\": 17", "Cowshed: it opens at level 17")]
    [InlineData("collections/MapInfos.json", "\"UnlockLevel\": 4", "\"UnlockLevel\": 14", "TreasureIsland: it opens at level 14")]
    [InlineData("collections/ExperienceTargets.json", "\"Experience\": 300", "\"Experience\": 1800", "Level 6: it takes about")]
    [InlineData("collections/ProductionBuildings.json", "\"TimeInSeconds\": 90, \"UnlockLevel\": 1,",
        "\"TimeInSeconds\": 90, \"UnlockLevel\": 9,", "ProductionBuildings.json: error: Id 1, Watermill, Product 160: the quest 24 wants it")]
    [InlineData("collections/ProductionBuildings.json", "\"TimeInSeconds\": 90, \"UnlockLevel\": 1,",
        "\"TimeInSeconds\": 90, \"UnlockLevel\": 1, \"RequiredQuestIds\": [2003],", "waits for the quest 2003")]
    // Chores
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 3, \"st\": 10, \"v\": 8 }", "{ \"t\": 3, \"st\": 10, \"v\": 150 }",
        "things have to be cleared for it")]
    [InlineData("collections/FurnaceBuildings.json", "{ \"t\": 3, \"st\": 30, \"v\": 8 }", "{ \"t\": 3, \"st\": 30, \"v\": 18 }",
        "QuestId 2011: it asks for 18 × item 30")]
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 3, \"st\": 10, \"v\": 8 }", "{ \"t\": 3, \"st\": 1100, \"v\": 18 }",
        "QuestId 2010: players look for")]
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 2, \"st\": 1, \"v\": 120 }", "{ \"t\": 2, \"st\": 1, \"v\": 1200 }",
        "QuestId 35: it costs 1200 coins")]
    [InlineData("collections/TavernBuildings.json", "{ \"t\": 3, \"st\": 20, \"v\": 10 }", "{ \"t\": 3, \"st\": 20, \"v\": 30 }",
        "things have to be cleared for goods, right after the")]
    [InlineData("collections/MapInfos.json", "{ \"t\": 2, \"st\": 1, \"v\": 150 }", "{ \"t\": 2, \"st\": 1, \"v\": 2000 }",
        "coins after it, and 100 to 600 are good")]
    [InlineData(Story, "{ \"t\": 2, \"st\": 3, \"v\": 5 }", "{ \"t\": 2, \"st\": 3, \"v\": 250 }",
        "energy after it, and 15 to 150 are good")]
    [InlineData(Story, "[\"Other\", \"Lantern\"]", "[\"Rock\", \"Rockfall\"]", "QuestId 2104: it wants the same as 956")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected) =>
        content.Expect(file, text, wrong, expected);

    /// <summary>The lesson finds a place for its dynamite itself.</summary>
    [Fact]
    public void Bushes_may_stand_anywhere_near_the_rockfall()
    {
        // Moves one filler two cells along both axes, from (13, 17) to (15, 19). The lesson looks
        // for the spot of its dynamite itself, so the check must not insist on one fixed
        // arrangement of bushes. The restorer stays in the variable until the method ends, which
        // keeps the change in place during the check and takes it back afterwards, also when the
        // assertion fails.
        using var _ = content.Change("maps/TreasureIsland/fillers.json", "\"18\": [13, 17]", "\"18\": [15, 19]");

        // An empty list is a stronger demand than Expect makes: no rule about this island or any
        // other file may complain. It also needs a copy that had no mistakes before, so a mistake
        // in the real content fails this test too.
        Assert.Empty(ContentCheck.Run(content.Folders));
    }
}
