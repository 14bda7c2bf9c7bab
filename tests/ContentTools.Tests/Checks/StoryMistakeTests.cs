/*
 * Makes one mistake at a time in a copy of the game's content and checks that the content check
 * names it together with its place. The rows of the large theory give a file, the text to replace,
 * the wrong text and a part of the message, and content.Expect does the rest. A second theory goes
 * the other way: its changes are unusual but allowed, so ContentCheck.Run must find nothing. The
 * last test asks for the purse of a story with a mistake and expects an exception that carries it.
 * The constants hold pieces of JSON that are too long for the rows.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Checks;

/// <summary>
/// xUnit makes one ContentCopy for this class and gives it to each test, and runs the tests of a
/// class one after another. So two changes don't meet in the same folders, as long as none outlives
/// its test. Tests that call Change themselves must therefore keep its result in a using.
/// </summary>
public sealed class StoryMistakeTests(ContentCopy content) : IClassFixture<ContentCopy>
{
    /// <summary>
    /// The paths and pieces of JSON here must stay const, since an attribute takes only values
    /// known when compiling. Joining them with + inside a row is fine for the same reason, but a
    /// static readonly field would not compile there.
    /// </summary>
    private const string Story = "collections/StoryQuests.json";
    private const string LaterStory = "collections/StoryQuests.later.json";
    /// <summary>
    /// New scenes are put into this file right before "cs_1141_post". Whoever renames that scene
    /// must change the rows that look for it, too.
    /// </summary>
    private const string Scenes = "collections/Cutscenes.json";
    private const string Dialogues = "collections/Dialogues.json";

    /// <summary>The task to touch the merchant, up to its values.</summary>
    private const string AnyMerchant = """
        "InteractMapItem", "Target": 1, "ThumbnailName": "Task_Merchant", "TaskParameters": { "KeyList": ["MapIndex", "MapItemType", "MapItemSubType"], "ValueList": [
        """;

    /// <summary>
    /// The same task with "DefinitionId" as one more key in front. Keys and values belong together
    /// by their position, so a row must add the id as the first value, with a comma after it. The
    /// text stops right after the opening bracket, and the values that are already in the file
    /// follow: "Merchant_9" goes with DefinitionId, and the old first value still goes with
    /// MapIndex.
    /// </summary>
    private const string OneMerchant = """
        "InteractMapItem", "Target": 1, "ThumbnailName": "Task_Merchant", "TaskParameters": { "KeyList": ["DefinitionId", "MapIndex", "MapItemType", "MapItemSubType"], "ValueList": [
        """;

    /// <summary>The task of an invitation, up to the end of its values.</summary>
    private const string AnyWish = """
        "CompleteMergeOrder", "Target": 1, "TaskParameters": {"KeyList": [], "ValueList": [
        """;

    /// <summary>
    /// Follows the type of a task and leaves its list of keys open after two of them. A row adds
    /// the third key, closes the list and opens the values in the same order: with
    /// "ResourceItemType" the values are "Watermill", "ProductionBuilding" and "1040". The row
    /// leaves the values open as well, because AnyWish ends at that bracket and the closing one is
    /// still in the file.
    /// </summary>
    private const string OneBuilding = """
        "Target": 1, "TaskParameters": {"KeyList": ["MapItemSubType", "MapItemType",
        """;

    /// <summary>
    /// Commands 2 and 3 are both choices that follow the start, and command 4 requires both of
    /// them. The links agree in both directions, so that the only thing left to complain about is
    /// one command waiting for two choices. The comma at the end is needed, as another scene comes
    /// right after it.
    /// </summary>
    private const string TwoChoices = """
        { "Name": "cs_choice", "Data": [
          { "Id": 1, "CommandName": "Start", "NextCommands": [2, 3] },
          { "Id": 2, "CommandName": "CutsceneChoice", "Requirements": [1], "NextCommands": [4] },
          { "Id": 3, "CommandName": "CutsceneChoice", "Requirements": [1], "NextCommands": [4] },
          { "Id": 4, "CommandName": "End", "Requirements": [2, 3] } ] },
        """;

    /// <summary>
    /// Each of the two commands requires the other, so neither can be the first to begin. There is
    /// no "End" among them either, and the message is about that: a scene must be able to come to
    /// its end.
    /// </summary>
    private const string BackToStart = """
        { "Name": "cs_circle", "Data": [
          { "Id": 1, "CommandName": "Start", "Requirements": [2], "NextCommands": [2] },
          { "Id": 2, "CommandName": "Wait", "Requirements": [1], "NextCommands": [1] } ] },
        """;

    /// <summary>
    /// Here the end is reached, from 1 straight to 2, so a check that looks only for the end would
    /// be content. Command 3 waits for 1 and 4, though, and 4 waits for 3, so both wait forever.
    /// The message names 3, the first of the two in the list.
    /// </summary>
    private const string OneWayStuck = """
        { "Name": "cs_stuck", "Data": [
          { "Id": 1, "CommandName": "Start", "NextCommands": [2, 3] },
          { "Id": 2, "CommandName": "End", "Requirements": [1] },
          { "Id": 3, "CommandName": "Wait", "Requirements": [1, 4], "NextCommands": [4] },
          { "Id": 4, "CommandName": "Wait", "Requirements": [3], "NextCommands": [3] } ] },
        """;

    /// <summary>
    /// The start leads to a change of map and to music at the same time, and command 4 waits for
    /// both. What comes after a ChangeMap may wait for nothing else, so the requirement of 3 beside
    /// 2 is the mistake. The change of map has its full set of parameters, so that no missing one
    /// is reported instead.
    /// </summary>
    private const string BesideTheJourney = """
        { "Name": "cs_sail", "Data": [
          { "Id": 1, "CommandName": "Start", "NextCommands": [2, 3] },
          { "Id": 2, "CommandName": "ChangeMap", "Requirements": [1], "NextCommands": [4],
            "Parameters": {
              "KeyList": ["MapIndex", "CameraPosition.X", "CameraPosition.Y", "CameraZoom"], "ValueList": ["Base", "15", "92", "0.05"] } },
          { "Id": 3, "CommandName": "PlayMusic", "Requirements": [1], "NextCommands": [4] },
          { "Id": 4, "CommandName": "LastWords", "Requirements": [2, 3], "NextCommands": [5] },
          { "Id": 5, "CommandName": "End", "Requirements": [4] } ] },
        """;

    /// <summary>
    /// Three commands for the camera begin together after the start. The message names 2 and 4 and
    /// leaves out 3: a shake may go along with a movement, but two movements may not run at once.
    /// The shake stands between them, so comparing only neighbours in the list would miss the pair.
    /// </summary>
    private const string TwoViews = """
        { "Name": "cs_views", "Data": [
          { "Id": 1, "CommandName": "Start", "NextCommands": [2, 3, 4] },
          { "Id": 2, "CommandName": "MoveCamera", "Requirements": [1], "NextCommands": [5] },
          { "Id": 3, "CommandName": "ShakeCamera", "Requirements": [1], "NextCommands": [5] },
          { "Id": 4, "CommandName": "MoveAndZoomCamera", "Requirements": [1], "NextCommands": [5] },
          { "Id": 5, "CommandName": "End", "Requirements": [2, 3, 4] } ] },
        """;

    /// <summary>
    /// Most rows change very little, so that nothing else goes wrong first. "BuyAnimal " with a
    /// blank at its end must fail, so names are not trimmed; "7x" must fail as a number, while 78
    /// is a number where nothing has its corner. Requiring 1139 makes 1138 wait for itself by way
    /// of another quest. The place named need not be in the changed file: a merchant on the map
    /// that waits for quest 2003 is reported at quest 14, which needs him earlier. When a message
    /// gets other words, its row must follow.
    /// </summary>
    [Theory]
    [InlineData(Story, "\"RequiredQuestIds\": [1137]", "\"RequiredQuestIds\": [1139]", "QuestId 1138: it waits for itself")]
    [InlineData("collections/EventInfoCollection.json", "\"RequiredQuestIds\": [20101]", "\"RequiredQuestIds\": [20103]",
        "QuestId 20102: it waits for itself")]
    [InlineData(LaterStory, "\"RequiredQuestIds\": [2020, 356]", "\"RequiredQuestIds\": [2020, 356, 2251]",
        "QuestId 2022: it waits for 2251, so it must stand below that one")]
    [InlineData(Story, "\"StoryQuests\": [", "\"StoryQuests\": [{ \"QuestId\": 47, \"Tasks\": [{ \"TaskId\": 1 }] },",
        "QuestId 47: this number has another meaning in old saves")]
    [InlineData("collections/StoryQuests.library.json", "\"TranslationKey\": \"quest.2044\", ", "",
        "StoryQuests.library.json: error: QuestId 2044: players would read nothing here")]
    [InlineData("collections/StoryQuests.library.json", "\"AfterTaskId\": 1", "\"AfterTaskId\": 2",
        "QuestId 2043, TaskId 2: it waits for task 2, which must stand before it")]
    [InlineData(Story, "\"Type\": \"BuyAnimal\", \"Target\": 3", "\"Type\": \"BuyAnimals\", \"Target\": 3",
        "QuestId 23, TaskId 1: \"BuyAnimals\"")]
    [InlineData(Story, "\"Type\": \"BuyAnimal\", \"Target\": 3", "\"Type\": \"BuyAnimal \", \"Target\": 3",
        "QuestId 23, TaskId 1: \"BuyAnimal \"")]
    [InlineData(Story, "\"Type\": \"BuyAnimal\", \"Target\": 3", "\"Type\": \"HelpClanmate\", \"Target\": 3",
        "HelpClanmate belongs on the board of a club")]
    [InlineData(Story, "\"QuestId\": 2009, \"MapIndex\": \"Base\"", "\"QuestId\": 2009, \"MapIndex\": \"TreasureIsland\"",
        "the machine player can't do CompleteOrder on an expedition")]
    [InlineData(Story, "\"Type\": \"RestoreMapItem\"", "\"Type\": \"RestoreMapItemMultiple\"",
        "no story can ask for RestoreMapItemMultiple")]
    [InlineData("collections/EventInfoCollection.json", "\"Type\": \"RestoreMapItem\"", "\"Type\": \"PartialRestoreMapItem\"",
        "QuestId 20105, TaskId 1: no story can ask for PartialRestoreMapItem")]
    [InlineData(Story, "\"KeyList\": [\"AnimalType\"]", "\"KeyList\": [\"Animal\"]",
        "BuyAnimal takes exactly these parameters: AnimalType")]
    [InlineData(Story, "[\"Base\", \"7\", \"79\"]", "[\"Base\", \"7\", \"78\"]", "QuestId 1135, TaskId 1: nothing has its lowest corner")]
    [InlineData(Story, "[\"Base\", \"7\", \"79\"]", "[\"Base\", \"7x\", \"79\"]", "QuestId 1135, TaskId 1: \"X\" must be a whole number")]
    [InlineData(Story, "\"Type\": \"ClearMapItem\", \"Target\": 1, \"ThumbnailName\": \"Task_SeaGrape\", \"TaskParameters\": { \"KeyList\": [\"MapItemType\"",
        "\"Type\": \"ClearMapItem\", \"Target\": 1, \"ThumbnailName\": \"Task_SeaGrape\", \"TaskParameters\": { \"KeyList\": [\"MapItem\"",
        "ClearMapItem takes exactly these parameters: MapItemType, MapItemSubType")]
    [InlineData(Story, AnyMerchant, OneMerchant + "\"Merchant_9\", ", "no island has a thing with the id \"Merchant_9\"")]
    [InlineData(Story, "\"PostCutsceneName\": \"cs_17_post\"", "\"PostCutsceneName\": \"cs_18_post\"", "no scene \"cs_18_post\"")]
    [InlineData("collections/RestorableBuildings.json", "\"cs_lighthouse\"", "\"cs_lamphouse\"",
        "Id 6: there is no scene \"cs_lamphouse\"")]
    [InlineData(
        Scenes, "\"Id\": 3, \"CommandName\": \"End\", \"Requirements\": [2]", "\"Id\": 3, \"CommandName\": \"End\"", "Requirements")]
    [InlineData(Scenes, "{ \"Name\": \"cs_1141_post\"", TwoChoices + "{ \"Name\": \"cs_1141_post\"",
        "cs_choice: command 4 waits for two choices")]
    [InlineData(Scenes, "{ \"Name\": \"cs_1141_post\"", BackToStart + "{ \"Name\": \"cs_1141_post\"",
        "cs_circle: its \"End\" is never reached")]
    [InlineData(Scenes, "{ \"Name\": \"cs_1141_post\"", OneWayStuck + "{ \"Name\": \"cs_1141_post\"",
        "cs_stuck: command 3 never begins")]
    [InlineData(Scenes, "{ \"Name\": \"cs_1141_post\"", BesideTheJourney + "{ \"Name\": \"cs_1141_post\"",
        "cs_sail: what follows command 2 must wait for it alone")]
    [InlineData(Scenes, "{ \"Name\": \"cs_1141_post\"", TwoViews + "{ \"Name\": \"cs_1141_post\"",
        "cs_views: commands 2 and 4 move the camera at the same time")]
    [InlineData(Scenes, "\"CommandName\": \"ChangeMap\"", "\"CommandName\": \"GoToMap\"", "cs_1145_post, Id 4: nobody knows")]
    [InlineData(Scenes, "[\"MapIndex\", \"CameraPosition.X\",", "[\"MapIndex\", \"CellX\",", "ChangeMap needs \"CameraPosition.X\"")]
    [InlineData(Scenes, "[\"TreasureIsland\"]", "[\"Base\"]", "TreasureIsland: it never opens")]
    [InlineData(Scenes, "\"Arlen\", \"6\", \"21\", \"RightDown\"", "\"Arlen\", \"6\", \"21\", \"DownRight\"",
        "nobody can face \"DownRight\"")]
    [InlineData(Dialogues, "\"Id\": 2, \"NextId\": 3", "\"Id\": 2, \"NextId\": 2", "dlg_1137_wreck: exactly one speech")]
    [InlineData(Dialogues, "compass.2\", \"LeftSpeaker\": { \"CharacterId\": 1, \"Pose\": \"Idle\" }, \"RightSpeaker\"",
        "compass.2\", \"LeftInSpeaker\": { \"CharacterId\": 1, \"Pose\": \"Idle\" }, \"RightInSpeaker\"",
        "dlg_1144_compass: two stand close in the middle, and nobody at the right")]
    [InlineData(Scenes, "\"Facing\"]", "\"Turning\"]", "ShowCharacter needs \"Facing\"")]
    [InlineData(Story, "\"PostCutsceneName\": \"cs_41_post\"", "\"PostCutsceneName\": \"cs_2102_post\"", "must bring somebody there")]
    [InlineData(Story, "{ \"t\": 2, \"st\": 5, \"v\": 12 }", "{ \"t\": 2, \"st\": 5, \"v\": 62 }", "must lead to level 2")]
    [InlineData("collections/RestorableBuildings.json", "\"st\": 1, \"v\": 130", "\"st\": 1, \"v\": 830",
        "× score 1 are lacking, and nothing that is open yields them")]
    [InlineData("collections/CharacterInfos.json", "\"Preferences\": [\"Chest\"]", "\"Preferences\": [\"Tree\"]",
        "CharacterInfos.json: error: Id 1, Maren: nobody else would clear a Tree")]
    [InlineData("collections/FarmBuildings.json", "\"RequiredQuestIds\": [928, 1130], \"CoinRequirement\": 2", "\"CoinRequirement\": 2",
        "Product 100: it must wait")]
    [InlineData("collections/MapSideQuests.json", "[\"Bush\", \"Topiary\"]", "[\"Bush\", \"Topiaries\"]",
        "MapSideQuests.json: error: MapSideQuestsId 1, QuestId 8001, TaskId 1: there is no Bush-Topiaries")]
    [InlineData("collections/MapSideQuests.json", "\"cs_wishes_den\"", "\"cs_wishes_cave\"",
        "MapSideQuestsId 2: there is no scene \"cs_wishes_cave\"")]
    [InlineData("collections/IdleSpeechBubbles.json", "\"CharacterName\": \"Tobo\"", "\"CharacterName\": \"Tom\"",
        "\"Tom\" walks about nowhere")]
    [InlineData("collections/IdleSpeechBubbles.json", "\"RequiredQuestStart\": 17, ", "", "ToboGrow: with \"RequiredQuestEnd\" alone")]
    [InlineData("collections/SceneryRemarks.json", "\"Giraffe\"", "\"Girafe\"", "no \"Girafe\" lives on \"Base\"")]
    [InlineData("collections/CharacterInfos.json", "\"ComesWithQuests\": [2013]", "\"ComesWithQuests\": [2021]",
        "QuestId 2013: Iris is in its scene")]
    [InlineData("collections/Cutscenes.json", "RestorableBuilding_Lighthouse_1_1", "RestorableBuilding_Lighthouse_1_2",
        "no \"RestorableBuilding_Lighthouse_1_2\"")]
    [InlineData(Scenes, "[\"Quest_Compass\"]", "[\"Quest_Compas\"]", "no \"Quest_Compas\" that could be its \"Picture\"")]
    [InlineData(Scenes, "[\"Picture\"]", "[\"Choice\"]", "that could be its \"Choice\"")]
    [InlineData("collections/Cutscenes.later.json", "\"LiftShard2\"", "\"LiftShard9\"",
        "no \"LiftShard9\" that could be its \"Animation\"")]
    [InlineData("collections/Cutscenes.library.json", "\"lastPage\"", "\"lostPage\"", "no \"lostPage\" that could be its \"Tune\"")]
    [InlineData("collections/Cutscenes.library.json", "\"Maren\", \"18\", \"88\"", "\"Maren\", \"18\", \"89\"",
        "cs_2046_post, Id 4: Flower_Daisy_1_41 may still stand on (18, 89)")]
    [InlineData("collections/Cutscenes.library.json", "\"Roon\", \"13\", \"85\"", "\"Roon\", \"13\", \"87\"",
        "cs_2046_post, Id 39: RestorableBuilding_Lighthouse_1_1 may still stand on (13, 87)")]
    [InlineData("collections/Cutscenes.library.json", "\"story.lent\"", "\"story.lend\"",
        "no \"story.lend\" that could be its \"TranslationKey\"")]
    [InlineData("texts/de/tale.json", "Deine Bucht, Brindle", "Deine\\nBucht,\\nBrindle",
        "\"story.letter\" has more than 7 lines in texts/de")]
    [InlineData(Scenes, "\"cs_1145_post\"", "\"cs 1145 post\"", "\"Name\" can't hold a blank")]
    [InlineData(Scenes, "\"Arlen\", \"6\", \"21\"", "\"Arlen\", \"6.5\", \"21\"", "\"CellX\" must be a whole number, not \"6.5\"")]
    [InlineData(Scenes, "\"LeftDown\", \"true\"", "\"LeftDown\", \"yes\"", "\"IsRun\" must be true or false, not \"yes\"")]
    [InlineData(Scenes, "\"ChangeMap\", \"Requirements\": [3], \"NextCommands\": [5]",
        "\"ChangeMap\", \"Requirements\": [3], \"NextCommands\": [5, 10]", "cs_1145_post, Id 10: nobody can be moved any more")]
    [InlineData(Dialogues, "\"Id\": 12, \"NextId\": 4", "\"Id\": 12, \"NextId\": 12", "dlg_1139_awake: after speech 12 it never ends")]
    [InlineData(Dialogues, "{ \"Id\": 3, \"TranslationKey\": \"dlg.1141_letter.3\"",
        "{ \"Id\": 4, \"NextId\": 4 }, { \"Id\": 3, \"TranslationKey\": \"dlg.1141_letter.3\"",
        "dlg_1141_letter: speech 4 is never spoken")]
    [InlineData(Story, "[\"Merchant\"]", "[\"Lighthouse\"]", "there is no MerchantBuilding-Lighthouse")]
    [InlineData(LaterStory, "DecorationSlot_LampStand_1_1", "TavernBuilding_BaseTavern_1_1", "no stand for decorations at home is called")]
    [InlineData(LaterStory, "[\"FishingCabin\"]", "[\"FishCabin\"]", "there is no FurnaceBuilding-FishCabin")]
    [InlineData(LaterStory, "[\"Flowerbed\"]", "[\"Flowerbad\"]", "there is no FarmBuilding-Flowerbad")]
    [InlineData(LaterStory, "WishingWell\\\"]", "WishWell\\\"]", "there is no ClaimableBuilding-WishWell")]
    [InlineData("collections/Invitations.json", "[\"FishingCabin\"]", "[\"FishCabin\"]",
        "TranslationKey invitation.fish, TaskId 1: there is no")]
    [InlineData("collections/CharacterInfos.json", "\"OtherPathQuestId\": 1147", "\"OtherPathQuestId\": 9147",
        "there is no quest \"9147\" in StoryQuests. Correct \"CharacterBaseSpawnInfo.OtherPathQuestId\"")]
    [InlineData("collections/CharacterInfos.json", "\"SpawnQuestId\": 37", "\"SpawnQuestId\": 17", "Fenn: \"SpawnQuestId\"")]
    [InlineData("collections/CharacterInfos.json", "\"SpawnQuestId\": 37", "\"SpawnQuestId\": 37, \"OtherPathQuestId\": 1147",
        "Fenn: \"OtherPathQuestId\"")]
    [InlineData("collections/CharacterInfos.json", "\"Dot\"", "\"Miro\"", "Miro: the characters 15 and 16 have one \"TemplateName\"")]
    [InlineData("collections/FoundLetters.json", "\"LogBook\"", "\"Logbook\"", "Item Logbook: \"TreasureIsland\" has 0 of them")]
    // What a task asks for can't be done, or not by then
    [InlineData(Story, "\"Type\": \"ClearPosition\", \"Target\": 1", "\"Type\": \"ClearPosition\", \"Target\": 2",
        "\"Target\" must be 1, for ClearPosition")]
    [InlineData(LaterStory, "\"Type\": \"BuyShip\", \"Target\": 1", "\"Type\": \"BuyShip\", \"Target\": 2",
        "\"Target\" must be 1, for BuyShip")]
    [InlineData(Story, "\"Type\": \"BuyAnimal\", \"Target\": 2", "\"Type\": \"BuyAnimal\", \"Target\": 3",
        "QuestId 2008: \"Target\" of BuyAnimal is 3")]
    [InlineData(LaterStory, "\"Type\": \"BuyFarm\", \"Target\": 2", "\"Type\": \"BuyFarm\", \"Target\": 5",
        "QuestId 2035: \"Target\" of BuyFarm is 5")]
    [InlineData(LaterStory, "\"Type\": \"ClearPosition\", \"Target\": 1, \"ThumbnailName\": \"Task_Rubble\", \"TaskParameters\": { \"KeyList\": [\"MapIndex\", \"X\", \"Y\"], \"ValueList\": [\"Base\", \"62\", \"80\"] }",
        "\"Type\": \"BuyShip\", \"Target\": 1, \"ThumbnailName\": \"Task_PortBuilding\", \"TaskParameters\": { \"KeyList\": [\"MapIndex\", \"MapItemType\", \"MapItemSubType\"], \"ValueList\": [\"Base\", \"CargoPortBuilding\", \"PortBuilding\"] }",
        "QuestId 2023: it costs 600 coins")] // the second berth
    [InlineData(Story, "[\"Goat\"]", "[\"Bee\"]", "QuestId 2008: BuyAnimal needs the BeeGarden")]
    [InlineData("maps/Base/map.json", "\"MerchantBuilding-Merchant\", \"at\": [35, 87]",
        "\"MerchantBuilding-Merchant\", \"at\": [35, 87], \"quest\": 2003", "QuestId 14: CompleteOrder needs the Merchant")]
    [InlineData(Story, "\"ThumbnailName\": \"Task_Item160\", \"TaskParameters\": { \"KeyList\": [\"ResourceItemType\"], \"ValueList\": [\"160\"]",
        "\"ThumbnailName\": \"Task_Item160\", \"TaskParameters\": { \"KeyList\": [\"ResourceItemType\"], \"ValueList\": [\"80\"]",
        "FeedAnimal never counts the item 80")]
    [InlineData(Story, "[\"Merchant\", \"140\"]", "[\"Merchant\", \"20\"]", "CompleteOrder never counts the item 20")]
    [InlineData("collections/Invitations.json", AnyWish, "\"StartProduction\", " + OneBuilding
        + "\"ResourceItemType\"], \"ValueList\": [\"Watermill\", \"ProductionBuilding\", \"1040\"",
        "StartProduction never counts the item 1040")]
    [InlineData("collections/Invitations.json", AnyWish, "\"CraftInBuilding\", " + OneBuilding
        + "\"MapIndex\"], \"ValueList\": [\"Cowshed\", \"AnimalBuilding\", \"Base\"",
        "CraftInBuilding counts only what is made in a")]
    [InlineData(Story, "[\"140\"]", "[\"1400\"]", "the item 1400 is \"Hidden\"")]
    [InlineData(Story, "\"KeyList\": [\"MapIndex\"], \"ValueList\": [\"TreasureIsland\"]",
        "\"KeyList\": [\"MapIndex\"], \"ValueList\": [\"GardensOfGold\"]", "nobody gets to \"GardensOfGold\" yet")]
    [InlineData(Story, "\"QuestId\": 2008,", "\"QuestId\": 2008, \"RequiredLevel\": 40,", "QuestId 2008: it waits for level 40")]
    [InlineData("collections/Invitations.json", "\"Type\": \"CompleteMergeOrder\", \"Target\": 1",
        "\"Type\": \"DailyLogin\", \"Target\": 8", "TaskId 1: the days are counted up to 7")]
    [InlineData("collections/PeriodicQuestEvents.json", "\"GainEnergy\"", "\"BuyShip\"", "BuyShip is done for good")]
    [InlineData("collections/Invitations.json", "\"CompleteMergeOrder\"", "\"InventoryUpgrade\"",
        "invitation.table: InventoryUpgrade may be done for good one day")]
    [InlineData("collections/Invitations.json", "\"Type\": \"CompleteMergeOrder\", \"Target\": 1, \"TaskParameters\": {\"KeyList\": [], \"ValueList\": []}",
        "\"Type\": \"ClearMapItemType\", \"Target\": 1, \"TaskParameters\": {\"KeyList\": [\"MapItemType\"], \"ValueList\": [\"Chest\"]}",
        "invitation.table: ClearMapItemType may be done for good one day")]
    [InlineData("collections/Invitations.json", ", \"WishId\": 8001", "", "invitation.figures: it needs a \"WishId\" or a \"Task\"")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected) =>
        content.Expect(file, text, wrong, expected);

    /// <summary>
    /// These rows are the counterparts of mistakes above, and keep the check from becoming too
    /// strict. A DefinitionId is fine if an island has a thing with that id, unlike "Merchant_9".
    /// Buying an animal may be asked for again and again, whereas BuyShip is refused in the same
    /// file as done for good. A target of 3 chickens is fine, though 3 is refused for quest 2008,
    /// so the limit is no fixed number for BuyAnimal.
    /// </summary>
    [Theory]
    [InlineData(Story, AnyMerchant, OneMerchant + "\"MerchantBuilding_Merchant_1_1\", ")]
    [InlineData("collections/PeriodicQuestEvents.json",
        "\"GainEnergy\", \"Target\": 1, \"ThumbnailName\": \"Task_FishingCabin\", \"TaskParameters\": { \"KeyList\": [\"MapItemSubType\"], \"ValueList\": [\"FishingCabin\"]",
        "\"BuyAnimal\", \"Target\": 1, \"ThumbnailName\": \"Task_FishingCabin\", \"TaskParameters\": { \"KeyList\": [\"AnimalType\"], \"ValueList\": [\"Chicken\"]")] // each leaves one day, and makes room
    [InlineData(Story,
        "\"HaveResourceItem\", \"Target\": 8, \"ThumbnailName\": \"Task_Item20\", \"TaskParameters\": { \"KeyList\": [\"ResourceItemType\"], \"ValueList\": [\"20\"]",
        "\"BuyAnimal\", \"Target\": 3, \"ThumbnailName\": \"Task_Item20\", \"TaskParameters\": { \"KeyList\": [\"AnimalType\"], \"ValueList\": [\"Chicken\"]")] // those of the first hour count
    public void What_the_game_counts_may_be_asked_for(string file, string text, string other)
    {
        // This is a variable called _, not a discard: it is disposed when the method ends, after
        // the check has read the changed files. A plain "_ =" would never dispose it.
        using var _ = content.Change(file, text, other);
        // Nothing at all may be reported, so a mistake anywhere else in the content fails these
        // rows, too. If all of them fail together, look at the content before the rule.
        Assert.Empty(ContentCheck.Run(content.Folders));
    }

    /// <summary>
    /// The purse is reckoned from the story, so figures for a story with a mistake would mislead.
    /// The test makes sure that the caller gets the mistake instead of lines.
    /// </summary>
    [Fact]
    public void Whoever_asks_for_the_purse_of_a_story_with_a_mistake_hears_of_that()
    {
        // The name gets an "s" too many, as in a row above, where the ordinary check must report
        // it.
        using var _ = content.Change(Story, "\"Type\": \"BuyAnimal\"", "\"Type\": \"BuyAnimals\"");

        // Throws wants exactly an AggregateException, not a type derived from it. It also doesn't
        // go through the lines that Purse returns, so the mistake must be thrown by the call
        // itself. If Purse became an iterator that checks only when it is read, this would fail.
        var error = Assert.Throws<AggregateException>(() => ContentCheck.Purse(content.Folders));
        // One mistake with the name is enough, whatever else is reported beside it. The quotation
        // marks belong to what is looked for, so the whole wrong name must be there, while the
        // rest of the wording is left to the rows above.
        Assert.Contains(AuthorMistakes.In(error), mistake => mistake.Contains("\"BuyAnimals\"", StringComparison.Ordinal));
    }
}
