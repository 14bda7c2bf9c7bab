using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

public static class FarSkyFiles
{
    /// <summary>Far things are soft: fewer pixels than the screen has are enough.</summary>
    private const float Scale = 0.75f;
    private const int Quality = 70;

    public static void Save(string art)
    {
        foreach (var hour in SkyHour.All)
        {
            using var surface = SKSurface.Create(new SKImageInfo((int)(FarSky.Width * Scale), (int)(FarSky.Height * Scale)));
            surface.Canvas.Scale(Scale);
            if (hour.IsMirrored) surface.Canvas.Scale(-1, 1, FarSky.Width / 2f, 0);
            new FarSky(surface.Canvas, hour).Paint();
            using var image = surface.Snapshot();
            using var file = image.Encode(SKEncodedImageFormat.Webp, Quality);
            File.WriteAllBytes(Path.Combine(art, "posters", "skies", hour.Map + ".webp"), file.ToArray());
        }
    }
}
