using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Merging;

namespace BrindleCove.ContentTools.Collections;

/// <summary>
/// The tables of the game's content, an object each. A large one may be split by feature ("MapItems.farming.json"), and the
/// configuration values have flat files of their own.
/// </summary>
public sealed class CollectionsBundle : IBundleSource
{
    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new("collections", ["collections", "settings", "sounds", MergeRows.Folder],
            ["src/ContentTools/Collections", "src/ContentTools/Merging", "src/ContentTools/Sounds"], b => Make(b, folders))];

    /// <summary>All tables as the game finds them, by name.</summary>
    public static Dictionary<string, JsonObject> Read(ContentFolders folders)
    {
        var collections = FilesByTable(folders).ToDictionary(table => table.Key, table => CollectionJoiner.Join(table.Key, table));
        if (FilesIn(folders, "settings") is { Length: > 0 } settings)
        {
            ConfigurationValues.AddTo(collections, settings);
        }

        SoundRows.AddTo(collections, folders.Sounds);
        MergeRows.AddTo(collections, folders);
        return collections;
    }

    /// <summary>Those of a table that nobody has written are none.</summary>
    public static ILookup<string, string> FilesByTable(ContentFolders folders) =>
        FilesIn(folders, "collections").Order(StringComparer.Ordinal).ToLookup(file => Path.GetFileName(file).Split('.')[0]);

    private static string Make(BundleWriter bundle, ContentFolders folders)
    {
        var collections = Read(folders);
        foreach (var (name, content) in collections.OrderBy(c => c.Key, StringComparer.Ordinal))
        {
            ContentJson.Write(bundle.AddFile(name, BundleRowKind.Data, ".json"), content);
        }

        return $"{collections.Count} collections";
    }

    private static string[] FilesIn(ContentFolders folders, string name)
    {
        var folder = Path.Combine(folders.Sources, name);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];
    }
}
