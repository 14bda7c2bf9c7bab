using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Navigation;

public static class NavigationExtensions
{
    /// <summary>Somebody can walk up to it, as far as is known just now.</summary>
    public static bool CanReach(this INavigationManager navigation, MapItemDefinition item) =>
        navigation.IsAnyNeighbourInNavGroup(item.MapIndex, item.Rect, NavigationGroupType.Reachable, allowDirtiedMap: true);
}
