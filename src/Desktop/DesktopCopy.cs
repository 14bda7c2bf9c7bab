using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// Copies a picture into the window without OpenGL. A driver that lets the processor draw takes as long to get ready as all the rest of the
/// start, and there is something to see meanwhile.
/// </summary>
internal static unsafe class DesktopCopy
{
    /// <summary>
    /// Only X lets both draw in the same window, one after the other. Elsewhere a window that has been drawn in may be lost to OpenGL.
    /// </summary>
    public static bool IsPossible => SDL_GetCurrentVideoDriver() == "x11";

    /// <summary>False: the desktop didn't take it.</summary>
    /// <param name="window">Nothing has drawn in it yet.</param>
    /// <param name="picture">Of the kind <see cref="SKColorType.Bgra8888"/>.</param>
    /// <param name="place">In the window. What lies beyond its edges isn't seen, the rest of it becomes black.</param>
    public static bool Draw(DesktopWindow window, SKPixmap picture, SKRectI place)
    {
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8); // or this would wait for OpenGL, too
        var target = SDL_GetWindowSurface(window.Handle);
        SDL_ResetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION);
        if (target == null) return false;

        var source = SDL_CreateSurfaceFrom(
            picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, picture.GetPixels(), picture.RowBytes);
        var area = new SDL_Rect { x = place.Left, y = place.Top, w = place.Width, h = place.Height };
        if (place.Size == picture.Info.Size) SDL_BlitSurface(source, null, target, &area);
        else SDL_BlitSurfaceScaled(source, null, target, &area, SDL_ScaleMode.SDL_SCALEMODE_LINEAR);
        SDL_DestroySurface(source);
        var isShown = SDL_UpdateWindowSurface(window.Handle);
        SDL_DestroyWindowSurface(window.Handle);
        return isShown;
    }
}
