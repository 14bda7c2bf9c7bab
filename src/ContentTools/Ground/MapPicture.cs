using BrindleCove.ContentTools.Build;
using SkiaSharp;

namespace BrindleCove.ContentTools.Ground;

/// <summary>
/// Something that can be drawn over the ground in the picture of a whole map. Every class that implements it takes part; it needs a
/// constructor without parameters.
/// </summary>
public interface IMapPictureLayer
{
    /// <summary>Lower ones lie under higher ones.</summary>
    int Order { get; }

    /// <summary>It is drawn only for those who ask for it in this way, as "--fog". None: always.</summary>
    string? Option { get; }

    /// <param name="folders">The content.</param>
    /// <param name="map">The map's index.</param>
    /// <param name="canvas">Counts pixels at full zoom from the lowest corner of cell (0, 0); GroundPlan.At tells where a cell is.</param>
    void Draw(ContentFolders folders, string map, SKCanvas canvas);
}

/// <summary>Draws a whole map into one file, to judge it at a glance.</summary>
public static class MapPicture
{
    private const int SeaAround = 400;
    private const float Widest = 3000;
    private const float Highest = 1800;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static void Save(ContentFolders folders, string map, string file, IReadOnlyCollection<string> options)
    {
        var layers = Layers();
        if (options.FirstOrDefault(option => !layers.Exists(layer => layer.Option == option)) is { } unknown)
        {
            throw new ContentException($"\"{unknown}\" is unknown. A picture can have {string.Join(" and ", layers.Select(layer => layer.Option).OfType<string>())}.");
        }

        if (!MapPainter.Exists(folders, map))
        {
            throw new ContentException($"No map \"{map}\": its ground would be described in content/maps/{map}/ground.txt.");
        }

        var painter = MapPainter.Of(folders, map);
        var land = painter.Plan.Bounds(SeaAround);
        var scale = Math.Min(Widest / land.Width, Highest / land.Height);
        using var picture = SKSurface.Create(new SKImageInfo((int)(land.Width * scale), (int)(land.Height * scale)));
        var canvas = picture.Canvas;
        canvas.Scale(scale);
        canvas.Translate(-land.Left, -land.Top);
        Parallel.ForEach(painter.Pieces.Squares(GroundPieces.Size).Where(land.IntersectsWith), square =>
        {
            using var painted = painter.Paint(square);
            using var image = SKImage.FromBitmap(painted);
            lock (canvas)
            {
                canvas.DrawImage(image, square.Left, square.Top, Smooth);
            }
        });
        foreach (var layer in layers.Where(layer => layer.Option == null || options.Contains(layer.Option)))
        {
            layer.Draw(folders, map, canvas);
        }

        using var snapshot = picture.Snapshot();
        using var png = snapshot.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
    }

    private static List<IMapPictureLayer> Layers() => [.. typeof(MapPicture).Assembly.GetTypes()
        .Where(t => t.IsClass && !t.IsAbstract && t.IsAssignableTo(typeof(IMapPictureLayer)))
        .Select(t => (IMapPictureLayer)Activator.CreateInstance(t)!)
        .OrderBy(l => l.Order)];
}
