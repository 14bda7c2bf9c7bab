/*
 * Binds what finds and keeps the walkable areas. The pools, the triggers, the building checks and
 * the obstacle removal are bound as plain single objects; the five calculators, the controller
 * that the navigation manager asks for areas, and the managers themselves are bound as services.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Navigation.Groups;
using BrindleCove.Game.Map.Navigation.Reachability;

namespace BrindleCove.Game.Map.Navigation;

/// <summary>Where one can walk.</summary>
public sealed class NavigationInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<NavGroupCalculationPools>().AsObject().Single();
        Container.BindSelf<NavGroupTriggers>().AsObject().Single();
        Container.BindSelf<FinishedBuildings>().AsObject().Single();
        BindService<MainReachableNavGroupCalculator>();
        BindService<MainEnergyAccessibleNavGroupCalculator>();
        BindService<MainBasicItemAccessibleNavGroupCalculator>();
        BindService<MainAccessibleNavGroupCalculator>();
        // Its group is None, so it fills none of the areas named in NavigationGroupType.
        BindService<MainResourceIgnoredAccessibleNavGroupCalculator>();
        BindService<MainNavGroupController>();
        BindService<MainNavigationManager>();
        BindService<ItemReachabilityManager>();
        Container.BindSelf<ObstacleRemoval>().AsObject().Single();
    }
}
