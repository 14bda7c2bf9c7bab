using BrindleCove.Engine.Objects;
using SkiaSharp;

namespace BrindleCove.Engine.Graphics;

/// <summary>A picture held in memory: a downloaded portrait, or an empty one until that is there.</summary>
public sealed class Texture2D : Texture
{
    private SKBitmap _pixels;
    private SKImage? _image;

    public Texture2D(int width, int height) => _pixels = Blank(width, height);

    private Texture2D(SKBitmap pixels) => _pixels = pixels;

    public override Vector2I Size => new(_pixels.Width, _pixels.Height);
    public override SKImage? Image => _pixels.IsEmpty ? null : _image ??= SKImage.FromBitmap(_pixels);

    /// <summary>Reads a JPEG or PNG; null when the bytes are no picture.</summary>
    public static Texture2D? Decode(byte[] file)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        return codec != null && SKBitmap.Decode(codec) is { } pixels ? new Texture2D(pixels) : null;
    }

    /// <summary>Scales the picture smoothly to the new size.</summary>
    public void ResizeTexture(int width, int height)
    {
        if (Size == new Vector2I(width, height)) return;
        var resized = Blank(width, height);
        if (!_pixels.IsEmpty && !resized.IsEmpty)
            _pixels.ScalePixels(resized, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        _pixels.Dispose();
        _pixels = resized;
        Forget();
    }

    public byte[] ToJpeg(int quality)
    {
        using var data = _pixels.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data?.ToArray() ?? throw new InvalidOperationException($"A picture of {Size} can't be written");
    }

    protected override void Dispose(bool disposing)
    {
        Forget();
        _pixels.Dispose();
        _pixels = Blank(0, 0); // asked for the old ones, Skia would crash
    }

    private static SKBitmap Blank(int width, int height) =>
        width > 0 && height > 0 ? new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul) : new SKBitmap();

    private void Forget()
    {
        _image?.Dispose();
        _image = null;
    }
}
