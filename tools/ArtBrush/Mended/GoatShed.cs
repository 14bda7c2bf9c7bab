/*
 * Draws one shed in two conditions from the same measurements, so that ruin and mended building
 * stand on the same spot. Cowshed picks its colours by the flag, raises walls, openings and roof
 * in that order, and then lets Wild or Kept add what lies around. The bending of the drawing is
 * held as settings on the Picture, not passed as arguments: Flare is switched on for the building
 * and off for things on the ground, and Hem does the same with Swoop and Sag. Whoever moves a call
 * across one of those switches changes how it is drawn.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>The goat shed, as a ruin and mended.</summary>
public static class GoatShed
{
    /// <summary>
    /// The name ending in -0 is the ruin, so here the flag is true for the broken state.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["cowshed-0"] = () => Cowshed(true),
        ["cowshed"] = () => Cowshed(false),
    };

    private static Picture Cowshed(bool ruin)
    {
        var p = new Picture(620, 540, 4, 4, 55) { Anchor = new(310, 500) };
        // The ground plan runs from a0 to a1 and from b0 to b1; H is the height of the walls and
        // ridge that of the roof. FaceL walls run along a and FaceR walls along b, and the two
        // meet at (a0, b0).
        const double a0 = .75,
            a1 = 3.4,
            b0 = 1.05,
            b1 = 3.4,
            H = 144,
            ridge = 262;
        // The ramps are chosen once here, so most of the drawing below need not ask about the
        // state again.
        string[] stone = ruin ? MossStone : Palette.Stone,
            wood = ruin ? OldWood : Palette.Wood,
            cream = ruin ? OldCream : Palette.Cream,
            straw = ruin ? Faded(Palette.Sand, .45) : Blend(Palette.Sand, Palette.Wood, .26),
            cap = ruin ? OldCoral : Palette.Coral,
            teal = ruin ? OldTeal : Palette.Teal;
        BoxShadow(p, a0, a1, b0, b1, 140);
        // This stays in force for all that follows, until Wild or Kept sets it back to 0. FlareX
        // is how far the middle of the plan lies sideways from the anchor.
        p.Flare = .0006;
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        p.Masonry(p.FaceL(a0, a1, b0, 0, 30), 2, 8, stone, .78);
        p.Masonry(p.FaceR(b0, b1, a0, 0, 30), 2, 7, stone, .5);
        // The boards begin at 28 while the stone reaches 30, and they stand .03 further out, so
        // they overlap the footing and leave no gap. Corners 0 and 1 are the upper ones, 2 and 3
        // the lower.
        Point[] l = p.FaceL(a0 - .03, a1 + .03, b0 - .03, 28, H),
            r = p.FaceR(b0 - .03, b1 + .03, a0 - .03, 28, H);
        if (ruin)
        {
            // The function gives a value for each board by its number, with 1 for all that are not
            // named. The numbers belong to this count of 13 boards, the last being 12, so a new
            // count needs new numbers.
            OldBoards(p, l, 13, cream, .78, false, i => i is 5 ? .4
                : i is 6 ? 0
                : i is 12 ? .75
                : 1);
            OldBoards(p, r, 11, cream, .52, false, i => i is 8 ? .55
                : i is 9 ? .2
                : 1);
        }
        else
        {
            p.Boards(l, 13, cream, .8);
            p.Boards(r, 11, cream, .54);
        }
        // Posts at the start and middle of the left wall; the one at its far end comes last, after
        // the sills, and so covers their end.
        foreach (double u in new[] { 0, .5 })
        {
            p.Beam(p.Quad(l, u, 0), p.Quad(l, u, 1), 12, wood, .56);
        }

        p.Beam(r[1], r[2], 12, wood, .4);
        p.Beam(l[3], l[2], 10, wood, .6);
        p.Beam(r[3], r[2], 10, wood, .42);
        p.Beam(l[1], l[2], 13, wood, .64);

        // two stalls on the sunny side, the gate on the right
        Point[] wl = p.FaceL(a0, a1, b0 - .05, 0, H),
            wr = p.FaceR(b0, b1, a0 - .05, 0, H);
        // The stalls reach from .1 to .37 and from .6 to .87 of the wall. Only the second passes
        // the test and is kept for the goat.
        foreach (double u in new[] { .1, .6 })
        {
            Stall(p, wl, u, u + .27, wood, teal, ruin, u > .5);
        }

        // The door spans the same heights as the stalls, .36 to .99, so the openings line up round
        // the corner.
        Door(p, wr, .3, .68, .36, .99, teal, wood, true, ruin ? .6 : 0);

        // True where the thatch has fallen in: any one of three holes is enough. The mended roof
        // is given null instead.
        bool Gone(double u, double v) => Hole(u, v, .55, .4, .16, .26) || Hole(u, v, .1, .95, .14, .26) || Hole(u, v, .9, .9, .1, .22);
        // The first function dresses a slope of the roof, the second the gable. The roof starts at
        // H - 2, slightly below the top of the walls, so no slit opens between them.
        Saddle(
            p,
            a0,
            a1,
            b0,
            b1,
            H - 2,
            ridge,
            .32,
            cap,
            wood,
            ruin ? 18 : 9,
            q =>
            {
                Thatch(p, q, 6, straw, .62, ruin ? Gone : null);
                if (!ruin)
                {
                    Hem(p, q, straw);
                }
            },
            g =>
            {
                // The gable boards use the same 11 as the wall below them and start at the same H
                // - 2 as the roof.
                Point[] q = p.FaceR(b0, b1, a0, H - 2, ridge);
                if (ruin)
                {
                    OldBoards(p, q, 11, cream, .5, false, i => i is 4 ? .55
                        : i is 5 ? .3
                        : 1);
                }
                else
                {
                    p.Boards(q, 11, cream, .52);
                }

                Point c = Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .38);
                if (ruin)
                {
                    return; // the hayloft
                }

                // The upper and lower edges climb by about 15 over a width of 34, to follow the
                // slant of the right-hand wall.
                Point[] hatch = [c + new Point(-17, -14), c + new Point(17, -30), c + new Point(17, 12), c + new Point(-17, 27)];
                p.Path(Picture.Poly(hatch), "#4a2638", Edge(Palette.Wood, 11));
                p.Path(Picture.Poly(hatch), "#4a2638", $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"7\" stroke-linejoin=\"round\"");
                // The first heap is cut off by the hatch and fills it; the second is not clipped,
                // so some straw hangs out over the sill.
                p.Clip(Picture.Poly(hatch), () => Straw(p, c + new Point(0, 16), 24));
                Straw(p, c + new Point(2, 20), 15);
            }
        );
        // The extras come after the roof because some of them sit on it or in front of the walls.
        if (ruin)
        {
            Wild();
        }
        else
        {
            Kept();
        }

        p.Flare = 0;
        return p;

        void Wild()
        {
            // At 186 the nest lies between the top of the walls, 144, and the ridge, 262, and so
            // on the slope of the roof. The straw goes down before the owl.
            Point home = p.Iso(2.05, 1.62, 186);
            Straw(p, home + new Point(0, 3), 26);
            Owl(p, home + new Point(2, 6), 1.15);
            // The vines climb three corners of the shed while Flare is still on, so that they bend
            // with the walls.
            Vine(p, 16, 6, p.Iso(a0, b0, 4), p.Iso(a0, b0, 70), p.Iso(a0 - .05, b0 - .1, 112), p.Iso(a0 + .3, b0 - .1, 140));
            Vine(p, 15, 3, p.Iso(a1, b0, 6), p.Iso(a1, b0, 80));
            Vine(p, 14, 3, p.Iso(a0, b1, 6), p.Iso(a0, b1 - .1, 84));
            p.Flare = 0;
            Plank(p, [p.Iso(2.9, .75), p.Iso(2.75, .95), p.Iso(1.7, .75), p.Iso(1.85, .55)], OldWood, .72, 6);
            Straw(p, p.Iso(1.2, .6), 28, OldGold);
            Bush(p, p.Iso(3.75, .8), 28, 3, White);
            Bush(p, p.Iso(.4, 1.3), 22, 3, White);
            Bush(p, p.Iso(.42, 3.3), 25);
            Barrel(p, p.Iso(.3, 2.6), 17, 30, OldWood, "#3f6b5a");
            // Each spot has a below a0 or b below b0, which puts the tufts in front of the two
            // visible walls and never inside them.
            foreach (var (a, b) in new[] { (3.3, .6), (2.6, .5), (2.2, .75), (1.5, .5), (.7, .6), (.35, 1.9), (.4, 2.3), (.2, 3) })
            {
                p.Tuft(p.Iso(a, b), p.Between(18, 27), Palette.Grass, 9);
            }

            Foot(p, .5, 3.6, .9, 3.5, 16, 9);
        }
        void Kept()
        {
            // Across, .735 is the middle of the second stall, .6 to .87. The half door there
            // begins at about .71, so a goat set at .66 looks out over it, and being drawn after
            // the door it covers the edge. It needs Flare, which is cleared right after.
            Goat(p, p.Quad(wl, .735, .66));
            p.Flare = 0;
            // The .32 is the same number that is given to Saddle, and b is the middle of the
            // gable, so the bell belongs to the end of the ridge. It must move if either changes.
            Point bell = p.Iso(a0 - .32, (b0 + b1) / 2, ridge - 18);
            p.Line($"M{bell}l0 10", Palette.Wood[0], 3);
            p.Path(
                $"M{bell + new Point(-10, 26)}Q{bell + new Point(-8, 8)} {bell + new Point(0, 8)}Q{bell + new Point(8, 8)} {bell + new Point(10, 26)}Z",
                p.Linear(bell - new Point(8, 0), bell + new Point(9, 0), Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                Edge(Palette.Gold, 2.2)
            );
            // The first bale is 27 high. The second starts 25 above its corner and is smaller, so
            // it rests on the first, and it has to be drawn after it.
            Bale(p, p.Iso(3.55, .75), 1);
            Bale(p, p.Iso(3.55, .75) + new Point(4, -25), .86);
            // A trough in front of the left wall, since its b ends at .72 and the shed begins at
            // 1.05. The sides use the tone they are given; the water on top ignores it.
            Box(
                p,
                1.35,
                2.35,
                .42,
                .72,
                0,
                18,
                (q, t) => p.Boards(q, 2, Palette.Wood, t, true),
                (q, _) =>
                {
                    p.Path(Picture.Poly(q), "#45b8d8", $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"4\" stroke-linejoin=\"round\"");
                    p.Line($"M{p.Quad(q, .3, .2)}L{p.Quad(q, .3, .6)}", "#d8fbf4", 3);
                }
            );
            Churn(p, p.Iso(.36, 1.35), 1);
            Churn(p, p.Iso(.2, 1.62), .86);
            Bush(p, p.Iso(.42, 3.35), 23, 5);
            Bush(p, p.Iso(.85, .7), 19, 4);
            Foot(p, .6, 3.5, 1, 3.4, 12);
        }
    }

    /// <summary>The rounded lower edge of a thatched roof.</summary>
    private static void Hem(Picture p, Point[] q, string[] straw)
    {
        // Both settings must be on while the points are taken and back at 0 afterwards, or
        // whatever is drawn later would be bent as well.
        p.Swoop = 5;
        p.Sag = 9;
        int n = 26;
        for (int i = 0; i < n; i++)
        {
            // The tufts sit in the middle of 26 equal steps, at .97 of the way down. Each starts
            // 10 above that point and ends 11 to 17 below it, so the row hangs over the edge and
            // hides it.
            Point a = p.Quad(q, (i + .5) / n, .97);
            p.Path(
                Picture.Leaf(a - new Point(2, 10), a + new Point(2, 14 + p.Between(-3, 3)), 7),
                Palette.At(straw, .4 + p.Between(-.06, .06))
            );
        }
        p.Swoop = 0;
        p.Sag = 0;
    }

    /// <summary>An opening with a half door; somebody looks out.</summary>
    private static void Stall(Picture p, Point[] q, double u0, double u1, string[] wood, string[] leaf, bool ruin, bool goat)
    {
        // The corners go round from the upper left, a, b, c, d, and the half door below relies on
        // that order.
        Point a = p.Quad(q, u0, .36),
            b = p.Quad(q, u1, .36),
            c = p.Quad(q, u1, .99),
            d = p.Quad(q, u0, .99);
        string hole = Picture.Poly(a, b, c, d);
        p.Path(hole, wood[0], Edge(wood, 11));
        p.Path(hole, p.Linear(a, c, "#3a2438", "#6b3f3c"), $"stroke=\"{wood[3]}\" stroke-width=\"7\" stroke-linejoin=\"round\"");
        // Four cases: mended without goat shows straw and a half door; mended with goat has the
        // door only, as Kept adds the animal later; the ruin's goat stall stays an empty hole; the
        // ruin's other stall gets a crooked door.
        if (!ruin && !goat)
        {
            p.Clip(hole, () => Straw(p, Point.Mix(d, b, .42), 26));
        }

        // The door begins .56 of the way down the opening and fills the rest.
        Point[] half = [Point.Mix(a, d, .56), Point.Mix(b, c, .56), c, d];
        if (ruin && goat)
        {
            return;
        }

        if (ruin)
        {
            // Only d stays in place. The upper right corner sinks by 16 and the upper left by 10,
            // so the door hangs askew from its lower left.
            half = [half[0] + new Point(0, 10), half[1] + new Point(-6, 16), c + new Point(-4, 8), d];
        }

        p.Boards(half, 4, leaf, .6);
        p.Beam(half[0] + new Point(2, 5), half[1] + new Point(-2, 5), 5, leaf, .74);
    }

    /// <summary>
    /// Drawn about (0, 0) and moved to the given point as a whole. Horns and ears come first so
    /// that the head covers their roots, then muzzle and eyes go over the head.
    /// </summary>
    private static void Goat(Picture p, Point at) => p.Group($"transform=\"translate({at})\"", () =>
        {
            string line = Edge(Palette.Cream, 2.2);
            p.Path(
                "M-5 -22C-10 -32 -6 -40 2 -42C-2 -34 0 -28 2 -22ZM9 -20C6 -30 10 -38 18 -39C13 -32 14 -26 15 -20Z",
                Palette.Sand[1],
                $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"2\" stroke-linejoin=\"round\""
            );
            p.Path(
                "M-9 -16C-20 -20 -28 -14 -29 -8C-22 -4 -14 -6 -8 -9ZM17 -14C27 -18 34 -10 34 -4C28 -1 21 -4 16 -7Z",
                Palette.Cream[2],
                line
            );
            p.Path(
                "M-10 -12C-10 -24 18 -24 18 -10C18 2 15 12 6 16C-3 18 -8 12 -9 4Z",
                p.Radial(new(-3, -12), 34, "#ffffff", Palette.Cream[4], Palette.Cream[2]),
                line
            );
            p.Path("M-7 8C-3 2 10 3 13 8C11 15 6 17 3 17C-2 17 -6 13 -7 8Z", "#f6c3ae");
            p.Line("M0 8l1 2M7 9l-1 2M1 14q3 2 5 0", Palette.Cream[0], 2);
            foreach (double x in new[] { -4d, 12 })
            {
                p.Path(p.Blob(new(x, -6), 3.6, 4.4, 8, 0), "#2b1c30");
                p.Path(p.Blob(new(x - 1.2, -7.8), 1.4, 1.4, 6, 0), "#ffffff");
            }
            // The stalk ends at (-22, 20), and the flower, drawn last at (-23, 22), covers its
            // tip.
            p.Line("M-8 12q-9 2 -14 8", Palette.Oak[3], 2.6);
            Blossom(p, new(-23, 22), 6.5, Palette.Gold);
        });

    /// <summary>A straw bale with two strings; c is its lowest corner.</summary>
    private static void Bale(Picture p, Point c, double k)
    {
        // The three edges that leave the lowest corner are all scaled by k, but the stroke widths
        // and the straws are not.
        Point l = c + new Point(-38, -19) * k,
            r = c + new Point(24, -12) * k,
            up = new(0, -27 * k);
        string[] hay = Palette.Gold;
        // Any slanted side: a to b is one edge and h leads to the opposite one. For the two
        // upright sides h goes up, and for the top it is r - c. The tones, .7, .44 and .86, make
        // the top the lightest.
        void Face(Point a, Point b, Point h, double tone)
        {
            string d = Round(5, a + h, b + h, b, a);
            p.Path(d, Palette.At(hay, tone), $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2\"");
            p.Clip(d, () =>
            {
                for (int i = 0; i < 26; i++)
                {
                    // A random start anywhere on the side, then a short stroke along its length.
                    // Strokes that run over the edge are cut by the clip.
                    Point s = Point.Mix(a, b, p.Between(0, 1)) + h * p.Between(0, 1),
                        way = (b - a).Unit * p.Between(6, 13);
                    p.Line($"M{s}l{way}", Palette.At(hay, tone + p.Between(-.22, .26)), 1.8);
                }
            });
        }
        Face(l, c, up, .7);
        Face(c, r, up, .44);
        Face(l + up, c + up, r - c, .86);
        // Each string is one line, up the left side and on across the top, so it bends exactly at
        // the edge. Moving along r - c keeps it parallel to the right side.
        foreach (double t in new[] { .28, .72 })
        {
            Point s = Point.Mix(l, c, t);
            p.Line($"M{s}L{s + up}L{s + up + (r - c)}", Palette.Coral[2], 2.6);
        }
    }

    /// <summary>
    /// The origin is the middle of the foot, so c is where it stands. The scale acts on the strokes
    /// too, which makes the second churn finer as well as smaller.
    /// </summary>
    private static void Churn(Picture p, Point c, double k) => p.Group($"transform=\"translate({c}) scale({k})\"", () =>
        {
            p.Path(
                "M-14 0L-14 -24C-14 -32 -7 -32 -7 -38L-9 -44L9 -44L7 -38C7 -32 14 -32 14 -24L14 0Q0 9 -14 0Z",
                p.Linear(new(-14, 0), new(14, 0), Palette.Stone[4], "#ffffff", Palette.Stone[3], Palette.Stone[1]),
                Edge(Palette.Stone, 2.2)
            );
            // The lid is a little wider than the mouth, 10 against 9 each way, and hides the
            // straight upper edge of the body.
            p.Path(p.Blob(new(0, -44), 10, 4, 9, 0), Palette.Stone[4], $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"2\"");
            p.Line("M-13 -18Q0 -11 13 -18", Palette.Teal[3], 5);
        });
}
