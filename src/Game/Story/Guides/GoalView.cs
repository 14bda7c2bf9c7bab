using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Brings a goal to where the player can see it: the middle of what counters and quests leave free. The view is theirs, though: guides move
/// it only where they have asked to be led, and to what they see already only where the way there isn't open yet. To all else a picture
/// at the edge of the screen shows the way.
/// </summary>
public sealed class GoalView
{
    private const float JourneySeconds = 1;
    private const float SecondsToUncover = 0.6f;

    /// <summary>Shares of the screen where hardly any button ever lies, with room for the bubble and the arrow over the goal.</summary>
    private static readonly Rect Free = new(0.28f, 0.14f, 0.6f, 0.48f);

    /// <summary>Less than that is no journey: in the world, and of the whole zoom.</summary>
    private const float LeastWay = 0.5f;
    private const float LeastZoom = 0.01f;

    /// <summary>So much of the screen's height a goal takes up.</summary>
    private const float GoalSize = 1 / 9f;

    /// <summary>Shares between which it is seen, and its price above it: between the quests and the edge, below the counters.</summary>
    private static readonly Rect InSight = new(0.17f, 0.08f, 0.73f, 0.64f);

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly LandInView _landInView = null!;
    [Inject] private readonly ICameraLastStateManager _cameraLastStateManager = null!;

    private bool _isUnasked;

    /// <summary>The player wants to be led to what is shown now.</summary>
    public bool IsAsked => !_isUnasked;

    /// <summary>When the player was last led somewhere, in the scene's time.</summary>
    public double AskedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Nobody has asked for what is shown now, so the view stays where it is.</summary>
    /// <param name="show">Begins a guide.</param>
    public void ShowUnasked(Action show)
    {
        var before = _isUnasked;
        _isUnasked = true;
        try
        {
            show();
        }
        finally
        {
            _isUnasked = before;
        }
    }

    /// <param name="goal">On the ground.</param>
    public bool IsInSight(Vector3 goal)
    {
        var (place, size) = (IslandCamera.WorldToScreen(goal), GoalSize * IslandCamera.PixelSize.Y);
        return InSight.Contains(place / IslandCamera.PixelSize)
            && _hudRoom.IsFree(new Rect(place.X - (size / 2), place.Y - (size / 2), size, size));
    }

    /// <summary>Whoever has asked for it sees the whole of it: of a ship that lies low, buttons may leave no more than the mast.</summary>
    /// <inheritdoc cref="MoveTo(Vector3, float?)"/>
    public bool MoveTo(MapItem item, float? normalizedZoom = null)
    {
        if (_isUnasked || FindCovered(item) is not { } shape) return MoveTo(item.GetRectCenterWorldPosition(), normalizedZoom);
        Go(IslandCamera.OnGround(shape.Center), normalizedZoom);
        return true;
    }

    /// <param name="goal">On the ground.</param>
    /// <param name="normalizedZoom">None: as near as it is.</param>
    /// <returns>False if the goal stays out of sight.</returns>
    public bool MoveTo(Vector3 goal, float? normalizedZoom = null) =>
        (!IsLeaving && IsInSight(goal)) || Travel(() => Go(goal, normalizedZoom));

    /// <param name="move">Moves the view.</param>
    /// <returns>False if it stays where it is.</returns>
    public bool Travel(Action move)
    {
        if (_isUnasked) return false;
        AskedAt = Time.SceneNow;
        move();
        return true;
    }

    /// <summary>Whatever is in sight: the player wants to go there.</summary>
    /// <param name="goal">On the ground.</param>
    /// <param name="normalizedZoom">None: as near as it is.</param>
    /// <param name="onArrival">Not if they turn elsewhere on the way.</param>
    public void Go(Vector3 goal, float? normalizedZoom = null, Action? onArrival = null)
    {
        AskedAt = Time.SceneNow;
        var camera = IslandCamera;
        var middle = camera.PixelSize / 2;
        var shift = camera.OnGround(Free.Center * camera.PixelSize) - camera.OnGround(middle);
        var place = (goal with { Y = 0 }) - (shift * _cameraController.GrowthOfView(normalizedZoom));
        if (normalizedZoom is { } wanted) _cameraController.MoveAndNormalizedZoom(place, JourneySeconds, wanted, onArrival);
        else _cameraController.CameraPositionController.MoveToPosition(place, JourneySeconds, onArrival);
    }

    /// <summary>
    /// Moves the view by as little as needed, until the first of them lies where no button covers it, and with it as many of those after it
    /// as there is room for.
    /// </summary>
    /// <param name="goals">On the ground. What comes next stands first.</param>
    /// <param name="left">Up to there something else covers the screen, in pixels.</param>
    public void Uncover(IReadOnlyList<Vector3> goals, float left = 0)
    {
        var (camera, free) = (IslandCamera, Free);
        if (left / camera.PixelSize.X is var covered && covered > free.X) free = free with { X = covered, Width = free.XMax - covered };
        if (FindBox(goals, free) is { } all) _cameraController.MovePicture(all.WayInto(free) * camera.PixelSize, SecondsToUncover);
    }

    /// <summary>The same at the end of a scene, which may have led to the open sea: then the land comes into the picture, too.</summary>
    /// <param name="goals">On the ground. What comes next stands first.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <returns>False: the view stays where it is.</returns>
    public bool ComeToRest(IReadOnlyList<Vector3> goals, float seconds)
    {
        if (_cameraLastStateManager.ViewBehindPicture != null) return false; // people would slide off the painting
        var ashore = _landInView.FindWay();
        var way = ashore;
        if (FindBox(goals, Free) is { } box)
        {
            way = box.WayInto(Free);
            var (low, high) = (Free.Position - box.Position, Free.Position + Free.Size - box.Position - box.Size);
            if (ashore != Vector2.Zero) way = Vector2.Clamp(ashore, Vector2.Min(low, high), Vector2.Max(low, high));
        }

        return _cameraController.MovePicture(way * IslandCamera.PixelSize, seconds);
    }

    /// <summary>In shares of the screen: round the first goal, and as many of the next as there is room for.</summary>
    private Rect? FindBox(IReadOnlyList<Vector3> goals, Rect free)
    {
        Rect? box = null;
        foreach (var goal in goals)
        {
            var place = PlaceAtRest(goal);
            var (from, to) = box is { } rect
                ? (Vector2.Min(rect.Position, place), Vector2.Max(rect.Position + rect.Size, place))
                : (place, place);
            if (to.X - from.X > free.Width || to.Y - from.Y > free.Height) break;
            box = Rect.Between(from, to);
        }

        return box;
    }

    /// <summary>In shares of the screen, once the view has arrived: it may be on its way back from a window.</summary>
    private Vector2 PlaceAtRest(Vector3 goal)
    {
        var middle = IslandCamera.WorldToScreen(_cameraController.CameraPositionController.Destination);
        var way = (IslandCamera.WorldToScreen(goal) - middle) / IslandCamera.PixelSize;
        return new Vector2(0.5f) + (way / _cameraController.GrowthOfView());
    }

    /// <summary>Where it stands, and then the ends of its picture: places on the ground that are seen there.</summary>
    public IReadOnlyList<Vector3> ExtentOf(MapItem item)
    {
        var ground = item.GetRectCenterWorldPosition();
        if (item.GetActiveMapItemCollider()?.GetScreenBox(IslandCamera) is not { } shape) return [ground];
        return [ground, IslandCamera.OnGround(shape.Position), IslandCamera.OnGround(shape.Position + shape.Size)];
    }

    /// <summary>Its place on the screen, if a part of it can't be seen and there is room for all.</summary>
    private Rect? FindCovered(MapItem item)
    {
        if (item.GetActiveMapItemCollider()?.GetScreenBox(IslandCamera) is not { } shape) return null;
        var (screen, room) = (IslandCamera.PixelSize, Free.Size * IslandCamera.PixelSize);
        if (shape.Width > room.X || shape.Height > room.Y) return null;
        var isWhole = shape is { X: >= 0, Y: >= 0 } && shape.XMax <= screen.X && shape.YMax <= screen.Y && _hudRoom.IsFree(shape);
        return isWhole ? null : shape;
    }

    /// <summary>The view is on its way, as back from a window that has just closed: what it shows now will be gone.</summary>
    private bool IsLeaving
    {
        get
        {
            var (place, zoom) = (_cameraController.CameraPositionController, _cameraController.CameraZoomController);
            return Vector3.Distance(place.Destination, place.GetWorldPosition()) > LeastWay
                || Math.Abs(zoom.NormalizedDestination - zoom.GetNormalizedZoom()) > LeastZoom;
        }
    }

    /// <summary>Also while a small game lies over the island: the goal is seen after it.</summary>
    private Camera IslandCamera => _cameraController.CameraPositionController.Cam;
}
