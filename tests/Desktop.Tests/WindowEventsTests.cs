/*
 * Pushes made-up desktop events into the queue of SDL and checks what WindowEvents, DesktopWindow
 * and their neighbours make of them. Most tests open a window on a driver without a screen, push a
 * whole gesture, then collect once and pick out the kind of event they ask about. The queue
 * belongs to the process, so SDL has to be started before anything is pushed, and tests that ran
 * side by side would take each other's events. Positions are expected in pixels counted from the
 * lower edge, while SDL counts from the upper one.
 */
using System.Diagnostics;
using BrindleCove.Desktop;
using BrindleCove.Support;
using SDL;

namespace BrindleCove.Tests.Desktop;

/// <summary>
/// xUnit runs the classes of one collection one after the other. SDL keeps its queue, its windows
/// and its screen saver setting once for the process, so they can't be shared by tests at the same
/// time.
/// </summary>
[Collection(nameof(SDL3))]
public sealed class WindowEventsTests
{
    /// <summary>The desktop counts from the beginning, and gives the beginning and the end the number 0.</summary>
    [LinuxFact]
    public void A_pinch_on_a_trackpad_tells_what_has_changed_since_the_last_event()
    {
        using var window = Open(WindowPlace.Usual);
        Push(SDL_EventType.SDL_EVENT_PINCH_BEGIN, 0);
        Push(SDL_EventType.SDL_EVENT_PINCH_UPDATE, 2);
        Push(SDL_EventType.SDL_EVENT_PINCH_UPDATE, 3);
        Push(SDL_EventType.SDL_EVENT_PINCH_END, 0);
        var events = Collect(window);

        // The desktop says 2 and then 3 since the beginning, so the steps are 2 / 1 = 2 and 3 / 2
        // = 1.5, and their product is again 3. The zeros of the beginning and the end must come
        // out as 1, which changes nothing for whoever multiplies.
        Assert.Equal(
            [(TouchPhase.Began, 1), (TouchPhase.Moved, 2), (TouchPhase.Moved, 1.5f), (TouchPhase.Ended, 1)],
            events.OfType<PlatformEvent.Pinch>().Select(pinch => (pinch.Phase, pinch.Scale)));
    }

    /// <summary>Most trackpads let lists follow the fingers, and the desktop has turned the numbers round for that already.</summary>
    [LinuxFact]
    public unsafe void Lists_scroll_as_everywhere_on_the_desktop()
    {
        using var window = Open(WindowPlace.Usual);
        var turned = new SDL_Event
        {
            wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = -2, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED },
        };
        Assert.True(SDL3.SDL_PushEvent(&turned));
        var events = Collect(window);

        var wheel = Assert.Single(events.OfType<PlatformEvent.Wheel>());
        // The -2 goes through with its sign. Turning it round once more because of the flipped
        // direction would let lists run against the fingers; the direction is only passed on as
        // IsReversed.
        Assert.Equal((-2, true), (wheel.Notches.Y, wheel.IsReversed));
    }

    /// <summary>It was last on a larger one that is gone. Its title bar would be out of reach.</summary>
    [LinuxFact]
    public void A_window_is_never_larger_than_the_screen()
    {
        // The place lies far to the right and is as large as the lost screen. The check means
        // something only as long as the screen of the offscreen driver is smaller than 3800 by
        // 2000.
        using var window = Open(new(5000, 30, 3800, 2000, FullScreen: false, Maximized: false));
        Assert.True(window.PixelSize is { X: < 3800, Y: < 2000 }, $"{window.PixelSize}");
    }

    /// <summary>The desktop only says that it is full screen.</summary>
    [LinuxFact]
    public void A_maximised_window_that_was_left_in_full_screen_is_still_maximised_behind_that()
    {
        using var window = Open(new(40, 30, 1280, 720, FullScreen: true, Maximized: true));
        Assert.True(window.FullScreen);
        // NotePlace has to remember the maximised state from the opening. If it asked the desktop
        // alone, the second value would be lost at the next start.
        var place = window.NotePlace();
        Assert.Equal((true, true), (place.FullScreen, place.Maximized));
    }

    /// <summary>A number is free again once its finger has left.</summary>
    [LinuxFact]
    public void Each_finger_keeps_its_number_while_others_come_and_go()
    {
        using var window = Open(WindowPlace.Usual);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 70);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 80);
        Touch(SDL_EventType.SDL_EVENT_FINGER_UP, 70);
        Touch(SDL_EventType.SDL_EVENT_FINGER_DOWN, 90);
        Touch(SDL_EventType.SDL_EVENT_FINGER_MOTION, 80);
        var touches = Collect(window).OfType<PlatformEvent.Pointer>().ToList();

        // Finger 70 gets 1 and 80 gets 2. When 70 leaves, 1 is free and goes to 90, while 80 stays
        // 2 although it is now the older one. The end of 70 must still carry its 1, so the number
        // is freed only after that event is made.
        Assert.Equal(
            [(1, TouchPhase.Began), (2, TouchPhase.Began), (1, TouchPhase.Ended), (1, TouchPhase.Began), (2, TouchPhase.Moved)],
            touches.Select(touch => (touch.Id, touch.Phase)));
        // Touch puts each finger at a quarter of the width and a quarter of the height from above,
        // which is three quarters from below.
        Assert.All(touches, touch => Assert.Equal(window.PixelSize.ToVector2() * new Vector2(0.25f, 0.75f), touch.Position));
    }

    /// <summary>Whoever presses it may let it go over another window, which nobody tells of here.</summary>
    [LinuxFact]
    public void Only_the_left_button_touches_and_only_while_the_window_is_looked_at()
    {
        const int left = 1, right = 3;
        using var window = Open(WindowPlace.Usual);
        Click(right, down: true);
        Click(left, down: true);
        Push(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0);
        Push(SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST, 0);
        Push(SDL_EventType.SDL_EVENT_MOUSE_MOTION, 0);
        Click(left, down: false);
        var events = Collect(window);

        // The right button begins no touch. The click at (10, 20) lands 20 pixels below the upper
        // edge, and the first motion, which has only zeros, in the upper left corner. After the
        // focus is lost, neither the second motion nor the release adds anything, so no Ended is
        // to be expected here.
        Assert.Equal(
            [(0, TouchPhase.Began, new Vector2(10, window.PixelSize.Y - 20)), (0, TouchPhase.Moved, new Vector2(0, window.PixelSize.Y))],
            events.OfType<PlatformEvent.Pointer>().Select(touch => (touch.Id, touch.Phase, touch.Position)));
        // SDL's right button, 3, becomes 1 and its left one, 1, becomes 0. The release of the left
        // one is told of here even after the focus is lost, unlike the touch.
        Assert.Equal([1, 0, 0], events.OfType<PlatformEvent.MouseButton>().Select(click => click.Button));
    }

    /// <summary>What opens for a mouse near an edge would stay open while the player works in another window.</summary>
    [LinuxFact]
    public void A_mouse_that_leaves_the_window_points_at_nothing_in_it()
    {
        using var window = Open(WindowPlace.Usual);
        Push(SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE, 0);
        var events = Collect(window);

        var place = Assert.Single(events.OfType<PlatformEvent.MouseMoved>()).Position;
        // One move to a point right of the window and below its lower edge stands for "nowhere",
        // so whoever compares places needs no special case.
        Assert.True(place.X > window.PixelSize.X && place.Y < 0, $"{place}");
    }

    /// <summary>
    /// ScreenSleep needs the video part of SDL but no window. The screen saver is switched on
    /// first, so that the result doesn't hang on what an earlier test left behind.
    /// </summary>
    [LinuxFact]
    public void The_screen_stays_awake_only_for_who_has_the_game_in_front_of_them()
    {
        Begin();
        SDL3.SDL_EnableScreenSaver();
        var sleep = new ScreenSleep();
        Assert.True(MaySleep(isLookedAt: true), "nobody has asked for it yet");
        sleep.Prevent();
        Assert.False(MaySleep(isLookedAt: true));
        Assert.True(MaySleep(isLookedAt: false));
        Assert.False(MaySleep(isLookedAt: true));

        bool MaySleep(bool isLookedAt)
        {
            // The setting is read only after Follow, so the checks cover wish and focus together:
            // the screen is kept awake when Prevent was called and the window is looked at, and
            // the wish outlives a while without focus.
            sleep.Follow(isLookedAt);
            return SDL3.SDL_ScreenSaverEnabled();
        }
    }

    /// <summary>The first request may only lead to a question, and whoever logs out doesn't answer it.</summary>
    [LinuxFact]
    public void Whoever_ends_the_program_from_outside_lets_it_save_and_is_asked_nothing()
    {
        var folder = Directory.CreateTempSubdirectory("cove-end-").FullName;
        using (var game = TestLoop.Start())
        using (var window = Open(WindowPlace.Usual))
        using (var running = RunningGame.Claim(folder)!)
        using (var end = new EndOfSession(window))
        {
            var (platform, events) = (new DesktopPlatform(window, running, end, cardName: ""), new List<PlatformEvent>());
            platform.CollectEvents(events);
            Assert.Empty(events.OfType<PlatformEvent.QuitRequested>());

            // The signal goes to the process of the tests itself. Its usual effect is to end the
            // process, so something has to be listening before it is sent. It arrives at a time of
            // its own, hence the waiting.
            using var outside = Process.Start("sh", ["-c", $"kill -TERM {Environment.ProcessId}"]);
            Patience.Until(() =>
            {
                platform.CollectEvents(events);
                return events.OfType<PlatformEvent.QuitRequested>().Any();
            }, "the game hears of it");
            platform.CollectEvents(events);
            // The list isn't emptied between the calls, so 2 is the sum: one request ended the
            // waiting, and the next collecting added another.
            Assert.Equal(2, events.OfType<PlatformEvent.QuitRequested>().Count());
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Else it would count as held, and the next press of it would be lost.</summary>
    [LinuxFact]
    public void A_key_that_is_let_go_while_Alt_is_held_is_told_of()
    {
        using var window = Open(WindowPlace.Usual);
        Press(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_NONE, down: true);
        Press(SDL_Keycode.SDLK_RETURN, SDL_Keymod.SDL_KMOD_LALT, down: false);
        var keys = Collect(window).OfType<PlatformEvent.KeyChanged>();
        // The release carries Alt but must still arrive as a release of Enter, and it mustn't
        // switch to full screen either.
        Assert.Equal([(Key.Enter, true), (Key.Enter, false)], keys.Select(change => (change.Key, change.Down)));
        Assert.False(window.FullScreen);
    }

    /// <summary>Whoever has a German keyboard and Windows may write "@" with Control, Alt and Q. They don't want to quit.</summary>
    [Fact]
    public void Control_together_with_Alt_writes_letters()
    {
        Assert.True(KeyMap.HasControl(SDL_Keymod.SDL_KMOD_LCTRL));
        Assert.False(KeyMap.HasControl(SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_LALT));
    }

    /// <summary>
    /// The letters are the first and the last, and F13 lies just past the last function key that is
    /// known. A key without a name of its own becomes Key.None.
    /// </summary>
    [Theory]
    [InlineData(SDL_Keycode.SDLK_A, Key.A)]
    [InlineData(SDL_Keycode.SDLK_Z, Key.Z)]
    [InlineData(SDL_Keycode.SDLK_9, Key.Digit9)]
    [InlineData(SDL_Keycode.SDLK_F12, Key.F12)]
    [InlineData(SDL_Keycode.SDLK_F13, Key.None)]
    public void Keys_are_known_by_what_is_written_on_them(SDL_Keycode code, Key key) => Assert.Equal(key, KeyMap.Of(code));

    /// <summary>
    /// The hint has to come before SDL_Init, which chooses the driver. SDL counts its starts, so a
    /// second call in the same process succeeds too.
    /// </summary>
    private static void Begin()
    {
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        Assert.True(SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), SDL3.SDL_GetError());
    }

    private static DesktopWindow Open(WindowPlace place)
    {
        Begin();
        return DesktopWindow.Open(place, 0)!;
    }

    /// <summary>
    /// Each call makes a new WindowEvents, which knows of no finger, pressed button or earlier
    /// pinch. A gesture must therefore be pushed completely before one single call.
    /// </summary>
    private static List<PlatformEvent> Collect(DesktopWindow window)
    {
        var events = new List<PlatformEvent>();
        new WindowEvents(window).Collect(events);
        return events;
    }

    /// <summary>
    /// SDL gives fingers as fractions of the window, not as pixels. The event is copied into the
    /// queue, so the address of a local variable is enough, here and in the methods below.
    /// </summary>
    private static unsafe void Touch(SDL_EventType type, int finger)
    {
        var happened = new SDL_Event { tfinger = new() { type = type, fingerID = (SDL_FingerID)finger, x = 0.25f, y = 0.25f } };
        Assert.True(SDL3.SDL_PushEvent(&happened));
    }

    private static unsafe void Click(byte button, bool down)
    {
        var type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP;
        var happened = new SDL_Event { button = new() { type = type, button = button, down = down, x = 10, y = 20 } };
        Assert.True(SDL3.SDL_PushEvent(&happened));
    }

    /// <summary>
    /// The held keys travel in the event itself; the keyboard state that SDL keeps is left alone.
    /// </summary>
    private static unsafe void Press(SDL_Keycode key, SDL_Keymod held, bool down)
    {
        var type = down ? SDL_EventType.SDL_EVENT_KEY_DOWN : SDL_EventType.SDL_EVENT_KEY_UP;
        var happened = new SDL_Event { key = new() { type = type, key = key, mod = held, down = down } };
        Assert.True(SDL3.SDL_PushEvent(&happened));
    }

    /// <summary>
    /// SDL_Event is a union, in which the kinds share their memory. With a scale of 0 everything
    /// but the type is zero, so this also serves for motions, lost focus and a mouse that leaves.
    /// </summary>
    private static unsafe void Push(SDL_EventType type, float scale)
    {
        var happened = new SDL_Event { pinch = new() { type = type, scale = scale } };
        Assert.True(SDL3.SDL_PushEvent(&happened));
    }
}
