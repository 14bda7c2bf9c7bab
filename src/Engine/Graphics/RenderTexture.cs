using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>A picture that the game draws itself, such as the still map behind a large popup.</summary>
public class RenderTexture : Texture
{
    private SKSurface? _surface;
    private SKImage? _image;
    private Vector2I _size;

    public RenderTexture(int width, int height) => _size = new(width, height);

    /// <summary>More than 256 steps of each colour, for a picture that is much enlarged.</summary>
    public bool HasFineColors { get; init; }

    public override Vector2I Size => _size;
    public override SKImage? Image => _image ??= _surface?.Snapshot();

    /// <summary>Lets the memory go; the next drawing takes it again.</summary>
    public void Release()
    {
        _image?.Dispose();
        _surface?.Dispose();
        (_image, _surface) = (null, null);
    }

    public void Resize(int width, int height)
    {
        if (_size == new Vector2I(width, height)) return;
        Release();
        _size = new(width, height);
    }

    /// <summary>Replaces what the texture shows. The canvas is valid inside the call only.</summary>
    public void Draw(GRContext? graphics, Action<SKCanvas> draw) => DrawOver(graphics, canvas =>
    {
        canvas.Clear();
        draw(canvas);
    });

    /// <summary>As <see cref="Draw"/>, but what the texture shows already stays beneath.</summary>
    public void DrawOver(GRContext? graphics, Action<SKCanvas> draw)
    {
        var isNew = _surface == null;
        _surface ??= CreateSurface(graphics);
        _image?.Dispose();
        _image = null;
        if (isNew) _surface.Canvas.Clear();
        draw(_surface.Canvas);
        _surface.Flush();
    }

    protected override void Dispose(bool disposing) => Release();

    private SKSurface CreateSurface(GRContext? graphics)
    {
        // The processor copies its own kind much faster
        var pixels = graphics == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888;
        if (HasFineColors) pixels = SKColorType.RgbaF16;
        var info = new SKImageInfo(Math.Max(_size.X, 1), Math.Max(_size.Y, 1), pixels, SKAlphaType.Premul);
        var surface = graphics == null ? SKSurface.Create(info) : SKSurface.Create(graphics, false, info);
        return surface ?? throw new InvalidOperationException($"No room for a picture of {_size}");
    }
}
