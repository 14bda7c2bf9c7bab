/*
 * Draws one wooden chest with gilt fittings, much as Chests does but with its own measures and the
 * At projection. The measures are locals of Draw, and the local functions L and Strap capture
 * them, so a change there moves lid, straps and beams together. Painting runs from shadow and
 * faces through the lid to straps, edges, lock and grass, each covering what came before.
 */
using BrindleCove.ArtBrush.Mended;

namespace BrindleCove.ArtBrush.Finds;

internal static class SeaChest
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["sea-chest"] = () => Draw(),
    };

    private static Picture Draw(int seed = 25)
    {
        var p = new Picture(230, 170, 2, 1, seed) { Anchor = new(98, 148) };
        double a0 = .28,
            a1 = 1.72,
            b0 = .14,
            b1 = .86,
            h = 34,
            lid = 27;
        // The shadow takes the b span before the a span, the reverse of the order in which they
        // are declared.
        MendKit.BoxShadow(p, b0, b1, a0, a1, 62);
        // Here the a span goes on FaceR and the b span on FaceL, the opposite pairing to Chests.
        // The long side, 1.44 against .72, therefore faces right.
        p.Boards(p.FaceR(a0, a1, b0, 0, h), 3, Palette.Wood, .5, true);
        p.Boards(p.FaceL(b0, b1, a0, 0, h), 3, Palette.Wood, .72, true);
        // Half an ellipse over the box with an overhang of .03 at each edge. t = 0 and pi lie at
        // height 34, and pi/2 at the crown, 34 + 27 = 61.
        Point L(double a, double t) => p.At(a, b0 - .03 + (1 - Math.Cos(t)) / 2 * (b1 - b0 + .06), h + Math.Sin(t) * lid);
        var end = Enumerable.Range(0, 13).Select(i => L(a0 - .04, i * Math.PI / 12)).ToArray();
        p.Path(Picture.Poly(end), Palette.Wood[3], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"2.5\" stroke-linejoin=\"round\"");
        // Eight slats of pi/8 are painted from the b1 side forwards, so nearer ones overlap those
        // behind.
        for (int i = 7; i >= 0; i--)
        {
            // Before the random offset the tone is about .47 on the front slat, peaks near .82 at
            // i = 5, just beyond the crown, and eases to .74 at the back.
            double t = i * Math.PI / 8,
                u = (i + 1) * Math.PI / 8,
                k = .56 + Math.Sin(t - .35) * .26;
            Point[] q = [L(a1 + .04, u), L(a0 - .04, u), L(a0 - .04, t), L(a1 + .04, t)];
            p.Path(
                Picture.Poly(q),
                Palette.At(Palette.Wood, k + p.Between(-.03, .03)),
                $"stroke=\"{Palette.At(Palette.Wood, k - .25)}\" stroke-width=\"1.3\""
            );
        }
        void Strap(double a, double w)
        {
            for (int i = 5; i >= 0; i--)
            {
                // Pieces run .1 of a step into the next to hide the joins, and the band stops at
                // 6.1 * pi/8, before the back edge.
                double t = i * Math.PI / 8,
                    u = (i + 1.1) * Math.PI / 8;
                p.Path(
                    Picture.Poly(L(a + w, u), L(a, u), L(a, t), L(a + w, t)),
                    Palette.At(Palette.Gold, .48 + Math.Sin(t - .3) * .3),
                    $"stroke=\"{Palette.Gold[0]}\" stroke-width=\".8\""
                );
            }
            p.Path(
                Picture.Poly(p.FaceR(a, a + w, b0 - .02, 0, h)),
                p.Linear(p.At(a, b0, h), p.At(a, b0, 0), Palette.Gold[2], Palette.Gold[2], Palette.Gold[1]),
                $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.6\""
            );
            // The upper rivet height is a plain number, 8 below h = 34; unlike the rest of the
            // strap it does not move when h changes.
            foreach (double z in new[] { 7d, 26 })
            {
                p.Path(p.Blob(p.At(a + w / 2, b0 - .02, z), 2.2, 2.2, 6, 0), Palette.Gold[5]);
            }
        }
        // The far strap spans a 1.54 to 1.70 and the near one .32 to .48, so both lie inside the
        // box's ends.
        Strap(a1 - .18, .16);
        Strap(a0 + .04, .16);
        p.Beam(p.At(a1 + .04, b0 - .04, h), p.At(a0 - .04, b0 - .04, h), 6, Palette.Gold, .42);
        p.Beam(p.At(a0 - .04, b0 - .04, h), p.At(a0 - .04, b1 + .04, h), 6, Palette.Gold, .58);
        // The lid's end is traced again after the slats and straps, because those have painted
        // over parts of its edge.
        p.Line($"M{string.Join("L", end)}", Palette.Gold[0], 6.5);
        p.Line($"M{string.Join("L", end)}", Palette.Gold[2], 4);
        p.Beam(p.At(a0, b0 - .02, 0), p.At(a0, b0 - .02, h - 3), 6, Palette.Gold, .54);
        // The lock hangs from the middle of the long side, a = 1, and .06 in front of it so that
        // it clears the boards and straps.
        Point k0 = p.At((a0 + a1) / 2, b0 - .06, h - 3);
        p.Path(
            $"M{k0 + new Point(-12, -2)}L{k0 + new Point(12, -14)}L{k0 + new Point(12, 4)}Q{k0 + new Point(-2, 22)} {k0 + new Point(-12, 14)}Z",
            p.Linear(k0 + new Point(-10, -10), k0 + new Point(10, 16), Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
        );
        p.Path($"M{k0 + new Point(0, -3)}a3.400 3.800 0 1 1 .1 0l3 9 -6 -3z", Palette.Wood[0]);
        p.Tuft(p.At(a1, b0 - .1), 18, Palette.Teal, 5);
        p.Tuft(p.At(a0 - .12, b1 - .2), 13, Palette.Grass, 5);
        return p;
    }
}
