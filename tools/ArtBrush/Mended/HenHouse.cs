/*
 * Draws the ruined hen house as a layered picture and offers it by name through a table of builder
 * functions, so nothing is drawn until an entry is invoked. OldCoop makes a new Picture and paints
 * it from back to front: shadow, far fences, house, roof with its birds, yard, near fences. Later
 * shapes cover earlier ones, so the order of calls decides what stands in front. Fence supplies
 * the fence runs, while boards, roof, window and door come from the shared kit. Flare is state on
 * the picture, set for the house and put back to 0 before the yard.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>The hen house before it is mended.</summary>
public static class HenHouse
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["coop-0"] = OldCoop,
    };

    /// <summary>Pickets, of which some lean, are short or have gone.</summary>
    private static void Fence(Picture p, double ax, double bx, double ay, double by, int n, double tone)
    {
        // Turns a share t of the run, 0 at the first end and 1 at the other, into a picture point
        // at height z.
        Point At(double t, double z = 0) => p.Iso(ax + (ay - ax) * t, bx + (by - bx) * t, z);
        // The rails go in first so that the pickets cover them. The upper one breaks off at .42,
        // and its other half has dropped to height 6 at .5, which leaves a gap between them.
        p.Beam(At(0, 28), At(.42, 25), 6, OldWood, tone - .1);
        p.Beam(At(.5, 6), At(1, 28), 6, OldWood, tone - .1);
        p.Beam(At(0, 13), At(.7, 13), 6, OldWood, tone - .1);
        for (int i = 0; i <= n; i++)
        {
            // Two of the seven equally likely results leave a gap with a tuft of grass. With n =
            // 14 there are 15 places, since both ends count.
            if (p.Chance.Next(7) < 2)
            {
                p.Tuft(At(i / (double)n) + new Point(0, 3), 20, Palette.Grass, 7);
                continue;
            }
            // Picture y grows downwards, so a height is a negative y. The lean is added to h and
            // not to the foot, so the picket tilts about a fixed foot.
            Point f = At(i / (double)n),
                lean = new(p.Between(-9, 9), 0),
                h = new Point(0, -p.Between(26, 44)) + lean,
                w = new(5.5, 0);
            p.Path(
                $"M{f - w + new Point(0, 2)}L{f - w + h}L{f + h + new Point(p.Between(-3, 3), -8)}L{f + w + h}L{f + w + new Point(0, 2)}Z",
                p.Linear(f - w, f + w, Palette.At(OldCream, tone + .3), Palette.At(OldCream, tone), Palette.At(OldCream, tone - .2)),
                $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"1.8\" stroke-linejoin=\"round\""
            );
        }
    }

    private static Picture OldCoop()
    {
        var p = new Picture(660, 470, 5, 5, 52) { Anchor = new(326, 448) };
        const double a0 = 1.9,
            a1 = 4.3,
            b0 = 2,
            b1 = 4.2;
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(
                Picture.Poly(
                    p.Iso(a1, b0),
                    p.Iso(a0, b0) + new Point(2, 7),
                    p.Iso(a0, b0) + new Point(60, 20),
                    p.Iso(a0, b1) + new Point(75, 8),
                    p.Iso(a1, b1)
                ),
                Palette.Shade,
                $"opacity=\".42\" {p.Blur(7)}"
            );
            p.Path(
                Picture.Soft([p.Iso(4.6, .25), p.Iso(2.4, .2), p.Iso(.25, .25), p.Iso(.2, 2.4), p.Iso(.25, 4.6), p.Iso(2.4, 2.4)], .8),
                Palette.Grass[1],
                $"opacity=\".55\" {p.Blur(9)}"
            );
        });
        // Both far runs start at the back corner (4.7, 4.7) and must be drawn before the house,
        // which stands in front of them.
        Fence(p, 4.7, 4.7, 4.7, .25, 14, .62);
        Fence(p, 4.7, 4.7, .25, 4.7, 14, .5);
        Bush(p, p.Iso(3.2, 4.5), 26);

        // the house on its stilts; the right one has given way
        p.Flare = .0007;
        // Flare stays set until after the birds. Keep parts that belong to the house between the
        // two settings, so that they are drawn under the same one.
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        // The stilts reach height 34 and the walls begin at 30, so the boards drawn later hide the
        // stilt tops. The front corner comes last because it is nearest.
        foreach (var (a, b) in new[] { (a1 - .1, b0 + .1), (a0 + .1, b1 - .1), (a0 + .1, b0 + .1) })
        {
            p.Beam(p.Iso(a, b), p.Iso(a, b, 34), 13, OldWood, .45);
        }

        p.Path(
            Picture.Poly(p.Iso(a1, b0, 34), p.Iso(a0, b0, 34), p.Iso(a0, b1, 34), p.Iso(a0, b1, 22), p.Iso(a0, b0, 20), p.Iso(a1, b0, 22)),
            Palette.Shade,
            "opacity=\".5\""
        );
        // In both faces corners 0 and 1 form the upper edge, 3 and 2 the lower. The corner posts
        // and the floor beams below rely on this order.
        Point[] l = p.FaceL(a0, a1, b0, 30, 128),
            r = p.FaceR(b0, b1, a0, 30, 128);
        // Board 4 returns 0 and is skipped, which opens a dark slit between window and door. Board
        // 5 keeps its lower 45%.
        OldBoards(p, l, 10, OldCoral, .68, false, i => i is 4 ? 0
            : i is 5 ? .45
            : i is 9 ? .7
            : 1);
        OldBoards(p, r, 6, OldCoral, .46, true, i => i is 3 ? .55
            : i is 4 ? .8
            : 1);
        // The posts cover the raw board ends. The corner shared by both walls, l[1] to l[2], is
        // drawn last, over the others.
        foreach (var (x, y) in new[] { (l[0], l[3]), (r[1], r[2]), (l[1], l[2]) })
        {
            p.Beam(x, y, 11, OldCream, .74);
        }

        p.Beam(l[3], l[2], 10, OldCream, .7);
        p.Beam(r[3], r[2], 10, OldCream, .52);
        Window(p, l, .12, .36, .36, .68, Glass.Boarded, OldCream);
        Door(p, l, .58, .82, .36, .99, OldTeal, OldCream, true, .55);

        // In parts of the roof, u runs along the ridge and v from ridge to eave. The second and
        // third ovals reach the lowest row, so the eave is torn there; the first stays inside the
        // roof.
        bool Gone(double u, double v) => Hole(u, v, .36, .42, .17, .26) || Hole(u, v, .86, .86, .13, .2) || Hole(u, v, .02, .95, .1, .18);
        Saddle(
            p,
            a0,
            a1,
            b0,
            b1,
            126,
            216,
            .3,
            OldGold,
            OldWood,
            15,
            q => OldShingles(p, q, 7, 11, OldGold, .6, Gone),
            _ =>
            {
                // The boards fill a full rectangle and ignore the triangle passed in, because
                // Saddle clips this drawing to the gable.
                OldBoards(p, p.FaceR(b0, b1, a0, 126, 216), 5, OldCoral, .44, true, i => i == 2 ? .6 : 1);
            }
        );
        // the weather hen hangs from her pole, a family has moved into the roof
        Point w = p.Iso(a0 - .1, (b0 + b1) / 2, 222);
        p.Line($"M{w + new Point(0, 6)}q2 -18 -5 -36", Palette.Wood[0], 4.5);
        // The hen is drawn about its own origin, and the group moves and tilts it as a whole.
        // Change the pose here and not in the path.
        p.Group($"transform=\"translate({w + new Point(-4, -26)}) rotate(-38)\"", () =>
        {
            p.Path(
                "M-15 -22C-14 -12 -8 -10 -2 -13C4 -16 4 -24 9 -28L13 -26L21 -21L14 -19C16 -6 9 3 -1 3C-12 3 -21 -8 -24 -24Z",
                p.Linear(new(0, -28), new(), OldGold[4], OldGold[2]),
                Edge(Palette.Gold, 2.4)
            );
            p.Path("M6 -28q-1 -8 4 -6q3 -5 5 0q5 0 2 6z", Palette.Coral[2], Edge(Palette.Coral, 1.8));
        });
        // This spot lies in the first roof hole: u = (4.6 - 3.2) / 3 = .47 and v = (3.1 - 2.55) /
        // 1.4 = .39. Move the nest and the hole together.
        Point home = p.Iso(3.2, 2.55, 166);
        Nest(p, home, 27, false);
        Bird(p, home + new Point(-2, 2), 1.15, Palette.Teal, Palette.Cream, -1);
        Bird(p, home + new Point(15, 5), .72, Palette.Teal, Palette.Gold, -1);
        p.Flare = 0;

        // what is left of the ramp, and a yard that has gone wild
        Point e0 = p.Iso(3.02, .95),
            e1 = p.Iso(2.35, .95);
        Plank(p, [e0 + new Point(6, -30), e0 + new Point(20, -40), e1 + new Point(-10, 6), e1 + new Point(-24, 8)], OldWood, .74, 6);
        Plank(p, [e0 + new Point(-14, -8), e0 + new Point(-2, -16), e0 + new Point(44, 14), e0 + new Point(32, 20)], OldWood, .66, 6);
        Vine(
            p,
            15,
            5,
            p.Iso(a0, b0, 22),
            p.Iso(a0, b0, 70),
            p.Iso(a0, b0 + .05, 118),
            p.Iso(a0 + .2, b0 - .2, 134),
            p.Iso(a0 + .7, b0 - .1, 148)
        );
        Vine(p, 14, 3, p.Iso(a0, b1, 24), p.Iso(a0, b1 - .1, 80), p.Iso(a0, b1 - .5, 112));
        Vine(p, 13, 2, p.Iso(a1, b0, 20), p.Iso(a1 - .1, b0, 70));
        Barrel(p, p.Iso(1.3, 4.05), 18, 36, OldWood, "#3f6b5a");
        Bush(p, p.Iso(4.35, 1.75), 30);
        Bush(p, p.Iso(1.2, 2.4), 24, 4, White);
        Bush(p, p.Iso(.9, 3.4), 20);
        Straw(p, p.Iso(2, 1.2) + new Point(12, 6), 24, OldGold);
        foreach (var (a, b) in new[]
            {
                (3.7, 1.1),
                (3.3, .6),
                (2.6, .6),
                (1.4, 1.5),
                (1, 1.1),
                (.7, 2.6),
                (.6, 1.8),
                (1.6, .7),
                (4.2, .8),
                (.6, 4.2),
            }
        )
        {
            p.Tuft(p.Iso(a, b), p.Between(17, 27), Palette.Grass, 9);
            // Half of the tufts get a flower, and half of those are white, the rest gold.
            if (p.Chance.Next(2) == 0)
            {
                Blossom(
                    p,
                    p.Iso(a, b) + new Point(p.Between(-12, 12), -p.Between(8, 20)),
                    5.5,
                    p.Chance.Next(2) == 0 ? White : Palette.Gold
                );
            }
        }
        // The near fences follow the house and yard so that they overlap them. The front run
        // leaves a gateway between 3.35 and 2.1, where the ramp comes down.
        Fence(p, 4.7, .25, 3.35, .25, 4, .72);
        Fence(p, 2.1, .25, .25, .25, 6, .72);
        Fence(p, .25, 4.7, .25, .25, 14, .52);
        // Eleven steps run from .2 to 4.4 along both near sides. Drawn last, the tufts hide the
        // feet of the fences.
        for (int i = 0; i < 11; i++)
        {
            p.Tuft(p.Iso(i * .42 + .2, .2) + new Point(0, 5), p.Between(11, 20), Palette.Grass, 7);
            p.Tuft(p.Iso(.2, i * .42 + .2) + new Point(0, 5), p.Between(11, 20), Palette.Grass, 7);
        }
        return p;
    }
}
