/*
 * Draws the keeper's tent in its ruined and its mended state, each made when its table entry is
 * invoked. Both states share one method, one floor plan and the helpers High, Ridge and Hem, which
 * bend the cloth differently when 'ruin' is set. The picture grows from back to front: shadow,
 * poles and inside, flaps, striped cloth, ridge, and then Camp or OldCamp with the things standing
 * around. Both of these call Fire and Log, and Fire switches between a boiling kettle and a nest.
 * Details on the cloth are placed through Ridge and Hem, so they follow it in either state.
 */
using BrindleCove.ArtBrush.Stones;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>The keeper's camp: a tent, a fire, a log to sit on.</summary>
public static class MendedCamp
{
    /// <summary>
    /// Each entry is a function, so every invocation draws a new picture and the two states share
    /// no drawing.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["camp-tent-0"] = () => Tent(true),
        ["camp-tent"] = () => Tent(false),
    };

    private static Picture Tent(bool ruin)
    {
        var p = new Picture(520, 420, 3, 3, 61) { Anchor = new(270, 380) };
        // The floor plan: the open gable is at a0, the sunny side at b0, and the ridge runs above
        // m, halfway between b0 and b1.
        const double a0 = .85,
            a1 = 2.75,
            b0 = .75,
            b1 = 2.6,
            m = (b0 + b1) / 2;
        string[] wood = ruin ? OldWood : Palette.Wood,
            one = ruin ? Faded(Palette.Gold, .4) : Palette.Gold,
            two = ruin ? Faded(Palette.Cream, .3) : Palette.Cream;
        double High(double a)
        {
            // t is 0 at the gable and 1 at the far end. The ruined ridge falls from 122 to about
            // 58 in the middle and rises to 92; the mended one hangs from 158 to 146. Keep a
            // within a0 to a1: past a1, Math.Pow gets a negative base with a broken exponent and
            // returns NaN.
            double t = (a - a0) / (a1 - a0);
            return ruin ? 30 + 92 * Math.Pow(1 - t, 2.2) + 62 * Math.Pow(t, 3) : 158 - 12 * Math.Sin(t * Math.PI);
        }
        // The ruined ridge also wanders sideways by up to .1, so use this for anything resting on
        // the cloth and not the straight line above m.
        Point Ridge(double a) => p.Iso(a, m + (ruin ? .1 * Math.Sin(a * 5) : 0), High(a));
        Point Hem(double a) => p.Iso(a, b0 + (ruin ? .12 * Math.Sin(a * 6) : 0), 3);
        // The fallen tent is lower, so its shadow reaches 34 to the right at the near corner where
        // the standing one reaches 66.
        p.ShadowPath(
            Picture.Poly(
                p.Iso(a1, b0),
                p.Iso(a0, b0) + new Point(4, 8),
                p.Iso(a0, b1) + new Point(ruin ? 34 : 66, 10),
                p.Iso(a1, b1) + new Point(30, 0)
            ),
            8,
            .4
        );

        // back pole, inside, then the gable with its flaps
        if (ruin)
        {
            Post(p, p.Iso(a1, m + .1), 116, 10, wood, .5, -10);
        }

        if (!ruin)
        {
            // The ridge stands at 158 here, so the pole shows 18 above it. The lower 8 are there
            // to leave no gap under the cloth.
            p.Beam(p.Iso(a1, m, 150), p.Iso(a1, m, 176), 8, wood);
            Post(p, p.Iso(a0 + .02, m), 168, 10, wood, .5);
        }
        Point tip = Ridge(a0),
            left = p.Iso(a0, b0, 2),
            right = p.Iso(a0, b1, 2);
        if (!ruin)
        {
            // Painted over the front pole, which is 168 high while the tip is at 158, so its top
            // is what stays in view.
            p.Path(Picture.Poly(tip, right, left), p.Linear(tip, right, "#6b3f3c", "#3a2438"));
            p.Path(p.Blob(p.Iso(a0 + .3, m, 50), 46, 56), p.Radial(p.Iso(a0 + .3, m, 60), 58, "#ffd98a@0.95", "#f39a35@0"));
            // The bedding is clipped to the gable, because it lies inside and must not spill over
            // the cloth or the ground.
            p.Clip(Picture.Poly(tip, right, left), () =>
            {
                Point c = p.Iso(a0 + .5, m + .1, 12);
                p.Path(p.Blob(c, 44, 17), Palette.Teal[2], Edge(Palette.Teal));
                p.Path(p.Blob(c + new Point(16, -14), 22, 12), Palette.Cream[4], Edge(Palette.Cream));
                p.Line($"M{c + new Point(-30, 2)}q20 10 44 3", Palette.Teal[4], 4);
            });
            Lantern(p, Point.Mix(tip, Point.Mix(left, right, .5), .3));
            // The right flap ends at b = 1.98 and the left one at 1.17, which leaves the entrance
            // open between them. Both stand .06 in front of the gable. They come after the lantern
            // and bed, so that they hide what lies behind.
            Point f = p.Iso(a0 - .06, b1 - .62, 2);
            p.Path(
                $"M{tip}Q{Point.Mix(tip, right, .5) + new Point(-4, 4)} {right}L{f}Q{Point.Mix(tip, f, .62) + new Point(-2, -6)} {tip}Z",
                p.Linear(tip, right, two[3], two[2], two[1]),
                Edge(Palette.Cream, 2.4)
            );
            Point k = p.Iso(a0 - .06, b0 + .42, 2);
            p.Path(
                $"M{tip}L{left}L{k}Q{Point.Mix(tip, k, .6) + new Point(2, -4)} {tip}Z",
                p.Linear(tip, left, two[4], two[3]),
                Edge(Palette.Cream, 2.4)
            );
        }
        else
        {
            // The pole is 132 high and leans 12 to the right. The vine and the bird in OldCamp are
            // placed by these numbers, so change them together.
            Post(p, p.Iso(a0, m), 132, 10, wood, .55, 12);
            p.Path(Picture.Poly(tip, p.Iso(a0 + .1, b1 - .5, 2), left), p.Linear(tip, left, "#6b3f3c", "#3a2438"));
            Point back = p.Iso(a0, b1 - .3, 2),
                front = p.Iso(a0, m + .15, 2);
            // One slack flap is left. Its control points are pulled in and down from the straight
            // edge, so the cloth hangs loose from the tip.
            string flap =
                $"M{tip}Q{Point.Mix(tip, right, .5) + new Point(-24, 20)} {back}L{front}Q{Point.Mix(tip, right, .35) + new Point(-14, 18)} {tip}Z";
            p.Path(flap, p.Linear(tip, right, two[3], two[1]), Edge(Palette.Cream, 2.4));
        }

        // the sunny side in stripes, the farthest first
        const int n = 9;
        // Stripes run from the far end to the gable, so each nearer one covers the edge of the one
        // behind it.
        for (int i = n - 1; i >= 0; i--)
        {
            double a = a0 + (a1 - a0) * i / n,
                e = a0 + (a1 - a0) * (i + 1) / n;
            // Even stripes take the first colour and odd ones the second. With nine, both outer
            // stripes have the first.
            string[] ramp = i % 2 == 0 ? one : two;
            double k = i % 2 == 0 ? .66 : .84;
            if (ruin && i == 5)
            {
                k -= .06;
            }

            // A and B lie on the ridge, C and D on the hem. Neighbours compute the same points at
            // their common border, so the stripes meet without a gap. 'dip' makes the cloth hang
            // in between.
            Point A = Ridge(e),
                B = Ridge(a),
                C = Hem(a),
                D = Hem(e),
                dip = new(-5, 7);
            p.Path(
                $"M{A}L{B}Q{Point.Mix(B, C, .5) + dip} {C}Q{Point.Mix(C, D, .5) + new Point(0, 5)} {D}Q{Point.Mix(A, D, .5) + dip} {A}Z",
                p.Linear(
                    Point.Mix(A, B, .5),
                    Point.Mix(C, D, .5),
                    Palette.At(ramp, k + .1),
                    Palette.At(ramp, k - .02),
                    Palette.At(ramp, k - .14)
                ),
                $"stroke=\"{Palette.At(ramp, k - .2)}\" stroke-width=\"1.2\""
            );
            if (!ruin)
            {
                // The mended tent has a hanging border, 7 deep at the sides of a stripe and curved
                // lower in the middle. It takes the stripe's colour, a little darker.
                p.Path(
                    $"M{D}L{C}L{C + new Point(0, 7)}Q{Point.Mix(C, D, .5) + new Point(0, 19)} {D + new Point(0, 7)}Z",
                    Palette.At(ramp, k - .12),
                    $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.4\" stroke-opacity=\".7\""
                );
            }
        }
        // Thirteen points in twelve steps trace the ridge, enough to follow the bent one. The dark
        // stroke comes first and shows as a rim on both sides of the light one.
        string ridge = "M" + string.Join("L", Enumerable.Range(0, 13).Select(i => Ridge(a0 + (a1 - a0) * i / 12)));
        p.Line(ridge, one[0], 6.5);
        p.Line(ridge, two[4], 4);
        p.Line($"M{tip}Q{Point.Mix(tip, left, .5) + new Point(-5, 7)} {left}", one[0], 5.5);
        p.Line($"M{tip}Q{Point.Mix(tip, left, .5) + new Point(-5, 7)} {left}", two[4], 3.4);
        // Found at 55% of the way from ridge to hem, so the patch stays on the cloth whether the
        // tent stands or sags.
        Point patch = Point.Mix(Ridge(1.95), Hem(1.95), .55);
        Patch(p, patch, Palette.Coral, ruin ? .8 : 1);

        if (ruin)
        {
            OldCamp();
        }
        else
        {
            Camp();
        }

        Foot(p, a0, a1, b0, b1, ruin ? 17 : 12, ruin ? 9 : 4);
        return p;

        // A local function after the return still runs when called above; it shares the picture
        // and the cloth helpers.
        void Camp()
        {
            // Each rope goes from 22 above the hem to a peg .42 in front of it. The peg is drawn
            // after the rope and covers its end.
            foreach (var (a, b) in new[] { (a1 - .1, b0 - .42), (a0 + .7, b0 - .42) })
            {
                Point s = p.Iso(a, b);
                p.Line($"M{Hem(a) - new Point(0, 22)}L{s}", Palette.Sand[3], 2.6);
                p.Beam(s + new Point(4, 4), s - new Point(2, 9), 5, Palette.Wood);
            }
            Point top = Ridge(a0) - new Point(0, 14);
            p.Path(
                $"M{top}c14 -8 26 6 44 -2l-8 10 9 11c-18 7 -30 -5 -45 3z",
                p.Linear(top, top + new Point(44, 0), Palette.Coral[4], Palette.Coral[2]),
                Edge(Palette.Coral, 2.4)
            );
            Fire(p, p.Iso(.3, .36), true);
            Log(p, p.Iso(.12, 1.6));
            Barrel(p, p.Iso(.72, 2.82), 15, 34, Palette.Wood);
            Bush(p, p.Iso(2.95, .55), 22, 4);
            Bush(p, p.Iso(.4, 2.9) + new Point(8, 0), 17, 3);
        }
        void OldCamp()
        {
            // v is the share of the way from ridge to hem. The grass starts a little below the
            // middle of each hole, so it seems to grow out of it.
            foreach (var (a, v) in new[] { (1.35, .5), (2.3, .35) })
            {
                Point c = Point.Mix(Ridge(a), Hem(a), v);
                string hole = p.Blob(c, 17, 10, 8, .25);
                p.Path(hole, "#4a2f3c", $"stroke=\"{two[2]}\" stroke-width=\"3\"");
                p.Tuft(c + new Point(0, 7), 19, Palette.Grass, 7);
            }
            Vine(p, 14, 4, Hem(2.65), Point.Mix(Hem(2.6), Ridge(2.6), .6), Ridge(2.5));
            // The vine follows the leaning pole: 12 over a height of 132 is about 5 at height 60
            // and 10 at 104.
            Vine(p, 13, 3, p.Iso(a0, m, 6), p.Iso(a0, m, 60) + new Point(5, 0), p.Iso(a0, m, 104) + new Point(10, 0));
            Fire(p, p.Iso(.3, .36), false);
            Log(p, p.Iso(.12, 1.6));
            // The pole's head is at 132 and 12 to the right, so the bird sits just above it.
            Bird(p, p.Iso(a0, m, 140) + new Point(12, 0), 1.15, Palette.Teal, Palette.Gold, -1);
            Bush(p, p.Iso(2.95, .6), 27, 3, White);
            Bush(p, p.Iso(.4, 2.9), 19, 2, White);
            foreach (var (a, b) in new[] { (.3, 1.1), (1.9, .5), (.5, 2.4) })
            {
                p.Tuft(p.Iso(a, b), p.Between(17, 25), Palette.Grass, 9);
            }
        }
    }

    private static void Log(Picture p, Point c)
    {
        // a is the far end, up and to the left, and b the near one. The cut face with its ring
        // goes on b after the body, since that end faces the viewer.
        Point a = c + new Point(-30, -16),
            b = c + new Point(26, 10);
        p.Path(
            Picture.Poly(a + new Point(0, 12), b + new Point(0, 14), b + new Point(14, 10), a + new Point(20, 8)),
            Palette.Shade,
            "opacity=\".25\""
        );
        p.Beam(a, b, 22, Palette.Wood, .42);
        p.Path(p.Blob(b, 9, 11.5, 10, .02), Palette.Wood[4], Edge(Palette.Wood, 2.2));
        p.Path(p.Blob(b, 4.6, 6, 8, 0), "none", $"stroke=\"{Palette.Wood[2]}\" stroke-width=\"1.8\"");
        Boulders.Moss(p, Point.Mix(a, b, .3) - new Point(0, 9), 8);
    }

    /// <summary>A ring of stones with a kettle over it: it boils, or a bird has laid eggs in it.</summary>
    private static void Fire(Picture p, Point c, bool burning)
    {
        p.Path(p.Blob(c, 34, 16), burning ? Palette.Wood[1] : Palette.Wood[0], "opacity=\".75\"");
        if (burning)
        {
            // The glow lies beneath stones and wood, so that it lights the ground and does not
            // veil them.
            p.Path(p.Blob(c, 58, 32), p.Radial(c, 58, "#ffdf62@0.55", "#ffb03a@0"));
        }

        void Stones(bool front)
        {
            for (int i = 0; i < 10; i++)
            {
                // Ten stones stand 36 degrees apart on a flattened ring. y grows downwards, so a
                // positive sine means the near side: the offset of .2 puts stones 0 to 4 in front
                // and 5 to 9 behind.
                double t = i * Math.Tau / 10 + .2;
                if (Math.Sin(t) > 0 == front)
                {
                    Rock(p, c + new Point(Math.Cos(t) * 32, Math.Sin(t) * 15 + 4), 18, 14, Palette.Stone);
                }
            }
        }
        // The far stones come before wood and flames and the near ones after, so that the fire
        // sits inside the ring.
        Stones(false);
        p.Beam(c + new Point(-16, 4), c + new Point(15, -5), 7, Palette.Wood, .3);
        p.Beam(c + new Point(-14, -5), c + new Point(16, 5), 7, Palette.Wood, .36);
        if (burning)
        {
            // Three flames of one shape, the largest first, so that the smaller and brighter ones
            // lie within it.
            foreach (var (w, h, col) in new[] { (15d, 40d, Palette.Coral[3]), (11, 30, Palette.Gold[3]), (6, 18, Palette.Gold[5]) })
            {
                p.Path(
                    $"M{c.X - w} {c.Y - 4}C{c.X - w * 1.3} {c.Y - h * .5} {c.X - w * .2} {c.Y - h * .55} {c.X - w * .1} {c.Y - h}C{c.X + w * .5}"
                        + $" {c.Y - h * .7} {c.X + w * 1.4} {c.Y - h * .4} {c.X + w} {c.Y - 4}Q{c.X} {c.Y + 6} {c.X - w} {c.Y - 4}Z",
                    col
                );
            }
        }
        else
        {
            // A cold fire has grass and two mushrooms in place of the flames, still before the
            // near stones so that these cover their feet.
            p.Tuft(c + new Point(4, 4), 18, Palette.Grass, 7);
            foreach (double x in new[] { -9d, 1 })
            {
                Point s = c + new Point(x, 2);
                p.Line($"M{s}l0 -9", Palette.Cream[4], 4);
                p.Path($"M{s.X - 8} {s.Y - 8}Q{s.X} {s.Y - 22} {s.X + 8} {s.Y - 8}Z", Palette.Coral[3], Edge(Palette.Coral, 1.6));
                p.Path(p.Blob(s + new Point(-2, -12), 1.8, 1.4, 6), "#ffffff");
            }
        }
        Stones(true);
        Point top = c - new Point(0, 82);
        foreach (double x in new[] { -36d, 38 })
        {
            // Each pole goes a tenth of its foot's distance past the middle: from -36 to 3.6 and
            // from 38 to -3.8. That makes them cross at the top.
            p.Beam(c + new Point(x, 8), top + new Point(x * -.1, -4), 6, Palette.Wood, .5);
        }

        // The kettle hangs 46 above the fire on a chain of 36 from the crossing at 82. Steam and
        // nest are placed from this point.
        Point pot = c - new Point(0, 46);
        p.Line($"M{top}L{pot}", Palette.Stone[0], 2.4);
        p.Path(
            $"M{pot + new Point(-15, 0)}C{pot + new Point(-19, 20)} {pot + new Point(19, 20)} {pot + new Point(15, 0)}Z",
            p.Linear(pot - new Point(15, 0), pot + new Point(15, 0), Palette.Stone[3], Palette.Stone[1], Palette.Stone[0]),
            Edge(Palette.Stone, 2.4)
        );
        // The rim is drawn over the body of the pot, and its fill is the contents: coral while
        // cooking, dark stone when empty.
        p.Path(p.Blob(pot, 15.5, 5, 10, 0), burning ? Palette.Coral[3] : Palette.Stone[0], Edge(Palette.Stone, 2.2));
        if (burning)
        {
            p.Line($"M{pot + new Point(-5, -8)}q-6 -8 0 -14t0 -14M{pot + new Point(6, -7)}q6 -7 0 -13", "#ffffff", 3.4, "opacity=\".75\"");
        }
        else
        {
            Nest(p, pot - new Point(0, 2), 15);
        }
    }
}
