using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>
/// Finds the area of one group. Calculators that run one after the other, in the order of their groups, share what they
/// learned of items: what one of them crosses, those after it cross too.
/// </summary>
public interface INavigationGroupCalculator : IService
{
    NavigationGroupType GetNavGroup();

    /// <summary>Fills the set anew, at once.</summary>
    void Calculate(CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems,
        ItemGroups cachedUneligibleItems);

    /// <summary>The same over as many frames as it takes. Cancelled, it leaves the set half filled.</summary>
    Task CalculateAsync(
        CellSet navGroupToCalculate, UnifiedMapDataModel mapModel, ItemGroups cachedEligibleItems, ItemGroups cachedUneligibleItems,
        CancellationToken cancellationToken);
}
