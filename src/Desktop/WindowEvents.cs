using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Tells the engine in its own words what happened to the window.</summary>
public sealed unsafe class WindowEvents(DesktopWindow window)
{
    /// <summary>Far to the lower right: neither near an edge where something opens for the mouse nor over anything.</summary>
    private static readonly Vector2 Elsewhere = new(100_000, -100_000);

    /// <summary>The fingers on the screen; the place in the list is the pointer's number less one.</summary>
    private readonly List<SDL_FingerID?> _fingers = [];

    private bool _isPressed;
    private Vector2 _mouse;

    /// <summary>How far two fingers on a trackpad are apart, as a share of where they began.</summary>
    private float _spread;

    public void Collect(List<PlatformEvent> into)
    {
        SDL_Event e;
        while (SDL_PollEvent(&e)) Translate(e, into);
        window.LookAgain(); // some desktops change it without a word
    }

    private void Translate(in SDL_Event e, List<PlatformEvent> into)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _mouse = FromWindow(e.motion.x, e.motion.y);
                into.Add(new PlatformEvent.MouseMoved(_mouse));
                if (_isPressed) into.Add(new PlatformEvent.Pointer(0, TouchPhase.Moved, _mouse));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                MouseButton(e.button, into);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                into.Add(new PlatformEvent.Wheel(
                    new(e.wheel.x, e.wheel.y), FromWindow(e.wheel.mouse_x, e.wheel.mouse_y),
                    IsReversed: e.wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_FINGER_MOTION
                or SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Finger(e, into);
                break;
            case SDL_EventType.SDL_EVENT_PINCH_BEGIN or SDL_EventType.SDL_EVENT_PINCH_UPDATE or SDL_EventType.SDL_EVENT_PINCH_END:
                Pinch(PhaseOf(e.Type), e.pinch.scale, into);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                KeyChanged(e.key, into);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                into.Add(new PlatformEvent.TextTyped(e.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                into.Add(new PlatformEvent.TextEditing(e.edit.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_QUIT:
                into.Add(new PlatformEvent.QuitRequested());
                break;
            default:
                WindowChanged(e.Type, into);
                break;
        }
    }

    private void WindowChanged(SDL_EventType type, List<PlatformEvent> into)
    {
        switch (type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                window.LookAgain();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                into.Add(new PlatformEvent.Paused(true));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                into.Add(new PlatformEvent.Paused(false));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                into.Add(new PlatformEvent.Focused(true));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _isPressed = false; // its release will never be reported to a window that isn't looked at any more
                into.Add(new PlatformEvent.Focused(false));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                into.Add(new PlatformEvent.MouseMoved(Elsewhere)); // or what it pointed at last would stay marked
                break;
        }
    }

    private void MouseButton(in SDL_MouseButtonEvent e, List<PlatformEvent> into)
    {
        _mouse = FromWindow(e.x, e.y);
        bool down = e.down;
        // SDL counts left, middle, right from 1; the game counts left, right, middle from 0.
        var button = e.button switch { 1 => 0, 2 => 2, 3 => 1, var other => other - 1 };
        into.Add(new PlatformEvent.MouseButton(button, down, _mouse));
        if (button != 0 || down == _isPressed) return;
        _isPressed = down;
        into.Add(new PlatformEvent.Pointer(0, down ? TouchPhase.Began : TouchPhase.Ended, _mouse));
    }

    private void Finger(in SDL_Event e, List<PlatformEvent> into)
    {
        var finger = e.tfinger;
        var phase = PhaseOf(e.Type);
        var place = _fingers.IndexOf(finger.fingerID);
        if (place < 0)
        {
            if (phase != TouchPhase.Began) return;
            place = _fingers.IndexOf(null);
            if (place < 0) _fingers.Add(null);
            if (place < 0) place = _fingers.Count - 1;
            _fingers[place] = finger.fingerID;
        }

        var size = window.PixelSize.ToVector2();
        into.Add(new PlatformEvent.Pointer(place + 1, phase, new Vector2(finger.x, 1 - finger.y) * size)); // shares of the window
        if (phase is TouchPhase.Ended or TouchPhase.Canceled) _fingers[place] = null;
    }

    /// <summary>Only what happens in between has a scale. On Linux it counts from the beginning, on a Mac from the last event.</summary>
    private void Pinch(TouchPhase phase, float scale, List<PlatformEvent> into)
    {
        if (phase != TouchPhase.Moved) (_spread, scale) = (1, 1);
        else if (OperatingSystem.IsLinux()) (_spread, scale) = (scale, scale / _spread);
        into.Add(new PlatformEvent.Pinch(scale, _mouse, phase));
    }

    private void KeyChanged(in SDL_KeyboardEvent e, List<PlatformEvent> into)
    {
        bool down = e.down, repeated = e.repeat;
        if (down && KeyMap.IsFullScreen(e.key, e.mod))
        {
            if (!repeated) window.FullScreen = !window.FullScreen;
            return; // Enter would also agree to something
        }

        if (down && !repeated && KeyMap.IsQuit(e.key, e.mod)) into.Add(new PlatformEvent.QuitRequested());
        if (KeyMap.Of(e.key) is var key and not Key.None)
            into.Add(new PlatformEvent.KeyChanged(key, down, repeated, KeyMap.HasControl(e.mod)));
    }

    private static TouchPhase PhaseOf(SDL_EventType type) => type switch
    {
        SDL_EventType.SDL_EVENT_FINGER_DOWN or SDL_EventType.SDL_EVENT_PINCH_BEGIN => TouchPhase.Began,
        SDL_EventType.SDL_EVENT_FINGER_UP or SDL_EventType.SDL_EVENT_PINCH_END => TouchPhase.Ended,
        SDL_EventType.SDL_EVENT_FINGER_CANCELED => TouchPhase.Canceled,
        _ => TouchPhase.Moved,
    };

    /// <summary>The desktop counts from the upper left in its own units, the game from the lower left in pixels.</summary>
    private Vector2 FromWindow(float x, float y)
    {
        var density = window.Density;
        return new(x * density, window.PixelSize.Y - (y * density));
    }
}
