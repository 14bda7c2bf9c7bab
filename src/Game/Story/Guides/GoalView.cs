using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Story.Guides;

/// <summary>Brings a goal to where the player can see it: the middle of what counters and quests leave free.</summary>
public sealed class GoalView
{
    private const float Height = 1080;

    /// <summary>From the middle of the screen, with room for the bubble over the goal.</summary>
    private static readonly Vector2 FreeMiddle = new(130, -70);

    /// <summary>Shares of the screen between which a goal is seen well enough.</summary>
    private static readonly Rect Comfortable = new(0.25f, 0.14f, 0.62f, 0.64f);

    [Inject] private readonly ICameraController _cameraController = null!;

    /// <summary>The picture stands still if the item is seen well already: the player may be about to tap.</summary>
    public void MoveTo(MapItem item)
    {
        if (!IsSeenWell(item.GetRectCenterWorldPosition())) MoveTo(item.GetRectCenterWorldPosition());
    }

    /// <param name="goal">On the ground.</param>
    public bool IsSeenWell(Vector3 goal)
    {
        var camera = _cameraController.GetCamera();
        return Comfortable.Contains(camera.WorldToScreen(goal) / camera.PixelSize);
    }

    /// <param name="goal">On the ground.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="normalizedZoom">None: as near as it is.</param>
    public void MoveTo(Vector3 goal, float seconds = 1, float? normalizedZoom = null)
    {
        var (camera, zoom) = (_cameraController.GetCamera(), _cameraController.CameraZoomController);
        var limits = zoom.ZoomHardLimits;
        var nearness = normalizedZoom is { } share ? (limits.X + (share * (limits.Y - limits.X))) / camera.OrthographicSize : 1;
        var middle = camera.PixelSize / 2;
        var shift = camera.OnGround(middle + (FreeMiddle * camera.PixelSize.Y / Height)) - camera.OnGround(middle);
        var place = (goal with { Y = 0 }) - (shift * nearness);
        if (normalizedZoom is { } wanted) _cameraController.MoveAndNormalizedZoom(place, seconds, wanted, null);
        else _cameraController.CameraPositionController.MoveToPosition(place, seconds, null);
    }
}
