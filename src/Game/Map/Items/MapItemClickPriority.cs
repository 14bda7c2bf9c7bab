using BrindleCove.Game.Buildings.Restoration.Ruins;

namespace BrindleCove.Game.Map.Items;

/// <summary>Who is asked first when an item with several behaviours is tapped.</summary>
public static class MapItemClickPriority
{
    /// <summary>0 for all others.</summary>
    private static readonly Dictionary<Type, int> ClickPriorities = new() { [typeof(RestorableItemBehaviour)] = 100 };

    public static int GetPriority(Type behaviour) => ClickPriorities.GetValueOrDefault(behaviour);
}
