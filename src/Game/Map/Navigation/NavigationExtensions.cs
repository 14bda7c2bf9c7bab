using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Navigation;

public static class NavigationExtensions
{
    /// <summary>Somebody can walk up to it, as far as is known just now.</summary>
    public static bool CanReach(this INavigationManager navigation, MapItemDefinition item) =>
        navigation.IsAnyNeighbourInNavGroup(item.MapIndex, item.Rect, NavigationGroupType.Reachable, allowDirtiedMap: true);

    /// <summary>The same, but an area that waits for its calculation is calculated first.</summary>
    public static bool CanReachOnceCalculated(this INavigationManager navigation, MapItemDefinition item) =>
        navigation.IsAnyNeighbourInNavGroup(item.MapIndex, item.Rect, NavigationGroupType.Reachable, allowDirtiedMap: false);

    /// <summary>One can walk on the cell, or up to what stands there. An area that waits for its calculation is calculated first.</summary>
    public static bool IsReached(this INavigationManager navigation, string mapIndex, Vector2I cell, MapItemDefinition? standing) =>
        navigation.IsCellInNavGroup(mapIndex, cell, NavigationGroupType.Reachable, allowDirtiedMap: false)
        || (standing != null && navigation.CanReachOnceCalculated(standing));
}
