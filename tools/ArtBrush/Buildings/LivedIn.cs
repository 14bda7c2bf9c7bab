/*
 * Draws plants, animals and household things as SVG shapes on the Picture it is given and keeps no
 * state of its own. Later shapes cover earlier ones, so the order of calls inside each method
 * decides what lies in front. Chance and Between supply the irregularities, so what comes out
 * depends on the picture's random state as well as on the arguments. Colours come from ramps,
 * where low entries serve for outlines and shade and high ones for lit parts. Vine, Bush and
 * FlowerBox scatter Blossom over their leaves, while the animals are drawn round their own origin
 * and placed by a group transform.
 */
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Buildings;

/// <summary>What grows, nests and stands about wherever somebody lives.</summary>
public static class LivedIn
{
    /// <summary>Ivy along a line, with a few blossoms.</summary>
    public static void Vine(Picture p, double leaf, int blossoms, params Point[] way)
    {
        // Each entry keeps a place on the stem and the direction of the stem there. Leaves and
        // blossoms are both placed from this list, so blossoms need a way with at least two
        // different points.
        var at = new List<(Point c, Point dir)>();
        for (int i = 0; i + 1 < way.Length; i++)
        {
            Point d = way[i + 1] - way[i];
            // Steps of about half a leaf make neighbours overlap. With leaf 15 the step is 7.8, so
            // a stretch 100 long gets 13 places, from 0 to 93.6. The count starts again at every
            // bend, and leaf must be above zero or the loop would not end.
            for (double s = 0; s < d.Length; s += leaf * .52)
            {
                at.Add((way[i] + d.Unit * s + new Point(p.Between(-3, 3), p.Between(-3, 3)), d.Unit));
            }
        }
        p.Line("M" + string.Join("L", way), Palette.Oak[0], 3, "opacity=\".8\"");
        foreach (int layer in new[] { 0, 1 })
        {
            foreach (var (c, dir) in at)
            {
                foreach (int side in new[] { -1, 1 })
                {
                    // The first layer drops one leaf in ten and forms a dense, dark ground. The
                    // second drops four in ten, so the dark leaves show through between the
                    // lighter ones.
                    if (p.Chance.Next(10) < (layer == 0 ? 1 : 4))
                    {
                        continue;
                    }

                    // The leaf points away from the stem on its side, a little forward along it
                    // and a little down, since y grows downwards, with a random nudge. Taking the
                    // unit vector leaves the length to len alone.
                    Point to = (dir * .4 + dir.Left * side + new Point(0, .45) + Point.Polar(p.Between(0, 6.3), .3)).Unit;
                    double len = leaf * p.Between(.75, 1.15);
                    // Subtracting to.X gives leaves that point left a higher place on the ramp
                    // than leaves that point right, which shades the ivy from one side.
                    p.Path(
                        Picture.Leaf(c, c + to * len, len * .42, side),
                        Palette.At(Palette.Oak, (layer == 0 ? .3 : .62) - to.X * .1 + p.Between(-.08, .12))
                    );
                }
            }
        }

        for (int i = 0; i < blossoms; i++)
        {
            Blossom(
                p,
                at[p.Chance.Next(at.Count)].c + new Point(p.Between(-6, 6), p.Between(-6, 6)),
                5.6,
                i % 2 == 0 ? White : Palette.Gold
            );
        }
    }

    /// <summary>
    /// Five petals stand 72 degrees apart, their centres at .6 of r. Numbers 3 and 4, at 216 and
    /// 288 degrees, take the ramp at .95 and the others at .66, so the flower looks lit from one
    /// side.
    /// </summary>
    public static void Blossom(Picture p, Point c, double r, string[] ramp)
    {
        for (int k = 0; k < 5; k++)
        {
            p.Path(p.Blob(c + Point.Polar(k * Math.Tau / 5, r * .6), r * .55, r * .5, 6), Palette.At(ramp, k is 3 or 4 ? .95 : .66));
        }

        // The heart comes last to cover the inner ends of the petals. The test compares array
        // references, not colours: Palette.Gold itself gets a coral heart, so that gold does not
        // vanish on gold, and any other array gets a gold one.
        p.Path(p.Blob(c, r * .36, r * .32, 6), ramp == Palette.Gold ? Palette.Coral[3] : Palette.Gold[3]);
    }

    /// <summary>
    /// Two clumps overlap: the smaller one, right and slightly lower, goes first, and the larger
    /// left one covers part of it. Flowers spread over the full width but only from half of r above
    /// c to .4 of r below. Without a colour they alternate, starting with coral.
    /// </summary>
    public static void Bush(Picture p, Point c, double r, int flowers = 0, string[]? colour = null)
    {
        p.Clump(c + new Point(r * .5, r * .1), r * .75, r * .6, Palette.Oak, 13, -.1, 1.1, .42);
        p.Clump(c - new Point(r * .3, 0), r * .85, r * .75, Palette.Oak, 14, .06, 1.1, .42);
        for (int i = 0; i < flowers; i++)
        {
            Blossom(
                p,
                c + new Point(p.Between(-r, r), p.Between(-r * .5, r * .4)),
                5,
                colour ?? (i % 2 == 0 ? Palette.Coral : Palette.Gold)
            );
        }
    }

    /// <summary>Grass along the two visible sides of a footprint.</summary>
    public static void Foot(Picture p, double a0, double a1, double b0, double b1, double size = 12, int thick = 4)
    {
        // Eleven steps, from .04 to .94, walk both sides at once and stay clear of the far
        // corners.
        for (double t = .04; t < 1; t += .09)
        {
            // A higher thick means denser grass: at 4, three places in four get a tuft, while at 1
            // Next can only give 0 and nothing grows. Each side draws its own chance.
            if (p.Chance.Next(thick) > 0)
            {
                p.Tuft(p.Iso(a0 + (a1 - a0) * t, b0 - .02) + new Point(0, 4), size * p.Between(.8, 1.3), Palette.Grass, 6);
            }

            if (p.Chance.Next(thick) > 0)
            {
                p.Tuft(p.Iso(a0 - .02, b0 + (b1 - b0) * t) + new Point(0, 4), size * p.Between(.8, 1.2), Palette.Grass, 6);
            }
        }
    }

    /// <summary>
    /// The leaves go first so that the three stalks stand before them. The outer stalks lean
    /// outwards by a fifth of size and the middle one stays upright, because i - 1 runs through -1,
    /// 0 and 1.
    /// </summary>
    public static void Reeds(Picture p, Point at, double size)
    {
        p.Tuft(at, size, Palette.Oak, 9, .8);
        for (int i = 0; i < 3; i++)
        {
            Point b = at + new Point(i * size * .28 - size * .3, -2),
                t = b + new Point((i - 1) * size * .2, -size * p.Between(1.2, 1.5));
            p.Line($"M{b}L{t}", Palette.Oak[2], 2.4);
            // The head is drawn twice, and the second stroke is shorter and 2.5 narrower, so the
            // dark one remains visible as a rim.
            p.Line($"M{Point.Mix(b, t, .74)}L{Point.Mix(b, t, .97)}", Palette.Wood[0], 7.5);
            p.Line($"M{Point.Mix(b, t, .75)}L{Point.Mix(b, t, .96)}", Palette.Wood[2], 5);
        }
    }

    /// <summary>A round little bird that has moved in. It looks left with side -1... and right with 1.</summary>
    public static void Bird(Picture p, Point at, double size, string[] back, string[] belly, int side = -1, bool sings = false) =>
        p.Group($"transform=\"translate({at}) scale({-side * size:0.##} {size:0.##})\"", () =>
        {
            // The shape is drawn looking left, so side -1 gives a positive x scale and side 1
            // mirrors it about the point at, which lies close to the feet. The legs come first so
            // that the body hides their upper ends. Back is read up to entry 5 and belly up to
            // entry 4.
            p.Line("M-2 -2L-3 3M6 -2L6 3", Palette.Gold[1], 2.2);
            const string body = "M-15 -15C-15 -29 2 -33 10 -23C14 -18 20 -16 32 -20L33 -13C27 -6 21 -1 12 1C-1 4 -15 0 -15 -15Z";
            p.Path(body, p.Linear(new(-8, -30), new(12, 2), back[5], back[3], back[2]), Edge(back, 2.4));
            p.Path(
                "M-13.6 -14C-13 -3 -2 1.6 9 0C1 -2 -4 -8 -5 -14C-7 -17 -12 -17 -13.6 -14Z",
                p.Linear(new(-12, -16), new(6, 2), belly[4], belly[3])
            );
            p.Path(
                "M0 -15C8 -20 18 -15 26 -14C20 -5 7 -2 0 -15Z",
                p.Linear(new(4, -18), new(16, -4), back[3], back[1]),
                Edge([back[0]], 1.4)
            );
            if (!sings)
            {
                p.Path("M-13.5 -21L-23 -17L-13.5 -14.500Z", Palette.Gold[3], Edge(Palette.Gold, 1.6));
            }
            else
            {
                // An open beak needs two pieces instead of one. The notes belong to the same
                // group, so they stay before the beak when the bird is mirrored.
                p.Path("M-13 -22L-23 -25L-14 -17ZM-14 -17L-21 -13L-12 -13Z", Palette.Gold[3], Edge(Palette.Gold, 1.6));
                foreach (var (x, y) in new[] { (-34d, -34d), (-46, -46) })
                {
                    p.Line($"M{x + 3} {y - 1}l0 -13l6 3", "#ffffff", 3);
                    p.Path(p.Blob(new(x, y), 4, 3.2, 8, 0), "#ffffff");
                }
            }
            p.Path(p.Blob(new(-6.5, -20), 3.2, 3.6, 8, 0), "#2b1c30");
            p.Path(p.Blob(new(-7.5, -21.4), 1.2, 1.2, 6, 0), "#ffffff");
        });

    /// <summary>An owl that would rather sleep.</summary>
    public static void Owl(Picture p, Point at, double size) => p.Group($"transform=\"translate({at}) scale({size})\"", () =>
        {
            string[] f = Palette.Wood;
            p.Path(
                "M-17 -34L-19 -48L-8 -41Q0 -44 8 -41L19 -48L17 -34C24 -16 18 4 0 4C-18 4 -24 -16 -17 -34Z",
                p.Linear(new(-18, -40), new(18, 2), f[4], f[3], f[1]),
                Edge(f, 2.4)
            );
            p.Path("M-10 -20Q0 -12 10 -20C14 -6 10 2 0 2C-10 2 -14 -6 -10 -20Z", Palette.Cream[4]);
            for (int i = 0; i < 3; i++)
            {
                p.Line($"M-5 {-11 + i * 5}l3 3l3 -3l3 3", f[2], 1.8);
            }

            // Here x is both the side and the sign that mirrors each eye. White, pupil, glint and
            // lid must follow in this order, because the lid has to cover the rest.
            foreach (int x in new[] { -1, 1 })
            {
                p.Path(p.Blob(new(x * 8.5, -28), 9, 9, 10, 0), Palette.Cream[5], Edge([f[1]], 1.6));
                p.Path(p.Blob(new(x * 8, -27.5), 4.6, 4.8, 8, 0), "#2b1c30");
                p.Path(p.Blob(new(x * 8 - 1.5, -29.5), 1.6, 1.6, 6, 0), "#ffffff");
                // The lid is a half circle of radius 9 over the upper half of the eye; for x = 1
                // it runs from 17.5 to -.5 round the centre 8.5. The two lids run in opposite
                // directions, so the sweep flag changes with x to take both arcs over the top.
                p.Path($"M{x * 17.5} -28A9 9 0 0 {(x > 0 ? 0 : 1)} {x * -.5} -28Z", f[3], Edge([f[1]], 1.4));
            }
            p.Path("M-3.5 -24L3.5 -24L0 -16Z", Palette.Gold[3], Edge(Palette.Gold, 1.4));
            p.Path("M-17 -20C-24 -12 -20 0 -12 2C-14 -6 -15 -14 -17 -20ZM17 -20C24 -12 20 0 12 2C14 -6 15 -14 17 -20Z", f[1], Edge(f, 1.6));
        });

    /// <summary>A stork on one leg.</summary>
    public static void Stork(Picture p, Point at, double size, int side = -1) =>
        p.Group($"transform=\"translate({at}) scale({-side * size:0.##} {size:0.##})\"", () =>
        {
            // A wide dark stroke under a narrower light one gives the legs an outline. One leg
            // reaches the ground at y 2, while the other bends and ends at -12. Mirroring works as
            // in Bird.
            p.Line("M4 -30L3 2M8 -30L14 -18L5 -12", Palette.Coral[0], 5);
            p.Line("M4 -30L3 2M8 -30L14 -18L5 -12", Palette.Coral[3], 2.8);
            p.Path(
                "M-13 -44C-18 -56 -20 -66 -16 -74C-12 -82 -2 -82 0 -73C2 -66 -4 -60 -2 -54C12 -58 30 -50 38 -36C26 -26 -6 -22 -13 -44Z",
                p.Linear(new(-14, -70), new(20, -26), "#ffffff", "#ffffff", White[2]),
                Edge(White, 2.4)
            );
            p.Path(
                "M8 -48C20 -52 34 -46 46 -30C34 -30 14 -28 8 -48Z",
                p.Linear(new(10, -48), new(40, -30), Palette.Stone[1], "#33304d"),
                $"stroke=\"#2b2840\" stroke-width=\"2\" stroke-linejoin=\"round\""
            );
            p.Path("M-16 -76L-44 -66L-15 -69Z", Palette.Coral[3], Edge(Palette.Coral, 2));
            p.Path(p.Blob(new(-10, -74), 2.6, 3, 8, 0), "#2b1c30");
            p.Path(p.Blob(new(-10.8, -75), 1, 1, 6, 0), "#ffffff");
        });

    /// <summary>
    /// The dark hollow lies on the rim, the eggs on the hollow and the twigs over everything. The
    /// middle egg is last in the list, so it overlaps the two beside it.
    /// </summary>
    public static void Nest(Picture p, Point c, double r, bool eggs = true)
    {
        p.Path(p.Blob(c, r, r * .5, 10, .04), Palette.Wood[1], Edge(Palette.Wood, 2));
        p.Path(p.Blob(c - new Point(0, r * .12), r * .72, r * .3, 9, .03), Dark);
        if (eggs)
        {
            foreach (double x in new[] { -.38, .34, -.02 })
            {
                p.Path(
                    p.Blob(c + new Point(x * r, -r * .18), r * .25, r * .3, 8, 0),
                    p.Radial(c + new Point(x * r - 2, -r * .3), r * .4, "#ffffff", "#bfe9ea", "#74b9cb"),
                    Edge(Palette.Teal, 1)
                );
            }
        }

        // The number of twigs grows with r: 17 gives 26. The angle covers little more than 0 to
        // pi, where the sine is positive and y points down, so the twigs gather along the front
        // edge and leave the back free.
        for (int i = 0; i < r * 1.5; i++)
        {
            double t = p.Between(-.1, 3.24);
            Point a = c + new Point(Math.Cos(t) * r * .92, Math.Sin(t) * r * .42);
            p.Line($"M{a}l{p.Between(-11, 11):0.#} {p.Between(-4, 4):0.#}", Palette.At(Palette.Wood, p.Between(.4, 1)), 2.1);
        }
    }

    /// <summary>A stone with flat lit faces: top, left and right.</summary>
    public static void Rock(Picture p, Point c, double w, double h, string[] ramp)
    {
        // The points a, b, t, d, e, f, g and k go round the stone from its left end over the top.
        // Inside, m is where the three faces meet, and n carries the edge between left and right
        // down. Only t and m vary, so stones of one size still differ.
        Point a = c + new Point(-w * .5, -h * .1),
            b = c + new Point(-w * .34, -h * .62),
            t = c + new Point(-w * .02, -h * p.Between(.92, 1.02)),
            d = c + new Point(w * .32, -h * .74);
        Point e = c + new Point(w * .5, -h * .2),
            f = c + new Point(w * .34, h * .1),
            g = c + new Point(-w * .04, h * .18),
            k = c + new Point(-w * .38, h * .1),
            m = c + new Point(w * p.Between(-.04, .08), -h * .5),
            n = c + new Point(w * .04, -h * .08);
        string outline = Round(w * .12, a, b, t, d, e, f, g, k);
        p.Path(outline, p.Linear(new(c.X - w * .5, 0), new(c.X + w * .5, 0), ramp[3], ramp[2], ramp[1]), Edge(ramp, 2.6));
        // The outline has rounded corners but the faces are sharp polygons, so they are clipped to
        // it. The top face even reaches a few units beyond the outline, which leaves no gap at the
        // rim after clipping.
        p.Clip(outline, () =>
        {
            p.Path(Picture.Poly(m, d, e, f, g, n), p.Linear(m, f, ramp[2], ramp[1], ramp[0]));
            p.Path(Picture.Poly(a, b, m, n, g, k), p.Linear(b, g, ramp[4], ramp[3], ramp[2]));
            p.Path(Picture.Poly(b + new Point(-4, 2), t + new Point(0, -4), d + new Point(3, 0), m), p.Linear(b, d, ramp[5], ramp[4]));
            p.Line($"M{b}L{m}L{d}", "#ffffff", 2.2, "opacity=\".5\"");
        });
    }

    /// <summary>
    /// The point c is the middle of the base line; the opening lies h above it and the front of the
    /// base bulges below it. The sides swell between the two. The ramp needs six entries, since the
    /// rim light uses entry 5.
    /// </summary>
    public static void Barrel(Picture p, Point c, double r, double h, string[] ramp, string inside = "")
    {
        string d =
            $"M{c.X - r} {c.Y}C{c.X - r * 1.25} {c.Y - h * .5} {c.X - r * 1.15} {c.Y - h * .8} {c.X - r} {c.Y - h}L{c.X + r} {c.Y - h}"
            + $"C{c.X + r * 1.15} {c.Y - h * .8} {c.X + r * 1.25} {c.Y - h * .5} {c.X + r} {c.Y}Q{c.X} {c.Y + r * .75} {c.X - r} {c.Y}Z";
        p.Path(d, p.Linear(c - new Point(r, 0), c + new Point(r, 0), ramp[3], ramp[4], ramp[2], ramp[1]), Edge(ramp));
        foreach (double u in new[] { -.5, 0, .5 })
        {
            p.Line(
                $"M{c.X + u * r} {c.Y + r * .32}Q{c.X + u * r * 1.3} {c.Y - h * .5} {c.X + u * r} {c.Y - h + r * .3}",
                ramp[1],
                1.3,
                "opacity=\".7\""
            );
        }

        foreach (double t in new[] { .22, .74 })
        {
            // Hoops are wider than the ends, at 1.13 of r, to follow the swollen sides. The light
            // line sits half a unit higher and stops short of the right end, leaving that side
            // dark.
            double w = r * 1.13,
                y = c.Y - h * t;
            p.Line($"M{c.X - w} {y}Q{c.X} {y + r * .72} {c.X + w} {y}", Palette.Stone[0], 4.4);
            p.Line($"M{c.X - w} {y - .5}Q{c.X} {y + r * .72 - .5} {c.X + w * .3} {y + r * .3}", Palette.Stone[3], 1.6);
        }
        // Two half ellipses close the top and cover the upper ends of the staves. Without an
        // inside colour it is a lid in the barrel's own wood; with one, the barrel looks open and
        // filled.
        p.Path(
            $"M{c.X - r} {c.Y - h}a{r} {r * .45} 0 1 0 {r * 2} 0a{r} {r * .45} 0 1 0 {-r * 2} 0",
            inside == "" ? ramp[3] : inside,
            Edge(ramp)
        );
        p.Line($"M{c.X - r + 2} {c.Y - h - 1}a{r - 2} {r * .4} 0 0 1 {r * 1.6} -{r * .2}", ramp[5], 1.8);
    }

    /// <summary>
    /// The sack stands on c and grows with r alone: for r 20 the neck is 32 above c and the tips of
    /// the cloth 41. The band is drawn last across the neck, and only entry 2 of its ramp is used.
    /// </summary>
    public static void Sack(Picture p, Point c, double r, string[]? band = null)
    {
        string d =
            $"M{c.X - r} {c.Y}C{c.X - r * 1.3} {c.Y - r * .8} {c.X - r * .8} {c.Y - r * 1.4} {c.X - r * .3} {c.Y - r * 1.6}L{c.X - r * .5}"
            + $" {c.Y - r * 2.05}"
            + $"Q{c.X} {c.Y - r * 1.9} {c.X + r * .5} {c.Y - r * 2.05}L{c.X + r * .3} {c.Y - r * 1.6}C{c.X + r * .8} {c.Y - r * 1.4} {c.X + r * 1.3}"
            + $" {c.Y - r * .8} {c.X + r} {c.Y}Q{c.X} {c.Y + r * .5} {c.X - r} {c.Y}Z";
        p.Path(
            d,
            p.Radial(c - new Point(r * .4, r * .9), r * 1.9, Palette.Sand[5], Palette.Sand[3], Palette.Sand[1], Palette.Sand[0]),
            Edge(Palette.Wood)
        );
        p.Line($"M{c.X - r * .38} {c.Y - r * 1.6}Q{c.X} {c.Y - r * 1.42} {c.X + r * .38} {c.Y - r * 1.6}", (band ?? Palette.Coral)[2], 3.4);
    }

    /// <summary>
    /// The lantern hangs from c, with its body 2 to 17 units below, and its size is fixed. The glow
    /// must come first to lie behind it. Unlit, it has no glow, bluish glass and a darker cap.
    /// </summary>
    public static void Lantern(Picture p, Point c, bool lit = true)
    {
        if (lit)
        {
            p.Path(p.Blob(c + new Point(0, 8), 24, 24), p.Radial(c + new Point(0, 8), 24, "#ffe9a0@0.75", "#ffd060@0"));
        }

        p.Line($"M{c}l0 -8", Palette.Wood[0], 2);
        p.Path(
            $"M{c.X - 7} {c.Y + 2}L{c.X + 7} {c.Y + 2}L{c.X + 6} {c.Y + 17}L{c.X - 6} {c.Y + 17}Z",
            lit
                ? p.Radial(c + new Point(0, 10), 10, "#fffbd8", "#ffd04a", "#ee8f1f")
                : p.Linear(c, c + new Point(4, 16), "#a9c9cf", "#56748c"),
            Edge(Palette.Wood)
        );
        p.Path($"M{c.X - 9} {c.Y + 3}Q{c.X} {c.Y - 8} {c.X + 9} {c.Y + 3}Z", Palette.Teal[lit ? 2 : 1], Edge(Palette.Wood, 1.6));
    }

    /// <summary>
    /// A flat oval hides the ground, then about 1.6 stalks per unit of r are strewn on it, 16 for r
    /// 10. Stalks end up to 6 higher but at most 3 lower than they start, so the heap looks loose
    /// on top.
    /// </summary>
    public static void Straw(Picture p, Point c, double r, string[]? ramp = null)
    {
        ramp ??= Palette.Gold;
        p.Path(p.Blob(c, r, r * .42), ramp[2]);
        for (int i = 0; i < r * 1.6; i++)
        {
            Point s = c + new Point(p.Between(-r, r) * .9, p.Between(-r, r * .8) * .4);
            p.Line($"M{s}l{p.Between(-9, 9):0.#} {p.Between(-6, 3):0.#}", Palette.At(ramp, p.Between(.45, 1)), 1.9);
        }
    }

    /// <summary>
    /// The box front is drawn last to hide the roots of leaves and flowers. Places lie in the
    /// middle of equal parts, the first tuft at 1/14 of the way, so nothing grows right at the
    /// ends.
    /// </summary>
    public static void FlowerBox(Picture p, Point a, Point b)
    {
        for (int i = 0; i < 7; i++)
        {
            p.Tuft(Point.Mix(a, b, (i + .5) / 7) + new Point(0, 2), 12, Palette.Oak, 5);
        }

        for (int i = 0; i < 6; i++)
        {
            Blossom(
                p,
                Point.Mix(a, b, (i + .5) / 6) + new Point(p.Between(-2, 2), p.Between(-11, -5)),
                4.8,
                i % 2 == 0 ? Palette.Coral : Palette.Gold
            );
        }

        p.Beam(a, b, 9, Palette.Wood, .62);
    }

    /// <summary>
    /// The dashed outline reads as stitches. Only the corners scale with k; corner rounding, stroke
    /// and dashes keep their size, so a very small patch looks coarser.
    /// </summary>
    public static void Patch(Picture p, Point c, string[] ramp, double k) =>
        p.Path(
            Round(3, c + new Point(-13, -12) * k, c + new Point(13, -7) * k, c + new Point(11, 16) * k, c + new Point(-15, 11) * k),
            ramp[3],
            $"stroke=\"{ramp[0]}\" stroke-width=\"2.4\" stroke-dasharray=\"5 4\""
        );
}
