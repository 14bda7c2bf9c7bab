using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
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
    private const string GemQuestion = "GemSpendConfirmationPopup";

    /// <summary>Shares of the screen within which nothing is cut: below the counters.</summary>
    private static readonly Rect Room = new(0.01f, 0.02f, 0.98f, 0.87f);

    [Inject] protected readonly ICameraController CameraController = null!;
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly IHudController _hudController = null!;

    private float? _previousZoom;
    private IReadOnlyList<MapItem>? _neighbours;
    private int _filledInFrame;

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    /// <summary>Fills the screen; everything in it is placed round the thing.</summary>
    public RectTransform Content { get; set; } = null!; // both are set by the template

    /// <summary>Of <see cref="Content"/>. It fades while something is dragged over the map.</summary>
    public CanvasGroup ContentCanvas { get; set; } = null!;

    public MapItem MapItem { get; private set; } = null!; // set by Frame
    public MapItem GetMapItem() => MapItem;

    /// <summary>The window that something in it belongs to.</summary>
    public static MapItemPopup Of(Component part) => part.Object.GetAbove<MapItemPopup>()!;

    /// <summary>Something is under the finger: the map has to be free.</summary>
    public void ShowContent(bool isShown)
    {
        Tween.Kill(ContentCanvas);
        ContentCanvas.FadeTo(isShown ? 1 : 0, FadeSeconds);
    }

    /// <summary>For parts that are done with: nothing happens if it closes already.</summary>
    public void HideOnce()
    {
        if (!IsClosing) PopupManager.Hide(this);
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

    /// <summary>
    /// A tap on another thing of the kind goes there, one on a button of the screen presses it; one on the thing itself changes nothing.
    /// </summary>
    public override void OnOutsideClick()
    {
        if (IsClosing) return;
        if (FindHudButton() is { } button)
        {
            PopupManager.Hide(this);
            button.OnSubmit();
            return;
        }

        var next = MapItem is null ? null : HitAt(_inputWrapper.GetTouchPosition());
        if (next is { } same && IsChosen(same)) return;
        PopupManager.Hide(this);
        if (next is { } hit) GoOnWith(hit);
    }

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        CameraController.UnlockMove(Object.Name);
        if (_previousZoom is { } zoom && !IsDestroying)
            CameraController.CameraZoomController.NormalizedZoom(zoom, () => { }, ease: Ease.OutSine);
        Data.Callback?.Invoke();
    }

    /// <summary>Brings the thing into sight. Called once, when the popup knows what it is about.</summary>
    /// <param name="mapItem">The thing.</param>
    /// <param name="place">What the camera looks at.</param>
    /// <param name="zoom">From 0, the nearest view, to 1.</param>
    protected void Frame(MapItem mapItem, Vector3 place, float zoom)
    {
        HangOver(mapItem);
        _previousZoom = Math.Clamp(CameraController.CameraZoomController.GetNormalizedZoom(), 0, 1);
        CameraController.MoveAndNormalizedZoom(place, CameraSeconds, zoom, null);
    }

    /// <summary>In place of <see cref="Frame"/>: the view stays as the player has it.</summary>
    protected void HangOver(MapItem mapItem)
    {
        MapItem = mapItem;
        CameraController.LockMove(Object.Name);
        Listen<PopupStateChangeSignal>(OnPopupStateChanged);
        Follow();
    }

    /// <summary>
    /// Only if something of the content would be cut, the view moves: by as little as needed, but far enough for the neighbours, too, so
    /// that it doesn't move again for the next of them.
    /// </summary>
    /// <param name="neighbours">Other things of the kind that the player may go on with.</param>
    protected void UncoverContent(IEnumerable<MapItem> neighbours) => (_neighbours, _filledInFrame) = ([.. neighbours], Time.Frame);

    private void Uncover(IReadOnlyList<MapItem> neighbours)
    {
        var room = new Rect(Room.X * Screen.Size.X, Room.Y * Screen.Size.Y, Room.Width * Screen.Size.X, Room.Height * Screen.Size.Y);
        if (FindExtent() is not { } content || content.WayInto(room) == Vector2.Zero) return;
        var camera = CameraController.GetCamera();
        var here = camera.WorldToScreen(MapItem.GetRectCenterWorldPosition());
        var (low, high) = (Vector2.Zero, Vector2.Zero);
        foreach (var neighbour in neighbours)
        {
            var way = camera.WorldToScreen(neighbour.GetRectCenterWorldPosition()) - here;
            (low, high) = (Vector2.Min(low, way), Vector2.Max(high, way));
        }

        var (corner, size) = (content.Position + low, content.Size + high - low);
        CameraController.MovePicture(new Rect(corner.X, corner.Y, size.X, size.Y).WayInto(room), CameraSeconds);
    }

    /// <summary>The player has touched something else on the map; this popup is closing.</summary>
    protected abstract void GoOnWith(Hit hit);

    /// <summary>The player has touched what the popup is about.</summary>
    protected virtual bool IsChosen(Hit hit) => false;

    /// <summary>The place on the map round which the content hangs.</summary>
    protected virtual Vector3 Middle => MapItem.GetRectCenterWorldPosition();

    protected override void OnLateUpdate()
    {
        Follow();
        if (_neighbours is not { } neighbours || Time.Frame <= _filledInFrame) return; // only now everything has its place
        _neighbours = null;
        Uncover(neighbours);
    }

    private void Follow()
    {
        if (MapItem is null || !MapItem.IsValidObj()) return;
        Content.AnchoredPosition = UIUtils.WorldToCanvasPointAnchoredCenter(Middle, CameraController.GetCamera(), this.Rect().Rect.Size);
    }

    /// <summary>What the content takes up, in pixels.</summary>
    private Rect? FindExtent()
    {
        var (from, to) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var pieces = new List<Graphic>();
        Content.Object.GetAll(pieces, below: true);
        foreach (var piece in pieces)
        {
            var place = UIUtils.GetWorldRect(piece.RectTransform);
            (from, to) = (Vector2.Min(from, place.Position), Vector2.Max(to, place.Position + place.Size));
        }

        return pieces.Count == 0 ? null : new(from.X, from.Y, to.X - from.X, to.Y - from.Y);
    }

    /// <summary>The island and its buttons stay bright round this window, so nobody sees that something lies over them.</summary>
    private Button? FindHudButton()
    {
        var touched = new List<SceneObject>();
        EventSystem.AllUiAt(_inputWrapper.GetTouchPosition(), touched);
        return touched.Find(_hudController.IsHudElement)?.GetAbove<Button>();
    }

    private Hit? HitAt(Vector2 pixels)
    {
        var camera = CameraController.GetCamera();
        return Picking.Ray(camera.ScreenToWorld(pixels), camera.Forward, out var hit) ? hit : null;
    }

    private void OnPopupStateChanged(PopupStateChangeSignal signal)
    {
        if (!IsClosing && signal.PopupData is { } data && data.Name != Data.Name && data.Name != GemQuestion) PopupManager.Hide(this);
    }
}
