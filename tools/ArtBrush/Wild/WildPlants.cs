/*
 * Builds small pictures of ferns, thickets, flowers, reeds and shells by drawing shapes in code.
 * The table maps a key to a function that makes a new Picture from a fixed seed, sets its anchor,
 * lays the shadow, then paints from back to front. Helpers such as Heart, Berry and Daisy draw one
 * part onto the Picture they are handed and keep no state of their own. Paint order decides what
 * covers what, so moving a step changes the look. Random variation comes through the Picture's
 * Between and Chance, so adding, dropping or reordering those calls can also change what is drawn
 * after them.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Wild;

/// <summary>Low plants: fillers in several shapes, and thickets that bar a way.</summary>
public static class WildPlants
{
    /// <summary>
    /// The values are functions, so nothing is drawn when the table is built, and calling an entry
    /// twice draws two separate pictures. The three liana entries share one method: the first
    /// argument is the seed, the second picks the arrangement of stems.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["fern-2"] = () => BroadFern(),
        ["fern-3"] = () => YoungFern(),
        ["liana"] = () => Liana(),
        ["liana-2"] = () => Liana(57, 1),
        ["liana-3"] = () => Liana(60, 2),
        ["bramble"] = () => Bramble(),
        ["daisies-2"] = () => DaisiesWithButterfly(),
        ["daisies-3"] = () => DaisiesWithLadybird(),
        ["reed"] = () => Reed(),
        ["beach-shells"] = () => Shells(),
    };

    // ---- ferns
    private static Picture BroadFern(int seed = 51)
    {
        var p = new Picture(170, 120, 1, 1, seed) { Anchor = new(85, 104) };
        p.Shadow(new(89, 92), 56, 18);
        Point c = new(85, 88);
        // A row holds a middle offset and an end offset from the root c, then a tone shift added
        // to .57. The first row gives (109, 40) and (143, 44) with tone .37. Rows that end high
        // come first and those that end below the root last, so the near fronds overlap the far
        // ones. The d suffixes in the first row make the whole array double.
        foreach (
            var (mx, my, ex, ey, s) in new[]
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
        foreach (
            var (mx, my, ex, ey, s) in new[]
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

        // Rolled-up shoots: x and y place the centre of the coil relative to the root, r is its
        // radius, and turn (1 or -1) picks the side where the stalk joins and the way it winds.
        foreach (var (x, y, r, turn) in new[] { (13d, -62d, 10d, 1), (-12, -78, 12, -1), (-30, -50, 8, -1) })
        {
            Point top = c + new Point(x, y);
            var line = new List<Point>(Curve(8, c, c + new Point(x * .2, y * .5), top + new Point(-turn * r, 0)));
            // Starts at 1 because the stalk already ends where i = 0 would fall, at top + (-turn *
            // r, 0). By i = 21 the angle is 8.82, about 1.4 turns, and the radius has shrunk to
            // .16 of r, so the spiral closes without reaching zero.
            for (int i = 1; i < 22; i++)
            {
                double a = i * .42,
                    k = r * (1 - i / 25d);
                line.Add(top + new Point(-turn * Math.Cos(a) * k, -Math.Sin(a) * k));
            }
            // Three strokes over one line give a round stalk: the 7.5 stroke shows 1.45 on either
            // side of the 4.6 one, and the thin last stroke is shifted up and left as a highlight.
            p.Line(Open(line), Palette.Palm[1], 7.5);
            p.Line(Open(line), Palette.Palm[3], 4.6);
            p.Line(Open(line.Select(v => v + new Point(-1, -1))), Palette.Palm[5], 1.5, Fade(.9));
        }
        // These short leaves come after the coils so that they cover the place where the stalks
        // leave the root.
        foreach (var (mx, my, ex, ey, s) in new[] { (24d, -6d, 32d, 18d, -.02), (-22, -8, -34, 16, .1), (2, -10, 2, 19, .08) })
        {
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 16, 10, Palette.Palm, .46 + s, .15, .27);
        }

        return p;
    }

    // ---- thickets
    private static void Heart(Picture p, Point at, Point way, double size, string[] ramp, double tone)
    {
        // d runs from the stalk to the tip and l across it, both of length size, so the path
        // factors below are fractions of the leaf. The first and last control points lie .34
        // behind the stalk, which makes the two lobes bulge back past it.
        Point d = way.Unit * size,
            l = way.Unit.Left * size;
        p.Path(
            $"M{at}C{at - d * .34 + l * .5} {at + d * .3 + l * .82} {at + d}C{at + d * .3 - l * .82} {at - d * .34 - l * .5} {at}Z",
            Palette.At(ramp, tone),
            Ink(Palette.At(ramp, tone - .26), 1.1)
        );
        // Paints one half again, slightly inside the outline so that the ink stays visible.
        // Whether l points up decides the tone: .12 higher for an upward half, .1 lower otherwise,
        // so the shading follows the light however the leaf is turned.
        p.Path(
            $"M{at}C{at - d * .3 + l * .46} {at + d * .3 + l * .74} {at + d * .96}Q{at + d * .4 + l * .1} {at}Z",
            Palette.At(ramp, tone + (l.Y < 0 ? .12 : -.1)),
            Fade(.8)
        );
        p.Line($"M{at}L{at + d * .78}", Palette.At(ramp, tone + .26), 1.3, Fade(.8));
    }

    /// <summary>
    /// A tendril that begins exactly at the given point: at i = 0 both offsets are zero. It then
    /// winds inward round a centre r to the right (turn 1) or left (turn -1), and ends at about .14
    /// of r after some 1.4 turns.
    /// </summary>
    private static void Curl(Picture p, Point at, int turn, double r)
    {
        var q = Enumerable
            .Range(0, 20)
            .Select(i =>
            {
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
        // Shape 1 is the lower heap, with its own clumps, stems, curls and flowers. Shape 2
        // changes the stems and shares the rest with the default, and any other number gives the
        // default.
        bool low = shape == 1;
        var p = new Picture(190, 170, 1, 1, seed) { Anchor = new(95, 150) };
        // Pairs the two ramps entry by entry, so the result is as long as the shorter one and
        // keeps its order.
        string[] stem = [.. Palette.Wood.Zip(Palette.Palm, (a, b) => Palette.Mix(a, b, .22))];
        p.Shadow(new(101, 134), 66, 21);
        foreach (
            var (x, y, r, k) in low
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
            // Half the stem's thickness along t: about 3.6 at the start, 5 near t = .42 and 2.2 at
            // the end. The sine's argument stays between .2 and .92 of pi, so its value is
            // positive; a negative one raised to .6 would give NaN.
            double Half(double t) => 5 * Math.Pow(Math.Sin(Math.PI * (.2 + .72 * t)), .6);
            p.Tube(line, Half, stem, .56, 2, .36);
            p.Grain(line, Half, stem[1], 3, 1.2);
        }
        Curl(p, low ? new(164, 74) : new(162, 60), 1, 8);
        Curl(p, low ? new(28, 72) : new(32, 56), -1, 8);
        // Leaves from the different stems are gathered first and painted later, since they must be
        // sorted together to overlap as one heap.
        var leaves = new List<(Point at, Point way)>();
        foreach (var line in lines)
        {
            // Gives 14 leaves per stem, the last at t = .992. The count so far decides the side,
            // so neighbours alternate. The added .6 in Y makes them droop, and the random part
            // keeps the rows from looking regular.
            for (double t = .03; t < 1; t += .074)
            {
                int side = leaves.Count % 2 * 2 - 1;
                Point at = Along(line, t) + Point.Polar(p.Between(0, 6.3), 4);
                leaves.Add((at, (Heading(line, t).Left * side + new Point(0, .6) + Point.Polar(p.Between(0, 6.3), .45)).Unit));
            }
        }

        // Six more leaves along the ground cover the feet of the stems. Their direction fans out
        // from the middle: at x = 40 it is (-.92, .9) before scaling to unit length.
        foreach (double x in new[] { 40d, 62, 84, 108, 130, 152 })
        {
            leaves.Add((new(x, 126 + p.Between(-4, 5)), (new Point((x - 95) / 60, .9)).Unit));
        }

        // Higher leaves are painted first so that lower ones lie over them; the small X term puts
        // the left one first at equal height. Tone drops to the right and downward: .54 at (95,
        // 86), about .27 at (150, 130), before the random part. Size and tone are drawn in this
        // sorted order, so changing the sort also changes which leaf gets which values.
        foreach (var (at, way) in leaves.OrderBy(l => l.at.Y + l.at.X * .2))
        {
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

    /// <summary>
    /// Ten rim points alternate between r and .8 r, which gives five soft lobes; at r = 9.5 the
    /// dips lie at 7.6. The gold eye is painted last, over the middle of the bloom.
    /// </summary>
    private static void Trumpet(Picture p, Point c, double r)
    {
        Point[] rim = [.. Enumerable.Range(0, 10).Select(i => c + Point.Polar(i * Math.Tau / 10 - .3, i % 2 == 0 ? r : r * .8))];
        p.Path(Picture.Soft(rim), p.Radial(c - new Point(2, 3), r * 1.2, "#fff2fb", "#f7a9d8", "#c65bb4"), Ink("#7a2f7c", 1.5));
        p.Path(p.Blob(c + new Point(.5, .5), r * .26, r * .24, 6), Palette.Gold[4], Ink(Palette.Gold[1], 1));
    }

    private static Picture Bramble(int seed = 54)
    {
        var p = new Picture(230, 160, 1, 1, seed) { Anchor = new(115, 140) };
        // Six entries from dark to light, like the palette ramps used beside it. The code below
        // takes entries 0 and 4 directly, so a shorter array would fail.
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
        // One cane is finished, with thorns, stem and leaves, before the next begins, so later
        // canes pass over the leaves of earlier ones and the heap looks woven.
        foreach (var (line, i) in canes.Select((c, i) => (c, i)))
        {
            double Half(double t) => 3.7 - 2.5 * t;
            // Thorns come before the tube so that the cane covers their roots. Steps run from .05
            // to .918, which keeps the foot points at t - .014 and t + .018 within the line. The
            // tip is pushed 6.5 to a random side and 3 back against the heading, so it hooks
            // toward the cane's start.
            for (double t = .05; t < .95; t += .062)
            {
                int s = p.Chance.Next(2) * 2 - 1;
                Point f = Heading(line, t);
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
            // Odd canes get tone .46 and even ones .54, so that crossing canes stay apart to the
            // eye.
            p.Tube(line, Half, cane, .54 - i % 2 * .08, 1.7, .36);
            // Twelve sprigs per cane, on random sides and bent a little downward. Their tone falls
            // to the right and toward the ground.
            for (double t = .06; t < 1; t += .085)
            {
                Point at = Along(line, t),
                    way = Heading(line, t).Left * (p.Chance.Next(2) * 2 - 1) + new Point(0, .5);
                Sprig(p, at, way, p.Between(14, 19), .58 - (at.X - 115) / 380 - (at.Y - 76) / 300);
            }
        }
        // These clumps stand in front of the canes and hide where they start, between y = 126 and
        // 132.
        foreach (var (x, y, r, tone) in new[] { (58d, 126d, 20d, -.04), (172, 126, 19, -.16), (98, 132, 20, -.08), (138, 132, 20, -.12) })
        {
            p.Clump(new(x, y), r, r * .62, Palette.Oak, 14, tone, 1, .44);
        }

        // The third number scales the berry: .85 gives a radius of about 7.5 and 1.15 about 10.1.
        foreach (
            var (x, y, k) in new[]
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

    /// <summary>
    /// Three leaflets from one point: two turned about 42 degrees to either side at .8 of the size,
    /// then the middle one at full size, last so that it lies on top. Leaflets pointing right take
    /// a tone .08 lower.
    /// </summary>
    private static void Sprig(Picture p, Point at, Point way, double size, double tone)
    {
        Point d = way.Unit,
            l = d.Left;
        foreach (var (a, k) in new[] { (l * .9, .8), (l * -.9, .8), (new Point(0, 0), 1d) })
        {
            Point to = (d + a).Unit * (size * k);
            p.Path(
                Picture.Leaf(at + d * 2, at + d * 2 + to, size * .34),
                Palette.At(Palette.Oak, tone + p.Between(-.07, .07) - (to.X > 0 ? .08 : 0)),
                Ink(Palette.At(Palette.Oak, tone - .3), .8)
            );
        }
    }

    /// <summary>
    /// The dark body goes down first and shows in the gaps between the eight beads. Bead offsets
    /// are fractions of r, the farthest about .68, so with a bead radius of .36 r they reach just
    /// past r. The three small leaves come last, over the top beads.
    /// </summary>
    private static void Berry(Picture p, Point c, double r)
    {
        p.Path(p.Blob(c + new Point(0, r * .1), r, r * 1.08, 9, .02), "#42206b");
        foreach (
            var (x, y) in new[] { (-.5, -.4), (.05, -.62), (.55, -.32), (-.62, .12), (-.08, -.05), (.45, .2), (-.36, .58), (.14, .58) }
        )
        {
            Point b = c + new Point(x, y) * r;
            p.Path(p.Blob(b, r * .36, r * .36, 6, .02), p.Radial(b - new Point(r * .12, r * .14), r * .5, "#d48ee0", "#8a46b8", "#4f2784"));
        }
        foreach (int s in new[] { -1, 0, 1 })
        {
            p.Path(
                Picture.Leaf(c - new Point(0, r * .8), c + new Point(s * r * .8, -r * (1.3 - Math.Abs(s) * .3)), r * .2),
                Palette.Oak[4]
            );
        }
    }

    // ---- flowers
    private static void Daisy(Picture p, double x, double y, double r)
    {
        // The stalk starts below the centre and is drawn first, so petals and eye cover its upper
        // end.
        p.Line($"M{x} {y + 4}Q{x + 2} {y + 12} {x + 1} {y + 15}", Palette.Oak[2], 2.2);
        for (int i = 0; i < 9; i++)
        {
            // Adding x to the angle turns flowers differently according to their place, without
            // using up a random number. Y is then flattened to .74 so that the bloom seems tipped
            // back, and petals toward the lower right get the shaded colour.
            Point d = Point.Polar(i * Math.Tau / 9 + x, 1);
            d = new(d.X, d.Y * .74);
            p.Path(
                Picture.Leaf(new Point(x, y) + d * 2, new Point(x, y) + d * r * 1.12, r * .3),
                d.Y + d.X > .2 ? "#d9d6ee" : "#ffffff",
                Ink("#8f8fb8", .7)
            );
        }
        p.Path(
            p.Blob(new(x, y - .5), r * .42, r * .36, 7, .04),
            p.Radial(new(x - 1.5, y - 2), r * .6, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1])
        );
    }

    private static Picture DaisiesWithButterfly(int seed = 55)
    {
        var p = new Picture(130, 104, 1, 1, seed) { Anchor = new(65, 90) };
        p.Shadow(new(68, 78), 40, 13, .3);
        foreach (var (x, y, s) in new[] { (34d, 78d, 17d), (94, 77, 17), (64, 66, 21), (50, 86, 16), (78, 87, 17) })
        {
            p.Tuft(new(x, y), s, Palette.Oak, 7, 1.2);
        }

        // Listed from top to bottom, so nearer flowers overlap those behind; keep that order when
        // adding one.
        foreach (var (x, y, r) in new[] { (64d, 34d, 11d), (36, 48, 10), (94, 50, 11), (64, 60, 12.5), (40, 70, 10), (88, 73, 11) })
        {
            Daisy(p, x, y, r);
        }

        Point b = new(92, 28);
        foreach (int s in new[] { 1, -1 })
        { // it sits on the air above the tallest flower
            // The wings are uneven on purpose of the pose: the right tip lies 15 out and the left
            // only 9, so the butterfly looks half turned. The right pair comes first and the left
            // pair overlaps it at the shared point b, where the body later covers the join.
            Point tip = b + new Point(s > 0 ? 15 : -9, -13),
                low = b + new Point(s > 0 ? 11 : -6, 6);
            string look = Ink(Palette.Coral[0], 1.4);
            p.Path(
                $"M{b}Q{b + new Point(s * 1, -15)} {tip}Q{tip + new Point(s * 4, 9)} {b}Z",
                s > 0 ? Palette.Coral[4] : Palette.Coral[3],
                look
            );
            p.Path($"M{b}Q{low + new Point(s * 6, -7)} {low}Q{b + new Point(0, 10)} {b}Z", Palette.Gold[3], look);
        }
        p.Line($"M{b + new Point(-2, -4)}L{b + new Point(1, 6)}", Palette.Wood[0], 2.8);
        p.Line($"M{b + new Point(-2, -4)}q-1 -5 -5 -7M{b + new Point(-2, -4)}q1 -5 0 -8", Palette.Wood[0], 1.1);
        return p;
    }

    private static Picture DaisiesWithLadybird(int seed = 56)
    {
        var p = new Picture(130, 92, 1, 1, seed) { Anchor = new(62, 78) };
        p.Shadow(new(66, 66), 38, 12, .3);
        foreach (var (x, y) in new[] { (30d, 66d), (92, 66), (60, 58), (46, 75), (76, 76) })
        {
            p.Tuft(new(x, y), 18, Palette.Oak, 7, 1.25);
        }

        foreach (var (x, y, r) in new[] { (76d, 30d, 10.5), (46, 36, 11), (98, 50, 10), (24, 52, 9.5), (68, 54, 12), (44, 62, 10) })
        {
            Daisy(p, x, y, r);
        }

        Point c = new(88, 70);
        p.Path(Picture.Leaf(new(72, 78), new(106, 68), 8, -3), Palette.Palm[3]);
        // The head goes under the shell: it reaches 9.4 from the centre and the shell 6.8, which
        // leaves about 2.6 showing on the right.
        p.Path(p.Blob(c + new Point(6, 0), 3.4, 3.2, 7, 0), Palette.Coral[0]);
        p.Path(
            p.Blob(c, 6.8, 5.6, 9, 0),
            p.Radial(c - new Point(2, 3), 9, Palette.Coral[4], "#e2413c", Palette.Coral[1]),
            Ink(Palette.Coral[0], 1.3)
        );
        p.Line($"M{c + new Point(-6, 0)}L{c + new Point(5, -1)}", Palette.Coral[0], 1.1);
        foreach (var (x, y) in new[] { (-2.6, -2.6), (2, -2.8), (-1, 2.4), (3, 2) })
        {
            p.Path(p.Blob(c + new Point(x, y), 1.2, 1.1, 6, 0), Palette.Coral[0]);
        }

        return p;
    }

    private static Picture Reed(int seed = 58)
    {
        var p = new Picture(130, 170, 1, 1, seed) { Anchor = new(65, 150) };
        p.Shadow(new(69, 138), 42, 14, .34);
        for (int i = 0; i < 15; i++)
        {
            // The step of 7 wraps at 58, so x runs 36, 43 up to 92, then 41, 48 up to 76, and the
            // second round falls between the blades of the first. Blades lean away from the middle
            // at 65, and leaning costs height: a lean of 20 takes off 14. Even the strongest lean,
            // about 32, leaves a height near 50.
            double x = 36 + i * 7 % 58,
                lean = (x - 65) * p.Between(.5, 1.1),
                h = p.Between(72, 116) - Math.Abs(lean) * .7;
            p.Path(
                Picture.Leaf(new(x, 144), new(x + lean, 144 - h), 5.4, lean * -.25),
                Palette.At(Palette.Oak, .46 - lean * .006 + p.Between(-.12, .1))
            );
        }
        foreach (var (x, lean, h, n) in new[] { (72d, 12d, 128d, 13d), (52, -10, 112, 13), (88, 20, 94, 11) })
        {
            Point foot = new(x, 144),
                top = new(x + lean, 144 - h);
            // The middle point is moved against the lean by a fifth of it, so the stem bows
            // instead of running straight.
            Point[] stem = Curve(10, foot, Point.Mix(foot, top, .5) + new Point(-lean * .2, 0), top);
            p.Line(Open(stem), Palette.Oak[2], 3.6);
            p.Line(Open(stem.Select(v => v - new Point(.7, 0))), Palette.Palm[4], 1.6);
            Point d = Heading(stem, .95);
            // The club follows the stem's heading near the top, from 2n to 2 below it, so n = 13
            // gives a length of 24. It is thickest halfway, about 6 to either side, and blunt at
            // the ends, about 4. The sine's argument stays within .12 and .88 of pi, which keeps
            // the fractional power valid.
            Point[] club = Curve(6, top - d * (n * 2), top - d * 2);
            p.Tube(club, t => n * .46 * Math.Pow(Math.Sin(Math.PI * (.12 + .76 * t)), .4), Palette.Wood, .44, 1.8, .46);
            p.Line($"M{top}l{d * 8}", Palette.Wood[3], 2);
        }
        // Short front blades stand 3 lower than the stems and are painted after them, so they hide
        // the stems' feet.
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

    // ---- the beach
    private static void Scallop(Picture p, Point c, double r, string[] ramp, double turn = 0)
    {
        // Angle 0 points straight up before turn is added, pi points down to the hinge, and k is a
        // fraction of r.
        Point At(double a, double k) => c + Point.Polar(a + turn - Math.PI / 2, r * k);
        int n = 7;
        var rim = new List<Point>();
        // Fifteen points from -1.25 to 1.25 radians alternate between .93 and 1.02 of r, which
        // makes seven bulges on the edge. The ramp needs at least six entries, as entry 5 is used
        // for the fill.
        for (int i = 0; i <= n * 2; i++)
        {
            rim.Add(At(-1.25 + 2.5 * i / (n * 2), i % 2 == 1 ? 1.02 : .93));
        }

        Point foot = At(Math.PI, .62);
        Point[] all = [At(Math.PI - .5, .74), .. rim, At(Math.PI + .5, .74)];
        p.Path(
            Picture.Soft([foot, .. rim], .8),
            p.Radial(Point.Mix(foot, c, .2), r * 1.75, ramp[5], ramp[4], ramp[3], ramp[2]),
            Ink(ramp[0], 2)
        );
        // The hinge is painted over the foot of the fan. Its corners are the first and last points
        // of all, half a radian to either side of straight down.
        p.Path(Round(.3, all[0], foot, all[^1], Point.Mix(foot, c, .35)), ramp[4], Ink(ramp[0], 1.6));
        // Six ribs run to the dips between the bulges: rib i has the same angle as rim point 2i.
        // They start .3 of the way out from the foot, and the first three take the ramp entry
        // before the one used for the rest.
        for (int i = 1; i < n; i++)
        {
            p.Line(
                $"M{Point.Mix(foot, At(-1.25 + 2.5 * i / n, .93), .3)}L{At(-1.25 + 2.5 * i / n, .9)}",
                i < n / 2 + 1 ? ramp[2] : ramp[1],
                1.5,
                Fade(.7)
            );
        }
    }

    public static void Whelk(Picture p, Point tip, Point mouth, double r, string[] ramp)
    {
        Point[] axis = Curve(8, tip, mouth);
        // Half the thickness grows from 1.5 at the tip, then narrows after t = .86 to form the
        // lip. With r = 12 it is about 12 at .86 and 8.5 at the mouth.
        p.Tube(axis, t => 1.5 + r * Math.Pow(t, .9) * (t > .86 ? 1 - (t - .86) * 3 : 1), ramp, .68, 2, .4);
        // Five slanting bands, from t = .2 to .88. Their ends lie .07 apart along the axis, and
        // the middle is pushed toward the mouth so that they curve round the shell.
        for (double t = .2; t < .9; t += .17)
        {
            Point a = On(axis, u => 1.5 + r * u, t, 1),
                b = On(axis, u => 1.5 + r * u, t + .07, -1);
            p.Line($"M{a}Q{Point.Mix(a, b, .5) + Heading(axis, t) * (r * .5)} {b}", ramp[1], 1.6, Fade(.8));
        }
        Point o = Point.Mix(tip, mouth, .86);
        p.Path(
            Picture.Leaf(o + Heading(axis, .5).Left * (-r * .75), o + Heading(axis, .5).Left * (r * .5) + (mouth - tip) * .16, r * .42),
            Palette.Coral[3],
            Ink(ramp[0], 1.4)
        );
    }

    public static void Starfish(Picture p, Point s, double r)
    {
        p.Path(
            Picture.Soft(
                [
                    .. Enumerable
                        .Range(0, 10)
                        .Select(i =>
                        {
                            // Even points lie at r and odd ones at .42 r, giving five arms.
                            // Flattening Y to .72 lays the star on the ground.
                            Point d = Point.Polar(i * Math.Tau / 10 - 1.2, i % 2 == 0 ? r : r * .42);
                            return s + new Point(d.X, d.Y * .72);
                        }),
                ],
                .8
            ),
            p.Radial(s - new Point(3, 4), r * 1.15, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            Ink(Palette.Coral[0], 1.8)
        );
        for (int i = 0; i < 10; i++)
        {
            // Two dots per arm, the first five at .46 r and the others at .74 r. The start angle
            // of -1.2 and the .72 must match the outline above, or the dots slide off the arms.
            Point d = Point.Polar(i % 5 * Math.Tau / 5 - 1.2, i < 5 ? r * .46 : r * .74);
            p.Path(p.Blob(s + new Point(d.X, d.Y * .72), r * .09, r * .08, 6), Palette.Coral[5]);
        }
    }

    private static Picture Shells(int seed = 59)
    {
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(65, 66) };
        p.Shadow(new(68, 52), 42, 13, .3);
        Scallop(p, new(50, 38), 21, Palette.Coral, -.25);
        Whelk(p, new(110, 26), new(80, 46), 12, Palette.Cream);
        Starfish(p, new(32, 58), 11);
        // This small shell brings its own colours, six entries from dark to light as Scallop
        // needs.
        Scallop(p, new(72, 64), 9, ["#7a2f7c", "#a9508f", "#d77fb4", "#f3a9cf", "#ffd0e2", "#fff0f6"], .3);
        foreach (var (x, y) in new[] { (96d, 60d), (112, 50), (20, 42) })
        {
            p.Path(p.Blob(new(x, y), 3.4, 2.6, 7), Palette.Cream[4], Ink(Palette.Cream[0], 1.2));
        }

        return p;
    }
}
