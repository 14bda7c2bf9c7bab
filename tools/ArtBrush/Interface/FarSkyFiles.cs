using System.Text.RegularExpressions;
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The paintings for the first pictures of islands: what lies behind the party, and what stands before it.</summary>
public static partial class FarSkyFiles
{
    private const int Quality = 82;

    /// <summary>As large as people are there. Their lines are the measure for all others.</summary>
    private const double SizeOfPeople = 1.3;

    /// <summary>Wider strokes are things themselves: a rope, a stalk.</summary>
    private const double WidestLine = 2.3;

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
            props.TryGetValue(name, out var known) ? known : props[name] = new(Read(name));

        SvgPicture Read(string name)
        {
            var size = scene.Things.Concat(scene.Near).Select(Thing.Read).Where(thing => thing.Name == name).Max(thing => (double?)thing.Size) ?? 1;
            var picture = File.ReadAllText(Path.Combine(art, name + ".svg"));
            return SvgPicture.Parse(name, size > SizeOfPeople ? WithLines(picture, SizeOfPeople / size) : picture);
        }
    }

    /// <summary>Whatever is shown larger than it was drawn would have coarser lines than the rest.</summary>
    private static string WithLines(string picture, double share) => Shape().Replace(picture, shape => Width().Replace(shape.Value, line =>
    {
        var wide = double.Parse(line.Groups[1].Value);
        var isLine = wide <= WidestLine || !shape.Value.Contains("fill=\"none\"", StringComparison.Ordinal);
        return isLine ? $"stroke-width=\"{wide * share:0.##}\"" : line.Value;
    }));

    [GeneratedRegex("<(path|circle|ellipse|rect)[^>]*>")]
    private static partial Regex Shape();

    [GeneratedRegex("stroke-width=\"([0-9.]+)\"")]
    private static partial Regex Width();
}
