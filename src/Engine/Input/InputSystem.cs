using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Input.Touches;
using BrindleCove.Engine.Objects;
using BrindleCove.Engine.UI;

namespace BrindleCove.Engine.Input;

/// <summary>Turns the window's events into the touches, buttons and keys of a frame.</summary>
public sealed class InputSystem : EngineSystem
{
    private readonly TouchList _touches = new();
    private readonly PinchMaker _pinch = new();
    private readonly List<PlatformEvent> _pretended = [];
    private readonly List<PlatformEvent> _held = [];
    private readonly Action<PlatformEvent> _take;
    private bool _hasPressedKey; // in this frame

    public InputSystem() => _take = Take;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Input];

    /// <summary>Who gets what is typed: the focused text field.</summary>
    public ITypist? Typist { get; set; }

    internal bool IsOnHold { get; set; }
    internal IReadOnlyList<Touch> Touches => _touches.Current;
    internal Vector2 MousePosition { get; private set; }

    /// <summary>It has moved since a finger last touched the window: what was used last counts.</summary>
    internal bool HasMouse { get; private set; }
    internal Switches Buttons { get; } = new();
    internal Switches Keys { get; } = new();
    internal Key? KeyWithControl { get; private set; }

    /// <summary>What the wheel did in this frame over the interface, where it scrolls.</summary>
    internal (Vector2 Notches, Vector2 Position)? Scrolled { get; private set; }

    public override void Run(FrameStep step)
    {
        Buttons.StartFrame();
        Keys.StartFrame();
        KeyWithControl = null;
        Scrolled = null;
        _hasPressedKey = false;
        var hasAnyWaited = _held.Count > 0;
        var events = Loop.Events;
        for (var i = 0; i < events.Count; i++) TakeOrHold(events[i]);
        foreach (var happened in _pretended) TakeOrHold(happened);
        _pretended.Clear();
        if (!IsOnHold && hasAnyWaited) TakeHeld();
        _pinch.Advance(_touches, Loop.Host.Platform.Size.Y);
        _touches.StartFrame();
    }

    /// <summary>Whoever put the player on hold may have gone.</summary>
    public override void OnRunEnd() => DropHold();

    /// <summary>What was held down before is let go, too: its release may have been forgotten with the rest.</summary>
    internal void DropHold()
    {
        if (!IsOnHold && _held.Count == 0) return;
        IsOnHold = false;
        _held.Clear();
        ReleaseAll();
    }

    /// <summary>As if the window had reported it. It counts from the next frame on.</summary>
    internal void Pretend(PlatformEvent happened) => _pretended.Add(happened);

    /// <summary>One press in a frame: game code looks once per frame, and would take two of the same key for one.</summary>
    private void TakeHeld()
    {
        var count = 0;
        for (var hasPressed = false; count < _held.Count; count++)
        {
            var isPress = IsPress(_held[count]);
            if (isPress && hasPressed) break;
            hasPressed |= isPress;
            TakeSafely(_held[count]);
        }

        _held.RemoveRange(0, count);
    }

    /// <summary>A touch that ends counts too: what it has done comes before the next key.</summary>
    private static bool IsPress(PlatformEvent happened) => happened
        is PlatformEvent.KeyChanged { Down: true } or PlatformEvent.MouseButton { Down: true }
        or PlatformEvent.Pointer { Phase: TouchPhase.Began or TouchPhase.Ended };

    /// <summary>What happens while others still wait for their turn comes after them.</summary>
    private void TakeOrHold(PlatformEvent happened)
    {
        if (IsOnHold || _held.Count > 0 || IsForNextFrame(happened)) _held.Add(happened);
        else TakeSafely(happened);
    }

    /// <summary>Touches are told before anybody looks at the keys. But a click after Escape means what lies there afterwards.</summary>
    private bool IsForNextFrame(PlatformEvent happened)
    {
        _hasPressedKey |= happened is PlatformEvent.KeyChanged { Down: true, Repeated: false };
        return _hasPressedKey && happened is PlatformEvent.Pointer { Phase: TouchPhase.Began };
    }

    /// <summary>An error of who hears what is typed keeps no touch from arriving.</summary>
    private void TakeSafely(PlatformEvent happened) =>
        Guard.Run(happened, _take, static happened => $"the event {happened.GetType().Name}");

    private void Take(PlatformEvent happened)
    {
        switch (happened)
        {
            case PlatformEvent.Pointer pointer:
                if (pointer.Id == 0) MousePosition = pointer.Position;
                else HasMouse = false;
                _touches.Add(pointer);
                break;
            case PlatformEvent.MouseMoved moved:
                MousePosition = moved.Position;
                HasMouse |= IsInWindow(moved.Position); // one that leaves may have made room for a finger
                break;
            case PlatformEvent.MouseButton button:
                MousePosition = button.Position;
                Buttons.Change(button.Button, button.Down);
                break;
            case PlatformEvent.Wheel wheel:
                TurnWheel(wheel);
                break;
            case PlatformEvent.Pinch pinch:
                FollowPinch(pinch);
                break;
            case PlatformEvent.KeyChanged key:
                TakeKey(key);
                break;
            case PlatformEvent.TextTyped typed:
                Typist?.OnText(typed.Text);
                break;
            case PlatformEvent.TextEditing editing:
                Typist?.OnEditing(editing.Text);
                break;
            case PlatformEvent.Focused { On: false }:
                ReleaseAll();
                break;
        }
    }

    /// <summary>
    /// While somebody types, keys mean nothing else: Escape leaves the text field, not the game. F1 to F12 type nothing, and no text field
    /// takes anything back: Control and Z are for whoever keeps what was typed.
    /// </summary>
    private void TakeKey(PlatformEvent.KeyChanged key)
    {
        if ((Typist == null || key.Key == Key.Z) && key is { Down: true, Control: true }) KeyWithControl = key.Key;
        if (Typist != null && key is { Down: true, Key: < Key.F1 or > Key.F12 }) Typist.OnKey(key);
        else if (!key.Repeated) Keys.Change((int)key.Key, key.Down); // one that stays down may have been pressed for the text field
    }

    /// <summary>Over the interface the wheel scrolls; over the map it is two fingers that move apart or together.</summary>
    private void TurnWheel(PlatformEvent.Wheel wheel)
    {
        if (IsOverUi(wheel.Position)) Scrolled = ((Scrolled?.Notches ?? default) + wheel.Notches, wheel.Position);
        else if (!_touches.HasFingers) _pinch.Turn(wheel.IsReversed ? -wheel.Notches.Y : wheel.Notches.Y, wheel.Position);
    }

    private void FollowPinch(PlatformEvent.Pinch pinch)
    {
        if (pinch.Phase != TouchPhase.Began || (!_touches.HasFingers && !IsOverUi(pinch.Position))) _pinch.Follow(pinch);
    }

    private bool IsInWindow(Vector2 pixels) => new Rect(0, 0, Loop.Host.Platform.Size.X, Loop.Host.Platform.Size.Y).Contains(pixels);
    private bool IsOverUi(Vector2 pixels) =>
        Loop.Get<PointerSystem>().TopUiAt(pixels) is { } top && top.GetAbove<Canvas>() is not { HangsOverWorld: true };

    private void ReleaseAll()
    {
        _touches.CancelAll();
        _pinch.Forget();
        Buttons.ReleaseAll();
        Keys.ReleaseAll();
    }
}
