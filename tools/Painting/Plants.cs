/*
 * Draws four kinds of plants, each on a picture of its own size with the anchor near the foot. The
 * order is from back to front: shadow on the ground, trunk if there is one, foliage, then grass
 * over the foot of the trees. Shapes of trunks and the layout of crowns are fixed numbers; the
 * seed varies the leaves through the random source of the picture. The oak is built of balls of
 * leaves, the pine of tiers, and palm and fern share one routine for feathered leaves. Callers get
 * the picture unsaved and can draw more on it.
 */
namespace BrindleCove.Painting;

/// <summary>Trees and ferns, drawn with the brushes. Another seed gives another plant of the same kind.</summary>
public static class Plants
{
    public static Picture Oak(int seed = 3)
    {
        var p = new Picture(300, 330, 1, 1, seed) { Anchor = new(150, 300) };
        p.Shadow(new(158, 282), 96, 32);
        // The trunk has no random part. Its branches end inside the crown, so moving the balls of
        // leaves can lay them bare.
        p.Path(
            "M128 292C112 300 100 300 96 304C112 308 126 304 134 300C140 308 152 310 158 302C168 308 184 308 196 302C186 298 176 294 172 284C168 262 170 236 178 214L196 186L184 178L166 202L160 168L142 168L146 204L122 180L110 188L134 222C138 246 136 274 128 292Z",
            p.Linear(new(126, 0), new(180, 0), Palette.Wood[4], Palette.Wood[3], Palette.Wood[1], Palette.Wood[0]),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2.5\" stroke-linejoin=\"round\""
        );
        // Lines of bark. They follow the fixed outline of the trunk and have to move with it.
        p.Line(
            "M144 288C148 262 146 240 142 224M156 294C160 270 156 246 158 228M166 288C162 268 166 244 170 230M136 284C139 274 140 262 140 254",
            Palette.Wood[1],
            2.4,
            "opacity=\".75\""
        );
        p.Path("M148 246C142 250 142 262 149 264C156 262 156 250 148 246Z", Palette.Wood[0]);
        // A flat, dark ball behind the others: the shaded underside of the crown, which also
        // covers where the branches fork.
        p.Clump(new(150, 206), 66, 26, Palette.Oak, 20, -.34);
        // Centre, radius and shift of tone. Low, dark balls come first and the lightest near the
        // end, so the lit ones overlap the shaded ones.
        foreach (var (x, y, r, s) in new[]
            {
                (214d, 168d, 50d, -.2),
                (92, 172, 48, -.12),
                (152, 186, 56, -.2),
                (226, 122, 50, -.12),
                (70, 128, 48, -.02),
                (150, 66, 56, .04),
                (198, 84, 52, -.05),
                (100, 88, 52, .06),
                (184, 142, 54, -.05),
                (118, 142, 58, .03),
                (144, 104, 56, .09),
            }
        )
        {
            // Moves each ball by up to 4 pixels, little enough that the crown stays closed. A
            // radius of 50 gives 42 leaves and 11 on the rim.
            p.Clump(new(x + p.Between(-4, 4), y + p.Between(-4, 4)), r, r * .86, Palette.Oak, 21, s, 1.15, .42);
        }

        // Grass comes last, so that its blades cover the lower edge of the trunk.
        p.Tuft(new(108, 304), 17, Palette.Grass);
        p.Tuft(new(188, 306), 15, Palette.Grass);
        p.Tuft(new(146, 310), 11, Palette.Grass, 5);
        return p;
    }

    public static Picture Pine(int seed = 5)
    {
        var p = new Picture(200, 310, 1, 1, seed) { Anchor = new(100, 284) };
        p.Shadow(new(106, 268), 66, 23);
        // The trunk starts at y = 220, behind the lowest tier, which reaches down to about 230.
        p.Path(
            "M90 220L112 220C112 246 114 264 124 280C112 278 106 288 100 286C94 288 88 280 76 282C88 268 90 246 90 220Z",
            p.Linear(new(86, 0), new(116, 0), Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2.2\""
        );
        // Base line and half width of the tiers from the lowest up. Both arrays need the same
        // length, as one index reads both, and this order lets an upper tier cover the tip of the
        // one below.
        double[] y = [232, 199, 167, 135, 105, 79],
            w = [76, 70, 60, 49, 36, 22];
        for (int t = 0; t < y.Length; t++)
        {
            double rx = w[t] * p.Between(.96, 1.06),
                cy = y[t] - 4,
                top = cy - 58 + t * 3;
            Point tip = new(100, top);
            // A dark body behind the needles, lighter on the left, that closes the gaps between
            // them.
            p.Path(
                $"M{tip}C{100 - rx * .4} {cy - 30} {100 - rx * .8} {cy - 6} {100 - rx} {cy}Q100 {cy + 4} {100 + rx} {cy}C{100 + rx * .8} {cy - 6} {100 + rx * .4} {cy - 30} {tip}Z",
                p.Linear(new(100 - rx, 0), new(100 + rx, 0), Palette.Pine[2], Palette.Pine[1], Palette.Pine[0])
            );
            for (int ring = 0; ring < 4; ring++)
            {
                // Rings shrink and climb towards the tip: k is 1, .76, .52 and .28, which gives
                // 18, 14, 10 and 7 leaves.
                double k = 1 - ring * .24;
                int n = (int)(15 * k) + 3;
                // Places from -1 to 1, the outer ones first so that the middle lies on top. The
                // query is lazy: its random numbers are drawn when the loop below starts, and
                // running through it twice would give other places.
                var all = Enumerable.Range(0, n).Select(i => (i + .5 + p.Between(-.2, .2)) / n * 2 - 1).OrderByDescending(u => Math.Abs(u));
                foreach (double u in all)
                {
                    // Each ring bows: in the lowest one the middle lies 1 above the base line and
                    // the ends 10, as if it came round towards the viewer.
                    Point at = new(100 + u * rx * k * .82, cy - 40 * (1 - k) * 1.5 - Math.Abs(u) * 3 - 7 + (1 - u * u) * 6 * k);
                    // Straight down in the middle and more and more sideways towards the ends.
                    Point dir = new Point(u * 1.15, .72).Unit;
                    double len = (25 - t * 2.2) * p.Between(.85, 1.25);
                    // Lighter to the left, towards the tip of a tier and in higher tiers; the
                    // small random part keeps neighbours apart.
                    p.Path(
                        Picture.Leaf(at - dir * len * .6, at + dir * len * .75, len * .38, u * -3),
                        Palette.At(Palette.Pine, .54 - u * .32 + ring * .1 + t * .02 - .16 + p.Between(-.06, .06))
                    );
                }
            }
        }
        // The tuft at the top. The upright middle leaf comes last, over the others, and ends
        // highest, at y = 13.
        foreach (double u in new[] { -.8, .8, -.35, .35, 0 })
        {
            p.Path(
                Picture.Leaf(new(100 + u * 3, 46), new(100 + u * 14, 30 - (1 - Math.Abs(u)) * 17), 5),
                Palette.At(Palette.Pine, .75 - u * .25)
            );
        }

        p.Tuft(new(76, 284), 14, Palette.Grass);
        p.Tuft(new(124, 286), 12, Palette.Grass);
        return p;
    }

    public static Picture Palm(int seed = 2)
    {
        var p = new Picture(280, 340, 1, 1, seed) { Anchor = new(136, 312) };
        p.Shadow(new(150, 298), 70, 24);
        p.Path(
            "M118 306C126 262 118 200 140 118L158 122C148 196 152 256 162 304C150 312 130 314 118 306Z",
            p.Linear(new(120, 0), new(162, 0), Palette.Wood[5], Palette.Wood[4], Palette.Wood[3], Palette.Wood[1]),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2.5\""
        );
        for (int i = 0; i < 13; i++)
        {
            // From 0 at the foot to 1 at the top; 12d keeps the division from being one of whole
            // numbers. The formulas for x and w follow the fixed outline of the trunk, so change
            // both together.
            double t = i / 12d,
                y = 298 - t * 166,
                x = 138 - Math.Sin(t * 2.6) * 8 + t * 13,
                w = 19 - t * 10;
            p.Path(
                $"M{x - w} {y}Q{x} {y + 9} {x + w} {y - 1}L{x + w + 1.5} {y - 6}Q{x} {y + 3} {x - w - 1} {y - 5}Z",
                Palette.Wood[2],
                "opacity=\".8\""
            );
            p.Line($"M{x - w + 2} {y + 3}Q{x - w * .4} {y + 7} {x + 1} {y + 8}", Palette.Wood[5], 1.6, "opacity=\".8\"");
        }
        // The leaves grow from here, just above the end of the trunk at y = 118 to 122, and hide
        // it.
        Point c = new(150, 112);
        // Bend and tip of each leaf relative to the crown, then its shift of tone. Later leaves
        // lie over earlier ones.
        foreach (var (mx, my, ex, ey, s) in new[]
            {
                (40d, -48d, 106d, 4d, -.16),
                (-40, -50, -108, 0, -.08),
                (8, -62, 46, -84, -.1),
                (62, -20, 92, 58, -.1),
                (-60, -18, -94, 54, -.02),
                (22, 10, 40, 78, -.05),
                (-30, 8, -46, 80, .03),
                (-30, -68, -76, -52, .12),
                (34, -62, 84, -46, .02),
            }
        )
        {
            Frond(p, c, c + new Point(mx, my), c + new Point(ex, ey), 36, 17, Palette.Palm, .52 + s, .55, .17);
        }

        // Nuts come after the leaves and cover the place where these meet.
        foreach (var (x, y) in new[] { (139d, 124d), (160, 126), (150, 133) })
        {
            p.Path(
                p.Blob(new(x, y), 10.5, 11, 8, .03),
                p.Radial(new(x - 4, y - 5), 17, Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
                $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"1.6\""
            );
            // A glint at the upper left, on the same side as the bright middle of the gradient.
            p.Path(p.Blob(new(x - 3.5, y - 4), 2.8, 2, 6), Palette.Wood[5], "opacity=\".8\"");
        }
        p.Tuft(new(112, 310), 17, Palette.Grass);
        p.Tuft(new(166, 309), 14, Palette.Grass);
        p.Tuft(new(140, 317), 11, Palette.Grass, 5);
        return p;
    }

    public static Picture Fern(int seed = 4)
    {
        var p = new Picture(150, 120, 1, 1, seed) { Anchor = new(75, 104) };
        p.Shadow(new(79, 92), 48, 17);
        // The leaves grow from a point 16 above the anchor. Those that rise come first, and those
        // that hang towards the viewer cover their roots.
        Point c = new(75, 88);
        foreach (var (mx, my, ex, ey, s) in new[]
            {
                (14d, -50d, 40d, -58d, -.2),
                (-12, -50, -38, -60, -.1),
                (2, -52, 2, -78, -.04),
                (40, -36, 62, -14, -.16),
                (-40, -36, -62, -16, .02),
                (30, -18, 46, 14, -.06),
                (-28, -18, -46, 12, .08),
                (6, -16, 6, 18, .06),
            }
        )
        {
            Frond(p, c, c + new Point(mx, my), c + new Point(ex, ey), 17, 12, Palette.Oak, .55 + s, .15, .24);
        }

        return p;
    }

    /// <summary>A feathered leaf along a bent rib.</summary>
    private static void Frond(
        Picture p,
        Point a,
        Point m,
        Point b,
        double leaf,
        int n,
        string[] ramp,
        double tone,
        double droop = .5,
        double fat = .15
    )
    {
        // A point on the curve from a to b with m as its handle. It is the same curve as the Q
        // path of the rib at the end, so the leaflets sit on the rib.
        Point At(double t) => Point.Mix(Point.Mix(a, m, t), Point.Mix(m, b, t), t);
        // The direction of the curve at t, from the slopes at its two ends.
        Point Dir(double t) => Point.Mix(m - a, b - m, t).Unit;
        bool right = b.X > a.X;
        var d = new List<(string, string)>();
        for (int i = 0; i < n; i++)
        {
            // Starts at .1 to leave a bare stalk, and needs n of 2 or more, as one leaflet would
            // give 0 / 0. The sine makes leaflets longest near the middle: with leaf 36 about 23
            // at the stalk, 36 at t = .46 and 9 at the tip, before the random factor.
            double t = .1 + .9 * i / (n - 1d),
                size = leaf * Math.Sin(Math.PI * (.14 + .78 * t)) * p.Between(.9, 1.08);
            Point c = At(t),
                f = Dir(t),
                l = f.Left;
            foreach (int side in new[] { -1, 1 })
            {
                // Half forwards along the rib, half to the side, and pulled down by 'droop'.
                Point to = (f * .85 + l * side * .85 + new Point(0, droop)).Unit;
                // y grows downwards, so a negative value is the upper side, which gets the light.
                bool up = (l * side).Y < 0;
                d.Add(
                    (
                        Picture.Leaf(c - f * 2, c + to * size, size * fat, side * 2),
                        Palette.At(ramp, tone + (up ? .16 : -.12) + p.Between(-.05, .05))
                    )
                );
            }
        }
        foreach (var (s, f) in d)
        {
            p.Path(s, f);
        }

        // The rib goes over the leaflets and hides where they begin.
        p.Line($"M{a}Q{m} {b}", Palette.At(ramp, tone + .32), 2.2);
    }
}
