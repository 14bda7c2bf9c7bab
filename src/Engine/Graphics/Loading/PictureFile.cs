using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>A picture file of any kind that Skia knows.</summary>
public static class PictureFile
{
    /// <summary>For any thread.</summary>
    public static SKImage Read(string path)
    {
        using var pixels = SKBitmap.Decode(path) ?? throw new InvalidDataException($"No picture in {path}");
        pixels.SetImmutable(); // or the picture would be a copy of them
        return SKImage.FromBitmap(pixels);
    }
}
