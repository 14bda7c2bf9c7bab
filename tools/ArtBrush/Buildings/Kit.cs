/*
 * Adds props, openings and roofs to a Picture supplied by the caller; the helpers return nothing
 * and work by painting into it. Screen y grows downwards, so heights are subtracted, and parts
 * painted later cover earlier ones, which is how joints and lower ends are hidden. Colour ramps
 * are arrays read by index: 0 serves for outlines and 5 for highlights, so a ramp passed in needs
 * six entries where both are used. Crate and Saddle take a callback and run it at the one moment
 * when its drawing will be partly covered. Saddle and Awning also set bending values on the
 * Picture and put them back to zero.
 */
namespace BrindleCove.ArtBrush.Buildings;

/// <summary>Windows, roofs and the small things that make a place lived in.</summary>
public static class Kit
{
    // ---- small things that make a place lived in
    public static void Barrel(Picture p, Point c, double r, double h, string[] ramp, string inside = "")
    {
        p.Path(
            $"M{c.X - r} {c.Y}C{c.X - r * 1.25} {c.Y - h * .5} {c.X - r * 1.15} {c.Y - h * .8} {c.X - r} {c.Y - h}L{c.X + r} {c.Y - h}C{c.X + r * 1.15} {c.Y - h * .8} {c.X + r * 1.25} {c.Y - h * .5} {c.X + r} {c.Y}Q{c.X} {c.Y + r * .75} {c.X - r} {c.Y}Z",
            p.Linear(c - new Point(r, 0), c + new Point(r, 0), ramp[3], ramp[4], ramp[2], ramp[1]),
            $"stroke=\"{ramp[0]}\" stroke-width=\"2\""
        );
        // Outer seams bend outwards with the belly, since their control point lies 1.3 times as
        // far from the middle. For the centre seam that offset is zero, so it stays straight.
        foreach (double u in new[] { -.5, 0, .5 })
        {
            p.Line(
                $"M{c.X + u * r} {c.Y + r * .32}Q{c.X + u * r * 1.3} {c.Y - h * .5} {c.X + u * r} {c.Y - h + r * .3}",
                ramp[1],
                1.3,
                "opacity=\".7\""
            );
        }

        // Hoops sit at 22 and 74 percent of the height. Their half width of 1.13 r nearly matches
        // the swollen side, and the sagging curve makes them seem to go round the front.
        foreach (double t in new[] { .22, .74 })
        {
            double w = r * 1.13;
            p.Line($"M{c.X - w} {c.Y - h * t}Q{c.X} {c.Y - h * t + r * .72} {c.X + w} {c.Y - h * t}", Palette.Stone[0], 4.4);
            p.Line(
                $"M{c.X - w} {c.Y - h * t - .5}Q{c.X} {c.Y - h * t + r * .72 - .5} {c.X + w * .3} {c.Y - h * t + r * .3}",
                Palette.Stone[3],
                1.6
            );
        }
        // The opening is an ellipse made of two half arcs, because an SVG arc that ends where it
        // starts draws nothing. It comes after the body and hides the flat top edge.
        p.Path(
            $"M{c.X - r} {c.Y - h}a{r} {r * .45} 0 1 0 {r * 2} 0a{r} {r * .45} 0 1 0 {-r * 2} 0",
            inside == "" ? ramp[3] : inside,
            $"stroke=\"{ramp[0]}\" stroke-width=\"2\""
        );
        p.Line($"M{c.X - r + 2} {c.Y - h - 1}a{r - 2} {r * .4} 0 0 1 {r * 1.6} -{r * .2}", ramp[5], 1.8);
    }

    /// <summary>
    /// Gradient centre and white spot share one offset, up and to the left: for r = 10 both are at
    /// (-3.5, -4.5) from c. Move them together or the light will not agree.
    /// </summary>
    public static void Fruit(Picture p, Point c, double r, string[] ramp)
    {
        p.Path(
            p.Blob(c, r, r * .95, 8, .04),
            p.Radial(c - new Point(r * .35, r * .45), r * 1.5, ramp[5], ramp[3], ramp[1]),
            $"stroke=\"{ramp[0]}\" stroke-width=\"1\""
        );
        p.Path(p.Blob(c - new Point(r * .35, r * .45), r * .24, r * .18, 6), "#ffffff", "opacity=\".75\"");
    }

    public static void Cabbage(Picture p, Point c, double r)
    {
        p.Clump(c, r, r * .85, Palette.Palm, r * .95, .1, 1, .55);
    }

    public static void Carrots(Picture p, Point c)
    {
        // Four roots stand at -9, -3, 3 and 9 from c, every second one 3 lower. The leaves go
        // first so that the root covers their base.
        for (int i = 0; i < 4; i++)
        {
            Point a = c + new Point(i * 6 - 9, i % 2 * 3);
            p.Tuft(a + new Point(0, -5), 12, Palette.Palm, 4, .7);
            p.Path(
                Picture.Leaf(a + new Point(0, -7), a + new Point(3, 10), 4.6),
                p.Linear(a - new Point(4, 0), a + new Point(5, 0), "#ffb04d", "#f2711f", "#b8431f")
            );
        }
    }

    /// <summary>
    /// The corner (a, b) is the near one, s the side length on the ground, z the height of the base
    /// and h the height of the walls. The callback runs nine times and should paint one item at the
    /// point it gets.
    /// </summary>
    public static void Crate(Picture p, double a, double b, double z, double s, double h, Action<Point> fill)
    {
        p.Path(Picture.Poly(p.Top(a, a + s, b, b + s, z + h)), Palette.Wood[0]);
        // Both loops count down so that items further back are painted first. They stand at .2, .5
        // and .8 of the side, and the two walls painted afterwards hide their lower parts.
        for (int i = 2; i >= 0; i--)
        {
            for (int j = 2; j >= 0; j--)
            {
                fill(p.Iso(a + s * (.2 + i * .3), b + s * (.2 + j * .3), z + h + 1));
            }
        }

        p.Boards(p.FaceL(a, a + s, b, z, z + h), 2, Palette.Wood, .76, true);
        p.Boards(p.FaceR(b, b + s, a, z, z + h), 2, Palette.Wood, .5, true);
        Point e = p.Iso(a, b, z),
            f = p.Iso(a, b, z + h);
        // A post on the near edge covers the joint between the two walls.
        p.Beam(e, f, 4, Palette.Wood, .78);
    }

    /// <summary>
    /// The sack stands on c and is 2.05 r tall. It narrows to .3 r each side at 1.6 r above c, and
    /// the tie is laid there with .38 r, a little wider than the neck so that it wraps over the
    /// edges.
    /// </summary>
    public static void Sack(Picture p, Point c, double r)
    {
        p.Path(
            $"M{c.X - r} {c.Y}C{c.X - r * 1.3} {c.Y - r * .8} {c.X - r * .8} {c.Y - r * 1.4} {c.X - r * .3} {c.Y - r * 1.6}L{c.X - r * .5} {c.Y - r * 2.05}Q{c.X} {c.Y - r * 1.9} {c.X + r * .5} {c.Y - r * 2.05}L{c.X + r * .3} {c.Y - r * 1.6}C{c.X + r * .8} {c.Y - r * 1.4} {c.X + r * 1.3} {c.Y - r * .8} {c.X + r} {c.Y}Q{c.X} {c.Y + r * .5} {c.X - r} {c.Y}Z",
            p.Radial(c - new Point(r * .4, r * .9), r * 1.9, Palette.Sand[5], Palette.Sand[3], Palette.Sand[1], Palette.Sand[0]),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\""
        );
        p.Line($"M{c.X - r * .38} {c.Y - r * 1.6}Q{c.X} {c.Y - r * 1.42} {c.X + r * .38} {c.Y - r * 1.6}", Palette.Coral[2], 3.4);
    }

    /// <summary>
    /// Here c is the point it hangs from, not its foot: the stub goes up 8 and the glass reaches 15
    /// below. The glow is painted first, and the cap last, over the top edge of the glass.
    /// </summary>
    public static void Lantern(Picture p, Point c)
    {
        p.Path(p.Blob(c + new Point(0, 8), 20, 20), p.Radial(c + new Point(0, 8), 20, "#ffe9a0@0.75", "#ffd060@0"), "");
        p.Line($"M{c}l0 -8", Palette.Wood[0], 2);
        p.Path(
            $"M{c.X - 6} {c.Y + 2}L{c.X + 6} {c.Y + 2}L{c.X + 5} {c.Y + 15}L{c.X - 5} {c.Y + 15}Z",
            p.Radial(c + new Point(0, 9), 9, "#fffbd8", "#ffd04a", "#ee8f1f"),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\""
        );
        p.Path(
            $"M{c.X - 8} {c.Y + 3}Q{c.X} {c.Y - 7} {c.X + 8} {c.Y + 3}Z",
            Palette.Teal[1],
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"1.6\""
        );
    }

    /// <summary>A window or door on a face; (u, v) in parts of the face.</summary>
    public static void Window(
        Picture p,
        Point[] q,
        double u0,
        double u1,
        double v0,
        double v1,
        bool lit,
        string[] frame,
        bool round = false,
        bool door = false
    )
    {
        // A smaller v is higher on the face. With round, the top point m rises by 28 percent of
        // the height: v0 = .3 and v1 = .7 put it at .188, so leave room above v0.
        Point A = p.Quad(q, u0, v0),
            B = p.Quad(q, u1, v0),
            C = p.Quad(q, u1, v1),
            D = p.Quad(q, u0, v1),
            m = p.Quad(q, (u0 + u1) / 2, v0 - (round ? (v1 - v0) * .28 : 0));
        string d = round
            ? $"M{D}L{A}Q{Point.Mix(A, m, .5) + new Point(0, -6)} {m}Q{Point.Mix(B, m, .5) + new Point(0, -6)} {B}L{C}Z"
            : Picture.Poly(A, B, C, D);
        // The frame comes from two strokes on one outline. They reach 5 and 3.25 outwards, which
        // leaves a dark rim, and their inner halves vanish under the pane or door painted next.
        p.Path(d, frame[0], $"stroke=\"{frame[0]}\" stroke-width=\"10\" stroke-linejoin=\"round\"");
        p.Path(d, frame[3], $"stroke=\"{frame[3]}\" stroke-width=\"6.500\" stroke-linejoin=\"round\"");
        p.Line(
            $"M{D}L{A}" + (round ? $"Q{Point.Mix(A, m, .5) + new Point(0, -6)} {m}" : $"L{B}"),
            frame[5],
            1.8,
            "transform=\"translate(-1.800 -1.800)\""
        );
        if (door)
        {
            // The top corners of the planks are lifted by 40 times the height, so .5 gives 20, to
            // fill the arch as well. The clip cuts off what goes past the outline.
            p.Clip(d, () =>
            {
                Point t = new(0, -(v1 - v0) * 40);
                p.Boards([A + t, B + t, C, D], 4, Palette.Teal, .42);
            });
            Point k = p.Quad(q, u0 + (u1 - u0) * .78, (v0 + v1) / 2 + .03);
            p.Path(p.Blob(k, 3.4, 3.6, 7, 0), Palette.Gold[3], $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.4\"");
            // A door ends here, before the pane and its bars, so lit has no effect when door is
            // set.
            return;
        }
        p.Path(d, lit ? p.Linear(A, C, Palette.LitWindow) : p.Linear(A, C, "#a8ecf0", "#4fa9cf", "#2c5f96"));
        p.Line(
            $"M{p.Quad(q, (u0 + u1) / 2, v0 - (round ? (v1 - v0) * .2 : 0))}L{p.Quad(q, (u0 + u1) / 2, v1)}M{p.Quad(q, u0, (v0 + v1) / 2)}L{p.Quad(q, u1, (v0 + v1) / 2)}",
            frame[2],
            3.2
        );
    }

    /// <summary>
    /// Leaves first, then six blossoms 5 to 11 above the line from a to b, then the box, which
    /// covers the stems. Seven tufts against six blossoms keeps them from lining up.
    /// </summary>
    public static void FlowerBox(Picture p, Point a, Point b)
    {
        for (int i = 0; i < 7; i++)
        {
            Point c = Point.Mix(a, b, (i + .5) / 7);
            p.Tuft(c + new Point(0, 2), 12, Palette.Oak, 5);
        }
        for (int i = 0; i < 6; i++)
        {
            Point c = Point.Mix(a, b, (i + .5) / 6) + new Point(p.Between(-2, 2), p.Between(-11, -5));
            Blossom(p, c, 4.6, i % 2 == 0 ? Palette.Coral : Palette.Gold);
        }
        p.Beam(a, b, 9, Palette.Wood, .62);
    }

    public static void Blossom(Picture p, Point c, double r, string[] ramp)
    {
        // Five petals lie 72 degrees apart at .6 r from the centre; those at 216 and 288 degrees
        // are toned higher, as if lit. The middle goes on last and covers their inner ends.
        for (int k = 0; k < 5; k++)
        {
            p.Path(p.Blob(c + Point.Polar(k * Math.Tau / 5, r * .6), r * .55, r * .5, 6), Palette.At(ramp, k is 3 or 4 ? .95 : .66));
        }

        p.Path(p.Blob(c, r * .34, r * .3, 6), Palette.Gold[5]);
    }

    /// <summary>
    /// A smaller clump on the right goes behind a larger one on the left. Blossoms fall at random
    /// within r to each side, alternating from coral, so five give three coral and two gold. Zero
    /// flowers leaves the plain bush.
    /// </summary>
    public static void Bush(Picture p, Point c, double r, int flowers = 0)
    {
        p.Clump(c + new Point(r * .5, r * .1), r * .75, r * .6, Palette.Oak, 13, -.1, 1.1, .42);
        p.Clump(c - new Point(r * .3, 0), r * .85, r * .75, Palette.Oak, 14, .06, 1.1, .42);
        for (int i = 0; i < flowers; i++)
        {
            Blossom(p, c + new Point(p.Between(-r, r), p.Between(-r * .5, r * .4)), 5, i % 2 == 0 ? Palette.Coral : Palette.Gold);
        }
    }

    public static void Foot(Picture p, double a0, double a1, double b0, double b1)
    {
        // Nine positions from .05 to .93 along the two near edges. Each edge draws its own chance
        // and skips a tuft on 0 out of 0 to 3, about one in four, so the row has gaps.
        for (double t = .05; t < 1; t += .11)
        {
            if (p.Chance.Next(4) > 0)
            {
                p.Tuft(p.Iso(a0 + (a1 - a0) * t, b0 - .02) + new Point(0, 3), p.Between(9, 15), Palette.Grass, 6);
            }

            if (p.Chance.Next(4) > 0)
            {
                p.Tuft(p.Iso(a0 - .02, b0 + (b1 - b0) * t) + new Point(0, 3), p.Between(9, 14), Palette.Grass, 6);
            }
        }
    }

    /// <summary>A saddle roof whose ridge runs along a (to the upper left); its gable shows on the right.</summary>
    public static void Saddle(
        Picture p,
        double a0,
        double a1,
        double b0,
        double b1,
        double z,
        double ridge,
        string[] ramp,
        double over = .22,
        int rows = 7,
        int cols = 11,
        Action? gable = null
    )
    {
        // The slopes continue past the walls at the same pitch, so the eaves end lower than z.
        // With b0 = 0, b1 = 2, z = 100, ridge = 160 and over = .22, m is 1, drop is 13.2 and the
        // eaves lie at 86.8. b1 must be greater than b0, as the half width is the divisor.
        double m = (b0 + b1) / 2,
            drop = (ridge - z) * over / (m - b0);
        Point[] g = [p.Iso(a0, b0, z), p.Iso(a0, m, ridge), p.Iso(a0, b1, z)];
        p.Path(Picture.Poly(g), Palette.Wood[1]);
        // Runs after the gable wall and before the roof, so windows or beams drawn by the caller
        // end up beneath the overhang. Null leaves the wall bare.
        gable?.Invoke();
        Point[] back =
        [
            p.Iso(a1 + over, m, ridge),
            p.Iso(a0 - over, m, ridge),
            p.Iso(a0 - over, b1 + over, z - drop),
            p.Iso(a1 + over, b1 + over, z - drop),
        ];
        Point tip = back[1],
            right = back[2],
            left = p.Iso(a0 - over, b0 - over, z - drop);
        p.Path(
            Picture.Poly(tip, right, right + new Point(-3, 12), tip + new Point(0, 15), left + new Point(4, 12), left),
            Palette.Shade,
            "opacity=\".3\""
        ); // shade of the eaves
        p.Beam(tip + new Point(1, 6), right + new Point(0, 4), 9, Palette.Wood, .5);
        Point[] front = [p.Iso(a1 + over, m, ridge), tip, left, p.Iso(a1 + over, b0 - over, z - drop)];
        // These bend what the Picture draws next, so they must be set before Shingles and cleared
        // after it, or later shapes would bend too. They go back to zero, not to an earlier value,
        // so a caller using its own has to set it again.
        p.Sag = 7;
        p.Swoop = 5;
        p.Shingles(front, rows, cols, ramp, .6, 9);
        p.Sag = 0;
        p.Swoop = 0;
        p.Beam(tip + new Point(0, 2), left + new Point(1, 2), 10, Palette.Wood, .74);
        // The ridge dips to match the sagging roof: a control point 9 lower makes a curve that
        // hangs 4.5 in the middle. It is painted last to cover the upper edge of the shingles.
        p.Line($"M{front[0]}Q{Point.Mix(front[0], tip, .5) + new Point(0, 9)} {tip}", ramp[0], 13);
        p.Line($"M{front[0]}Q{Point.Mix(front[0], tip, .5) + new Point(0, 9)} {tip}", ramp[3], 9.5);
        p.Line($"M{front[0] - new Point(0, 2)}Q{Point.Mix(front[0], tip, .5) + new Point(0, 7)} {tip - new Point(0, 2)}", ramp[5], 3);
    }

    /// <summary>
    /// The corners q are read with u across and v from the wall edge to the front edge; n is the
    /// number of stripes. Swoop stays set until the front line is drawn and is then cleared.
    /// </summary>
    public static void Awning(Picture p, Point[] q, int n, double tone)
    {
        p.Swoop = 9;
        for (int i = 0; i < n; i++)
        {
            // The casts keep the division from being done in whole numbers. With n = 5, stripe 1
            // covers .2 to .4, and it ends exactly where the next begins.
            double a = i / (double)n,
                b = (i + 1d) / n;
            string[] ramp = i % 2 == 0 ? Palette.Coral : Palette.Cream;
            double k = i % 2 == 0 ? tone * .84 : tone;
            Point A = p.Quad(q, a, 0),
                B = p.Quad(q, b, 0),
                C = p.Quad(q, b, 1),
                D = p.Quad(q, a, 1),
                m1 = p.Quad(q, b, .5),
                m0 = p.Quad(q, a, .5),
                dn = new(0, 19);
            p.Path(
                $"M{A}L{B}Q{m1 + new Point(0, 5)} {C}L{D}Q{m0 + new Point(0, 5)} {A}Z",
                p.Linear(
                    Point.Mix(A, B, .5),
                    Point.Mix(C, D, .5),
                    Palette.At(ramp, k + .1),
                    Palette.At(ramp, k - .03),
                    Palette.At(ramp, k + .05)
                ),
                $"stroke=\"{Palette.At(ramp, k)}\" stroke-width=\".8\""
            );
            // The hanging flap drops 11.4 at its sides and curves to about 21.9 in the middle,
            // which gives each stripe its own scallop.
            p.Path(
                $"M{D}L{C}L{C + dn * .6}Q{C + dn * 1.25} {Point.Mix(C, D, .5) + dn * 1.15}Q{D + dn * 1.25} {D + dn * .6}Z",
                p.Linear(D, D + dn, Palette.At(ramp, k - .08), Palette.At(ramp, k - .2)),
                $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.600\" stroke-opacity=\".7\""
            );
        }
        p.Line($"M{p.Quad(q, 0, 1)}L{p.Quad(q, 1, 1)}", Palette.Cream[5], 2.4, "opacity=\".8\"");
        p.Swoop = 0;
    }
}
