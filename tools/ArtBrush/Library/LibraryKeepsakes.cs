/*
 * Draws four small library scenes as vector pictures and offers them by name through a table of
 * functions. A caller picks a name and invokes its function, which makes a Picture, takes
 * p.Iso(.5, .5) as the middle of the scene and returns the finished drawing. Later shapes cover
 * earlier ones, so the order of statements is the order of depth: shadow first, far parts before
 * near ones, grass near the end. Stamp and CardBox share PawPrint, and LeftBoot has Cub draw the
 * fox within the boot's own coordinates. No state is kept from one call to the next.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>Things from the library that one may take home, or that have gone for a walk by themselves.</summary>
internal static class LibraryKeepsakes
{
    /// <summary>
    /// The values are methods, not finished pictures, so nothing is drawn until a caller invokes
    /// one, and each call builds a new Picture. Names are case-sensitive, and indexing with an
    /// unknown one throws.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["overdue-stamp"] = Stamp,
        ["keepers-book"] = KeepersBook,
        ["card-box"] = CardBox,
        ["left-boot"] = LeftBoot,
    };

    /// <summary>It has only ever been used kindly.</summary>
    private static Picture Stamp()
    {
        // The anchor's x is half the canvas width here and in the other three pictures, so a wider
        // canvas needs both numbers changed.
        var p = new Picture(220, 220, 1, 1, 110) { Anchor = new(110, 190) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(4, 6), 58, 24);
        string[] wood = Palette.Wood,
            red = Palette.Coral;

        // the tin with the ink, and the card that was stamped last
        Point card = c + new Point(36, 12);
        // The corners go left, far, right, near, so the gradient from q[0] to q[2] runs from left
        // to right.
        Point[] q = [card + new Point(-30, 2), card + new Point(2, -14), card + new Point(32, 0), card + new Point(0, 17)];
        p.Path(Round(3, q), p.Linear(q[0], q[2], "#ffffff", Palette.Cream[4], Palette.Cream[3]), Edge(Palette.Cream, 2.2));
        PawPrint(p, card + new Point(4, 1), .62, red[2]);

        Point foot = c + new Point(-12, 4);
        // The red pad is 3.5 narrower than the wood on either side and ends at height 8, just
        // where the wood begins, so no gap opens between them.
        Block(p, foot, 40.5, 0, 8, red);
        Block(p, foot, 44, 8, 27, wood);
        p.Line($"M{foot + new Point(-36, -25)}L{foot + new Point(-4, -9)}", wood[5], 2.4, "opacity=\".8\"");

        // stem and knob, polished by one patient paw
        Point s = foot - new Point(0, 27);
        // s lies 27 above the foot, at the top of the wooden block, so it must move with that
        // block's z1. The stem ends 38 higher, while the knob, centred 56 above s with a radius of
        // 23, reaches down to 33 and hides the joint.
        p.Path($"M{s + new Point(-17, 1)}C{s + new Point(-8, -12)} {s + new Point(-9, -26)} {s + new Point(-12, -38)}L{s + new Point(12, -38)}C{s + new Point(9, -26)} {s + new Point(8, -12)} {s + new Point(17, 1)}Q{s + new Point(0, 10)} {s + new Point(-17, 1)}Z", p.Linear(s - new Point(14, 0), s + new Point(14, 0), wood[4], wood[3], wood[1]), Edge(wood, 2.6));
        // The band is two strokes: a dark one 7 wide, then a light one 4 wide and half a unit
        // higher. That leaves 1 of dark above and 2 below, which makes it look round.
        p.Line($"M{s + new Point(-12, -35)}Q{s + new Point(0, -30)} {s + new Point(12, -35)}", Palette.Gold[0], 7);
        p.Line($"M{s + new Point(-12, -35.5)}Q{s + new Point(0, -30.5)} {s + new Point(12, -35.5)}", Palette.Gold[4], 4);
        Point knob = s - new Point(0, 56);
        p.Path(p.Blob(knob, 25, 23, 12, 0), p.Radial(knob - new Point(9, 10), 40, red[5], red[4], red[3], red[1]), Edge(red, 2.8));
        p.Line($"M{knob + new Point(-15, -4)}Q{knob + new Point(-13, -14)} {knob + new Point(-4, -16)}", "#ffffff", 4, "opacity=\".85\"");
        foreach (var (x, y, k) in new[] { (-52d, 8d, 13d), (-30, 20, 13), (-6, 28, 12), (40, 28, 13), (62, 14, 12) })
        {
            p.Tuft(c + new Point(x, y + 3), k, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>
    /// k scales offsets and radii alike, so the print keeps its shape: about 32k wide and 21k high
    /// around c. With .62 that is near 20 by 13, which fits the stamped card of 62 by 31.
    /// </summary>
    private static void PawPrint(Picture p, Point c, double k, string ink)
    {
        p.Path(p.Blob(c + new Point(0, 5 * k), 9 * k, 6 * k, 9, .03), ink, "opacity=\".85\"");
        foreach (var (x, y) in new[] { (-12d, -1d), (-4.5, -7), (5, -7), (12.5, -1) })
        {
            p.Path(p.Blob(c + (new Point(x, y) * k), 3.6 * k, 3.2 * k, 7, 0), ink, "opacity=\".85\"");
        }
    }

    /// <summary>The book of the lamp, shut at last. The lettuce leaf marks a place that he means to come back to.</summary>
    private static Picture KeepersBook()
    {
        var p = new Picture(220, 230, 1, 1, 111) { Anchor = new(110, 200) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(4, 5), 54, 23);
        string[] wood = Palette.Wood,
            cover = Palette.Teal;

        // a small stand of oak
        foreach (var (x, y) in new[] { (0d, -12d), (-36, 4), (38, 2), (2, 19) })
        {
            // The far leg comes first and the near one last. Each top moves in to .8 of its x, so
            // -36 becomes -28.8, and ends inside the slab that is drawn next, which hides the cut
            // ends.
            p.Beam(c + new Point(x, y), c + new Point(x * .8, y - 34), 9, wood, x < 0 ? .66 : .5);
        }

        Point t = c - new Point(0, 30);
        // This edge shares three corners with the top face that follows and repeats them 9 or 10
        // lower, so a corner has to be moved in both paths.
        p.Path(Round(4, t + new Point(-52, 2), t + new Point(0, 28), t + new Point(54, 0), t + new Point(54, 9), t + new Point(0, 38),
            t + new Point(-52, 11)), wood[2], Edge(wood, 2.8));
        p.Path(Round(4, t + new Point(-52, 2), t + new Point(2, -25), t + new Point(54, 0), t + new Point(0, 28)),
            p.Linear(t - new Point(50, 0), t + new Point(50, 0), wood[5], wood[4], wood[3]), Edge(wood, 2.2));
        p.Line($"M{t + new Point(-40, 3)}L{t + new Point(2, 23)}", wood[5], 2.2, "opacity=\".8\"");

        // the book leans back a little, so that one sees its face
        Point b = t + new Point(0, 6);
        // l to m is the foot of the cover and m to r the foot of the pages; up carries each corner
        // to its upper one. The -5 in up makes the whole book lean, and r - m is its thickness.
        Point l = b + new Point(-44, -8),
            m = b + new Point(4, 14),
            r = b + new Point(24, 2),
            up = new(-5, -74);
        p.Path(Round(4, m + up, r + up, r, m), p.Linear(m, r, Palette.Cream[4], Palette.Cream[2]), Edge(cover, 3));
        // Fifths 1 to 4 only, because the edges at 0 and 1 already have an outline.
        for (int i = 1; i < 5; i++)
        {
            Point o = Point.Mix(m, r, i / 5d);
            p.Line($"M{o + new Point(0, -4)}L{o + up + new Point(0, 4)}", Palette.Cream[1], 1.6, "opacity=\".85\"");
        }

        p.Path(Round(3, l + up, l + up + (r - m), r + up, m + up), p.Linear(l + up, r + up, Palette.Cream[5], Palette.Cream[3]),
            Edge(cover, 2.4));
        p.Path(Round(5, l + up, m + up, m, l), p.Linear(l + up, m, cover[4], cover[3], cover[2]), Edge(cover, 3.2));
        // Quad reads a face as upper left, upper right, lower right, lower left, with u to the
        // right and v downwards. The studs sit on the corners of the gold line, so the values .1,
        // .07, .9 and .93 must change in both places.
        Point[] face = [l + up, m + up, m, l];
        p.Path(Part(p, face, .1, .07, .9, .93, 6), "none", $"stroke=\"{Palette.Gold[3]}\" stroke-width=\"2.6\"");
        foreach (var (u, v) in new[] { (.1, .07), (.9, .07), (.9, .93), (.1, .93) })
        {
            p.Path(p.Blob(p.Quad(face, u, v), 5, 5, 8, 0), p.Radial(p.Quad(face, u, v) - new Point(1, 2), 7, Palette.Gold[5],
                Palette.Gold[3], Palette.Gold[1]), Edge(Palette.Gold, 1.6));
        }

        // the lens of the lamp in brass
        Point e = p.Quad(face, .5, .5);
        for (int i = 0; i < 8; i++)
        {
            // Eight rays, 45 degrees apart, all turned by .2 radians so that none is quite level
            // or upright. They reach further in y than in x, as the lens does, and start outside
            // its 13 by 15 rim.
            Point d = Point.Polar((i * Math.PI / 4) + .2, 1);
            p.Line($"M{e + new Point(d.X * 16, d.Y * 18)}L{e + new Point(d.X * 21, d.Y * 24)}", Palette.Gold[4], 3);
        }

        p.Path(p.Blob(e, 13, 15, 12, 0), Palette.Gold[3], Edge(Palette.Gold, 2.4));
        p.Path(p.Blob(e, 8.5, 10, 12, 0), p.Radial(e - new Point(3, 4), 14, "#ffffff", "#bff0f4", "#58bfdc"), Edge(Palette.Gold, 1.8));

        // lettuce
        Point s = Point.Mix(m, r, .45) + up + new Point(-8, -3);
        // The leaf stands on the top face of the book, a little less than halfway through its
        // thickness, so it has to follow the top and the cover or they would hide it. Edge gets a
        // ramp of one colour, which leaves it no other for the outline.
        p.Path($"M{s + new Point(-9, 5)}C{s + new Point(-20, -10)} {s + new Point(-16, -20)} {s + new Point(-9, -22)}C{s + new Point(-10, -32)} {s + new Point(4, -36)} {s + new Point(8, -28)}C{s + new Point(18, -30)} {s + new Point(22, -16)} {s + new Point(15, -11)}C{s + new Point(20, -4)} {s + new Point(14, 4)} {s + new Point(9, 4)}Z", p.Linear(s + new Point(-12, -30), s + new Point(14, 4), Palette.Palm[5], Palette.Palm[4], Palette.Palm[3]), Edge([Palette.Palm[1]], 2.2));
        p.Line($"M{s + new Point(0, 3)}L{s + new Point(3, -24)}M{s + new Point(1, -6)}l-8 -7M{s + new Point(2, -10)}l8 -6", Palette.Palm[5],
            2);
        foreach (var (x, y, k) in new[] { (-50d, 8d, 13d), (-26, 20, 12), (6, 27, 13), (32, 18, 12), (54, 8, 12) })
        {
            p.Tuft(c + new Point(x, y + 3), k, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>A drawer of the card index. Nobody has carried it here.</summary>
    private static Picture CardBox()
    {
        var p = new Picture(240, 210, 1, 1, 112) { Anchor = new(120, 180) };
        Point c = p.Iso(.5, .5) + new Point(2, 4);
        p.Shadow(c + new Point(2, 4), 62, 26);
        string[] wood = Palette.Wood;
        // back and left both climb 1 for every 2 sideways, 31 to 62 and 21 to 42. The corners of
        // the drawer are sums of f and these three steps, so its size is changed here alone.
        Point f = c + new Point(-14, 20), // the corner that looks at us
            back = new(62, -31),
            left = new(-42, -21),
            up = new(0, -40);
        p.Path(Round(4, f + up + left, f + up + left + back, f + up + back, f + up), "#4b2f38", Edge(wood, 3));

        // cards stand in the drawer like people in a queue
        for (int i = 9; i >= 0; i--)
        {
            // i counts down, so the farthest card (t = .908) is drawn first and the nearest (t =
            // .08) last, each over those behind it.
            double t = .08 + (i * .092);
            // a is the left end of a card and b the right, both 8 percent in from the walls. Cards
            // other than 3 and 7 rise 12, 15 or 18 by i % 3; those two rise 36 and 25 to show
            // their mark.
            Point a = f + up + (back * t) + (left * .92),
                b = f + up + (back * t) + (left * .08),
                rise = new(i is 3 ? -3 : 2, i is 3 ? -36 : i is 7 ? -25 : -12 - (i % 3 * 3));
            string[] paper = i % 4 == 1 ? Palette.Sand : Palette.Cream;
            // The foot goes 6 below the rim so that no gap shows: the right end of a card reaches
            // about 2.6 under the upper edge of the side board, which is drawn later and hides it.
            p.Path(Round(3, a + rise, b + rise, b + new Point(0, 6), a + new Point(0, 6)),
                p.Linear(a + rise, b, paper[5], paper[4], paper[3]), Edge([Palette.Cream[0]], 1.8));
            // Print and tab are drawn inside the loop, so that the cards still to come can overlap
            // them.
            if (i == 3)
            {
                PawPrint(p, Point.Mix(a, b, .5) + (rise * .58) + new Point(0, 1), .78, Palette.Coral[2]);
            }
            else if (i == 7)
            {
                p.Path(Round(1.5, a + rise + new Point(7, 2), a + rise + new Point(20, 8), a + rise + new Point(20, 1),
                    a + rise + new Point(7, -5)), Palette.Coral[3], Edge(Palette.Coral, 1.4));
            }
        }

        Point[] front = [f + up + left, f + up, f, f + left],
            side = [f + up, f + up + back, f + back, f];
        // The boards must follow the cards to cover their feet. Each outline comes after its
        // boards and has no fill, so it frames them without hiding them.
        p.Boards(side, 2, wood, .46, true);
        p.Path(Round(3, side), "none", Edge(wood, 2.8));
        p.Boards(front, 1, wood, .76, true);
        p.Path(Round(3, front), "none", Edge(wood, 3));

        // brass: the frame for the label, and the handle
        p.Path(Part(p, front, .24, .14, .76, .44, 2), Palette.Cream[5],
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"5\" stroke-linejoin=\"round\"");
        p.Path(Part(p, front, .24, .14, .76, .44, 2), "none",
            $"stroke=\"{Palette.Gold[4]}\" stroke-width=\"2.6\" stroke-linejoin=\"round\"");
        p.Line($"M{p.Quad(front, .34, .29)}L{p.Quad(front, .64, .29)}", wood[1], 2.2);
        Point h = p.Quad(front, .34, .62),
            k = p.Quad(front, .66, .62);
        // One path, stroked three times from dark and wide to bright and thin, makes a round bar.
        // Its control points hang 15 below h and k, and a cubic curve reaches three quarters of
        // that, about 11.
        string ring = $"M{h}C{h + new Point(-2, 15)} {k + new Point(2, 15)} {k}";
        p.Line(ring, Palette.Gold[0], 8);
        p.Line(ring, Palette.Gold[3], 4.8);
        p.Line(ring, Palette.Gold[5], 1.6, "transform=\"translate(-.8 -1)\"");

        // one card has already got out
        Point g = c + new Point(46, 22);
        p.Path(Round(2, g + new Point(-17, 0), g + new Point(3, -10), g + new Point(21, 0), g + new Point(0, 10)),
            p.Linear(g - new Point(16, 8), g + new Point(16, 8), "#ffffff", Palette.Cream[3]), Edge(Palette.Cream, 1.8));
        p.Line($"M{g + new Point(-7, -1)}l10 5M{g + new Point(0, -5)}l10 5", Palette.Cream[1], 1.8);
        foreach (var (x, y, s) in new[] { (-60d, -2d, 13d), (-44, 12, 13), (-16, 25, 14), (16, 22, 12), (62, 6, 13) })
        {
            p.Tuft(c + new Point(x, y + 3), s, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>Number forty-six, left. Somebody small has moved in.</summary>
    private static Picture LeftBoot()
    {
        var p = new Picture(260, 240, 1, 1, 113) { Anchor = new(130, 200) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(6, 8), 76, 25);
        string[] hide = ["#42222a", "#6d3d2c", "#96613a", "#c58d56", "#e8bd82", "#fbe0ac"];
        Point o = c + new Point(2, 12);
        // Everything in this group is measured from o and shrunk to .94, so 100 here is 94 on the
        // picture. The grass and blossoms further down use the picture's own coordinates.
        p.Group($"transform=\"translate({o}) scale(.94)\"", () =>
        {
            // the key that everybody has looked for
            p.Path(p.Blob(new(52, -101), 34, 34, 12, 0), p.Radial(new(52, -101), 34, "#fff3a8@0.85", "#ffe27a@0.3", "#ffd45a@0"));
            // The key comes before the boot, so that the toe covers most of its shaft.
            p.Line("M47 -84L50 -94", Palette.Gold[0], 11);
            p.Line("M47 -84L50 -94", Palette.Gold[3], 7);
            p.Path("M40 -107A13 13 0 1 0 66 -107A13 13 0 1 0 40 -107Z", "none", $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"10\"");
            p.Path("M40 -107A13 13 0 1 0 66 -107A13 13 0 1 0 40 -107Z", "none", $"stroke=\"{Palette.Gold[3]}\" stroke-width=\"6\"");
            p.Line("M41 -110A13 13 0 0 1 51 -119.5", Palette.Gold[5], 2.6);

            // the boot lies on its heel
            const string boot =
                "M-30 -50C-12 -54 6 -54 20 -52C27 -56 26 -66 25 -74C24 -90 38 -98 52 -94C64 -90 68 -78 68 -62L68 -12C68 0 62 3 52 3L-30 3Z";
            p.Path("M58 -92C72 -88 77 -76 77 -62L77 -16C77 2 68 6 56 5L58 -6Z", hide[1], Edge(hide, 2.8));
            p.Path("M52 6L78 4L79 -18L66 -16Z", hide[1], Edge(hide, 2.6));
            p.Path(boot, p.Radial(new(0, -44), 96, hide[5], hide[4], hide[3], hide[2]), Edge(hide, 3));
            // The string that was filled is also the clip, so the blurred shadow, which is drawn
            // out to x = 90, ends at the boot's outline.
            p.Clip(boot, () =>
            {
                p.Path("M-40 -18C0 -10 40 -16 56 -40C60 -60 60 -80 56 -100L90 -100L90 20L-40 20Z", hide[0], $"opacity=\".34\" {p.Blur(6)}");
                p.Line("M24 -50C34 -44 44 -40 66 -44", hide[1], 2.6, "opacity=\".8\"");
            });
            p.Line("M34 -84Q46 -92 56 -86", "#ffffff", 3, "opacity=\".6\"");
            foreach (double x in new[] { -10d, 2, 14 })
            {
                p.Line($"M{x} -50l7 13", Palette.Coral[0], 6.4);
                p.Line($"M{x} -50l7 13", Palette.Coral[3], 3.8);
            }

            // the shaft is open to the left
            p.Path("M-30 -53A11 28.5 0 1 0 -30 4A11 28.5 0 1 0 -30 -53Z", hide[1], Edge(hide, 3));
            // A full ellipse takes two arcs, since an SVG arc that ends where it starts draws
            // nothing. Ends and radius belong together: from -48 to -1 is 47, twice 23.5.
            p.Path("M-31 -48A9 23.5 0 1 0 -31 -1A9 23.5 0 1 0 -31 -48Z", "#3a2028");
            Cub(p);
            // The near lip follows the cub and covers the side of its head, which is what puts it
            // inside the shaft.
            p.Path("M-29 -53C-17 -50 -15 0 -29 4L-20 4.5C-5 2 -6 -50 -20 -53.5Z",
                p.Linear(new(-28, -50), new(-8, 0), hide[5], hide[4], hide[3]), Edge(hide, 2.6));
        });
        foreach (var (x, y,
            s) in new[] { (-76d, 10d, 14d), (-52, 23, 15), (-22, 24, 15), (8, 23, 15), (38, 24, 16), (66, 22, 15), (86, 14, 12) })
        {
            p.Tuft(c + new Point(x, y + 2), s, Palette.Grass, 8);
        }

        Blossom(p, c + new Point(76, 6), 5.4, White);
        Blossom(p, c + new Point(-66, 18), 5.4, White);
        return p;
    }

    /// <summary>A small fox who dreams of big ones.</summary>
    private static void Cub(Picture p)
    {
        string[] fur = ["#7a2f2a", "#b04a2a", "#d96c30", "#f59242", "#ffbc73", "#ffe0b0"];
        string line = Edge(fur, 2.4);
        // SVG applies this list from right to left: the point (47, 62) of the head moves to zero,
        // is scaled and tilted there, and lands on (-46, -20). That is a place in the boot's
        // coordinates, so Cub has to be called inside the boot's group.
        p.Group("transform=\"translate(-46 -20) rotate(-12) scale(.98) translate(-47 -62)\"", () =>
        {
            // The ears precede the head, which hides their lower ends. Both use the same gradient
            // ends, so the light runs across the pair.
            foreach (string ear in new[] { "M24.4 44.8C20.4 32 21.2 19.2 25.2 9.6C34.8 16 42 25.6 44.4 34.4Z",
                "M51.6 33.6C55.6 22.4 64.4 12.8 74.8 8.8C78 20.8 76.4 35.2 70.8 46.4Z" })
            {
                p.Path(ear, p.Linear(new(24, 10), new(74, 46), fur[4], fur[3], fur[2]), line);
            }

            p.Path("M26.8 39.2C24.4 31.5 24.9 23.8 27.3 18.1C33 21.9 37.4 27.7 38.8 33ZM57.9 32.4C60.3 25.7 65.6 19.9 71.8 17.5C73.8 24.7 72.8 33.4 69.4 40.1Z", "#5a2433", "opacity=\".85\"");
            const string head =
                "M22.8 49.6C22.8 38.4 34 29.6 48.4 29.6C63.6 29.6 74 39.2 73.2 52C77.2 56.8 81.2 60.8 84.4 66.4C78.8 66.8 77.2 68.8 75.6 72.8C71.6 72 70 73.6 67.6 76C61.2 79.2 53.2 80 45.2 79.2C37.2 81.6 29.2 78.4 25.2 74.4C22 74.8 19.6 75.2 17.2 77.6C16.4 73.6 14.8 71.2 10.8 69.6C14.8 65.6 17.2 60.8 19.6 56.8C21.2 54.4 22.8 52.8 22.8 49.6Z";
            p.Path(head, p.Radial(new(42, 40), 51, fur[4], fur[3], fur[2]), line);
            // The white muzzle and the shadow are drawn larger than the head, down to about 91
            // where the chin ends near 80, and the clip trims them.
            p.Clip(head, () =>
            {
                p.Path("M8.4 60.8C16.4 62.4 24.4 60.8 30 55.2C34.8 59.2 37.2 62.4 38.8 64.8C45.2 59.2 54.8 56.8 61.2 60.8C69.2 65.6 78.8 64 86.8 64L86.8 91.2L8.4 91.2Z", p.Linear(new(20, 56), new(70, 84), "#ffffff", "#fdf1e4", "#ecc9b0"));
                p.Path("M75.6 33.6C82 51.2 75.6 72 53.2 84.8L88.4 89.6L88.4 33.6Z", "#963b2b", $"opacity=\".3\" {p.Blur(3)}");
                p.Path(p.Blob(new(25, 67), 5, 3.2, 8, 0), "#ff7a5c", "opacity=\".45\"");
                p.Path(p.Blob(new(61, 68), 6, 4, 8, 0), "#ff7a5c", "opacity=\".45\"");
            });
            p.Line("M23 56q5 5 10 0M46 56q6 5.5 12 0", "#3a1a26", 2.8);
            p.Path("M32.4 65.2C33.2 62.8 40.4 62.8 41.2 65.2C41.2 68 38.4 70 36.8 70C35.2 70 32.4 68 32.4 65.2Z", "#2b1c30",
                "stroke=\"#1d1020\" stroke-width=\"1.2\"");
            p.Line("M30 72Q33 75 36.8 72Q41 75 45 71.5", "#6a2a34", 2.2);
        });
    }
}
