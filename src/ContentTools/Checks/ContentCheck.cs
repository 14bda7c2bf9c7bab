using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Purse;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.ContentTools.Checks;

/// <summary>Holds all that designers have written against all rules.</summary>
public static class ContentCheck
{
    public static IReadOnlyList<Mistake> Run(ContentFolders folders)
    {
        var content = GameContent.Read(folders, out var unreadable);
        // One mistake would bring forth many others in what builds on it.
        if (unreadable.Count > 0) return unreadable;
        var rules = Rules().ToLookup(rule => rule is IPlayedRule);
        if (Hold(content, rules[false]) is { Count: > 0 } mistakes) return mistakes;
        return [.. Hold(OnFirstPath(content), rules[true]).Union(Hold(content.Without(OpeningPaths.DefaultPathQuests), rules[true]))];
    }

    /// <summary>The story as a thrifty player lives it, a line for each quest.</summary>
    public static IEnumerable<string> Purse(ContentFolders folders)
    {
        var content = GameContent.Read(folders, out var unreadable);
        return unreadable.Count > 0 ? unreadable.Select(mistake => mistake.ToString()) : PurseLine.Table(OnFirstPath(content));
    }

    private static GameContent OnFirstPath(GameContent content) => content.Without(OpeningPaths.AlternativePathQuests);

    private static List<Mistake> Hold(GameContent content, IEnumerable<IContentRule> rules) =>
        [.. rules.AsParallel().AsOrdered().SelectMany(rule => rule.Check(content)).Distinct()];

    private static IEnumerable<IContentRule> Rules() => typeof(IContentRule).Assembly.GetTypes()
        .Where(type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(IContentRule)))
        .OrderBy(type => type.FullName, StringComparer.Ordinal)
        .Select(type => (IContentRule)Activator.CreateInstance(type)!);
}
