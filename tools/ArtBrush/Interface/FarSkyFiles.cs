using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>All that is painted for the first pictures of islands: skies, far woods and near plants.</summary>
public static class FarSkyFiles
{
    /// <summary>Far things are soft: fewer pixels than the screen has are enough.</summary>
    private const float Far = 0.75f;
    private const float Near = 1;
    private const int Quality = 70;

    public static void Save(string art)
    {
        var props = new Dictionary<string, Prop>(StringComparer.Ordinal);
        foreach (var hour in SkyHour.All)
        {
            Save(art, hour, "", Far, new(FarSky.Width, FarSky.Height), canvas => new FarSky(canvas, hour).Paint());
            Save(art, hour, "-woods", Far, new(FarTrees.Width, FarTrees.Height), canvas => new FarTrees(canvas, Find, hour).Paint());
            Save(art, hour, "-near", Near, new(NearPlants.Width, NearPlants.Height), canvas => new NearPlants(canvas, Find, hour).Paint());
        }

        Prop Find(string name) =>
            props.TryGetValue(name, out var known) ? known : props[name] = new(SvgPicture.Load(Path.Combine(art, "world", name + ".svg")));
    }

    private static void Save(string art, SkyHour hour, string kind, float scale, SKSizeI size, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(size.Width * scale), (int)(size.Height * scale)));
        surface.Canvas.Scale(scale);
        if (hour.IsMirrored) surface.Canvas.Scale(-1, 1, size.Width / 2f, 0);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var file = image.Encode(SKEncodedImageFormat.Webp, Quality);
        File.WriteAllBytes(Path.Combine(art, "posters", "skies", hour.Map + kind + ".webp"), file.ToArray());
    }
}
