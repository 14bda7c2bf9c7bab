using System.Collections.Concurrent;
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Checks.Purse;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.ContentTools.Checks;

/// <summary>Holds all that designers have written against all rules.</summary>
public static class ContentCheck
{
    public static IReadOnlyList<Mistake> Run(ContentFolders folders) => Run(folders, out _);

    /// <param name="folders">Where it lies.</param>
    /// <param name="readable">The content, mistakes and all; null if a part of it can't even be read.</param>
    public static IReadOnlyList<Mistake> Run(ContentFolders folders, out GameContent? readable)
    {
        var content = GameContent.Read(folders, out var unreadable);
        readable = unreadable.Count > 0 ? null : content;
        // One mistake would bring forth many others in what builds on it.
        if (unreadable.Count > 0) return unreadable;
        var rules = Participants.Of<IContentRule>().ToLookup(rule => rule is IPlayedRule);
        if (Hold(content, rules[false]) is { Count: > 0 } mistakes) return mistakes;
        return [.. Hold(OnFirstPath(content), rules[true]).Union(Hold(content.Without(OpeningPaths.DefaultPathQuests), rules[true]))];
    }

    /// <summary>The story as a thrifty player lives it, a line for each quest.</summary>
    /// <exception cref="AggregateException">The content has mistakes: a <see cref="ContentException"/> for each.</exception>
    public static IEnumerable<string> Purse(ContentFolders folders)
    {
        var content = GameContent.Read(folders, out var unreadable);
        if (unreadable.Count > 0) throw TellOf(unreadable);
        try
        {
            return [.. PurseLine.Table(OnFirstPath(content))];
        }
        catch (Exception)
        {
            // It takes tables that suit each other, as played rules do.
            if (Hold(content, Participants.Of<IContentRule>().Where(rule => rule is not IPlayedRule)) is { Count: > 0 } mistakes)
                throw TellOf(mistakes);
            throw;
        }
    }

    private static AggregateException TellOf(IEnumerable<Mistake> mistakes) =>
        new(mistakes.Select(mistake => new ContentException(mistake.ToString())));

    private static GameContent OnFirstPath(GameContent content) => content.Without(OpeningPaths.AlternativePathQuests);

    /// <summary>
    /// A rule may stumble over what another one names, such as a number that is none. Then the others are heard. If they find nothing, the
    /// author hears at least which rule it was: a build that only warns has to go on.
    /// </summary>
    private static List<Mistake> Hold(GameContent content, IEnumerable<IContentRule> rules)
    {
        var (files, stumbles) = (new TableFiles(content.Folders), new ConcurrentQueue<Mistake>());
        List<Mistake> mistakes = [.. rules.AsParallel().AsOrdered().SelectMany(Check).Select(files.Locate).Distinct()];
        return mistakes.Count > 0 ? mistakes : [.. stumbles];

        List<Mistake> Check(IContentRule rule)
        {
            var found = new List<Mistake>();
            try
            {
                foreach (var mistake in rule.Check(content)) found.Add(mistake);
            }
            catch (Exception stumble)
            {
                stumbles.Enqueue(new("*", rule.GetType().Name, AuthorMistakes.ExplainStumble(stumble)));
            }

            return found;
        }
    }
}
