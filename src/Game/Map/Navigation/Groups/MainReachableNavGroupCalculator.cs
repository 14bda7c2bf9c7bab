using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Where characters can walk now.</summary>
public sealed class MainReachableNavGroupCalculator : MainNavigationGroupCalculator
{
    [Inject] private readonly FinishedBuildings _finishedBuildings = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [MetaManager, .. _finishedBuildings.Services];

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.Reachable;

    public override bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition)
    {
        if (!mapItemDefinition.IsNavigatable) return false;
        if (mapModel.MultipleStateMapItemDefinitionsByDefinitionId.TryGetValue(mapItemDefinition.Id!, out var current))
            return IsEligibleMultipleItem(current, mapModel);
        return mapItemDefinition.ItemType switch
        {
            MapItemType.RestorableBuilding => _finishedBuildings.IsRestored(mapItemDefinition),
            MapItemType.RemoteAltered => _finishedBuildings.IsAltered(mapItemDefinition),
            MapItemType.MultipleItems => IsEligibleMultipleItem(mapItemDefinition, mapModel),
            var type => type.IsGround(),
        };
    }
}
