/*
 * Draws small finds from a beach and a track of footprints. Scallop, Whelk and Starfish each paint
 * one thing into a picture they are given, at the place and size they are given, and the scenes
 * combine them. The shell and starfish scenes lay down one shared shadow first, because these
 * brushes paint none themselves. Footprints stands apart and needs none of the three.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>What lies on a beach.</summary>
public static class BeachFinds
{
    /// <summary>
    /// Keys must differ from those in other tables too, because Catalogue writes them all to one
    /// folder.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["beach-shells"] = () => Shells(),
        ["beach-starfish"] = () => Starfishes(),
        ["beach-whelk"] = () => BigWhelk(),
        ["footprints"] = () => Footprints(),
    };

    /// <summary>Somebody came out of a boat with one boot full of water, and then walked straight on.</summary>
    private static Picture Footprints()
    {
        var p = new Picture(190, 330, 1, 1, 5) { Anchor = new(150, 318) };
        Point start = new(146, 306), end = new(44, 26);
        // One blur serves all prints, so it is made once, before the loop.
        var (aside, soft) = ((end - start).Unit.Left, p.Blur(.8));
        for (int step = 0; step < 11; step++)
        {
            // Eleven steps divide the way into ten parts of about 30 pixels, each shifted by up to
            // a tenth of a step. Even and odd steps fall 11 pixels to either side.
            Point at = Point.Mix(start, end, (step + p.Between(-.1, .1)) / 10) + aside * (step % 2 == 0 ? 11 : -11),
                ahead = at + (end - start).Unit * 13;
            // The pale copy lies a little lower and to the right, and the dark one over it. Its
            // uncovered edge looks like lit sand, so the print seems sunk.
            foreach (var (shift, colour, strength) in new[] { (2.2, Palette.Sand[5], .75), (0, Palette.Sand[0], .5) })
            {
                Point by = new(shift * .6, shift);
                // Heel and ball are joined into one path, so the opacity applies to both as one
                // shape.
                p.Path(p.Blob(at + by, 5, 4, 8, .04) + p.Blob(ahead + by, 6.2, 7.4, 9, .04), colour, $"opacity=\"{strength:0.##}\" {soft}");
            }
        }
        return p;
    }

    // ---- the beach
    private static void Scallop(Picture p, Point c, double r, string[] ramp, double turn = 0)
    {
        // Angle 0 points up before the turn, and k is a share of r.
        Point At(double a, double k) => c + Point.Polar(a + turn - Math.PI / 2, r * k);
        int n = 7;
        var rim = new List<Point>();
        for (int i = 0; i <= n * 2; i++)
        {
            // Fifteen points from -1.25 to 1.25 radians. The odd ones stand out at 1.02 and the
            // even ones lie at .93, which makes seven bumps.
            rim.Add(At(-1.25 + 2.5 * i / (n * 2), i % 2 == 1 ? 1.02 : .93));
        }

        Point foot = At(Math.PI, .62);
        Point[] all = [At(Math.PI - .5, .74), .. rim, At(Math.PI + .5, .74)];
        p.Path(
            Picture.Soft([foot, .. rim], .8),
            p.Radial(Point.Mix(foot, c, .2), r * 1.75, ramp[5], ramp[4], ramp[3], ramp[2]),
            Ink(ramp[0], 2)
        );
        // The hinge goes over the narrow end of the fan; all[0] and all[^1] are its two corners.
        p.Path(Round(.3, all[0], foot, all[^1], Point.Mix(foot, c, .35)), ramp[4], Ink(ramp[0], 1.6));
        for (int i = 1; i < n; i++)
        {
            // Rib i has the angle of rim point 2 * i, so the ribs end in the notches between
            // bumps. Ribs 1 to 3 are lighter than 4 to 6.
            p.Line(
                $"M{Point.Mix(foot, At(-1.25 + 2.5 * i / n, .93), .3)}L{At(-1.25 + 2.5 * i / n, .9)}",
                i < n / 2 + 1 ? ramp[2] : ramp[1],
                1.5,
                Fade(.7)
            );
        }
    }

    public static void Whelk(Picture p, Point tip, Point mouth, double r, string[] ramp)
    {
        Point[] axis = Curve(8, tip, mouth);
        // The half width grows from 1.5 at the tip until t = .86 and then narrows, to .58 of r at
        // the mouth. With r = 17 that is about 16.3, then 11.4.
        p.Tube(axis, t => 1.5 + r * Math.Pow(t, .9) * (t > .86 ? 1 - (t - .86) * 3 : 1), ramp, .68, 2, .4);
        // Five seams, from .2 to .88. Each starts on one edge, ends .07 further on the other and
        // bulges towards the mouth, as a winding does.
        for (double t = .2; t < .9; t += .17)
        {
            Point a = On(axis, u => 1.5 + r * u, t, 1),
                b = On(axis, u => 1.5 + r * u, t + .07, -1);
            p.Line($"M{a}Q{Point.Mix(a, b, .5) + Heading(axis, t) * (r * .5)} {b}", ramp[1], 1.6, Fade(.8));
        }
        // The opening sits at .86, where the shell is widest, and is painted last.
        Point o = Point.Mix(tip, mouth, .86);
        p.Path(
            Picture.Leaf(o + Heading(axis, .5).Left * (-r * .75), o + Heading(axis, .5).Left * (r * .5) + (mouth - tip) * .16, r * .42),
            Palette.Coral[3],
            Ink(ramp[0], 1.4)
        );
    }

    public static void Starfish(Picture p, Point s, double r)
    {
        p.Path(
            Picture.Soft(
                [
                    .. Enumerable
                        .Range(0, 10)
                        .Select(i =>
                        {
                            // Ten points alternate between arm tips at r and notches at .42 of r.
                            // Height is pressed to .72, so the star lies flat.
                            Point d = Point.Polar(i * Math.Tau / 10 - 1.2, i % 2 == 0 ? r : r * .42);
                            return s + new Point(d.X, d.Y * .72);
                        }),
                ],
                .8
            ),
            p.Radial(s - new Point(3, 4), r * 1.15, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            Ink(Palette.Coral[0], 1.8)
        );
        for (int i = 0; i < 10; i++)
        {
            // Two dots for each arm: the first five at .46 of r, the others at .74. The start of
            // -1.2 must match the outline, or the dots leave the arms.
            Point d = Point.Polar(i % 5 * Math.Tau / 5 - 1.2, i < 5 ? r * .46 : r * .74);
            p.Path(p.Blob(s + new Point(d.X, d.Y * .72), r * .09, r * .08, 6), Palette.Coral[5]);
        }
    }

    private static Picture Shells(int seed = 59)
    {
        var p = new Picture(130, 80, 1, 1, seed) { Anchor = new(65, 66) };
        p.Shadow(new(68, 52), 42, 13, .3);
        Scallop(p, new(50, 38), 21, Palette.Coral, -.25);
        Whelk(p, new(110, 26), new(80, 46), 12, Palette.Cream);
        Starfish(p, new(32, 58), 11);
        Scallop(p, new(72, 64), 9, ["#7a2f7c", "#a9508f", "#d77fb4", "#f3a9cf", "#ffd0e2", "#fff0f6"], .3);
        foreach (var (x, y) in new[] { (96d, 60d), (112, 50), (20, 42) })
        {
            p.Path(p.Blob(new(x, y), 3.4, 2.6, 7), Palette.Cream[4], Ink(Palette.Cream[0], 1.2));
        }

        return p;
    }

    private static Picture Starfishes(int seed = 61)
    {
        var p = new Picture(120, 76, 1, 1, seed) { Anchor = new(60, 60) };
        p.Shadow(new(60, 46), 36, 11, .26);
        Starfish(p, new(46, 36), 20);
        Starfish(p, new(88, 52), 10);
        p.Path(p.Blob(new(76, 30), 4.4, 3.2, 7), Palette.Cream[4], Ink(Palette.Cream[0], 1.2));
        return p;
    }

    private static Picture BigWhelk(int seed = 62)
    {
        var p = new Picture(120, 76, 1, 1, seed) { Anchor = new(60, 62) };
        p.Shadow(new(60, 48), 38, 11, .28);
        Whelk(p, new(22, 22), new(74, 44), 17, Palette.Sand);
        Scallop(p, new(98, 52), 9, Palette.Cream, .4);
        return p;
    }
}
