using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Story.Guides;

/// <summary>
/// Brings a goal to where the player can see it: the middle of what counters and quests leave free. The view is his, though: what he
/// hasn't asked for moves it only if the goal is out of sight, and then not before he has long rested.
/// </summary>
public sealed class GoalView
{
    private const float Height = 1080;

    /// <summary>From the middle of the screen, with room for the bubble over the goal.</summary>
    private static readonly Vector2 FreeMiddle = new(130, -70);

    /// <summary>A share of the screen. Where a panel and the buttons leave less between them, a goal waits until the panel has gone.</summary>
    private const float LeastRoom = 0.2f;

    /// <summary>A goal takes up as much, as the interface counts.</summary>
    private const float GoalSize = 120;

    /// <summary>A panel that closes so soon brings back the goal that gave way to it.</summary>
    private const float SecondsAside = 40;

    /// <summary>Shares of the screen between which a goal is seen well enough.</summary>
    private static readonly Rect Comfortable = new(0.25f, 0.14f, 0.54f, 0.54f);

    /// <summary>Shares between which it is seen at all, and its price above it: between the quests and the edge, below the counters.</summary>
    private static readonly Rect InSight = new(0.17f, 0.08f, 0.73f, 0.64f);

    private static readonly Rect WholeScreen = new(0, 0, 1, 1);

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;

    private Manner _manner;
    private Routine? _waiting;
    private Routine? _comingBack;
    private double _gaveWayAt = double.NegativeInfinity;

    private enum Manner
    {
        Asked,
        WhenRested,
        Never,
    }

    /// <summary>Nobody has asked for what is shown now.</summary>
    /// <param name="mayMove">
    /// The view may go there, if the goal is out of sight, once the player has rested. Otherwise it only gives way a little if buttons cover the goal.
    /// </param>
    /// <param name="show">Begins a guide.</param>
    public void ShowUnasked(bool mayMove, Action show)
    {
        _manner = mayMove ? Manner.WhenRested : Manner.Never;
        try
        {
            show();
        }
        finally
        {
            _manner = Manner.Asked;
        }
    }

    /// <summary>The picture stands still if the item is seen well already: the player may be about to tap.</summary>
    /// <returns>False if the goal stays out of sight for now.</returns>
    public bool MoveTo(MapItem item) => IsSeenWell(item.GetRectCenterWorldPosition()) || MoveTo(item.GetRectCenterWorldPosition());

    /// <summary>A panel opens, and its goal has to stand aside.</summary>
    /// <param name="comesBack">The panel or the island has moved by itself: see <see cref="ComeBack"/>.</param>
    public void GiveWay(bool comesBack)
    {
        _comingBack?.Stop();
        _gaveWayAt = comesBack ? Time.SceneNow : double.NegativeInfinity;
    }

    /// <summary>
    /// The panel has gone. Once the player has rested, a goal that it had pushed out of sight comes to the middle. Whoever has chosen his view since keeps it.
    /// </summary>
    /// <param name="goal">On the ground.</param>
    public void ComeBack(Vector3 goal)
    {
        if (Time.SceneNow >= _gaveWayAt + SecondsAside || HasChosenView) return;
        _comingBack?.Stop();
        _comingBack = _restingPlayer.AwaitLongRest(() =>
        {
            if (HasChosenView) return;
            _gaveWayAt = double.NegativeInfinity;
            if (IsInSight(goal)) return; // he may be about to click there
            Go(goal, 1, null, 0);
        });
    }

    /// <param name="goal">On the ground.</param>
    public bool IsSeenWell(Vector3 goal) => Comfortable.Contains(ShareOfScreen(goal)) && IsFree(goal);

    /// <param name="goal">On the ground.</param>
    public bool IsInSight(Vector3 goal)
    {
        var (place, size) = (IslandCamera.WorldToScreen(goal), GoalSize * IslandCamera.PixelSize.Y / Height);
        return InSight.Contains(ShareOfScreen(goal)) && _hudRoom.IsFree(new Rect(place.X - (size / 2), place.Y - (size / 2), size, size));
    }

    /// <param name="goal">On the ground.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="normalizedZoom">None: as near as it is.</param>
    /// <returns>False if the goal stays out of sight for now.</returns>
    public bool MoveTo(Vector3 goal, float seconds = 1, float? normalizedZoom = null)
    {
        var closesPanel = _manner == Manner.Asked; // it was the panel that asked
        return Travel(goal, () => Go(goal, seconds, normalizedZoom, closesPanel ? 0 : _hudRoom.FindEndOfPanel()));
    }

    /// <param name="goal">On the ground.</param>
    /// <param name="move">Moves the view so that the goal is seen.</param>
    /// <returns>False if the goal stays out of sight for now.</returns>
    public bool Travel(Vector3 goal, Action move)
    {
        StayHere();
        if (_manner == Manner.Asked)
        {
            _gaveWayAt = double.NegativeInfinity;
            move();
        }
        else if (!IsInSight(goal) || _hudRoom.IsBehindPanel(IslandCamera.WorldToScreen(goal)))
        {
            // What is on the screen, but covered by something, he would look for in vain.
            if (_manner == Manner.WhenRested || WholeScreen.Contains(ShareOfScreen(goal))) _waiting = _restingPlayer.AwaitLongRest(move);
            return false;
        }

        return true;
    }

    /// <summary>Whatever waited to move the view is forgotten.</summary>
    public void StayHere()
    {
        _waiting?.Stop();
        _waiting = null;
    }

    private bool HasChosenView => _restingPlayer.MovedViewAt >= _gaveWayAt;

    private void Go(Vector3 goal, float seconds, float? normalizedZoom, float endOfPanel)
    {
        var (camera, zoom) = (IslandCamera, _cameraController.CameraZoomController);
        var limits = zoom.ZoomHardLimits;
        var nearness = normalizedZoom is { } share ? (limits.X + (share * (limits.Y - limits.X))) / camera.OrthographicSize : 1;
        var middle = camera.PixelSize / 2;
        var unit = camera.PixelSize.Y / Height;
        var free = middle + (FreeMiddle * unit);
        if (endOfPanel > 0)
        {
            var startOfButtons = _hudRoom.FindStartOfButtons();
            if (startOfButtons - endOfPanel < LeastRoom * camera.PixelSize.X) return;
            free.X = (endOfPanel + startOfButtons) / 2;
        }

        var shift = camera.OnGround(free) - camera.OnGround(middle);
        var place = (goal with { Y = 0 }) - (shift * nearness);
        if (normalizedZoom is { } wanted) _cameraController.MoveAndNormalizedZoom(place, seconds, wanted, null);
        else _cameraController.CameraPositionController.MoveToPosition(place, seconds, null);
    }

    private bool IsFree(Vector3 goal) => _hudRoom.IsFree(IslandCamera.WorldToScreen(goal));

    private Vector2 ShareOfScreen(Vector3 place) => IslandCamera.WorldToScreen(place) / IslandCamera.PixelSize;

    /// <summary>Also while a small game lies over the island: the goal is seen after it.</summary>
    private Camera IslandCamera => _cameraController.CameraPositionController.Cam;
}
