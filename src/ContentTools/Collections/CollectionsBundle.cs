using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Merging;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.ContentTools.Collections;

/// <summary>
/// The tables of the game's content, an object each. A large one may be split by feature ("MapItems.farming.json"), and the
/// configuration values have flat files of their own.
/// </summary>
public sealed class CollectionsBundle : IBundleSource
{
    /// <summary>Where the tables lie, and the bundle that they become.</summary>
    public const string Folder = BundleNameProvider.Tables;

    /// <summary>The game's own, for files as people write them.</summary>
    private static readonly JsonSerializerOptions AsWritten =
        new(ContentFormat.Options) { AllowTrailingCommas = true, ReadCommentHandling = JsonCommentHandling.Skip };

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(Folder, [Folder, "settings", "sounds", MergeRows.Folder],
            ["src/ContentTools/Collections", "src/ContentTools/Merging", "src/ContentTools/Sounds",
                "src/Engine/Audio/Takes.cs", "src/Game/Merge/Content/MergeTileSpecialLockCollection.cs"], b => Make(b, folders))];

    /// <summary>All tables as the game finds them, by name.</summary>
    public static Dictionary<string, JsonObject> Read(ContentFolders folders)
    {
        var collections = folders.FilesByName(Folder).ToDictionary(table => table.Key, table => CollectionJoiner.Join(table.Key, table));
        string[] settings = [.. folders.FilesByName("settings").SelectMany(files => files)];
        if (settings.Length > 0) ConfigurationValues.AddTo(collections, settings);
        SoundRows.AddTo(collections, folders.Sounds);
        MergeRows.AddTo(collections, folders);
        return collections;
    }

    /// <summary>
    /// The rows of one table. What the game makes of them once it has read them, such as lookups, isn't there: they may not go together
    /// yet, and that is told once, when the tables are made.
    /// </summary>
    public static T Read<T>(ContentFolders folders)
    {
        var name = ContentTables.NameOf<T>();
        var files = folders.FilesByName(Folder)[name];
        try
        {
            return CollectionJoiner.Join(name, files).Deserialize<T>(ContentFormat.Options)!;
        }
        catch (JsonException)
        {
            TellLine(typeof(T), files);
            throw;
        }
    }

    /// <summary>The files of some tables, as recipes name them. Of a table that nobody has written there are none.</summary>
    public static IEnumerable<string> SourcesOf(ContentFolders folders, params IEnumerable<string> tables)
    {
        var files = folders.FilesByName(Folder);
        return tables.SelectMany(table => files[table]).Select(file => Path.GetRelativePath(folders.Sources, file));
    }

    private static string Make(BundleWriter bundle, ContentFolders folders)
    {
        var collections = Read(folders);
        var files = folders.FilesByName(Folder);
        foreach (var (name, content) in collections.OrderBy(c => c.Key, StringComparer.Ordinal))
        {
            TryOut(name, content, files[name]);
            ContentJson.Write(bundle.AddFile(name, BundleRowKind.Data, ".json"), content);
        }

        return $"{collections.Count} collections";
    }

    /// <summary>The game would take a table that it can't read for a missing one.</summary>
    private static void TryOut(string name, JsonObject table, IEnumerable<string> files)
    {
        if (!ContentTables.Readers.TryGetValue(name, out var reader)
            || ContentTables.Read(reader, table, ContentFormat.Options, out var mistake) != null) return;
        TellLine(reader, files);
        throw new ContentException($"{name}: the game can't read this table. {mistake}"); // its values don't go together
    }

    /// <summary>Ends in the mistake with its place, if one file alone can't be read.</summary>
    private static void TellLine(Type reader, IEnumerable<string> files)
    {
        foreach (var file in files) ContentJson.Read(file, text => JsonSerializer.Deserialize(text, reader, AsWritten));
    }
}
