namespace BrindleCove.Game.Map.Items;

/// <summary>Who is asked first when an item with several behaviours is tapped.</summary>
public static class MapItemClickPriority
{
    /// <summary>By the name of the class: 0 for all others.</summary>
    private static readonly Dictionary<string, int> ClickPriorities = new(StringComparer.Ordinal) { ["RestorableItemBehaviour"] = 100 };

    public static int GetPriority(Type behaviour) => ClickPriorities.GetValueOrDefault(behaviour.Name);
}
