/*
 * Follows the mouse over the active map, frames the cell beneath it, prints its coordinates and,
 * on a click, writes that cell into the chosen step of the draft. AddTo builds the marker and the
 * label, hidden at first. OnUpdate then does the work of each frame in order: it finds the cell,
 * judges the press, places and colours both, and acts on the release. A click lives in _pressedAt
 * from press to release, and the two signals of a playing scene only move _idleUntil, before which
 * no press counts.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>Tells the cell under the mouse, for the steps of a scene. Blue where nobody can walk.</summary>
public sealed class CutscenePositionSelector : Component
{
    /// <summary>Seconds: whoever clicks through what people say clicks once too often.</summary>
    private const float SecondsAfterScene = 1;

    /// <summary>Of the height of the screen: whoever moves the mouse further in between moves the island.</summary>
    private const float LongestClick = 0.02f;

    private static readonly Color Blocked = new(0, 0, 1, 1);
    private static readonly MapTileGrid Grid = new();

    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly SceneDraft _draft = null!;

    private Tweener? _pulse;
    /// <summary>
    /// On the clock of Time.RealNow. While a scene plays it is double.MaxValue, which no clock
    /// reaches, so the finishing signal has to bring it back.
    /// </summary>
    private double _idleUntil;
    /// <summary>
    /// Null while no click is under way: the press began off the map, over the UI or too early, or
    /// the mouse has moved too far since.
    /// </summary>
    private Vector2? _pressedAt;
    private Vector2I? _shown;

    public Image Marker { get; set; } = null!; // all of these are set by the scene
    public RectTransform SelectorObject { get; set; } = null!;
    public Glass SelectorBg { get; set; } = null!;
    public Label SelectorText { get; set; } = null!;

    /// <summary>The chosen step has another place now.</summary>
    public CallList CellWritten { get; } = new();

    internal static CutscenePositionSelector AddTo(Builder b, Component canvas)
    {
        var selector = canvas.Object.Add<CutscenePositionSelector>();
        selector.Marker = b.New<Image>("CellMarker", canvas.Transform).At(Align.MiddleCenter);
        selector.Marker.Sprite = Pictures.Ui("ghost-valid");
        selector.Marker.TakesTouches = false;
        selector.Marker.Object.SetActive(false);
        selector.SelectorObject = b.Group(canvas, "Selector").Sized(96, 76).At(Align.MiddleCenter);
        selector.SelectorBg = b.Glass(selector.SelectorObject, 96, 76).At(Align.MiddleCenter);
        selector.SelectorBg.TakesTouches = false;
        selector.SelectorText = b.Label(selector.SelectorObject, TextStyle.OnGlass, "", 92, 72).At(Align.MiddleCenter);
        selector.SelectorObject.Object.SetActive(false);
        return selector;
    }

    protected override void OnStart()
    {
        Listen<CutscenePlayStartedSignal>(() => _idleUntil = double.MaxValue);
        Listen<CutscenePlayFinishedSignal>(() => _idleUntil = Time.RealNow + SecondsAfterScene);
    }

    protected override void OnUpdate()
    {
        if (_mapLoadManager.GetActiveMap() is not { } map) return;
        var camera = _cameraController.GetCamera();
        var cell = CellOf(camera.OnGround(Input.MousePosition));
        var isOnMap = map.MapDefinitions.MapRect.Contains(cell) && !_inputWrapper.IsPointerOverUI();
        if (Input.ButtonDown(0)) _pressedAt = isOnMap && Time.RealNow >= _idleUntil ? Input.MousePosition : null;
        // On a screen 1080 high the limit is 21.6. Once beyond it the click is lost until the next
        // press, even if the mouse comes back.
        if (_pressedAt is { } start && Vector2.Distance(start, Input.MousePosition) > LongestClick * Screen.Size.Y) _pressedAt = null;
        SelectorObject.Object.SetActive(isOnMap);
        Marker.Object.SetActive(isOnMap);
        if (!isOnMap) return;

        var size = ((RectTransform)SelectorObject.Parent!).Rect.Size;
        Vector2 PlaceOf(Vector2I place) => UIUtils.WorldToCanvasPointAnchoredCenter(CellPlaces.CenterOf(place), camera, size);
        var middle = PlaceOf(cell);
        // The way to the next cell in x gives the scale at the present zoom. If it is (40, 20),
        // the marker becomes 80 by 40 and the label's centre lies 44 + 20 = 64 below the middle,
        // which leaves 6 between the two.
        var side = PlaceOf(cell + new Vector2I(1, 0)) - middle;
        Marker.RectTransform.AnchoredPosition = middle;
        Marker.RectTransform.SizeDelta = 2 * Vector2.Abs(side);
        SelectorObject.AnchoredPosition = middle - new Vector2(0, 44 + Math.Abs(side.Y));
        if (cell != _shown) SelectorText.Text = string.Create(CultureInfo.InvariantCulture, $"x:{cell.X}\ny:{cell.Y}");
        _shown = cell;
        var isBlocked = !_navigationManager.IsPositionNavigatable(map.MapDefinitions.Index, cell);
        SelectorBg.Color = isBlocked ? Blocked : Glass.Dark;
        Marker.Color = isBlocked ? Blocked : Color.White;
        if (_pressedAt == null) return;
        if (Input.ButtonDown(0) && !isBlocked) Pulse();
        if (!Input.ButtonUp(0) || _draft.Chosen is not { } step) return;
        var keys = SceneTables.KeysOf(step.CommandName);
        // A blocked cell is refused only to steps for people; others may take it. Place returns
        // false if the step has no field for a cell, and then nobody is called.
        if ((!isBlocked || !SceneTables.IsForPeople(keys)) && _draft.Place(cell, keys)) CellWritten.Invoke();
    }

    /// <summary>As the game finds what is touched.</summary>
    internal static Vector2I CellOf(Vector3 place) => Grid.WorldToCell(place);

    private void Pulse()
    {
        var marker = Marker.RectTransform;
        _pulse?.Kill();
        // A pulse killed halfway leaves the marker enlarged, so the next one has to start from 1
        // again.
        marker.LocalScale = Vector3.One;
        _pulse = marker.ScaleTo(new Vector3(1.25f), 0.25f).OnComplete(() => marker.LocalScale = Vector3.One);
    }
}
