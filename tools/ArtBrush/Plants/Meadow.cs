/*
 * Paints daisies, bushes and water lilies, and its table also offers trees and a fern that come in
 * through the static import. Entries are factories, so painting happens when one is called. The
 * painters layer from back to front, beginning with the shadow or, for lilies, with the dark patch
 * under a pad. Bush serves two entries, and its flag decides between berries and blossom on the
 * same mound of leaves.
 */
using static BrindleCove.Painting.Plants;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>What grows low: flowers, bushes, water lilies.</summary>
public static class Meadow
{
    /// <summary>
    /// Lilies can stand here by name because it takes no parameters; a method with optional ones
    /// does not convert to Func&lt;Picture&gt; and needs a lambda.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["oak"] = () => Oak(),
        ["pine"] = () => Pine(),
        ["palm"] = () => Palm(),
        ["fern"] = () => Fern(),
        ["daisies"] = () => Daisies(),
        ["sea-grape"] = () => Bush(true, 14),
        ["rose-bush"] = () => Bush(false, 15),
        ["lilies"] = Lilies,
    };

    public static Picture Daisies(int seed = 6)
    {
        var p = new Picture(130, 90, 1, 1, seed) { Anchor = new(65, 76) };
        p.Shadow(new(68, 64), 38, 12, .3);
        foreach (var (x, y) in new[] { (38d, 62d), (90, 62), (64, 54), (52, 72), (80, 73), (66, 68) })
        {
            p.Tuft(new(x, y), 17, Palette.Oak, 7, 1.2);
        }

        foreach (var (x, y, r) in new[]
            {
                (48d, 28d, 9.5),
                (82, 26, 10),
                (30, 46, 10),
                (65, 41, 12),
                (100, 45, 10),
                (48, 59, 11),
                (83, 59, 11.5),
            }
        )
        {
            // The stem starts 4 below the centre and comes before the petals, so they hide its
            // upper end.
            p.Line($"M{x} {y + 4}Q{x + 2} {y + 12} {x + 1} {y + 20}", Palette.Oak[2], 2.2);
            for (int i = 0; i < 9; i++)
            {
                // The turn depends on x, so neighbouring flowers do not show the same petal
                // pattern.
                Point d = Point.Polar(i * Math.Tau / 9 + x, 1);
                d = new(d.X, d.Y * .74);
                p.Path(
                    Picture.Leaf(new Point(x, y) + d * 2, new Point(x, y) + d * r * 1.12, r * .3),
                    d.Y + d.X > .2 ? "#d9d6ee" : "#ffffff",
                    "stroke=\"#8f8fb8\" stroke-width=\".7\""
                );
            }
            p.Path(
                p.Blob(new(x, y - .5), r * .42, r * .36, 7, .04),
                p.Radial(new(x - 1.5, y - 2), r * .6, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1])
            );
        }
        return p;
    }

    /// <summary>Low bushes: berries for the beach, blossom for the meadow.</summary>
    public static Picture Bush(bool berries, int seed)
    {
        var p = new Picture(150, 120, 1, 1, seed) { Anchor = new(75, 102) };
        p.Shadow(new(80, 88), 54, 19);
        foreach (
            var (x, y, r, s) in new[] { (104d, 70d, 30d, -.16), (48, 72, 30, -.04), (78, 52, 34, 0), (66, 80, 27, .08), (92, 84, 24, 0) }
        )
        {
            p.Clump(new(x, y), r, r * .82, Palette.Oak, 15, s, 1.1, .44);
        }

        for (int i = 0; i < 12; i++)
        {
            // A turn of 2.4 radians, about 137.5 degrees, with a growing radius spreads the twelve
            // bunches without lining them up in rows. The radius runs from 11 to 40.7.
            Point c = new Point(75, 66) + Point.Polar(i * 2.4, 11 + i * 2.7) * 1;
            // Flattens the spiral about y = 66 to fit the wide bush, so a reach of 40 upwards
            // becomes 28.8.
            c = new(c.X, 66 + (c.Y - 66) * .72);
            if (berries)
            {
                foreach (var (x, y) in new[] { (0d, 0d), (6, 2), (2, 7) })
                {
                    p.Path(
                        p.Blob(c + new Point(x, y), 4.4, 4.4, 7, .03),
                        p.Radial(c + new Point(x - 1.5, y - 2), 6, "#e9a4e8", "#9a4fc0", "#5a2a8a"),
                        "stroke=\"#42206b\" stroke-width=\".9\""
                    );
                }
            }
            else
            {
                // Bunches 0, 3, 6 and 9 are gold and the other eight coral.
                string[] r = i % 3 == 0 ? Palette.Gold : Palette.Coral;
                for (int k = 0; k < 5; k++)
                {
                    // With y growing downwards, petals 3 and 4 are the upper two, so they get the
                    // lighter tone.
                    p.Path(p.Blob(c + Point.Polar(k * Math.Tau / 5, 3.8), 3.4, 3.1, 6), Palette.At(r, k is 3 or 4 ? .95 : .68));
                }

                p.Path(p.Blob(c, 2.1, 1.9, 6), Palette.Gold[5]);
            }
        }
        p.Tuft(new(34, 100), 12, Palette.Grass);
        p.Tuft(new(112, 102), 12, Palette.Grass);
        return p;
    }

    public static Picture Lilies()
    {
        var p = new Picture(120, 64, 1, 1, 5) { Anchor = new(60, 44) };
        foreach (var (x, y, r) in new[] { (36d, 30d, 17d), (70, 42, 20), (92, 24, 13) })
        {
            p.Path(p.Blob(new(x + 2, y + 4), r, r * .5, 10, .02), "#136f96", "opacity=\".5\"");
            Point a = new(x, y);
            // The arc takes the long way round, leaving a notch at the upper right. For the pad at
            // (70, 42) with r = 20 it runs from (87.2, 37.2) to (80, 33.4); without the large-arc
            // flag just the thin slice between them would be filled.
            p.Path(
                $"M{a}L{a + new Point(r * .86, -r * .24)}A{r} {r * .5} 0 1 1 {a + new Point(r * .5, -r * .43)}Z",
                p.Linear(a - new Point(r, r * .5), a + new Point(r, r * .5), Palette.Oak[5], Palette.Oak[4], Palette.Oak[2]),
                $"stroke=\"{Palette.Oak[1]}\" stroke-width=\"1.800\" stroke-linejoin=\"round\""
            );
            for (int i = 0; i < 5; i++)
            {
                // Vein angles run from 1 to 4.6 radians and so stay clear of the notch, which lies
                // at about 5.2 to 5.8.
                p.Line($"M{a}L{a + new Point(Math.Cos(1 + i * .9) * r * .75, Math.Sin(1 + i * .9) * r * .36)}", Palette.Oak[3], 1.2);
            }
        }
        Point f = new(66, 34);
        // Petals go in pairs from the outside in, and the upright one, with its tip at (66, 22),
        // ends up in front.
        foreach (double t in new[] { -1.2, 1.2, -.75, .75, -.3, .3, 0 })
        {
            p.Path(
                Picture.Leaf(f + new Point(0, 4), f + new Point(Math.Sin(t) * 15, 3 - Math.Cos(t) * 15), 4.6),
                p.Linear(f - new Point(0, 12), f + new Point(0, 4), "#fff4fb", "#ff9fc0"),
                "stroke=\"#b8436f\" stroke-width=\"1.1\""
            );
        }

        return p;
    }
}
