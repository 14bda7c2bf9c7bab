/*
 * Builds the picture of a market stall and offers it by name to whoever looks it up. Draw works
 * from back to front: platform and rear walls, shelves, counter with goods, front post, awning,
 * and last whatever stands on the ground before the stall. Positions are given as a, b and height
 * and turned into picture points by Iso, with the corner at a0 and b0 nearest to the viewer. Since
 * nothing sorts the shapes by depth, a new piece has to be put at the right place in this
 * sequence.
 */
using BrindleCove.ArtBrush.Mended;
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Buildings;

internal static class Market
{
    /// <summary>
    /// The values are functions, so nothing is drawn until one is called, and each call builds a
    /// new Picture from the same default seed.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["market"] = () => Draw(),
    };

    // ---- the buildings
    private static Picture Draw(int seed = 21)
    {
        var p = new Picture(540, 440, 4, 4, seed) { Anchor = new(262, 412) };
        // The stall covers .75 to 3.2 in both directions and its walls reach up to H. Nearly
        // everything below is measured from these five values, though shelves and counter have
        // fixed heights.
        double a0 = .75,
            a1 = 3.2,
            b0 = .75,
            b1 = 3.2,
            H = 176;
        MendKit.BoxShadow(p, a0 - .2, a1, b0 - .2, b1, 130);
        p.Boards(p.FaceL(a0 - .25, a1 + .25, b0 - .25, 0, 10), 1, Palette.Wood, .6, true);
        p.Boards(p.FaceR(b0 - .25, b1 + .25, a0 - .25, 0, 10), 1, Palette.Wood, .4, true);
        p.Boards(p.Top(a0 - .25, a1 + .25, b0 - .25, b1 + .25, 10), 9, Palette.Wood, .72);
        p.Boards([p.Iso(a1, b0, H), p.Iso(a1, b1, H), p.Iso(a1, b1, 10), p.Iso(a1, b0, 10)], 9, Palette.Wood, .42);
        p.Boards([p.Iso(a1, b1, H), p.Iso(a0, b1, H), p.Iso(a0, b1, 10), p.Iso(a1, b1, 10)], 9, Palette.Wood, .3);
        // shelves on the back walls
        foreach (double z in new[] { 74d, 112 })
        {
            p.Beam(p.Iso(a1 - .08, b0 + .3, z), p.Iso(a1 - .08, b1 - .1, z), 8, Palette.Wood, .62);
            for (int i = 0; i < 6; i++)
            {
                // The remainder mixes the goods differently on each shelf. At 74, places 1 and 4
                // get barrels, 0 and 2 sacks, 3 coral and 5 gold fruit; at 112, barrels move to 2
                // and 5, sacks to 0 and 4, and fruit to 1 and 3.
                Point c = p.Iso(a1 - .12, b0 + .5 + i * .32, z + 11);
                if ((i + (int)z) % 3 == 0)
                {
                    Barrel(p, c + new Point(0, 7), 7, 17, Palette.Teal);
                }
                else if (i % 2 == 0)
                {
                    Sack(p, c + new Point(0, 7), 9);
                }
                else
                {
                    Fruit(p, c + new Point(0, 0), 8, i % 4 == 1 ? Palette.Gold : Palette.Coral);
                }
            }
        }
        p.Beam(p.Iso(a1, b1, 8), p.Iso(a1, b1, H), 9, Palette.Wood, .4);
        p.Beam(p.Iso(a1, b0, 8), p.Iso(a1, b0, H + 10), 10, Palette.Wood, .62);
        p.Beam(p.Iso(a0, b1, 8), p.Iso(a0, b1, H + 10), 10, Palette.Wood, .46);
        // counter
        p.Path(Picture.Poly(p.Top(a0 + .15, a1 - .1, b0 + .1, b0 + .75, 0)), Palette.Shade, "opacity=\".3\"");
        p.Boards(p.FaceL(a0 + .1, a1 - .15, b0 + .1, 10, 58), 11, Palette.Teal, .62);
        p.Boards(p.FaceR(b0 + .1, b1 - .2, a0 + .1, 10, 58), 11, Palette.Teal, .42);
        // The two counter tops form an L and overlap at the near corner. The one along b0 is drawn
        // second, so its boards run through there.
        Point[] ct = p.Top(a0, a1 - .1, b0, b0 + .85, 60),
            cr = p.Top(a0, a0 + .85, b0, b1 - .15, 60);
        p.Path(Picture.Poly(cr), Palette.Wood[4]);
        p.Boards(cr, 4, Palette.Wood, .78);
        p.Boards(ct, 4, Palette.Wood, .84, true);
        p.Boards(p.FaceL(a0, a1 - .1, b0, 53, 60), 1, Palette.Wood, .8, true);
        p.Boards(p.FaceR(b0, b1 - .15, a0, 53, 60), 1, Palette.Wood, .5, true);
        // On each arm the crate further back comes first, so the nearer one can overlap it. All
        // stand at 60, the height of the counter top.
        Crate(p, a0 + .1, b1 - .75, 60, .56, 17, c => Fruit(p, c, 8.5, Palette.Gold));
        Crate(p, a0 + .1, b1 - 1.42, 60, .56, 17, c => Cabbage(p, c, 9.5));
        Crate(p, a1 - .78, b0 + .12, 60, .56, 17, c => Fruit(p, c, 8, Palette.Coral));
        Crate(p, a1 - 1.45, b0 + .12, 60, .56, 17, c =>
        {
            // About a third of the places stay empty, so this crate looks partly sold.
            if (p.Chance.Next(3) > 0)
            {
                Carrots(p, c);
            }
        });
        Point sc = p.Iso(a0 + .35, b0 + .42, 62);
        p.Path(p.Blob(sc, 20, 9, 10, .02), Palette.Wood[5], $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"2\"");
        foreach (var (x, y) in new[] { (-9d, -4d), (0, -6), (9, -4), (-5, 1), (5, 1) })
        {
            Fruit(p, sc + new Point(x, y - 3), 6.5, Palette.Cream);
        }

        // This post stands at the near corner and must follow the counter and its goods, unlike
        // the other three, which are drawn before them.
        p.Beam(p.Iso(a0, b0, 8), p.Iso(a0, b0, H - 2), 12, Palette.Wood, .66);
        // the awning: two slopes of striped cloth with a scalloped edge
        double o = .2,
            r = .75,
            Z = H + 62;
        // The order of corners matters: 0 and 1 are the ridge, 2 and 3 the eaves. The second slope
        // reuses corners 1 and 2, so both meet exactly along one seam, which is later covered by a
        // light line.
        Point[] L =
        [
            p.Iso(a1 - r, (b0 + b1) / 2 - .1, Z),
            p.Iso(a0 + r + .4, (b0 + b1) / 2 - .1, Z),
            p.Iso(a0 - o, b0 - o, H - 12),
            p.Iso(a1 + o, b0 - o, H - 12),
        ];
        Point[] Rr = [L[1], p.Iso(a0 + r + .4, (b0 + b1) / 2 + .25, Z), p.Iso(a0 - o, b1 + o, H - 12), L[2]];
        // The shadow hangs 22 to 27 units below the eaves and is drawn before the cloth, so it
        // falls on the stall and not on the awning.
        p.Path(
            Picture.Poly(L[3] + new Point(10, 22), L[2] + new Point(0, 27), Rr[2] + new Point(-10, 22), Rr[2], L[2], L[3]),
            Palette.Shade,
            "opacity=\".28\""
        );
        Awning(p, Rr, 9, .5);
        Awning(p, L, 10, .86);
        p.Line($"M{L[1]}L{L[2]}", Palette.Cream[5], 3, "opacity=\".8\"");
        Lantern(p, p.Iso(a1 + .1, b0 - .2, H - 44));
        Lantern(p, p.Iso(a0 - .2, b1 + .1, H - 44));
        {
            Point top = p.Iso((a0 + a1) / 2 - .05, (b0 + b1) / 2, Z + 4);
            p.Line($"M{top}l0 -44", Palette.Wood[0], 5);
            p.Path(
                $"M{top + new Point(2, -42)}c16 -8 28 8 50 -2l-9 11 9 12c-20 8 -34 -6 -50 3z",
                p.Linear(top, top + new Point(50, 0), Palette.Teal[4], Palette.Teal[3], Palette.Teal[2]),
                $"stroke=\"{Palette.Teal[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
            );
            p.Path(p.Blob(top + new Point(0, -46), 6, 6, 8, 0), Palette.Gold[3], $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2\"");
        }
        Barrel(p, p.Iso(a0 - .35, b1 + .1) + new Point(10, -2), 17, 40, Palette.Wood, Palette.Coral[1]);
        // These are offsets from the barrel's base point. The barrel is 40 high, so -40 is the
        // middle of its opening and -49 the top of the heap, which is drawn last.
        foreach (var (x, y) in new[] { (-8d, -44d), (7, -45), (0, -40), (0, -49) })
        {
            Fruit(p, p.Iso(a0 - .35, b1 + .1) + new Point(10 + x, -2 + y), 8.5, Palette.Coral);
        }

        Sack(p, p.Iso(a1 + .1, b0 - .42), 20);
        Sack(p, p.Iso(a1 - .35, b0 - .55), 16);
        Bush(p, p.Iso(a0 - .45, b0 + .75) + new Point(6, -4), 17, 4);
        Foot(p, a0 - .3, a1 + .2, b0 - .3, b1 + .2);
        return p;
    }
}
