/*
 * Keeps one press for each touch, found again by the touch's id, and leads it from frame to frame.
 * FollowTouches has to come first in Run, since the later steps work on the presses it has brought
 * up to date. The selection is kept here too and decides who hears the Enter key. Questions about
 * a point of the interface end in UiAt, which answers from the presses while they are current and
 * tests afresh otherwise.
 */
using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Input.Colliders;
using BrindleCove.Engine.Input.Touches;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI.Drawing;

namespace BrindleCove.Engine.Input;

/// <summary>
/// Finds out what lies under each touch and tells it: all presses first, then movements, then what overlaps now, then
/// releases. What lies where is looked up once, before the first handler runs.
/// </summary>
public sealed class PointerSystem : EngineSystem
{
    private readonly List<ITouchHook> _hooks = [];
    private readonly List<Press> _presses = [];
    /// <summary>
    /// Presses whose touch is over, which TakePress hands out again before it creates new ones.
    /// </summary>
    private readonly List<Press> _gone = [];
    private readonly List<SceneObject> _hits = [];
    private readonly MousePointer _mouse = new();
    private readonly MouseRest _rest = new();
    /// <summary>
    /// Made once, since passing the method itself would create a new delegate in each frame.
    /// </summary>
    private readonly Func<Vector2, SceneObject?> _topUiAt;
    private int _frame; // to which the presses belong

    public PointerSystem() => _topUiAt = TopUiAt;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Input];
    public override int Order => 10;

    internal SceneObject? Selected { get; private set; }

    /// <summary>Where the selected thing was pressed. None: somebody has chosen it for the keys.</summary>
    internal Vector2? PressedAt { get; private set; }

    internal SceneObject? Focused => Selected.IsAlive() && (PressedAt == null || Selected.Get<ITypist>() != null) ? Selected : null;
    internal IAimAid? AimAid { get; set; }
    internal LastClick LastClick { get; } = new();

    /// <summary>Ten pixels at 1080 lines: a finger that trembles drags nothing.</summary>
    private float DragThreshold => Loop.Host.Platform.Size.Y / 108f;

    private InputSystem Input => Loop.Get<InputSystem>();

    public override void OnCreate() => Loop.Get<InputSystem>();

    public override void Run(FrameStep step)
    {
        FollowTouches();
        TellHeld();
        for (var i = 0; i < _presses.Count; i++) _presses[i].Begin(this);
        for (var i = 0; i < _presses.Count; i++) _presses[i].Move(DragThreshold);
        Loop.Get<ColliderWorld>().TellOverlaps();
        for (var i = 0; i < _presses.Count; i++) _presses[i].End(this);
        TellReleased();
        TellScroll();
        TellSubmit();
        // With a touch the frame goes on even without a mouse: MouseRest must hear of the press to
        // tell its thing that the mouse has left.
        if (!Input.HasMouse && Input.Touches.Count == 0) return; // a finger that comes sends the mouse away
        _rest.Follow(Input.MousePosition, Input.Touches.Count > 0, _topUiAt);
        // Null means that the shape stays, so the platform is called only on a change. During a
        // touch the shape is left as it is.
        if (Input.Touches.Count == 0 && _mouse.Follow(Input.MousePosition, _topUiAt) is { } isHand)
            Loop.Host.Platform.PointWithHand(isHand);
    }

    /// <param name="target">None: nothing is selected any more.</param>
    /// <param name="pressedAt">None: somebody has chosen it for the keys.</param>
    internal void Select(SceneObject? target, Vector2? pressedAt = null)
    {
        // Set even if the target stays the same: a button that was clicked and is then selected by
        // code gets the Enter key after all.
        PressedAt = pressedAt;
        if (target == Selected) return;
        var before = Selected;
        Selected = target;
        if (before.IsAlive()) Handlers.Tell<IDeselect, int>(before, 0, static (handler, _) => handler.OnDeselect());
        if (target.IsAlive()) Handlers.Tell<ISelect, int>(target, 0, static (handler, _) => handler.OnSelect());
    }

    internal bool IsOverUi(int touchId) => Find(touchId) is { UiHits.Count: > 0 };

    internal SceneObject? TopUiAt(Vector2 pixels)
    {
        _hits.Clear();
        UiAt(pixels, _hits, isTopEnough: true);
        return _hits.Count > 0 ? _hits[0] : null;
    }

    internal void AllUiAt(Vector2 pixels, List<SceneObject> into) => UiAt(pixels, into, isTopEnough: false);

    private void UiAt(Vector2 pixels, List<SceneObject> into, bool isTopEnough)
    {
        // The presses' hits count only once FollowTouches has run in this frame; before that they
        // belong to an older one. The point must also equal a touch's position exactly. Then all
        // recorded hits are added, whatever isTopEnough says.
        if (Loop.Step == FrameStep.Input && _frame == Loop.Clocks.Frame && FindAt(pixels) is { } press) into.AddRange(press.UiHits);
        else HitTester.Find(Loop.Get<CanvasSystem>(), pixels, into, isTopEnough);
    }

    internal void AddHook(ITouchHook hook)
    {
        if (!_hooks.Contains(hook)) _hooks.Add(hook);
    }

    internal void RemoveHook(ITouchHook hook) => _hooks.Remove(hook);

    private Press? Find(int touchId)
    {
        foreach (var press in _presses)
        {
            if (press.Touch.Id == touchId) return press;
        }

        return null;
    }

    private Press? FindAt(Vector2 pixels)
    {
        foreach (var press in _presses)
        {
            if (press.Touch.Position == pixels) return press;
        }

        return null;
    }

    private void FollowTouches()
    {
        _frame = Loop.Clocks.Frame;
        // A press that ended stays until the next frame, so IsOverUi can still find it while its
        // release is told. It has to go before the touches are matched, or a new touch with the
        // same id would continue it. Backwards, because RemoveAt shifts what follows.
        for (var i = _presses.Count - 1; i >= 0; i--)
        {
            if (!_presses[i].IsOver) continue;
            _gone.Add(_presses[i]);
            _presses.RemoveAt(i);
        }

        var touches = Input.Touches;
        for (var i = 0; i < touches.Count; i++)
        {
            var press = Find(touches[i].Id);
            if (press == null) _presses.Add(press = TakePress());
            press.Follow(touches[i], Loop);
        }
    }

    private Press TakePress()
    {
        if (_gone.Count == 0) return new Press();
        // Handed out as it was left; nothing is reset here.
        var press = _gone[^1];
        _gone.RemoveAt(_gone.Count - 1);
        return press;
    }

    private void TellHeld()
    {
        // True in the frame of the release too, so a hook then hears TouchHeld before
        // TouchReleased.
        if (Input.Touches.Count > 0) TellHooks(static told => told.Hook.TouchHeld(told.Touch));
    }

    private void TellReleased()
    {
        if (Input.Touches.Count > 0 && Input.Touches[0].IsOver) TellHooks(static told => told.Hook.TouchReleased(told.Touch));
    }

    /// <summary>An error in one of them keeps no button from its click.</summary>
    private void TellHooks(Action<(ITouchHook Hook, Touch Touch)> tell)
    {
        // By index, since a hook may add or remove hooks while it is told, which would make a
        // foreach throw. Both callers have checked that there is a first touch.
        for (var i = 0; i < _hooks.Count; i++)
            Guard.Run((Hook: _hooks[i], Touch: Input.Touches[0]), tell, static told => $"a touch in {told.Hook.GetType().Name}");
    }

    private void TellScroll()
    {
        if (Input.Scrolled is not var (notches, position) || TopUiAt(position) is not { } hit) return;
        var e = new PointerEvent(-1, position, default, position, hit, null, notches);
        if (Handlers.Owner<IScroll>(hit) is not { } owner) return;
        Handlers.Tell<IScroll, PointerEvent>(owner, e, static (handler, happened) => handler.OnScroll(happened));
    }

    private void TellSubmit()
    {
        // While a typist is set, Enter goes to it and does not reach Keys, so nothing is submitted
        // from here.
        if (!Input.Keys.Down((int)Key.Enter) || Focused is not { } focused) return;
        Handlers.Tell<ISubmit, int>(focused, 0, static (handler, _) => handler.OnSubmit());
    }
}
