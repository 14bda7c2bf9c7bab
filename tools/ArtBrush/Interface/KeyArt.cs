using SkiaSharp;
using Svg.Skia;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// The cove at dawn, for the loading screen: 1920 x 1080, from the sky forward to the meadow.
/// The upper middle stays free for the logo, the lower middle for the loading bar and a tip.
/// </summary>
public sealed class KeyArt(SKCanvas c, Func<string, Prop> art)
{
    private const double Horizon = 508;
    private static readonly Point Sun = new(742, 492);
    private readonly Random _rnd = new(7);

    private double R(double a, double b) => a + (b - a) * _rnd.NextDouble();

    private static SKPoint P(Point v) => new((float)v.X, (float)v.Y);

    private static SKColor Colour(string s)
    {
        var t = s.Split('@');
        return SKColor.Parse(t[0]).WithAlpha((byte)(t.Length > 1 ? 255 * double.Parse(t[1]) : 255));
    }

    public void Paint()
    {
        // a little more colour and contrast for the whole picture
        float[] rich = [1.19f, -.07f, -.04f, 0, -.035f, -.035f, 1.15f, -.035f, 0, -.035f, -.035f, -.07f, 1.18f, 0, -.035f, 0, 0, 0, 1, 0];
        using var colours = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(rich) };
        c.SaveLayer(colours);
        Sky();
        Clouds();
        FarIslands();
        Sea();
        Mist();
        Ship();
        Land();
        Grass();
        Village();
        Flowers();
        Heroes();
        Frame();
        Air();
        c.Restore();
    }

    // ---- brushes of this picture
    private static SKShader Down(double y0, double y1, params (double at, string colour)[] s) =>
        SKShader.CreateLinearGradient(
            new(0, (float)y0),
            new(0, (float)y1),
            [.. s.Select(k => Colour(k.colour))],
            [.. s.Select(k => (float)k.at)],
            SKShaderTileMode.Clamp
        );

    private static SKShader Round(Point at, double r, params string[] colours) =>
        SKShader.CreateRadialGradient(P(at), (float)r, [.. colours.Select(Colour)], SKShaderTileMode.Clamp);

    private static SKRect Box(double x, double y, double w, double h) => SKRect.Create((float)x, (float)y, (float)w, (float)h);

    private void Fill(SKShader shader, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var p = new SKPaint { Shader = shader, BlendMode = mode };
        c.DrawRect(0, 0, 1920, 1080, p);
    }

    private void Glow(Point at, double r, SKBlendMode mode, params string[] colours)
    {
        using var p = new SKPaint { BlendMode = mode, Shader = Round(at, r, colours) };
        c.DrawCircle(P(at), (float)r, p);
    }

    private void Ray(Point from, double angle, double half, double length, SKPaint p)
    {
        using var path = SKPath.ParseSvgPathData(
            Picture.Poly(from, from + Point.Polar(angle - half, length), from + Point.Polar(angle + half, length))
        );
        c.DrawPath(path, p);
    }

    /// <summary>Leaves, waves and land are drawn with the common brushes.</summary>
    private void Draw(Action<Picture> draw, int seed = 1, float blur = 0)
    {
        var pic = new Picture(1920, 1080, 1, 1, seed);
        draw(pic);
        using var svg = new SKSvg();
        var picture = svg.FromSvg(pic.Save())!;
        using var soft = blur > 0 ? new SKPaint { ImageFilter = SKImageFilter.CreateBlur(blur, blur) } : null;
        if (soft != null)
        {
            c.SaveLayer(soft);
        }

        c.DrawPicture(picture);
        if (soft != null)
        {
            c.Restore();
        }
    }

    /// <summary>A thing from the world in the light of this morning: gold on the side of the sun, violet on the other.</summary>
    private void Stand(string name, double x, double y, double scale, bool mirror = false, double far = 0, bool shadow = true, double rim = 0)
    {
        var s = art(name);
        float k = (float)scale,
            ax = mirror ? s.Width - s.AnchorX : s.AnchorX,
            px = (float)x - ax * k,
            py = (float)y - s.AnchorY * k;
        var box = SKRect.Create(px - 4, py - 4, s.Width * k + 8, s.Height * k + 8);
        if (shadow)
        {
            s.DrawShadow(c, px, py, k, mirror);
        }

        using var gold = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(Colour("#fff0a8"), SKBlendMode.SrcIn) };
        if (rim > 0)
        {
            s.Draw(c, px - (float)rim, py - (float)rim * .5f, k, mirror, gold);
        }

        c.SaveLayer(box, null);
        s.Draw(c, px, py, k, mirror);
        using var light = new SKPaint
        {
            BlendMode = SKBlendMode.SrcATop,
            Shader = SKShader.CreateLinearGradient(
                new(box.Left, box.Top),
                new(box.Right, box.Bottom),
                [Colour("#ffdf8a@0.24"), Colour("#ffb070@0.08"), Colour("#4a3f9a@0.3")],
                [0, .5f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        c.DrawRect(box, light);
        if (far > 0)
        {
            using var air = new SKPaint { BlendMode = SKBlendMode.SrcATop, Color = Colour($"#ffd2a0@{far:0.00}") };
            c.DrawRect(box, air);
        }
        c.Restore();
    }

    // ---- sky
    private void Sky()
    {
        Fill(Down(0, Horizon, (0, "#2383c0"), (.3, "#5fbbd8"), (.55, "#b9e2dc"), (.74, "#ffe8bc"), (.9, "#ffc184"), (1, "#ff9a6c")));
        Glow(Sun, 980, SKBlendMode.SrcOver, "#fff3c4@0.95", "#ffe0a6@0.6", "#ffd3b4@0.3", "#ffd0c0@0");
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(7, 7) };
        c.SaveLayer(soft);
        for (int i = 0; i < 17; i++)
        {
            using var p = new SKPaint { IsAntialias = true, Shader = Round(Sun, 1050, "#fff8ea@0.42", "#fff0d4@0.17", "#fff0d4@0") };
            Ray(Sun, Math.PI + (i + .5) * Math.PI / 17 + R(-.03, .03), R(.02, .055), 1500, p);
        }
        c.Restore();
        Glow(Sun, 230, SKBlendMode.SrcOver, "#ffe08e@0.95", "#ffda8e@0.7", "#ffcf90@0.25", "#ffcf90@0");
        using var disc = new SKPaint { IsAntialias = true, Color = Colour("#fffdf0") };
        Glow(Sun, 84, SKBlendMode.SrcOver, "#fffbe0", "#fff6c0@0.95", "#fff0a0@0.7", "#ffeb90@0");
        c.DrawCircle(P(Sun), 60, disc);
    }

    private void Clouds()
    {
        foreach (
            var (x, y, w, h) in new[]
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

    /// <summary>Balls of vapour on a flat foot. They glow towards the sun; 'low' ones are rosier.</summary>
    private void Cloud(Point at, double wide, double high, double low)
    {
        string lit = Palette.Mix("#fffaf0", "#fff0c0", low),
            mid = Palette.Mix("#f6e3e6", "#ffcfa0", low),
            dark = Palette.Mix("#9fb4e0", "#f0a08c", low);
        var balls = new List<(Point at, double r)>();
        int n = (int)(wide / high * 5) + 5;
        for (int i = 0; i < n; i++)
        {
            double t = (i + .5) / n * 2 - 1,
                hill = 1 - t * t,
                r = high * (.2 + .3 * hill) * R(.8, 1.2);
            balls.Add((at + new Point(t * wide / 2, -hill * high * R(0, .62) - r * .2), r));
        }
        using var soft = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(1.6f, 1.6f) };
        c.SaveLayer(soft);
        using (var body = new SKPaint { IsAntialias = true, Color = Colour(lit) })
        {
            foreach (var (b, r) in balls)
            {
                c.DrawCircle(P(b), (float)r, body);
            }
        }

        Shade(high, (0, mid + "@0"), (.45, mid + "@0.55"), (1, dark + "@0.9"));
        foreach (var (b, r) in balls.OrderBy(b => b.at.Y))
        { // each ball darkens what is behind it and is itself light above
            void Ball(Point at, double size, params (float at, string colour)[] k)
            {
                using var p = new SKPaint
                {
                    IsAntialias = true,
                    BlendMode = SKBlendMode.SrcATop,
                    Shader = SKShader.CreateRadialGradient(
                        P(at),
                        (float)size,
                        [.. k.Select(q => Colour(q.colour))],
                        [.. k.Select(q => q.at)],
                        SKShaderTileMode.Clamp
                    ),
                };
                c.DrawCircle(P(at), (float)size, p);
            }
            Point to = (Sun - b).Unit;
            Ball(b - to * r * .1, r * 1.28, (.6f, dark + "@0.42"), (1, dark + "@0"));
            Ball(b + (to * .1 + new Point(-.05, -.12)) * r, r * .98, (0, lit + "@0.95"), (.62f, lit + "@0.8"), (1, lit + "@0"));
        }
        Shade(high * .75, (0, mid + "@0"), (.5, mid + "@0.4"), (1, dark + "@0.7"));
        void Shade(double from, params (double at, string colour)[] s)
        {
            using var p = new SKPaint { BlendMode = SKBlendMode.SrcATop, Shader = Down(at.Y - from, at.Y + high * .1, s) };
            c.DrawRect(Box(at.X - wide, at.Y - high * 2, wide * 2, high * 3), p);
        }
        // the foot dissolves in the morning air
        using var fade = new SKPaint
        {
            BlendMode = SKBlendMode.DstOut,
            Shader = Down(at.Y - high * .34, at.Y + high * .16, (0, "#000000@0"), (1, "#000000@1")),
        };
        c.DrawRect(Box(at.X - wide, at.Y - high * .34, wide * 2, high * 2), fade);
        c.Restore();
    }

    // ---- sea
    private void FarIslands() =>
        Draw(
            p =>
            {
                void Island(double x, double w, double h, string light, string dark, int trees)
                {
                    double y = Horizon + 3;
                    string d =
                        $"M{x - w} {y}C{x - w * .7} {y - h * .25} {x - w * .5} {y - h * .75} {x - w * .16} {y - h * .8}"
                        + $"C{x + w * .1} {y - h * 1.15} {x + w * .3} {y - h * .5} {x + w * .55} {y - h * .42}"
                        + $"C{x + w * .75} {y - h * .3} {x + w * .85} {y - 4} {x + w} {y}Z";
                    for (int i = 0; i < trees; i++)
                    {
                        double t = i / (trees - 1d) * 1.3 - .65,
                            r = h * p.Between(.13, .2);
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

    private void Sea()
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
            c.DrawRect(0, (float)Horizon, 1920, 600, p);
        }

        Glow(new(Sun.X, Horizon + 20), 520, SKBlendMode.SrcOver, "#fff3b0@0.7", "#ffe29a@0.25", "#ffe29a@0");
        Draw(
            p =>
            {
                // each wave is a thin lens; they grow towards the viewer
                for (double y = Horizon + 3; y < 1080; y += 2.2 + (y - Horizon) * .021)
                {
                    double near = (y - Horizon) / 572,
                        w = 16 + near * 190,
                        h = .8 + near * 9;
                    int n = (int)(1920 / w * 1.15);
                    for (int i = 0; i < n; i++)
                    {
                        double x = p.Between(-60, 1920),
                            k = p.Between(.5, 1.3),
                            off = Math.Abs(x + w / 2 - Sun.X) / (62 + near * 260);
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

    private void Mist()
    {
        using var p = new SKPaint { Shader = Down(Horizon - 26, Horizon + 30, (0, "#fff0c0@0"), (.5, "#fff0c0@0.6"), (1, "#fff0c0@0")) };
        c.DrawRect(0, (float)Horizon - 26, 1920, 56, p);
    }

    private void Ship()
    {
        const double x = 372,
            y = 838,
            k = 1.04;
        var s = art("world/ship");
        float px = (float)(x - (s.Width - s.AnchorX) * k),
            py = (float)(y - s.AnchorY * k);
        // its picture in the water: mirrored on the sloping water line, shorter and broken by the waves
        const float slope = .438f,
            water = 546,
            low = .6f;
        var mirror = new SKMatrix(1, 0, 0, slope * (1 + low), -low, water * (1 + low), 0, 0, 1);
        using (var veil = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(7, 2.5f), Color = SKColors.White.WithAlpha(105) })
        {
            c.SaveLayer(veil);
            c.Concat(mirror);
            s.Draw(c, px, py, (float)k, true);
            c.Restore();
        }
        Draw(
            p =>
            {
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

    // ---- land
    private static readonly Point[] coast =
    [
        new(2060, 566),
        new(1800, 580),
        new(1560, 590),
        new(1370, 612),
        new(1262, 652),
        new(1252, 700),
        new(1330, 742),
        new(1300, 796),
        new(1130, 828),
        new(900, 842),
        new(720, 880),
        new(600, 948),
        new(556, 1030),
        new(520, 1200),
        new(2060, 1200),
    ];

    /// <summary>The coast line, moved outwards by a distance that grows towards the viewer.</summary>
    private static string Coast(double wide, double wobble = 0)
    {
        var dense = new List<Point>();
        int n = coast.Length;
        for (int i = 0; i < n; i++)
        {
            for (int j = 0; j < 14; j++)
            {
                Point a = coast[(i + n - 1) % n],
                    b = coast[i],
                    d = coast[(i + 1) % n],
                    e = coast[(i + 2) % n];
                double t = j / 14d,
                    t2 = t * t,
                    t3 = t2 * t;
                dense.Add((b * 2 + (d - a) * t + (a * 2 - b * 5 + d * 4 - e) * t2 + (b * 3 - a - d * 3 + e) * t3) * .5);
            }
        }

        return Picture.Soft([
            .. dense.Select(
                (v, i) =>
                {
                    Point l = dense[(i + dense.Count - 1) % dense.Count],
                        r = dense[(i + 1) % dense.Count];
                    double near = Math.Clamp((v.Y - 520) / 480, .06, 1);
                    return v + (r - l).Unit.Left * -1 * (wide * near * (1 + wobble * Math.Sin(i * .83) * Math.Cos(i * .31)));
                }
            ),
        ]);
    }

    private void Land()
    {
        Draw(p => p.Path(Coast(150), "#7ff0de", "opacity=\".55\""), 9, 16);
        Draw(
            p =>
            {
                p.Path(Coast(84, .16), "#ffffff", "opacity=\".55\"");
                p.Path(Coast(74, .1), "#4fc9cf", "opacity=\".7\"");
                p.Path(Coast(66, .12), "#ffffff");
                p.Path(Coast(57, .05), "#d9a36c");
                p.Path(Coast(50), p.Linear(new(600, 900), new(1500, 640), "#ffe2a4", "#ffd99a", "#f3c68a"));
                p.Path(Coast(7), "#8a5a3c");
                p.Path(Coast(1), "#5f8f34");
                p.Path(Coast(0), p.Linear(new(0, 560), new(0, 1080), "#dfe27c", "#b9d654", "#8fca40", "#5ea03c", "#2f7444"));
            },
            10
        );
        c.Save();
        using var land = SKPath.ParseSvgPathData(Coast(0));
        c.ClipPath(land, SKClipOperation.Intersect, true);
        Draw(
            p =>
            {
                for (int i = 0; i < 34; i++)
                {
                    double y = p.Between(590, 1050),
                        k = (y - 540) / 420;
                    p.Path(
                        p.Blob(new(p.Between(620, 1920), y), 150 * k + 30, 26 * k + 5, 9, .25),
                        i % 2 == 0 ? "#e6ec7e" : "#3f8a44",
                        "opacity=\".3\""
                    );
                }
            },
            11,
            9
        );
        Draw(
            p =>
            {
                p.Path(Lane(9), "#4f8a38", "opacity=\".7\"");
                p.Path(Lane(4), "#a8754c");
                p.Path(Lane(0), p.Linear(new(0, 700), new(0, 1080), "#ffe8b0", "#f0cb8e", "#c99a64"));
                p.Clip(Lane(-5), () =>
                {
                    for (int i = 0; i < 190; i++)
                    {
                        double y = p.Between(700, 1080),
                            near = (y - 640) / 390,
                            r = p.Between(7, 19) * near;
                        Point a = new(p.Between(780, 1540), y);
                        p.Path(p.Blob(a + new Point(0, r * .2), r, r * .42, 8, .1), "#b98656");
                        p.Path(p.Blob(a, r, r * .4, 8, .1), p.Linear(a - new Point(r, r), a + new Point(r, r), "#fff6dc", "#dcb98c"));
                    }
                });
            },
            12
        );
        c.Restore();
    }

    /// <summary>The sandy lane runs from the heroes' feet to the door of the lighthouse.</summary>
    private static string Lane(double grow)
    {
        (Point at, double w)[] way =
        [
            (new(1010, 1180), 250),
            (new(1030, 1040), 200),
            (new(1090, 950), 140),
            (new(1230, 892), 84),
            (new(1380, 850), 58),
            (new(1470, 800), 40),
            (new(1476, 752), 30),
            (new(1496, 716), 24),
            (new(1506, 690), 22),
        ];
        Point Edge(int i, int side)
        {
            Point d = (way[Math.Min(i + 1, way.Length - 1)].at - way[Math.Max(i - 1, 0)].at).Unit,
                n = new(d.Y, -d.X);
            double w = way[i].w * (1 + grow / 90);
            return way[i].at + new Point(n.X * w * side, n.Y * w * side * .5);
        }
        return Picture.Soft(
            [
                .. Enumerable.Range(0, way.Length).Select(i => Edge(i, 1)),
                .. Enumerable.Range(0, way.Length).Reverse().Select(i => Edge(i, -1)),
            ],
            .95
        );
    }

    private void Village()
    {
        foreach (
            var (n, x, y, k, m) in new[]
            {
                ("pine", 1905d, 628d, .62, false),
                ("pine", 1844, 618, .56, true),
                ("pine", 1760, 612, .5, false),
                ("oak", 1690, 616, .5, false),
                ("pine", 1640, 612, .46, true),
                ("pine", 1412, 626, .4, false),
                ("pine", 1376, 634, .36, true),
                ("oak", 1460, 634, .42, true),
            }
        )
        {
            Stand("world/" + n, x, y, k, m, .2);
        }

        Stand("world/watermill", 1812, 706, .58, false, .08, true, 1);
        Stand("world/palm", 1318, 704, .56, true, .06);
        Stand("world/palm", 1290, 690, .46, false, .08);
        Stand("world/lighthouse", 1546, 764, .86, false, 0, true, 2.2);
        Stand("world/market", 1776, 850, .64, false, 0, true, 1.6);
        Stand("world/rose-bush", 1380, 792, .7);
        Stand("world/granite", 1306, 782, .62);
        foreach (var (x, y, m) in new[] { (1404d, 836d, false), (1620, 836, true), (1560, 880, false), (1240, 846, true) })
        {
            Stand("world/daisies", x, y, .78, m);
        }
    }

    /// <summary>Grass from back to front, longer and darker towards the viewer.</summary>
    private void Grass()
    {
        using var lane = SKPath.ParseSvgPathData(Lane(3));
        using var land = SKPath.ParseSvgPathData(Coast(-5));
        Draw(
            p =>
            {
                for (double y = 640; y < 1120; y += 6 + Math.Max(0, y - 760) * .034)
                {
                    double k = Math.Max(.16, (y - 690) / 380),
                        dense = Math.Clamp((y - 680) / 230, .12, 1);
                    int n = (int)(80 / (.35 + k));
                    for (int i = 0; i < n; i++)
                    {
                        double x = 560 + 1400 * (i + p.Between(0, 1)) / n,
                            dark = Math.Clamp((y - 850) / 220, 0, 1) * .5 + (x - 900) / 5200;
                        if (p.Between(0, 1) > dense || !land.Contains((float)x, (float)y) || lane.Contains((float)x, (float)(y - 3)))
                        {
                            continue;
                        }

                        for (int b = -2; b <= 2; b++)
                        {
                            Point f = new(x + b * 5 * k, y),
                                t = f + new Point((b * 6 + p.Between(-3, 5)) * k, -p.Between(16, 30) * k);
                            p.Path(
                                Picture.Leaf(f, t, 3.1 * k + .6, b),
                                Palette.At(Palette.Grass, .86 - dark - Math.Abs(b) * .09 + p.Between(-.07, .07))
                            );
                        }
                    }
                }
                // no bare edges: longer grass hangs over the lane and over the beach
                foreach (var (edge, step) in new[] { (lane, 9f), (land, 11f) })
                {
                    using var way = new SKPathMeasure(edge);
                    for (float d = 0; d < way.Length; d += step)
                    {
                        if (!way.GetPosition(d, out var at) || at.Y < 640 || at.Y > 1090 || at.X > 1930)
                        {
                            continue;
                        }

                        double k = Math.Max(.22, (at.Y - 660) / 380),
                            dark = Math.Clamp((at.Y - 850) / 220, 0, 1) * .42 + (at.X - 900) / 5200;
                        for (int b = -1; b <= 1; b++)
                        {
                            Point f = new(at.X + b * 5 * k, at.Y + 2),
                                t = f + new Point((b * 9 + p.Between(-5, 5)) * k, -p.Between(12, 27) * k);
                            p.Path(
                                Picture.Leaf(f, t, 3.3 * k + .6, b),
                                Palette.At(Palette.Grass, .84 - dark - Math.Abs(b) * .1 + p.Between(-.08, .08))
                            );
                        }
                    }
                }
            },
            13
        );
    }

    private void Flowers()
    {
        foreach (
            var (n, x, y, k, m) in new[]
            {
                ("daisies", 760d, 950d, 1.15, false),
                ("pebbles", 706, 934, 1.0, false),
                ("sea-grape", 664, 1010, 1.3, false),
                ("daisies", 1320, 946, 1.2, true),
                ("fern", 1450, 960, 1.25, false),
                ("rose-bush", 1590, 985, 1.4, false),
                ("daisies", 1712, 985, 1.4, false),
                ("granite", 1500, 1030, 1.1, true),
            }
        )
        {
            Stand("world/" + n, x, y, k, m);
        }
    }

    private void Heroes()
    {
        Stand("world/sea-chest", 716, 914, 1.12, false, 0, true, 2);
        Stand("characters/animals/hen", 752, 806, 1.0, true, 0, false, 2);
        Stand("ui/key-art-arlen", 1150, 920, 1.78, false, 0, true, 3);
        Stand("ui/key-art-maren", 966, 934, 1.76, false, 0, true, 3);
    }

    // ---- frame and air
    private void Frame()
    {
        c.Save();
        c.ClipRect(new(0, 0, 1920, 520));
        Stand("world/palm", -70, 640, 2.15, false, 0, false);
        Stand("world/palm", 2012, 700, 2.3, true, 0, false);
        c.Restore();
        Stand("world/sea-grape", 1846, 1066, 1.9, true);
        Stand("world/rose-bush", 1690, 1084, 1.6);
    }

    private void Air()
    {
        // the lamp still burns
        Point lamp = new(1546, 250);
        using var soft = new SKPaint { BlendMode = SKBlendMode.Screen, ImageFilter = SKImageFilter.CreateBlur(8, 8) };
        soft.Shader = Round(lamp, 760, "#fff6c0@0.95", "#ffefb0@0.45", "#ffe9a0@0");
        Ray(lamp, 3.02, .07, 760, soft);
        Ray(lamp, .16, .07, 760, soft);
        Glow(lamp + new Point(0, 22), 92, SKBlendMode.Screen, "#fff6c8@0.8", "#ffe48a@0.28", "#ffe48a@0");
        Draw(
            p =>
            { // gulls and drifting seeds
                foreach (var (x, y, s) in new[] { (560d, 300d, 1.1), (640, 262, .8), (500, 250, .7), (1420, 270, .8), (1226, 560, .5) })
                {
                    string d =
                        $"M{x - 30 * s} {y - 6 * s}Q{x - 14 * s} {y - 20 * s} {x} {y}Q{x + 14 * s} {y - 20 * s} {x + 30 * s} {y - 8 * s}"
                        + $"Q{x + 14 * s} {y - 10 * s} {x + 3 * s} {y + 6 * s}Q{x} {y + 9 * s} {x - 4 * s} {y + 5 * s}"
                        + $"Q{x - 14 * s} {y - 9 * s} {x - 30 * s} {y - 6 * s}Z";
                    p.Path(d, "#ffffff", $"stroke=\"#7f8fb8\" stroke-width=\"{1.6 * s:0.#}\" stroke-linejoin=\"round\"");
                }
                for (int i = 0; i < 60; i++)
                {
                    Point a = new(p.Between(560, 1880), p.Between(560, 1000));
                    double r = p.Between(1.5, 5);
                    p.Path(p.Blob(a, r * 2.4, r * 2.4, 7, 0), p.Radial(a, r * 2.4, "#fffbe0@0.95", "#ffe98c@0.5", "#ffe98c@0"));
                }
            },
            16
        );
        Glow(Sun, 620, SKBlendMode.Screen, "#ffdc90@0.3", "#ffcf80@0.14", "#ffcf80@0");
        Fill(
            SKShader.CreateLinearGradient(
                new(0, 0),
                new(1920, 1080),
                [Colour("#ffe9a0@0.12"), Colour("#ffe9a0@0"), Colour("#2c2a7a@0.22")],
                SKShaderTileMode.Clamp
            )
        );
        Fill(Down(890, 1080, (0, "#123a54@0"), (1, "#0f2f4c@0.58"))); // a calm ground for the loading bar
    }
}
