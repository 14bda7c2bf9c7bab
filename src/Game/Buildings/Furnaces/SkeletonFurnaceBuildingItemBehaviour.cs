/*
 * Shows whether a furnace works or rests by switching its sleep object and its looping figure
 * animation together, and opens the popup that stands beside the building.
 */
using BrindleCove.Game.Buildings.Furnaces.Popup;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace at which somebody is busy until it rests.</summary>
public sealed class SkeletonFurnaceBuildingItemBehaviour : FurnaceBuildingItemBehaviour, IZoomedFurnace
{
    public SkeletonAnimatedItemBehaviour SkeletonAnimatedItemBehaviour { get; set; } = null!; // these are set by the template
    public SceneObject SleepObject { get; set; } = null!;
    public ParticleEmitter IngredientConsumedEffect { get; set; } = null!;

    public override BaseFurnacePopupData CreatePopupData() => new ZoomedFurnacePopupData(MapItem);

    public override void RefreshView()
    {
        // A ruin is left as it looks, so RefreshView has to be called again once IsRuin turns
        // false.
        if (IsRuin) return;
        SleepObject.SetActive(IsResting);
        SkeletonAnimatedItemBehaviour.SetAnimation(IsResting ? MapItemFigure.Idle : MapItemFigure.Producing, isLooping: true);
    }
}
