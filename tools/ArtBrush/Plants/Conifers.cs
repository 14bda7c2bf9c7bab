/*
 * Paints narrow conifers, one alone with a cone beside it and one pair. SlimPine and PinePair set
 * up the canvas and shadow, call Conifer for each tree and finish with the ground details. Conifer
 * builds a tree from the trunk upward, tier over tier, so the upper branches overlap the lower
 * ones.
 */
using static BrindleCove.ArtBrush.Plants.TreeKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Slim pines and pairs of them.</summary>
public static class Conifers
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["pine-2"] = () => SlimPine(),
        ["pine-3"] = () => PinePair(),
    };

    // ---- conifers
    public static void Conifer(Picture p, Point foot, double high, double wide, int tiers, double shift = 0, double lean = 0)
    {
        // The proportions are drawn for a height of 285 and scaled by k, so high must be above
        // zero. The top needle ends at 269 * k, a little under high: 312 gives about 294.
        double k = high / 285;
        // Here y counts upward from the foot, and lean moves a point sideways in proportion to its
        // height.
        Point Up(double x, double y) => foot + new Point(x + lean * y, -y);
        double w = 12 * k;
        p.Path(
            $"M{Up(-w, 66 * k)}L{Up(w, 66 * k)}C{Up(w, 36 * k)} {Up(w * 1.2, 18 * k)} {Up(w * 2, 2)}"
                + $"C{Up(w, 4)} {Up(w * .5, -5)} {Up(0, -3)}C{Up(-w * .5, -5)} {Up(-w, 4)} {Up(-w * 2, 2)}"
                + $"C{Up(-w * 1.2, 18 * k)} {Up(-w, 36 * k)} {Up(-w, 66 * k)}Z",
            p.Linear(foot - new Point(w * 1.2, 0), foot + new Point(w * 1.3, 0), Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
            Ink(Palette.Wood[0], 2.2)
        );
        for (int t = 0; t < tiers; t++)
        {
            // Since up stays below 1, the top tier keeps some width. With 7 tiers the last has up
            // .857 and is about .36 of 'wide', before the random factor.
            double up = t / (double)tiers,
                y = (50 + 182 * Math.Pow(up, .94)) * k,
                rx = wide * (1 - Math.Pow(up, 1.25) * .78) * p.Between(.95, 1.07),
                tall = (62 - t * 2.5) * k;
            Point c = Up(0, y),
                tip = Up(0, y + tall);
            double step = k * (25 - 13 * up);
            // A dark body fills the tier first, so no background shows between the needles.
            p.Path(
                $"M{tip}C{c + new Point(-rx * .4, -30 * k)} {c + new Point(-rx * .8, -6)} {c - new Point(rx, 0)}Q{c + new Point(0, 8)} {c + new Point(rx, 0)}"
                    + $"C{c + new Point(rx * .8, -6)} {c + new Point(rx * .4, -30 * k)} {tip}Z",
                p.Linear(
                    c - new Point(rx, 0),
                    c + new Point(rx, 0),
                    Palette.At(Palette.Pine, .4 + shift),
                    Palette.At(Palette.Pine, .2 + shift),
                    Palette.At(Palette.Pine, shift)
                )
            );
            for (int ring = 0; ring < 4; ring++)
            {
                double r = 1 - ring * .24;
                // The count follows the width of the ring, and the added 4 keeps it from reaching
                // zero, which would leave a bare ring. With rx 62, high 312 and ring 0 it is 11 +
                // 4 = 15.
                int n = (int)(rx / 76 * 15 * r / Math.Sqrt(k)) + 4;
                // The outermost needles come first and the middle ones end on top. Sorting reads
                // the whole sequence before the first needle is drawn, so all the jitter values
                // are taken ahead of the draws in the loop body.
                foreach (double u in Enumerable
                        .Range(0, n)
                        .Select(i => (i + .5 + p.Between(-.2, .2)) / n * 2 - 1)
                        .OrderByDescending(u => Math.Abs(u))
                )
                {
                    // The four rings climb by 14.4 * k at a time. Needles point straight down in
                    // the middle and turn outward towards the ends.
                    Point at = c + new Point(u * rx * r * .82, -60 * k * (1 - r) - Math.Abs(u) * 3 - 3 + (1 - u * u) * 6 * r),
                        dir = new Point(u * 1.15, .72).Unit;
                    double len = step * p.Between(.85, 1.25);
                    // Subtracting u * .32 makes the left side lighter, and higher rings and tiers
                    // gain a little more light.
                    p.Path(
                        Picture.Leaf(at - dir * len * .6, at + dir * len * .75, len * .38, u * -3),
                        Palette.At(Palette.Pine, .38 + shift - u * .32 + ring * .1 + up * .12 + p.Between(-.06, .06))
                    );
                }
            }
        }
        // The middle needle is last and longest, so it forms the tip over the other four.
        foreach (double u in new[] { -.8, .8, -.35, .35, 0 })
        {
            p.Path(
                Picture.Leaf(Up(u * 3, 236 * k), Up(u * 14 * k, (252 + (1 - Math.Abs(u)) * 17) * k), 5 * k),
                Palette.At(Palette.Pine, .75 - u * .25 + shift)
            );
        }
    }

    private static void Cone(Picture p, Point c, double r)
    {
        p.Path(
            p.Blob(c + new Point(0, r * .5), r * .8, r * 1.25, 9, .02),
            p.Radial(c - new Point(r * .4, 0), r * 1.9, Palette.Wood[4], Palette.Wood[2], Palette.Wood[1]),
            Ink(Palette.Wood[0], 1.4)
        );
        // Three rows of two scallops, 1.2 * r wide in total, lie within the cone's body, which
        // reaches from .75 * r above c to 1.75 * r below it.
        foreach (double y in new[] { -.2, .4, 1 })
        {
            p.Line(
                $"M{c + new Point(-r * .6, r * y)}q{r * .3:0.#} {r * .4:0.#} {r * .6:0.#} 0q{r * .3:0.#} {r * .4:0.#} {r * .6:0.#} 0",
                Palette.Wood[0],
                1.2,
                Fade(.7)
            );
        }
    }

    private static Picture SlimPine(int seed = 43)
    {
        var p = new Picture(200, 340, 1, 1, seed) { Anchor = new(100, 314) };
        p.Shadow(new(106, 298), 58, 21);
        Conifer(p, new(100, 312), 312, 62, 7, .03, .035);
        Cone(p, new(136, 306), 6.5);
        Feet(p, (76, 314, 14), (122, 316, 13));
        return p;
    }

    private static Picture PinePair(int seed = 44)
    {
        var p = new Picture(250, 310, 1, 1, seed) { Anchor = new(122, 284) };
        p.Shadow(new(130, 268), 82, 24);
        Conifer(p, new(142, 272), 268, 72, 6, -.03);
        // The smaller tree stands lower in the picture, at y 283 against 272, so it must be
        // painted second to be in front. Its higher shift sets it off from the darker one behind.
        Conifer(p, new(76, 283), 158, 46, 4, .08, -.02);
        Feet(p, (56, 286, 12), (100, 287, 13), (166, 277, 14));
        return p;
    }
}
