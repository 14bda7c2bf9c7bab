/*
 * Runs the content build on small sources that the tests write themselves, and judges it by its
 * exit code, by the lines it says and by the json it leaves behind. ContentSandbox takes the
 * bundle sources to build with. With writes a source file, Build runs the build, and BuildOf gives
 * a further program over the same folders. The private bundle sources at hand, SlowBundle,
 * MovingCode and ListedBundles, let a test act while a bundle is made, or change what the recipes
 * say between two builds. A few tests compile islands from a ContentCopy instead, after changing
 * one text in it.
 */
using System.Globalization;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Figures;
using BrindleCove.ContentTools.Maps;
using BrindleCove.ContentTools.Resources;
using BrindleCove.ContentTools.Rows;
using BrindleCove.ContentTools.Tests.Checks;
using BrindleCove.ContentTools.Texts;

namespace BrindleCove.ContentTools.Tests.Build;

public sealed class BundleTests
{
    [Fact]
    public void Files_split_by_feature_become_one_object()
    {
        using var content = new ContentSandbox(new CollectionsBundle(), new Translations())
            .With("collections/MapItems.wood.json", """{"MapItemInfos":[{"Type":50,"SubType":"Pine"}]}""")
            .With("collections/MapItems.stone.json", """{"MapItemInfos":[{"Type":80,"SubType":"Granite"}]}""")
            .With("settings/energy.json", """{"Energy.Add.Duration":60,"Gem.Price":[0.5,0.7]}""")
            .With("texts/en/map.json", """{"map.Base":"Brindle Cove"}""")
            .With("texts/en/goods.json", """{"res.30.name":"Wood"}""");

        Assert.Equal(0, content.Build());

        // The wood file was added first, yet the stone row comes first: the files are joined in
        // the order of their names. The texts below follow the same rule, goods before map.
        Assert.Equal("""[{"Type":80,"SubType":"Granite"},{"Type":50,"SubType":"Pine"}]""", content.Read("collections/MapItems.json")["MapItemInfos"]!.ToJsonString());
        // Each setting becomes a row whose values are texts in the columns A, B and so on. A
        // single 60 fills only A, while [0.5,0.7] fills A and B.
        Assert.Equal(
            """[{"Name":"Energy.Add.Duration","A":"60"},{"Name":"Gem.Price","A":"0.5","B":"0.7"}]""",
            content.Read("collections/Settings.json")["Settings"]!.ToJsonString());
        Assert.Equal(
            """{"LanguageCode":"en","KeyValueList":[{"Key":"res.30.name","Value":"Wood"},{"Key":"map.Base","Value":"Brindle Cove"}]}""",
            content.Read("translation_en/Translation-en.json").ToJsonString());
    }

    [Fact]
    public void Files_that_editors_and_file_managers_hide_are_left_out()
    {
        // The hidden files hold no json, so reading even one of them would make the build return
        // 1.
        using var content = new ContentSandbox(new CollectionsBundle(), new Translations(), new AuthoredRows())
            .With("collections/Chances.json", "{}").With("collections/._Chances.json", "No table")
            .With("texts/en/map.json", "{}").With("texts/en/.#map.json", "No text")
            .With("bundles/icons.json", "{}").With("bundles/._icons.json", "No row");

        Assert.Equal(0, content.Build());
    }

    [Fact]
    public void Every_sound_can_be_played_by_its_name_unless_another_is_asked_for()
    {
        using var content = new ContentSandbox(new CollectionsBundle())
            .With("sounds/effects/tap.txt", "variants 2\nwood pitch 300")
            .With("sounds/effects/knock.txt", "wood pitch 200")
            .With("collections/Sounds.json", """{"Sounds":[{"Key":"knock","Type":"SFX","AssetName":"tap"}]}""");

        Assert.Equal(0, content.Build());

        var sounds = content.Read("collections/Sounds.json")["Sounds"]!.AsArray();
        // The row for knock was written by hand and keeps its other sound. No row names tap, so it
        // gets one that plays the file of the same name.
        Assert.Equal(["knock=tap", "tap=tap"], sounds.Select(s => $"{s!["Key"]}={s["AssetName"]}"));
    }

    /// <summary>
    /// Each case writes two files and gives a piece of the line that must be said. What counts as
    /// the same key depends on the table: MapItems compares Type and SubType together, Encounters
    /// only Type although the Ids differ, RanchItems only SubType although the Types differ. A
    /// number in parentheses is the line in the source file, counted from one: in "{\n\"y\":[]}"
    /// the bad value stands after the line break, hence b.json(2).
    /// </summary>
    [Theory]
    [InlineData("texts/en/a.json", """{"x":"1"}""", "texts/en/b.json", """{"x":"2"}""", "\"x\" already stands in")]
    [InlineData("settings/a.json", """{"x":1}""", "settings/b.json", """{"x":2}""", "\"x\" already stands in")]
    [InlineData("bundles/icons.a.json", """{"x":"ui/a"}""", "bundles/icons.b.json", """{"x":"ui/b"}""", "\"x\" already stands in")]
    [InlineData("collections/Sounds.a.json", """{"Sounds":[{"Key":"x"}]}""", "collections/Sounds.b.json", """{"Sounds":[{"Key":"x"}]}""", "Sounds.b.json: error: Key x already stands in")]
    [InlineData("collections/MapItems.a.json", """{"L":[{"Type":1,"SubType":"A"}]}""", "collections/MapItems.b.json", """{"L":[{"Type":1,"SubType":"A"}]}""", "MapItems.b.json: error: Type 1, SubType A already stands in")]
    [InlineData("collections/BuffEvents.json", """{"BuffEvents":[{"EventID":1},{"EventID":1}]}""", "texts/en/b.json", "{}", "BuffEvents.json: error: EventID 1 already stands in")]
    [InlineData("collections/Encounters.a.json", """{"L":[{"Id":1,"Type":"Fox"}]}""",
        "collections/Encounters.b.json", """{"L":[{"Id":2,"Type":"Fox"}]}""", "Encounters.b.json: error: Type Fox already stands in")]
    [InlineData("collections/FurnacePrizes.a.json", """{"L":[{"Id":1,"Type":"Cocoa"}]}""", "collections/FurnacePrizes.b.json",
        """{"L":[{"Id":2,"Type":"Cocoa"}]}""", "FurnacePrizes.b.json: error: Type Cocoa already stands in")]
    [InlineData("collections/TavernFoods.a.json", """{"L":[{"Id":1,"Type":"Stew"}]}""", "collections/TavernFoods.b.json",
        """{"L":[{"Id":2,"Type":"Stew"}]}""", "TavernFoods.b.json: error: Type Stew already stands in")]
    [InlineData("collections/RanchItems.a.json", """{"L":[{"Type":"Tree","SubType":601}]}""", "collections/RanchItems.b.json",
        """{"L":[{"Type":"Animal","SubType":601}]}""", "RanchItems.b.json: error: SubType 601 already stands in")]
    [InlineData("settings/a.json", """{"x":1}""", "settings/b.json", "{\n\"y\":[]}", "b.json(2): error: \"y\": one to four values")]
    [InlineData("settings/a.json", "{\n\"x\":[1, {}]}", "settings/b.json", "{}", "a.json(2): error: \"x\": a number, a text")]
    [InlineData("texts/en/a.json", "{\"x\":\"1\",\n\"x\":\"2\"}", "texts/en/b.json", "{}", "a.json(2): error: Duplicate")]
    [InlineData("texts/en/a.json", "{\n\"x\":1}", "texts/en/b.json", "{}", "a.json(2): error: the value of \"x\" is no text")]
    [InlineData("collections/A.json", "{\n\"L\": [}", "texts/en/b.json", "{}", "A.json(2): error: ")]
    [InlineData("collections/ResourceItems.a.json", "{ \"ResourceItemInfos\": [\n{ \"Category\": \"Rwa\" }, // wood\n] }",
        "collections/ResourceItems.b.json", "{}", "ResourceItems.a.json(2): error: ")]
    [InlineData("collections/ResourceItems.a.json", "{ \"ResourceItemInfos\": [\n{ \"GemValue\": \"0,5\" }] }",
        "collections/ResourceItems.b.json", "{}", "ResourceItems.a.json(2): error: ")]
    [InlineData("collections/StoryQuests.json", """{ "StoryQuests": [{ "QuestId": 1 }] }""", "texts/en/b.json", "{}",
        "error: StoryQuests: the game can't read this table. Story Quest no task available for quest 1")]
    [InlineData("bundles/icons.a.json", "{\n\"x\":{\"kind\":\"tempalte\"}}", "texts/en/b.json", "{}", "icons.a.json(2): error: \"x\"")]
    [InlineData("bundles/icons.a.json", "{\n\"x\":{\"use\":\"MapItem.Sprite\"}}", "texts/en/b.json", "{}",
        "icons.a.json(2): error: \"x\": its \"kind\" is missing")]
    [InlineData("bundles/icons.a.json", "{\n\"x\":{\"kind\":{}}}", "texts/en/b.json", "{}", "icons.a.json(2): error: \"x\"")]
    [InlineData("bundles/icons.a.json", "{\n\"x\":{\"kind\":\"atlas\",\"sprites\":[\"icons/wood\"]}}", "texts/en/b.json", "{}",
        "icons.a.json(2): error: \"x\": its \"sprites\" must be")]
    public void A_key_that_stands_twice_or_a_broken_file_fails_the_build_and_is_named(string file, string text, string other,
        string otherText, string message)
    {
        using var content = new ContentSandbox(new CollectionsBundle(), new Translations(), new AuthoredRows()).With(file, text)
            .With(other, otherText);

        Assert.Equal(1, content.Build());

        // One and the same line must hold both "error: " and the message. The json reader of .NET
        // adds a "LineNumber" that counts from zero to its own messages. It must not get through
        // beside the number in parentheses, which counts from one.
        Assert.Contains(content.Said, line => line.Contains("error: ", StringComparison.Ordinal)
            && line.Contains(message, StringComparison.Ordinal) && !line.Contains("LineNumber", StringComparison.Ordinal));
        // A failed build must not be remembered as done. Otherwise the second run would find
        // nothing changed and return 0 with the mistake still there.
        Assert.Equal(1, content.Build());
    }

    /// <summary>Only one of them would be there, and nobody would know why.</summary>
    [Fact]
    public void Files_that_would_become_bundles_of_the_same_name_fail_the_build_and_are_named()
    {
        using var content = new ContentSandbox(new AuthoredRows(), new SceneAtlases()).With("bundles/quay.json", """{"x":"ui/a"}""");
        Assert.Equal(0, content.Build());

        // The two names differ only in their capital letter, and that is enough to clash.
        content.With("art/scenes/Quay.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><rect width="9" height="9"/></svg>""");
        Assert.Equal(1, content.Build());

        Assert.Contains(content.Said, line => line.Contains("quay.json", StringComparison.Ordinal)
            && line.Contains("Quay.svg", StringComparison.Ordinal));
        // The bundle of the first, good build must still be there, with its one row x and nothing
        // of the drawing.
        Assert.Equal("x", (string?)Assert.Single(content.Read("quay/bundle.json")["rows"]!.AsArray())!["name"]);
    }

    /// <summary>The game couldn't open such a bundle.</summary>
    [Fact]
    public void A_clip_that_bears_the_name_of_a_person_fails_the_build_and_is_named()
    {
        // The person and the clip are both called Goat, and one bundle can't hold two objects of
        // that name. Here only the names matter, so both descriptions are empty.
        using var content = new ContentSandbox(new PeopleBundles())
            .With("people/people.json", """{"people":{"Goat":{}},"work":{}}""").With("clips/people/Goat.json", "{}");

        Assert.NotEqual(0, content.Build());

        Assert.Contains(content.Said, line => line.Contains("two objects \"Goat\"", StringComparison.Ordinal));
    }

    /// <summary>Whoever unpacks a second copy gets such a name.</summary>
    [Fact]
    public void A_mistake_leads_to_its_line_also_in_a_folder_with_brackets()
    {
        using var content = new ContentSandbox().With("copy (2)/a.json", "{}");
        var file = Path.Combine(content.Folders.Sources, "copy (2)", "a.json");

        // The folder already holds "(2)", which looks like a line number. The word "error: " must
        // go in behind the "(3): " that follows the file name, and the path must stay whole.
        Assert.Equal($"{file}(3): error: a word is missing.", AuthorMistakes.AsLine($"{file}(3): a word is missing."));
    }

    [Fact]
    public async Task Two_programs_that_make_the_same_island_both_hear_of_each_change()
    {
        using var content = new ContentSandbox();
        // Each program has its own Translations, so the two can learn of each other's work only
        // through the folders they share.
        var programs = new[] { content.BuildOf(new Translations()), content.BuildOf(new Translations()) };
        // Which program comes first varies from run to run, so a single round could pass by luck.
        for (var round = 0; round < 20; round++)
        {
            foreach (var language in (string[])["en", "de"]) content.With($"texts/{language}/a.json", $$"""{"x":"{{round}}"}""");
            var heard = await Task.WhenAll(programs.Select(program => Task.Run(() =>
            {
                // Each task fills a list of its own, so the two threads never write to the same
                // one.
                var made = new List<string>();
                Assert.Equal(0, program.RunFor(_ => true, made.Add));
                return made;
            })));
            // From the second round on, each program must hear of both languages, no matter which
            // of them did the making. The names are sorted because the order of making isn't
            // fixed.
            if (round > 0) Assert.All(heard, made => Assert.Equal(["translation_de", "translation_en"], made.Order()));
            // The text holds the number of its round, so a bundle left over from an earlier round
            // shows itself.
            Assert.Equal($"{round}", content.Read("translation_en/Translation-en.json")["KeyValueList"]![0]!["Value"]!.GetValue<string>());
        }
    }

    [Fact]
    public void Nobody_waits_for_a_bundle_that_they_do_not_need()
    {
        using var content = new ContentSandbox().With("texts/en/a.json", """{"x":"1"}""");
        var isMade = false;
        // The second build runs inside the making of the slow bundle. If a build shut out others
        // for its whole length, the inner one would wait for the outer one, which in turn waits
        // for it, and the test would never end.
        var slow = new SlowBundle(() => isMade = content.BuildOf(new Translations()).RunFor(_ => true, _ => { }) == 0);
        Assert.Equal(0, content.BuildOf(slow, new Translations()).Run());
        Assert.True(isMade);
        Assert.True(File.Exists(content.PathOf("translation_en/Translation-en.json")));
    }

    [Fact]
    public void What_is_saved_while_a_bundle_is_made_for_the_first_time_is_in_the_next_one()
    {
        // The text needn't be json here, since the only recipe watches the folder texts without
        // reading it.
        using var content = new ContentSandbox().With("texts/en/a.json", "early");
        var made = 0;
        var build = content.BuildOf(new SlowBundle(() =>
        {
            // made is compared before it is counted up, so only the first making saves the file
            // again.
            if (made++ == 0) content.With("texts/en/a.json", "saved later");
        }));
        // The first run makes the bundle from "early" while the file changes. The second sees
        // "saved later" and makes it again, and the third finds nothing new, so three runs give
        // two makings. If the state of the sources were noted only after the making, the second
        // run would skip the bundle and made would stay at 1.
        for (var i = 0; i < 3; i++) Assert.Equal(0, build.Run());
        Assert.Equal(2, made);
    }

    [Fact]
    public void A_number_that_is_none_is_told_with_the_bundle_that_it_stands_in()
    {
        // The failure comes from int.Parse, which knows nothing of bundles. The build has to put
        // the name of the bundle in front of the message.
        using var content = new ContentSandbox(new SlowBundle(() => int.Parse("10px", CultureInfo.InvariantCulture)));
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, line => line.Contains("slow: ", StringComparison.Ordinal) && line.Contains("10px", StringComparison.Ordinal));
    }

    [Fact]
    public void What_the_tools_stumble_over_on_several_threads_is_told_with_its_place_in_their_code()
    {
        // The array is empty, so each index that is tried throws, and Parallel.For wraps what it
        // caught in an AggregateException. The line that is said must still hold a stack entry
        // from this class.
        using var content = new ContentSandbox(new SlowBundle(() => Parallel.For(0, 4, number => _ = Array.Empty<int>()[number])));
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, line => line.Contains($" at {typeof(BundleTests).FullName}", StringComparison.Ordinal));
    }

    /// <param name="meanwhile">Happens while it is being made.</param>
    private sealed class SlowBundle(Action meanwhile) : IBundleSource
    {
        /// <summary>
        /// The recipe names the folder texts as its source and no code. Its result is the same each
        /// time, so only a change below texts gives a reason to make it again.
        /// </summary>
        public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [
            new("slow", ["texts"], [], _ =>
            {
                meanwhile();
                return "nothing";
            }),
        ];
    }

    /// <summary>Else nobody would notice that the bundle must be made anew.</summary>
    [Fact]
    public void A_recipe_that_names_code_which_has_moved_fails_the_build()
    {
        var source = new MovingCode();
        using var content = new ContentSandbox(source);
        Assert.Equal(0, content.Build());
        // The sandbox keeps this same object, so the next build asks it for its recipes again and
        // gets a path where no file lies. The name of the bundle stays the same.
        source.Code = "src/Moved.cs";
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, line => line.Contains("src/Moved.cs", StringComparison.Ordinal));
    }

    private sealed class MovingCode : IBundleSource
    {
        /// <summary>
        /// Read anew at each call of Recipes, so a test can change it between two builds.
        /// </summary>
        public string Code { get; set; } = "src/ContentTools/Program.cs";

        public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => [new("moving", [], [Code], _ => "nothing")];
    }

    [Fact]
    public void What_can_be_read_is_made_and_nothing_of_the_rest_is_lost()
    {
        using var content = new ContentSandbox(new ListedBundles(), new Translations())
            .With("list.json", """{"first":1,"second":2}""").With("texts/en/a.json", """{"x":"1"}""");
        Assert.Equal(0, content.Build());

        // The comma between the two entries is gone, so the list of bundles can't be read at all,
        // while the text is sound and has a new value.
        content.With("list.json", """{"first":1 "second":2}""").With("texts/en/a.json", """{"x":"2"}""");
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, line => line.Contains("list.json(1): error: ", StringComparison.Ordinal));
        // An unreadable list must not be taken for an empty one, or the bundles made from it
        // before would be cleared away as no longer wanted.
        Assert.True(Directory.Exists(content.PathOf("second")));
        // The build returns 1, yet the bundle of the other source was made in the same run.
        Assert.Equal("2", content.Read("translation_en/Translation-en.json")["KeyValueList"]![0]!["Value"]!.GetValue<string>());
    }

    private sealed class ListedBundles : IBundleSource
    {
        /// <summary>
        /// Each key of list.json is the name of a bundle, and the numbers beside the keys are not
        /// used. A broken list therefore spoils the recipes themselves, not the making of one
        /// bundle.
        /// </summary>
        public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
            ContentJson.ReadObject(Path.Combine(folders.Sources, "list.json"))
                .Select(row => new BundleRecipe(row.Key, [], [], _ => "nothing"));
    }

    [Fact]
    public void Only_what_has_changed_is_made_again()
    {
        using var content = new ContentSandbox(new Translations()).With("texts/en/a.json", """{"x":"1"}""").With("texts/de/a.json", """{"x":"1"}""");
        content.Build();

        content.Build();
        // Nothing has changed since the first build, so the second one has nothing to say.
        Assert.Empty(content.Said);

        content.With("texts/en/a.json", """{"x":"2"}""");
        content.Build();
        // Two languages give two bundles, and only the English text was changed.
        Assert.Equal("Making 1 of 2 content bundles...", content.Said[0]);
        Assert.Equal("2", content.Read("translation_en/Translation-en.json")["KeyValueList"]![0]!["Value"]!.GetValue<string>());

        content.Remove("texts/de/a.json");
        // The folder of the language has to go as well as its file. PathOf starts at the built
        // bundles, so "../content" leads back to the sources.
        Directory.Delete(Path.GetDirectoryName(content.PathOf("../content/texts/de/a.json"))!);
        content.Build();
        // A language without sources has no recipe any more, and its built folder must go with it.
        Assert.False(Directory.Exists(content.PathOf("translation_de")));
    }

    [Fact]
    public void An_island_is_made_anew_when_an_animal_on_it_was_drawn_anew()
    {
        // "thin" and "fat" are no drawings. That does no harm, because only the name of the recipe
        // is worked out and nothing is drawn.
        const string Seal = "art/characters/animals/seal.svg";
        using var content = new ContentSandbox().With("maps/Skerry/map.json", "{}").With(Seal, "thin");
        var before = Name();

        content.With(Seal, "fat");

        Assert.NotEqual(before, Name());
        // Each call takes new Fingerprints, so nothing remembered from the first reading can hide
        // the change. Single holds because the sandbox has just one map.
        string Name() => new Fingerprints(content.Folders).NameOf(Assert.Single(new MapBundles().Recipes(content.Folders)));
    }

    [Fact]
    public void A_mistake_in_a_table_that_an_island_needs_is_told_with_its_line()
    {
        using var content = new ContentCopy();
        // The number becomes a text, which the table can't take in this place.
        content.Change("collections/StoryQuests.json", "\"TaskId\": 1", "\"TaskId\": \"one\"");

        var mistake = Assert.Throws<ContentException>(() => MapBundles.Compile(content.Folders, "Tutorial"));

        // Any line number will do, so the test outlives rows that are added to the table above
        // this one.
        Assert.Matches(@"StoryQuests\.json\(\d+\): ", mistake.Message);
    }

    [Fact]
    public void A_misspelt_picture_of_an_item_is_told_with_its_file()
    {
        using var content = new ContentCopy();
        content.Change("bundles/generated-map-items.den.json", "\"storm-pine\"", "\"storm-pyne\"");

        var mistake = Assert.Throws<ContentException>(() => MapBundles.Compile(content.Folders, "BramsDen"));

        Assert.Matches(@"generated-map-items\.den\.json\(\d+\): .* names the picture", mistake.Message);
    }

    /// <summary>They only save time. On Windows, whoever reads them is in the way.</summary>
    [Fact]
    public void An_island_is_made_though_its_measurements_cannot_be_kept()
    {
        using var content = new ContentCopy();
        var folders = content.Folders with { Bundles = Path.Combine(content.Folders.Repository, "built") };
        // A folder now bears the name under which the measurements would be kept, so no file can
        // be written there.
        var inTheWay = Directory.CreateDirectory(Path.Combine(folders.Bundles, ".made-areas")).FullName;

        Assert.NotEmpty(MapBundles.Compile(folders, "Tutorial").MapItemDefinitions);

        // The folder in the way must be the only entry. A half-written file left beside it would
        // be a second one.
        Assert.Equal([inTheWay], Directory.GetFileSystemEntries(folders.Bundles));
    }

    [Fact]
    public void A_damaged_title_picture_is_named()
    {
        using var content = new ContentSandbox(new ResourcesBundle()).With("art/posters/key-art.webp", "This is no picture");
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, line => line.Contains("art/posters/key-art.webp: ", StringComparison.Ordinal));
    }

    [Fact]
    public void A_first_start_without_server_finds_what_the_server_would_have_sent()
    {
        using var content = new ContentSandbox(new ResourcesBundle())
            .With("server/settings.json", """{"Check":{"minVer":"0.0.1"},"Retry":"3"}""")
            .With("server/user.json", """{"Common":{"l":1}}""")
            .With("server/remote.json", """{"active":true}""")
            .With("resources/VersionPatch/VersionPatch_0_41_7.json", "{}")
            .With("resources/.DS_Store", "Left by whoever has looked into the folder");

        Assert.Equal(0, content.Build());

        var settings = content.Read("resources/OfflineStart/Settings_Release.json");
        // The game gets the object Check as a text that holds json. Retry was a text already and
        // stays "3", without a second pair of quotes.
        Assert.Equal("""{"minVer":"0.0.1"}""", settings["Check"]!.GetValue<string>());
        Assert.Equal("3", settings["Retry"]!.GetValue<string>());
        // AppUserId isn't in server/user.json. The build adds it, empty, in front of the rest.
        Assert.Equal("""{"AppUserId":null,"Common":{"l":1}}""", content.Read("resources/OfflineStart/UserDefaultData_Test.json").ToJsonString());
        Assert.Equal("""{"active":true}""", content.Read("resources/OfflineStart/Firebase_Remote_Configs.json").ToJsonString());
        var rows = content.Read("resources/bundle.json")["rows"]!.AsArray();
        // The row is named by its path below resources, without the extension.
        Assert.Contains(rows, r => r!["name"]!.GetValue<string>() == "VersionPatch/VersionPatch_0_41_7"
            && r["kind"]!.GetValue<string>() == "data");
    }
}
