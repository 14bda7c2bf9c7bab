/*
 * Draws a jetty on posts, with rope, barrel and crate. The order of calls is the depth: shadow,
 * far posts, boards from the far end to the near one, near posts, and then the rope and the load
 * on top.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Boats;

internal static class Jetty
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["jetty"] = () => Draw(),
    };

    private static Picture Draw(int seed = 27)
    {
        var p = new Picture(360, 220, 3, 2, seed) { Anchor = new(148, 188) };
        double z = 22;
        p.ShadowPath(
            Picture.Poly(p.At(3, .15) + new Point(22, 8), p.At(0, .15) + new Point(18, 14), p.At(0, 1.8) + new Point(4, 12), p.At(3, 1.8)),
            6,
            .42
        );
        // Foam goes down first so that the post stands in it; the cap comes last and hides the top
        // of the beam.
        void Post(double a, double b, double up)
        {
            Point f = p.At(a, b);
            p.Path(p.Blob(f + new Point(0, 3), 15, 6), "#dffaf5", "opacity=\".85\"");
            p.Beam(f + new Point(0, 2), f - new Point(0, up), 15, Palette.Wood, .55);
            p.Path(p.Blob(f - new Point(0, up + 3), 8.500, 5), Palette.Wood[5], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"1.800\"");
        }
        Post(2.9, 1.75, 40);
        Post(1.5, 1.75, 40);
        Post(.1, 1.75, 40);
        // Boards lie .213 apart and are .195 wide, which leaves a gap of .018. Counting down lets
        // a nearer board cover the edge of the one behind it.
        for (int i = 13; i >= 0; i--)
        {
            double a = i * .213,
                o = p.Between(-.05, .05),
                k = .72 + p.Between(-.09, .09);
            Point[] t = p.Top(.1 + o, 1.72 + o, a, a + .195, z + p.Between(-1, 1));
            Point dn = new(0, 7);
            // Two edges, 7 deep and darker than the top, give the board its thickness.
            p.Path(Picture.Poly(t[3], t[2], t[2] + dn, t[3] + dn), Palette.At(Palette.Wood, k - .35));
            p.Path(Picture.Poly(t[0], t[3], t[3] + dn, t[0] + dn), Palette.At(Palette.Wood, k - .2));
            p.Path(
                Picture.Poly(t),
                p.Linear(t[0], t[1], Palette.At(Palette.Wood, k + .12), Palette.At(Palette.Wood, k - .04)),
                $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"1.200\""
            );
            foreach (double v in new[] { .08, .92 })
            {
                p.Path(p.Blob(Point.Mix(Point.Mix(t[3], t[2], .5), Point.Mix(t[0], t[1], .5), v), 1.800, 1.2, 6), Palette.Wood[0]);
            }
        }
        Post(2.9, .08, 42);
        Post(1.5, .08, 42);
        Post(.1, .08, 42);
        Point r0 = p.At(2.9, .08, 36),
            r1 = p.At(1.5, .08, 36),
            r2 = p.At(.1, .08, 36);
        // The control points hang 22 below the middle of each span, and a quadratic curve goes
        // half as far, so the rope sags by 11.
        string rope = $"M{r0}Q{Point.Mix(r0, r1, .5) + new Point(0, 22)} {r1}Q{Point.Mix(r1, r2, .5) + new Point(0, 22)} {r2}";
        p.Line(rope, Palette.Sand[0], 6);
        p.Line(rope, Palette.Sand[4], 3.4, "stroke-dasharray=\"5 3\"");
        Barrel(p, p.At(2.5, 1.35, z), 15, 34, Palette.Wood);
        Crate(p, 1.1, 1.75, z, .42, 22, c => p.Path(p.Blob(c, 7, 4), Palette.Sand[4]));
        return p;
    }
}
