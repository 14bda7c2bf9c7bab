using System.Collections;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>
/// Hangs over something on the map, which stays clear and bright, and follows it. Any other window ends it, but not the question whether
/// gems are to be spent.
/// </summary>
public abstract class MapItemPopup : BrcBasePopup
{
    private const float CameraSeconds = 0.5f;
    private const float FadeSeconds = 0.12f;
    private const float GapToSlip = 24;

    /// <summary>Shares of the screen within which nothing is cut: below the counters.</summary>
    private static readonly Rect Room = new(0.01f, 0.02f, 0.98f, 0.87f);

    [Inject] protected readonly ICameraController CameraController = null!;
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] private readonly ClickBeside _clickBeside = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MapTouch _mapTouch = null!;

    private readonly SecondClick _secondClick = new();
    private (Vector3 Place, float Zoom)? _previousView;
    private int? _filledInFrame;
    private Routine? _touch;

    /// <summary>What the content takes up round its middle, in units of the canvas; none as long as nobody asks.</summary>
    private Rect? _extent;
    private Vector2 _shift;

    /// <summary>The same for what can be used and for each piece of paper.</summary>
    private readonly List<Rect> _parts = [];

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    /// <summary>A point that follows the thing; everything in it is placed round that.</summary>
    public RectTransform PopupViewArea { get; set; } = null!; // both are set by the template

    /// <summary>Of <see cref="PopupViewArea"/>. It fades while something is dragged over the map.</summary>
    public CanvasGroup ContentCanvas { get; set; } = null!;

    public MapItem MapItem { get; private set; } = null!; // set by HangOver
    public MapItem GetMapItem() => MapItem;

    /// <summary>The window that something in it belongs to.</summary>
    public static MapItemPopup Of(Component part) => part.Object.GetAbove<MapItemPopup>()!;

    /// <summary>Something is under the finger: the map has to be free.</summary>
    public void ShowContent(bool isShown)
    {
        Tween.Kill(ContentCanvas);
        ContentCanvas.FadeTo(isShown ? 1 : 0, FadeSeconds);
    }

    /// <summary>Other things hang there from now on, also if it has faded for one of those before.</summary>
    public void ChangeContent(Action change)
    {
        change();
        OnShift();
        KeepContentInside();
        ShowContent(true);
    }

    public override void PlayShowAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        PlayPopupOpenSound();
        startCallback(0);
        endCallback();
        ContentCanvas.Alpha = 0;
        ShowContent(true);
    }

    public override void PlayHideAnimation(Action<float> startCallback, Action endCallback, string animationName)
    {
        PlayPopupCloseSound();
        startCallback(0);
        endCallback();
    }

    /// <summary>So far the content has moved away from its thing, to stay on the screen and off the quests.</summary>
    private Vector2 Shift
    {
        get => _shift;
        set
        {
            if (_shift == value) return;
            _shift = value;
            OnShift();
        }
    }

    /// <summary>From the middle of the content.</summary>
    public Vector2 WayToThing => -Shift;

    /// <summary>Arrows may have to turn.</summary>
    protected virtual void OnShift() { }

    /// <summary>Only when the finger leaves is it clear what it wanted.</summary>
    public override void OnOutsideClick()
    {
        if (_secondClick.IsDue) return;
        if (!IsClosing && MapItem is not null && _touch is not { IsRunning: true }) _touch = StartRoutine(FollowTouch());
    }

    /// <summary>A finger that moves on drags the island, and this window goes along.</summary>
    private IEnumerator FollowTouch()
    {
        var (camera, start) = (CameraController.CameraPositionController, _inputWrapper.GetTouchPosition());
        var (last, isFollowed) = (start, false);
        while (_inputWrapper.IsSingleTouching() && !_inputWrapper.IsTouchEnded())
        {
            var way = _inputWrapper.GetTouchPosition() - last;
            if (!isFollowed && way.Length() > EventSystem.Trembling * Screen.Size.Y)
            {
                isFollowed = true;
                _previousView = null;
                CameraController.ForgetView();
                camera.UpdateLockBin.Remove(Object.Name); // for good: a tool over the map doesn't move it anyway
            }

            if (isFollowed)
            {
                camera.Push(way * (-2 * camera.Cam.OrthographicSize / Screen.Size.Y));
                last += way;
            }

            yield return null;
        }

        if (isFollowed) KeepContentInside();
        if (_inputWrapper.IsClickAt(start) && !_mapTouch.IsPan) ClickOutside();
    }

    /// <summary>What isn't for this window ends it, and does what it would do without it.</summary>
    private void ClickOutside()
    {
        if (IsClosing) return;
        var button = _clickBeside.FindButton();
        var next = button != null ? null : _clickBeside.FindHit();
        if (next is { } own && TryUse(own)) return;
        PopupManager.Hide(this);
        if (button != null) button.OnSubmit();
        else if (next is { } hit) GoOnWith(hit);
    }

    public override void OnClose()
    {
        base.OnClose();
        CameraController.UnlockMove(Object.Name);
        if (_previousView is { } view && !IsDestroying) CameraController.ReturnTo(view);
        Data.Callback?.Invoke();
    }

    /// <summary>Brings the thing into sight. Called once, when the popup knows what it is about.</summary>
    /// <param name="mapItem">The thing.</param>
    /// <param name="place">What the camera looks at.</param>
    /// <param name="zoom">From 0, the nearest view, to 1.</param>
    protected void Frame(MapItem mapItem, Vector3 place, float zoom)
    {
        HangOver(mapItem);
        _previousView = CameraController.NoteView();
        LookAt(place, zoom);
        _secondClick.Await(); // something else lies under the mouse by then
    }

    /// <summary>To be called when the thing needs another place on the screen. Whoever has dragged it away keeps their view.</summary>
    protected void LookAt(Vector3 place, float zoom)
    {
        if (_previousView != null) CameraController.MoveAndNormalizedZoom(place, CameraSeconds, zoom, null);
    }

    /// <summary>In place of <see cref="Frame"/>: the view stays as the player has it.</summary>
    protected void HangOver(MapItem mapItem)
    {
        MapItem = mapItem;
        CameraController.LockMove(Object.Name);
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Follow();
    }

    /// <summary>To be called whenever other things are shown: near the edge of the screen they move aside, and the view stays.</summary>
    protected void KeepContentInside() => _filledInFrame = Time.Frame;

    /// <summary>The player has touched something else on the map; this popup is closing.</summary>
    protected virtual void GoOnWith(Hit hit) => _clickBeside.Click(hit, MapItem);

    /// <summary>
    /// The player has touched something while this is open. True: that was for this window, which has done what there was to do, and stays.
    /// A touch of the thing itself needs nothing more.
    /// </summary>
    protected virtual bool TryUse(Hit hit) => hit.Collider.Object.Get<MapItemCollider>()?.MapItem == MapItem;

    /// <summary>The place on the map round which the content hangs.</summary>
    protected virtual Vector3 Middle => MapItem.GetRectCenterWorldPosition();

    /// <summary>
    /// The highest point of the thing on the screen. Content that has no room below hangs above, or one wouldn't see what it is about.
    /// </summary>
    protected virtual Vector3 Top => TopOf(MapItem);

    /// <summary>The lowest one. Paper that says something about the thing hangs below it.</summary>
    protected virtual Vector3 Foot => FootOf(MapItem);

    /// <summary>
    /// For tools that hang over the thing or below it, wherever there is room: the player may have moved it on the screen since then.
    /// </summary>
    protected virtual void HangTools() { }

    /// <summary>Whatever else hangs there is below the thing, too, and the paper comes below that.</summary>
    protected virtual bool HangsBelow => false;

    /// <summary>Of its cells.</summary>
    protected static Vector3 FootOf(MapItem item) => CellPlaces.FootOf(item.Definition.Rect);

    /// <summary>Of its cells.</summary>
    protected static Vector3 TopOf(MapItem item) => CellPlaces.TopOf(item.Definition.Rect);

    protected override void OnSizeChanged()
    {
        if (MapItem is not null) KeepContentInside();
    }

    protected override void OnLateUpdate()
    {
        if (Time.Frame > _filledInFrame) // only now everything has its place
        {
            _filledInFrame = null;
            HangTools();
            PlaceSlips();
            _extent = _parts.Count == 0 ? null : _parts.Aggregate(Around);
        }

        Follow();
    }

    private void Follow()
    {
        if (MapItem is null || !MapItem.IsValidObj()) return;
        var place = PlaceOf(Middle);
        PopupViewArea.AnchoredPosition = place;
        if (_extent?.MovedBy(place) is not { } content) return;
        var way = content.WayInto(RoomOnCanvas);
        if (way.Y > 0) way.Y = Math.Max(way.Y, Math.Min(PlaceOf(Top).Y - content.Y, RoomOnCanvas.YMax - content.YMax));
        Shift = way + new Vector2(FindWayAside(place + way), 0);
        PopupViewArea.AnchoredPosition = place + Shift;
    }

    /// <summary>The quests and the bell can be clicked all the time.</summary>
    private float FindWayAside(Vector2 place)
    {
        var farthest = 0f;
        foreach (var part in _parts)
        {
            var way = _hudRoom.FindWayAside(part.MovedBy(place), this.Rect().Rect.Size);
            if (MathF.Abs(way) > MathF.Abs(farthest)) farthest = way;
        }

        return farthest;
    }

    /// <summary>Where something on the map is seen, in units of the canvas from its middle.</summary>
    protected Vector2 PlaceOf(Vector3 point) =>
        UIUtils.WorldToCanvasPointAnchoredCenter(point, CameraController.GetCamera(), this.Rect().Rect.Size);

    /// <summary>The part of the canvas within which nothing is cut.</summary>
    protected Rect RoomOnCanvas
    {
        get
        {
            var canvas = this.Rect().Rect.Size;
            return new((Room.X - 0.5f) * canvas.X, (Room.Y - 0.5f) * canvas.Y, Room.Width * canvas.X, Room.Height * canvas.Y);
        }
    }

    /// <summary>
    /// What is written never lies over what it is about: it hangs below, or where the screen ends there, over all else that hangs there, or
    /// beside that.
    /// </summary>
    private void PlaceSlips()
    {
        _parts.Clear();
        var slips = new List<HangingSlip>();
        PopupViewArea.Object.GetAll(slips, below: true, inactive: true); // they take each other's place without being placed anew
        var rest = FindExtent(piece => piece.Object.GetAbove<HangingSlip>() == null);
        if (rest is { } tools) _parts.Add(tools);
        foreach (var slip in slips.Select(slip => slip.Rect()))
        {
            slip.AnchoredPosition = FindPlace(slip.Rect.Size, rest);
            if (FindExtent(piece => piece.Object.GetAbove<HangingSlip>()?.Rect() == slip) is { } paper) _parts.Add(paper);
        }
    }

    /// <summary>From the middle of the thing.</summary>
    private Vector2 FindPlace(Vector2 slip, Rect? tools)
    {
        var (room, middle) = (RoomOnCanvas, PlaceOf(Middle));
        var foot = PlaceOf(Foot).Y - middle.Y - GapToSlip;
        if (HangsBelow) foot = Math.Min(foot, (tools?.Y ?? 0) - GapToSlip);
        if (middle.Y + foot - slip.Y >= room.Y) return new(0, foot - (slip.Y / 2));

        var over = Math.Max(tools?.YMax ?? 0, PlaceOf(Top).Y - middle.Y) + GapToSlip;
        if (tools is { } row && (HangsBelow || middle.Y + over + slip.Y > room.YMax))
        {
            var aside = (row.Width / 2) + GapToSlip + (slip.X / 2);
            if (middle.X + row.Center.X + aside + (slip.X / 2) <= room.XMax) return row.Center + new Vector2(aside, 0);
            if (middle.X + row.Center.X - aside - (slip.X / 2) >= room.X) return row.Center - new Vector2(aside, 0);
        }

        return new(0, over + (slip.Y / 2));
    }

    private Rect? FindExtent(Predicate<Graphic> counts)
    {
        var pieces = new List<Graphic>();
        PopupViewArea.Object.GetAll(pieces, below: true);
        var places = pieces.FindAll(counts).ConvertAll(piece => UIUtils.GetWorldRect(piece.RectTransform));
        if (places.Count == 0) return null;
        var (unit, middle) = (this.Rect().Rect.Size / Screen.Size, UIUtils.GetWorldRect(PopupViewArea).Position);
        var all = places.Aggregate(Around);
        return new Rect(0, 0, all.Width * unit.X, all.Height * unit.Y).MovedBy((all.Position - middle) * unit);
    }

    private static Rect Around(Rect one, Rect other)
    {
        var (from, to) = (Vector2.Min(one.Position, other.Position), Vector2.Max(one.Position + one.Size, other.Position + other.Size));
        return Rect.Between(from, to);
    }

    private void OnPopupStateChanged(PopupStateChangeSignal signal)
    {
        if (signal.PopupData is { } data && data.Name != Data.Name && data.Name != nameof(GemSpendConfirmationPopup)) CloseIfOpen();
    }
}

/// <summary>Paper with a few words about what a <see cref="MapItemPopup"/> hangs over. The window finds a place for it.</summary>
public sealed class HangingSlip : Component;
