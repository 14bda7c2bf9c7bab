using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Story.Bubbles;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>Points at something on the map or on the screen, and goes along with it.</summary>
public abstract class TutorialPointer : Component
{
    private const float WobbleSeconds = 0.4f;
    private const float FadeSeconds = 0.25f;

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;
    [Inject] private readonly SpeechBubbleCanvasHandler _speeches = null!;

    private Transform? _transformToFollow;
    private Vector3 _offset;
    private HudAreaBaseComponent? _counter;
    private BasicMapItemInteractionUI? _price;

    /// <summary>It moves with the view. So do the bubbles over things.</summary>
    private bool _isOnMap;

    public RectTransform CanvasRT { get; set; } = null!; // these are set by whoever builds the scene
    public CanvasGroup CanvasGroup { get; set; } = null!;
    public RectTransform ContentTransform { get; set; } = null!;

    /// <summary>Its height over the content is the distance from the target.</summary>
    public RectTransform Root { get; set; } = null!;
    public StatePlayer Animator { get; set; } = null!;

    public bool IsShown { get; private set; }

    /// <summary>What it points at, in pixels.</summary>
    public Vector2 PointedAt => ToPixels(ContentTransform.AnchoredPosition);

    public bool IsAt(Transform target) => IsShown && _transformToFollow == target;

    /// <summary>Where something lies, in pixels.</summary>
    public Vector2 PixelsOf(Spot spot) => ToPixels(PlaceOf(spot));

    /// <summary>Draws the eye to it.</summary>
    public virtual void Wobble()
    {
        Tween.Kill(ContentTransform);
        ContentTransform.LocalScale = Vector3.One;
        ContentTransform.Punch(new(0.3f, 0.3f, 0), WobbleSeconds, 4).On(ContentTransform);
    }

    public void AnimateTap() => Animator.Play(OverlayClips.Tap, from: 0);

    protected override void OnEnable() => ContentTransform.Object.SetActive(false);

    protected override void OnLateUpdate()
    {
        if (IsShown) Follow();
        // It has gone with its window, or makes room for one
        if (!_transformToFollow.IsAlive() || !_transformToFollow.Object.ActiveInHierarchy) Root.LocalScale = Vector3.Zero;
    }

    /// <summary>Nothing happens while it points already, or where the target is gone.</summary>
    protected bool Point(Transform target, Vector3 offset, float rotation, float distance)
    {
        if (IsShown || !target.IsAlive()) return false;
        (IsShown, _transformToFollow, _offset) = (true, target, offset);
        _isOnMap = target is not RectTransform || target.Object.GetAbove<ItemBubbles>() != null;
        (_counter, _price) = (target.Object.GetAbove<HudAreaBaseComponent>(), target.Object.GetAbove<BasicMapItemInteractionUI>());
        ContentTransform.Object.SetActive(true);
        Tween.Kill(CanvasGroup);
        CanvasGroup.Alpha = 0;
        CanvasGroup.FadeTo(1, FadeSeconds).On(CanvasGroup);
        ContentTransform.LocalEulerAngles = new(0, 0, rotation);
        Root.AnchoredPosition = Root.AnchoredPosition with { Y = distance };
        Follow();
        return true;
    }

    protected void Leave()
    {
        if (!IsShown) return;
        IsShown = false;
        Tween.Kill(CanvasGroup);
        CanvasGroup.Alpha = 1;
        CanvasGroup.FadeTo(0, FadeSeconds).On(CanvasGroup).OnComplete(() =>
        {
            Animator.Play(OverlayClips.Idle);
            ContentTransform.Object.SetActive(false);
        });
    }

    /// <summary>Where something of the screen or of the map is, from the lower left corner.</summary>
    protected Vector2 PlaceOf(Spot spot) => spot.Thing is RectTransform rect
        ? UIUtils.GetWorldRectCenter(rect) / Screen.Size * CanvasRT.Rect.Size
        : UIUtils.WorldToCanvasPointAnchoredBottomLeft(
            spot.Thing.Position + spot.Offset, _cameraController.GetCamera(), CanvasRT.Rect.Size);

    /// <param name="area">From the middle of the canvas.</param>
    protected bool Covers(Rect area) => IsShown && _isOnMap && area.Overlaps(Area);

    /// <summary>What it covers beside the place that it points at.</summary>
    protected abstract Rect Body { get; }

    /// <summary>What it covers, from the middle of the canvas.</summary>
    private Rect Area => Body.MovedBy(ContentTransform.AnchoredPosition - (CanvasRT.Rect.Size / 2));

    private Vector2 ToPixels(Vector2 place) => place / CanvasRT.Rect.Size * Screen.Size;

    private void Follow()
    {
        if (!_transformToFollow.IsAlive()) return;
        _counter?.SpeakUp(); // or it would point at nothing
        _price?.TellPrice();
        ContentTransform.AnchoredPosition = PlaceOf(new(_transformToFollow, _offset));
        Root.LocalScale = _isOnMap && IsInTheWay() ? Vector3.Zero : Vector3.One;
    }

    /// <summary>
    /// The player has moved the view so far that its goal lies behind counters or buttons, or has made somebody beside it speak.
    /// </summary>
    private bool IsInTheWay()
    {
        var pixels = UIUtils.CanvasToScreen(Area, CanvasRT.Rect.Size);
        return !_hudRoom.IsFree(pixels) || _speeches.IsAnyAnswerIn(pixels);
    }
}
