/*
 * Paints the background of the scene around the sun and the horizon line taken from the base
 * class. Sky covers the whole canvas with opaque colour and so has to come first, with Clouds on
 * top of it. FarIslands sets its land slightly below the horizon, and Sea then hides the feet, so
 * the islands must be there before the water. Mist softens the seam between sky and water, and
 * Ship lays a reflection and ripples on the finished sea before it places the ship.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The far half of the key art: sky, islands, water and the ship.</summary>
public sealed class MorningSea(SKCanvas canvas, Func<string, Prop> art) : MorningLight(canvas, art)
{
    // ---- sky
    public void Sky()
    {
        // Below the horizon the last colour simply goes on, until Sea paints over it.
        Fill(Down(0, Horizon, (0, "#2383c0"), (.3, "#5fbbd8"), (.55, "#b9e2dc"), (.74, "#ffe8bc"), (.9, "#ffc184"), (1, "#ff9a6c")));
        Glow(Sun, 980, SKBlendMode.SrcOver, "#fff3c4@0.95", "#ffe0a6@0.6", "#ffd3b4@0.3", "#ffd0c0@0");
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(7, 7) };
        // The rays are gathered in one layer and blurred together, which softens their edges.
        Canvas.SaveLayer(soft);
        for (int i = 0; i < 17; i++)
        {
            using var p = new SKPaint { IsAntialias = true, Shader = Round(Sun, 1050, "#fff8ea@0.42", "#fff0d4@0.17", "#fff0d4@0") };
            // The half circle above the sun is split into 17 equal parts with a ray near the
            // middle of each, moved by up to 0.03 radians. The shader fades out at 1050, before
            // the ray ends at 1500, so its far edge stays unseen.
            Ray(Sun, Math.PI + (i + .5) * Math.PI / 17 + R(-.03, .03), R(.02, .055), 1500, p);
        }
        Canvas.Restore();
        // Painted after the rays to cover the point where they meet.
        Glow(Sun, 230, SKBlendMode.SrcOver, "#ffe08e@0.95", "#ffda8e@0.7", "#ffcf90@0.25", "#ffcf90@0");
        using var disc = new SKPaint { IsAntialias = true, Color = Colour("#fffdf0") };
        Glow(Sun, 84, SKBlendMode.SrcOver, "#fffbe0", "#fff6c0@0.95", "#fff0a0@0.7", "#ffeb90@0");
        Canvas.DrawCircle(P(Sun), 60, disc);
    }

    public void Clouds()
    {
        // The banks at the horizon come first and the higher ones later, so where they overlap the
        // higher cloud is in front. The last argument falls from 0.75 to 0.05 with height and
        // takes the warm tone away.
        foreach (var (x, y, w, h) in new[]
            {
                (1180d, 452d, 360d, 40d),
                (300, 446, 420, 44),
                (1650, 440, 460, 54),
                (880, 404, 240, 24),
                (520, 392, 200, 20),
            }
        )
        {
            Cloud(new(x, y), w, h, .75);
        }

        foreach (var (x, y, w, h) in new[] { (1730d, 316d, 560d, 130d), (150, 330, 560, 120), (1290, 352, 300, 58) })
        {
            Cloud(new(x, y), w, h, .35);
        }

        foreach (var (x, y, w, h) in new[] { (250d, 150d, 460d, 96d), (1500, 118, 400, 84) })
        {
            Cloud(new(x, y), w, h, .05);
        }
    }

    /// <summary>'low' ones are rosier.</summary>
    private void Cloud(Point at, double wide, double high, double low) => Cloud(
        at, wide, high, Sun, Palette.Mix("#fffaf0", "#fff0c0", low), Palette.Mix("#f6e3e6", "#ffcfa0", low),
        Palette.Mix("#9fb4e0", "#f0a08c", low));

    // ---- sea
    public void FarIslands() =>
        Draw(
            p =>
            {
                void Island(double x, double w, double h, string light, string dark, int trees)
                {
                    // Three pixels under the horizon, so that the water covers the foot and no gap
                    // shows.
                    double y = Horizon + 3;
                    string d =
                        $"M{x - w} {y}C{x - w * .7} {y - h * .25} {x - w * .5} {y - h * .75} {x - w * .16} {y - h * .8}"
                        + $"C{x + w * .1} {y - h * 1.15} {x + w * .3} {y - h * .5} {x + w * .55} {y - h * .42}"
                        + $"C{x + w * .75} {y - h * .3} {x + w * .85} {y - 4} {x + w} {y}Z";
                    for (int i = 0; i < trees; i++)
                    {
                        // Spreads the crowns from -0.65 to 0.65 of the half width. The division
                        // needs 'trees' to be 0, which skips the loop, or at least 2.
                        double t = i / (trees - 1d) * 1.3 - .65,
                            r = h * p.Between(.13, .2);
                        // Crowns sit highest in the middle, at 0.72 of h, and sink to about 0.26
                        // at the ends, following the hill. The land is drawn after them and hides
                        // their lower parts.
                        p.Path(
                            p.Blob(new(x + t * w, y - h * (.72 - t * t * 1.1) - r * .3), r, r * .8, 8, .12),
                            p.Between(0, 1) < .5 ? dark : Palette.Mix(light, dark, .6)
                        );
                    }
                    p.Path(d, p.Linear(new(x - w, y - h), new(x + w * .6, y), light, dark));
                }
                Island(1080, 190, 46, "#f6b99a", "#d99aa0", 0);
                Island(250, 280, 66, "#f3b394", "#c98fa4", 0);
                Island(1270, 150, 74, "#d7b58c", "#9c8fa8", 11);
                Island(440, 120, 52, "#d9bf8c", "#a596a6", 9);
                Island(40, 190, 98, "#d3c184", "#8fa39c", 13);
                // far out, a light answers
                p.Path("M1307 462l12 0l-2.500 -42l-7 0z", "#fff3dc");
                p.Path("M1305 420l16 0l-8 -13z", Palette.Coral[3]);
                p.Path(p.Blob(new(1313, 422), 24, 24, 8, 0), p.Radial(new(1313, 422), 24, "#fffbe0", "#ffe98c@0.6", "#ffe98c@0"));
            },
            3,
            .5f
        );

    public void Sea()
    {
        using (
            var p = new SKPaint
            {
                Shader = Down(
                    Horizon,
                    1080,
                    (0, "#ffcf98"),
                    (.05, "#f6d9a4"),
                    (.14, "#a8dfc4"),
                    (.3, "#52c4cc"),
                    (.55, "#279fc4"),
                    (1, "#1673ac")
                ),
            }
        )
        {
            Canvas.DrawRect(0, (float)Horizon, 1920, 600, p);
        }

        // The circle reaches well above the horizon too, so it also warms the sky and islands
        // already painted.
        Glow(new(Sun.X, Horizon + 20), 520, SKBlendMode.SrcOver, "#fff3b0@0.7", "#ffe29a@0.25", "#ffe29a@0");
        Draw(
            p =>
            {
                // each wave is a thin lens; they grow towards the viewer
                for (double y = Horizon + 3; y < 1080; y += 2.2 + (y - Horizon) * .021)
                {
                    // Runs from about 0 at the horizon to 1 at the lower edge, as 572 is 1080 -
                    // 508. Waves grow from 16 to 206 pixels in width while their number per row
                    // falls from 129 to about 10.
                    double near = (y - Horizon) / 572,
                        w = 16 + near * 190,
                        h = .8 + near * 9;
                    int n = (int)(1920 / w * 1.15);
                    for (int i = 0; i < n; i++)
                    {
                        // 'off' is the distance from the sun's column, measured in a width that
                        // grows from 62 to 322 pixels.
                        double x = p.Between(-60, 1920),
                            k = p.Between(.5, 1.3),
                            off = Math.Abs(x + w / 2 - Sun.X) / (62 + near * 260);
                        // The random limit frays the glitter path: below 0.3 a wave is gold,
                        // beyond 1.3 it is not, and between them the chance falls steadily.
                        bool gold = off < p.Between(.3, 1.3);
                        string colour =
                            gold ? Palette.Mix("#fffbe0", "#ffd27a", p.Between(0, .8))
                            : p.Between(0, 1) < .5 ? Palette.Mix("#fbe7c0", "#7fe4dc", Math.Min(1, near * 3.4))
                            : Palette.Mix("#e8b48c", "#15699f", Math.Min(1, near * 3.4));
                        double a = gold ? .95 - near * .25 : .36;
                        string d = $"M{x} {y}q{w * k * .5} {-h * k} {w * k} 0q{-w * k * .5} {h * k * .35} {-w * k} 0Z";
                        p.Path(d, colour, $"opacity=\"{a:0.##}\"");
                    }
                }
            },
            5
        );
    }

    public void Mist()
    {
        // Clear at both ends and densest at y 510, so the band shows no edge.
        using var p = new SKPaint { Shader = Down(Horizon - 26, Horizon + 30, (0, "#fff0c0@0"), (.5, "#fff0c0@0.6"), (1, "#fff0c0@0")) };
        Canvas.DrawRect(0, (float)Horizon - 26, 1920, 56, p);
    }

    public void Ship()
    {
        // Used for the reflection and again for Stand at the end; both must agree or the ship
        // parts from its mirror image.
        const double x = 372,
            y = 838,
            k = 1.04;
        var s = Art("world/ship");
        // The same sum as in Stand for a mirrored prop.
        float px = (float)(x - (s.Width - s.AnchorX) * k),
            py = (float)(y - s.AnchorY * k);
        // its picture in the water: mirrored on the sloping water line, shorter and broken by the waves
        const float slope = .438f,
            water = 546,
            low = .6f;
        // Keeps x and leaves points on the line y = 546 + 0.438 * x where they are. At x 372 that
        // line is at about 709, and a point 100 above it lands 60 below it.
        var mirror = new SKMatrix(1, 0, 0, slope * (1 + low), -low, water * (1 + low), 0, 0, 1);
        using (var veil = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(7, 2.5f), Color = SKColors.White.WithAlpha(105) })
        {
            // The layer is opened before the matrix is set, so the blur is not skewed with the
            // ship. One Restore ends both.
            Canvas.SaveLayer(veil);
            Canvas.Concat(mirror);
            s.Draw(Canvas, px, py, (float)k, true);
            Canvas.Restore();
        }
        Draw(
            p =>
            {
                // The ripples lie over the reflection to break it up, and under the ship that
                // follows.
                for (int i = 0; i < 150; i++)
                {
                    Point a = new(p.Between(60, 620), p.Between(700, 1010));
                    double w = p.Between(26, 90);
                    p.Path(
                        $"M{a}q{w / 2} -5 {w} 0q{-w / 2} 3 {-w} 0Z",
                        i % 3 == 0 ? "#d8f6e6"
                            : i % 3 == 1 ? "#3fb3cc"
                            : "#1f7fb4",
                        "opacity=\".5\""
                    );
                }
            },
            8
        );
        Stand("world/ship", x, y, k, true, 0, false, 2.4); // mirrored: here the sun stands on its right
    }
}
