using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Where on the screen the thing lies that a lesson marks.</summary>
public sealed class MarkedPlace
{
    /// <summary>Counters and buttons lie there; as a share of the screen.</summary>
    private const float Rim = 0.15f;

    [Inject] private readonly ICameraController _cameraController = null!;

    public bool IsInSight(MapItem item)
    {
        var place = _cameraController.GetCamera().WorldToScreen(item.GetRectCenterWorldPosition()) / Screen.Size;
        return place.X is > Rim and < 1 - Rim && place.Y is > Rim and < 1 - Rim;
    }

    public void LookAt(MapItem item) => _cameraController.CameraPositionController.MoveToPosition(item.GetRectCenterWorldPosition(), 1, null);
}
