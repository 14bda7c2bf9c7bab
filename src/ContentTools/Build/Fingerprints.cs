using System.Collections.Concurrent;

namespace BrindleCove.ContentTools.Build;

/// <summary>Sums up the content of files, so that a bundle can tell whether it is still up to date.</summary>
/// <param name="known">Files whose sums are known from before, for whoever asks again and again.</param>
public sealed class Fingerprints(ContentFolders folders, FileSums? known = null)
{
    /// <summary>The code that has a hand in every bundle, and the versions of all libraries, since some draw and play.</summary>
    private static readonly string[] CommonCode =
    [
        "src/ContentTools/Build/BundleWriter.cs", "src/ContentTools/Build/ContentFolders.cs", "src/ContentTools/Build/ContentJson.cs",
        "src/Engine/Assets/BundleFile.cs", "Directory.Packages.props",
    ];

    private const string FileName = ".made-from";

    private readonly FileSums _files = known ?? new();
    private readonly ConcurrentDictionary<string, string> _bundles = new();

    /// <summary>The bundle is there, and nothing has changed since it was made.</summary>
    public bool IsUpToDate(BundleRecipe recipe)
    {
        var sum = Of(recipe); // even if there is no bundle yet: else what is saved while it is made would count as made
        try
        {
            return File.Exists(FileOf(recipe)) && File.ReadAllText(FileOf(recipe)) == sum;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false; // another program is replacing it
        }
    }

    /// <summary>To be called last: a bundle that was interrupted is made again. What changed meanwhile is noticed the next time.</summary>
    public void Keep(BundleRecipe recipe) => File.WriteAllText(FileOf(recipe), Of(recipe));

    /// <summary>Names what the bundle will be: the same in every copy of the repository that has the same sources and code.</summary>
    public string NameOf(BundleRecipe recipe) => $"{recipe.Bundle}-{Of(recipe)[..32]}";

    private string FileOf(BundleRecipe recipe) => Path.Combine(folders.Bundles, recipe.Bundle, FileName);

    private string Of(BundleRecipe recipe) => _bundles.GetOrAdd(recipe.Bundle, _ => SumUp(recipe));

    private string SumUp(BundleRecipe recipe) => _files.OfAll(folders.Repository,
    [
        .. recipe.Sources.SelectMany(source => FilesOf(Path.Combine(folders.Sources, source))),
        .. recipe.Code.Concat(CommonCode).SelectMany(path => CodeOf(recipe, path)),
    ]);

    /// <summary>Code that has moved must be named anew, or nobody would notice when it changes.</summary>
    private static string[] CodeOf(BundleRecipe recipe, string path) =>
        FilesOf(Path.Combine(ContentFolders.Program, path)) is { Length: > 0 } files
            ? files : throw new ContentException($"The recipe of \"{recipe.Bundle}\" names \"{path}\", but no code is there.");

    private static string[] FilesOf(string path) => File.Exists(path) ? [path] : ContentFolders.FilesBelow(path);
}
