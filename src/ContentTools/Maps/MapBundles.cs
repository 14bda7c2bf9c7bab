/*
 * Offers one recipe for each island. Its callback, Make, puts the compiled definitions into the
 * bundle as a JSON file and adds a template row that carries the ground as an argument. Compile
 * reads the island and its fillers into a MapLayout and hands that to MapCompiler, with one
 * ItemLooks serving both steps. The ground goes another way, because it is slow: GroundOf compares
 * a fingerprint with the note in the former bundle, and asks the painter only if the two differ.
 */
using System.Text.Json;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.ContentTools.Maps;

/// <summary>A bundle for each island: all that stands there, and the scene that shows it.</summary>
public sealed class MapBundles : IBundleSource
{
    private static readonly string[] Code =
    [
        "src/ContentTools/Maps", "src/ContentTools/Atlases", "src/ContentTools/Collections",
        "src/Framework/Core/Files", "src/Framework/Data/SaveJson.cs", "src/Game/Buildings/TreeFarms/TreeFarmPlacement.cs",
        "src/Game/Map/Items/Definitions", "src/Game/Map/Model", "src/Game/Map/Scene/MapTemplates.cs", "src/Game/Map/Sorting",
        .. MapPainter.Code,
    ];

    /// <summary>What works out what lies under an island.</summary>
    private static readonly string[] GroundCode = [.. MapPainter.Code, "src/ContentTools/Maps/GroundKinds.cs"];

    private const string Ground = "ground";

    /// <summary>Names what the ground was worked out from.</summary>
    private const string GroundFile = ".made-ground";

    /// <summary>
    /// Shared by the ground fingerprints of the islands that this instance makes.
    /// </summary>
    private readonly FileSums _sums = new();

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) => MapSource.AllNames(folders).Select(map => new BundleRecipe(
        BundleHelper.GetMapBundleName(map),
        [
            $"maps/{map}/{MapSource.FileName}", $"maps/{map}/{KeptFillers.FileName}", $"maps/{map}/{MapPainter.FileName}", "art/world",
            .. ContentFolders.PicturesOf(CharacterFigureManager.Bundle).Select(folder => "art/" + folder),
            .. ItemLooks.FilesIn(folders).Select(file => Path.GetRelativePath(folders.Sources, file)), .. ItemRewards.SourcesIn(folders),
        ],
        Code,
        bundle => Make(bundle, folders, map)));

    /// <summary>The island as the game reads it.</summary>
    public static MapDefinitions Compile(ContentFolders folders, string map)
    {
        var looks = new ItemLooks(folders);
        var definitions = new MapCompiler(looks, new(folders)).Compile(LayoutOf(folders, map, looks));
        // Comes after Compile, because it is the sorting in there that asks for the extents.
        looks.KeepExtents();
        return definitions;
    }

    internal static MapLayout LayoutOf(ContentFolders folders, string map, ItemLooks looks) =>
        new(MapSource.Read(folders, map), looks, KeptFillers.Read(folders, map), MapSource.FileOf(folders, map));

    private string Make(BundleWriter bundle, ContentFolders folders, string map)
    {
        var definitions = Compile(folders, map);
        // A rehearsal leaves the record of given numbers as it was.
        if (!bundle.IsRehearsal) GivenNumbers.Of(folders, MapSource.Read(folders, map), KeptFillers.Read(folders, map)).Save();
        File.WriteAllText(bundle.AddFile(BundleHelper.GetMapDataName(map), BundleRowKind.Data, ".json"),
            JsonSerializer.Serialize(definitions, ContentFormat.Options));
        bundle.Add(new BundleRow(BundleHelper.GetMapTemplateName(map), BundleRowKind.Template)
        {
            Use = MapTemplates.Map,
            Arguments = new() { [Ground] = GroundOf(bundle, folders, map) },
        });
        return $"{definitions.MapItemDefinitions.Count} items";
    }

    /// <summary>
    /// What lies under the island. To work it out takes long, and items change more often: so it is kept.
    /// </summary>
    private JsonElement GroundOf(BundleWriter bundle, ContentFolders folders, string map)
    {
        // Covers what MapPainter.SourcesOf names and GroundCode, not the longer lists of the
        // recipe. Whatever shapes the ground must be in one of these two, or FindKept goes on
        // returning the old ground after a change.
        var sources = new Fingerprints(folders, _sums).NameOf(new(Ground, MapPainter.SourcesOf(folders, map), GroundCode, _ => ""));
        // Written whether the ground is reused or worked out anew, so that the next run has a note
        // to compare in both cases.
        File.WriteAllText(bundle.PathOf(GroundFile), sources);
        if (FindKept(Path.Combine(folders.Bundles, BundleHelper.GetMapBundleName(map)), sources) is { } kept) return kept;
        // Each area becomes four numbers: one at (3, 4), two wide and one high, is written as [3,
        // 4, 2, 1].
        var painter = MapPainter.Of(folders, map);
        return JsonSerializer.SerializeToElement(GroundKinds.Of(painter.FindCover(), painter.Terrain)
            .Select(part => new
            {
                kind = part.Kind.ToString(),
                rects = part.Areas.ConvertAll(area => new[] { area.X, area.Y, area.Width, area.Height }),
            }));
    }

    /// <param name="bundle">As it was last made.</param>
    /// <param name="sources">It must have been worked out from the same.</param>
    private static JsonElement? FindKept(string bundle, string sources)
    {
        var (note, contents) = (Path.Combine(bundle, GroundFile), Path.Combine(bundle, BundleFile.Name));
        // Null means "work it out anew": the island has no note yet, or its note names other
        // sources.
        if (!File.Exists(note) || File.ReadAllText(note) != sources) return null;
        // Rows without arguments, or without a ground among them, fail the test for an array and
        // are passed over. If no row has one, the result is null here, too.
        return JsonSerializer.Deserialize<BundleFile>(File.ReadAllText(contents),
            BundleFile.Json)!.Rows.Select(row => row.Arguments?.GetValueOrDefault(Ground))
            .FirstOrDefault(ground => ground is { ValueKind: JsonValueKind.Array });
    }
}
