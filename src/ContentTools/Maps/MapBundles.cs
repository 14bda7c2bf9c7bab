using System.Collections.Concurrent;
using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.ContentTools.Maps;

/// <summary>A bundle for each island: all that stands there, and the scene that shows it.</summary>
public sealed class MapBundles : IBundleSource
{
    private static readonly string[] Code = ["src/ContentTools/Maps", "src/Game/Map/Items/Definitions", "src/Game/Map/Model", "src/Game/Map/Sorting", .. MapPainter.Code];

    /// <summary>What lies under each island, by what it was worked out from: that takes longer than all the rest, and items change more often.</summary>
    private readonly ConcurrentDictionary<string, (string Sources, IReadOnlyList<object> Ground)> _grounds = new(StringComparer.Ordinal);

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => MapSource.AllNames(folders).Select(map => new BundleRecipe(
        BundleHelper.GetMapBundleName(map),
        [$"maps/{map}/map.json", $"maps/{map}/fillers.json", $"maps/{map}/ground.txt", "collections", "art/world", .. ItemLooks.FilesIn(folders).Select(file => Path.GetRelativePath(folders.Sources, file))],
        Code,
        bundle => Make(bundle, folders, map)));

    /// <summary>The island as the game reads it.</summary>
    public static MapDefinitions Compile(ContentFolders folders, string map)
    {
        var looks = new ItemLooks(folders);
        return new MapCompiler(looks, new(folders)).Compile(LayoutOf(folders, map, looks));
    }

    internal static MapLayout LayoutOf(ContentFolders folders, string map, ItemLooks looks) =>
        new(MapSource.Read(folders, map), looks, KeptFillers.Read(folders, map), MapSource.FileOf(folders, map));

    private string Make(BundleWriter bundle, ContentFolders folders, string map)
    {
        var definitions = Compile(folders, map);
        GivenNumbers.Of(folders, MapSource.Read(folders, map), KeptFillers.Read(folders, map)).Save();
        File.WriteAllText(bundle.AddFile($"ProcessedMap{map}_Data", BundleRowKind.Data, ".json"), JsonSerializer.Serialize(definitions, ContentFormat.Options));
        bundle.Add(new BundleRow("ProcessedMap" + map, BundleRowKind.Template)
        {
            Use = MapTemplates.Map,
            Arguments = new() { ["ground"] = JsonSerializer.SerializeToElement(GroundOf(folders, map)) },
        });
        return $"{definitions.MapItemDefinitions.Count} items";
    }

    /// <summary>Another text as soon as the ground may have changed.</summary>
    private static string SourcesOfGround(ContentFolders folders, string map)
    {
        var newestPicture = new DirectoryInfo(Path.Combine(folders.Art, "world")).EnumerateFiles().Max(file => file.LastWriteTimeUtc);
        return $"{newestPicture:O}\n{File.ReadAllText(Path.Combine(folders.Maps, map, "ground.txt"))}";
    }

    private IReadOnlyList<object> GroundOf(ContentFolders folders, string map)
    {
        var sources = SourcesOfGround(folders, map);
        if (_grounds.TryGetValue(map, out var known) && known.Sources == sources) return known.Ground;
        List<object> ground =
        [
            .. GroundKinds.Of(MapPainter.PlanOf(folders, map), MapPainter.Of(folders, map).FindCover()).Select(part => new
            {
                kind = part.Kind.ToString(),
                rects = part.Areas.ConvertAll(area => new[] { area.X, area.Y, area.Width, area.Height }),
            }),
        ];
        _grounds[map] = (sources, ground);
        return ground;
    }
}
