/*
 * Copies the content of the game once, breaks one place in the copy for each case, and expects
 * ContentCheck.Run to name that place. xUnit hands the same Copy to all cases of the class and
 * runs them one after another, so they share the files on disk. Change therefore returns an object
 * that puts the old text back when it is disposed, and a case must dispose it before the next one
 * starts. The cases quote the content letter by letter, so an edit to the content can call for an
 * edit here.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;

namespace BrindleCove.ContentTools.Tests.Build;

/// <summary>Breaks the content of the game in one place, and listens whether the checker finds that place.</summary>
public sealed class CheckTests(CheckTests.Copy content) : IClassFixture<CheckTests.Copy>
{
    /// <summary>
    /// The paths start at the folder of the sources. They are constants because attributes take
    /// nothing else.
    /// </summary>
    private const string Story = "collections/StoryQuests.json";
    private const string Items = "collections/MapItems.json";
    private const string Scenes = "collections/Cutscenes.json";
    private const string Base = "maps/Base/map.json";

    /// <summary>
    /// Looks at the real content, not at the copy. The cases below ask only whether some mistake
    /// holds the expected words, so they prove something only as long as the unbroken content has
    /// no mistakes of its own.
    /// </summary>
    [Fact]
    public void The_content_of_the_game_has_no_mistakes() => Assert.Empty(ContentCheck.Run(ContentFolders.Find()));

    /// <summary>
    /// A case gives the file, a text in it, what to put in its place, and a piece of the expected
    /// mistake. Where the text is null, the whole file is taken away. Some cases break a sum: a
    /// probability of 31 instead of 30 lifts the total from 100 to 101. Nine cards go evenly to 3
    /// kinds but not to 4, and a bed takes 4 cells, so 9 beds need 36. Paths that begin with
    /// "../src" lead out of the sources to the small Window.cs which Copy writes.
    /// </summary>
    [Theory]
    // What can't be read
    [InlineData("collections/SpeechBubbles.json", null, null, "SpeechBubbles.json: error: the whole file")]
    [InlineData(Items, "\"EnergyRequirement\": 6", "\"EnergyRequirment\": 6", "EnergyRequirment")]
    [InlineData(Items, "\"EnergyRequirement\": 6", "\"EnergyRequirement\": \"six\"", "MapItems.json: error: can't be read")]
    [InlineData("collections/ExperienceTargets.json", "\"Experience\": 150", "\"Experience\": 0", "Level 2")]
    // Goods and buildings
    [InlineData(Items, "\"st\": 1130", "\"st\": 1131", "Type Other, SubType NestBox")]
    [InlineData(Items, "\"st\": 1130, \"v\": 1", "\"st\": 1130, \"v\": 0", "must be above 0")]
    [InlineData(Items, "\"SubType\": \"Rockfall\", \"EnergyRequirement\": 8", "\"SubType\": \"Rockfall\", \"EnergyRequirement\": 11", "Rock-Rockfall")]
    [InlineData(Items, "{ \"t\": 2, \"st\": 2, \"v\": 1 }", "{ \"t\": 2, \"st\": 5, \"v\": 1 }", "items pay no experience")]
    [InlineData("collections/InventoryStageInfos.json", "\"Stage\": 3", "\"Stage\": 5", "no stage 3")]
    [InlineData("collections/RestorableBuildings.json", "\"Type\": \"Jetty\"", "\"Type\": \"Merchant\"", "MerchantBuildings has a \"Merchant\", too")]
    [InlineData("collections/FurnaceBuildings.json", "[{ \"t\": 3, \"st\": 1100, \"v\": 8 }]", "[{ \"t\": 2, \"st\": 1, \"v\": 20 }]", "Campfire: coins alone")]
    [InlineData("collections/FurnaceBuildings.json", "\"Theme\": \"Fishing\"", "\"Theme\": \"Zoomed\"", "FurnaceBuilding-Campfire: its \"Theme\"")]
    [InlineData("collections/AnimalBuildings.json", "\"SlotCount\": 5", "\"SlotCount\": 4", "Poultry: there is room for 4")]
    [InlineData("collections/FarmPosts.json", "\"Limit\": 8", "\"Limit\": 9", "Main: 9 beds need 36 cells")]
    [InlineData("collections/MerchantBuildings.json", "\"Count\": 3", "\"Count\": 11", "Merchant: at level 1 there are too few goods")]
    [InlineData("collections/SailBuildings.json", "\"RequiredMapIndex\": \"GardensOfGold\"", "\"RequiredMapIndex\": \"Base\"", "TreasureIsland, GardensOfGold")]
    [InlineData("collections/Encounters.json", "\"Probability\": 30", "\"Probability\": 31", "probability sum must be 100")]
    [InlineData("settings/economy.json", "\"Energy.Add.Duration\": 60", "\"Energy.Add.Duration\": 0", "Energy.Add.Duration")]
    [InlineData("server/remote.json", "\"merchant_popup_show_hide\": 1", "\"merchant_popup_show_hide\": 0", "merchant_popup_show_hide")]
    [InlineData("server/remote.json", "\"base_tutorial_scenario\": \"default\"", "\"base_tutorial_scenario\": \"second\"", "it must be one of default, alternative")]
    [InlineData("collections/MerchantBuildings.json", ", 2060]", "]", "Type 2060: nothing asks for it")]
    [InlineData("collections/TavernFoods.json", "\"st\": 1040", "\"st\": 30", "CornSoup: exactly one line")]
    [InlineData("collections/ProductionBuildings.json", "\"BuffName\": \"UnlockSuperProduct\"", "\"BuffName\": \"SuperProduct\"", "Watermill: nobody knows the buff \"SuperProduct\"")]
    [InlineData("collections/ProductionBuildings.json", "[\"ProductionBuilding\", \"Sawmill\"]", "[\"ProductionBuilding\", \"Watermill\"]", "Sawmill: the \"AddProductionSlot\"")]
    // The cave
    [InlineData("collections/HeistInfos.json", "\"NumberOfRewardsNeeded\": 3", "\"NumberOfRewardsNeeded\": 4", "9 cards can't be shared among 4 kinds")]
    [InlineData("collections/RewardedAds.json", "{ \"t\": 3, \"st\": 810, \"v\": 1 }, ", "", "must name 3/810, too")]
    [InlineData("collections/CascadeEvents.song.json", "\"LevelRequirement\": 18", "\"LevelRequirement\": 8", "CascadeId echo: it must stand before those of level 14")]
    // The merge table
    [InlineData("merge/orders.json", "\"2B2\"", "\"2B8\"", "\"2B8\" is no wish")]
    [InlineData("merge/orders.json", "[\"A3\"", "[\"A4\"", "the first wish is \"A3\"")]
    [InlineData("merge/tables.json", "a1   a2   .    1:C2", "a2   a1   .    1:C2", "table-1: the lesson needs")]
    [InlineData("merge/tables.json", "2:E1", "2:E5", "\"2:E5\" is no cell")]
    [InlineData("collections/MergeEventCollection.json", "\"CascadeTrackId\": \"table-2\"", "\"CascadeTrackId\": \"table_2\"", "BoardId table-2: CascadeEvents has no such track")]
    [InlineData("collections/TileRecipeCollection.json", "[101, 102,", "[101,", "Id 102: it must stand in exactly one chain")]
    [InlineData("collections/Cutscenes.merge.json", "[\"Album1\"]", "[\"Album9\"]", "there is no \"Album9\" that could be its \"PuzzleName\"")]
    [InlineData("collections/ProfileAvatars.json", "\"Type\": 10,", "\"Type\": 1,", "Type 1: 1 means")]
    // The story
    [InlineData(Story, "\"RequiredQuestIds\": [1137]", "\"RequiredQuestIds\": [1139]", "QuestId 1138: it waits for itself")]
    [InlineData(Story, "\"Type\": \"BuyAnimal\", \"Target\": 3", "\"Type\": \"BuyAnimals\", \"Target\": 3", "QuestId 23, TaskId 1: \"BuyAnimals\"")]
    [InlineData(Story, "\"QuestId\": 2009, \"MapIndex\": \"Base\"", "\"QuestId\": 2009, \"MapIndex\": \"TreasureIsland\"", "CompleteOrder belongs on the home island")]
    [InlineData(Story, "\"KeyList\": [\"AnimalType\"]", "\"KeyList\": [\"Animal\"]", "BuyAnimal takes exactly these parameters: AnimalType")]
    [InlineData(Story, "[\"Base\", \"7\", \"79\"]", "[\"Base\", \"7\", \"78\"]", "QuestId 1135, TaskId 1: nothing has its lowest corner")]
    [InlineData(Story, "\"PostCutsceneName\": \"cs_17_post\"", "\"PostCutsceneName\": \"cs_18_post\"", "no scene \"cs_18_post\"")]
    [InlineData(Scenes, "\"Id\": 3, \"CommandName\": \"End\", \"Requirements\": [2]", "\"Id\": 3, \"CommandName\": \"End\"", "Requirements")]
    [InlineData(Scenes, "\"CommandName\": \"ChangeMap\"", "\"CommandName\": \"GoToMap\"", "cs_1145_post, Id 4: nobody knows")]
    [InlineData(Scenes, "[\"TreasureIsland\"]", "[\"Base\"]", "TreasureIsland: it never opens")]
    [InlineData(Scenes, "\"Arlen\", \"6\", \"21\", \"RightDown\"", "\"Arlen\", \"6\", \"21\", \"DownRight\"", "nobody can face \"DownRight\"")]
    [InlineData("collections/Dialogues.json", "\"Id\": 2, \"NextId\": 3", "\"Id\": 2, \"NextId\": 2", "dlg_1137_wreck: exactly one speech")]
    [InlineData(Scenes, "\"Facing\"]", "\"Turning\"]", "ShowCharacter needs \"Facing\"")]
    [InlineData(Story, "\"PostCutsceneName\": \"cs_41_post\"", "\"PostCutsceneName\": \"cs_2102_post\"", "must bring somebody there")]
    [InlineData(Story, "{ \"t\": 2, \"st\": 5, \"v\": 12 }", "{ \"t\": 2, \"st\": 5, \"v\": 62 }", "must lead to level 2")]
    [InlineData("collections/CharacterInfos.json", "\"Preferences\": [\"Chest\"]", "\"Preferences\": [\"Tree\"]", "Maren: nobody else would clear a Tree")]
    [InlineData("collections/FarmBuildings.json", "\"RequiredQuestIds\": [928, 1130], \"CoinRequirement\": 2", "\"CoinRequirement\": 2", "Product 100: it must wait")]
    [InlineData("collections/MapInfos.json", "\"IsPlayable\": false", "\"IsPlayable\": true", "HiddenLibrary: a closed island must follow")]
    [InlineData("collections/MapSideQuests.json", "[\"Bush\", \"Topiary\"]", "[\"Bush\", \"Topiaries\"]", "QuestId 8001, TaskId 1: quest 8001 wants")]
    [InlineData("collections/IdleSpeechBubbles.json", "\"CharacterName\": \"Tobo\"", "\"CharacterName\": \"Tom\"", "\"Tom\" walks about nowhere")]
    [InlineData("collections/CharacterInfos.json", "\"ComesWithQuests\": [2013]", "\"ComesWithQuests\": [2021]", "QuestId 2013: Iris speaks in its scene")]
    [InlineData("collections/Cutscenes.json", "RestorableBuilding_Lighthouse_1_1", "RestorableBuilding_Lighthouse_1_2", "no \"RestorableBuilding_Lighthouse_1_2\"")]
    // Islands
    [InlineData("maps/TreasureIsland/map.json", "\"Other-CampStone\", \"at\"", "\"Other-CampStoen\", \"at\"", "maps/TreasureIsland/map.json(25): \"Other-CampStoen\" is unknown. Either it is misspelt")]
    [InlineData(Items, "\"SubType\": \"OldOak\", \"EnergyRequirement\": 7, \"BaseRewards\": [{ \"t\": 3, \"st\": 30", "\"SubType\": \"OldOak\", \"EnergyRequirement\": 7, \"BaseRewards\": [{ \"t\": 3, \"st\": 10", "it yields stone before the quest 928")]
    [InlineData(Base, "\"item\": \"Other-WashedCrate\", \"at\": [7, 79], \"quest\": 1135", "\"item\": \"Other-WashedCrate\", \"at\": [7, 79], \"quest\": 12", "write \"quest\": 1135")]
    [InlineData(Base, "\"at\": [35, 65], \"quest\": 1125", "\"at\": [35, 65], \"quest\": 1123", "write \"quest\": 1125")]
    [InlineData(Base, "\"at\": [31, 89], \"quest\": 2003", "\"at\": [31, 89]", "close it")]
    [InlineData(Base, "[27, 59, 1, 3], ", "", "Other-NestBox at")]
    [InlineData(Base, "\"at\": [45, 48]", "\"at\": [49, 48]", "Other-MillGear at")]
    [InlineData("maps/TreasureIsland/fillers.json", "\"1\": [4, 10]", "\"1\": [-4, 10]", "TreasureIsland/fillers.json: error: Tree_Palm_")]
    [InlineData(Base, "\"pivot\": [4, 78]", "\"pivot\": [1, 78]", "pivot: it must be a free cell")]
    [InlineData(Items, "\"SubType\": \"Compass\"", "\"SubType\": \"Kompass\"", "Other-Compass: nothing happens when it is tapped")]
    // Goods that nobody can have yet, and buildings that open too late
    [InlineData("collections/RestorableBuildings.json", "{ \"t\": 3, \"st\": 1110, \"v\": 3 }", "{ \"t\": 3, \"st\": 1110, \"v\": 4 }", "QuestId 1143: 1 × item 1110")]
    [InlineData("collections/AnimalBuildings.json", "\"UnlockLevel\": 7", "\"UnlockLevel\": 17", "Cowshed: it opens at level 17")]
    [InlineData("collections/MapInfos.json", "\"UnlockLevel\": 4", "\"UnlockLevel\": 14", "TreasureIsland: it opens at level 14")]
    [InlineData("collections/ExperienceTargets.json", "\"Experience\": 300", "\"Experience\": 1800", "Level 6: it takes about")]
    // Chores
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 3, \"st\": 10, \"v\": 8 }", "{ \"t\": 3, \"st\": 10, \"v\": 150 }", "things have to be cleared for it")]
    [InlineData("collections/FurnaceBuildings.json", "{ \"t\": 3, \"st\": 30, \"v\": 8 }", "{ \"t\": 3, \"st\": 30, \"v\": 18 }", "QuestId 2011: it asks for 18 × item 30")]
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 3, \"st\": 10, \"v\": 8 }", "{ \"t\": 3, \"st\": 1100, \"v\": 18 }", "QuestId 2010: players look for")]
    [InlineData("collections/AnimalBuildings.json", "{ \"t\": 2, \"st\": 1, \"v\": 120 }", "{ \"t\": 2, \"st\": 1, \"v\": 1200 }", "QuestId 35: it costs 1200 coins")]
    [InlineData("collections/ClaimableBuildings.json", "{ \"t\": 3, \"st\": 10, \"v\": 10 }", "{ \"t\": 3, \"st\": 10, \"v\": 50 }", "things have to be cleared for goods, right after the")]
    [InlineData("collections/MapInfos.json", "{ \"t\": 2, \"st\": 1, \"v\": 100 }", "{ \"t\": 2, \"st\": 1, \"v\": 2000 }", "coins after it, and 100 to 600 are good")]
    [InlineData(Story, "{ \"t\": 2, \"st\": 3, \"v\": 5 }", "{ \"t\": 2, \"st\": 3, \"v\": 250 }", "energy after it, and 15 to 100 are good")]
    [InlineData(Story, "[\"Other\", \"Lantern\"]", "[\"Rock\", \"Rockfall\"]", "QuestId 2104: it wants the same as 956")]
    // Texts and pictures
    [InlineData("texts/en/places.json", "\"animal.Goat\"", "\"animal.Gaot\"", "the text \"animal.Goat\" is missing")]
    [InlineData("../src/Game/Window.cs", "settings.title", "settings.titel", "ui.popup.settings.titel: Window.cs asks for this text")]
    [InlineData("texts/de/goods.json", "\"res.30.name\"", "\"res.31.name\"", "texts/de: error: res.30.name")]
    [InlineData("texts/de/goods.json", "\\nFür den Markt.", "", "it doesn't say what the goods are for")]
    [InlineData("resources/PartialTranslations/Languages.json", "\"de\"", "\"fr\"", "no texts in content/texts/fr")]
    [InlineData("bundles/limit-animal-thumbnails.json", "\"Cowshed\"", "\"Goatshed\"", "Cowshed: this picture is missing")]
    [InlineData("texts/de/hud.json", "[[amount]]", "[[Menge]]", "hud.experience.detail: it must hold the same [[values]]")]
    [InlineData("bundles/animal-thumbnails.json", "\"Goat\"", "\"Gaot\"", "animal-thumbnails.json: error: Goat")]
    [InlineData("bundles/building-thumbnails.json", "world/coop", "world/coup", "no picture \"world/coup\"")]
    [InlineData("bundles/generated-map-items.json", "\"bits\": \"clay\"", "\"bits\": \"mud\"", "Rock-ClayBank: its \"bits\" are one of")]
    // Sounds and movements
    [InlineData("sounds/effects/mapItemClear_Rock.txt", null, null, "mapItemClear_Rock: Clearing a Rock plays this sound")]
    [InlineData("../src/Game/Window.cs", "popupOpen", "popupOpened", "popupOpened: Window.cs plays this sound")]
    [InlineData("people/people.json", "\"busy\": \"goat-guest-nibbles\"", "\"busy\": \"goat-guest-sings\"", "Goat: his picture \"busy\", \"goat-guest-sings\"")]
    [InlineData("people/people.json", "\"Bush\": \"Dig\"", "\"Bush\": \"Walk\"", "work, Bush: the clip \"Walk\" begins again and again")]
    [InlineData("people/people.json", "\"Bush\": \"Dig\"", "\"Bsh\": \"Dig\"", "work, Bush: nobody knows how")]
    [InlineData("bundles/generated-map-items.farms.json", "[\"coop-0\", \"coop\"]", "[\"coop\"]", "AnimalBuilding-Poultry: it has 1 \"stages\" and needs 2")]
    public void A_mistake_is_named_with_its_place(string file, string? text, string? wrong, string expected)
    {
        // The underscore is a real variable here, not a discard, so the file is restored when the
        // method ends, also after a failed assertion. Without that, the broken place would stay
        // for all later cases.
        using var _ = content.Change(file, text, wrong);

        // The whole content is checked and not just the changed file, because a mistake often
        // shows elsewhere: a wrong number under "ComesWithQuests" in CharacterInfos.json is told
        // as a mistake of quest 2013.
        var mistakes = ContentCheck.Run(content.Folders);

        // One break can cause several mistakes, so it is enough that one of them holds the words.
        // Capital letters count.
        Assert.Contains(mistakes, mistake => mistake.ToString().Contains(expected, StringComparison.Ordinal));
    }

    /// <summary>The content of the game, in a place where it may be broken.</summary>
    public sealed class Copy : IDisposable
    {
        /// <summary>
        /// The system adds a random ending to the name, so test runs at the same time don't meet.
        /// The folder exists before the constructor starts to fill it.
        /// </summary>
        private readonly string _root = Directory.CreateTempSubdirectory("content-").FullName;

        public Copy()
        {
            var original = ContentFolders.Find();
            // The sources are looked for below the new root, but the built bundles stay those of
            // the game. Nothing is built from the copy, so the checker sees a broken source beside
            // bundles that were made before the break.
            Folders = new(_root, original.Bundles);
            // The pictures are left out because a link takes their place further down, and it
            // can't be made where a folder already stands.
            foreach (var file in Directory.GetFiles(original.Sources, "*", SearchOption.AllDirectories).Where(file => !file.StartsWith(original.Art, StringComparison.Ordinal)))
            {
                // Keeps the place below the sources: maps/Base/map.json lies under the same
                // relative path in the copy, so the cases can use the paths of the real content.
                var copy = Path.Combine(Folders.Sources, Path.GetRelativePath(original.Sources, file));
                // File.Copy doesn't make missing folders. CreateDirectory does nothing when the
                // folder is there already, so it may run for each file.
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }

            Directory.CreateDirectory(Path.Combine(_root, "src", "Game"));
            // This is all the game code that the copy has: one text and one sound that are asked
            // for. The cases change "settings.title" and "popupOpen" in it, so both must stay here
            // word for word.
            File.WriteAllText(Path.Combine(_root, "src", "Game", "Window.cs"), "Title = Text(\"ui.popup.settings.title\"); PlaySound(\"popupOpen\");");
            // The link leads to the real pictures, so a Change below art would alter the game's
            // own files. The sources must be copied first, because the folder that holds the link
            // has to exist.
            Directory.CreateSymbolicLink(Folders.Art, original.Art); // nobody breaks pictures
        }

        public ContentFolders Folders { get; }

        /// <summary>Puts something else in the place of a text, or takes away the whole file.</summary>
        public IDisposable Change(string file, string? text, string? other)
        {
            var path = Path.Combine(Folders.Sources, file);
            // Read before anything is touched, since the same text serves for the replacement and
            // for putting the file back. A file that doesn't exist ends the case here.
            var before = File.ReadAllText(path);
            if (text == null) File.Delete(path);
            else
            {
                // Only the first place counts. The case that turns "ChangeMap" into "GoToMap"
                // expects cs_1145_post in the message, so that scene must be the first in the file
                // with this command. A longer quotation picks out a later place.
                var place = before.IndexOf(text, StringComparison.Ordinal);
                // When the content has moved on, this tells which quotation is out of date.
                // Without it, the place would be -1 and the slice below would throw without naming
                // file or text.
                Assert.True(place >= 0, $"{file} no longer holds {text}");
                // Joins what stands before the place, the new text, and what follows the old one.
                // For "\"Stage\": 3", which is 10 characters long, the rest begins 10 characters
                // after the place. An empty replacement just cuts the text out.
                File.WriteAllText(path, before[..place] + other + before[(place + text.Length)..]);
            }

            // Reached only after the file was changed or deleted. From here on the caller has to
            // dispose the result.
            return new Restorer(path, before);
        }

        /// <summary>
        /// Runs once, after the last case. A recursive delete removes the link to the pictures
        /// itself and doesn't follow it, so the real pictures stay.
        /// </summary>
        public void Dispose() => Directory.Delete(_root, recursive: true);

        private sealed record Restorer(string Path, string Text) : IDisposable
        {
            /// <summary>
            /// Path is the record's own property here and hides the class of that name.
            /// WriteAllText also makes the file anew when Change had deleted it, so both kinds of
            /// change are undone in the same way.
            /// </summary>
            public void Dispose() => File.WriteAllText(Path, Text);
        }
    }
}
