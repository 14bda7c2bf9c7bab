using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Rows;

/// <summary>
/// Bundles that hold no files, only names for what lies elsewhere. "content/bundles/inventory-thumbnails.json" gives each object
/// either a sprite (<c>"InventoryIcon_30": "icons/wood"</c>) or the fields of its row
/// (<c>"Tree-Pine": { "kind": "template", "use": "MapItem.Sprite", "sprite": "pine" }</c>). Files may be split by feature:
/// "inventory-thumbnails.farming.json".
/// </summary>
public sealed class AuthoredRows : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders)
    {
        var folder = Path.Combine(folders.Sources, "bundles");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];
        return files.GroupBy(f => Path.GetFileName(f).Split('.')[0])
            .Select(bundle => new BundleRecipe(
                bundle.Key,
                [.. bundle.Select(f => Path.GetRelativePath(folders.Sources, f))],
                ["src/ContentTools/Rows"],
                writer => Make(writer, [.. bundle])));
    }

    private static string Make(BundleWriter bundle, string[] files)
    {
        var rows = ContentJson.JoinFlat(files);
        foreach (var (name, value) in rows)
        {
            bundle.Add(RowOf(name, value));
        }

        return $"{rows.Count} names";
    }

    private static BundleRow RowOf(string name, JsonNode? value)
    {
        if (value is JsonObject fields)
        {
            fields["name"] = name;
            return fields.Deserialize<BundleRow>(BundleFile.Json)!;
        }

        return value?.GetValueKind() == JsonValueKind.String
            ? new BundleRow(name, BundleRowKind.Sprite) { File = value.GetValue<string>() }
            : throw new ContentException($"\"{name}\": the name of a sprite or the fields of a row are expected.");
    }
}
