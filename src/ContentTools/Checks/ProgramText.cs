using System.Text.RegularExpressions;

namespace BrindleCove.ContentTools.Checks;

/// <summary>The program as it is written. Some names of the content stand in it.</summary>
internal static class ProgramText
{
    private static readonly string[] Code = ["src/Game", "src/Framework", "src/MergeGame"];

    /// <summary>False: somebody tries out content that has no program beside it.</summary>
    public static bool IsThere(GameContent content) =>
        Code.All(folder => Directory.Exists(Path.Combine(content.Folders.Repository, folder)));

    /// <summary>What the first group of a pattern catches, each with the name of its file.</summary>
    public static IReadOnlyList<(string Name, string File)> Find(GameContent content, Regex pattern) =>
    [
        .. Code.Select(folder => Path.Combine(content.Folders.Repository, folder)).Where(Directory.Exists)
            .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
            .AsParallel().SelectMany(file => pattern.Matches(File.ReadAllText(file))
                .Select(match => (match.Groups[1].Value, Path.GetFileName(file))))
            .Order(),
    ];
}
