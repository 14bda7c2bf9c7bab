using System.Runtime.InteropServices;
using BrindleCove.Desktop;
using SDL;
using SkiaSharp;

namespace BrindleCove.Benchmarks.Frame;

/// <summary>
/// A surface on the graphics card whose last step, the drawing itself, goes nowhere. What remains is the work of the
/// game and of Skia, without the driver's, which differs from machine to machine.
/// </summary>
internal sealed unsafe class DriverlessSurface : ISurface, IDisposable
{
    private const int IndicesOfPiece = 6;

    private readonly DesktopWindow _window;
    private readonly GlSurface _surface;

    private DriverlessSurface(DesktopWindow window, GlSurface surface) => (_window, _surface) = (window, surface);

    public Vector2I Size => _surface.Size;
    public GRContext? Graphics => _surface.Graphics;

    /// <summary>How often the graphics card would have been told to draw something, and how many rectangles that were.</summary>
    public static (int Calls, int Pieces) Drawn { get; private set; }

    public static DriverlessSurface Open()
    {
        if (Environment.GetEnvironmentVariable("DISPLAY") == null) SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        if (!SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException(SDL3.SDL_GetError());
        GlSurface.Prepare();
        var window = DesktopWindow.Open(WindowPlace.Usual, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (window == null || GlSurface.Create(window, Find) is not { } surface)
            throw new InvalidOperationException($"No OpenGL: {SDL3.SDL_GetError()}");
        return new(window, surface);
    }

    public SKCanvas Begin() => _surface.Begin();

    /// <summary>All but the swap, which waits for the screen.</summary>
    public void Present()
    {
        Graphics!.Flush();
        Graphics.Submit(false);
    }

    public void Dispose()
    {
        _surface.Dispose();
        _window.Dispose();
        SDL3.SDL_Quit();
    }

    private static nint Find(string function) => function switch
    {
        "glDrawBuffer" or "glDrawBuffers" => GlSurface.Find(function),
        "glDrawRangeElements" => (nint)(delegate* unmanaged<uint, uint, uint, int, void>)&DrawRange,
        _ when function.StartsWith("glDrawElements", StringComparison.Ordinal) => (nint)(delegate* unmanaged<uint, int, void>)&DrawIndices,
        _ when function.StartsWith("glDraw", StringComparison.Ordinal) => (nint)(delegate* unmanaged<void>)&DrawStrip,
        "glClear" or "glGenerateMipmap" or "glBlitFramebuffer" => (nint)(delegate* unmanaged<void>)&FillNothing,
        _ => GlSurface.Find(function),
    };

    [UnmanagedCallersOnly]
    private static void DrawRange(uint mode, uint first, uint last, int count) => Note(count / IndicesOfPiece);

    [UnmanagedCallersOnly]
    private static void DrawIndices(uint mode, int count) => Note(count / IndicesOfPiece);

    /// <summary>Skia draws a single rectangle so.</summary>
    [UnmanagedCallersOnly]
    private static void DrawStrip() => Note(1);

    /// <summary>A driver without a card would do it here, and let the game wait.</summary>
    [UnmanagedCallersOnly]
    private static void FillNothing() { }

    private static void Note(int pieces) => Drawn = (Drawn.Calls + 1, Drawn.Pieces + pieces);
}
