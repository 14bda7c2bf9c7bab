using SkiaSharp;

namespace BrindleCove.Desktop;

/// <summary>
/// Copies a picture into the window without Skia, which first writes a program for the card and has it translated. The first picture of the
/// game would wait for that.
/// </summary>
internal static unsafe class GlCopy
{
    private const int Texture = 0x0DE1;
    private const int Rgba = 0x1908; // in what order is left to the driver: with the one that the window has, it really only copies
    private const int Bgra = 0x80E1;
    private const int Bytes = 0x1401;
    private const int Source = 0x8CA8;
    private const int Target = 0x8CA9;
    private const int Attached = 0x8CE0;
    private const int Colours = 0x4000;
    private const int Nearest = 0x2600;
    private const int Linear = 0x2601;

    /// <param name="picture">Of the kind <see cref="SKColorType.Bgra8888"/>.</param>
    /// <param name="place">In the window. What lies beyond its edges isn't seen, the rest of it becomes black.</param>
    /// <param name="windowHeight">OpenGL counts from below.</param>
    public static void Draw(SKPixmap picture, SKRectI place, int windowHeight)
    {
        uint texture, frame;
        ((delegate* unmanaged<int, uint*, void>)GlSurface.Find("glGenTextures"))(1, &texture);
        ((delegate* unmanaged<int, uint, void>)GlSurface.Find("glBindTexture"))(Texture, texture);
        ((delegate* unmanaged<int, int, int, int, int, int, int, int, nint, void>)GlSurface.Find("glTexImage2D"))(
            Texture, 0, Rgba, picture.Width, picture.Height, 0, Bgra, Bytes, picture.GetPixels());
        ((delegate* unmanaged<int, uint*, void>)GlSurface.Find("glGenFramebuffers"))(1, &frame);
        var bind = (delegate* unmanaged<int, uint, void>)GlSurface.Find("glBindFramebuffer");
        bind(Source, frame);
        ((delegate* unmanaged<int, int, int, uint, int, void>)GlSurface.Find("glFramebufferTexture2D"))(
            Source, Attached, Texture, texture, 0);

        bind(Target, 0);
        ((delegate* unmanaged<float, float, float, float, void>)GlSurface.Find("glClearColor"))(0, 0, 0, 1);
        ((delegate* unmanaged<int, void>)GlSurface.Find("glClear"))(Colours);
        ((delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)GlSurface.Find("glBlitFramebuffer"))(
            0, 0, picture.Width, picture.Height, place.Left, windowHeight - place.Top, place.Right, windowHeight - place.Bottom, Colours,
            place.Size == picture.Info.Size ? Nearest : Linear);

        ((delegate* unmanaged<int, uint*, void>)GlSurface.Find("glDeleteFramebuffers"))(1, &frame);
        ((delegate* unmanaged<int, uint*, void>)GlSurface.Find("glDeleteTextures"))(1, &texture);
    }
}
