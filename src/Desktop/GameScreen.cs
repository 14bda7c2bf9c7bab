using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>A window and what draws in it: the graphics card where it can, else the processor.</summary>
public sealed class GameScreen : IDisposable
{
    private GameScreen(DesktopWindow window, ISurface surface) => (Window, Surface) = (window, surface);

    public DesktopWindow Window { get; }
    public ISurface Surface { get; }
    public string CardName => (Surface as GlSurface)?.CardName ?? "";

    /// <summary>
    /// To be called before the desktop gets ready. Under X there are two ways to OpenGL, and the younger one is there sooner.
    /// </summary>
    public static void Prepare()
    {
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1"u8);
    }

    /// <summary>None: this desktop gives no window at all.</summary>
    /// <param name="place">Of the window.</param>
    /// <param name="opened">Is called with each window in which OpenGL is tried, before that gets ready. Under X there may be two.</param>
    public static GameScreen? Open(WindowPlace place, Action<DesktopWindow> opened)
    {
        if (OpenWithCard(place, opened) is { } screen) return screen;
        if (SDL_GetCurrentVideoDriver() == "x11" && TakeOldWay() && OpenWithCard(place, opened) is { } other) return other;

        Terminal.Complain($"No OpenGL 3.3 ({SDL_GetError()}): the processor draws, which is slow.");
        return DesktopWindow.Open(place, 0) is { } window ? new(window, new PixelSurface(window)) : null;
    }

    public void Dispose()
    {
        (Surface as IDisposable)?.Dispose();
        Window.Dispose();
    }

    private static GameScreen? OpenWithCard(WindowPlace place, Action<DesktopWindow> opened)
    {
        GlSurface.Prepare();
        if (DesktopWindow.Open(place, SDL_WindowFlags.SDL_WINDOW_OPENGL) is not { } window) return null;
        opened(window);
        if (GlSurface.Create(window) is { } surface) return new(window, surface);
        window.Dispose();
        return null;
    }

    /// <summary>The desktop chooses the way to OpenGL while it gets ready.</summary>
    private static bool TakeOldWay()
    {
        SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "0"u8);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
