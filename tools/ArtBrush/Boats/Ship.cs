/*
 * Draws the finished ship from one hull formula: Edge gives a point on the hull, Side strings such
 * points from bow to stern, and the outlines of water, deck, planks and rail are made of those
 * strings. Painting goes from back to front: shadow and foam, inside and deck, near side, cabin,
 * rail, then mast, sails, pennant and life ring. Moving a block changes what it hides. Shapes that
 * must stay within an outline are drawn inside a clip.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Boats;

internal static class Ship
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["ship"] = () => Draw(),
    };

    private static Picture Draw(int seed = 26)
    {
        var p = new Picture(760, 700, 6, 5, seed) { Anchor = new(360, 664) };
        double bm = 2.2;
        // Gives a hull point for t from 0 at the bow to 1 at the stern; side is -1 for the near
        // side and 1 for the far one, k scales the width and z is the height. The half width is
        // about .2 at the bow, 1.12 near t = .56 and .6 at the blunt stern. Min keeps the sine
        // from going negative, since a fractional power of that is NaN.
        Point Edge(double t, int side, double k, double z)
        {
            double a = t * 5.1 - .15,
                w = Math.Pow(Math.Sin(Math.PI * Math.Min(1, t * .86 + .02)), .62) * 1.12 * k;
            // A smaller k also draws the bow back, so the stem leans: k = .72 at t = 0 adds .28 *
            // .5 * 4.6 = .64 to a. The rim rises by 50 at the bow and 34 at the stern, but only
            // above z = 0, which keeps the waterline flat.
            return p.At(
                a + (t < .5 ? (1 - k) * (.5 - t) * 4.6 : 0),
                bm + side * w,
                z + Math.Pow(1 - t, 2.4) * 50 * (z > 0 ? 1 : 0) + Math.Pow(t, 4) * 34 * (z > 0 ? 1 : 0)
            );
        }
        // Returns n + 1 points, 23 by default, from bow to stern. A closed outline takes one
        // string forwards and another reversed; without the Reverse it would cross itself.
        Point[] Side(int s, double k, double z, int n = 22) => [.. Enumerable.Range(0, n + 1).Select(i => Edge(i / (double)n, s, k, z))];
        Point[] water = [.. Side(-1, .72, 0), .. Side(1, .72, 0).Reverse()];
        p.Group("id=\"shadow\"", () =>
            p.Path(Picture.Poly([.. water.Select(v => v + new Point(26, 16))]), Palette.Shade, $"opacity=\".45\" {p.Blur(9)}")
        );
        p.Line("M" + string.Join("L", Side(-1, .8, 0).Select(v => v + new Point(3, 5))), "#eafffb", 9, "opacity=\".85\"");
        p.Line("M" + string.Join("L", Side(-1, .95, 0).Select(v => v + new Point(5, 13))), "#bff4ee", 4, "opacity=\".7\"");
        // inside and deck, then the near side plank by plank
        p.Path(
            Picture.Poly([.. Side(-1, 1, 74), .. Side(1, 1, 74).Reverse()]),
            Palette.Wood[1],
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"6\" stroke-linejoin=\"round\""
        );
        string deck = Picture.Poly([.. Side(-1, .92, 56), .. Side(1, .92, 56).Reverse()]);
        p.Path(deck, Palette.Wood[3]);
        // Boards are .165 wide and .18 apart, so the deck colour drawn before shows through as
        // seams. They run past the hull on purpose, and the clip trims them to its curve.
        p.Clip(deck, () =>
        {
            for (int i = 0; i < 13; i++)
            {
                double b = bm - 1.1 + i * .18,
                    k = .66 + p.Between(-.06, .06);
                p.Path(
                    Picture.Poly(p.At(6, b, 56), p.At(6, b + .165, 56), p.At(-.4, b + .165, 56), p.At(-.4, b, 56)),
                    Palette.At(Palette.Wood, k)
                );
            }
            p.Path(Picture.Poly([.. Side(1, .92, 56), .. Side(1, .7, 56).Reverse()]), Palette.Shade, "opacity=\".3\"");
        });
        // The 23 points of the rim come first, then the waterline back to the bow. So hull[0] is
        // the top of the bow and hull[22] the top of the stern, which the plank gradients below
        // rely on.
        Point[] hull = [.. Side(-1, 1, 74), .. Side(-1, .72, 0).Reverse()];
        string near = Picture.Poly(hull);
        p.Path(near, Palette.Coral[1], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"5\" stroke-linejoin=\"round\"");
        p.Clip(near, () =>
        {
            for (int j = 6; j >= 0; j--)
            {
                // The upper edge of plank j has the same width and height as the lower edge of
                // plank j + 1, so the seven planks close without gaps. k goes from .72 at the
                // water to 1 at the rim.
                double k0 = .72 + .28 * Math.Pow(j / 7d, .8),
                    k1 = .72 + .28 * Math.Pow((j + 1) / 7d, .8);
                Point[] band = [.. Side(-1, k1, 74 * (j + 1) / 7d), .. Side(-1, k0, j == 0 ? 0 : 74 * j / 7d).Reverse()];
                string[] r =
                    j == 5 ? Palette.Cream
                    : j > 2 ? Palette.Teal
                    : Palette.Coral;
                // Odd planks are .05 lighter to tell neighbours apart; the cream one, j = 5, comes
                // to .9.
                double t = (j == 5 ? .85 : .6) + (j % 2) * .05;
                p.Path(
                    Picture.Poly(band),
                    p.Linear(hull[0], hull[22], Palette.At(r, t + .08), Palette.At(r, t - .08), Palette.At(r, t - .2)),
                    $"stroke=\"{Palette.At(r, .1)}\" stroke-opacity=\".55\" stroke-width=\"1.8\""
                );
            }
            // This line runs along the lower edge of the clip, so only the upper half of its 22
            // shows.
            p.Line("M" + string.Join("L", Side(-1, .72, 0)), Palette.Coral[0], 22, "opacity=\".5\"");
            p.Line("M" + string.Join("L", Side(-1, .9, 40).Select(v => v + new Point(3, 6))), "#ffffff", 4, "opacity=\".28\"");
        });
        // cabin
        double ca = 3.25,
            cb = 4.4;
        // The cabin stands on the deck at 56. Its roof starts at 113, below the wall tops at 118,
        // and juts out by .16, so it must be drawn after the walls to hide their upper edge.
        Point[] side = p.FaceR(ca, cb, bm - .62, 56, 118),
            front = p.FaceL(bm - .62, bm + .62, ca, 56, 118);
        p.Boards(side, 5, Palette.Cream, .6);
        p.Boards(front, 5, Palette.Cream, .84);
        Window(p, side, .3, .7, .3, .68, true, Palette.Wood);
        Window(p, front, .36, .64, .24, .98, false, Palette.Wood, true, true);
        Point[] roof = p.Top(bm - .78, bm + .78, ca - .16, cb + .16, 121);
        p.Boards(p.FaceR(ca - .16, cb + .16, bm - .78, 113, 121), 1, Palette.Coral, .42, true);
        p.Boards(p.FaceL(bm - .78, bm + .78, ca - .16, 113, 121), 1, Palette.Coral, .7, true);
        p.Boards(roof, 8, Palette.Coral, .74, true);
        // rail
        for (int i = 1; i < 11; i++)
        {
            // Ten posts, with none at the very ends. They come before the rail, which covers their
            // tops.
            Point a = Edge(i / 11d, -1, 1, 74);
            p.Beam(a, a - new Point(0, 17), 5.5, Palette.Wood, .66);
        }
        Point[] rail = [.. Side(-1, 1, 74).Select(v => v - new Point(0, 18))];
        // The same line twice, wide and dark and then narrower and lighter, leaves an outline of
        // 1.5 on both sides. The hull's rim below is done likewise.
        foreach (var (w, col) in new[] { (11d, Palette.Wood[0]), (8d, Palette.Wood[3]) })
        {
            p.Line("M" + string.Join("L", rail), col, w);
        }

        p.Line("M" + string.Join("L", rail.Select(v => v - new Point(0, 2))), Palette.Wood[5], 2.2);
        p.Line("M" + string.Join("L", Side(-1, 1, 74)), Palette.Wood[0], 9);
        p.Line("M" + string.Join("L", Side(-1, 1, 74)), Palette.Wood[4], 6);
        // mast, boom and the patched sail
        Point m0 = p.At(2.4, bm, 56),
            m1 = m0 - new Point(0, 442);
        Point nose = Edge(0, -1, 1, 74);
        p.Beam(nose + new Point(28, -14), nose + new Point(-62, 2), 11, Palette.Wood, .62);
        // Both stays start just below the masthead and are drawn before the mast, which covers
        // that start.
        p.Line($"M{m1 + new Point(0, 16)}L{nose + new Point(-58, 0)}M{m1 + new Point(0, 16)}L{Edge(.98, 1, 1, 74)}", Palette.Sand[0], 2.6);
        p.Beam(m0, m1, 14, Palette.Wood, .62);
        // Corners of the foresail: the head near the masthead, the front one by the spar at the
        // bow, and the rear one at the foot of the mast.
        Point f0 = m1 + new Point(-8, 44),
            f1 = nose + new Point(-48, -18),
            f2 = m0 + new Point(-14, -62);
        p.Path(
            $"M{f0}C{f0 + new Point(-52, 130)} {f1 + new Point(8, -110)} {f1}Q{Point.Mix(f1, f2, .5) + new Point(-10, 16)} {f2}C{f2 + new Point(-16, -110)} {f0 + new Point(-12, 110)} {f0}Z",
            p.Linear(f1 + new Point(0, -60), f2, "#fffdf6", "#fdf0da", "#e9cfc2"),
            $"stroke=\"{Palette.Cream[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\""
        );
        p.Line(
            $"M{f0 + new Point(-9, 60)}C{f0 + new Point(-34, 150)} {f1 + new Point(26, -96)} {f1 + new Point(14, -16)}",
            Palette.Coral[3],
            7,
            "opacity=\".9\""
        );
        // Corners of the mainsail: s0 at the top, s1 low on the mast, s2 at the outer end of the
        // boom.
        Point s0 = m1 + new Point(9, 22),
            s1 = m0 + new Point(9, -78),
            s2 = s1 + new Point(200, -72);
        p.Beam(s1 + new Point(-8, 8), s2 + new Point(6, 6), 10, Palette.Wood, .62);
        string sail =
            $"M{s0}C{s0 + new Point(40, 110)} {s2 + new Point(-26, -120)} {s2}Q{Point.Mix(s1, s2, .5) + new Point(6, 22)} {s1}C{s1 + new Point(26, -110)} {s0 + new Point(22, 110)} {s0}Z";
        // The sail is painted here for its outline and again inside the clip for its colour. The
        // second coat hides the inner half of the stroke, leaving 2.25 outside the edge.
        p.Path(sail, Palette.Cream[3], $"stroke=\"{Palette.Cream[0]}\" stroke-width=\"4.500\" stroke-linejoin=\"round\"");
        p.Clip(sail, () =>
        {
            p.Path(sail, p.Linear(s1 - new Point(0, 60), s2, "#fffdf6", "#fdf0da", "#ead3ca"));
            for (int i = 1; i < 7; i++)
            {
                Point a = Point.Mix(s0, s1, i / 7d),
                    b = Point.Mix(s0, s2, i / 7d);
                // Seams run 20 past the straight line to s2 so that they reach the curved edge;
                // the clip cuts off the rest.
                p.Line(
                    $"M{a + new Point(0, 8)}Q{Point.Mix(a, b, .5) + new Point(0, 22)} {b + new Point(20, 0)}",
                    Palette.Cream[2],
                    2.4,
                    "opacity=\".7\""
                );
            }
            p.Line(
                $"M{s0 + new Point(17, 70)}C{s0 + new Point(26, 150)} {s1 + new Point(24, -110)} {s1 + new Point(9, -6)}",
                "#ffffff",
                9,
                "opacity=\".8\""
            );
            Point e = Point.Mix(Point.Mix(s1, s2, .45), s0, .26);
            // Twelve rays, 30 degrees apart, start at 25, just outside the disc of 23, and end at
            // 47 and 40 by turns.
            for (int i = 0; i < 12; i++)
            {
                p.Path(
                    Picture.Leaf(e + Point.Polar(i * Math.Tau / 12, 25), e + Point.Polar(i * Math.Tau / 12, i % 2 == 0 ? 47 : 40), 6),
                    Palette.Coral[3]
                );
            }

            p.Path(p.Blob(e, 23, 23, 12, .01), p.Radial(e - new Point(7, 8), 32, Palette.Gold[4], Palette.Gold[3], Palette.Gold[2]));
            Point t = Point.Mix(s1, s0, .16) + new Point(22, -22);
            p.Path(
                Picture.Poly(t, t + new Point(27, 5), t + new Point(24, 33), t + new Point(-4, 27)),
                Palette.Teal[3],
                $"stroke=\"{Palette.Teal[0]}\" stroke-width=\"2.5\" stroke-dasharray=\"5 4\""
            );
        });
        p.Path(
            $"M{m1 + new Point(2, 2)}C{m1 + new Point(22, -12)} {m1 + new Point(40, 12)} {m1 + new Point(66, -2)}L{m1 + new Point(56, 12)}L{m1 + new Point(68, 26)}C{m1 + new Point(40, 36)} {m1 + new Point(22, 14)} {m1 + new Point(2, 27)}Z",
            p.Linear(m1, m1 + new Point(60, 0), Palette.Coral[4], Palette.Coral[3], Palette.Coral[2]),
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"2.600\" stroke-linejoin=\"round\""
        );
        // The knob comes last here, as it hides both the tip of the mast and the root of the
        // pennant.
        p.Path(p.Blob(m1, 8, 8, 8, 0), Palette.Gold[3], $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2\"");
        Point lb = Edge(.55, -1, 1, 66) + new Point(-1, 10);
        // The ring is two half ellipses, because an SVG arc that ends where it starts draws
        // nothing. The three strokes are outline, white ring and red bands. Butt ends matter for
        // the bands: round ones would add 4.25 at either end and leave only 4 of the gap of 12.5.
        p.Line($"M{lb}m-15 0a15 17 0 1 0 30 0a15 17 0 1 0 -30 0", Palette.Coral[0], 12);
        p.Line($"M{lb}m-15 0a15 17 0 1 0 30 0a15 17 0 1 0 -30 0", Palette.Cream[5], 8.5);
        p.Line(
            $"M{lb}m-15 0a15 17 0 1 0 30 0a15 17 0 1 0 -30 0",
            Palette.Coral[3],
            8.5,
            "stroke-dasharray=\"13 12.500\" stroke-linecap=\"butt\""
        );
        return p;
    }
}
