/*
 * Paints trees and groves in code, each as a Picture built on request through a table of names.
 * Every painter starts a canvas with a fixed seed, lays the ground shadow, then works from what
 * lies behind to what stands in front, because later strokes cover earlier ones; the order of
 * calls is therefore part of the drawing. Shared helpers paint palm crowns, stems, conifers and
 * balls of leaves at canvas points, where y grows downward. Tones run higher on the left than on
 * the right, so a mirrored variant has to adjust its tones as well as flip x.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Wild;

/// <summary>Trees for woods that don't repeat, old trees that bar a way, and dense treetops for the land between the zones.</summary>
public static class WildTrees
{
    /// <summary>
    /// Each entry is a function, so a picture is drawn only when asked for, and anew on each call.
    /// The delay also matters for start-up: static fields are set in textual order, so a palm
    /// painted right here would find Wide and Bushy still null. The lambdas are needed because a
    /// method with an optional seed can't itself be converted to Func&lt;Picture&gt;.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["palm-2"] = () => LeaningPalm(),
        ["palm-3"] = () => TwinPalm(),
        ["pine-2"] = () => SlimPine(),
        ["pine-3"] = () => PinePair(),
        ["oak-2"] = () => ForkedOak(),
        ["old-oak"] = () => OldOak(31, false),
        ["old-oak-2"] = () => OldOak(32, true),
        ["banyan"] = () => Banyan(46, 1),
        ["banyan-2"] = () => Banyan(50, -1),
        ["thick-wood-1"] = () => LeafyWood(),
        ["thick-wood-2"] = () => PineWood(),
        ["thick-wood-3"] = () => JungleWood(),
    };

    // ---- palms
    private readonly record struct Rib(double MX, double MY, double EX, double EY, double Tone);

    /// <summary>
    /// Offsets from the crown's centre at size 1: M is the point a feather bends by, E its tip, and
    /// a negative y is up. Crown paints in list order, so the last ribs lie on top; keep the ones
    /// with higher tones there.
    /// </summary>
    private static readonly Rib[] Wide =
    [
        new(48, -40, 108, 18, -.16),
        new(-44, -46, -112, 6, -.1),
        new(-6, -66, -44, -88, -.1),
        new(56, -14, 84, 66, -.12),
        new(-62, -14, -98, 50, -.02),
        new(14, 12, 30, 80, -.05),
        new(-34, 10, -54, 74, .03),
        new(26, -70, 74, -62, .1),
        new(-42, -60, -92, -40, .08),
    ];
    /// <summary>
    /// A narrower crown than Wide: its tips reach from -88 to 84 across, against -112 to 108.
    /// </summary>
    private static readonly Rib[] Bushy =
    [
        new(30, -54, 84, -24, -.14),
        new(-36, -52, -88, -22, -.08),
        new(4, -60, 14, -88, -.1),
        new(50, -14, 78, 44, -.1),
        new(-50, -12, -80, 42, -.02),
        new(20, 8, 34, 62, -.03),
        new(-18, 10, -26, 66, .04),
        new(-22, -62, -54, -70, .1),
    ];

    /// <summary>
    /// Scales the ribs by size and paints them around c. A null ramp means Palette.Palm, and shift
    /// moves the tone of the feathers but not of the nuts. Only three nut places exist, so a higher
    /// count still gives three, and 0 gives none.
    /// </summary>
    private static void Crown(Picture p, Point c, double size, Rib[] ribs, int nuts, string[]? ramp = null, double shift = 0)
    {
        foreach (var r in ribs)
        {
            // The jitter is added after scaling, so a small crown's tips stray by as many units as
            // a large one's.
            Point j = new(p.Between(-5, 5), p.Between(-5, 5));
            p.Feather(
                c,
                c + new Point(r.MX, r.MY) * size,
                c + new Point(r.EX, r.EY) * size + j,
                36 * size,
                17,
                ramp ?? Palette.Palm,
                .52 + r.Tone + shift,
                .55,
                .17
            );
        }
        // Nuts come after the feathers so that they show in front of them. Their place and radius
        // follow size, while the offset and size of the bright spot stay fixed.
        foreach (var (x, y) in new[] { (-11d, 11d), (10, 13), (0, 20) }.Take(nuts))
        {
            Point n = c + new Point(x, y) * size;
            double k = 10.5 * size;
            p.Path(
                p.Blob(n, k, k, 8, .03),
                p.Radial(n - new Point(4, 5), k * 1.6, Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
                Ink(Palette.Wood[0], 1.6)
            );
            p.Path(p.Blob(n - new Point(3.5, 4), 2.8, 2, 6), Palette.Wood[5], Fade(.8));
        }
    }

    /// <summary>A ringed stem; its foot is thicker.</summary>
    private static void PalmStem(Picture p, Point[] line, double foot, double top, int rings)
    {
        // Half the stem's width at t, where 0 is the foot, so line must run from the ground up.
        // With foot 19 and top 8.5 it gives 19 + 3 = 22 at the ground and 8.5 at the crown. The
        // eighth power fades fast, adding only about .3 at t = .25, which keeps the flare close to
        // the ground.
        double Half(double t) => top + (foot - top) * Math.Pow(1 - t, 1.4) + 3 * Math.Pow(1 - t, 8);
        p.Tube(line, Half, Palette.Wood, .68, 2.5, .34);
        for (int i = 0; i < rings; i++)
        {
            // With 14 rings t goes from .02 to about .9, so the bands stop short of the stem's
            // end, where the crown sits.
            double t = .02 + .95 * i / rings;
            // The factor 1.07 sets both ends a little past the stem's edges so the band spans its
            // full width. The sag runs against the stem's heading, towards the foot, and grows
            // with the width, so the band looks wrapped around a round stem even where the stem
            // leans.
            Point a = On(line, Half, t, 1.07),
                b = On(line, Half, t, -1.07),
                sag = Heading(line, t) * (-Half(t) * .85);
            Point m = Point.Mix(a, b, .5) + sag;
            p.Line($"M{a}Q{m} {b}", Palette.Wood[2], 4.6, "opacity=\".85\" stroke-linecap=\"butt\"");
            // Moves the thin bright line a little towards the foot, beside the dark band. It runs
            // only from near a to the middle, so one side of the stem catches the light.
            Point dn = Heading(line, t) * -3.4;
            p.Line(
                $"M{Point.Mix(a, b, .08) + dn}Q{Point.Mix(a, m, .7) + dn} {Point.Mix(Point.Mix(a, b, .5), m, .5) + dn}",
                Palette.Wood[5],
                1.7,
                Fade(.85)
            );
        }
    }

    private static void Feet(Picture p, params (double x, double y, double size)[] at)
    {
        foreach (var (x, y, s) in at)
        {
            // The limit is strict: a tuft of size 14 gets 7 blades, one of size 13 gets 5.
            p.Tuft(new(x, y), s, Palette.Grass, s > 13 ? 7 : 5);
        }
    }

    private static Picture LeaningPalm(int seed = 41)
    {
        var p = new Picture(320, 340, 1, 1, seed) { Anchor = new(176, 312) };
        p.Shadow(new(184, 298), 74, 24);
        Point top = new(128, 122);
        // The curve ends at top and the crown is centred 8 above it. Painting the stem first lets
        // the feathers hide its cut end; if top moves, the crown follows.
        PalmStem(p, Curve(18, new(180, 304), new(176, 240), new(152, 176), top), 19, 8.5, 14);
        Crown(p, top + new Point(1, -8), 1, Wide, 2);
        Feet(p, (152, 308, 16), (204, 307, 15), (178, 315, 11));
        p.Mushroom(new(212, 300), 7, Palette.Coral);
        return p;
    }

    private static Picture TwinPalm(int seed = 42)
    {
        var p = new Picture(320, 330, 1, 1, seed) { Anchor = new(150, 302) };
        p.Shadow(new(162, 288), 84, 25);
        Point tall = new(186, 106),
            low = new(98, 176);
        // The tall palm is finished, crown and all, before the low one starts, so the low palm
        // stands in front. Their shifts of -.03 and .05 part the two crowns by tone.
        PalmStem(p, Curve(16, new(160, 290), new(166, 220), new(178, 160), tall), 16, 8, 13);
        Crown(p, tall + new Point(0, -7), .92, Wide, 3, null, -.03);
        PalmStem(p, Curve(12, new(140, 297), new(128, 250), new(110, 210), low), 17, 9, 9);
        Crown(p, low + new Point(0, -8), .78, Bushy, 0, null, .05);
        Feet(p, (116, 301, 16), (182, 298, 15), (150, 307, 12));
        return p;
    }

    // ---- conifers
    private static void Conifer(Picture p, Point foot, double high, double wide, int tiers, double shift = 0, double lean = 0)
    {
        // The shape is laid out for a height of 285 and scaled by k. The highest leaf ends at 269
        // * k, so high is slightly more than what is drawn: 312 gives a tip about 294 above the
        // foot.
        double k = high / 285;
        // Turns a height above the foot into a canvas point. Lean moves x in proportion to height,
        // so the foot stays put and the stem and all tiers tilt together.
        Point Up(double x, double y) => foot + new Point(x + lean * y, -y);
        double w = 12 * k;
        // The stem reaches up to 66 * k while the lowest tier starts at 50 * k, so the tier
        // painted next covers the stem's flat top.
        p.Path(
            $"M{Up(-w, 66 * k)}L{Up(w, 66 * k)}C{Up(w, 36 * k)} {Up(w * 1.2, 18 * k)} {Up(w * 2, 2)}"
                + $"C{Up(w, 4)} {Up(w * .5, -5)} {Up(0, -3)}C{Up(-w * .5, -5)} {Up(-w, 4)} {Up(-w * 2, 2)}"
                + $"C{Up(-w * 1.2, 18 * k)} {Up(-w, 36 * k)} {Up(-w, 66 * k)}Z",
            p.Linear(foot - new Point(w * 1.2, 0), foot + new Point(w * 1.3, 0), Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
            Ink(Palette.Wood[0], 2.2)
        );
        for (int t = 0; t < tiers; t++)
        {
            // Tiers are painted from the bottom up, each overlapping the one below. Since up stops
            // short of 1, the top tier keeps some width: with 7 tiers it ends at 6/7, where rx is
            // about .36 of wide before the random factor.
            double up = t / (double)tiers,
                y = (50 + 182 * Math.Pow(up, .94)) * k,
                rx = wide * (1 - Math.Pow(up, 1.25) * .78) * p.Between(.95, 1.07),
                tall = (62 - t * 2.5) * k;
            Point c = Up(0, y),
                tip = Up(0, y + tall);
            double step = k * (25 - 13 * up);
            p.Path(
                $"M{tip}C{c + new Point(-rx * .4, -30 * k)} {c + new Point(-rx * .8, -6)} {c - new Point(rx, 0)}Q{c + new Point(0, 8)} {c + new Point(rx, 0)}"
                    + $"C{c + new Point(rx * .8, -6)} {c + new Point(rx * .4, -30 * k)} {tip}Z",
                p.Linear(
                    c - new Point(rx, 0),
                    c + new Point(rx, 0),
                    Palette.At(Palette.Pine, .4 + shift),
                    Palette.At(Palette.Pine, .2 + shift),
                    Palette.At(Palette.Pine, shift)
                )
            );
            // Four rows of leaves climb the tier, with r going 1, .76, .52, .28; the inner rows
            // sit higher and are painted over the outer ones.
            for (int ring = 0; ring < 4; ring++)
            {
                double r = 1 - ring * .24;
                // For rx 76 and k 1 the outer row gets 15 + 4 = 19 leaves and the innermost 4 + 4
                // = 8. The added 4 keeps narrow tiers from going bare.
                int n = (int)(rx / 76 * 15 * r / Math.Sqrt(k)) + 4;
                // Spreads u between -1 and 1; the jitter of .2 is too small to leave that range or
                // swap neighbours. Sorting by distance from the middle paints the outer leaves
                // first, so the middle ones overlap them on both sides.
                foreach (
                    double u in Enumerable
                        .Range(0, n)
                        .Select(i => (i + .5 + p.Between(-.2, .2)) / n * 2 - 1)
                        .OrderByDescending(u => Math.Abs(u))
                )
                {
                    Point at = c + new Point(u * rx * r * .82, -60 * k * (1 - r) - Math.Abs(u) * 3 - 3 + (1 - u * u) * 6 * r),
                        dir = new Point(u * 1.15, .72).Unit;
                    double len = step * p.Between(.85, 1.25);
                    // The term in u darkens the leaves from left to right, matching the tier's
                    // gradient, while inner rows and higher tiers come out lighter.
                    p.Path(
                        Picture.Leaf(at - dir * len * .6, at + dir * len * .75, len * .38, u * -3),
                        Palette.At(Palette.Pine, .38 + shift - u * .32 + ring * .1 + up * .12 + p.Between(-.06, .06))
                    );
                }
            }
        }
        // Closes the tree with a tuft at the tip, outer leaves first and the tallest, middle one
        // last.
        foreach (double u in new[] { -.8, .8, -.35, .35, 0 })
        {
            p.Path(
                Picture.Leaf(Up(u * 3, 236 * k), Up(u * 14 * k, (252 + (1 - Math.Abs(u)) * 17) * k), 5 * k),
                Palette.At(Palette.Pine, .75 - u * .25 + shift)
            );
        }
    }

    private static void Cone(Picture p, Point c, double r)
    {
        p.Path(
            p.Blob(c + new Point(0, r * .5), r * .8, r * 1.25, 9, .02),
            p.Radial(c - new Point(r * .4, 0), r * 1.9, Palette.Wood[4], Palette.Wood[2], Palette.Wood[1]),
            Ink(Palette.Wood[0], 1.4)
        );
        foreach (double y in new[] { -.2, .4, 1 })
        {
            // The two relative curves each move .6 * r across, so a line that starts at -.6 * r
            // ends at .6 * r.
            p.Line(
                $"M{c + new Point(-r * .6, r * y)}q{r * .3:0.#} {r * .4:0.#} {r * .6:0.#} 0q{r * .3:0.#} {r * .4:0.#} {r * .6:0.#} 0",
                Palette.Wood[0],
                1.2,
                Fade(.7)
            );
        }
    }

    private static Picture SlimPine(int seed = 43)
    {
        var p = new Picture(200, 340, 1, 1, seed) { Anchor = new(100, 314) };
        p.Shadow(new(106, 298), 58, 21);
        Conifer(p, new(100, 312), 312, 62, 7, .03, .035);
        Cone(p, new(136, 306), 6.5);
        Feet(p, (76, 314, 14), (122, 316, 13));
        return p;
    }

    private static Picture PinePair(int seed = 44)
    {
        var p = new Picture(250, 310, 1, 1, seed) { Anchor = new(122, 284) };
        p.Shadow(new(130, 268), 82, 24);
        Conifer(p, new(142, 272), 268, 72, 6, -.03);
        Conifer(p, new(76, 283), 158, 46, 4, .08, -.02);
        Feet(p, (56, 286, 12), (100, 287, 13), (166, 277, 14));
        return p;
    }

    // ---- oaks
    private static void Leaves(Picture p, string[] ramp, double leaf, params (double x, double y, double r, double tone)[] balls)
    {
        // Paints in the order given, so callers list the darker balls at the back first and the
        // bright middle ones last. The shift of up to 4 doesn't scale with r and shows more on
        // small balls.
        foreach (var (x, y, r, s) in balls)
        {
            p.Clump(new(x + p.Between(-4, 4), y + p.Between(-4, 4)), r, r * .86, ramp, leaf, s, 1.15, .42);
        }
    }

    /// <summary>A thick stem that ends in toes. 'wide' is 1 for an old tree; 'way' -1 mirrors the shape, never the light.</summary>
    public static void Bole(Picture p, Point foot, double wide, double tall, int way = 1)
    {
        // Maps a shape drawn with its foot at y 336. Below y 250 it scales by wide alone, so the
        // toes keep their form; above, it stretches so that y 190 lands exactly tall above the
        // foot. Both branches give -86 * wide at y 250, so the outline has no step. With wide .6
        // and tall 96 that is -51.6 there and -96 at the top. Keep tall above 86 * wide, or the
        // upper part folds down.
        Point P(double x, double y) =>
            foot + new Point(x * wide * way, y > 250 ? (y - 336) * wide : (250 - 336) * wide - (250 - y) / 60 * (tall - 86 * wide));
        string d =
            $"M{P(-36, 190)}C{P(-30, 226)} {P(-46, 262)} {P(-54, 290)}C{P(-60, 308)} {P(-84, 314)} {P(-97, 324)}"
            + $"Q{P(-94, 334)} {P(-78, 331)}C{P(-62, 326)} {P(-50, 328)} {P(-43, 336)}Q{P(-32, 348)} {P(-20, 339)}"
            + $"C{P(-12, 330)} {P(0, 328)} {P(8, 337)}Q{P(20, 350)} {P(33, 340)}C{P(42, 332)} {P(54, 327)} {P(72, 331)}"
            + $"Q{P(92, 336)} {P(98, 325)}C{P(84, 315)} {P(62, 306)} {P(54, 286)}C{P(42, 262)} {P(32, 226)} {P(38, 190)}Z";
        // The gradient uses foot without way, so a mirrored stem is still light on the left.
        p.Path(
            d,
            p.Linear(
                foot - new Point(58 * wide, 0),
                foot + new Point(60 * wide, 0),
                Palette.Wood[4],
                Palette.Wood[3],
                Palette.Wood[2],
                Palette.Wood[1],
                Palette.Mix(Palette.Wood[0], Palette.Wood[1], .5)
            ),
            Ink(Palette.Wood[0], 2.6)
        );
        foreach (var (x, low) in new[] { (-27d, 318d), (-15, 330), (-2, 322), (11, 331), (24, 326), (33, 314) })
        {
            double from = p.Between(200, 232),
                split = p.Between(262, 284);
            // Multiplying by way tests the side on the canvas, so the right-hand cracks are the
            // dark ones in either direction: x 24 and 33 unmirrored, -27 and -15 mirrored.
            string c = x * way > 14 ? Palette.Wood[0] : Palette.Wood[1];
            p.Line(
                $"M{P(x * .9, from)}Q{P(x * 1.02 + 3, (from + split) / 2)} {P(x, split)}M{P(x * 1.05, split + 9)}"
                    + $"Q{P(x * 1.15, 304)} {P(x * 1.75, low)}",
                c,
                2.5 * Math.Sqrt(wide),
                Fade(.7)
            );
        }
        foreach (double x in new[] { -36d, -20 })
        {
            p.Line(
                $"M{foot + new Point(x * wide, -100 * wide)}Q{foot + new Point(x * 1.05 * wide, -66 * wide)} {foot + new Point(x * 1.3 * wide, -40 * wide)}",
                Palette.Wood[5],
                2.2,
                Fade(.6)
            );
        }
    }

    private static Picture ForkedOak(int seed = 45)
    {
        var p = new Picture(320, 320, 1, 1, seed) { Anchor = new(160, 292) };
        p.Shadow(new(168, 274), 98, 31);
        // The boughs are painted before the stem, which covers their thick lower ends.
        p.Tube(Curve(10, new(164, 236), new(196, 200), new(224, 160)), t => 15 - 5 * t, Palette.Wood, .48);
        p.Tube(Curve(10, new(160, 240), new(128, 200), new(100, 160)), t => 17 - 5 * t, Palette.Wood, .6);
        Bole(p, new(162, 288), .6, 96);
        // This hollow has fixed canvas points, so it won't follow if the stem's foot is moved.
        p.Path("M152 246C145 250 145 262 152 264C159 262 159 250 152 246Z", Palette.Wood[0]);
        p.Clump(new(160, 194), 74, 25, Palette.Oak, 20, -.34);
        Leaves(
            p,
            Palette.Oak,
            21,
            (232, 156, 48, -.2),
            (86, 164, 48, -.1),
            (158, 176, 54, -.2),
            (254, 114, 44, -.14),
            (58, 120, 44, 0),
            (212, 68, 50, -.05),
            (160, 52, 46, .03),
            (104, 76, 52, .07),
            (204, 126, 52, -.06),
            (120, 130, 56, .04),
            (158, 96, 52, .08)
        );
        Feet(p, (126, 293, 17), (196, 294, 15), (160, 300, 11));
        return p;
    }

    /// <summary>Broad and gnarled. One wears a carved heart, the other a swing.</summary>
    private static Picture OldOak(int seed, bool swing)
    {
        var p = new Picture(430, 370, 1, 1, seed) { Anchor = new(210, 341) };
        double m = swing ? -1 : 1;
        // Mirrors about x 210 for the swing variant. Points written without X, such as the heart
        // and the ropes, stay where they are.
        Point X(double x, double y) => new(210 + x * m, y);
        p.Shadow(new(222, 314), 134, 36);
        // boughs, roots, then the stem over them
        p.Tube(Curve(12, X(16, 252), X(66, 216), X(112, 204), X(150, 168)), t => 19 - 9 * t, Palette.Wood, m > 0 ? .46 : .58);
        // The two boughs trade tones when mirrored, so the one that lands on the left is the
        // lighter.
        p.Tube(Curve(12, X(-16, 246), X(-62, 214), X(-100, 210), X(-140, 172)), t => 20 - 9 * t, Palette.Wood, m > 0 ? .6 : .46);
        Bole(p, new(210, 334), 1, 146, (int)m);
        Point knot = X(17, 262);
        // Each blob is smaller than the last and leaves a rim of the one beneath, ending in a dark
        // hole.
        foreach (var (k, col) in new[] { (1.3, Palette.Wood[1]), (1.08, Palette.Wood[3]), (.8, Palette.Wood[0]) })
        {
            p.Path(p.Blob(knot, 11 * k, 15 * k, 9, .04), col);
        }

        if (!swing)
        {
            Point h = new(190, 284);
            p.Path(
                $"M{h + new Point(0, 15)}C{h + new Point(-20, -1)} {h + new Point(-10, -14)} {h + new Point(0, -4)}"
                    + $"C{h + new Point(10, -14)} {h + new Point(20, -1)} {h + new Point(0, 15)}Z",
                Palette.Wood[5],
                Ink(Palette.Wood[1], 2.6)
            );
            foreach (var (x, y, r) in new[] { (256d, 296d, 10d), (249, 279, 8) })
            {
                p.Mushroom(new(x, y), r, Palette.Coral, false);
            }
        }
        p.Clump(X(0, 206), 128, 27, Palette.Oak, 20, -.36);
        // The swing variant flips the crown, flattens it about y 122 and tilts it so the right
        // side rises. The ball (142, 172, 46, -.2) lands at about (70.8, 184), and its tone goes
        // up to about -.07 because it has moved to the light side.
        Leaves(
            p,
            Palette.Oak,
            21,
            [
                .. new[]
                {
                    (142d, 172d, 46d, -.2),
                    (-140, 174, 46, -.14),
                    (76, 188, 48, -.24),
                    (-76, 190, 48, -.18),
                    (0, 182, 56, -.24),
                    (168, 128, 42, -.12),
                    (-166, 128, 44, -.04),
                    (112, 82, 50, -.06),
                    (-110, 84, 50, .03),
                    (42, 56, 50, 0),
                    (-38, 54, 52, .06),
                    (110, 138, 54, -.08),
                    (-108, 140, 54, 0),
                    (40, 134, 56, -.04),
                    (-36, 132, 58, .03),
                    (74, 102, 48, 0),
                    (-70, 100, 52, .09),
                    (2, 92, 54, .07),
                }.Select(b =>
                    swing
                        ? (210 - b.Item1 * .98, 122 + (b.Item2 - 122) * .9 + b.Item1 * .12, b.Item3 * .97, b.Item4 - b.Item1 * -.0009)
                        : (210 + b.Item1 * .92, b.Item2, b.Item3, b.Item4)
                ),
            ]
        );
        if (swing)
        {
            Point a = new(290, 208),
                b = new(326, 212),
                down = new(0, 88);
            p.Path(p.Blob(new(318, 322), 25, 6), Palette.Shade, Fade(.25));
            p.Rope([a, a + down], 3.4);
            p.Rope([b, b + down], 3.4);
            p.Beam(a + down + new Point(-9, 0), b + down + new Point(9, 2), 9, Palette.Coral, .62);
            // Two small balls hide the tops of the ropes, so they must come after the ropes and
            // after the main crown.
            Leaves(p, Palette.Oak, 19, (292, 204, 22, -.16), (326, 206, 22, -.2));
        }
        p.Moss(new(178, 318), 13);
        Feet(p, (134, 331, 17), (286, 330, 16), (176, 343, 14), (246, 344, 14), (210, 340, 12));
        return p;
    }

    // ---- the tree that walks: roots hang from its boughs until they stand
    private static Picture Banyan(int seed, int way)
    {
        var p = new Picture(430, 350, 1, 1, seed) { Anchor = new(214, 321) };
        // Zip stops at the shorter palette, and bark[4] is read further down, so both need at
        // least five colours.
        string[] bark = [.. Palette.Grey.Zip(Palette.Wood, (g, w) => Palette.Mix(g, w, .42))];
        p.Shadow(new(226, 296), 136, 34);
        foreach (int s in new[] { -1, 1 })
        {
            p.Tube(
                Curve(12, new(214 + s * 10, 226), new(214 + s * 70, 186), new(214 + s * 126, 172)),
                t => 15 - 7 * t,
                bark,
                s < 0 ? .56 : .4
            );
        }

        foreach (
            var (x, top, foot, w) in new[]
            {
                (-118d, 180d, 292d, 5d),
                (122, 180, 290, 5.5),
                (-78, 184, 303, 7.5),
                (82, 184, 302, 7.5),
            }.Where((_, i) => way > 0 || i != 1)
        )
        {
            // The curve runs from foot to top, and the sixth power thickens only the foot: a w of
            // 7.5 gives 15 at the ground and 6.75 at the bough.
            p.Tube(
                Curve(10, new(214 + x * .93, foot), new(214 + x * .95 + 4, (top + foot) / 2), new(214 + x, top)),
                t => w * (.9 + 1.1 * Math.Pow(1 - t, 6)),
                bark,
                x < 0 ? .62 : .46,
                2.2
            );
        }
        // the stem is a plait of roots
        foreach (
            var (top, mid, foot, w, k) in new[]
            {
                (30d, 34d, 58d, 11d, .38),
                (-30, -36, -60, 11, .56),
                (18, 26, 34, 14, .44),
                (-20, -24, -36, 14, .6),
                (-14, 10, 12, 13, .5),
                (14, -6, -12, 14, .62),
            }
        )
        {
            // Roots with a larger foot offset stand higher on the canvas, as if further back: 58
            // gives y 298.2, while 12 gives 308.4. The last two cross over from one side to the
            // other, which makes the plait.
            p.Tube(
                Curve(14, new(214 + foot, 311 - Math.Abs(foot) * .22), new(214 + mid * 1.1, 282), new(214 + mid, 240), new(214 + top, 186)),
                t => w * (.85 + .75 * Math.Pow(1 - t, 7)),
                bark,
                k,
                2.2,
                .36
            );
        }

        p.Clump(new(214, 190), 150, 26, Palette.Oak, 19, -.36);
        // These roots hang free, 24 to 56 long. The dark and the light stroke draw their own
        // random bends, so they don't lie exactly on each other. The leaves painted next cover the
        // upper ends.
        foreach (double x in new[] { -150d, -98, -56, 58, 104, 148, 30, -34 })
        {
            double n = p.Between(24, 56);
            Point a = new(214 + x, 188);
            p.Line($"M{a}q{p.Between(-5, 5):0.#} {n * .6:0.#} {p.Between(-3, 3):0.#} {n:0.#}", bark[1], 4.4);
            p.Line($"M{a}q{p.Between(-5, 5):0.#} {n * .6:0.#} {p.Between(-3, 3):0.#} {n:0.#}", bark[4], 2);
        }
        // With way -1 only the crown is flipped, slightly narrowed and tilted; the stem and boughs
        // stay as they are. The ball (156, 154, 40, -.34) lands at about (68.5, 173.6) with tone
        // -.25, lighter because it is now on the left.
        Leaves(
            p,
            Palette.Palm,
            20,
            [
                .. new[]
                {
                    (156d, 154d, 40d, -.34),
                    (-156, 156, 40, -.26),
                    (96, 168, 42, -.38),
                    (-94, 170, 42, -.32),
                    (0, 168, 48, -.38),
                    (124, 108, 46, -.24),
                    (-126, 108, 46, -.16),
                    (58, 76, 48, -.2),
                    (-58, 74, 50, -.1),
                    (0, 62, 44, -.12),
                    (84, 128, 50, -.22),
                    (-82, 128, 52, -.12),
                    (2, 122, 56, -.14),
                    (40, 96, 44, -.12),
                    (-38, 94, 50, -.03),
                }.Select(b =>
                    way > 0
                        ? (214 + b.Item1, b.Item2, b.Item3, b.Item4)
                        : (212 - b.Item1 * .92, b.Item2 + b.Item1 * .1 + 4, b.Item3, b.Item4 + b.Item1 * .0006)
                ),
            ]
        );
        // This tuft belongs to the root at x 122, whose foot falls near x 327. That root is left
        // out when way is -1, so the tuft goes with it; change both together.
        if (way > 0)
        {
            p.Tuft(new(328, 293), 12, Palette.Grass, 5);
        }

        Feet(p, (98, 296, 13), (140, 306, 14), (294, 305, 14), (180, 321, 14), (250, 322, 14), (214, 326, 11));
        return p;
    }

    // ---- treetops without stems: they stand shoulder to shoulder
    private static void Top(Picture p, double x, double y, double r, string[] ramp, double tone)
    {
        // A dark, wider clump set lower than the leaves gives the treetop its shaded underside and
        // parts it from the one behind. The four balls on top scale with r, the right one darkest.
        p.Clump(new(x + r * .06, y + r * .34), r * 1.18, r, ramp, 22, tone - .28, .6, .44);
        Leaves(
            p,
            ramp,
            20,
            (x + r * .44, y + r * .4, r * .7, tone - .2),
            (x - r * .42, y + r * .38, r * .72, tone - .07),
            (x, y, r * .86, tone - .08),
            (x - r * .16, y - r * .12, r * .62, tone - .07)
        );
    }

    private static Picture LeafyWood(int seed = 47)
    {
        var p = new Picture(390, 330, 2, 2, seed) { Anchor = new(195, 300) };
        p.Shadow(new(206, 246), 150, 52);
        p.Clump(new(195, 238), 128, 46, Palette.Oak, 20, -.4);
        // The list runs roughly from the top of the canvas to the bottom, so nearer treetops
        // overlap those behind. Put a new one in by its y.
        foreach (
            var (x, y, r, k) in new[]
            {
                (206d, 70d, 60d, -.05),
                (112, 110, 60, 0),
                (294, 120, 62, -.1),
                (66, 178, 48, -.02),
                (196, 156, 66, .02),
                (320, 194, 46, -.12),
                (128, 218, 54, .02),
                (254, 226, 56, -.06),
            }
        )
        {
            Top(p, x, y, r, Palette.Oak, k);
        }

        return p;
    }

    private static Picture PineWood(int seed = 48)
    {
        var p = new Picture(380, 380, 2, 2, seed) { Anchor = new(190, 350) };
        p.Shadow(new(200, 296), 146, 50);
        p.Clump(new(190, 284), 122, 42, Palette.Pine, 18, -.42);
        foreach (
            var (x, y, h, w, k) in new[]
            {
                (190d, 244d, 214d, 60d, -.1),
                (118, 264, 200, 60, -.05),
                (262, 262, 220, 62, -.12),
                (62, 292, 196, 56, 0),
                (190, 292, 236, 68, -.02),
                (318, 290, 190, 56, -.12),
                (126, 320, 206, 62, .03),
                (252, 322, 196, 60, -.05),
                (190, 346, 176, 58, .03),
            }
        )
        {
            // Each pine gets a small random lean of its own, so the row doesn't look copied.
            Conifer(p, new(x, y), h, w, 5, k, p.Between(-.02, .02));
        }

        return p;
    }

    private static Picture JungleWood(int seed = 49)
    {
        var p = new Picture(410, 360, 2, 2, seed) { Anchor = new(205, 330) };
        p.Shadow(new(214, 276), 150, 52);
        p.Clump(new(205, 268), 128, 46, Palette.Oak, 20, -.4);
        Top(p, 205, 130, 56, Palette.Palm, -.3);
        Top(p, 108, 162, 50, Palette.Oak, -.04);
        Top(p, 300, 164, 52, Palette.Oak, -.12);
        // Palm crowns are painted between the treetops on purpose: treetops painted later overlap
        // their lower feathers, so the palms seem to rise out of the wood without needing stems.
        Crown(p, new(142, 124), .8, Wide, 0, null, -.03);
        Crown(p, new(262, 106), .86, Bushy, 2, null, -.06);
        Top(p, 74, 204, 46, Palette.Palm, -.14);
        Top(p, 336, 206, 46, Palette.Palm, -.22);
        Top(p, 205, 196, 56, Palette.Oak, 0);
        Top(p, 134, 238, 52, Palette.Palm, -.08);
        Crown(p, new(284, 212), .74, Wide, 3, null, 0);
        Top(p, 266, 252, 50, Palette.Oak, 0);
        Top(p, 200, 266, 46, Palette.Palm, -.08);
        return p;
    }
}
