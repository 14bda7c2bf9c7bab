/*
 * Hears taps on map items and finishes a restoration stage when the item is a building, is not
 * whole and can be reached. Reach is asked of DesignerWalk, so a change to the rule there changes
 * it here too.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Island;

/// <summary>A tap mends a ruin by a stage. All other buildings only stand there.</summary>
public sealed class MapDesignBuildingInteractionHandler : Component
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly DesignerWalk _walk = null!;

    protected override void OnEnable() => Listen<MapItemTouchSuccessSignal>(signal => Touch(signal.MapItem.Definition));

    private void Touch(MapItemDefinition building)
    {
        // The type is checked first, since the signal comes for other items as well and they need
        // no further questions.
        if (building.ItemType.IsBuilding() && !_restorationManager.IsWhole(building) && _walk.Reaches(building))
            _restorationManager.FinishRestorationStage(building, payRequirementsImmediately: false);
    }
}
