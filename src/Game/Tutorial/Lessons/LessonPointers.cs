using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.PowerUps.Popup;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Shows a prompt with everything that lessons point with.</summary>
public sealed class LessonPointers
{
    private const float SecondsForEachPlace = 0.6f;

    /// <summary>Of a hand that only taps: what it points at stays in sight.</summary>
    private const float HandDistance = 30;

    /// <summary>Windows and quests slide in, and the camera comes along: until then all this would be in a wrong place.</summary>
    private const float SecondsUntilStill = 0.7f;
    private const float ArrowDistance = 62;

    /// <summary>Round each place that the hand leads over, as a share of the height of the screen.</summary>
    private const float GoalSize = 0.14f;
    private const int StepsOnTheWay = 4;

    /// <summary>Round a lit thing on the map, as a share of the width of the screen.</summary>
    private const float DiscRim = 0.07f;

    /// <summary>So narrow that the map behind a lit card doesn't look like a pale frame of its own.</summary>
    private static readonly Vector4 Rim = new(0.0015f, 0.0015f, 0.0025f, 0.0025f);

    [Inject(Id = TutorialBubbleController.TopAnchored)]
    private readonly TutorialBubbleController _tutorialBubbleControllerTop = null!;
    [Inject(Id = TutorialBubbleController.BottomAnchored)]
    private readonly TutorialBubbleController _tutorialBubbleControllerBottom = null!;
    [Inject] private readonly TutorialArrowController _arrow = null!;
    [Inject] private readonly TutorialHandController _tutorialHandController = null!;
    [Inject] private readonly TutorialRectangleFocusComponent _tutorialRectangleFocusComponent = null!;
    [Inject] private readonly TutorialCircularFocusComponent _tutorialCircularFocusComponent = null!;
    [Inject] private readonly TouchShield _shield = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _priceBubbles = null!;
    [Inject] private readonly HudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly FiguresInSight _figures = null!;

    private readonly List<Graphic> _pieces = [];
    private (bool IsTop, Vector2 Place) _room;
    private int _knownPieces;
    private Vector3 _lastEye;
    private Vector3 _eyeOfRoom;
    private Vector2 _canvasOfRoom;
    private Button? _exit;
    private MapItem? _priced;

    /// <param name="next">What is to be shown; none: nothing.</param>
    /// <param name="last">What was shown before.</param>
    /// <param name="shutsRest">Nothing else can be touched in the window or beside the map.</param>
    public void Show(Prompt? next, Prompt? last, bool shutsRest = true)
    {
        _arrow.AnimateHide();
        _tutorialHandController.AnimateHide();
        if (next?.Light == null || next.Light != last?.Light) _tutorialRectangleFocusComponent.PlayFadeOut();
        if (next?.LitItem == null || next.LitItem != last?.LitItem) UnmarkMap();
        if (next?.Words == null || (next.Words, next.Window, next.Control) != (last?.Words, last?.Window, last?.Control))
        {
            _tutorialBubbleControllerTop.AnimateHide();
            _tutorialBubbleControllerBottom.AnimateHide();
        }

        if (next is not { ShowsPrice: true } || next.Items[0] != _priced) LetGoOfPrice();
        _exit = ExitOf(next?.Window);
        if (next == null)
        {
            _shield.Open();
            return;
        }

        if (!shutsRest || next is { Control: null, Window: null }) _shield.Open();
        else _shield.Close(_exit is { } exit ? next.Touchable.Append(exit.Rect()) : next.Touchable);
        if (next.ShowsPrice) KeepPrice(next.Items[0]);
        var isNew = next.Control != null && (last == null || next.Window != last.Window);
        if (next.Hand == null) Explain(next);
        else PointWithHand(next, isNew || next.Way.Count > 0 ? SecondsUntilStill : 0);
    }

    /// <summary>The player does something else: what they are to do draws their eye.</summary>
    public void Beckon()
    {
        if (_tutorialHandController.IsShown) _tutorialHandController.Wobble();
        if (_arrow.IsShown) _arrow.Wobble();
    }

    public void Hide() => Show(null, null);

    /// <summary>The button there that can't be pressed yet, or the goods that can't be taken.</summary>
    public Component? ControlOutOfTurn(Vector2 pixels) => _shield.ControlBehind(pixels);

    /// <summary>Only what is shown can be touched, and the way out.</summary>
    public bool IsRestShut => _shield.TakesTouches;

    /// <summary>The cross of the window lies there, or the button that it has instead.</summary>
    public bool IsOnExit(Vector2 pixels) =>
        _exit.Alive() is { Object.ActiveInHierarchy: true } exit && UIUtils.GetWorldRect(exit.Rect()).Contains(pixels);

    /// <summary>Neither anything of its window lies there nor a place to which something is to be dragged.</summary>
    public bool IsBeside(Prompt prompt, Vector2 pixels) =>
        _shield.IsFirstAt(pixels, prompt.Window!) && !GoalsOf(prompt).Any(goal => goal.Contains(pixels));

    /// <summary>No ring lies round anything on the island any more.</summary>
    public void UnmarkMap()
    {
        if (_tutorialCircularFocusComponent.IsShown) _tutorialCircularFocusComponent.PlayFadeOut();
    }

    /// <summary>No frame lies round a button any more, and everything beside it can be touched.</summary>
    public void FreeScreen()
    {
        _tutorialRectangleFocusComponent.PlayFadeOut();
        _shield.Open();
    }

    /// <summary>The bubble with the price may have gone with something else.</summary>
    /// <param name="item">None: the player looks at another price just now.</param>
    public void KeepPrice(MapItem? item)
    {
        if (item == null)
        {
            _arrow.AnimateHide();
            return;
        }

        var bubble = _priceBubbles.GetFocusedInteractionUI();
        if (bubble?.MapItem != item) bubble = _priceBubbles.ShowFocusedBasicMapItemUI(item);
        if (bubble == null) return;
        _priced = item;
        if (!_arrow.IsAt(bubble.Face)) _arrow.AnimateHide(); // it has pointed at a bubble that is gone
        _arrow.AnimateShow(bubble.Face, 0, ArrowDistance);
    }

    /// <summary>
    /// Since somebody began to speak, the window may show more, the view may have brought to his bubble what he speaks of, or the screen
    /// may have become narrower.
    /// </summary>
    public void KeepWordsBeside(Prompt prompt)
    {
        if (prompt.Words is not { } words || !(_tutorialBubbleControllerTop.IsShown || _tutorialBubbleControllerBottom.IsShown)) return;
        if (_tutorialHandController.CanvasRT.Rect.Size == _canvasOfRoom
            && (prompt.Window is { } window ? !HasMore(window) : !HasViewMoved())) return;
        var room = FindRoom(prompt);
        if (room == _room) return;
        _tutorialBubbleControllerTop.AnimateHide();
        _tutorialBubbleControllerBottom.AnimateHide();
        Speak(prompt, words, room);
    }

    /// <summary>Lights it, and says what it is good for. What is lit or said already stays.</summary>
    private void Explain(Prompt prompt)
    {
        if (prompt.Light is { } light && !_tutorialRectangleFocusComponent.IsShown) _tutorialRectangleFocusComponent.PlayFadeIn(light, Rim);
        if (prompt.LitItem is { } item && !_tutorialCircularFocusComponent.IsShown)
            _tutorialCircularFocusComponent.PlayFadeIn(item, DiscRim);
        if (prompt.Words is not { } words || _tutorialBubbleControllerTop.IsShown || _tutorialBubbleControllerBottom.IsShown) return;
        _knownPieces = prompt.Window == null ? 0 : CountPieces(prompt.Window);
        _eyeOfRoom = _cameraController.GetCamera().Transform.Position;
        Speak(prompt, words, FindRoom(prompt));
    }

    /// <summary>Its bubble would go on pointing there for nothing.</summary>
    private void LetGoOfPrice()
    {
        if (_priced != null && _priceBubbles.GetFocusedInteractionUI()?.MapItem == _priced) _priceBubbles.LetGo();
        _priced = null;
    }

    private (bool IsTop, Vector2 Place) FindRoom(Prompt prompt)
    {
        _canvasOfRoom = _tutorialHandController.CanvasRT.Rect.Size;
        return SpeechRoom.Find(_canvasOfRoom, [.. GoalsOf(prompt)], prompt.Window?.Object, [.. SightsBeside(prompt)]);
    }

    private void Speak(Prompt prompt, string words, (bool IsTop, Vector2 Place) room)
    {
        _room = room;
        (room.IsTop ? _tutorialBubbleControllerTop : _tutorialBubbleControllerBottom).AnimateShow(prompt.Speaker, words, room.Place);
    }

    private bool HasMore(BasePopup window)
    {
        var known = _knownPieces;
        return (_knownPieces = CountPieces(window)) != known;
    }

    /// <summary>And stands still again.</summary>
    private bool HasViewMoved()
    {
        var eye = _cameraController.GetCamera().Transform.Position;
        var isStill = eye == _lastEye;
        _lastEye = eye;
        if (!isStill || eye == _eyeOfRoom) return false;
        _eyeOfRoom = eye;
        return true;
    }

    private int CountPieces(BasePopup window)
    {
        _pieces.Clear();
        window.Object.GetAll(_pieces, below: true);
        return _pieces.Count;
    }

    /// <summary>None if the window has no button to close it now.</summary>
    private static Button? ExitOf(BasePopup? window)
    {
        var exit = window is PowerUpPopup dynamite ? dynamite.CancelButton : window?.Cross;
        return exit is { Object.ActiveSelf: true } ? exit : null;
    }

    /// <summary>The counters, the people on the island, and the thing on the map that the window is about.</summary>
    private IEnumerable<Rect> SightsBeside(Prompt prompt)
    {
        foreach (var area in _hudController.ShownAreas) yield return UIUtils.GetWorldRect(area.Rect());
        if (prompt.Window == null) foreach (var figure in _figures.FindPlaces()) yield return figure;
        if (prompt.Window is MapItemPopup { MapItem: { } thing }) yield return _cameraController.GetCamera().PlaceOf(thing.Definition.Rect);
    }

    private IEnumerable<Rect> GoalsOf(Prompt prompt)
    {
        if ((prompt.Light ?? prompt.Control) is { } control) yield return UIUtils.GetWorldRect(control);
        else if (prompt.Items is [var item, ..]) yield return _cameraController.GetCamera().PlaceOf(item.Definition.Rect);
        if (prompt.Hand is not { } hand) yield break;
        var from = _tutorialHandController.PixelsOf(hand);
        if (prompt.Items.Count > 0) yield return GoalAt(from); // a building is higher than its place
        foreach (var to in prompt.Way.Select(_tutorialHandController.PixelsOf))
        {
            for (var step = 1; step <= StepsOnTheWay; step++) yield return GoalAt(Vector2.Lerp(from, to, (float)step / StepsOnTheWay));

            from = to;
        }
    }

    private static Rect GoalAt(Vector2 pixels)
    {
        var size = GoalSize * Screen.Size.Y;
        return new(pixels.X - (size / 2), pixels.Y - (size / 2), size, size);
    }

    private void PointWithHand(Prompt prompt, float delay)
    {
        var (spot, distance) = (prompt.Hand!.Value, prompt.Way.Count > 0 ? 0 : HandDistance);
        _tutorialHandController.AnimateShow(
            spot.Thing, spot.Offset, TutorialHandController.LowerRight, distance, delay, isFlipped: false, () =>
            {
                Explain(prompt);
                _tutorialHandController.SetHandItem(prompt.Goods);
                if (prompt.Way.Count > 0) _tutorialHandController.AnimateDrag(prompt.Way, SecondsForEachPlace);
                else if (prompt.IsDoubleTap) _tutorialHandController.AnimateDoubleTap();
                else _tutorialHandController.AnimateTap();
            });
    }
}
