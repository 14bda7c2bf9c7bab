using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Rows;

/// <summary>
/// Bundles that only hold names for what lies elsewhere, and whole atlases (see <see cref="AuthoredAtlas"/>).
/// A file in "content/bundles" gives each object either a sprite (<c>"InventoryIcon_30": "icons/wood"</c>) or the fields of its row
/// (<c>"Tree-Pine": { "kind": "template", "use": "MapItem.Sprite", "picture": "pine" }</c>). Files may be split by feature:
/// "inventory-thumbnails.later.json" belongs to "inventory-thumbnails".
/// </summary>
public sealed class AuthoredRows : IBundleSource
{
    public const string Folder = "bundles";

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        folders.FilesByName(Folder).Select(bundle => RecipeOf(bundle.Key, [.. bundle], folders));

    private static BundleRecipe RecipeOf(string bundle, string[] files, ContentFolders folders) => new(
        bundle,
        [.. files.Select(f => Path.GetRelativePath(folders.Sources, f)), .. PicturesIn(files, folders)],
        ["src/ContentTools/Rows", .. AtlasWriter.Code],
        writer => Make(writer, files, folders));

    /// <summary>A broken file is reported when the bundle is made.</summary>
    private static IEnumerable<string> PicturesIn(string[] files, ContentFolders folders)
    {
        try
        {
            return [.. files.SelectMany(ContentJson.ReadObject).Select(row => row.Value).Where(AuthoredAtlas.Is)
                .SelectMany(row => AuthoredAtlas.PicturesOf(row!, folders)).Select(f => Path.GetRelativePath(folders.Sources, f))];
        }
        catch (Exception mistake) when (mistake is ContentException or JsonException)
        {
            return [];
        }
    }

    private static string Make(BundleWriter bundle, string[] files, ContentFolders folders)
    {
        var rows = ContentJson.JoinFlat(files);
        foreach (var (name, value) in rows)
        {
            try
            {
                if (AuthoredAtlas.Is(value)) AuthoredAtlas.Add(bundle, name, value!, files, folders);
                else bundle.Add(RowOf(name, value));
            }
            catch (JsonException mistake)
            {
                throw new ContentException($"{ContentJson.PlaceOf(files, name)}: \"{name}\": {AuthorMistakes.Explain(mistake)}");
            }
        }

        return $"{rows.Count} names";
    }

    private static BundleRow RowOf(string name, JsonNode? value)
    {
        if (value is JsonObject fields)
        {
            if (!fields.ContainsKey("kind")) throw new JsonException("its \"kind\" is missing.");
            fields["name"] = name;
            return fields.Deserialize<BundleRow>(BundleFile.Json)!;
        }

        return value?.GetValueKind() == JsonValueKind.String
            ? new BundleRow(name, BundleRowKind.Sprite) { File = value.GetValue<string>() }
            : throw new JsonException("the name of a sprite or the fields of a row are expected.");
    }
}
