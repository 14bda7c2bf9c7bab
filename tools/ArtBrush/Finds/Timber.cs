/*
 * Draws four obstacles of wood: a palm trunk, a fallen pine, a piece of driftwood and a heap of
 * wreck planks. The trunks are curves of points with a half-width function of t, from 0 at the
 * start to 1 at the end, and the tube, grain and marks read that same pair so that they fit each
 * other. Planks are flat shapes built by Plank from two end points. Each method paints from back
 * to front and finishes with plants or small finds, so moving a block changes what covers what.
 */
using static BrindleCove.ArtBrush.Finds.FindsKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>Trunks and planks that lie in the way.</summary>
public static class Timber
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["palm-trunk"] = () => PalmTrunk(),
        ["fallen-pine"] = () => FallenPine(),
        ["driftwood-2"] = () => Driftwood(),
        ["wreck-plank"] = () => WreckPlank(),
    };

    // ---- fallen wood
    private static Picture PalmTrunk(int seed = 93)
    {
        var p = new Picture(270, 170, 1, 1, seed) { Anchor = new(134, 138) };
        p.ShadowPath("M40 60L60 46L236 126L232 146L200 148Z", 7, .44);
        Point[] log = Curve(16, new(222, 122), new(164, 96), new(104, 62), new(48, 40));
        // The trunk narrows from 18 at the cut end, t = 0, to 12 at the crown, t = 1.
        double Half(double t) => 18 - 6 * t;
        // These three fronds come before the trunk so that it hides their roots. The other five
        // come after it and fall across its end.
        foreach (var (mx, my, ex, ey, s) in new[] { (-14d, -32d, 6d, -60d, -.1), (-32, -20, -56, -10, -.06), (22, -28, 62, -32, -.14) })
        {
            Point c = new(50, 42);
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 29, 14, Palette.Palm, .5 + s, .4, .2);
        }
        p.Tube(log, Half, Palette.Wood, .66, 2.5, .36, 0);
        // Twelve rings at t = 1/13 to 12/13 leave both ends of the trunk bare.
        for (int i = 1; i < 13; i++)
        {
            double t = i / 13d;
            // a and b lie 5% outside the trunk's edges, so a ring reaches the outline. m, pushed
            // along the trunk, is the control point of the curve; the ring itself bows only half
            // as far as m does.
            Point a = On(log, Half, t, 1.05),
                b = On(log, Half, t, -1.05),
                bow = Heading(log, t) * (Half(t) * .7),
                m = Point.Mix(a, b, .5) + bow;
            p.Line($"M{a}Q{m} {b}", Palette.Wood[2], 4.4, "opacity=\".85\" stroke-linecap=\"butt\"");
            Point n = Heading(log, t) * -3.4;
            // A smaller Y is higher on the picture, so hi is the upper edge whichever side of the
            // trunk it falls on.
            Point hi = a.Y < b.Y ? a : b,
                lo = a.Y < b.Y ? b : a;
            // The light line starts a quarter of the way from hi to m and ends on the ring's own
            // curve at 60%, found by mixing the two control legs. Shifting it by n sets it beside
            // the dark ring, and the lower part stays unlit.
            p.Line(
                $"M{Point.Mix(hi, m, .25) + n}Q{Point.Mix(hi, m, .9) + n} {Point.Mix(Point.Mix(hi, m, .6), Point.Mix(m, lo, .6), .6) + n}",
                Palette.Wood[5],
                1.6,
                Fade(.7)
            );
        }
        // The disc's radius 18 equals Half(0), so it closes the thick end of the tube.
        p.Disc(new(224, 123), new(1, .5), 18, Palette.Wood, .52);
        foreach (var (mx, my, ex, ey, s) in new[]
            {
                (-34d, 6d, -48d, 38d, -.02),
                (20, 22, 26, 62, -.04),
                (-14, 22, -16, 58, .06),
                (-20, -20, -46, -34, .08),
                (28, -10, 58, 8, .1),
            }
        )
        {
            Point c = new(48, 39);
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 28, 14, Palette.Palm, .54 + s, .4, .2);
        }
        p.Path(p.Blob(new(46, 37), 8, 7, 8), Palette.Palm[4]);
        p.Path(p.Blob(new(44, 35), 4, 3, 8), Palette.Palm[5]);
        foreach (var (x, y) in new[] { (112d, 104d), (133, 114) })
        {
            Point n = new(x, y);
            p.Path(p.Blob(n + new Point(4, 7), 12, 4, 8), Palette.Shade, Fade(.3));
            p.Path(
                p.Blob(n, 11, 11, 8, .03),
                p.Radial(n - new Point(4, 5), 17, Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
                Ink(Palette.Wood[0], 1.8)
            );
            p.Path(p.Blob(n - new Point(3.5, 4), 3, 2, 6), Palette.Wood[5]);
        }
        p.Tuft(new(164, 122), 14, Palette.Grass);
        p.Tuft(new(204, 140), 14, Palette.Grass);
        p.Tuft(new(228, 144), 12, Palette.Grass);
        return p;
    }

    private static Picture FallenPine(int seed = 94)
    {
        var p = new Picture(340, 220, 1, 1, seed) { Anchor = new(150, 182) };
        p.ShadowPath("M60 146L150 92L312 60L318 86L250 146L150 166L80 182Z", 8, .42);
        Point[] log = Curve(16, new(50, 154), new(112, 130), new(170, 104));
        double Half(double t) => 17 - 4 * t;
        p.Tube(log, Half, Palette.Wood, .54, 2.4, .42, 0);
        p.Grain(log, Half, Palette.Wood[1], 7, 2, .34);
        // Each stub starts at .6 of the half width, inside the trunk; s picks the side. The disc
        // is 4.2 against the stub's 4, so it caps the end fully, and it faces along the stub's own
        // direction.
        foreach (var (t, s) in new[] { (.24, 1d), (.52, 1), (.4, -1) })
        {
            Point c = On(log, Half, t, s * .6),
                f = Heading(log, t);
            Point[] stub = Curve(4, c, c + f * 8 + f.Left * (s * 14));
            p.Tube(stub, _ => 4, Palette.Wood, .5, 2);
            p.Disc(stub[^1], stub[^1] - stub[0], 4.2, Palette.Wood, .6);
        }
        p.Disc(new(49, 154.5), new(-1, .42), 17.4, Palette.Wood, .55);
        // The crown has its own axes: way runs from foot towards the tip and side lies across it.
        // Positions below are sums of the two, so turning way turns the whole crown.
        Point foot = new(116, 128),
            way = new Point(206, -84).Unit,
            side = way.Left;
        const int tiers = 6;
        for (int t = 0; t < tiers; t++)
        { // the crown lies on its side; light still comes from above
            // far goes from 0 to 5/6. The half width rx shrinks from 62 to about 24, the centre
            // moves from 14 to about 152 along way, and the leaf size falls from 25 to about 16.
            // Tiers go from the base to the tip, each overlapping the wide end of the next one
            // over the last.
            double far = t / (double)tiers,
                rx = 62 * (1 - Math.Pow(far, 1.2) * .76);
            Point c = foot + way * (14 + 166 * far);
            double step = 25 - 11 * far;
            // A dark shape lies under each tier so that gaps between its leaves look like depth
            // and not like ground.
            p.Path(
                $"M{c + way * 54}Q{c + way * 16 + side * (rx * .7)} {c + side * rx}Q{c - way * 6} {c - side * rx}"
                    + $"Q{c + way * 16 - side * (rx * .7)} {c + way * 54}Z",
                Palette.At(Palette.Pine, .12)
            );
            for (int ring = 0; ring < 4; ring++)
            {
                // Rings shrink through 1, .76, .52 and .28 of the tier and move towards its point.
                // The leaf count follows: the first tier has 18 leaves in its outer ring and 8 in
                // its inner. The + 4 keeps small rings from running empty.
                double r = 1 - ring * .24;
                int n = (int)(rx / 76 * 18 * r) + 4;
                // u is a leaf's place across the tier, kept inside -1 to 1 by the half step.
                // Sorting puts the outermost leaves first, so the middle ones lie on top. The sort
                // reads the whole row before the first leaf is drawn, so a ring's places are drawn
                // at random before its lengths and tones.
                foreach (double u in Enumerable
                        .Range(0, n)
                        .Select(i => (i + .5 + p.Between(-.2, .2)) / n * 2 - 1)
                        .OrderByDescending(u => Math.Abs(u))
                )
                {
                    // Leaves point back from the tip and fan outwards with u; the small downward
                    // part makes them sag.
                    Point at = c + side * (u * rx * r * .82) + way * (54 * (1 - r) + Math.Abs(u) * 3 - (1 - u * u) * 6 * r),
                        dir = (side * (u * 1.15) - way * .72 + new Point(0, .16)).Unit;
                    double len = step * p.Between(.85, 1.25);
                    p.Path(
                        Picture.Leaf(at - dir * len * .6, at + dir * len * .75, len * .38, u * -3),
                        Palette.At(Palette.Pine, .4 + u * .3 + ring * .08 + far * .08 + p.Between(-.06, .06))
                    );
                }
            }
        }
        // The last tier ends about 206 along way. These leaves start inside it at 192 and the
        // middle one, painted last, ends at 216, so the crown finishes in a point.
        Point tip = foot + way * 192;
        foreach (double u in new[] { -.8, .8, 0 })
        {
            p.Path(
                Picture.Leaf(tip + side * (u * 3), tip + way * (24 - Math.Abs(u) * 8) + side * (u * 12), 5),
                Palette.At(Palette.Pine, .66 + u * .2)
            );
        }

        p.Mushroom(new(84, 128), 7.5, Palette.Coral, false);
        p.Mushroom(new(99, 123), 5.5, Palette.Coral, false);
        p.Tuft(new(46, 174), 13, Palette.Grass);
        p.Tuft(new(78, 168), 15, Palette.Grass);
        p.Tuft(new(112, 160), 13, Palette.Grass);
        return p;
    }

    private static Picture Driftwood(int seed = 95)
    {
        var p = new Picture(190, 120, 1, 1, seed) { Anchor = new(92, 100) };
        p.Shadow(new(96, 84), 64, 17, .36);
        // twig starts at arm and arm starts at log, and they are painted in that order so that the
        // thicker piece covers each joint.
        Point[] arm = Curve(10, new(104, 66), new(74, 46), new(62, 18)),
            twig = Curve(6, new(70, 36), new(48, 30), new(38, 16)),
            log = Curve(16, new(24, 64), new(64, 74), new(112, 66), new(164, 80));
        p.Tube(twig, t => 4.4 - 2 * t, Palette.Grey, .62, 2.3);
        p.Tube(arm, t => 9 - 4.6 * t, Palette.Grey, .66, 2.5, .36);
        // The log is 9 at its start, swells to 15 near t = .63 and ends at about 12.6, which the
        // disc of 12.4 closes. Tube and Grain repeat the same formula; alter both or the grain
        // leaves the wood.
        p.Tube(log, t => 9 + 6 * Math.Sin(t * 2.5), Palette.Grey, .62, 2.6, .42, .5);
        p.Grain(log, t => 9 + 6 * Math.Sin(t * 2.5), Palette.Grey[1], 7, 2, .36);
        p.Grain(arm, t => 9 - 4.6 * t, Palette.Grey[1], 2, 1.8);
        p.Disc(new(165, 80), new(1, .2), 12.4, Palette.Wood, .52);
        Point c = new(74, 92); // a hermit crab has moved in beside it
        // The legs come first, so the claw and the shell painted later hide where they join the
        // body.
        foreach (double x in new[] { -11d, -6, 7, 12 })
        {
            p.Line($"M{c + new Point(x * .5, 1)}Q{c + new Point(x, -2)} {c + new Point(x * 1.25, 7)}", Palette.Coral[1], 3);
        }

        p.Path(
            p.Blob(c + new Point(-7, -1), 7, 6, 8, .02),
            p.Radial(c - new Point(9, 4), 9, Palette.Coral[5], Palette.Coral[3]),
            Ink(Palette.Coral[0], 1.6)
        );
        foreach (double x in new[] { -11d, -6 })
        {
            p.Line($"M{c + new Point(x, -4)}l0 -5", Palette.Coral[1], 1.8);
            p.Path(p.Blob(c + new Point(x, -10), 2.5, 2.7, 7, 0), Palette.Wood[0]);
            p.Path(p.Blob(c + new Point(x - .7, -10.8), .9, .9, 6, 0), "#ffffff");
        }
        Point h = c + new Point(5, -6);
        p.Path(
            p.Blob(h, 11, 10, 10, .02),
            p.Radial(h - new Point(4, 5), 15, Palette.Cream[5], Palette.Sand[3], Palette.Sand[1]),
            Ink(Palette.Wood[1], 2)
        );
        // The spiral makes about one and a half turns while its radius falls from 8.5 to .85. Two
        // more points would take the radius below zero and flip it to the other side.
        p.Line(Open(Enumerable.Range(0, 18).Select(i => h + Point.Polar(i * .55, 8.5 - i * .45))), Palette.Sand[0], 1.6);
        p.Tuft(new(134, 92), 11, Palette.Sand, 5);
        return p;
    }

    // ---- from the ship
    private static readonly string[][] Paint = [Palette.Coral, Palette.Cream, Palette.Teal];

    /// <summary>A plank on the ground or leaning: from a to b, with a splintered end at b.</summary>
    private static void Plank(Picture p, Point a, Point b, double w, string[] ramp, double tone, double thick = 6, bool worn = false)
    {
        Point d = (b - a).Unit,
            n = d.Left;
        // n is turned to point up the picture, so the face always rises from the line a to b and
        // the thickness dn hangs below it, whichever way the plank is given.
        if (n.Y > 0)
        {
            n = n * -1;
        }

        n = n * w;
        Point dn = new(0, thick);
        double L = (b - a).Length;
        // The face runs along its upper edge to b, then steps back, forward past b, and back
        // again. That leaves one long splinter in the middle between two notches, of random depth.
        Point[] top =
        [
            a,
            a + n,
            b + n,
            b + n * .72 - d * p.Between(7, 12),
            b + n * .5 + d * p.Between(2, 6),
            b + n * .26 - d * p.Between(5, 9),
            b,
        ];
        // Face and edge share one dark shape with a wide stroke. The fills that follow cover its
        // inside and leave a rim round the whole plank.
        p.Path(
            Picture.Poly([.. top]) + Picture.Poly(a, b, b + dn, a + dn),
            Palette.Wood[0],
            "stroke=\"" + Palette.Wood[0] + "\" stroke-width=\"4.6\" stroke-linejoin=\"round\""
        );
        p.Path(Picture.Poly(a, b, b + dn, a + dn), Palette.At(Palette.Wood, .32));
        p.Path(Picture.Poly(top), p.Linear(a + n, b, Palette.At(ramp, tone + .14), Palette.At(ramp, tone), Palette.At(ramp, tone - .1)));
        // Clipping to the face keeps worn patches and grain off the thickness below and out of the
        // notches.
        p.Clip(Picture.Poly(top), () =>
        {
            if (worn)
            {
                for (int i = 0; i < 5; i++)
                {
                    // A patch may be centred anywhere from .05 of the length to the very end and
                    // at either edge, so some are cut by the clip.
                    Point c = a + d * (L * p.Between(.05, 1)) + n * p.Between(0, 1);
                    p.Path(
                        Picture.Soft([c - d * p.Between(8, 22), c + n * .22, c + d * p.Between(8, 22), c - n * .2]),
                        Palette.At(Palette.Wood, .66)
                    );
                }
            }

            for (int i = 0; i < 4; i++)
            {
                // Four grain lines sit at about .14, .36, .59 and .82 of the width. Starting by .6
                // of the length and running at most .3, they end before the splinters.
                Point c = a + d * (L * p.Between(.05, .6)) + n * ((i + .6) / 4.4);
                p.Line($"M{c}l{d * (L * p.Between(.15, .3))}", Palette.At(Palette.Wood, .3), 1.4, Fade(.6));
            }
        });
        p.Line($"M{a + n * .94 + d * 3}L{b + n * .94 - d * 4}", Palette.At(ramp, tone + .32), 1.8, Fade(.8));
        foreach (double t in new[] { .07, .13 })
        {
            // Both nails go near a, the whole end, one low and one high across the width, so the
            // order of a and b decides which end looks fixed.
            Nail(p, a + d * (L * t) + n * (t < .1 ? .3 : .72));
        }
    }

    private static Picture WreckPlank(int seed = 96)
    {
        var p = new Picture(230, 170, 1, 1, seed) { Anchor = new(114, 146) };
        p.Shadow(new(120, 122), 88, 24, .4);
        // Later planks lie on top. The second runs from right to left, so its broken end points
        // the other way. The rope comes after the last plank because it lies across the heap.
        Plank(p, new(30, 92), new(194, 134), 20, Palette.Wood, .6);
        Plank(p, new(196, 84), new(36, 138), 21, Paint[2], .56, 7, true);
        Plank(p, new(56, 126), new(120, 18), 20, Paint[0], .62, 5, true);
        Plank(p, new(22, 118), new(186, 62), 19, Paint[1], .82, 7, true);
        p.Rope(Curve(18, new(100, 94), new(122, 106), new(146, 92), new(150, 116), new(176, 126), new(196, 118)), 6);
        Weed(p, new(48, 142), 19);
        Weed(p, new(180, 140), 15);
        BeachFinds.Starfish(p, new(70, 96), 11);
        p.Tuft(new(112, 146), 12, Palette.Grass, 5);
        return p;
    }
}
