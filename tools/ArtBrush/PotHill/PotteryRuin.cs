/*
 * Draws one picture of a derelict pottery, reached under its key in Pictures. Forgotten holds the
 * plan of the house in the constants a0 to b1 and H and paints from back to front, so a later call
 * covers an earlier one and the order of calls decides what stands before what. Broken and
 * ColdKiln are its helpers for the flower pots and the kiln beside the house. The faded ramp
 * OldClay ties roof, kiln and the fallen pot together.
 */
using BrindleCove.ArtBrush.Wild;
using static BrindleCove.ArtBrush.Buildings.LivedIn;
using static BrindleCove.ArtBrush.Mended.MendKit;
using static BrindleCove.ArtBrush.Quarters.RuinKit;
using static BrindleCove.ArtBrush.Village.VillageKit;

namespace BrindleCove.ArtBrush.PotHill;

/// <summary>The pottery before anybody has bought its plan. The pots went on without it.</summary>
internal static class PotteryRuin
{
    /// <summary>
    /// Only the method is stored here, not its result. Static fields are set in the order of the
    /// text, so OldClay is still null at this moment and is ready by the time Forgotten is called.
    /// </summary>
    public static readonly Dictionary<string, Func<Picture>> Pictures = new() { ["pottery-0"] = Forgotten };

    private static readonly string[] OldClay = Faded(Clay, .22);

    private static Picture Forgotten()
    {
        var p = new Picture(640, 520, 4, 4, 374) { Anchor = new(320, 480) };
        const double a0 = 1.5,
            a1 = 3.5,
            b0 = 1.75,
            b1 = 3.5,
            H = 118;
        BoxShadow(p, .7, 3.4, 1.6, 3.5, 112);
        OldBoards(p, p.Top(a0 - .1, a1 + .1, b0 - .1, b1 + .1, 4), 10, Weathered, .58, false, i => i is 2 or 7 ? .55 : 1);
        // The two far walls meet at (a1, b1), the corner that gets no post below. Their corners
        // run along the top edge first and then back along the ground.
        OldBoards(p, [p.Iso(a1, b0, H), p.Iso(a1, b1, H), p.Iso(a1, b1), p.Iso(a1, b0)], 9, Weathered, .4, false, i => i is 3 ? .45 : 1);
        OldBoards(p, [p.Iso(a1, b1, H), p.Iso(a0, b1, H), p.Iso(a0, b1), p.Iso(a1, b1)], 10, Weathered, .32, false,
            i => i is 6 ? .5 : i is 2 ? .8 : 1);

        // one shelf still holds, the other one has let go
        p.Beam(p.Iso(a1 - .1, b1 - .12, 70), p.Iso(a0 + .9, b1 - .12, 70), 7, Weathered, .6);
        // The shelf lies at height 70 and is 7 thick, so 74 puts the foot of a pot about on its
        // upper edge. Both pots keep between the shelf's ends, 3.4 and 2.4.
        Pot(p, p.Iso(a1 - .3, b1 - .16, 74), .74, Faded(Palette.Teal), Palette.Cream);
        Pot(p, p.Iso(a1 - .7, b1 - .16, 74), .74, OldClay, Palette.Cream);
        p.Beam(p.Iso(a1 - .2, b1 - .12, 40), p.Iso(a0 + .2, b1 - .2, 6), 7, Weathered, .56);
        Post(p, p.Iso(a1, b0), H + 4, 12, Weathered, .55);
        Post(p, p.Iso(a0, b1), H + 4, 12, Weathered, .5);
        Post(p, p.Iso(a0, b0), H + 4, 12, Weathered, .58, 3);
        // The second callback ignores its argument and builds the gable from b0, b1, a0, H and 196
        // itself, so a change to the numbers given to Saddle must be made there too. The shingle
        // holes are joined by "or": one match is enough.
        Saddle(
            p, a0, a1, b0, b1, H, 196, .28, OldClay, OldWood, 15,
            q => OldShingles(p, q, 6, 9, OldClay, .6, (u, v) => Hole(u, v, .34, .45, .17, .3) || Hole(u, v, .95, .94, .18, .2)
                || Hole(u, v, .72, .1, .1, .16), .22),
            _ => OldBoards(p, p.FaceR(b0, b1, a0, H, 196), 7, Weathered, .52, false, i => i is 5 ? .5 : 1));
        Vine(p, 13, 4, p.Iso(a0, b0, 4), p.Iso(a0, b0, 70), p.Iso(a0 + .1, b0 - .1, 108), p.Iso(a0 + .5, b0 - .26, 128));
        ColdKiln(p, p.Iso(.85, 2.75), .86);

        // the wheel has lain down, and something sits on it
        Point w = p.Iso(2.6, 1.05);
        p.Path(p.Blob(w + new Point(8, 3), 40, 16), Palette.Shade, $"opacity=\".35\" {p.Blur(3)}");
        p.Path(p.Blob(w, 34, 15, 12, 0), Weathered[1], Edge(Weathered, 2.4));
        // The same disc as before, 7 higher and in a lighter shade. What still shows of the darker
        // one below becomes the thickness of the wheel.
        p.Path(p.Blob(w - new Point(0, 7), 34, 15, 12, 0), Weathered[3], Edge(Weathered, 2.4));
        p.Moss(w + new Point(-14, -6), 11);
        p.Beam(w - new Point(0, 8), w + new Point(6, -38), 12, Weathered, .5);
        Nest(p, w + new Point(7, -42), 20);

        // pots that have found work as flower pots
        Broken(p, p.Iso(.75, .75), 1.5, Faded(Palette.Teal, .2), Palette.Coral);
        Broken(p, p.Iso(.5, 1.15), 1.1, Faded(Palette.Gold, .25), White);
        // The pot tips over its own foot because the pivot of the rotation is the very point it is
        // drawn at. Move both together, or the pot swings away from its place.
        p.Group($"transform=\"rotate(74 {p.Iso(1.35, .5)})\"", () => Pot(p, p.Iso(1.35, .5), 1.05, OldClay, Palette.Cream));
        p.Mushroom(p.Iso(3.3, .9), 10, Palette.Coral);
        p.Mushroom(p.Iso(3.42, 1.02), 7, Palette.Coral);
        Bush(p, p.Iso(3.9, 1.35), 24, 4, White);
        Bush(p, p.Iso(.3, 3.5), 22, 4, White);
        // Each spot has its first number below a0 or its second below b0, which keeps it in front
        // of the house.
        Meadow(p, 18, (3.2, .55), (2.1, .5), (1.7, .35), (.2, .9), (.1, 1.9), (.1, 2.6), (.35, 1.9), (1.35, 1.4));
        Foot(p, a0, a1, b0, b1, 13);
        return p;
    }

    /// <summary>A pot without its upper half, with a bunch of flowers in it.</summary>
    private static void Broken(Picture p, Point c, double s, string[] ramp, string[] flowers)
    {
        // The outline is given around the foot c and multiplied by s: at 1.5 the left end of the
        // rim, (-13, -23), lands 19.5 left and 34.5 up. The edge stays 2.2 wide at either size.
        p.Path(
            $"M{c + (new Point(-9, 0) * s)}C{c + (new Point(-20, -8) * s)} {c + (new Point(-18, -18) * s)} {c + (new Point(-13, -23) * s)}L{c + (new Point(-6, -17) * s)}"
                + $"L{c + (new Point(0, -24) * s)}L{c + (new Point(7, -18) * s)}L{c + (new Point(13, -22) * s)}C{c + (new Point(18, -16) * s)} {c + (new Point(20, -8) * s)} {c + (new Point(9, 0) * s)}"
                + $"Q{c + (new Point(0, 4) * s)} {c + (new Point(-9, 0) * s)}Z",
            p.Linear(c - (new Point(16, 0) * s), c + (new Point(16, 0) * s), ramp[4], ramp[3], ramp[1]),
            Edge(ramp, 2.2));
        p.Line($"M{c + (new Point(-16, -10) * s)}Q{c + (new Point(0, -5) * s)} {c + (new Point(16, -10) * s)}", Palette.Cream[4], 3.6 * s);
        p.Tuft(c - (new Point(0, 17) * s), 17 * s, Palette.Palm, 8);
        foreach (var (x, y) in new[] { (-8d, -34d), (2, -39), (10, -32) }) Blossom(p, c + (new Point(x, y) * s), 4.6 * s, flowers);
    }

    /// <summary>
    /// Everything inside is drawn around (0, 0) at the kiln's foot. The group scales first and
    /// moves afterwards, so the shadow's centre (26, 8) ends about (22, 7) from 'at' when k is .86.
    /// </summary>
    private static void ColdKiln(Picture p, Point at, double k) => p.Group($"transform=\"translate({at}) scale({k})\"", () =>
    {
        p.Path(p.Blob(new(26, 8), 100, 40), Palette.Shade, $"opacity=\".35\" {p.Blur(5)}");
        const string dome = "M-82 -6C-86 -96 -44 -146 -16 -158L6 -150L16 -158C44 -146 86 -96 82 -6Q0 50 -82 -6Z";
        p.Path(dome, p.Radial(new(-30, -100), 150, OldClay[5], OldClay[4], OldClay[3], OldClay[2], OldClay[1]), Edge(OldClay, 3.4));
        p.Clip(dome, () =>
        {
            // The shade falls from left to right, away from the light at (-30, -100): a brick at x
            // -62 gets .724, one at 50 gets .5.
            foreach (var (x, y) in new[] { (-52d, -40d), (-34, -92), (24, -66), (44, -28), (8, -116), (-62, -66), (50, -74) })
                p.Path(
                    Round(4, new(x - 11, y - 6), new(x + 11, y - 6), new(x + 11, y + 7), new(x - 11, y + 7)),
                    Palette.At(OldClay, .6 - (x * .002)),
                    $"stroke=\"{OldClay[1]}\" stroke-width=\"1.4\" opacity=\".8\"");
            // The crack starts above the curve of the dome and relies on the clip to trim it. The
            // thin light copy, 2 to the right, gives it an edge.
            p.Line("M30 -158l-8 26l14 16l-10 24l12 18", OldClay[0], 4.4);
            p.Line("M32 -158l-8 26l14 16l-10 24l12 18", OldClay[5], 1.6, "opacity=\".6\"");
        });
        p.Moss(new(-38, -126), 20);
        p.Moss(new(52, -92), 14);
        p.Tuft(new(0, -152), 24, Palette.Oak, 8);
        Blossom(p, new(-8, -174), 6, White);
        Point m = new(-18, 8);
        string door = $"M{m + new Point(-28, 6)}C{m + new Point(-30, -62)} {m + new Point(30, -58)} {m + new Point(28, 12)}Z";
        p.Path(door, Palette.Stone[0], Edge(Palette.Stone, 17));
        // This stroke of 12 lies over one of 17 on the same path, leaving a dark rim of 2.5 on
        // either side of the mossy frame.
        p.Path(door, p.Radial(m, 46, "#5a3a44", "#3a2230"), $"stroke=\"{MossStone[4]}\" stroke-width=\"12\" stroke-linejoin=\"round\"");

        // somebody is at home
        foreach (int side in new[] { -1, 1 })
        {
            p.Path(p.Blob(m + new Point(side * 8, -18), 6, 7, 9, 0), "#fff6b0");
            // Both pupils shift 1 to the left, not mirrored by side, so the eyes look the same
            // way.
            p.Path(p.Blob(m + new Point((side * 8) - 1, -17), 2.6, 3.8, 8, 0), "#2b1c30");
        }
    });
}
