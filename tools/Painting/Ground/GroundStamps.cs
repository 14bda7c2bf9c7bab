/*
 * Draws sets of small pictures when the class is initialised and keeps them as arrays of stamps.
 * All but Crests go through Kinds, which makes one Picture per index, lets the set's own code draw
 * around its centre and turns the result into a Stamp; Crests gets its pictures from Foam. Later
 * strokes cover earlier ones, so shadows are drawn first. No set reads another, so their order in
 * the class is free, but callers share the arrays and should not change them.
 */
namespace BrindleCove.Painting.Ground;

/// <summary>Little things that lie on the ground: blades, flowers, pebbles, ripples, foam. Each kind comes in a few shapes.</summary>
public static class GroundStamps
{
    /// <summary>
    /// The seed depends on the index alone (300, 317, 334 and so on), so a shape keeps its seed
    /// when n grows. size / 2 is a whole-number division: an even size puts the anchor in the exact
    /// middle. The stamp is taken only after draw has finished.
    /// </summary>
    private static Stamp[] Kinds(int n, int size, Action<Picture, Point, int> draw) =>
        [
            .. Enumerable
                .Range(0, n)
                .Select(i =>
                {
                    var p = new Picture(size, size, 1, 1, 300 + i * 17) { Anchor = new(size / 2, size / 2) };
                    draw(p, p.Anchor, i);
                    return Stamp.Of(p);
                }),
        ];

    /// <summary>
    /// y grows downwards, so high is subtracted to raise the tip; a negative lean tips the blade to
    /// the left.
    /// </summary>
    private static void Blade(Picture p, Point a, double lean, double high, double wide, string colour) =>
        p.Path(Picture.Leaf(a, a + new Point(lean, -high), wide), colour);

    /// <summary>Three short blades in the tone of the lawn.</summary>
    public static readonly Stamp[] Tufts = Kinds(8, 40, (p, c, _) =>
    {
        // One size sets the whole tuft. With s = 8 the middle blade is 8.8 high, and the outer
        // ones are 6.4 high and lean 5.6 outwards. The left blade is lighter, as if lit from that
        // side.
        double s = p.Between(5, 9);
        foreach (int k in new[] { -1, 0, 1 })
        {
            Blade(
                p,
                c + new Point(k * 1.7, 0),
                k * s * .7,
                s * (1.1 - Math.Abs(k) * .3),
                s * .17,
                k < 0 ? Palette.Grass[4] : Palette.Mix(Palette.Grass[1], Palette.Grass[3], .25)
            );
        }
    });
    public static readonly Stamp[] Clover = Kinds(5, 50, (p, c, _) =>
    {
        for (int i = 0; i < 4; i++)
        {
            // The spread is twice as wide as it is deep, the same 2:1 flattening that
            // GroundPlan.At gives the cells. Sets below scatter their parts in much the same way.
            Point a = c + new Point(p.Between(-14, 14), p.Between(-7, 7));
            foreach (int k in new[] { -1, 0, 1 })
            {
                p.Path(
                    p.Blob(a + new Point(k * 3.2, k == 0 ? -2 : .5), 2.9, 2, 6),
                    Palette.Mix(Palette.Grass[1], Palette.Grass[2], .5 + k * .3)
                );
            }
        }
    });

    /// <summary>Low blossoms that cover a meadow; white, yellow, pink and blue.</summary>
    public static readonly Stamp[] Blossoms = Kinds(12, 60, (p, c, i) =>
    {
        // Six colours and three counts repeat together, so they are tied: white comes with 4
        // blossoms, pink with 6. Shapes 6 to 11 repeat these pairs with other seeds.
        string colour = new[] { "#fffaff", Palette.Gold[4], "#ffb3c8", "#fffaff", "#cfd0ff", Palette.Gold[3] }[i % 6];
        for (int k = 0; k < 4 + i % 3; k++)
        {
            Point a = c + new Point(p.Between(-18, 18), p.Between(-9, 9));
            double s = p.Between(.85, 1.25);
            Blade(p, a + new Point(-2, 4), -4, 7, 1.5, Palette.Grass[2]);
            Blade(p, a + new Point(2, 4), 4, 6, 1.5, Palette.Grass[1]);
            // The dark oval goes under the petals to set them off from the lawn.
            p.Path(p.Blob(a + new Point(.8, 2), 4.6 * s, 2.8 * s, 8), Palette.Grass[1]);
            for (int q = 0; q < 5; q++)
            {
                // 1.256 is about a fifth of a full turn, so five petals close the ring; it is 3
                // wide and 2.1 deep, to lie flat.
                p.Path(p.Blob(a + new Point(Math.Cos(q * 1.256) * 3 * s, Math.Sin(q * 1.256) * 2.1 * s), 2 * s, 1.5 * s, 6), colour);
            }

            // Golden petals get a different gold for the middle, or it would not stand out from
            // them.
            p.Path(
                p.Blob(a, 1.6 * s, 1.2 * s, 6),
                colour == Palette.Gold[4] || colour == Palette.Gold[3] ? Palette.Gold[1] : Palette.Gold[3]
            );
        }
    });

    /// <summary>Taller grass for edges and the feet of cliffs.</summary>
    public static readonly Stamp[] Blades = Kinds(8, 70, (p, c, i) =>
    {
        // Only the last two of the eight shapes, 6 and 7, are taller, up to about 28. Outer blades
        // are shorter and lean more: with s = 20 the middle one is 20 high and the outermost 13.2.
        double s = p.Between(14, 21) * (i > 5 ? 1.35 : 1);
        for (int k = -2; k <= 2; k++)
        {
            Blade(
                p,
                c + new Point(k * 3, 5),
                k * s * .36 + p.Between(-1, 1),
                s - Math.Abs(k) * s * .17,
                2.5,
                k < 0 ? Palette.Grass[4]
                    : k == 0 ? Palette.Grass[3]
                    : Palette.Grass[2]
            );
        }
    });
    public static readonly Stamp[] Reeds = Kinds(4, 110, (p, c, _) =>
    {
        // The clump falls off to both sides, from about 42 in the middle to 24 at the ends. The
        // place on the oak ramp runs from .83 on the left to .41 on the right.
        for (int k = -3; k <= 3; k++)
        {
            Blade(
                p,
                c + new Point(k * 4, 6 + p.Between(-2, 2)),
                k * 4 + p.Between(-3, 3),
                42 - Math.Abs(k) * 6 + p.Between(-5, 5),
                3,
                Palette.At(Palette.Oak, .62 - k * .07)
            );
        }

        // Two stalks in front of the leaves. The left one ends at -43 and the right one at -33,
        // and the head adds 10 more; the left head thus comes close to the picture's upper border
        // at -55.
        foreach (int k in new[] { -1, 1 })
        {
            Point top = c + new Point(k * 8, -38 + k * 5);
            p.Line($"M{c + new Point(k * 3, 4)}L{top}", Palette.Oak[2], 2);
            p.Line($"M{top}l{k} -10", Palette.Wood[1], 6.4);
            p.Line($"M{top + new Point(-1.2, 0)}l{k} -9", Palette.Wood[3], 2);
        }
    });

    /// <summary>
    /// A darker copy, set lower, shows as the underside. The top runs from tone + .2 at the upper
    /// left to tone - .12 at the lower right; Pebbles passes .66, which gives .86 and .54 over an
    /// underside of .26.
    /// </summary>
    private static void Stone(Picture p, Point a, double w, string[] ramp, double tone)
    {
        p.Path(p.Blob(a + new Point(.6, w * .2), w, w * .56, 8, .1), Palette.At(ramp, tone - .4));
        p.Path(
            p.Blob(a, w, w * .5, 8, .1),
            p.Linear(a - new Point(w, w * .5), a + new Point(w, w * .5), Palette.At(ramp, tone + .2), Palette.At(ramp, tone - .12))
        );
    }

    /// <summary>Flat stones trodden into a lane.</summary>
    public static readonly Stamp[] Cobbles = Kinds(9, 60, (p, c, i) =>
    {
        // One, two or three stones, about 15 apart.
        for (int k = 0; k < 1 + i % 3; k++)
        {
            Point a = c + new Point(k * 15 - 8 + p.Between(-3, 3), p.Between(-7, 7));
            double w = p.Between(6.5, 13),
                t = p.Between(-.1, .1);
            p.Path(p.Blob(a + new Point(.5, 1.7), w, w * .48, 8, .1), "#c4935d");
            // Both ends are mixed with #e2b97c, the lane colour of GroundPainter, so that the
            // stones sink into the way; change the two together. t moves both ends alike and keeps
            // the contrast.
            p.Path(
                p.Blob(a, w, w * .46, 8, .1),
                p.Linear(
                    a - new Point(w, w * .4),
                    a + new Point(w, w * .4),
                    Palette.Mix("#e2b97c", Palette.At(Palette.Cream, .86 + t), .68),
                    Palette.Mix("#e2b97c", Palette.At(Palette.Cream, .66 + t), .6)
                )
            );
        }
    });
    public static readonly Stamp[] Grains = Kinds(6, 40, (p, c, i) =>
    {
        for (int k = 0; k < 5; k++)
        {
            // Grains 0 and 3 are light in all six shapes; the others change colour after the third
            // shape.
            p.Path(
                p.Blob(c + new Point(p.Between(-15, 15), p.Between(-8, 8)), p.Between(.9, 2), p.Between(.7, 1.4), 6),
                k % 3 == 0 ? Palette.Sand[5]
                    : i < 3 ? Palette.Sand[1]
                    : "#c4935d"
            );
        }
    });
    public static readonly Stamp[] Ripples = Kinds(5, 70, (p, c, i) =>
    {
        double w = 11 + i * 2;
        Point a = c - new Point(w * 2, 0);
        string wave = $"q{w / 2} -4.500 {w} 0t{w} 1t{w} 0";
        // A dark line with a light one 2 pixels lower makes the ripple stand out. Each t in the
        // path mirrors the bend before it, so crest and trough take turns.
        p.Line($"M{a}{wave}", Palette.Mix(Palette.Sand[3], Palette.Sand[2], .6), 2);
        p.Line($"M{a + new Point(0, 2)}{wave}", Palette.Mix(Palette.Sand[3], Palette.Sand[5], .6), 1.4);
    });
    public static readonly Stamp[] Pebbles = Kinds(6, 50, (p, c, i) =>
    {
        for (int k = 0; k < 3; k++)
        {
            Stone(
                p,
                c + new Point(k * 11 - 11 + p.Between(-3, 3), p.Between(-5, 5)),
                p.Between(3.5, 7.5),
                k % 2 == 0 ? Palette.Stone : Palette.Grey,
                .66
            );
        }
    });
    public static readonly Stamp[] Boulders = Kinds(6, 90, (p, c, i) =>
    {
        for (int k = 0; k < 3; k++)
        {
            Point a = c + new Point(k * 17 - 17 + p.Between(-4, 4), p.Between(-4, 5));
            double w = p.Between(8, 15);
            // The shadow comes first, wider than the stone and moved to the lower right. The stone
            // itself is raised by .35 of its width value, so that it stands on its place instead
            // of being centred there.
            p.Path(p.Blob(a + new Point(4, 4), w * 1.2, w * .6, 8), Palette.Shade, "opacity=\".25\"");
            p.Path(
                p.Blob(a - new Point(0, w * .35), w, w * .78, 9, .08),
                p.Linear(a - new Point(w, w), a + new Point(w, w * .5), "#f3e0c4", "#c4a48f", "#7d6066"),
                "stroke=\"#5f4a55\" stroke-width=\"2\""
            );
            p.Line($"M{a + new Point(-w * .5, -w * .7)}q{w * .4} {-w * .25} {w * .8} 0", "#fff6e4", 1.8, "opacity=\".8\"");
        }
    });

    /// <summary>Flat stones to cross a creek on, wet at the rim.</summary>
    public static readonly Stamp[] Steps = Kinds(5, 70, (p, c, i) =>
    {
        double w = p.Between(13, 19);
        // Built from below: foam, then a dark copy 4 pixels down that shows as the stone's
        // thickness, then the lit top. Foam and outline repeat the Foam and darkest rock colours
        // of GroundPainter.
        p.Path(p.Blob(c + new Point(0, 5), w * 1.22, w * .66, 9), "#d4fff6", "opacity=\".8\"");
        p.Path(p.Blob(c + new Point(0, 4), w, w * .5, 9, .05), "#5f4a55");
        p.Path(
            p.Blob(c, w, w * .5, 9, .05),
            p.Linear(c - new Point(w, w * .5), c + new Point(w, w * .5), "#f6e6cc", "#d4b8a0", "#a58b80"),
            "stroke=\"#5f4a55\" stroke-width=\"1.800\""
        );
    });

    /// <summary>Rocks that look out of the sea, with a collar of foam.</summary>
    public static readonly Stamp[] Reefs = Kinds(5, 160, (p, c, i) =>
    {
        // Two to four rocks. The outer collar reaches 20 + n * 13 to each side: 72 for four rocks,
        // inside the half width of 80. A fifth rock would make it 85, so size would have to grow.
        int n = 2 + i % 3;
        p.Path(p.Blob(c + new Point(0, 9), 20 + n * 13, 15 + n * 3, 12, .1), "#98f0df", "opacity=\".55\"");
        p.Path(p.Blob(c + new Point(0, 8), 13 + n * 12, 10 + n * 2.5, 12, .12), "#ffffff", "opacity=\".95\"");
        for (int k = 0; k < n; k++)
        {
            // Centres the row: three rocks stand at -25, 0 and 25, two at -12.5 and 12.5. Dividing
            // by 2d matters, as a whole-number division would push an even row aside. Odd rocks
            // stand 7 lower.
            Point a = c + new Point((k - (n - 1) / 2d) * 25 + p.Between(-4, 4), k % 2 * 7);
            double w = p.Between(15, 23),
                h = w * p.Between(1.1, 1.7);
            Point top = a - new Point(w * .2, h),
                side = a + new Point(w, 4);
            // The outline starts and ends at the left foot and passes the top, which lies left of
            // the middle, and then the right foot. The white line at the end covers the feet where
            // they meet the water.
            p.Path(
                $"M{a + new Point(-w, 5)}Q{a + new Point(-w, -h * .6)} {top}Q{a + new Point(w * .5, -h * 1.05)} {a + new Point(w * .7, -h * .45)}"
                    + $"Q{a + new Point(w * 1.05, -h * .1)} {side}Q{a + new Point(0, w * .6)} {a + new Point(-w, 5)}Z",
                p.Linear(a + new Point(-w, -h), side, "#f3e0c4", "#c4a48f", "#866a68", "#5f4a55"),
                "stroke=\"#5f4a55\" stroke-width=\"2.400\" stroke-linejoin=\"round\""
            );
            p.Line($"M{top + new Point(2, 4)}q{w * .2} {h * .3} {w * .1} {h * .6}", "#866a68", 1.8, "opacity=\".7\"");
            p.Line(
                $"M{a + new Point(-w * .7, -h * .25)}Q{a + new Point(-w * .65, -h * .7)} {top + new Point(0, 4)}",
                "#fff6e4",
                2.4,
                "opacity=\".8\""
            );
            p.Line($"M{a + new Point(-w * 1.1, 7)}q{w * .5} 5 {w * 1.1} 3t{w * 1.1} -3", "#ffffff", 3.2);
        }
    });

    /// <summary>What the sea leaves behind.</summary>
    public static readonly Stamp[] Finds = [.. Kinds(4, 40, (p, c, i) =>
        {
            string[] r = i % 2 == 0 ? Palette.Coral : Palette.Gold;
            p.Path(p.Blob(c + new Point(2, 3), 10, 5, 8), Palette.Shade, "opacity=\".2\"");
            p.Path(
                Picture.Soft(
                    [
                        .. Enumerable
                            .Range(0, 10)
                            .Select(k =>
                            {
                                // Ten points on alternating radii of 10.5 and 4.6 make five arms.
                                // Adding i turns the star by i radians, and .7 lays it flat after
                                // the turn.
                                Point d = Point.Polar(k * Math.Tau / 10 + i, k % 2 == 0 ? 10.5 : 4.6);
                                return c + new Point(d.X, d.Y * .7);
                            }),
                    ],
                    .8
                ),
                p.Radial(c - new Point(3, 4), 13, r[5], r[3], r[2]),
                $"stroke=\"{r[0]}\" stroke-width=\"1.500\""
            );
        }), .. Kinds(4, 40, (p, c, i) =>
        {
            p.Path(
                $"M{c + new Point(0, 6)}C{c + new Point(-14, 2)} {c + new Point(-9, -9)} {c + new Point(0, -7)}C{c + new Point(9, -9)} {c + new Point(14, 2)} {c + new Point(0, 6)}Z",
                p.Radial(c + new Point(0, 5), 14, "#fff3ea", i % 2 == 0 ? "#ffc9b4" : "#f6dcb4"),
                "stroke=\"#a8754c\" stroke-width=\"1.400\""
            );
            // The ribs start together at the lower tip and fan out, so they must follow the filled
            // shell.
            foreach (double k in new[] { -5d, -1.8, 1.8, 5 }) { p.Line($"M{c + new Point(0, 5)}L{c + new Point(k * 1.1, -5)}", "#d99a7c", 1.1); } })];

    /// <summary>Quiet strokes on open water.</summary>
    public static readonly Stamp[] Waves = Kinds(7, 110, (p, c, i) =>
    {
        // The stroke has three bends of width w and starts 1.5 w to the left, which centres it.
        // The largest w is 26.4, so it reaches 39.6 of the 55 to each side. Shapes 0, 3 and 6 get
        // a second, fainter stroke.
        double w = 12 + i * 2.4;
        Point a = c - new Point(w * 1.5, 0);
        p.Line($"M{a}q{w / 2} {-w * .34} {w} 0t{w} 0t{w} {(i % 2 == 0 ? -2 : 2)}", "#b8f6f0", 3.1, "opacity=\".72\"");
        if (i % 3 == 0)
        {
            p.Line($"M{a + new Point(w * .9, 12)}q{w / 2} {-w * .3} {w} 0t{w * .8} 0", "#b8f6f0", 2.4, "opacity=\".45\"");
        }
    });
    /// <summary>
    /// These need an oblong picture, which Kinds can't give, so Foam makes them with the seeds 1 to
    /// 5.
    /// </summary>
    public static readonly Stamp[] Crests = [.. Enumerable.Range(1, 5).Select(i => Stamp.Of(Foam(i)))];

    /// <summary>Foam where water falls.</summary>
    public static readonly Stamp[] Spray = Kinds(4, 90, (p, c, i) =>
    {
        for (int k = 0; k < 7; k++)
        {
            // The first three blobs are tinted and the four white ones follow, so the tint shows
            // only where white leaves it free.
            p.Path(
                p.Blob(c + new Point(p.Between(-24, 24), p.Between(-8, 9)), p.Between(7, 13), p.Between(5, 9), 8, .1),
                k < 3 ? "#bff3ee" : "#ffffff",
                "opacity=\".9\""
            );
        }
    });

    /// <summary>Light strokes along a creek.</summary>
    public static readonly Stamp[] Currents = Kinds(5, 80, (p, c, i) =>
    {
        // Two bends of width w, centred on the anchor; even and odd shapes bend opposite ways.
        double w = 10 + i * 3;
        p.Line(
            $"M{c - new Point(w, 0)}q{w * .5} {(i % 2 == 0 ? -4 : 4)} {w} 0t{w} 0",
            i % 3 == 0 ? "#d4fff6" : "#7ee3e2",
            2.6,
            "opacity=\".85\""
        );
    });
    public static readonly Stamp[] Furrows = Kinds(4, 60, (p, c, i) =>
    {
        // Both strokes climb 1 for every 2 across, the direction in which x runs in GroundPlan.At,
        // so furrows follow the cells. The light one lies just above the dark one.
        p.Line($"M{c + new Point(-20, 10)}L{c + new Point(20, -10)}", Palette.Wood[1], 4, "opacity=\".35\"");
        p.Line($"M{c + new Point(-18, 6)}L{c + new Point(18, -12)}", Palette.Wood[4], 2, "opacity=\".4\"");
    });

    /// <summary>A crest of foam; the shore is lined with these.</summary>
    private static Picture Foam(int seed)
    {
        // Only the nine dots draw on p.Between; the two strokes are the same in all crests. The
        // anchor is the middle of the 110 by 40 picture and must move with its size.
        var p = new Picture(110, 40, 1, 1, seed) { Anchor = new(55, 20) };
        p.Line("M10 22Q32 8 55 16T100 20", "#ffffff", 6, "opacity=\".95\"");
        p.Line("M18 31Q40 20 60 27T92 30", "#d6fff8", 3.4, "opacity=\".8\"");
        for (int i = 0; i < 9; i++)
        {
            p.Path(
                p.Blob(new(p.Between(14, 96), p.Between(8, 26)), p.Between(2, 4.6), p.Between(1.600, 3.4), 7),
                "#ffffff",
                "opacity=\".9\""
            );
        }

        return p;
    }
}
