using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Where on the screen the thing lies that a lesson marks, and whether a click was meant for it.</summary>
public sealed class MarkedPlace
{
    /// <summary>A click so near to what is marked is meant for it; as a share of the height of the screen.</summary>
    private const float Reach = 0.09f;

    /// <summary>Counters and buttons lie there; as a share of the screen.</summary>
    private const float Rim = 0.15f;

    [Inject] private readonly ICameraController _cameraController = null!;

    private Vector2 _markedAt;

    /// <summary>The view is about to bring it to the middle.</summary>
    public void Mark(MapItem item) => _markedAt = OnScreen(item);

    public bool IsInSight(MapItem item)
    {
        var place = OnScreen(item) / Screen.Size;
        return place.X is > Rim and < 1 - Rim && place.Y is > Rim and < 1 - Rim;
    }

    /// <summary>The view has brought it to where it is: the first click may be meant for any place on its way.</summary>
    public bool IsMeant(MapItem item, Vector2 click)
    {
        var (here, from) = (OnScreen(item), _markedAt);
        _markedAt = here;
        var way = here - from;
        var share = way == Vector2.Zero ? 0 : Math.Clamp(Vector2.Dot(click - from, way) / way.LengthSquared(), 0, 1);
        return Vector2.Distance(click, from + (share * way)) <= Reach * Screen.Size.Y;
    }

    private Vector2 OnScreen(MapItem item) => _cameraController.GetCamera().WorldToScreen(item.GetRectCenterWorldPosition());
}
