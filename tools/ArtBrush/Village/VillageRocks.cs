/*
 * Paints two stone scenes, a yard with a shed and hoist and a cliff with a timbered opening, and
 * offers them by key as functions. Each call builds a fresh Picture, draws on it and returns it,
 * and the two methods share no changing state. What is drawn later covers what came before, so
 * both start with ground shadow and cliff and work towards the viewer, and moving a call changes
 * what hides what. In Iso a larger a or b lies farther back, a running up to the left and b up to
 * the right.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Village.VillageKit;

namespace BrindleCove.ArtBrush.Village;

/// <summary>Where stone comes from: the quarry and the mine.</summary>
public static class VillageRocks
{
    /// <summary>
    /// Indexer entries overwrite silently, so a second line with the same key would replace the
    /// first picture instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["quarry-shed"] = Quarry, ["mine-entrance"] = Mine };

    private static Picture Quarry()
    {
        var p = new Picture(680, 560, 4, 4, 77) { Anchor = new(340, 500) };
        string[] stone = Blend(Palette.Stone, Palette.Sand, .22);
        BoxShadow(p, .8, 3.7, 1.2, 3.8, 120);
        p.Path(p.Blob(p.Iso(1.7, 1.3), 165, 66), Palette.Sand[2], $"opacity=\".7\" {p.Blur(9)}");
        Cliff(p, stone, (3.3, 3.5, 190, 190), (2.1, 3.7, 170, 150), (3.7, 2.5, 150, 150), (1.1, 3.75, 130, 104), (3.85, 1.6, 96, 84));
        // steps cut into the rock
        void Cube(double a, double b, double z, double s, double h) => Box(p, a, a + s, b, b + s, z, z + h, (q, t) =>
            {
                // Box supplies one face q and its tone t. The fill slides from t + .12 at one
                // corner to t - .06 at the opposite one, so a single face is not flat.
                p.Path(Round(5, q), p.Linear(q[0], q[2], Palette.At(stone, t + .12), Palette.At(stone, t - .06)), Edge(stone, 2.4));
                p.Line($"M{p.Quad(q, .08, .1)}L{p.Quad(q, .92, .1)}", "#ffffff", 2, "opacity=\".5\"");
            });
        Cube(2.9, 2.75, 0, .62, 40);
        Cube(2.2, 2.95, 0, .62, 34);
        // This block starts at height 38, between the tops of the two before it (40 and 34), and
        // overlaps both in a: it covers 2.55 to 3.1. It has to come after them to look stacked.
        Cube(2.55, 2.9, 38, .55, 32);
        Plan h = new(.75, 1.95, 2.1, 3.2, 96, 156, 0, 0, .26);
        House(
            p,
            h,
            Russet,
            stone,
            (q, t) => p.Boards(q, 6, Palette.Wood, t - .08),
            (l, r) =>
            {
                p.Beam(l[1], l[2], 10, Palette.Wood, .62);
                Door(p, l, .3, .66, .4, .98, Palette.Teal, Palette.Wood);
                Window(p, r, .34, .64, .34, .68, Glass.Lit, Palette.Wood);
            },
            null,
            0
        );
        // three-legged hoist with a block on the hook
        Point f = p.Iso(2.5, 1.5),
            top = f - new Point(0, 168);
        // The rear leg, whose foot is 34 higher on the canvas than f, goes in before rope and
        // block. The two front legs follow after the load, so the load hangs inside the tripod.
        p.Beam(f + new Point(10, -34), top, 10, Palette.Wood, .44);
        Point hook = f - new Point(0, 78);
        p.Line($"M{top + new Point(0, 8)}L{hook}", Palette.Sand[0], 4.6);
        p.Line($"M{top + new Point(0, 8)}L{hook}", Palette.Sand[4], 2.4);
        // Corners of the top face in the order left, back, right, front; the side faces below rely
        // on these indexes. With f at height 0 the hook is at 78, the front corner at 52 and,
        // after the drop dn of 26, the underside at 26, so the block hangs clear of the ground.
        Point[] k = [hook + new Point(-24, 14), hook + new Point(0, 2), hook + new Point(24, 14), hook + new Point(0, 26)];
        Point dn = new(0, 26);
        p.Path(Round(3, k[0], k[3], k[3] + dn, k[0] + dn), p.Linear(k[0], k[3] + dn, stone[4], stone[3]), Edge(stone, 2.4));
        p.Path(Round(3, k[3], k[2], k[2] + dn, k[3] + dn), p.Linear(k[3], k[2] + dn, stone[2], stone[1]), Edge(stone, 2.4));
        p.Path(Round(3, k), stone[5], Edge(stone, 2.2));
        // One unbroken sling: up the left face from its lower edge, over to the hook, and down the
        // right face.
        p.Line(
            $"M{Point.Mix(k[0], k[3], .5) + dn}L{Point.Mix(k[0], k[3], .5)}L{hook}L{Point.Mix(k[2], k[3], .5)}L{Point.Mix(k[2], k[3], .5) + dn}",
            Palette.Coral[2],
            3.4
        );
        p.Beam(f + new Point(-62, 12), top, 11, Palette.Wood, .62);
        p.Beam(f + new Point(58, 20), top, 11, Palette.Wood, .54);
        p.Path(p.Blob(top + new Point(0, 2), 12, 10, 10, 0), Palette.Gold[3], Edge(Palette.Gold, 2.6));
        Cart(p, .55, .8, 0, c => Rock(p, c, 19, 16, stone));
        Cube(3.2, .75, 0, .42, 26);
        Cube(2.75, .62, 0, .36, 20);
        Point pick = p.Iso(2.05, .62);
        p.Beam(pick, pick + new Point(20, -52), 6, Palette.Wood, .7);
        p.Line($"M{pick + new Point(-6, -52)}Q{pick + new Point(22, -66)} {pick + new Point(44, -38)}", Palette.Stone[0], 9);
        p.Line($"M{pick + new Point(-5, -52)}Q{pick + new Point(22, -65)} {pick + new Point(43, -39)}", Palette.Stone[4], 5);
        Bush(p, p.Iso(3.9, .9), 20, 3);
        Bush(p, p.Iso(.4, 3.4), 18, 3);
        Foot(p, .4, 3.8, .5, 3.6, 12, 2);
        return p;
    }

    private static Picture Mine()
    {
        var p = new Picture(640, 560, 4, 4, 78) { Anchor = new(320, 500) };
        string[] stone = Palette.Stone;
        BoxShadow(p, .9, 3.6, 1.4, 3.8, 130);
        Cliff(p, stone, (3.1, 3.3, 210, 224), (1.9, 3.6, 180, 186), (3.6, 2.3, 150, 142), (1.05, 3.55, 120, 112));
        Bush(p, p.Iso(3.2, 3.5, 196), 26, 3);
        Point pine = p.Iso(2, 3.7, 176);
        Bush(p, pine, 20);
        Rails(p, 1.75, .25, 2.5);
        // portal in the sunny face
        Point o = p.Iso(2.12, 2.42);
        // Corners run top left, top right, bottom right, bottom left, and the posts, lintel and
        // sign pick them by index. The top edge falls 42 over a width of 104, which gives the
        // slope that later offsets follow.
        Point[] hole = [o + new Point(-54, -124), o + new Point(50, -82), o + new Point(58, 26), o + new Point(-62, -30)];
        p.Path(Round(12, hole), p.Radial(o + new Point(0, -30), 90, "#8a4a3a", "#4a2c45", "#2a1c3a"), Edge(Palette.Wood, 4));
        Lantern(p, o + new Point(2, -92));
        foreach (var (a, b) in new[] { (hole[0] + new Point(-4, -4), hole[3]), (hole[1] + new Point(4, -2), hole[2]) })
        {
            p.Beam(b + new Point(0, 4), a, 20, Palette.Wood, .6);
        }

        // Comes after the posts to hide their upper ends. The extra 24 at both sides is paired
        // with -12 and +8 so the beam keeps nearly the slope of the opening: 62 down over 152
        // across.
        p.Beam(hole[0] + new Point(-24, -12), hole[1] + new Point(24, 8), 23, Palette.Wood, .66);
        foreach (Point n in new[] { hole[0], hole[1] })
        {
            p.Path(p.Blob(n + new Point(0, -1), 4, 4, 8, 0), Palette.Stone[3], Edge(Palette.Stone, 1.8));
        }

        Point sign = Point.Mix(hole[0], hole[1], .5) + new Point(0, -30);
        p.Path(
            Round(6, sign + new Point(-30, -26), sign + new Point(30, -4), sign + new Point(30, 26), sign + new Point(-30, 4)),
            Palette.Teal[3],
            Edge(Palette.Teal, 3)
        );
        p.Line(
            $"M{sign + new Point(-15, 8)}L{sign + new Point(15, -6)}M{sign + new Point(-15, -12)}L{sign + new Point(15, 14)}",
            Palette.Wood[0],
            7
        );
        p.Line(
            $"M{sign + new Point(-15, 8)}L{sign + new Point(15, -6)}M{sign + new Point(-15, -12)}L{sign + new Point(15, 14)}",
            Palette.Wood[4],
            4
        );
        // These two points repeat the upper ends of the crossed handles above, so a change to one
        // needs the other.
        foreach (var (x, y) in new[] { (-15d, -12d), (15, -6) })
        {
            p.Line($"M{sign + new Point(x - 8, y + 3)}Q{sign + new Point(x, y - 7)} {sign + new Point(x + 8, y + 6)}", Palette.Stone[4], 5);
        }
        // rocks that hold the portal, crystals between them
        Rock(p, o + new Point(-92, 4), 74, 74, stone);
        Rock(p, o + new Point(96, 48), 66, 58, stone);
        Crystal(p.Iso(3.35, 1.5), Palette.Gold, .9);
        Crystal(p.Iso(.3, 1.75), Palette.Coral, .9);
        void Crystal(Point c, string[] r, double k)
        {
            // The two side shards lean outwards by half their x, and the tall middle one comes
            // last to stand in front. For x = -9, h = 26 and k = .9 the foot is 8.1 left of c and
            // the tip another 4.05 left and 23.4 up.
            foreach (var (x, h, w) in new[] { (-9d, 26d, 7d), (9, 22, 6), (0, 40, 9) })
            {
                Point a = c + new Point(x, 0) * k,
                    t = a + new Point(x * .5, -h) * k;
                p.Path(
                    Round(
                        2,
                        a + new Point(-w, 0) * k,
                        a + new Point(-w, -h * .7) * k,
                        t,
                        a + new Point(w, -h * .66) * k,
                        a + new Point(w, 0) * k
                    ),
                    p.Linear(a - new Point(w, 0), a + new Point(w, 0), r[5], r[4], r[2]),
                    Edge(r, 2)
                );
            }
        }
        Cart(p, 1.68, .7, 4, c =>
        {
            // One item in three is a crystal, and only then is a second number drawn to pick its
            // colour, so the count of random draws depends on the results.
            if (p.Chance.Next(3) == 0)
            {
                Crystal(c + new Point(0, 4), p.Chance.Next(2) == 0 ? Palette.Teal : Palette.Gold, .55);
            }
            else
            {
                Rock(p, c, 18, 15, stone);
            }
        });
        Barrel(p, p.Iso(.75, 1.8), 16, 36, Palette.Wood);
        Crate(p, .5, 2.2, 0, .5, 26);
        Bush(p, p.Iso(3.6, 1.1), 22, 4);
        Bush(p, p.Iso(.5, 3.2), 18, 3);
        foreach (var (a, b) in new[] { (3.1, 1.4), (2.9, .9), (1.3, .6), (1.2, 1.5), (.4, 2), (3.8, 1.7), (.6, 3) })
        {
            p.Tuft(p.Iso(a, b), p.Between(12, 18), Palette.Grass, 7);
        }

        return p;
    }
}
