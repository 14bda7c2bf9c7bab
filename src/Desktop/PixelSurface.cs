using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Draws with the processor and hands the finished picture to the desktop: slow, but it works everywhere.</summary>
public sealed unsafe class PixelSurface(DesktopWindow window) : ISurface, IDisposable
{
    private readonly SKPixmap _pixels = new();
    private SKSurface? _surface;
    private Vector2I _size;

    public Vector2I Size => window.PixelSize;
    public GRContext? Graphics => null;

    public SKCanvas Begin()
    {
        if (_surface == null || _size != Size)
        {
            _surface?.Dispose();
            _size = Size;
            _surface = SKSurface.Create(new SKImageInfo(_size.X, _size.Y, SKColorType.Bgra8888, SKAlphaType.Premul));
        }
        return _surface!.Canvas;
    }

    public void Present()
    {
        var target = SDL_GetWindowSurface(window.Handle);
        if (target == null) return; // in the middle of a change of size
        _surface!.PeekPixels(_pixels); // each time, for they may have moved
        var picture =
            SDL_CreateSurfaceFrom(_size.X, _size.Y, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, _pixels.GetPixels(), _pixels.RowBytes);
        SDL_BlitSurface(picture, null, target, null);
        SDL_DestroySurface(picture);
        SDL_UpdateWindowSurface(window.Handle);
    }

    public void Dispose()
    {
        _pixels.Dispose();
        _surface?.Dispose();
    }
}
