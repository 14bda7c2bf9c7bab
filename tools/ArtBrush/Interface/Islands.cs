/*
 * Draws the round island scenes of the sea chart as vector pictures, looked up by file name in a
 * table of functions. Each function goes through Scene, which lays the sea, runs the island's own
 * drawing inside a round clip and then sets the frame on top. Land comes first within an island,
 * and then plants, stones and buildings, each placed by its foot. Nothing is sorted: what is
 * called later covers what was called earlier, so the order of calls is the depth of the picture.
 * Most buildings are drawn in a small grid of their own that At moves and scales.
 */
namespace BrindleCove.ArtBrush.Interface;

/// <summary>
/// The islands on the sea chart: little round scenes, 256 x 256, written to icons/.
/// They are drawn anew with few, big shapes; shrunk world pictures would turn into noise.
/// </summary>
public static class Islands
{
    /// <summary>
    /// The values are functions, so nothing is drawn while the table is built, and each call makes
    /// a new picture. That is also why Patina, set further down in the class, may be used by a
    /// drawing listed here.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["../icons/map-tutorial"] = Sandbar,
        ["../icons/map-base"] = Cove,
        ["../icons/map-treasureisland"] = Tumbledown,
        ["../icons/map-gardensofgold"] = Gardens,
        ["../icons/map-hiddenlibrary"] = Library,
    };
    private const string White = "#ffffff";

    private static Point P(double x, double y) => new(x, y);

    /// <summary>A sandbank with three palms, a stranded mast and a crate.</summary>
    private static Picture Sandbar() => Scene(31, p =>
        {
            // Grass takes .66 of the radii, about 61 by 33, and leaves a broad beach. The other
            // islands use .88 or .9 and keep only a narrow rim of sand.
            Land(p, P(128, 146), 92, 50, .66);
            Palm(p, P(158, 122), 74, 14);
            Wreck(p, P(78, 154));
            Palm(p, P(112, 150), 98, -12);
            Rock(p, P(190, 152), 24, 17);
            // Overlaps the bigger rock: this one spans 166.5 to 181.5, that one 178 to 202.
            // Painted second, it stands in front.
            Rock(p, P(174, 158), 15, 10);
            Tuft(p, P(98, 153));
            Tuft(p, P(126, 154));
            Tuft(p, P(150, 130));
            Crate(p, P(142, 176), 1);
            // Lies 32 left of and 32 below the middle, which is past the grass but still within
            // the sand of 92 by 50. Moving the land means moving this too.
            Starfish(p, P(96, 178));
        });

    /// <summary>Lighthouse, coop and mill round the green, and the ship at the jetty.</summary>
    private static Picture Cove() => Scene(32, p =>
        {
            Land(p, P(132, 138), 104, 70, .9);
            Pine(p, P(118, 98), 54);
            Pine(p, P(146, 92), 46);
            House(p, P(188, 126), 1.02, Palette.Teal, true);
            Lighthouse(p, P(80, 140), .98);
            Tree(p, P(112, 124), 15, Palette.Oak);
            House(p, P(130, 178), .92, Palette.Gold, false);
            Bed(p, P(184, 160));
            Tree(p, P(212, 154), 14, Palette.Oak);
            Tuft(p, P(60, 142));
            Tuft(p, P(99, 143));
            Tuft(p, P(164, 184));
            // Its foot lies at about 1.04 times the radii of the sand, so the boat floats just off
            // the shore. It goes last, over foam and beach.
            Boat(p, P(66, 196), .95);
        });

    /// <summary>Old pillars round an altar of the sun, a tent and thick woods.</summary>
    private static Picture Tumbledown() => Scene(33, p =>
        {
            Land(p, P(128, 138), 102, 68, .88);
            Tree(p, P(64, 122), 22, Palette.Oak);
            Palm(p, P(98, 104), 62, -8);
            Tree(p, P(194, 112), 22, Palette.Oak);
            Pillar(p, P(116, 112), 40);
            Pillar(p, P(168, 112), 52);
            // Painted between the two pairs of pillars: those with their feet at 112 stand behind
            // it, those at 150 and 152 before it. The front pair is also lower, 30 and 22 against
            // 40 and 52.
            Altar(p, P(142, 142));
            Pillar(p, P(106, 150), 30);
            Pillar(p, P(186, 152), 22);
            Tent(p, P(72, 170));
            Palm(p, P(202, 168), 62, 10);
            Rock(p, P(152, 186), 26, 18);
            Rock(p, P(136, 189), 15, 10);
            Tuft(p, P(99, 153));
            Tuft(p, P(178, 156));
            Tuft(p, P(170, 188));
            Tuft(p, P(210, 171));
        });

    /// <summary>Closed as yet: golden crowns and a gate look out of the mist.</summary>
    private static Picture Gardens() => Scene(34, p =>
        {
            Land(p, P(128, 140), 104, 70, .9);
            Tree(p, P(72, 116), 24, Palette.Gold);
            Tree(p, P(186, 114), 25, Palette.Gold);
            Tree(p, P(128, 94), 20, Palette.Gold);
            Gate(p, P(128, 152));
            Tree(p, P(58, 156), 19, Palette.Gold);
            Tree(p, P(202, 154), 20, Palette.Gold);
            // A veil over all that is painted so far, thin at the top and nearly closed at the
            // bottom. Anything that should stay clear of it has to be drawn after this line.
            p.Path(Disc(122), p.Linear(P(0, 40), P(0, 220), "#d3e4fb@0.15", "#d3e4fb@0.45", "#ffffff@0.8"));
            Mist(p, [(28, 96, 30), (228, 100, 32), (58, 74, 17), (204, 70, 16)]);
            // The banks follow from the far end to the near one, each over the last. The puffs
            // below the gate begin at about 167, so its foot at 152 stays in sight.
            Mist(p, [(30, 168, 32), (76, 186, 25), (122, 190, 27), (172, 186, 26), (224, 168, 32)]);
            Mist(p, [(48, 206, 30), (100, 214, 29), (152, 212, 31), (204, 206, 30)]);
            Mist(p, [(84, 240, 28), (130, 244, 30), (176, 240, 28)]);
        });

    /// <summary>The copper dome between old trees, with a lamp that never goes to bed.</summary>
    private static Picture Library() => Scene(35, p =>
        {
            Land(p, P(128, 140), 104, 70, .9);
            Tree(p, P(62, 112), 25, Palette.Pine);
            Tree(p, P(194, 108), 26, Palette.Pine);
            Tree(p, P(96, 92), 20, Palette.Oak);
            Tree(p, P(164, 90), 20, Palette.Oak);
            Bookcase(p, P(56, 158), -3);
            Bookcase(p, P(204, 156), 4);
            // Comes after the tall trees and the bookcases, so it hides whatever of them reaches
            // behind it. At a scale of 1.16 the book on its top ends up near y 44.
            Dome(p, P(129, 168));
            Tree(p, P(70, 184), 13, Palette.Oak);
            Tree(p, P(190, 183), 13, Palette.Oak);
            OpenBook(p, P(128, 190), 1);
            Tuft(p, P(46, 164));
            Tuft(p, P(104, 190));
            Tuft(p, P(158, 188));
            Tuft(p, P(214, 162));
        });

    // ------------------------------------------------------------------ sea, land and frame

    private static string Disc(double r) => $"M{127 - r} 127A{r} {r} 0 1 1 {127 + r} 127A{r} {r} 0 1 1 {127 - r} 127Z";

    /// <summary>
    /// The island is drawn inside the clip, after the sea and before the frame. Whatever sticks out
    /// over the disc is cut off, and the frame stays whole.
    /// </summary>
    private static Picture Scene(int seed, Action<Picture> island)
    {
        // A side of 254 puts the middle at 127, the point round which Disc is drawn.
        var p = new Picture(254, 254, 1, 1, seed);
        p.Clip(Disc(123), () =>
        {
            // One unit wider than the clip, so no bare edge can show between sea and frame.
            p.Path(Disc(124), p.Radial(P(96, 84), 172, "#62dcd6", "#35b6d2", "#1784b8"));
            foreach (var (x, y) in new[] { (34d, 96d), (206, 70), (188, 222), (92, 226), (58, 58), (150, 36) })
            {
                // The second half mirrors the bend of the first, which gives a crest and a trough,
                // 28 wide in all. Waves that lie under the land are simply painted over.
                p.Line($"M{x} {y}q7 -5 14 0t14 0", "#bff5ee", 2.6, "opacity=\".75\"");
            }

            p.Line("M22 88C31 59 52 37 82 25", White, 5, "opacity=\".8\"");
            island(p);
        });
        // The stroke reaches from 119.9 to 124.9 and so covers the edge of the clip at 123. The
        // paler ring below reaches from 117.3 to 119.9 and meets it without a gap.
        p.Line(Disc(122.4), Palette.Teal[0], 5);
        p.Line(Disc(118.6), Palette.Teal[5], 2.6, "opacity=\".8\"");
        return p;
    }

    /// <summary>Glow of the shallows, foam, sand and a carpet of grass with an earthen edge.</summary>
    private static void Land(Picture p, Point c, double rx, double ry, double green)
    {
        // The random radii are rolled once and kept in an array. Ring reads them six times; a
        // query left unevaluated would roll anew each time, and foam, sand and grass would no
        // longer follow the same coast.
        Point[] shore = [.. Enumerable.Range(0, 13).Select(i => Point.Polar(i * Math.Tau / 13, 1) * p.Between(.92, 1.07))];
        // k widens or narrows the coast about its middle, dy moves it down.
        string Ring(double k, double dy = 0) => Picture.Soft([.. shore.Select(v => c + P(v.X * rx * k, v.Y * ry * k + dy))]);
        // From the widest ring to the narrowest, as each covers the middle of the one before.
        p.Path(Ring(1.16, 5), "#98f0df", $"opacity=\".75\" {p.Blur(4)}");
        // Pushed down by 5, the foam shows at the sides and in front only. With a ry of 50 it
        // reaches 57.5 below the middle, past the sand's 56, but 47.5 above it, where the sand's
        // 50 hides it.
        p.Path(Ring(1.05, 5), White, "opacity=\".9\"");
        // The same outline as the next one, only 6 lower: what remains visible is the thickness of
        // the sandbank. The grass gets its earthen edge in the same way, 3.5 lower.
        p.Path(Ring(1, 6), Palette.Sand[1]);
        p.Path(Ring(1), p.Linear(c - P(rx, ry), c + P(rx, ry), Palette.Sand[5], Palette.Sand[3], Palette.Sand[2]));
        p.Path(Ring(green, 3.5), Palette.Wood[2], "opacity=\".75\"");
        p.Path(Ring(green), p.Linear(c - P(rx, ry), c + P(rx, ry), Palette.Grass[5], Palette.Grass[3], Palette.Grass[2]));
        // Patches of lighter and darker grass in turn, with their middles no farther out than half
        // the grass's radii on either axis.
        for (int i = 0; i < 5; i++)
        {
            Point at = c + P(p.Between(-.5, .5) * rx * green, p.Between(-.5, .5) * ry * green);
            p.Path(p.Blob(at, p.Between(10, 20), p.Between(4, 8)), i % 2 == 0 ? Palette.Grass[4] : Palette.Grass[2], "opacity=\".5\"");
        }
    }

    /// <summary>
    /// Moved to the right by .35 of its width, as the light comes from the left. It has to be
    /// called before the thing that throws it. Called outside At it is measured in the picture's
    /// units, inside At it is scaled along.
    /// </summary>
    private static void Shade(Picture p, Point c, double rx, double ry) =>
        p.Path(p.Blob(c + P(rx * .35, 0), rx, ry), Palette.Shade, $"opacity=\".32\" {p.Blur(1.6)}");

    private static void Tuft(Picture p, Point c) => p.Tuft(c, 8, Palette.Grass, 5);

    private static void Mist(Picture p, (double x, double y, double r)[] puffs)
    {
        // From the shaded underside through the body to the small bright top. One tone is laid for
        // all puffs before the next begins, so they melt into a single bank; puff by puff, each
        // would throw its dark rim over its neighbour.
        foreach (
            var (dx, dy, k, colour, blur) in new[] { (2d, 5d, 1.04, "#8fb0e4", 2.5), (0, 0, .97, "#d3e4fb", 2.5), (-3, -5, .78, White, 4) }
        )
        {
            p.Group(p.Blur(blur), () =>
            {
                foreach (var (x, y, r) in puffs)
                {
                    p.Path(p.Blob(P(x + dx, y + dy), r * k, r * k * .86, 11, .04), colour);
                }
            });
        }
    }

    // ------------------------------------------------------------------ plants and stones

    private static void Tree(Picture p, Point foot, double r, string[] ramp)
    {
        Shade(p, foot, r * 1.05, r * .34);
        p.Beam(foot, foot - P(0, r), r * .34, Palette.Wood);
        // The crown's middle lies 1.65 r over the foot. Its lowest clump hangs down to .75 r and
        // so hides the end of the trunk at r. In all a tree is about 2.63 r high: 58 for an r of
        // 22.
        Point c = foot - P(0, r * 1.65);
        double leaf = r * .38;
        p.Clump(c + P(r * .5, r * .3), r * .72, r * .6, ramp, leaf, -.12);
        p.Clump(c + P(-r * .5, r * .22), r * .7, r * .62, ramp, leaf, -.03);
        p.Clump(c + P(0, -r * .2), r * .85, r * .78, ramp, leaf, .07);
    }

    private static void Pine(Picture p, Point foot, double h)
    {
        Shade(p, foot, h * .3, h * .1);
        p.Beam(foot, foot - P(0, h * .3), h * .1, Palette.Wood);
        // Four tiers from the bottom up. Each begins .2 h above the last but is .34 h tall, so it
        // covers the tip of the one below. The topmost tip lands at 1.1 h, a little over the
        // height asked for.
        for (int t = 0; t < 4; t++)
        {
            double w = h * (.34 - t * .07),
                y = foot.Y - h * (.16 + t * .2);
            Point top = P(foot.X, y - h * .34);
            p.Path(
                $"M{top}L{P(foot.X - w, y)}Q{P(foot.X, y + h * .08)} {P(foot.X + w, y)}Z",
                p.Linear(P(foot.X - w, 0), P(foot.X + w, 0), Palette.Pine[3], Palette.Pine[2], Palette.Pine[0])
            );
            for (int i = 0; i < 7; i++)
            {
                // Runs from -1 at the left to 1 at the right. Dividing by 3d matters, since whole
                // numbers would leave only three places. The tone below falls with it, from .76 to
                // .24 in the lowest tier.
                double u = i / 3d - 1;
                Point at = P(foot.X + u * w * .84, y - h * .05 - Math.Abs(u) * 2);
                p.Path(Picture.Leaf(at - P(u * 3, 6), at + P(u * 4, h * .11), h * .055), Palette.At(Palette.Pine, .5 - u * .26 + t * .05));
            }
        }
    }

    private static void Palm(Picture p, Point foot, double h, double lean)
    {
        // The bending point leans a tenth the other way, so the trunk starts out slightly against
        // its lean before it swings over to the top.
        Point top = foot + P(lean, -h),
            bow = foot + P(lean * -.1, -h * .6);
        double w = h * .055 + 1.5;
        Shade(p, foot, h * .26, h * .07);
        // Rim, bark and a strip of light, from the widest to the narrowest. The first is 3 wider
        // than the second, which leaves an outline of 1.5 on each side.
        foreach (var (colour, wide, dx) in new[]
            {
                (Palette.Wood[0], w * 2 + 3, 0d),
                (Palette.Wood[3], w * 2, 0),
                (Palette.Wood[5], w * .6, -w * .5),
            }
        )
        {
            p.Line($"M{foot + P(dx, 0)}Q{bow + P(dx, 0)} {top + P(dx, 0)}", colour, wide);
        }

        for (double t = .12; t < .95; t += .13)
        {
            // A point on the very curve that the trunk is drawn with, found by mixing twice. If
            // the trunk's line changes, this has to change with it, or the rings leave the bark.
            // The loop sets seven rings, from .12 to .9.
            Point a = Point.Mix(Point.Mix(foot, bow, t), Point.Mix(bow, top, t), t);
            p.Line($"M{a - P(w * .8, 0)}q{w * .8:0.#} 2.500 {w * 1.6:0.#} 0", Palette.Wood[1], 1.3);
        }
        // The fixed 16 keeps the crown of a low palm full: a height of 62 gives about 31, a height
        // of 98 only 39.5.
        double r = h * .24 + 16;
        // End of each frond as shares of r, with y downwards, and its tone. The list is also the
        // order of painting: hanging fronds first, upright ones over them.
        var fronds = new[]
        {
            (-.5, .75, .3),
            (.5, .78, .22),
            (-1.05, .3, .42),
            (1.05, .34, .34),
            (-1, -.28, .62),
            (1, -.24, .5),
            (-.45, -.72, .74),
            (.45, -.7, .62),
        };
        foreach (var (x, y, tone) in fronds)
        {
            // The middle point is lifted by .38 r, so a frond rises before it falls. With an r of
            // 30, the one at 1.05 and .34 bends at about 17 and -7 and ends at 31.5 and 10.
            Frond(p, top, top + P(x * r * .55, y * r * .4 - r * .38), top + P(x * r, y * r), r * .34, tone);
        }

        foreach (double x in new[] { -3.5, 3.5 })
        {
            p.Path(
                p.Blob(top + P(x, 4), 4, 4.2),
                p.Radial(top + P(x - 1, 2), 6, Palette.Wood[4], Palette.Wood[1]),
                $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"1\""
            );
        }
    }

    private static void Frond(Picture p, Point a, Point m, Point b, double leaf, double tone)
    {
        for (int i = 1; i < 9; i++)
        {
            // Leaflets are longest a little before the middle, at t = .43, and shrink to .31 of
            // their length at the tip. The loop starts at 1, which leaves the root bare.
            double t = i / 8d,
                size = leaf * Math.Sin(Math.PI * (.2 + .7 * t));
            // c is the place on the curve, f the direction in which the curve runs there.
            Point c = Point.Mix(Point.Mix(a, m, t), Point.Mix(m, b, t), t),
                f = Point.Mix(m - a, b - m, t).Unit;
            foreach (int side in new[] { -1, 1 })
            {
                // Forwards, sideways and a little down, for the weight. Made a unit again, so that
                // only size decides the length.
                Point to = (f * .9 + f.Left * side * .8 + P(0, .5)).Unit;
                bool up = (f.Left * side).Y < 0;
                p.Path(Picture.Leaf(c - f * 2, c + to * size, size * .24), Palette.At(Palette.Palm, tone + (up ? .16 : -.1)));
            }
        }
        // The rib follows the same curve and goes on last, over the roots of the leaflets.
        p.Line($"M{a}Q{m} {b}", Palette.At(Palette.Palm, tone + .3), 1.4);
    }

    private static void Rock(Picture p, Point foot, double w, double h)
    {
        Shade(p, foot, w * .6, h * .22);
        // a to e run round the outline from the left foot over the top to the right foot. m lies
        // inside, where the faces meet.
        Point a = foot + P(-w * .5, 0),
            b = foot + P(-w * .3, -h * .75),
            c = foot + P(w * .12, -h);
        Point d = foot + P(w * .46, -h * .45),
            e = foot + P(w * .5, 0),
            m = foot + P(w * .02, -h * .55);
        // The whole stone in its middle tone with the outline. Two faces are then laid over it,
        // and what stays uncovered is the left face. They share their corners with the outline, so
        // a moved point moves them all.
        p.Path(
            Picture.Poly(a, b, c, d, e, foot + P(0, h * .14)),
            Palette.Stone[3],
            $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
        );
        p.Path(Picture.Poly(b, c, d, m), Palette.Stone[5]);
        p.Path(Picture.Poly(m, d, e, foot + P(w * .04, h * .12)), Palette.Stone[1]);
    }

    // ------------------------------------------------------------------ things people made

    /// <summary>Draws in a grid of its own: the foot is 0 0.</summary>
    private static void At(Picture p, Point foot, double scale, Action draw) =>
        p.Group($"transform=\"translate({foot}) scale({scale})\" stroke-linejoin=\"round\"", draw);

    /// <summary>
    /// Reads only the first tone of a ramp, so a list with a single colour will do as well.
    /// </summary>
    private static string Edge(string[] ramp, double width = 2.2) => $"stroke=\"{ramp[0]}\" stroke-width=\"{width}\"";

    private static void Lighthouse(Picture p, Point foot, double scale)
    {
        Shade(p, foot + P(8, 0), 26, 9);
        At(p, foot, scale, () =>
        {
            // Used three times, as filling, clip and outline, which keeps the three congruent.
            const string tower = "M-17 0C-14 -30 -12 -56 -10 -80H10C12 -56 14 -30 17 0Q0 8 -17 0Z";
            p.Path(tower, Palette.Cream[5]);
            // Bands and shadow are drawn wider than the tower and cut off by its shape. The
            // outline comes after the clip, or the bands would paint over its inner half.
            p.Clip(tower, () =>
            {
                foreach (int y in new[] { -76, -40 })
                {
                    p.Path($"M-20 {y}Q0 {y + 8} 20 {y}V{y + 19}Q0 {y + 27} -20 {y + 19}Z", Palette.Coral[3]);
                }

                p.Path("M3 -84H20V8H0C8 -20 8 -50 3 -84Z", Palette.Coral[0], "opacity=\".22\"");
            });
            p.Line("M-10 -70L-13 -14", White, 2.4, "opacity=\".8\"");
            p.Line(tower, Palette.Coral[0], 2.4);
            p.Path("M-5 4V-10Q0 -17 5 -10V4Z", Palette.Teal[3], Edge(Palette.Teal, 2));
            // The lamp goes before gallery and roof: the one covers its lower edge, the other its
            // upper.
            p.Path("M-9 -96H9V-82H-9Z", p.Linear(P(-9, 0), P(9, 0), Palette.Gold[5], Palette.Gold[3]), Edge(Palette.Teal, 2));
            p.Path("M-16 -85H16L14 -78H-14Z", Palette.Wood[4], Edge(Palette.Wood));
            p.Path(
                "M-13 -95Q-9 -108 0 -115Q9 -108 13 -95Z",
                p.Linear(P(-12, 0), P(12, 0), Palette.Coral[4], Palette.Coral[2]),
                Edge(Palette.Coral)
            );
            p.Path(p.Blob(P(0, -117), 3, 3), Palette.Gold[3], Edge(Palette.Gold, 1.6));
        });
    }

    private static void House(Picture p, Point foot, double scale, string[] roof, bool wheel)
    {
        // Stands outside At, so the scale has to be multiplied in by hand.
        Shade(p, foot + P(8, -8), 34 * scale, 12 * scale);
        At(p, foot, scale, () =>
        {
            p.Path("M-30 -14L0 0V-26L-30 -38Z", p.Linear(P(-30, 0), P(0, 0), Palette.Cream[5], Palette.Cream[4]), Edge(Palette.Wood));
            // The corner at 0 0 is shared with the front wall. With a wheel the gable is cream,
            // without one coral.
            p.Path("M0 0L27 -13V-36L14 -58L0 -26Z", wheel ? Palette.Cream[2] : Palette.Coral[2], Edge(Palette.Wood));
            p.Path("M9 -5V-19Q14 -27 19 -23V-10Z", Palette.Teal[2], Edge(Palette.Wood, 1.8));
            p.Path("M-22 -27L-12 -22V-13L-22 -18Z", Palette.Gold[4], Edge(Palette.Wood, 1.8));
            // The same four corners as the outline below; change both together.
            p.Shingles([P(-18, -76), P(15, -61), P(-4, -20), P(-37, -34)], 4, 6, roof, .56, 4);
            p.Line("M-18 -76L15 -61L-4 -20L-37 -34Z", roof[0], 2.2);
            p.Line("M15 -61L31 -32", Palette.Wood[0], 6);
            p.Line("M15 -61L31 -32", Palette.Wood[4], 2.6);
            // Leaves only this drawing, not the group round it. Whatever is added below belongs to
            // the mill alone.
            if (!wheel)
            {
                return;
            }

            // The whole wheel is one path, drawn dark and wide and then light and narrow. Spoke by
            // spoke, the dark rims would cut through the crossings.
            foreach (var (colour, wide) in new[] { (Palette.Wood[0], 6.4), (Palette.Wood[3], 2.7) })
            {
                p.Line(
                    "M-37 -12A13 15 0 1 0 -11 -12A13 15 0 1 0 -37 -12M-24 -27V3M-37 -12H-11M-33 -23L-15 -1M-15 -23L-33 -1",
                    colour,
                    wide
                );
            }
        });
    }

    private static void Boat(Picture p, Point foot, double scale) => At(p, foot, scale, () =>
        {
            // The foam lies beneath, and the hull comes near the end: it covers the foam's upper
            // edge and the foot of the mast.
            p.Path("M-32 2Q0 18 34 -1L30 9Q0 22 -28 10Z", White, "opacity=\".8\"");
            p.Line("M0 -4V-52", Palette.Wood[0], 5);
            p.Line("M0 -4V-52", Palette.Wood[4], 2.2);
            p.Path("M-4 -48C-8 -30 -16 -18 -28 -10Q-14 -5 -4 -9Z", Palette.Cream[5], Edge(Palette.Cream));
            p.Path("M4 -44C14 -32 20 -20 24 -9Q14 -6 4 -9Z", Palette.Cream[4], Edge(Palette.Cream));
            p.Path(p.Blob(P(-11, -18), 3.6, 3.6), Palette.Gold[2]);
            p.Path("M1 -53L13 -50L1 -46Z", Palette.Coral[3], Edge(Palette.Coral, 1.6));
            p.Path(
                "M-30 -4Q0 6 32 -7C30 6 22 12 12 13H-12C-22 12 -28 6 -30 -4Z",
                p.Linear(P(-30, 0), P(30, 0), Palette.Coral[4], Palette.Coral[2]),
                Edge(Palette.Coral)
            );
            p.Line("M-27 -1Q0 9 29 -3", Palette.Cream[5], 2.6);
        });

    private static void Wreck(Picture p, Point foot) => At(p, foot, 1, () =>
        {
            p.Line("M-14 2L10 -42", Palette.Wood[0], 7);
            p.Line("M-14 2L10 -42", Palette.Wood[4], 3.6);
            p.Path(
                "M9 -40C22 -30 26 -14 22 4Q10 -2 -7 -6Z",
                p.Linear(P(0, -30), P(24, 0), Palette.Cream[5], Palette.Cream[2]),
                Edge(Palette.Cream)
            );
            p.Path("M10 -20L17 -18L16 -11L9 -13Z", Palette.Teal[3], Edge(Palette.Teal, 1.5));
            p.Path(
                "M-34 -8Q-12 6 18 0C16 12 4 18 -8 17Q-28 14 -34 -8Z",
                p.Linear(P(-34, 0), P(18, 0), Palette.Coral[4], Palette.Coral[2]),
                Edge(Palette.Coral)
            );
            p.Line("M-30 -3Q-10 9 16 4", Palette.Cream[5], 2.6);
            // Painted last, the sand buries the keel: the hull reaches down to 18, and the heap
            // begins at about 10 in its middle.
            p.Path("M-40 16Q-10 6 26 14Q10 24 -8 23Q-30 24 -40 16Z", Palette.Sand[4]);
        });

    private static void Crate(Picture p, Point foot, double scale)
    {
        Shade(p, foot, 15, 5);
        At(p, foot, scale, () =>
        {
            // The three faces meet at 0 -15, and their shared edges have equal ends, so no gap
            // opens between them.
            p.Path("M-14 -7L0 0V-15L-14 -21Z", Palette.Wood[4], Edge(Palette.Wood));
            p.Path("M0 0L14 -7V-21L0 -15Z", Palette.Wood[2], Edge(Palette.Wood));
            p.Path("M-14 -21L0 -28L14 -21L0 -15Z", Palette.Wood[5], Edge(Palette.Wood));
            p.Line("M-12 -14L-2 -9M2 -9L12 -14", Palette.Wood[1], 1.6);
        });
    }

    private static void Starfish(Picture p, Point c)
    {
        // Ten points, 36 degrees apart, lie by turns 8 and 3.6 from the middle, which makes five
        // arms. The start at -1.4 turns the star about ten degrees off upright.
        Point[] points = [.. Enumerable.Range(0, 10).Select(i => c + Point.Polar(i * Math.PI / 5 - 1.4, i % 2 == 0 ? 8 : 3.6))];
        p.Path(Picture.Poly(points), Palette.Coral[3], $"{Edge(Palette.Coral, 1.8)} stroke-linejoin=\"round\"");
    }

    private static void Bed(Picture p, Point c)
    {
        p.Path(Picture.Poly(c + P(-26, 0), c + P(0, -13), c + P(26, 0), c + P(0, 13)), Palette.Wood[1], Edge(Palette.Wood, 1.8));
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
            {
                // Turns the rows of a square into the slant of the bed: i leads down to the right,
                // j down to the left. The tufts stand from -14 to 14 across and from -5.2 to 9.2
                // down.
                p.Tuft(c + P((i - j) * 7, (i + j - 2) * 3.6 + 2), 12, Palette.Gold, 4, .8);
            }
        }
    }

    private static void Pillar(Picture p, Point foot, double h)
    {
        Shade(p, foot, 12, 4);
        // The three short strokes make the broken top. Across they have to add up to 14, from -7
        // to 7; upwards they leave the right side 4 higher than the left.
        p.Path(
            $"M{foot + P(-8, 0)}L{foot + P(-7, -h)}l5 -4l4 3l5 -3L{foot + P(8, 0)}Q{foot + P(0, 5)} {foot + P(-8, 0)}Z",
            p.Linear(foot - P(8, 0), foot + P(8, 0), Palette.Stone[5], Palette.Stone[3], Palette.Stone[1]),
            $"{Edge(Palette.Stone, 2.4)} stroke-linejoin=\"round\""
        );
        // Joints at 12, 25, 38 and so on, ending 4 below the top: a height of 52 gets three, one
        // of 22 a single one, and one of 16 or less none.
        for (double y = 12; y < h - 4; y += 13)
        {
            p.Line($"M{foot + P(-7, -y)}q7 4 14 0", Palette.Stone[1], 1.6);
        }

        p.Path(p.Blob(foot + P(-4, -h + 1), 5, 3), Palette.Oak[4]);
    }

    private static void Altar(Picture p, Point foot)
    {
        Shade(p, foot, 34, 11);
        // The glow is laid outside the grid, behind all the rest. It fits the sun only because the
        // scale below is 1.
        p.Path(p.Blob(foot - P(0, 30), 34, 34, 11, .02), p.Radial(foot - P(0, 30), 34, "#fff5b5@0.9", "#ffdf62@0.4", "#ffdf62@0"));
        At(p, foot, 1, () =>
        {
            // The lower, wider step first; the upper one stands on it, 8 higher.
            foreach (var (w, y) in new[] { (30, 0), (22, -8) })
            {
                p.Path(
                    $"M{-w} {y - 4}V{y}Q0 {y + w * .5} {w} {y}V{y - 4}Z",
                    p.Linear(P(-w, 0), P(w, 0), Palette.Stone[4], Palette.Stone[2]),
                    Edge(Palette.Stone)
                );
                p.Path(p.Blob(P(0, y - 4), w, w * .32, 12, 0), Palette.Stone[5], Edge(Palette.Stone));
            }
            for (int i = 0; i < 10; i++)
            {
                Point ray = Point.Polar(i * Math.Tau / 10, 1),
                    sun = P(0, -32);
                // The rays begin at 12, but the disc painted after them has a radius of 15 and
                // hides their roots.
                p.Path(Picture.Leaf(sun + ray * 12, sun + ray * 25, 4), Palette.Gold[3], Edge(Palette.Gold, 1.6));
            }
            p.Path(
                p.Blob(P(0, -32), 15, 15, 12, 0),
                p.Radial(P(-5, -38), 24, Palette.Gold[5], Palette.Gold[3], Palette.Gold[2]),
                Edge(Palette.Gold, 2.4)
            );
            p.Line("M-5 -35V-34.500M5 -35V-34.5M-5 -28Q0 -23 5 -28", Palette.Gold[0], 2.4);
        });
    }

    private static void Tent(Picture p, Point foot)
    {
        Shade(p, foot, 28, 8);
        At(p, foot, 1, () =>
        {
            // Both sides of the tent share the edge from -6 -36 to 8 4. The poles come last and
            // stand on the two ends of the ridge.
            p.Path("M-26 -8L-6 -36L8 4Z", p.Linear(P(-26, 0), P(8, 0), Palette.Cream[5], Palette.Cream[3]), Edge(Palette.Coral));
            p.Path("M-6 -36L18 -44L32 -8L8 4Z", Palette.Coral[3], Edge(Palette.Coral));
            p.Path("M0 -38L8 -41L20 -2L14 1Z", Palette.Cream[4]);
            p.Path("M-12 -2L-6 -26L2 2Z", Palette.Coral[0]);
            p.Line("M-6 -36L-6 -42M18 -44V-50", Palette.Wood[0], 3);
        });
    }

    private static void Gate(Picture p, Point foot)
    {
        Shade(p, foot, 36, 9);
        At(p, foot, 1.1, () =>
        {
            // One arch in three widths: the dark one shows as a rim of 2.25 on each side of the
            // next, the bright one as a gleam along the middle.
            foreach (var (colour, wide) in new[] { (Palette.Gold[0], 11d), (Palette.Gold[3], 6.5), (Palette.Gold[5], 2) })
            {
                p.Line("M-26 0V-36C-26 -72 26 -72 26 -36V0", colour, wide);
            }

            // All bars in one path for each tone, so that no dark rim crosses another bar. The
            // cross-bars end at 24, on the arch's own stroke, which hides no gap there.
            foreach (var (colour, wide) in new[] { (Palette.Gold[0], 5.4), (Palette.Gold[4], 2.4) })
            {
                p.Line("M-16 0V-48M-6 0V-56M6 0V-56M16 0V-48M-24 -16H24M-24 -34H24", colour, wide);
            }

            p.Path(p.Blob(P(0, -64), 8, 8), p.Radial(P(-3, -67), 11, Palette.Gold[5], Palette.Gold[2]), Edge(Palette.Gold, 2.2));
            p.Path("M-6 -30H6V-18Q0 -12 -6 -18Z", Palette.Coral[3], Edge(Palette.Coral, 2));
        });
    }

    /// <summary>
    /// From dark to light, as the other ramps are used here: the first tone is the one that Edge
    /// takes for outlines.
    /// </summary>
    private static readonly string[] Patina = ["#1f4d57", "#2b7570", "#419c86", "#6fc4a2", "#a9e2bd", "#e2f8de"];

    private static void Dome(Picture p, Point foot) => At(p, foot, 1.16, () =>
        {
            // Inside the grid, so the shadow grows with the house: 52 becomes about 60.
            Shade(p, P(10, 0), 52, 10);
            // The wings come before the main house, whose walls reach out to 31 and cover the
            // wings' inner ends at 24.
            foreach (int side in new[] { -1, 1 })
            {
                p.Path($"M{side * 24} -26L{side * 50} -26L{side * 49} -2L{side * 24} 2Z", side < 0 ? Palette.Cream[4] : Palette.Cream[2],
                    Edge(Palette.Cream, 2));
                p.Path($"M{(side * 37) - 5} -7l0 -9a5 5 0 0 1 10 0l0 9Z", "#ffd45a", Edge(Palette.Wood, 1.6));
                p.Path($"M{(side * 37) - 16} -24A16 17 0 0 1 {(side * 37) + 16} -24Z",
                    p.Linear(P((side * 37) - 14, 0), P((side * 37) + 14, 0), Patina[4], Patina[3], Patina[1]), Edge(Patina, 2.2));
            }

            p.Path("M-31 -36L31 -36L29 2Q0 8 -29 2Z", p.Linear(P(-30, 0), P(30, 0), Palette.Cream[5], Palette.Cream[4], Palette.Cream[2]),
                Edge(Palette.Cream, 2.4));
            p.Path("M-10 4L-10 -14A10 11 0 0 1 10 -14L10 4Z", Palette.Coral[3], Edge(Palette.Coral, 2.4));
            p.Line("M0 -24L0 4", Palette.Coral[0], 1.8);
            foreach (var (x, ramp) in new[] { (-24d, Palette.Coral), (-16, Palette.Teal), (16, Palette.Gold), (24, Palette.Coral) })
            {
                // Flat ends keep the columns from running out over their length. The dome painted
                // later closes over their tops.
                p.Line($"M{x} 1L{x} -33", ramp[0], 8, "stroke-linecap=\"butt\"");
                p.Line($"M{x} 0L{x} -33", ramp[3], 5, "stroke-linecap=\"butt\"");
                // Compares the arrays themselves, not their colours. Golden bands would vanish on
                // the golden column, so that one gets coral ones.
                p.Line($"M{x - 2.5} -6l5 0m-5 -20l5 0", ramp == Palette.Gold ? Palette.Coral[2] : Palette.Gold[4], 1.8,
                    "stroke-linecap=\"butt\"");
            }

            p.Path("M-37 -35C-38 -76 -18 -88 0 -88C18 -88 38 -76 37 -35Q0 -27 -37 -35Z",
                p.Linear(P(-36, -60), P(36, -50), Patina[5], Patina[4], Patina[3], Patina[1]), Edge(Patina, 3));
            foreach (var (x, w) in new[] { (-22d, 9d), (0, 12), (22, 9) })
            {
                // The panes bend together towards the top, as ribs do on a round roof: the outer
                // ones stand at 22 below and at 6.6 above.
                p.Path($"M{x - (w / 2)} -38C{x - (w / 2)} -62 {(x * .4) - 2} -80 {x * .3} -82C{(x * .4) + 2} -80 {x + (w / 2)} -62 {x + (w / 2)} -38Z", p.Linear(P(0, -82), P(0, -38), "#fffbd0", "#ffd45a", "#f7a93c"), Edge([Patina[1]], 2));
                p.Line($"M{x - (w / 2)} -52l{w} 0", Patina[1], 1.6);
            }

            p.Path("M-8 -86L8 -86L7 -97L-7 -97Z", "#ffd45a", Edge(Patina, 2));
            p.Path("M-10 -96A10 10 0 0 1 10 -96Z", Patina[3], Edge(Patina, 2.2));
            // A grid within a grid, so the scales multiply: .52 times 1.16 makes the book about .6
            // of its size.
            OpenBook(p, P(0, -107), .52);
        });

    private static void OpenBook(Picture p, Point c, double scale) => At(p, c, scale, () =>
        {
            // The cover lies beneath, and both pages start from the same point of the spine, 0 5.
            p.Path("M-21 -8L0 0L21 -8L21 2L0 11L-21 2Z", Palette.Coral[2], Edge(Palette.Coral, 2.6));
            p.Path("M0 5C-6 -2 -14 -4 -20 -3L-17 -15C-10 -16 -4 -13 0 -8Z", White, Edge(Palette.Cream, 2));
            p.Path("M0 5C6 -2 14 -4 20 -3L17 -15C10 -16 4 -13 0 -8Z", Palette.Cream[4], Edge(Palette.Cream, 2));
        });

    private static void Bookcase(Picture p, Point foot, double lean) => At(p, foot, 1, () =>
        {
            Shade(p, P(5, 0), 16, 5);
            // Only the top moves with the lean; the foot stays where it is.
            p.Path($"M-13 1L{lean - 13} -40L{lean + 13} -40L13 1Z", Palette.Wood[1], Edge(Palette.Wood, 2.6));
            for (int row = 0; row < 2; row++)
            {
                // Moves each shelf by its share of the lean, so it keeps between the slanting
                // sides. With a lean of 4 the lower shelf moves by .3, the upper by 2.1.
                double y = -3 - (row * 18),
                    o = lean * -y / 40;
                // Four books and two shelves need five covers, as the upper shelf begins one
                // further on. Another shelf or book needs another cover here, or the index runs
                // past the end.
                string[][] covers = [Palette.Coral, Palette.Teal, Palette.Gold, Palette.Teal, Palette.Coral];
                for (int i = 0; i < 4; i++)
                {
                    p.Line($"M{o - 8 + (i * 5.2)} {y}l{lean * .3:0.#} {-11 + (i % 2 * 2)}", covers[i + row][3], 4,
                        "stroke-linecap=\"butt\"");
                }

                // The board comes after its books and covers their feet.
                p.Line($"M{o - 12} {y + 1}l24 0", Palette.Wood[3], 2.4);
            }

            p.Clump(P(lean - 4, -41), 13, 7, Palette.Oak, 7, .06);
        });
}
