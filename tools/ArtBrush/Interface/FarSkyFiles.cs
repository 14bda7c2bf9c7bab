using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The paintings for the first pictures of islands: what lies behind the party, and what stands before it.</summary>
public static class FarSkyFiles
{
    private const int Quality = 82;

    /// <param name="islands">None: all.</param>
    public static void Save(string art, string[] islands)
    {
        Parallel.ForEach(IslandScene.All(art).Where(island => islands.Length == 0 || islands.Contains(island.Map)), island =>
        {
            Save(art, island.Map, island.Scene, painter => painter.Paint());
            Save(art, island.Map + "-near", island.Scene, painter => painter.PaintNear());
        });
    }

    /// <summary>Whole pictures with somebody in them, to be looked at.</summary>
    public static void Sketch(string art, string folder, string[] islands) =>
        Parallel.ForEach(IslandScene.All(art).Where(island => islands.Length == 0 || islands.Contains(island.Map)), island =>
            Save(Path.Combine(folder, island.Map + ".png"), SKEncodedImageFormat.Png, art, island.Scene, painter =>
            {
                painter.Paint();
                painter.PaintParty();
                painter.PaintNear();
            }));

    private static void Save(string art, string name, IslandScene scene, Action<ScenePainter> paint) =>
        Save(Path.Combine(art, "posters", "skies", name + ".webp"), SKEncodedImageFormat.Webp, art, scene, paint);

    private static void Save(string file, SKEncodedImageFormat format, string art, IslandScene scene, Action<ScenePainter> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(SceneLight.Width, SceneLight.Height));
        var props = new Dictionary<string, Prop>(StringComparer.Ordinal);
        var hour = SkyHour.All.First(hour => hour.Map == scene.Hour) with
        {
            Sun = IslandScene.Points(scene.Sun)[0],
            Horizon = scene.Horizon,
            Clouds = IslandScene.Read(scene.Clouds),
        };
        paint(new(surface.Canvas, Find, hour, scene));
        using var image = surface.Snapshot();
        using var picture = image.Encode(format, Quality);
        File.WriteAllBytes(file, picture.ToArray());

        Prop Find(string name) =>
            props.TryGetValue(name, out var known) ? known : props[name] = new(SvgPicture.Load(Path.Combine(art, name + ".svg")));
    }
}
