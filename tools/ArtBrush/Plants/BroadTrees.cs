/*
 * Paints four broad trees and a swing variant, keyed in Pictures, from the shared tube, clump and
 * leaf helpers. ForkedOak and OldOak lay down boughs, then the stem from Bole over their inner
 * ends, then foliage over the stem's top. Banyan has no Bole and weaves its stem from tubes
 * instead. Mirrored variants flip positions but correct the tones, so the light still comes from
 * the left. Paint order hides the joints, so moving a call can expose a cut end.
 */
using static BrindleCove.ArtBrush.Plants.TreeKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Old and forked trees with a heavy crown.</summary>
public static class BroadTrees
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["oak-2"] = () => ForkedOak(),
        ["old-oak"] = () => OldOak(31, false),
        ["old-oak-2"] = () => OldOak(32, true),
        ["banyan"] = () => Banyan(46, 1),
        ["banyan-2"] = () => Banyan(50, -1),
    };

    /// <summary>A thick stem that ends in toes. 'wide' is 1 for an old tree; 'way' -1 mirrors the shape, never the light.</summary>
    public static void Bole(Picture p, Point foot, double wide, double tall, int way = 1)
    {
        // Maps a fixed drawing, with its foot at y 336 and its top at y 190, onto the tree. Below
        // 250 everything scales with 'wide'; above it the stem stretches to end exactly 'tall'
        // above the foot. With wide .6 and tall 96, y 250 lands 51.6 up and y 190 lands 96 up.
        // Keep tall above 86 * wide, or the upper stem folds back on itself.
        Point P(double x, double y) =>
            foot + new Point(x * wide * way, y > 250 ? (y - 336) * wide : (250 - 336) * wide - (250 - y) / 60 * (tall - 86 * wide));
        string d =
            $"M{P(-36, 190)}C{P(-30, 226)} {P(-46, 262)} {P(-54, 290)}C{P(-60, 308)} {P(-84, 314)} {P(-97, 324)}"
            + $"Q{P(-94, 334)} {P(-78, 331)}C{P(-62, 326)} {P(-50, 328)} {P(-43, 336)}Q{P(-32, 348)} {P(-20, 339)}"
            + $"C{P(-12, 330)} {P(0, 328)} {P(8, 337)}Q{P(20, 350)} {P(33, 340)}C{P(42, 332)} {P(54, 327)} {P(72, 331)}"
            + $"Q{P(92, 336)} {P(98, 325)}C{P(84, 315)} {P(62, 306)} {P(54, 286)}C{P(42, 262)} {P(32, 226)} {P(38, 190)}Z";
        // The gradient is set from foot directly, not through P, so mirroring the outline leaves
        // the light side on the left.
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
        // Bark grooves as x and lower end; they fan out to 1.75 times x so that they follow the
        // toes.
        foreach (var (x, low) in new[] { (-27d, 318d), (-15, 330), (-2, 322), (11, 331), (24, 326), (33, 314) })
        {
            // The groove stops at split and starts again 9 units lower, so it reads as cracked
            // bark and not as one long line.
            double from = p.Between(200, 232),
                split = p.Between(262, 284);
            // Multiplying by way tests the side in the finished picture, so the darker grooves
            // stay on the right even when the stem is mirrored.
            string c = x * way > 14 ? Palette.Wood[0] : Palette.Wood[1];
            p.Line(
                $"M{P(x * .9, from)}Q{P(x * 1.02 + 3, (from + split) / 2)} {P(x, split)}M{P(x * 1.05, split + 9)}"
                    + $"Q{P(x * 1.15, 304)} {P(x * 1.75, low)}",
                c,
                2.5 * Math.Sqrt(wide),
                Fade(.7)
            );
        }
        // Highlights skip P and ignore way, which keeps them on the left for both shapes.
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
        // Both boughs start near y 240, well below the stem's top at 288 - 96 = 192, so the Bole
        // painted after them covers their thick ends.
        p.Tube(Curve(10, new(164, 236), new(196, 200), new(224, 160)), t => 15 - 5 * t, Palette.Wood, .48);
        p.Tube(Curve(10, new(160, 240), new(128, 200), new(100, 160)), t => 17 - 5 * t, Palette.Wood, .6);
        Bole(p, new(162, 288), .6, 96);
        p.Path("M152 246C145 250 145 262 152 264C159 262 159 250 152 246Z", Palette.Wood[0]);
        // This clump sits on the stem's flat top at y 192 and hides it. The leaf masses follow and
        // cover the boughs' outer ends.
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
        // m mirrors the shape about x 210, which is also the anchor and the stem's centre. The
        // bough tones swap with it, so whichever bough ends up on the left gets the higher one.
        double m = swing ? -1 : 1;
        Point X(double x, double y) => new(210 + x * m, y);
        p.Shadow(new(222, 314), 134, 36);
        // boughs, roots, then the stem over them
        p.Tube(Curve(12, X(16, 252), X(66, 216), X(112, 204), X(150, 168)), t => 19 - 9 * t, Palette.Wood, m > 0 ? .46 : .58);
        p.Tube(Curve(12, X(-16, 246), X(-62, 214), X(-100, 210), X(-140, 172)), t => 20 - 9 * t, Palette.Wood, m > 0 ? .6 : .46);
        Bole(p, new(210, 334), 1, 146, (int)m);
        Point knot = X(17, 262);
        // The three rings go from large to small; in reverse order the largest would cover the
        // others.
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
        // One crown table serves both trees, as offset from the stem, y, size and tone. For the
        // swing tree the offset is mirrored, the crown is squashed about y 122 and tilted, and the
        // tone is shifted by .0009 per unit of offset. So (142, 172, 46, -.2) becomes about (70.8,
        // 184, 44.6, -.07): a dark mass on the right turns lighter as it moves to the left.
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
            // The rope tops lie near the mirrored bough, which passes (310, 210). Moving that
            // bough means moving these points as well.
            Point a = new(290, 208),
                b = new(326, 212),
                down = new(0, 88);
            p.Path(p.Blob(new(318, 322), 25, 6), Palette.Shade, Fade(.25));
            p.Rope([a, a + down], 3.4);
            p.Rope([b, b + down], 3.4);
            p.Beam(a + down + new Point(-9, 0), b + down + new Point(9, 2), 9, Palette.Coral, .62);
            // The ropes are painted over the crown, so two small leaf masses go on last to hide
            // where they are tied.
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
        // Zip stops at the shorter ramp, and bark[4] is used below, so both ramps need at least
        // five colours.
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

        // Roots that have reached the ground, as offset, top, foot and width. The filter drops the
        // second one, at 122, when way is negative.
        foreach (var (x, top, foot, w) in new[]
            {
                (-118d, 180d, 292d, 5d),
                (122, 180, 290, 5.5),
                (-78, 184, 303, 7.5),
                (82, 184, 302, 7.5),
            }.Where((_, i) => way > 0 || i != 1)
        )
        {
            // The curve runs from the ground up, so t is 0 at the foot. The sixth power keeps the
            // flare short: a width of 5 gives 10 at the ground but about 4.6 halfway up.
            p.Tube(
                Curve(10, new(214 + x * .93, foot), new(214 + x * .95 + 4, (top + foot) / 2), new(214 + x, top)),
                t => w * (.9 + 1.1 * Math.Pow(1 - t, 6)),
                bark,
                x < 0 ? .62 : .46,
                2.2
            );
        }
        // the stem is a plait of roots
        foreach (var (top, mid, foot, w, k) in new[]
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
            // Outer roots come first and the crossing middle pair last, on top. Feet further from
            // the centre stand higher, which rounds the base: offset 58 ends at y 298.2 and offset
            // 12 at 308.4.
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
        // Hanging roots of 24 to 56 that stop short of the ground. The dark and light strokes
        // share the length n but draw their own bends, so they drift apart slightly.
        foreach (double x in new[] { -150d, -98, -56, 58, 104, 148, 30, -34 })
        {
            double n = p.Between(24, 56);
            Point a = new(214 + x, 188);
            p.Line($"M{a}q{p.Between(-5, 5):0.#} {n * .6:0.#} {p.Between(-3, 3):0.#} {n:0.#}", bark[1], 4.4);
            p.Line($"M{a}q{p.Between(-5, 5):0.#} {n * .6:0.#} {p.Between(-3, 3):0.#} {n:0.#}", bark[4], 2);
        }
        // As way turns negative the crown is mirrored, tilted and toned anew, while the boughs and
        // stem stay put. The entry (156, 154, 40, -.34) lands at about (68.5, 173.6) with tone
        // -.25.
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
        // This tuft grows at the foot of the root at offset 122, near x 327, and is left out
        // together with it.
        if (way > 0)
        {
            p.Tuft(new(328, 293), 12, Palette.Grass, 5);
        }

        Feet(p, (98, 296, 13), (140, 306, 14), (294, 305, 14), (180, 321, 14), (250, 322, 14), (214, 326, 11));
        return p;
    }
}
