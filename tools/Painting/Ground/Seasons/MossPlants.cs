/*
 * Draws the plants, pages and furniture of the moss season as vector shapes. The stamp methods
 * hand GroundStamps.Kinds a drawing routine, which works around a centre and mostly uses an index
 * to vary the number or colour of its parts; Oak and Shelf fill one larger picture from a seed.
 * Shapes painted later cover earlier ones, so shadows and undersides come first and the order of
 * calls is part of the look.
 */
namespace BrindleCove.Painting.Ground.Seasons;

/// <summary>What grows where people have stopped dusting: deep moss, ferns, old trees, and shelves among them.</summary>
internal static class MossPlants
{
    /// <summary>
    /// Both ramps run from dark to light, and the drawing code reads up to index 5, so they need
    /// all six steps.
    /// </summary>
    public static readonly string[] Moss = ["#2f5f3c", "#437a3a", "#639a3c", "#86b946", "#b4d65c", "#e0ee8c"],
        Elder = ["#1a4a46", "#22694a", "#38893f", "#67ae3e", "#a2d046", "#e2ef7a"];

    private static readonly string[][] Covers =
    [
        ["#5f2b30", "#a2503c", "#d07a50"], ["#1b5570", "#2a8a90", "#62bdb0"], ["#8a4a24", "#d08a30", "#eec25a"],
        ["#2b3570", "#4c5fa8", "#8698d8"],
        ["#7a2a40", "#bc4a44", "#e08060"],
    ];

    /// <summary>Cushions that one would like to sit down on.</summary>
    public static Stamp[] Cushions() => GroundStamps.Kinds(8, 100, (p, c, i) =>
    {
        // Indices 0, 1 and 2 give two, three and four cushions, set 15 apart from -15 on.
        for (int k = 0; k < 2 + (i % 3); k++)
        {
            Point a = c + new Point((k * 15) - 15 + p.Between(-4, 4), p.Between(-7, 7));
            double w = p.Between(9, 17);
            p.Path(p.Blob(a + new Point(2, 3), w, w * .5, 10, .08), Moss[1], "opacity=\".75\"");
            p.Path(p.Blob(a, w, w * .5, 10, .08), p.Radial(a - new Point(w * .35, w * .3), w * 1.4, Moss[5], Moss[4], Moss[3], Moss[2]));
            for (int d = 0; d < w; d++)
            {
                p.Path(p.Blob(a + new Point(p.Between(-w, w) * .75, p.Between(-w, w) * .32), 1.3, .9, 6), d % 3 == 0 ? Moss[5] : Moss[2],
                    "opacity=\".7\"");
            }
        }
    });

    /// <summary>Pages that the wind has turned once too often.</summary>
    public static Stamp[] Pages() => GroundStamps.Kinds(8, 70, (p, c, i) =>
    {
        for (int k = 0; k < 1 + (i % 3); k++)
        {
            // v is u turned a quarter and flattened: u of (9, 0) gives v of (0, 4.32), so the page
            // lies on the ground instead of facing the viewer.
            Point a = c + new Point((k * 17) - 12 + p.Between(-3, 3), p.Between(-7, 7)),
                u = Point.Polar(p.Between(-.6, .6), 9),
                v = new(-u.Y * .9, u.X * .48);
            string page = Picture.Soft([a - u - v, a + u - v - new Point(0, 1.5), a + u + v, a - u + v + new Point(0, 1)], .22);
            p.Path(page, Palette.Shade, "opacity=\".22\" transform=\"translate(1.6 2.4)\"");
            p.Path(page, p.Linear(a - u - v, a + u + v, "#fffdf2", "#efe3c6"));
            foreach (double t in new[] { -.45, 0, .45 })
            {
                // The third line stops at .1 instead of .65 of the half width, like the end of a
                // paragraph.
                p.Line($"M{a - (u * .65) + (v * t)}L{a + (u * (t > .3 ? .1 : .65)) + (v * t)}", "#b9a58c", 1.1, "opacity=\".8\"");
            }
        }
    });

    public static Stamp[] Fronds() => GroundStamps.Kinds(6, 90, (p, c, _) =>
    {
        // Outer leaves go first, so the middle one, which is also the tallest, covers their feet.
        // The place on the ramp falls from .8 at k = -2 to .44 at k = 2, which keeps the left side
        // lighter.
        foreach (int k in new[] { -2, 2, -1, 1, 0 })
        {
            Point tip = c + new Point(k * 10, -18 + (Math.Abs(k) * 6));
            p.Path(Picture.Leaf(c + new Point(k, 5), tip, 4.4, k * 1.4), Palette.At(Elder, .62 - (k * .09)));
            p.Line($"M{c + new Point(k, 4)}L{Point.Mix(c, tip, .8)}", Elder[5], 1, "opacity=\".5\"");
        }
    });

    public static Stamp[] Mushrooms() => GroundStamps.Kinds(5, 60, (p, c, i) =>
    {
        for (int k = 0; k < 2 + (i % 2); k++)
        {
            Point a = c + new Point((k * 9) - 8, k % 2 * 4);
            double w = p.Between(3.6, 5.6);
            p.Line($"M{a}l0 -5", "#f1dcbc", 2.8);
            // The curve gets only halfway to its control point: for w = 5 that lies at -14, yet
            // the cap tops out at -9. The colour hangs on i, so all mushrooms of one stamp match.
            p.Path($"M{a + new Point(-w, -4)}Q{a + new Point(0, -w - 9)} {a + new Point(w, -4)}Q{a + new Point(0, -2)} {a + new Point(-w, -4)}Z", i % 2 == 0 ? "#d98a58" : "#e9c48a");
            p.Line($"M{a + new Point(-w * .5, -7)}l{w * .5:0.#} -1.6", "#fff0d0", 1.2, "opacity=\".8\"");
        }
    });

    /// <summary>An oak that was here before the first book.</summary>
    public static Picture Oak(int seed)
    {
        var p = new Picture(330, 380, 1, 1, seed) { Anchor = new(165, 350) };
        p.Shadow(new(176, 330), 104, 34);
        string[] bark = ["#3f2c38", "#5e4344", "#82624e", "#a98a62", "#cdb382", "#ecdcae"];
        p.Path(
            "M118 352C136 340 142 306 138 272L112 224L130 214L156 248L164 206L184 206L184 250L212 212L226 224L194 274C192 308 200 338 222 352C206 348 196 358 186 350C172 360 158 352 148 352C138 358 128 350 118 352Z",
            p.Linear(new(130, 0), new(200, 0), bark[4], bark[3], bark[2], bark[1]),
            $"stroke=\"{bark[0]}\" stroke-width=\"2.6\" stroke-linejoin=\"round\"");
        p.Line("M152 330q-4 -30 2 -60M172 336q6 -34 -2 -70M184 318q-4 -20 0 -40", bark[1], 2.4, "opacity=\".7\"");
        p.Path("M134 350C140 330 142 306 140 284C150 296 152 330 150 352Z", Moss[3], "opacity=\".85\"");
        p.Clump(new(166, 226), 78, 30, Elder, 21, -.34);
        foreach (var (x, y, r, s) in new[]
        {
            (248d, 188d, 50d, -.2), (82, 192, 50, -.12), (166, 204, 60, -.18), (256, 136, 48, -.12), (74, 140, 48, -.02),
            (166, 62, 52, .02),
            (216, 92, 54, -.06), (114, 94, 54, .06), (206, 152, 58, -.05), (126, 152, 60, .04), (162, 112, 58, .08),
        })
        {
            p.Clump(new(x + p.Between(-6, 6), y + p.Between(-5, 5)), r, r * .84, Elder, 21, s, 1.1, .42);
        }

        // beards of moss
        foreach (
            var (x, y, l) in new[] { (58d, 206d, 34d), (100, 226, 44), (140, 232, 30), (206, 230, 40), (246, 222, 34), (274, 196, 26) })
        {
            for (int k = -1; k < 2; k++)
            {
                Point a = new(x + (k * 6), y - 8 + p.Between(-4, 4));
                // Beards lighten to the left, both within a bunch and over the tree: .82 for the
                // first strand at x = 58, .41 for the last at x = 274.
                p.Path(Picture.Leaf(a, a + new Point(p.Between(-3, 3), l * p.Between(.7, 1.1)), 4),
                    Palette.At(Moss, .62 - (k * .12) - ((x - 160) * .0008)));
            }
        }

        p.Tuft(new(118, 354), 16, Moss);
        p.Tuft(new(212, 355), 15, Moss);
        return p;
    }

    /// <summary>A bookcase that has taken root; the moss has read up to the second row.</summary>
    public static Picture Shelf(int seed)
    {
        var p = new Picture(200, 260, 1, 1, seed) { Anchor = new(100, 236) };
        p.Shadow(new(108, 222), 62, 22);
        string[] wood = ["#44302f", "#6a4a3c", "#93704e", "#b8946a", "#d8b98a", "#f2dfb4"];
        double lean = p.Between(-12, 12);
        // Front left, front right and back right corner on the ground. Adding the same 'up' to
        // each keeps the sides parallel however the case leans.
        Point a = new(52, 212),
            b = new(134, 240),
            e = new(156, 226),
            up = new(lean, -146);
        p.Path(Picture.Poly(b + up, e + up, e, b), p.Linear(b, e, wood[2], wood[1]),
            $"stroke=\"{wood[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\"");
        p.Path(Picture.Poly(a + up, b + up, b, a), p.Linear(a + up, b, "#54404c", "#382838"),
            $"stroke=\"{wood[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\"");
        // Corners of the front, clockwise from the top left; Quad is given the share across, then
        // the share downwards.
        Point[] q = [a + up, b + up, b, a];
        for (int row = 2; row >= 0; row--)
        {
            // Feet lie at .96, .655 and .35. Books are at most .24 high and rows .305 apart, so
            // none reaches the shelf above.
            double foot = .35 + (row * .305);
            for (double u = .08; u < .9;)
            {
                double w = p.Between(.085, .13),
                    top = foot - p.Between(.17, .24);
                // About one slot in six stays empty; u still moves on, which leaves a visible gap.
                if (p.Chance.Next(6) > 0)
                {
                    string[] cover = Covers[p.Chance.Next(Covers.Length)];
                    Point l = p.Quad(q, u, top),
                        r = p.Quad(q, u + w - .01, top),
                        s = p.Quad(q, u + w - .01, foot),
                        t = p.Quad(q, u, foot);
                    p.Path(Picture.Poly(l, r, s, t), p.Linear(l, r, cover[2], cover[1], cover[0]));
                    p.Line($"M{Point.Mix(l, t, .24)}L{Point.Mix(r, s, .24)}", "#f0cf7a", 1.3, "opacity=\".8\"");
                }

                u += w;
            }

            p.Beam(p.Quad(q, .02, foot + .01), p.Quad(q, .98, foot + .01), 6, wood, .6);
        }

        // Posts come after the rows because the last book may run slightly past the side, up to
        // about 1.02, and the right post covers that edge.
        p.Beam(q[0], q[3], 9, wood, .68);
        p.Beam(q[1], q[2], 9, wood, .54);
        Point m = Point.Mix(q[0], e + up, .5);
        p.Clump(m + new Point(22, 0), 34, 15, Elder, 13, -.04, 1.1, .45);
        p.Clump(m + new Point(-18, -6), 38, 17, Elder, 13, .12, 1.1, .45);
        for (int i = 0; i < 7; i++)
        {
            // The tufts follow the foot of the case: y goes from 218 to 244 along the front, then
            // to 246 and back to 244 round the corner.
            p.Tuft(new(46 + (i * 18), 218 + (i < 5 ? i * 6.5 : 38 - (i * 2))), p.Between(13, 19), Moss, 8);
        }

        return p;
    }
}
