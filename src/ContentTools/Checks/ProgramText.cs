using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Build;

namespace BrindleCove.ContentTools.Checks;

/// <summary>The program as it is written, read when a rule first looks into it. Some names of the content stand there.</summary>
internal sealed class ProgramText
{
    private static readonly string[] Code = ["src/Game", "src/Framework", "src/MergeGame"];

    private readonly IReadOnlyList<string> _folders;
    private readonly Lazy<IReadOnlyList<(string Name, string Text)>> _files;

    public ProgramText(ContentFolders folders)
    {
        _folders = [.. Code.Select(folder => Path.Combine(folders.Repository, folder))];
        _files = new(() =>
        [
            .. _folders.Where(Directory.Exists)
                .SelectMany(folder => Directory.EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories))
                .AsParallel().Select(file => (Path.GetFileName(file), File.ReadAllText(file))),
        ]);
    }

    /// <summary>False: somebody tries out content that has no program beside it.</summary>
    public bool IsThere => _folders.All(Directory.Exists);

    /// <summary>What the first group of a pattern catches, each with the name of its file.</summary>
    public IReadOnlyList<(string Name, string File)> Find(Regex pattern) =>
    [
        .. _files.Value.AsParallel()
            .SelectMany(file => pattern.Matches(file.Text).Select(match => (match.Groups[1].Value, file.Name)))
            .Order(),
    ];
}
