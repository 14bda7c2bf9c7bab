using BrindleCove.Game.Buildings;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Levels never end.</summary>
internal static class AllLevels
{
    private const int ToldApart = 100;

    /// <summary>What goes on for ever names this one.</summary>
    private const int Endless = 9999;

    /// <summary>Those that tables tell apart, and one that is as good as all after them.</summary>
    public static IEnumerable<int> From(int level) => Enumerable.Range(level, ToldApart).Append(Endless);

    /// <summary>The first one from here on at which no row counts. None if they reach all.</summary>
    public static int? FirstWithout(IReadOnlyCollection<IForLevels> rows, int from)
    {
        foreach (var level in From(from))
            if (!rows.Any(row => row.CountsAt(level))) return level;
        return null;
    }
}
