/*
 * Draws a mill with a water wheel as one picture, painted from back to front, since later shapes
 * cover earlier ones. Draw lays down the shadow, the stone base, the plastered upper wall with its
 * beams and openings, the chimney and the roof, and then the channel, the wheel and the things on
 * the ground. Iso, FaceL and FaceR take ground units a and b with a height, while an added Point
 * is an offset in pixels. The scatter depends on the seed, so an added or moved Between call can
 * change the details after it.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Buildings;

internal static class Watermill
{
    /// <summary>
    /// Catalogue finds this table by reflection: it looks for a public static field named Pictures
    /// with exactly this type, and passes over anything else without an error. The key becomes the
    /// name of the SVG.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["watermill"] = () => Draw(),
    };

    private static Picture Draw(int seed = 23)
    {
        var p = new Picture(580, 540, 4, 4, seed) { Anchor = new(300, 512) };
        double a0 = .7,
            a1 = 3.3,
            b0 = 1.15,
            b1 = 3.5;
        BoxShadow(p, a0, a1, b0, b1, 150);
        // Flare holds from here until it goes back to 0 before the wheel, so it applies to the
        // house alone. FlareX is the middle of the house's ground plan, measured sideways from the
        // anchor.
        p.Flare = .0005;
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        Point[] L = p.FaceL(a0, a1, b0, 0, 70),
            R = p.FaceR(b0, b1, a0, 0, 70);
        p.Masonry(L, 4, 7, Palette.Stone, .78);
        p.Masonry(R, 4, 6, Palette.Stone, .5);
        // The upper floor stands .06 out over the stone on both visible sides and starts at 70,
        // where the stone ends.
        Point[] L2 = p.FaceL(a0 - .06, a1 + .06, b0 - .06, 70, 172),
            R2 = p.FaceR(b0 - .06, b1 + .06, a0 - .06, 70, 172);
        void Plaster(Point[] q, double t)
        {
            p.Path(
                Picture.Poly(q),
                p.Linear(q[0], q[2], Palette.At(Palette.Cream, t + .1), Palette.At(Palette.Cream, t), Palette.At(Palette.Cream, t - .12))
            );
            // Patches can reach over the wall's edge, so they are clipped to it. Even ones are
            // lighter than the plaster, odd ones darker.
            p.Clip(Picture.Poly(q), () =>
            {
                for (int i = 0; i < 9; i++)
                {
                    Point c = p.Quad(q, p.Between(0, 1), p.Between(0, 1));
                    p.Path(
                        p.Blob(c, p.Between(8, 22), p.Between(4, 9)),
                        Palette.At(Palette.Cream, t + (i % 2 == 0 ? .1 : -.09)),
                        "opacity=\".6\""
                    );
                }
                p.Path(Picture.Poly(q[0], q[1], q[1] + new Point(0, 22), q[0] + new Point(0, 22)), Palette.Shade, "opacity=\".22\"");
            });
        }
        Plaster(L2, .82);
        Plaster(R2, .58);
        void Frame(Point[] q, double t, double[] posts)
        {
            foreach (double u in posts)
            {
                p.Beam(p.Quad(q, u, 0), p.Quad(q, u, 1), 11, Palette.Wood, t);
            }

            p.Beam(p.Quad(q, 0, .02), p.Quad(q, 1, .02), 11, Palette.Wood, t);
            p.Beam(p.Quad(q, 0, 1), p.Quad(q, 1, 1), 13, Palette.Wood, t);
        }
        // Braces come before the frame, so that posts and rails cover their ends.
        p.Beam(p.Quad(L2, .02, .95), p.Quad(L2, .3, .05), 9, Palette.Wood, .52);
        p.Beam(p.Quad(R2, .98, .95), p.Quad(R2, .68, .05), 9, Palette.Wood, .38);
        // Neither wall lists the post at the corner they share: 1 is left out here and 0 on the
        // right wall. The thicker beam from L2[1] to L2[2] is that post, drawn once.
        Frame(L2, .56, [0, .32, .68]);
        Frame(R2, .4, [.33, .67, 1]);
        p.Beam(L2[1], L2[2], 13, Palette.Wood, .62);
        Window(p, L2, .41, .59, .28, .72, true, Palette.Wood);
        Window(p, R2, .42, .58, .28, .72, true, Palette.Wood);
        FlowerBox(p, p.Quad(R2, .38, .86), p.Quad(R2, .62, .86));
        // The stone wall at a0, without the overhang of R2. Corners run along the top and back
        // along the bottom, so .3 to .99 spans the heights 49 to .7.
        Point[] dr = [p.Iso(a0, b0, 70), p.Iso(a0, b1, 70), p.Iso(a0, b1, 0), p.Iso(a0, b0, 0)];
        Window(p, dr, .36, .62, .3, .99, false, Palette.Wood, true, true);
        // chimney behind the ridge
        {
            // Must be painted before the roof, which hides its foot: it starts at 190, above the
            // eaves at 170 but below the ridge at 286.
            double ca = 2.7,
                cb = 2.9;
            Point[] cl = p.FaceL(ca, ca + .42, cb, 190, 322),
                cr = p.FaceR(cb, cb + .42, ca, 190, 322);
            p.Masonry(cl, 7, 2, Palette.Stone, .74);
            p.Masonry(cr, 7, 2, Palette.Stone, .46);
            p.Path(
                Picture.Poly(p.Top(ca - .03, ca + .45, cb - .03, cb + .45, 326)),
                Palette.Stone[4],
                $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\""
            );
            p.Path(Picture.Poly(p.Top(ca + .1, ca + .32, cb + .1, cb + .32, 327)), Palette.Stone[0]);
        }
        Saddle(p, a0, a1, b0, b1, 170, 286, Palette.Teal, .34, 8, 12, () =>
        {
            Point[] g = [p.Iso(a0 - .06, b0, 170), p.Iso(a0 - .06, (b0 + b1) / 2, 286), p.Iso(a0 - .06, b1, 170)];
            // Boards fill a whole rectangle, so the clip cuts them to the triangle of the gable.
            p.Clip(Picture.Poly(g), () => p.Boards(p.FaceR(b0, b1, a0 - .06, 170, 286), 10, Palette.Wood, .5));
            Point c = Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .36);
            p.Path(
                p.Blob(c, 16, 18, 10, 0),
                p.Radial(c, 18, "#fff6b0", "#ffcf55", "#f39a35"),
                $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"6\""
            );
            p.Path(p.Blob(c, 19.5, 21.5, 12, 0), "none", $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\"");
            p.Line(
                $"M{c + new Point(-15, -3)}L{c + new Point(15, 3)}M{c + new Point(0, -17)}L{c + new Point(0, 17)}",
                Palette.Wood[3],
                3.4
            );
        });
        p.Flare = 0;
        // the wheel on the left wall, in its channel
        Point m = p.Iso(2.05, .62, 66);
        double RR = 92;
        // Turns a place on the wheel into pixels: angle t, radius r, and off along the axle. The
        // circle is sheared to the slope of the left wall, so At(0, 92, 0) is m + (79.1, 39.6).
        // One unit of off moves 20 left and 10 down, towards the viewer.
        Point At(double t, double r, double off) =>
            m + new Point(Math.Cos(t) * r * .86 - off * 20, Math.Sin(t) * r + Math.Cos(t) * r * .43 + off * -10 + off * 20);
        Point[] ch = [p.Iso(3.9, .98), p.Iso(-.05, .98), p.Iso(-.05, .2), p.Iso(3.9, .2)];
        p.Path(Picture.Poly(ch), "#1f8fc0", $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"4\" stroke-linejoin=\"round\"");
        p.Clip(Picture.Poly(ch), () =>
        {
            for (int i = 0; i < 16; i++)
            {
                Point a = p.Iso(p.Between(0, 3.7), p.Between(.25, .95));
                p.Line(
                    $"M{a}l{p.Between(18, 44):0.#} {p.Between(9, 20):0.#}",
                    i % 3 == 0 ? "#d8fbf4" : "#55cfe0",
                    p.Between(2, 4),
                    "opacity=\".8\""
                );
            }
        });
        string Ring(double r, double off) => Picture.Soft([.. Enumerable.Range(0, 24).Select(i => At(i * Math.Tau / 24, r, off))]);
        p.Beam(At(0, 0, -1.2), At(0, 0, .7), 15, Palette.Wood, .4);
        // The far rim at -.55 goes first. The paddles follow at the start of the second pass, so
        // that they cover the far rim and the near rim covers them.
        foreach (double off in new[] { -.55, .55 })
        {
            if (off > 0)
            {
                for (int i = 0; i < 12; i++)
                {
                    // Twelve paddles and six spokes share the offset .15, so each spoke meets
                    // every second paddle. Sin(t) is negative at the top, which makes the upper
                    // paddles lighter.
                    double t = i * Math.Tau / 12 + .15;
                    Point a = At(t, RR * .74, -.55),
                        b = At(t, RR * 1.08, -.55),
                        c = At(t, RR * 1.08, .55),
                        d = At(t, RR * .74, .55);
                    p.Path(
                        Picture.Poly(a, b, c, d),
                        p.Linear(a, c, Palette.At(Palette.Wood, .5 - Math.Sin(t) * .25), Palette.At(Palette.Wood, .75 - Math.Sin(t) * .2)),
                        $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\""
                    );
                }
            }

            double tone = off > 0 ? .68 : .3;
            for (int i = 0; i < 6; i++)
            {
                p.Beam(At(i * Math.Tau / 6 + .15, 0, off), At(i * Math.Tau / 6 + .15, RR * .88, off), 9, Palette.Wood, tone - .06);
            }

            // The dark line is 3.5 wider than the one over it, which leaves an outline of 1.75 on
            // both sides.
            p.Line(Ring(RR * .88, off), Palette.Wood[0], 17);
            p.Line(Ring(RR * .88, off), Palette.At(Palette.Wood, tone), 13.5);
            p.Line(Ring(RR * .925, off), Palette.At(Palette.Wood, tone + .22), 3.2);
            p.Line(Ring(RR * .83, off), Palette.At(Palette.Wood, tone - .2), 2.4);
        }
        Point hub = At(0, 0, .62);
        p.Path(
            p.Blob(hub, 15, 17, 10, .02),
            p.Radial(hub - new Point(4, 5), 20, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.5\""
        );
        p.Path(p.Blob(hub, 5, 6, 8, 0), Palette.Gold[1]);
        Point sp = At(1.5, RR * .98, .1);
        // Foam stays within the channel, plus 60 pixels above its end at a = 3.9, and does not
        // spill over the near edge.
        p.Clip(Picture.Poly([ch[0], ch[1], ch[2], ch[3], ch[3] - new Point(0, 60), ch[0] - new Point(0, 60)]), () =>
        {
            p.Path(p.Blob(sp + new Point(4, 0), 46, 15, 14, .16), "#e9fffa", "opacity=\".92\"");
            for (int i = 0; i < 15; i++)
            {
                p.Path(
                    p.Blob(sp + new Point(p.Between(-48, 52), p.Between(-30, 8)), p.Between(3, 7), p.Between(3, 6), 6),
                    i % 3 == 0 ? "#9fe9ee" : "#ffffff",
                    "opacity=\".95\""
                );
            }
        });
        // Comes after water and foam, so that the stones cover the near edge of the channel.
        Point[] bank = [p.Iso(3.9, .2, 7), p.Iso(-.05, .2, 7), p.Iso(-.05, .2, -8), p.Iso(3.9, .2, -8)];
        p.Masonry(bank, 1, 11, Palette.Stone, .8);
        p.Masonry(p.FaceR(.2, 1, -.05, -8, 7), 1, 3, Palette.Stone, .5);
        Sack(p, p.Iso(.35, 2.95), 19);
        Sack(p, p.Iso(.15, 3.25) + new Point(4, 2), 16);
        Barrel(p, p.Iso(.42, 1.5), 15, 36, Palette.Wood);
        Bush(p, p.Iso(.3, 3.85), 20, 4);
        // Stands just past a = 3.9, where the channel stops, and covers that end.
        Bush(p, p.Iso(4.05, .6), 24, 3);
        for (int i = 0; i < 9; i++)
        {
            if (i < 8)
            {
                p.Tuft(p.Iso(i * .47, .12) + new Point(0, 9), p.Between(9, 15), Palette.Grass, 6);
            }
        }
        return p;
    }
}
