/*
 * Draws a collapsed hay cart and a mill gear. Both build round shapes with Spin and Ring from a
 * centre and two plane vectors, and those vectors alone decide whether a wheel stands or lies.
 * Thickness is made by painting the shape again at an offset behind the front one. Painting runs
 * from back to front, so the far wheel comes before the bed and the hay before the sides that hold
 * it in.
 */
using static BrindleCove.ArtBrush.Finds.FindsKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>What has turned once: a cart and a gear of the mill.</summary>
public static class Wheels
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["broken-cart"] = () => BrokenCart(),
        ["mill-gear"] = () => MillGear(),
    };

    /// <summary>
    /// The plane of the upright wheels. LeftWall is about .92 long against 1 for Up, so they come
    /// out slightly narrower than tall.
    /// </summary>
    private static readonly Point LeftWall = new(.82, .41),
        Up = new(0, -1);

    /// <summary>
    /// Paints the rear rim at c + thick, then spokes, front rim, tyre and hub. The front parts hide
    /// both spoke ends, which run from .14 to .82 of r under a hub of .24 and a rim centred on .88.
    /// missing is the index of a spoke to leave out, 0 to 7; -1 matches none.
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

        // Rim widths grow with r, but the dark margin is a fixed 2.2 on each side, so small and
        // large wheels get the same outline.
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
        // The corners of L, R and T go round from a top corner and share points, so the side, end
        // and top meet without gaps.
        Point[] L = [at + a + u, at + u, at, at + a],
            R = [at + u, at + b + u, at + b, at],
            T = [at + a + u, at + a + b + u, at + b + u, at + u];
        // This wheel belongs behind the bed, so it must be painted before the outline and boards,
        // which cover part of it.
        Wheel(p, at + a + b + new Point(34, 34), 34, LeftWall, Up, new(5, -2), .42);
        p.Beam(at + a * .96 + new Point(-50, 34), at + a + new Point(6, -2), 9, Palette.Wood, .62);
        p.Beam(at + a * .96 + b * .8 + new Point(-56, 30), at + a + b * .8 + new Point(6, -2), 9, Palette.Wood, .54);
        // Six outer corners of the three faces give one silhouette; its thick dark stroke becomes
        // the outline once the boards cover the inside.
        p.Path(Round(.05, L[3], L[2], R[2], R[1], T[1], T[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5.4));
        p.Path(Picture.Poly(T), Palette.Wood[1]);
        // The middle of the bed's top, (140, 76), raised by 4. The mound, its light and the tone
        // of the straws are all measured from it.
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
        for (int i = 0; i < 90; i++)
        {
            double s = p.Between(.06, .94),
                v = p.Between(-.06, .96);
            // Straws rise in a hump across s: nothing at the ends, 16 in the middle at v = 0, and
            // under 4 there at v = .96. They thus follow the mound and sink towards the near edge.
            Point c = p.Quad(T, s, v) - new Point(0, 64 * s * (1 - s) * (1 - v * .8)),
                d = Point.Polar(p.Between(-.2, 3.3), p.Between(6, 12));
            // Straws darken to the right of the mound's middle, by about .23 over 60 units, and
            // with v.
            p.Path(
                Picture.Leaf(c - d, c + d * .9, 2.3, 2),
                Palette.At(Palette.Gold, .78 - (c.X - hay.X) / 260 - v * .16 + p.Between(-.16, .14))
            );
        }
        // The boards follow the hay so that they hide its lower edge; the rails and posts then go
        // over the boards' ends.
        p.Boards(L, 3, Palette.Wood, .7, true);
        p.Boards(R, 3, Palette.Wood, .44, true);
        p.Beam(L[0], L[1], 8, Palette.Wood, .8);
        p.Beam(R[0], R[1], 8, Palette.Wood, .5);
        foreach (double t in new[] { .04, .5, .96 })
        {
            p.Beam(p.Quad(L, t, -.1), p.Quad(L, t, 1.04), 8, Palette.Wood, .74);
        }

        p.Beam(p.Quad(R, .94, -.1), p.Quad(R, .94, 1.04), 8, Palette.Wood, .48);
        Wheel(p, new(92, 122), 36, LeftWall, Up, new(6, -3), .66);
        // Almost level axes, with e2 about half as long as e1, lay this wheel flat, and its
        // thickness goes straight down.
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
        // Each tooth gives five points in order of angle: the valley half way to the tooth before,
        // a root, two tip corners, a root. Ten teeth make 50 points, with radii from about 37 to
        // 50. The offsets must keep rising, or the outline would cross itself.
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
        // Eleven copies from back to front, 1.3 across and .5 up apart, merge into the gear's
        // thickness. The outlined copies must be finished before the filled ones start; in a
        // single pass, each copy's dark stroke would cover the fill behind it.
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
        // Seven scratches .9 radians apart end at 5.7, short of a full turn, so the last does not
        // meet the first. They stay between the metal ring at .6 of r and the tooth roots at .86.
        for (int i = 0; i < 7; i++)
        {
            double a = i * .9 + .3;
            p.Line($"M{Spin(c, e1, e2, a, r * .66)}L{Spin(c, e1, e2, a + .1, r * .84)}", Palette.Wood[2], 1.7, Fade(.8));
        }
        p.Line(Ring(c, e1, e2, r * .6), Palette.Gold[0], 10);
        p.Line(Ring(c, e1, e2, r * .6), Palette.Gold[2], 7);
        p.Line(Ring(c - new Point(1, 1.4), e1, e2, r * .61), Palette.Gold[4], 2.2);
        for (int i = 0; i < 6; i++)
        {
            // The nails use the ring's own radius, .6 of r, so they sit on its middle line;
            // changing one means changing the other.
            Nail(p, Spin(c, e1, e2, i * Math.Tau / 6 + .2, r * .6), Palette.Gold);
        }

        string hole = Ring(c, e1, e2, r * .3);
        p.Path(hole, Palette.Wood[0], Ink(Palette.Wood[0], 3));
        // The same opening moved back by .8 of the thickness is filled with green but clipped to
        // the front hole. Only the overlap shows as grass, and the dark sliver left over looks
        // like the inner wall.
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
}
