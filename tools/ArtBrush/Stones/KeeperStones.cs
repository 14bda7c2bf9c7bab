/*
 * Paints keepsake pictures as vector shapes and hands them out through a table of delegates, so
 * nothing is drawn until a caller invokes one. A painter makes a new Picture with its own seed,
 * sets the anchor, lays the shadow down first and then works from back to front, since a later
 * shape covers an earlier one. SeaGlass leaves the drawing of a shard to Glass and gives it place,
 * size and colour ramp; the other two build on Picture's boulders. Moss and tufts come near the
 * end because they lie over finished stone.
 */
using static BrindleCove.ArtBrush.Stones.StoneKit;
using static BrindleCove.ArtBrush.Wild.WildBrush;

namespace BrindleCove.ArtBrush.Stones;

/// <summary>Stones that mean something to somebody.</summary>
public static class KeeperStones
{
    /// <summary>
    /// The lambdas are needed because the painters take an optional seed: C# does not convert a
    /// method with a parameter, even an optional one, straight to a parameterless delegate.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new()
    {
        ["sea-glass"] = () => SeaGlass(),
        ["camp-stone"] = () => CampStone(),
        ["sun-tile"] = () => SunTile(),
    };

    // ---- treasures of the sea and of the keepers
    private static readonly string[][] GlassRamps =
    [
        ["#0f5a6b", "#1b8f96", "#3fc8bd", "#a5f2df"],
        ["#1c6a3e", "#3aa557", "#86d96a", "#e0f8a4"],
        ["#9a4a17", "#e58a1f", "#ffc74a", "#fff0b0"],
        ["#1d4f91", "#2f86d4", "#6cc4f2", "#d2f2ff"],
        ["#8f2f52", "#df5a6a", "#ff9c8c", "#ffdccb"],
    ];

    /// <summary>
    /// Draws one shard standing at c. The ramp g runs from dark to light and is read up to index 3,
    /// and peak moves the tip sideways as a share of the width. With c (200, 92), w 60, h 54 and
    /// peak .16 the two tip corners fall at (202.4, 38) and about (221.6, 42.3).
    /// </summary>
    private static void Glass(Picture p, Point c, double w, double h, string[] g, double peak)
    {
        // Turns shares of the shard into picture points: x from -.5 to .5 spans the width, y -1 is
        // the top and 0 the ground. Small positive y lies below c, because y grows downwards.
        Point P(double x, double y) => c + new Point(x * w, y * h);
        // light that fell through
        p.Path(
            p.Blob(c + new Point(w * .55, h * .12), w * .5, h * .15),
            p.Radial(c + new Point(w * .5, h * .1), w * .55, g[2] + "@0.95", g[2] + "@0")
        );
        string d = Round(
            .3,
            P(-.5, -.06),
            P(-.4, -.6),
            P(peak - .12, -1),
            P(peak + .2, -.92),
            P(.46, -.46),
            P(.5, -.04),
            P(.2, .14),
            P(-.3, .13)
        );
        p.Path(d, p.Linear(P(-.3, -1), P(.3, .15), g[2], g[1], g[2], g[3]), Ink(g[0], 3));
        // The facets reach past the outline, up to y -1.1 and out to x .6, so that no gap shows at
        // the rim. Without the clip they would spill over the neighbouring shards.
        p.Clip(d, () =>
        {
            p.Path(Picture.Poly(P(peak + .02, -1.1), P(.6, -.5), P(.6, .2), P(.12, .2), P(.06, -.5)), g[0], Fade(.28));
            p.Path(p.Blob(P(.12, -.02), w * .34, h * .16), g[3], $"opacity=\".75\" {p.Blur(3)}");
            p.Path(
                Round(.25, P(-.42, -.16), P(-.33, -.56), P(peak - .1, -.9), P(peak - .04, -.72), P(-.2, -.46), P(-.28, -.14)),
                "#ffffff",
                Fade(.62)
            );
            p.Line($"M{P(peak + .16, -.84)}L{P(.38, -.44)}", "#ffffff", 2.2, Fade(.7));
        });
    }

    private static Picture SeaGlass(int seed = 67)
    {
        var p = new Picture(290, 190, 2, 2, seed) { Anchor = new(144, 172) };
        // Two blurred layers instead of one: a wide sand-coloured glow, and over it a smaller
        // shade moved 10 to the right.
        p.Group("id=\"shadow\"", () =>
        {
            p.Path(p.Blob(new(150, 116), 112, 44, 14, .06), Palette.Sand[2], $"opacity=\".9\" {p.Blur(6)}");
            p.Path(p.Blob(new(160, 116), 90, 30, 12, .05), Palette.Shade, $"opacity=\".34\" {p.Blur(6)}");
        });
        // The rows hold x, y, width, height, ramp index and peak, with the big shards at the back
        // first. The d suffixes in the first row make the tuple use doubles, while the fifth value
        // stays an int because it indexes GlassRamps, from 0 to 4.
        foreach (var (x, y, w, h, g, k) in new[]
            {
                (200d, 92d, 60d, 54d, 3, .16),
                (100, 90, 62, 56, 1, -.16),
                (150, 110, 84, 80, 0, .02),
                (224, 122, 52, 38, 2, .14),
                (74, 122, 56, 42, 4, -.14),
                (188, 140, 62, 42, 1, .1),
                (114, 142, 62, 40, 2, -.1),
                (152, 154, 34, 20, 3, 0),
                (236, 146, 24, 14, 0, 0),
                (52, 142, 22, 13, 3, 0),
            }
        )
        {
            Glass(p, new(x, y), w, h, GlassRamps[g], k);
        }

        foreach (var (x, y) in new[] { (92d, 146d), (208, 150), (100, 158), (244, 128), (42, 126) })
        {
            p.Path(p.Blob(new(x, y), p.Between(3, 5), p.Between(2, 3.4), 7), Palette.Cream[4], Ink(Palette.Sand[0], 1.2));
        }

        p.Glint(new(132, 46), 14);
        p.Glint(new(212, 52), 9);
        p.Glint(new(64, 92), 8);
        return p;
    }

    /// <summary>Three stones on each other, and the keeper's sign: a tent under a star.</summary>
    private static Picture CampStone(int seed = 68)
    {
        var p = new Picture(150, 160, 1, 1, seed) { Anchor = new(74, 140) };
        p.Shadow(new(80, 122), 52, 19);
        // The feet climb from 120 to 74 to 44, so a stone painted later rests over the top of the
        // one below it.
        p.Boulder(new(74, 120), 92, 56, Palette.Stone, -.04, .5);
        p.Boulder(new(75, 74), 62, 36, Warm, .04, .5);
        p.Boulder(new(74, 44), 36, 27, Palette.Stone, -.04, .2);
        p.Boulder(new(116, 128), 26, 18, Warm);
        // The same sign is drawn twice: 7.5 wide in coral, then 4.5 wide in cream, which leaves a
        // coral rim of 1.5 on either side.
        foreach (var (w, c) in new[] { (7.5, Palette.Coral[1]), (4.5, Palette.Cream[5]) })
        {
            p.Line("M36 119L53 95L70 124M53 95L53 120", c, w);
        }

        p.Path(p.Blob(new(70, 98), 4, 3.6, 6, 0), Palette.Gold[3], Ink(Palette.Gold[0], 1.4));
        p.Moss(new(90, 82), 8);
        p.Tuft(new(24, 128), 14, Palette.Grass);
        p.Tuft(new(78, 138), 12, Palette.Grass);
        p.Tuft(new(130, 130), 12, Palette.Grass);
        p.Mushroom(new(30, 118), 5.5, Palette.Coral);
        return p;
    }

    /// <summary>A little smiling sun on a thick tile, leaning against a stone.</summary>
    private static Picture SunTile(int seed = 69)
    {
        var p = new Picture(150, 140, 1, 1, seed) { Anchor = new(74, 120) };
        p.Shadow(new(82, 104), 52, 18);
        p.Boulder(new(100, 96), 58, 50, Palette.Stone, .1);
        // The corners go top left, top right, bottom right, bottom left. Quad relies on that
        // order, as its first share runs along the top and its second runs down.
        Point[] q = [new(34, 36), new(94, 26), new(104, 94), new(42, 106)];
        Point side = new(9, -5); // face, and the way to its back
        // The whole silhouette, face and thickness together, gets the heavy outline first; the
        // side, top and face painted next cover the inner half of that stroke.
        p.Path(Round(.08, q[0], q[0] + side, q[1] + side, q[2] + side, q[2], q[3]), Palette.Stone[2], Ink(Palette.Stone[0], 5.6));
        p.Path(Picture.Poly(q[1], q[1] + side, q[2] + side, q[2]), Palette.Stone[1]);
        p.Path(Picture.Poly(q[0], q[0] + side, q[1] + side, q[1]), Palette.Stone[5]);
        p.Path(Round(.08, q), p.Linear(q[0], q[2], Palette.Cream[5], Palette.Cream[3], Palette.Stone[3]));
        Point[] Inner(double k) => [p.Quad(q, k, k), p.Quad(q, 1 - k, k), p.Quad(q, 1 - k, 1 - k), p.Quad(q, k, 1 - k)];
        p.Path(Round(.1, Inner(.08)), p.Linear(q[0], q[2], Palette.Teal[2], Palette.Teal[3]), Ink(Palette.Teal[0], 1.8));
        // A polar point in the tile's own shares, so the sun leans with the tile. At(0, .25) is
        // Quad(q, .75, .5), and growing angles turn clockwise.
        Point At(double a, double r) => p.Quad(q, .5 + Math.Cos(a) * r, .5 + Math.Sin(a) * r);
        Point c = At(0, 0);
        // Ten rays, 36 degrees apart, alternately .41 and .36 long. Their feet at .24 lie under
        // the disc of radius .25 painted next, so no gap opens.
        for (int i = 0; i < 10; i++)
        {
            double a = i * Math.Tau / 10;
            // Rays 4 to 8 point from 144 to 288 degrees, left and up, and take the lighter gold to
            // match the disc, whose bright spot at 3.9 radians is also upper left.
            p.Path(
                Round(.15, At(a - .22, .24), At(a, i % 2 == 0 ? .41 : .36), At(a + .22, .24)),
                i is > 3 and < 9 ? Palette.Gold[4] : Palette.Gold[3],
                Ink(Palette.Gold[0], 1.7)
            );
        }
        p.Path(
            Picture.Soft([.. Enumerable.Range(0, 12).Select(i => At(i * Math.Tau / 12, .25))]),
            p.Radial(At(3.9, .12), 24, Palette.Gold[5], Palette.Gold[4], Palette.Gold[2]),
            Ink(Palette.Gold[0], 2)
        );
        foreach (double x in new[] { .42, .58 })
        {
            p.Path(p.Blob(p.Quad(q, x, .47), 2, 2.8, 7, 0), Palette.Gold[0]);
        }

        // The control point at .68 lies lower than the ends at .56, which bends the mouth into a
        // smile.
        p.Line($"M{p.Quad(q, .41, .56)}Q{p.Quad(q, .5, .68)} {p.Quad(q, .59, .56)}", Palette.Gold[0], 2.2);
        foreach (double x in new[] { .36, .64 })
        {
            p.Path(p.Blob(p.Quad(q, x, .54), 2.6, 1.8, 6, 0), Palette.Coral[4], Fade(.8));
        }

        p.Line($"M{p.Quad(q, .03, .94)}L{p.Quad(q, .03, .03)}L{p.Quad(q, .95, .03)}", "#ffffff", 2, Fade(.8));
        p.Line($"M{p.Quad(q, .86, .0)}L{p.Quad(q, .78, .1)}L{p.Quad(q, .84, .18)}", Palette.Stone[1], 1.8);
        p.Glint(new(40, 40), 12);
        p.Moss(new(116, 54), 8);
        p.Tuft(new(34, 112), 15, Palette.Grass);
        p.Tuft(new(74, 114), 13, Palette.Grass);
        p.Tuft(new(122, 104), 13, Palette.Grass);
        return p;
    }
}
