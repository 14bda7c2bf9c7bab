/*
 * Paints three pictures in code: a ruined coop, and a cowshed that comes out ruined or mended
 * depending on a flag. Both painters work on a single Picture, roughly from back to front: shadow,
 * walls, openings, roof, then the yard, so the order of calls decides what hides what. Small
 * values of the two ground coordinates lie nearest the viewer. The private helpers add single
 * things to the Picture they are given. Flare, Swoop and Sag are settings on that Picture which
 * stay on until cleared, so whoever sets one must put it back to zero before drawing things it is
 * not meant for.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;


/// <summary>Coop and cowshed: as ruins, and the cowshed mended.</summary>
public static class MendedHouses
{
    /// <summary>
    /// The values are functions, so building the table paints nothing and each call gives a new
    /// picture. The cowshed needs lambdas because one method serves both states; true asks for the
    /// ruin.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["coop-0"] = OldCoop,
        ["cowshed-0"] = () => Cowshed(true),
        ["cowshed"] = () => Cowshed(false),
    };

    /// <summary>Pickets, of which some lean, are short or have gone.</summary>
    private static void Fence(Picture p, double ax, double bx, double ay, double by, int n, double tone)
    {
        // Mind the parameter names: the fence starts at ground point (ax, bx) and ends at (ay,
        // by). t runs from 0 to 1 between them and z is the height above ground.
        Point At(double t, double z = 0) => p.Iso(ax + (ay - ax) * t, bx + (by - bx) * t, z);
        // The rails go first so that the pickets stand in front of them. The upper one is broken:
        // the first piece ends at .42, and the second starts low at .5 and climbs back to 28. The
        // lower one stops at .7.
        p.Beam(At(0, 28), At(.42, 25), 6, OldWood, tone - .1);
        p.Beam(At(.5, 6), At(1, 28), 6, OldWood, tone - .1);
        p.Beam(At(0, 13), At(.7, 13), 6, OldWood, tone - .1);
        // Both ends count, so n = 14 gives 15 places. n must be above zero, since 0 / 0.0 would
        // put the only picket at NaN.
        for (int i = 0; i <= n; i++)
        {
            // 0 and 1 out of seven values leave a gap, so about two pickets in seven are missing
            // and grass grows in their place.
            if (p.Chance.Next(7) < 2)
            {
                p.Tuft(At(i / (double)n) + new Point(0, 3), 20, Palette.Grass, 7);
                continue;
            }
            // f is the foot, h the way up to the shoulder with the lean in it, w half the width.
            // The tip lies 8 above the shoulder, so a picket stands 34 to 52 high and 11 wide.
            // Screen y grows downwards, hence the minus signs.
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
        // The shadow must be the first thing painted, or it would darken the house and the fences
        // instead of the ground.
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
            // Six points make a bent strip along the two near edges of the yard; the last, at
            // (2.4, 2.4), pulls the outline back inwards so that the grass does not fill the far
            // half.
            p.Path(
                Picture.Soft([p.Iso(4.6, .25), p.Iso(2.4, .2), p.Iso(.25, .25), p.Iso(.2, 2.4), p.Iso(.25, 4.6), p.Iso(2.4, 2.4)], .8),
                Palette.Grass[1],
                $"opacity=\".55\" {p.Blur(9)}"
            );
        });
        // These two sides lie behind the house and have to be painted before it. The near sides
        // follow at the very end.
        Fence(p, 4.7, 4.7, 4.7, .25, 14, .62);
        Fence(p, 4.7, 4.7, .25, 4.7, 14, .5);
        Bush(p, p.Iso(3.2, 4.5), 26);

        // the house on its stilts; the right one has given way
        p.Flare = .0007;
        // Sideways distance from the anchor to the middle of the house. It belongs to this
        // footprint and has to be worked out again if a0 to b1 change.
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        // Left, right, then the near corner, so that the nearest post overlaps the others. The far
        // corner gets none. The posts reach up to 34 while the walls begin at 30, which leaves no
        // gap under the boards.
        foreach (var (a, b) in new[] { (a1 - .1, b0 + .1), (a0 + .1, b1 - .1), (a0 + .1, b0 + .1) })
        {
            p.Beam(p.Iso(a, b), p.Iso(a, b, 34), 13, OldWood, .45);
        }

        p.Path(
            Picture.Poly(p.Iso(a1, b0, 34), p.Iso(a0, b0, 34), p.Iso(a0, b1, 34), p.Iso(a0, b1, 22), p.Iso(a0, b0, 20), p.Iso(a1, b0, 22)),
            Palette.Shade,
            "opacity=\".5\""
        );
        // Corners run upper, upper, lower, lower; the two faces meet along l[1] to l[2]. The walls
        // end at 128 and the roof starts at 126, so the two overlap by 2.
        Point[] l = p.FaceL(a0, a1, b0, 30, 128),
            r = p.FaceR(b0, b1, a0, 30, 128);
        // The function gives a number for a board's index: 0 for board 4, .45 for 5, .7 for 9, and
        // 1 for the rest. The damage at 4 and 5 falls mainly between the window, which ends at .36
        // of the wall, and the door, which starts at .58.
        OldBoards(p, l, 10, OldCoral, .68, false, i => i is 4 ? 0
            : i is 5 ? .45
            : i is 9 ? .7
            : 1);
        OldBoards(p, r, 6, OldCoral, .46, true, i => i is 3 ? .55
            : i is 4 ? .8
            : 1);
        // The shared near corner comes last so that its post covers the board ends of both walls.
        foreach (var (x, y) in new[] { (l[0], l[3]), (r[1], r[2]), (l[1], l[2]) })
        {
            p.Beam(x, y, 11, OldCream, .74);
        }

        p.Beam(l[3], l[2], 10, OldCream, .7);
        p.Beam(r[3], r[2], 10, OldCream, .52);
        Window(p, l, .12, .36, .36, .68, Glass.Boarded, OldCream);
        Door(p, l, .58, .82, .36, .99, OldTeal, OldCream, true, .55);

        // A spot on the roof counts as gone when any one of the three Hole tests holds; u and v
        // are measured across the roof, not in picture units.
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
                // These boards fill the whole rectangle from eaves to ridge, 126 to 216. Both
                // heights repeat the ones handed to Saddle and must change with them.
                OldBoards(p, p.FaceR(b0, b1, a0, 126, 216), 5, OldCoral, .44, true, i => i == 2 ? .6 : 1);
            }
        );
        // the weather hen hangs from her pole, a family has moved into the roof
        Point w = p.Iso(a0 - .1, (b0 + b1) / 2, 222);
        p.Line($"M{w + new Point(0, 6)}q2 -18 -5 -36", Palette.Wood[0], 4.5);
        p.Group($"transform=\"translate({w + new Point(-4, -26)}) rotate(-38)\"", () =>
        {
            p.Path(
                "M-15 -22C-14 -12 -8 -10 -2 -13C4 -16 4 -24 9 -28L13 -26L21 -21L14 -19C16 -6 9 3 -1 3C-12 3 -21 -8 -24 -24Z",
                p.Linear(new(0, -28), new(), OldGold[4], OldGold[2]),
                Edge(Palette.Gold, 2.4)
            );
            p.Path("M6 -28q-1 -8 4 -6q3 -5 5 0q5 0 2 6z", Palette.Coral[2], Edge(Palette.Coral, 1.8));
        });
        Point home = p.Iso(3.2, 2.55, 166);
        // Nest before birds, so that both birds sit in front of its rim.
        Nest(p, home, 27, false);
        Bird(p, home + new Point(-2, 2), 1.15, Palette.Teal, Palette.Cream, -1);
        Bird(p, home + new Point(15, 5), .72, Palette.Teal, Palette.Gold, -1);
        // The house is finished. Without this reset the planks, plants and near fences would be
        // drawn with the house's flare as well.
        p.Flare = 0;

        // what is left of the ramp, and a yard that has gone wild
        Point e0 = p.Iso(3.02, .95),
            e1 = p.Iso(2.35, .95);
        Plank(p, [e0 + new Point(6, -30), e0 + new Point(20, -40), e1 + new Point(-10, 6), e1 + new Point(-24, 8)], OldWood, .74, 6);
        Plank(p, [e0 + new Point(-14, -8), e0 + new Point(-2, -16), e0 + new Point(44, 14), e0 + new Point(32, 20)], OldWood, .66, 6);
        // The vines start between 20 and 24, at the underside of the raised house, not on the
        // ground. This one climbs the near corner and then bends along the eaves.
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
        foreach (
            var (a, b) in new[]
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
            // Half of the spots get a flower, and half of those a white one: about one in four
            // white, one in four gold, the rest bare grass.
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
        // The near sides cover what stands in the yard. Between 3.35 and 2.1 the front is left
        // open, in line with the remains of the ramp, which lie around 3.02 to 2.35.
        Fence(p, 4.7, .25, 3.35, .25, 4, .72);
        Fence(p, 2.1, .25, .25, .25, 6, .72);
        Fence(p, .25, 4.7, .25, .25, 14, .52);
        // Grass over the picket feet on both near edges, at .2, .62 and so on up to 4.4. It has to
        // follow the fences to hide where they meet the ground.
        for (int i = 0; i < 11; i++)
        {
            p.Tuft(p.Iso(i * .42 + .2, .2) + new Point(0, 5), p.Between(11, 20), Palette.Grass, 7);
            p.Tuft(p.Iso(.2, i * .42 + .2) + new Point(0, 5), p.Between(11, 20), Palette.Grass, 7);
        }
        return p;
    }

    /// <summary>
    /// Ruin and mended shed share one set of measures, so that one picture can take the place of
    /// the other without the building shifting. The flag picks the palettes, the damage and the
    /// things around the house.
    /// </summary>
    private static Picture Cowshed(bool ruin)
    {
        var p = new Picture(620, 540, 4, 4, 55) { Anchor = new(310, 500) };
        const double a0 = .75,
            a1 = 3.4,
            b0 = 1.05,
            b1 = 3.4,
            H = 144,
            ridge = 262;
        // Chosen once here, so the drawing below can use the same names for both states.
        string[] stone = ruin ? MossStone : Palette.Stone,
            wood = ruin ? OldWood : Palette.Wood,
            cream = ruin ? OldCream : Palette.Cream,
            straw = ruin ? Faded(Palette.Sand, .45) : Blend(Palette.Sand, Palette.Wood, .26),
            cap = ruin ? OldCoral : Palette.Coral,
            teal = ruin ? OldTeal : Palette.Teal;
        BoxShadow(p, a0, a1, b0, b1, 140);
        p.Flare = .0006;
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        p.Masonry(p.FaceL(a0, a1, b0, 0, 30), 2, 8, stone, .78);
        p.Masonry(p.FaceR(b0, b1, a0, 0, 30), 2, 7, stone, .5);
        // The boards stand .03 outside the stone and begin at 28, while the stone ends at 30, so
        // their lower edge hides the joint.
        Point[] l = p.FaceL(a0 - .03, a1 + .03, b0 - .03, 28, H),
            r = p.FaceR(b0 - .03, b1 + .03, a0 - .03, 28, H);
        if (ruin)
        {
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
        // Posts at the left end and in the middle. The one at the near corner is drawn last of all
        // the beams, so that it lies over the ends of both sills.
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
        // The openings span .1 to .37 and .6 to .87, clear of the post at .5. Only the second is
        // told that it has the goat.
        foreach (double u in new[] { .1, .6 })
        {
            Stall(p, wl, u, u + .27, wood, teal, ruin, u > .5);
        }

        Door(p, wr, .3, .68, .36, .99, teal, wood, true, ruin ? .6 : 0);

        bool Gone(double u, double v) => Hole(u, v, .55, .4, .16, .26) || Hole(u, v, .1, .95, .14, .26) || Hole(u, v, .9, .9, .1, .22);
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
                // The mended roof passes null instead of a hole test, and it alone gets the hem.
                Thatch(p, q, 6, straw, .62, ruin ? Gone : null);
                if (!ruin)
                {
                    Hem(p, q, straw);
                }
            },
            g =>
            {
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

                // The middle of the gable's base, moved 38 percent of the way to its peak g[1].
                Point c = Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .38);
                if (ruin)
                {
                    return; // the hayloft
                }

                // Upper and lower edges rise to the right by about half their width, so the hatch
                // lies in the slant of the wall.
                Point[] hatch = [c + new Point(-17, -14), c + new Point(17, -30), c + new Point(17, 12), c + new Point(-17, 27)];
                // The same outline is drawn twice: the stroke of 11 is left showing as a dark edge
                // around the stroke of 7.
                p.Path(Picture.Poly(hatch), "#4a2638", Edge(Palette.Wood, 11));
                p.Path(Picture.Poly(hatch), "#4a2638", $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"7\" stroke-linejoin=\"round\"");
                // First straw kept inside the opening, then a smaller heap without a clip, which
                // spills over the sill.
                p.Clip(Picture.Poly(hatch), () => Straw(p, c + new Point(0, 16), 24));
                Straw(p, c + new Point(2, 20), 15);
            }
        );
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

        // Nest, owl and vines belong to the house and are drawn with its flare; the reset in the
        // middle divides them from the yard.
        void Wild()
        {
            Point home = p.Iso(2.05, 1.62, 186);
            Straw(p, home + new Point(0, 3), 26);
            Owl(p, home + new Point(2, 6), 1.15);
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
            foreach (var (a, b) in new[] { (3.3, .6), (2.6, .5), (2.2, .75), (1.5, .5), (.7, .6), (.35, 1.9), (.4, 2.3), (.2, 3) })
            {
                p.Tuft(p.Iso(a, b), p.Between(18, 27), Palette.Grass, 9);
            }

            Foot(p, .5, 3.6, .9, 3.5, 16, 9);
        }
        void Kept()
        {
            // .735 is the middle of the second stall, (.6 + .87) / 2. The goat is drawn after the
            // stall, so her chin hangs over the half door, whose top lies at about .71. She needs
            // the flare that the wall was drawn with, so this has to come before the reset.
            Goat(p, p.Quad(wl, .735, .66));
            p.Flare = 0;
            // .32 in front of the gable is the same overhang that Saddle was given, which puts the
            // bell under the front end of the ridge. Change both together.
            Point bell = p.Iso(a0 - .32, (b0 + b1) / 2, ridge - 18);
            p.Line($"M{bell}l0 10", Palette.Wood[0], 3);
            p.Path(
                $"M{bell + new Point(-10, 26)}Q{bell + new Point(-8, 8)} {bell + new Point(0, 8)}Q{bell + new Point(8, 8)} {bell + new Point(10, 26)}Z",
                p.Linear(bell - new Point(8, 0), bell + new Point(9, 0), Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
                Edge(Palette.Gold, 2.2)
            );
            Bale(p, p.Iso(3.55, .75), 1);
            // The lower bale is 27 high and this one is lifted by 25, so it rests on top without a
            // gap.
            Bale(p, p.Iso(3.55, .75) + new Point(4, -25), .86);
            // A trough: the first function boards the sides, the second paints the top as water
            // with a glint.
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
        // Both settings hold for the whole row and are cleared below, or they would carry on into
        // whatever is drawn next.
        p.Swoop = 5;
        p.Sag = 9;
        int n = 26;
        for (int i = 0; i < n; i++)
        {
            // Adding .5 centres the tufts: with 26 of them they run from about .02 to .98 and none
            // hangs over a corner.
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
        // Corners go round from upper left: a, b, c, d. The foot is at .99, just short of the
        // lower edge of the wall.
        Point a = p.Quad(q, u0, .36),
            b = p.Quad(q, u1, .36),
            c = p.Quad(q, u1, .99),
            d = p.Quad(q, u0, .99);
        string hole = Picture.Poly(a, b, c, d);
        p.Path(hole, wood[0], Edge(wood, 11));
        p.Path(hole, p.Linear(a, c, "#3a2438", "#6b3f3c"), $"stroke=\"{wood[3]}\" stroke-width=\"7\" stroke-linejoin=\"round\"");
        // Straw only where no goat will stand. Her stall stays dark here, since she is added later
        // by Kept.
        if (!ruin && !goat)
        {
            p.Clip(hole, () => Straw(p, Point.Mix(d, b, .42), 26));
        }

        Point[] half = [Point.Mix(a, d, .56), Point.Mix(b, c, .56), c, d];
        // A ruined stall meant for the goat ends here as an empty hole, without its half door.
        if (ruin && goat)
        {
            return;
        }

        // The other ruined door hangs askew: its upper corners drop by 10 and 16 and the lower
        // right one by 8, while d stays put as the pivot.
        if (ruin)
        {
            half = [half[0] + new Point(0, 10), half[1] + new Point(-6, 16), c + new Point(-4, 8), d];
        }

        p.Boards(half, 4, leaf, .6);
        p.Beam(half[0] + new Point(2, 5), half[1] + new Point(-2, 5), 5, leaf, .74);
    }

    /// <summary>
    /// Horns and ears come before the head, which covers their roots. The origin lies in the face,
    /// so the caller places the head and not the feet.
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
            // The stalk ends at (-22, 20), right where the blossom is set, so that she seems to
            // hold a flower in her mouth.
            p.Line("M-8 12q-9 2 -14 8", Palette.Oak[3], 2.6);
            Blossom(p, new(-23, 22), 6.5, Palette.Gold);
        });

    /// <summary>A straw bale with two strings; c is its lowest corner.</summary>
    private static void Bale(Picture p, Point c, double k)
    {
        // Both lower edges rise by half their width, which gives the slant of the ground. k scales
        // the bale but not the length of the straws or the strokes.
        Point l = c + new Point(-38, -19) * k,
            r = c + new Point(24, -12) * k,
            up = new(0, -27 * k);
        string[] hay = Palette.Gold;
        // Paints the parallelogram spanned by the edge a to b and the way h. The straws start
        // anywhere inside, run along a to b, and are clipped because they may reach past the edge.
        void Face(Point a, Point b, Point h, double tone)
        {
            string d = Round(5, a + h, b + h, b, a);
            p.Path(d, Palette.At(hay, tone), $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2\"");
            p.Clip(d, () =>
            {
                for (int i = 0; i < 26; i++)
                {
                    Point s = Point.Mix(a, b, p.Between(0, 1)) + h * p.Between(0, 1),
                        way = (b - a).Unit * p.Between(6, 13);
                    p.Line($"M{s}l{way}", Palette.At(hay, tone + p.Between(-.22, .26)), 1.8);
                }
            });
        }
        Face(l, c, up, .7);
        Face(c, r, up, .44);
        // The top reuses the same function: its edge is the front one lifted by up, and its way is
        // the right edge, r - c.
        Face(l + up, c + up, r - c, .86);
        foreach (double t in new[] { .28, .72 })
        {
            // Each string goes up the front and on across the top, so it has to be drawn after all
            // three faces.
            Point s = Point.Mix(l, c, t);
            p.Line($"M{s}L{s + up}L{s + up + (r - c)}", Palette.Coral[2], 2.6);
        }
    }

    /// <summary>
    /// c is the middle of the foot. The base curve has its control point at 9, so it bulges 4.5
    /// below c.
    /// </summary>
    private static void Churn(Picture p, Point c, double k) => p.Group($"transform=\"translate({c}) scale({k})\"", () =>
        {
            p.Path(
                "M-14 0L-14 -24C-14 -32 -7 -32 -7 -38L-9 -44L9 -44L7 -38C7 -32 14 -32 14 -24L14 0Q0 9 -14 0Z",
                p.Linear(new(-14, 0), new(14, 0), Palette.Stone[4], "#ffffff", Palette.Stone[3], Palette.Stone[1]),
                Edge(Palette.Stone, 2.2)
            );
            p.Path(p.Blob(new(0, -44), 10, 4, 9, 0), Palette.Stone[4], $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"2\"");
            p.Line("M-13 -18Q0 -11 13 -18", Palette.Teal[3], 5);
        });
}
