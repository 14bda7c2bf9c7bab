/*
 * Draws a henhouse on stilts in a fenced yard. Depth comes from the order of calls: ground, far
 * fences, stilts, walls, roof and weather hen, then the ramp and the things in the yard, and the
 * near fences and grass in front. The house is placed by the four bounds a0 to b1, and its door
 * corners are used again for the ramp. Flare is a setting on the picture itself, switched on for
 * the house alone, so a step moved across that border is drawn under the other setting.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Buildings;

internal static class Coop
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["coop"] = () => Draw(),
    };

    private static Picture Draw(int seed = 22)
    {
        var p = new Picture(660, 470, 5, 5, seed) { Anchor = new(326, 448) };
        double a0 = 1.9,
            a1 = 4.3,
            b0 = 2,
            b1 = 4.2;
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(
                Picture.Poly(
                    p.Iso(a1, b0),
                    p.Iso(a0, b0) + new Point(2, 7),
                    p.Iso(a0, b0) + new Point(60, 20),
                    p.Iso(a0, b1) + new Point(75, 8),
                    p.Iso(a1, b1)
                ),
                Palette.Shade,
                $"opacity=\".42\" {p.Blur(7)}"
            );
            p.Path(
                Picture.Soft([p.Iso(4.6, .25), p.Iso(2.4, .2), p.Iso(.25, .25), p.Iso(.2, 2.4), p.Iso(.25, 4.6), p.Iso(2.4, 2.4)], .8),
                Palette.Sand[2],
                $"opacity=\".75\" {p.Blur(6)}"
            );
        });
        // Two rails, then n + 1 pickets over them, with both ends included; n must be at least 1,
        // as it divides. Give the far end first, because later pickets cover earlier ones.
        void Fence(double ax, double bx, double ay, double by, int n, double tone)
        {
            foreach (double z in new[] { 13d, 28 })
            {
                p.Beam(p.Iso(ax, bx, z), p.Iso(ay, by, z), 6, Palette.Wood, tone - .1);
            }

            for (int i = 0; i <= n; i++)
            {
                double t = i / (double)n;
                Point f = p.Iso(ax + (ay - ax) * t, bx + (by - bx) * t);
                double h = p.Between(38, 44);
                p.Path(
                    $"M{f + new Point(-5.5, 2)}L{f + new Point(-5.5, -h)}Q{f + new Point(0, -h - 9)} {f + new Point(5.5, -h)}L{f + new Point(5.5, 2)}Z",
                    p.Linear(
                        f - new Point(6, 0),
                        f + new Point(6, 0),
                        Palette.At(Palette.Cream, tone + .3),
                        Palette.At(Palette.Cream, tone),
                        Palette.At(Palette.Cream, tone - .2)
                    ),
                    $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"1.8\" stroke-linejoin=\"round\""
                );
            }
        }
        // These two fences stand behind the house, so they come before it; the near ones wait
        // until the yard is filled.
        Fence(4.7, 4.7, 4.7, .25, 14, .62);
        Fence(4.7, 4.7, .25, 4.7, 14, .5);
        p.Flare = .0007;
        // FlareX is measured from the anchor and not from the edge of the picture: it is the
        // middle of the house.
        p.FlareX = (p.Iso((a0 + a1) / 2, (b0 + b1) / 2) - p.Anchor).X;
        // The fourth stilt, behind the others, is left out. The stilts reach up to 34 while the
        // walls start at 30, so the walls hide their tops.
        foreach (var (a, b) in new[] { (a1 - .1, b0 + .1), (a0 + .1, b1 - .1), (a0 + .1, b0 + .1) })
        {
            p.Beam(p.Iso(a, b), p.Iso(a, b, 34), 13, Palette.Wood, .45);
        }

        p.Path(
            Picture.Poly(p.Iso(a1, b0, 34), p.Iso(a0, b0, 34), p.Iso(a0, b1, 34), p.Iso(a0, b1, 22), p.Iso(a0, b0, 20), p.Iso(a1, b0, 22)),
            Palette.Shade,
            "opacity=\".5\""
        );
        Point[] L = p.FaceL(a0, a1, b0, 30, 128),
            R = p.FaceR(b0, b1, a0, 30, 128);
        p.Boards(L, 9, Palette.Coral, .68, false);
        p.Boards(R, 6, Palette.Coral, .46, true);
        // Three boards are enough for the two walls, since they share the near corner, which is
        // drawn last.
        foreach (var (x, y) in new[] { (L[0], L[3]), (R[1], R[2]), (L[1], L[2]) })
        {
            p.Beam(x, y, 11, Palette.Cream, .78);
        }

        p.Beam(L[3], L[2], 10, Palette.Cream, .74);
        p.Beam(R[3], R[2], 10, Palette.Cream, .56);
        Window(p, L, .12, .36, .36, .68, false, Palette.Cream);
        FlowerBox(p, p.Quad(L, .08, .8), p.Quad(L, .4, .8));
        Point hole = p.Quad(L, .7, .64);
        // Quad takes parts of the wall, across and then down: the door goes from .56 to .84 and
        // from .3 to .99, just above the lower edge.
        Point[] dq = [p.Quad(L, .56, .3), p.Quad(L, .84, .3), p.Quad(L, .84, .99), p.Quad(L, .56, .99)];
        string arch =
            $"M{dq[3]}L{dq[0] + new Point(0, 14)}Q{Point.Mix(dq[0], dq[1], .2) + new Point(0, -9)} {Point.Mix(dq[0], dq[1], .5) + new Point(0, -8)}Q{Point.Mix(dq[0], dq[1], .9) + new Point(0, -6)} {dq[1] + new Point(0, 14)}L{dq[2]}Z";
        // A dark stroke of 11 under a pale one of 7 leaves a dark rim of 2 round the door frame.
        p.Path(arch, Palette.Coral[0], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"11\" stroke-linejoin=\"round\"");
        p.Path(
            arch,
            p.Linear(dq[0], dq[2], "#3a1a38", "#6d2f3e"),
            $"stroke=\"{Palette.Cream[4]}\" stroke-width=\"7\" stroke-linejoin=\"round\""
        );
        p.Path(p.Blob(hole + new Point(0, 24), 20, 8), Palette.Gold[3]);
        // The roof starts at 126, a little below the wall tops at 128, so no gap opens. The gable
        // is handed over as a callback, so Saddle decides when it is painted.
        Saddle(p, a0, a1, b0, b1, 126, 216, Palette.Gold, .3, 7, 11, () =>
        {
            Point[] g = [p.Iso(a0, b0, 126), p.Iso(a0, (b0 + b1) / 2, 216), p.Iso(a0, b1, 126)];
            p.Clip(Picture.Poly(g), () => p.Boards(p.FaceR(b0, b1, a0, 126, 216), 5, Palette.Coral, .44, true));
            // The round window sits two fifths of the way from the foot of the gable to its tip:
            // 126 + .4 * 90 = 162.
            Point c = Point.Mix(Point.Mix(g[0], g[2], .5), g[1], .4);
            p.Path(
                p.Blob(c, 13, 15, 10, 0),
                p.Radial(c, 16, "#fff3a8", "#ffc94c", "#e98a2c"),
                $"stroke=\"{Palette.Cream[4]}\" stroke-width=\"6\""
            );
            p.Path(p.Blob(c, 16.5, 18.5, 12, 0), "none", $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"1.8\"");
            p.Line($"M{c + new Point(-12, -2)}L{c + new Point(12, 2)}M{c + new Point(0, -14)}L{c + new Point(0, 14)}", Palette.Cream[3], 3);
        });
        // weather hen on the ridge
        Point w = p.Iso(a0 - .1, (b0 + b1) / 2, 222);
        p.Line($"M{w + new Point(0, 6)}l0 -40", Palette.Wood[0], 4.5);
        // The pole starts 6 below w and is 40 long, so its top is at -34. From here on w is the
        // foot of the hen.
        w += new Point(2, -34);
        p.Path(
            $"M{w + new Point(-15, -22)}C{w + new Point(-14, -12)} {w + new Point(-8, -10)} {w + new Point(-2, -13)}C{w + new Point(4, -16)} {w + new Point(4, -24)} {w + new Point(9, -28)}L{w + new Point(13, -26)}L{w + new Point(21, -21)}L{w + new Point(14, -19)}C{w + new Point(16, -6)} {w + new Point(9, 3)} {w + new Point(-1, 3)}C{w + new Point(-12, 3)} {w + new Point(-21, -8)} {w + new Point(-24, -24)}Z",
            p.Linear(w - new Point(0, 28), w, Palette.Gold[4], Palette.Gold[2]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
        );
        p.Path(
            $"M{w + new Point(6, -28)}q-1 -8 4 -6q3 -5 5 0q5 0 2 6z",
            Palette.Coral[3],
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.800\" stroke-linejoin=\"round\""
        );
        // The house is done; what follows stands on plain ground.
        p.Flare = 0;
        // ramp, straw, trough
        Point r0 = dq[3] + new Point(-2, -2),
            r1 = dq[2] + new Point(2, 2),
            e0 = p.Iso(3.02, .95),
            e1 = p.Iso(2.35, .95);
        p.Path(Picture.Poly(r0 + new Point(0, 5), r1 + new Point(0, 5), e1 + new Point(3, 5), e0 + new Point(0, 5)), Palette.Wood[0]);
        p.Boards([r0, r1, e1, e0], 3, Palette.Wood, .74);
        for (int i = 1; i < 7; i++)
        {
            p.Beam(Point.Mix(r0, e0, i / 7d), Point.Mix(r1, e1, i / 7d), 3.6, Palette.Wood, .56);
        }

        // A flat heap with loose stalks on it, more of them the wider it is: r = 34 gives 55, as i
        // runs from 0 to 54. Heights are squeezed so that the heap lies flat.
        void Straw(Point c, double r)
        {
            p.Path(p.Blob(c, r, r * .42), Palette.Gold[2]);
            for (int i = 0; i < r * 1.6; i++)
            {
                Point s = c + new Point(p.Between(-r, r) * .9, p.Between(-r, r * .8) * .4);
                p.Line($"M{s}l{p.Between(-9, 9):0.#} {p.Between(-6, 3):0.#}", Palette.At(Palette.Gold, p.Between(.45, 1)), 1.9);
            }
        }
        Straw(p.Iso(3.6, 1.1), 34);
        Straw(p.Iso(1, 3.2), 38);
        p.Boards(p.FaceL(.9, 1.9, .8, 2, 17), 2, Palette.Wood, .74, true);
        p.Boards(p.FaceR(.8, 1.15, .9, 2, 17), 2, Palette.Wood, .45, true);
        // The feed covers the top of the trough, so it has to come after the two sides.
        p.Path(
            Picture.Poly(p.Top(.95, 1.85, .85, 1.1, 17)),
            Palette.Gold[3],
            $"stroke=\"{Palette.Wood[1]}\" stroke-width=\"3.5\" stroke-linejoin=\"round\""
        );
        Barrel(p, p.Iso(1.3, 4.05), 18, 40, Palette.Wood, "#45b8d8");
        Bush(p, p.Iso(4.35, 1.75), 24, 4);
        // The front fence is left open between 3.35 and 2.1, and the ramp comes down in that gap,
        // from 3.02 to 2.35.
        Fence(4.7, .25, 3.35, .25, 4, .72);
        Fence(2.1, .25, .25, .25, 6, .72);
        Fence(.25, 4.7, .25, .25, 14, .52);
        for (int i = 0; i < 10; i++)
        {
            // Tufts grow along both near edges, from .2 to 4.34, and are drawn last to hide the
            // feet of the pickets.
            p.Tuft(p.Iso(i * .46 + .2, .2) + new Point(0, 5), p.Between(9, 15), Palette.Grass, 6);
            p.Tuft(p.Iso(.2, i * .46 + .2) + new Point(0, 5), p.Between(9, 15), Palette.Grass, 6);
        }
        return p;
    }
}
