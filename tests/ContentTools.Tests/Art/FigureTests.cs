/*
 * Checks the figures of the game in two ways. The first test reads the built characters folder and
 * follows each name in a figure or clip to the picture, part or look it stands for. The others
 * build small drawings from PeopleWithScarves, or a single misnamed view, in a sandbox and look at
 * the resulting pixels or messages. Changes to the drawings or clips need a new build before the
 * first test can see them.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Figures;
using BrindleCove.Game.Map.Characters.Figures;
using SkiaSharp;

namespace BrindleCove.ContentTools.Tests.Art;

/// <summary>
/// Looks at the people of the game as they were built: a name that leads nowhere would be a limb that is missing in play.
/// </summary>
public sealed class FigureTests
{
    /// <summary>
    /// Has to stay above Sprites and Clips: static fields are set in the order they are written,
    /// and both of those call Read, which needs this path.
    /// </summary>
    private static readonly string Folder = Path.Combine(ContentFolder.Find(), "characters");
    private static readonly JsonObject Sprites = Read("characters")["sprites"]!.AsObject();

    /// <summary>
    /// Only rows of the kind "clip" count, so a new clip is checked as soon as the bundle lists it.
    /// </summary>
    private static readonly List<string> Clips =
        [.. Read("bundle")["rows"]!.AsArray().Where(row => (string)row!["kind"]! == "clip").Select(row => (string)row!["name"]!)];

    /// <summary>Animals and others who are only pictures move by the same clips.</summary>
    private static readonly JsonObject FlatBody = JsonNode.Parse("""{ "slot": "body", "looks": { "stand": "", "one": "", "two": "", "busy": "" } }""")!.AsObject();

    public static TheoryData<string> Figures => [.. CharacterFigureManager.FigureNames];

    [Theory]
    [MemberData(nameof(Figures))]
    public void A_figure_has_all_its_pictures_and_can_play_all_its_clips(string name)
    {
        var file = Read(name);
        // The rows of all views in one list, with the flat body added so that clips may also move
        // "body". Its looks have empty picture names, which the next line leaves out.
        var rows = RowsOf(file).Append(FlatBody).ToList();
        var pictures = rows.SelectMany(PicturesOf).Where(picture => picture != "").ToList();
        // A clip may address a part by its joint or by its slot, so both kinds of name go into one
        // set.
        var parts = rows.SelectMany(row => new[] { (string?)row["joint"], (string?)row["slot"] }).ToHashSet();

        Assert.Equal(5, file["views"]!.AsObject().Count);
        // The first argument is what must be contained: the figure needs at least these two parts
        // and may have others.
        Assert.Superset(new HashSet<string?> { "Head_M", "item_joint" }, parts);
        Assert.DoesNotContain(pictures, picture => !Sprites.ContainsKey(picture));
        Assert.NotEmpty(Clips);
        foreach (var clip in Clips)
        {
            // The result isn't needed. The game's own parser has to accept the clip without
            // throwing.
            Clip.Parse(clip, File.ReadAllText(PathOf(clip)));
            Assert.DoesNotContain(Read(clip)["curves"]!.AsArray(), curve => !parts.Contains((string)curve!["path"]!));
            // A clip without "pictures" changes none and passes.
            foreach (var change in Read(clip)["pictures"]?.AsArray() ?? [])
            {
                // Looks are collected over all rows with this slot, whatever their view. The
                // second entry of each change in the clip has to be one of them.
                var looks = rows.Where(row => (string?)row["slot"] == (string)change!["path"]!).SelectMany(row => row["looks"]!.AsObject())
                    .Select(l => l.Key);
                Assert.Superset(change!["sprites"]!.AsArray().Select(s => (string)s![1]!).ToHashSet(), looks.ToHashSet());
            }
        }
    }

    [Fact]
    public void A_view_that_the_game_does_not_know_fails_the_build_and_is_named()
    {
        const string Drawing = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20" width="20" height="20" data-anchor="10 20">
            <g id="torso"><rect width="20" height="20" fill="#ff0000"/></g></svg>
            """;
        // The sandbox gets a clip, a tool and one figure whose only view is misspelt, and the
        // message has to list the views that exist.
        using var content = new ContentSandbox(new CharactersBundle())
            .With("clips/people/Walk.json", "{}").With("art/characters/tools/axe.svg", Drawing)
            .With($"art/characters/{CharacterFigureManager.FigureNames[0].ToLowerInvariant()}/frnot.svg", Drawing);

        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains("a figure has the views front, front-left", StringComparison.Ordinal));
    }

    /// <summary>
    /// The scarf covers the red torso completely, so green in the middle shows that the inner group
    /// was painted with it. The happy eyes have no fill of their own and are blue only if the
    /// colour of the group around them is passed on.
    /// </summary>
    [Theory]
    [InlineData("torso", "#00ff00")] // with a scarf in a group of its own
    [InlineData("eyes-happy", "#0000ff")] // coloured by the group that holds all eyes
    public void A_figure_is_seen_in_the_game_as_it_was_drawn(string picture, string colour)
    {
        using var content = PeopleWithScarves();
        Assert.Equal(0, content.Build());

        var rect = content.Read("characters/characters.json")["sprites"]!["maren-front-" + picture]!["rect"]!.AsArray();
        using var page = SKBitmap.Decode(content.PathOf("characters/characters-1.png"));
        Assert.Equal(SKColor.Parse(colour), page.GetPixel((int)rect[0]! + ((int)rect[2]! / 2), (int)rect[1]! + ((int)rect[3]! / 2)));
    }

    /// <summary>
    /// Both additions land inside the group "eyes", beside "eyes-happy". The rect belongs to no
    /// single look, and the circle names a pivot for a part that doesn't exist.
    /// </summary>
    [Theory]
    [InlineData("""<rect width="5" height="5"/>""", "group \"eyes\" has more in it")]
    [InlineData("""<circle id="pivot-trso" cx="10" cy="10"/>""", "circle \"pivot-trso\"")]
    public void What_would_be_lost_between_the_looks_fails_the_build_and_is_named(string besideEyes, string complaint)
    {
        using var content = PeopleWithScarves(besideEyes);
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains(complaint, StringComparison.Ordinal));
    }

    /// <summary>
    /// The first carrier is a name that no part has, the second is the torso itself.
    /// </summary>
    [Theory]
    [InlineData("torsoo", "part \"torso\" hangs on \"torsoo\"")]
    [InlineData("torso", "part \"torso\" carries itself")]
    public void A_part_that_nothing_carries_fails_the_build_and_is_named(string carrier, string complaint)
    {
        using var content = PeopleWithScarves(torso: $"data-parent=\"{carrier}\"");
        Assert.Equal(1, content.Build());
        Assert.Contains(content.Said, said => said.Contains(complaint, StringComparison.Ordinal));
    }

    /// <summary>
    /// Gives each figure the same drawing for all five views, along with a tool, an animal and an
    /// empty clip. With the default arguments it builds; besideEyes adds elements to the group of
    /// eyes and torso adds attributes to the torso group, which is how tests bring in one mistake
    /// at a time. The caller has to dispose of the sandbox.
    /// </summary>
    internal static ContentSandbox PeopleWithScarves(string besideEyes = "", string torso = "")
    {
        var drawing = $"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20" width="20" height="20" data-anchor="10 20" data-cells="1 1">
            <g id="shadow"><rect width="20" height="5"/></g>
            <g id="torso" {torso}><rect width="20" height="20" fill="#ff0000"/><g id="scarf"><rect width="20" height="20" fill="#00ff00"/></g>
            <g id="eyes" fill="#0000ff"><g id="eyes-happy"><rect width="20" height="20"/></g>{besideEyes}</g></g></svg>
            """;
        var content = new ContentSandbox(new CharactersBundle())
            .With("clips/people/Walk.json", "{}")
            .With("art/characters/tools/axe.svg", drawing).With("art/characters/animals/hen.svg", drawing);
        foreach (var figure in CharacterFigureManager.FigureNames)
        {
            foreach (var view in new[] { "front", "front-left", "left", "back-left", "back" })
            {
                content.With($"art/characters/{figure.ToLowerInvariant()}/{view}.svg", drawing);
            }
        }

        return content;
    }

    private static IEnumerable<JsonObject> RowsOf(JsonObject figure) =>
        figure["views"]!.AsObject().SelectMany(view => view.Value!.AsArray()).Select(row => row!.AsObject());

    /// <summary>
    /// A row has either several looks or one sprite. A row with neither, such as a bare joint,
    /// gives no pictures.
    /// </summary>
    private static IEnumerable<string> PicturesOf(JsonObject row) => row["looks"] is JsonObject looks
        ? looks.Select(look => (string)look.Value!)
        : row["sprite"] is { } sprite ? [(string)sprite!] : [];

    private static string PathOf(string name) => Path.Combine(Folder, name + ".json");

    private static JsonObject Read(string name) => JsonNode.Parse(File.ReadAllText(PathOf(name)))!.AsObject();
}
