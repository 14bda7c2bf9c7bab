/*
 * Reads the bundle.json of each built bundle and looks up the sprites it names in the json of
 * their atlas, so the content must be built before. Files with an extension are left out.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Tests.Art;

/// <summary>Looks at the content as it was built.</summary>
public sealed class NamedPictureTests
{
    [Fact]
    public void Every_sprite_that_a_bundle_names_lies_in_its_atlas()
    {
        var rows = Directory.GetDirectories(ContentFolder.Find()).SelectMany(bundle => Rows(Path.GetFileName(bundle))).ToList();
        var named = rows.Where(row => (string)row["kind"]! == "sprite")
            .Select(row => (Name: (string)row["name"]!, File: (string)row["file"]!))
            .Where(row => !Path.HasExtension(row.File)).ToList();

        // The next check would also pass on an empty list.
        Assert.NotEmpty(named);
        Assert.DoesNotContain(named, row => !IsThere(row.File));
    }

    private static bool IsThere(string sprite)
    {
        // Only the first slash parts atlas and sprite: "ui/a/b" is the sprite "a/b" in ui/ui.json.
        var parts = sprite.Split('/', 2);
        return Read($"{parts[0]}/{parts[0]}.json")["sprites"]!.AsObject().ContainsKey(parts[1]);
    }

    private static IEnumerable<JsonNode> Rows(string bundle) => Read($"{bundle}/bundle.json")["rows"]!.AsArray().Select(row => row!);

    private static JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(Path.Combine(ContentFolder.Find(), file)))!;
}
