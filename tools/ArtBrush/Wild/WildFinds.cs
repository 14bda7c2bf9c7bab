/*
 * Paints the wild-country finds, one vector picture per name, and offers them through a lookup of
 * builder functions. A caller picks a key and invokes its function, which makes a new Picture,
 * sets its Anchor, paints shadow, object and plants onto it in turn, and returns it. Later strokes
 * cover earlier ones, so the order of calls inside each builder decides what stands in front. The
 * chests share the Box geometry with Chest, Strap and Rim, the cart and gear share Spin and Ring,
 * and small painters such as Weed, Nail and Plank draw on whatever Picture they are handed.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Wild;

/// <summary>Things that wait to be found: washed ashore, lost on the lane, or left by the keepers.</summary>
public static class WildFinds
{
    /// <summary>
    /// The lambdas are needed because each builder has an optional seed, and a method with an
    /// optional parameter does not convert directly to Func&lt;Picture&gt;. They also delay the
    /// drawing: static fields are set in textual order, so a builder run while this table is being
    /// filled would find Paint, LeftWall and Up not yet assigned. Each invocation paints a fresh
    /// Picture; nothing is cached here.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["flotsam-chest"] = () => Flotsam(),
        ["keeper-chest"] = () => KeeperChest(),
        ["palm-trunk"] = () => PalmTrunk(),
        ["fallen-pine"] = () => FallenPine(),
        ["driftwood-2"] = () => Driftwood(),
        ["wreck-plank"] = () => WreckPlank(),
        ["torn-net"] = () => TornNet(),
        ["washed-crate"] = () => WashedCrate(),
        ["broken-cart"] = () => BrokenCart(),
        ["tangled-sail"] = () => TangledSail(),
        ["compass"] = () => Compass(),
        ["rope-coil"] = () => RopeCoil(),
        ["sail-roll"] = () => SailRoll(),
        ["nest-box"] = () => NestBox(),
        ["mill-gear"] = () => MillGear(),
        ["log-book"] = () => LogBook(),
        ["lantern"] = () => Lantern(),
    };

    /// <summary>
    /// Draws five blades that fan out from a narrow foot centred on the given point. The tips reach
    /// outwards three times as far as the roots, and outer blades are shorter: at size 20 the
    /// middle tip is 20 above the foot, while the outermost are 11 above it and 18 to the side.
    /// </summary>
    private static void Weed(Picture p, Point at, double size)
    {
        for (int i = 0; i < 5; i++)
        {
            // Spreads the index evenly over -1, -.5, 0, .5 and 1, so k carries both the side of
            // the blade and its distance from the middle.
            double k = (i - 2) / 2d;
            p.Path(
                Picture.Leaf(
                    at + new Point(k * size * .3, 0),
                    at + new Point(k * size * .9, -size * (1 - Math.Abs(k) * .45)),
                    size * .15,
                    (i % 2 * 2 - 1) * size * .2
                ),
                Palette.At(Palette.Teal, .36 + i % 2 * .2),
                Ink(Palette.Teal[0], .8)
            );
        }
    }

    /// <summary>
    /// The darker disc goes down first and a little lower, so that a thin edge of it shows beneath
    /// the head. A ramp passed in must have at least five shades, since the head takes index 4;
    /// without one the head is stone coloured.
    /// </summary>
    private static void Nail(Picture p, Point c, string[]? ramp = null)
    {
        p.Path(p.Blob(c + new Point(.5, .8), 2.6, 2.6, 6, 0), Palette.Wood[0], Fade(.6));
        p.Path(p.Blob(c, 2.2, 2.2, 6, 0), (ramp ?? Palette.Stone)[4]);
    }

    /// <summary>
    /// Lays a smaller, lighter patch over a larger one, both blurred so that neither shows an edge.
    /// The upper patch is shifted up and to the left, which leaves more of the darker sand visible
    /// at the lower right.
    /// </summary>
    private static void SandPatch(Picture p, Point c, double rx, double ry)
    {
        p.Path(p.Blob(c, rx, ry, 12, .06), Palette.Sand[2], $"opacity=\".9\" {p.Blur(4)}");
        p.Path(p.Blob(c - new Point(3, 1), rx * .74, ry * .68, 12, .06), Palette.Sand[4], $"opacity=\".8\" {p.Blur(4)}");
    }

    // ---- chests: a box with a round lid along the upper left
    private readonly record struct Box(double A0, double A1, double B0, double B1, double High, double Lid);

    /// <summary>
    /// Maps a place along the lid and an angle over its arch to a picture point. Angle 0 is the B0
    /// edge, half pi the crown and pi the B1 edge, with more widening the arch by that much on both
    /// sides. For B0 .14, B1 .82, High 29 and Lid 23 the crown lies at b = .48 and height 52.
    /// Callers that paint on top of the lid pass a larger more than the default .03, so their
    /// strips sit just outside it.
    /// </summary>
    private static Point Lid(Picture p, Box b, double a, double t, double more = .03) =>
        p.Iso(a, b.B0 - more + (1 - Math.Cos(t)) / 2 * (b.B1 - b.B0 + 2 * more), b.High + Math.Sin(t) * b.Lid);

    /// <summary>
    /// Paints the bare chest: shadow, silhouette, two walls, the rounded end and then the slats. It
    /// has to run before the ropes, straps and rim, which are laid over its surface using the same
    /// Box.
    /// </summary>
    private static void Chest(Picture p, Box b, string[] wood, double tone)
    {
        p.ShadowPath(
            Picture.Poly(
                p.Iso(b.A1, b.B0),
                p.Iso(b.A0, b.B0) + new Point(2, 7),
                p.Iso(b.A0, b.B0) + new Point(32, 12),
                p.Iso(b.A0, b.B1) + new Point(36, 6),
                p.Iso(b.A1, b.B1)
            ),
            5,
            .42
        );
        // Walks once around the two visible walls, bottom edge first and then back along the top.
        // Filling and stroking this shape in the darkest wood gives a heavy outline, of which the
        // boards then cover the inner half.
        string line = Picture.Poly(
            p.Iso(b.A1, b.B0),
            p.Iso(b.A0, b.B0),
            p.Iso(b.A0, b.B1),
            p.Iso(b.A0, b.B1, b.High),
            p.Iso(b.A0, b.B0, b.High),
            p.Iso(b.A1, b.B0, b.High)
        );
        p.Path(line, wood[0], Ink(Palette.Wood[0], 5));
        p.Boards(p.FaceL(b.A0, b.A1, b.B0, 0, b.High), 3, wood, tone, true);
        p.Boards(p.FaceR(b.B0, b.B1, b.A0, 0, b.High), 3, wood, tone - .24, true);
        // Thirteen samples step the angle from 0 to pi inclusive, so index 12 is the far foot of
        // the arch. Both arches overhang the box by .04 along a, and Rim repeats that same .04 to
        // land on the near edge.
        Point[] end = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A0 - .04, i * Math.PI / 12))],
            far = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A1 + .04, i * Math.PI / 12))];
        // The far arch runs forwards and the near one backwards, so that the joined outline goes
        // around the lid without crossing itself.
        p.Path(Picture.Poly([.. far, .. end.Reverse()]), wood[0], Ink(Palette.Wood[0], 5));
        p.Path(
            Picture.Poly(end),
            p.Linear(end[0], end[12], Palette.At(wood, tone - .16), Palette.At(wood, tone - .36)),
            Ink(Palette.Wood[0], 2.4)
        );
        // Seven slats are painted from the B1 side towards the B0 side, so each nearer one covers
        // the edge of the one behind it.
        for (int i = 6; i >= 0; i--)
        {
            // The sine brightens the slats near the front shoulder, and the term with i darkens
            // them steadily towards the back. Before the small random shift, a tone of .5 gives
            // about .53 for slat 0, .565 for slat 2 and .23 for slat 6.
            double t = i * Math.PI / 7,
                u = (i + 1) * Math.PI / 7,
                k = tone - .06 + Math.Sin(t + .45) * .2 - i * .035 + p.Between(-.03, .03);
            p.Path(
                Picture.Poly(Lid(p, b, b.A1 + .04, u), Lid(p, b, b.A0 - .04, u), Lid(p, b, b.A0 - .04, t), Lid(p, b, b.A1 + .04, t)),
                Palette.At(wood, k),
                Ink(Palette.At(wood, k - .25), 1.3)
            );
        }
    }

    /// <summary>
    /// Wraps a metal band of width w over the lid and down the B0 wall, starting at a. The metal
    /// ramp needs six shades, as the rivets take index 5. The pieces over the lid stop shortly
    /// before the back edge.
    /// </summary>
    private static void Strap(Picture p, Box b, double a, double w, string[] metal)
    {
        for (int i = 5; i >= 0; i--)
        {
            // Each piece runs a tenth of a step past the start of the next one, so that no wood
            // shows through at the joints. The last piece therefore ends at 6.1 sevenths of the
            // arch.
            double t = i * Math.PI / 7,
                u = (i + 1.1) * Math.PI / 7;
            p.Path(
                Picture.Poly(Lid(p, b, a + w, u, .05), Lid(p, b, a, u, .05), Lid(p, b, a, t, .05), Lid(p, b, a + w, t, .05)),
                Palette.At(metal, .5 + Math.Sin(t + .4) * .26),
                Ink(metal[0], .9)
            );
        }
        p.Path(
            Picture.Poly(p.FaceL(a, a + w, b.B0 - .02, 0, b.High)),
            p.Linear(p.Iso(a, b.B0, b.High), p.Iso(a, b.B0, 0), metal[4], metal[3], metal[1]),
            Ink(metal[0], 1.6)
        );
        // Rivet heights are measured from the ground and from the top of the wall, so they follow
        // the box: for a wall of 35 they sit at 7 and 27.
        foreach (double z in new[] { 7d, b.High - 8 })
        {
            p.Path(p.Blob(p.Iso(a + w / 2, b.B0 - .02, z), 2.2, 2.2, 6, 0), metal[5]);
        }
    }

    /// <summary>
    /// Edges the chest with metal along the top of both walls, around the near arch and up the
    /// front corner. Drawn after the straps, its beam covers the place where they pass from wall to
    /// lid.
    /// </summary>
    private static void Rim(Picture p, Box b, string[] metal)
    {
        // Must use the same .04 overhang and angles as the end arch in Chest, or the rim would
        // leave the edge of the lid.
        Point[] end = [.. Enumerable.Range(0, 13).Select(i => Lid(p, b, b.A0 - .04, i * Math.PI / 12))];
        p.Beam(p.Iso(b.A1 + .04, b.B0 - .04, b.High), p.Iso(b.A0 - .04, b.B0 - .04, b.High), 6, metal, .6);
        p.Beam(p.Iso(b.A0 - .04, b.B0 - .04, b.High), p.Iso(b.A0 - .04, b.B1 + .04, b.High), 6, metal, .4);
        p.Line(Open(end), metal[0], 7);
        p.Line(Open(end), metal[2], 4.4);
        // Takes only the first seven points, angles 0 to half pi, so the highlight climbs the
        // front half of the arch and ends at the crown.
        p.Line(Open(end[..7].Select(v => v - new Point(1, 1))), metal[4], 1.6);
        p.Beam(p.Iso(b.A0, b.B0 - .02, 0), p.Iso(b.A0, b.B0 - .02, b.High - 3), 6, metal, .56);
    }

    /// <summary>Grey from the sea, held together by rope.</summary>
    private static Picture Flotsam(int seed = 91)
    {
        var p = new Picture(170, 140, 1, 1, seed) { Anchor = new(84, 118) };
        // Every later detail is placed through this box, so changing it moves ropes, lock and
        // starfish together. The whelk, the weeds, the three pebbles and the grass use fixed
        // picture coordinates and would have to be moved by hand.
        var b = new Box(.1, 1.02, .14, .82, 29, 23);
        Chest(p, b, Palette.Grey, .62);
        // The rope further along a is drawn first. Each goes up the front wall and then over the
        // lid to 8 twelfths of pi, 30 degrees past the crown, where the curve of the lid would
        // hide the rest.
        foreach (double a in new[] { .82, .3 })
        {
            p.Rope(
                [
                    p.Iso(a, b.B0 - .03, 1),
                    p.Iso(a, b.B0 - .04, b.High),
                    .. Enumerable.Range(0, 9).Select(i => Lid(p, b, a, i * Math.PI / 12, .06)),
                ],
                6.5
            );
        }

        // The lock sits just below the top of the front wall and is drawn after the ropes, so that
        // it lies above them wherever they come close.
        Point k = p.Iso(.56, b.B0 - .05, b.High - 1);
        p.Path(
            p.Blob(k, 9, 10, 9, .02),
            p.Radial(k - new Point(3, 4), 14, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Ink(Palette.Gold[0], 2.2)
        );
        p.Path($"M{k + new Point(0, -1)}a2.6 2.8 0 1 1 .1 0l2 6 -4 0z", Palette.Wood[0]);
        WildPlants.Starfish(p, Lid(p, b, .6, 1.1) + new Point(3, -4), 13);
        WildPlants.Whelk(p, new(134, 98), new(116, 110), 7, Palette.Cream);
        // The d suffixes on the first entry make the whole array one of doubles, and the integers
        // in the later entries are converted to match. The other tuple lists below use the same
        // device.
        foreach (var (x, y, r) in new[] { (106d, 96d, 3.4), (112, 88, 2.8), (101, 104, 2.6) })
        {
            p.Path(p.Blob(new(x, y), r, r, 7), Palette.Cream[4], Ink(Palette.Cream[0], 1.2));
        }

        Weed(p, new(24, 92), 20);
        Weed(p, new(76, 122), 16);
        p.Tuft(new(140, 104), 11, Palette.Grass, 5);
        return p;
    }

    /// <summary>The keepers' own: painted teal, bound in brass, with the lamp on its front.</summary>
    private static Picture KeeperChest(int seed = 92)
    {
        var p = new Picture(180, 150, 1, 1, seed) { Anchor = new(90, 128) };
        // The straps below use positions inside this a range of .04 to 1.08, covering .07 to .22
        // and .9 to 1.05. If the box is made shorter they must move with it.
        var b = new Box(.04, 1.08, .08, .84, 35, 27);
        Chest(p, b, Palette.Teal, .5);
        // The painting order matters here: straps onto the finished wood, the rim over their
        // bends, and the lamp emblem last, between the two straps.
        Strap(p, b, .9, .15, Palette.Gold);
        Strap(p, b, .07, .15, Palette.Gold);
        Rim(p, b, Palette.Gold);
        Point k = p.Iso(.56, b.B0 - .07, b.High - 4);
        // Ten rays stand 36 degrees apart, with tips at radius 20 and 16.5 in turn. They start at
        // radius 10, and the disc of radius 12.5 drawn next hides their roots.
        for (int i = 0; i < 10; i++)
        {
            p.Path(
                Picture.Leaf(k + Point.Polar(i * Math.Tau / 10, 10), k + Point.Polar(i * Math.Tau / 10, i % 2 == 0 ? 20 : 16.5), 4),
                Palette.Gold[3],
                Ink(Palette.Gold[0], 1.3)
            );
        }

        p.Path(
            p.Blob(k, 12.5, 12.5, 12, 0),
            p.Radial(k - new Point(4, 5), 18, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Ink(Palette.Gold[0], 2.4)
        );
        p.Path($"M{k + new Point(0, 0)}a3.2 3.5 0 1 1 .1 0l2.6 7 -5.2 0z", Palette.Wood[0]);
        p.Glint(Lid(p, b, .98, 1.1) + new Point(2, -4), 11);
        p.Tuft(p.Iso(1.06, -.02) + new Point(-2, 4), 15, Palette.Grass);
        p.Tuft(p.Iso(.1, 0) + new Point(-12, 4), 13, Palette.Grass);
        p.Tuft(p.Iso(-.06, .8), 14, Palette.Grass);
        p.Bloom(p.Iso(1.0, -.06) + new Point(8, 2), 5, Palette.Coral);
        return p;
    }

    // ---- fallen wood
    private static Picture PalmTrunk(int seed = 93)
    {
        var p = new Picture(270, 170, 1, 1, seed) { Anchor = new(134, 138) };
        p.ShadowPath("M40 60L60 46L236 126L232 146L200 148Z", 7, .44);
        // The trunk is traced from the root end at the right to the crown at the left, so t = 0 is
        // the thick end in everything that follows. The cut face and the hub of the leaves are
        // placed by hand at these two ends and must follow if the curve moves.
        Point[] log = Curve(16, new(222, 122), new(164, 96), new(104, 62), new(48, 40));
        // Half the thickness at t: 18 at the root, shrinking to 12 at the crown. The tube and the
        // bark rings share it, which keeps the rings on the edge of the trunk.
        double Half(double t) => 18 - 6 * t;
        // These three fronds are painted before the trunk, so they appear behind it; the five
        // after it fall across its front. Each entry gives a bend point and a tip relative to the
        // crown, then a change of tone.
        foreach (var (mx, my, ex, ey, s) in new[] { (-14d, -32d, 6d, -60d, -.1), (-32, -20, -56, -10, -.06), (22, -28, 62, -32, -.14) })
        {
            Point c = new(50, 42);
            p.Feather(c, c + new Point(mx, my), c + new Point(ex, ey), 29, 14, Palette.Palm, .5 + s, .4, .2);
        }
        p.Tube(log, Half, Palette.Wood, .66, 2.5, .36, 0);
        // Twelve bark rings are spaced by thirteenths, leaving both ends of the trunk free.
        for (int i = 1; i < 13; i++)
        {
            // The ring joins two points slightly beyond opposite edges and bows towards the crown,
            // which makes the trunk look round. A quadratic curve reaches half way to its control
            // point, so at t = .5, where the half thickness is 15, the control moves 10.5 and the
            // ring itself 5.25.
            double t = i / 13d;
            Point a = On(log, Half, t, 1.05),
                b = On(log, Half, t, -1.05),
                bow = Heading(log, t) * (Half(t) * .7),
                m = Point.Mix(a, b, .5) + bow;
            p.Line($"M{a}Q{m} {b}", Palette.Wood[2], 4.4, "opacity=\".85\" stroke-linecap=\"butt\"");
            Point n = Heading(log, t) * -3.4;
            // Chooses the end that is higher on the picture, where Y is smaller, so the highlight
            // falls on the upper side whichever edge the helper treats as positive.
            Point hi = a.Y < b.Y ? a : b,
                lo = a.Y < b.Y ? b : a;
            // The light stroke keeps close to the ring but is moved 3.4 towards the root. Its end
            // point is the ring curve evaluated at .6 by repeated mixing, so it starts near the
            // upper edge and fades out just past the middle.
            p.Line(
                $"M{Point.Mix(hi, m, .25) + n}Q{Point.Mix(hi, m, .9) + n} {Point.Mix(Point.Mix(hi, m, .6), Point.Mix(m, lo, .6), .6) + n}",
                Palette.Wood[5],
                1.6,
                Fade(.7)
            );
        }
        p.Disc(new(224, 123), new(1, .5), 18, Palette.Wood, .52);
        foreach (
            var (mx, my, ex, ey, s) in new[]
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
        // The two pale blobs cover the point where all the fronds meet, so they have to come after
        // the last frond.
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

    /// <summary>
    /// Lays a trunk with its crown pointing to the upper right. The trunk, stubs and cut face come
    /// first, because the needles grow over the far end of the log.
    /// </summary>
    private static Picture FallenPine(int seed = 94)
    {
        var p = new Picture(340, 220, 1, 1, seed) { Anchor = new(150, 182) };
        p.ShadowPath("M60 146L150 92L312 60L318 86L250 146L150 166L80 182Z", 8, .42);
        Point[] log = Curve(16, new(50, 154), new(112, 130), new(170, 104));
        double Half(double t) => 17 - 4 * t;
        p.Tube(log, Half, Palette.Wood, .54, 2.4, .42, 0);
        p.Grain(log, Half, Palette.Wood[1], 7, 2, .34);
        // Each entry gives a place along the log and a side, with -1 for the opposite edge. A stub
        // starts at .6 of the half thickness, inside the bark, then leans 8 along the log and 14
        // away from it, and its cut disc faces the way it grew.
        foreach (var (t, s) in new[] { (.24, 1d), (.52, 1), (.4, -1) })
        {
            Point c = On(log, Half, t, s * .6),
                f = Heading(log, t);
            Point[] stub = Curve(4, c, c + f * 8 + f.Left * (s * 14));
            p.Tube(stub, _ => 4, Palette.Wood, .5, 2);
            p.Disc(stub[^1], stub[^1] - stub[0], 4.2, Palette.Wood, .6);
        }
        p.Disc(new(49, 154.5), new(-1, .42), 17.4, Palette.Wood, .55);
        // These three fix the crown's own axes: way runs from foot to tip and side lies across it.
        // All needle positions are built from them, so the crown can be turned by changing one
        // vector.
        Point foot = new(116, 128),
            way = new Point(206, -84).Unit,
            side = way.Left;
        const int tiers = 6;
        // Tiers are painted from the broad foot to the narrow tip, so that each one overlaps the
        // tier before it.
        for (int t = 0; t < tiers; t++)
        { // the crown lies on its side; light still comes from above
            // Goes from 0 to 5/6 and drives the taper. The half width falls from 62 in the first
            // tier to about 24 in the last, while the centre moves from 14 to about 152 along the
            // axis.
            double far = t / (double)tiers,
                rx = 62 * (1 - Math.Pow(far, 1.2) * .76);
            Point c = foot + way * (14 + 166 * far);
            double step = 25 - 11 * far;
            // A dark shape under each tier fills the gaps that the separate needles leave between
            // them.
            p.Path(
                $"M{c + way * 54}Q{c + way * 16 + side * (rx * .7)} {c + side * rx}Q{c - way * 6} {c - side * rx}"
                    + $"Q{c + way * 16 - side * (rx * .7)} {c + way * 54}Z",
                Palette.At(Palette.Pine, .12)
            );
            // Four rings close in on the axis with radii 1, .76, .52 and .28, the inner ones
            // shifted towards the tip and painted over the outer ones.
            for (int ring = 0; ring < 4; ring++)
            {
                double r = 1 - ring * .24;
                // The count follows the size of the ring, and the 4 keeps small rings from going
                // bare: in the first tier the outer ring gets 18 tufts and the innermost 8.
                int n = (int)(rx / 76 * 18 * r) + 4;
                // Places are spread over -1 to 1 with a little jitter, then sorted so that the
                // outer tufts are painted first and the middle ones lie on top. Sorting reads the
                // whole sequence before the body runs, so all n jitter values are drawn ahead of
                // the random lengths and tones; without the sort the draws would alternate and the
                // picture would change.
                foreach (
                    double u in Enumerable
                        .Range(0, n)
                        .Select(i => (i + .5 + p.Between(-.2, .2)) / n * 2 - 1)
                        .OrderByDescending(u => Math.Abs(u))
                )
                {
                    // Tufts spread sideways and point back towards the foot, with a slight pull
                    // downwards on the picture. The position is also moved along the axis so the
                    // middle of the outer rings bulges towards the foot.
                    Point at = c + side * (u * rx * r * .82) + way * (54 * (1 - r) + Math.Abs(u) * 3 - (1 - u * u) * 6 * r),
                        dir = (side * (u * 1.15) - way * .72 + new Point(0, .16)).Unit;
                    double len = step * p.Between(.85, 1.25);
                    // Tone rises with u, so one side of the crown is up to .6 lighter than the
                    // other; inner rings and farther tiers gain a little more.
                    p.Path(
                        Picture.Leaf(at - dir * len * .6, at + dir * len * .75, len * .38, u * -3),
                        Palette.At(Palette.Pine, .4 + u * .3 + ring * .08 + far * .08 + p.Between(-.06, .06))
                    );
                }
            }
        }
        Point tip = foot + way * 192;
        // The middle leaf comes last so that it covers the roots of the two beside it.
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
        // Twig, arm and log are painted in that order, so each thinner branch has its root hidden
        // beneath the thicker one it grows from.
        Point[] arm = Curve(10, new(104, 66), new(74, 46), new(62, 18)),
            twig = Curve(6, new(70, 36), new(48, 30), new(38, 16)),
            log = Curve(16, new(24, 64), new(64, 74), new(112, 66), new(164, 80));
        p.Tube(twig, t => 4.4 - 2 * t, Palette.Grey, .62, 2.3);
        p.Tube(arm, t => 9 - 4.6 * t, Palette.Grey, .66, 2.5, .36);
        // The half thickness swells from 9 at the left end to 15 at about t = .63 and is about
        // 12.6 at the right end, which the disc of 12.4 closes. The grain call repeats the same
        // formula and must be changed with it, or the grain would no longer fit the log.
        p.Tube(log, t => 9 + 6 * Math.Sin(t * 2.5), Palette.Grey, .62, 2.6, .42, .5);
        p.Grain(log, t => 9 + 6 * Math.Sin(t * 2.5), Palette.Grey[1], 7, 2, .36);
        p.Grain(arm, t => 9 - 4.6 * t, Palette.Grey[1], 2, 1.8);
        p.Disc(new(165, 80), new(1, .2), 12.4, Palette.Wood, .52);
        Point c = new(74, 92); // a hermit crab has moved in beside it
        // All parts of the crab hang on c. Legs come first, then the body, the eyes and the shell,
        // which covers the back of the body.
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
        // The shell line winds inwards for about one and a half turns, with the radius dropping
        // from 8.5 to .85 over its 18 points. More points at this rate would take the radius below
        // zero.
        p.Line(Open(Enumerable.Range(0, 18).Select(i => h + Point.Polar(i * .55, 8.5 - i * .45))), Palette.Sand[0], 1.6);
        p.Tuft(new(134, 92), 11, Palette.Sand, 5);
        return p;
    }

    // ---- from the ship
    private static readonly string[][] Paint = [Palette.Coral, Palette.Cream, Palette.Teal];

    /// <summary>A plank on the ground or leaning: from a to b, with a splintered end at b.</summary>
    private static void Plank(Picture p, Point a, Point b, double w, string[] ramp, double tone, double thick = 6, bool worn = false)
    {
        // Here d runs along the plank and n across it. The flip makes n point up the picture, so
        // the line from a to b is the lower edge in whichever direction the plank is given.
        Point d = (b - a).Unit,
            n = d.Left;
        if (n.Y > 0)
        {
            n = n * -1;
        }

        // From here on n carries the full width, so fractions of n are places across the board: 0
        // on the lower edge, 1 on the upper.
        n = n * w;
        Point dn = new(0, thick);
        double L = (b - a).Length;
        // The start is cut square. The end at b goes in, out and in again between the two corners,
        // with random depths, which gives the splinters.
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
        // Top and edge are joined in one path so that both get their dark outline at once; the
        // fills that follow leave only its outer part showing.
        p.Path(
            Picture.Poly([.. top]) + Picture.Poly(a, b, b + dn, a + dn),
            Palette.Wood[0],
            "stroke=\"" + Palette.Wood[0] + "\" stroke-width=\"4.6\" stroke-linejoin=\"round\""
        );
        p.Path(Picture.Poly(a, b, b + dn, a + dn), Palette.At(Palette.Wood, .32));
        p.Path(Picture.Poly(top), p.Linear(a + n, b, Palette.At(ramp, tone + .14), Palette.At(ramp, tone), Palette.At(ramp, tone - .1)));
        // The clip keeps worn patches and grain inside the splintered shape, though their points
        // may fall beyond it.
        p.Clip(Picture.Poly(top), () =>
        {
            if (worn)
            {
                // Five soft patches in bare wood colour look like places where the paint has gone.
                // They may fall anywhere from .05 of the length to the end.
                for (int i = 0; i < 5; i++)
                {
                    Point c = a + d * (L * p.Between(.05, 1)) + n * p.Between(0, 1);
                    p.Path(
                        Picture.Soft([c - d * p.Between(8, 22), c + n * .22, c + d * p.Between(8, 22), c - n * .2]),
                        Palette.At(Palette.Wood, .66)
                    );
                }
            }

            for (int i = 0; i < 4; i++)
            {
                // Grain lines start at most .6 along and run at most .3 further, so they stop by
                // .9 of the length. Across the board they lie at about .14, .36, .59 and .82.
                Point c = a + d * (L * p.Between(.05, .6)) + n * ((i + .6) / 4.4);
                p.Line($"M{c}l{d * (L * p.Between(.15, .3))}", Palette.At(Palette.Wood, .3), 1.4, Fade(.6));
            }
        });
        p.Line($"M{a + n * .94 + d * 3}L{b + n * .94 - d * 4}", Palette.At(ramp, tone + .32), 1.8, Fade(.8));
        // Two nails near the square end, one low and one high on the board. On a plank 169 long
        // they stand about 12 and 22 from a.
        foreach (double t in new[] { .07, .13 })
        {
            Nail(p, a + d * (L * t) + n * (t < .1 ? .3 : .72));
        }
    }

    private static Picture WreckPlank(int seed = 96)
    {
        var p = new Picture(230, 170, 1, 1, seed) { Anchor = new(114, 146) };
        p.Shadow(new(120, 122), 88, 24, .4);
        Plank(p, new(30, 92), new(194, 134), 20, Palette.Wood, .6);
        // Later planks lie on earlier ones, so these four calls also set how the heap is stacked.
        // The index into Paint picks the ramp, and the last flag adds the bare patches.
        Plank(p, new(196, 84), new(36, 138), 21, Paint[2], .56, 7, true);
        Plank(p, new(56, 126), new(120, 18), 20, Paint[0], .62, 5, true);
        Plank(p, new(22, 118), new(186, 62), 19, Paint[1], .82, 7, true);
        p.Rope(Curve(18, new(100, 94), new(122, 106), new(146, 92), new(150, 116), new(176, 126), new(196, 118)), 6);
        Weed(p, new(48, 142), 19);
        Weed(p, new(180, 140), 15);
        WildPlants.Starfish(p, new(70, 96), 11);
        p.Tuft(new(112, 146), 12, Palette.Grass, 5);
        return p;
    }

    /// <summary>A net between two stakes; its corks still want to swim.</summary>
    private static Picture TornNet(int seed = 97)
    {
        var p = new Picture(230, 180, 1, 1, seed) { Anchor = new(116, 156) };
        p.Shadow(new(122, 134), 84, 23, .38);
        Point l = new(30, 44),
            r = new(196, 62);
        // Both posts are traced from the ground upwards, so the last point is the top, where the
        // disc closes the end that has tapered to 6.5.
        Point[] post = Curve(6, new(34, 118), new(29, 70), new(32, 26)),
            post2 = Curve(6, new(192, 144), new(197, 90), new(193, 44));
        foreach (var q in new[] { post, post2 })
        {
            p.Tube(q, t => 8.5 - 2 * t, Palette.Grey, .6, 2.4, .4);
            p.Grain(q, t => 8 - 2 * t, Palette.Grey[1], 3);
            p.Disc(q[^1], new(0, -1), 6.4, Palette.Grey, .45);
        }
        // Turns net coordinates into picture points: u runs from post to post, v from the head
        // rope down to the foot. The upper edge sags by 26 in the middle and not at all at the
        // ends, the lower edge ripples, and a sideways sway of up to 4 is added. N(.5, 0) comes
        // out near (117, 79). Mesh, ropes, corks and starfish all go through it, so they stay
        // attached to the same cloth.
        Point N(double u, double v)
        {
            Point top = Point.Mix(l, r, u) + new Point(0, 26 * 4 * u * (1 - u)),
                low = Point.Mix(new(16, 124), new(206, 150), u) + new Point(0, -5 * Math.Sin(u * 19));
            return Point.Mix(top, low, v) + new Point(Math.Sin(v * 3 + u * 4) * 4, 0);
        }
        // The tear is an ellipse in net coordinates, centred at .62, .56 with radii of .17 and
        // .26, so it bends with the net.
        bool Hole(double u, double v) => Math.Pow((u - .62) / .17, 2) + Math.Pow((v - .56) / .26, 2) < 1;
        int cols = 13,
            rows = 6;
        var mesh = new System.Text.StringBuilder();
        // Each i is one diagonal cord that moves one column per row, and way -1 gives the mirrored
        // set. Starting at -rows adds the cords that enter from the side below the top: with i =
        // -3 the first three steps lie outside and are skipped, and the fourth starts at u = 0.
        for (int i = -rows; i <= cols; i++)
        {
            foreach (int way in new[] { 1, -1 })
            {
                for (int j = 0; j < rows; j++)
                {
                    double u0 = (way > 0 ? i + j : cols - i - j) / (double)cols,
                        u1 = u0 + way / (double)cols,
                        v0 = j / (double)rows,
                        v1 = (j + 1d) / rows;
                    // Drops a piece that leaves the net or whose middle lies in the tear. The
                    // margin of .001 keeps edge pieces that rounding has put slightly below 0 or
                    // above 1.
                    if (Math.Min(u0, u1) < -.001 || Math.Max(u0, u1) > 1.001 || Hole((u0 + u1) / 2, (v0 + v1) / 2))
                    {
                        continue;
                    }

                    mesh.Append($"M{N(u0, v0)}L{N(u1, v1)}");
                }
            }
        }

        // The top edge is walked left to right and the bottom right to left, so that the faint
        // fill goes around the net without crossing itself.
        p.Path(
            Picture.Poly([
                .. Enumerable.Range(0, 13).Select(i => N(i / 12d, 0)),
                .. Enumerable.Range(0, 13).Select(i => N(1 - i / 12d, 1)),
            ]),
            Palette.Shade,
            Fade(.13)
        );
        // The same cords are stroked twice, wide and dark and then narrow and light, which gives
        // every cord an outline. The whole net is one string, so no dark edge can cover a light
        // cord at a crossing.
        p.Line(mesh.ToString(), Palette.Wood[1], 4.2);
        p.Line(mesh.ToString(), Palette.Sand[3], 2.1);
        Point[] top = [.. Enumerable.Range(0, 17).Select(i => N(i / 16d, 0))],
            low = [.. Enumerable.Range(0, 17).Select(i => N(i / 16d, 1))];
        p.Rope(low, 4.6);
        p.Rope(top, 6);
        // Corks come after the head rope and are centred 2 below it, so it seems to pass through
        // them.
        foreach (double u in new[] { .12, .31, .5, .69, .88 })
        {
            Point c = N(u, 0) + new Point(0, 2);
            p.Path(
                p.Blob(c, 10, 8, 9, .03),
                p.Radial(c - new Point(4, 4), 14, Palette.Coral[5], Palette.Coral[3], Palette.Coral[1]),
                Ink(Palette.Coral[0], 2.2)
            );
            p.Line($"M{c + new Point(-1, -7)}Q{c + new Point(3, 0)} {c + new Point(-1, 7)}", Palette.Cream[4], 2.4);
        }
        // Two short turns of rope at each upper corner tie the net to its post and cover the
        // joint.
        foreach (Point q in new[] { l, r })
        {
            p.Rope([q + new Point(-8, 0), q + new Point(8, 3)], 5);
            p.Rope([q + new Point(-8, 6), q + new Point(8, 9)], 5);
        }
        WildPlants.Starfish(p, N(.3, .56), 13);
        Weed(p, N(.84, .98) + new Point(0, 4), 18);
        Weed(p, N(.08, 1) + new Point(0, 5), 16);
        p.Tuft(new(112, 156), 13, Palette.Grass);
        return p;
    }

    private static Picture WashedCrate(int seed = 98)
    {
        var p = new Picture(170, 150, 1, 1, seed) { Anchor = new(84, 128) };
        double a0 = .1,
            a1 = .96,
            b0 = .1,
            b1 = .96,
            h = 66;
        p.ShadowPath(
            Picture.Poly(
                p.Iso(a1, b0),
                p.Iso(a0, b0) + new Point(2, 8),
                p.Iso(a0, b0) + new Point(36, 14),
                p.Iso(a0, b1) + new Point(42, 6),
                p.Iso(a1, b1)
            ),
            5,
            .42
        );
        // The three visible sides of the crate. Everything fixed to it is placed by fractions of
        // one of these quads, so it follows when the box dimensions change.
        Point[] L = p.FaceL(a0, a1, b0, 0, h),
            R = p.FaceR(b0, b1, a0, 0, h),
            T = p.Top(a0, a1, b0, b1, h);
        // The outline follows the outer edge of all three sides and skips the near corner where
        // they meet. BrokenCart uses the same walk, with its corners written out.
        p.Path(Round(.04, L[3], L[2], R[2], R[1], T[1], T[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5.4));
        p.Boards(L, 4, Palette.Wood, .7, true);
        p.Boards(R, 4, Palette.Wood, .44, true);
        p.Boards(T, 5, Palette.Wood, .84);
        p.Path(Picture.Poly(p.Quad(T, .62, .3), p.Quad(T, .8, .34), p.Quad(T, .8, .98), p.Quad(T, .61, .9)), Palette.Wood[0]); // one board is gone
        // The right side is framed before the left, and k sets a darker tone for it. On each side
        // the diagonal comes first, then uprights, then rails, so that the later beams cover its
        // ends.
        foreach (var (f, k) in new[] { (R, .5), (L, .78) })
        {
            p.Beam(p.Quad(f, .06, .9), p.Quad(f, .94, .1), 10, Palette.Wood, k);
            foreach (double u in new[] { .06, .94 })
            {
                p.Beam(p.Quad(f, u, .03), p.Quad(f, u, .97), 10, Palette.Wood, k + .02);
            }

            foreach (double v in new[] { .07, .93 })
            {
                p.Beam(p.Quad(f, .04, v), p.Quad(f, .96, v), 10, Palette.Wood, k + .04);
            }

            foreach (double u in new[] { .06, .94 })
            {
                // Nails sit where uprights and rails cross, so these fractions must match the ones
                // used for the beams above.
                foreach (double v in new[] { .07, .93 })
                {
                    Nail(p, p.Quad(f, u, v));
                }
            }
        }
        p.Beam(T[3], T[2], 9, Palette.Wood, .88);
        p.Beam(T[2], T[1], 9, Palette.Wood, .6);
        // The painted sun is centred on the left side: a pale disc, eight rays 45 degrees apart,
        // and a gold centre that is drawn last. The rays begin at 5.5, just outside the centre's
        // radius of 5.
        Point s = p.Quad(L, .5, .5);
        p.Path(p.Blob(s, 16, 16, 12, 0), Palette.Cream[4], Ink(Palette.Wood[0], 2.2));
        for (int i = 0; i < 8; i++)
        {
            p.Path(Picture.Leaf(s + Point.Polar(i * Math.Tau / 8, 5.5), s + Point.Polar(i * Math.Tau / 8, 13), 2.8), Palette.Coral[3]);
        }

        p.Path(p.Blob(s, 5, 5, 9, 0), Palette.Gold[3]);
        WildPlants.Starfish(p, p.Quad(T, .3, .5), 13);
        Weed(p, p.Iso(.96, .06), 20);
        Weed(p, p.Iso(.04, .5) + new Point(4, 2), 17);
        p.Tuft(p.Iso(.1, 0) + new Point(0, 3), 11, Palette.Grass, 5);
        return p;
    }

    // ---- wheels: e1 and e2 span the plane they turn in
    private static Point Spin(Point c, Point e1, Point e2, double a, double r) => c + e1 * (Math.Cos(a) * r) + e2 * (Math.Sin(a) * r);

    /// <summary>
    /// Gives the outline of a circle seen in the plane of e1 and e2, using Spin for each point. The
    /// n points stop one step short of a full turn, so the first is not repeated.
    /// </summary>
    private static string Ring(Point c, Point e1, Point e2, double r, int n = 24) =>
        Picture.Soft([.. Enumerable.Range(0, n).Select(i => Spin(c, e1, e2, i * Math.Tau / n, r))]);

    /// <summary>
    /// The axes of a wheel standing parallel to the left wall. They are neither of equal length nor
    /// at right angles, and that is what turns the circle into a slanted ellipse: at radius 34,
    /// angle 0 lands near (28, 14) from the hub and a quarter turn at (0, -34).
    /// </summary>
    private static readonly Point LeftWall = new(.82, .41),
        Up = new(0, -1);

    /// <summary>
    /// Paints the far rim first, moved by thick, then spokes, near rim, tyre and hub. The spokes
    /// run from .14 to .82 of the radius, so the hub and the near rim cover both of their ends. The
    /// missing argument names one spoke from 0 to 7 to leave out; -1 matches none, so all eight are
    /// drawn.
    /// </summary>
    private static void Wheel(Picture p, Point c, double r, Point e1, Point e2, Point thick, double tone, int missing = -1)
    {
        p.Line(Ring(c + thick, e1, e2, r * .88), Palette.Wood[0], r * .28 + 4);
        p.Line(Ring(c + thick, e1, e2, r * .88), Palette.At(Palette.Wood, tone - .26), r * .28);
        for (int i = 0; i < 8; i++)
        {
            if (i != missing)
            {
                p.Beam(
                    Spin(c, e1, e2, i * Math.Tau / 8 + .2, r * .14),
                    Spin(c, e1, e2, i * Math.Tau / 8 + .2, r * .82),
                    r * .13,
                    Palette.Wood,
                    tone
                );
            }
        }

        // Each rim is a wide dark stroke with a narrower one on top. At radius 36 the near rim is
        // 13.4 wide in dark and 9 in wood, which leaves an outline of 2.2 on each side.
        p.Line(Ring(c, e1, e2, r * .88), Palette.Wood[0], r * .25 + 4.4);
        p.Line(Ring(c, e1, e2, r * .88), Palette.At(Palette.Wood, tone), r * .25);
        p.Line(Ring(c - new Point(.8, 1), e1, e2, r * .92), Palette.At(Palette.Wood, tone + .22), r * .07);
        p.Line(Ring(c, e1, e2, r), Palette.Stone[1], r * .07);
        p.Path(
            Ring(c, e1, e2, r * .24),
            p.Linear(c - new Point(6, 6), c + new Point(6, 6), Palette.Gold[4], Palette.Gold[2]),
            Ink(Palette.Gold[0], 2.2)
        );
        p.Path(Ring(c, e1, e2, r * .09), Palette.Wood[0]);
    }

    private static Picture BrokenCart(int seed = 99)
    {
        var p = new Picture(280, 200, 1, 1, seed) { Anchor = new(138, 172) };
        p.Shadow(new(148, 146), 104, 28);
        // the bed has sunk to its right side
        Point at = new(150, 150),
            a = new(-92, -62),
            b = new(60, -26),
            u = new(6, -30);
        // Built by hand from one near bottom corner and three edge vectors, so the tilt comes from
        // a and b alone. Wall corners go top left, top right, bottom right, bottom left; the top
        // starts at its left corner, goes over the far one and ends at the near one.
        Point[] L = [at + a + u, at + u, at, at + a],
            R = [at + u, at + b + u, at + b, at],
            T = [at + a + u, at + a + b + u, at + b + u, at + u];
        // The far wheel and the shafts are painted before the body, which then hides the parts
        // behind it.
        Wheel(p, at + a + b + new Point(34, 34), 34, LeftWall, Up, new(5, -2), .42);
        p.Beam(at + a * .96 + new Point(-50, 34), at + a + new Point(6, -2), 9, Palette.Wood, .62);
        p.Beam(at + a * .96 + b * .8 + new Point(-56, 30), at + a + b * .8 + new Point(6, -2), 9, Palette.Wood, .54);
        p.Path(Round(.05, L[3], L[2], R[2], R[1], T[1], T[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5.4));
        p.Path(Picture.Poly(T), Palette.Wood[1]);
        Point hay = Point.Mix(T[0], T[2], .5) - new Point(0, 4);
        p.Path(
            Picture.Soft(
                [
                    p.Quad(T, .08, .1),
                    Point.Mix(T[0], T[1], .5) - new Point(0, 18),
                    p.Quad(T, .94, .1),
                    p.Quad(T, .96, .96),
                    hay + new Point(6, 22),
                    p.Quad(T, .05, .96),
                ],
                .8
            ),
            p.Radial(hay - new Point(20, 26), 90, Palette.Gold[4], Palette.Gold[3], Palette.Gold[1])
        );
        // Straws are lifted into a heap by s * (1 - s), highest half way between the ends and
        // flattened towards the near edge by v. At s = .5 the lift is 16 at the back, v = 0, and
        // under 4 at v = .96. Tone falls to the right of the heap's middle and towards the front.
        for (int i = 0; i < 90; i++)
        {
            double s = p.Between(.06, .94),
                v = p.Between(-.06, .96);
            Point c = p.Quad(T, s, v) - new Point(0, 64 * s * (1 - s) * (1 - v * .8)),
                d = Point.Polar(p.Between(-.2, 3.3), p.Between(6, 12));
            p.Path(
                Picture.Leaf(c - d, c + d * .9, 2.3, 2),
                Palette.At(Palette.Gold, .78 - (c.X - hay.X) / 260 - v * .16 + p.Between(-.16, .14))
            );
        }
        // The walls come after the hay, so they cover the straws that hang over the near edges.
        p.Boards(L, 3, Palette.Wood, .7, true);
        p.Boards(R, 3, Palette.Wood, .44, true);
        p.Beam(L[0], L[1], 8, Palette.Wood, .8);
        p.Beam(R[0], R[1], 8, Palette.Wood, .5);
        foreach (double t in new[] { .04, .5, .96 })
        {
            // The posts run from -.1 to 1.04, beyond the 0 to 1 of the wall, so that they stick
            // out past the boards at both ends.
            p.Beam(p.Quad(L, t, -.1), p.Quad(L, t, 1.04), 8, Palette.Wood, .74);
        }

        p.Beam(p.Quad(R, .94, -.1), p.Quad(R, .94, 1.04), 8, Palette.Wood, .48);
        Wheel(p, new(92, 122), 36, LeftWall, Up, new(6, -3), .66);
        // The flat second axis and the thickness pointing straight down lay this wheel on its
        // side. Spoke 5 is left out.
        Wheel(p, new(210, 160), 30, new(1, .12), new(.1, -.48), new(0, 6), .7, 5); // one wheel lies on the ground
        p.Tuft(new(60, 152), 14, Palette.Grass);
        p.Tuft(new(132, 168), 15, Palette.Grass);
        p.Tuft(new(180, 178), 13, Palette.Grass);
        p.Tuft(new(246, 168), 13, Palette.Grass);
        p.Bloom(new(70, 156), 5, Palette.Coral);
        return p;
    }

    private static Picture MillGear(int seed = 100)
    {
        var p = new Picture(160, 150, 1, 1, seed) { Anchor = new(78, 128) };
        p.Shadow(new(88, 110), 54, 18);
        Point e1 = new(.86, .34),
            e2 = new(.16, -.98),
            c = new(74, 66),
            back = new(13, -5);
        double r = 44;
        const int n = 10;
        // Gives the outline of the gear around o. Each tooth takes five points as fractions of its
        // 36 degree share: one in the valley, two at the foot and two at the tip. With r at 44 the
        // valley lies near 37 and the tip near 50.
        string Gear(Point o) =>
            Round(
                .14,
                [
                    .. Enumerable
                        .Range(0, n)
                        .SelectMany(i =>
                            new[] { (-.5, .84), (-.27, .86), (-.2, 1.14), (.2, 1.14), (.27, .86) }.Select(q =>
                                Spin(o, e1, e2, (i + q.Item1) * Math.Tau / n, r * q.Item2)
                            )
                        ),
                ]
            );
        // Eleven copies moved from back to front give the gear its thickness. All the outlines are
        // painted before any fill, because a dark copy drawn between the fills would cover the
        // ones already there.
        for (int i = 10; i >= 0; i--)
        {
            p.Path(Gear(c + back * (i / 10d)), Palette.Wood[0], Ink(Palette.Wood[0], 5));
        }

        for (int i = 10; i >= 0; i--)
        {
            p.Path(Gear(c + back * (i / 10d)), Palette.At(Palette.Wood, .3 - i * .008));
        }

        p.Path(
            Gear(c),
            p.Linear(c - new Point(34, 40), c + new Point(34, 40), Palette.Wood[5], Palette.Wood[4], Palette.Wood[3], Palette.Wood[2]),
            Ink(Palette.Wood[0], 2.6)
        );
        for (int i = 0; i < 7; i++)
        {
            double a = i * .9 + .3;
            p.Line($"M{Spin(c, e1, e2, a, r * .66)}L{Spin(c, e1, e2, a + .1, r * .84)}", Palette.Wood[2], 1.7, Fade(.8));
        }
        p.Line(Ring(c, e1, e2, r * .6), Palette.Gold[0], 10);
        p.Line(Ring(c, e1, e2, r * .6), Palette.Gold[2], 7);
        p.Line(Ring(c - new Point(1, 1.4), e1, e2, r * .61), Palette.Gold[4], 2.2);
        // The nails use the radius of the brass band, .6 of r, and so sit along its middle.
        for (int i = 0; i < 6; i++)
        {
            Nail(p, Spin(c, e1, e2, i * Math.Tau / 6 + .2, r * .6), Palette.Gold);
        }

        string hole = Ring(c, e1, e2, r * .3);
        // The hole is filled dark, then the same opening moved by most of the thickness is painted
        // in grass colour and clipped to it. What stays dark at one side looks like the inner wall
        // of the hole.
        p.Path(hole, Palette.Wood[0], Ink(Palette.Wood[0], 3));
        p.Clip(hole, () => p.Path(Ring(c + back * .8, e1, e2, r * .3), Palette.Grass[2]));
        p.Line(Ring(c, e1, e2, r * .34), Palette.Wood[5], 1.8, Fade(.7));
        p.Tuft(new(44, 116), 16, Palette.Grass);
        p.Tuft(new(76, 122), 18, Palette.Grass);
        p.Tuft(new(108, 114), 16, Palette.Grass);
        p.Bloom(new(60, 118), 5.4, Palette.Coral);
        p.Bloom(new(100, 119), 4.8, Palette.Gold);
        p.Glint(new(52, 38), 10);
        return p;
    }

    // ---- cloth and rope
    private static Picture RopeCoil(int seed = 101)
    {
        var p = new Picture(150, 110, 1, 1, seed) { Anchor = new(74, 92) };
        p.Shadow(new(80, 74), 54, 20);
        p.Rope(Curve(16, new(100, 82), new(124, 78), new(134, 90), new(112, 98), new(92, 94)), 9.5);
        Point c = new(72, 72);
        // With 29 points and steps of 1/28 turn, the last point falls on the first and closes the
        // rope. Ring stops one step earlier, because its points go to a shape instead of a rope.
        Point[] Loop(Point o, double rx, double ry) =>
            [
                .. Enumerable
                    .Range(0, 29)
                    .Select(i => o + new Point(Math.Cos(i * Math.Tau / 28 + 2) * rx, Math.Sin(i * Math.Tau / 28 + 2) * ry)),
            ];
        p.Path(p.Blob(c, 40, 19, 12, 0), Palette.Wood[0]);
        // Three turns are stacked from the ground up. Each higher one is a little smaller and
        // lighter, with tones of .6, .64 and .68, and covers the upper part of the one beneath.
        foreach (var (y, rx) in new[] { (0d, 46d), (-10, 45), (-20, 43) })
        {
            p.Rope(Loop(c + new Point(1, y), rx, rx * .46), 11.5, null, .6 - y * .004);
        }
        p.Path(
            p.Blob(c + new Point(1, -20), 31, 12, 12, 0),
            p.Linear(c - new Point(30, 0), c + new Point(30, 0), Palette.Wood[0], Palette.Wood[1])
        );
        p.Rope(Loop(c + new Point(2, -23), 30, 13.4), 10.5, null, .68);
        foreach (var (x, y) in new[] { (48d, 58d), (100, 54) })
        {
            // The bands bulge away from the coil's middle at x = 74: the left one goes from 48 to
            // about 44 at its bend, the right one from 100 to about 104.
            p.Rope(Curve(10, new(x, y - 14), new(x + (x - 74) * .14, y + 8), new(x + (x - 74) * .1, y + 35)), 6, Palette.Coral, .66);
        }

        p.Tuft(new(24, 82), 13, Palette.Grass);
        p.Tuft(new(78, 98), 11, Palette.Grass, 5);
        return p;
    }

    private static Picture SailRoll(int seed = 102)
    {
        var p = new Picture(210, 140, 1, 1, seed) { Anchor = new(102, 118) };
        p.ShadowPath("M30 58L170 116L196 110L190 92L60 40Z", 6, .42);
        Point[] roll = Curve(44, new(160, 94), new(104, 68), new(44, 40));
        const double knot1 = .25,
            knot2 = .76;
        // The roll is 25 thick from its axis to its edge and is drawn in to 21 at each knot. The
        // pinch is narrow: .05 away from a knot the value is already back to about 23.5.
        double Half(double t) => 25 - 4 * Math.Exp(-Math.Pow((t - knot1) / .05, 2)) - 4 * Math.Exp(-Math.Pow((t - knot2) / .05, 2));
        // Traces a half ring around the visible side of the roll at t, from one edge to the other
        // in 13 points. The bow is zero at the edges and greatest in the middle, about 10.5 where
        // the roll is 25 thick. Math.Max keeps a rounding error from putting a negative number
        // under the root.
        Point[] Hoop(double t, double bow = .42) =>
            [
                .. Enumerable
                    .Range(0, 13)
                    .Select(i =>
                    {
                        double u = 1 - i / 6d;
                        return On(roll, Half, t, u) + Heading(roll, t) * (Half(t) * bow * Math.Sqrt(Math.Max(0, 1 - u * u)));
                    }),
            ];
        p.Tube(roll, Half, Palette.Cream, .76, 2.8, .46, 0);
        // A stripe is the area between two hoops, the second taken backwards so the outline does
        // not cross itself. Both stripes lie between the knots.
        foreach (double t in new[] { .42, .56 })
        {
            Point[] a = Hoop(t),
                b = Hoop(t + .075);
            p.Path(Picture.Poly([.. a, .. b.Reverse()]), p.Linear(a[12], a[0], Palette.Coral[4], Palette.Coral[3], Palette.Coral[1]));
        }
        p.Grain(roll, Half, Palette.Cream[1], 4, 1.9, .2);
        Point e = new(161, 94.5),
            d = new(.9, .42),
            n = d.Unit.Left;
        // The open end of the roll: an ellipse squashed to half its size along d. The spiral below
        // uses the same squash, so that it lies flat in this face.
        string Rim(double r) =>
            Picture.Soft([
                .. Enumerable
                    .Range(0, 16)
                    .Select(i => e + d * (Math.Cos(i * Math.Tau / 16) * r * .5) + n * (Math.Sin(i * Math.Tau / 16) * r)),
            ]);
        p.Path(
            Rim(25),
            p.Linear(e - new Point(20, 20), e + new Point(20, 20), Palette.Cream[5], Palette.Cream[3], Palette.Cream[2]),
            Ink(Palette.Cream[0], 2.8)
        );
        p.Line(
            Open(
                Enumerable
                    .Range(0, 60)
                    .Select(i =>
                    {
                        // Winds inwards for almost three turns while the radius falls from 21 to
                        // about 1.5, ending close to the centre.
                        double a = i * .3,
                            r = 21 - i * .33;
                        return e + d * (Math.Cos(a) * r * .5) + n * (Math.Sin(a) * r);
                    })
            ),
            Palette.Cream[1],
            2.3
        );
        foreach (double t in new[] { knot1, knot2 })
        {
            Point[] hoop = Hoop(t);
            p.Rope(hoop, 7);
            Point k = hoop[5];
            // Both bow loops get their dark stroke before either gets its light one. In a single
            // pass the second loop's dark edge would cut across the first loop near the knot.
            foreach (int s in new[] { -1, 1 })
            {
                p.Path(
                    $"M{k}C{k + new Point(s * 8, -13)} {k + new Point(s * 21, -9)} {k + new Point(s * 15, 1)}C{k + new Point(s * 12, 6)} {k + new Point(s * 5, 4)} {k}Z",
                    "none",
                    Ink(Palette.Wood[0], 7)
                );
            }

            foreach (int s in new[] { -1, 1 })
            {
                p.Path(
                    $"M{k}C{k + new Point(s * 8, -13)} {k + new Point(s * 21, -9)} {k + new Point(s * 15, 1)}C{k + new Point(s * 12, 6)} {k + new Point(s * 5, 4)} {k}Z",
                    "none",
                    Ink(Palette.Sand[3], 4)
                );
            }

            p.Path(p.Blob(k, 5, 4.6, 8, 0), Palette.Sand[4], Ink(Palette.Wood[0], 1.8));
        }
        p.Tuft(new(34, 66), 14, Palette.Grass);
        p.Tuft(new(92, 106), 14, Palette.Grass);
        p.Tuft(new(144, 124), 13, Palette.Grass);
        p.Tuft(new(172, 119), 12, Palette.Grass);
        return p;
    }

    /// <summary>The big sail of the ship, blown into a young tree.</summary>
    private static Picture TangledSail(int seed = 103)
    {
        var p = new Picture(440, 330, 3, 2, seed) { Anchor = new(186, 300) };
        p.Shadow(new(214, 256), 150, 40);
        Point[] stem = Curve(14, new(206, 236), new(202, 200), new(216, 150), new(250, 110));
        p.Tube(Curve(8, new(196, 186), new(160, 150), new(120, 120)), t => 11 - 5 * t, Palette.Wood, .58);
        p.Tube(stem, t => 18 - 8 * t, Palette.Wood, .58);
        WildTrees.Bole(p, new(206, 280), .62, 84);
        // This foliage is behind the sail. The four smaller clumps added after the ropes come in
        // front, and that makes the sail look caught in the tree.
        foreach (
            var (x, y, r, s) in new[]
            {
                (300d, 142d, 44d, -.2),
                (332, 104, 38, -.16),
                (250, 150, 44, -.22),
                (96, 118, 40, -.08),
                (292, 66, 46, -.08),
                (130, 78, 44, 0),
                (236, 48, 50, 0),
                (184, 62, 48, .05),
                (264, 102, 46, -.06),
            }
        )
        {
            p.Clump(new(x, y), r, r * .86, Palette.Oak, 20, s, 1.15, .42);
        }

        p.Beam(new(66, 206), new(372, 78), 12, Palette.Wood, .62);
        p.Disc(new(374, 77), new(1, -.42), 6.6, Palette.Wood, .5); // the yard came along
        // One outline serves for the shadow, the dark edge, the clip and the cloth itself, so
        // reshaping the sail here changes all four together.
        string sail =
            "M74 196C120 168 150 158 196 142C250 122 306 106 362 86C366 128 376 152 360 188C350 214 366 240 350 268"
            + "C334 262 322 246 306 236C288 226 272 232 254 224C236 216 222 230 202 230C182 230 170 218 150 226C134 232 116 232 104 244"
            + "C96 232 86 220 74 196Z";
        p.Path(sail, Palette.Shade, "opacity=\".28\" transform=\"translate(6 10)\"");
        p.Path(sail, Palette.Cream[3], Ink(Palette.Cream[0], 5.6));
        p.Clip(sail, () =>
        {
            p.Path(sail, p.Linear(new(90, 140), new(360, 240), "#fffdf6", "#fdf0da", "#ecd3c4"));
            // Each fold gives a starting x, a width and a lean. The start rises with x as 214 -
            // .36x, from about 174 at x = 112 to 92 at x = 338, following the slope of the sail's
            // upper edge. Folds run down to 270, and the clip trims them at the torn hem.
            foreach (var (x, w, lean) in new[] { (112d, 22d, -8d), (170, 26, -4), (232, 24, 0), (290, 26, 10), (338, 18, 8) })
            {
                p.Path(
                    $"M{x} {214 - x * .36}C{x + w * .5} {240 - x * .2} {x + lean} 220 {x + lean * 1.4 - 3} 270L{x + w + lean * 1.4} 270"
                        + $"C{x + w} 226 {x + w * 1.1} {230 - x * .2} {x} {214 - x * .36}Z",
                    "#cfae9f",
                    Fade(.42)
                );
                p.Line($"M{x - 5} {216 - x * .36}C{x - 3} 200 {x - 9 + lean} 226 {x - 8 + lean} 272", "#ffffff", 5, Fade(.75));
            }
            p.Line("M70 214C120 184 240 140 372 104", Palette.Coral[3], 9, Fade(.95));
            Point e = new(214, 186);
            for (int i = 0; i < 12; i++)
            {
                // Rays are shortened to .8 and then sheared, so the emblem climbs to the right
                // like the cloth it is painted on: the ray at angle 0 points along (.8, -.128).
                Point d = Point.Polar(i * Math.Tau / 12, .8);
                d = new(d.X, d.Y * .94 - d.X * .16);
                p.Path(Picture.Leaf(e + d * 24, e + d * (i % 2 == 0 ? 45 : 38), 6), Palette.Coral[3]);
            }
            p.Path(p.Blob(e, 17, 16.5, 12, .02), p.Radial(e - new Point(6, 7), 25, Palette.Gold[4], Palette.Gold[3], Palette.Gold[2]));
            p.Path(
                "M300 160l24 -7l4 25l-24 7z",
                Palette.Teal[3],
                $"stroke=\"{Palette.Teal[0]}\" stroke-width=\"2.2\" stroke-dasharray=\"4 3\""
            );
        });
        p.Rope(Curve(16, new(78, 200), new(48, 222), new(62, 252), new(38, 268), new(58, 280), new(84, 274)), 6);
        p.Rope(Curve(12, new(352, 92), new(382, 130), new(368, 172), new(388, 204)), 6);
        // The ties are centred close to the yard's line, so they must move with it: at x = 206 the
        // beam drawn from (66, 206) to (372, 78) passes at about 147.
        foreach (var (x, y) in new[] { (130d, 178d), (206, 147), (286, 115) })
        {
            p.Rope([new(x - 4, y - 10), new(x + 4, y + 12)], 5);
        }

        foreach (var (x, y, r, s) in new[] { (104d, 152d, 22d, .06), (262, 92, 27, .1), (330, 70, 24, -.04), (178, 112, 24, .12) })
        {
            p.Clump(new(x, y), r, r * .8, Palette.Oak, 18, s, 1.1, .42);
        }

        foreach (var (x, y) in new[] { (166d, 279d), (202, 287), (236, 280), (342, 270), (360, 266) })
        {
            p.Tuft(new(x, y), 16, Palette.Grass);
        }

        p.Bloom(new(222, 286), 6, Palette.Coral);
        p.Bloom(new(152, 280), 6, Palette.Gold);
        return p;
    }

    // ---- small things of great worth
    private static Picture Compass(int seed = 104)
    {
        var p = new Picture(150, 120, 1, 1, seed) { Anchor = new(72, 98) };
        // Sand and shade are collected in one group with the id shadow. The other builders get
        // their ground shadow from Shadow or ShadowPath.
        p.Group("id=\"shadow\"", () =>
        {
            SandPatch(p, new(76, 78), 58, 22);
            p.Path(p.Blob(new(88, 80), 42, 15), Palette.Shade, $"opacity=\".4\" {p.Blur(4)}");
        });
        // Two sets of axes describe the two halves: the case lies almost flat, with a short second
        // axis, and the open lid leans up. The lid is painted first because it stands behind the
        // case.
        Point c = new(66, 66),
            e1 = new(1, .1),
            e2 = new(-.06, -.62);
        Point lid = new(98, 36),
            l1 = new(.78, .34),
            l2 = new(.3, -.9); // the lid stands open behind
        p.Path(Ring(lid + new Point(4, 0), l1, l2, 30), Palette.Gold[1], Ink(Palette.Gold[0], 5));
        p.Path(
            Ring(lid, l1, l2, 30),
            p.Linear(lid - new Point(20, 24), lid + new Point(24, 24), Palette.Gold[5], Palette.Gold[3], Palette.Gold[2]),
            Ink(Palette.Gold[0], 2.4)
        );
        p.Path(
            Ring(lid, l1, l2, 23),
            p.Linear(lid - new Point(16, 20), lid + new Point(18, 20), Palette.Gold[2], Palette.Gold[3]),
            Ink(Palette.Gold[1], 2)
        );
        for (int i = 0; i < 8; i++)
        {
            p.Path(
                Round(
                    .1,
                    Spin(lid, l1, l2, i * Math.Tau / 8 - .3, 6),
                    Spin(lid, l1, l2, i * Math.Tau / 8, i % 2 == 0 ? 19 : 13),
                    Spin(lid, l1, l2, i * Math.Tau / 8 + .3, 6)
                ),
                Palette.Gold[5],
                Fade(.85)
            );
        }

        // Seven rings, from 12 below the rim up to the rim itself, build the side of the case.
        // Only the lowest carries the thick outline, and the shade lightens in two steps towards
        // the top.
        for (int i = 6; i >= 0; i--)
        {
            p.Path(
                Ring(c + new Point(0, i * 2), e1, e2, 41),
                i == 6 ? Palette.Gold[0] : Palette.Gold[i > 3 ? 1 : 2],
                i == 6 ? Ink(Palette.Gold[0], 5.4) : ""
            );
        }

        p.Path(
            Ring(c, e1, e2, 41),
            p.Linear(c - new Point(36, 20), c + new Point(36, 20), Palette.Gold[5], Palette.Gold[3], Palette.Gold[4], Palette.Gold[2]),
            Ink(Palette.Gold[0], 2)
        );
        p.Path(
            Ring(c, e1, e2, 32.5),
            p.Radial(c - new Point(8, 8), 44, "#fffdf4", Palette.Cream[4], Palette.Cream[2]),
            Ink(Palette.Gold[0], 2.6)
        );
        // Even marks are the four main directions and are longer and thicker than the odd ones
        // between them.
        for (int i = 0; i < 8; i++)
        {
            p.Line(
                $"M{Spin(c, e1, e2, i * Math.Tau / 8, 27)}L{Spin(c, e1, e2, i * Math.Tau / 8, i % 2 == 0 ? 21 : 24)}",
                Palette.Wood[1],
                i % 2 == 0 ? 3 : 2
            );
        }

        double way = .9;
        // Points 0 and 2 are the two tips, and 1 and 3 are the shoulders a quarter turn to either
        // side, 6.5 from the centre. The two coloured triangles share the line between the
        // shoulders.
        Point[] needle =
        [
            Spin(c, e1, e2, way, 26),
            Spin(c, e1, e2, way + 1.57, 6.5),
            Spin(c, e1, e2, way + 3.14, 26),
            Spin(c, e1, e2, way - 1.57, 6.5),
        ];
        p.Path(Picture.Poly(needle[1], needle[2], needle[3]), Palette.Teal[2], Ink(Palette.Teal[0], 1.8));
        p.Path(Picture.Poly(needle[1], needle[0], needle[3]), Palette.Coral[2], Ink(Palette.Coral[0], 1.8));
        p.Path(p.Blob(c, 4.4, 3.4, 8, 0), Palette.Gold[4], Ink(Palette.Gold[0], 1.6));
        p.Path(
            Picture.Soft([Spin(c, e1, e2, 1.9, 30), Spin(c, e1, e2, 2.5, 30), Spin(c, e1, e2, 3.1, 30), Spin(c, e1, e2, 2.5, 18)]),
            "#ffffff",
            Fade(.75)
        );
        // This sand is drawn over the finished case, so that its lower edge seems to have sunk in.
        p.Path(
            "M6 92C18 76 34 78 46 90C62 100 84 98 100 86C116 78 132 84 142 96C132 110 24 112 6 92Z",
            p.Linear(new(20, 80), new(110, 108), Palette.Sand[5], Palette.Sand[3], Palette.Sand[2])
        );
        p.Line("M14 88C24 79 34 80 45 91C62 101 85 99 101 87C110 82 120 82 130 88", Palette.Sand[5], 2.4);
        p.Line("M34 101q10 4 22 2M92 101q12 1 22 -4", Palette.Sand[1], 1.8, Fade(.7));
        p.Glint(new(86, 12), 15);
        p.Glint(new(34, 52), 10);
        foreach (var (x, y) in new[] { (40d, 94d), (92, 94), (62, 99) })
        {
            p.Path(p.Blob(new(x, y), 2, 1.5, 6), Palette.Sand[0]);
        }

        return p;
    }

    private static Picture NestBox(int seed = 105)
    {
        var p = new Picture(160, 160, 1, 1, seed) { Anchor = new(80, 136) };
        double a0 = .08,
            a1 = .96,
            b0 = .14,
            b1 = .8,
            h = 68,
            low = 58;
        p.Shadow(new(92, 114), 60, 20);
        // The box is 68 high at b0 but only 58 at b1, so the right side is a sloping quad written
        // out by hand. Both sides begin at height 7, which leaves room for the feet.
        Point[] L = p.FaceL(a0, a1, b0, 7, h),
            R = [p.Iso(a0, b0, h), p.Iso(a0, b1, low), p.Iso(a0, b1, 7), p.Iso(a0, b0, 7)];
        // Feet reach from -2 to 10 and are painted before the walls, whose lower edge at 7 hides
        // their tops.
        foreach (var (a, b) in new[] { (a1 - .07, b0 + .06), (a0 + .06, b1 - .08), (a0 + .07, b0 + .06) })
        {
            p.Beam(p.Iso(a, b, -2), p.Iso(a, b, 10), 10, Palette.Wood, .44);
        }

        p.Path(Round(.04, L[0], L[3], L[2], R[2], R[1], R[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5));
        p.Boards(L, 5, Palette.Wood, .76);
        p.Boards(R, 4, Palette.Wood, .46);
        // Places points by fractions of the front wall, so the round opening and the straw take on
        // the wall's slant.
        Point At(double x, double y) => p.Quad(L, x, y);
        string door = Picture.Soft([
            .. Enumerable.Range(0, 16).Select(i => At(.5 + Math.Cos(i * Math.Tau / 16) * .32, .54 + Math.Sin(i * Math.Tau / 16) * .36)),
        ]);
        p.Path(door, Palette.Wood[0], Ink(Palette.Wood[0], 10));
        p.Path(door, p.Linear(At(.5, .2), At(.5, .8), Palette.Wood[0], Palette.Wood[1]), Ink(Palette.Wood[4], 6));
        // Straw lies along the bottom of the opening and rises at both ends through the u * u
        // term, as the opening does. Later straws are lighter by up to about .3, which puts the
        // brightest ones on top.
        for (int i = 0; i < 46; i++)
        {
            double u = p.Between(-1, 1);
            Point c = At(.5 + u * .27, .74 + p.Between(-.06, .12) - u * u * .08),
                d = Point.Polar(p.Between(-.5, 3.6), p.Between(7, 13));
            p.Path(Picture.Leaf(c - d * .5, c + d, 2.3, 2), Palette.At(Palette.Gold, p.Between(.4, .62) + i / 46d * .3));
        }
        // The roof stands out beyond all four walls and keeps their slope. Its corners run from
        // the back left around to the front left, so entries 3 and 2 form the front eave and 2 and
        // 1 the right one.
        Point[] roof =
        [
            p.Iso(a1 + .1, b1 + .12, low + 2),
            p.Iso(a0 - .1, b1 + .12, low + 2),
            p.Iso(a0 - .1, b0 - .12, h + 3),
            p.Iso(a1 + .1, b0 - .12, h + 3),
        ];
        Point down = new(0, 8);
        // The shade below the eaves starts at the roof's edge and is 17 deep at the front; the
        // slab painted next, 8 thick, covers its upper part.
        p.Path(
            Picture.Poly(roof[3], roof[2], roof[2] + new Point(0, 17), roof[3] + new Point(0, 17))
                + Picture.Poly(roof[2], roof[1], roof[1] + new Point(0, 15), roof[2] + new Point(0, 17)),
            Palette.Shade,
            Fade(.3)
        );
        p.Path(
            Picture.Poly(roof[0], roof[1], roof[1] + down, roof[2] + down, roof[3] + down, roof[3]),
            Palette.Coral[0],
            Ink(Palette.Coral[0], 4.6)
        );
        p.Path(
            Picture.Poly(roof[3], roof[2], roof[2] + down, roof[3] + down),
            p.Linear(roof[3], roof[2], Palette.Coral[4], Palette.Coral[3])
        );
        p.Path(Picture.Poly(roof[2], roof[1], roof[1] + down, roof[2] + down), Palette.Coral[1]);
        p.Boards(roof, 6, Palette.Coral, .76);
        Point f = p.Iso(.62, b0 - .3) + new Point(0, 3);
        p.Path(Picture.Leaf(f + new Point(6, 3), f + new Point(-22, -8), 7, 3), "#ffffff", Ink(Palette.Cream[0], 1.8));
        p.Line($"M{f + new Point(12, 6)}Q{f + new Point(-6, 0)} {f + new Point(-17, -6)}", Palette.Cream[1], 1.7);
        p.Tuft(p.Iso(a1 + .04, b0) + new Point(0, 4), 14, Palette.Grass);
        p.Tuft(p.Iso(a0, b0 - .04) + new Point(2, 5), 13, Palette.Grass);
        p.Tuft(p.Iso(a0 - .04, b1) + new Point(0, 3), 14, Palette.Grass);
        return p;
    }

    private static Picture LogBook(int seed = 106)
    {
        var p = new Picture(160, 130, 1, 1, seed) { Anchor = new(80, 108) };
        p.Shadow(new(88, 90), 56, 19);
        p.Boulder(new(80, 94), 112, 42, Palette.Stone, 0, .9); // a flat stone is its desk
        // The book is spanned by its near bottom corner, two edges going back to the left and
        // right, and its thickness of 15. Pages, covers and lettering all derive from these.
        Point o = new(82, 80),
            a = new(-50, -20),
            b = new(42, -23),
            u = new(0, -15);
        // Paints one cover, moved by z. It reaches 5 percent beyond the pages on the far sides,
        // and its near corner drops by 2. The book is put together from below: bottom cover,
        // pages, then top cover.
        void Cover(Point z, string[] r, double k)
        {
            Point[] q = [o + a * 1.05 + z, o + a * 1.05 + b * 1.05 + z, o + b * 1.05 + z, o + z + new Point(0, 2)];
            p.Path(
                Round(.06, [.. q, q[3] + new Point(0, 0)]),
                p.Linear(q[0], q[2], Palette.At(r, k + .16), Palette.At(r, k), Palette.At(r, k - .12)),
                Ink(r[0], 3)
            );
        }
        Cover(new Point(0, 2), Palette.Coral, .36);
        p.Path(Picture.Poly(o + a, o, o + u, o + a + u), p.Linear(o + a, o, Palette.Cream[5], Palette.Cream[3]));
        p.Path(Picture.Poly(o, o + b, o + b + u, o + u), p.Linear(o, o + b, Palette.Cream[2], Palette.Cream[1]));
        // Four lines at fifths of the thickness, 3 apart, divide each side of the block into
        // pages.
        for (int i = 1; i < 5; i++)
        {
            p.Line($"M{o + a + u * (i / 5d)}L{o + u * (i / 5d)}", Palette.Cream[1], 1.1);
            p.Line($"M{o + u * (i / 5d)}L{o + b + u * (i / 5d)}", Palette.Cream[0], 1.1);
        }
        Cover(u + new Point(0, -1), Palette.Coral, .56);
        // Gives points on the upper cover by fractions of its two edges. The shift must match the
        // one passed to the upper Cover call, or the gold work would float off the leather.
        Point At(double s, double t) => o + a * s + b * t + u + new Point(0, -1);
        p.Line($"M{At(.07, .09)}L{At(.95, .09)}L{At(.95, .93)}L{At(.07, .93)}Z", Palette.Gold[3], 2.4);
        Point m = At(.5, .52),
            e1 = new(.8, -.42),
            e2 = new(-.9, -.36);
        for (int i = 0; i < 8; i++)
        {
            p.Path(
                Round(
                    .1,
                    Spin(m, e1, e2, i * Math.Tau / 8 - .35, 6),
                    Spin(m, e1, e2, i * Math.Tau / 8, i % 2 == 0 ? 17 : 12),
                    Spin(m, e1, e2, i * Math.Tau / 8 + .35, 6)
                ),
                Palette.Gold[i is 2 or 3 or 4 ? 5 : 3],
                Ink(Palette.Gold[0], 1.2)
            );
        }

        p.Path(Ring(m, e1, e2, 6.5, 12), Palette.Gold[4], Ink(Palette.Gold[0], 1.4));
        p.Path(
            $"M{o + a * .3 + u * .5}l-4 18l7 -3l5 6l2 -18z",
            p.Linear(o, o + new Point(0, 20), Palette.Teal[4], Palette.Teal[2]),
            Ink(Palette.Teal[0], 1.8)
        );
        Point f = At(.12, .8);
        p.Path(
            Picture.Leaf(f + new Point(3, -6), f + new Point(24, -54), 9, -4),
            p.Linear(f, f + new Point(20, -50), "#ffffff", "#eef6ff", Palette.Teal[4]),
            Ink(Palette.Teal[0], 1.8)
        );
        p.Line($"M{f}Q{f + new Point(8, -24)} {f + new Point(22, -48)}", Palette.Cream[0], 2);
        p.Tuft(new(28, 98), 14, Palette.Grass);
        p.Tuft(new(84, 106), 11, Palette.Grass, 5);
        p.Tuft(new(134, 98), 13, Palette.Grass);
        return p;
    }

    private static Picture Lantern(int seed = 107)
    {
        var p = new Picture(150, 190, 1, 1, seed) { Anchor = new(74, 166) };
        p.Shadow(new(80, 150), 44, 16);
        Point[] post = Curve(16, new(48, 154), new(43, 104), new(47, 52), new(66, 24), new(92, 26));
        // Half the thickness of the post: it flares to 12 at the foot, is about 9.3 a tenth of the
        // way up and ends at 4. The eighth power limits the flare to the lowest part.
        double Half(double t) => 8 - 4 * t + 4 * Math.Pow(1 - t, 8);
        Point c = new(92, 82);
        // The glow is painted before the post, so that the post and the lamp stand in front of it.
        p.Path(p.Blob(c, 58, 56, 10, 0), p.Radial(c, 58, "#ffe9a0@0.62", "#ffd060@0.22", "#ffd060@0"));
        p.Tube(post, Half, Palette.Wood, .58, 2.5, .4);
        p.Grain(post, Half, Palette.Wood[1], 4);
        p.Tube(Curve(6, new(44, 92), new(56, 76), new(62, 54)), _ => 3.6, Palette.Wood, .5, 2);
        // The lamp hangs from the end of the post at x = 92. Its parts are in fixed picture
        // coordinates around that line, so moving the end of the post means moving all of them.
        p.Line($"M{new Point(92, 28)}L{new Point(92, 40)}", Palette.Wood[0], 4.4);
        p.Line("M78 56A14 15 0 0 1 106 56", Palette.Gold[0], 6);
        p.Line("M78 56A14 15 0 0 1 106 56", Palette.Gold[3], 3);
        p.Path(
            "M74 68L110 68L113 104L71 104Z",
            p.Radial(new(91, 90), 27, "#fffde4", "#ffe27a", "#ffb733", "#ee8f1f"),
            Ink(Palette.Gold[0], 2.8)
        );
        p.Path("M91 78C99 88 100 95 92 100C83 96 84 88 91 78Z", "#ffffff");
        p.Path("M78 72L84 72L82 98L76 98Z", "#ffffff", Fade(.65));
        // The two corner bars lean outwards, from 72.5 to 70 and from 111.5 to 114, to follow the
        // glass as it widens downwards. The roof and base come later and cover their ends.
        foreach (double x in new[] { 72.5, 111.5 })
        {
            p.Line($"M{x} 68L{(x < 90 ? 70 : 114)} 105", Palette.Teal[1], 4.4);
        }

        p.Line("M92 68L92 75M92 101L92 105", Palette.Teal[1], 3);
        p.Path(
            "M66 70Q72 52 92 50Q112 52 118 70Q92 77 66 70Z",
            p.Linear(new(68, 52), new(116, 72), Palette.Teal[4], Palette.Teal[3], Palette.Teal[1]),
            Ink(Palette.Teal[0], 2.8)
        );
        p.Line("M74 65Q79 57 90 55", "#ffffff", 2.6, Fade(.75));
        p.Path(
            "M66 104Q92 111 118 104L115 116Q92 123 69 116Z",
            p.Linear(new(66, 104), new(118, 118), Palette.Teal[4], Palette.Teal[2], Palette.Teal[1]),
            Ink(Palette.Teal[0], 2.8)
        );
        p.Path(p.Blob(new(92, 49), 5, 4.4, 8, 0), Palette.Gold[3], Ink(Palette.Gold[0], 1.8));
        p.Boulder(new(62, 156), 28, 20, Palette.Stone, 0, .2, 2.2);
        p.Boulder(new(32, 156), 22, 16, Palette.Stone, 0, 0, 2.2);
        p.Tuft(new(46, 162), 15, Palette.Grass);
        p.Tuft(new(76, 160), 12, Palette.Grass);
        p.Bloom(new(34, 163), 5, Palette.Gold);
        return p;
    }
}
