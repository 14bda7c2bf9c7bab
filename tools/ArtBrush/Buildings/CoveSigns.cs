/*
 * Draws three pictures as vector shapes and offers them by name through a table of functions.
 * Invoking an entry runs its builder, which makes a new Picture with its own size, seed and
 * anchor, adds shapes to it and returns it. Shapes added later lie over earlier ones, so the order
 * of the calls decides what is in front. Can and Basket are small helpers that paint into the
 * picture FarmPost hands them. Glow is meant to lie over the tower from Lighthouse.Draw, so the
 * two depend on the same canvas and positions.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Buildings;

/// <summary>Signs of life: the farm post, the order board, and the light that lies over the lighthouse.</summary>
public static class CoveSigns
{
    /// <summary>
    /// The values are functions, so no picture is built when the class loads, and two invocations
    /// give two separate pictures.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["lighthouse-glow"] = Glow,
        ["farm-post"] = FarmPost,
        ["market-order-board"] = OrderBoard,
    };

    private static Picture Glow()
    {
        // Size, grid arguments and anchor equal those in Lighthouse.Draw, which is what makes the
        // glow land on the tower. Change them in both places or not at all.
        var p = new Picture(660, 760, 5, 5, 63) { Anchor = new(330, 732) };
        // Centre of the lamp. The steps from here to the two window points below, such as 273 down
        // to the first, agree with the distances between lamp and windows in Lighthouse.Draw, so
        // moving a window there means moving its halo here.
        Point c = new(328, 167);
        // A beam is a four-cornered shape from c to e. The normal n is taken across its direction,
        // so w0 and w1 are half widths at the lamp and at the far end: 26 and 92 give a beam 52
        // wide that opens to 184. The colour fades to zero opacity at e.
        void Beam(int side, double reach, double drop, double w0, double w1, string strength)
        {
            Point e = c + new Point(side * reach, drop),
                n = (e - c).Unit.Left;
            string d = Picture.Poly(c + n * w0, e + n * w1, e - n * w1, c - n * w0);
            p.Path(d, p.Linear(c, e, $"#fffbd8@{strength}", "#fff0a0@0.56", "#ffe680@0.26", "#ffd75a@0"), p.Blur(6));
        }
        // Two broad, weaker beams go first and two narrow, stronger ones over them, which gives
        // each side a bright core. The ends lie beyond the canvas sides: 328 - 560 = -232 on the
        // left and 328 + 560 = 888 on the right of a width of 660.
        Beam(-1, 560, 70, 26, 92, ".85");
        Beam(1, 560, -34, 24, 80, ".7");
        Beam(-1, 440, 54, 10, 34, ".9");
        Beam(1, 440, -26, 9, 30, ".75");
        p.Path(p.Blob(c, 190, 170, 14, 0), p.Radial(c, 190, "#fff8cc@0.9", "#ffe07a@0.42", "#ffcf4a@0"));
        p.Path(p.Blob(c, 40, 46, 12, 0), p.Radial(c, 46, "#ffffff", "#fffbe0@0.95", "#fff0a0@0"));
        foreach (Point w in new[] { new Point(354, 440), new Point(316, 336) })
        {
            p.Path(p.Blob(w, 46, 46, 10, 0), p.Radial(w, 46, "#fff3a8@0.7", "#ffd75a@0.25", "#ffcf4a@0"));
        }

        // Eight rays stand 45 degrees apart, turned by .2 radians so none is exactly level. Even
        // ones reach 74 and odd ones 52. Each starts 4 behind the centre, so they overlap there
        // and leave no hole.
        for (int i = 0; i < 8; i++)
        {
            double t = i * Math.Tau / 8 + .2,
                r = i % 2 == 0 ? 74 : 52;
            p.Path(Picture.Leaf(c - Point.Polar(t, 4), c + Point.Polar(t, r), 5), "#ffffff", "opacity=\".8\"");
        }
        return p;
    }

    private static Picture FarmPost()
    {
        var p = new Picture(320, 330, 2, 2, 65) { Anchor = new(160, 290) };
        Point c = p.Iso(1.05, 1.05);
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(c + new Point(0, 20), 104, 42, 12, .06), Palette.Sand[1], $"opacity=\".6\" {p.Blur(7)}");
            p.Path(p.Blob(c + new Point(26, 18), 84, 26), Palette.Shade, $"opacity=\".42\" {p.Blur(6)}");
        });
        // tools lean against the post
        Tool(c + new Point(54, 6), c + new Point(16, -106), v =>
        {
            p.Path(
                $"M{v + new Point(-11, 2)}L{v + new Point(9, 6)}L{v + new Point(17, 30)}Q{v + new Point(9, 42)} {v + new Point(-1, 34)}Z",
                p.Linear(v, v + new Point(14, 30), Palette.Stone[5], Palette.Stone[2]),
                Edge(Palette.Stone, 2.4)
            );
        });
        Post(p, c + new Point(0, 4), 186, 19, Palette.Wood, .56);
        Tool(c + new Point(-66, 8), c + new Point(-12, -118), v =>
        {
            p.Line($"M{v + new Point(-20, 4)}L{v + new Point(14, 16)}", Palette.Stone[0], 8);
            p.Line($"M{v + new Point(-20, 4)}L{v + new Point(14, 16)}", Palette.Stone[3], 4.6);
            // Five teeth follow the slope of the bar: each step goes 8 across and 2.9 down, close
            // to the bar's 12 down over 34. The dark stroke is wider and 1 longer than the light
            // one on top, which leaves a rim.
            for (int i = 0; i < 5; i++)
            {
                Point t = v + new Point(-19 + i * 8, 5 + i * 2.9);
                p.Line($"M{t}l-4 13", Palette.Stone[0], 5);
                p.Line($"M{t}l-4 12", Palette.Stone[4], 2.4);
            }
        });
        // Paints the handle first and then calls head with the foot point, so the head covers the
        // lower end of the handle. The head callback has to draw relative to the point it is
        // given.
        void Tool(Point foot, Point end, Action<Point> head)
        {
            p.Beam(end, foot, 8, Palette.Wood, .7);
            head(foot);
        }

        // the board with its ear of wheat, the arrow below
        Point b = c - new Point(0, 122);
        // Corners run round the board from the upper left. The shadow copy, the planks and the
        // inner line are made from this one array, so a changed corner carries through to them.
        Point[] board = [b + new Point(-62, -36), b + new Point(58, -30), b + new Point(62, 26), b + new Point(-58, 32)];
        p.Path(Round(10, [.. board.Select(v => v + new Point(5, 6))]), Palette.Wood[0]);
        p.Path(Round(10, board), Palette.Wood[3], Edge(Palette.Wood, 4));
        // The planks fill the plain four-cornered shape, so they are clipped to the rounded
        // outline; without the clip their corners would stick out.
        p.Clip(Round(10, board), () => p.Boards(board, 3, Palette.Wood, .74, true));
        // Shrinks each corner towards the centre b to get a line inside the edge: the corner at
        // (-62, -36) from b moves to about (-53.9, -31.3).
        p.Path(
            Round(8, [.. board.Select(v => b + (v - b) * .87)]),
            "none",
            $"stroke=\"{Palette.Wood[5]}\" stroke-width=\"2.4\" opacity=\".8\""
        );
        Point e = b + new Point(-16, 25);
        p.Line($"M{e}Q{e + new Point(6, -26)} {e + new Point(26, -50)}", Palette.Gold[0], 7);
        p.Line($"M{e}Q{e + new Point(6, -26)} {e + new Point(26, -50)}", Palette.Gold[2], 3.6);
        // Grains sit in pairs up the stem, from (4, -14) to (24, -47.6) from e, just short of the
        // stem's end at (26, -50). The side s moves the tip to (19, -9) or (-9, -17) from the
        // grain's base, so both lean along the stem, and the left one takes a higher tone.
        for (int i = 0; i < 5; i++)
        {
            Point g = e + new Point(4 + i * 5, -14 - i * 8.4);
            foreach (int s in new[] { 1, -1 })
            {
                p.Path(
                    Picture.Leaf(g, g + new Point(s * 14 + 5, -13 + s * 4), 5.4),
                    Palette.At(Palette.Gold, s < 0 ? .9 : .68),
                    Edge(Palette.Gold, 1.6)
                );
            }
        }
        p.Path(Picture.Leaf(e + new Point(24, -48), e + new Point(34, -66), 5.4), Palette.Gold[4], Edge(Palette.Gold, 1.6));
        p.Path(Picture.Leaf(e + new Point(2, -6), e + new Point(-22, -22), 6), Palette.Palm[3], Edge(Palette.Oak, 1.6));
        Point a = c - new Point(0, 64);
        string arrow = Round(
            5,
            a + new Point(-34, -11),
            a + new Point(42, -15),
            a + new Point(62, 1),
            a + new Point(42, 17),
            a + new Point(-34, 13)
        );
        // The same outline is painted first in a darker tone, moved by 3 and 4, and shows at the
        // lower right as the thickness of the arrow.
        p.Path(arrow, Palette.Teal[1], $"transform=\"translate(3 4)\" {Edge(Palette.Teal, 3)}");
        p.Path(
            arrow,
            p.Linear(a - new Point(0, 12), a + new Point(0, 16), Palette.Teal[4], Palette.Teal[3], Palette.Teal[2]),
            Edge(Palette.Teal, 3)
        );
        foreach (double x in new[] { -24d, 34 })
        {
            p.Path(p.Blob(a + new Point(x, 1), 3, 3, 7, 0), Palette.Gold[3], Edge(Palette.Gold, 1.4));
        }

        // Tobo's hat, can, basket, seeds
        Point h = c - new Point(-1, 178);
        // Brim, crown and band go on in this order: the crown hides the middle of the brim, and
        // the band covers the line where they meet.
        p.Path(
            p.Blob(h + new Point(2, 4), 38, 13, 12, .03),
            p.Linear(h - new Point(36, 0), h + new Point(36, 0), Palette.Gold[4], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2.6)
        );
        p.Path(
            $"M{h + new Point(-20, 1)}C{h + new Point(-19, -30)} {h + new Point(17, -32)} {h + new Point(21, 0)}Q{h + new Point(0, 9)} {h + new Point(-20, 1)}Z",
            p.Linear(h - new Point(20, 0), h + new Point(20, 0), Palette.Gold[5], Palette.Gold[3], Palette.Gold[2]),
            Edge(Palette.Gold, 2.6)
        );
        p.Line($"M{h + new Point(-19, -3)}Q{h + new Point(0, 6)} {h + new Point(20, -4)}", Palette.Coral[3], 7);
        Can(p, c + new Point(-32, 44));
        // This call has four arguments and so cannot be Kit.Sack, which takes three; it resolves
        // through the static imports at the top.
        Sack(p, c + new Point(98, 16), 18, Palette.Teal);
        Basket(p, c + new Point(14, 50));
        Bush(p, c + new Point(-100, 14), 15, 4);
        // Nine tufts stand on the front half of an ellipse around the foot. The half step keeps
        // them off the ends: i = 0 gives 10 degrees, about (-90.6, 13.6) from c, and i = 4 gives
        // 90 degrees, (0, 50).
        for (int i = 0; i < 9; i++)
        {
            double t = Math.PI * (i + .5) / 9;
            p.Tuft(c + new Point(-Math.Cos(t) * 92, Math.Sin(t) * 44 + 6), p.Between(10, 15), Palette.Grass, 7);
        }
        return p;
    }

    private static void Can(Picture p, Point c)
    {
        // Here c is near the base of the can, with the rim 26 above it. Handle and spout end
        // inside the outline of the body, which is painted after them and hides the joints. The
        // handle is stroked at 7.5 and then at 4, leaving a dark rim of 1.75 on each side.
        p.Line(
            $"M{c + new Point(-14, -20)}C{c + new Point(-40, -16)} {c + new Point(-36, 6)} {c + new Point(-14, -4)}",
            Palette.Teal[0],
            7.5
        );
        p.Line(
            $"M{c + new Point(-14, -20)}C{c + new Point(-40, -16)} {c + new Point(-36, 6)} {c + new Point(-14, -4)}",
            Palette.Teal[3],
            4
        );
        p.Path(
            Round(2, c + new Point(12, -8), c + new Point(34, -32), c + new Point(40, -28), c + new Point(14, 2)),
            Palette.Teal[2],
            Edge(Palette.Teal, 2.2)
        );
        p.Path(p.Blob(c + new Point(38, -31), 8, 6, 8, 0), Palette.Teal[4], Edge(Palette.Teal, 2.2));
        p.Path(
            $"M{c + new Point(-17, -26)}L{c + new Point(-18, 2)}Q{c + new Point(0, 12)} {c + new Point(18, 2)}L{c + new Point(17, -26)}Z",
            p.Linear(c - new Point(18, 0), c + new Point(18, 0), Palette.Teal[4], Palette.Teal[3], Palette.Teal[1]),
            Edge(Palette.Teal, 2.4)
        );
        p.Path(p.Blob(c - new Point(0, 26), 17, 6, 10, 0), "#45b8d8", Edge(Palette.Teal, 2.2));
        p.Line($"M{c + new Point(-12, -16)}l0 14", "#ffffff", 3, "opacity=\".7\"");
    }

    private static void Basket(Picture p, Point c)
    {
        // The roots are painted before the basket. They run from 23 or 26 above c down to about
        // its middle, so the front of the basket, painted next, hides their lower ends and they
        // seem to stand in it.
        for (int i = 0; i < 5; i++)
        {
            Point a = c + new Point(i * 9 - 18, -14 - i % 2 * 3);
            p.Tuft(a + new Point(2, -6), 15, Palette.Palm, 5, .8);
            p.Path(
                Picture.Leaf(a + new Point(1, -9), a + new Point(4, 12), 6),
                p.Linear(a - new Point(5, 0), a + new Point(6, 0), "#ffb04d", "#f2711f", "#b8431f"),
                $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.2\""
            );
        }
        p.Path(
            $"M{c + new Point(-26, -14)}L{c + new Point(-20, 6)}Q{c + new Point(0, 14)} {c + new Point(20, 6)}L{c + new Point(26, -14)}Q{c + new Point(0, -4)}"
                + $" {c + new Point(-26, -14)}Z",
            p.Linear(c - new Point(24, 0), c + new Point(24, 0), Palette.Wood[4], Palette.Wood[3], Palette.Wood[1]),
            Edge(Palette.Wood, 2.4)
        );
        // The strips lean inwards because the basket narrows from 26 to 20 on each side: the first
        // shifts by 3 to the right, the last by 3 to the left. The two middle ones start 2 lower,
        // where the rim sags.
        for (int i = 0; i < 6; i++)
        {
            p.Line($"M{c + new Point(-20 + i * 8, -9 + (i is 2 or 3 ? 2 : 0))}l{(i - 2.5) * -1.2:0.#} 14", Palette.Wood[1], 2);
        }

        p.Line($"M{c + new Point(-22, -2)}Q{c + new Point(0, 7)} {c + new Point(22, -2)}", Palette.Wood[1], 2);
        p.Line($"M{c + new Point(-26, -14)}Q{c + new Point(0, -4)} {c + new Point(26, -14)}", Palette.Wood[4], 4);
    }

    private static Picture OrderBoard()
    {
        var p = new Picture(320, 330, 2, 1, 66) { Anchor = new(130, 280) };
        // Ends of the board along a, and its place along b. Posts, planks, roof and plants are set
        // from these three, so the sign can be lengthened or moved here; the fixed offsets in the
        // shadow do not scale with it.
        const double a0 = .2,
            a1 = 1.8,
            b = .5;
        p.ShadowPath(
            Picture.Poly(p.At(a1, b), p.At(a0, b), p.At(a0, b - .1) + new Point(14, 16), p.At(a1, b - .1) + new Point(52, 14)),
            6,
            .4
        );
        Post(p, p.At(a1, b), 172, 13, Palette.Wood, .6);
        Post(p, p.At(a0, b), 172, 13, Palette.Wood, .56);
        // The face is inset by .02 at both ends and lies .08 in front of the posts, between
        // heights 46 and 144.
        Point[] q = p.FaceR(a0 + .02, a1 - .02, b - .08, 46, 144);
        p.Path(Picture.Poly([.. q.Select(v => v + new Point(7, 2))]), Palette.Wood[0], Edge(Palette.Wood, 6));
        p.Boards(q, 5, Palette.Wood, .48, true);
        // The pairs name the four edges of the face once each. Two opposite edges come first, then
        // the other two, whose ends cover the corners.
        foreach (var (x, y) in new[] { (0, 1), (3, 2), (0, 3), (1, 2) })
        {
            p.Beam(q[x], q[y], 9, Palette.Wood, .62);
        }
        // a small roof in the colours of the market
        Point[] r = [p.At(a1 + .24, b + .1, 208), p.At(a0 - .24, b + .1, 208), p.At(a0 - .24, b - .36, 170), p.At(a1 + .24, b - .36, 170)];
        // The rear slope starts from the ridge in reverse, so back[3] is the eave at the a0 end
        // and closes the gable triangle with r[1] and r[2]. It falls 30 over .35 and the front 38
        // over .46, nearly the same pitch.
        Point[] back = [r[1], r[0], p.At(a1 + .24, b + .45, 178), p.At(a0 - .24, b + .45, 178)];
        p.Path(Picture.Poly(r[1], back[3], r[2]), Palette.Wood[1], Edge(Palette.Wood, 3));
        // Shade below the eave has to come before the shingles, which then cover its upper edge.
        p.Path(
            Picture.Poly(r[3] + new Point(-20, 6), r[2] + new Point(6, 0), r[2] + new Point(8, 12), r[3] + new Point(-20, 20)),
            Palette.Shade,
            "opacity=\".3\""
        );
        p.Shingles(r, 3, 9, Palette.Coral, .5, 7);
        p.Beam(r[1] + new Point(0, 1), r[2], 7, Palette.Wood, .66);
        p.Beam(r[1] + new Point(0, 1), back[3], 7, Palette.Wood, .74);
        // The ridge is one line stroked three times, each thinner than the last, with the final
        // highlight raised by 2. It comes after the shingles and hides their top edge.
        p.Line($"M{r[0]}L{r[1]}", Palette.Coral[0], 11);
        p.Line($"M{r[0]}L{r[1]}", Palette.Coral[4], 7.5);
        p.Line($"M{r[0] - new Point(0, 2)}L{r[1] - new Point(0, 2)}", Palette.Coral[5], 2.2);
        Lantern(p, r[2] + new Point(-15, 10));
        Bush(p, p.At(a1 + .05, b - .25), 19, 5);
        Bush(p, p.At(a0 + .05, b - .28), 15, 4);
        p.Tuft(p.At(1.2, b - .2), 12, Palette.Grass, 7);
        p.Tuft(p.At(.8, b - .15), 14, Palette.Grass, 7);
        p.Tuft(p.At(a0 - .1, b + .12), 13, Palette.Grass, 7);
        return p;
    }
}
