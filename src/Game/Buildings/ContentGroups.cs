namespace BrindleCove.Game.Buildings;

/// <summary>One of several versions of the same rows. A setting from afar names the one that counts.</summary>
public interface IContentGroup
{
    string GroupKey { get; }
}

/// <summary>Counts at these levels of the player, both included.</summary>
public interface IForLevels
{
    int MinLevel { get; }
    int MaxLevel { get; }
}

public static class ContentGroups
{
    /// <summary>The one with this key, or the first one if there is no such group.</summary>
    public static TGroup? Choose<TGroup>(this List<TGroup> groups, string key) where TGroup : class, IContentGroup =>
        groups.Find(group => group.GroupKey == key) ?? groups.FirstOrDefault();

    public static bool CountsAt(this IForLevels row, int level) => row.MinLevel <= level && level <= row.MaxLevel;
}
