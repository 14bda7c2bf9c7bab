/*
 * Paints the empty backdrop of a picture: air, sun or moon, stars, clouds and the hills on the
 * horizon. Paint is the way in, and its order is that of depth, since each step covers what the
 * ones before it left on the shared canvas. Places hang on Hour.Sun: low clouds and far islands
 * are first shifted by it and then pushed aside from its disc. No prop can be used here, because
 * the art lookup handed to the base throws.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>Sky and far islands, as one sees them behind an island when one first arrives.</summary>
public sealed class FarSky(SKCanvas canvas, SkyHour hour) : SceneLight(canvas, _ => throw new NotSupportedException(), hour)
{
    public void Paint()
    {
        Sky();
        Stars();
        Clouds();
        FarIslands();
    }

    /// <summary>
    /// Zip ends with the shorter list, so colours beyond the given places are dropped, and with too
    /// few colours the last places go missing.
    /// </summary>
    private static (double, string)[] Steps(string[] colours, params double[] at) => [.. at.Zip(colours)];

    private void Sky()
    {
        Fill(Down(0, Edge, Steps(Hour.Air, 0, .32, .58, .78, .91, 1)));
        Glow(Hour.Sun, 860, SKBlendMode.SrcOver, Hour.Glow);
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(6, 6) };
        // The blur works on the layer as a whole once it is restored. Restore therefore has to
        // come before the glow and the disc, or they would be softened with the rays.
        Canvas.SaveLayer(soft);
        for (var i = 0; i < 19; i++)
        {
            using var ray = new SKPaint
            {
                IsAntialias = true,
                Shader = Round(Hour.Sun, 1250, $"#fff8ea@{.46 * Hour.Rays:0.00}", $"#fff0d4@{.2 * Hour.Rays:0.00}", "#fff0d4@0"),
            };
            // Half a turn is shared by 19 rays, about .165 radians apart. The shift of .03 is too
            // small to let two of them change places.
            Ray(Hour.Sun, Math.PI + ((i + .5) * Math.PI / 19) + R(-.03, .03), R(.018, .05), 1700, ray);
        }

        Canvas.Restore();
        Glow(Hour.Sun, Hour.DiscSize * 4, SKBlendMode.SrcOver, Hour.Glow[0], Hour.Glow[1], Hour.Glow[2], Hour.Glow[3]);
        Glow(Hour.Sun, Hour.DiscSize * 1.5, SKBlendMode.SrcOver, Hour.Disc, Hour.Disc + "@0.85", Hour.Disc + "@0.4", Hour.Disc + "@0");
        using var disc = new SKPaint { IsAntialias = true, Color = Colour(Hour.Disc) };
        Canvas.DrawCircle(P(Hour.Sun), (float)Hour.DiscSize, disc);
        if (Hour.IsMoon) SeasOfMoon();
    }

    private void SeasOfMoon()
    {
        using var sea = new SKPaint { IsAntialias = true, Color = Colour("#c9c4dc@0.62"), ImageFilter = SKImageFilter.CreateBlur(1.5f, 1.5f) };
        // Places and radii are shares of the disc's radius. The outermost patch, .47 from the
        // middle and .27 wide, ends at .74, well inside the rim.
        foreach (var (x, y, r) in new[] { (-.36, -.3, .27), (.12, -.44, .15), (-.12, .16, .2), (.42, -.06, .19), (.2, .48, .13), (-.5, .3, .1) })
            Canvas.DrawCircle(P(Hour.Sun + (new Point(x, y) * Hour.DiscSize)), (float)(r * Hour.DiscSize), sea);
    }

    private void Stars()
    {
        for (var i = 0; i < Hour.Stars; i++)
        {
            // Multiplying two shares crowds the stars near the top: .5 and .5 give a height of 75,
            // not 150.
            var at = new Point(R(0, Width), R(0, 1) * R(0, 1) * 300);
            using var star = new SKPaint { IsAntialias = true, Color = Colour($"#fff8e0@{R(.35, .95):0.00}") };
            Canvas.DrawCircle(P(at), (float)R(.9, 2.4), star);
        }
    }

    private void Clouds()
    {
        foreach (var (at, wide, high, up) in new[]
            { (980d, 420d, 34d, 22d), (1420, 520, 46, 18), (90, 420, 40, 20), (640, 300, 22, 46), (1780, 380, 58, 16), (1180, 240, 20, 66) })
        {
            // Drift comes first, then the step aside. With a Width of 1920 and the sun at 1000,
            // 980 becomes 2680, wraps at 2420 to 260 and ends at 10.
            Cloud(new(BesideSun(Drifted(at), wide / 2), Edge - up), wide, high, Hour.LowClouds);
        }

        foreach (var cloud in Hour.Clouds) Cloud(new(cloud[0], cloud[1]), cloud[2], cloud[3], Hour.HighClouds);
    }

    private void Cloud(Point at, double wide, double high, string[] colours) =>
        Cloud(at, wide, high, Hour.Sun, colours[0], colours[1], colours[2]);

    /// <summary>Under another sun what is far off stands elsewhere.</summary>
    private double Drifted(double x) => ((x + (Hour.Sun.X * 1.7)) % (Width + 500)) - 250;

    /// <summary>Nothing so wide stands before it.</summary>
    private double BesideSun(double x, double reach)
    {
        // With the sun at 1000, a disc of 50 and a reach of 210, room is 275: 900 moves to 725,
        // 1300 stays. Something exactly at the sun goes right.
        var (way, room) = (x - Hour.Sun.X, reach + (Hour.DiscSize * 1.3));
        return Math.Abs(way) >= room ? x : Hour.Sun.X + (way < 0 ? -room : room);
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
            var foot = Edge + 3;
            x = BesideSun(Drifted(x), wide);
            // Islands with trees count as the nearer ones and take far less of the air's last
            // colour.
            var far = Palette.Mix(Hour.Land[1], Hour.Air[^1], trees > 0 ? .12 : .42);
            var lit = Palette.Mix(Hour.Land[0], Hour.Air[^1], trees > 0 ? .1 : .4);
            for (var i = 0; i < trees; i++)
            {
                // The count has to be 0 or at least 2, as it is divided by one less. t runs from
                // -.65 to .65, and the crowns sink from .72 of the height in the middle to about
                // .26 at the ends. The hill is painted afterwards and hides their lower parts.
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
}
