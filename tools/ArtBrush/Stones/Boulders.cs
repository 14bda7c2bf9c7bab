/*
 * Draws granite, pebbles and driftwood as small pictures, each on a canvas of its own with a seed
 * and an anchor. Granite and Pebbles are piled up from calls to Rock, which builds one stone out
 * of a centre, a size and a colour ramp; Driftwood is drawn from fixed paths. In each picture the
 * shadow comes first and later shapes cover earlier ones. The ramps run from dark at 0 to light at
 * 5.
 */
namespace BrindleCove.ArtBrush.Stones;

/// <summary>Stones with flat lit faces, and what the sea has worn.</summary>
public static class Boulders
{
    /// <summary>
    /// The lambdas are needed because a method with an optional seed does not convert to
    /// Func&lt;Picture&gt; by its name alone.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["granite"] = () => Granite(),
        ["pebbles"] = () => Pebbles(),
        ["driftwood"] = () => Driftwood(),
    };

    public static Picture Granite(int seed = 7)
    {
        var p = new Picture(180, 134, 1, 1, seed) { Anchor = new(80, 112) };
        p.Shadow(new(86, 94), 62, 22);
        Rock(p, new(108, 84), 62, 64, Palette.Stone);
        // The biggest stone covers part of the one behind it, and the low one after it covers the
        // feet of both. Changing the order changes which stone stands in front.
        Rock(p, new(66, 92), 80, 80, Palette.Stone);
        Rock(p, new(116, 102), 42, 30, Palette.Stone);
        Moss(p, new(54, 30), 13);
        p.Tuft(new(30, 104), 14, Palette.Grass);
        p.Tuft(new(92, 112), 12, Palette.Grass);
        p.Tuft(new(138, 104), 12, Palette.Grass);
        return p;
    }

    public static Picture Pebbles(int seed = 8)
    {
        var p = new Picture(120, 80, 1, 1, seed) { Anchor = new(60, 66) };
        p.Shadow(new(64, 54), 40, 13, .32);
        Rock(p, new(84, 46), 34, 24, Palette.Grey);
        Rock(p, new(46, 48), 42, 32, Palette.Pebble);
        Rock(p, new(68, 60), 30, 20, Palette.Grey);
        Rock(p, new(28, 58), 20, 13, Palette.Pebble);
        Rock(p, new(96, 58), 17, 11, Palette.Pebble);
        p.Tuft(new(52, 68), 9, Palette.Grass, 5);
        p.Tuft(new(24, 50), 10, Palette.Grass, 5);
        return p;
    }

    public static Picture Driftwood(int seed = 9)
    {
        var p = new Picture(190, 112, 1, 1, seed) { Anchor = new(85, 92) };
        p.Shadow(new(88, 76), 62, 17, .36);
        p.Path(
            "M20 62C34 52 62 52 84 42C92 32 94 22 104 14L112 18C106 28 106 36 108 42C122 42 138 46 152 56L150 66C136 62 124 62 112 64C92 76 50 84 28 80C14 78 12 68 20 62Z",
            p.Linear(new(80, 30), new(88, 82), Palette.Grey[5], Palette.Grey[4], Palette.Grey[2], Palette.Grey[1]),
            $"stroke=\"{Palette.Grey[0]}\" stroke-width=\"2.6\" stroke-linejoin=\"round\""
        );
        p.Line(
            "M38 62C60 60 84 54 102 50M44 72C66 70 92 64 108 58M60 65C74 63 84 60 92 58M116 50C126 50 136 54 142 58M104 28C101 34 100 40 102 44",
            Palette.Grey[1],
            2.2,
            "opacity=\".75\""
        );
        p.Line("M34 58C54 54 74 52 90 44C96 36 100 26 106 19", "#fffdf2", 2.2, "opacity=\".8\"");
        p.Path(
            p.Blob(new(24, 71), 9, 9.5),
            p.Radial(new(22, 69), 11, Palette.Wood[5], Palette.Wood[4], Palette.Wood[2]),
            $"stroke=\"{Palette.Grey[0]}\" stroke-width=\"2\""
        );
        p.Line("M20 71a4.500 4.500 0 1 0 8 -1", Palette.Wood[2], 1.6);
        Point s = new(128, 80);
        // A starfish: ten points around s, by turns 13 and 5.5 away, make five arms. The factor .7
        // on the height lays it flat on the ground.
        p.Path(
            Picture.Soft(
                [
                    .. Enumerable
                        .Range(0, 10)
                        .Select(i =>
                        {
                            Point d = Point.Polar(i * Math.Tau / 10 - 1.2, i % 2 == 0 ? 13 : 5.5);
                            return s + new Point(d.X, d.Y * .7);
                        }),
                ],
                .8
            ),
            p.Radial(s - new Point(3, 4), 15, Palette.Coral[5], Palette.Coral[3], Palette.Coral[2]),
            $"stroke=\"{Palette.Coral[0]}\" stroke-width=\"1.8\""
        );
        for (int i = 0; i < 5; i++)
        {
            // A fifth of a turn is two steps of the outline above, from the same start of -1.2, so
            // each dot sits on the middle line of an arm.
            Point d = Point.Polar(i * Math.Tau / 5 - 1.2, 6);
            p.Path(p.Blob(s + new Point(d.X, d.Y * .7), 1.3, 1.1, 6), Palette.Coral[5]);
        }
        return p;
    }

    /// <summary>A stone with flat lit faces: top, left and right.</summary>
    private static void Rock(Picture p, Point c, double w, double h, string[] ramp)
    {
        // Eight corners run around the stone from the left, as shares of w and h. The point c lies
        // near the foot, not in the middle: with h 80 the top is 73.6 to 81.6 above it and the
        // lowest corner 14.4 below.
        Point a = c + new Point(-w * .5, -h * .1),
            b = c + new Point(-w * .34, -h * .62),
            t = c + new Point(-w * .02, -h * p.Between(.92, 1.02)),
            d = c + new Point(w * .32, -h * .74),
            e = c + new Point(w * .5, -h * .2),
            f = c + new Point(w * .34, h * .1),
            g = c + new Point(-w * .04, h * .18),
            k = c + new Point(-w * .38, h * .1);
        // The three faces meet in m. The line from m to n parts the left face from the right one.
        Point m = c + new Point(w * p.Between(-.04, .08), -h * .5),
            n = c + new Point(w * .04, -h * .08);
        // Takes points at 12, 50 and 88 hundredths of every side and leaves the corners out, which
        // blunts them. A side from 0 to 50 gives 6, 25 and 44. Zipping with the list shifted by
        // one closes the ring.
        string Round(params Point[] q) =>
            Picture.Soft(
                [
                    .. q.Zip([.. q[1..], q[0]])
                        .SelectMany(z =>
                            new[] { Point.Mix(z.First, z.Second, .12), Point.Mix(z.First, z.Second, .5), Point.Mix(z.First, z.Second, .88) }
                        ),
                ],
                .8
            );
        string outline = Round(a, b, t, d, e, f, g, k);
        p.Path(
            outline,
            p.Linear(new(c.X - w * .5, 0), new(c.X + w * .5, 0), ramp[3], ramp[2], ramp[1]),
            $"stroke=\"{ramp[0]}\" stroke-width=\"3\" stroke-linejoin=\"round\""
        );
        // The top face is drawn a little too large and the green tint at the foot hangs below the
        // stone, so both need this clip to end at the outline.
        p.Clip(outline, () =>
        {
            p.Path(Picture.Poly(m, d, e, f, g, n), p.Linear(m, f, ramp[2], ramp[1], ramp[0]));
            // The left face uses ramp 4 to 2, the right one 2 to 0 and the top 5 to 4, so the
            // light seems to come from the upper left.
            p.Path(Picture.Poly(a, b, m, n, g, k), p.Linear(b, g, ramp[4], ramp[3], ramp[2]));
            p.Path(Round(b + new Point(-4, 2), t + new Point(0, -4), d + new Point(2, 0), m), p.Linear(b, d, ramp[5], ramp[4]));
            p.Line($"M{b}L{m}L{d}", "#ffffff", 2.4, "opacity=\".55\"");
            p.Line($"M{m}L{n}", ramp[5], 2, "opacity=\".4\"");
            // Two short cracks, one on each side face. The formatted numbers follow the current
            // culture, and path data needs a decimal point; Program sets the invariant culture
            // before it draws.
            p.Line(
                $"M{Point.Mix(a, m, .5)}l{w * .06:0.#} {h * .13:0.#}l{-w * .03:0.#} {h * .1:0.#}M{Point.Mix(m, e, .55)}l{-w * .05:0.#} {h * .12:0.#}l{w * .05:0.#} {h * .08:0.#}",
                ramp[1],
                1.8,
                "opacity=\".7\""
            );
            p.Path(p.Blob(c + new Point(-w * .12, h * .2), w * .5, h * .13), Palette.Grass[0], "opacity=\".35\"");
        });
    }

    public static void Moss(Picture p, Point c, double w)
    {
        for (int i = 0; i < 9; i++)
        {
            // The centres spread up to w sideways but only .3 w up and down, so the patch lies
            // flat. With w 13 it reaches about 17 to either side.
            p.Path(
                p.Blob(c + new Point(p.Between(-w, w), p.Between(-w * .3, w * .3)), w * .3, w * .2, 7),
                Palette.At(Palette.Oak, p.Between(.5, .85))
            );
        }
    }
}
