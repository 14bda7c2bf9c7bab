/*
 * Builds the bundles of the merge table in a sandbox from sources written in short, and reads back
 * the JSON and XML that come out. Table() lays down a full set of small sources; a test may then
 * put another text in the place of one with With(), and has to do so before Build() reads them.
 * Build() gives 0 when it went well, and its messages are in Said. A letter stands for a chain by
 * its position, so the recipes of an event decide which tile is meant.
 */
using System.Xml.Linq;
using BrindleCove.ContentTools.Collections;
using BrindleCove.ContentTools.Merging;

namespace BrindleCove.ContentTools.Tests.Build;

/// <summary>The wishes and boards of the merge table are written in short, and the game gets them in full.</summary>
public sealed class MergeTableTests
{
    /// <summary>
    /// The thanks go by the size of the wish: in the rows below, sums of 4 and 8 get the first, 16
    /// the second and 40 the third.
    /// </summary>
    private const string Customer = """{ "thanks": [{ "t": 3, "st": 30, "v": 4 }, { "t": 3, "st": 30, "v": 8 }, { "t": 2, "st": 1, "v": 60 }] }""";

    /// <summary>
    /// The rows fit a count of 2^(level - 1) for a piece: A3 is 4, C3 2D2 is 4 + 2 * 2 = 8, B5 is
    /// 16, and 2A5 B4 is 2 * 16 + 8 = 40. Coins (2/1) are 5 for 4 of these, and 3/1400 is a quarter
    /// of the sum. The 110 in the last row are 50 coins and the 60 of the third thanks, joined in
    /// one reward.
    /// </summary>
    [Theory]
    [InlineData("A3", "0/2/1", "2/1/5 3/30/4 3/1400/1")]
    [InlineData("C3 2D2", "2/2/1 3/1/2", "2/1/10 3/30/4 3/1400/2")]
    [InlineData("B5", "1/4/1", "2/1/20 3/30/8 3/1400/4")]
    [InlineData("2A5 B4", "0/4/2 1/3/1", "2/1/110 3/1400/10")]
    public void A_wish_pays_by_what_goes_into_it(string wish, string asks, string rewards)
    {
        using var content = Table(wish);

        Assert.Equal(0, content.Build());

        var order = content.Read("collections/MergeOrderInfoCollection.json")["MergeOrderInfos"]![0]!;
        // Chains and tiers count from 0, so A3 becomes 0/2/1.
        Assert.Equal(asks, string.Join(" ", order["MergeOrderItemInfos"]!.AsArray()
            .Select(ask => $"{ask!["RecipeIndex"]}/{ask["TierNo"]}/{ask["RequiredCount"]}")));
        Assert.Equal(rewards, string.Join(" ", order["Rewards"]!.AsArray().Select(gift => $"{gift!["t"]}/{gift["st"]}/{gift["v"]}")));
    }

    /// <summary>The bar waits for one flight of them.</summary>
    [Fact]
    public void Whoever_thanks_with_knack_adds_it_to_the_usual()
    {
        // Replaces the orders of Table(). A3 pays the first thanks; the empty ones hold the places
        // of those for larger wishes.
        using var content = Table("A3").With("merge/orders.json", """
            { "rounds": [["A3"]], "customers": [{ "thanks": [{ "t": 3, "st": 1400, "v": 2 }, {}, {}] }] }
            """);

        Assert.Equal(0, content.Build());

        var rewards = content.Read("collections/MergeOrderInfoCollection.json")["MergeOrderInfos"]![0]!["Rewards"]!.AsArray();
        // A3 brings 1 of 3/1400 by itself, and the customer's 2 make it 3. A separate entry for
        // them would give a third value.
        Assert.Equal([5, 3], rewards.Select(reward => (int)reward!["v"]!));
    }

    [Fact]
    public void A_week_puts_its_own_chains_on_the_table()
    {
        using var content = Table("A3");

        Assert.Equal(0, content.Build());

        // The event lists recipes 2 and 1, so B2 is the second step of recipe 1, tile 12, and a1
        // the first step of recipe 2, tile 21. X is recipe 9, from "always". The upper line of the
        // text has y 1, as y counts from the bottom, and the dot leaves 0,0 empty.
        Assert.Equal(
            ["0,1: 12 SpecialLocked Normal", "1,1: 21 Locked Normal", "1,0: 90 None Combiner"],
            XDocument.Load(content.PathOf("merge-bundle/week.xml")).Root!.Elements().Select(tile =>
                $"{tile.Element("Position")!.Element("x")!.Value},{tile.Element("Position")!.Element("y")!.Value}: {tile.Element("DefinitionId")!.Value} {tile.Element("State")!.Value} {tile.Element("Type")!.Value}"));
        // The 3 before the colon in "3:B2" is what the crate asks for.
        Assert.Equal(
            ["0,1: 3"],
            content.Read("collections/TileSpecialLockCollection.json")["SpecialLockDatas"]!.AsArray()
                .Select(crate => $"{crate!["X"]},{crate["Y"]}: {crate["UnlockValue"]}"));
    }

    [Fact]
    public void A_table_may_have_no_crates()
    {
        using var content = Table("A3").With("merge/tables.json", """{ "Sand": ["a1 b2"] }""");

        Assert.Equal(0, content.Build());
    }

    [Fact]
    public void A_thing_without_a_row_stops_its_own_bundle_only()
    {
        // Tile 12 is on the table but has no row now. The album doesn't need one, so it must still
        // be reported as made.
        using var content = Table("A3").With("collections/TileDefinitionCollection.json", """{ "TileDefinitionList": [] }""");

        Assert.Equal(1, content.Build());

        Assert.Contains(content.Said, line => line.StartsWith("error: merge-bundle: it broke off", StringComparison.Ordinal));
        Assert.Contains(content.Said, line => line.StartsWith("  merge-album: ", StringComparison.Ordinal));
    }

    /// <summary>Large tables are split, and what is added to one later is on the table, too.</summary>
    [Fact]
    public void A_thing_in_a_file_of_its_own_gets_its_picture()
    {
        using var content = Table("A3");
        Assert.Equal(0, content.Build());

        content.With("collections/TileDefinitionCollection.later.json",
            """{ "TileDefinitionList": [{ "Id": 13, "TileType": "Normal", "TemplateName": "b3" }] }""");
        Assert.Equal(0, content.Build());

        foreach (var bundle in (string[])["merge-bundle", "merge"])
            Assert.Contains(content.Said, line => line.StartsWith($"  {bundle}: ", StringComparison.Ordinal));
    }

    [Fact]
    public void A_page_of_the_album_comes_whole_and_in_pieces()
    {
        using var content = Table("A3")
            .With("merge/album.json", """{ "page": [2, 1] }""")
            .With("art/merge/album/page.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 200"><rect width="400" height="200" fill="#fff"/></svg>""");

        Assert.Equal(0, content.Build());

        var sprites = content.Read("merge-album/merge-album.json")["sprites"]!.AsObject();
        // Pieces are named by column, then row. Half of 400 units is 300 pixels, and the piece
        // with the hole takes 306; the knob adds 43 * 1.5 = 64.5, which makes 371.
        Assert.Equal(["page", "page-0-0", "page-1-0", "page-cuts"], sprites.Select(sprite => sprite.Key));
        // The second one has a knob, 43 units long, for which the first one has a hole. A unit is a pixel and a half.
        Assert.Equal([306, 371], new[] { "page-0-0", "page-1-0" }.Select(piece => (int)sprites[piece]!["rect"]![2]!));
    }

    /// <summary>
    /// The recipes are listed as 2, 1 on purpose for the tests: a letter taken for the Id of a
    /// recipe would give the wrong tile. The doubled dollar sign lets single braces stay JSON while
    /// {{wish}} is filled in. The caller has to dispose of the result.
    /// </summary>
    private static ContentSandbox Table(string wish) => new ContentSandbox(new CollectionsBundle(), new MergeBundles())
        .With("merge/orders.json", $$"""{ "rounds": [["{{wish}}"]], "customers": [{{Customer}}] }""")
        .With("merge/tables.json", """{ "Sand": ["3:B2 a1", ". =X1"], "always": { "X": 9 } }""")
        .With("merge/album.json", "{}")
        .With("merge/MergeThemeInfoCollection.json", "{}")
        .With("collections/MergeEventCollection.json", """{ "MergeEventDatas": [{ "BoardId": "week", "Theme": "Sand", "Recipes": [2, 1] }] }""")
        .With("collections/TileRecipeCollection.json", """
            { "TileRecipeList": [{ "Id": 1, "TileEvolveStepIds": [11, 12] }, { "Id": 2, "TileEvolveStepIds": [21, 22] }, { "Id": 9, "TileEvolveStepIds": [90] }] }
            """)
        .With("collections/TileDefinitionCollection.json", """
            {
              "TileDefinitionList": [
                { "Id": 12, "TileType": "Normal", "TemplateName": "b2" }, { "Id": 21, "TileType": "Normal", "TemplateName": "a1" }, { "Id": 90, "TileType": "Combiner", "TemplateName": "x1" }
              ]
            }
            """);
}
