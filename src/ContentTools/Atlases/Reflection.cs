using BrindleCove.Painting;
using SkiaSharp;

namespace BrindleCove.ContentTools.Atlases;

/// <summary>
/// What the water shows of a ship: the hull upside down from the line where it lies in the water, in the colours of the sea, and the less
/// of it the farther it is from the ship. It is baked into the sprite of her shadow, so the game draws no more than before.
/// </summary>
internal static class Reflection
{
    /// <summary>Hulls lie along the cells, so the waterline rises by half to the right.</summary>
    private const float Slope = 0.5f;

    /// <summary>Pixels by which the bow and the stern rise out of the water over the line below the middle of the hull.</summary>
    private const float Rise = 26;
    private const int Softening = 22;

    /// <summary>A reflection is flatter than its ship, and ends before it shows the sails.</summary>
    private const float Flatness = 0.7f;
    private const float Depth = 220;
    private const float Clearness = 0.8f;
    private const float ShareOfSea = 0.42f;

    /// <summary>Waves push it to and fro, more so far from the hull.</summary>
    private const float WaveLength = 21;
    private const float WaveWidth = 7;

    private static readonly SKColor Sea = SKColor.Parse("1f7fa6");

    public static (SKPicture Drawing, SKRect Box) Of(SvgPicture picture)
    {
        var box = picture.Box;
        using var ship = new SKBitmap(new SKImageInfo((int)box.Width, (int)box.Height, SKColorType.Rgba8888));
        using (var canvas = new SKCanvas(ship))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawPicture(picture.Body());
        }

        var waterline = WaterlineOf(ship);
        box.Bottom = Math.Max(box.Bottom, box.Top + waterline.Max() + Depth);
        using var mirrored = Mirror(ship, waterline, (int)box.Height);
        using var recorder = new SKPictureRecorder();
        var drawing = recorder.BeginRecording(SKRect.Create(box.Width, box.Height));
        drawing.DrawPicture(picture.Shadow());
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(2.5f, 1.5f) };
        using var image = SKImage.FromBitmap(mirrored);
        drawing.DrawImage(image, 0, 0, SKSamplingOptions.Default, soft);
        return (recorder.EndRecording(), box);
    }

    private static SKBitmap Mirror(SKBitmap ship, float[] waterline, int height)
    {
        var result = new SKBitmap(new SKImageInfo(ship.Width, height, SKColorType.Rgba8888));
        result.Erase(SKColors.Transparent);
        var from = ship.GetPixelSpan();
        var to = result.GetPixelSpan();
        var (fromRow, toRow) = (ship.RowBytes, result.RowBytes);
        for (var x = 0; x < ship.Width; x++)
        {
            for (var y = Math.Max(0, (int)waterline[x] - 3); y < height; y++)
            {
                var depth = Math.Max(0, (y - waterline[x]) / Depth);
                if (depth >= 1) break;
                var column = x + (int)(WaveWidth * depth * MathF.Sin((y + (Slope * x)) * MathF.Tau / WaveLength));
                if (column < 0 || column >= ship.Width) continue;
                var row = (int)(waterline[column] - ((y - waterline[x]) / Flatness));
                if (row < 0 || row >= ship.Height) continue;
                var seen = Clearness * (1 - depth) * (1 - depth);
                var (source, target) = ((row * fromRow) + (column * 4), (y * toRow) + (x * 4));
                var own = from[source + 3] / 255f;
                to[target] = Blend(from[source], Sea.Red);
                to[target + 1] = Blend(from[source + 1], Sea.Green);
                to[target + 2] = Blend(from[source + 2], Sea.Blue);
                to[target + 3] = (byte)(255 * own * seen);

                byte Blend(byte colour, byte sea) => (byte)(float.Lerp(colour, sea * own, ShareOfSea) * seen);
            }
        }

        return result;
    }

    /// <summary>For each column the row in which the hull, or what hangs out over the water, meets its reflection.</summary>
    private static float[] WaterlineOf(SKBitmap ship)
    {
        var alpha = new Coverage(ship);
        var lowest = new float[alpha.Width];
        for (var y = 0; y < alpha.Height; y++)
        {
            for (var x = 0; x < alpha.Width; x++)
            {
                if (alpha[x, y] > 200) lowest[x] = y;
            }
        }

        var line = lowest.Select((y, x) => y + (Slope * x)).Max();
        var edge = lowest.Select((y, x) => Math.Max(y, line - (Slope * x) - Rise)).ToArray();
        return [.. edge.Select((_, x) => edge[Math.Max(0, x - Softening)..Math.Min(edge.Length, x + Softening + 1)].Average())];
    }
}
