/*
 * Paints four craft buildings with their tools and goods, and returns a new Picture for the key
 * that is asked for. Two scenes let House do walls and roof and add details through its callbacks;
 * the other two are open sheds built by hand from two rear walls, contents, posts and a Saddle
 * roof, in that order. The helpers Anvil, Kiln, Blade and Spool draw a single object at a given
 * point and keep nothing. Order of calls decides what is in front, so the yard items come after
 * the building they stand before.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Village.VillageKit;

namespace BrindleCove.ArtBrush.Village;

/// <summary>Forge, pottery, sawmill and spinnery.</summary>
public static class VillageWorkshops
{
    /// <summary>
    /// Adding a scene takes a private method that returns a Picture and one entry here.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["forge"] = Forge,
        ["pottery"] = Pottery,
        ["sawmill"] = Sawmill,
        ["spinnery"] = Spinnery,
    };

    private static Picture Forge()
    {
        var p = new Picture(640, 580, 4, 4, 73) { Anchor = new(320, 540) };
        Plan h = new(.9, 3.3, 1.3, 3.4, 132, 238, 132);
        // Precedes the house so that the roof covers the lower part of the shaft.
        Chimney(p, 2.35, 2.85, 150, 322, Palette.Stone, .62, true);
        House(
            p,
            h,
            Slate,
            Blend(Palette.Stone, Palette.Cream, .2),
            (q, t) => p.Masonry(q, 5, 6, Blend(Palette.Stone, Palette.Cream, .2), t - .04),
            (l, r) =>
            {
                // The opening is placed in fractions of the left wall: 16 to 86 percent across,
                // and from 30 percent down to the ground. It therefore follows the wall when the
                // plan changes.
                Point a = p.Quad(l, .16, .3),
                    b = p.Quad(l, .86, .3),
                    c = p.Quad(l, .86, 1),
                    d = p.Quad(l, .16, 1);
                string hole = Picture.Poly(a, b, c, d);
                // The wide edge goes down first and the 11 wide stroke of the next path on top of
                // it, which leaves a darker rim around the timber frame.
                p.Path(hole, Palette.Wood[0], Edge(Palette.Wood, 15));
                p.Path(
                    hole,
                    p.Linear(a, c, "#3a2438", "#7a3a30"),
                    $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"11\" stroke-linejoin=\"round\""
                );
                // The glow is 90 wide and would spill over the wall, so everything inside the
                // workshop is clipped to the opening.
                p.Clip(hole, () =>
                {
                    Point f = p.Quad(l, .62, .86);
                    p.Path(p.Blob(f, 90, 74), p.Radial(f, 90, "#fff0a0@0.95", "#ff9d2e@0.7", "#d8432b@0"));
                    // The hearth is a leaning four-cornered wall around f, falling 26 from left to
                    // right along its upper edge to match the slope of the left wall.
                    p.Masonry(
                        [f + new Point(-32, -42), f + new Point(30, -16), f + new Point(30, 40), f + new Point(-32, 10)],
                        3,
                        3,
                        Palette.Stone,
                        .36
                    );
                    p.Path(
                        $"M{f + new Point(-18, 10)}C{f + new Point(-18, -30)} {f + new Point(18, -16)} {f + new Point(18, 26)}Z",
                        p.Radial(f + new Point(0, 8), 28, "#ffffff", "#ffe36a", "#ff8a2a"),
                        Edge(Palette.Stone, 3)
                    );
                    // Tools hang at 22 to 38 percent of the wall width, left of the hearth, which
                    // is centred at 62 percent.
                    foreach (double x in new[] { .22, .3, .38 })
                    {
                        Point t = p.Quad(l, x, .36);
                        p.Line($"M{t}l0 30", Palette.Stone[3], 4);
                        p.Path(p.Blob(t + new Point(0, 32), 5, 6, 7), Palette.Stone[4], Edge(Palette.Stone, 1.6));
                    }
                });
                Window(p, r, .42, .64, .42, .76, Glass.Lit, Palette.Wood, true);
                // The corner post comes after the opening so that its edge covers the end of the
                // frame.
                p.Beam(l[1], l[2], 11, Palette.Wood, .56);
            },
            (g, c) => { }
        );
        // horseshoe on the gable
        Point s = p.Iso(.86, 2.35, 178);
        // An open curve whose ends both point down. The right end is 14 higher than the left, so
        // the shoe follows the slope of the right wall.
        string shoe = $"M{s + new Point(-12, 16)}C{s + new Point(-26, -20)} {s + new Point(20, -38)} {s + new Point(17, 2)}";
        p.Line(shoe, Palette.Gold[0], 14);
        p.Line(shoe, Palette.Gold[3], 9.5);
        // The highlight is the same curve moved up and left by the transform, which keeps it
        // parallel to the metal.
        p.Line(shoe, Palette.Gold[5], 2.6, "transform=\"translate(-1.5 -2)\"");
        Anvil(p, p.Iso(1.35, .72));
        Barrel(p, p.Iso(.72, .95), 18, 38, Palette.Wood, "#45b8d8");
        Barrel(p, p.Iso(3.6, 1.1), 17, 34, Palette.Wood, Palette.Stone[0]);
        // Six lumps heaped on the barrel just drawn, hence the same a and b. They lie 36 to 42
        // above its foot, where the barrel is 34 high, so a taller barrel needs a new offset here.
        for (int i = 0; i < 6; i++)
        {
            Rock(p, p.Iso(3.6, 1.1) + new Point(p.Between(-9, 9), -36 - p.Between(0, 6)), 13, 10, Slate);
        }

        Crate(p, .3, 3, 0, .44, 24, c => p.Path(p.Blob(c, 7, 4), Palette.Gold[3], Edge(Palette.Gold, 1.4)));
        Bush(p, p.Iso(3.75, .8) - new Point(16, 0), 18, 3);
        Foot(p, .85, 3.3, 1.25, 3.4, 12);
        return p;
    }

    /// <summary>
    /// Stacks three things on c: a stump 26 high, the metal block measured from t at 28, and the
    /// glowing bar with a hammer on top. The foot of the block reaches down to between 26 and 24,
    /// so no gap shows on the stump.
    /// </summary>
    private static void Anvil(Picture p, Point c)
    {
        p.Path(p.Blob(c + new Point(10, 3), 40, 15), Palette.Shade, $"opacity=\".35\" {p.Blur(3)}");
        p.Path(
            $"M{c + new Point(-20, -2)}L{c + new Point(-18, -26)}L{c + new Point(18, -26)}L{c + new Point(20, -2)}Q{c + new Point(0, 12)} {c + new Point(-20, -2)}Z",
            p.Linear(c - new Point(20, 0), c + new Point(20, 0), Palette.Wood[4], Palette.Wood[3], Palette.Wood[1]),
            Edge(Palette.Wood, 2.4)
        );
        Point t = c - new Point(0, 28);
        p.Path(
            $"M{t + new Point(-14, 2)}L{t + new Point(-9, -9)}L{t + new Point(-14, -14)}L{t + new Point(-42, -22)}Q{t + new Point(-20, -28)}"
                + $" {t + new Point(-12, -28)}L{t + new Point(26, -24)}L{t + new Point(26, -12)}L{t + new Point(12, -9)}L{t + new Point(16, 4)}Z",
            p.Linear(t - new Point(0, 28), t + new Point(6, 4), Palette.Stone[4], Palette.Stone[2], Palette.Stone[1]),
            Edge(Palette.Stone, 2.8)
        );
        p.Line($"M{t + new Point(-34, -22)}L{t + new Point(24, -21)}", "#ffffff", 3, "opacity=\".7\"");
        // The hot bar is a wide stroke with a thinner, lighter one 1 higher, so the heat seems to
        // come from its core.
        p.Line($"M{t + new Point(-8, -27)}L{t + new Point(16, -25)}", "#ff8a2a", 7);
        p.Line($"M{t + new Point(-8, -28)}L{t + new Point(16, -26)}", "#fff0a0", 3);
        p.Beam(t + new Point(2, -34), t + new Point(38, -46), 6, Palette.Wood, .72);
        p.Path(
            Round(3, t + new Point(-10, -44), t + new Point(6, -44), t + new Point(7, -28), t + new Point(-9, -28)),
            Palette.Stone[2],
            Edge(Palette.Stone, 2.4)
        );
    }

    private static Picture Pottery()
    {
        var p = new Picture(640, 520, 4, 4, 74) { Anchor = new(320, 480) };
        BoxShadow(p, .7, 3.4, 1.6, 3.5, 120);
        p.Path(p.Blob(p.Iso(1.7, 1.5), 150, 62), Palette.Sand[2], $"opacity=\".6\" {p.Blur(8)}");
        // The floor reaches .1 past the posts on all sides, so the posts do not stand on its very
        // edge.
        p.Boards(p.Top(1.4, 3.6, 1.65, 3.6, 4), 10, Palette.Wood, .6);
        // open shed behind, the kiln in front of it
        const double a0 = 1.5,
            a1 = 3.5,
            b0 = 1.75,
            b1 = 3.5;
        // The two far walls only; the near sides stay open so the shelves can be seen. The corner
        // order is two upper points, then the two lower ones going back.
        Point[] wall = [p.Iso(a1, b0, 120), p.Iso(a1, b1, 120), p.Iso(a1, b1), p.Iso(a1, b0)];
        p.Boards(wall, 9, Palette.Wood, .4);
        p.Boards([p.Iso(a1, b1, 120), p.Iso(a0, b1, 120), p.Iso(a0, b1), p.Iso(a1, b1)], 10, Palette.Wood, .32);
        foreach (double z in new[] { 34d, 72 })
        {
            p.Beam(p.Iso(a1 - .1, b1 - .12, z), p.Iso(a0 + .1, b1 - .12, z), 7, Palette.Wood, .6);
            // Pots step from the far end, a = 3.22, to a = 1.78. Body colour repeats after three
            // and trim after two, so five in a row give five different pairs; a seventh pot would
            // be the first to repeat one.
            for (int i = 0; i < 5; i++)
            {
                Pot(
                    p,
                    p.Iso(a1 - .28 - i * .36, b1 - .16, z + 4),
                    .74,
                    i % 3 == 0 ? Palette.Teal
                        : i % 3 == 1 ? Clay
                        : Palette.Gold,
                    i % 2 == 0 ? Palette.Cream : Palette.Coral
                );
            }
        }
        // The rear corner a1, b1 gets no post because the walls already meet there. The posts are
        // 122 high and the roof starts at 118, so their tops are covered.
        foreach (var (a, b) in new[] { (a1, b0), (a0, b1), (a0, b0) })
        {
            Post(p, p.Iso(a, b), 122, 12, Palette.Wood);
        }

        // The roof ranges from 118 to 196, and the gable lambda ignores its own argument and
        // builds the face from the same two numbers. Change them in both places, or the boards
        // will no longer fill the gable.
        Saddle(
            p,
            a0,
            a1,
            b0,
            b1,
            118,
            196,
            .28,
            Clay,
            Palette.Wood,
            7,
            q => p.Shingles(q, 6, 9, Clay, .6, 9),
            g => p.Boards(p.FaceR(b0, b1, a0, 118, 196), 7, Palette.Cream, .56)
        );
        Kiln(p, p.Iso(.85, 2.75), .86);
        // Base of a potter's wheel. Pairs of equal discs, 7 or 4 apart, give the plates their
        // thickness; the shaft runs between them, and the pot stands at 44, the height of the
        // upper plate.
        Point w = p.Iso(2.6, 1.05);
        p.Path(p.Blob(w + new Point(8, 3), 40, 16), Palette.Shade, $"opacity=\".35\" {p.Blur(3)}");
        p.Path(p.Blob(w, 34, 15, 12, 0), Palette.Wood[1], Edge(Palette.Wood, 2.4));
        p.Path(p.Blob(w - new Point(0, 7), 34, 15, 12, 0), Palette.Wood[3], Edge(Palette.Wood, 2.4));
        p.Beam(w - new Point(0, 8), w - new Point(0, 42), 12, Palette.Wood, .5);
        p.Path(p.Blob(w - new Point(0, 40), 22, 10, 12, 0), Palette.Wood[2], Edge(Palette.Wood, 2.4));
        p.Path(p.Blob(w - new Point(0, 44), 22, 10, 12, 0), Palette.Wood[4], Edge(Palette.Wood, 2));
        Pot(p, w - new Point(0, 44), 1.1, Clay, Palette.Cream);
        Pot(p, p.Iso(.75, .75), 1.5, Palette.Teal, Palette.Cream);
        Pot(p, p.Iso(1.15, .6), 1.1, Palette.Coral, Palette.Gold);
        Pot(p, p.Iso(.5, 1.15), 1.05, Palette.Gold, Palette.Coral);
        Crate(p, 3.35, .75, 0, .5, 20, c => p.Path(p.Blob(c, 11, 7), Clay[3], Edge(Clay, 1.4)));
        Bush(p, p.Iso(3.9, 1.35), 22, 4);
        Bush(p, p.Iso(.3, 3.5), 20, 4);
        foreach (var (a, b) in new[] { (3.2, .55), (1.7, .45), (.2, .9), (.1, 1.9), (.1, 2.6) })
        {
            p.Tuft(p.Iso(a, b), p.Between(11, 16), Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>
    /// Draws the kiln at the origin and lets the group move and scale it, so outlines shrink along
    /// with the shape. At k = .86 the 158 high dome comes out about 136 high.
    /// </summary>
    private static void Kiln(Picture p, Point at, double k) =>
        p.Group($"transform=\"translate({at}) scale({k})\"", () => Kiln(p, new Point()));

    /// <summary>
    /// Paints from the ground up: shadow, dome, scattered bricks, glowing top, fire door with pots,
    /// and smoke. Offsets are unscaled; use the overload with k for another size.
    /// </summary>
    private static void Kiln(Picture p, Point c)
    {
        p.Path(p.Blob(c + new Point(26, 8), 100, 40), Palette.Shade, $"opacity=\".35\" {p.Blur(5)}");
        // The outline is 164 wide at the base and 32 at the top. The last curve has its control
        // point 50 below c, but bulges only to 22, half way between that and the sides at -6,
        // giving a round foot.
        string dome =
            $"M{c + new Point(-82, -6)}C{c + new Point(-86, -96)} {c + new Point(-44, -146)}"
            + $" {c + new Point(-16, -158)}L{c + new Point(16, -158)}C{c + new Point(44, -146)} {c + new Point(86, -96)} {c + new Point(82, -6)}Q{c + new Point(0, 50)}"
            + $" {c + new Point(-82, -6)}Z";
        p.Path(dome, p.Radial(c + new Point(-30, -100), 150, Clay[5], Clay[4], Clay[3], Clay[2], Clay[1]), Edge(Clay, 3.4));
        p.Clip(dome, () =>
        {
            for (int row = 0; row < 9; row++)
            {
                for (int i = 0; i < 11; i++)
                {
                    // Angle t sweeps half a circle from left to right, and odd rows shift by half
                    // a brick. The radius shrinks upwards with the dome: 84 in row 0, about 56 in
                    // row 8. Max keeps the root valid if rows were added beyond 10.
                    double t = Math.PI * (i + row % 2 * .5) / 11,
                        r = 84 * Math.Sqrt(Math.Max(0, 1 - Math.Pow(row / 10.5, 2.2)));
                    // Multiplying the sine by .44 flattens the circle, so the middle of a row
                    // hangs lower than its ends, and each row sits 17 above the last.
                    Point b = c + new Point(-Math.Cos(t) * r, Math.Sin(t) * r * .44 - 8 - row * 17);
                    // About one brick in three is painted; the rest leave the dome bare, so the
                    // wall reads as plaster with bricks showing through.
                    if (p.Chance.Next(3) > 0)
                    {
                        continue;
                    }

                    p.Path(
                        Round(4, b + new Point(-10, -6), b + new Point(10, -6), b + new Point(10, 6), b + new Point(-10, 6)),
                        Palette.At(Clay, .66 - i * .04 + p.Between(-.06, .06)),
                        $"stroke=\"{Clay[1]}\" stroke-width=\"1.4\" opacity=\".8\""
                    );
                }
            }
        });
        p.Path(p.Blob(c - new Point(0, 158), 17, 6, 10, 0), "#ff9d2e", Edge(Clay, 3));
        Point m = c + new Point(-18, 8);
        string door = $"M{m + new Point(-28, 6)}C{m + new Point(-30, -62)} {m + new Point(30, -58)} {m + new Point(28, 12)}Z";
        // The 17 wide edge goes under the 12 wide stroke of the fire, which leaves a rim on the
        // stone arch.
        p.Path(door, Palette.Stone[0], Edge(Palette.Stone, 17));
        p.Path(
            door,
            p.Radial(m + new Point(0, 0), 44, "#ffffff", "#ffe36a", "#ff8a2a", "#b53a2c"),
            $"stroke=\"{Palette.Stone[4]}\" stroke-width=\"12\" stroke-linejoin=\"round\""
        );
        foreach (double x in new[] { -12d, 10 })
        {
            Pot(p, m + new Point(x, 8), .6, Palette.Coral, Palette.Gold);
        }

        // Puffs rise and drift to the right while they grow from 11 to 19 and fade from .7 to .3.
        foreach (var (x, y, r, o) in new[] { (4d, -176d, 11d, .7), (14, -196, 15, .5), (30, -218, 19, .3) })
        {
            p.Path(p.Blob(c + new Point(x, y), r, r * .85), "#ffffff", $"opacity=\"{o}\"");
        }
    }

    private static Picture Sawmill()
    {
        var p = new Picture(680, 540, 4, 4, 75) { Anchor = new(340, 500) };
        // Footprint of the shed and its wall height H. Floor, walls, posts, braces and roof use
        // these names, but the blade on the gable and the bench have their own numbers.
        const double a0 = .9,
            a1 = 3.5,
            b0 = 1.25,
            b1 = 3.4,
            H = 138;
        BoxShadow(p, a0, a1, b0, b1, 140);
        p.Boards(p.Top(a0 - .1, a1 + .1, b0 - .1, b1 + .1, 6), 10, Palette.Wood, .62);
        p.Boards([p.Iso(a1, b0, H), p.Iso(a1, b1, H), p.Iso(a1, b1, 6), p.Iso(a1, b0, 6)], 9, Palette.Wood, .42);
        p.Boards([p.Iso(a1, b1, H), p.Iso(a0, b1, H), p.Iso(a0, b1, 6), p.Iso(a1, b1, 6)], 11, Palette.Wood, .33);
        // the bench with blade and log
        Box(p, 1.3, 3.2, 1.85, 2.5, 6, 42, (q, t) => p.Boards(q, 3, Palette.Wood, t - .06, true));
        // Centre of the blade. The bench top is at 42, so the lower part of the blade overlaps the
        // bench, and the log drawn next covers part of the blade in turn.
        Point s = p.Iso(2.05, 2.1, 50);
        Blade(p, s, 34);
        p.Beam(p.Iso(3.35, 1.95, 56), p.Iso(2.25, 1.95, 56), 24, Palette.Wood, .46);
        // Same point as the near end of the log above; the two rings on it form the sawn face.
        Point cut = p.Iso(2.25, 1.95, 56);
        p.Path(p.Blob(cut, 9, 12.5, 10, 0), Palette.Wood[5], Edge(Palette.Wood, 2));
        p.Path(p.Blob(cut, 4.6, 6.5, 8, 0), "none", $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"1.8\"");
        Straw(p, p.Iso(1.6, 1.55, 7), 26, Palette.Wood);
        foreach (var (a, b) in new[] { (a1, b0), (a0, b1), (2.2, b0), (a0, b0) })
        {
            Post(p, p.Iso(a, b), H, 14, Palette.Wood, .58);
        }

        // Braces climb from 30 below the wall height at a corner post to 2 below it, .4 further
        // in, where the roof begins.
        p.Beam(p.Iso(a1, b0, H - 30), p.Iso(a1 - .4, b0, H - 2), 8, Palette.Wood, .6);
        p.Beam(p.Iso(a0, b0, H - 30), p.Iso(a0 + .4, b0, H - 2), 8, Palette.Wood, .64);
        string[] roof = Blend(Palette.Wood, Palette.Gold, .22);
        Saddle(
            p,
            a0,
            a1,
            b0,
            b1,
            H - 2,
            234,
            .32,
            Palette.Teal,
            Palette.Wood,
            8,
            q => p.Shingles(q, 6, 9, roof, .56, 4),
            g => p.Boards(p.FaceR(b0, b1, a0, H - 2, 234), 9, Palette.Wood, .54)
        );
        // The sign is the same saw blade as on the bench, only smaller. It sits at a = .86, just
        // in front of the gable at .9, and near the middle of its width.
        Blade(p, p.Iso(.86, 2.3, 172), 27);
        // logs on the right, sawn boards in front
        foreach (var (b, z) in new[] { (3.25, 11d), (2.85, 11), (2.45, 11), (3.05, 31), (2.65, 31), (2.85, 50) })
        {
            // A pile of three, two and one logs, listed layer by layer from the bottom and from
            // the back within a layer. Upper logs sit half a step of .4 to the side, and layers
            // rise by 20 and 19 where a log is 23 thick, so they appear to rest in the hollows.
            Point x = p.Iso(.72, b, z),
                y = p.Iso(.1, b, z);
            p.Beam(x, y, 23, Palette.Wood, .4);
            p.Path(p.Blob(y, 10, 12, 10, .02), Palette.Wood[4], Edge(Palette.Wood, 2.2));
            p.Path(p.Blob(y, 5.5, 6.8, 9, .03), "none", $"stroke=\"{Palette.Wood[2]}\" stroke-width=\"1.8\"");
        }
        for (int i = 0; i < 5; i++)
        {
            // The farther board of a layer comes first. Boards are .27 wide at a step of .3,
            // layers rise by 8, and odd layers shift by .04: for i = 1 and k = 1, b is .84 and z
            // is 14.
            for (int k = 1; k >= 0; k--)
            {
                double b = .5 + k * .3 + i % 2 * .04,
                    z = 6 + i * 8;
                Plank(
                    p,
                    [p.Iso(3.1, b, z), p.Iso(3.1, b + .27, z), p.Iso(1.7, b + .27, z), p.Iso(1.7, b, z)],
                    Palette.Wood,
                    .78 + p.Between(-.06, .06),
                    7,
                    false
                );
            }
        }

        Point h = p.Iso(.85, .6);
        p.Path(p.Blob(h + new Point(8, 3), 36, 14), Palette.Shade, $"opacity=\".35\" {p.Blur(3)}"); // chopping block
        p.Path(
            $"M{h + new Point(-22, -26)}L{h + new Point(-25, 0)}Q{h + new Point(0, 16)} {h + new Point(25, 0)}L{h + new Point(22, -26)}Z",
            p.Linear(h - new Point(24, 0), h + new Point(24, 0), Palette.Wood[3], Palette.Wood[2], Palette.Wood[1]),
            Edge(Palette.Wood, 2.4)
        );
        p.Path(p.Blob(h - new Point(0, 27), 22, 10, 12, .02), Palette.Wood[5], Edge(Palette.Wood, 2.2));
        p.Path(p.Blob(h - new Point(0, 27), 11, 5, 10, .03), "none", $"stroke=\"{Palette.Wood[3]}\" stroke-width=\"2\"");
        p.Beam(h + new Point(6, -32), h + new Point(46, -62), 7, Palette.Coral, .6);
        // The axe head follows its handle so that it covers the end, and its lowest corner touches
        // the top of the block.
        p.Path(
            Round(3, h + new Point(-8, -32), h + new Point(6, -46), h + new Point(18, -40), h + new Point(4, -26)),
            p.Linear(h + new Point(-8, -32), h + new Point(16, -40), "#ffffff", Palette.Stone[3], Palette.Stone[1]),
            Edge(Palette.Stone, 2.4)
        );
        Bush(p, p.Iso(3.8, 1), 21, 4);
        Bush(p, p.Iso(.3, 1.6), 17, 4);
        Foot(p, .8, 3.6, 1.15, 3.4, 12);
        return p;
    }

    private static void Blade(Picture p, Point c, double r)
    {
        // Eighteen pairs of points, one outside the radius and one inside it. For r = 34 they lie
        // at 38.1 and 31.6. The inner one follows after .12 of a turn in radians where a full
        // tooth takes .35, so one flank is short and steep. Select then narrows x and lifts the
        // right side, to match a wall facing right.
        var teeth = Enumerable
            .Range(0, 18)
            .SelectMany(i => new[] { Point.Polar(i * Math.Tau / 18, r * 1.12), Point.Polar(i * Math.Tau / 18 + .12, r * .93) })
            .Select(v => c + new Point(v.X * .86, v.Y - v.X * .34));
        p.Path(
            Picture.Poly([.. teeth]),
            p.Linear(c - new Point(r, r), c + new Point(r, r), "#ffffff", Palette.Stone[4], Palette.Stone[2]),
            Edge(Palette.Stone, 2.6)
        );
        p.Path(p.Blob(c, r * .3, r * .34, 9, 0), Palette.Coral[3], Edge(Palette.Coral, 2));
        p.Path(p.Blob(c, r * .1, r * .11, 7, 0), Palette.Gold[4]);
    }

    private static Picture Spinnery()
    {
        var p = new Picture(680, 560, 4, 4, 76) { Anchor = new(340, 520) };
        Plan h = new(1.1, 3.5, 1.5, 3.5, 146, 256, 30);
        string[] roof = Blend(Palette.Cream, Palette.Gold, .2);
        House(
            p,
            h,
            roof,
            Palette.Stone,
            (q, t) => p.Boards(q, 11, Clay, t - .14),
            (l, r) =>
            {
                // The near corner comes last again, since both walls end there.
                foreach (var (x, y) in new[] { (l[0], l[3]), (r[1], r[2]), (l[1], l[2]) })
                {
                    p.Beam(x, y, 11, Palette.Cream, .8);
                }

                Window(p, l, .1, .3, .42, .7, Glass.Lit, Palette.Cream);
                // The box reaches .03 of the wall past the window on both sides and hangs at .78,
                // below its lower edge at .7. These are separate numbers, so a moved window needs
                // its box moved too.
                FlowerBox(p, p.Quad(l, .07, .78), p.Quad(l, .33, .78));
                Window(p, l, .68, .88, .42, .7, Glass.Lit, Palette.Cream);
                FlowerBox(p, p.Quad(l, .65, .78), p.Quad(l, .91, .78));
                Door(p, l, .41, .57, .46, .98, Palette.Teal, Palette.Cream);
            },
            (g, c) => { }
        );
        // the great wheel on the gable
        Point s = p.Iso(1.02, 2.5, 118);
        // Like the crane wheel's function, but the sideways part is subtracted: At(0, 50) is 43
        // right and 21.5 up. The wheel thus leans with the right wall and not the left.
        Point At(double t, double r) => s + new Point(Math.Cos(t) * r * .86, Math.Sin(t) * r - Math.Cos(t) * r * .43);
        string ring = Picture.Soft([.. Enumerable.Range(0, 20).Select(i => At(i * Math.Tau / 20, 50))]);
        // Spokes stop at 48, inside the rim at 50, so the strokes of the rim hide their ends.
        for (int i = 0; i < 8; i++)
        {
            p.Beam(At(i * Math.Tau / 8, 4), At(i * Math.Tau / 8, 48), 6, Palette.Wood, .62);
        }

        p.Line(ring, Palette.Wood[0], 13);
        p.Line(ring, Palette.Wood[3], 9.5);
        p.Line(ring, Palette.Coral[3], 3.6);
        p.Path(
            p.Blob(s, 9, 10, 9, 0),
            p.Radial(s - new Point(2, 3), 12, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            Edge(Palette.Gold, 2.2)
        );
        Point sp = p.Iso(.62, 3.15, 34);
        // The thread leaves the rim and ends at sp. The spool is then placed 20 below that point
        // and reaches 42 above its own foot, so it covers the end of the thread.
        p.Line($"M{At(.9, 50)}L{sp}", Palette.Coral[3], 2.6);
        Spool(p, sp + new Point(0, 20), 1.4, Palette.Coral);
        Bush(p, p.Iso(3.85, 1.75), 22, 4);
        Foot(p, 1, 3.5, 1.45, 3.5, 12);
        // cloth drying in front
        Point p0 = p.Iso(3.75, .5),
            p1 = p.Iso(2.1, .5),
            p2 = p.Iso(.45, .5);
        foreach (var (a, b) in new[] { (3.7, .4), (2.2, .4), (.4, .4), (1.2, .5), (3, .5) })
        {
            p.Tuft(p.Iso(a, b), p.Between(11, 16), Palette.Grass, 7);
        }

        foreach (Point f in new[] { p0, p1, p2 })
        {
            Post(p, f, 92, 11, Palette.Wood);
        }

        // Lifts a foot point to the line, 6 below the top of the 92 high posts.
        Point u = new(0, -86);
        Rope(p, 3, p0 + u, p1 + u, p2 + u);
        foreach (var (from, to, t0, t1, ramp, other) in new[]
            {
                (p0, p1, .1, .46, Palette.Teal, Palette.Cream),
                (p0, p1, .54, .9, Palette.Gold, Palette.Coral),
                (p1, p2, .12, .5, Palette.Coral, Palette.Cream),
                (p1, p2, .58, .9, Palette.Cream, Palette.Teal),
            }
        )
        {
            // Finds the point on the line at fraction t with a sag of its own: 6 at t = .1 and
            // 16.8 at the middle. Nothing is read back from Rope, so if the rope is hung
            // differently, this has to be adjusted to fit.
            Point Top(double t) => Point.Mix(from, to, t) + u + new Point(0, 42 * t * (1 - t) * 1.6);
            Point a = Top(t0),
                b = Top(t1);
            // The upper edge goes from a to b, then the outline returns along a wavy hem about 54
            // lower. The sides bend left by 5 or 6, as if moved by wind.
            string d =
                $"M{a}Q{Point.Mix(a, b, .5) + new Point(0, 4)} {b}Q{b + new Point(-5, 26)} {b + new Point(2, 54)}Q{Point.Mix(a, b, .7) + new Point(0, 66)}"
                + $" {Point.Mix(a, b, .5) + new Point(0, 53)}Q{Point.Mix(a, b, .25) + new Point(0, 42)} {a + new Point(2, 54)}Q{a + new Point(-6, 26)} {a}Z";
            p.Path(d, p.Linear(a, b, ramp[4], ramp[3], ramp[4], ramp[2]), Edge(ramp, 2.2));
            // The stripe starts and ends 4 outside the cloth, and the clip cuts it at the bent
            // sides.
            p.Clip(d, () =>
                p.Line(
                    $"M{a + new Point(-4, 38)}Q{Point.Mix(a, b, .3) + new Point(0, 30)} {Point.Mix(a, b, .5) + new Point(0, 40)}T{b + new Point(4, 40)}",
                    other[4],
                    7
                )
            );
            // Pegs come after the cloth so they grip it from the front, from 5 above the line to 7
            // below.
            foreach (Point c in new[] { a, b })
            {
                p.Path(
                    Round(1, c + new Point(-2.5, -5), c + new Point(2.5, -5), c + new Point(2.5, 7), c + new Point(-2.5, 7)),
                    Palette.Wood[4],
                    Edge(Palette.Wood, 1.2)
                );
            }
        }
        Spool(p, p.Iso(.45, 2.3), 1.2, Palette.Teal);
        Spool(p, p.Iso(.5, 1.85), 1, Palette.Gold);
        Bush(p, p.Iso(.7, 3.65), 18, 4);
        return p;
    }

    /// <summary>
    /// The size k multiplies only the offsets and radii, never the outline widths, so small and
    /// large spools keep equally strong lines. The kiln, scaled by a transform, behaves
    /// differently.
    /// </summary>
    private static void Spool(Picture p, Point c, double k, string[] yarn)
    {
        p.Path(p.Blob(c + new Point(5, 0), 18 * k, 7 * k), Palette.Shade, "opacity=\".3\"");
        p.Path(p.Blob(c - new Point(0, 2) * k, 14 * k, 6 * k, 10, 0), Palette.Wood[3], Edge(Palette.Wood, 2));
        p.Path(
            $"M{c + new Point(-11, -4) * k}Q{c + new Point(-14, -16) * k} {c + new Point(-10, -28) * k}L{c + new Point(10, -28) * k}Q{c + new Point(14, -16) * k}"
                + $" {c + new Point(11, -4) * k}Q{c + new Point(0, 1) * k} {c + new Point(-11, -4) * k}Z",
            p.Linear(c - new Point(12, 0) * k, c + new Point(12, 0) * k, yarn[4], yarn[3], yarn[1]),
            Edge(yarn, 2)
        );
        // Four windings 5 apart, from 8 to 23 above the foot before scaling, which keeps them
        // between the lower and upper ends of the yarn.
        for (int i = 0; i < 4; i++)
        {
            p.Line(
                $"M{c + new Point(-11, -8 - i * 5) * k}Q{c + new Point(0, -3 - i * 5) * k} {c + new Point(11, -9 - i * 5) * k}",
                yarn[2],
                1.6,
                "opacity=\".7\""
            );
        }

        p.Path(p.Blob(c - new Point(0, 30) * k, 13 * k, 5.5 * k, 10, 0), Palette.Wood[4], Edge(Palette.Wood, 2));
    }
}
