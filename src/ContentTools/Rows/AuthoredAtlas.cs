using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Atlases;
using BrindleCove.ContentTools.Build;
using BrindleCove.Painting;

namespace BrindleCove.ContentTools.Rows;

/// <summary>
/// Where the game looks for a whole atlas with agreed names in it, the pictures are baked once more under these names:
/// <c>"ExpeditionIconAtlas": { "kind": "atlas", "sprites": { "Thumbnail_Base": "icons/map-base" } }</c>.
/// </summary>
internal static class AuthoredAtlas
{
    public static bool Is(JsonNode? row) => row is JsonObject fields && $"{fields["kind"]}" == "atlas";

    /// <summary>The files of its pictures, as far as there are any.</summary>
    /// <exception cref="JsonException">It names none.</exception>
    public static IEnumerable<string> PicturesOf(JsonNode atlas, ContentFolders folders) =>
        SpritesOf(atlas).Select(s => folders.FindPicture(s.Picture)).OfType<string>();

    /// <exception cref="JsonException">It names no pictures.</exception>
    public static void Add(BundleWriter bundle, string name, JsonNode atlas, string[] files, ContentFolders folders)
    {
        var sprites = SpritesOf(atlas).AsParallel().Select(s => folders.FindPicture(s.Picture) is { } file
            ? BakedSprite.Whole(SvgPicture.Load(file), InterfaceAtlases.ScaleOf(s.Picture.Split('/')[0])) with { Name = s.Name }
            : throw new ContentException(
                $"{ContentJson.PlaceOf(files, name)}: the atlas \"{name}\" names the picture \"{s.Picture}\", which doesn't exist."));
        AtlasWriter.Write(bundle, name, sprites.ToList(), partyOf: static _ => "windows"); // few, and not open for long
    }

    private static IEnumerable<(string Name, string Picture)> SpritesOf(JsonNode atlas) =>
        atlas["sprites"] is JsonObject { Count: > 0 } sprites && sprites.All(s => s.Value?.GetValueKind() == JsonValueKind.String)
            ? sprites.Select(s => (s.Key, (string)s.Value!))
            : throw new JsonException("its \"sprites\" must be an object of names, each with its picture.");
}
