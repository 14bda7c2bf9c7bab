using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// Windows asks each window whether the session may end, and then ends all programs on the spot. The game says no, saves and is gone, and
/// Windows goes on by itself.
/// </summary>
internal sealed unsafe partial class WindowsLogout : IDisposable
{
    private const uint Question = 0x11; // WM_QUERYENDSESSION
    private const nint No = 0;
    private const int Listener = -4; // GWLP_WNDPROC

    private readonly Action _asked;
    private readonly nint _window;
    private readonly nint _before;
    private readonly Hearing _hearing; // held as long as Windows may call it

    private delegate nint Hearing(nint window, uint message, nint first, nint second);

    /// <param name="window">Listens for the game.</param>
    /// <param name="asked">Is told on the thread of the window.</param>
    public WindowsLogout(DesktopWindow window, Action asked)
    {
        _asked = asked;
        _hearing = Hear;
        _window = SDL_GetPointerProperty(SDL_GetWindowProperties(window.Handle), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _before = SetWindowLongPtrW(_window, Listener, Marshal.GetFunctionPointerForDelegate(_hearing));
    }

    public void Dispose() => SetWindowLongPtrW(_window, Listener, _before);

    private nint Hear(nint window, uint message, nint first, nint second)
    {
        if (message != Question) return CallWindowProcW(_before, window, message, first, second);
        _asked();
        return No;
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowLongPtrW(nint window, int what, nint value);

    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint listener, nint window, uint message, nint first, nint second);
}
