/*
 * Translates SDL key codes into the game's keys and recognises the combinations for full screen
 * and quitting. Of asks the table first, then treats the Mac's command keys, then works out
 * letters, digits and function keys from their distance to the first of their row. Nothing here
 * keeps state between calls.
 */
using SDL;

namespace BrindleCove.Desktop;

/// <summary>The game's names for the keys. What is written on the key counts, not its place.</summary>
public static class KeyMap
{
    /// <summary>
    /// Left and right modifiers, and the keys of the number pad listed here, share one name, so the
    /// game can't tell them apart. The equals key counts as Plus, because on many keyboards the
    /// plus sign is on it and needs Shift.
    /// </summary>
    private static readonly Dictionary<SDL_Keycode, Key> Named = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = Key.Escape,
        [SDL_Keycode.SDLK_RETURN] = Key.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        [SDL_Keycode.SDLK_TAB] = Key.Tab,
        [SDL_Keycode.SDLK_SPACE] = Key.Space,
        [SDL_Keycode.SDLK_BACKSPACE] = Key.Backspace,
        [SDL_Keycode.SDLK_DELETE] = Key.Delete,
        [SDL_Keycode.SDLK_INSERT] = Key.Insert,
        [SDL_Keycode.SDLK_LEFT] = Key.Left,
        [SDL_Keycode.SDLK_RIGHT] = Key.Right,
        [SDL_Keycode.SDLK_UP] = Key.Up,
        [SDL_Keycode.SDLK_DOWN] = Key.Down,
        [SDL_Keycode.SDLK_HOME] = Key.Home,
        [SDL_Keycode.SDLK_END] = Key.End,
        [SDL_Keycode.SDLK_PAGEUP] = Key.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = Key.PageDown,
        [SDL_Keycode.SDLK_LSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
        [SDL_Keycode.SDLK_LCTRL] = Key.Control,
        [SDL_Keycode.SDLK_RCTRL] = Key.Control,
        [SDL_Keycode.SDLK_LALT] = Key.Alt,
        [SDL_Keycode.SDLK_RALT] = Key.Alt,
        [SDL_Keycode.SDLK_PLUS] = Key.Plus,
        [SDL_Keycode.SDLK_EQUALS] = Key.Plus,
        [SDL_Keycode.SDLK_KP_PLUS] = Key.Plus,
        [SDL_Keycode.SDLK_MINUS] = Key.Minus,
        [SDL_Keycode.SDLK_KP_MINUS] = Key.Minus,
    };

    // The Mac's command key does what Control does elsewhere.
    private static bool CommandIsControl => OperatingSystem.IsMacOS();

    /// <summary>Not together with Alt: so Windows writes letters, "@" by a German Q and "ą" by a Polish A.</summary>
    public static bool HasControl(SDL_Keymod held) => (held & SDL_Keymod.SDL_KMOD_ALT) == 0
        && (held & (CommandIsControl ? SDL_Keymod.SDL_KMOD_GUI | SDL_Keymod.SDL_KMOD_CTRL : SDL_Keymod.SDL_KMOD_CTRL)) != 0;

    /// <summary>
    /// The mask holds the bits of both Alt keys, so either one is enough.
    /// </summary>
    public static bool IsFullScreen(SDL_Keycode code, SDL_Keymod held) =>
        code == SDL_Keycode.SDLK_F11
            || (code is (SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER) && (held & SDL_Keymod.SDL_KMOD_ALT) != 0);

    /// <summary>A Mac says so by itself.</summary>
    public static bool IsQuit(SDL_Keycode code, SDL_Keymod held) => !CommandIsControl && code == SDL_Keycode.SDLK_Q && HasControl(held);

    /// <summary>
    /// Gives Key.None for a code that has no name here.
    /// </summary>
    public static Key Of(SDL_Keycode code)
    {
        if (Named.TryGetValue(code, out var key)) return key;
        // Must agree with HasControl, which also takes the command key for Control on a Mac. On
        // other systems this key ends as None.
        if (CommandIsControl && code is (SDL_Keycode.SDLK_LGUI or SDL_Keycode.SDLK_RGUI)) return Key.Control;
        // Works only while Key lists its letters without a gap and in the same order: SDLK_C lies
        // 2 after SDLK_A and so becomes Key.A + 2. The digits and function keys below rely on the
        // same.
        if (code is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z) return Key.A + (int)(code - SDL_Keycode.SDLK_A);
        if (code is >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9) return Key.Digit0 + (int)(code - SDL_Keycode.SDLK_0);
        // F12 becomes Key.F1 + 11; F13 and above fall through to None.
        if (code is >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12) return Key.F1 + (int)(code - SDL_Keycode.SDLK_F1);
        return Key.None;
    }
}
