using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>The game's window on the desktop: its place, size and icon. What is in it belongs to the surfaces.</summary>
public sealed unsafe class DesktopWindow : IDisposable
{
    private const string Title = "Brindle Cove";

    /// <summary>Under Windows, where the desktop leaves it to the game to find room for it. In pixels of a usual screen.</summary>
    private const int TitleBarHeight = 32;

    private readonly SettledArea _settled = new();
    private WindowPlace _place;

    /// <summary>Also while it is minimised or full screen: the desktop's own flag is gone by then.</summary>
    private bool _isMaximized;

    /// <summary>Where nobody manages windows, no desktop makes it full screen: it covers the screen by itself.</summary>
    private bool _coversScreen;

    private DesktopWindow(SDL_Window* handle, WindowPlace place)
    {
        Handle = handle;
        _place = place;
        _isMaximized = place.Maximized;
    }

    public SDL_Window* Handle { get; }

    /// <summary>Pixels per unit in which the desktop counts; above 1 on very fine screens.</summary>
    public float Density => SDL_GetWindowPixelDensity(Handle) is > 0 and var density ? density : 1;

    /// <summary>As it was at the last <see cref="LookAgain"/>: drawing asks too often to ask the desktop each time.</summary>
    public Vector2I PixelSize { get; private set; }

    /// <summary>The player has it in front of them.</summary>
    public bool HasFocus => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    public float Dpi => 96 * (SDL_GetWindowDisplayScale(Handle) is > 0 and var scale ? scale : 1);

    public bool FullScreen
    {
        get => _coversScreen || Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            if (value && !FullScreen) NotePlace();
            if (value) FillScreen();
            else LeaveFullScreen();
        }
    }

    /// <summary>None: the desktop doesn't give one of this kind.</summary>
    public static DesktopWindow? Open(WindowPlace place, SDL_WindowFlags kind)
    {
        var flags = kind | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var screen = place is { X: { } x, Y: { } y } ? ScreenAt(x, y) : null;
        var (width, height) = SizeOn(screen ?? SDL_GetPrimaryDisplay(), place);
        var handle = SDL_CreateWindow(Title, width, height, flags);
        if (handle == null) return null;

        var window = new DesktopWindow(handle, place);
        SDL_SetWindowMinimumSize(handle, WindowPlace.MinimumWidth, WindowPlace.MinimumHeight);
        if (screen != null) SDL_SetWindowPosition(handle, place.X!.Value, place.Y!.Value);
        // On the screen where it stands: from now on it can't be moved. The first picture needs its size.
        if (place.Maximized && SDL_MaximizeWindow(handle)) SDL_SyncWindow(handle);
        if (place.FullScreen) window.FillScreen();
        window.LookAgain();
        return window;
    }

    /// <summary>Notes what may have changed since the last time.</summary>
    public void LookAgain()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Handle, &width, &height);
        PixelSize = new(Math.Max(width, 1), Math.Max(height, 1));
        if (!Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN))
            _isMaximized = Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED);
        if (_coversScreen && Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) UncoverScreen(); // the desktop has filled it after all
        if (IsFree) _settled.Note(Area, SDL_GetTicks());
    }

    public void ComeForward()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) SDL_RestoreWindow(Handle);
        SDL_RaiseWindow(Handle);
    }

    /// <summary>Where the window is now; full screen, maximised or minimised, where it was before.</summary>
    public WindowPlace NotePlace()
    {
        var now = Area;
        if ((IsFree ? now : _settled.Area) is var (left, top, width, height)) _place = new(left, top, width, height, false, false);
        // Dragged to the upper edge of another screen, it has never stood there before.
        var isElsewhere = _place is { X: { } x, Y: { } y } && ScreenAt(x, y) != SDL_GetDisplayForWindow(Handle);
        if (isElsewhere && Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED)) _place = _place with { X = now.X, Y = now.Y };
        return _place = _place with { FullScreen = FullScreen, Maximized = _isMaximized };
    }

    /// <summary>Takes a while, and can wait until there is something in the window.</summary>
    public void SetIcon()
    {
        using var file = typeof(DesktopWindow).Assembly.GetManifestResourceStream("app-icon.png");
        using var picture = SKBitmap.Decode(file);
        using var icon = picture.Resize(new SKImageInfo(128, 128, SKColorType.Rgba8888, SKAlphaType.Unpremul),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        var surface =
            SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(Handle, surface);
        SDL_DestroySurface(surface);
    }

    public void Dispose() => SDL_DestroyWindow(Handle);

    /// <summary>The player can move it and change its size.</summary>
    private bool IsFree => !_coversScreen
        && !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    private RectI Area
    {
        get
        {
            int x, y, width, height;
            SDL_GetWindowPosition(Handle, &x, &y);
            SDL_GetWindowSize(Handle, &width, &height);
            return new(x, y, width, height);
        }
    }

    private bool Has(SDL_WindowFlags anyOf) => (SDL_GetWindowFlags(Handle) & anyOf) != 0;

    private void FillScreen()
    {
        SDL_SetWindowFullscreen(Handle, true);
        if (SDL_SyncWindow(Handle) || Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) return;
        SDL_Rect screen;
        _coversScreen = SDL_GetDisplayBounds(SDL_GetDisplayForWindow(Handle), &screen);
        if (!_coversScreen) return;
        MoveTo(new(screen.x, screen.y, screen.w, screen.h));
        SDL_SyncWindow(Handle);
    }

    private void LeaveFullScreen()
    {
        SDL_SetWindowFullscreen(Handle, false);
        if (!_coversScreen) return;
        UncoverScreen();
        SDL_SyncWindow(Handle);
    }

    /// <summary>Takes its old place. If it is full screen by now, it does so once it no longer is.</summary>
    private void UncoverScreen()
    {
        _coversScreen = false;
        MoveTo(new(_place.X ?? 0, _place.Y ?? 0, _place.Width, _place.Height));
    }

    private void MoveTo(RectI area)
    {
        SDL_SetWindowSize(Handle, area.Width, area.Height);
        SDL_SetWindowPosition(Handle, area.X, area.Y);
    }

    /// <summary>Where the title bar of a window at that place is within reach. None: that screen is gone since the last time.</summary>
    private static SDL_DisplayID? ScreenAt(int x, int y)
    {
        var corner = new SDL_Point { x = x + 64, y = y + 8 };
        using var screens = SDL_GetDisplays();
        for (var i = 0; i < (screens?.Count ?? 0); i++)
        {
            SDL_Rect area;
            if (!SDL_GetDisplayBounds(screens![i], &area)) continue;
            if (corner.x >= area.x && corner.x < area.x + area.w && corner.y >= area.y && corner.y < area.y + area.h) return screens[i];
        }
        return null;
    }

    /// <summary>
    /// Some desktops count in pixels, and on a fine screen the first window would be tiny. One that the player has left stays as large as
    /// it was, if there is room: the screen that has taken the place of the last one may be smaller.
    /// </summary>
    private static (int Width, int Height) SizeOn(SDL_DisplayID screen, WindowPlace place)
    {
        var scale = SDL_GetDisplayContentScale(screen) is > 0 and var known ? known : 1;
        var growth = place.X == null ? scale : 1;
        var (width, height) = ((int)(place.Width * growth), (int)(place.Height * growth));
        SDL_Rect area;
        if (!SDL_GetDisplayUsableBounds(screen, &area)) return (width, height);
        if (OperatingSystem.IsWindows()) area.h -= (int)(TitleBarHeight * scale);
        return (Math.Min(width, area.w), Math.Min(height, area.h));
    }
}
