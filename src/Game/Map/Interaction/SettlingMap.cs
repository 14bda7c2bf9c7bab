using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// A click that comes when a scene, a window or a movement of the view has just ended was meant for that. So for half a second it reaches
/// neither the map nor what hangs over it. The view can be dragged all the time. Whoever has clicked through a talk or a scene may click
/// once more than needed: that reaches no counter, button or quest either, and no window that comes right after it. After a talk a mouse
/// that rests isn't heard for longer, or it would fell what happens to stand below it. Who has led the mouse elsewhere since then means
/// what lies there; but not so soon after a talk that they can't have seen it yet. People click through a talk in their own time, so plants
/// and rocks wait longest for a mouse to move from where it clicked last.
/// </summary>
public sealed class SettlingMap : Component
{
    private const double Seconds = 0.5;
    private const double SecondsAfterTalk = 1.5;
    private const double SecondsToLookRound = 0.5;
    private const double SecondsUntilPlantsHear = 10;

    /// <summary>So long a hand may be on its way to something in a window that leaves before it gets there.</summary>
    private const double SecondsOnTheWay = 1.5;

    /// <summary>As a share of the screen's height.</summary>
    private const float Elsewhere = 0.06f;

    [Inject] private readonly CameraPositionController _camera = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly HudVeil _hudVeil = null!;
    [Inject] private readonly ICutscenePlayer _cutscenePlayer = null!;

    private (double HearsAt, Vector2 Pointer) _last = (double.NegativeInfinity, default);
    private (double HearsAt, Vector2 Pointer) _talk = (double.NegativeInfinity, default);
    private double _hudHearsAt = double.NegativeInfinity;
    private double _seesMapAt = double.NegativeInfinity;
    private Vector2 _lastClick;
    private bool _hasClickedInScene;

    /// <summary>Where the mouse was when a window began to leave: what lies behind can be seen from then on.</summary>
    private Vector2 _windowLeft;
    private (double HearsAt, List<Rect> Places) _missed = (double.NegativeInfinity, []);

    /// <summary>Where the last line of a talk or a scene was clicked away. None once the mouse has moved.</summary>
    private Vector2? _lastLine;
    private double _plantsHearAt = double.NegativeInfinity;

    /// <summary>Of all bubbles over the map.</summary>
    public CanvasGroup Bubbles { get; set; } = null!; // set by whoever builds the scene

    public bool IsDeaf => Time.UnscaledNow < _seesMapAt || IsDeafAfter(_last) || (Input.HasMouse && IsDeafAfter(_talk))
        || IsForWindowThatLeft;

    /// <summary>The mouse still lies where it clicked a talk away, and nobody fells anything with that.</summary>
    public bool IsDeafFor(MapItem item) => _lastLine is { } place && !HasLeft(place) && Input.HasMouse && Time.UnscaledNow < _plantsHearAt
        && item.Definition.ItemType.IsPlantOrRock();

    protected override void OnCreate()
    {
        Listen<PopupHideStartedSignal>(signal =>
        {
            _windowLeft = Input.MousePosition;
            NoteMissed(signal.Popup);
        });
        Listen<PopupHideEndedSignal>(() =>
        {
            if (!_popupManager.IsClickBehindDue) Settle(_windowLeft); // else they mean the map already
        });
        Listen<CutscenePlayStartedSignal>(() => _hasClickedInScene = false);
        Listen<CutscenePlayFinishedSignal>(() =>
        {
            SettleAll();
            if (_hasClickedInScene) _lastLine = _lastClick; // bubbles over people are clicked on, too
            _plantsHearAt = Time.UnscaledNow + SecondsUntilPlantsHear; // people may have gone somewhere after their last line
        });
        Listen<DialogueFinishedSignal>(() =>
        {
            SettleAll();
            _talk = (Time.UnscaledNow + SecondsAfterTalk, Input.MousePosition);
            _seesMapAt = Time.UnscaledNow + SecondsToLookRound;
            (_lastLine, _plantsHearAt) = (_lastClick, Time.UnscaledNow + SecondsUntilPlantsHear);
        });
        Listen<ExpeditionVisibleSignal>(Settle);
        Listen<StoryQuestDetailHideEndedSignal>(signal =>
        {
            if (signal.StoryQuestModel.AreAllProgressesComplete()) Settle(); // it has closed by itself
        });
    }

    protected override void OnUpdate()
    {
        if (_camera.IsMovedByOthers) Settle();
        if (Input.TouchCount > 0) _lastClick = Input.GetTouch(0).Position;
        _hasClickedInScene |= InputHelper.NewTouch != null;
        if (_lastLine is { } place && HasLeft(place)) _lastLine = null;
        Bubbles.BlocksTouches = !IsDeaf;
        _hudVeil.Layer.BlocksTouches = Time.UnscaledNow >= _hudHearsAt && !IsForWindowThatLeft;
    }

    /// <summary>A quick hand clicks in the same frame.</summary>
    private static bool HasLeft(Vector2 place) => Vector2.Distance(Input.MousePosition, place) > EventSystem.Trembling * Screen.Size.Y;

    /// <summary>Whoever has closed the window themselves, with it, by a key or by a press beside it, isn't on their way there.</summary>
    private void NoteMissed(BasePopup popup)
    {
        if (Input.KeyDown(Key.Escape) || InputHelper.NewTouch != null) return;
        if (popup.Cross.Alive() is not { Object.ActiveInHierarchy: true } cross) return;
        var reach = new Vector2(Elsewhere * Screen.Size.Y);
        var place = UIUtils.GetWorldRect(cross.RectTransform).Center;
        var aroundCross = Rect.Between(place - reach, place + reach);
        if (aroundCross.Contains(Pointer)) return;
        _missed = (Time.UnscaledNow + SecondsOnTheWay, [aroundCross, .. popup.LikelyNext.Select(UIUtils.GetWorldRect)]);
    }

    private bool IsForWindowThatLeft
    {
        get
        {
            if (Time.UnscaledNow >= _missed.HearsAt || (Input.TouchCount == 0 && !Input.HasMouse)) return false; // no finger, no place
            foreach (var place in _missed.Places)
                if (place.Contains(Pointer)) return true;
            return false;
        }
    }

    private Vector2 Pointer => Input.TouchCount > 0 ? Input.GetTouch(0).Position : Input.HasMouse ? Input.MousePosition : _lastClick;

    private void SettleAll()
    {
        Settle();
        _hudHearsAt = _last.HearsAt;
        _popupManager.AwaitLateClicks(coversPlace: !HasSkipped);
    }

    /// <summary>They clicked on "Skip", which has a shield of its own, and may want to skip the next scene, too.</summary>
    private bool HasSkipped => _cutscenePlayer.IsPlaying() && _cutscenePlayer.IsSkipping();

    private void Settle() => Settle(Input.MousePosition);
    private void Settle(Vector2 pointer) => _last = (Time.UnscaledNow + Seconds, pointer);

    private static bool IsDeafAfter((double HearsAt, Vector2 Pointer) moment) => Time.UnscaledNow < moment.HearsAt
        && !(Input.HasMouse && Vector2.Distance(Input.MousePosition, moment.Pointer) > Elsewhere * Screen.Size.Y);
}
