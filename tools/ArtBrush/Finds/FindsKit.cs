/*
 * Holds small helpers that paint straight into the Picture they are given, together with the
 * ellipse geometry for wheels and gears. Spin turns an angle and radius into a point, and Ring
 * strings such points into a closed outline.
 */
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Finds;

/// <summary>Weed, nails and sand round things that the sea has brought.</summary>
public static class FindsKit
{
    public static void Weed(Picture p, Point at, double size)
    {
        // k runs -1, -.5, 0, .5, 1 across the five blades. At size 20 the middle one stands 20
        // tall and the outer two 11, leaning out by 18. Odd and even blades differ in bend and
        // tone, so they stay apart.
        for (int i = 0; i < 5; i++)
        {
            double k = (i - 2) / 2d;
            p.Path(
                Picture.Leaf(
                    at + new Point(k * size * .3, 0),
                    at + new Point(k * size * .9, -size * (1 - Math.Abs(k) * .45)),
                    size * .15,
                    (i % 2 * 2 - 1) * size * .2
                ),
                Palette.At(Palette.Teal, .36 + i % 2 * .2),
                Ink(Palette.Teal[0], .8)
            );
        }
    }

    public static void Nail(Picture p, Point c, string[]? ramp = null)
    {
        p.Path(p.Blob(c + new Point(.5, .8), 2.6, 2.6, 6, 0), Palette.Wood[0], Fade(.6));
        // A ramp passed in needs at least five colours; null falls back to stone.
        p.Path(p.Blob(c, 2.2, 2.2, 6, 0), (ramp ?? Palette.Stone)[4]);
    }

    public static void SandPatch(Picture p, Point c, double rx, double ry)
    {
        p.Path(p.Blob(c, rx, ry, 12, .06), Palette.Sand[2], $"opacity=\".9\" {p.Blur(4)}");
        p.Path(p.Blob(c - new Point(3, 1), rx * .74, ry * .68, 12, .06), Palette.Sand[4], $"opacity=\".8\" {p.Blur(4)}");
    }

    // ---- wheels: e1 and e2 span the plane they turn in
    public static Point Spin(Point c, Point e1, Point e2, double a, double r) => c + e1 * (Math.Cos(a) * r) + e2 * (Math.Sin(a) * r);

    /// <summary>
    /// Points stop one step short of a full turn, so the first is not repeated. The lengths of e1
    /// and e2 count: unequal ones squash the circle into an ellipse.
    /// </summary>
    public static string Ring(Point c, Point e1, Point e2, double r, int n = 24) =>
        Picture.Soft([.. Enumerable.Range(0, n).Select(i => Spin(c, e1, e2, i * Math.Tau / n, r))]);
}
