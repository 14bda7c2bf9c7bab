/*
 * Builds small vector pictures in code: a compass, a nest box, a log book and a lantern that is
 * lit or dark. A caller looks up a name in Pictures and runs the delegate, which makes a new
 * Picture, paints on it and returns it, so the drawing methods share no state. Shapes are SVG path
 * strings, or points placed through helpers that take a centre, axes or box coordinates. Painting
 * runs from back to front, a later shape covering an earlier one, so the order of calls is part of
 * the drawing and can't be shuffled freely.
 */
using static BrindleCove.ArtBrush.Finds.FindsKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>Small things that somebody misses.</summary>
public static class Belongings
{
    /// <summary>
    /// Holds delegates rather than finished pictures, so nothing is drawn until an entry is called,
    /// and a second call draws again. The lambdas are needed because a method with optional
    /// parameters can't be converted to Func&lt;Picture&gt; directly. Keys are matched with regard
    /// to case.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["compass"] = () => Compass(),
        ["nest-box"] = () => NestBox(),
        ["log-book"] = () => LogBook(),
        ["lantern"] = () => Lantern(),
        ["lantern-dark"] = () => Lantern(burns: false),
    };

    // ---- small things of great worth
    private static Picture Compass(int seed = 104)
    {
        var p = new Picture(150, 120, 1, 1, seed) { Anchor = new(72, 98) };
        // The other pictures here call Shadow; this one fills the shadow group by hand, so that
        // the patch of sand lies in the same group as the blurred shade.
        p.Group("id=\"shadow\"", () =>
        {
            SandPatch(p, new(76, 78), 58, 22);
            p.Path(p.Blob(new(88, 80), 42, 15), Palette.Shade, $"opacity=\".4\" {p.Blur(4)}");
        });
        // Face, ticks and needle share the centre c and the axes e1 and e2, which keeps them in
        // one tilted plane. e2 is about .62 long against 1 for e1, so circles come out flattened;
        // change the pair here and the whole case tilts along.
        Point c = new(66, 66),
            e1 = new(1, .1),
            e2 = new(-.06, -.62);
        Point lid = new(98, 36),
            l1 = new(.78, .34),
            l2 = new(.3, -.9); // the lid stands open behind
        // The same ring as the lid, 4 to the right and painted first, so a dark sliver stays
        // visible as the lid's thickness.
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
        // Eight rays stand .785 rad apart and each foot spans .6 rad, which leaves narrow gaps at
        // radius 6. Even rays reach 19 and odd ones 13, giving a star with long and short points.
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

        // Stacks seven rings from the lowest, 12 below the face, up to the face itself, which
        // gives the case its height. Counting down matters: each higher ring must cover the one
        // beneath. Ring 6 carries the dark outline, 5 and 4 are in shade, 3 to 0 are lighter.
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
        // Ticks run inwards from radius 27: even ones to 21, which makes them 6 long, odd ones to
        // 24 and so 3 long.
        for (int i = 0; i < 8; i++)
        {
            p.Line(
                $"M{Spin(c, e1, e2, i * Math.Tau / 8, 27)}L{Spin(c, e1, e2, i * Math.Tau / 8, i % 2 == 0 ? 21 : 24)}",
                Palette.Wood[1],
                i % 2 == 0 ? 3 : 2
            );
        }

        // Direction of the needle in radians. The opposite tip is half a turn away (3.14) and the
        // two waist points a quarter turn to either side (1.57), so changing this one value turns
        // the whole needle. The two coloured halves share the edge between needle[1] and
        // needle[3].
        double way = .9;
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
        // The gleam of the glass comes after needle and hub because it has to lie over them.
        p.Path(
            Picture.Soft([Spin(c, e1, e2, 1.9, 30), Spin(c, e1, e2, 2.5, 30), Spin(c, e1, e2, 3.1, 30), Spin(c, e1, e2, 2.5, 18)]),
            "#ffffff",
            Fade(.75)
        );
        // Sand painted over the finished compass makes it look half buried. The lowest ring
        // reaches down to about y 104 (66 + 12 + 26), while the upper edge of this sand lies
        // higher along most of its length.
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
        // Walls stand on a0 to a1 and b0 to b1. The wall at b0 is h high, but the side falls to
        // low at b1, so the roof slopes by 10.
        double a0 = .08,
            a1 = .96,
            b0 = .14,
            b1 = .8,
            h = 68,
            low = 58;
        p.Shadow(new(92, 114), 60, 20);
        // FaceL yields the upright front wall; the side is listed by hand because its top edge
        // slants. Both start at height 7, which leaves the legs in view.
        Point[] L = p.FaceL(a0, a1, b0, 7, h),
            R = [p.Iso(a0, b0, h), p.Iso(a0, b1, low), p.Iso(a0, b1, 7), p.Iso(a0, b0, 7)];
        // Legs reach up to height 10, 3 above the bottom of the walls, and are painted first, so
        // the walls hide their upper ends.
        foreach (var (a, b) in new[] { (a1 - .07, b0 + .06), (a0 + .06, b1 - .08), (a0 + .07, b0 + .06) })
        {
            p.Beam(p.Iso(a, b, -2), p.Iso(a, b, 10), 10, Palette.Wood, .44);
        }

        p.Path(Round(.04, L[0], L[3], L[2], R[2], R[1], R[0]), Palette.Wood[0], Ink(Palette.Wood[0], 5));
        p.Boards(L, 5, Palette.Wood, .76);
        p.Boards(R, 4, Palette.Wood, .46);
        // Turns fractions of the front wall into canvas points, so door and straw follow the slant
        // of that wall.
        Point At(double x, double y) => p.Quad(L, x, y);
        string door = Picture.Soft([
            .. Enumerable.Range(0, 16).Select(i => At(.5 + Math.Cos(i * Math.Tau / 16) * .32, .54 + Math.Sin(i * Math.Tau / 16) * .36)),
        ]);
        p.Path(door, Palette.Wood[0], Ink(Palette.Wood[0], 10));
        p.Path(door, p.Linear(At(.5, .2), At(.5, .8), Palette.Wood[0], Palette.Wood[1]), Ink(Palette.Wood[4], 6));
        // Straw is strewn within .27 of the middle, inside the door's half width of .32. The u * u
        // term bends the bed: its centres lie between .68 and .86 in the middle, but between .60
        // and .78 at the sides. Tone grows with i, from .4 to .62 for the first straw to about .69
        // to .91 for the last, so the top layer is the brightest.
        for (int i = 0; i < 46; i++)
        {
            double u = p.Between(-1, 1);
            Point c = At(.5 + u * .27, .74 + p.Between(-.06, .12) - u * u * .08),
                d = Point.Polar(p.Between(-.5, 3.6), p.Between(7, 13));
            p.Path(Picture.Leaf(c - d * .5, c + d, 2.3, 2), Palette.At(Palette.Gold, p.Between(.4, .62) + i / 46d * .3));
        }
        // The roof juts out .1 and .12 beyond the walls and keeps 2 to 3 above their tops, so it
        // follows their slope. Points 2 and 3 are the front edge, 0 and 1 the back; the edge
        // strips below rely on that order.
        Point[] roof =
        [
            p.Iso(a1 + .1, b1 + .12, low + 2),
            p.Iso(a0 - .1, b1 + .12, low + 2),
            p.Iso(a0 - .1, b0 - .12, h + 3),
            p.Iso(a1 + .1, b0 - .12, h + 3),
        ];
        Point down = new(0, 8);
        // Shade cast on the walls by the eaves. It is 17 deep in front and 15 at the back, but the
        // roof edge painted next hides the first 8, so 9 to 7 remain visible.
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
        // o is the near bottom corner of the page block, a and b are its two long edges and u its
        // thickness, 15 upwards. The covers, the pages and the marks on the lid are built from
        // these four.
        Point o = new(82, 80),
            a = new(-50, -20),
            b = new(42, -23),
            u = new(0, -15);
        // Paints one cover, lifted by z and 5% longer than the pages along a and b. k sets the
        // middle tone of the gradient, so the lower cover at .36 is darker than the upper one at
        // .56.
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
        // Page lines lie 3, 6, 9 and 12 above the bottom; 0 and 15 are left out because the covers
        // are there.
        for (int i = 1; i < 5; i++)
        {
            p.Line($"M{o + a + u * (i / 5d)}L{o + u * (i / 5d)}", Palette.Cream[1], 1.1);
            p.Line($"M{o + u * (i / 5d)}L{o + b + u * (i / 5d)}", Palette.Cream[0], 1.1);
        }
        Cover(u + new Point(0, -1), Palette.Coral, .56);
        // Maps fractions of the page block to the upper cover, using the same lift of 16 as that
        // cover. At(.5, .52), for instance, is (82 - 25 + 21, 80 - 10 - 11.96 - 16), or about (78,
        // 42).
        Point At(double s, double t) => o + a * s + b * t + u + new Point(0, -1);
        p.Line($"M{At(.07, .09)}L{At(.95, .09)}L{At(.95, .93)}L{At(.07, .93)}Z", Palette.Gold[3], 2.4);
        // e2 runs parallel to a and e1 nearly parallel to b, so the star seems to lie flat on the
        // cover. Turn the book and these must turn with it.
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
        // Only the start point is absolute; the lower-case commands are relative, so the ribbon
        // moves along when the book does.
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

    /// <summary>
    /// burns decides three things: whether there is a halo, how the glass is filled, and whether a
    /// flame or a candle stub stands inside. The rest of the lantern is the same for both.
    /// </summary>
    private static Picture Lantern(bool burns = true, int seed = 107)
    {
        var p = new Picture(150, 190, 1, 1, seed) { Anchor = new(74, 166) };
        p.Shadow(new(80, 150), 44, 16);
        Point[] post = Curve(16, new(48, 154), new(43, 104), new(47, 52), new(66, 24), new(92, 26));
        // Half the width of the post at t. It is 12 at the foot, about 6 halfway and 4 at the tip;
        // the eighth power confines the flare to the lowest part.
        double Half(double t) => 8 - 4 * t + 4 * Math.Pow(1 - t, 8);
        Point c = new(92, 82);
        if (burns) p.Path(p.Blob(c, 68, 66, 10, 0), p.Radial(c, 68, "#fff0a0@0.9", "#ffd860@0.38", "#ffd060@0"));
        p.Tube(post, Half, Palette.Wood, .58, 2.5, .4);
        p.Grain(post, Half, Palette.Wood[1], 4);
        p.Tube(Curve(6, new(44, 92), new(56, 76), new(62, 54)), _ => 3.6, Palette.Wood, .5, 2);
        // Links the tip of the post to the handle. The arc below starts at y 56 and is 15 high, so
        // its top is at y 41, just under the end of this line.
        p.Line($"M{new Point(92, 28)}L{new Point(92, 40)}", Palette.Wood[0], 4.4);
        p.Line("M78 56A14 15 0 0 1 106 56", Palette.Gold[0], 6);
        p.Line("M78 56A14 15 0 0 1 106 56", Palette.Gold[3], 3);
        p.Path(
            "M74 68L110 68L113 104L71 104Z",
            burns ? p.Radial(new(91, 90), 27, "#fffde4", "#ffe27a", "#ffb733", "#ee8f1f")
                : p.Linear(new(74, 70), new(112, 104), "#8fb6c4", "#55798f", "#3d5a74"),
            Ink(Palette.Gold[0], 2.8)
        );
        if (burns) p.Path("M91 78C99 88 100 95 92 100C83 96 84 88 91 78Z", "#ffffff");
        else p.Path("M87 104L87 90Q91 87 96 90L96 104Z", Palette.Cream[4], Ink(Palette.Wood[0], 1.4));
        p.Path("M78 72L84 72L82 98L76 98Z", "#ffffff", Fade(.65));
        // The bars lean with the sides of the glass, from 72.5 out to 70 and from 111.5 out to
        // 114.
        foreach (double x in new[] { 72.5, 111.5 })
        {
            p.Line($"M{x} 68L{(x < 90 ? 70 : 114)} 105", Palette.Teal[1], 4.4);
        }

        // The middle bar is broken between y 75 and 101 to keep it off the flame, which spans 78
        // to 100.
        p.Line("M92 68L92 75M92 101L92 105", Palette.Teal[1], 3);
        // Cap and base follow the glass and its bars because they cover the raw ends of both.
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
        // The two stones are painted after the post and hide its foot.
        p.Boulder(new(62, 156), 28, 20, Palette.Stone, 0, .2, 2.2);
        p.Boulder(new(32, 156), 22, 16, Palette.Stone, 0, 0, 2.2);
        p.Tuft(new(46, 162), 15, Palette.Grass);
        p.Tuft(new(76, 160), 12, Palette.Grass);
        p.Bloom(new(34, 163), 5, Palette.Gold);
        return p;
    }
}
