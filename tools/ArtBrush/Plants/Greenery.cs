/*
 * Paints ferns, heaps of creeper, a bramble thicket and reeds, handed out as factories by name. A
 * painter lays down the shadow and the back growth first and the front growth last, since later
 * shapes cover earlier ones. Stems are point lists made by Curve; helpers then read a place or a
 * direction along them at t from 0 to 1 to set leaves, thorns and clubs. Small painters such as
 * Heart, Sprig and Berry add one plant part at a given place and are called in the order in which
 * the parts should overlap.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Ferns, creepers and reed.</summary>
public static class Greenery
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fern-2"] = () => BroadFern(),
        ["fern-3"] = () => YoungFern(),
        ["liana"] = () => Liana(),
        ["liana-2"] = () => Liana(57, 1),
        ["liana-3"] = () => Liana(60, 2),
        ["bramble"] = () => Bramble(),
        ["reed"] = () => Reed(),
    };

    // ---- ferns
    private static Picture BroadFern(int seed = 51)
    {
        var p = new Picture(170, 120, 1, 1, seed) { Anchor = new(85, 104) };
        p.Shadow(new(89, 92), 56, 18);
        Point c = new(85, 88);
        // A row holds the bend and the tip of a frond as offsets from c, then a shift of its tone.
        // The first row bends at (109, 40), ends at (143, 44) and has tone .37. Upright fronds
        // stand first so that the drooping ones fall in front of them.
        foreach (var (mx, my, ex, ey, s) in new[]
            {
                (24d, -48d, 58d, -44d, -.2),
                (-20, -52, -54, -50, -.12),
                (6, -50, 18, -70, -.1),
                (-6, -48, -18, -74, -.02),
                (46, -26, 72, 4, -.14),
                (-46, -28, -74, 0, .02),
                (34, -8, 44, 20, -.06),
                (-32, -10, -46, 18, .08),
                (0, -12, -6, 20, .1),
            }
        )
        {
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 19, 11, Palette.Oak, .57 + s, .18, .27);
        }

        return p;
    }

    /// <summary>Young leaves are still rolled up.</summary>
    private static Picture YoungFern(int seed = 52)
    {
        var p = new Picture(140, 130, 1, 1, seed) { Anchor = new(70, 114) };
        p.Shadow(new(74, 102), 44, 16);
        Point c = new(70, 98);
        foreach (var (mx, my, ex, ey, s) in new[]
            {
                (26d, -40d, 52d, -30d, -.18),
                (-24, -42, -50, -34, -.06),
                (36, -20, 54, 6, -.12),
                (-36, -20, -54, 6, .04),
            }
        )
        {
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 17, 10, Palette.Palm, .42 + s, .15, .27);
        }

        foreach (var (x, y, r, turn) in new[] { (13d, -62d, 10d, 1), (-12, -78, 12, -1), (-30, -50, 8, -1) })
        {
            Point top = c + new Point(x, y);
            // The stalk ends one radius beside top, on the side given by turn, which is just where
            // the spiral begins.
            var line = new List<Point>(Curve(8, c, c + new Point(x * .2, y * .5), top + new Point(-turn * r, 0)));
            // Step 0 would repeat the last point of the stalk, so the roll starts at 1. By step 21
            // it has made about 1.4 turns and its radius has shrunk to .16 of r.
            for (int i = 1; i < 22; i++)
            {
                double a = i * .42,
                    k = r * (1 - i / 25d);
                line.Add(top + new Point(-turn * Math.Cos(a) * k, -Math.Sin(a) * k));
            }
            // Three strokes share one path: the 7.5 wide dark one leaves a rim of 1.45 on both
            // sides of the 4.6 wide one, and the thin light one is moved up and left as a gleam.
            p.Line(Open(line), Palette.Palm[1], 7.5);
            p.Line(Open(line), Palette.Palm[3], 4.6);
            p.Line(Open(line.Select(v => v + new Point(-1, -1))), Palette.Palm[5], 1.5, Fade(.9));
        }
        // These short fronds come after the rolled stalks to cover the place where they leave c.
        foreach (var (mx, my, ex, ey, s) in new[] { (24d, -6d, 32d, 18d, -.02), (-22, -8, -34, 16, .1), (2, -10, 2, 19, .08) })
        {
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 16, 10, Palette.Palm, .46 + s, .15, .27);
        }

        return p;
    }

    // ---- thickets
    private static void Heart(Picture p, Point at, Point way, double size, string[] ramp, double tone)
    {
        // Only the direction of way counts; size sets the length. The tip lies at at + d, and the
        // lobes bulge back a little behind at because their first control points lie .34 of the
        // size behind it.
        Point d = way.Unit * size,
            l = way.Unit.Left * size;
        p.Path(
            $"M{at}C{at - d * .34 + l * .5} {at + d * .3 + l * .82} {at + d}C{at + d * .3 - l * .82} {at - d * .34 - l * .5} {at}Z",
            Palette.At(ramp, tone),
            Ink(Palette.At(ramp, tone - .26), 1.1)
        );
        // One half of the leaf is painted again, lighter if that half faces up and darker if it
        // faces down, so leaves turned any way seem lit from above.
        p.Path(
            $"M{at}C{at - d * .3 + l * .46} {at + d * .3 + l * .74} {at + d * .96}Q{at + d * .4 + l * .1} {at}Z",
            Palette.At(ramp, tone + (l.Y < 0 ? .12 : -.1)),
            Fade(.8)
        );
        p.Line($"M{at}L{at + d * .78}", Palette.At(ramp, tone + .26), 1.3, Fade(.8));
    }

    private static void Curl(Picture p, Point at, int turn, double r)
    {
        var q = Enumerable
            .Range(0, 20)
            .Select(i =>
            {
                // At i = 0 the offset is zero, so the curl starts exactly at the given point and
                // rolls round a centre r to its side. By i = 19 the radius is down to about .14 of
                // r; turn = -1 mirrors it.
                double a = i * .46,
                    k = r * (1 - i / 22d);
                return at + new Point(turn * (r - Math.Cos(a) * k), -Math.Sin(a) * k);
            })
            .ToArray();
        p.Line(Open(q), Palette.Palm[1], 3.6);
        p.Line(Open(q), Palette.Palm[4], 1.9);
    }

    /// <summary>Creepers that have wound themselves into a heap.</summary>
    private static Picture Liana(int seed = 53, int shape = 0)
    {
        // Shape 1 is the low heap with its own clumps, curls and flowers. Shape 2 differs from
        // shape 0 in its stems alone and shares the rest, so moving a curl or flower of the tall
        // heap changes both.
        bool low = shape == 1;
        var p = new Picture(190, 170, 1, 1, seed) { Anchor = new(95, 150) };
        // Wood tones are paired with the Palm tones at the same index; Zip would stop at the
        // shorter palette.
        string[] stem = [.. Palette.Wood.Zip(Palette.Palm, (a, b) => Palette.Mix(a, b, .22))];
        p.Shadow(new(101, 134), 66, 21);
        foreach (var (x, y, r, k) in low
                ? new[] { (128d, 112d, 34d, -.3), (62, 112, 36, -.24), (96, 92, 40, -.26) }
                : new[] { (126d, 110d, 36d, -.3), (66, 108, 38, -.24), (96, 76, 42, -.26) }
        )
        {
            p.Clump(new(x, y), r, r * .84, Palette.Oak, 17, k, .9, .44);
        }

        Point[][] lines =
            shape == 2
                ?
                [
                    Curve(20, new(48, 138), new(44, 70), new(84, 22), new(128, 54), new(104, 96), new(76, 70), new(96, 44)),
                    Curve(18, new(146, 138), new(156, 92), new(116, 70), new(60, 96), new(38, 132)),
                ]
            : low
                ?
                [
                    Curve(18, new(36, 136), new(26, 88), new(70, 50), new(120, 62), new(132, 106)),
                    Curve(18, new(158, 136), new(166, 84), new(124, 46), new(78, 72), new(62, 118)),
                ]
            :
            [
                Curve(20, new(42, 138), new(26, 84), new(62, 30), new(120, 32), new(152, 78), new(140, 126)),
                Curve(20, new(150, 138), new(166, 96), new(134, 48), new(86, 52), new(58, 92), new(74, 130)),
                Curve(14, new(84, 138), new(120, 104), new(96, 66), new(58, 62)),
            ];
        foreach (var line in lines)
        {
            // Half the stem's width: about 3.6 at the foot, 5 near t = .42 and 2.2 at the end. For
            // t from 0 to 1 the sine stays positive, which matters because a negative base with
            // the power .6 gives NaN.
            double Half(double t) => 5 * Math.Pow(Math.Sin(Math.PI * (.2 + .72 * t)), .6);
            p.Tube(line, Half, stem, .56, 2, .36);
            p.Grain(line, Half, stem[1], 3, 1.2);
        }
        Curl(p, low ? new(164, 74) : new(162, 60), 1, 8);
        Curl(p, low ? new(28, 72) : new(32, 56), -1, 8);
        var leaves = new List<(Point at, Point way)>();
        foreach (var line in lines)
        {
            // These steps give 14 leaves for a stem, the last at t = .992.
            for (double t = .03; t < 1; t += .074)
            {
                // The running count makes the side alternate between -1 and 1.
                int side = leaves.Count % 2 * 2 - 1;
                Point at = Along(line, t) + Point.Polar(p.Between(0, 6.3), 4);
                // The leaf points away from the stem, is pulled down by .6 and is then nudged at
                // random, so the heap looks hung rather than combed.
                leaves.Add((at, (Heading(line, t).Left * side + new Point(0, .6) + Point.Polar(p.Between(0, 6.3), .45)).Unit));
            }
        }

        // A bottom row hides the stem feet. It fans outwards: the leaf at x = 40 leans left, the
        // one at 152 right, and the fixed .9 keeps them pointing down.
        foreach (double x in new[] { 40d, 62, 84, 108, 130, 152 })
        {
            leaves.Add((new(x, 126 + p.Between(-4, 5)), (new Point((x - 95) / 60, .9)).Unit));
        }

        // Leaves of different stems are mixed and sorted so that lower ones, and slightly those
        // further right, overlap the others like tiles.
        foreach (var (at, way) in leaves.OrderBy(l => l.at.Y + l.at.X * .2))
        {
            // Tone falls towards the lower right: .54 at (95, 86), but .24 at (161, 128) before
            // the random part.
            Heart(p, at, way, p.Between(14, 22), Palette.Palm, .54 - (at.X - 95) / 330 - (at.Y - 86) / 420 + p.Between(-.1, .1));
        }

        foreach (var (x, y) in low ? new[] { (60d, 70d), (128, 84), (92, 116) } : new[] { (60d, 52d), (130, 66), (90, 92), (50, 114) })
        {
            Trumpet(p, new(x, y), 9.5);
        }

        p.Tuft(new(36, 144), 14, Palette.Grass);
        p.Tuft(new(150, 145), 14, Palette.Grass);
        p.Tuft(new(95, 152), 12, Palette.Grass);
        return p;
    }

    private static void Trumpet(Picture p, Point c, double r)
    {
        // Ten points alternate between r and .8 r, which makes five petals once the outline is
        // softened.
        Point[] rim = [.. Enumerable.Range(0, 10).Select(i => c + Point.Polar(i * Math.Tau / 10 - .3, i % 2 == 0 ? r : r * .8))];
        p.Path(Picture.Soft(rim), p.Radial(c - new Point(2, 3), r * 1.2, "#fff2fb", "#f7a9d8", "#c65bb4"), Ink("#7a2f7c", 1.5));
        p.Path(p.Blob(c + new Point(.5, .5), r * .26, r * .24, 6), Palette.Gold[4], Ink(Palette.Gold[1], 1));
    }

    private static Picture Bramble(int seed = 54)
    {
        var p = new Picture(230, 160, 1, 1, seed) { Anchor = new(115, 140) };
        // Six colours from dark to light, laid out like the palette ramps because Tube takes it as
        // one and cane[4] is read below.
        string[] cane = [Palette.Coral[0], "#7d2a42", "#a3434a", "#c4675a", "#e39a7a", "#f8cba4"];
        p.Shadow(new(121, 124), 84, 23);
        foreach (var (x, y, r, k) in new[] { (164d, 108d, 32d, -.32), (66, 108, 34, -.26), (116, 92, 42, -.28), (118, 116, 34, -.24) })
        {
            p.Clump(new(x, y), r, r * .8, Palette.Oak, 16, k, .9, .44);
        }

        Point[][] canes =
        [
            Curve(18, new(168, 126), new(176, 62), new(122, 22), new(54, 44), new(16, 104)),
            Curve(18, new(62, 128), new(42, 70), new(92, 26), new(166, 44), new(212, 108)),
            Curve(16, new(118, 132), new(84, 78), new(128, 44), new(172, 74), new(190, 126)),
            Curve(16, new(96, 132), new(128, 84), new(96, 50), new(50, 74), new(36, 126)),
            Curve(14, new(140, 130), new(112, 96), new(144, 72), new(160, 104)),
        ];
        // Thorns, stem and leaves are finished cane by cane, so a later cane passes over an
        // earlier one complete with its leaves.
        foreach (var (line, i) in canes.Select((c, i) => (c, i)))
        {
            // The half width tapers evenly from 3.7 at the root to 1.2 at the tip.
            double Half(double t) => 3.7 - 2.5 * t;
            for (double t = .05; t < .95; t += .062)
            {
                // Next(2) gives 0 or 1, so s is -1 or 1 and picks the side.
                int s = p.Chance.Next(2) * 2 - 1;
                Point f = Heading(line, t);
                // The thorn's base sits at .6 of the half width, inside the cane, and its tip is
                // drawn back by 3 against the growth. The tube must follow, as it covers that
                // base.
                p.Path(
                    Picture.Poly(
                        On(line, Half, t - .014, s * .6),
                        On(line, Half, t, s) + f.Left * (s * 6.5) - f * 3,
                        On(line, Half, t + .018, s * .6)
                    ),
                    cane[4],
                    Ink(cane[0], 1.2)
                );
            }
            p.Tube(line, Half, cane, .54 - i % 2 * .08, 1.7, .36);
            for (double t = .06; t < 1; t += .085)
            {
                Point at = Along(line, t),
                    way = Heading(line, t).Left * (p.Chance.Next(2) * 2 - 1) + new Point(0, .5);
                Sprig(p, at, way, p.Between(14, 19), .58 - (at.X - 115) / 380 - (at.Y - 76) / 300);
            }
        }
        // These clumps follow the canes to bury their feet: the cane rooted at (62, 128), say,
        // vanishes under the clump at (58, 126).
        foreach (var (x, y, r, tone) in new[] { (58d, 126d, 20d, -.04), (172, 126, 19, -.16), (98, 132, 20, -.08), (138, 132, 20, -.12) })
        {
            p.Clump(new(x, y), r, r * .62, Palette.Oak, 14, tone, 1, .44);
        }

        foreach (var (x, y, k) in new[]
            {
                (62d, 72d, 1d),
                (128, 40, .95),
                (164, 82, 1),
                (102, 92, 1.15),
                (36, 108, .85),
                (192, 112, .9),
                (136, 116, 1),
            }
        )
        {
            Berry(p, new(x, y), 8.8 * k);
        }

        p.Tuft(new(44, 134), 14, Palette.Grass);
        p.Tuft(new(184, 134), 13, Palette.Grass);
        p.Tuft(new(104, 142), 13, Palette.Grass);
        return p;
    }

    private static void Sprig(Picture p, Point at, Point way, double size, double tone)
    {
        Point d = way.Unit,
            l = d.Left;
        // Two side leaflets at .8 of the size spread about 42 degrees from the middle one, which
        // comes last to lie over their roots.
        foreach (var (a, k) in new[] { (l * .9, .8), (l * -.9, .8), (new Point(0, 0), 1d) })
        {
            Point to = (d + a).Unit * (size * k);
            // Leaflets pointing right lose .08 of tone, in keeping with the darker right side of
            // the thicket.
            p.Path(
                Picture.Leaf(at + d * 2, at + d * 2 + to, size * .34),
                Palette.At(Palette.Oak, tone + p.Between(-.07, .07) - (to.X > 0 ? .08 : 0)),
                Ink(Palette.At(Palette.Oak, tone - .3), .8)
            );
        }
    }

    private static void Berry(Picture p, Point c, double r)
    {
        // This dark body shows through between the beads as their shadow.
        p.Path(p.Blob(c + new Point(0, r * .1), r, r * 1.08, 9, .02), "#42206b");
        foreach (var (x, y) in new[] { (-.5, -.4), (.05, -.62), (.55, -.32), (-.62, .12), (-.08, -.05), (.45, .2), (-.36, .58), (.14, .58) }
        )
        {
            Point b = c + new Point(x, y) * r;
            p.Path(p.Blob(b, r * .36, r * .36, 6, .02), p.Radial(b - new Point(r * .12, r * .14), r * .5, "#d48ee0", "#8a46b8", "#4f2784"));
        }
        foreach (int s in new[] { -1, 0, 1 })
        {
            // The sepals start inside the top of the berry; the middle one rises to 1.3 r, the
            // outer two to 1.0 r.
            p.Path(
                Picture.Leaf(c - new Point(0, r * .8), c + new Point(s * r * .8, -r * (1.3 - Math.Abs(s) * .3)), r * .2),
                Palette.Oak[4]
            );
        }
    }

    private static Picture Reed(int seed = 58)
    {
        var p = new Picture(130, 170, 1, 1, seed) { Anchor = new(65, 150) };
        p.Shadow(new(69, 138), 42, 14, .34);
        for (int i = 0; i < 15; i++)
        {
            // The remainder is taken after i * 7, so x runs from 36 to 92 in steps of 7 and then
            // starts again at 41, filling the gaps with a second row.
            double x = 36 + i * 7 % 58,
                lean = (x - 65) * p.Between(.5, 1.1),
                h = p.Between(72, 116) - Math.Abs(lean) * .7;
            // The lean grows with the distance from x = 65, which fans the blades out, and the
            // more a blade leans the shorter it is.
            p.Path(
                Picture.Leaf(new(x, 144), new(x + lean, 144 - h), 5.4, lean * -.25),
                Palette.At(Palette.Oak, .46 - lean * .006 + p.Between(-.12, .1))
            );
        }
        foreach (var (x, lean, h, n) in new[] { (72d, 12d, 128d, 13d), (52, -10, 112, 13), (88, 20, 94, 11) })
        {
            Point foot = new(x, 144),
                top = new(x + lean, 144 - h);
            Point[] stem = Curve(10, foot, Point.Mix(foot, top, .5) + new Point(-lean * .2, 0), top);
            p.Line(Open(stem), Palette.Oak[2], 3.6);
            p.Line(Open(stem.Select(v => v - new Point(.7, 0))), Palette.Palm[4], 1.6);
            Point d = Heading(stem, .95);
            // The club lies along the stem's end: for n = 13 it starts 26 below the top and stops
            // 2 below it, so it is 24 long.
            Point[] club = Curve(6, top - d * (n * 2), top - d * 2);
            // For n = 13 the half width is about 4 at both ends and 6 in the middle, which gives
            // blunt ends instead of points.
            p.Tube(club, t => n * .46 * Math.Pow(Math.Sin(Math.PI * (.12 + .76 * t)), .4), Palette.Wood, .44, 1.8, .46);
            p.Line($"M{top}l{d * 8}", Palette.Wood[3], 2);
        }
        // Short blades rooted 3 lower than the stems come last and hide their feet.
        foreach (var (x, lean, h) in new[] { (40d, -26d, 52d), (92, 28, 48), (62, -6, 58), (78, 16, 46), (50, -20, 40) })
        {
            p.Path(
                Picture.Leaf(new(x, 147), new(x + lean, 147 - h), 5.5, lean * -.3),
                Palette.At(Palette.Palm, .62 - lean * .005 + p.Between(-.06, .06))
            );
        }

        p.Tuft(new(38, 149), 13, Palette.Grass);
        p.Tuft(new(92, 150), 13, Palette.Grass);
        p.Tuft(new(64, 153), 12, Palette.Grass);
        return p;
    }
}
