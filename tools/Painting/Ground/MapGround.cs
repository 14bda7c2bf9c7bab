using SkiaSharp;

namespace BrindleCove.Painting.Ground;

/// <summary>The whole ground of one map, ready to be painted piece by piece. The same plan always gives the same picture.</summary>
public sealed class MapGround
{
    private static readonly SKSamplingOptions Half = new(SKFilterMode.Linear);
    private readonly GroundPainter _colours;
    private readonly GroundDetails _details;
    private readonly Woods _woods;
    public SKRectI Area { get; }

    /// <summary>'art' gives the pictures that the plan names as scenery.</summary>
    public MapGround(GroundPlan plan, SKRectI area, Func<string, Stamp> art)
    {
        Area = area;
        var terrain = new Terrain(plan, area);
        _colours = new(terrain);
        _details = new(terrain);
        _woods = new(terrain, art);
    }

    public SKBitmap Paint(SKRectI r)
    {
        var b = _colours.Paint(r);
        using var c = new SKCanvas(b);
        _details.Draw(c, r);
        _woods.Draw(c, r);
        return b;
    }

    public IEnumerable<SKRectI> Tiles(int size)
    {
        for (int y = Area.Top; y < Area.Bottom; y += size)
        {
            for (int x = Area.Left; x < Area.Right; x += size)
            {
                yield return SKRectI.Create(x, y, size, size);
            }
        }
    }

    /// <summary>Saves full/column-row.webp and half/column-row.webp, both with pieces of the same size.</summary>
    public void Pieces(string folder, int size)
    {
        Directory.CreateDirectory(Path.Combine(folder, "full"));
        Directory.CreateDirectory(Path.Combine(folder, "half"));
        Parallel.ForEach(Tiles(size * 2), four =>
        {
            using var small = new SKBitmap(new SKImageInfo(size, size));
            using var to = new SKCanvas(small);
            int column = (four.Left - Area.Left) / size,
                row = (four.Top - Area.Top) / size;
            for (int k = 0; k < 4; k++)
            {
                int x = k % 2,
                    y = k / 2;
                using var b = Paint(SKRectI.Create(four.Left + x * size, four.Top + y * size, size, size));
                Save(b, "full", column + x, row + y);
                using var i = SKImage.FromBitmap(b);
                to.DrawImage(i, SKRect.Create(x * size / 2, y * size / 2, size / 2, size / 2), Half);
            }
            Save(small, "half", column / 2, row / 2);
        });
        void Save(SKBitmap b, string set, int column, int row)
        {
            using var d = b.Encode(SKEncodedImageFormat.Webp, 88);
            File.WriteAllBytes(Path.Combine(folder, set, $"{column}-{row}.webp"), d.ToArray());
        }
    }
}
