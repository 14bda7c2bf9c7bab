/*
 * Draws three sizes of explosive in one common frame. Each table entry hands Draw a body painter,
 * a width and height for the ground shadow, and the point the fuse grows from. Draw lays the
 * shadow, runs the body, then adds the fuse and the grass, so the fuse lies over the body and the
 * tufts cover its foot. Stick serves both the single stick and the bundle, while Keg dresses a
 * barrel from the buildings kit.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>What the player sets down to clear a way: one stick, a bundle, a whole barrel. Too cheerful to frighten anybody.</summary>
public static class Dynamite
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["dynamite-small"] = () => Draw(30, 20, p => Stick(p, new(66, 96), 11, 44), new(70, 46)),
        ["dynamite-medium"] = () => Draw(42, 22, Bundle, new(70, 38)),
        ["dynamite-big"] = () => Draw(50, 26, Keg, new(68, 26)),
    };

    /// <summary>
    /// The fuse point is not worked out from the body, so a change to a body's place or height
    /// needs a matching change in the table. Fuse begins at (-4, 6) from it: the small stick's top
    /// is 96 - 44 = 52, and (70, 46) puts the start at (66, 52), the middle of that top.
    /// </summary>
    private static Picture Draw(double wide, double high, Action<Picture> body, Point fuse)
    {
        var p = new Picture(140, 130, 1, 1, 131) { Anchor = new(66, 116) };
        p.Shadow(new(68, 100), wide, high * .8);
        body(p);
        Fuse(p, fuse);
        // The tufts spread with the shadow width: 30 sets them at x 42 and 87, and 50 at 26 and
        // 101.
        p.Tuft(new(66 - (wide * .8), 108), 9, Palette.Grass, 5);
        p.Tuft(new(66 + (wide * .7), 109), 8, Palette.Grass, 5);
        return p;
    }

    /// <summary>
    /// Builds an upright cylinder on foot, the centre of its base. Curved edges are ellipses
    /// flattened to .45 of r, and the same ratio has to hold for base, label and top or the stick
    /// looks bent.
    /// </summary>
    private static void Stick(Picture p, Point foot, double r, double high)
    {
        Point top = foot - new Point(0, high);
        p.Path(
            $"M{foot - new Point(r, 0)}L{top - new Point(r, 0)}L{top + new Point(r, 0)}L{foot + new Point(r, 0)}a{r} {r * .45} 0 0 1 {-2 * r} 0Z",
            p.Linear(foot - new Point(r, 0), foot + new Point(r, 0), Palette.Coral[4], Palette.Coral[3], Palette.Coral[2],
                Palette.Coral[1]),
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
        );
        p.Line($"M{foot - new Point(r * .55, 2)}L{top + new Point(-r * .55, 8)}", "#ffd9c2", 2.6, "opacity=\".8\"");
        // The label's lower edge is .34 of the height above the foot, and the label is .8 of that
        // tall. For a height of 44 it runs from about 15 to 27. Both arcs bulge downwards, like
        // the base.
        double band = high * .34;
        p.Path(
            $"M{foot - new Point(r, band)}a{r} {r * .45} 0 0 0 {2 * r} 0l0 {-band * .8}a{r} {r * .45} 0 0 1 {-2 * r} 0Z",
            p.Linear(foot - new Point(r, 0), foot + new Point(r, 0), Palette.Cream[5], Palette.Cream[3], Palette.Cream[1]),
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.4\""
        );
        // The top is two half ellipses, as one SVG arc cannot return to its own start.
        p.Path($"M{top - new Point(r, 0)}a{r} {r * .45} 0 1 0 {r * 2} 0a{r} {r * .45} 0 1 0 {-r * 2} 0", Palette.Coral[4],
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"2\"");
    }

    private static void Bundle(Picture p)
    {
        // Sticks go from the back to the front: the one at y 84 first, the pair at 91, then 98
        // over them. The rope must follow, since it ties across the whole bundle.
        foreach (var (x, y, high) in new[] { (66d, 84d, 46d), (48, 91, 42), (84, 91, 42), (66, 98, 48) })
        {
            Stick(p, new(x, y), 11, high);
        }

        p.Line("M37 76Q66 94 95 76", Palette.Wood[0], 9.5);
        p.Line("M37.500 75.500Q66 93 94.500 75.500", Palette.Sand[3], 6);
        p.Path("M60 80L72 80L72 92L60 92Z", p.Linear(new(60, 80), new(72, 92), Palette.Gold[4], Palette.Gold[2]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2\" stroke-linejoin=\"round\"");
    }

    private static void Keg(Picture p)
    {
        Barrel(p, new(66, 98), 33, 62, Palette.Coral, Palette.Wood[2]);
        p.Path(p.Blob(new(60, 78), 14, 14, 12, .01), Palette.Cream[4], $"stroke=\"{Palette.Cream[0]}\" stroke-width=\"2\"");
        p.Path("M60 67C69 75 69 87 60 88C51 87 51 78 55 74C56 77 58 78 59 77C60 74 59 70 60 67Z", p.Linear(new(60, 67), new(60, 88),
            Palette.Gold[4], Palette.Gold[2], Palette.Coral[3]), $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.6\"");
    }

    private static void Fuse(Picture p, Point from)
    {
        Point spark = from + new Point(20, -17);
        // One path is stroked twice, dark at 6.4 and light at 3.4, which leaves a dark rim of 1.5
        // on either side.
        string way = $"M{from + new Point(-4, 6)}C{from + new Point(-3, -12)} {from + new Point(8, -16)} {spark}";
        p.Line(way, Palette.Wood[0], 6.4);
        p.Line(way, Palette.Sand[4], 3.4);
        // Outer and inner corners alternate at r and half of r, so 8 points make 16 corners set
        // pi/8 apart. The pale second star reaches 6.5, exactly the inner corners of the first.
        string Star(double r, int points) =>
            Picture.Poly(
            [.. Enumerable.Range(0, points * 2).Select(i => spark + Point.Polar(i * Math.PI / points, i % 2 == 0 ? r : r * .5))]);
        p.Path(Star(13, 8), Palette.Gold[3], $"stroke=\"{Palette.Gold[1]}\" stroke-width=\"2.2\" stroke-linejoin=\"round\"");
        p.Path(Star(6.5, 8), "#fffbe0");
    }
}
