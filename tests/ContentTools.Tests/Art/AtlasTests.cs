/*
 * Builds small drawings into atlases inside a ContentSandbox and checks the JSON and the PNG pages
 * that come out. Most tests follow one path: With puts files in, Build returns 0 or 1, then Read
 * and PathOf lead to the results, or Said holds the messages. World pictures are checked for
 * cutting, pivot, shadow and mirror image, interface pictures for size, borders and pages. Broken
 * drawings and mistakes in motion.json must fail the build with a message that names them. The
 * last test uses the page packer alone, without a sandbox.
 */
using BrindleCove.ContentTools.Atlases;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

public sealed class AtlasTests
{
    /// <summary>A red square of 20 x 10 with its foot below the middle, and a shadow to its right.</summary>
    private const string Thing = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-50 -50 100 100" width="100" height="100" data-anchor="0 20" data-cells="1 1">
        <g id="shadow"><rect x="10" y="15" width="30" height="5" fill="#0000ff"/></g>
        <rect x="-10" y="0" width="20" height="10" fill="#ff0000"/></svg>
        """;

    /// <summary>
    /// The green covers only x 5 to 35 of a drawing 40 wide. The empty 5 on either side shows
    /// whether the build trims a picture that has to keep its size.
    /// </summary>
    private const string Piece = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 20" width="40" height="20" data-slice="10 5 8 4"><rect x="5" width="30" height="20" fill="#00ff00"/></svg>
        """;

    [Fact]
    public void A_thing_of_the_world_is_cut_out_and_still_stands_on_its_foot()
    {
        // The same drawing goes in under two names, so that each has to be found at its own place
        // on the shared page.
        using var content = new ContentSandbox(new WorldAtlas()).With("art/world/thing.svg", Thing).With("art/world/other.svg", Thing);
        Assert.Equal(0, content.Build());

        var sprites = content.Read("world/world.json")["sprites"]!;
        var (rect, pivot) = (sprites["thing"]!["rect"]!.AsArray(), sprites["thing"]!["pivot"]!.AsArray());
        Assert.Equal((22, 12), ((int)rect[2]!, (int)rect[3]!)); // one clear pixel on each side
        Assert.Equal(0.5, (double)pivot[0]!, 2);
        // Pivots count upwards from the lower edge of the cut picture. That edge lies one clear
        // pixel below the square, so 9 of the 10 remain, and 9 of 12 pixels below the edge is
        // -0.75.
        Assert.Equal(-9 / 12.0, (double)pivot[1]!, 2); // the foot lies 10 below the square
        Assert.Equal(Sprite.WorldPixelsPerUnit, (float)sprites["thing"]!["pixelsPerUnit"]!); // the game counts on it

        using var page = SKBitmap.Decode(content.PathOf("world/world-1.png"));
        foreach (var name in new[] { "thing", "other" })
        {
            var place = sprites[name]!["rect"]!.AsArray();
            // The middle of the 22 x 12 picture, well away from its clear border.
            var colour = page.GetPixel((int)place[0]! + 11, (int)place[1]! + 6);
            // The sun may tinge it
            Assert.True(colour is { Alpha: 255, Red: > 230, Green: < 60, Blue: < 60 }, $"{name} is no longer red: {colour}");
        }

        var shadow = sprites["thing-shadow"]!["rect"]!.AsArray();
        // The shadow is a sprite of its own and has to keep its exact blue, while the thing itself
        // is allowed some change of colour.
        Assert.Equal(SKColors.Blue, page.GetPixel((int)shadow[0]! + 8, (int)shadow[1]! + 2));
    }

    [Theory]
    [InlineData(30, false, 0, 0)] // low: only the shadow that was painted
    [InlineData(260, false, 1, 1)] // it falls to the lower right
    [InlineData(260, true, 0, 1)] // the water shows it below
    public void What_stands_high_throws_a_long_shadow_or_is_mirrored(int height, bool isAfloat, int growsToRight, int growsBelow)
    {
        // The mast always ends at y 260 and grows upwards: with a height of 30 it starts at 230,
        // with 260 at the top of the drawing. The painted shadow is the same each time, so a
        // difference in the result comes from the height or from being afloat.
        var mast = $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 300" width="100" height="300" data-anchor="50 290" data-cells="1 1">
            <g id="shadow"><rect x="40" y="250" width="20" height="10" fill="#0000ff"/></g>
            <rect x="40" y="{260 - height}" width="20" height="{height}" fill="#ff0000"/></svg>
            """;
        using var content = new ContentSandbox(new WorldAtlas()).With("art/world/mast.svg", mast)
            .With("art/world/motion.json", $$"""{ "moving": {}, "still": [], "parts": {}, "reflected": [{{(isAfloat ? "\"mast\"" : "")}}] }""");
        Assert.Equal(0, content.Build());

        var shadow = content.Read("world/world.json")["sprites"]!["mast-shadow"]!;
        // A shadow may be stored at another size than the world's pictures. Its scale brings
        // pixels back to units of the drawing.
        var (rect, pivot, scale) =
            (shadow["rect"]!.AsArray(), shadow["pivot"]!.AsArray(), (float)shadow["pixelsPerUnit"]! / WorldSprites.PixelsPerUnit);
        // Works out the right and lower edges of the shadow in the drawing, starting from the
        // anchor at 50, 290. The painted shadow alone ends at about 61 and 261, which gives 0 and
        // 0. An edge beyond the drawing's width of 100, or below the foot at 290, can only come
        // from a shadow or mirror image that the build added.
        var (right, bottom) = (50 + ((1 - (float)pivot[0]!) * (int)rect[2]! / scale), 290 + ((float)pivot[1]! * (int)rect[3]! / scale));
        Assert.Equal((growsToRight, growsBelow), (right > 100 ? 1 : 0, bottom > 290 ? 1 : 0));
    }

    [Fact]
    public void What_lies_flat_in_the_water_is_mirrored_too()
    {
        // The raft's foot, at y 60, is also its lower edge, and its painted shadow lies within its
        // outline. The build has to get through with such a picture among the reflected ones.
        using var content = new ContentSandbox(new WorldAtlas())
            .With("art/world/raft.svg", """
                <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 100" width="200" height="100" data-anchor="100 60" data-cells="1 1">
                <g id="shadow"><rect x="20" y="50" width="40" height="10" fill="#0000ff"/></g>
                <rect x="20" y="40" width="40" height="20" fill="#ff0000"/></svg>
                """)
            .With("art/world/motion.json", """{ "moving": {}, "still": [], "parts": {}, "reflected": ["raft"] }""");

        Assert.Equal(0, content.Build());
    }

    [Fact]
    public void A_piece_of_the_interface_keeps_its_size_and_its_borders()
    {
        using var content = new ContentSandbox(new InterfaceAtlases())
            .With("art/ui/piece.svg", Piece).With("art/icons/a.svg", Piece).With("art/avatars/a.svg", Piece)
                .With("art/characters/portraits/a.svg", Piece);
        Assert.Equal(0, content.Build());

        var piece = content.Read("ui/ui.json")["sprites"]!["piece"]!;
        var scale = (float)piece["pixelsPerUnit"]!;
        // The pixels per unit tell how much larger than drawn the piece is stored. At a scale of 2
        // the rectangle would be 80 x 40 and the borders 20, 10, 16 and 8, so the test holds for
        // whatever scale the build uses.
        Assert.Equal((40 * scale, 20 * scale), ((float)piece["rect"]![2]!, (float)piece["rect"]![3]!));
        Assert.Equal([10 * scale, 5 * scale, 8 * scale, 4 * scale], piece["border"]!.AsArray().Select(b => (float)b!));
    }

    [Fact]
    public void Everybodys_portraits_lie_on_pages_of_their_own()
    {
        using var content = new ContentSandbox(new InterfaceAtlases()).With("art/ui/a.svg", Piece).With("art/icons/a.svg", Piece)
            .With("art/avatars/a.svg", Piece);
        foreach (var name in (string[])["iris", "iris-happy", "iris-talk", "tobo", "tobo-talk"])
            content.With($"art/characters/portraits/{name}.svg", Piece);
        Assert.Equal(0, content.Build());

        var faces = content.Read("portraits/portraits.json")["sprites"]!.AsObject();
        // Turns each page into one string of its names, in the order of the file. Ordinal order
        // puts a space before a hyphen, so "iris tobo" comes before "iris-happy iris-talk"
        // whatever the numbers of the pages.
        var pages = faces.GroupBy(face => (int)face.Value!["page"]!, face => face.Key).Select(page => string.Join(' ', page))
            .Order(StringComparer.Ordinal);
        // The plain faces of both people share a page, while the other expressions are kept apart
        // by person. Putting iris and tobo-talk together would fail here.
        Assert.Equal(["iris tobo", "iris-happy iris-talk", "tobo-talk"], pages);
        Assert.Equal(1, (int)content.Read("portraits/portraits.json")["kept"]!);
    }

    [Fact]
    public void A_broken_picture_is_named()
    {
        // The first 200 characters end inside the rect of the shadow, so the elements are never
        // closed. The good drawing beside it shows that one torn picture is enough to fail the
        // build.
        using var content = new ContentSandbox(new WorldAtlas()).With("art/world/good.svg", Thing).With("art/world/torn.svg", Thing[..200]);

        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains("torn.svg: error: ", StringComparison.Ordinal));
    }

    /// <summary>
    /// Each row is a motion.json followed by the words a message has to quote; a row without such
    /// words has to build. A picture may be matched twice within one motion. Where both Fire and
    /// Wind match "thing", the build passes when Fire comes first and "thing" is also listed as
    /// still, and fails when Wind comes first and nothing is still.
    /// </summary>
    [Theory]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "picture": "flame", "at": [1, 2] }] } }""")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "picture": "flaem", "at": [1, 2] }] } }""", "thing", "flaem")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thign": [{ "picture": "flame", "at": [1, 2] }] } }""", "thign")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "at": [1, 2] }] } }""", "thing", "picture")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "picture": "flame" }] } }""", "thing", "at")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "picture": "flame", "at": [1] }] } }""", "thing", "at")]
    [InlineData("""{ "moving": { "Fire": ["flame"], "Wind": ["thing", "t*"] }, "still": [], "parts": {} }""")]
    [InlineData("""{ "moving": { "Fire": ["*"], "Wind": ["thing"] }, "still": ["thing"], "parts": {} }""")]
    [InlineData("""{ "moving": { "Wind": ["thing"], "Fire": ["*"] }, "still": [], "parts": {} }""", "thing", "Fire")]
    [InlineData("""{ "still": [], "parts": {} }""", "moving")]
    [InlineData("""{ "moving": {}, "parts": {} }""", "still")]
    [InlineData("""{ "moving": {}, "still": [] }""", "parts")]
    [InlineData("""{ "moving": {}, "still": [], "parts": {}, "mirrored": ["thing"] }""", "mirrored")]
    [InlineData("""{ "moving": {}, "still": [], "parts": { "thing": [{ "picture": "flame", "at": [1, 2], "size": 2 }] } }""", "size")]
    [InlineData("""{ "moving": { "Fire": ["flaem"] }, "still": [], "parts": {} }""", "flaem")]
    [InlineData("""{ "moving": {}, "still": ["thign*"], "parts": {} }""", "thign*")]
    [InlineData("""{ "moving": {}, "still": [], "parts": {}, "reflected": ["thin"] }""", "thin")]
    public void A_mistake_about_moving_pictures_is_named(string motion, params string[] mistakes)
    {
        using var content = new ContentSandbox(new WorldAtlas()).With("art/world/thing.svg", Thing).With("art/world/flame.svg", Thing)
            .With("art/world/motion.json", motion);

        Assert.Equal(mistakes.Length == 0 ? 0 : 1, content.Build());
        // Messages may quote with single or double quotes, so they are brought to one form first.
        // The opening quote belongs to the match, so the word has to stand at the start of
        // something quoted. Each mistake may be found in a different message, but that message has
        // to name motion.json.
        Assert.All(mistakes, mistake => Assert.Contains(content.Said, said =>
            said.Contains("motion.json", StringComparison.Ordinal)
            && said.Replace('\'', '"').Contains($"\"{mistake}", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_motion_that_stands_twice_is_named_with_its_line()
    {
        // The second "Fire" stands on the third line of the text, and that is the line the message
        // has to give, not the line of the first one.
        using var content = new ContentSandbox(new WorldAtlas()).With("art/world/thing.svg", Thing).With("art/world/flame.svg", Thing)
            .With("art/world/motion.json", """
                { "still": [], "parts": {}, "moving": {
                  "Fire": ["flame"],
                  "Fire": ["thing"] } }
                """);

        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains("motion.json(3): error: ", StringComparison.Ordinal));
    }

    [Fact]
    public void Rectangles_on_a_page_never_touch()
    {
        // A fixed seed gives the same sizes on each run with the same runtime.
        var chance = new Random(5);
        var packer = new PagePacker(512, 512);
        var placed = new List<SKRectI>();
        for (var i = 0; i < 300; i++)
        {
            // Sides run from 5 to 89, since the upper bound is left out. 300 such rectangles
            // average about two and a half times the area of the page, so the packer also has to
            // cope with a full one.
            var (wide, high) = (chance.Next(5, 90), chance.Next(5, 90));
            // No place means that this rectangle did not fit. A later, smaller one still may, so
            // the loop goes on.
            if (packer.Place(wide, high) is { } at)
            {
                placed.Add(SKRectI.Create(at.X, at.Y, wide, high));
            }
        }

        // Without this, a packer that turned everything away would pass the two checks below.
        Assert.True(placed.Count > 20);
        Assert.All(placed, one => Assert.True(new SKRectI(0, 0, 512, 512).Contains(one)));
        // Each rectangle intersects itself, so a single hit means that it overlaps no other.
        // Sharing an edge does not count as intersecting.
        Assert.All(placed, one => Assert.Single(placed, other => other.IntersectsWith(one)));
    }
}
