using System.Runtime.CompilerServices;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Whether a group may spread across an item. Each item is judged once, not once for each of its cells.</summary>
internal readonly struct CrossingRule(
    MainNavigationGroupCalculator calculator, UnifiedMapDataModel map, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems)
{
    private readonly NavigationGroupType _group = calculator.GetNavGroup();

    [MethodImpl(MethodImplOptions.NoInlining)] // it would crowd the loop over all cells
    public bool MayCross(int item)
    {
        if (cachedEligibleItems.TryGet(item, out var eligible) && eligible <= _group) return true;
        if (cachedUneligibleItems.TryGet(item, out var uneligible) && uneligible >= _group) return false;

        var mayCross = calculator.GetMapItemEligibility(map, map.ItemGrid.ItemOf(item)!);
        (mayCross ? cachedEligibleItems : cachedUneligibleItems).Set(item, _group);
        return mayCross;
    }
}
