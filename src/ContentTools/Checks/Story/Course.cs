namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Quests, lines and commands lead to one another by their ids.</summary>
internal static class Course
{
    /// <summary>All that comes after something, however late. It is among them itself if the way turns in a circle.</summary>
    public static HashSet<int> After(IEnumerable<int> first, Func<int, IEnumerable<int>> next)
    {
        var passed = new HashSet<int>();
        var ahead = new Stack<int>(first);
        while (ahead.TryPop(out var id))
        {
            if (!passed.Add(id)) continue;
            foreach (var follower in next(id)) ahead.Push(follower);
        }

        return passed;
    }
}
