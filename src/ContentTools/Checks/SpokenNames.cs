using System.Text.RegularExpressions;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Maps;

namespace BrindleCove.ContentTools.Checks;

/// <summary>
/// The names that stand in quotes in the program, and those that designers have written. Many are put together from two of them, so what
/// isn't found here is surely not in use; the rest may be.
/// </summary>
internal sealed partial class SpokenNames
{
    private static readonly string[] Written = ["collections", "bundles", "maps", "merge", "company", "server", "clips", "people"];

    /// <summary>Made lists, which name nothing new.</summary>
    private static readonly string[] Made = [KeptFillers.FileName, GivenNumbers.FileName];

    private readonly HashSet<string> _names = new(StringComparer.Ordinal);
    private readonly HashSet<string> _words = new(StringComparer.OrdinalIgnoreCase);

    private SpokenNames(IEnumerable<string> names)
    {
        foreach (var name in names)
        {
            _names.Add(name);
            foreach (var word in Words().Matches(name).Concat(Parts().Matches(name))) _words.Add(word.Value);
        }
    }

    /// <param name="content">Beside the program.</param>
    public static SpokenNames InProgram(GameContent content) =>
        new(Directory.GetDirectories(Path.Combine(content.Folders.Repository, "src"))
            .Where(folder => Path.GetFileName(folder) != "ContentTools") // it only speaks of them
            .SelectMany(folder => Read(folder, "*.cs", text => Quoted().Matches(text).Select(match => match.Value))));

    /// <summary>Also those that stand in tables, maps and lists of pictures.</summary>
    public SpokenNames AndInTables(GameContent content) =>
        new(_names.Concat(Written.SelectMany(folder => Read(Path.Combine(content.Folders.Sources, folder), "*.json", text => [text]))));

    /// <summary>It stands there, or a beginning of it or something from its middle, and all words of the rest.</summary>
    public bool MayHave(string name)
    {
        if (_names.Contains(name)) return true;
        if (!Words().Matches(name).All(word => IsWord(word.Value) || Parts().Matches(word.Value).All(part => IsWord(part.Value))))
            return false;
        List<int> seams = [.. Seams().Matches(name).Select(seam => seam.Index), name.Length];
        return seams.SkipLast(1).Any(seam => IsBeginning(name[..seam], name[seam])
            || (name[seam] == '.' && seams.Exists(end => end > seam && _names.Contains(name[seam..end]))));
    }

    /// <summary>
    /// The same for names with hyphens, whose words are all common: it stands there, or its beginning or end with a hyphen does.
    /// </summary>
    public bool MayHaveWithHyphen(string name) => _names.Contains(name) || Enumerable.Range(1, name.Length - 1).Any(place =>
        name[place] == '-' && (_names.Contains(name[..(place + 1)]) || _names.Contains(name[place..])));

    /// <summary>Letters count things, and some names are put into the plural.</summary>
    private bool IsWord(string word) => word.Length == 1 || _words.Contains(word) || _words.Contains(word.TrimEnd('s'));

    /// <summary>A single word stands in many places, and begins a name only together with its point.</summary>
    private bool IsBeginning(string beginning, char next) =>
        _names.Contains(beginning + next)
            || (_names.Contains(beginning) && (char.IsLetterOrDigit(next) || beginning.AsSpan().ContainsAny('.', '-', '_')));

    private static ParallelQuery<string> Read(string folder, string files, Func<string, IEnumerable<string>> parts) =>
        ContentFolders.FilesIn(folder, files, SearchOption.AllDirectories)
            .Where(file => !Made.Contains(Path.GetFileName(file))).AsParallel()
            .SelectMany(file => parts(File.ReadAllText(file)).SelectMany(part => Names().Matches(part).Select(match => match.Value)));

    /// <summary>
    /// From the first quote of a line to its last, since quotes may stand within others; names of classes; and what an enum lists.
    /// </summary>
    [GeneratedRegex(@""".*""|nameof\(\w+\)|\benum \w+[^{;]*\{[^}]*\}")]
    private static partial Regex Quoted();

    [GeneratedRegex(@"[.\-]?\w[\w.\-]*")]
    private static partial Regex Names();

    [GeneratedRegex("[A-Za-z]+")]
    private static partial Regex Words();

    /// <summary>Of "KiteHill", both.</summary>
    [GeneratedRegex("[A-Z]?[a-z]+|[A-Z]+(?![a-z])")]
    private static partial Regex Parts();

    /// <summary>Where two parts of a name may meet.</summary>
    [GeneratedRegex(@"(?=[._\-])|(?<=[a-z])(?=[A-Z0-9])")]
    private static partial Regex Seams();
}
