/*
 * Paints torn, rolled and tangled cloth, rope and a crate, one new Picture per call of an entry in
 * Pictures. Most methods first set up a small local mapping, such as a point on the net or a hoop
 * around the roll, and place the details through it, so that these follow the bent or slanted
 * shape. Shadows and dark outlines come first, then bodies, then lashings, weed and grass that
 * hide joints and ends. TangledSail also serves the tree without its sail, and otherwise hands its
 * picture to Sail halfway through, between the rear and the front leaves.
 */
using BrindleCove.ArtBrush.Plants;
using static BrindleCove.ArtBrush.Finds.FindsKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>Nets, sails, ropes and crates that were washed ashore.</summary>
public static class Cargo
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["torn-net"] = () => TornNet(),
        ["washed-crate"] = () => WashedCrate(),
        ["tangled-sail"] = () => TangledSail(),
        ["sail-tree"] = () => TangledSail(isFree: true),
        ["rope-coil"] = () => RopeCoil(),
        ["sail-roll"] = () => SailRoll(),
    };

    /// <summary>A net between two stakes; its corks still want to swim.</summary>
    private static Picture TornNet(int seed = 97)
    {
        var p = new Picture(230, 180, 1, 1, seed) { Anchor = new(116, 156) };
        p.Shadow(new(122, 134), 84, 23, .38);
        // Where the net is tied to the stakes. The upper edge of the net and the lashings both
        // start from these two points.
        Point l = new(30, 44),
            r = new(196, 62);
        Point[] post = Curve(6, new(34, 118), new(29, 70), new(32, 26)),
            post2 = Curve(6, new(192, 144), new(197, 90), new(193, 44));
        foreach (var q in new[] { post, post2 })
        {
            // Stakes narrow from 8.5 at the foot to 6.5 at the top. The grain uses a width smaller
            // by .5, and the disc of 6.4 closes the upper end.
            p.Tube(q, t => 8.5 - 2 * t, Palette.Grey, .6, 2.4, .4);
            p.Grain(q, t => 8 - 2 * t, Palette.Grey[1], 3);
            p.Disc(q[^1], new(0, -1), 6.4, Palette.Grey, .45);
        }
        // Maps net coordinates to the canvas: u runs from the left stake to the right one, v from
        // the upper rope (0) to the lower (1). The upper edge sags by 26 at most, at u .5, the
        // lower one ripples by 5, and the sine sways points sideways by up to 4. N(.5, 0) is (113,
        // 53 + 26) plus a sway of 3.6, so about (116.6, 79).
        Point N(double u, double v)
        {
            Point top = Point.Mix(l, r, u) + new Point(0, 26 * 4 * u * (1 - u)),
                low = Point.Mix(new(16, 124), new(206, 150), u) + new Point(0, -5 * Math.Sin(u * 19));
            return Point.Mix(top, low, v) + new Point(Math.Sin(v * 3 + u * 4) * 4, 0);
        }
        // The tear is an ellipse in net coordinates, from u .45 to .79 and v .30 to .82, so it
        // bends with the net.
        bool Hole(double u, double v) => Math.Pow((u - .62) / .17, 2) + Math.Pow((v - .56) / .26, 2) < 1;
        int cols = 13,
            rows = 6;
        var mesh = new System.Text.StringBuilder();
        // Each i is one slanting cord in either direction, stepping one column per row. Starting
        // below zero catches cords that enter from the side further down: i = -5 has only its last
        // step inside, from u 0 to 1/13 in row 5.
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
                    // Steps outside the net are dropped; the slack of .001 keeps those that miss 0
                    // or 1 merely by rounding. The tear is tested at the middle of a step, so
                    // cords end in loose stubs around it.
                    if (Math.Min(u0, u1) < -.001 || Math.Max(u0, u1) > 1.001 || Hole((u0 + u1) / 2, (v0 + v1) / 2))
                    {
                        continue;
                    }

                    mesh.Append($"M{N(u0, v0)}L{N(u1, v1)}");
                }
            }
        }

        // Runs along the upper edge from left to right and back along the lower one, so the
        // outline does not cross itself.
        p.Path(
            Picture.Poly([
                .. Enumerable.Range(0, 13).Select(i => N(i / 12d, 0)),
                .. Enumerable.Range(0, 13).Select(i => N(1 - i / 12d, 1)),
            ]),
            Palette.Shade,
            Fade(.13)
        );
        // The whole mesh is stroked dark and then thinner and light. Doing both per cord would let
        // the dark edge of a later cord cut through earlier ones.
        p.Line(mesh.ToString(), Palette.Wood[1], 4.2);
        p.Line(mesh.ToString(), Palette.Sand[3], 2.1);
        Point[] top = [.. Enumerable.Range(0, 17).Select(i => N(i / 16d, 0))],
            low = [.. Enumerable.Range(0, 17).Select(i => N(i / 16d, 1))];
        // The ropes go over the mesh and hide where its cords end.
        p.Rope(low, 4.6);
        p.Rope(top, 6);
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
        // Two turns of rope, 6 apart, bind each upper corner. They are wider than the stake and
        // painted after the net, so it looks tied on.
        foreach (Point q in new[] { l, r })
        {
            p.Rope([q + new Point(-8, 0), q + new Point(8, 3)], 5);
            p.Rope([q + new Point(-8, 6), q + new Point(8, 9)], 5);
        }
        // At u .3 the starfish sits well left of the tear, which begins at .45, so there are cords
        // behind it.
        BeachFinds.Starfish(p, N(.3, .56), 13);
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
        // The three faces in view share the same bounds and height, so their edges meet. Change
        // the bounds above, not a single face.
        Point[] L = p.FaceL(a0, a1, b0, 0, h),
            R = p.FaceR(b0, b1, a0, 0, h),
            T = p.Top(a0, a1, b0, b1, h);
        p.Path(Round(.04, L[3], L[2], R[2], R[1], T[1], T[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5.4));
        p.Boards(L, 4, Palette.Wood, .7, true);
        p.Boards(R, 4, Palette.Wood, .44, true);
        p.Boards(T, 5, Palette.Wood, .84);
        // One board is gone
        p.Path(Picture.Poly(p.Quad(T, .62, .3), p.Quad(T, .8, .34), p.Quad(T, .8, .98), p.Quad(T, .61, .9)), Palette.Wood[0]);
        // Frames both side faces, the darker one first, so that the beams of the lighter face lie
        // on top at the shared corner.
        foreach (var (f, k) in new[] { (R, .5), (L, .78) })
        {
            // Brace, uprights and rails are laid in this order, each a little lighter, so the
            // later ones cover the ends of the earlier.
            p.Beam(p.Quad(f, .06, .9), p.Quad(f, .94, .1), 10, Palette.Wood, k);
            foreach (double u in new[] { .06, .94 })
            {
                p.Beam(p.Quad(f, u, .03), p.Quad(f, u, .97), 10, Palette.Wood, k + .02);
            }

            foreach (double v in new[] { .07, .93 })
            {
                p.Beam(p.Quad(f, .04, v), p.Quad(f, .96, v), 10, Palette.Wood, k + .04);
            }

            // The nails use the same fractions as the uprights (.06, .94) and rails (.07, .93),
            // which puts them where those cross. Move both together.
            foreach (double u in new[] { .06, .94 })
            {
                foreach (double v in new[] { .07, .93 })
                {
                    Nail(p, p.Quad(f, u, v));
                }
            }
        }
        p.Beam(T[3], T[2], 9, Palette.Wood, .88);
        p.Beam(T[2], T[1], 9, Palette.Wood, .6);
        // The middle of the face is also the middle of the brace, which runs from (.06, .9) to
        // (.94, .1), so the badge covers it there. Its parts are measured in canvas units and do
        // not slant with the face.
        Point s = p.Quad(L, .5, .5);
        p.Path(p.Blob(s, 16, 16, 12, 0), Palette.Cream[4], Ink(Palette.Wood[0], 2.2));
        for (int i = 0; i < 8; i++)
        {
            p.Path(Picture.Leaf(s + Point.Polar(i * Math.Tau / 8, 5.5), s + Point.Polar(i * Math.Tau / 8, 13), 2.8), Palette.Coral[3]);
        }

        p.Path(p.Blob(s, 5, 5, 9, 0), Palette.Gold[3]);
        BeachFinds.Starfish(p, p.Quad(T, .3, .5), 13);
        Weed(p, p.Iso(.96, .06), 20);
        Weed(p, p.Iso(.04, .5) + new Point(4, 2), 17);
        p.Tuft(p.Iso(.1, 0) + new Point(0, 3), 11, Palette.Grass, 5);
        return p;
    }

    // ---- cloth and rope
    private static Picture RopeCoil(int seed = 101)
    {
        var p = new Picture(150, 110, 1, 1, seed) { Anchor = new(74, 92) };
        p.Shadow(new(80, 74), 54, 20);
        // The loose end comes first so that the coil hides where it begins.
        p.Rope(Curve(16, new(100, 82), new(124, 78), new(134, 90), new(112, 98), new(92, 94)), 9.5);
        Point c = new(72, 72);
        // Takes 29 points over 28 steps, so the last one falls on the first and the loop closes.
        // The offset of 2 rad puts that seam at the front, left of the middle.
        Point[] Loop(Point o, double rx, double ry) =>
            [
                .. Enumerable
                    .Range(0, 29)
                    .Select(i => o + new Point(Math.Cos(i * Math.Tau / 28 + 2) * rx, Math.Sin(i * Math.Tau / 28 + 2) * ry)),
            ];
        p.Path(p.Blob(c, 40, 19, 12, 0), Palette.Wood[0]);
        // Builds the coil from the ground up. The turns are 10 apart but 11.5 thick, so they
        // overlap without gaps. Since y is negative going up, the tone climbs from .6 to .64 and
        // .68.
        foreach (var (y, rx) in new[] { (0d, 46d), (-10, 45), (-20, 43) })
        {
            p.Rope(Loop(c + new Point(1, y), rx, rx * .46), 11.5, null, .6 - y * .004);
        }
        // Darkens the inside of the top turn; the smaller loop that follows then looks like one
        // sunk into it.
        p.Path(
            p.Blob(c + new Point(1, -20), 31, 12, 12, 0),
            p.Linear(c - new Point(30, 0), c + new Point(30, 0), Palette.Wood[0], Palette.Wood[1])
        );
        p.Rope(Loop(c + new Point(2, -23), 30, 13.4), 10.5, null, .68);
        // Ties across the front bulge away from x 74, the middle of the picture's coil: the left
        // one goes from 48 to about 44.4, the right one from 100 to 103.6.
        foreach (var (x, y) in new[] { (48d, 58d), (100, 54) })
        {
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
        // The roll starts at the right, so t 0 is the end whose spiral is seen.
        Point[] roll = Curve(44, new(160, 94), new(104, 68), new(44, 40));
        const double knot1 = .25,
            knot2 = .76;
        // Half the thickness of the roll: 25, pinched to 21 at the two knots. At .05 to either
        // side of a knot the dip has already shrunk from 4 to about 1.5. The ropes are placed by
        // the same constants, so they sit in the dips.
        double Half(double t) => 25 - 4 * Math.Exp(-Math.Pow((t - knot1) / .05, 2)) - 4 * Math.Exp(-Math.Pow((t - knot2) / .05, 2));
        // Points of a line around the roll at t, from one edge (u = 1) to the other (u = -1). The
        // middle is pushed along the roll by Half * bow, about 10.5 where it is 25 thick, and the
        // edges not at all, which makes it look round. Math.Max keeps the root from turning into
        // NaN should rounding push u * u over 1.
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
        // Two coloured bands, each .075 long, lie between the knots. The second hoop is reversed
        // so that the polygon goes around the band instead of crossing itself.
        foreach (double t in new[] { .42, .56 })
        {
            Point[] a = Hoop(t),
                b = Hoop(t + .075);
            p.Path(Picture.Poly([.. a, .. b.Reverse()]), p.Linear(a[12], a[0], Palette.Coral[4], Palette.Coral[3], Palette.Coral[1]));
        }
        p.Grain(roll, Half, Palette.Cream[1], 4, 1.9, .2);
        // The open end of the roll: e is its centre, d points along the roll and n across it.
        Point e = new(161, 94.5),
            d = new(.9, .42),
            n = d.Unit.Left;
        // An ellipse half as wide along d as along n, which shows the round end at an angle.
        // Rim(25) matches the thickness of the roll at t 0.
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
        // The rolled layers: nearly three turns inwards (59 * .3 = 17.7 rad) while r falls from 21
        // to about 1.5. Past 63 steps r would drop below zero and the line would swing out on the
        // other side.
        p.Line(
            Open(
                Enumerable
                    .Range(0, 60)
                    .Select(i =>
                    {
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
            // Point 5 of 13 lies just beside the middle of the hoop; the bow is tied there.
            Point k = hoop[5];
            // Both loops get their dark edge before either gets its light strand, so the edge of
            // one never cuts the strand of the other.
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

    /// <summary>The big sail of the ship, blown into a young tree; or the tree, once it is rid of it.</summary>
    private static Picture TangledSail(bool isFree = false, int seed = 103)
    {
        // Both versions share canvas, anchor, branches and most of the leaves, so one can take the
        // place of the other without the tree shifting.
        var p = new Picture(440, 330, 3, 2, seed) { Anchor = new(186, 300) };
        p.Shadow(new(214, 256), 150, 40);
        Point[] stem = Curve(14, new(206, 236), new(202, 200), new(216, 150), new(250, 110));
        p.Tube(Curve(8, new(196, 186), new(160, 150), new(120, 120)), t => 11 - 5 * t, Palette.Wood, .58);
        p.Tube(stem, t => 18 - 8 * t, Palette.Wood, .58);
        BroadTrees.Bole(p, new(206, 280), .62, isFree ? 150 : 84);
        // The rear crown. It must come before the sail, which hangs in front of it.
        foreach (var (x, y, r, s) in new[]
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

        // The free tree gets one more clump of leaves where the sail would otherwise cover the
        // middle.
        if (isFree)
        {
            p.Clump(new(204, 122), 50, 40, Palette.Oak, 20, .04, 1.15, .42);
        }
        else
        {
            Sail(p);
        }

        // These smaller clumps come after the sail and overlap it, which makes it look caught in
        // the tree.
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

    /// <summary>
    /// Paints the sail and its yard onto a picture the caller owns, over whatever is there already.
    /// The coordinates are fixed to the canvas of TangledSail.
    /// </summary>
    private static void Sail(Picture p)
    {
        p.Beam(new(66, 206), new(372, 78), 12, Palette.Wood, .62);
        p.Disc(new(374, 77), new(1, -.42), 6.6, Palette.Wood, .5); // the yard came along
        // One closed outline serves as shadow, edge, clip and cloth, so a change of shape here
        // reaches all four. Its first curves, from (74, 196) to (362, 86), run along the yard.
        string sail =
            "M74 196C120 168 150 158 196 142C250 122 306 106 362 86C366 128 376 152 360 188C350 214 366 240 350 268"
            + "C334 262 322 246 306 236C288 226 272 232 254 224C236 216 222 230 202 230C182 230 170 218 150 226C134 232 116 232 104 244"
            + "C96 232 86 220 74 196Z";
        p.Path(sail, Palette.Shade, "opacity=\".28\" transform=\"translate(6 10)\"");
        // The thick edge is stroked outside the clip, which would cut off its outer half.
        p.Path(sail, Palette.Cream[3], Ink(Palette.Cream[0], 5.6));
        // Inside the clip, folds and stripe may overrun the cloth; what falls outside the outline
        // is cut away.
        p.Clip(sail, () =>
        {
            p.Path(sail, p.Linear(new(90, 140), new(360, 240), "#fffdf6", "#fdf0da", "#ecd3c4"));
            // Each fold starts at 214 - x * .36, rising with the slanted yard: about y 174 at x
            // 112 and y 92 at x 338. lean shifts the lower end, to the left for the first folds
            // and to the right for the last, so they fan out.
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
                Point d = Point.Polar(i * Math.Tau / 12, .8);
                // Squeezes and shears the ray so that the emblem climbs to the right with the
                // cloth: (.8, 0) becomes (.8, -.128).
                d = new(d.X, d.Y * .94 - d.X * .16);
                p.Path(Picture.Leaf(e + d * 24, e + d * (i % 2 == 0 ? 45 : 38), 6), Palette.Coral[3]);
            }
            p.Path(p.Blob(e, 17, 16.5, 12, .02), p.Radial(e - new Point(6, 7), 25, Palette.Gold[4], Palette.Gold[3], Palette.Gold[2]));
            // The dashed stroke stands for stitches around a patch, so the attributes are written
            // out instead of using Ink.
            p.Path(
                "M300 160l24 -7l4 25l-24 7z",
                Palette.Teal[3],
                $"stroke=\"{Palette.Teal[0]}\" stroke-width=\"2.2\" stroke-dasharray=\"4 3\""
            );
        });
        // Loose ropes are drawn after the clip has ended because they hang beyond the cloth.
        p.Rope(Curve(16, new(78, 200), new(48, 222), new(62, 252), new(38, 268), new(58, 280), new(84, 274)), 6);
        p.Rope(Curve(12, new(352, 92), new(382, 130), new(368, 172), new(388, 204)), 6);
        // The lashings sit on the line of the yard: at x 206 it passes y 147.
        foreach (var (x, y) in new[] { (130d, 178d), (206, 147), (286, 115) })
        {
            p.Rope([new(x - 4, y - 10), new(x + 4, y + 12)], 5);
        }
    }
}
