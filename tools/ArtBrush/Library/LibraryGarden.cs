/*
 * Paints oaks, bushes, loose and tidy books and old stones as small pictures of one cell, with
 * several variants from one method. The seed goes to the Picture, while a second number or a ramp
 * chooses what is drawn. The scene methods measure from c, near the middle of the cell, with y
 * growing downward, and paint from back to front, ending with the growth at the foot. Roses and
 * Leaf serve Bush, and Founder serves Plinth; they add to the picture they are given and return
 * nothing.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Library.LibraryKit;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>What grows in a library that is left alone. There is much of it, so each of these is quieter than a find.</summary>
internal static class LibraryGarden
{
    /// <summary>
    /// A freed bush shares its seed and number with the paper bush of the same suffix, so both grow
    /// to the same side; change the two in pairs.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["shelf-oak"] = () => Oak(121),
        ["shelf-oak-2"] = () => Oak(122),
        ["shelf-oak-3"] = () => Oak(123),
        ["paper-bush"] = () => Bush(124, 1),
        ["paper-bush-2"] = () => Bush(125, 0),
        ["paper-bush-3"] = () => Bush(126, 2),
        ["freed-bush"] = () => Bush(124, 1, isFree: true),
        ["freed-bush-2"] = () => Bush(125, 0, isFree: true),
        ["freed-bush-3"] = () => Bush(126, 2, isFree: true),
        ["loose-books"] = () => Loose(127, 0),
        ["loose-books-2"] = () => Loose(128, 1),
        ["loose-books-3"] = () => Loose(129, 2),
        ["tidy-books"] = () => Tidy(133, Palette.Coral),
        ["tidy-books-2"] = () => Tidy(134, Palette.Teal),
        ["tidy-books-3"] = () => Tidy(135, Palette.Gold),
        ["old-plinth"] = () => Plinth(130, 0),
        ["old-plinth-2"] = () => Plinth(131, 1),
        ["old-plinth-3"] = () => Plinth(132, 2),
    };

    /// <summary>An oak with room for two rows. It lends to squirrels, too.</summary>
    private static Picture Oak(int seed)
    {
        var p = new Picture(330, 360, 1, 1, seed) { Anchor = new(165, 330) };
        Point c = p.Iso(.5, .5) + new Point(0, 8);
        p.Shadow(c + new Point(4, 0), 96, 32);
        string[] bark = Palette.Wood;
        // The trunk is one closed outline. It is cut flat at -122, which the crown covers later,
        // and its lower edge swings in and out to form the roots.
        p.Path(
            $"M{c + new Point(-72, 10)}C{c + new Point(-50, 2)} {c + new Point(-44, -30)} {c + new Point(-46, -70)}C{c + new Point(-48, -92)} {c + new Point(-58, -108)} {c + new Point(-66, -122)}L{c + new Point(66, -122)}C{c + new Point(56, -106)} {c + new Point(46, -90)} {c + new Point(44, -70)}"
            + $"C{c + new Point(42, -30)} {c + new Point(50, 0)} {c + new Point(72, 8)}C{c + new Point(54, 6)} {c + new Point(46, 14)} {c + new Point(34, 8)}C{c + new Point(20, 18)} {c + new Point(6, 16)} {c + new Point(-4, 10)}C{c + new Point(-20, 20)} {c + new Point(-34, 14)} {c + new Point(-42, 8)}C{c + new Point(-54, 14)} {c + new Point(-62, 8)} {c + new Point(-72, 10)}Z",
            p.Linear(c - new Point(50, 0), c + new Point(52, 0), bark[4], bark[3], bark[2], bark[1]),
            Edge(bark, 3));
        foreach (var (x, y) in new[] { (-37d, -34d), (-40, -70), (36, -30), (38, -66), (-52, 2), (52, 0) })
        {
            p.Line($"M{c + new Point(x, y)}q{p.Between(-4, 4):0.#} -12 {p.Between(-3, 3):0.#} -24", bark[1], 2.6, "opacity=\".7\"");
        }

        // the hollow, and what the tree has collected in it
        Point[] q = [c + new Point(-27, -88), c + new Point(27, -88), c + new Point(29, -6), c + new Point(-29, -6)];
        string hollow =
            $"M{q[3]}L{q[0]}C{q[0] + new Point(2, -26)} {q[1] + new Point(-2, -26)} {q[1]}L{q[2]}Q{c + new Point(0, 2)} {q[3]}Z";
        // The same outline is painted three times. Half of a stroke falls outside it, so the dark
        // one reaches 5.5 out and the lighter one 3.25, which leaves a dark ring of about 2 round
        // a light one; the last fill clears the inside.
        p.Path(hollow, bark[0], $"stroke=\"{bark[0]}\" stroke-width=\"11\" stroke-linejoin=\"round\"");
        p.Path(hollow, bark[4], $"stroke=\"{bark[4]}\" stroke-width=\"6.5\" stroke-linejoin=\"round\"");
        p.Path(hollow, p.Linear(q[0], q[2], "#4b2f38", "#6b4238", "#3a2430"));
        // The clip keeps books and boards from running over the rim. v goes from the top down, so
        // the boards at .47 and .98 lie just below the rows that end at .44 and .94. The shade
        // comes last, to darken what is under the arch.
        p.Clip(hollow, () =>
        {
            Row(p, q, .02, .98, .12, .44, .15, .06, .12);
            p.Beam(p.Quad(q, 0, .47), p.Quad(q, 1, .47), 6, bark, .66);
            Row(p, q, .02, .98, .62, .94, .15, .06, .18);
            p.Beam(p.Quad(q, 0, .98), p.Quad(q, 1, .98), 7, bark, .6);
            p.Path(Picture.Poly(q[0] - new Point(0, 30), q[1] - new Point(0, 30), q[1] + new Point(0, 8), q[0] + new Point(0, 8)),
                Palette.Shade, "opacity=\".3\"");
        });

        Point top = c - new Point(0, 178);
        // The crown must follow the trunk: this first clump is centred at -178 + 58 = -120, right
        // over the flat cut, and the others build up the crown round it.
        p.Clump(top + new Point(0, 58), 74, 26, Palette.Oak, 20, -.34);
        foreach (var (x, y, r, s) in new[]
        {
            (72d, 20d, 48d, -.2), (-70, 22, 47, -.1), (4, 38, 56, -.18), (78, -26, 46, -.12), (-78, -24, 46, 0), (0, -78, 50, .03),
            (46, -58, 50, -.05), (-46, -56, 50, .06), (34, -8, 54, -.05), (-34, -6, 55, .03), (-4, -40, 54, .09),
        })
        {
            p.Clump(top + new Point(x + p.Between(-6, 6), y + p.Between(-5, 5)), r, r * .84, Palette.Oak, 20, s, 1.12, .42);
        }

        foreach (var (x, y, k) in new[] { (-64d, 12d, 15d), (-20, 18, 14), (26, 17, 14), (66, 11, 15) })
        {
            p.Tuft(c + new Point(x, y + 3), k, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>Its blossoms are pages. Some of them have learnt to fold themselves. Once they are gone, it remembers its own.</summary>
    private static Picture Bush(int seed, int birds, bool isFree = false)
    {
        var p = new Picture(230, 190, 1, 1, seed) { Anchor = new(115, 160) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(0, 4), 58, 23);
        // Even seeds grow to one side and odd ones to the other: 124 and 126 give 1, 125 gives -1.
        // Offsets multiplied by side turn over with it, so a new piece needs the same factor to
        // keep its place among the leaves.
        int side = seed % 2 == 0 ? 1 : -1;
        p.Clump(c + new Point(28 * side, -20), 34, 26, Palette.Oak, 15, side > 0 ? -.16 : -.04);
        p.Clump(c + new Point(-26 * side, -18), 34, 25, Palette.Oak, 15, side > 0 ? -.04 : -.14);
        // The second bird goes in before the larger clump, which is then painted over part of it,
        // so it seems to sit behind the leaves.
        if (birds == 2 && !isFree)
        {
            PaperBird(p, c + new Point(30, -44), .74, false, -1);
        }

        p.Clump(c + new Point(2, -34), 38, 28, Palette.Oak, 15, .06);
        p.Clump(c + new Point(4, -8), 36, 20, Palette.Oak, 15, .02);
        if (isFree)
        {
            Roses(p, c, side, birds);
        }

        (double x, double y, double t)[] pages = [(-30, -30, -.4), (14, -22, .3), (-8, -6, -.1), (36, -12, .6), (-4, -50, .2)];
        // A freed bush has no pages, one without birds shows five, and the others show the first
        // three of the list. Place and turn are both mirrored, or the pages would lean the wrong
        // way.
        for (int i = 0; i < (isFree ? 0 : birds == 0 ? 5 : 3); i++)
        {
            Leaf(p, c + new Point(pages[i].x * side, pages[i].y), pages[i].t * side);
        }

        if (birds > 0 && !isFree)
        {
            PaperBird(p, c + new Point(-6 * side, -56), .88, false, birds == 1 ? 1 : side);
        }

        foreach (var (x, y, k) in new[] { (-44d, 2d, 13d), (-14, 10, 12), (20, 11, 13), (48, 2, 12) })
        {
            p.Tuft(c + new Point(x, y + 3), k, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>
    /// kind is the number that counts birds in Bush, used here to choose colours: 0 gives gold and
    /// white, 1 coral and white, anything else three ramps. The twelve roses take the ramps in
    /// turn, so with two of them neighbours in the list alternate.
    /// </summary>
    private static void Roses(Picture p, Point c, int side, int kind)
    {
        string[][] ramps = kind switch { 0 => [Palette.Gold, White], 1 => [Palette.Coral, White], _ => [White, Palette.Coral, Palette.Gold] };
        (double X, double Y, double Size)[] places =
        [
            (-46, -24, 8), (-30, -36, 9), (-12, -54, 9.5), (8, -46, 10), (26, -40, 9), (44, -26, 8.5), (-22, -14, 9.5), (0, -26, 10.5), (22, -16, 10),
            (-40, -6, 8), (6, -2, 9), (40, -6, 8),
        ];
        for (int i = 0; i < places.Length; i++)
        {
            var (x, y, size) = places[i];
            Point at = c + new Point(x * side, y);
            p.Path(p.Blob(at + new Point(1, 2.5), size * 1.1, size, 8, 0), Palette.Oak[0], "opacity=\".4\"");
            Blossom(p, at, size, ramps[i % ramps.Length]);
        }
    }

    /// <summary>A page between leaves, curled like a petal.</summary>
    private static void Leaf(Picture p, Point c, double turn) =>
        p.Group($"transform=\"translate({c}) rotate({turn * 57.3:0.#})\"", () =>
        {
            // The page is drawn round the origin, then turned and moved to c by the group. turn is
            // in radians and rotate wants degrees, hence the 57.3: a turn of .3 becomes 17.2.
            p.Path("M-10 7C-12 -2 -9 -9 -6 -12C0 -9 8 -10 11 -12C13 -4 11 4 8 9C2 6 -4 7 -10 7Z",
                p.Linear(new(-8, -10), new(9, 9), "#ffffff", Palette.Cream[5], Palette.Cream[3]), Edge(Palette.Cream, 1.8));
            p.Line("M-5 -5Q1 -3 7 -6M-6 0Q1 2 7 -1M-6 4Q-1 5 2 4", Palette.Cream[1], 1.4);
        });

    /// <summary>A few books that have lain down among the flowers.</summary>
    private static Picture Loose(int seed, int kind)
    {
        var p = new Picture(190, 150, 1, 1, seed) { Anchor = new(95, 120) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(0, 4), 44, 18, .36);
        string[][] ramps = kind switch
        {
            0 => [Palette.Teal, Leather, Palette.Gold],
            1 => [Leather, Copper],
            _ => [Palette.Coral, Ink, Palette.Gold, Palette.Teal],
        };
        // z is the height reached so far. A book 10 thick raises it to 11, and the next is painted
        // at 6 - 11 = -5, with 1 left between them. It is also 2 narrower and 1.5 less deep, so
        // the stack tapers.
        double z = 0;
        for (int i = 0; i < ramps.Length; i++)
        {
            double thick = p.Between(9, 13);
            LyingBook(p, c + new Point((kind == 1 ? -14 : 0) + p.Between(-3, 3), 6 - z), 46 - (i * 2), 35 - (i * 1.5), thick, ramps[i],
                p.Between(-.4, .4));
            z += thick + 1;
        }

        // With kind 1 the stack was moved 14 to the left to leave room for this book. With kind 2
        // the open book lies on top, so it has to wait until z holds the whole height.
        if (kind == 1)
        {
            OpenBook(p, c + new Point(24, 10), .72, Palette.Coral, 7);
        }
        else if (kind == 2)
        {
            OpenBook(p, c + new Point(1, 2 - z), .66, Leather, -4);
        }

        foreach (var (x, y, k) in new[] { (-38d, 4d, 13d), (-16, 16, 12), (10, 20, 12), (38, 8, 13) })
        {
            p.Tuft(c + new Point(x, y + 4), k, Palette.Grass, 7);
            Blossom(p, c + new Point(x + p.Between(-5, 5), y - p.Between(5, 11)), 5.2, kind == 1 ? Palette.Gold : White);
        }

        return p;
    }

    /// <summary>A low shelf on which they stand in a row, with flowers for whoever comes to read.</summary>
    private static Picture Tidy(int seed, string[] vase)
    {
        var p = new Picture(190, 170, 1, 1, seed) { Anchor = new(95, 140) };
        Point c = p.Iso(.5, .5) + new Point(0, 6);
        p.Shadow(c + new Point(6, 2), 54, 19, .4);
        string[] wood = Palette.Wood;
        // The front of the shelf, 80 wide and 48 high, from the upper left round, which is the
        // order in which Row gets its corners.
        Point[] q = [c + new Point(-40, -48), c + new Point(40, -48), c + new Point(40, 0), c + new Point(-40, 0)];
        p.Path(Picture.Poly(q), "#4b2f38", Edge(wood, 5));
        Row(p, q, .04, .96, .08, .94, .13, 0, 0);
        foreach (int side in new[] { -1, 1 })
        {
            p.Beam(c + new Point(side * 42, -50), c + new Point(side * 42, 5), 9, wood, side < 0 ? .66 : .44);
        }

        p.Beam(c + new Point(-46, 1), c + new Point(46, 1), 8, wood, .5);
        // This board is 10 thick round -53, so its upper edge is at -58, where the vase is set;
        // move both together.
        p.Beam(c + new Point(-50, -53), c + new Point(50, -53), 10, wood, .72);
        Point top = c + new Point(-22, -58);
        // The stems start 10 above the foot of the vase, whose mouth is at 15. The vase is painted
        // after them and hides their lower ends.
        foreach (var (x, y, k) in new[] { (-12d, -28d, 7.5d), (11, -29, 7.5), (0, -38, 8.5), (0, -24, 7) })
        {
            p.Line($"M{top - new Point(0, 10)}L{top + new Point(x, y)}", Palette.Oak[2], 2.4);
            p.Path(Picture.Leaf(top - new Point(0, 12), top + new Point(x * 1.4, y + 10), 4), Palette.Oak[3]);
            Blossom(p, top + new Point(x, y), k, vase == Palette.Gold ? Palette.Coral : Palette.Gold);
        }

        p.Path($"M{top + new Point(-9, -15)}Q{top + new Point(-15, -2)} {top + new Point(-8, 1)}L{top + new Point(8, 1)}Q{top + new Point(15, -2)} {top + new Point(9, -15)}Z",
            p.Linear(top - new Point(12, 8), top + new Point(12, 0), vase[5], vase[3], vase[2]), Edge(vase, 2.2));
        OpenBook(p, c + new Point(20, -62), .6, Leather, -3);
        foreach (var (x, y, k) in new[] { (-46d, 6d, 13d), (-18, 12, 12), (14, 12, 12), (44, 7, 13) })
        {
            p.Tuft(c + new Point(x, y + 3), k, Palette.Grass, 7);
            Blossom(p, c + new Point(x + p.Between(-5, 5), y - p.Between(2, 6)), 5.2, White);
        }

        return p;
    }

    /// <summary>Stones from the first reading room.</summary>
    private static Picture Plinth(int seed, int kind)
    {
        var p = new Picture(220, 220, 1, 1, seed) { Anchor = new(110, 190) };
        Point c = p.Iso(.5, .5);
        p.Shadow(c + new Point(4, 5), 54, 23);
        string[] stone = MossStone;
        if (kind == 2)
        {
            Rock(p, c + new Point(36, -2), 44, 34, stone);
        }

        // The monument stands on f, which moves 16 to the left when the rock needs the space.
        Point f = c + new Point(kind == 2 ? -16 : 0, 0);
        // Blocks are stacked by height: a base to 12, a shaft to 44 and a cap to 52, or with kind
        // 1 a short shaft to 30 and no cap. What stands on top starts 2 higher, at 54 or 32.
        Block(p, f, 44, 0, 12, stone);
        Block(p, f, 35, 12, kind == 1 ? 30 : 44, stone);
        if (kind == 1)
        {
            // a column that has sat down
            Point d = f - new Point(0, 32);
            p.Path($"M{d + new Point(-25, 0)}L{d + new Point(-23, -42)}L{d + new Point(-8, -34)}L{d + new Point(4, -47)}L{d + new Point(23, -38)}L{d + new Point(25, 0)}Q{d + new Point(0, 18)} {d + new Point(-25, 0)}Z", p.Linear(d - new Point(24, 0), d + new Point(24, 0), stone[5], stone[4], stone[3], stone[1]), Edge(stone, 3));
            foreach (double x in new[] { -14d, -3, 8, 17 })
            {
                // The grooves end higher towards the sides, as the foot of the column is round:
                // 4.6 below d at x = -3, but 2.9 at x = -14. The factor .94 draws them together at
                // the top.
                p.Line($"M{d + new Point(x, 5 - (Math.Abs(x) * .15))}L{d + new Point(x * .94, -28)}", stone[2], 3, "opacity=\".8\"");
            }
        }
        else
        {
            Block(p, f, 41, 44, 52, stone);
            Point t = f - new Point(0, 54);
            if (kind == 0)
            {
                Founder(p, t, stone);
            }
            else
            {
                OpenBook(p, t + new Point(0, -2), .92, stone);
            }
        }

        // moss keeps the cold off
        foreach (var (x, y, w) in new[] { (-30d, -6d, 15d), (18, 10, 14), (kind == 1 ? 24 : 30, kind == 1 ? -28 : -46, 13) })
        {
            // The third patch of moss sits lower on the broken column, at -28 instead of -46,
            // since the stones there end sooner.
            p.Clump(f + new Point(x, y), w, w * .55, Palette.Oak, 8, .1, 1.1, .5);
        }

        foreach (var (x, y, k) in new[] { (-50d, 4d, 14d), (-24, 18, 13), (6, 25, 13), (34, 16, 14), (54, 4, 12) })
        {
            p.Tuft(c + new Point(x, y + 4), k, Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>The founder, who was not in a hurry either.</summary>
    private static void Founder(Picture p, Point c, string[] stone)
    {
        // Legs and neck come first, since the domed back is painted over the ends that meet it.
        // The head comes last and covers the other end of the neck.
        foreach (double x in new[] { -13d, 20 })
        {
            p.Path(Round(4, c + new Point(x - 7, -12), c + new Point(x + 7, -12), c + new Point(x + 8, 6), c + new Point(x - 8, 6)),
                p.Linear(c + new Point(x - 7, 0), c + new Point(x + 7, 0), stone[4], stone[2]), Edge(stone, 2.4));
        }

        p.Path($"M{c + new Point(-14, -10)}C{c + new Point(-24, -12)} {c + new Point(-24, -24)} {c + new Point(-27, -30)}L{c + new Point(-13, -34)}C{c + new Point(-12, -26)} {c + new Point(-8, -24)} {c + new Point(-2, -20)}Z", stone[3], Edge(stone, 2.4));
        p.Path($"M{c + new Point(-20, -7)}C{c + new Point(-20, -44)} {c + new Point(34, -46)} {c + new Point(35, -6)}Q{c + new Point(8, 5)} {c + new Point(-20, -7)}Z", p.Radial(c + new Point(-4, -32), 52, stone[5], stone[4], stone[3], stone[1]), Edge(stone, 2.8));
        // Six corners make the middle plate of the back, and short strokes from four of them run
        // on towards its edge.
        p.Line($"M{c + new Point(-3, -25)}L{c + new Point(9, -30)}L{c + new Point(21, -24)}L{c + new Point(22, -13)}L{c + new Point(9, -9)}L{c + new Point(-4, -13)}ZM{c + new Point(9, -30)}l1 -6M{c + new Point(-3, -25)}l-7 -4M{c + new Point(21, -24)}l6 -3M{c + new Point(9, -9)}l0 7", stone[1], 2.2);
        Point h = c + new Point(-23, -40);
        p.Path($"M{h + new Point(-18, 6)}C{h + new Point(-18, -2)} {h + new Point(-13, -16)} {h + new Point(2, -16)}C{h + new Point(15, -16)} {h + new Point(18, -4)} {h + new Point(14, 5)}C{h + new Point(8, 14)} {h + new Point(-17, 14)} {h + new Point(-18, 6)}Z", p.Radial(h - new Point(6, 8), 30, stone[5], stone[4], stone[2]), Edge(stone, 2.6));
        foreach (var (x, r) in new[] { (-8d, 5d), (4, 6) })
        {
            p.Path(p.Blob(h + new Point(x, -2), r, r, 10, 0), stone[5], Edge(stone, 2));
            p.Path(p.Blob(h + new Point(x, -1), 1.8, 2, 7, 0), stone[0]);
        }

        p.Line($"M{h + new Point(-14, 7)}Q{h + new Point(-3, 10)} {h + new Point(7, 5)}", stone[0], 1.9);
    }
}
