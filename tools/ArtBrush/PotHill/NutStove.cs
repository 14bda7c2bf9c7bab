/*
 * Builds the pictures of a nut-shaped stove, its cook and two hazel bushes, looked up by key. Draw
 * paints the stove from the ground up, and its flag chooses between a cold, overgrown ruin and a
 * lit stove with cap, chimney and supplies. Cap, Chimney, Nut and Squirrel paint single parts onto
 * a picture they are handed, so the cook looks the same beside the stove and alone. Painting order
 * is depth order throughout. Nut is open to other classes too.
 */
using BrindleCove.ArtBrush.Wild;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Quarters.RuinKit;
using static BrindleCove.ArtBrush.Quarters.StoneWork;

namespace BrindleCove.ArtBrush.PotHill;

/// <summary>A stove in the shape of what it roasts. The squirrel had the idea, others had the work.</summary>
internal static class NutStove
{
    /// <summary>
    /// The stove is also offered without its cook, so that he can be shown from his own picture and
    /// not appear twice.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["nut-stove-0"] = () => Draw(true),
        ["nut-stove"] = () => Draw(false),
        ["nut-stove-alone"] = () => Draw(false, isCookIn: false),
        ["nut-cook"] = Cook,
        ["hazel"] = () => Hazel(411, 0),
        ["hazel-2"] = () => Hazel(412, 1),
    };

    private static readonly string[] Shell = ["#5a2c1c", "#8a4a26", "#b56f34", "#d99a50", "#f2c27a", "#ffe7b0"];
    private static readonly string[] Fur = ["#6e2a1c", "#a34420", "#d2652a", "#f08a42", "#ffb674", "#ffe0b8"];

    /// <summary>
    /// The cook's flag is read only when the stove is not old; the ruin never has him.
    /// </summary>
    private static Picture Draw(bool old, bool isCookIn = true)
    {
        var p = new Picture(480, 470, 3, 3, old ? 402 : 401) { Anchor = new(240, 430) };
        Point c = p.Iso(1.5, 1.55) + new Point(0, 22);
        string[] stone = old ? MossStone : Blend(Palette.Stone, Palette.Sand, .16),
            nut = old ? Faded(Shell, .3) : Shell,
            cap = old ? Faded(Palette.Coral, .35) : Blend(Palette.Coral, Palette.Wood, .22);
        p.Shadow(c + new Point(16, 4), 118, 46);
        // The lower course is painted first and the upper one sits 17 higher and 1 narrower. The
        // last value is 0 for the first course and .5 for the second.
        for (int row = 0; row < 2; row++) Drum(p, c - new Point(0, row * 17), 94 - row, 18, 10, stone, .84 + (row * .04), row % 2 * .5);
        Point o = c - new Point(0, 36);
        string body = $"M{o + new Point(-78, -4)}C{o + new Point(-98, -64)} {o + new Point(-84, -128)} {o + new Point(0, -136)}"
            + $"C{o + new Point(84, -128)} {o + new Point(98, -64)} {o + new Point(78, -4)}Q{o + new Point(0, 40)} {o + new Point(-78, -4)}Z";
        p.Path(body, p.Radial(o + new Point(-34, -86), 150, nut[5], nut[4], nut[3], nut[2], nut[1]), Edge(nut, 3.6));
        // The ribs begin and end beyond the shell, and the clip trims them to its outline. A rib
        // for x 58 starts at 40.6, bends towards 84.1 and ends at 58, so it follows the bulge of
        // the nut.
        p.Clip(body, () =>
        {
            foreach (double x in new[] { -58d, -34, 34, 58 })
                p.Line($"M{o + new Point(x * .7, -130)}Q{o + new Point(x * 1.45, -60)} {o + new Point(x, 26)}", nut[1], 2.6,
                    "opacity=\".5\"");
            if (old) p.Line($"M{o + new Point(46, -118)}l-9 22l13 15l-8 22l10 14", nut[0], 4.4);
        });

        // the door, and what is behind it
        Point m = o + new Point(-20, 2);
        string door = $"M{m + new Point(-30, 10)}C{m + new Point(-34, -58)} {m + new Point(32, -54)} {m + new Point(30, 15)}Z";
        // One outline is stroked twice, broad and dark first, then 12 wide and lighter, which
        // makes the stone frame. The second call also fills the opening, with shade or with fire.
        p.Path(door, stone[0], Edge(stone, 17));
        p.Path(
            door,
            old ? p.Radial(m, 46, "#5a3a44", "#3a2230") : p.Radial(m, 48, "#ffffff", "#ffe36a", "#ff8a2a", "#b53a2c"),
            $"stroke=\"{stone[4]}\" stroke-width=\"12\" stroke-linejoin=\"round\"");
        if (old) p.Tuft(m + new Point(0, 10), 22, Palette.Palm, 7);
        else
        {
            p.Path(p.Blob(m + new Point(0, 2), 24, 8, 10, 0), Palette.Stone[1], Edge(Palette.Stone, 2));
            foreach (var (x, y) in new[] { (-13d, -1d), (-1, 2), (11, -1), (-6, -7), (6, -7) }) Nut(p, m + new Point(x, y), .5);
        }

        // The ruin's cap lies on the ground, smaller and turned by 24 degrees. On the lit stove
        // the chimney goes first: its foot at -154 lies below the cap's top at -174, so the cap
        // hides where it starts.
        if (old) Cap(p, c + new Point(112, 26), cap, .62, 24);
        else
        {
            Chimney(p, o + new Point(4, -194), stone);
            Cap(p, o + new Point(0, -108), cap, 1, 0);
        }

        if (old)
        {
            // without its cap it rains in, which suits some
            p.Path(p.Blob(o + new Point(0, -128), 44, 14, 12, 0), "#3a2230", Edge(nut, 3));
            // The plants grow out of the dark opening painted just before and must come after it.
            p.Tuft(o + new Point(0, -124), 40, Palette.Oak, 11);
            Blossom(p, o + new Point(-14, -158), 6, White);
            Blossom(p, o + new Point(12, -164), 6, Palette.Gold);
            p.Moss(o + new Point(-56, -98), 18);
            p.Moss(o + new Point(52, -40), 14);
            Vine(p, 12, 4, o + new Point(74, 16), o + new Point(84, -30), o + new Point(72, -78));
            Rock(p, c + new Point(-82, 34), 32, 22, stone);
            Meadow(p, 16, (.5, .5), (.2, 1.2), (1.1, .3), (2.4, .4), (.3, 2.3));
        }
        else
        {
            if (isCookIn) Squirrel(p, c + new Point(-104, 38), 1.05);
            Sack(p, c + new Point(104, 42), 24, Palette.Teal);
            foreach (var (x, y) in new[] { (96d, -4d), (108, -7), (102, -12) }) Nut(p, c + new Point(x, y + 6), .72);
            foreach (var (x, y) in new[] { (58d, 56d), (70, 60), (-56, 62) }) Nut(p, c + new Point(x, y), .8);
            p.Line($"M{o + new Point(-58, -96)}Q{o + new Point(-66, -66)} {o + new Point(-64, -42)}", "#ffffff", 6, "opacity=\".7\"");
        }

        for (int i = 0; i < 13; i++)
        {
            // Half steps spread 13 tufts over half a turn without touching its ends. The sine
            // stays positive, so they stand only along the front: x goes from about -94 to 94 and
            // y from about 11 to 52 in the middle. Earlier in the method they would be covered by
            // the stove.
            double t = Math.PI * (i + .5) / 13;
            p.Tuft(c + new Point(-Math.Cos(t) * 95, (Math.Sin(t) * 47) + 5), (old ? 15 : 11) * p.Between(.9, 1.4), Palette.Grass, 7);
        }

        Bush(p, p.Iso(2.75, .55), 20, 4, old ? White : null);
        Bush(p, p.Iso(.4, 2.7), 18, 4, old ? White : null);
        return p;
    }

    /// <summary>He moves, so he has a picture of his own.</summary>
    private static Picture Cook()
    {
        var p = new Picture(120, 130, 1, 1, 403) { Anchor = new(60, 112) };
        // The anchor is where his feet go, and the scale of 1.05 matches the one used beside the
        // stove; change both together.
        Squirrel(p, p.Anchor, 1.05);
        return p;
    }

    private static void Chimney(Picture p, Point c, string[] stone)
    {
        // The given point is the mouth, and the shaft hangs 40 below it. Three puffs drift up and
        // to the right, growing from 10 to 18 while their opacity falls from .7 to .32.
        p.Beam(c + new Point(0, 40), c, 26, stone, .56);
        p.Path(p.Blob(c, 17, 7, 12, 0), stone[4], Edge(stone, 2.6));
        p.Path(p.Blob(c, 10, 4, 10, 0), Palette.Gold[2]);
        foreach (var (x, y, r, o) in new[] { (2d, -16d, 10d, .7), (10, -34, 14, .52), (24, -56, 18, .32) })
            p.Path(p.Blob(c + new Point(x, y), r, r * .85), "#ffffff", $"opacity=\"{o}\"");
    }

    /// <summary>The cup of an acorn, with scales for shingles.</summary>
    private static void Cap(Picture p, Point c, string[] ramp, double k, double turn) =>
        p.Group($"transform=\"translate({c}) rotate({turn}) scale({k})\"", () =>
    {
        // The outline serves twice, as the painted base and as the clip for the scales, so the two
        // can't drift apart. The shade is painted first, below the rim.
        const string cap = "M-98 8C-96 -46 -44 -66 0 -66C44 -66 96 -46 98 8C70 30 -70 30 -98 8Z";
        p.Path("M-92 12C-60 40 60 40 92 12C70 30 -70 30 -92 12Z", Palette.Shade, "opacity=\".3\"");
        p.Path(cap, ramp[1], Edge(ramp, 4));
        p.Clip(cap, () =>
        {
            // The rows go from the bottom up, so that each upper row overlaps the one below it, as
            // shingles do. Counting upwards would turn the overlap round.
            for (int row = 5; row >= 0; row--)
            {
                // The half-width follows an ellipse: 100 in the lowest row and about 45 in the top
                // one. The floor of .05 keeps the root away from negative numbers if rows are
                // added; with six rows the smallest value is about .2.
                double y = -58 + (row * 14),
                    half = 100 * Math.Sqrt(Math.Max(.05, 1 - Math.Pow((5 - row) / 5.6, 2)));
                // The inner loop includes n, so a row has one scale more than this: 5 at the top
                // and 15 at the bottom.
                int n = 4 + (row * 2);
                for (int i = 0; i <= n; i++)
                {
                    // Odd rows move half a step to the left, so their scales cover the joints of
                    // the next row. The sag is 13 in the middle and fades to 0 at the edge, which
                    // makes the rows look round.
                    double x = ((i - (row % 2 * .5)) / n * 2 * half) - half,
                        sag = (1 - Math.Pow(x / Math.Max(half, 1), 2)) * 13;
                    // The shade falls from left to right, by .26 for 100 units, and a little with
                    // each lower row. The small random part keeps neighbours from looking alike.
                    p.Path(
                        p.Blob(new(x, y + sag), half / n * 1.3, 11, 8, .03),
                        Palette.At(ramp, .74 - (x * .0026) - (row * .02) + p.Between(-.04, .04)),
                        $"stroke=\"{ramp[1]}\" stroke-width=\"1.8\"");
                }
            }
        });
        p.Line("M-70 -20Q-44 -48 -12 -54", "#ffffff", 4.6, "opacity=\".55\"");
    });

    /// <summary>A hazelnut, seen from the side.</summary>
    internal static void Nut(Picture p, Point c, double k)
    {
        // The offsets are scaled one by one, without a group, so the outline can have its own
        // limit: at .5 it is 1.54 wide and not 1.1, and small nuts stay readable.
        p.Path(
            $"M{c + (new Point(0, 11) * k)}C{c + (new Point(-13, 7) * k)} {c + (new Point(-13, -8) * k)} {c + (new Point(0, -10) * k)}C{c + (new Point(13, -8) * k)} {c + (new Point(13, 7) * k)} {c + (new Point(0, 11) * k)}Z",
            p.Radial(c + (new Point(-4, -3) * k), 16 * k, Shell[5], Shell[3], Shell[2]),
            Edge(Shell, 2.2 * Math.Max(.7, k)));
        p.Path(p.Blob(c - (new Point(0, 7) * k), 7.6 * k, 3.6 * k, 8, 0), Shell[4]);
    }

    /// <summary>
    /// He is drawn with his feet at the origin and facing left. The tail comes first and lies
    /// behind him, the ears go under the head, and the hat covers the crown.
    /// </summary>
    private static void Squirrel(Picture p, Point at, double k) => p.Group($"transform=\"translate({at}) scale({k})\"", () =>
    {
        p.Path(p.Blob(new(8, 3), 34, 10), Palette.Shade, $"opacity=\".35\" {p.Blur(3)}");
        const string tail = "M14 -4C34 -6 44 -26 36 -46C30 -62 40 -68 46 -62C50 -82 22 -86 14 -66C6 -46 18 -34 10 -16Z";
        p.Path(tail, p.Radial(new(22, -60), 60, Fur[5], Fur[4], Fur[3], Fur[2]), Edge(Fur, 2.8));
        p.Path("M-14 0C-20 -16 -14 -34 0 -36C14 -34 18 -14 14 0Z", p.Linear(new(-14, -30), new(14, 0), Fur[4], Fur[3], Fur[2]),
            Edge(Fur, 2.6));
        p.Path("M-10 -2C-13 -14 -9 -26 -3 -26C4 -26 6 -12 4 -2Z", Palette.Cream[4]);
        foreach (double x in new[] { -15d, 3 }) p.Path($"M{x} -58l-2 -15q9 1 12 11z", Fur[3], Edge(Fur, 2.2));
        p.Path("M-26 -44C-24 -62 8 -64 12 -46C12 -32 -2 -28 -12 -30C-22 -32 -28 -36 -26 -44Z",
            p.Radial(new(-10, -52), 30, Fur[5], Fur[4], Fur[3]), Edge(Fur, 2.6));
        p.Path("M-26 -42C-20 -44 -10 -42 -8 -36C-12 -30 -22 -32 -26 -36Z", Palette.Cream[5]);
        p.Path(p.Blob(new(-26, -43), 2.8, 2.4, 7, 0), "#3a2230");
        p.Path(p.Blob(new(-9, -48), 4, 4.8, 8, 0), "#2b1c30");
        p.Path(p.Blob(new(-10.4, -50), 1.5, 1.6, 6, 0), "#ffffff");
        // he cooks, so he wears a hat
        p.Path("M-17 -62L-15 -72C-24 -80 -14 -88 -7 -84C-3 -92 10 -88 8 -80C14 -76 8 -68 4 -68L4 -60Z", "#ffffff",
            Edge(Palette.Cream, 2.2));
        p.Line("M-14 -66L2 -65", Palette.Cream[2], 2);
        p.Line("M-8 -22Q-18 -22 -22 -26", Fur[0], 8);
        p.Line("M-8 -22Q-18 -22 -22 -26", Fur[3], 5);
        // Nut and arm are inside the scaled group, so the nut's size is multiplied again: .78
        // becomes about .82 at a scale of 1.05. It comes after the arm to lie on top of the paw.
        Nut(p, new(-26, -27), .78);
        p.Path("M-16 1q-2 -6 6 -6q8 0 6 6zM2 1q-1 -6 6 -6q8 0 7 6z", Fur[3], Edge(Fur, 2));
    });

    /// <summary>
    /// Shape 0 picks the first layout and any other number the second; there is no check for
    /// unknown shapes.
    /// </summary>
    private static Picture Hazel(int seed, int shape)
    {
        var p = new Picture(190, 180, 1, 1, seed) { Anchor = new(95, 160) };
        p.Shadow(new(101, 144), 66, 21);
        string[] leaf = Blend(Palette.Oak, Palette.Palm, .25);
        foreach (double x in new[] { -14d, 0, 13 })
        {
            // The stems fan out as they rise, with factors of .5, 1.2 and 2.4: for -14 the x goes
            // from 88 to 61.4. The leaves are painted afterwards and hide the tops.
            p.Line($"M{new Point(95 + (x * .5), 146)}Q{new Point(95 + (x * 1.2), 110)} {new Point(95 + (x * 2.4), 80)}", Palette.Wood[0],
                9);
            p.Line($"M{new Point(95 + (x * .5), 146)}Q{new Point(95 + (x * 1.2), 110)} {new Point(95 + (x * 2.4), 80)}", Palette.Wood[3],
                5);
        }

        (double X, double Y, double R, double S)[] balls = shape == 0
            ? [(130, 106, 33, -.26), (62, 104, 35, -.16), (96, 112, 34, -.12), (120, 70, 34, -.08), (72, 68, 36, .02), (96, 48, 30, .08)]
            : [(126, 100, 35, -.26), (60, 108, 32, -.16), (94, 104, 36, -.1), (72, 74, 33, .02), (112, 62, 34, .04)];
        // Both lists are sorted by their last value, from -.26 upwards, so the clumps with the
        // higher values are painted over those with the lower ones. Keep that order when adding
        // one.
        foreach (var (x, y, r, s) in balls) p.Clump(new(x, y), r, r * .84, leaf, 18, s, 1, .48);
        (double X, double Y)[] nuts = shape == 0
            ? [(66, 82), (112, 92), (90, 60), (128, 66), (58, 116)]
            : [(64, 90), (104, 78), (126, 102), (84, 118)];
        foreach (var (x, y) in nuts)
        {
            // Each spot becomes a cluster of three, 9 apart, with the middle nut hanging 5 lower.
            // The first layout thus has 15 nuts and the second 12.
            for (int i = -1; i <= 1; i++)
            {
                Point c = new(x + (i * 9), y + (i == 0 ? 5 : 0));
                Nut(p, c, .86);
                // The husk goes on after its nut, because it has to cover the upper part and leave
                // the lower one bare.
                p.Path(
                    $"M{c + new Point(-10, -4)}L{c + new Point(-13, -13)}L{c + new Point(-5, -11)}L{c + new Point(0, -16)}L{c + new Point(5, -11)}L{c + new Point(13, -13)}L{c + new Point(10, -4)}Q{c + new Point(0, 0)} {c + new Point(-10, -4)}Z",
                    p.Linear(c - new Point(8, 12), c + new Point(8, 0), Palette.Palm[5], Palette.Palm[4], Palette.Palm[2]),
                    Edge(Palette.Palm, 1.6));
            }
        }

        p.Tuft(new(62, 150), 15, Palette.Grass, 7);
        p.Tuft(new(122, 150), 14, Palette.Grass, 7);
        return p;
    }
}
