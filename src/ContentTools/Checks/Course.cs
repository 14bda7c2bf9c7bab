namespace BrindleCove.ContentTools.Checks;

/// <summary>Quests, lines, goods and the like lead to one another by their ids or names.</summary>
internal static class Course
{
    /// <summary>All that comes after something, however late. It is among them itself if the way turns in a circle.</summary>
    public static HashSet<T> After<T>(IEnumerable<T> first, Func<T, IEnumerable<T>> next)
    {
        var passed = new HashSet<T>();
        var ahead = new Stack<T>(first);
        while (ahead.TryPop(out var id))
        {
            if (!passed.Add(id)) continue;
            foreach (var follower in next(id)) ahead.Push(follower);
        }

        return passed;
    }
}
