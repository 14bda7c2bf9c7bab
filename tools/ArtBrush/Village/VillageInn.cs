/*
 * Paints the bakery with its terrace, oven, sign and tables. The ground shadow, chimney and deck
 * come first, then VillageKit's House builds the walls and roof and calls back into the lambdas
 * here for plaster, timber, openings and the round gable window. What stands in front of the house
 * follows, so this order decides what covers what. Places are given in plan units and turned into
 * picture points by Iso, while small parts are offset from those points in pixels.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Village.VillageKit;

namespace BrindleCove.ArtBrush.Village;

/// <summary>Where the cove eats: bakery and tavern under one roof.</summary>
public static class VillageInn
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["bakery-tavern"] = Bakery };

    private static Picture Bakery()
    {
        var p = new Picture(760, 620, 5, 4, 71) { Anchor = new(360, 570) };
        // The walls rise from 0 to 166 with 34 of masonry at the bottom, and the ridge is at 290.
        Plan h = new(.7, 3.6, 2, 4.2, 166, 290, 34);
        // Drawn here, over an area that takes in the terrace as well; that is why House gets 0 for
        // its own shadow at the end of the call.
        BoxShadow(p, .4, 3.7, .6, 4.2, 170);
        // Comes before the house so that the roof covers the lower part of the stack. Its top at
        // 338 clears the ridge at 290.
        Chimney(p, 2.7, 3.5, 196, 338, Palette.Stone);
        // terrace
        p.Boards(p.FaceL(.3, 3.75, .35, 0, 10), 1, Palette.Wood, .66, true);
        p.Boards(p.FaceR(.35, 2.1, .3, 0, 10), 1, Palette.Wood, .42, true);
        // The deck lies 10 high over its two sides and runs to 2.1, a little under the house front
        // at 2, so no ground shows between them.
        p.Boards(p.Top(.3, 3.75, .35, 2.1, 10), 12, Palette.Wood, .8);
        House(
            p,
            h,
            Brick,
            Palette.Stone,
            (q, t) => Plaster(p, q, Palette.Cream, t + .02),
            (l, r) =>
            {
                // The faces handed to this lambda include the masonry. Of 166 in height the lower
                // 34 are stone, about a fifth, so cutting at .8 keeps the timber on the plaster.
                Point[] lu = [p.Quad(l, 0, 0), p.Quad(l, 1, 0), p.Quad(l, 1, .8), p.Quad(l, 0, .8)],
                    ru = [p.Quad(r, 0, 0), p.Quad(r, 1, 0), p.Quad(r, 1, .8), p.Quad(r, 0, .8)];
                p.Beam(p.Quad(ru, .98, .95), p.Quad(ru, .7, .05), 9, Palette.Wood, .38);
                // The posts leave out 1 here and 0 on the right face, because both are the same
                // house corner; the thicker beam below stands there.
                Timber(p, lu, .56, 0, .25, .52, .78);
                Timber(p, ru, .4, .34, .68, 1);
                p.Beam(l[1], p.Quad(l, 1, .8), 13, Palette.Wood, .62);
                // The openings fit between the posts: the windows from .05 to .2 and .57 to .72,
                // the door from .31 to .46, beside posts at .25, .52 and .78. Move them together.
                Window(p, l, .05, .2, .46, .7, Glass.Lit, Palette.Wood);
                Window(p, l, .57, .72, .46, .7, Glass.Lit, Palette.Wood);
                FlowerBox(p, p.Quad(l, .55, .77), p.Quad(l, .74, .77));
                // The door ends at .93 and not at 1, since the deck, 10 high, hides the wall below
                // about .94.
                Door(p, l, .31, .46, .52, .93, Palette.Teal, Palette.Wood);
                Window(p, r, .4, .62, .4, .66, Glass.Lit, Palette.Wood);
                FlowerBox(p, p.Quad(r, .38, .73), p.Quad(r, .64, .73));
            },
            (g, c) =>
            {
                p.Path(
                    p.Blob(c, 17, 19, 10, 0),
                    p.Radial(c, 19, Palette.LitWindow),
                    $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"6\""
                );
                // The crossbar drops 6 over its length to follow the slant of the wall.
                p.Line(
                    $"M{c + new Point(-15, -3)}L{c + new Point(15, 3)}M{c + new Point(0, -17)}L{c + new Point(0, 17)}",
                    Palette.Wood[3],
                    3.4
                );
            },
            0
        );
        Oven(p, p.Iso(.2, 3.3));
        Pretzel(p, p.Iso(.5, 1.6, 14));

        // tables on the terrace
        foreach (var (a, b) in new[] { (2.95, .9), (1.5, .9) })
        {
            Point t = p.Iso(a, b, 10);
            p.Path(p.Blob(t + new Point(5, 0), 34, 14), Palette.Shade, "opacity=\".25\"");
            foreach (int s in new[] { -1, 1 })
            {
                // The stools lie on a slant as the floor does: 10 up on the left, 2 down on the
                // right.
                Point st = t + new Point(s * 38, s * 6 - 4);
                p.Beam(st, st - new Point(0, 12), 8, Palette.Wood, .4);
                p.Path(p.Blob(st - new Point(0, 15), 12, 6, 9, 0), Palette.Coral[3], Edge(Palette.Coral, 2));
            }
            p.Beam(t, t - new Point(0, 28), 11, Palette.Wood, .5);
            // The dark disc 4 below the bright one shows as the edge of the table top.
            p.Path(p.Blob(t - new Point(0, 27), 33, 15, 12, 0), Palette.Wood[1], Edge(Palette.Wood, 2.4));
            p.Path(
                p.Blob(t - new Point(0, 31), 33, 15, 12, 0),
                p.Linear(t - new Point(30, 40), t + new Point(30, 0), Palette.Wood[5], Palette.Wood[3]),
                Edge(Palette.Wood, 2)
            );
            Mug(t + new Point(-13, -33));
            Bread(t + new Point(10, -34));
        }
        // Local functions may be declared after their use; this one and Bread draw on the same p.
        // The point c is the foot of the mug, and the foam at 13 above covers the rim.
        void Mug(Point c)
        {
            p.Path(
                Round(2, c + new Point(-6, -12), c + new Point(6, -12), c + new Point(5, 1), c + new Point(-5, 1)),
                Palette.Gold[3],
                Edge(Palette.Gold, 1.8)
            );
            p.Path(p.Blob(c - new Point(0, 13), 7, 4, 8, .08), "#ffffff", $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.2\"");
        }
        void Bread(Point c)
        {
            p.Path(
                p.Blob(c, 13, 8, 10, .03),
                p.Radial(c - new Point(4, 5), 16, Palette.Gold[4], Palette.Wood[3], Palette.Wood[2]),
                Edge(Palette.Wood, 2)
            );
            p.Line($"M{c + new Point(-6, -3)}l4 5M{c + new Point(0, -4)}l4 5", Palette.Cream[4], 2.2);
        }
        Barrel(p, p.Iso(3.6, 1.85, 10), 17, 40, Palette.Wood);
        Lantern(p, p.Iso(2.5, 1.92, 118));
        Bush(p, p.Iso(3.9, .9), 24, 5);
        Bush(p, p.Iso(1, .18), 18, 5);
        Bush(p, p.Iso(.6, 4.6), 20, 4);
        Foot(p, .25, 3.75, .3, 2.1, 12);
        return p;
    }

    private static void Oven(Picture p, Point c)
    {
        p.Path(p.Blob(c + new Point(14, 10), 62, 26), Palette.Shade, $"opacity=\".3\" {p.Blur(4)}");
        Point top = c - new Point(0, 22);
        p.Path(p.Blob(c - new Point(0, 6), 46, 26), Palette.Stone[1], Edge(Palette.Stone, 3));
        p.Path(p.Blob(c - new Point(0, 20), 49, 22), Palette.Stone[4], Edge(Palette.Stone, 2));
        // Nine stones on the front half of an ellipse. The half step puts them at 10, 30 and so on
        // to 170 degrees, from left to right, while the shade falls from .82 to .42.
        for (int i = 0; i < 9; i++)
        {
            double t = Math.PI * (i + .5) / 9;
            Point a = c + new Point(-Math.Cos(t) * 42, Math.Sin(t) * 20 - 2);
            p.Path(
                Round(4, a + new Point(-9, -13), a + new Point(9, -13), a + new Point(9, 8), a + new Point(-9, 8)),
                Palette.At(Palette.Stone, .82 - i * .05),
                Edge(Palette.Stone, 1.8)
            );
        }
        // The control points lie 54 above top, but a curve of this kind stays below them: the dome
        // peaks at about 40.
        p.Path(
            $"M{top + new Point(-48, 4)}C{top + new Point(-50, -54)} {top + new Point(50, -54)} {top + new Point(48, 4)}Q{top + new Point(0, 26)} {top + new Point(-48, 4)}Z",
            p.Radial(top + new Point(-16, -28), 78, Clay[5], Clay[4], Clay[3], Clay[1]),
            Edge(Clay, 3)
        );
        Point m = top + new Point(-8, 4);
        p.Path(
            $"M{m + new Point(-20, 8)}C{m + new Point(-20, -26)} {m + new Point(20, -24)} {m + new Point(20, 11)}Z",
            p.Radial(m + new Point(0, 6), 26, "#fff6b0", "#ffb03a", "#c2402f"),
            Edge(Palette.Stone, 9)
        );
        // The same arch again, left open at the bottom, in dashes over the wide dark border, so
        // the border reads as separate bricks.
        p.Path(
            $"M{m + new Point(-20, 8)}C{m + new Point(-20, -26)} {m + new Point(20, -24)} {m + new Point(20, 11)}",
            "none",
            $"stroke=\"{Palette.Stone[4]}\" stroke-width=\"5.5\" stroke-dasharray=\"9 2\""
        );
    }

    /// <summary>The sign of the house: a pretzel as large as a door.</summary>
    private static void Pretzel(Picture p, Point foot)
    {
        Post(p, foot, 118, 12, Palette.Wood);
        // The lowest strand, 28 below c, is 108 above the foot, so it overlaps the post of 118 and
        // the sign does not float.
        Point c = foot - new Point(0, 136);
        // First the twisted strand with its two upper loops, then the bow beneath, which starts
        // and ends where the loops turn. Left and right mirror each other in x, so change the
        // points in pairs.
        string d =
            $"M{c + new Point(-13, 28)}C{c + new Point(4, 8)} {c + new Point(28, -2)} {c + new Point(26, -18)}C{c + new Point(23, -34)} {c + new Point(4, -28)}"
            + $" {c + new Point(0, -12)}C{c + new Point(-4, -28)} {c + new Point(-23, -34)} {c + new Point(-26, -18)}C{c + new Point(-28, -2)} {c + new Point(-4, 8)}"
            + $" {c + new Point(13, 28)}M{c + new Point(-26, -18)}C{c + new Point(-36, 10)} {c + new Point(-24, 28)} {c + new Point(0, 27)}C{c + new Point(24, 28)}"
            + $" {c + new Point(36, 10)} {c + new Point(26, -18)}";
        // One path, four strokes, thinner and lighter as they go. The last two are shifted up and
        // left to give the dough a round, lit side.
        p.Line(d, Palette.Wood[0], 17);
        p.Line(d, Palette.Wood[2], 12.5);
        p.Line(d, Palette.Wood[3], 8, "transform=\"translate(-1 -1.5)\"");
        p.Line(d, Palette.Gold[4], 2.6, "transform=\"translate(-2 -4)\" opacity=\".8\"");
        foreach (var (x, y) in new[] { (-30d, 2d), (-18, 25), (6, 27), (28, 10), (22, -22), (-12, -25), (2, 2) })
        {
            p.Path(p.Blob(c + new Point(x, y), 2.6, 2.6, 6, .1), "#ffffff");
        }
    }
}
