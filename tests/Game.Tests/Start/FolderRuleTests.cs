using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace BrindleCove.Game.Tests.Start;

public sealed partial class FolderRuleTests
{
    private static readonly string[] Newcomers = ["Live", "Company", "Merge"];

    /// <summary>They need each other, each by way of others, so none of them can be understood or taken out alone.</summary>
    private static readonly string[] Circle =
        ["Buffs", "Buildings", "Common", "Economy", "Expeditions", "Hud", "Map", "Quests", "Shop", "Story"];

    /// <summary>
    /// What comes and goes may know the island, but not the other way round. Who needs something of it asks an interface in
    /// Common, or lets it sign in there.
    /// </summary>
    [Fact]
    public void Nothing_else_in_the_game_names_classes_of_live_company_and_merge()
    {
        var namings =
            from line in Lines()
            where !Newcomers.Contains(line.Folder) && Naming().IsMatch(Texts().Replace(line.Text, "\"\""))
            select line.ToString();
        Assert.Empty(namings);
    }

    /// <summary>Whoever closes a new circle asks an interface in Common instead. The old one may shrink, not grow.</summary>
    [Fact]
    public void No_other_folder_gets_into_the_circle_of_those_that_need_each_other()
    {
        var usings =
            Lines().Select(line => (Line: line, Of: Using().Match(line.Text).Groups[1].Value)).Where(each => each.Of != "").ToList();
        var needs = usings.ToLookup(each => each.Line.Folder, each => each.Of);
        var closing =
            from each in usings
            where each.Of != each.Line.Folder && !(Circle.Contains(each.Of) && Circle.Contains(each.Line.Folder))
            where AllNeedsOf(each.Of, needs).Contains(each.Line.Folder)
            select each.Line.ToString();
        Assert.Empty(closing);
    }

    private static HashSet<string> AllNeedsOf(string folder, ILookup<string, string> needs)
    {
        var (found, open) = (new HashSet<string>(), new Stack<string>([folder]));
        while (open.TryPop(out var next))
            foreach (var need in needs[next].Where(found.Add)) open.Push(need);
        return found;
    }

    private static IEnumerable<CodeLine> Lines()
    {
        var game = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(ThisFile())!, "../../../src/Game"));
        return
            from file in Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            let path = Path.GetRelativePath(game, file).Replace('\\', '/')
            from line in File.ReadLines(file).Index()
            select new CodeLine(path, line.Index + 1, line.Item);
    }

    private static string ThisFile([CallerFilePath] string path = "") => path;

    /// <summary>A namespace of theirs; those in Common have the same names.</summary>
    [GeneratedRegex(@"(?<!Common\.)\b(Live|Company|Merge)\.[A-Z]")]
    private static partial Regex Naming();

    [GeneratedRegex(@"^using (?:static |\w+ = )?BrindleCove\.Game\.(\w+)")]
    private static partial Regex Using();

    [GeneratedRegex("\"[^\"]*\"")]
    private static partial Regex Texts();

    private sealed record CodeLine(string Path, int Number, string Text)
    {
        public string Folder => Path.Split('/')[0];

        public override string ToString() => $"{Path}:{Number}: {Text.Trim()}";
    }
}
