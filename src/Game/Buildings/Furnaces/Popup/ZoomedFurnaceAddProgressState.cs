/*
 * Aims thrown ingredients at the building on the map, and ends the completed step at once, with no
 * animation to wait for.
 */
using System.Collections;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>The building on the map takes what is thrown.</summary>
public sealed class ZoomedFurnaceAddProgressState : BaseFurnaceAddProgressState
{
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IZoomedFurnaceController _zoomedFurnaceController = null!;

    /// <summary>
    /// The target in the world becomes a screen point with z 0; if there is none, the drag area's
    /// position serves.
    /// </summary>
    public override Vector3 GetIngredientTweenTarget() =>
        _zoomedFurnaceController.GetIngredientTweenReachTarget(Popup.MapItem) is { } target
            ? new(_cameraController.GetCamera().WorldToScreen(target), 0)
            : Popup.DragArea.Position;

    protected override IEnumerator OnCompletedSlideTweenEnded()
    {
        yield break;
    }
}
