using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// What stands right before the viewer in an island's first picture, and frames it: in the shade, a little out of focus, with the sun
/// behind. The middle stays free.
/// </summary>
public sealed class NearPlants(SKCanvas canvas, Func<string, Prop> art, SkyHour hour) : MorningLight(canvas, art)
{
    public const int Width = 1920;
    public const int Height = 1080;

    public void Paint()
    {
        if (hour.IsSeenFromSea) Draw(Glitter, 6, .6f);
        Canvas.Save();
        Canvas.ClipRect(new(0, 0, Width, (float)hour.AboveEnds));
        Layer(3, .42, () => Stand(hour.Above));
        Canvas.Restore();
        Layer(1.2f, .02, () =>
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
        foreach (var plant in plants) Stand(plant.Name, plant.X, plant.Y, plant.Scale, plant.X > Width / 2, 0, false, 2.5);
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

    private void Layer(float blur, double shade, Action paint)
    {
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) };
        Canvas.SaveLayer(soft);
        paint();
        var (dark, lit) = (hour.Shade, hour.Glow[1][..7]);
        using var dusk = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = Down(0, Height, (0, $"{dark}@{shade:0.00}"), (.5, $"{dark}@{shade * .5:0.00}"), (.85, $"{dark}@{shade:0.00}"), (1, dark + "@0.14")),
        };
        Canvas.DrawRect(Box(0, 0, Width, Height), dusk);
        Glow(hour.Sun, 900, SKBlendMode.SrcATop, lit + "@0.4", lit + "@0.1", lit + "@0");
        Canvas.Restore();
    }
}

/// <summary>A picture and the place of its foot. On the right it is mirrored.</summary>
public readonly record struct NearPlant(string Name, double X, double Y, double Scale);
