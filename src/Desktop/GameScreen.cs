using SDL;

namespace BrindleCove.Desktop;

/// <summary>A window and what draws in it: the graphics card where it can, else the processor.</summary>
public sealed class GameScreen : IDisposable
{
    private GameScreen(DesktopWindow window, ISurface surface) => (Window, Surface) = (window, surface);

    public DesktopWindow Window { get; }
    public ISurface Surface { get; }
    public string CardName => (Surface as GlSurface)?.CardName ?? "";

    /// <summary>None: this desktop gives no window at all.</summary>
    /// <param name="place">Of the window.</param>
    /// <param name="opened">Is called with the window before OpenGL gets ready for it.</param>
    public static GameScreen? Open(WindowPlace place, Action<DesktopWindow> opened)
    {
        GlSurface.Prepare();
        var window = DesktopWindow.Open(place, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window != null) opened(window);
        if (window != null && GlSurface.Create(window) is { } surface) return new(window, surface);

        window?.Dispose();
        Console.Error.WriteLine($"No OpenGL 3.3 ({SDL3.SDL_GetError()}): the processor draws, which is slow.");
        window = DesktopWindow.Open(place, 0);
        return window == null ? null : new(window, new PixelSurface(window));
    }

    public void Dispose()
    {
        (Surface as IDisposable)?.Dispose();
        Window.Dispose();
    }
}
