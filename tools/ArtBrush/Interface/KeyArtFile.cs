/*
 * Paints the key art onto a raster surface, loading props as SVGs from the art folder, and writes
 * a WebP to its posters subfolder, which must already exist.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

public static class KeyArtFile
{
    private const int Width = 2560;
    private const int Height = 1440;
    private const int Quality = 90;

    public static void Save(string art)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        // One factor fits both axes: 2560 / 1920 and 1440 / 1080 are both 4 / 3.
        surface.Canvas.Scale(Width / 1920f);
        new KeyArt(surface.Canvas, name => new Prop(SvgPicture.Load(Path.Combine(art, name + ".svg")))).Paint();
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Webp, Quality);
        File.WriteAllBytes(Path.Combine(art, "posters", "key-art.webp"), file.ToArray());
    }
}
