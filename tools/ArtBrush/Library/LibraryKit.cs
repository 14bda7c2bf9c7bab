/*
 * Holds the shared shapes and colours for drawing libraries: round walls, copper domes, shelves,
 * windows, books, a folded bird and a square block. Ring is the root of the round parts: it puts a
 * turn, a radius and a height on the screen with depth halved, and Wall and Dome build on it. Wall
 * returns four corners that can serve BookWindow as a face, and BookWindow calls Row for each
 * shelf. Plates asks a Dome where a plate lies, whether it is in view and how bright it is. The
 * drawing methods add to the given Picture from far to near, and Row and Plates take their
 * variations from it.
 */
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>Books, and the round walls and copper domes that keep the rain off them.</summary>
internal static class LibraryKit
{
    /// <summary>Copper after a hundred winters by the sea.</summary>
    public static readonly string[] Copper = ["#1f4d57", "#2b7570", "#419c86", "#6fc4a2", "#a9e2bd", "#e2f8de"];

    /// <summary>
    /// Static fields are set from top to bottom, so Copper must stand above OldCopper, and Leather,
    /// Ink and Plum above Bindings, or null would be used. Ramps run from dark at 0 to light at 5,
    /// and the methods below index up to 5.
    /// </summary>
    public static readonly string[] Leather = Blend(Palette.Coral, Palette.Wood, .4),
        Ink = ["#1d1b48", "#2b2f70", "#3f4da0", "#6a80cc", "#a6b8ea", "#e0e9ff"],
        Plum = ["#43204f", "#64327a", "#8a4ea0", "#b078c2", "#d3a8dd", "#f3dcf5"],
        OldCopper = Blend(Copper, Palette.Grey, .3);

    /// <summary>
    /// Row picks one of these for each book and reads the length itself, so another binding needs
    /// no change there.
    /// </summary>
    public static readonly string[][] Bindings =
        [Leather, Palette.Teal, Palette.Gold, Palette.Coral, Ink, Palette.Pine, Palette.Cream, Plum];

    /// <summary>A point on a ring around c: turn 0 lies on the left, a quarter in front, a half on the right.</summary>
    public static Point Ring(Point c, double turn, double r, double z = 0) =>
        c + new Point(-Math.Cos(turn) * r, (Math.Sin(turn) * r * .5) - z);

    /// <summary>How light a wall is that looks this way.</summary>
    public static double Tone(double turn) => .53 + (.32 * Math.Cos(turn - .6));

    /// <summary>The upright face between two turns of a ring, as Boards, Masonry and windows want it.</summary>
    public static Point[] Wall(Point c, double t0, double t1, double r0, double r1, double z0, double z1) =>
        [Ring(c, t0, r1, z1), Ring(c, t1, r1, z1), Ring(c, t1, r0, z0), Ring(c, t0, r0, z0)];

    /// <summary>The line around all points.</summary>
    public static string Hull(IEnumerable<Point> points)
    {
        // The points are walked once in order of x, then y, and once backwards, and each walk
        // keeps the corners of one half of the outline. At least one point is needed, since
        // RemoveAt throws after an empty walk.
        var sorted = points.OrderBy(p => p.X).ThenBy(p => p.Y).ToList();
        var hull = new List<Point>();
        foreach (var run in new[] { sorted, Enumerable.Reverse(sorted).ToList() })
        {
            // The second walk may drop only points that it added itself; start keeps the first
            // half out of its reach.
            int start = hull.Count;
            foreach (var q in run)
            {
                // Zero or less means that the middle point lies inside, on the line or twice in
                // the list, so it goes. With (0,0), (1,0), (1,1), (2,0) the first walk drops
                // (1,1), then (1,0), and keeps the other two.
                while (hull.Count >= start + 2 && Cross(hull[^2], hull[^1], q) <= 0)
                {
                    hull.RemoveAt(hull.Count - 1);
                }

                hull.Add(q);
            }

            // Each walk ends on the point where the other begins, so it is removed here to appear
            // only once.
            hull.RemoveAt(hull.Count - 1);
        }

        return Picture.Poly([.. hull]);

        static double Cross(Point o, Point a, Point b) => ((a.X - o.X) * (b.Y - o.Y)) - ((a.Y - o.Y) * (b.X - o.X));
    }

    /// <summary>A dome over a ring: 'up' runs from 0 at its foot to 1 at its top.</summary>
    public sealed record Dome(Point Foot, double R, double H)
    {
        public Point At(double turn, double up)
        {
            // The curve is fuller than a quarter ellipse: halfway up, the radius is .777 of R
            // instead of .707, at .707 of H. up must not pass 1, because the cosine turns negative
            // and Math.Pow with .92 then gives NaN.
            double a = up * Math.PI / 2;
            return Ring(Foot, turn, R * (Math.Pow(Math.Cos(a), .92) + (.05 * Math.Sin(a * 2))), H * Math.Sin(a));
        }

        /// <summary>
        /// Multiplies the normal of a plain ellipsoid with the direction to a viewer who looks down
        /// at 30 degrees (.866 and .5). With R equal to H, the front is in view from the foot up,
        /// but the point straight behind only where up is above 2/3.
        /// </summary>
        public bool Seen(double turn, double up)
        {
            double a = up * Math.PI / 2;
            return (Math.Cos(a) * Math.Sin(turn) * .866 / R) + (Math.Sin(a) * .5 / H) > 0;
        }

        /// <summary>
        /// Brings the same normal to length 1 and compares it with a light from the upper left in
        /// front. Results run from about -.2 to .8: the top gives .3 + .5 * .7 = .65, the left foot
        /// .61 and the right foot -.01.
        /// </summary>
        public double Light(double turn, double up)
        {
            double a = up * Math.PI / 2,
                x = -Math.Cos(turn) * Math.Cos(a) / R,
                y = Math.Sin(turn) * Math.Cos(a) / R,
                z = Math.Sin(a) / H,
                n = Math.Sqrt((x * x) + (y * y) + (z * z));
            return .3 + (.5 * (((-.62 * x) + (.34 * y) + (.7 * z)) / n));
        }

        /// <summary>
        /// Points at the back go in too, because which turns form the edge depends on R and H; Hull
        /// sorts it out.
        /// </summary>
        public string Outline() => Hull(
            from t in Enumerable.Range(0, 48)
            from u in Enumerable.Range(0, 17)
            select At(t * Math.Tau / 48, u / 16d));

        /// <summary>A strip of its skin between two turns.</summary>
        public string Strip(double t0, double t1, double u0, double u1)
        {
            // Thirteen heights with both ends included, up along t0 and down again along t1, which
            // closes the strip. Seen is not asked, so a strip at the back is returned as well.
            var way = Enumerable.Range(0, 13).Select(i => u0 + ((u1 - u0) * i / 12)).ToArray();
            return Picture.Poly([.. way.Select(u => At(t0, u)), .. way.Reverse().Select(u => At(t1, u))]);
        }

        /// <summary>
        /// At the back the lower points are out of view and left out, so the rib begins where the
        /// dome comes into sight. If none is seen, the result is a bare M.
        /// </summary>
        public string Rib(double turn, double u0 = 0, double u1 = 1) => "M" + string.Join("L",
            Enumerable.Range(0, 17).Select(i => u0 + ((u1 - u0) * i / 16)).Where(u => Seen(turn, u)).Select(u => At(turn, u)));
    }

    /// <summary>Rounded copper plates, the lowest row first. Where 'gone' says so, the plates have fallen in.</summary>
    public static void Plates(
        Picture p, Dome d, int rows, int around, string[] ramp, Func<double, double, bool>? gone = null, double moss = 0)
    {
        for (int r = 0; r < rows; r++)
        {
            // Higher rings are smaller and get fewer plates, but at least 8. With 6 rows and 30
            // around, row 0 has 29, row 3 has 20, and row 5 has 8 instead of 6.
            int n = Math.Max(8, (int)(around * Math.Cos((r + .2) / rows * Math.PI / 2)));
            // Each row reaches past its own band at both ends, so a higher row, drawn later,
            // covers the upper edge of the one beneath. Min keeps u1 within what At can take.
            double u0 = (r - .12) / rows,
                u1 = Math.Min(1, (r + 1.15) / rows);
            for (int i = 0; i < n; i++)
            {
                // Odd rows are shifted by half a plate, so that the joints do not line up. Their
                // last t reaches a full turn, which is why gone receives it modulo Tau.
                double t0 = (i + (r % 2 * .5)) * Math.Tau / n,
                    t1 = t0 + (Math.Tau / n),
                    t = (t0 + t1) / 2,
                    u = (r + .5) / rows;
                // Testing .06 above the middle keeps plates that just peep over the horizon.
                // Without gone there are no holes, as null == true is false.
                if (!d.Seen(t, Math.Min(1, u + .06)) || gone?.Invoke(t % Math.Tau, u) == true)
                {
                    continue;
                }

                string[] own = p.Between(0, 1) < moss ? Palette.Oak : ramp;
                double k = d.Light(t, u) + p.Between(-.05, .05);
                // a and b are the upper corners, c and e the lower. The lower edge is a tongue
                // that starts 22 percent up each side and hangs below m by .55 of dn, or 11
                // percent of the plate's length.
                Point a = d.At(t0, u1),
                    b = d.At(t1, u1),
                    c = d.At(t1, Math.Max(u0, -.01)),
                    e = d.At(t0, Math.Max(u0, -.01)),
                    m = Point.Mix(c, e, .5),
                    dn = (m - Point.Mix(a, b, .5)) * .2;
                p.Path(
                    $"M{a}L{b}L{Point.Mix(c, b, .22)}Q{c + (dn * .4)} {m + (dn * .55)}Q{e + (dn * .4)} {Point.Mix(e, a, .22)}Z",
                    p.Linear(Point.Mix(a, b, .5), m, Palette.At(own, k - .16), Palette.At(own, k), Palette.At(own, k + .1)),
                    $"stroke=\"{Palette.At(ramp, k - .3)}\" stroke-width=\"1.2\"");
                p.Line($"M{Point.Mix(e, a, .16) + new Point(2, 0)}Q{m + (dn * .25)} {Point.Mix(c, b, .2) - new Point(3, 0)}",
                    Palette.At(own, k + .3), 1.5, "opacity=\".7\"");
            }
        }
    }

    /// <summary>Books side by side on a face: from u0 to u1, standing on v1 and at most up to v0.</summary>
    public static void Row(Picture p, Point[] q, double u0, double u1, double v0, double v1, double wide, double dim = 0, double gaps = .1)
    {
        // Both ways through the body set u to e, so wide must be above zero or u would stand
        // still. A rest of half a book or less stays empty, and the last book is cut at u1.
        for (double u = u0; u < u1 - (wide * .5);)
        {
            double w = wide * p.Between(.75, 1.3),
                e = Math.Min(u1, u + w);
            if (p.Between(0, 1) < gaps)
            {
                u = e;
                continue;
            }

            string[] ramp = Bindings[p.Chance.Next(Bindings.Length)];
            // A book is up to 26 percent lower than the shelf allows. One in nine or so tips its
            // top to the right, perhaps beyond u1; BookWindow clips that off.
            double top = v0 + ((v1 - v0) * p.Between(0, .26)),
                lean = p.Chance.Next(9) == 0 ? w * .45 : 0,
                k = .56 - dim;
            Point a = p.Quad(q, u + lean, top),
                b = p.Quad(q, e + lean, top),
                c = p.Quad(q, e, v1),
                d = p.Quad(q, u, v1);
            p.Path(Round(1.6, a, b, c, d), p.Linear(a, b, Palette.At(ramp, k + .16), Palette.At(ramp, k), Palette.At(ramp, k - .14)),
                $"stroke=\"{Palette.At(ramp, 0)}\" stroke-width=\"1.1\"");
            foreach (double v in new[] { .22, .78 })
            {
                // The comparison is of the arrays themselves, not their colours. Books in
                // Palette.Gold get coral bands, because gold would hardly show on them.
                p.Line($"M{Point.Mix(a, d, v)}L{Point.Mix(b, c, v)}",
                    ramp == Palette.Gold ? Palette.Coral[2] : Palette.Gold[dim > .2 ? 2 : 4], 1.5, "stroke-linecap=\"butt\"");
            }

            u = e;
        }
    }

    /// <summary>
    /// Sets the colours, the dimming and the gaps in BookWindow. A new value would fall into the
    /// dusty colours there, but with the few gaps of the other two.
    /// </summary>
    public enum Glow
    {
        Lit,
        Day,
        Dusty,
    }

    /// <summary>An arched window with shelves behind it.</summary>
    public static void BookWindow(
        Picture p, Point[] q, double u0, double u1, double v0, double v1, Glow glow, string[] frame, int shelves, double wide)
    {
        // This one outline is frame, ground, clip and last stroke, so that they all meet.
        string d = Opening(p, q, u0, u1, v0, v1, true);
        Frame(p, d, frame);
        bool dusty = glow == Glow.Dusty;
        Point a = p.Quad(q, u0, v0 - ((v1 - v0) * .2)),
            b = p.Quad(q, u1, v1);
        p.Path(d, glow switch
        {
            Glow.Lit => p.Linear(a, b, "#fffbd0", "#ffdd6e", "#f7a93c"),
            Glow.Day => p.Linear(a, b, "#8fb6c0", "#5d7c92", "#41506e"),
            _ => p.Linear(a, b, "#6f7f86", "#4d4a5c", "#3a2f48"),
        });
        p.Clip(d, () =>
        {
            double high = (v1 - v0) / shelves;
            for (int i = shelves - 1; i >= 0; i--)
            {
                // With v0 .2, v1 .8 and three shelves, high is .2: the top board lies at .4 with
                // books from .24, the lowest at .8 with books from .64. A fifth of each shelf
                // stays free.
                double foot = v1 - (i * high),
                    top = foot - (high * .8);
                Row(p, q, u0, u1, top, foot - .005, wide, glow switch { Glow.Lit => 0, Glow.Day => .08, _ => .16 }, dusty ? .34 : .08);
                Point l = p.Quad(q, u0, foot),
                    r = p.Quad(q, u1, foot);
                // The board follows its books and covers their feet.
                p.Line($"M{l}L{r}", frame[1], 4.4);
                p.Line($"M{l - new Point(0, 1)}L{r - new Point(0, 1)}", frame[dusty ? 3 : 4], 1.8);
            }

            // light from within lies on everything, or the sky on the panes
            p.Path(d, glow switch
            {
                Glow.Lit => p.Linear(a, b, "#fff3a8@0.34", "#ffd45a@0.1", "#ffb23a@0.02"),
                Glow.Day => p.Linear(a, b, "#d8f6fa@0.5", "#9fd6df@0.12", "#3a4f78@0.2"),
                _ => p.Linear(a, b, "#9fd6df@0.25", "#3a2f48@0.3"),
            });
        });
        p.Path(d, "none", $"stroke=\"{frame[1]}\" stroke-width=\"1.4\" opacity=\".8\"");
    }

    /// <summary>A closed book that lies flat: its spine to the lower left, its pages to the lower right.</summary>
    public static void LyingBook(Picture p, Point c, double length, double wide, double thick, string[] ramp, double turn = 0)
    {
        // Maps the unit square, turned and then scaled, to the screen: x climbs to the right, y to
        // the left. For 60 by 40 without a turn, a is the nearest corner at about (-9, 22) and b
        // the right one at (45, -4). Only the faces beside a are drawn, so turn must leave a in
        // front.
        Point X(double x, double y, double z)
        {
            double co = Math.Cos(turn),
                si = Math.Sin(turn),
                gx = ((x * co) - (y * si)) * length,
                gy = ((x * si) + (y * co)) * wide;
            return c + new Point((gx - gy) * .894, ((-gx - gy) * .447) - z);
        }

        Point a = X(-.5, -.5, 0),
            b = X(.5, -.5, 0),
            e = X(-.5, .5, 0),
            f = X(.5, .5, 0),
            up = new(0, -thick);
        double r = Math.Min(4, thick * .4);
        // pages towards the right, spine towards the left
        p.Path(Round(r, a, b, b + up, a + up), Palette.Cream[4], Edge(ramp, 2.2));
        // Page lines keep at least 2.6 between them, so thin books get fewer: thick 10 gives
        // three, at .28, .54 and .80, and thick 20 gives four.
        for (double t = .28; t < .85; t += Math.Max(.16, 2.6 / thick))
        {
            p.Line($"M{Point.Mix(a, a + up, t) + new Point(3, -1.5)}L{Point.Mix(b, b + up, t) + new Point(-2, 1)}", Palette.Cream[1], 1.1,
                "opacity=\".8\"");
        }

        p.Line($"M{a}L{b}", ramp[1], 3.4);
        p.Path(Round(r, e, a, a + up, e + up), p.Linear(e, a, ramp[4], ramp[3], ramp[2]), Edge(ramp, 2.2));
        foreach (double t in new[] { .2, .8 })
        {
            p.Line($"M{Point.Mix(e, a, t)}L{Point.Mix(e, a, t) + up}", ramp == Palette.Gold ? Palette.Coral[2] : Palette.Gold[4], 2.4,
                "stroke-linecap=\"butt\"");
        }

        p.Path(Round(r, a + up, b + up, f + up, e + up), p.Linear(e + up, b + up, ramp[5], ramp[4], ramp[3]), Edge(ramp, 2.2));
        Point m = Point.Mix(a, f, .5) + up;
        // The gold line is the cover's own outline, drawn in to .68 of the way from its middle m.
        p.Path(Round(2, [.. new[] { a, b, f, e }.Select(v => m + (((v + up) - m) * .68))]), "none",
            $"stroke=\"{(ramp == Palette.Gold ? Palette.Coral[2] : Palette.Gold[3])}\" stroke-width=\"1.8\"");
    }

    /// <summary>An open book that lies with its pages to the sky.</summary>
    public static void OpenBook(Picture p, Point c, double k, string[] ramp, double turn = 0) =>
        p.Group($"transform=\"translate({c}) rotate({turn:0.#}) scale({k:0.##})\"", () =>
        {
            // The group puts the fold at c. turn goes into an SVG rotate and is in degrees,
            // whereas LyingBook takes radians.
            p.Path("M-34 -2L0 9L34 -2L34 3L0 15L-34 3Z", ramp[2], Edge(ramp, 2.4));
            p.Path("M0 8C-8 -2 -22 -6 -33 -5L-24 -19C-14 -20 -5 -16 0 -9Z",
                p.Linear(new(-30, -14), new(0, 6), "#ffffff", Palette.Cream[5], Palette.Cream[3]), Edge(Palette.Cream, 2));
            p.Path("M0 8C8 -2 22 -6 33 -5L24 -19C14 -20 5 -16 0 -9Z",
                p.Linear(new(0, 4), new(30, -14), Palette.Cream[3], Palette.Cream[5], Palette.Cream[4]), Edge(Palette.Cream, 2));
            p.Line("M-25 -9Q-14 -10 -5 -3M-22 -14Q-12 -14 -4 -8M25 -9Q14 -10 5 -3M22 -14Q12 -14 4 -8", Palette.Cream[1], 1.6,
                "opacity=\".85\"");
        });

    /// <summary>A bird that was folded from a page. It looks to the left.</summary>
    public static void PaperBird(Picture p, Point at, double k, bool flies = false, int side = 1, double turn = 0) =>
        p.Group($"transform=\"translate({at}) rotate({turn:0.#}) scale({-side * -k:0.##} {k:0.##})\"", () =>
        {
            string line = "#7f7391";
            // The group scales strokes too, so the width is divided by k to stay near 1.8 on the
            // picture: k = 1.5 gives 1.2. Below .6 the divisor stops falling, and small birds get
            // finer lines.
            string more = $"stroke=\"{line}\" stroke-width=\"{1.8 / Math.Max(.6, k):0.#}\" stroke-linejoin=\"round\"";
            p.Path("M8 -8L34 -20L22 0Z", "#d8d3e6", more); // tail
            if (flies)
            {
                p.Path("M-4 -10L16 -46L14 -8Z", "#cfc9e2", more); // far wing
            }

            // body
            p.Path("M-22 -22L-6 -12L18 -10L22 0L-2 4L-14 -4Z", p.Linear(new(-20, -20), new(16, 4), "#ffffff", "#f2eefa", "#c9c2de"), more);
            p.Path("M-22 -22L-33 -15L-19 -14Z", Palette.Gold[3],
                $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.6\" stroke-linejoin=\"round\"");
            p.Path("M-22 -22L-12 -18L-14 -4Z", "#ffffff", more);
            p.Path(
                flies ? "M-8 -9L-22 -44L16 -6Z" : "M-8 -10L14 -30L20 -4Z",
                p.Linear(new(-14, -36), new(12, -4), "#ffffff", "#f7f3fc", "#d9d3e8"),
                more); // near wing
            p.Line(flies ? "M-14 -30L4 -12M-10 -24L-1 -14" : "M9 -22L2 -11M13 -20L8 -9", "#a79cbd", 1.5, "opacity=\".9\"");
            p.Path(p.Blob(new(-17, -16), 2, 2.3, 8, 0), "#2b1c30");
        });

    /// <summary>A square block on the ground: 'half' is half its width on the screen.</summary>
    public static void Block(Picture p, Point foot, double half, double z0, double z1, string[] ramp)
    {
        // The corners go left, far, right, near. For half 44 and z 27 they are (-44, -27), (0,
        // -49), (44, -27) and (0, -5) from the foot.
        Point[] Level(double z) =>
            [foot + new Point(-half, -z), foot + new Point(0, (-half * .5) - z), foot + new Point(half, -z),
            foot + new Point(0, (half * .5) - z)];
        Point[] low = Level(z0),
            up = Level(z1);
        // The whole outline is filled first; low[1] is missing because the block hides its far
        // lower corner. The lit left face, the darker right face and the top then go over it, and
        // the outer half of the thick edge remains.
        p.Path(Round(5, up[0], up[1], up[2], low[2], low[3], low[0]), ramp[1], Edge(ramp, 4));
        p.Path(Picture.Poly(up[0], up[3], low[3], low[0]), p.Linear(up[0], up[3], ramp[4], ramp[3]));
        p.Path(Picture.Poly(up[3], up[2], low[2], low[3]), p.Linear(up[3], up[2], ramp[2], ramp[1]));
        p.Path(Round(5, up), p.Linear(up[0], up[2], ramp[5], ramp[4], ramp[3]), Edge([ramp[1]], 1.6));
    }
}
