/*
 * Paints one night scene in fixed pixel coordinates, lit by an open book from below and faintly by
 * the sky. Paint works from back to front: far sand, dark leaves, trunk, shelves, and then the
 * nearer leaves over the boughs. Leaves works out its colours leaf by leaf from Lamp and Sky,
 * whereas the trunk gets a glow round Lamp and hand-placed shadows. The outlines are separate
 * literals that only fit together by their numbers, so moving one means moving its neighbours as
 * well.
 */
using static BrindleCove.ArtBrush.Library.LibraryKit;

namespace BrindleCove.ArtBrush.Library;

/// <summary>The great oak with books in its trunk, at night. Somebody reads aloud before it, and the open book lights it from below.</summary>
internal static class StoryTree
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["../posters/things/story-tree"] = Paint };

    /// <summary>The open book, in the pixels of the painting for which the tree is made.</summary>
    private static readonly Point Lamp = new(905, 690);

    /// <summary>From here the last light of the sky comes.</summary>
    private static readonly Point Sky = new Point(.5, -.8).Unit;

    /// <summary>
    /// The three ramps go from dark to light. Night colours a leaf by the sky and Lit by the book,
    /// and Leaves blends the two; Bark serves the trunk, the roots and the shelf boards.
    /// </summary>
    private static readonly string[] Night = ["#0a1c3c", "#0f2d4c", "#17455a", "#236064", "#3f8270", "#74ae88"];
    private static readonly string[] Lit = ["#1f4a44", "#3d6f3c", "#7d9a3a", "#c9bc4c", "#ffe088", "#fff2b4"];
    private static readonly string[] Bark = ["#251833", "#40273a", "#64403f", "#8c5c46", "#c68d50", "#f8cc80"];

    /// <summary>
    /// The leaves behind the boughs are passed a shift of -.26, which moves them down the night
    /// ramp, so they sink back behind the nearer ones.
    /// </summary>
    private static Picture Paint()
    {
        var p = new Picture(1920, 1080, 1, 1, 41) { Anchor = new(640, 742) };
        // the sand far behind it lies in the dusk, too
        p.Line("M-20 484L90 494L200 513L300 528L400 538L500 546L640 570L800 588L1000 594L1120 590L1190 568L1245 540L1310 503L1390 480L1470 471L1560 466L1740 466L1940 476", "#3f5c92", 17,
            $"opacity=\".66\" {p.Blur(5)}");
        // behind the boughs
        foreach (var (x, y, r) in new[]
        {
            (-10d, 250d, 120d), (130, 290, 110), (270, 250, 120), (400, 190, 120), (560, 170, 130), (720, 170, 130), (880, 150, 120), (1030, 100, 110),
            (1160, 50, 98), (1280, 10, 84), (60, 130, 130), (230, 100, 140),
        })
            Leaves(p, new(x, y), r, r * .72, -.26);
        Trunk(p);
        Shelves(p);
        // These hide the upper ends of the boughs and so must follow the trunk. Several centres
        // lie outside the picture, which lets the crown run over the edge instead of ending there.
        // Each is nudged by up to 8 either way.
        foreach (var (x, y, r) in new[]
        {
            (-40d, 170d, 120d), (90, 200, 104), (200, 170, 110), (330, 130, 110), (450, 90, 112), (590, 70, 118), (730, 76, 112), (870, 56, 112), (1000, 40, 104),
            (1120, 14, 98), (1230, 10, 84), (1320, -20, 76), (20, 60, 120), (160, 60, 120), (320, 30, 120), (500, 0, 120), (680, -10, 120), (860, -10, 110), (1040, -10, 110),
            (1200, -20, 90),
        })
            Leaves(p, new(x + p.Between(-8, 8), y + p.Between(-8, 8)), r, r * .7, 0);
        return p;
    }

    /// <summary>
    /// Lays down the whole silhouette, shades it inside a clip, and then adds the pieces that stand
    /// in front of it.
    /// </summary>
    private static void Trunk(Picture p)
    {
        const string shape = "M338 758C410 742 470 716 492 650C512 580 500 520 504 450C508 380 496 330 440 290C380 252 260 236 130 176L150 140C250 176 350 170 440 196C500 214 540 236 566 214"
            + "C596 186 600 110 590 20L700 20C694 100 704 178 744 204C800 216 890 170 980 132C1070 96 1150 60 1230 0L1260 14C1190 90 1110 136 1020 176"
            + "C930 214 846 276 808 356C782 410 792 480 790 540C790 590 800 622 830 646C880 676 960 664 1050 668C1130 672 1220 664 1270 690C1330 700 1372 736 1412 776"
            + "C1370 778 1330 768 1300 774C1280 786 1250 778 1230 778C1120 782 980 776 880 776C820 778 790 772 752 770C724 806 668 800 646 772C604 790 574 786 544 770C508 812 440 806 424 778C396 776 366 770 338 758Z";
        // Both ends of the gradient have y 0, so only x counts. Left of 480 and right of 810 the
        // end colours simply carry on, out into the boughs and roots.
        p.Path(shape, p.Linear(new(480, 0), new(810, 0), Bark[1], Bark[2], Bark[2], Bark[3]),
            $"stroke=\"{Bark[0]}\" stroke-width=\"4\" stroke-linejoin=\"round\"");
        p.Clip(shape, () =>
        {
            // The glow is laid first, so that the shadows after it can darken it again.
            p.Path(p.Blob(Lamp, 560, 500, 12, 0), p.Radial(Lamp, 560, "#ffd080@1", "#ffa850@0.7", "#c8684a@0.3", "#b05a4a@0"));
            // what the crown throws on it
            p.Path("M100 0L1340 0L1340 120L1000 205L800 290L500 310L330 240L100 190Z", Bark[0], $"opacity=\".5\" {p.Blur(26)}");
            // the side that is turned away
            p.Path("M330 770C430 730 480 690 500 600C510 500 506 400 470 300L380 300L300 770Z", Bark[0], $"opacity=\".6\" {p.Blur(16)}");
            // under the root on which they sit
            p.Path("M800 790L800 744Q1080 752 1400 756L1400 800Z", Bark[0], $"opacity=\".6\" {p.Blur(9)}");
            // Each entry is one ridge of bark: start, end, width and bend. The tuple type is
            // written out because the short new(...) needs to know what it makes.
            foreach (var (from, to, wide, bend) in new (Point, Point, double, double)[]
            {
                (new(360, 760), new(492, 664), 9, 22), (new(430, 764), new(508, 610), 10, 20), (new(488, 764), new(516, 520), 9, 12), (new(530, 764), new(520, 700), 8, 4),
                (new(522, 640), new(520, 380), 8, -8), (new(530, 420), new(470, 268), 9, -18), (new(560, 330), new(500, 250), 8, -12), (new(600, 300), new(612, 90), 9, 8),
                (new(648, 292), new(646, 60), 8, -6), (new(694, 300), new(680, 100), 9, -8), (new(730, 320), new(790, 226), 9, 12), (new(756, 366), new(880, 214), 9, 18),
                (new(774, 640), new(776, 400), 9, 8), (new(790, 700), new(762, 560), 8, -10), (new(600, 766), new(606, 708), 8, 3), (new(690, 766), new(682, 708), 8, -3),
                (new(760, 766), new(744, 700), 8, -8), (new(960, 222), new(1130, 118), 8, 6), (new(860, 246), new(1020, 152), 8, 8), (new(430, 236), new(260, 190), 8, -6),
                (new(1060, 150), new(1230, 30), 7, 6),
            })
            {
                p.Path(Picture.Leaf(from, to, wide, bend), Bark[0], "opacity=\".62\"");
                // The light edge is the same leaf, moved right by three quarters of the width,
                // thinner, and stopped at nine tenths. For a ridge 8 wide that is 6 to the right
                // and about 3.4 wide. On the trunk, right is the side of the book.
                var aside = new Point(wide * .75, 0);
                p.Path(Picture.Leaf(from + aside, Point.Mix(from, to, .9) + aside, wide * .42, bend), Bark[5], "opacity=\".4\"");
            }

            p.Line("M850 250Q980 180 1080 130T1230 20M440 250Q360 206 220 184M500 286Q440 238 340 216", Bark[0], 5, "opacity=\".5\"");
            // The bright lines on the long bough run just below the dark ones, 22 lower at the
            // start and 4 at the tip, as the light comes from beneath.
            p.Line("M846 272Q980 196 1090 140T1240 24M812 340Q850 270 930 226", Bark[4], 4, "opacity=\".7\"");
            p.Line("M830 700Q960 690 1080 700T1330 738M880 730Q1000 722 1120 734M1150 716Q1230 718 1290 740", Bark[1], 4, "opacity=\".6\"");
            p.Line("M836 664Q960 676 1060 676T1300 716", Bark[5], 5, "opacity=\".55\"");
        });
        // These come after the clip has closed, because they may reach beyond the trunk. The rug
        // must cover the seat, and the knee must cover the right end of the rug, which it overlaps
        // from about x 1232 to 1250.
        Seat(p);
        Rug(p);
        Knee(p);
    }

    /// <summary>The end of the root on which they sit is round, and dips into the meadow.</summary>
    private static void Knee(Picture p)
    {
        const string root = "M1232 686C1284 684 1330 702 1358 734C1374 754 1384 772 1376 790L1226 792Z";
        p.Path(root, p.Radial(new(1240, 712), 150, Bark[4], Bark[3], Bark[2], Bark[1]));
        p.Clip(root, () =>
        {
            p.Path("M1200 770C1290 752 1340 752 1400 740L1400 810L1200 810Z", Bark[0], $"opacity=\".6\" {p.Blur(9)}");
            p.Line("M1250 704C1290 706 1322 724 1342 752M1250 726C1280 728 1304 742 1318 764M1250 750Q1274 752 1288 770", Bark[0], 4.5, "opacity=\".5\"");
            p.Line("M1250 696C1294 698 1328 714 1350 742M1250 718C1284 720 1310 734 1326 758", Bark[5], 3, "opacity=\".5\"");
        });
        // Only the free curve gets an outline. The straight left side is left bare, so that no
        // seam shows where the knee joins the root.
        p.Line("M1246 686C1290 686 1332 704 1358 734C1374 754 1384 772 1376 790", Bark[0], 4);
    }

    /// <summary>The root swells before the shelves, too.</summary>
    private static void Seat(Picture p)
    {
        const string root = "M646 776C676 764 682 716 694 686C706 660 742 652 790 654C860 656 900 660 960 668L960 776Q800 786 646 776Z";
        // The bark brightens from x 660 to 900, towards the book at 905. As with the knee, only
        // the free side is outlined afterwards.
        p.Path(root, p.Linear(new(660, 0), new(900, 0), Bark[2], Bark[3], Bark[4]));
        p.Line("M646 776C676 764 682 716 694 686C706 660 742 652 790 654", Bark[0], 4);
        p.Line("M704 690C714 670 744 662 790 663", Bark[5], 4, "opacity=\".6\"");
    }

    /// <summary>Over the root, for three.</summary>
    private static void Rug(Picture p)
    {
        const string cloth = "M728 652Q980 656 1236 670Q1248 706 1250 744Q980 756 716 738Q716 694 728 652Z";
        p.Path(cloth, p.Linear(new(0, 656), new(0, 750), "#f2885a", "#cf5048", "#8f3448"), $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\"");
        // The stripes start left of the cloth and end right of it, at 700 and 1260, and the clip
        // trims them to its slanted sides.
        p.Clip(cloth, () =>
        {
            for (var y = 672; y < 744; y += 22) p.Line($"M700 {y}Q980 {y + 6} 1260 {y + 16}", "#ffe2b4", y == 698 ? 9 : 5, "opacity=\".85\"");
        });
        // The fringe follows the sagging lower edge: y is 740 near both ends and 748 in the
        // middle, at x 983. The span 534 is 1250 - 716, the width of the cloth there. It has to
        // stay a double, since whole-number division would give 0 all the way and a straight
        // fringe.
        for (var x = 722; x < 1250; x += 11) p.Line($"M{x} {740 + (8 * Math.Sin((x - 716) / 534d * Math.PI))}l{p.Between(-2, 2)} 12", "#f4d4a4", 3);
    }

    /// <summary>The tree has grown round them.</summary>
    private static void Shelves(Picture p)
    {
        // The corners go round from the upper left. The hollow is larger than this frame: its arch
        // rises to y 318, 54 above the upper corners, and its floor sags to 697.
        Point[] q = [new(556, 372), new(734, 372), new(738, 690), new(552, 690)];
        var hollow = $"M{q[3]}L{q[0]}C556 300 734 300 {q[1]}L{q[2]}Q645 704 {q[3]}Z";
        // The same outline three times. Half of each stroke falls outside, 13.5 and 9.5, so a dark
        // rim of 4 remains round a lighter lip; the last fill covers the inner halves.
        p.Path(hollow, Bark[0], $"stroke=\"{Bark[0]}\" stroke-width=\"27\" stroke-linejoin=\"round\"");
        p.Path(hollow, Bark[3], $"stroke=\"{p.Linear(q[0], q[2], Bark[2], Bark[3], Bark[4])}\" stroke-width=\"19\" stroke-linejoin=\"round\"");
        p.Path(hollow, p.Linear(q[0], q[2], "#1a1030", "#3a2238", "#6a3c3c"));
        p.Clip(hollow, () =>
        {
            for (var row = 0; row < 4; row++)
            {
                // Heights are fractions of the frame. Row 0 runs from -.04, up in the arch, to
                // .175, and row 3 from .725 to .94. The .04 left between rows, about 13 pixels,
                // takes the board, which is 11 thick and centred .012 below the books.
                double top = (row * .255) - .04, foot = top + .215;
                Row(p, q, .015, .985, top, foot, .085, .1, .1);
                p.Beam(p.Quad(q, 0, foot + .012), p.Quad(q, 1, foot + .012), 11, Bark, .72);
            }

            // dusk lies above, and the light of the book below
            p.Path("M540 280L750 280L750 710L540 710Z", p.Linear(new(560, 330), new(740, 700), "#151038@0.72", "#2a1840@0.42", "#ff9c40@0.12", "#ffc060@0.3"));
        });
    }

    /// <summary>A ball of them. The book lights them from below, the sky a little from above.</summary>
    private static void Leaves(Picture p, Point c, double wide, double high, double shift)
    {
        const double size = 33;
        // A dark body a little smaller than the ball, so that gaps between leaves show shade
        // instead of what lies behind, and only leaves form the edge.
        p.Path(p.Blob(c, wide * .92, high * .92, 11, .06), p.Radial(c + (Sky * wide * .4), wide * 1.4, Palette.At(Night, .26 + shift), Palette.At(Night, .08 + shift), Night[0]));
        // The number grows with the area, which keeps big and small balls equally dense. A ball of
        // 120 by 86.4 gets 10368 / 1089 * 9, cut down to 85 leaves.
        var count = (int)(wide * high / (size * size) * 9);
        var leaves = new List<(double Depth, string Shape, string Colour)>();
        for (var i = 0; i < count; i++)
        {
            // The root spreads the leaves evenly over the area instead of crowding the middle, and
            // the steady turn of about 137 degrees keeps them from forming spokes. With 85 leaves
            // r runs from .08 to 1.04, so the last ones stick out a little.
            double r = Math.Sqrt((i + .5) / count) * 1.04, turn = (i * 2.39996) + p.Between(-.3, .3);
            // The place within the unit circle also serves as the direction in which the leaf
            // faces when it is lit.
            Point n = Point.Polar(turn, r), at = c + new Point(n.X * wide, n.Y * high);
            // How far the leaf bulges towards the viewer, as on a sphere. Since r can pass 1, the
            // Max keeps a negative number from the root.
            var up = Math.Sqrt(Math.Max(0, 1 - (r * r)));
            var towards = Lamp - at;
            // Falls off with distance: 1 at the book, one half at 430 pixels, one ninth at 860.
            var near = 1 / (1 + Math.Pow(towards.Length / 430, 3));
            // The .35 lets light creep a little past the side facing the book. An edge leaf that
            // faces it squarely gets the full 1 at 430 pixels, but only about .23 at 860; one that
            // faces away gets 0.
            var warm = Math.Clamp(((n.X * towards.Unit.X) + (n.Y * towards.Unit.Y) + .35) * near * 1.5, 0, 1);
            // Sky light: a leaf in the middle of the ball has about .4 plus shift, one on the edge
            // towards the sky about .76. Unlike warm it is not clamped here, and on the far edge
            // it drops below 0.
            var cool = .3 + (((n.X * Sky.X) + (n.Y * Sky.Y)) * .46) + (up * .1) + shift + p.Between(-.06, .06);
            // Leaves point outwards, but the .3 pulls them down, so those in the middle hang. A
            // random push of .25 breaks the pattern.
            var way = (new Point(n.X * 1.1, (n.Y * .9) + .3) + Point.Polar(p.Between(0, 6.3), .25)).Unit;
            var length = size * p.Between(.85, 1.2);
            // The depth is roughly -r, so rim leaves sort first and the middle ones end on top,
            // with a little noise to mix neighbours. The warm colour takes over completely once
            // warm reaches .625.
            leaves.Add((-r + p.Between(-.12, .12), Picture.Leaf(at - (way * length * .45), at + (way * length * .7), length * .4, p.Between(-3, 3)),
                Palette.Mix(Palette.At(Night, cool), Palette.At(Lit, warm + p.Between(-.05, .05)), Math.Min(1, warm * 1.6))));
        }

        foreach (var (_, shape, colour) in leaves.OrderBy(leaf => leaf.Depth)) p.Path(shape, colour);
    }
}
