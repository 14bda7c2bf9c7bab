/*
 * Draws four vegetables, each in three stages, as plants without a bed. Field makes the picture
 * and walks a square grid from far to near; at each place it paints a shadow and calls the given
 * plant brush with the foot of the plant. Sprouts and the table of pictures supply these brushes,
 * and ripe plants reuse the young ones where they can: Corn calls CornStalk, and Beet calls
 * BeetTop. Within a plant the order matters as well, because later shapes hide the joints of
 * earlier ones.
 */
namespace BrindleCove.ArtBrush.Farm;

/// <summary>Vegetables for a garden bed: sprouts, half grown, ripe. What can be picked shows over the earth.</summary>
public static class Crops
{
    /// <summary>
    /// Ramps run from dark to light. Index 0 serves as outline or deepest tone, and Palette.At
    /// picks a tone by a fraction.
    /// </summary>
    private static readonly string[] BeetLeaf = ["#3d2247", "#3a5a3c", "#4c8a3a", "#7bb93c", "#b5d94e", "#e3f08a"];
    private static readonly string[] BeetRoot = ["#55173f", "#7d2258", "#a8327a", "#c94c98", "#e682bd", "#ffc4e2"];
    private static readonly string[] Orange = ["#8a3a1c", "#c1531c", "#ea7a22", "#ff9c3c", "#ffc06a", "#ffe2b0"];

    /// <summary>
    /// Each picture has its own seed, so no two share a scatter. Catalogue selects by a part of the
    /// key, so "carrot" draws all three carrot stages.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["carrot-1"] = () => Sprouts(101, Palette.Palm, 9),
        ["carrot-2"] = () => Field(102, 3, (p, at) => CarrotTop(p, at, 24)),
        ["carrot-3"] = () => Field(103, 3, Carrot),
        ["corn-1"] = () => Sprouts(104, Palette.Oak, 14),
        ["corn-2"] = () => Field(105, 3, (p, at) => CornStalk(p, at, 40)),
        ["corn-3"] = () => Field(106, 3, Corn),
        ["beet-1"] = () => Sprouts(107, BeetLeaf, 9),
        ["beet-2"] = () => Field(108, 3, (p, at) => BeetTop(p, at, 21)),
        ["beet-3"] = () => Field(109, 3, Beet),
        ["tomato-1"] = () => Sprouts(110, Palette.Oak, 10),
        ["tomato-2"] = () => Field(111, 2, (p, at) => TomatoBush(p, at, 0)),
        ["tomato-3"] = () => Field(112, 2, (p, at) => TomatoBush(p, at, 6)),
    };

    /// <summary>
    /// All measures are shares of size. With 14, the side leaves reach 9.8 outwards and 11.2 to
    /// 15.4 up, and the middle one 16.8.
    /// </summary>
    private static Picture Sprouts(int seed, string[] ramp, double size) => Field(seed, 4, (p, at) =>
    {
        foreach (int side in new[] { -1, 1 })
        {
            p.Path(Picture.Leaf(at, at + new Point(side * size * .7, -size * p.Between(.8, 1.1)), size * .3, side),
                Palette.At(ramp, side < 0 ? .8 : .6));
        }

        p.Path(Picture.Leaf(at, at + new Point(0, -size * 1.2), size * .24), ramp[4]);
    });

    /// <summary>Plants in rows, the farthest first.</summary>
    private static Picture Field(int seed, int side, Action<Picture, Point> plant)
    {
        var p = new Picture(140, 150, 1, 1, seed) { Anchor = new(70, 142) };
        // Spreads the plants from .8 down to .2 whatever their number: the gap is .2 for four, .3
        // for three and .6 for two. Side must be at least 2, since 1 divides by zero and makes the
        // positions NaN.
        double gap = .6 / (side - 1);
        for (int row = 0; row < side; row++)
        {
            for (int i = 0; i < side; i++)
            {
                Point at = p.Iso(.8 - (row * gap), .8 - (i * gap)) + new Point(p.Between(-2, 2), p.Between(-1.5, 1.5));
                p.Path(p.Blob(at + new Point(3, 1), 10, 4.4), Palette.Wood[0], "opacity=\".38\"");
                plant(p, at);
            }
        }

        return p;
    }

    /// <summary>Feathery leaves on thin stalks.</summary>
    private static void CarrotTop(Picture p, Point foot, double high)
    {
        // Outer stalks first and the upright one last, so that the middle lies on top.
        foreach (double lean in new[] { -.95, .95, -.5, .5, 0 })
        {
            // Leaning stalks are shorter, which rounds the tuft. With high 24, the upright one is
            // about 26 high and the outermost about 17, before the random 8 percent.
            Point tip = foot + new Point(lean * high * .62, -high * (1.1 - Math.Abs(lean) * .42) * p.Between(.92, 1.08));
            p.Line($"M{foot}Q{foot + new Point(lean * 3, -high * .5)} {tip}", Palette.Palm[2], 1.8);
            for (int k = 0; k < 4; k++)
            {
                // Leaf pairs sit at .42, .59, .76 and .93 of the stalk, and get shorter and
                // lighter towards the tip.
                Point at = Point.Mix(foot, tip, .42 + (k * .17));
                foreach (int side in new[] { -1, 1 })
                {
                    Point to = at + new Point(side * (7.4 - k) + (lean * 2), -5.5);
                    p.Path(Picture.Leaf(at, to, 2.5, side), Palette.At(Palette.Palm, .48 + (side < 0 ? .2 : 0) + (k * .05)));
                }
            }

            p.Path(Picture.Leaf(tip + new Point(0, 3), tip + new Point(lean * 3, -6), 2.6), Palette.Palm[4]);
        }
    }

    /// <summary>
    /// It has pushed itself out of the earth, so that from far away a ripe bed is orange, not green. Broad shoulders over a thin root, and
    /// long leaves: a round one would be an orange.
    /// </summary>
    private static void Carrot(Picture p, Point at)
    {
        // Here at is the level of the earth, and the leaves grow from 25 pixels above it. They are
        // painted first, so that the root's shoulders cover their lower ends.
        Point crown = at - new Point(0, 25);
        foreach (double lean in new[] { -1, 1, -.5, .5, 0 })
        {
            Point tip = crown + new Point(lean * 11, -19 + (Math.Abs(lean) * 7));
            p.Path(Picture.Leaf(crown + new Point(lean * 2, 2), tip, 3.4, lean * 2),
                Palette.At(Palette.Palm, .66 - (lean * .16)), $"stroke=\"{Palette.Palm[1]}\" stroke-width=\".8\"");
        }

        // The outline goes up the left side, over a slightly dented top and down the right. Both
        // halves use the same numbers with opposite signs, so change them in pairs.
        p.Path(
            $"M{at + new Point(-3, 0)}C{at + new Point(-5, -8)} {at + new Point(-12.5, -17)} {at + new Point(-9, -23)}Q{at + new Point(-6, -27)} {at + new Point(0, -25.5)}Q{at + new Point(6, -27)} {at + new Point(9, -23)}C{at + new Point(12.5, -17)} {at + new Point(5, -8)} {at + new Point(3, 0)}Q{at + new Point(0, 2)} {at + new Point(-3, 0)}Z",
            p.Linear(at + new Point(-10, -22), at + new Point(9, -6), Orange[4], Orange[3], Orange[2]),
            $"stroke=\"{Orange[0]}\" stroke-width=\"1.8\" stroke-linejoin=\"round\""
        );
        p.Line($"M{at + new Point(-6.6, -16)}Q{at + new Point(-8, -21)} {at + new Point(-4, -23)}", Orange[5], 2.2);
        p.Line($"M{at + new Point(2.5, -17)}l5 -1", Orange[1], 1.4);
        p.Line($"M{at + new Point(-5.5, -11)}l4 .8", Orange[1], 1.4);
        p.Line($"M{at + new Point(.8, -6.5)}l2.6 -.5", Orange[1], 1.2);
        // A patch of earth over the root's lower end, last, so that the carrot seems to stick in
        // the ground.
        p.Path(p.Blob(at + new Point(0, .5), 6.5, 2.6), Palette.Wood[2]);
    }

    /// <summary>
    /// High sets the number of leaves as well: 40 gives 4, and 58 gives 5, because the fraction is
    /// dropped. Below 10 there are none.
    /// </summary>
    private static void CornStalk(Picture p, Point foot, double high)
    {
        Point top = foot + new Point(p.Between(-2, 2), -high);
        p.Line($"M{foot}L{top}", Palette.Oak[2], 4);
        p.Line($"M{foot - new Point(.9, 0)}L{top - new Point(.9, 0)}", Palette.Oak[4], 1.4);
        int leaves = (int)(high / 10);
        for (int k = 0; k < leaves; k++)
        {
            int side = k % 2 == 0 ? -1 : 1;
            // Leaves alternate left and right and share .8 of the stalk, starting at .16. Each
            // rises to its knee and droops to the tip.
            Point at = Point.Mix(foot, top, .16 + (k * .8 / leaves)),
                knee = at + new Point(side * 11, -12),
                tip = at + new Point(side * 21, -3 + p.Between(-3, 3));
            p.Path(
                $"M{at - new Point(0, 2)}Q{knee - new Point(side * 2, 6)} {tip}Q{knee + new Point(-side * 1.5, 8)} {at + new Point(0, 4)}Z",
                Palette.At(Palette.Oak, (side < 0 ? .76 : .52) + p.Between(-.05, .05))
            );
        }

        p.Path(Picture.Leaf(top + new Point(0, 4), top - new Point(-2, 11), 3.4), Palette.Oak[4]);
    }

    /// <summary>
    /// The 58 stands twice, for the stalk and for the tassel on its top, and both must agree. The
    /// stalk's own top can be 2 pixels to either side of this point.
    /// </summary>
    private static void Corn(Picture p, Point foot)
    {
        CornStalk(p, foot, 58);
        Point top = foot - new Point(0, 58);
        foreach (double lean in new[] { -1, -.4, .4, 1 })
        {
            p.Line($"M{top}Q{top + new Point(lean * 2, -8)} {top + new Point(lean * 8, -13 + (Math.Abs(lean) * 3))}",
                Palette.Gold[lean < 0 ? 4 : 2], 2.2);
        }

        Cob(p, foot - new Point(8, 26), -.3);
        Cob(p, foot - new Point(-7, 36), .3);
    }

    /// <summary>
    /// Lean is in radians from upright, and positive leans right. Up and side are the cob's own
    /// axes, so everything below tilts with it.
    /// </summary>
    private static void Cob(Picture p, Point c, double lean)
    {
        Point up = Point.Polar(lean - (Math.PI / 2), 1),
            side = up.Left;
        Point foot = c - (up * 10),
            tip = c + (up * 13);
        p.Path(
            $"M{foot}C{foot - (side * 9) + (up * 5)} {tip - (side * 7) - (up * 4)} {tip}C{tip + (side * 7) - (up * 4)} {foot + (side * 9) + (up * 5)} {foot}Z",
            p.Linear(c + new Point(-6, 0), c + new Point(6, 0), Palette.Gold[5], Palette.Gold[3], Palette.Gold[2]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.5\""
        );
        for (int k = 0; k < 6; k++)
        {
            // k / 2 is a whole-number division, so the six kernels form three pairs, at -3, 2.2
            // and 7.4 along the cob.
            p.Path(p.Blob(c + (up * ((k / 2 * 5.2) - 3)) + (side * (k % 2 == 0 ? 2.2 : -2.2)), 1.5, 1.7, 6),
                Palette.Gold[k % 2 == 0 ? 4 : 1], "opacity=\".8\"");
        }

        foreach (int k in new[] { -1, 1 })
        {
            // The husk leaf that points left on the screen gets the lighter tone. The test uses
            // side.X, because k alone does not tell left from right. The leaves come last and wrap
            // the lower cob.
            p.Path(Picture.Leaf(foot - up, c + (side * k * 9), 3.8, k * 2), Palette.At(Palette.Oak, side.X * k < 0 ? .82 : .56));
        }
    }

    /// <summary>Broad leaves with purple ribs.</summary>
    private static void BeetTop(Picture p, Point foot, double high)
    {
        foreach (double lean in new[] { -1, 1, -.5, .5, 0 })
        {
            // The leaf blade starts at .28 of the way up; below that the bare stalk shows. Upright
            // leaves reach 1.15 of high, the outermost .7.
            Point tip = foot + new Point(lean * high * .78, -high * (1.15 - (Math.Abs(lean) * .45)) * p.Between(.94, 1.06)),
                at = Point.Mix(foot, tip, .28);
            p.Line($"M{foot}L{at}", BeetRoot[3], 2.2);
            p.Path(Picture.Leaf(at, tip, high * .25, lean * 3), Palette.At(BeetLeaf, .62 - (lean * .16)),
                $"stroke=\"{BeetLeaf[1]}\" stroke-width=\".8\"");
            // The rib goes over the leaf, and stops at .78 so that the leaf's tip stays plain.
            p.Line($"M{at}L{Point.Mix(at, tip, .78)}", BeetRoot[3], 1.5);
        }
    }

    private static void Beet(Picture p, Point at)
    {
        // Leaves start 9 pixels up, inside the root painted next, so their joints are hidden.
        BeetTop(p, at - new Point(0, 9), 27);
        Point c = at - new Point(0, 5);
        p.Path(
            p.Blob(c, 10.5, 8.6, 10, .03),
            p.Radial(c - new Point(4, 4), 15, BeetRoot[4], BeetRoot[3], BeetRoot[2], BeetRoot[1]),
            $"stroke=\"{BeetRoot[0]}\" stroke-width=\"1.8\""
        );
        p.Line($"M{c + new Point(-6.5, -1)}Q{c + new Point(-5.5, -5)} {c + new Point(-2, -6)}", BeetRoot[5], 1.8);
    }

    /// <summary>A bush that leans on its stake.</summary>
    private static void TomatoBush(Picture p, Point foot, int fruits)
    {
        double high = fruits == 0 ? 36 : 50;
        p.Beam(foot + new Point(5, 1), foot + new Point(3, -high - 12), 4, Palette.Wood, .66);
        Point c = foot - new Point(0, high * .52);
        // Two clumps, the upper one over the lower, hide most of the stake. Its end stands 12
        // pixels above high.
        p.Clump(c + new Point(3, high * .2), high * .36, high * .3, Palette.Oak, 11, .06, 1.1, .46);
        p.Clump(c - new Point(1, high * .14), high * .33, high * .31, Palette.Oak, 11, .2, 1.1, .46);
        Point[] places = [new(-11, 3), new(9, 8), new(0, -9), new(11, -7), new(-8, -17), new(-1, 13)];
        foreach (Point place in places.Take(fruits))
        {
            Tomato(p, c + place, 6.4);
        }

        // Flowers use the first four of the places where fruit hangs later, measured from the
        // centre of the lower bush.
        for (int i = 0; fruits == 0 && i < 4; i++)
        {
            p.Path(p.Blob(c + places[i], 2.6, 2.4, 6), Palette.Gold[4]);
            p.Path(p.Blob(c + places[i], 1, 1, 6), Palette.Gold[1]);
        }
    }

    private static void Tomato(Picture p, Point c, double r)
    {
        p.Path(
            p.Blob(c, r, r * .92, 9, .02),
            p.Radial(c - new Point(2.4, 2.6), r * 1.6, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.4\""
        );
        p.Line($"M{c + new Point(-r * .6, -r * .1)}Q{c + new Point(-r * .5, -r * .55)} {c + new Point(-r * .1, -r * .62)}", "#ffffff", 1.3,
            "opacity=\".85\"");
        foreach (double a in new[] { -2.5, -1.57, -.6 })
        {
            // Adding 3.14 turns the angles downwards, as y grows down: the three sepals fan out
            // from near the top over the fruit.
            p.Path(Picture.Leaf(c - new Point(0, r * .8), c - new Point(0, r * .8) + Point.Polar(a + 3.14, 3.6), 1.3), Palette.Oak[2]);
        }
    }
}
