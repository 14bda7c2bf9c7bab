/*
 * Provides shared drawing helpers that turn points and colour ramps into shapes on a Picture. The
 * lower layer samples a line of points: Along finds a place, Heading a direction, and On combines
 * them with a width to reach any spot on a stem. Tube, Grain and Rope are built on that layer,
 * while Boulder works from jittered corners joined by Round. Ramps are indexed from dark at 0 to
 * light at 5, and y grows downwards, so a negative y means up. Random variation is drawn from the
 * picture itself, so adding or reordering draws changes the values that later shapes get.
 */
namespace BrindleCove.ArtBrush.Wild;

/// <summary>Brushes for things that grow, lie about or were washed ashore.</summary>
public static class WildBrush
{
    /// <summary>
    /// Points towards the light, up and to the left, and is close to length 1, so its dot product
    /// with a unit vector can be used directly as brightness.
    /// </summary>
    private static readonly Point Sun = new(-.55, -.83);

    /// <summary>Attributes of a path: its outline, and how much of it can be seen.</summary>
    public static string Ink(string colour, double width) => $"stroke=\"{colour}\" stroke-width=\"{width:0.##}\" stroke-linejoin=\"round\"";

    public static string Fade(double alpha) => $"opacity=\"{alpha:0.##}\"";

    /// <summary>A soft open line through all points, in n or more short steps.</summary>
    public static Point[] Curve(int n, params Point[] q)
    {
        // The spline needs a neighbour beyond each end, so one is made by mirroring the second
        // point through the end point.
        Point At(int i) =>
            i < 0 ? q[0] * 2 - q[1]
            : i >= q.Length ? q[^1] * 2 - q[^2]
            : q[i];
        n = Math.Max(n, 7 * (q.Length - 1));
        return
        [
            .. Enumerable
                .Range(0, n + 1)
                .Select(k =>
                {
                    double t = k / (double)n * (q.Length - 1);
                    // The last sample has t = q.Length - 1; the limit keeps it in the last span
                    // with u = 1, which gives the end point.
                    int i = Math.Min((int)t, q.Length - 2);
                    double u = t - i;
                    Point a = At(i - 1),
                        b = At(i),
                        c = At(i + 1),
                        d = At(i + 2);
                    return (b * 2 + (c - a) * u + (a * 2 - b * 5 + c * 4 - d) * (u * u) + (b * 3 - a - c * 3 + d) * (u * u * u)) * .5;
                }),
        ];
    }

    /// <summary>
    /// t counts points, not distance: on three points, .75 is halfway between the second and third,
    /// however long the spans are. Values outside 0 to 1 give the ends. The line needs at least two
    /// points.
    /// </summary>
    public static Point Along(Point[] line, double t)
    {
        double k = Math.Clamp(t, 0, 1) * (line.Length - 1);
        int i = Math.Min((int)k, line.Length - 2);
        return Point.Mix(line[i], line[i + 1], k - i);
    }

    /// <summary>
    /// Measured between two places .04 either side of t, which softens kinks. At the ends Along
    /// clamps one of them, so the direction comes from the inner side alone.
    /// </summary>
    public static Point Heading(Point[] line, double t) => (Along(line, t + .04) - Along(line, t - .04)).Unit;

    /// <summary>A point on a tube: t along it, u across from -1 to 1 (1 is on the left of its way).</summary>
    public static Point On(Point[] line, Func<double, double> half, double t, double u) =>
        Along(line, t) + Heading(line, t).Left * (half(t) * u);

    public static string Open(IEnumerable<Point> q) => "M" + string.Join("L", q);

    /// <summary>A round stem along a line, lit from the upper left in soft bands.</summary>
    public static void Tube(
        this Picture p,
        Point[] line,
        Func<double, double> half,
        string[] ramp,
        double tone = .6,
        double edge = 2.4,
        double range = .3,
        double cap = .3
    )
    {
        int n = Math.Max(6, line.Length - 1);
        // How far the rounded start bulges backwards. Only the start gets this cap; the far end is
        // cut straight.
        Point back = Heading(line, 0) * (-half(0) * cap);
        Point[] Side(double u) => [.. Enumerable.Range(0, n + 1).Select(i => On(line, half, i / (double)n, u))];
        // Five points across the start, from just inside the -1 edge to just short of u, pushed
        // back along a half ellipse. Appended after the reversed -1 side, they close the polygon
        // in the right order.
        Point[] Foot(double u) =>
            [.. Enumerable.Range(1, 5).Select(i => -1 + (u + 1) * i / 6d).Select(w => On(line, half, 0, w) + back * Math.Sqrt(1 - w * w))];
        Point[] first = Side(1),
            last = Side(-1);
        Point across = Heading(line, .5).Left;
        // Taken once at the middle of the line, so a bent stem keeps the same lit side along its
        // whole length.
        double lit = across.X * Sun.X + across.Y * Sun.Y;
        string all = Picture.Poly([.. first, .. last.Reverse(), .. Foot(1)]);
        if (edge > 0)
        {
            // The stroke is centred on the outline and the bands cover its inner half, hence twice
            // the edge. An edge of 0 leaves the outline off.
            p.Path(all, ramp[0], Ink(ramp[0], edge * 2));
        }

        const int bands = 7;
        // Each band reaches from u all the way to the -1 side, and the next, narrower one covers
        // most of it. Only a strip of each remains, with no gaps between them.
        for (int i = 0; i < bands; i++)
        {
            // m is the middle of the visible strip and the root term is how far the surface faces
            // the viewer there. For a stem running straight up, lit is .55: the first strip (m =
            // .86) gets light .37 and the last (m = -.86) gets -.57. With the default tone and
            // range that means ramp positions of about .74 and .39.
            double u = 1 - i * 2d / bands,
                m = u - 1d / bands,
                light = lit * m + .62 * Math.Sqrt(1 - m * m) - .42;
            p.Path(Picture.Poly([.. Side(u), .. last.Reverse(), .. Foot(u)]), Palette.At(ramp, tone + light * range * 1.25));
        }
    }

    /// <summary>Short lines that follow a stem: bark or grain.</summary>
    public static void Grain(
        this Picture p,
        Point[] line,
        Func<double, double> half,
        string colour,
        int n,
        double width = 1.8,
        double longest = .3
    )
    {
        for (int i = 0; i < n; i++)
        {
            // The width from -.75 to .75 is split into n lanes with one line in each, so lines
            // vary without bunching up. With n = 5 the first falls between -.69 and -.51. The end
            // e can pass 1 and is therefore limited to .98 below.
            double u = -.75 + 1.5 * (i + p.Between(.2, .8)) / n,
                t = p.Between(.04, .9 - longest * .6),
                e = t + p.Between(longest * .5, longest);
            p.Line(
                Open([On(line, half, t, u), On(line, half, (t + e) / 2, u + p.Between(-.08, .08)), On(line, half, Math.Min(.98, e), u)]),
                colour,
                width,
                Fade(.7)
            );
        }
    }

    /// <summary>The sawn end of a log; 'way' points out of the log.</summary>
    public static void Disc(this Picture p, Point c, Point way, double r, string[] ramp, double flat = .5)
    {
        Point d = way.Unit,
            n = d.Left;
        // An ellipse shortened by flat along the log's direction and full size across it, as a
        // round end looks from the side. A flat of 1 gives a circle.
        Point[] Ring(double k) =>
            [
                .. Enumerable
                    .Range(0, 14)
                    .Select(i =>
                    {
                        double a = i * Math.Tau / 14;
                        return c + d * (Math.Cos(a) * r * flat * k) + n * (Math.Sin(a) * r * k);
                    }),
            ];
        p.Path(Picture.Soft(Ring(1)), p.Linear(c - new Point(r, r), c + new Point(r, r), ramp[5], ramp[4], ramp[3]), Ink(ramp[0], 2.2));
        p.Path(Picture.Soft(Ring(.64)), "none", $"stroke=\"{ramp[2]}\" stroke-width=\"1.5\" opacity=\".8\"");
        p.Path(Picture.Soft(Ring(.28)), ramp[2], Fade(.7));
    }

    /// <summary>Twisted rope.</summary>
    public static void Rope(this Picture p, Point[] line, double width, string[]? ramp = null, double tone = .62)
    {
        ramp ??= Palette.Sand;
        string d = Open(line);
        double length = line.Zip(line[1..], (a, b) => (b - a).Length).Sum();
        p.Line(d, Palette.Wood[0], width + 3.2);
        p.Line(d, Palette.At(ramp, tone), width);
        // One twist for each .62 of the width, but at least two. A length of 100 at width 10 gives
        // 16. They are placed through Along, so their spacing is even only where the points of the
        // line are.
        int n = Math.Max(2, (int)(length / (width * .62)));
        for (int i = 0; i < n; i++)
        {
            double t = (i + .5) / n;
            Point c = Along(line, t),
                f = Heading(line, t),
                l = f.Left * (width * .46);
            p.Line($"M{c + l - f * (width * .3)}L{c - l + f * (width * .3)}", Palette.At(ramp, tone - .42), width * .16);
            // Picks whichever side of the rope faces up, so the highlight stays on top whichever
            // way the line runs. On an upright rope it takes the left.
            Point top = l.Y < 0 || (l.Y == 0 && l.X < 0) ? l : l * -1;
            p.Line($"M{c + top * .62}l{f * (width * .3)}", Palette.At(ramp, tone + .32), width * .2);
        }
    }

    /// <summary>A feathered leaf along a bent rib.</summary>
    public static void Feather(
        this Picture p,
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
        // A quadratic curve with m as its control point, the same curve as the rib drawn at the
        // end. Dir mixes its two legs, which gives the tangent.
        Point At(double t) => Point.Mix(Point.Mix(a, m, t), Point.Mix(m, b, t), t);
        Point Dir(double t) => Point.Mix(m - a, b - m, t).Unit;
        for (int i = 0; i < n; i++)
        {
            // Leaflets start at .1 and the last sits on the tip, so n must be at least 2. Before
            // the random factor, size is about .63 of leaf at the base, full just before the
            // middle and .25 at the tip.
            double t = .1 + .9 * i / (n - 1d),
                size = leaf * Math.Sin(Math.PI * (.14 + .78 * t)) * p.Between(.9, 1.08);
            Point c = At(t),
                f = Dir(t),
                l = f.Left;
            foreach (int side in new[] { -1, 1 })
            {
                // Forward and sideways in equal parts, then pulled down by droop. The shade below
                // depends on the side alone, before droop, so the upper row stays lighter.
                Point to = (f * .85 + l * side * .85 + new Point(0, droop)).Unit;
                bool up = (l * side).Y < 0;
                p.Path(
                    Picture.Leaf(c - f * 2, c + to * size, size * fat, side * 2),
                    Palette.At(ramp, tone + (up ? .16 : -.12) + p.Between(-.05, .05))
                );
            }
        }
        // Drawn last to cover the roots of the leaflets, which start 2 behind their place on the
        // rib.
        p.Line($"M{a}Q{m} {b}", Palette.At(ramp, tone + .32), 2.2);
    }

    /// <summary>
    /// A stone with a lit top and two sides; peak moves its highest point from -.3 (left) to .3 (right), flat makes a slab of it, layers
    /// show its strata.
    /// </summary>
    public static void Boulder(
        this Picture p,
        Point c,
        double w,
        double h,
        string[] ramp,
        double peak = 0,
        double flat = 0,
        double edge = 2.8,
        int layers = 0
    )
    {
        // Places are fractions of w and h around c with a small random shift. The stone reaches
        // about .97 h above c and only .17 h below it, so c sits near the ground.
        Point P(double x, double y) => c + new Point(w * (x + p.Between(-.025, .025)), h * (y + p.Between(-.03, .03)));
        // Shoulder heights: moving the peak to one side raises that shoulder and lowers the other.
        // At peak .3 the left is at -.41 and the right at -.93.
        double l = -.62 + peak * .7,
            r = -.72 - peak * .7;
        Point a = P(-.5, -.14),
            b = P(-.36 + peak * .2, l),
            t = P(peak, -.97 + flat * .12),
            d = P(.33 + peak * .2, r),
            e = P(.5, -.2),
            f = P(.35, .1),
            g = P(-.03, .17),
            k = P(-.39, .09);
        // m is the front corner where the top and both sides meet, and n is the foot of the ridge
        // below it. flat lowers the peak and raises m, which narrows the top face.
        Point m = P(peak * .6 + .03, -.5 - flat * .12),
            n = P(.05 + peak * .3, -.02);
        string shape = Round(.12, a, b, t, d, e, f, g, k);
        p.Path(shape, ramp[2], Ink(ramp[0], edge * 2));
        // The faces are drawn up to 9 beyond the outline and cut back here, so no base colour
        // shows along the rim. They also hide the inner half of the stroke.
        p.Clip(shape, () =>
        {
            p.Path(
                Picture.Poly(m, d, e + new Point(9, 0), f + new Point(9, 9), g + new Point(0, 9), n),
                p.Linear(m, f, ramp[2], ramp[1], Palette.Mix(ramp[0], ramp[1], .5))
            );
            p.Path(
                Picture.Poly(a - new Point(9, 0), b, m, n, g + new Point(0, 9), k + new Point(-9, 9)),
                p.Linear(b, g, ramp[4], ramp[3], ramp[2])
            );
            p.Path(Picture.Poly(Point.Mix(a, b, .1) - new Point(6, 0), b, Point.Mix(b, m, .42), Point.Mix(k, n, .3)), ramp[4], Fade(.55));
            p.Path(Round(.1, b + new Point(-4, 2), t + new Point(0, -5), d + new Point(3, 0), m), p.Linear(b, d, ramp[5], ramp[4]));
            for (int i = 1; i <= layers; i++)
            { // strata bend with the faces
                // A fraction of the way down the faces, hiding the corner k of the outline. Three
                // layers lie at .25, .58 and .92.
                double k = (i - .25) / layers;
                Point x = Point.Mix(b, new Point(a.X, g.Y), k),
                    y = Point.Mix(m, n + new Point(0, h * .14), k),
                    z = Point.Mix(d, f, k);
                p.Line($"M{x - new Point(8, 0)}L{y}L{z + new Point(8, 0)}", i % 2 == 0 ? ramp[1] : ramp[5], h * .055, Fade(.5));
            }
            p.Line($"M{b}L{m}L{d}", "#ffffff", 2.3, Fade(.6));
            p.Line($"M{m}L{n}", ramp[5], 1.9, Fade(.45));
            Point s = Point.Mix(m, e, .5);
            // Two plain stones in five get a crack. With layers the random number is not drawn at
            // all, so the values that follow differ too.
            if (layers == 0 && p.Chance.Next(5) < 2)
            {
                p.Line($"M{s}l{w * -.05:0.#} {h * .12:0.#}l{w * .05:0.#} {h * .09:0.#}", Palette.Mix(ramp[0], ramp[1], .6), 1.7, Fade(.7));
            }

            p.Path(p.Blob(c + new Point(-w * .1, h * .2), w * .55, h * .13), Palette.Grass[0], Fade(.3));
        });
    }

    /// <summary>A polygon with softened corners.</summary>
    public static string Round(double k, params Point[] q)
    {
        var s = new System.Text.StringBuilder();
        int n = q.Length;
        for (int i = 0; i < n; i++)
        {
            Point a = q[(i + n - 1) % n],
                b = q[i],
                c = q[(i + 1) % n];
            s.Append($"{(i == 0 ? "M" : "L")}{Point.Mix(b, a, k)}Q{b} {Point.Mix(b, c, k)}");
        }
        return s + "Z";
    }

    /// <summary>
    /// Eleven overlapping blobs in random shades. Their centres stay within w sideways and .32 w up
    /// or down, but the patch reaches about 1.3 w and .51 w.
    /// </summary>
    public static void Moss(this Picture p, Point c, double w, string[]? ramp = null)
    {
        for (int i = 0; i < 11; i++)
        {
            p.Path(
                p.Blob(c + new Point(p.Between(-w, w), p.Between(-w * .32, w * .32)), w * .3, w * .19, 7),
                Palette.At(ramp ?? Palette.Oak, p.Between(.5, .85))
            );
        }
    }

    public static void Bloom(this Picture p, Point c, double r, string[] ramp, int petals = 5)
    {
        for (int k = 0; k < petals; k++)
        {
            p.Path(
                p.Blob(c + Point.Polar(k * Math.Tau / petals - .4, r * .6), r * .52, r * .47, 6),
                Palette.At(ramp, k is 3 or 4 ? .98 : .7)
            );
        }

        p.Path(p.Blob(c, r * .34, r * .3, 6), Palette.Gold[4]);
    }

    /// <summary>Small stars of light on glass and metal.</summary>
    public static void Glint(this Picture p, Point c, double r, string colour = "#ffffff")
    {
        Point[] q = [.. Enumerable.Range(0, 8).Select(i => c + Point.Polar(i * Math.Tau / 8 - Math.PI / 2, i % 2 == 0 ? r : r * .2))];
        p.Path(p.Blob(c, r * .62, r * .62, 8, 0), p.Radial(c, r * .62, colour + "@0.7", colour + "@0"));
        p.Path(Picture.Poly(q), colour, Ink("#ffffff", .8));
    }

    /// <summary>A toadstool-like shelf on bark, or a mushroom on the ground when it has a stalk.</summary>
    public static void Mushroom(this Picture p, Point c, double r, string[] ramp, bool stalk = true)
    {
        if (stalk)
        {
            p.Path(
                $"M{c + new Point(-r * .3, -r * .2)}L{c + new Point(-r * .36, r * .9)}Q{c + new Point(0, r * 1.1)} {c + new Point(r * .36, r * .9)}"
                    + $"L{c + new Point(r * .3, -r * .2)}Z",
                p.Linear(c - new Point(r * .4, 0), c + new Point(r * .4, 0), Palette.Cream[5], Palette.Cream[2]),
                Ink(Palette.Cream[0], 1.2)
            );
        }

        p.Path(
            $"M{c + new Point(-r, 0)}C{c + new Point(-r, -r * 1.2)} {c + new Point(r, -r * 1.2)} {c + new Point(r, 0)}Q{c + new Point(0, r * .42)} {c + new Point(-r, 0)}Z",
            p.Linear(c + new Point(-r, -r), c + new Point(r, 0), ramp[4], ramp[3], ramp[2]),
            Ink(ramp[0], 1.5)
        );
        foreach (var (x, y, k) in new[] { (-.45, -.42, .17), (.12, -.62, .15), (.48, -.24, .13) })
        {
            p.Path(p.Blob(c + new Point(x * r, y * r), r * k, r * k * .8, 6), Palette.Cream[5]);
        }
    }
}
