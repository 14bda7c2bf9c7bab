using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Resources;

/// <summary>What the local server reads: its settings and the start of a new player, as they stand in the sources.</summary>
public sealed class ServerBundle : IBundleSource
{
    internal const string Name = "server";

    public IEnumerable<BundleRecipe> Recipes(ContentFolders folders) =>
        [new(Name, ["server"], ["src/ContentTools/Resources"], b => Make(b, folders))];

    private static string Make(BundleWriter bundle, ContentFolders folders)
    {
        var folder = Path.Combine(folders.Sources, "server");
        var files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.json") : [];
        foreach (var file in files.Order(StringComparer.Ordinal))
        {
            ContentJson.Write(bundle.AddFile(Path.GetFileNameWithoutExtension(file), BundleRowKind.Data, ".json"),
                ContentJson.ReadObject(file));
        }

        return $"{files.Length} files";
    }
}
