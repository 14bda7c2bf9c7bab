using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// What stands right before the viewer in an island's first picture, and frames it: boughs that hang into the upper corners, and plants in
/// the lower ones. All of it is sharp and full of colour, and darker the farther it is from the sun. The middle stays free.
/// </summary>
public sealed class NearPlants(SKCanvas canvas, Func<string, Prop> art, SkyHour hour) : MorningLight(canvas, art)
{
    public const int Width = 1920;
    public const int Height = 1080;

    public void Paint()
    {
        if (hour.IsSeenFromSea) Draw(Glitter, 6, .6f);
        Layer(() => Stand(hour.Above));
        Layer(() =>
        {
            Draw(p =>
            {
                Bank(p, 0, 1);
                Bank(p, Width, -1);
            }, 4);
            Stand(hour.Below);
        });
    }

    /// <summary>Towards the viewer the waves grow, and the sun leaves a way on them.</summary>
    private void Glitter(Picture p)
    {
        for (var y = 800d; y < Height; y += 9)
        {
            var near = (y - 760) / 320;
            for (var i = 0; i < 16; i++)
            {
                double x = p.Between(0, Width), wide = p.Between(20, 70) * (.5 + near), high = p.Between(1.6, 3.6) * (.5 + near);
                var golden = Math.Abs(x - hour.Sun.X) < p.Between(40, 420);
                var shore = 760 + (60 * Math.Cos((x - 900) / 420));
                if (y < shore || (!golden && i > 5)) continue;
                p.Path($"M{x} {y}q{wide * .5} {-high} {wide} 0q{-wide * .5} {high} {-wide} 0Z", golden ? hour.Glitter[1] : hour.Sea[1],
                    $"opacity=\"{p.Between(.25, golden ? .8 : .45):0.##}\"");
            }
        }
    }

    private void Stand(NearPlant[] plants)
    {
        foreach (var plant in plants)
        {
            Canvas.Save();
            Canvas.RotateDegrees((float)plant.Turn, (float)plant.X, (float)plant.Y);
            Stand(plant.Name, plant.X, plant.Y, plant.Scale, plant.X > Width / 2, 0, false, 2);
            Canvas.Restore();
        }
    }

    /// <summary>The ground on which they stand rises into the corner.</summary>
    private void Bank(Picture p, double corner, int way)
    {
        var line = new Point[] { new(-60, 968), new(120, 966), new(270, 990), new(400, 1030), new(520, 1070), new(600, 1110), new(300, 1180), new(-60, 1180) };
        var bank = Picture.Soft([.. line.Select(at => new Point(corner + (way * at.X), at.Y))], .9);
        p.Path(bank, p.Linear(new(0, 960), new(0, Height), hour.Bank[0], Palette.Mix(hour.Bank[0], hour.Bank[1], .55), hour.Bank[1]));
        if (!hour.HasGrass) return;
        for (var i = 0; i < 460; i++)
        {
            var t = p.Between(0, 1);
            double x = t * 560, y = 962 + (130 * t * t) + (p.Between(0, 1) * 90 * (i / 460d));
            var foot = new Point(corner + (way * x), y + 6);
            var tip = foot + new Point(p.Between(-12, 12), -p.Between(18, 40));
            p.Path(Picture.Leaf(foot, tip, 3.6, p.Between(-3, 3)), Palette.Mix(hour.Bank[0], hour.Bank[1], p.Between(0, .5) + ((y - 962) / 200)));
        }
    }

    private void Layer(Action paint)
    {
        Canvas.SaveLayer();
        paint();
        using var shade = new SKPaint
        {
            BlendMode = SKBlendMode.Modulate,
            Shader = Round(new(Width / 2, hour.Sun.Y), Width * .62, "#ffffff", "#ffffff", Palette.Mix("#ffffff", hour.Shade, .3)),
        };
        Canvas.DrawRect(Box(0, 0, Width, Height), shade);
        Canvas.Restore();
    }
}

/// <summary>A picture and the place of its foot. On the right it is mirrored.</summary>
/// <param name="Turn">In degrees, clockwise: boughs hang from beyond the edge.</param>
public readonly record struct NearPlant(string Name, double X, double Y, double Scale, double Turn = 0);
