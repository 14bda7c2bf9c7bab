/*
 * Paints a leaning bookcase, heaps of books, paper birds, ink pools and a reading desk as separate
 * pictures, looked up by name. The scenes that fill one cell measure their pieces from its middle,
 * c, with y growing downward; the desk is laid out in cell coordinates and heights. The private
 * helpers paint one object into the picture they are handed and return nothing. Later pieces cover
 * earlier ones, so the order of the calls sets the depth. Two methods serve two entries each:
 * Drift picks its variant from the seed, InkPool from a flag.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>What lies, leans and nests between the old trees of a library without a roof.</summary>
internal static class LibraryFinds
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["leaning-shelf"] = Shelf,
        ["book-drift"] = () => Drift(96),
        ["book-drift-2"] = () => Drift(105),
        ["paper-birds"] = Birds,
        ["ink-pool"] = () => InkPool(99, true),
        ["ink-pool-2"] = () => InkPool(107, false),
        ["reading-desk"] = Desk,
    };

    /// <summary>A bookcase that has begun to be a tree again.</summary>
    private static Picture Shelf()
    {
        var p = new Picture(260, 300, 1, 1, 95) { Anchor = new(130, 270) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(8, 4), 68, 27);
        string[] wood = Blend(Palette.Wood, Palette.Grey, .18);
        // The case is a slanted box: a and b are the lower corners of the front, e is the lower
        // back corner on the right, and up moves the upper corners 13 to the right and 158 up.
        // Books and boards placed within these faces take the lean with them.
        const double high = 158, lean = 13;
        Point a = c + new Point(-52, -10),
            b = c + new Point(34, 21),
            e = c + new Point(58, 6),
            up = new(lean, -high);
        // The beams, Quad and Row below rely on this order of corners: front goes round from the
        // upper left, side from the upper near corner, top from the front left by way of the back.
        Point[] front = [a + up, b + up, b, a],
            side = [b + up, e + up, e, b],
            top = [a + up, a + up + (e - b), e + up, b + up];
        p.Path(Hull([.. front, .. side, .. top]), wood[1], Edge(wood, 5));
        p.Boards(side, 2, wood, .42);
        p.Path(Picture.Poly(front), p.Linear(front[0], front[2], "#5f4450", "#3a2438"));
        // Builds from the lowest shelf up, with v running from the top of the front down. i = 2
        // fills .705 to .945 above a board at .955, and i = 0 fills .095 to .335 above one at
        // .345.
        for (int i = 2; i >= 0; i--)
        {
            double v1 = .345 + (i * .305),
                v0 = v1 - .25;
            Row(p, front, .09, .92, v0, v1 - .01, .098, .04, i == 1 ? .2 : .1);
            Point l = p.Quad(front, .04, v1),
                r = p.Quad(front, .96, v1);
            p.Beam(l + new Point(0, 2), r + new Point(0, 2), 7, wood, .66);
        }

        // The frame comes after the shelves so that it covers the ends of their boards, which stop
        // at .04 and .96 of the front.
        p.Beam(front[0], front[3], 10, wood, .72);
        p.Beam(front[1], front[2], 10, wood, .58);
        p.Boards(top, 2, wood, .84, true);
        p.Beam(front[0] + new Point(-3, 0), front[1] + new Point(3, 1), 10, wood, .78);
        p.Beam(side[0] + new Point(1, 1), side[1] + new Point(3, 0), 9, wood, .5);

        // moss first, then what grows in moss
        Point m = Point.Mix(top[0], top[2], .5);
        p.Clump(m + new Point(18, -3), 36, 15, Palette.Oak, 12, -.02, 1.2, .46);
        p.Clump(m + new Point(-20, -8), 38, 17, Palette.Oak, 12, .14, 1.2, .46);
        Mushroom(p, m + new Point(-6, -18), 1);
        Mushroom(p, m + new Point(14, -14), .7);
        Vine(p, 12, 3, top[0] + new Point(2, 8), p.Quad(front, .04, .3), p.Quad(front, .1, .62));

        foreach (var (x, y, s) in new[] { (-54d, -4d, 17d), (-30, 8, 14), (-4, 19, 15), (26, 28, 17), (48, 20, 15), (62, 10, 12) })
        {
            p.Tuft(c + new Point(x, y), s, Palette.Grass, 8);
        }

        LyingBook(p, c + new Point(-26, 20), 26, 19, 8, Palette.Coral, .3);
        return p;
    }

    /// <summary>
    /// k scales the mushroom about c, but the foot stays 4 below it at any size, so a small one
    /// stands just as deep in the moss. The cap is painted over the stem: its underside dips to -4k
    /// in the middle, while the stem ends at -8k.
    /// </summary>
    private static void Mushroom(Picture p, Point c, double k)
    {
        p.Path($"M{c + new Point(-5 * k, 4)}L{c + new Point(-4 * k, -8 * k)}L{c + new Point(4 * k, -8 * k)}L{c + new Point(5 * k, 4)}Z",
            Palette.Cream[4], Edge(Palette.Cream, 1.8));
        p.Path($"M{c + new Point(-15 * k, -7 * k)}C{c + new Point(-15 * k, -27 * k)} {c + new Point(15 * k, -27 * k)} {c + new Point(15 * k, -7 * k)}Q{c + new Point(0, -1 * k)} {c + new Point(-15 * k, -7 * k)}Z", p.Radial(c + new Point(-5 * k, -18 * k), 20 * k, Palette.Coral[4], Palette.Coral[3], Palette.Coral[1]), Edge(Palette.Coral, 2));
        foreach (var (x, y) in new[] { (-7d, -12d), (2, -17), (8, -10) })
        {
            p.Path(p.Blob(c + (new Point(x, y) * k), 2.4 * k, 2 * k, 7, 0), "#ffffff");
        }
    }

    /// <summary>Where the wind has read last.</summary>
    private static Picture Drift(int seed)
    {
        var p = new Picture(240, 190, 1, 1, seed) { Anchor = new(120, 160) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(0, 6), 70, 28);
        // The seed is also the choice of variant: 96 gives the first heap, any other number the
        // second, with x mirrored and the colours shifted. The turns of the books are kept as they
        // are.
        bool second = seed != 96;
        string[][] ramps = [Leather, Palette.Teal, Palette.Gold, Copper, Palette.Coral, Ink, Palette.Pine, Plum, Leather, Palette.Teal,
            Palette.Coral, Palette.Gold];
        (double x, double y, double turn, double s)[] heap =
        [
            (30, -16, .5, 1), (-28, -18, -.4, 1), (0, -14, .1, 1.05), (-50, -2, .55, .95), (50, 0, -.5, .95), (-18, 4, -.2, 1.05),
            (22, 6, .45, 1.05),
            (4, -24, -.5, .95), (-22, -16, .5, 1), (20, -20, -.1, .95), (-2, -32, .25, .92),
        ];
        // The first seven books make the lower layer and the last four lie on them, so the list
        // must be painted in its order. In the first heap the ramp index is the book's own; the
        // second starts 5 later and wraps, so i = 7 takes ramp 0.
        for (int i = 0; i < heap.Length; i++)
        {
            var (x, y, turn, s) = heap[i];
            LyingBook(p, c + new Point(second ? -x : x, y + 8), 42 * s, 31 * s, p.Between(9, 13),
                ramps[(i + (second ? 5 : 0)) % ramps.Length], turn);
        }

        OpenBook(p, c + new Point(second ? 16 : -12, -26), .95, second ? Palette.Coral : Leather, second ? 10 : -9);
        OpenBook(p, c + new Point(second ? -30 : 30, 18), .72, second ? Palette.Gold : Palette.Teal, second ? -6 : 8);
        foreach (var (x, y, s) in new[] { (-62d, 8d, 13d), (-42, 19, 15), (-10, 27, 12), (4, 29, 13), (48, 19, 14), (66, 8, 12) })
        {
            p.Tuft(c + new Point(x, y), s, Palette.Grass, 7);
        }

        // leaves of both kinds
        foreach (var (x, y, a) in new[] { (-46d, -18d, .4), (44, -22, -.5), (58, 14, .9) })
        {
            Point l = c + new Point(x, y),
                d = Point.Polar(a, 15);
            p.Path(Picture.Leaf(l - d, l + d, 7, 2), p.Linear(l - d, l + d, Palette.Gold[4], Palette.Gold[2]), Edge(Palette.Gold, 1.4));
        }

        return p;
    }

    /// <summary>A bush full of pages that would rather fly.</summary>
    private static Picture Birds()
    {
        var p = new Picture(260, 240, 1, 1, 98) { Anchor = new(130, 210) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(0, 4), 66, 26);
        p.Clump(c + new Point(34, -26), 40, 30, Palette.Oak, 16, -.16);
        p.Clump(c + new Point(-30, -22), 42, 32, Palette.Oak, 16, -.06);
        // This bird sits between the clumps, and the next one, at (8, -44), is painted over part
        // of it. The other birds follow the last clump and so perch in front of the leaves.
        PaperBird(p, c + new Point(38, -56), .82, false, -1);
        p.Clump(c + new Point(8, -44), 44, 32, Palette.Oak, 16, .02);
        p.Clump(c + new Point(24, -14), 38, 26, Palette.Oak, 15, -.04);
        p.Clump(c + new Point(-22, -36), 34, 27, Palette.Oak, 15, .12);
        p.Clump(c + new Point(-8, -8), 36, 22, Palette.Oak, 15, .04);
        PaperBird(p, c + new Point(-2, -72), 1.05, false);
        PaperBird(p, c + new Point(-44, -34), .92, false);
        PaperBird(p, c + new Point(22, -20), .95, false, -1, -4);
        PaperBird(p, c + new Point(-14, -2), .74, false, 1, 6);
        PaperBird(p, c + new Point(-52, -96), .86, true, 1, -10);
        foreach (var (x, y) in new[] { (48d, -34d), (-18, -52), (4, -34), (42, -6), (-40, -8) })
        {
            Blossom(p, c + new Point(x, y), 5, Palette.Gold);
        }

        foreach (var (x, y, s) in new[] { (-52d, 2d, 14d), (-28, 14, 13), (4, 19, 13), (34, 14, 14), (56, 3, 13) })
        {
            p.Tuft(c + new Point(x, y + 3), s, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>A whole novel, spilt.</summary>
    private static Picture InkPool(int seed, bool boat)
    {
        var p = new Picture(240, 190, 1, 1, seed) { Anchor = new(120, 160) };
        Point c = p.Iso(.5, .5);
        // The pool is kept as text because it is needed twice, to paint the ink and to clip what
        // shimmers in it, and both must share one outline. It lies about 9 inside the rim at the
        // sides and 6 at the top and bottom.
        string rim = p.Blob(c, 66, 32, 13, .05),
            pool = p.Blob(c + new Point(0, 1), 57, 26, 13, .05);
        p.ShadowPath(p.Blob(c + new Point(8, 6), 74, 34, 12, .03), 5, .32);
        p.Path(rim, p.Linear(c - new Point(60, 30), c + new Point(60, 30), Palette.Stone[4], Palette.Stone[2], Palette.Stone[1]),
            Edge(Palette.Stone, 2.6));
        // Sets 18 stones, 20 degrees apart, on an ellipse of 61 by 29 between the pool's edge and
        // the rim. Numbers 0, 5, 10 and 15 are mossy. They go down before the ink, which then
        // covers their inner sides.
        for (int i = 0; i < 18; i++)
        {
            double t = i * Math.Tau / 18;
            Point s = c + new Point(Math.Cos(t) * 61, Math.Sin(t) * 29);
            string[] stone = i % 5 == 0 ? MossStone : Palette.Stone;
            p.Path(p.Blob(s, p.Between(9, 13), p.Between(6, 8.5), 8, .08), p.Radial(s - new Point(4, 4), 14, stone[5], stone[4], stone[2]),
                Edge(stone, 1.8));
        }

        p.Path(pool, p.Radial(c + new Point(-16, -12), 78, Ink[4], Ink[3], Ink[2], Ink[1], Ink[0]), Edge(Ink, 3));
        p.Clip(pool, () =>
        {
            p.Path(p.Blob(c + new Point(8, 18), 60, 16, 12, .05), Ink[0], "opacity=\".45\"");
            foreach (var (x, y, w) in new[] { (-30d, -10d, 22d), (14, -15, 16), (-8, 10, 18), (26, 6, 14) })
            {
                // A glint starts w to the left of its centre and makes two arcs, each w wide. The
                // t command mirrors the bend, so the first arc rises and the second dips.
                p.Line($"M{c + new Point(x - w, y)}q{w * .5:0.#} -4 {w:0.#} 0t{w:0.#} 0", Ink[5], 2.2, "opacity=\".65\"");
            }
        });

        if (boat)
        {
            Boat(p, c + new Point(-16, 2));
            Quill(p, c + new Point(32, 4));
        }
        else
        {
            PaperLily(p, c + new Point(14, -2), 1);
            PaperLily(p, c + new Point(-22, 6), .72);
        }

        foreach (var (x, y, s) in new[] { (-66d, 4d, 14d), (-46, 22, 13), (12, 33, 13), (50, 22, 15), (68, 2, 13) })
        {
            p.Tuft(c + new Point(x, y + 3), s, Palette.Grass, 7);
        }

        foreach (var (x, y, r) in new[] { (-76d, 16d, 4.6), (-84, 8, 2.8), (72, 20, 4), (26, 40, 3.4) })
        {
            p.Path(p.Blob(c + new Point(x, y), r * 1.4, r * .8, 8, .06), Ink[2]);
        }

        return p;
    }

    /// <summary>A paper boat has put to sea.</summary>
    private static void Boat(Picture p, Point b)
    {
        string line = "stroke=\"#7f7391\" stroke-width=\"2\" stroke-linejoin=\"round\"";
        // b lies near the waterline, with the bottom of the hull 4 below it and the tip of the
        // sail 36 above. This dark patch goes first, so that it shows round the hull as a shadow
        // on the ink.
        p.Path(p.Blob(b + new Point(0, 2), 25, 7), Ink[0], "opacity=\".6\"");
        p.Path(Picture.Poly(b + new Point(-13, -12), b + new Point(0, -36), b + new Point(13, -9)),
            p.Linear(b - new Point(12, 20), b + new Point(12, 0), "#ffffff", "#d9d3e8"), line);
        p.Path(Picture.Poly(b + new Point(-28, -14), b + new Point(0, -8), b + new Point(28, -12), b + new Point(16, 4),
            b + new Point(-15, 4)), p.Linear(b - new Point(24, 0), b + new Point(24, 0), "#ffffff", "#f2eefa", "#c9c2de"), line);
        p.Line($"M{b + new Point(-16, -6)}L{b + new Point(12, -3)}M{b + new Point(-13, -1)}L{b + new Point(8, 1)}", "#a79cbd", 1.5);
    }

    /// <summary>The quill that has done it.</summary>
    private static void Quill(Picture p, Point q)
    {
        Point tip = q + new Point(32, -96);
        p.Path(p.Blob(q + new Point(0, 1), 8, 3.4), Ink[4], "opacity=\".8\"");
        p.Line($"M{q}Q{q + new Point(4, -50)} {tip}", Palette.Cream[0], 4);
        // The closed vane starts and ends on the shaft, 28 above the ink, and hides the shaft from
        // there up. The next stroke therefore draws it again on top, thinner and paler.
        p.Path($"M{q + new Point(4, -28)}C{q + new Point(-14, -50)} {q + new Point(-4, -86)} {tip}C{tip + new Point(10, 26)} {q + new Point(34, -44)} {q + new Point(4, -28)}Z", p.Linear(q + new Point(-8, -60), q + new Point(34, -50), Palette.Coral[5], Palette.Coral[4], Palette.Coral[2]), Edge(Palette.Coral, 2.4));
        p.Line($"M{q + new Point(4, -26)}Q{q + new Point(8, -60)} {tip + new Point(-3, 8)}", Palette.Cream[5], 2.4);
        p.Line($"M{q + new Point(7, -46)}l12 -8M{q + new Point(10, -60)}l12 -8M{q + new Point(6, -42)}l-8 -10M{q + new Point(10, -58)}l-9 -10", Palette.Coral[1], 1.8, "opacity=\".75\"");
    }

    /// <summary>A water lily, folded by somebody with time.</summary>
    private static void PaperLily(Picture p, Point c, double k) => p.Group($"transform=\"translate({c}) scale({k})\"", () =>
        {
            p.Path("M-25 3C-27 -8 20 -11 26 1C24 12 -22 14 -25 3Z",
                p.Linear(new(-24, -6), new(24, 10), Palette.Pine[4], Palette.Pine[3], Palette.Pine[2]), Edge(Palette.Pine, 2.2));
            foreach (var (x, y) in new[] { (-21d, -9d), (21, -10), (-12, -19), (13, -20), (0, -25), (-8, -7), (9, -7) })
            {
                // side stands square to the petal and is 7 long. For the tip (0, -25) it is (7,
                // 0), which gives the diamond (0, 2), (7, -12.5), (0, -25), (-7, -12.5). A tip at
                // the origin would have no direction, so keep the listed points away from it.
                Point tip = new(x, y),
                    side = new Point(-tip.Y, tip.X).Unit * 7;
                p.Path(Picture.Poly(new Point(0, 2), (tip * .5) + side, tip, (tip * .5) - side), p.Linear(new(-14, -20), new(14, 4),
                    "#ffffff", "#f8f0fa", "#e3cfe4"), "stroke=\"#7f7391\" stroke-width=\"1.8\" stroke-linejoin=\"round\"");
            }

            p.Path(p.Blob(new(0, -3), 4.6, 3.4, 8, 0), Palette.Gold[4], Edge(Palette.Gold, 1.6));
        });

    /// <summary>The desk with the book that is too heavy to carry away.</summary>
    private static Picture Desk()
    {
        var p = new Picture(400, 340, 2, 2, 100) { Anchor = new(200, 300) };
        string[] wood = Palette.Wood;
        // a runs along the front of the desk and b from its front edge b0 to its back edge b1. z
        // is the height of the body without the top, and what stands on the desk is reckoned from
        // it.
        const double a0 = .22,
            a1 = 1.82,
            b0 = .5,
            b1 = 1.5,
            z = 62;
        BoxShadow(p, a0, a1, b0, b1, 60);

        // back legs, the kneehole, then a block of drawers at each end
        p.Path(Picture.Poly(p.FaceL(a0 + .1, a1 - .1, b0 + .2, 0, z)), p.Linear(p.Iso(a1, b0, z), p.Iso(a0, b0), "#4b2a2c", "#6b3f3c"));
        // The two blocks are .5 long, from 1.26 to 1.76 and from .28 to .78, the farther one
        // first. The near one shows its outer end in boards; the end of the other faces the
        // kneehole and gets plain dark wood.
        foreach (double s in new[] { a1 - .56, a0 + .06 })
        {
            Point[] l = p.FaceL(s, s + .5, b0 + .06, 4, z),
                r = p.FaceR(b0 + .06, b1 - .06, s, 4, z);
            if (s < 1)
            {
                p.Boards(r, 3, wood, .42, true);
            }
            else
            {
                p.Path(Picture.Poly(r), wood[1]);
            }

            p.Boards(l, 3, wood, .7, true);
            for (int i = 0; i < 3; i++)
            {
                Point k = p.Quad(l, .5, (i + .5) / 3);
                p.Path(p.Blob(k, 4, 3.8, 8, 0), p.Radial(k - new Point(1, 2), 6, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                    Edge(Palette.Gold, 1.6));
            }

            foreach (var (x, y) in new[] { (l[0], l[3]), (l[1], l[2]) })
            {
                // The face begins at height 4, so the corner posts go 4 further down to reach the
                // floor.
                p.Beam(x, y + new Point(0, 4), 6, wood, .76);
            }
        }

        DeskTop(p, a0, a1, b0, b1, z);

        // the large old book: nobody has shut it since
        Point c = p.Iso(((a0 + a1) / 2) - .02, (b0 + b1) / 2, z + 12);
        BigBook(p, c);

        // ink, quill, candle
        Point ink = p.Iso(a1 - .12, b0 + .18, z + 9);
        p.Path(Round(4, ink + new Point(-10, -14), ink + new Point(10, -14), ink + new Point(12, 3), ink + new Point(-12, 3)),
            p.Linear(ink - new Point(12, 0), ink + new Point(12, 0), Ink[4], Ink[2], Ink[1]), Edge(Ink, 2.2));
        p.Path(p.Blob(ink - new Point(0, 15), 7, 3, 8, 0), Ink[0]);
        p.Line($"M{ink - new Point(0, 15)}Q{ink + new Point(-6, -36)} {ink + new Point(-20, -58)}", Palette.Cream[0], 3);
        p.Path($"M{ink + new Point(-4, -28)}C{ink + new Point(4, -44)} {ink + new Point(-8, -64)} {ink + new Point(-26, -70)}C{ink + new Point(-28, -50)} {ink + new Point(-20, -34)} {ink + new Point(-4, -28)}Z", p.Linear(ink + new Point(-26, -60), ink + new Point(0, -40), "#ffffff", Palette.Cream[4], Palette.Cream[2]), Edge(Palette.Cream, 2));
        Candle(p, p.Iso(a0 + .1, b1 - .14, z + 9));
        Foot(p, a0 - .02, a1 + .02, b0 - .02, b1, 11);

        // a stool for short readers
        Point st = p.Iso(1, .16);
        p.Path(p.Blob(st + new Point(4, 4), 26, 10), Palette.Shade, "opacity=\".3\"");
        LyingBook(p, st + new Point(0, 2), 44, 34, 12, Palette.Teal, .1);
        // The second book sits at 2 - (12 + 1) = -11, above the thickness of the first and a gap
        // of 1. If the first gets thicker, this one and the cushion have to rise as well.
        LyingBook(p, st + new Point(1, -11), 40, 31, 11, Leather, -.12);
        p.Path(p.Blob(st + new Point(1, -26), 24, 11, 12, 0),
            p.Radial(st + new Point(-6, -31), 30, Palette.Coral[5], Palette.Coral[4], Palette.Coral[2]), Edge(Palette.Coral, 2.4));
        p.Path(p.Blob(st + new Point(1, -28), 2.6, 1.8, 7, 0), Palette.Coral[1]);

        p.Tuft(st + new Point(-26, 8), 12, Palette.Grass, 7);
        p.Tuft(st + new Point(24, 12), 12, Palette.Grass, 7);
        Bush(p, p.Iso(a1 + .08, b0 - .1), 15, 3);
        Bush(p, p.Iso(a0 - .1, b1 - .1), 16, 3);
        return p;
    }

    /// <summary>
    /// The boards would paint over the outline if it came first, so the order is edges, boards,
    /// outline, leather. The top overhangs the body by .06 on its four sides and is 9 thick; the
    /// pad is raised by 1 more to lie on it.
    /// </summary>
    private static void DeskTop(Picture p, double a0, double a1, double b0, double b1, double z)
    {
        string[] wood = Palette.Wood;
        const double o = .06;
        p.Path(Picture.Poly(p.FaceL(a0 - o, a1 + o, b0 - o, z, z + 9)), wood[3], Edge(wood, 2.6));
        p.Path(Picture.Poly(p.FaceR(b0 - o, b1 + o, a0 - o, z, z + 9)), wood[2], Edge(wood, 2.6));
        p.Boards(p.Top(a0 - o, a1 + o, b0 - o, b1 + o, z + 9), 5, wood, .82, true);
        p.Path(Picture.Poly(p.Top(a0 - o, a1 + o, b0 - o, b1 + o, z + 9)), "none", Edge(wood, 2.4));

        // the green leather that a desk must have
        string pad = Round(6, p.Top(a0 + .16, a1 - .16, b0 + .1, b1 - .1, z + 10));
        p.Path(pad, p.Linear(p.Iso(a1, b0, z), p.Iso(a0, b1, z), Copper[3], Copper[2], Copper[1]),
            $"stroke=\"{Palette.Gold[2]}\" stroke-width=\"2.6\"");
    }

    private static void BigBook(Picture p, Point c) => p.Group($"transform=\"translate({c}) scale(.9)\"", () =>
        {
            p.Path("M-66 6L0 34L66 6L66 13L0 42L-66 13Z", Leather[2], Edge(Leather, 3));
            p.Path("M-66 6L0 34L66 6L44 -32L0 -16L-44 -32Z", Leather[3], Edge(Leather, 2.4));
            // Stacks three pairs of pages at y = 30, 26 and 22; the last pair is the open one and
            // gets shading and a stronger edge. The right page is the left one with the signs of x
            // turned, so change both together.
            for (int i = 0; i < 3; i++)
            {
                double y = 30 - (i * 4);
                p.Path($"M0 {y}C-16 {y - 16} -42 {y - 22} -62 {y - 26}L-42 {y - 62}C-24 {y - 62} -8 {y - 56} 0 {y - 46}Z",
                    i == 2 ? p.Linear(new(-56, -20), new(0, 10), "#ffffff", Palette.Cream[5], Palette.Cream[3]) : Palette.Cream[3],
                    Edge(Palette.Cream, i == 2 ? 2.2 : 1.6));
                p.Path($"M0 {y}C16 {y - 16} 42 {y - 22} 62 {y - 26}L42 {y - 62}C24 {y - 62} 8 {y - 56} 0 {y - 46}Z",
                    i == 2 ? p.Linear(new(0, 10), new(56, -30), Palette.Cream[2], Palette.Cream[5], Palette.Cream[4]) : Palette.Cream[2],
                    Edge(Palette.Cream, i == 2 ? 2.2 : 1.6));
            }

            foreach (var (y, w) in new[] { (-28d, 1d), (-20, .8), (-12, .92), (-4, .6) })
            {
                // The lines of text slant with the page: their start moves from -44 at y = -28 to
                // -54.1 at y = -4. w sets where they end, at -8 for 1 and at -16.8 for .6.
                p.Line($"M{-44 - ((y + 28) * .42):0.#} {y - 2:0.#}Q{-26:0.#} {y - 3:0.#} {-8 - ((1 - w) * 22):0.#} {y + 7:0.#}",
                    Palette.Cream[0], 2, "opacity=\".8\"");
            }

            // a lighthouse that somebody has drawn in the margin
            p.Path("M22 -6L26 -28L34 -30L38 -11Z", Palette.Coral[3], Edge(Palette.Coral, 1.8));
            p.Path("M24 -17L36 -20L37 -16L23 -12Z", "#ffffff");
            p.Path("M25 -28L30 -37L35 -30Z", Palette.Gold[3], Edge(Palette.Gold, 1.6));
            p.Line("M20 -34l-6 -2M41 -36l6 -4", Palette.Gold[2], 2.2);
            // The coral strip comes last, as it lies on the pages and hangs down to 46, past the
            // lowest point of the cover at 42.
            p.Path("M4 -24C10 -8 6 6 10 26L16 46L20 38L27 42L20 20C14 4 16 -10 8 -26Z",
                p.Linear(new(4, -24), new(20, 44), Palette.Coral[4], Palette.Coral[2]), Edge(Palette.Coral, 2));
        });

    /// <summary>
    /// c is the foot of the candle. The glow is painted first and fades out towards its rim. The
    /// wax reaches 25 up, the flame goes on from there to 47, and the white core, from 26 to 39,
    /// stays inside the flame.
    /// </summary>
    private static void Candle(Picture p, Point c)
    {
        p.Path(p.Blob(c - new Point(0, 34), 46, 46, 12, 0), p.Radial(c - new Point(0, 34), 46, "#fff0a0@0.8", "#ffe07a@0.3", "#ffd24a@0"));
        p.Path(p.Blob(c, 14, 6, 10, 0), Palette.Gold[3], Edge(Palette.Gold, 2.2));
        p.Path(Round(3, c + new Point(-7, -25), c + new Point(7, -25), c + new Point(7, 0), c + new Point(-7, 0)),
            p.Linear(c - new Point(7, 0), c + new Point(7, 0), "#ffffff", Palette.Cream[4], Palette.Cream[2]), Edge(Palette.Cream, 2));
        p.Path(Picture.Leaf(c - new Point(0, 25), c - new Point(-1, 47), 7, 1), Palette.Gold[3], Edge([Palette.Gold[2]], 1.4));
        p.Path(Picture.Leaf(c - new Point(0, 26), c - new Point(0, 39), 3.6), "#ffffff");
    }
}
