/*
 * Guides the player through the merge lesson by darkening the screen except for a hole over the
 * target. The lesson's manager gets this object in OnCreate and uses it as its pointer: PointAt
 * taps on a button or slip, ShowMove slides a hand from cell to cell, Hide ends the step. Both
 * kinds of step start with Begin, which clears the previous one and stores how to measure the
 * target. OnLateUpdate then places hand and hole anew each frame while a target is set. Build must
 * have run before any of this.
 */
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Merge.Hosting;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Tutorial.Overlay;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Game.Merge.Table;

/// <summary>The lesson of the first visit: the room is dim but for what shall be touched, a hand shows how, and Odda says why.</summary>
public sealed class MergeTutorialPointer : Component, ITutorialPointer
{
    private const float Darkness = 0.59f;
    private const float DimSeconds = 0.3f;

    /// <summary>The island's counters lie in front of the dimness.</summary>
    private const float PaleCounters = 0.45f;
    private const float MoveSeconds = 0.75f;
    private const float RestSeconds = 0.5f;
    private const float TapSeconds = 0.5f;
    /// <summary>
    /// PlaceMove sets them at a quarter, a half and three quarters of the way; a fourth would lie
    /// on the goal.
    /// </summary>
    private const int Dots = 3;

    /// <summary>Round the two cells of a move, and round a slip with its button, in units of the interface.</summary>
    private const float CellMargin = 5;
    private static readonly Insets SlipMargin = new(8, 22, 10, 58);

    [Inject] private readonly HudController _hudController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// Also tells whether a step is on: null means there is nothing to light or follow. It is a
    /// function because the target may move between frames.
    /// </summary>
    private Func<Rect>? _target;
    private Action _placeHand = () => { };
    private float _way; // how much of a move the hand has shown
    /// <summary>
    /// Stays set after the first move shown, so later moves get the other text.
    /// </summary>
    private bool _hasMoved;

    private FocusVeil _veil = null!; // all of these are set by Build
    private CanvasGroup _whole = null!;
    private IReadOnlyList<CanvasGroup> _behind = [];
    private Image _odda = null!;
    private RectTransform _bubble = null!;
    private Label _words = null!;
    private RectTransform _hand = null!;
    private SceneObject _pointing = null!;
    private SceneObject _tapping = null!;
    private Image _goal = null!;
    private IReadOnlyList<Image> _dots = [];

    private static TileMap Map => TileMap.Instance;

    /// <summary>Pixels of the window for each unit of the interface.</summary>
    private float Scale => Transform.WorldMatrix.M11;

    public void PointAt(SceneObject target)
    {
        var slip = target.GetAbove<MergeOrderItem>();
        // Inside an order slip the whole slip is lit and Odda has no words; anything else is lit
        // by its own outline, with a text.
        Begin(slip != null ? "" : "merge.help.1", () => slip != null ? Widen(RectOf(slip), SlipMargin) : RectOf(target.Transform));
        _pointing.SetActive(false);
        _tapping.SetActive(true);
        // The hand taps on the first Selectable found from the target downwards, which may be
        // smaller than what is lit. The target must have one.
        var place = (RectTransform)target.GetBelow<Selectable>()!.Transform;
        _placeHand = () => _hand.Position = new(UIUtils.GetWorldRectCenter(place), 0);
        _hand.LocalScale = Vector3.One;
        // Swells and shrinks without end. Being tied to the hand, it stops when Begin or Hide
        // kills the hand's tweens.
        _hand.ScaleTo(1.2f, TapSeconds).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo).On(_hand);
    }

    public void ShowMove(TileCell source, TileCell destination)
    {
        Begin(_hasMoved ? "merge.help.2" : "merge.help.3", () => RectAround(PixelOf(source), PixelOf(destination)));
        _hasMoved = true;
        _pointing.SetActive(true);
        _tapping.SetActive(false);
        // A tap may have been cut off halfway, with the hand still enlarged.
        _hand.LocalScale = Vector3.One;
        _way = 0;
        var slide = Tween.Value(0f, 1, MoveSeconds, way => _way = way).Eased(Ease.InOutSine);
        // One round takes 0.75 s of sliding and 0.5 s of rest at the goal, then starts over.
        Tween.Sequence().Append(slide).Hold(RestSeconds).Repeat(-1).On(_hand);
        // Has to come after Begin, which switches goal and dots off.
        _goal.Object.SetActive(true);
        foreach (var dot in _dots) dot.Object.SetActive(true);
        _placeHand = () => PlaceMove(PixelOf(source), PixelOf(destination));
    }

    public void Hide()
    {
        // Stops OnLateUpdate at once, so the hole keeps its last place while everything fades.
        _target = null;
        Tween.Kill(_hand);
        Tween.Kill(_whole);
        _hudController.CanvasGroup.FadeTo(1, DimSeconds);
        // The lesson is switched off, and what stood behind comes back, when the fade is over and
        // not before.
        _whole.FadeTo(0, DimSeconds).On(_whole).OnComplete(() =>
        {
            _whole.Object.SetActive(false);
            ShowBehind(true);
        });
    }

    /// <param name="b">The scene.</param>
    /// <param name="behind">What stands where she does.</param>
    internal void Build(Builder b, params IReadOnlyList<Component> behind)
    {
        _behind = [.. behind.Select(part => part.Object.Add<CanvasGroup>())];
        _whole = b.New<Canvas>("Lesson", Transform).Filling().Object.Add<CanvasGroup>();
        // The lesson lies over the table but must let touches through, or the button it points at
        // couldn't be pressed.
        _whole.BlocksTouches = false;
        // Far larger than the design size, so it still covers the window when the content is
        // scaled down: at 0.5 it is 3000 wide in a window of 960.
        _veil = b.New<FocusVeil>("Veil", b.New<Canvas>("Dim", _whole.Transform).Filling().Transform).Sized(6000, 3000)
            .CenteredAt(Align.MiddleCenter);
        (_veil.Color, _veil.IsDark) = (Color.White.WithAlpha(Darkness), true);

        // Here she is drawn over the trunk, so she is cut off where it begins.
        var room = b.New<RectMask>("Odda", _whole.Transform).Sized(440, 472).At(Align.UpperLeft, 1480, -100);
        _odda = b.Picture(room, Pictures.FindPortrait("odda-talk"), 360).Put(236, 332);
        _bubble = b.Bubble(_whole, 400, 112, 0.5f).Put(1700, 186);
        _words = b.Label(_bubble, TextStyle.Body.Sized(29), "", 310, 90).At(Align.MiddleCenter, 0, 5);
        _dots = [.. Enumerable.Range(0, Dots)
            .Select(_ => b.Picture(_whole, MergeBoardLooks.Picture("stud-now"), 26).CenteredAt(Align.MiddleCenter))];
        _goal = b.Picture(_whole, MergeBoardLooks.Picture("cell-chosen"), 142).CenteredAt(Align.MiddleCenter);
        // Without size, so its position is the very point shown; the tapping picture is shifted to
        // bring its fingertip there.
        _hand = b.New<Canvas>("PointerInfo", _whole.Transform).Sized(0, 0).CenteredAt(Align.MiddleCenter).RectTransform;
        _pointing = b.PointingHand(_hand, 176).Object;
        _tapping = b.Picture(_hand, Pictures.Ui("hand-tap"), 168).CenteredAt(Align.MiddleCenter, 88, -86).Object;
        // Off until the first Begin.
        _whole.Object.SetActive(false);
    }

    protected override void OnCreate() => MergeGameTutorialManager.Instance.pointerInfo = this;

    /// <summary>The week may end in the middle of the lesson.</summary>
    protected override void OnDestroy()
    {
        // Matters if a step is still on, as the counters would otherwise stay at 0.45. The HUD may
        // already be gone when this is destroyed.
        if (_target != null && _hudController.IsAlive()) _hudController.CanvasGroup.FadeTo(1, DimSeconds);
    }

    /// <summary>What it lights may still be on its way to its place, and the window may change its size.</summary>
    protected override void OnLateUpdate()
    {
        if (_target == null) return;
        _placeHand();
        var (whole, place) = (RectOf(_veil), _target());
        // The hole is given in fractions of the veil. With the veil at (-2040, -960), 6000 × 3000,
        // a target at (360, 540) of 600 × 300 becomes (0.4, 0.5, 0.1, 0.1).
        var hole = new Rect(
            (place.X - whole.X) / whole.Width, (place.Y - whole.Y) / whole.Height, place.Width / whole.Width, place.Height / whole.Height);
        if (hole != _veil.Hole) _veil.Hole = hole;
    }

    private void Begin(string words, Func<Rect> target)
    {
        _target = target;
        Tween.Kill(_hand);
        // A fade begun by Hide may still be running; left alive, its end would switch off the step
        // that starts here.
        Tween.Kill(_whole);
        _whole.Object.SetActive(true);
        _whole.FadeTo(1, DimSeconds).On(_whole);
        _hudController.CanvasGroup.FadeTo(PaleCounters, DimSeconds);
        ShowBehind(false);
        // Empty words stand for a silent step: a happy face and no bubble.
        _odda.Sprite = Pictures.FindPortrait(words == "" ? "odda-happy" : "odda-talk");
        _bubble.Object.SetActive(words != "");
        if (words != "") _words.Text = _localizationManager.GetLocalizedString(words);
        _goal.Object.SetActive(false);
        foreach (var dot in _dots) dot.Object.SetActive(false);
    }

    private void PlaceMove(Vector2 from, Vector2 to)
    {
        _hand.Position = new(Vector2.Lerp(from, to, _way), 0);
        _goal.Transform.Position = new(to, 0);
        // From x 100 to 300 the dots stand at 150, 200 and 250.
        for (var i = 0; i < _dots.Count; i++) _dots[i].Transform.Position = new(Vector2.Lerp(from, to, 0.25f + (i * 0.25f)), 0);
    }

    private void ShowBehind(bool isShown)
    {
        // Made transparent rather than switched off, so these parts stay active during the lesson.
        foreach (var group in _behind) group.Alpha = isShown ? 1 : 0;
    }

    private Rect RectAround(Vector2 one, Vector2 other)
    {
        // Half a cell plus the margin, turned from interface units into pixels. Taking the lower
        // and the higher corner makes the order of the two cells irrelevant.
        var half = new Vector2((MergeTableScene.PixelsPerCell / 2) + CellMargin) * Scale;
        var (low, high) = (Vector2.Min(one, other) - half, Vector2.Max(one, other) + half);
        return Rect.Between(low, high);
    }

    /// <summary>
    /// Since y grows upwards, the bottom margin is what moves the origin, and the height grows by
    /// top and bottom together.
    /// </summary>
    private Rect Widen(Rect rect, Insets by) => new(
        rect.X - (by.Left * Scale), rect.Y - (by.Bottom * Scale), rect.Width + (by.Horizontal * Scale),
        rect.Height + (by.Vertical * Scale));

    private static Rect RectOf(Component part) => UIUtils.GetWorldRect(part.Rect());
    private static Vector2 PixelOf(TileCell cell) => Map.Camera.WorldToScreen(cell.Transform.Position);
}
