/*
 * Paints the lighthouse in two states from one routine, so that the kept and the neglected tower
 * share their shape, canvas, anchor and seed. Draw works from the ground upwards and from back to
 * front: foot, striped tower, door and windows, gallery, lamp room, roof, and then the plants. Its
 * local functions turn a height fraction t, 0 at the foot and 1 at the gallery, into widths,
 * points and outlines, and the later steps build on those. The neglected state swaps colours along
 * the way, calls OldLighthouse for its damage and returns before the garden. CoveSigns.Glow
 * repeats some of the positions, so the two have to change together.
 */
using static BrindleCove.ArtBrush.Buildings.Kit;

namespace BrindleCove.ArtBrush.Buildings;

internal static class Lighthouse
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["lighthouse"] = () => Draw(isOld: false),
        ["lighthouse-0"] = () => Draw(isOld: true),
    };

    /// <param name="isOld">Nobody has painted it for years, and the lamp is out.</param>
    private static Picture Draw(bool isOld)
    {
        const int seed = 24;
        // Stripes, tower outline and roof read these two ramps and so follow the state. Parts that
        // name Palette directly look the same in both.
        var (coral, cream) = isOld ? (OldLighthouse.Coral, OldLighthouse.Cream) : (Palette.Coral, Palette.Cream);
        var p = new Picture(660, 760, 5, 5, seed) { Anchor = new(330, 732) };
        // Centre of the foot on the ground. The tower, door, gallery and plants are measured from
        // it.
        Point c = p.Iso(2.45, 2.45);
        double H = 330;
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(c + new Point(44, 20), 196, 88, 12, .03), Palette.Shade, $"opacity=\".4\" {p.Blur(10)}");
        });
        // Half width of the tower at height t: 116 at the foot, about 88.7 halfway and 70 at the
        // top. The power below 1 makes it narrow faster near the ground, which gives the flared
        // base.
        double Radial(double t) => 116 - 46 * Math.Pow(t, .75);
        // Screen point on the axis at height t. The tower starts 20 above c, where it stands on
        // the stone foot, and ends 350 above it.
        Point Y(double t) => c + new Point(0, -t * H - 20);
        // Outline of the tower between two heights. Both edges bulge downwards, the lower one
        // drawn left to right and the upper one back again, so neighbouring bands share the same
        // curve and leave no gap.
        string Band(double t0, double t1, double grow = 0)
        {
            double r0 = Radial(t0) + grow,
                r1 = Radial(t1) + grow;
            Point a = Y(t0),
                b = Y(t1);
            return $"M{a.X - r0} {a.Y}A{r0} {r0 * .44} 0 0 0 {a.X + r0} {a.Y}L{b.X + r1} {b.Y}A{r1} {r1 * .44} 0 0 1 {b.X - r1} {b.Y}Z";
        }
        // Shades a round body from left to right: brightest just in from the left, darkest near
        // the right, then slightly lighter at the edge. The half width w should match the shape,
        // or the light falls in the wrong place.
        string Round(string[] r, double k, double w = 116) =>
            p.Linear(
                c - new Point(w, 0),
                c + new Point(w, 0),
                Palette.At(r, k - .02),
                Palette.At(r, k + .16),
                Palette.At(r, k),
                Palette.At(r, k - .16),
                Palette.At(r, k - .36),
                Palette.At(r, k - .26)
            );
        // stone foot
        double fr = 142;
        p.Path(
            $"M{c.X - fr} {c.Y}A{fr} {fr * .46} 0 0 0 {c.X + fr} {c.Y}L{c.X + fr - 12} {c.Y - 34}A{fr - 12} {fr * .42} 0 0 0 {c.X - fr + 12} {c.Y - 34}Z",
            Round(Palette.Stone, .6, fr),
            $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"3\""
        );
        for (int row = 0; row < 2; row++)
        {
            for (int i = 0; i < 15; i++)
            {
                // A stone covers the angles t to u, with 0 at the left and pi at the right. The
                // step is pi / 15 and the stone pi / 16.5, which leaves a thin joint; the upper
                // row is shifted by half a stone.
                double t = Math.PI * (i + row * .5) / 15 + .04,
                    u = t + Math.PI / 16.5,
                    r0 = fr - row * 7,
                    z = row * 17;
                Point G(double s, double dz) => c + new Point(-Math.Cos(s) * r0, Math.Sin(s) * r0 * .455 - z - dz);
                // Drops a stone that would reach round the right edge. In both rows this is i =
                // 14, for example u = 3.16 in the lower one, so fourteen are painted.
                if (u > 3.12)
                {
                    continue;
                }

                p.Path(
                    Picture.Soft([G(t, 2), G((t + u) / 2, 1), G(u, 2), G(u, 9), G(u, 14), G((t + u) / 2, 15), G(t, 14), G(t, 8)], .7),
                    Palette.At(Palette.Stone, .86 - (i / 15d) * .5 + p.Between(-.08, .08)),
                    $"stroke=\"{Palette.Stone[1]}\" stroke-width=\"1.4\""
                );
            }
        }

        p.Path(
            $"M{c.X - fr + 12} {c.Y - 34}a{fr - 12} {fr * .42} 0 1 0 {2 * (fr - 12)} 0a{fr - 12} {fr * .42} 0 1 0 {-2 * (fr - 12)} 0",
            Palette.Stone[4],
            $"stroke=\"{Palette.Stone[1]}\" stroke-width=\"2\""
        );
        p.Path(p.Blob(c + new Point(16, -24), 126, 50, 12, .01), Palette.Shade, "opacity=\".3\"");
        // The whole outline is stroked first. The stripes then cover the inner half of the stroke,
        // and a thin rim stays outside.
        p.Path(Band(0, 1), coral[1], $"stroke=\"{coral[0]}\" stroke-width=\"3.5\" stroke-linejoin=\"round\"");
        // Five equal stripes, cream on even numbers, so cream is both at the foot and under the
        // gallery.
        for (int i = 0; i < 5; i++)
        {
            p.Path(Band(i / 5d, (i + 1) / 5d), Round(i % 2 == 0 ? cream : coral, i % 2 == 0 ? .84 : .62));
        }

        p.Clip(Band(0, 1), () =>
        {
            for (int i = 0; i < 46; i++)
            {
                // Brush marks are placed by height t and side position u. Keeping u within -.95
                // and .8 keeps the square root below real and leaves room for the mark, which runs
                // to the right.
                double t = p.Between(.02, .97),
                    u = p.Between(-.95, .8);
                // Finds the stripe the mark lies on so that it gets a darker tone of the same
                // colour: t = .5 gives band 2, cream. As t stays below .97, the result is at most
                // 4.
                int band = (int)(t * 5);
                string[] r = band % 2 == 0 ? cream : coral;
                double rr = Radial(t),
                    w = p.Between(7, 16);
                // Brings the mark from the axis to the front of the round wall: in the middle it
                // lies .44 of the radius lower, towards the sides less.
                Point a = Y(t) + new Point(u * rr, Math.Sqrt(1 - u * u) * rr * .44);
                p.Line(
                    $"M{a}q{w / 2} {-u * 4 + 1:0.#} {w} {-u * 8 - .5:0.#}",
                    Palette.At(r, (band % 2 == 0 ? .62 : .45) - u * .14),
                    3,
                    "opacity=\".55\""
                );
            }
            for (int i = 1; i < 5; i++)
            {
                double r = Radial(i / 5d);
                Point a = Y(i / 5d);
                p.Line($"M{a.X - r} {a.Y + 2}A{r} {r * .44} 0 0 0 {a.X + r} {a.Y + 2}", Palette.Coral[0], 3, "opacity=\".35\"");
            }
            // Shadow cast by the gallery. It is 9 wider than the tower on both sides, and the clip
            // trims it to the wall.
            double rt = Radial(1);
            Point top = Y(1);
            p.Path(
                $"M{top.X - rt - 9} {top.Y - 8}L{top.X + rt + 9} {top.Y - 8}L{top.X + rt + 9} {top.Y + 14}A{rt} {rt * .5} 0 0 1 {top.X - rt - 9} {top.Y + 14}Z",
                Palette.Shade,
                "opacity=\".36\""
            );
            p.Line(
                $"M{c.X - 92} {c.Y - 30}C{c.X - 78} {c.Y - 130} {c.X - 66} {c.Y - 220} {c.X - 56} {c.Y - 330}",
                "#ffffff",
                8,
                "opacity=\".35\""
            );
            // Hands over the mapping from (u, t) to the wall, with u from -1 to 1, so that the
            // damage follows the curve. It has to stay inside the clip to keep off the background.
            if (isOld) OldLighthouse.Peel(p, (u, t) => Y(t) + new Point(u * Radial(t), Math.Sqrt(1 - (u * u)) * Radial(t) * .44));
        });
        // door with steps, windows
        Point dp = c + new Point(-38, 22);
        string door =
            $"M{dp + new Point(-26, 2)}L{dp + new Point(-26, -52)}C{dp + new Point(-24, -82)} {dp + new Point(24, -74)} {dp + new Point(26, -42)}L{dp + new Point(26, 11)}Z";
        p.Path(door, Palette.Stone[0], $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"17\" stroke-linejoin=\"round\"");
        p.Path(door, Palette.Stone[4], $"stroke=\"{Palette.Stone[4]}\" stroke-width=\"13\" stroke-linejoin=\"round\"");
        // The planks are a plain slanted four-cornered shape; the clip gives them the arch of the
        // doorway.
        p.Clip(door, () =>
            p.Boards(
                [dp + new Point(-26, -80), dp + new Point(26, -74), dp + new Point(26, 12), dp + new Point(-26, 3)],
                5,
                Palette.Teal,
                .5
            )
        );
        p.Line($"M{dp + new Point(-25, -14)}l18 3M{dp + new Point(-25, -44)}l18 3", Palette.Stone[0], 4.5);
        p.Path(p.Blob(dp + new Point(16, -18), 4, 4.4, 8, 0), Palette.Gold[3], $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"1.5\"");
        // Each step is 13 lower, 5 further left and 7 wider on each side than the one before.
        // Painting downwards lets a lower step cover the foot of the upper one.
        for (int i = 0; i < 3; i++)
        {
            Point s = dp + new Point(-i * 5, 9 + i * 13);
            double w = 36 + i * 7;
            p.Path(
                $"M{s + new Point(-w, -3)}L{s + new Point(w, 7)}L{s + new Point(w, 19)}L{s + new Point(-w, 9)}Z",
                p.Linear(s, s + new Point(0, 16), Palette.Stone[5], Palette.Stone[4], Palette.Stone[2]),
                $"stroke=\"{Palette.Stone[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
            );
            p.Line($"M{s + new Point(-w + 3, 1)}L{s + new Point(w - 3, 11)}", Palette.Stone[1], 1.6, "opacity=\".6\"");
        }
        foreach (var (x, t) in new[] { (24d, .44), (-14, .74) })
        {
            // The radius term moves the window from the axis to the front of the wall. For (24,
            // .44) the radius is about 91, so the point drops 38 and lies some 127 above c. Glow
            // centres its halo 8 above this point.
            Point w = Y(t) + new Point(x, Radial(t) * .42);
            string d =
                $"M{w + new Point(-12, 8)}L{w + new Point(-12, -14)}C{w + new Point(-11, -32)} {w + new Point(11, -32)} {w + new Point(12, -14)}L{w + new Point(12, 8)}Z";
            p.Path(d, Palette.Wood[0], $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"12\" stroke-linejoin=\"round\"");
            p.Path(
                d,
                isOld
                    ? p.Linear(w - new Point(0, 24), w + new Point(0, 8), OldLighthouse.Glass[3], OldLighthouse.Glass[4])
                    : p.Linear(w - new Point(0, 24), w + new Point(0, 8), Palette.LitWindow),
                $"stroke=\"{Palette.Wood[4]}\" stroke-width=\"7.5\" stroke-linejoin=\"round\""
            );
            p.Line($"M{w + new Point(0, -26)}l0 32M{w + new Point(-10, -8)}l20 0", Palette.Wood[3], 3);
            // A slanted plank across the finished window, rising from left to right.
            if (isOld) p.Beam(w + new Point(-19, 2), w + new Point(19, -17), 8, Palette.Wood, .6);
        }
        // gallery, lamp room, roof
        Point g = Y(1) + new Point(0, -4);
        double q = 100;
        // A round slab whose bottom centre is o: first the side, then the top as an ellipse in a
        // lighter tone. The smaller support is painted before the gallery floor, which covers its
        // top.
        void Disc(Point o, double r, double h, string[] ramp, double k)
        {
            p.Path(
                $"M{o.X - r} {o.Y}A{r} {r * .42} 0 0 0 {o.X + r} {o.Y}L{o.X + r} {o.Y - h}A{r} {r * .42} 0 0 0 {o.X - r} {o.Y - h}Z",
                Round(ramp, k, r),
                $"stroke=\"{ramp[0]}\" stroke-width=\"2.8\" stroke-linejoin=\"round\""
            );
            p.Path(
                $"M{o.X - r} {o.Y - h}a{r} {r * .42} 0 1 0 {2 * r} 0a{r} {r * .42} 0 1 0 {-2 * r} 0",
                Palette.At(ramp, k + .18),
                $"stroke=\"{ramp[1]}\" stroke-width=\"1.6\""
            );
        }
        Disc(g + new Point(0, 10), 82, 12, Palette.Wood, .5);
        Disc(g, q, 13, Palette.Wood, .64);
        // Paints one half of the railing. The turn of .1 keeps posts off the exact sides, so ten
        // fall on each half, and the arc flag bends the handrail down in front and up behind. The
        // back half must come before the lamp room and the front half after it, so that the room
        // stands inside.
        void Rail(bool front)
        {
            for (int i = 0; i < 20; i++)
            {
                double t = i * Math.Tau / 20 + .1;
                if (Math.Sin(t) > 0 != front)
                {
                    continue;
                }

                Point a = g + new Point(Math.Cos(t) * (q - 6), Math.Sin(t) * (q - 6) * .42 - 12);
                p.Beam(a, a - new Point(0, 34), 5.5, Palette.Cream, .7 - Math.Cos(t) * .2);
            }
            double r = q - 6;
            string arc = $"M{g.X - r} {g.Y - 46}A{r} {r * .42} 0 0 {(front ? 0 : 1)} {g.X + r} {g.Y - 46}";
            p.Line(arc, Palette.Wood[0], 10);
            p.Line(arc, Palette.Wood[3], 7);
            p.Line(arc, Palette.Wood[5], 2, "transform=\"translate(0 -1.500)\"");
        }
        Rail(false);
        Point lr = g + new Point(0, -12);
        double gr = 58;
        p.Path(
            $"M{lr.X - gr} {lr.Y}A{gr} {gr * .42} 0 0 0 {lr.X + gr} {lr.Y}L{lr.X + gr} {lr.Y - 92}L{lr.X - gr} {lr.Y - 92}Z",
            p.Linear(lr - new Point(gr, 0), lr + new Point(gr, 0),
                isOld ? OldLighthouse.Glass : ["#b8f0ee", "#fff3b8", "#ffd768", "#7bb9cf", "#3d6f9e"]),
            $"stroke=\"{Palette.Wood[0]}\" stroke-width=\"3\""
        );
        p.Path(
            p.Blob(lr + new Point(-2, -42), 22, 30, 12, .02),
            p.Radial(lr + new Point(-4, -48), 34, isOld ? ["#c9d6d6", "#8ea6b0", "#5b7788"] : ["#ffffff", "#fff0a0", "#ffbb3d"]),
            $"stroke=\"{(isOld ? Palette.Stone : Palette.Gold)[1]}\" stroke-width=\"2.5\""
        );
        p.Line(
            $"M{lr + new Point(-20, -30)}q18 9 36 0M{lr + new Point(-20, -48)}q18 8 36 0M{lr + new Point(-15, -62)}q13 6 26 0",
            isOld ? Palette.Stone[2] : Palette.Gold[2],
            2.2
        );
        // Bars at uneven places across the front of the glass; their feet follow the curve of the
        // floor. They are as tall as the glass, 92, and tones fall towards the right.
        foreach (double u in new[] { -.98, -.55, .12, .66, .98 })
        {
            Point a = lr + new Point(u * gr, Math.Sqrt(1 - u * u) * gr * .42);
            p.Beam(a, a - new Point(0, 92), 7, Palette.Teal, .5 - u * .14);
        }
        p.Line($"M{lr + new Point(-44, -8)}l0 -60", "#ffffff", 5, "opacity=\".7\"");
        Rail(true);
        // The eaves lie 84 above the lamp room floor, 8 below the top of the glass, so the roof
        // hides that edge.
        Point rb = lr + new Point(0, -84);
        double ro = 82;
        string roof =
            $"M{rb.X - ro} {rb.Y}A{ro} {ro * .42} 0 0 0 {rb.X + ro} {rb.Y}C{rb.X + 54} {rb.Y - 22} {rb.X + 26} {rb.Y - 56} {rb.X} {rb.Y - 94}C{rb.X - 26} {rb.Y - 56} {rb.X - 54} {rb.Y - 22} {rb.X - ro} {rb.Y}Z";
        p.Path(roof, Round(coral, .6, ro), $"stroke=\"{coral[0]}\" stroke-width=\"5\" stroke-linejoin=\"round\"");
        p.Clip(roof, () =>
        {
            // Rows go from the eaves up, so each covers the top of the one below. The radius falls
            // from 86 to about 11 and the count from 13 to 7. Odd rows shift by half a shingle,
            // and the clip removes what then runs past the right edge.
            for (int row = 0; row < 7; row++)
            {
                double t = row / 7d,
                    r = ro * Math.Pow(1 - t, 1.25) + 4,
                    y = rb.Y - t * 96;
                int n = 13 - row;
                for (int i = 0; i < n; i++)
                {
                    double s0 = Math.PI * (i + row % 2 * .5) / n,
                        s1 = Math.PI * (i + 1 + row % 2 * .5) / n,
                        s = (s0 + s1) / 2;
                    Point A(double s, double dy) => new(rb.X - Math.Cos(s) * r, y + Math.Sin(s) * r * .42 + dy);
                    double k = .78 - s / Math.PI * .5 + t * .08 + p.Between(-.06, .06);
                    p.Path(
                        $"M{A(s0, -22)}L{A(s0, -4)}Q{A(s, 8)} {A(s1, -4)}L{A(s1, -22)}Z",
                        p.Linear(A(s, -22), A(s, 3), Palette.At(coral, k - .2), Palette.At(coral, k + .04)),
                        $"stroke=\"{coral[0]}\" stroke-opacity=\".6\" stroke-width=\"1.3\""
                    );
                }
            }
        });
        // Comes after the shingles, to mark the finished roof, and before the ornament on the tip,
        // which stays on top.
        if (isOld) OldLighthouse.Leak(p, rb);
        Point tp = rb + new Point(0, -94);
        p.Path(
            p.Blob(tp + new Point(0, -4), 10, 10, 10, 0),
            p.Radial(tp + new Point(-3, -8), 14, Palette.Gold[5], Palette.Gold[3], Palette.Gold[1]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.5\""
        );
        p.Line($"M{tp + new Point(0, -14)}l0 -22", Palette.Gold[0], 4);
        p.Path(
            $"M{tp + new Point(-24, -38)}c10-13 26-11 34-1l11-8-1 17-10-7c-9 9-25 9-34-1z",
            p.Linear(tp + new Point(0, -50), tp + new Point(0, -28), Palette.Gold[5], Palette.Gold[3], Palette.Gold[2]),
            $"stroke=\"{Palette.Gold[0]}\" stroke-width=\"2.4\" stroke-linejoin=\"round\""
        );
        // Overgrow gets the foot and the gallery centre and takes the place of the garden; the
        // early return keeps bushes, barrel and trimmed grass out of the neglected picture.
        if (isOld)
        {
            OldLighthouse.Overgrow(p, c, g);
            return p;
        }

        // garden at the foot
        Bush(p, c + new Point(-132, 22), 34, 5);
        Bush(p, c + new Point(118, 36), 36, 6);
        Bush(p, c + new Point(60, 68), 24, 4);
        Barrel(p, c + new Point(26, 62), 16, 38, Palette.Wood, "#45b8d8");
        p.Line($"M{c + new Point(-104, 44)}c10 10 26 12 34 4c4-10-10-14-18-8c-8 8 4 18 18 16", Palette.Sand[0], 7);
        p.Line($"M{c + new Point(-104, 44)}c10 10 26 12 34 4c4-10-10-14-18-8c-8 8 4 18 18 16", Palette.Sand[3], 4.4);
        // Thirteen tufts follow the front of an ellipse slightly larger than the stone foot, 146
        // against 142, so they hide the line where it meets the ground. The middle one, i = 6,
        // stands 73 below c.
        for (int i = 0; i < 13; i++)
        {
            double t = Math.PI * (i + .5) / 13;
            p.Tuft(c + new Point(-Math.Cos(t) * 146, Math.Sin(t) * 68 + 5), p.Between(10, 17), Palette.Grass, 7);
        }
        return p;
    }
}
