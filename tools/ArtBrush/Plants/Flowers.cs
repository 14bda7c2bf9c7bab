/*
 * Paints two daisy patches; the table holds a factory for either, so a picture is made when its
 * entry is called. Both painters work from back to front: shadow, grass tufts, flowers through the
 * shared Daisy helper, then the insect. Later shapes cover earlier ones, so the order of the calls
 * is the layering.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Daisies with somebody on them.</summary>
public static class Flowers
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["daisies-2"] = () => DaisiesWithButterfly(),
        ["daisies-3"] = () => DaisiesWithLadybird(),
    };

    // ---- flowers
    private static void Daisy(Picture p, double x, double y, double r)
    {
        p.Line($"M{x} {y + 4}Q{x + 2} {y + 12} {x + 1} {y + 15}", Palette.Oak[2], 2.2);
        for (int i = 0; i < 9; i++)
        {
            // Nine petals stand 40 degrees apart. Adding x as radians turns flowers at different x
            // by different amounts without a random draw.
            Point d = Point.Polar(i * Math.Tau / 9 + x, 1);
            // Squeezing y tilts the flower back: with r = 10 a petal pointing right reaches 11.2
            // out, one pointing straight down about 8.3.
            d = new(d.X, d.Y * .74);
            p.Path(
                Picture.Leaf(new Point(x, y) + d * 2, new Point(x, y) + d * r * 1.12, r * .3),
                d.Y + d.X > .2 ? "#d9d6ee" : "#ffffff",
                Ink("#8f8fb8", .7)
            );
        }
        // The heart comes after the petals because it has to cover their roots, which start near
        // the centre.
        p.Path(
            p.Blob(new(x, y - .5), r * .42, r * .36, 7, .04),
            p.Radial(new(x - 1.5, y - 2), r * .6, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1])
        );
    }

    private static Picture DaisiesWithButterfly(int seed = 55)
    {
        var p = new Picture(130, 104, 1, 1, seed) { Anchor = new(65, 90) };
        p.Shadow(new(68, 78), 40, 13, .3);
        foreach (var (x, y, s) in new[] { (34d, 78d, 17d), (94, 77, 17), (64, 66, 21), (50, 86, 16), (78, 87, 17) })
        {
            p.Tuft(new(x, y), s, Palette.Oak, 7, 1.2);
        }

        foreach (var (x, y, r) in new[] { (64d, 34d, 11d), (36, 48, 10), (94, 50, 11), (64, 60, 12.5), (40, 70, 10), (88, 73, 11) })
        {
            Daisy(p, x, y, r);
        }

        Point b = new(92, 28);
        foreach (int s in new[] { 1, -1 })
        { // it sits on the air above the tallest flower
            // The wings are uneven, as if seen from the side: from b at (92, 28) the upper tips
            // land at (107, 15) and (83, 15).
            Point tip = b + new Point(s > 0 ? 15 : -9, -13),
                low = b + new Point(s > 0 ? 11 : -6, 6);
            string look = Ink(Palette.Coral[0], 1.4);
            p.Path(
                $"M{b}Q{b + new Point(s * 1, -15)} {tip}Q{tip + new Point(s * 4, 9)} {b}Z",
                s > 0 ? Palette.Coral[4] : Palette.Coral[3],
                look
            );
            p.Path($"M{b}Q{low + new Point(s * 6, -7)} {low}Q{b + new Point(0, 10)} {b}Z", Palette.Gold[3], look);
        }
        // The body follows the wings to hide the point b where their four shapes meet.
        p.Line($"M{b + new Point(-2, -4)}L{b + new Point(1, 6)}", Palette.Wood[0], 2.8);
        p.Line($"M{b + new Point(-2, -4)}q-1 -5 -5 -7M{b + new Point(-2, -4)}q1 -5 0 -8", Palette.Wood[0], 1.1);
        return p;
    }

    private static Picture DaisiesWithLadybird(int seed = 56)
    {
        var p = new Picture(130, 92, 1, 1, seed) { Anchor = new(62, 78) };
        p.Shadow(new(66, 66), 38, 12, .3);
        foreach (var (x, y) in new[] { (30d, 66d), (92, 66), (60, 58), (46, 75), (76, 76) })
        {
            p.Tuft(new(x, y), 18, Palette.Oak, 7, 1.25);
        }

        foreach (var (x, y, r) in new[] { (76d, 30d, 10.5), (46, 36, 11), (98, 50, 10), (24, 52, 9.5), (68, 54, 12), (44, 62, 10) })
        {
            Daisy(p, x, y, r);
        }

        Point c = new(88, 70);
        p.Path(Picture.Leaf(new(72, 78), new(106, 68), 8, -3), Palette.Palm[3]);
        // The head goes under the body: it reaches x = 97.4 and the body covers it up to 94.8, so
        // just a narrow rim shows.
        p.Path(p.Blob(c + new Point(6, 0), 3.4, 3.2, 7, 0), Palette.Coral[0]);
        p.Path(
            p.Blob(c, 6.8, 5.6, 9, 0),
            p.Radial(c - new Point(2, 3), 9, Palette.Coral[4], "#e2413c", Palette.Coral[1]),
            Ink(Palette.Coral[0], 1.3)
        );
        p.Line($"M{c + new Point(-6, 0)}L{c + new Point(5, -1)}", Palette.Coral[0], 1.1);
        foreach (var (x, y) in new[] { (-2.6, -2.6), (2, -2.8), (-1, 2.4), (3, 2) })
        {
            p.Path(p.Blob(c + new Point(x, y), 1.2, 1.1, 6, 0), Palette.Coral[0]);
        }

        return p;
    }
}
