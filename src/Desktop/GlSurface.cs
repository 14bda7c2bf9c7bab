using System.Text;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Draws on the graphics card through OpenGL 3.3.</summary>
public sealed unsafe class GlSurface : ISurface, IDisposable
{
    private const uint Rgba8 = 0x8058;
    private const int Vendor = 0x1F00;
    private const int Renderer = 0x1F01;

    /// <summary>Pictures as large as the window that Skia may keep for the next frame: a window that fades in needs half a dozen.</summary>
    private const int LayersKept = 16;

    /// <summary>
    /// What Skia keeps of letters that were drawn, for each of their sizes; a window that pops open shows them in a dozen. With less room,
    /// the letters of each window would drive out those of the others.
    /// </summary>
    private const long BytesOfLetters = 32 << 20;
    private const int SizesOfLetters = 16 << 10;

    private readonly DesktopWindow _window;
    private readonly SDL_GLContextState* _context;
    private readonly GRGlInterface _interface;
    private readonly GRContext _graphics;
    private SKSurface? _surface; // kept, because its canvas alone would not keep it alive
    private Vector2I _size;
    private bool _waitsForScreen = true;

    private GlSurface(DesktopWindow window, SDL_GLContextState* context, GRGlInterface gl, GRContext graphics)
    {
        _context = context;
        (_window, _interface, _graphics) = (window, gl, graphics);
    }

    public Vector2I Size => _window.PixelSize;
    public GRContext? Graphics => _graphics;

    /// <summary>What the driver calls the card.</summary>
    public string CardName => $"{Name(Vendor)} {Name(Renderer)}".Trim();

    /// <summary>Must be called before the window is made.</summary>
    public static void Prepare()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
    }

    /// <summary>None: no OpenGL 3.3 here.</summary>
    /// <param name="find">Gives the address of an OpenGL function; measurements put their own between.</param>
    public static GlSurface? Create(DesktopWindow window, Func<string, nint>? find = null)
    {
        var context = SDL_GL_CreateContext(window.Handle);
        if (context == null) return null;

        SKGraphics.SetFontCacheLimit(BytesOfLetters);
        SKGraphics.SetFontCacheCountLimit(SizesOfLetters);
        SDL_GL_SetSwapInterval(1);
        // Skia also asks for "egl..." names; under X11 they lead to addresses that crash.
        var gl = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : (find ?? Find)(name));
        if (gl != null && GRContext.CreateGl(gl) is { } graphics) return new(window, context, gl, graphics);
        gl?.Dispose();
        SDL_GL_DestroyContext(context);
        return null;
    }

    public static nint Find(string function)
    {
        fixed (byte* name = Encoding.ASCII.GetBytes(function + "\0")) return SDL_GL_GetProcAddress(name);
    }

    public SKCanvas Begin()
    {
        if (_surface == null || _size != Size) Resize();
        return _surface!.Canvas;
    }

    /// <summary>Faster than Skia as long as that is new to the card.</summary>
    public void Copy(SKPixmap picture, SKRectI place)
    {
        GlCopy.Draw(picture, place, Size.Y);
        _graphics.ResetContext(); // Skia must look anew at what it has set
    }

    public void Present()
    {
        WaitForScreen(!GameLoop.IsRunning || !App.IsInHurry);
        _graphics.Flush();
        _graphics.Submit(false);
        SDL_GL_SwapWindow(_window.Handle);
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _graphics.Dispose();
        _interface.Dispose();
        SDL_GL_DestroyContext(_context);
    }

    /// <summary>Whether showing a picture takes until the screen is ready for it.</summary>
    private void WaitForScreen(bool waits)
    {
        if (waits == _waitsForScreen) return;
        _waitsForScreen = waits;
        SDL_GL_SetSwapInterval(waits ? 1 : 0);
    }

    private void Resize()
    {
        _surface?.Dispose();
        _surface = null; // should the next one fail, nobody may draw on this
        _size = Size;
        _graphics.SetResourceCacheLimit(Math.Max(_graphics.GetResourceCacheLimit(), (long)_size.X * _size.Y * LayersKept * sizeof(int)));
        using var target = new GRBackendRenderTarget(_size.X, _size.Y, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        _surface = SKSurface.Create(_graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"The graphics card gives no picture of {_size}");
    }

    private static string Name(int what)
    {
        var get = (delegate* unmanaged<int, byte*>)Find("glGetString");
        return get == null ? "" : System.Runtime.InteropServices.Marshal.PtrToStringUTF8((nint)get(what)) ?? "";
    }
}
