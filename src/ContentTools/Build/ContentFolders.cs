using BrindleCove.ContentTools.Atlases;
using BrindleCove.Game.Map.Characters.Figures;

namespace BrindleCove.ContentTools.Build;

/// <summary>Where the sources lie and where the bundles go.</summary>
public sealed record ContentFolders(string Repository, string Bundles)
{
    /// <summary>Of pictures, below "art".</summary>
    public const string Tools = "characters/tools";

    public string Sources => Path.Combine(Repository, "content");
    public string Art => Path.Combine(Sources, "art");
    public string Maps => Path.Combine(Sources, "maps");
    public string Sounds => Path.Combine(Sources, "sounds");

    /// <summary>The files of a folder by what they are a part of: "MapItems.farming.json" belongs to "MapItems".</summary>
    public ILookup<string, string> FilesByName(string folder)
    {
        var path = Path.Combine(Sources, folder);
        var files = Directory.Exists(path) ? FilesIn(path, "*.json") : [];
        return files.Order(StringComparer.Ordinal).ToLookup(file => Path.GetFileName(file).Split('.')[0]);
    }

    /// <summary>The islands that have such a file.</summary>
    public IEnumerable<string> MapsWith(string file) => Directory.Exists(Maps)
        ? Directory.GetDirectories(Maps).Where(map => File.Exists(Path.Combine(map, file))).Select(map => Path.GetFileName(map))
            .Order(StringComparer.Ordinal)
        : [];

    /// <summary>The file that a picture of an atlas is made of, if there is one. Names of sprites hold no folder.</summary>
    public string? FindPicture(string atlas, string name) => name.Contains('/')
        ? null
        : PicturesOf(atlas).Select(folder => Path.Combine(Art, folder, name + ".svg")).FirstOrDefault(IsThere);

    /// <param name="picture">The atlas and the name, as rows write them: "icons/wood".</param>
    public string? FindPicture(string picture) => picture.Split('/', 2) is [var atlas, var name] ? FindPicture(atlas, name) : null;

    /// <summary>The folders below "art" whose pictures are in an atlas under their own names.</summary>
    public static IReadOnlyList<string> PicturesOf(string atlas) => atlas switch
    {
        InterfaceAtlases.Portraits => ["characters/portraits"],
        CharacterFigureManager.Bundle => ["characters/animals", Tools],
        _ => [atlas],
    };

    /// <summary>Under just this name. Some disks take "Pine" for "pine"; the game doesn't, and finds nothing.</summary>
    public static bool IsThere(string file) => File.Exists(file)
        && Directory.EnumerateFiles(Path.GetDirectoryName(file)!).Any(other => Path.GetFileName(other) == Path.GetFileName(file));

    /// <summary>All but the hidden ones, which file managers and editors leave behind.</summary>
    /// <param name="kind">"*.svg", say.</param>
    public static string[] FilesIn(string folder, string kind, SearchOption depth = SearchOption.TopDirectoryOnly) =>
        [.. Directory.GetFiles(folder, kind, depth).Where(file => !Path.GetFileName(file).StartsWith('.'))];

    /// <summary>The same of all kinds, and of the folders in it. None, if there is no such folder.</summary>
    public static string[] FilesBelow(string folder) =>
        Directory.Exists(folder) ? FilesIn(folder, "*", SearchOption.AllDirectories) : [];

    /// <summary>The repository that this program was built in. Its content may lie elsewhere, as it does in tests.</summary>
    public static string Program { get; } = FindProgram();

    public static ContentFolders Find() => new(Program, Path.Combine(Program, "artifacts", "content"));

    private static string FindProgram()
    {
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "BrindleCove.slnx")))
        {
            folder =
                Path.GetDirectoryName(folder) ?? throw new DirectoryNotFoundException("The content tools work inside the repository only.");
        }

        return folder;
    }
}
