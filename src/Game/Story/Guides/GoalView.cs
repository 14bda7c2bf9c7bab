using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Brings a goal to where the player can see it: the middle of what counters and quests leave free.</summary>
public sealed class GoalView
{
    private const float Height = 1080;

    /// <summary>From the middle of the screen, with room for the bubble over the goal.</summary>
    private static readonly Vector2 FreeMiddle = new(130, -70);

    [Inject] private readonly ICameraController _cameraController = null!;

    public void MoveTo(MapItem item, float seconds = 1, Action? onComplete = null) => MoveTo(item.GetRectCenterWorldPosition(), seconds, null, onComplete);

    /// <param name="goal">On the ground.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="normalizedZoom">None: as near as it is.</param>
    /// <param name="onComplete">Not called if the player has stopped the camera.</param>
    public void MoveTo(Vector3 goal, float seconds = 1, float? normalizedZoom = null, Action? onComplete = null)
    {
        var (camera, zoom) = (_cameraController.GetCamera(), _cameraController.CameraZoomController);
        var limits = zoom.ZoomHardLimits;
        var nearness = normalizedZoom is { } share ? (limits.X + (share * (limits.Y - limits.X))) / camera.OrthographicSize : 1;
        var middle = camera.PixelSize / 2;
        var shift = camera.OnGround(middle + (FreeMiddle * camera.PixelSize.Y / Height)) - camera.OnGround(middle);
        var place = (goal with { Y = 0 }) - (shift * nearness);
        if (normalizedZoom is { } wanted) _cameraController.MoveAndNormalizedZoom(place, seconds, wanted, onComplete);
        else _cameraController.CameraPositionController.MoveToPosition(place, seconds, onComplete);
    }
}
