using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial.Lessons;

namespace BrindleCove.Game.Tutorial.Overlay;

/// <summary>
/// The hand that shows the next touch: a tap, two of them, or a way to drag something along. It is seen by whoever doesn't move, and fades
/// as soon as they do something.
/// </summary>
public sealed class TutorialHandController : TutorialPointer, ITutorialHand
{
    /// <summary>The usual rotation: it stands at the lower right of what it points at.</summary>
    public const float LowerRight = -135;
    private const float BodySize = 64;
    private const float SecondsOfRest = 6;
    private const float SecondsToFade = 0.3f;
    private const float SecondsOfCall = 3;
    private const float SecondsForEachPlace = 0.7f;
    private const float SecondsToGoal = 1;

    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    private double _callsUntil;
    private Vector2 _handRootBasePosition;
    private Tweener? _dragTweener;
    private Tweener? _showTween;

    public RectTransform HandImage { get; set; } = null!; // these are set by whoever builds the scene
    public RectTransform Goods { get; set; } = null!;
    public CanvasGroup Sight { get; set; } = null!;

    /// <summary>What the hand can carry, by the quest in which it is learned.</summary>
    public Dictionary<int, SceneObject> HandItems { get; } = [];

    /// <summary>What it drags over; empty while it only taps.</summary>
    public IReadOnlyList<Spot> Way { get; private set; } = [];

    /// <summary>How a way along several corners swings.</summary>
    public Ease XCurve { get; set; } = Ease.InOutSine;
    public Ease YCurve { get; set; } = Ease.InOutSine;

    void ITutorialHand.ShowSweep(Component tool, IReadOnlyList<MapItem> over) =>
        AnimateShow(tool.Transform, LowerRight, 0, 0, () => AnimateDrag(RoundWay.Through(over[0], over), SecondsForEachPlace));

    /// <param name="target">On the map or on the screen.</param>
    /// <param name="rotation">In degrees, round the target: 0 is above it. See <see cref="LowerRight"/>.</param>
    /// <param name="distance">From the target.</param>
    /// <param name="delay">Seconds.</param>
    /// <param name="callback">Called after the delay, also if the hand was there already. Not after <see cref="AnimateHide"/>.</param>
    /// <param name="handItemsQuestId">What it carries, see <see cref="SetHandItem"/>.</param>
    public void AnimateShow(Transform target, float rotation, float distance, float delay = 0, Action? callback = null,
        int handItemsQuestId = 0) =>
        ShowAfter(delay, callback, () =>
        {
            if (!PlaceAndShow(target, Vector3.Zero, rotation, distance)) return;
            SetHandItem(handItemsQuestId);
        });

    /// <param name="target">On the map or on the screen.</param>
    /// <param name="offset">From a target on the map, in the world.</param>
    /// <param name="rotation">In degrees, round the target.</param>
    /// <param name="distance">From the target.</param>
    /// <param name="delay">Seconds.</param>
    /// <param name="isFlipped">It is the other hand, and stays it until it is said otherwise.</param>
    /// <param name="callback">Called after the delay.</param>
    public void AnimateShow(Transform target, Vector3 offset, float rotation, float distance, float delay, bool isFlipped,
        Action? callback = null)
    {
        HandImage.LocalScale = new(isFlipped ? -1 : 1, 1, 1);
        ShowAfter(delay, callback, () => PlaceAndShow(target, offset, rotation, distance));
    }

    /// <summary>The player has tried something else, and may look for it.</summary>
    public override void Wobble()
    {
        _callsUntil = Time.UnscaledNow + SecondsOfCall;
        base.Wobble();
    }

    /// <summary>0: nothing. A number without goods of its own changes nothing.</summary>
    public void SetHandItem(int handItemsQuestId)
    {
        if (handItemsQuestId == 0) foreach (var item in HandItems.Values) item.SetActive(false);
        else if (HandItems.TryGetValue(handItemsQuestId, out var item)) item.SetActive(true);
    }

    public void AnimateDoubleTap() => Animator.Play(OverlayClips.DoubleTap, from: 0);

    /// <summary>Drags over and over from the target to this place.</summary>
    public void AnimateDragTo(Spot goal) => AnimateDrag([goal], SecondsToGoal);

    /// <summary>Drags over and over from the target over all of these, wherever window and map have them.</summary>
    /// <param name="places">One after the other.</param>
    /// <param name="secondsForEach">On the way to each of them.</param>
    public void AnimateDrag(IReadOnlyList<Spot> places, float secondsForEach)
    {
        Way = places;
        _dragTweener?.Kill();
        Animator.Play(OverlayClips.Idle);
        _dragTweener = Tween.Value(0f, places.Count, secondsForEach * places.Count, Drag).Eased(Ease.Linear).Repeat(-1).On(this);
    }

    public void AnimateHide()
    {
        _showTween?.Kill();
        _dragTweener?.Kill();
        (_showTween, _dragTweener, Way) = (null, null, []);
        if (!IsShown) return;
        Animator.Play(OverlayClips.Idle);
        Leave();
        SetHandItem(0);
    }

    /// <summary>It comes from the lower right.</summary>
    protected override Rect Body => new(0, -BodySize, BodySize, BodySize);

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        var isWanted = _restingPlayer.HasRestedFor(SecondsOfRest) || Time.UnscaledNow < _callsUntil;
        Sight.Alpha = Sight.Alpha.Toward(isWanted ? 1 : 0, Time.UnscaledDelta / SecondsToFade);
    }

    protected override void OnCreate() => _handRootBasePosition = Root.AnchoredPosition;

    private void ShowAfter(float delay, Action? callback, Action show)
    {
        _showTween?.Kill();
        _showTween = Tween.Delay(delay, () =>
        {
            _showTween = null;
            show();
            callback?.Invoke();
        }).Unscaled().On(this);
    }

    /// <param name="reached">So many places of its way, and a share of the way to the next.</param>
    private void Drag(float reached)
    {
        var next = Math.Min((int)reached, Way.Count - 1);
        if (!Way[next].Thing.IsAlive()) return; // its window closes, and the hand is about to leave
        var start = ContentTransform.AnchoredPosition;
        var from = next == 0 ? start : PlaceOf(Way[next - 1]);
        var share = new Vector2(Easing.Evaluate(XCurve, reached - next), Easing.Evaluate(YCurve, reached - next));
        Root.AnchoredPosition = _handRootBasePosition + Turned(from + ((PlaceOf(Way[next]) - from) * share) - start);
    }

    private bool PlaceAndShow(Transform target, Vector3 offset, float rotation, float distance)
    {
        if (IsShown) return false;
        Root.AnchoredPosition = _handRootBasePosition;
        Goods.LocalEulerAngles = new(0, 0, -rotation); // they stay upright, however the hand comes
        return Point(target, offset, rotation, distance);
    }

    /// <summary>The hand is turned round its target, the way it shows isn't.</summary>
    private Vector2 Turned(Vector2 way) =>
        Vector2.Transform(way, Matrix3x2.CreateRotation(-ContentTransform.LocalEulerAngles.Z * MathF.PI / 180));
}
