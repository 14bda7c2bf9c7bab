namespace BrindleCove.Game.Economy.Items;

/// <summary>Reads limits that rise with the player's level.</summary>
public static class LimitHelper
{
    /// <summary>0 below the first step; the smallest number there is if nobody has written a list.</summary>
    public static int GetLimit(List<LimitInfo>? limits, int currentLevel, bool isSorted = false) =>
        limits == null ? int.MinValue : Sorted(limits, isSorted).FindLast(limit => limit.Level <= currentLevel)?.Limit ?? 0;

    public static bool IsMaxLimitReached(List<LimitInfo>? limits, int currentLevel, bool isSorted = false) =>
        limits is not { Count: > 0 } || currentLevel >= Sorted(limits, isSorted)[^1].Level;

    /// <summary>None at the last step.</summary>
    public static LimitInfo? GetNextAvailableLimitInfo(List<LimitInfo>? limits, int currentLevel, bool isSorted = false) =>
        limits == null ? null : Sorted(limits, isSorted).Find(limit => limit.Level > currentLevel);

    /// <summary>A new list.</summary>
    public static List<LimitInfo> GetSortedLimits(IReadOnlyList<LimitInfo> limits) => [.. limits.Order()];

    private static List<LimitInfo> Sorted(List<LimitInfo> limits, bool isSorted) => isSorted ? limits : GetSortedLimits(limits);
}
