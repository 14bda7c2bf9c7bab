using SkiaSharp;

namespace BrindleCove.Support.Headless;

/// <summary>Draws into a picture in memory.</summary>
public sealed class RasterSurface(Vector2I size) : ISurface, IDisposable
{
    private readonly SKNoDrawCanvas _nowhere = new(size.X, size.Y);
    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(size.X, size.Y, SKColorType.Bgra8888, SKAlphaType.Premul));

    public Vector2I Size => size;
    public GRContext? Graphics => null;

    /// <summary>False: frames are prepared but not painted, until a picture is wanted.</summary>
    public bool IsPainting { get; set; } = true;

    /// <summary>Only that much is painted, round the middle: software takes its time over each pixel.</summary>
    public Vector2I? Middle { get; set; }

    public SKCanvas Begin()
    {
        if (!IsPainting) return _nowhere;
        var canvas = _surface.Canvas;
        canvas.RestoreToCount(1);
        canvas.Save();
        if (Middle is { } part) canvas.ClipRect(SKRect.Create((size.X - part.X) / 2f, (size.Y - part.Y) / 2f, part.X, part.Y));
        return canvas;
    }

    public void Present() { }

    /// <summary>What was drawn last.</summary>
    public SKBitmap ToPicture()
    {
        using var image = _surface.Snapshot();
        return SKBitmap.FromImage(image);
    }

    public void Dispose()
    {
        _surface.Dispose();
        _nowhere.Dispose();
    }
}
