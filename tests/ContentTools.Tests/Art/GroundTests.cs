/*
 * Checks the painted ground at its three sizes, the choice of pieces that are painted sharp, and
 * the messages for faulty lines in ground.txt. A small island is built once by BakedIsland and
 * shared by the tests, which only read from it. ColourAt leads from a cell through the atlas to a
 * pixel of a page. The sharpness test reads the real plan of the Base map instead.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Painting.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

public sealed class GroundTests(GroundTests.BakedIsland island) : IClassFixture<GroundTests.BakedIsland>
{
    [Fact]
    public void Every_size_of_the_ground_shows_the_same_place_under_a_cell()
    {
        foreach (var atlas in new[] { "Ground", "GroundHalf", "GroundFar" })
        {
            // Cell 11, 11 lies in the cleared square that runs from 8 to 13. Cell 2, 11 lies two
            // cells to the left of the land, which begins at 4, and so beyond the beach of 1.
            Assert.True(IsGreen(ColourAt(atlas, 11, 11)), $"{atlas}: the meadow isn't green");
            Assert.False(IsGreen(ColourAt(atlas, 2, 11)), $"{atlas}: the sea is green");
        }
    }

    [Theory]
    [InlineData(4, 78, true)] // the first zone
    [InlineData(-11, 2, true)] // open sea
    [InlineData(80, 80, false)] // woods that always lie under fog
    public void Only_what_can_be_seen_is_painted_sharp(int x, int y, bool isSharp)
    {
        var pieces = new GroundPieces(GroundPlan.Read(Path.Combine(ContentFolders.Find().Maps, "Base", "ground.txt")));
        var place = GroundPlan.At(x, y);

        // Single also checks the cutting itself: the place has to lie in exactly one square.
        var piece = pieces.Squares(GroundPieces.Size).Single(square => square.Contains((int)place.X, (int)place.Y));
        Assert.Equal(isSharp, pieces.IsSeen(piece));
    }

    [Theory]
    [InlineData("lnad: 1 1 5 5")]
    [InlineData("land 1 1 5 5")]
    [InlineData("land: 1 1 five 5")]
    [InlineData("land: 1 1")]
    public void A_line_that_is_no_ground_is_named(string line)
    {
        using var content = new ContentSandbox(new GroundBundles()).With("maps/Islet/ground.txt", "map: 0 0 9 9\n" + line);

        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains("ground.txt(2)", StringComparison.Ordinal));
    }

    private static bool IsGreen(SKColor colour) => colour.Green > colour.Blue + 30;

    /// <summary>Finds the pixel as the game does, which puts the pivot of each sprite on the lowest corner of cell (0, 0).</summary>
    private SKColor ColourAt(string atlas, float x, float y)
    {
        var file = island.Atlas(atlas);
        var place = GroundPlan.At(x, y);
        foreach (var sprite in file["sprites"]!.AsObject().Select(s => s.Value!))
        {
            var (wide, high) = ((int)sprite["rect"]![2]!, (int)sprite["rect"]![3]!);
            // How many times smaller than full size the atlas is. With half of 90.51 pixels per
            // unit it is 2, and a place 100 pixels from the origin lies 50 from the pivot.
            var shrink = 90.51f / (float)sprite["pixelsPerUnit"]!;
            var left = ((float)sprite["pivot"]![0]! * wide) + (place.X / shrink);
            // The pivot is measured from the bottom, but rows count from the top, hence the 1
            // minus.
            var top = ((1 - (float)sprite["pivot"]![1]!) * high) + (place.Y / shrink);
            if (left >= 0 && left < wide && top >= 0 && top < high)
            {
                using var page = SKBitmap.Decode(island.PathOf((string)file["pages"]![(int)sprite["page"]!]!));
                return page.GetPixel((int)left, (int)top);
            }
        }

        // A gap in the ground fails loudly here instead of giving a colour that might pass.
        throw new InvalidOperationException($"{atlas} has no picture of cell {x}, {y}");
    }

    /// <summary>One meadow on an island.</summary>
    public sealed class BakedIsland : IDisposable
    {
        private readonly ContentSandbox _content = new ContentSandbox(new GroundBundles()).With("maps/Islet/ground.txt", """
            map: 0 0 40 24
            seed: 3
            beach: 1
            land: 4 4 32 16
            clear: 8 8 6 6
            """);

        /// <summary>
        /// A failed build stops the tests of this class here, before they read files that were not
        /// written.
        /// </summary>
        public BakedIsland() => Assert.Equal(0, _content.Build());

        public JsonNode Atlas(string name) => _content.Read($"ground_islet/{name}.json");

        public string PathOf(string page) => _content.PathOf("ground_islet/" + page);

        public void Dispose() => _content.Dispose();
    }
}
