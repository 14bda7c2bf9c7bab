using SkiaSharp;

namespace BrindleCove.Engine.Graphics.Loading;

/// <summary>A picture file of any kind that Skia knows.</summary>
public static class PictureFile
{
    /// <summary>For any thread.</summary>
    public static SKImage Read(string path)
    {
        using var file = SKImage.FromEncodedData(path) ?? throw new InvalidDataException($"No picture in {path}");
        return file.ToRasterImage(ensurePixelData: true);
    }
}
