/*
 * Draws the pieces of a cliff that fill one map cell, with a left face, a right face, both or
 * neither. Cliff paints the shadow, then the right face, the left face and at last the turf, so
 * each covers the upper or inner edge of what came before. Face piles boulders along a border of
 * the cell, and Turf lays the lawn over them. Both take a border as a function from 0, the front
 * corner, to 1, which lets the same code serve either side.
 */
using static BrindleCove.ArtBrush.Stones.StoneKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Stones;

/// <summary>Pieces of rock walls, to be put side by side.</summary>
public static class Cliffs
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["cliff-left"] = () => Cliff(81, true, false),
        ["cliff-left-2"] = () => Cliff(82, true, false),
        ["cliff-right"] = () => Cliff(83, false, true),
        ["cliff-right-2"] = () => Cliff(84, false, true),
        ["cliff-corner"] = () => Cliff(85, true, true),
        ["cliff-top"] = () => Cliff(89, false, false),
        ["cliff-left-below"] = () => Cliff(86, true, false, false),
        ["cliff-right-below"] = () => Cliff(87, false, true, false),
        ["cliff-corner-below"] = () => Cliff(88, true, true, false),
    };

    // ---- cliffs: one cell wide, 96 high. The stones of a piece reach a little over its borders, so no seam shows.
    private const double High = 96;

    /// <summary>
    /// Six shades like the stone ramp itself, but from the second on each lies between two
    /// neighbours, so the lightest stays below Stone[5]. The right face uses it and looks turned
    /// from the light.
    /// </summary>
    private static readonly string[] Dusk =
    [
        Palette.Stone[0],
        .. Enumerable.Range(0, 5).Select(i => Palette.Mix(Palette.Stone[i], Palette.Stone[i + 1], .45)),
    ];

    /// <summary>'turf' false gives the lower storey: put the next piece 96 pixels higher on the same cell.</summary>
    private static Picture Cliff(int seed, bool left, bool right, bool turf = true)
    {
        var p = new Picture(190, 220, 1, 1, seed) { Anchor = new(95, 196) };
        if (left || right)
        {
            // A corner piece takes the first shape, and only there does the shadow also reach 14
            // to the left. A piece without faces casts none.
            p.ShadowPath(
                right
                    ? Picture.Poly(
                        p.Iso(0, 1),
                        p.Iso(0, 0),
                        p.Iso(0, 0) + new Point(left ? -14 : 0, 10),
                        p.Iso(0, 0) + new Point(40, 14),
                        p.Iso(0, 1) + new Point(40, 14)
                    )
                    : Picture.Poly(p.Iso(1, 0), p.Iso(0, 0), p.Iso(0, 0) + new Point(-4, 12), p.Iso(1, 0) + new Point(-4, 12)),
                6,
                .42
            );
        }

        if (right)
        {
            // Under turf the top course starts at 38, and 38 + 48 = 86 leaves the rest to the
            // hanging lawn. Without turf, 50 + 48 = 98 passes the 96 of a storey and closes the
            // joint to the piece above.
            Face(p, t => p.Iso(0, t), Dusk, turf ? 38 : 50);
        }

        if (left)
        {
            Face(p, t => p.Iso(t, 0), Palette.Stone, turf ? 38 : 50);
        }

        if (turf)
        {
            Turf(p, left, right);
        }

        return p;
    }

    /// <summary>
    /// Stones in three courses, the highest lifted up to the turf; the lower ones stand out and cover the feet of those above.
    /// </summary>
    private static void Face(Picture p, Func<double, Point> at, string[] ramp, double lift)
    {
        // A dark ground behind the stones, so that gaps between them look like deep cracks.
        p.Path(Picture.Poly(at(0), at(1), at(1) - new Point(0, High), at(0) - new Point(0, High)), ramp[0]);
        foreach (var (z, high, spots) in new[] { (lift, 48, new[] { .84, .5, .17 }), (22, 46, [.68, .32]), (2, 40, [.9, .52, .12]) })
        {
            foreach (double t in spots)
            {
                // Only the top course has z above 30 (38 or 50, against 22 and 2), and its stones
                // are narrower. About one stone in four is tinted with the warm ramp.
                p.Boulder(
                    at(t + p.Between(-.03, .03)) - new Point(0, z + p.Between(-3, 3)),
                    z > 30 ? p.Between(40, 44) : p.Between(45, 54),
                    high * p.Between(.92, 1.06),
                    p.Chance.Next(4) == 0 ? [.. ramp.Zip(Warm, (a, b) => Palette.Mix(a, b, .6))] : ramp,
                    p.Between(-.1, .1),
                    p.Between(0, .5),
                    2.2
                );
            }
        }

        foreach (double t in new[] { .86, .6, .36, .12 })
        {
            p.Tuft(at(t) + new Point(0, 9), p.Between(11, 15), Palette.Grass, 6);
        }
    }

    /// <summary>The lawn on top is a thick carpet with an earthen edge, like every lawn of the map.</summary>
    private static void Turf(Picture p, bool left, bool right)
    {
        Point L(double t) => p.Iso(t, 0, High);
        Point R(double t) => p.Iso(0, t, High);
        Point[] top = [p.Iso(1, 1, High), L(1), L(0), R(1)];
        var sides = new List<Func<double, Point>>();
        if (right)
        {
            sides.Add(R);
        }

        if (left)
        {
            sides.Add(L);
        }

        // Chosen once for the whole piece: with the same wave in every layer the stripes keep
        // their widths and never cross.
        double sway = p.Between(2.5, 4);
        string Hem(Func<double, Point> at, double drop)
        { // waves that are flat at the borders of the cell
            // Both sine terms are zero at t 0 and 1, so the hem meets the next cell at exactly
            // 'drop'. With drop 11 and sway 3 it hangs 15.6 at t .125 and only 8 at t .75.
            Point[] low =
            [
                .. Enumerable
                    .Range(0, 17)
                    .Select(i => i / 16d)
                    .Select(t => at(t) + new Point(0, drop + sway * Math.Sin(t * Math.Tau) + Math.Abs(Math.Sin(t * Math.Tau * 2)) * 2.5)),
            ];
            // The upper edge reaches a fifth of the way towards the back corner and is hidden by
            // the lawn painted later.
            return Picture.Poly([Point.Mix(at(0), top[0], .2), at(0), .. low, at(1), Point.Mix(at(1), top[0], .2)]);
        }
        // The deepest layer comes first, and each shorter one leaves a stripe of it showing: 17.5
        // over 24 leaves 6.5 of shade.
        foreach (var (drop, colour, alpha) in new[]
            {
                (24d, Palette.Shade, .3),
                (17.5, "#8a5a3c", 1),
                (15.5, "#b0744a", 1),
                (11, Palette.Grass[0], 1),
                (9.5, Palette.Grass[1], 1),
                (5.5, Palette.Grass[2], 1),
            }
        )
        {
            foreach (var at in sides)
            {
                p.Path(Hem(at, drop), colour, Fade(alpha));
            }
        }

        p.Path(Picture.Poly(top), Palette.Grass[3], Ink(Palette.Grass[3], 1));
        foreach (var at in sides)
        {
            p.Line($"M{at(0)}L{at(1)}", Palette.Grass[4], 5);
            p.Line($"M{at(0) - new Point(0, 1)}L{at(1) - new Point(0, 1)}", Palette.Grass[5], 2);
            foreach (double t in new[] { .24, .7 })
            {
                p.Tuft(at(t + p.Between(-.08, .08)) + new Point(0, 6), p.Between(9, 12), Palette.Grass, 5);
            }
        }
        for (int i = 0; i < 4; i++)
        {
            // Keeping between .2 and .8 holds these tufts off the borders, where a neighbouring
            // piece could cut them.
            p.Tuft(p.Iso(p.Between(.2, .8), p.Between(.2, .8), High), p.Between(6, 9), Palette.Grass, 4);
        }
    }
}
