/*
 * Lets the walkable area spread over an item only if the item is navigatable and IsCrossable,
 * asked with the finished buildings, agrees.
 */
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Where characters can walk now.</summary>
public sealed class MainReachableNavGroupCalculator : MainNavigationGroupCalculator
{
    [Inject] private readonly FinishedBuildings _finishedBuildings = null!;

    /// <summary>
    /// Eligibility reads _finishedBuildings, so the services behind it are listed as dependencies
    /// as well.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [MetaManager, .. _finishedBuildings.Services];

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.Reachable;

    public override bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition) =>
        mapItemDefinition.IsNavigatable && IsCrossable(mapModel, mapItemDefinition, _finishedBuildings);
}
