using System.Collections;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>The building on the map takes what is thrown.</summary>
public sealed class ZoomedFurnaceAddProgressState : BaseFurnaceAddProgressState
{
    [Inject] private readonly ICameraController _cameraController = null!;

    public override Vector3 GetIngredientTweenTarget() => Popup.MapItem.Alive()?.Object.Get<IZoomedFurnace>() is { } furnace
        ? new(_cameraController.GetCamera().WorldToScreen(furnace.GetIngredientTweenReachTarget()), 0)
        : Popup.DropArea.Position;

    protected override IEnumerator OnCompletedSlideTweenEnded()
    {
        yield break;
    }
}
