using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace BrindleCove.Game.Tests.Start;

public sealed partial class FolderRuleTests
{
    private static readonly string[] Newcomers = ["Live", "Company", "Merge"];

    /// <summary>
    /// What comes and goes may know the island, but not the other way round. Who needs something of it asks an interface in
    /// Common, or lets it sign in there.
    /// </summary>
    [Fact]
    public void Nothing_else_in_the_game_names_classes_of_live_company_and_merge()
    {
        var game = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(ThisFile())!, "../../../src/Game"));
        var namings =
            from file in Directory.EnumerateFiles(game, "*.cs", SearchOption.AllDirectories)
            let path = Path.GetRelativePath(game, file).Replace('\\', '/')
            where !Newcomers.Contains(path.Split('/')[0])
            from line in File.ReadLines(file).Index()
            where Naming().IsMatch(Texts().Replace(line.Item, "\"\""))
            select $"{path}:{line.Index + 1}: {line.Item.Trim()}";
        Assert.Empty(namings);
    }

    private static string ThisFile([CallerFilePath] string path = "") => path;

    /// <summary>A namespace of theirs; those in Common have the same names.</summary>
    [GeneratedRegex(@"(?<!Common\.)\b(Live|Company|Merge)\.[A-Z]")]
    private static partial Regex Naming();

    [GeneratedRegex("\"[^\"]*\"")]
    private static partial Regex Texts();
}
