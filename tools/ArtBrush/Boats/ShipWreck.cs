/*
 * Draws the stranded hull, lifted onto a slip, in two versions that differ only in the colour of
 * the ground. Hull gives points on the hull, Side takes a stretch of them along one height, and
 * Rib climbs the near side; planks, rail, cloth and props all hang on these three. Painting goes
 * from back to front: ground and slip, inside and broken deck, ribs, the planks over them, mast
 * and sail, then ladder, animals and plants. The holes work only because the ribs are painted
 * before the planks.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Boats;

/// <summary>The wreck on its slip, on the same ground as the ship that will come of it.</summary>
public static class ShipWreck
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["ship-0"] = () => Wreck(Palette.Sand[3]),
        ["slate-wreck"] = () => Wreck("#6a7094"),
    };

    /// <param name="beach">The ground that the waves have piled up round it.</param>
    private static Picture Wreck(string beach)
    {
        // The anchor lies 36 above the lower edge, as it does in the taller picture of the ship,
        // so both stand on the same spot.
        var p = new Picture(760, 560, 6, 5, 64) { Anchor = new(360, 524) };
        const double bm = 2.2,
            up = 30;
        string[] coral = Faded(Palette.Coral, .4),
            teal = Faded(Palette.Teal, .4),
            cream = Faded(Palette.Cream, .34);
        // Follows the same curve as Edge in Ship, with a slightly longer run along a. All heights
        // are raised by up, the keel line too: t = 0 at z = 74 comes to 74 + 30 + 50 = 154, while
        // z = 0 stays level at 30.
        Point Hull(double t, int side, double k, double z)
        {
            double a = .15 + t * 5.3,
                w = Math.Pow(Math.Sin(Math.PI * Math.Min(1, t * .86 + .02)), .62) * 1.12 * k,
                rise = Math.Pow(1 - t, 2.4) * 50 + Math.Pow(t, 4) * 34;
            return p.At(a + (t < .5 ? (1 - k) * (.5 - t) * 4.6 : 0), bm + side * w, z + up + (z > 0 ? rise : 0));
        }
        // Gives n + 1 points between from and to, both included. The product with i is a double
        // before the division, so nothing is rounded down.
        Point[] Side(int s, double k, double z, double from = 0, double to = 1, int n = 22) =>
            [.. Enumerable.Range(0, n + 1).Select(i => Hull(from + (to - from) * i / n, s, k, z))];
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(
                Picture.Soft([p.At(5.9, .8), p.At(3, .35), p.At(.2, .6), p.At(.1, 2.4), p.At(.4, 4), p.At(3.5, 4), p.At(5.8, 3.4)], .8),
                beach,
                $"opacity=\".9\" {p.Blur(9)}"
            );
            p.Path(
                Picture.Poly([
                    .. Side(-1, .75, 0).Select(v => v + new Point(44, up + 12)),
                    .. Side(1, .9, 0).Select(v => v + new Point(4, up + 6)).Reverse(),
                ]),
                Palette.Shade,
                $"opacity=\".46\" {p.Blur(9)}"
            );
        });
        // slip: two rails and the sleepers under them
        for (int i = 8; i >= 0; i--)
        {
            // Sleepers go from the far end to the near one, and the rails follow because they lie
            // on top.
            Plank(
                p,
                [p.At(.1 + i * .64, 3.2), p.At(.3 + i * .64, 3.2), p.At(.3 + i * .64, 1.2), p.At(.1 + i * .64, 1.2)],
                OldWood,
                .58 + p.Between(-.06, .06),
                6,
                false,
                true
            );
        }

        foreach (double b in new[] { 2.85, 1.6 })
        {
            p.Beam(p.At(5.8, b, 9), p.At(-.05, b, 9), 13, Palette.Wood, .55);
        }

        // inside and what is left of the deck
        p.Path(
            Picture.Poly([.. Side(-1, 1, 74), .. Side(1, 1, 74).Reverse()]),
            p.Linear(p.At(0, bm, 90), p.At(5, bm, 90), "#5a3540", "#3a2438"),
            Edge(OldWood, 6)
        );
        p.Clip(Picture.Poly([.. Side(-1, .94, 60), .. Side(1, .94, 60).Reverse()]), () =>
        {
            for (int i = 12; i >= 0; i--)
            {
                double b = bm - 1.1 + i * .18;
                (double from, double to)[] some =
                    i is 4 or 8 ? [(6, 4.1)]
                    : i is 5 or 6 or 7 ? [(6, 3.3), (1.3, -.4)]
                    : [(6, -.4)];
                foreach (var (x, y) in some)
                {
                    p.Path(
                        Picture.Poly(p.At(x, b, 56 + up), p.At(x, b + .165, 56 + up), p.At(y, b + .165, 56 + up), p.At(y, b, 56 + up)),
                        Palette.At(OldWood, .62 + p.Between(-.08, .08)),
                        $"stroke=\"{OldWood[1]}\" stroke-width=\"1.2\""
                    );
                }
            }
        });
        // ribs, then planks that still hold; the holes show the ribs
        Point[] hull = [.. Side(-1, 1, 74), .. Side(-1, .72, 0).Reverse()];
        string near = Picture.Poly(hull);
        // This dark fill is what shows through the missing planks, behind the ribs.
        p.Path(near, p.Linear(hull[5], hull[30], "#5a3540", "#3a2438"), Edge(OldWood, 5));
        // Climbs the near side: h = 0 is the keel line with k = .72, h = 1 the rim with k = 1 at
        // 74. Ribs and planks both use it, which keeps them on one surface.
        Point Rib(double t, double h) => Hull(t, -1, .72 + .28 * Math.Pow(h, .8), 74 * h);
        p.Clip(near, () =>
        {
            for (int i = 1; i < 13; i++)
            {
                Pole(p, "M" + string.Join("L", Enumerable.Range(0, 7).Select(j => Rib(i / 13d, j / 6d))), 8, OldWood, .5);
            }
        });
        for (int j = 6; j >= 0; j--)
        {
            string[] r =
                j == 5 ? cream
                : j > 2 ? teal
                : coral;
            double tone = (j == 5 ? .82 : .58) + (j % 2) * .05;
            (double from, double to)[] parts = j switch
            {
                1 => [(0, .36), (.47, 1)],
                2 => [(0, .3), (.54, 1)],
                3 => [(0, .28), (.52, 1)],
                4 => [(0, .33), (.5, 1)],
                5 => [(0, .38), (.46, 1)],
                _ => [(0, 1)],
            };
            foreach (var (from, to) in parts)
            {
                // Upper and lower edge have 15 points each. Only at a break does the lower corner
                // reach further, by .02 or .03, so the end looks torn: the first piece of row 3
                // stops at .28 above and .31 below. Ends at 0 and 1 stay flush with bow and stern.
                Point[] hi = [.. Enumerable.Range(0, 15).Select(i => Rib(from + (to - from) * i / 14, (j + 1) / 7d))],
                    lo =

                    [
                        .. Enumerable
                            .Range(0, 15)
                            .Select(i =>
                                Rib(from + (to - from) * i / 14 - (from > 0 && i == 0 ? .02 : 0) + (to < 1 && i == 14 ? .03 : 0), j / 7d)
                            ),
                    ];
                p.Path(
                    Picture.Poly([.. hi, .. lo.Reverse()]),
                    p.Linear(hull[0], hull[22], Palette.At(r, tone + .06), Palette.At(r, tone - .08), Palette.At(r, tone - .18)),
                    Edge(r, 1.8)
                );
                p.Line("M" + string.Join("L", hi.Select(v => v + new Point(0, 2.5))), Palette.At(r, tone + .22), 1.6, "opacity=\".6\"");
            }
        }
        foreach (var (t, h) in new[] { (.12, .62), (.3, .98) })
        {
            Point b = Rib(t, h);
            p.Beam(b + new Point(-20, 10), b + new Point(16, -6), 11, Palette.Wood, .66);
            foreach (double x in new[] { -14d, 10 })
            {
                // The nails follow the slope of the patch, which falls by about .45 for each step
                // to the left, and sit a little above its middle.
                p.Path(p.Blob(b + new Point(x, -x * .45 - 1), 2, 2, 6, 0), Palette.Wood[0]);
            }
        }
        // broken rail, stump of the mast, the sail as a blanket over the side
        foreach (var (from, to) in new[] { (0d, .4), (.7, 1) })
        {
            string top = "M" + string.Join("L", Side(-1, 1, 74, from, to, 10));
            p.Line(top, OldWood[0], 9);
            p.Line(top, OldWood[4], 6);
        }
        Point m0 = p.At(2.75, bm, 56 + up),
            m1 = m0 - new Point(6, 118);
        p.Beam(m0, m1, 15, OldWood, .6);
        p.Path(
            Picture.Poly(
                m1 + new Point(-8, 2),
                m1 + new Point(-5, -18),
                m1 + new Point(-1, -6),
                m1 + new Point(3, -24),
                m1 + new Point(8, 2)
            ),
            OldWood[4],
            Edge(OldWood, 2)
        );
        Point y0 = p.At(2.9, bm + .5, 66 + up),
            y1 = p.At(6.05, bm + .1, 122 + up);
        p.Beam(y0, y1, 14, OldWood, .66);
        // Thirteen points where the sail crosses the side. With k = 1.01 and z = 78 it lies just
        // outside and above the rim, so the cloth seems to go over it.
        Point[] rail = Side(-1, 1.01, 78, .56, .86, 12);
        // A point on the leaning spar for t from 0 to 1, using only the stretch from .36 to .8 of
        // its length and lying 5 above its middle line.
        Point Fold(double t) => Point.Mix(y0, y1, .36 + t * .44) - new Point(0, 5);
        // How far the cloth hangs below each point of rail. It needs one number for each of the 13
        // points; with fewer, the indexing below would throw.
        var drop = new[] { 52d, 60, 50, 66, 74, 62, 76, 84, 70, 80, 72, 60, 64 };
        // Both halves share rail as their common edge: lap goes from there up to the spar, hang
        // falls down the side. The Reverse comes after the drops are added, so each drop stays
        // with its own point.
        string lap = Picture.Poly([.. rail, Fold(1), Fold(.5) - new Point(0, 4), Fold(0)]),
            hang = Round(7, [.. rail, .. rail.Select((v, n) => v + new Point(p.Between(-3, 3) + 3, drop[n])).Reverse()]);
        p.Path(lap, p.Linear(Fold(.5), rail[6], "#fffdf6", "#f8e8d3"), Edge(Palette.Cream, 3));
        p.Path(hang, p.Linear(rail[6], rail[6] + new Point(0, 80), "#fffdf6", "#f3dfc8", "#d8bcae"), Edge(Palette.Cream, 3));
        p.Clip(hang, () =>
        {
            // the sun of the old sail, pale now
            for (int n = 2; n < 12; n += 3)
            {
                p.Line($"M{rail[n] + new Point(3, 6)}q-6 34 1 84", Palette.Cream[2], 4, "opacity=\".75\"");
            }

            Point e = rail[7] + new Point(2, 36);
            // Ten rays, 36 degrees apart, from 15 to 28; the disc of 14 fits inside them. The clip
            // keeps the lot on the cloth.
            for (int n = 0; n < 10; n++)
            {
                p.Path(Picture.Leaf(e + Point.Polar(n * Math.Tau / 10, 15), e + Point.Polar(n * Math.Tau / 10, 28), 4.5), coral[3]);
            }

            p.Path(p.Blob(e, 14, 14, 12, .01), Faded(Palette.Gold, .3)[3]);
        });
        for (int n = 1; n < 11; n += 3)
        {
            // The rail has 12 steps, so n / 12 finds the point on the spar that belongs to
            // rail[n]. The creases stop short of both edges.
            p.Line(
                $"M{Point.Mix(rail[n], Fold(n / 12d), .12)}L{Point.Mix(rail[n], Fold(n / 12d), .84)}",
                Palette.Cream[2],
                3,
                "opacity=\".7\""
            );
        }

        // This pale line covers the joint between the two halves of the cloth.
        p.Line("M" + string.Join("L", rail), "#ffffff", 4, "opacity=\".8\"");
        // props, ladder, and who has moved in
        foreach (double t in new[] { .56, .9 })
        {
            Point b = Rib(t, .3);
            p.Beam(b + new Point(34, 56), b + new Point(4, 2), 10, Palette.Wood, .54);
        }
        Point l0 = p.At(1.5, .72),
            l1 = Hull(.2, -1, 1, 74) + new Point(6, -16);
        // The second side of the ladder is the first one shifted by w. The rungs are drawn before
        // both, which hide their ends.
        Point w = new(-26, 10);
        foreach (double k in new[] { .12, .3, .48, .66, .84 })
        {
            p.Beam(Point.Mix(l0, l1, k), Point.Mix(l0, l1, k) + w, 6, Palette.Wood, .7);
        }

        p.Beam(l0, l1, 7, Palette.Wood, .74);
        p.Beam(l0 + w, l1 + w, 7, Palette.Wood, .6);
        Point bow = Hull(0, -1, 1, 74);
        p.Beam(bow + new Point(28, -14), bow + new Point(-44, 4), 11, OldWood, .62);
        // Side 0 is the middle line of the hull, so the nest sits between the two sides near the
        // stern. One bird comes after it to stand in front.
        Nest(p, Hull(.93, 0, 1, 82) + new Point(0, -6), 27);
        Bird(p, bow + new Point(-26, -8), 1.3, White, White, -1);
        Bird(p, Hull(.93, 0, 1, 82) + new Point(12, -8), 1.15, White, White, -1);
        Vine(p, 15, 4, Rib(.95, 0) + new Point(8, 18), Rib(.93, .5), Rib(.9, 1), Hull(.84, -1, 1, 84));
        Vine(p, 13, 2, Rib(.06, 0) + new Point(0, 24), Rib(.07, .4), Rib(.05, .8));
        for (int i = 0; i < 4; i++)
        {
            // Four planks in a pile, each 7 higher than the last, with every other one pushed back
            // by .1 so that the pile looks uneven.
            double b = 4 + i % 2 * .1,
                z = 4 + i * 7;
            Plank(
                p,
                [p.At(.4, b + .4, z), p.At(1.6, b + .4, z), p.At(1.6, b, z), p.At(.4, b, z)],
                Palette.Wood,
                .74 + p.Between(-.06, .06),
                7
            );
        }
        Barrel(p, p.At(.25, 3.55), 17, 38, Palette.Wood);
        Rock(p, p.At(3.9, .3), 34, 24, Palette.Stone);
        Crab(p, p.At(2.6, .55));
        Reeds(p, p.At(4.2, .5), 26);
        // Grass comes last, so that it grows in front of the things standing on the ground.
        foreach (var (a, b) in new[] { (5.4, .8), (4.8, .6), (3.4, .35), (1.9, .4), (.9, .6), (.1, 1), (.05, 2.2), (.1, 2.9) })
        {
            p.Tuft(p.At(a, b), p.Between(13, 20), Palette.Grass, 7);
        }

        return p;
    }

    /// <summary>
    /// Draws a crab round c, the middle of its shell. The factor x mirrors legs, claws and eyes;
    /// the shell is painted last to cover where the limbs join.
    /// </summary>
    private static void Crab(Picture p, Point c)
    {
        foreach (int x in new[] { -1, 1 })
        {
            for (int i = 0; i < 3; i++)
            {
                // Legs get shorter and steeper towards the back: the first goes 11 out and 2 down,
                // the third 7 out and 8 down.
                p.Line($"M{c + new Point(x * 9, 1 + i * 2)}l{x * (11 - i * 2)} {i * 3 + 2}", Palette.Coral[1], 3);
            }

            p.Line($"M{c + new Point(x * 10, -4)}l{x * 8} -9", Palette.Coral[1], 4);
            p.Path(p.Blob(c + new Point(x * 19, -15), 6.5, 5.5, 8, .06), Palette.Coral[3], Edge(Palette.Coral));
            p.Line($"M{c + new Point(x * 5, -7)}l{x} -7", Palette.Coral[0], 2.4);
            p.Path(p.Blob(c + new Point(x * 6, -15), 2.8, 2.8, 7, 0), "#2b1c30");
        }
        p.Path(
            p.Blob(c, 14, 9, 10, .03),
            p.Radial(c - new Point(4, 5), 18, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            Edge(Palette.Coral, 2.2)
        );
    }
}
