/*
 * Follows the edits of a designer through the tools: a test changes sources in a copy or a
 * sandbox, lets Scattering, MapItemIdFixer or a build work on them, and reads the result from disk
 * again. The map says how many things a zone should have, KeptFillers where the planted ones stand
 * and which numbers they bear, and GivenNumbers which number of a kind was the last one given.
 * Tests that compare read once before the step and once after it, since what was read earlier
 * doesn't follow the files.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks;
using BrindleCove.ContentTools.Maps;
using BrindleCove.ContentTools.Tests.Checks;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.ContentTools.Tests.Build;

/// <summary>Does what docs/content.md says.</summary>
public sealed class NewContentTests
{
    [Fact]
    public void A_new_tree_and_what_it_yields_need_only_files()
    {
        using var content = new ContentCopy();
        Add("bundles/inventory-thumbnails.json", "{", """{ "InventoryIcon_1170": "icons/wood", """);
        Add("collections/ResourceItems.json", "[", """[{ "Type": 1170, "Category": "Raw", "CoinValue": 2, "TranslationKey": "res.1170.name", "InfoTranslationKey": "res.1170.info" },""");
        // In a raw string \n stays two characters, which JSON then reads as a line break.
        foreach (var language in new[] { "en", "de" }) Add($"texts/{language}/goods.json", "{", """{ "res.1170.name": "Resin", "res.1170.info": "Sticks to its word.\nFor the market.", """);
        Add("bundles/generated-map-items.json", "{", """{ "Tree-Birch": { "kind": "template", "use": "MapItem.Sprite", "picture": ["pine", "pine-2"] }, """);
        Add("collections/MapItems.json", "[", """[{ "Type": "Tree", "SubType": "Birch", "EnergyRequirement": 3, "BaseRewards": [{ "t": 3, "st": 1170, "v": 2 }] },""");
        // The check reports goods that nothing asks for, so the new one needs a customer.
        Add("collections/MerchantBuildings.json", "[140, 150,", "[1170, 140, 150,");
        Add("maps/Base/map.json", "\"Tree-Pine\": 24", "\"Tree-Pine\": 24, \"Tree-Birch\": 3");
        // Taken after the edits but before the birches are planted: it holds the things that have
        // to stay where they are.
        var before = MapBundles.Compile(content.Folders, "Base").MapItemDefinitions.ToDictionary(item => item.Id!, item => item.Rect);

        Scattering.Complete(content.Folders, "Base", _ => { });

        Assert.Empty(ContentCheck.Run(content.Folders));
        var map = MapBundles.Compile(content.Folders, "Base");
        // The three birches asked for in the map are numbered from 1, and each is listed as a
        // source of 1170.
        Assert.Equal(["Tree_Birch_1_1", "Tree_Birch_1_2", "Tree_Birch_1_3"], map.SerializedAllMapItemRewardDicts.Single(type =>
            type.Key == ExchangeType.ResourceItem).Value!.Single(item => item.Key == 1170).Value!);
        Assert.All(before, item => Assert.Equal(item.Value, map.MapItemDefinitions.Single(other => other.Id == item.Key).Rect));

        // The new text starts with what it replaces or keeps it further on, and brings the commas
        // it needs, so the rest of the file follows on and stays valid JSON.
        void Add(string file, string text, string more) => content.Change(file, text, more);
    }

    [Fact]
    public void Special_chests_come_in_groups_of_their_kind()
    {
        using var content = new ContentCopy();
        content.Change("bundles/generated-map-items.json", "{",
            """{ "SpecialChest-Keg": { "kind": "template", "use": "MapItem.Sprite", "picture": "bottle-post", "groupOf": 3 }, """);
        // The comma closes the number, so 3 can't match the beginning of a longer one.
        foreach (var number in (int[])[3, 5, 6, 8])
            content.Change("maps/Base/map.json", $"BottlePost\", \"number\": {number},", $"Keg\", \"number\": {number},");

        var groups = MapBundles.Compile(content.Folders, "Base").SpecialChestGroups;

        // Chests 1, 2, 4 and 7 stay as they were and go in pairs, while the kegs go in threes,
        // which leaves 8 in a group by itself. The groups are numbered on from one kind to the
        // next. The part after the last underscore of a key is the number of the chest.
        Assert.Equal(["0: 1 2", "1: 4 7", "2: 3 5 6", "3: 8"], groups.GroupBy(chest => chest.Value, chest => chest.Key.Split('_')[^1])
            .Select(group => $"{group.Key}: {string.Join(' ', group)}"));
    }

    /// <summary>In this one, plants shut in a free cell.</summary>
    [Fact]
    public void A_zone_with_a_cell_that_nobody_reaches_has_room_for_more()
    {
        using var content = new ContentCopy();
        content.Change("maps/Base/map.json", "\"Flower-Daisy\": 3", "\"Flower-Daisy\": 4");
        var before = KeptFillers.Read(content.Folders, "Base");

        Scattering.Complete(content.Folders, "Base", _ => { });

        // The two lists come from separate reads, so this works by comparing values. An old plant
        // with another cell or number would turn up here as well; a single result means that the
        // others were left alone.
        Assert.Equal([("Landing", "Flower-Daisy")],
            KeptFillers.Read(content.Folders, "Base").All.Except(before.All).Select(item => (item.Zone, item.Kind)));
    }

    [Fact]
    public void Nothing_is_planted_where_players_lay_beds_for_trees()
    {
        using var content = new ContentCopy();
        content.Change("maps/Base/map.json", "[86, 83, 11, 12],", "[86, 83, 11, 12], \"fillers\": { \"Flower-Daisy\": 6 },");
        // Worked out before anything is added, from the same map that the scattering will read.
        var beds = new MapLayout(MapSource.Read(content.Folders, "Base"), new(content.Folders), KeptFillers.Read(content.Folders, "Base"),
            MapSource.FileOf(content.Folders, "Base")).LaterTreeBeds();

        Scattering.Complete(content.Folders, "Base", _ => { });

        // Without beds the next check would pass and show nothing.
        Assert.NotEmpty(beds);
        Assert.DoesNotContain(KeptFillers.Read(content.Folders, "Base").All, item => beds.Exists(bed => bed.Rect.Contains(item.Cell)));
    }

    [Fact]
    public void Only_what_takes_a_single_cell_is_scattered()
    {
        using var content = new ContentCopy();
        content.Change("maps/Base/map.json", "\"Flower-Daisy\": 3", "\"Flower-Daisy\": 3, \"Rock-SeaGlass\": 1");

        var mistake = Assert.Throws<ContentException>(() => Scattering.Complete(content.Folders, "Base", _ => { }));
        Assert.Contains("\"Rock-SeaGlass\" takes more than a cell", mistake.Message, StringComparison.Ordinal);
    }

    [Fact]
    public void A_zone_with_a_new_name_is_not_planted_twice()
    {
        using var content = new ContentCopy();
        // The name changes in the map alone. The planted things are still kept under the old one,
        // and filling "Orchard hill" from nothing would plant them a second time, so the old name
        // has to stop the work.
        content.Change("maps/Base/map.json", "\"Orchard slope\":", "\"Orchard hill\":");

        var mistake = Assert.Throws<ContentException>(() => Scattering.Complete(content.Folders, "Base", _ => { }));
        Assert.Contains("no zone \"Orchard slope\"", mistake.Message, StringComparison.Ordinal);
    }

    /// <summary>Somebody may have cleared the old one, and would never see the new one.</summary>
    [Fact]
    public void A_new_thing_never_gets_the_number_of_one_that_is_gone()
    {
        using var content = new ContentCopy();
        var kept = KeptFillers.Read(content.Folders, "Base");
        var last = kept.All.Where(item => item.Kind == "Bush-Fern").MaxBy(item => item.Number);
        // Notes the highest number while its bush is still there. Without this, the bushes that
        // are left would be the one trace of what was given, and the number of the removed one
        // would look free.
        GivenNumbers.Of(content.Folders, MapSource.Read(content.Folders, "Base"), kept).Save(); // as each build does
        kept.Of(last.Zone, last.Kind).Remove(last.Number);
        kept.Save();

        Scattering.Complete(content.Folders, "Base", _ => { });

        // "kept" has already lost the removed bush, so the difference is just what was planted in
        // its stead. Had the last one been 12, it must be 13.
        var added = KeptFillers.Read(content.Folders, "Base").All.Except(kept.All);
        Assert.Equal([last.Number + 1], added.Select(item => item.Number));
    }

    /// <summary>As after a merge that kept the lines of both sides. The lower one would give numbers anew.</summary>
    [Fact]
    public void Two_last_numbers_of_one_kind_are_a_mistake()
    {
        using var content = new ContentSandbox().With("maps/Islet/map.json", "{ }")
            .With("maps/Islet/numbers.json", "{\n\"Tree-Pine\": 12,\n\"Tree-Pine\": 9\n}");
        // Both are read out here so that the exception below can come from GivenNumbers.Of alone.
        var (island, kept) = (MapSource.Read(content.Folders, "Islet"), KeptFillers.Read(content.Folders, "Islet"));

        var mistake = Assert.Throws<ContentException>(() => GivenNumbers.Of(content.Folders, island, kept));
        Assert.Contains("numbers.json(3): ", mistake.Message, StringComparison.Ordinal);
    }

    /// <summary>A designer may plant while an island is built, and can't save without them.</summary>
    [Fact]
    public async Task Whoever_reads_the_numbers_while_a_build_notes_them_finds_all_of_them()
    {
        using var content = new ContentSandbox().With("maps/Islet/map.json", """{ "items": [{ "item": "Tree-Pine" }] }""");
        var numbers =
            GivenNumbers.Of(content.Folders, MapSource.Read(content.Folders, "Islet"), KeptFillers.Read(content.Folders, "Islet"));
        // The file has to exist before the first read below.
        numbers.Save();
        // From here on "numbers" is used by this task alone; the test itself looks at the file.
        var builds = Task.Run(() =>
        {
            for (var build = 0; build < 500; build++)
            {
                numbers.Next("Tree-Pine");
                numbers.Save();
            }
        });

        var file = Path.Combine(content.Folders.Maps, "Islet", GivenNumbers.FileName);
        var read = new HashSet<bool>();
        // A read that meets an empty or half-written file adds false, and the set keeps it however
        // many good reads follow. The loop reads at least once, even if the builds are over by
        // then.
        do read.Add(File.ReadAllText(file).Contains("\"Tree-Pine\": ", StringComparison.Ordinal));
        while (!builds.IsCompleted);
        // IsCompleted is true after a failure, too. Awaiting the task brings its exception to
        // light.
        await builds;
        Assert.Equal([true], read);
    }

    /// <summary>Its author may be about to take back what was just added, and the program may end in the middle.</summary>
    [Fact]
    public void A_rehearsal_gives_no_numbers()
    {
        using var content = new ContentCopy();
        // Starts without noted numbers, so that a file found at the end would come from the
        // rehearsal.
        GivenNumbers.Forget(content.Folders, "Tutorial");
        var maps = new HeardMaps();
        new ContentBuild(content.Folders, [maps], _ => { }).Rehearse(bundle => bundle == BundleHelper.GetMapBundleName("Tutorial"));
        // Shows that the map was really made. If the recipe had been passed over, a missing file
        // would prove nothing.
        Assert.True(maps.AreMade);
        Assert.False(File.Exists(Path.Combine(content.Folders.Maps, "Tutorial", GivenNumbers.FileName)));
    }

    [Fact]
    public void Gaps_in_the_numbers_of_a_new_island_can_be_closed()
    {
        using var content = new ContentCopy();
        // Takes out bushes 1 and 2, which leaves a gap at the start of the numbers.
        content.Change("maps/Base/fillers.json", "\"Bush-Fern\": { \"1\": [5, 83], \"2\": [6, 77], ", "\"Bush-Fern\": { ");
        var before = Bushes();

        MapItemIdFixer.RearrangeIds(content.Folders, "Base", _ => { });

        var after = Bushes();
        // Sorted, because the list needn't be in the order of the numbers; they have to run from 1
        // without a gap or a double.
        Assert.Equal(Enumerable.Range(1, before.Count), after.Select(bush => bush.Number).Order());
        // The same cells in the same order: bushes get other numbers but don't move.
        Assert.Equal(before.Select(bush => bush.Cell), after.Select(bush => bush.Cell));
        Assert.Empty(ContentCheck.Run(content.Folders));
        // The last number given goes down as well, so the next bush follows without a new gap. The
        // comma keeps 12 from matching 120.
        Assert.Contains($"\"Bush-Fern\": {before.Count},",
            File.ReadAllText(Path.Combine(content.Folders.Maps, "Base", GivenNumbers.FileName)), StringComparison.Ordinal);

        // Reads from disk at each call, so the second call sees what the fixer has saved.
        List<(int Number, Vector2I Cell)> Bushes() =>
            [.. KeptFillers.Read(content.Folders, "Base").All.Where(item => item.Kind == "Bush-Fern")
            .Select(item => (item.Number, item.Cell))];
    }

    /// <summary>A rehearsal tells nobody how it went.</summary>
    private sealed class HeardMaps : IBundleSource
    {
        public bool AreMade { get; private set; }

        /// <summary>
        /// "with" copies a recipe and swaps its Make. The new one calls that of the recipe it was
        /// copied from, not itself, and sets the flag after it has returned, so a map that breaks
        /// off doesn't count as made.
        /// </summary>
        public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => new MapBundles().Recipes(folders).Select(recipe => recipe with
        {
            Make = bundle =>
            {
                var holds = recipe.Make(bundle);
                AreMade = true;
                return holds;
            },
        });
    }
}
