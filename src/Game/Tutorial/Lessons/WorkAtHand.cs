using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>What the player could clear or mend at once. No lesson asks for anything else.</summary>
public sealed class WorkAtHand
{
    [Inject] private readonly IMapItemRequirementChecker _requirementChecker = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    /// <summary>
    /// It still stands there, somebody can get there, and the player has what it takes. Of the energy a part will do, to begin with.
    /// </summary>
    public bool CanClear(MapItem item) =>
        item.IsThere && _requirementChecker.IsRequirementReady(item.Definition)
        && _navigationManager.IsCellReachable(item.Definition.MapIndex, item.Definition.Rect, NavigationGroupType.Reachable,
            allowDirtiedMap: false);

    public bool CanMend(MapItem ruin) => IsInReach(ruin) && HasAllFor(ruin);

    public bool IsInReach(MapItem building) => _navigationManager.CanReach(building.Definition);

    /// <summary>The level, the goods and the coins. Whether somebody gets there is another question.</summary>
    public bool HasAllFor(MapItem ruin)
    {
        _restorationManager.AddMapItemRestorationModelIfNotExists(ruin.Definition);
        return _restorationManager.IsReadyToCompleteRestorationRequirement(ruin.Definition, isBlueprintRequirement: false);
    }
}
