/*
 * Draws SVG pictures of a wooden footbridge, a stone bridge, a flight of steps and a jetty, built
 * by four methods that a table of named factories calls. Each method creates its own Picture, adds
 * shapes from back to front and returns it, so the order of calls decides what covers what. In
 * p.At(a, b, up), a runs along the way, b runs across it with low values nearest the viewer, and
 * up is height, while offsets added as a Point grow downwards on the page. That is why loops count
 * down from high a, and work at b1 comes before work at b0. A ruin flag switches wood, stone, gaps
 * and dressing, but the curves and step sizes are shared, so both states keep one shape.
 */
using BrindleCove.ArtBrush.Stones;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>
/// Ways over water and up the slope, and the jetty: each as a ruin and mended, on the same ground.
/// Finished crossings tell how people use them: the path "walk" (never painted) leads their feet from the lower left end to the upper
/// right one, and the group "front" is what hides their legs.
/// </summary>
public static class MendedCrossings
{
    /// <summary>
    /// The suffix "-0" selects the ruined state. The values are functions, so nothing is drawn
    /// until one is called, and each call builds a new Picture. The index form of the initializer
    /// lets a repeated key silently replace the earlier entry.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["footbridge-0"] = () => Footbridge(true),
        ["footbridge"] = () => Footbridge(false),
        ["bridge-0"] = () => Bridge(true),
        ["bridge"] = () => Bridge(false),
        ["stone-stairs-0"] = () => Stairs(true),
        ["stone-stairs"] = () => Stairs(false),
        ["jetty-0"] = () => OldJetty(),
    };

    /// <summary>
    /// Samples the route at 17 evenly spaced values of a, from 0 to length, and joins them with
    /// straight lines. For a length of 4 that is a point every .25. The fill "none" and the missing
    /// stroke keep it invisible, and the id is how a reader of the SVG finds it.
    /// </summary>
    private static void Walk(Picture p, Func<double, Point> at, double length) =>
        p.Path("M" + string.Join("L", Enumerable.Range(0, 17).Select(i => at(length * i / 16))), "none", "id=\"walk\"");

    private static Picture Footbridge(bool ruin)
    {
        var p = new Picture(620, 360, 4, 2, 41) { Anchor = new(200, 320) };
        string[] wood = ruin ? OldWood : Palette.Wood;
        const double b0 = .38,
            b1 = 1.62;
        // Height of the deck: 12 at both ends and 35 in the middle (a = 2, where the sine is 1).
        // The clamp keeps it at 12 beyond the ends. Boards, rails, posts and the walk all take
        // their height from here, so a change to the curve moves them together.
        double Deck(double a) => 12 + 23 * Math.Sin(Math.PI * Math.Clamp(a / 4, 0, 1));
        Point On(double a, double b, double up = 0) => p.At(a, b, Deck(a) + up);
        // Path text for a line that follows the deck's curve at a fixed height above it, in 12
        // straight pieces. It works in either direction, since from may be larger than to.
        string Along(double b, double up, double from, double to) =>
            "M" + string.Join("L", Enumerable.Range(0, 13).Select(i => On(from + (to - from) * i / 12, b, up)));
        p.ShadowPath(
            Picture.Poly(
                p.At(3.9, b0) + new Point(26, 10),
                p.At(.1, b0) + new Point(22, 16),
                p.At(.1, b1) + new Point(2, 12),
                p.At(3.9, b1)
            ),
            7,
            .4
        );

        // stone feet on both banks, and posts in the stream
        void Bank(double a0, double a1) =>
            Box(
                p,
                b0 - .12,
                b1 + .12,
                a0,
                a1,
                -3,
                14,
                (q, t) => p.Masonry(q, 1, 4, Palette.Stone, t),
                (q, t) => p.Masonry(q, 2, 3, Palette.Stone, t)
            );
        // The upper bank goes first because it lies further back than the lower one.
        Bank(3.42, 4);
        Bank(0, .58);
        foreach (double a in new[] { 2.75, 1.25 })
        {
            // Far stream posts, drawn before the boards so that the deck covers their heads. They
            // stop 6 below the deck: at a = 2.75 and 1.25 the deck is about 31 high, so these
            // posts are about 25.
            Post(p, p.At(a, b1 - .05), Deck(a) - 6, 13, wood, .45, 0, true);
        }

        // Called twice: for the far rail before the boards are laid, and for the near rail after
        // them, inside the "front" group. The deck therefore hides the feet of the far posts and
        // not those of the near ones.
        void Rail(double b, double tone)
        {
            double[] posts = [3.85, 2.9, 2, 1.1, .15];
            if (!ruin)
            {
                Pole(p, Along(b, 24, .15, 3.85), 6, wood, tone - .06);
                Pole(p, Along(b, 44, .1, 3.9), 8.5, wood, tone);
            }
            foreach (double a in posts)
            {
                // Of the five positions only the middle one, a = 2, falls in this range, so the
                // ruin loses the post over its broken span.
                if (ruin && a is > 1.5 and < 2.5)
                {
                    continue;
                }

                double lean = ruin ? p.Between(-9, 9) : 0;
                Post(p, On(a, b, -4), ruin ? p.Between(30, 54) : 55, 10.5, wood, tone, lean);
            }
            if (ruin)
            {
                // What is left of the rail: a rope tied to the two uppermost posts, its loose end
                // dropping to 22 below deck level just past the second.
                Rope(p, 4, On(3.85, b, 36), On(2.9, b, 30), On(2.75, b, -22));
            }
        }
        Reeds(p, p.At(.75, 1.95), 20);
        Rail(b1, .5);
        if (!ruin)
        {
            foreach (double a in new[] { 3.85, .15 })
            {
                // Knobs for the two end posts of the far rail. Those posts start 4 below the deck
                // and are 55 tall, so they end at 51; a knob of radius 6.5 centred at 58 rests
                // just on top.
                Point c = On(a, b1, 58);
                p.Path(
                    p.Blob(c, 6.5, 6.5, 9, 0),
                    p.Radial(c - new Point(2, 3), 9, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                    Edge(Palette.Gold)
                );
            }
        }

        if (!ruin)
        {
            Pole(p, Along(b0 + .04, -9, .3, 3.7), 11, wood, .44);
        }
        else
        {
            // The ruined edge beam is broken in two, open between a = 1.15 and 2.7, where the
            // boards are gone as well.
            Pole(p, Along(b0 + .04, -9, 2.7, 3.7), 11, wood, .44);
            Pole(p, Along(b0 + .04, -9, .3, 1.15), 11, wood, .44);
        }
        const int n = 19;
        for (int i = n - 1; i >= 0; i--)
        {
            // Boards are .185 wide at a pitch of .207, leaving a gap of .022. The last one, i =
            // 18, runs from 3.756 to 3.941, just short of the end at 4. A change to n or the pitch
            // has to keep that end in range.
            double a = .03 + i * .207,
                e = a + .185,
                o = p.Between(-.04, .04),
                k = .72 + p.Between(-.09, .09);
            bool end = i is < 5 or > 13;
            // The ruin keeps boards 0, 1, 3, 4 at the low end and 14, 15, 17, 18 at the high end.
            // The two Between values above are drawn before this test, so missing boards use up
            // draws too.
            if (ruin && (!end || i is 2 or 16))
            {
                continue;
            }

            // In the ruin, boards 4 and 14, which border the hole, drop by 15 at their near end,
            // and boards 3 and 15 lose .5 of their length at the far end.
            double hang = ruin && i is 4 or 14 ? 15 : 0,
                cut = ruin && i is 3 or 15 ? .5 : 0;
            Point[] t = [On(a, b1 + o - cut), On(e, b1 + o - cut), On(e, b0 + o, -hang), On(a, b0 + o, -hang)];
            Plank(p, t, wood, k, 7, !ruin || hang == 0, true);
        }
        foreach (double a in new[] { 2.75, 1.25 })
        {
            // Near stream posts come after the boards because they stand in front of the deck's
            // edge. In the ruin they are stumps of random height and lean.
            Post(p, p.At(a, b0 - .02), ruin ? p.Between(14, 30) : Deck(a) - 8, 13, wood, .56, ruin ? p.Between(-7, 7) : 0, true);
        }

        Walk(p, a => On(a, 1), 4);
        // From here to the closing tag, what is drawn can cover someone on the walk path. The tag
        // is opened and closed in both states; keep the pair balanced, or the SVG will not parse.
        p.Raw("<g id=\"front\">");
        Rail(b0 - .02, .62);

        if (ruin)
        {
            Point f = p.At(1.95, .75);
            p.Path(p.Blob(f + new Point(2, 8), 46, 15), "#dffaf5", "opacity=\".7\""); // boards that drift below
            Plank(p, [f + new Point(-40, -12), f + new Point(-30, -19), f + new Point(42, 9), f + new Point(32, 16)], wood, .74, 6);
            Plank(p, [f + new Point(-12, 8), f + new Point(22, -18), f + new Point(34, -13), f + new Point(0, 13)], wood, .64, 6);
            Vine(p, 13, 3, On(.15, b0, 40), On(.2, b0, 6), On(.7, b0, -8));
            Vine(p, 13, 2, On(3.85, b1, 34), On(3.6, b1, 12), On(3.2, b1, 4));
            Vine(p, 12, 2, On(3.9, b0, 20), On(3.55, b0, -10));
            Bird(p, On(1.1, b0 - .02, 49) + new Point(0, -2), 1.1, Palette.Teal, Palette.Coral, -1);
        }
        else
        {
            // Ten pennants strung 40 above the deck, just under the top rail at 44. Each spans .22
            // of a with .11 between neighbours, so the last runs from .53 down to .31. The
            // remainder of i by 3 cycles the colours.
            for (int i = 0; i < 10; i++)
            {
                Point c = On(3.5 - i * .33, b0 - .03, 40),
                    e = On(3.28 - i * .33, b0 - .03, 40);
                string[] ramp =
                    i % 3 == 0 ? Palette.Coral
                    : i % 3 == 1 ? Palette.Cream
                    : Palette.Teal;
                p.Path(
                    Round(2, c, e, Point.Mix(c, e, .5) + new Point(0, 17)),
                    p.Linear(c, c + new Point(0, 16), ramp[4], ramp[3]),
                    $"stroke=\"{ramp[0]}\" stroke-width=\"1.4\""
                );
            }
            Point l = On(.1, b0 - .02, 52);
            Lantern(p, l + new Point(-15, 4));
            p.Line($"M{l}q-10 -12 -15 -3", Palette.Wood[0], 3.4);
            Vine(p, 11, 5, On(3.85, b0, 44), On(3.8, b0, 8), On(3.6, b0, -8));
        }
        Reeds(p, p.At(3.1, .12), 26);
        p.Raw("</g>");
        Bush(p, p.At(.02, 1.9) + new Point(4, 0), 18, 3);
        foreach (var (a, b) in new[] { (3.9, .16), (3.6, .15), (.45, .15), (.1, .18), (-.08, .6), (-.08, 1.2) })
        {
            p.Tuft(p.At(a, b) + new Point(0, 5), p.Between(11, 17), Palette.Grass, 7);
        }

        return p;
    }

    private static Picture Bridge(bool ruin)
    {
        var p = new Picture(560, 400, 3, 2, 42) { Anchor = new(230, 350) };
        string[] stone = ruin ? MossStone : Palette.Stone,
            wood = ruin ? OldWood : Palette.Wood;
        const double b0 = .2,
            b1 = 1.8;
        // The deck rises from 5 at both ends to 55 at a = 1.5. The vault's crown is 42 high, which
        // leaves 13 of stone between it and the deck.
        double Deck(double a) => 5 + 50 * Math.Sin(Math.PI * Math.Clamp(a / 3, 0, 1));
        Point On(double a, double b, double up = 0) => p.At(a, b, Deck(a) + up);
        Point[] Run(double b, double up, double from, double to, int n = 12) =>
            [.. Enumerable.Range(0, n + 1).Select(i => On(from + (to - from) * i / n, b, up))];
        // A point on the half ellipse of the vault. Angle 0 is the foot at a = .66, a quarter turn
        // is the crown at a = 1.5, and a half turn is the foot at a = 2.34. The factor r scales it
        // about its centre on the ground, which gives the outer edge of the stone ring.
        Point Arch(double t, double b, double r = 1) => p.At(1.5 - Math.Cos(t) * .84 * r, b, Math.Sin(t) * 42 * r);
        // Vault points by index, 16 steps to the half circle. Index 5 lies at a = 1.03 and index
        // 11 at 1.97, which is why the ruined parts end at 1.02 and 1.98; move these together.
        Point[] Vault(double b, int from = 0, int to = 16) =>
            [.. Enumerable.Range(from, to - from + 1).Select(i => Arch(i * Math.PI / 16, b))];
        p.ShadowPath(
            Picture.Poly(
                p.At(3, b0) + new Point(34, 6),
                p.At(0, b0) + new Point(30, 14),
                p.At(0, b1) + new Point(2, 12),
                p.At(3, b1) + new Point(20, 0)
            ),
            7,
            .42
        );

        // each part is a stretch of bridge: from, to, and the stones of the vault that carry it
        (double from, double to, int v0, int v1)[] parts = ruin ? [(3, 1.98, 11, 16), (1.02, 0, 0, 5)] : [(3, 0, 0, 16)];
        if (!ruin)
        {
            Pillar(2.9, b1, 46);
        }

        // A ruin has two stumps, the upper one first as it is further back. The mended bridge is a
        // single part, and the body relies on that: it writes the walk path and opens "front"
        // inside this loop.
        foreach (var (from, to, v0, v1) in parts)
        {
            Point[] far = Run(b1 - .12, 20, from, to),
                low = Run(b1 - .12, 0, to, from); // far parapet, seen from inside
            if (ruin)
            {
                // In the mended bridge the far parapet is only the strip 20 high above the deck.
                // In a ruin the inside of the far wall shows, so its outline continues to the
                // ground and along the vault stones that still stand. The ground corner is added
                // only at a real bridge end, a = 0 or 3.
                low =
                [
                    .. to == 0 ? [p.At(0, b1 - .12)] : Array.Empty<Point>(),
                    .. Vault(b1 - .12, v0, v1),
                    .. from == 3 ? [p.At(3, b1 - .12)] : Array.Empty<Point>(),
                ];
            }

            // The masonry is laid on a plain rectangle .1 wider at both ends, and the clip cuts it
            // to the curved outline.
            p.Clip(Picture.Poly([.. far, .. low]), () =>
                p.Masonry(p.FaceR(to - .1, from + .1, b1 - .12, 0, 80), 6, (from - to + .2) * 3, stone, ruin ? .42 : .48)
            );
            p.Line("M" + string.Join("L", far), stone[0], 12);
            p.Line("M" + string.Join("L", far), stone[4], 8.5);
            if (!ruin)
            {
                // The view through the arch: shaded underside first, then the opening of the far
                // arch in a lighter colour. Clipping to the near arch hides the part of the far
                // opening that the wall would cover.
                p.Clip(Picture.Poly(Vault(b0)), () =>
                {
                    p.Path(Picture.Poly(Vault(b0)), p.Linear(Arch(1.57, b0), Arch(0, b0), "#343a62", "#5a6d97"));
                    p.Path(Picture.Poly(Vault(b1)), "#4cc3d6");
                });
            }

            // Boards lie .2 apart: 15 for the whole bridge, 5 for a stump of length 1.02. Rounding
            // absorbs small floating-point errors in the division, which a plain cast could turn
            // into a lost board.
            int n = (int)Math.Round((from - to) / .2);
            for (int i = n - 1; i >= 0; i--)
            {
                // Near the break, boards lose a random .2 to .9 at the far end, giving a ragged
                // edge; the near ends stay whole because the near wall is drawn against them.
                double a = to + i * .2,
                    cut = ruin && a is > .6 and < 2.4 ? p.Between(.2, .9) : 0;
                Plank(
                    p,
                    [On(a, b1 - .14 - cut), On(a + .18, b1 - .14 - cut), On(a + .18, b0 + .1), On(a, b0 + .1)],
                    wood,
                    .72 + p.Between(-.08, .08),
                    6,
                    true,
                    true
                );
            }
            // The far pillar at the low end must wait until the deck behind it is laid, yet come
            // before the near wall. Only the last part reaches a = 0, so it is drawn once.
            if (to == 0)
            {
                Pillar(.1, b1, ruin ? 30 : 48);
            }

            if (!ruin)
            {
                Walk(p, a => On(a, 1), 3);
                p.Raw("<g id=\"front\">");
            }
            // The outline is one closed loop: along the top from high a to low, down at the low
            // end, along the vault, and back up at the high end. A true end goes through a ground
            // corner (foot or back), a broken end through two jagged points (jagR or jagL). Points
            // added out of this order would make the shape cross itself.
            Point[] top = Run(b0, 20, from, to),
                jagR = !ruin || to == 0 ? [] : [On(to + .1, b0, 4), On(to - .08, b0, -6)],
                jagL = !ruin || from == 3 ? [] : [On(from + .08, b0, -8), On(from - .1, b0, 6)];
            Point[] foot = to == 0 ? [p.At(0, b0)] : [],
                back = from == 3 ? [p.At(3, b0)] : [];
            string wall = Picture.Poly([.. top, .. jagR, .. foot, .. Vault(b0, v0, v1), .. back, .. jagL]);
            p.Path(wall, stone[0], Edge(stone, 4));
            p.Clip(wall, () => p.Masonry(p.FaceR(to - .1, from + .1, b0, -2, 82), 6, (from - to + .2) * 3, stone, .47));
            for (int i = v0; i < v1; i++)
            { // the ring of the vault
                // Each ring stone covers a sixteenth of the half circle, less .02 radians at
                // either side for the joints. It reaches from .99 to 1.2 times the vault's size,
                // so it slightly overlaps the opening's edge.
                double t = i * Math.PI / 16 + .02,
                    u = (i + 1) * Math.PI / 16 - .02;
                Point[] q = [Arch(t, b0, 1.2), Arch(u, b0, 1.2), Arch(u, b0, .99), Arch(t, b0, .99)];
                p.Path(
                    Round(4, q),
                    p.Linear(q[0], q[2], Palette.At(stone, .84), Palette.At(stone, .62 + p.Between(-.06, .06))),
                    $"stroke=\"{stone[1]}\" stroke-width=\"1.6\""
                );
            }
            // A dark line of width 14 under a light one of 10.5 leaves a rim of 1.75 on both
            // sides; the white line, shifted up by 2.5, is the lit edge.
            p.Line("M" + string.Join("L", top), stone[0], 14);
            p.Line("M" + string.Join("L", top), stone[4], 10.5);
            p.Line("M" + string.Join("L", top.Select(v => v - new Point(0, 2.5))), "#ffffff", 2.4, "opacity=\".7\"");
        }
        void Pillar(double a, double b, double up)
        {
            // A square column .28 wide. The cast applies to up before the division, so 48 gives 3
            // courses, while 30 gives 1 and is raised to 2.
            Box(
                p,
                b - .14,
                b + .14,
                a - .14,
                a + .14,
                0,
                up,
                (q, t) => p.Masonry(q, Math.Max(2, (int)up / 16), 1.4, stone, t),
                (q, _) => p.Path(Picture.Poly(q), stone[5], $"stroke=\"{stone[1]}\" stroke-width=\"2\"")
            );
            Point c = p.At(a, b, up + 9);
            // The ball appears only on pillars taller than 40, so the broken one of height 30 goes
            // without.
            if (up > 40)
            {
                p.Path(
                    p.Blob(c, 10, 10, 10, 0),
                    p.Radial(c - new Point(3, 4), 14, stone[5], stone[3], stone[1]),
                    $"stroke=\"{stone[0]}\" stroke-width=\"2.2\""
                );
            }
        }
        Pillar(2.9, b0, ruin ? 44 : 48);
        Pillar(.1, b0, ruin ? 46 : 48);
        if (ruin)
        {
            // Fallen stones, listed from far to near so that nearer ones overlap those behind.
            foreach (var (a, b, w) in new[] { (1.75, 1d, 34d), (1.6, .62, 24), (1.52, .16, 36), (1.72, -.02, 24) })
            {
                Point c = p.At(a, b);
                p.Path(p.Blob(c + new Point(0, 6), w * .8, w * .3), "#dffaf5", "opacity=\".6\"");
                Rock(p, c, w, w * .75, stone);
            }
            Vine(p, 13, 3, On(2.75, b0, 22), On(2.66, b0, -6), p.At(2.7, b0, 8));
            Vine(p, 14, 3, On(.2, b0, 30), On(.45, b0, 0), On(.5, b0, -20));
            Vine(p, 12, 2, On(2.2, b1, 22), On(2.15, b1, -10));
            Nest(p, On(.9, b0 + .02, 25), 19);
            Bird(p, On(2.2, b0, 26), 1.05, Palette.Gold, Palette.Cream, 1);
        }
        else
        {
            Lantern(p, p.At(1.5, b0, 62) + new Point(0, 4));
            Vine(p, 12, 5, p.At(2.9, b0, 40), On(2.6, b0, 10), On(2.45, b0, -12));
            p.Raw("</g>");
        }
        if (!ruin)
        {
            Reeds(p, p.At(2.3, .06), 25);
        }

        Bush(p, p.At(3.05, -.02), ruin ? 15 : 20, ruin ? 1 : 4);
        Bush(p, p.At(-.08, 1.05), 17, ruin ? 0 : 3);
        foreach (var (a, b) in new[] { (2.7, .06), (.4, .06), (.2, .04), (-.05, .3), (-.08, 1.5) })
        {
            p.Tuft(p.At(a, b) + new Point(0, 5), p.Between(11, 17), Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>Steps beside a dry stone wall; the terrace falls away at the back, so that it can stand on flat ground.</summary>
    private static Picture Stairs(bool ruin)
    {
        var p = new Picture(600, 420, 4, 2, 43) { Anchor = new(210, 370) };
        const double b0 = .3,
            b1 = 1.6,
            deep = .5,
            rise = 11;
        const int n = 6;
        string[] stone = ruin ? MossStone : Blend(Palette.Stone, Palette.Cream, .5),
            wall = ruin ? Blend(MossStone, Palette.Grey, .3) : Blend(Palette.Stone, Palette.Cream, .2);
        // Turns a height given for steps of 15 into one for steps of rise. Z(90) is 66, the top of
        // the sixth step, and Z(46) is about 34, just on the third. Plants and fittings placed
        // through it keep their step if rise changes.
        double Z(double z) => z * rise / 15; // heights were measured on steeper steps
        // Height of the tread at a: 0 before the first riser at .1, then one rise more every .5.
        // At a = 1.8 the floor is 3, which gives step 4 and height 44. The upper clamp keeps the
        // landing at 66.
        double High(double a) => Math.Clamp(Math.Floor((a - .1) / deep) + 1, 0, n) * rise;
        p.ShadowPath(
            Picture.Poly(
                p.At(3.9, .1) + new Point(44, 4),
                p.At(2, .1) + new Point(34, 12),
                p.At(.1, 0) + new Point(12, 12),
                p.At(0, 1.9) + new Point(2, 8),
                p.At(3.9, 1.9)
            ),
            8,
            .4
        );

        // growth behind the steps, grass under them, then step by step down to the viewer
        foreach (var (a, s) in new[] { (3.7, 34d), (3.1, 30), (2.45, 27), (1.8, 24), (1.1, 19) })
        {
            Point c = p.At(a, 1.8, High(a));
            if (s is 27 or 19)
            {
                Rock(p, c + new Point(0, 10), s * 2, s * 1.5, stone);
            }
            else
            {
                Bush(p, c, s, ruin ? 0 : 3);
            }
        }
        Bush(p, p.At(3.95, 1.2, Z(88)), 32, ruin ? 0 : 3);
        Bush(p, p.At(3.95, .65, Z(84)), 28, ruin ? 0 : 2);
        for (int i = n - 1; i >= 0; i--)
        {
            // The highest step runs on to 3.9 as a landing. The others reach .04 past the next
            // riser, so no gap shows at its foot.
            double a = .1 + i * deep,
                e = i == n - 1 ? 3.9 : a + deep + .04,
                z = (i + 1) * rise;
            Point[] t = [p.At(e, b0, z), p.At(e, b1, z), p.At(a, b1, z), p.At(a, b0, z)],
                r = p.FaceL(b0, b1, a, z - rise, z);
            p.Path(Picture.Poly(t), p.Linear(t[2], t[0], Palette.Grass[3], Palette.Grass[2]));
            p.Path(Picture.Poly(r), p.Linear(r[0], r[2], Palette.Wood[2], Palette.Wood[1]));
            // Even steps have three slabs and odd ones two, so the joints do not line up from step
            // to step.
            double[] cuts = i % 2 == 0 ? [0, .36, .7, 1] : [0, .52, 1];
            // On the landing, back moves the slabs' rear edge halfway to the front, so they cover
            // its front half and the grass beneath shows behind. On other steps it is zero.
            Point dn = new(0, rise - 1),
                back = i == n - 1 ? Point.Mix(t[3], t[0], .5) - t[0] : new();
            for (int k = cuts.Length - 2; k >= 0; k--)
            {
                // Step and slab numbers of the four slabs missing from the ruin. The pairs depend
                // on the cuts above: step 4 has slabs 0 to 2, but steps 1, 3 and 5 only 0 and 1.
                if (ruin && (i, k) is (1, 1) or (3, 0) or (4, 2) or (5, 1))
                {
                    p.Tuft(p.Quad(t, .5, (cuts[k] + cuts[k + 1]) / 2) + new Point(0, 6), 19, Palette.Grass, 8);
                    continue;
                }
                // In the ruin, m shifts a whole slab, while tilt moves only its front corners C
                // and D, so the slab seems to have sunk or risen at the front.
                Point m = ruin ? new Point(p.Between(-4, 4), p.Between(-4, 4)) : new(),
                    tilt = new(0, ruin ? p.Between(-4, 5) : 0);
                double tone = .86 + p.Between(-.07, .05);
                Point A = Point.Mix(t[0], t[1], cuts[k] + .012) + back + m,
                    B = Point.Mix(t[0], t[1], cuts[k + 1] - .012) + back + m,
                    C = Point.Mix(t[3], t[2], cuts[k + 1] - .012) + m + tilt,
                    D = Point.Mix(t[3], t[2], cuts[k] + .012) + m + tilt;
                p.Path(
                    Round(4, D, C, C + dn, D + dn),
                    p.Linear(D, D + dn, Palette.At(stone, tone - .16), Palette.At(stone, tone - .34)),
                    $"stroke=\"{stone[0]}\" stroke-width=\"1.8\""
                );
                p.Path(
                    Round(5, A, B, C, D),
                    p.Linear(C, A, Palette.At(stone, tone + .1), Palette.At(stone, tone - .06)),
                    $"stroke=\"{stone[0]}\" stroke-width=\"1.6\""
                );
                p.Line($"M{Point.Mix(D, C, .06)}L{Point.Mix(D, C, .94)}", "#ffffff", 2.2, "opacity=\".6\"");
            }
            p.Tuft(p.At(a + .1, b1 - .04, z), 13, Palette.Grass, 6);
        }
        if (!ruin)
        {
            // The factor is 1 up to a = 3.9 and then falls to 0 at 4.2, which brings the walker
            // down from the terrace to flat ground instead of ending in the air.
            Walk(p, a => p.At(a, 1, High(a) * Math.Clamp((4.2 - a) / .3, 0, 1)), 4.2);
        }
        // the wall on the shady side follows the steps
        var side = new List<Point> { p.At(3.9, b0, n * rise + 4) };
        // Traces the wall's stepped top from the landing down, two corners to a step, 4 above the
        // treads. The lowest corner goes to -2 instead, to meet the closing point at the wall's
        // base.
        for (int i = n - 1; i >= 0; i--)
        {
            double a = .1 + i * deep;
            side.Add(p.At(a - .03, b0, (i + 1) * rise + 4));
            side.Add(p.At(a - .03, b0, i * rise + (i == 0 ? -2 : 4)));
        }
        side.Add(p.At(3.9, b0, -2));
        string face = Round(6, [.. side]);
        p.Path(face, wall[0], Edge(wall, 5));
        p.Clip(face, () =>
        {
            p.Masonry(p.FaceR(-.1, 4.05, b0, -3, n * rise + 11), 5, 12, wall, .44);
            if (!ruin)
            {
                return;
            }

            // Dark hollows where stones have dropped out. They are drawn inside the clip, so they
            // cannot spill over the wall's edge.
            foreach (var (a, z, w) in new[] { (2.9, 62d, 30d), (1.75, 30, 24) })
            {
                Point c = p.At(a, b0, Z(z));
                p.Path(p.Blob(c, w, w * .7, 9, .16), p.Radial(c, w, Palette.Wood[1], Palette.Wood[0]));
                p.Tuft(c + new Point(0, w * .6), w * .8, Palette.Grass, 8);
            }
        });
        for (int i = n - 1; i >= 0; i--)
        { // coping, lit from above
            double a = .1 + i * deep,
                e = i == n - 1 ? 3.9 : a + deep;
            Point c = p.At(e - .04, b0, (i + 1) * rise + 5),
                d = p.At(a + .02, b0, (i + 1) * rise + 5);
            // The ruin lacks the coping on the second and fifth steps.
            if (ruin && i is 1 or 4)
            {
                continue;
            }

            p.Line($"M{c}L{d}", wall[0], 12);
            p.Line($"M{c}L{d}", wall[4], 8.5);
            p.Line($"M{c - new Point(0, 2)}L{d - new Point(0, 2)}", "#ffffff", 2, "opacity=\".7\"");
        }
        Boulders.Moss(p, p.At(3.5, b0, Z(94)), 11);
        Boulders.Moss(p, p.At(1.4, b0, Z(38)), 8);
        if (ruin)
        {
            Vine(p, 14, 4, p.At(3.75, b0, Z(92)), p.At(3.7, b0, Z(60)), p.At(3.55, b0, Z(24)));
            Vine(p, 13, 4, p.At(2.5, b1, Z(80)), p.At(2.2, 1.1, Z(70)), p.At(2.1, .7, Z(64)));
            Vine(p, 12, 2, p.At(1.1, b0, Z(36)), p.At(1, b0, 6));
            foreach (var (a, b, w) in new[] { (-.2, .8, 26d), (-.14, 1.35, 20), (2.75, .02, 34), (2.4, -.04, 24), (1.65, .04, 28) })
            {
                Rock(p, p.At(a, b), w, w * .72, stone);
            }

            // A young tree rooted on the third step: its stem first, then the crown over the
            // stem's tip.
            Point s = p.At(1.4, 1.2, Z(46));
            p.Line(
                $"M{s}C{s + new Point(4, -20)} {s + new Point(-4, -34)} {s + new Point(3, -52)}M{s + new Point(0, -30)}q10 -4 14 -14",
                Palette.Wood[2],
                5
            );
            p.Clump(s + new Point(0, -58), 22, 19, Palette.Oak, 12, .08);
            p.Clump(s + new Point(17, -45), 12, 10, Palette.Oak, 10, .04);
            Bird(p, p.At(3.2, b0, n * rise + 8), 1.1, Palette.Coral, Palette.Cream, 1, true);
        }
        else
        {
            Point l = p.At(.12, b1 + .14);
            // The rope runs down the far side. The first three points hang on plain posts, each
            // with its foot 38 below the rope and 42 tall, so the rope is tied 4 below the top.
            // The fourth belongs to the taller lantern post, which is why the loop stops at 3.
            Point[] rope =
            [
                p.At(3.5, b1 + .1, Z(90) + 42),
                p.At(2.4, b1 + .1, Z(66) + 42),
                p.At(1.25, b1 + .12, Z(36) + 42),
                l - new Point(0, 50),
            ];
            for (int i = 0; i < 3; i++)
            {
                Post(p, rope[i] + new Point(0, 38), 42, 10, Palette.Wood);
            }

            Post(p, l, 66, 11, Palette.Wood);
            Rope(p, 4, rope);
            p.Line($"M{l - new Point(0, 58)}q-12 -10 -17 0", Palette.Wood[0], 3.6);
            Lantern(p, l + new Point(-17, -52));
            FlowerBox(p, p.At(3.5, b0 - .04, Z(62)), p.At(2.8, b0 - .04, Z(62)));
        }
        foreach (var (a, s) in new[] { (3.85, 25d), (3.2, 15), (2, 15), (1, 17) })
        {
            Bush(p, p.At(a, .1), s, ruin ? 0 : 5);
        }

        Foot(p, .16, 1.9, 0, 3.8, 13, 9);
        return p;
    }

    /// <summary>
    /// The jetty has a level deck at height 22 and exists here only as a ruin, so it takes no flag
    /// and writes neither a walk path nor a "front" group.
    /// </summary>
    private static Picture OldJetty()
    {
        var p = new Picture(420, 260, 3, 2, 27) { Anchor = new(170, 218) };
        const double z = 22;
        p.ShadowPath(
            Picture.Poly(p.At(3, .15) + new Point(22, 8), p.At(0, .15) + new Point(18, 14), p.At(0, 1.8) + new Point(4, 12), p.At(3, 1.8)),
            6,
            .34
        );
        Post(p, p.At(2.9, 1.75), 38, 15, OldWood, .55, -6, true);
        Post(p, p.At(1.5, 1.75), 26, 15, OldWood, .55, 7, true);
        Post(p, p.At(.1, 1.75), 40, 15, OldWood, .55, 3, true);
        p.Beam(p.At(2.95, 1.5, 14), p.At(1.5, 1.5, 12), 9, OldWood, .4);
        p.Beam(p.At(2.95, .35, 14), p.At(1.7, .35, 4), 9, OldWood, .46);
        // Drawn before the deck so that it shows through the hole: a = 1.62 lies in the gap left
        // by boards 6 to 8, from about 1.28 to 1.9.
        Point f = p.At(1.62, .75);
        p.Path(p.Blob(f + new Point(0, 5), 44, 16), "#dffaf5", "opacity=\".8\""); // one board drifts below
        Plank(p, [f + new Point(-34, -4), f + new Point(-24, -11), f + new Point(34, 6), f + new Point(24, 13)], OldWood, .7, 6);
        for (int i = 13; i >= 0; i--)
        {
            // Seven of the 14 boards are gone. The test comes before the Between calls, so missing
            // boards use no draws here.
            if (i is 3 or 4 or 6 or 7 or 8 or 11 or 1)
            {
                continue;
            }

            // Boards are .195 wide at a pitch of .213; the last ends at 2.964, within the length
            // of 3. Boards 5 and 9 dip by 13 at the near end, and 2 and 12 are .6 shorter at the
            // far end.
            double a = i * .213,
                o = p.Between(-.1, .1),
                k = .7 + p.Between(-.1, .1),
                tip = i is 9 or 5 ? -13 : 0,
                cut = i is 2 or 12 ? .6 : 0;
            Point[] t =
            [
                p.At(a, 1.72 + o - cut, z),
                p.At(a + .195, 1.72 + o - cut, z),
                p.At(a + .195, .1 + o, z + tip),
                p.At(a, .1 + o, z + tip),
            ];
            Plank(p, t, OldWood, k, 7, tip == 0, true);
        }
        // The near posts follow the boards, since they stand in front of the deck's edge.
        Post(p, p.At(2.9, .08), 42, 15, OldWood, .55, 5, true);
        Post(p, p.At(1.5, .08), 24, 15, OldWood, .55, -9, true);
        Post(p, p.At(.1, .08), 44, 15, OldWood, .55, -4, true);
        Rope(p, 3.6, p.At(2.9, .08, 36), p.At(2.3, .02, 2));
        Point s = p.At(2.4, -.06);
        p.Tuft(s, 17, Palette.Teal, 6);
        p.Tuft(p.At(.1, 1.1), 14, Palette.Teal, 6);
        Vine(p, 11, 0, p.At(.1, 1.75, 34), p.At(.1, 1.72, 8));
        Vine(p, 11, 2, p.At(2.9, 1.75, 30), p.At(2.85, 1.5, 20), p.At(2.7, 1.2, 22));
        Nest(p, p.At(2.55, .95, 28), 20);
        Bird(p, p.At(2.9, .08, 46) + new Point(4, 0), 1.25, White, White, 1);
        return p;
    }
}
