/*
 * Draws the empty bed and, as separate pictures, three stages of wheat. Bed builds a wooden frame,
 * fills it with soil and ridges, and clips all earth to the inside of the frame. Wheat sets plants
 * in a square grid, far rows first, so that near plants cover those behind them. Both place things
 * with Iso in cells, where a and b run from 0 at the near corner, and shift them in pixels.
 */
namespace BrindleCove.ArtBrush.Farm;

/// <summary>A garden bed and the wheat in it.</summary>
public static class Beds
{
    /// <summary>
    /// Catalogue runs these brushes in parallel, so each call makes its own Picture and shares
    /// nothing that it changes.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["farm-bed"] = () => Bed(),
        ["garden-bed"] = () => Bed(size: 2),
        ["wheat-1"] = () => Wheat(1),
        ["wheat-2"] = () => Wheat(2),
        ["wheat-3"] = () => Wheat(3),
    };

    /// <param name="seed">Scatters the crumbs.</param>
    /// <param name="size">Cells along each side.</param>
    public static Picture Bed(int seed = 12, int size = 1)
    {
        // A cell is 128 wide and 64 high, and the rest is margin. Size 1 gives 160 by 104, size 2
        // gives 288 by 168.
        var p = new Picture(32 + 128 * size, 40 + 64 * size, size, size, seed) { Anchor = new(6 + 64 * size, 20 + 64 * size) };
        // A level square, k cells in from the edge, at height z. The order is far, right, near,
        // left corner, and the code below relies on these indexes.
        Point[] Top(double k, double z) => [p.Iso(size - k, size - k, z), p.Iso(k, size - k, z), p.Iso(k, k, z), p.Iso(size - k, k, z)];
        p.ShadowPath(
            Picture.Poly(p.Iso(size - .03, .03) + new Point(4, 4), p.Iso(0, 0) + new Point(8, 8), p.Iso(0, size) + new Point(14, 6),
                p.Iso(size, size)),
            3,
            .38
        );
        Point[] o = Top(.04, 10);
        // Just the two near sides show: left corner to near corner, then near to right. The left
        // one takes lighter wood.
        foreach (bool left in new[] { true, false })
        {
            Point a = left ? o[3] : o[2],
                b = left ? o[2] : o[1];
            Point dn = new(0, 11);
            p.Path(
                Picture.Poly(a, b, b + dn, a + dn),
                p.Linear(a, a + dn, Palette.Wood[left ? 4 : 2], Palette.Wood[left ? 3 : 1]),
                $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\""
            );
            p.Line(
                $"M{Point.Mix(a, b, .1) + new Point(0, 6)}L{Point.Mix(a, b, .7) + new Point(0, 6)}",
                Palette.Wood[left ? 2 : 0],
                1.4,
                "opacity=\".6\""
            );
        }
        // Fills the whole square. The soil covers all but a rim of .07 cells, the difference
        // between the insets .11 and .04.
        p.Path(Picture.Poly(o), Palette.Wood[4], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\"");
        p.Line($"M{o[3]}L{o[0]}L{o[1]}", Palette.Wood[5], 2);
        Point[] s = Top(.11, 10);
        string earth = Picture.Poly(s);
        string[] soil = ["#4a2438", "#66303a", "#84443c", "#a35d47", "#c07a57"];
        p.Path(earth, soil[1]);
        p.Clip(earth, () =>
        {
            for (int r = 0; r < 5 * size - 1; r++)
            {
                // Size 1 has four ridges, at .78, .58, .38 and .18, which are also the rows of
                // wheat in stages 1 and 2. Size 2 has nine, from 1.78 down to .18.
                double a = size - .22 - r * .2;
                // The ends lie outside the bed on purpose: the clip cuts them, so no round or
                // blunt end shows.
                Point q = p.Iso(a, size + .02, 9),
                    e = p.Iso(a, -.02, 9);
                // Dark furrow, ridge and light crest, each over the last and a little higher, make
                // one rounded row.
                p.Line($"M{q + new Point(0, 3)}L{e + new Point(0, 3)}", soil[0], 12);
                p.Line($"M{q}L{e}", soil[2], 11);
                p.Line($"M{q - new Point(2, 2)}L{e - new Point(2, 2)}", soil[3], 5);
                for (int i = 0; i < 9 * size; i++)
                {
                    Point c = Point.Mix(q, e, p.Between(.05, .95)) + new Point(p.Between(-6, 4), p.Between(-3, 3));
                    p.Path(p.Blob(c, p.Between(1.5, 3.4), p.Between(1, 2.2), 6), soil[p.Chance.Next(2) == 0 ? 4 : 1]);
                }
            }
            // Shadow of the frame along the two far edges. It comes last, to darken the ridges
            // too.
            p.Path(
                Picture.Poly(s[3], s[0], s[1], s[1] + new Point(0, 6), s[0] + new Point(0, 7), s[3] + new Point(0, 6)),
                Palette.Shade,
                "opacity=\".35\""
            );
        });
        return p;
    }

    /// <summary>
    /// Stage is 1, 2 or 3. It is added to the seed, so each stage has a scatter of its own.
    /// </summary>
    public static Picture Wheat(int stage, int seed = 11)
    {
        var p = new Picture(128, 120, 1, 1, seed + stage) { Anchor = new(64, 112) };
        // Ripe plants are wider, so nine stand where the younger stages have sixteen. Three rows
        // at .27 run from .78 to .24.
        int side = stage == 3 ? 3 : 4;
        double gap = stage == 3 ? .27 : .2;
        for (int row = 0; row < side; row++)
        {
            for (int i = 0; i < side; i++)
            {
                double a = .78 - row * gap,
                    b = .78 - i * gap;
                Point at = p.Iso(a, b) + new Point(p.Between(-3, 3), p.Between(-2, 2));
                if (stage == 1)
                {
                    p.Path(p.Blob(at + new Point(2, 1), 6, 2.6), Palette.Wood[0], "opacity=\".4\"");
                    foreach (int s in new[] { -1, 1 })
                    {
                        p.Path(
                            Picture.Leaf(at, at + new Point(s * 7, -10 * p.Between(.8, 1.1)), 2.8, s),
                            Palette.At(Palette.Palm, s < 0 ? .8 : .6)
                        );
                    }

                    p.Path(Picture.Leaf(at, at + new Point(0, -13), 2.4), Palette.Palm[4]);
                    continue;
                }
                // A plant is 27 to 33 high in stage 2 and about 37 to 45 when ripe.
                double h = (stage == 2 ? 30 : 41) * p.Between(.9, 1.1);
                string[] ramp = stage == 2 ? Palette.Palm : Palette.Gold;
                p.Path(p.Blob(at + new Point(3, 0), 9, 4), Palette.Wood[0], "opacity=\".35\"");
                for (int k = 0; k < 3; k++)
                {
                    // Three stalks start 5 pixels apart and spread outwards. The control point is
                    // pulled 2 pixels inwards, so the outer ones bow.
                    Point foot = at + new Point(k * 5 - 5, p.Between(-1, 2)),
                        top = foot + new Point((k - 1) * (stage == 3 ? 10 : 6) + p.Between(-2, 2), -h * p.Between(.88, 1.05)),
                        mid = Point.Mix(foot, top, .5) + new Point((k - 1) * -2, 0);
                    p.Line($"M{foot}Q{mid} {top}", stage == 2 ? Palette.Palm[2] : Palette.Gold[2], 2.4);
                    p.Path(
                        Picture.Leaf(Point.Mix(foot, top, .25), Point.Mix(foot, top, .5) + new Point((k - 1.2) * 10, -2), 2.4, 3),
                        stage == 2 ? Palette.At(Palette.Palm, .5 + k * .1) : Palette.At(Palette.Gold, .45)
                    );
                    int grains = stage == 2 ? 3 : 4;
                    // Direction of the stalk's upper end, so that the ear continues its curve.
                    Point d = (top - mid).Unit;
                    double g = stage == 2 ? 7 : 13;
                    for (int j = 0; j < grains; j++)
                    {
                        // Pairs of grains go down from 4 pixels above the stalk's top. Ripe ones
                        // are 7.15 apart: +4, -3.15, -10.3 and -17.45.
                        Point c = top - d * (j * g * .55 - 4);
                        foreach (int s in new[] { 1, -1 })
                        {
                            p.Path(
                                Picture.Leaf(c, c + d * g * .8 + d.Left * s * g * .62, g * .3),
                                Palette.At(ramp, (s > 0 ? .86 : .62) - j * .05 + p.Between(-.05, .05)),
                                stage == 3 ? $"stroke=\"{Palette.Gold[2]}\" stroke-width=\".8\"" : ""
                            );
                        }
                    }
                    // The single grain at the tip comes last and covers the roots of the top pair.
                    p.Path(
                        Picture.Leaf(top + d * 2, top + d * g * 1.4, g * .3),
                        ramp[4],
                        stage == 3 ? $"stroke=\"{Palette.Gold[2]}\" stroke-width=\".8\"" : ""
                    );
                }
            }
        }

        return p;
    }
}
