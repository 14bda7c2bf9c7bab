using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// Sky, far islands and the sea before them, as one sees them behind an island when one first arrives. Below, the picture melts into the
/// sea of the game.
/// </summary>
public sealed class FarSky(SKCanvas canvas, SkyHour hour) : MorningLight(canvas, _ => throw new NotSupportedException())
{
    public const int Width = 1920;
    public const int Height = 600;

    /// <summary>From above. The game knows it, too.</summary>
    private const double Edge = 420;
    private const double Melts = 24;

    public void Paint()
    {
        Sky();
        Stars();
        Clouds();
        FarIslands();
        Sea();
        Mist();
        Melt();
    }

    private static (double, string)[] Steps(string[] colours, params double[] at) => [.. at.Zip(colours)];

    private void Sky()
    {
        Fill(Down(0, Edge, Steps(hour.Air, 0, .32, .58, .78, .91, 1)));
        Glow(hour.Sun, 860, SKBlendMode.SrcOver, hour.Glow);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(6, 6) };
        Canvas.SaveLayer(soft);
        for (var i = 0; i < 19; i++)
        {
            using var ray = new SKPaint
            {
                IsAntialias = true,
                Shader = Round(hour.Sun, 1250, $"#fff8ea@{.46 * hour.Rays:0.00}", $"#fff0d4@{.2 * hour.Rays:0.00}", "#fff0d4@0"),
            };
            Ray(hour.Sun, Math.PI + ((i + .5) * Math.PI / 19) + R(-.03, .03), R(.018, .05), 1700, ray);
        }

        Canvas.Restore();
        Glow(hour.Sun, hour.DiscSize * 4, SKBlendMode.SrcOver, hour.Glow[0], hour.Glow[1], hour.Glow[2], hour.Glow[3]);
        Glow(hour.Sun, hour.DiscSize * 1.5, SKBlendMode.SrcOver, hour.Disc, hour.Disc + "@0.85", hour.Disc + "@0.4", hour.Disc + "@0");
        using var disc = new SKPaint { IsAntialias = true, Color = Colour(hour.Disc) };
        Canvas.DrawCircle(P(hour.Sun), (float)hour.DiscSize, disc);
    }

    private void Stars()
    {
        for (var i = 0; i < hour.Stars; i++)
        {
            var at = new Point(R(0, Width), R(0, 1) * R(0, 1) * 300);
            using var star = new SKPaint { IsAntialias = true, Color = Colour($"#fff8e0@{R(.35, .95):0.00}") };
            Canvas.DrawCircle(P(at), (float)R(.9, 2.4), star);
        }
    }

    private void Clouds()
    {
        foreach (var (x, wide, high, up) in new[]
            { (980d, 420d, 34d, 22d), (1420, 520, 46, 18), (90, 420, 40, 20), (640, 300, 22, 46), (1780, 380, 58, 16), (1180, 240, 20, 66) })
        {
            Cloud(new(BesideSun(x, wide / 2), Edge - up), wide, high, hour.Sun, hour.LowClouds[0], hour.LowClouds[1], hour.LowClouds[2]);
        }

        foreach (var (x, y, wide, high) in new[] { (1700d, 262d, 620d, 138d), (60, 268, 420, 104), (1330, 306, 300, 56), (760, 322, 260, 40) })
            Cloud(new(BesideSun(x, wide / 2), y), wide, high, hour.Sun, hour.HighClouds[0], hour.HighClouds[1], hour.HighClouds[2]);
    }

    /// <summary>Nothing so wide stands before it.</summary>
    private double BesideSun(double x, double reach)
    {
        var (way, room) = (x - hour.Sun.X, reach + (hour.DiscSize * 1.3));
        return Math.Abs(way) >= room ? x : hour.Sun.X + (way < 0 ? -room : room);
    }

    private void FarIslands() => Draw(p =>
    {
        Island(1500, 250, 46, 0);
        Island(70, 240, 62, 0);
        Island(1745, 170, 76, 13);
        Island(620, 130, 40, 9);
        Island(1010, 110, 26, 0);

        void Island(double x, double wide, double high, int trees)
        {
            const double foot = Edge + 3;
            x = BesideSun(x, wide);
            var far = Palette.Mix(hour.Land[1], hour.Air[^1], trees > 0 ? .12 : .42);
            var lit = Palette.Mix(hour.Land[0], hour.Air[^1], trees > 0 ? .1 : .4);
            for (var i = 0; i < trees; i++)
            {
                double t = (i / (trees - 1d) * 1.3) - .65, r = high * p.Between(.13, .2);
                p.Path(p.Blob(new(x + (t * wide), foot - (high * (.72 - (t * t * 1.1))) - (r * .3)), r, r * .8, 8, .12),
                    p.Between(0, 1) < .5 ? far : Palette.Mix(lit, far, .6));
            }

            p.Path(
                $"M{x - wide} {foot}C{x - (wide * .7)} {foot - (high * .25)} {x - (wide * .5)} {foot - (high * .75)} {x - (wide * .16)} {foot - (high * .8)}"
                + $"C{x + (wide * .1)} {foot - (high * 1.15)} {x + (wide * .3)} {foot - (high * .5)} {x + (wide * .55)} {foot - (high * .42)}"
                + $"C{x + (wide * .75)} {foot - (high * .3)} {x + (wide * .85)} {foot - 4} {x + wide} {foot}Z",
                p.Linear(new(x - wide, foot - high), new(x + (wide * .6), foot), lit, far));
        }
    }, 3, .5f);

    private void Sea()
    {
        using (var water = new SKPaint { Shader = Down(Edge, Height, Steps(hour.Sea, 0, .14, .38, .7, 1)) })
            Canvas.DrawRect(Box(0, Edge, Width, Height - Edge), water);
        Glow(new(hour.Sun.X, Edge + 12), 420, SKBlendMode.SrcATop, hour.Glitter[0] + "@0.6", hour.Glitter[1] + "@0.25", hour.Glitter[1] + "@0");
        Draw(p =>
        {
            for (var y = Edge + 3; y < Height; y += 2.4 + ((y - Edge) * .03))
            {
                double near = (y - Edge) / (Height - Edge), wide = 18 + (near * 74), high = .9 + (near * 3.4);
                var count = (int)(Width / wide * 1.1);
                for (var i = 0; i < count; i++)
                {
                    double x = p.Between(-60, Width), k = p.Between(.5, 1.3);
                    var off = Math.Abs(x + (wide / 2) - hour.Sun.X) / (58 + (near * 130));
                    var golden = off < p.Between(.3, 1.4);
                    var colour = golden ? Palette.Mix(hour.Glitter[0], hour.Glitter[1], p.Between(0, .8))
                        : p.Between(0, 1) < .5 ? Palette.Mix("#ffffff", hour.Sea[3], Math.Min(1, .3 + near)) : Palette.Mix(hour.Sea[1], hour.Sea[4], Math.Min(1, near * 2.4));
                    p.Path($"M{x} {y}q{wide * k * .5} {-high * k} {wide * k} 0q{-wide * k * .5} {high * k * .35} {-wide * k} 0Z", colour,
                        $"opacity=\"{(golden ? .95 : .34):0.##}\"");
                }
            }
        }, 5);
    }

    private void Mist()
    {
        using var mist = new SKPaint { Shader = Down(Edge - 24, Edge + 26, (0, hour.Glow[0][..7] + "@0"), (.5, hour.Glow[0][..7] + "@0.5"), (1, hour.Glow[0][..7] + "@0")) };
        Canvas.DrawRect(Box(0, Edge - 24, Width, 50), mist);
    }

    private void Melt()
    {
        using var fade = new SKPaint { BlendMode = SKBlendMode.DstOut, Shader = Down(Edge + Melts, Edge + 124, (0, "#000000@0"), (.45, "#000000@0.55"), (1, "#000000@1")) };
        Canvas.DrawRect(Box(0, Edge + Melts, Width, Height), fade);
    }
}
