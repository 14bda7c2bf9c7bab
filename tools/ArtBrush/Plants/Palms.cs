/*
 * Paints a leaning palm and a pair of palms, and offers the crown with its two leaf tables to
 * other painters. A palm is built in a fixed order: the ringed stem along a curve, then the crown
 * over its upper end, then the growth at its foot. Leaf tables hold offsets from the crown's
 * centre, so one table serves crowns of different size, place and tone.
 */
using static BrindleCove.ArtBrush.Plants.TreeKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Plants;

/// <summary>Palms that lean and stand in pairs.</summary>
public static class Palms
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["palm-2"] = () => LeaningPalm(),
        ["palm-3"] = () => TwinPalm(),
    };

    // ---- palms
    public readonly record struct Rib(double MX, double MY, double EX, double EY, double Tone);

    /// <summary>
    /// A row gives the bend, the tip and a tone shift. At size 1 the first leaf ends 108 right and
    /// 18 below the centre with tone .36. Rows are painted in order, so the last ones lie on top.
    /// </summary>
    public static readonly Rib[] Wide =
    [
        new(48, -40, 108, 18, -.16),
        new(-44, -46, -112, 6, -.1),
        new(-6, -66, -44, -88, -.1),
        new(56, -14, 84, 66, -.12),
        new(-62, -14, -98, 50, -.02),
        new(14, 12, 30, 80, -.05),
        new(-34, 10, -54, 74, .03),
        new(26, -70, 74, -62, .1),
        new(-42, -60, -92, -40, .08),
    ];

    public static readonly Rib[] Bushy =
    [
        new(30, -54, 84, -24, -.14),
        new(-36, -52, -88, -22, -.08),
        new(4, -60, 14, -88, -.1),
        new(50, -14, 78, 44, -.1),
        new(-50, -12, -80, 42, -.02),
        new(20, 8, 34, 62, -.03),
        new(-18, 10, -26, 66, .04),
        new(-22, -62, -54, -70, .1),
    ];

    public static void Crown(Picture p, Point c, double size, Rib[] ribs, int nuts, string[]? ramp = null, double shift = 0)
    {
        foreach (var r in ribs)
        {
            // The tip moves by up to 5 either way whatever the size, so crowns sharing a table are
            // not exact copies.
            Point j = new(p.Between(-5, 5), p.Between(-5, 5));
            p.Feather(
                c,
                c + new Point(r.MX, r.MY) * size,
                c + new Point(r.EX, r.EY) * size + j,
                36 * size,
                17,
                ramp ?? Palette.Palm,
                .52 + r.Tone + shift,
                .55,
                .17
            );
        }
        // Take allows 0 for no nuts and stops at three for larger numbers. Nuts follow the leaves
        // so that they hang in front.
        foreach (var (x, y) in new[] { (-11d, 11d), (10, 13), (0, 20) }.Take(nuts))
        {
            Point n = c + new Point(x, y) * size;
            double k = 10.5 * size;
            p.Path(
                p.Blob(n, k, k, 8, .03),
                p.Radial(n - new Point(4, 5), k * 1.6, Palette.Wood[4], Palette.Wood[2], Palette.Wood[0]),
                Ink(Palette.Wood[0], 1.6)
            );
            p.Path(p.Blob(n - new Point(3.5, 4), 2.8, 2, 6), Palette.Wood[5], Fade(.8));
        }
    }

    /// <summary>A ringed stem; its foot is thicker.</summary>
    private static void PalmStem(Picture p, Point[] line, double foot, double top, int rings)
    {
        // The line must run from foot to top: the half width is foot + 3 at t = 0 and top at t =
        // 1. With 19 and 8.5 that is 22, about 12.5 halfway, and 8.5; the last term flares the
        // base alone.
        double Half(double t) => top + (foot - top) * Math.Pow(1 - t, 1.4) + 3 * Math.Pow(1 - t, 8);
        p.Tube(line, Half, Palette.Wood, .68, 2.5, .34);
        for (int i = 0; i < rings; i++)
        {
            // Rings stop short of the crown: the last of 14 is at about t = .9.
            double t = .02 + .95 * i / rings;
            // Ends lie 7 percent beyond the edge so that the ring spans the stem, and sag points
            // back to the foot, bending it round the front.
            Point a = On(line, Half, t, 1.07),
                b = On(line, Half, t, -1.07),
                sag = Heading(line, t) * (-Half(t) * .85);
            Point m = Point.Mix(a, b, .5) + sag;
            p.Line($"M{a}Q{m} {b}", Palette.Wood[2], 4.6, "opacity=\".85\" stroke-linecap=\"butt\"");
            // The gleam lies just below the ring and stops under its middle, so one side stays
            // dull.
            Point dn = Heading(line, t) * -3.4;
            p.Line(
                $"M{Point.Mix(a, b, .08) + dn}Q{Point.Mix(a, m, .7) + dn} {Point.Mix(Point.Mix(a, b, .5), m, .5) + dn}",
                Palette.Wood[5],
                1.7,
                Fade(.85)
            );
        }
    }

    private static Picture LeaningPalm(int seed = 41)
    {
        var p = new Picture(320, 340, 1, 1, seed) { Anchor = new(176, 312) };
        p.Shadow(new(184, 298), 74, 24);
        Point top = new(128, 122);
        PalmStem(p, Curve(18, new(180, 304), new(176, 240), new(152, 176), top), 19, 8.5, 14);
        // Centred 8 above the stem's end, so the leaves cover the cut.
        Crown(p, top + new Point(1, -8), 1, Wide, 2);
        Feet(p, (152, 308, 16), (204, 307, 15), (178, 315, 11));
        p.Mushroom(new(212, 300), 7, Palette.Coral);
        return p;
    }

    private static Picture TwinPalm(int seed = 42)
    {
        var p = new Picture(320, 330, 1, 1, seed) { Anchor = new(150, 302) };
        p.Shadow(new(162, 288), 84, 25);
        Point tall = new(186, 106),
            low = new(98, 176);
        PalmStem(p, Curve(16, new(160, 290), new(166, 220), new(178, 160), tall), 16, 8, 13);
        Crown(p, tall + new Point(0, -7), .92, Wide, 3, null, -.03);
        // The lower palm is begun after the taller one is complete, and so stands in front of it.
        PalmStem(p, Curve(12, new(140, 297), new(128, 250), new(110, 210), low), 17, 9, 9);
        Crown(p, low + new Point(0, -8), .78, Bushy, 0, null, .05);
        Feet(p, (116, 301, 16), (182, 298, 15), (150, 307, 12));
        return p;
    }
}
