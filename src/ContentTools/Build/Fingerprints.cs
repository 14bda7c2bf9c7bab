using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace BrindleCove.ContentTools.Build;

/// <summary>Sums up the content of files, so that a bundle can tell whether it is still up to date.</summary>
/// <param name="folders">The content.</param>
/// <param name="known">Files whose sums are known from before, for whoever asks again and again.</param>
public sealed class Fingerprints(ContentFolders folders, FileSums? known = null)
{
    /// <summary>The code that has a hand in every bundle.</summary>
    private static readonly string[] CommonCode = ["src/ContentTools/Build/BundleWriter.cs", "src/ContentTools/Build/ContentJson.cs"];

    private const string FileName = ".made-from";

    private readonly FileSums _files = known ?? new();
    private readonly ConcurrentDictionary<string, string> _bundles = new();

    /// <summary>The bundle is there, and nothing has changed since it was made.</summary>
    public bool IsUpToDate(BundleRecipe recipe)
    {
        try
        {
            return File.Exists(FileOf(recipe)) && File.ReadAllText(FileOf(recipe)) == Of(recipe);
        }
        catch (IOException)
        {
            return false; // another program is replacing it
        }
    }

    /// <summary>To be called last: a bundle that was interrupted is made again. What changed meanwhile is noticed the next time.</summary>
    public void Keep(BundleRecipe recipe) => File.WriteAllText(FileOf(recipe), Of(recipe));

    /// <summary>Names what the bundle will be: the same in every copy of the repository that has the same sources.</summary>
    public string NameOf(BundleRecipe recipe) => $"{recipe.Bundle}-{Of(recipe)[..32]}";

    private string FileOf(BundleRecipe recipe) => Path.Combine(folders.Bundles, recipe.Bundle, FileName);

    private string Of(BundleRecipe recipe) => _bundles.GetOrAdd(recipe.Bundle, _ => SumUp(recipe));

    private string SumUp(BundleRecipe recipe)
    {
        var files = recipe.Sources.Select(s => Path.Combine(folders.Sources, s))
            .Concat(recipe.Code.Concat(CommonCode).Select(c => Path.Combine(folders.Repository, c)))
            .SelectMany(FilesBelow)
            .Order(StringComparer.Ordinal)
            .ToList();
        var lines = files.AsParallel().AsOrdered().Select(f => $"{Path.GetRelativePath(folders.Repository, f)} {_files.Of(f)}");
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
    }

    private static IEnumerable<string> FilesBelow(string path) =>
        File.Exists(path) ? [path] : Directory.Exists(path) ? Directory.GetFiles(path, "*", SearchOption.AllDirectories) : [];
}

/// <summary>What each file holds, as one number. It is read anew only after somebody has written it.</summary>
public sealed class FileSums
{
    private readonly ConcurrentDictionary<string, (DateTime Written, long Length, string Sum)> _sums = new();

    public string Of(string path)
    {
        var file = new FileInfo(path);
        if (_sums.TryGetValue(path, out var known) && known.Written == file.LastWriteTimeUtc && known.Length == file.Length)
            return known.Sum;
        var sum = Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(path)));
        _sums[path] = (file.LastWriteTimeUtc, file.Length, sum);
        return sum;
    }
}
