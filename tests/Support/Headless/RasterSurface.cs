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

    public SKCanvas Begin() => IsPainting ? _surface.Canvas : _nowhere;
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
