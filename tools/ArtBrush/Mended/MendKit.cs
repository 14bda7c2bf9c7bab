/*
 * Paints the shared parts of mendable buildings onto a Picture: boards, planks, posts, ropes,
 * roofs, windows, doors and plaster, along with the weathered colour ramps they use. Most parts
 * take a face as four corners and place details by shares u and v through Quad, with v growing
 * from the upper edge downwards. Saddle builds a roof and calls back for its covering and gable,
 * for which OldShingles or Thatch can serve, and those lay Attic underneath when there are holes.
 * Each method paints its dark ground first and its highlights last, so the order of steps matters.
 * Saddle also sets Sag and Swoop on the picture while the covering is drawn.
 */
namespace BrindleCove.ArtBrush.Mended;

/// <summary>Walls, boards and roofs for things that the player mends: well kept, or worn and overgrown.</summary>
public static class MendKit
{
    /// <summary>
    /// Zip stops at the shorter ramp, so the result has the length of that one. Helpers here read
    /// up to index 5, so both ramps should have six colours.
    /// </summary>
    public static string[] Blend(string[] a, string[] b, double t) => [.. a.Zip(b, (x, y) => Palette.Mix(x, y, t))];

    /// <summary>Paint that has seen many winters.</summary>
    public static string[] Faded(string[] ramp, double t = .42) => Blend(ramp, Palette.Grey, t);

    /// <summary>
    /// These ramps are shared by the pictures that use them. Readonly protects the reference and
    /// not the colours inside, so treat the arrays as constants.
    /// </summary>
    public static readonly string[] OldWood = Blend(Palette.Wood, Palette.Grey, .55),
        MossStone = Blend(Palette.Stone, Palette.Grass, .16);

    /// <summary>
    /// Runs from dark to light like the other ramps. Steps 4 and 5 are the same white, so
    /// highlights taken from them do not differ.
    /// </summary>
    public static readonly string[] White = ["#6b7398", "#98a0c4", "#c6cbe2", "#f4f3f8", "#ffffff", "#ffffff"];

    public static readonly string[] OldCoral = Faded(Palette.Coral),
        OldGold = Faded(Palette.Gold, .36),
        OldTeal = Faded(Palette.Teal, .34),
        OldCream = Faded(Palette.Cream, .34);

    /// <summary>
    /// Ends of the gradient behind missing boards, torn roofs and open doors, so that such gaps
    /// look alike.
    /// </summary>
    public const string Dark = "#3a2438",
        Dusk = "#6b3f3c";

    /// <summary>
    /// Reads ramp[0] alone, which is why callers may wrap a single computed colour in a one-element
    /// array.
    /// </summary>
    public static string Edge(string[] ramp, double width = 2) =>
        $"stroke=\"{ramp[0]}\" stroke-width=\"{width}\" stroke-linejoin=\"round\"";

    /// <summary>A polygon with rounded corners.</summary>
    public static string Round(double r, params Point[] p)
    {
        var s = new System.Text.StringBuilder();
        int n = p.Length;
        for (int i = 0; i < n; i++)
        {
            // l and k point from corner a to its neighbours; the modulo joins the last corner to
            // the first.
            Point a = p[i],
                l = p[(i + n - 1) % n] - a,
                k = p[(i + 1) % n] - a;
            // The cut is held to 45% of the shorter side, so the curves at both ends of a side
            // cannot meet. With r = 3 a side of 10 allows the full 3, while a side of 4 allows
            // 1.8.
            double c = Math.Min(r, Math.Min(l.Length, k.Length) * .45);
            s.Append($"{(i == 0 ? "M" : "L")}{a + l.Unit * c}Q{a} {a + k.Unit * c}");
        }
        return s + "Z";
    }

    /// <summary>
    /// The rectangle is given in shares of the face, but r is in picture units and does not shrink
    /// with the face.
    /// </summary>
    public static string Part(Picture p, Point[] q, double u0, double v0, double u1, double v1, double r) =>
        Round(r, p.Quad(q, u0, v0), p.Quad(q, u1, v0), p.Quad(q, u1, v1), p.Quad(q, u0, v1));

    /// <summary>Boards of which some are broken or gone: 'left' tells how much of board i still stands (1 = all, 0 = none).</summary>
    public static void OldBoards(Picture p, Point[] q, int n, string[] ramp, double tone, bool lying, Func<int, double> left)
    {
        // The whole face is darkened first. Gaps and missing boards need no drawing of their own,
        // since this ground shows through.
        p.Path(Picture.Poly(q), p.Linear(q[0], q[2], Dark, Dusk));
        // Swapping corners 1 and 3 exchanges the two directions: boards are then stacked from top
        // to bottom and run across. A shortened board loses its end on the q[0] to q[3] side.
        Point[] t = lying ? [q[0], q[3], q[2], q[1]] : q;
        for (int i = 0; i < n; i++)
        {
            // Each board fills .05 to .93 of its slot, which leaves a narrow gap. With n = 10,
            // board 4 spans .405 to .493 and board 5 begins at .505. The value top is where the
            // board starts, so left = .7 gives .3.
            double k = tone + p.Between(-.1, .08),
                a = (i + .05) / n,
                b = (i + .93) / n,
                top = 1 - left(i),
                m = (a + b) / 2;
            // A board with less than 3% left is dropped whole, since a sliver would be all
            // splinters.
            if (top > .97)
            {
                continue;
            }

            // The second upper corner may rise a little for an uneven cut, but is held at 0 so
            // that it does not leave the face.
            Point A = p.Quad(t, a, top),
                B = p.Quad(t, b, Math.Max(0, top - p.Between(0, .03))),
                C = p.Quad(t, b, 1 - p.Between(0, .02)),
                D = p.Quad(t, a, 1);
            // Boards with more than 95% left keep a straight end. Otherwise three points make
            // splinters: for top = .3 they lie at .39, .25 and .38, so the middle one sticks up.
            string jag =
                top < .05
                    ? ""
                    : $"L{p.Quad(t, a + (b - a) * .3, top + .09)}L{p.Quad(t, m, top - .05)}L{p.Quad(t, a + (b - a) * .75, top + .08)}";
            p.Path(
                $"M{A}{jag}L{B}L{C}L{D}Z",
                p.Linear(Point.Mix(A, B, .5), Point.Mix(C, D, .5), Palette.At(ramp, k + .08), Palette.At(ramp, k - .09)),
                Edge([Palette.At(ramp, tone - .4)], 1)
            );
            p.Line($"M{p.Quad(t, a + .1 / n, top + .04)}L{p.Quad(t, a + .1 / n, .97)}", Palette.At(ramp, k + .2), 1.4, "opacity=\".75\"");
            // The crack is measured on what remains of the board, from 20% to 60% of it. For top =
            // .3 it runs from .44 to .72.
            p.Line(
                $"M{p.Quad(t, m, top + .2 * (1 - top))}L{p.Quad(t, m + .1 / n, top + .6 * (1 - top))}",
                Palette.At(ramp, k - .2),
                1.3,
                "opacity=\".7\""
            );
        }
    }

    /// <summary>
    /// A thick board lying on a face like Pic.Top (left, top, right, bottom corner). It runs to the upper right, or to the upper left
    /// ('leftwards').
    /// </summary>
    public static void Plank(Picture p, Point[] t, string[] ramp, double tone, double thick = 7, bool nails = true, bool leftwards = false)
    {
        // The two visible sides are the lower edges of the face, left to bottom and bottom to
        // right, moved straight down by the thickness.
        Point dn = new(0, thick);
        p.Path(Picture.Poly(t[0], t[3], t[3] + dn, t[0] + dn), Palette.At(ramp, tone - .2), Edge(ramp, 1.4));
        p.Path(Picture.Poly(t[3], t[2], t[2] + dn, t[3] + dn), Palette.At(ramp, tone - .36), Edge(ramp, 1.4));
        p.Path(Picture.Poly(t), p.Linear(t[0], t[2], Palette.At(ramp, tone + .1), Palette.At(ramp, tone - .04)), Edge([ramp[1]], 1.3));
        // a and b are the middles of the two short ends, so the line between them is the centre of
        // the board. The light edge and the short ends change with the direction; a wrong
        // 'leftwards' puts grain and nails across the board.
        Point edge = leftwards ? t[3] : t[1],
            a = Point.Mix(t[3], leftwards ? t[2] : t[0], .5),
            b = Point.Mix(t[1], leftwards ? t[0] : t[2], .5);
        p.Line($"M{Point.Mix(a, b, .22)}L{Point.Mix(a, b, .6)}", Palette.At(ramp, tone - .17), 1.3, "opacity=\".6\"");
        p.Line($"M{Point.Mix(t[0], edge, .06)}L{Point.Mix(t[0], edge, .94)}", Palette.At(ramp, tone + .24), 1.4, "opacity=\".7\"");
        if (nails)
        {
            // One nail near each end, at 8% and 92% of the centre line.
            foreach (double v in new[] { .08, .92 })
            {
                p.Path(p.Blob(Point.Mix(a, b, v), 1.9, 1.3, 6), ramp[0]);
            }
        }
    }

    /// <summary>A bent pole or rail along a path.</summary>
    public static void Pole(Picture p, string d, double width, string[] ramp, double tone)
    {
        // The same path is stroked four times, widest first. A pole 8 wide gets a dark stroke of
        // 10.6, which leaves a rim of 1.3 on each side. The light strip is then moved up and the
        // shade down to make it look round.
        p.Line(d, Palette.At(ramp, tone - .45), width + 2.6);
        p.Line(d, Palette.At(ramp, tone), width);
        p.Line(d, Palette.At(ramp, tone + .26), width * .28, $"transform=\"translate(-.5 {-width * .24:0.##})\"");
        p.Line(d, Palette.At(ramp, tone - .2), width * .22, $"opacity=\".7\" transform=\"translate(.5 {width * .32:0.##})\"");
    }

    /// <summary>An upright post with a light top.</summary>
    public static void Post(
        Picture p,
        Point foot,
        double up,
        double width,
        string[] ramp,
        double tone = .55,
        double lean = 0,
        bool wet = false
    )
    {
        // 'up' is a positive height, subtracted because y grows downwards. The lean moves the head
        // sideways and leaves the foot in place.
        Point head = foot + new Point(lean, -up);
        if (wet)
        {
            // The bright ring on the water is drawn before the post, so that the post stands in
            // it.
            p.Path(p.Blob(foot + new Point(0, 3), width, width * .42), "#dffaf5", "opacity=\".85\"");
        }

        p.Beam(foot + new Point(0, 1), head, width, ramp, tone);
        // Reads ramp[5], so the ramp needs at least six colours. The cap covers the end of the
        // beam.
        p.Path(p.Blob(head - new Point(0, 2), width * .56, width * .33, 10, .02), ramp[5], Edge(ramp, 1.8));
    }

    public static void Rope(Picture p, double width, params Point[] at)
    {
        // After Skip(1) the index i belongs to the point before b, so at[i] and b are the ends of
        // one span. The control point hangs 20% of the span lower, and the curve itself drops half
        // of that: a span of 50 sags by 5. At least one point is required; an empty list fails at
        // at[0].
        string d =
            $"M{at[0]}"
            + string.Concat(at.Skip(1).Select((b, i) => $"Q{Point.Mix(at[i], b, .5) + new Point(0, (b - at[i]).Length * .2)} {b}"));
        p.Line(d, Palette.Sand[0], width + 2.6);
        p.Line(d, Palette.Sand[4], width, "stroke-dasharray=\"5 3\" stroke-linecap=\"butt\"");
    }

    /// <summary>A box on the grid: left, right and upper face by the given brushes.</summary>
    public static void Box(
        Picture p,
        double a0,
        double a1,
        double b0,
        double b1,
        double z0,
        double z1,
        Action<Point[], double> side,
        Action<Point[], double>? top = null
    )
    {
        // The faces have fixed tones, right darkest and top lightest, which gives light from the
        // left. Without a 'top' brush the side brush paints the upper face too.
        side(p.FaceL(a0, a1, b0, z0, z1), .76);
        side(p.FaceR(b0, b1, a0, z0, z1), .48);
        (top ?? side)(p.Top(a0, a1, b0, b1, z1), .86);
    }

    /// <summary>Shingles with holes, through which rafters show; some shingles are mossy, some have slipped.</summary>
    public static void OldShingles(
        Picture p,
        Point[] q,
        int rows,
        int cols,
        string[] ramp,
        double tone,
        Func<double, double, bool> gone,
        double moss = .16
    )
    {
        // The dark ground and rafters go down first with the same hole test, so that they line up
        // with the shingles left out below.
        Attic(p, q, rows, gone);
        // Battens lie at the odd row borders and show just where shingles are missing. With 7 rows
        // these are borders 1, 3 and 5.
        for (int i = 1; i < rows; i += 2)
        {
            p.Beam(p.Quad(q, .01, i / (double)rows), p.Quad(q, .99, i / (double)rows), 4.5, OldWood, .56);
        }

        // Rows are laid from the eave up, so that each row overlaps the one below it as on a real
        // roof.
        for (int r = rows - 1; r >= 0; r--)
        {
            for (int i = -1; i < cols + 1; i++)
            {
                // Odd rows are moved by half a shingle, so i starts at -1 to fill the edge. With
                // 11 columns that shingle is cut to about 0 to .045.
                double off = r % 2 * .5,
                    a = Math.Max((i + off) / cols, -.004),
                    b = Math.Min((i + 1 + off) / cols, 1.004),
                    mid = (a + b) / 2;
                // Clamping can leave slivers or even negative widths beyond the roof edge, which
                // are dropped. Holes are tested at the middle of a shingle, so their rims follow
                // whole shingles.
                if (b - a < .12 / cols || gone(mid, (r + .5) / rows))
                {
                    continue;
                }

                bool slipped = p.Chance.Next(16) == 0;
                // A shingle starts a quarter row higher and ends about an eighth of a row lower
                // than its own row, which makes the overlap. A slipped one hangs .3 of a row
                // further down.
                double top = Math.Max(0, (r - .25) / rows),
                    end = (r + 1.12 + p.Between(-.07, .07) + (slipped ? .3 : 0)) / rows;
                string[] own = p.Between(0, 1) < moss ? Palette.Oak : ramp;
                double k = tone + p.Between(-.1, .1) + (1 - r / (double)rows) * .08,
                    tilt = slipped ? .2 / cols : 0;
                Point A = p.Quad(q, a, top),
                    B = p.Quad(q, b, top),
                    C = p.Quad(q, b - .02 / cols + tilt, end),
                    D = p.Quad(q, a + .02 / cols + tilt, end);
                Point side = (C - D).Unit;
                // The rounding is capped at 45% of the lower edge, so that the two corners of a
                // narrow shingle do not cross.
                double rr = Math.Min(9, (C - D).Length * .45);
                Point up = (A - D).Unit,
                    up2 = (B - C).Unit;
                string d = $"M{A}L{B}L{C + up2 * rr}Q{C} {C - side * rr}L{D + side * rr}Q{D} {D + up * rr}Z";
                p.Path(
                    d,
                    p.Linear(Point.Mix(A, B, .5), Point.Mix(C, D, .5), Palette.At(own, k - .22), Palette.At(own, k),
                        Palette.At(own, k + .1)),
                    Edge([Palette.At(ramp, tone - .42)], 1)
                );
                p.Line($"M{D + side * rr + up * 2}L{C - side * rr + up2 * 2}", Palette.At(own, k + .3), 1.5, "opacity=\".7\"");
            }
        }
    }

    /// <summary>The dark under a torn roof. Where the eaves are gone it ends earlier, and the rafters stick out.</summary>
    public static void Attic(Picture p, Point[] q, int rows, Func<double, double, bool> gone)
    {
        // Walks up from the eave while the middle of the row is gone, and keeps at least one row.
        // For the hen house at u = 0 rows 7 and 6 are gone, so the dark ends at 5/7. A hole above
        // an intact lowest row does not shorten it.
        double End(double u)
        {
            int r = rows;
            while (r > 1 && gone(u, (r - .5) / rows))
            {
                r--;
            }

            return r / (double)rows;
        }
        // The samples are reversed because the outline goes along the ridge from left to right and
        // must come back along the eave from right to left.
        var low = Enumerable.Range(0, 33).Select(i => i / 32d).Reverse().Select(u => p.Quad(q, u, End(u)));
        p.Path(Picture.Poly([p.Quad(q, 0, 0), p.Quad(q, .5, 0), p.Quad(q, 1, 0), .. low]), p.Linear(q[0], q[2], Dark, Dusk, Dark));
        for (int i = 0; i < 9; i++)
        {
            // Nine rafters spread from .015 to .985. They ignore End and run to .97, which is what
            // makes them stick out below a torn eave.
            p.Beam(p.Quad(q, .015 + i * .12125, .01), p.Quad(q, .015 + i * .12125, .97), 8, OldWood, .42);
        }
    }

    /// <summary>Thick straw: layers of soft tufts, the lowest first.</summary>
    public static void Thatch(Picture p, Point[] q, int rows, string[] ramp, double tone, Func<double, double, bool>? gone = null)
    {
        // A roof without a hole test gets a plain ground; otherwise Attic prepares the dark and
        // the rafters.
        if (gone != null)
        {
            Attic(p, q, rows, gone);
        }
        else
        {
            p.Path(Picture.Poly(q), Palette.At(ramp, tone - .3));
        }

        // One tuft for every 9 units of the upper edge, rounded down: 200 units give 22. An edge
        // shorter than 9 gets none.
        int cols = (int)((q[1] - q[0]).Length / 9);
        for (int r = rows - 1; r >= 0; r--)
        {
            double end = (r + 1.18) / rows,
                top = Math.Max(0, (r - .35) / rows);
            if (gone == null)
            {
                // A solid band closes the chinks between tufts. With holes it is left out, because
                // it would cover them.
                p.Path(
                    Picture.Poly(p.Quad(q, 0, top), p.Quad(q, 1, top), p.Quad(q, 1, end - .35 / rows), p.Quad(q, 0, end - .35 / rows)),
                    Palette.At(ramp, tone - .1)
                );
            }

            for (int i = 0; i < cols; i++)
            {
                double u = (i + .5 + p.Between(-.3, .3)) / cols,
                    k = tone + p.Between(-.13, .13) + (1 - r / (double)rows) * .06;
                // The hole is tested at the shifted u and not at the slot's middle, so its rim
                // comes out ragged. Without a test the result is null, which is not true, and the
                // tuft stays.
                if (gone?.Invoke(u, (r + .5) / rows) == true)
                {
                    continue;
                }

                // The tip may stray sideways but is clamped to the face, so that straw does not
                // hang out past the gable.
                Point a = p.Quad(q, u, top),
                    b = p.Quad(q, Math.Clamp(u + p.Between(-.2, .2) / cols, 0, 1), end + p.Between(-.1, .08) / rows);
                p.Path(Picture.Leaf(a, b, 7.5), p.Linear(a, b, Palette.At(ramp, k - .16), Palette.At(ramp, k), Palette.At(ramp, k + .2)));
                if (i % 3 == 0)
                {
                    p.Line($"M{Point.Mix(a, b, .35)}L{Point.Mix(a, b, .9)}", Palette.At(ramp, k - .3), 1.3, "opacity=\".7\"");
                }
            }
            p.Line($"M{p.Quad(q, .01, end - .1 / rows)}L{p.Quad(q, .01, end - .1 / rows)}", ramp[1], 1);
        }
    }

    /// <summary>
    /// A saddle roof whose ridge runs to the upper left; 'cover' paints the sunny side, 'gable' the triangle on the right.
    /// </summary>
    public static void Saddle(
        Picture p,
        double a0,
        double a1,
        double b0,
        double b1,
        double z,
        double ridge,
        double over,
        string[] cap,
        string[] trim,
        double sag,
        Action<Point[]> cover,
        Action<Point[]> gable
    )
    {
        // The slope is carried on past the wall: walls at 126, a ridge at 216, half a width of 1.1
        // and an overhang of .3 give a drop of 90 * .3 / 1.1 = 24.5. b0 and b1 must differ, as
        // half their distance is the divisor.
        double m = (b0 + b1) / 2,
            drop = (ridge - z) * over / (m - b0);
        Point[] g = [p.Iso(a0, b0, z), p.Iso(a0, m, ridge), p.Iso(a0, b1, z)];
        p.Path(Picture.Poly(g), Palette.Wood[1]);
        // The clip lets a gable brush paint beyond the triangle. The wooden ground beneath shows
        // wherever the brush leaves gaps.
        p.Clip(Picture.Poly(g), () => gable(g));
        Point peak = p.Iso(a1 + over, m, ridge),
            tip = p.Iso(a0 - over, m, ridge),
            right = p.Iso(a0 - over, b1 + over, z - drop),
            left = p.Iso(a0 - over, b0 - over, z - drop);
        // The shadow of the roof edge falls on the gable, so it comes after the gable and before
        // the covering.
        p.Path(
            Picture.Poly(tip, right, right + new Point(-3, 12), tip + new Point(0, 15), left + new Point(4, 12), left),
            Palette.Shade,
            "opacity=\".3\""
        );
        p.Beam(tip + new Point(1, 6), right + new Point(0, 4), 9, trim, .5);
        // Sag and Swoop are put back to 0 right after the covering, since later parts share the
        // same picture. 'cover' must do its drawing during this call. It gets ridge far, ridge
        // near, eave near, eave far, so v = 0 is the ridge.
        p.Sag = sag;
        p.Swoop = 5;
        cover([peak, tip, left, p.Iso(a1 + over, b0 - over, z - drop)]);
        p.Sag = 0;
        p.Swoop = 0;
        p.Beam(tip + new Point(0, 2), left + new Point(1, 2), 10, trim, .74);
        // A curve reaches half the distance to its control point. A sag of 15 moves the point 24.5
        // down, so the ridge cap dips by about 12 in the middle.
        Point mid = Point.Mix(peak, tip, .5) + new Point(0, sag * 1.9 - 4);
        string top = $"M{peak}Q{mid} {tip}";
        p.Line(top, cap[0], 13);
        p.Line(top, cap[3], 9.5);
        p.Line(top, cap[5], 3, "transform=\"translate(0 -2)\"");
    }

    /// <summary>A throw of shadow to the right of a box-shaped building.</summary>
    public static void BoxShadow(Picture p, double a0, double a1, double b0, double b1, double h) =>
        p.ShadowPath(
            Picture.Poly(
                p.Iso(a1, b0),
                p.Iso(a0, b0) + new Point(2, 7),
                p.Iso(a0, b0) + new Point(h * .42, h * .1 + 6),
                p.Iso(a0, b1) + new Point(h * .5, h * .06),
                p.Iso(a1, b1) + new Point(h * .3, 0),
                p.Iso(a1, b1)
            ),
            7,
            .42
        );

    /// <summary>
    /// Chooses the pane in Window. Lit and Day have gradients of their own; Broken and Boarded both
    /// fall through to the dark fill and differ in what is laid over it.
    /// </summary>
    public enum Glass
    {
        Lit,
        Day,
        Broken,
        Boarded,
    }

    /// <summary>A window on a face; (u, v) in parts of the face.</summary>
    public static void Window(
        Picture p,
        Point[] q,
        double u0,
        double u1,
        double v0,
        double v1,
        Glass glass,
        string[] frame,
        bool round = false
    )
    {
        string d = Opening(p, q, u0, u1, v0, v1, round);
        // Frame also fills the opening, so the pane has to follow it. The pane covers the inner
        // half of the frame's stroke and leaves the outer half as the visible frame.
        Frame(p, d, frame);
        p.Path(
            d,
            glass == Glass.Lit ? p.Linear(p.Quad(q, u0, v0), p.Quad(q, u1, v1), Palette.LitWindow)
                : glass == Glass.Day ? p.Linear(p.Quad(q, u0, v0), p.Quad(q, u1, v1), "#a8ecf0", "#4fa9cf", "#2c5f96")
                : Dark
        );
        double um = (u0 + u1) / 2,
            vm = (v0 + v1) / 2;
        if (glass != Glass.Boarded)
        {
            // In a round window the upright bar goes on above v0 by 20% of the height. The arch
            // rises 28%, so the bar ends inside it.
            p.Line(
                $"M{p.Quad(q, um, v0 - (round ? (v1 - v0) * .2 : 0))}L{p.Quad(q, um, v1)}M{p.Quad(q, u0, vm)}L{p.Quad(q, u1, vm)}",
                frame[2],
                3.2
            );
        }

        if (glass == Glass.Broken)
        {
            // The piece of glass left in the upper left corner; the rest of the opening stays
            // dark.
            p.Path(
                Picture.Poly(p.Quad(q, u0, v0), p.Quad(q, um - .01, v0), p.Quad(q, u0 + (um - u0) * .4, vm)),
                "#9fd6df",
                "opacity=\".8\""
            );
        }

        if (glass == Glass.Boarded)
        {
            // Two boards cross the opening and reach a little past both sides, so that they seem
            // nailed to the frame.
            p.Beam(p.Quad(q, u0 - .05, v0 + .08), p.Quad(q, u1 + .05, v1 - .12), 10, OldWood, .66);
            p.Beam(p.Quad(q, u0 - .04, v1 - .08), p.Quad(q, u1 + .05, v0 + .14), 10, OldWood, .74);
        }
    }

    public static void Door(
        Picture p,
        Point[] q,
        double u0,
        double u1,
        double v0,
        double v1,
        string[] leaf,
        string[] frame,
        bool round = true,
        double ajar = 0
    )
    {
        string d = Opening(p, q, u0, u1, v0, v1, round);
        Frame(p, d, frame);
        p.Path(d, p.Linear(p.Quad(q, u0, v0), p.Quad(q, u1, v1), Dark, Dusk));
        // The leaf starts 40% of the height above v0 to fill the arch, and the clip trims the
        // excess. 'ajar' is the share of the width left dark: .55 on a door from .58 to .82 ends
        // the leaf at .688.
        Point[] b =
        [
            p.Quad(q, u0, v0 - .4 * (v1 - v0)),
            p.Quad(q, u1 - (u1 - u0) * ajar, v0 - .4 * (v1 - v0)),
            p.Quad(q, u1 - (u1 - u0) * ajar, v1 + ajar * .08),
            p.Quad(q, u0, v1),
        ];
        p.Clip(d, () => p.Boards(b, ajar > 0 ? 3 : 4, leaf, .46));
        // The knob is drawn when 'ajar' is exactly 0, since an open leaf no longer reaches its
        // place.
        if (ajar == 0)
        {
            p.Path(p.Blob(p.Quad(q, u0 + (u1 - u0) * .78, (v0 + v1) / 2 + .04), 3.6, 3.8, 7, 0), Palette.Gold[3], Edge(Palette.Gold, 1.4));
        }
    }

    public static string Opening(Picture p, Point[] q, double u0, double u1, double v0, double v1, bool round)
    {
        // m is the top of the arch, 28% of the height above v0. Lifting the control points by 6
        // makes both halves bulge outwards. Callers must leave room above v0 for a round opening.
        Point a = p.Quad(q, u0, v0),
            b = p.Quad(q, u1, v0),
            c = p.Quad(q, u1, v1),
            d = p.Quad(q, u0, v1),
            m = p.Quad(q, (u0 + u1) / 2, v0 - (v1 - v0) * .28),
            up = new(0, -6);
        return round ? $"M{d}L{a}Q{Point.Mix(a, m, .5) + up} {m}Q{Point.Mix(b, m, .5) + up} {b}L{c}Z" : Picture.Poly(a, b, c, d);
    }

    public static void Frame(Picture p, string d, string[] frame)
    {
        // A dark stroke of 10 under a light one of 6.5 leaves a rim of 1.75 on either side. Paint
        // the contents of the opening afterwards, because this fills it.
        p.Path(d, frame[0], Edge(frame, 10));
        p.Path(d, frame[3], $"stroke=\"{frame[3]}\" stroke-width=\"6.5\" stroke-linejoin=\"round\"");
        p.Path(d, "none", $"stroke=\"{frame[5]}\" stroke-width=\"1.6\" opacity=\".7\" transform=\"translate(-2 -2)\"");
    }

    /// <summary>Plaster with blotches, light at the upper edge shaded by the eaves. Where it has fallen off, bricks show.</summary>
    public static void Plaster(Picture p, Point[] q, string[] ramp, double tone, int holes = 0)
    {
        p.Path(Picture.Poly(q), p.Linear(q[0], q[2], Palette.At(ramp, tone + .1), Palette.At(ramp, tone), Palette.At(ramp, tone - .12)));
        // Blotches and bricks are placed by their centres and may reach past the wall, so
        // everything here is clipped to the face.
        p.Clip(Picture.Poly(q), () =>
        {
            for (int i = 0; i < 9; i++)
            {
                p.Path(
                    p.Blob(p.Quad(q, p.Between(0, 1), p.Between(0, 1)), p.Between(8, 22), p.Between(4, 9)),
                    Palette.At(ramp, tone + (i % 2 == 0 ? .1 : -.09)),
                    "opacity=\".6\""
                );
            }

            for (int i = 0; i < holes; i++)
            {
                // A brick course is 15 along the slant of the upper edge and 10 straight down, so
                // the bricks follow the perspective of the wall.
                Point c = p.Quad(q, p.Between(.1, .9), p.Between(.3, .9)),
                    way = (q[1] - q[0]).Unit * 15,
                    down = new(0, 10);
                string[] brick = Blend(Palette.Coral, Palette.Grey, .5);
                string d = p.Blob(c, p.Between(16, 26), p.Between(11, 17), 9, .2);
                // The darker copy, moved up and to the left, stays visible as the broken rim of
                // the plaster once the hole is painted over it.
                p.Path(d, Palette.At(ramp, tone - .3), "transform=\"translate(-1.5 -1.5)\"");
                p.Clip(d, () =>
                {
                    p.Path(d, brick[1]);
                    for (int y = -2; y < 3; y++)
                    {
                        for (int x = -2; x < 3; x++)
                        {
                            // Each course moves on by half a brick, which makes the bond. Bricks
                            // fill .9 by .86 of their cell, and the ground colour between them is
                            // the mortar.
                            Point a = c + way * (x + y * .5 - .5) + down * (y - .5);
                            p.Path(
                                Round(3, a, a + way * .9, a + way * .9 + down * .86, a + down * .86),
                                Palette.At(brick, tone - .2 + p.Between(-.08, .1))
                            );
                        }
                    }
                });
            }
            // The shade of the eaves comes last so that it also darkens blotches and bricks.
            p.Path(Picture.Poly(q[0], q[1], q[1] + new Point(0, 22), q[0] + new Point(0, 22)), Palette.Shade, "opacity=\".22\"");
        });
    }

    /// <summary>True inside a ragged oval on a roof.</summary>
    public static bool Hole(double u, double v, double cu, double cv, double ru, double rv) =>
        Math.Pow((u - cu) / ru, 2) + Math.Pow((v - cv) / rv, 2) < 1;
}
