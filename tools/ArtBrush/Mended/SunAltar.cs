/*
 * Draws the altar picture at one of three stages, picked by a key in Pictures, whose lambdas run
 * Altar afresh on each call. Altar paints back to front on one Picture: shadow, two stacked discs,
 * plinth, sun ring, hollows, lamps, then plants, so a step moved earlier ends up behind its
 * neighbours. The anchor points chain upward from c to d, top and s, and the later parts are
 * placed from them. Shard adds the lens inside the ring for the finished stage only.
 */
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;

namespace BrindleCove.ArtBrush.Mended;

/// <summary>The sun altar: 0 overgrown, 1 the tiles are back, finished awake.</summary>
public static class SunAltar
{
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["sun-altar-0"] = () => Altar(0),
        ["sun-altar-1"] = () => Altar(1),
        ["sun-altar"] = () => Altar(2),
    };

    private static Picture Altar(int stage)
    {
        // All three stages share the size, anchor and seed, so they line up when one replaces
        // another. Stage branches change how many random values are drawn, so the random details
        // after such a branch can differ between stages.
        var p = new Picture(520, 480, 3, 3, 62) { Anchor = new(260, 430) };
        Point c = p.Iso(1.5, 1.5);
        bool ruin = stage == 0,
            awake = stage == 2;
        // The ramp is indexed up to stone[5] further down, so whichever array is chosen here must
        // hold at least six colours.
        string[] stone = ruin ? MossStone : Blend(Palette.Stone, Palette.Sand, awake ? .42 : .24);
        p.Group("id=\"shadow\"", () =>
            p.Path(p.Blob(c + new Point(28, 14), 150, 76, 12, .02), Palette.Shade, $"opacity=\".42\" {p.Blur(8)}")
        );
        // Draws one round step whose base is centred on o. The wall comes first, then its facing
        // stones, then the top face that covers their upper edge.
        void Disc(Point o, double r, double h, int stones, double tone)
        {
            const double flat = .5;
            // Angle 0 is the left end, half of pi is the front and pi is the right end; z lifts
            // the point. With r 134, the front point lies 67 below the centre, because depth is
            // halved.
            Point At(double t, double rr, double z) => o + new Point(-Math.Cos(t) * rr, Math.Sin(t) * rr * flat - z);
            // This dark band lies behind the stones and shows through the joints, and through the
            // holes where the ruin has lost a stone.
            p.Path(
                $"M{o.X - r} {o.Y}A{r} {r * flat} 0 0 0 {o.X + r} {o.Y}L{o.X + r} {o.Y - h}A{r} {r * flat} 0 0 1 {o.X - r} {o.Y - h}Z",
                stone[1],
                Edge(stone, 4)
            );
            for (int i = 0; i < stones; i++)
            {
                // Trimming .015 from both ends leaves a joint of .03 radians. The tone falls by up
                // to .46 from left to right, which keeps the light on the left.
                double t = Math.PI * i / stones + .015,
                    u = Math.PI * (i + 1) / stones - .015,
                    k = tone - i / (double)stones * .46 + p.Between(-.06, .06);
                // Only the ruin makes this draw, and it drops about one stone in nine.
                if (ruin && p.Chance.Next(9) == 0)
                {
                    continue;
                }

                p.Path(
                    Round(4, At(t, r, h), At(u, r, h), At(u, r, 1), At(t, r, 1)),
                    p.Linear(At(t, r, h), At(t, r, 0), Palette.At(stone, k + .08), Palette.At(stone, k - .1)),
                    $"stroke=\"{stone[0]}\" stroke-width=\"1.4\""
                );
            }
            // The ellipse is built from two half arcs because an SVG arc that ends where it starts
            // draws nothing.
            p.Path(
                $"M{o.X - r} {o.Y - h}a{r} {r * flat} 0 1 0 {2 * r} 0a{r} {r * flat} 0 1 0 {-2 * r} 0",
                p.Linear(
                    o + new Point(-r, -h - 40),
                    o + new Point(r, 40),
                    Palette.At(stone, .98),
                    Palette.At(stone, .8),
                    Palette.At(stone, .64)
                ),
                Edge(stone, 2.2)
            );
            for (int i = 0; i < stones * 2; i++)
            {
                // Twice as many joints as front stones go round the full circle. They end at .8 of
                // the radius, where the inner ring is drawn next.
                double t = Math.Tau * i / (stones * 2) + .1;
                p.Line($"M{At(t, r * .99, h)}L{At(t, r * .8, h)}", stone[2], 2);
            }
            p.Path(
                $"M{o.X - r * .8} {o.Y - h}a{r * .8} {r * .8 * flat} 0 1 0 {1.6 * r} 0a{r * .8} {r * .8 * flat} 0 1 0 {-1.6 * r} 0",
                "none",
                $"stroke=\"{stone[2]}\" stroke-width=\"2\""
            );
        }
        Disc(c, 134, 15, 17, .86);
        // The offset must equal the height passed to the disc below it, here 15 and then 14 for
        // top; otherwise the upper parts float or sink.
        Point d = c - new Point(0, 15);
        Disc(d, 104, 14, 13, .9);
        Point top = d - new Point(0, 14);

        // the stone sun stands at the back of the dais
        Point s = top + new Point(0, -104);
        // R and T set the ring: its blocks run from 62 - 8.75 = 53.25 to 62 + 16.25 = 78.25 from
        // s, and the rays, beads, lens and vines are placed from the same numbers.
        const double R = 62,
            T = 25;
        if (awake)
        {
            // The glow is painted before the plinth and ring so that it shines from behind them.
            p.Path(
                p.Blob(s, 165, 165, 14, 0),
                p.Radial(s, 165, "#fff3a8@0.9", "#ffe07a@0.62", "#ffd24a@0.26", "#ffcf4a@0.07", "#ffc53a@0")
            );
        }
        void Block(double t, double u, double r0, double r1, string[] ramp, double tone)
        {
            Point A(double x, double r) => s + Point.Polar(x, r);
            Point thick = new(9, 4);
            // The outer edge runs from t to u and the inner edge back from u to t, so the outline
            // does not cross itself. Pushing the middle points out by 2% bends the straight sides
            // into a shallow arc.
            Point[] q = [A(t, r1), A((t + u) / 2, r1 * 1.02), A(u, r1), A(u, r0), A((t + u) / 2, r0 * 1.02), A(t, r0)];
            // The same shape, shifted by (9, 4) and painted first, shows as the thickness of the
            // block.
            p.Path(Round(4, [.. q.Select(v => v + thick)]), ramp[1], Edge(ramp, 2.6));
            p.Path(Round(4, q), p.Linear(A(t, r1), A(u, r0), Palette.At(ramp, tone + .1), Palette.At(ramp, tone - .08)), Edge(ramp, 2));
        }
        p.Path(
            Round(5, top + new Point(-34, -42), top + new Point(34, -42), top + new Point(42, -4), top + new Point(-42, -4)),
            p.Linear(top - new Point(40, 0), top + new Point(40, 0), Palette.At(stone, .9), Palette.At(stone, .5)),
            Edge(stone, 3)
        );
        for (int i = 0; i < 12; i++)
        {
            // Twelve slots of 30 degrees, with .02 radians taken off both ends. Slot 0 runs from
            // about -105 to -75 degrees, so its middle is at -90. The light value is highest where
            // cosine and sine are both negative.
            double t = i * Math.Tau / 12 - Math.PI / 2 - Math.PI / 12 + .02,
                u = t + Math.Tau / 12 - .04,
                light = .74 - Math.Cos(t + .26) * .14 - Math.Sin(t + .26) * .1;
            // The pattern groups as 'i is (0 or 1 or 2)', so the ruin loses three neighbouring
            // blocks, from about -105 to -15 degrees, along with their rays.
            if (ruin && i is 0 or 1 or 2)
            {
                continue;
            }

            // Slots 5 to 7, around 90 degrees, get no ray at any stage. The ruin also lacks 4 and
            // 11, which leaves it rays at 3, 8, 9 and 10.
            if (i is < 5 or > 7 && !(ruin && i is 4 or 11))
            {
                double mid = (t + u) / 2,
                    big = i % 2 == 0 ? 1 : .62;
                // A ray starts 72.5 from s, inside the block's outer edge at 78.25, so the block
                // painted after it hides its base. Even slots reach 110.5 and odd ones about 96.8.
                Point a = s + Point.Polar(mid, R + T * .5 - 2),
                    b = s + Point.Polar(mid, R + T * .5 + 36 * big);
                string[] ray = awake ? Palette.Gold : stone;
                string leaf = Round(3, a + (b - a).Unit.Left * 14 * big, b, a - (b - a).Unit.Left * 14 * big);
                p.Path(leaf, ray[1], $"transform=\"translate(7 3)\" {Edge(ray, 2.4)}");
                p.Path(leaf, p.Linear(a, b, Palette.At(ray, light), Palette.At(ray, light + .16)), Edge(ray, 2.2));
            }
            Block(t, u, R - T * .35, R + T * .65, stone, light + .06);
            if (stage > 0)
            {
                Point g = s + Point.Polar((t + u) / 2, R + 4);
                p.Path(
                    p.Blob(g, 5.5, 5.5, 8, 0),
                    awake ? p.Radial(g - new Point(1, 2), 7, "#ffffff", Palette.Gold[4], Palette.Gold[2]) : stone[1],
                    Edge(awake ? Palette.Gold : stone, 1.6)
                );
            }
        }
        if (awake)
        {
            // The radius of 52 stays just within the blocks' inner edge at 53.25.
            p.Path(p.Blob(s, R - T * .4, R - T * .4, 14, 0), p.Radial(s, R - 8, "#ffffff", "#fff0a0", "#ffd04a@0.55"));
            Shard(p, s, 1.15);
        }

        // four hollows for four suns
        foreach (var (a, b, i) in new[] { (1.75, 1.15, 0), (1.28, 1.62, 1), (1.34, .74, 2), (.87, 1.21, 3) })
        {
            // The 29 is the height of both discs, 15 + 14, and must change with them.
            Point o = p.Iso(a, b, 29) + new Point(0, 2);
            Point[] q = [o + new Point(-26, 0), o + new Point(0, -13), o + new Point(26, 0), o + new Point(0, 13)];
            p.Path(Round(5, q), stone[0], $"stroke=\"{stone[4]}\" stroke-width=\"3.4\"");
            _ = i;
            if (ruin)
            {
                // The corners shrink towards o and move 2 down, which makes the hollow look deep.
                // The tile below moves 2 up instead and so looks raised: its right corner goes
                // from (26, 0) to (22.36, -2).
                p.Path(Round(4, [.. q.Select(v => o + (v - o) * .82 + new Point(0, 2))]), Palette.Wood[1]);
                if (i != 1)
                {
                    p.Tuft(o + new Point(0, 6), 15, Palette.Grass, 7);
                }

                continue;
            }
            p.Path(
                Round(4, [.. q.Select(v => o + (v - o) * .86 - new Point(0, 2))]),
                awake
                    ? p.Radial(o, 26, "#ffffff", Palette.Gold[4], Palette.Gold[3])
                    : p.Linear(q[0], q[2], Palette.Gold[4], Palette.Gold[2]),
                Edge(Palette.Gold, 1.8)
            );
            for (int k = 0; k < 8; k++)
            {
                Point r = Point.Polar(k * Math.Tau / 8, 1);
                // Halving the height lays the little rays flat on the tile.
                r = new(r.X, r.Y * .5);
                p.Line($"M{o - new Point(0, 2) + r * 9}L{o - new Point(0, 2) + r * 14}", Palette.Coral[2], 2.6);
            }
            p.Path(p.Blob(o - new Point(0, 2), 7, 3.6, 8, 0), Palette.Coral[3]);
            if (awake)
            {
                p.Path(
                    Picture.Poly(o + new Point(-22, 0), o + new Point(22, 0), o + new Point(30, -78), o + new Point(-30, -78)),
                    p.Linear(o, o - new Point(0, 78), "#fff3a8@0.5", "#fff3a8@0")
                );
            }
        }
        // two oil lamps
        foreach (int side in new[] { -1, 1 })
        {
            // At 116 from the middle the lamps stand on the lower step, between the upper disc's
            // edge at 104 and the lower one's at 134. In the ruin the right-hand one lies broken.
            Point f = d + new Point(side * 116, 6);
            if (ruin && side > 0)
            {
                p.Beam(f + new Point(-8, 18), f + new Point(34, 26), 13, stone, .5);
                Rock(p, f + new Point(4, 8), 20, 14, stone);
                continue;
            }
            p.Path(
                Round(4, f + new Point(-10, 4), f + new Point(10, 4), f + new Point(7, -40), f + new Point(-7, -40)),
                p.Linear(f - new Point(10, 0), f + new Point(10, 0), stone[5], stone[3], stone[1]),
                Edge(stone, 2.4)
            );
            Point b = f - new Point(0, 44);
            p.Path(
                $"M{b + new Point(-18, -6)}Q{b + new Point(0, 22)} {b + new Point(18, -6)}Z",
                p.Linear(b - new Point(18, 0), b + new Point(18, 0), Palette.Gold[4], Palette.Gold[2], Palette.Gold[1]),
                Edge(Palette.Gold, 2.4)
            );
            p.Path(p.Blob(b - new Point(0, 6), 18, 6, 10, 0), awake ? Palette.Gold[4] : Palette.Wood[0], Edge(Palette.Gold, 2));
            if (awake)
            {
                p.Path(p.Blob(b - new Point(0, 20), 38, 38), p.Radial(b - new Point(0, 20), 38, "#ffe9a0@0.8", "#ffd060@0"));
                // The flames go from widest to narrowest, so the smaller, inner ones stay visible.
                foreach (var (w, h, col) in new[] { (10d, 32d, Palette.Coral[3]), (7, 24, Palette.Gold[3]), (3.6, 14, Palette.Gold[5]) })
                {
                    p.Path(Picture.Leaf(b - new Point(0, 4), b - new Point(-2, h + 4), w, 2), col);
                }
            }
        }
        if (ruin)
        {
            Vine(p, 15, 5, top + new Point(-44, 0), s + Point.Polar(2.5, R), s + Point.Polar(3.2, R), s + Point.Polar(3.9, R));
            Vine(p, 14, 3, top + new Point(36, 0), s + Point.Polar(.9, R), s + Point.Polar(.35, R));
            Vine(p, 13, 3, c + new Point(-120, 6), d + new Point(-90, 4), top + new Point(-60, 16));
            Rock(p, c + new Point(96, 66), 36, 26, stone);
            Rock(p, c + new Point(130, 46), 24, 18, stone);
            Rock(p, top + new Point(60, 24), 26, 19, stone);
            // An angle of -.24 is just past the gap, at the near end of block 3, which begins at
            // about -.242. If the missing slots change, the perch must move too, or the bird sits
            // on air.
            Point perch = s + Point.Polar(-.24, R + 3);
            Nest(p, s + Point.Polar(1.6, R - 16), 21);
            Bird(p, perch + new Point(4, -1), 1.15, Palette.Gold, Palette.Coral, -1, true);
        }
        else
        {
            Bush(p, c + new Point(118, 52), 18, 4);
        }

        Bush(p, c + new Point(-130, 30), ruin ? 27 : 19, 4, ruin ? White : null);
        for (int i = 0; i < 17; i++)
        {
            // Half steps spread the tufts over the front half only, just outside the lower disc's
            // radius of 134.
            double t = Math.PI * (i + .5) / 17;
            p.Tuft(c + new Point(-Math.Cos(t) * 138, Math.Sin(t) * 70 + 4), p.Between(10, 16) * (ruin ? 1.4 : 1), Palette.Grass, 7);
        }
        return p;
    }

    /// <summary>A piece of the lens, as clear as water.</summary>
    private static void Shard(Picture p, Point c, double k)
    {
        // The offsets scale with k about c, but stroke widths do not. The three facets meet at m;
        // the two left-hand sides get none, so the base gradient shows there.
        Point a = c + new Point(-4, -36) * k,
            b = c + new Point(17, -12) * k,
            e = c + new Point(9, 30) * k,
            f = c + new Point(-13, 18) * k,
            g = c + new Point(-18, -14) * k,
            m = c + new Point(-1, -6) * k;
        p.Path(
            Round(3, a, b, e, f, g),
            p.Linear(g, e, "#ffffff", "#bff0f4", "#58bfdc"),
            $"stroke=\"{Palette.Teal[1]}\" stroke-width=\"3\" stroke-linejoin=\"round\""
        );
        p.Path(Picture.Poly(a, b, m), "#e9fdff");
        p.Path(Picture.Poly(b, e, m), "#4fb4d8", "opacity=\".75\"");
        p.Path(Picture.Poly(m, e, f), "#8fdcea");
        p.Line($"M{g + new Point(5, 2)}L{a + new Point(0, 8)}", "#ffffff", 3);
    }
}
