/*
 * Paints the foreground over a finished sea. Land lays the shallows, beach, meadow and lane, and
 * Village sets houses and trees on it. Grass uses the same Coast and Lane outlines as Land to find
 * out where blades may grow, so a change to either shape moves ground and grass together. Flowers
 * and Heroes belong after Grass, which would otherwise grow over them. Frame adds large plants at
 * the edges, and Air tints the whole canvas and so goes last.
 */
using SkiaSharp;

namespace BrindleCove.ArtBrush.Interface;

/// <summary>The near half of the key art: meadow, village and the heroes.</summary>
public sealed class MorningShore(SKCanvas canvas, Func<string, Prop> art) : MorningLight(canvas, art)
{
    public void Land()
    {
        // Shallow water: a wide, strongly blurred rim that shines through around the beach.
        Draw(p => p.Path(Coast(150), "#7ff0de", "opacity=\".55\""), 9, 16);
        Draw(
            p =>
            {
                // The bands go from the widest to the narrowest. Each covers the middle of the one
                // before and leaves a ring of it: foam, sand, a strip of earth and at last the
                // meadow. In another order the wide bands would hide the narrow ones.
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
        Canvas.Save();
        using var land = SKPath.ParseSvgPathData(Coast(0));
        // Keeps the patches and the lane on the meadow, though both are drawn beyond it. The
        // Restore at the end of the method lifts the clip.
        Canvas.ClipPath(land, SKClipOperation.Intersect, true);
        Draw(
            p =>
            {
                for (int i = 0; i < 34; i++)
                {
                    // Patches grow with nearness: at y 960 k is 1 and the radii are 180 and 31, at
                    // y 590 about 48 and 8.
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
                // The same trick as on the beach: two wider outlines leave a green and a brown
                // border around the sand.
                p.Path(Lane(9), "#4f8a38", "opacity=\".7\"");
                p.Path(Lane(4), "#a8754c");
                p.Path(Lane(0), p.Linear(new(0, 700), new(0, 1080), "#ffe8b0", "#f0cb8e", "#c99a64"));
                // Stones are strewn over a wide area and the clip cuts them to a lane slightly
                // narrower than the sand, so the border stays free.
                p.Clip(Lane(-5), () =>
                {
                    for (int i = 0; i < 190; i++)
                    {
                        double y = p.Between(700, 1080),
                            near = (y - 640) / 390,
                            r = p.Between(7, 19) * near;
                        Point a = new(p.Between(780, 1540), y);
                        // The brown blob lies a little lower than the stone and peeks out as its
                        // shadow.
                        p.Path(p.Blob(a + new Point(0, r * .2), r, r * .42, 8, .1), "#b98656");
                        p.Path(p.Blob(a, r, r * .4, 8, .1), p.Linear(a - new Point(r, r), a + new Point(r, r), "#fff6dc", "#dcb98c"));
                    }
                });
            },
            12
        );
        Canvas.Restore();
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
        // Gives the point beside way[i] on the side 1 or -1.
        Point Edge(int i, int side)
        {
            // The direction comes from the two neighbours. At both ends the index is held in
            // range, so the point itself stands in for the missing one.
            Point d = (way[Math.Min(i + 1, way.Length - 1)].at - way[Math.Max(i - 1, 0)].at).Unit,
                n = new(d.Y, -d.X);
            // 'grow' is a share, not pixels: 9 widens each place by a tenth, so 250 becomes 275
            // and 22 becomes 24.2. The value is measured from the middle, half of the lane's
            // breadth.
            double w = way[i].w * (1 + grow / 90);
            // The vertical part is halved because the ground is seen at a slant.
            return way[i].at + new Point(n.X * w * side, n.Y * w * side * .5);
        }
        // Up one side and back down the other in reverse, so the 18 points form one outline that
        // does not cross itself.
        return Picture.Soft(
            [
                .. Enumerable.Range(0, way.Length).Select(i => Edge(i, 1)),
                .. Enumerable.Range(0, way.Length).Reverse().Select(i => Edge(i, -1)),
            ],
            .95
        );
    }

    public void Village()
    {
        // Stand does not sort, so the order of the list decides who is in front. The trees come
        // first with a haze of 0.2 and form the backdrop for the buildings.
        foreach (var (n, x, y, k, m) in new[]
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
    public void Grass()
    {
        // Slightly wider than the sand painted by Land, while the land outline is drawn in a
        // little, so tufts keep clear of both edges.
        using var lane = SKPath.ParseSvgPathData(Lane(3));
        using var land = SKPath.ParseSvgPathData(Coast(-5));
        Draw(
            p =>
            {
                // Rows go from back to front so that near blades cover far ones. They run on past
                // 1080 because the tips of blades rooted below the edge still reach into the
                // picture.
                for (double y = 640; y < 1120; y += 6 + Math.Max(0, y - 760) * .034)
                {
                    // Size of the blades: 0.16 up to about y 750, and 1 at y 1070. 'dense' is the
                    // chance that a tuft is kept and reaches 1 at y 910.
                    double k = Math.Max(.16, (y - 690) / 380),
                        dense = Math.Clamp((y - 680) / 230, .12, 1);
                    // Small tufts need more company: 156 places per row at k = 0.16, but 59 at k =
                    // 1.
                    int n = (int)(80 / (.35 + k));
                    for (int i = 0; i < n; i++)
                    {
                        // One random spot within each of n equal cells, which avoids both clumps
                        // and straight columns. 'dark' grows towards the viewer and towards the
                        // right, away from the sun.
                        double x = 560 + 1400 * (i + p.Between(0, 1)) / n,
                            dark = Math.Clamp((y - 850) / 220, 0, 1) * .5 + (x - 900) / 5200;
                        if (p.Between(0, 1) > dense || !land.Contains((float)x, (float)y) || lane.Contains((float)x, (float)(y - 3)))
                        {
                            continue;
                        }

                        for (int b = -2; b <= 2; b++)
                        {
                            // Five blades fan out: the tips stand further apart than the feet, and
                            // the outer ones take a darker green.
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
                    // Walks along the outline in steps of 9 or 11 pixels. The path measure holds
                    // native memory and is released after each edge.
                    using var way = new SKPathMeasure(edge);
                    for (float d = 0; d < way.Length; d += step)
                    {
                        // Drops the stretches of the outline outside the picture, such as the
                        // closing sides of the land.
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

    public void Flowers()
    {
        // Scales of 1.0 to 1.4, against 0.36 to 0.86 in Village, bring these plants close to the
        // viewer.
        foreach (var (n, x, y, k, m) in new[]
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

    public void Heroes()
    {
        Stand("world/sea-chest", 716, 914, 1.12, false, 0, true, 2);
        // Her feet are 108 pixels above the foot of the chest, so she is painted after it and
        // casts no shadow on the ground.
        Stand("characters/animals/hen", 752, 806, 1.0, true, 0, false, 2);
        Stand("ui/key-art-arlen", 1150, 920, 1.78, false, 0, true, 3);
        // Stands 14 pixels lower than the figure before and is painted later, so this one is in
        // front where they overlap.
        Stand("ui/key-art-maren", 966, 934, 1.76, false, 0, true, 3);
    }

    // ---- frame and air
    public void Frame()
    {
        Canvas.Save();
        // The palms are rooted outside the left and right edges, and just their parts above y 520
        // may show. The clip must be lifted before the bushes at the bottom are drawn.
        Canvas.ClipRect(new(0, 0, 1920, 520));
        Stand("world/palm", -70, 640, 2.15, false, 0, false);
        Stand("world/palm", 2012, 700, 2.3, true, 0, false);
        Canvas.Restore();
        Stand("world/sea-grape", 1846, 1066, 1.9, true);
        Stand("world/rose-bush", 1690, 1084, 1.6);
    }

    public void Air()
    {
        // the lamp still burns
        Point lamp = new(1546, 250);
        using var soft = new SKPaint { BlendMode = SKBlendMode.Screen, ImageFilter = SKImageFilter.CreateBlur(8, 8) };
        // The gradient ends at 760, the length of the rays, so the beams fade to nothing at their
        // far ends.
        soft.Shader = Round(lamp, 760, "#fff6c0@0.95", "#ffefb0@0.45", "#ffe9a0@0");
        // One beam to the left and one to the right, both tilted slightly downwards. Each opens by
        // 0.14 radians, about 106 pixels at the end.
        Ray(lamp, 3.02, .07, 760, soft);
        Ray(lamp, .16, .07, 760, soft);
        Glow(lamp + new Point(0, 22), 92, SKBlendMode.Screen, "#fff6c8@0.8", "#ffe48a@0.28", "#ffe48a@0");
        Draw(
            p =>
            { // gulls and drifting seeds
                foreach (var (x, y, s) in new[] { (560d, 300d, 1.1), (640, 262, .8), (500, 250, .7), (1420, 270, .8), (1226, 560, .5) })
                {
                    Gull(p, x, y, s);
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
        // Follows the light used in Stand, gold at the upper left and violet at the lower right,
        // and so ties props and background together.
        Fill(
            SKShader.CreateLinearGradient(
                new(0, 0),
                new(1920, 1080),
                [Colour("#ffe9a0@0.12"), Colour("#ffe9a0@0"), Colour("#2c2a7a@0.22")],
                SKShaderTileMode.Clamp
            )
        );
        // Above y 890 the first colour applies, which is fully clear, so filling the whole canvas
        // darkens just the lowest 190 pixels.
        Fill(Down(890, 1080, (0, "#123a54@0"), (1, "#0f2f4c@0.58"))); // a calm ground for the loading bar
    }
}
