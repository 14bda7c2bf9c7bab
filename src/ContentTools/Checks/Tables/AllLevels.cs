namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Levels never end.</summary>
internal static class AllLevels
{
    private const int ToldApart = 100;

    /// <summary>What goes on for ever names this one.</summary>
    private const int Endless = 9999;

    /// <summary>Those that tables tell apart, and one that is as good as all after them.</summary>
    public static IEnumerable<int> From(int level) => Enumerable.Range(level, ToldApart).Append(Endless);
}
