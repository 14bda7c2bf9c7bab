/*
 * Makes a PNG of a map by letting every layer without an option, and those asked for, draw on one
 * shared canvas in ascending order. Options and map are checked first, so a wrong name fails
 * before anything is drawn or written.
 */
using BrindleCove.ContentTools.Build;
using BrindleCove.ContentTools.Ground;
using SkiaSharp;

namespace BrindleCove.ContentTools.Pictures;

/// <summary>Draws a whole map into one file, to judge it at a glance.</summary>
public static class MapPicture
{
    private const int SeaAround = 400;
    private const float Widest = 3000;
    private const float Highest = 1800;

    public static void Save(ContentFolders folders, string map, string file, IReadOnlyCollection<string> options)
    {
        var layers = Participants.Of<IMapPictureLayer>().OrderBy(layer => layer.Order).ToList();
        if (options.FirstOrDefault(option => !layers.Exists(layer => layer.Option == option)) is { } unknown)
        {
            throw new ContentException(
                $"\"{unknown}\" is unknown. A picture can have {string.Join(" and ", layers.Select(layer => layer.Option).OfType<string>())}.");
        }

        if (!MapPainter.Exists(folders, map))
        {
            throw new ContentException($"No map \"{map}\": its ground would be described in content/maps/{map}/{MapPainter.FileName}.");
        }

        var island = new DrawnIsland(folders, map);
        var land = island.Plan.Bounds(SeaAround);
        // The tighter limit wins: land of 6000 by 6000 gets min(0.5, 0.3) = 0.3 and becomes 1800
        // by 1800. Nothing stops at 1, so small land is enlarged.
        var scale = Math.Min(Widest / land.Width, Highest / land.Height);
        using var picture = SKSurface.Create(new SKImageInfo((int)(land.Width * scale), (int)(land.Height * scale)));
        var canvas = picture.Canvas;
        canvas.Scale(scale);
        // Comes after Scale, so it counts in map pixels; it moves the upper left corner of the
        // land to the picture's origin.
        canvas.Translate(-land.Left, -land.Top);
        foreach (var layer in layers.Where(layer => layer.Option == null || options.Contains(layer.Option)))
        {
            layer.Draw(island, canvas);
        }

        using var snapshot = picture.Snapshot();
        using var png = snapshot.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }
}
